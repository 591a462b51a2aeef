/** What a handler of buff rows is. */
import type { buffObject } from './buffObject';
import type { BuffEventArgs, RoutedEvent } from './events';

/** What a buff does at an event of any kind. */
export type BuffReaction = (buff: buffObject, args: any) => void;

/**
 * Runs the rows whose `Handle` names it, by one reaction for each event that it knows:
 *
 *     Buff2114: {
 *       initBuff: (buff) => startTimer(buff, buff.givenValue.calTime),
 *       onTimeGoes: passTime,
 *     },
 */
export type BuffHandler = { [E in RoutedEvent]?: (buff: buffObject, args: BuffEventArgs[E]) => void } & {
  /** When the buff is created, and each time its row is added again */
  initBuff?: (buff: buffObject) => void;
};

/**
 * Families whose levels differ only in the numbers of their rows. The last digit of a name is the level:
 * `eachLevel([0, 1, 2], { T1150: shield })` handles "T1150", "T1151" and "T1152".
 */
export function eachLevel(levels: number[], families: Record<string, BuffHandler>): Record<string, BuffHandler> {
  return Object.fromEntries(
    Object.entries(families).flatMap(([name, handler]) => levels.map((level) => [name.slice(0, -1) + level, handler])),
  );
}
