/** Nobody is believed who says how his battle ended: the server fights it again. */
import { fightLegions, fightOut, replayEntry } from '../src/battle/fight';
import { type BattleInfo, battleVerifyMgr } from '../src/battle/replay';
import { TEAMNAME } from '../src/core/battleKinds';
import type { Roster } from '../src/core/store/playerData';
// Bosses of the endless run have their powers from it.
import '../src/story/endLessMgr';

/** What the server wants to know of a battle */
interface Verdicts {
  /** The id of the player whose legion wins, or "ping" */
  legions: string;
  /** Nothing without anybody to fight */
  run: EndedRunBattle | undefined;
}

/** How a battle of a run ended: hit-point rates of those who fought, by place in the bag, and of their enemies. */
export interface EndedRunBattle {
  isWin: boolean;
  heroes: Roster;
  enemies: number[];
}

export type Judge = <What extends keyof Verdicts>(what: What, info: BattleInfo) => Verdicts[What];

/** Fights here and now. */
export const judge: Judge = (what, info) => unheard(() => judges[what](structuredClone(info)));

/** The battle may change the record. */
const judges: { [What in keyof Verdicts]: (info: BattleInfo) => Verdicts[What] } = {
  legions: (info) => fightLegions(info)?.winer ?? 'ping',

  /** The rates are read as the client reads its own, in the same order. */
  run(info) {
    const fielded = fieldedIn(info);
    battleVerifyMgr.setbattleInfo(info);
    return fightOut(replayEntry(info), (battle) => {
      const rates = battle.countHpList(TEAMNAME.PLAYER);
      return {
        isWin: battle.getIsWin(),
        heroes: Object.fromEntries(fielded.map((pos, i) => [pos, rates[i]])),
        enemies: battle.countHpList(battle.getEnemyTeamName(), 1),
      };
    });
  },
};

/** Who fights for the player in a run, by place in the bag */
export const fieldedIn = ({ selfTeam }: BattleInfo): number[] => selfTeam.teams[0].heroes.map(({ pos }) => pos);

/** What a battle says of itself is for those who look at one. */
function unheard<T>(fight: () => T): T {
  const { log, debug } = console;
  console.log = console.debug = () => {};
  try {
    return fight();
  } finally {
    Object.assign(console, { log, debug });
  }
}
