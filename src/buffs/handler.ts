/** What a handler of buff rows is, and how one is written. */
import type { buffObject } from './buffObject';
import { BUFFEVENTS, type BuffEventArgs, type RoutedEvent } from './events';

/** Runs the rows whose `Handle` names it: called at each event that the row lists, and with `initBuff`. */
export type BuffHandler = (buff: buffObject, event: BUFFEVENTS, args: any) => void;

type Reactions = { [E in RoutedEvent]?: (buff: buffObject, args: BuffEventArgs[E]) => void } & {
  /** When the buff is created, and each time its row is added again */
  initBuff?: (buff: buffObject) => void;
};

/**
 * A handler with one reaction for each event that it knows:
 *
 *     Buff2114: on({
 *       initBuff: (buff) => startTimer(buff, buff.givenValue.calTime),
 *       onTimeGoes: passTime,
 *     }),
 */
export function on(reactions: Reactions): BuffHandler {
  const { initBuff, ...routed } = reactions;
  const byEvent: Partial<Record<BUFFEVENTS, (buff: buffObject, args: any) => void>> = routed;
  byEvent[BUFFEVENTS.initBuff] = initBuff;
  return (buff, event, args) => byEvent[event]?.(buff, args);
}

/**
 * Families whose levels differ only in the numbers of their rows. The last digit of a name is the level:
 * `eachLevel([0, 1, 2], { T1150: shield })` handles "T1150", "T1151" and "T1152".
 */
export function eachLevel(levels: number[], families: Record<string, BuffHandler>): Record<string, BuffHandler> {
  return Object.fromEntries(
    Object.entries(families).flatMap(([name, handler]) => levels.map((level) => [name.slice(0, -1) + level, handler])),
  );
}
