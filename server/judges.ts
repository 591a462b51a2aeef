/** Nobody is believed who says how his battle ended: the server fights it again. */
import { fightLegions } from '../src/battle/fight';
import type { BattleInfo } from '../src/battle/replay';
import { unheard } from './battles';

/** What the server wants to know of a battle */
interface Verdicts {
  /** The id of the player whose legion wins, or "ping" */
  legions: string;
}

export type Judge = <What extends keyof Verdicts>(what: What, info: BattleInfo) => Verdicts[What];

/** They may change the record that they are given. */
const judges: { [What in keyof Verdicts]: (info: BattleInfo) => Verdicts[What] } = {
  legions: (info) => fightLegions(info)?.winer ?? 'ping',
};

/** Fights here and now. */
export const judge: Judge = (what, info) => unheard(() => judges[what](structuredClone(info)));
