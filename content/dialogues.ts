/** Dialogues, written as they are told; the tables number their steps. */
import type { Stage } from '../src/core/store/factionRows';
import NPC from './tables/NPC';

/**
 * What is told, line by line, up to a turn. "露娜：……" is said by the person whose name ends so. A turn parts the way by
 * the player's answer, by chance or by a battle, or ends the dialogue with a result.
 */
export type Dialogue<Result> = [...lines: string[], turn: Turn<Result>];

type Turn<Result> =
  | { ask: Record<string, Dialogue<Result>> }
  | { chance: [weight: number, then: Dialogue<Result>][] }
  | { fight: number; won: Dialogue<Result>; lost: Dialogue<Result> }
  | { end: Result };

interface Steps<Result> {
  Stages: Stage[];
  Choices: Record<string, [text: string, next: number]>;
  Event: Record<string, number>;
  results: Result[];
}

export function steps<Result>(dialogue: Dialogue<Result>): Steps<Result> {
  const made: Steps<Result> = { Stages: [], Choices: {}, Event: {}, results: [] };
  tell(made, dialogue);
  return made;
}

/** Adds a dialogue and gives the place of its first step. */
function tell<Result>(made: Steps<Result>, dialogue: Dialogue<Result>): number {
  const { Stages } = made;
  const first = Stages.length;
  for (const line of dialogue.slice(0, -1) as string[]) Stages.push(spoken(line, Stages.length + 1));
  const place = Stages.length;
  // Keeps the place before the steps that follow from it.
  Stages.push([4, 0]);
  Stages[place] = turned(made, dialogue.at(-1) as Turn<Result>, place);
  return first;
}

function spoken(line: string, next: number): Stage {
  const [, name, words] = /^([^：]+)：(.*)$/.exec(line) ?? [];
  if (!name) return [1, line, next];
  const speaker = Object.values(NPC).find(({ Name }) => Name.endsWith(name));
  if (!speaker) throw new Error(`Nobody is called ${name}`);
  return [2, speaker.GSID, words, next];
}

function turned<Result>(made: Steps<Result>, turn: Turn<Result>, place: number): Stage {
  if ('end' in turn) return [4, made.results.push(turn.end) - 1];
  if ('fight' in turn) {
    const [won, lost] = [`won${place}`, `lost${place}`];
    made.Event[won] = tell(made, turn.won);
    made.Event[lost] = tell(made, turn.lost);
    return [8, turn.fight, won, lost];
  }
  if ('chance' in turn) return [5, ...turn.chance.map(([weight, then]) => `${weight}*${tell(made, then)}`)];
  const answers = Object.entries(turn.ask).map(([text, then], index) => {
    const id = 10 * place + index + 1;
    made.Choices[id] = [text, tell(made, then)];
    return id;
  });
  return [3, ...answers];
}
