/** Where the dialogue of an event leads. */
import type { EventAward, EventRow, StaticEventRow } from '../core/store/factionRows';

export type PlayedEvent = EventRow | StaticEventRow;

/** Kinds of steps, the first thing that each of them holds */
export const ASIDE = 1;
export const NPC = 2;
export const CHOICE = 3;
export const RESULT = 4;
export const CHANCE = 5;
export const BATTLE = 8;

/** What a step surely leads to, as far as nothing else decides before: another choice, chance or a battle. */
export function findReward(event: PlayedEvent, index: number): EventAward | null {
  const { Stages, Choices, Awards } = event;
  for (let steps = 0, at = index; steps <= Stages.length; steps++) {
    const stage = Stages[at];
    if (stage?.[0] === RESULT) return Awards[stage[1]] ?? null;
    if (stage?.[0] === CHANCE || stage?.[0] === BATTLE || (stage?.[0] === CHOICE && stage.length > 2)) return null;
    const next = stage?.[0] === CHOICE ? Choices[stage[1]!]?.[1] : stage?.at(-1);
    if (typeof next !== 'number') {
      console.error(`异常事件节点：${at}`);
      return null;
    }
    at = next;
  }
  return null;
}

/** The step that a draw from 0 to 1 falls to, of entries such as "30*7"; nothing when none has any weight. */
export function branchAt(entries: string[], draw: number): number | undefined {
  const branches = entries.map((entry) => entry.split('*').map(Number));
  let left = draw * branches.reduce((sum, [weight]) => sum + weight!, 0);
  return branches.find(([weight]) => (left -= weight!) < 0)?.[1];
}
