/** How a text tells one of the numbers of a table's row */
export type WriteValue = (key: string, value: number) => string | number | undefined;

/** Puts each value in the first place of the text that bears its key. */
export function fillIn(text: string, values: object | undefined, write: WriteValue): string {
  const numbers: [string, number][] = Object.entries(values ?? {});
  return numbers.reduce((filled, [key, value]) => filled.replace(key, () => `${write(key, value)}`), text);
}
