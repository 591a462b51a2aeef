/**
 * A number to a whole power, by multiplication. Engines round the last digit of `**`, sines and cosines each in its own way:
 * a battle that used them could end otherwise on another player's machine.
 */
export function wholePower(base: number, exponent: number): number {
  let power = 1;
  for (let i = 0; i < exponent; i++) power *= base;
  return power;
}
