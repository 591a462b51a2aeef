/** Records that requests and replies of several routes hold. */
import type { BATTLETYPE } from '../../core/battleKinds';
import type { EquipRecord, HeroRecord, Maybe, RuneRecord } from '../../core/records';
import type { BeatenEnemy, PropCounts, Roster } from '../../core/store/playerData';

/** How tables name a row */
export type Id = number | string;
export type Flag = number | boolean;

/** A battle may begin, with this as its seed. */
export interface OpenedBattle {
  battleID: number;
}

/** What the result screen reports of a battle; null is what its kind doesn't have. */
export interface BattleReport<Result = number> {
  playerId: string;
  /** Whose client has computed the battle */
  caler: string;
  battleType: BATTLETYPE;
  battleID: number;
  groupID: number;
  gateID: Id;
  battleTeam: Maybe<number>;
  heroes: Maybe<Roster>;
  enemyInfo: Maybe<BeatenEnemy>;
  report: { result: Result; bEndSeed: number };
}

/** What a reply may give the player. */
export interface Rewards {
  upProps?: PropCounts;
  addHeroes?: HeroRecord[];
  addRunes?: RuneRecord[];
  addEquips?: EquipRecord[];
}
