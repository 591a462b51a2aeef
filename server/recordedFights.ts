/** Fights between two legions, each in a record of its own for whoever wants to see it again. */
import { BATTLETYPE } from '../src/core/battleKinds';
import { Constant } from '../src/core/constants';
import type { Legion } from '../src/core/store/playerData';
import { copyFighters } from './battles';
import { newSeed } from './chances';
import { groupOf, insistHasSpace } from './handlers/GroupsHandler';
import type { Context, Player } from './player';
import { insist } from './refusal';

/** How their names begin */
export const FIGHT = 'fight';
export const FIGHTS_KEPT = 30 * Constant.A_DAAY_TIME;
/** Line-up groups of three teams */
const LEGIONS = [6, 7, 8, 9, 10];

/** Names a fight; its seed is also where it begins. */
export interface FightId {
  seed: number;
  time: number;
}

interface RecordedFight {
  attrackerTeam: Legion;
  defenderTeam: Legion;
}

export const newFightId = ({ now, random }: Context): FightId => ({ seed: newSeed(random), time: now });

export function recordFight(context: Context, id: FightId, fight: RecordedFight): void {
  Object.assign(recordOf(context, id), fight);
}

export function findFight(context: Context, id: FightId): RecordedFight {
  const { attrackerTeam, defenderTeam } = recordOf(context, id);
  insist(attrackerTeam && defenderTeam);
  return { attrackerTeam, defenderTeam };
}

const recordOf = ({ share }: Context, { time, seed }: FightId): Partial<RecordedFight> =>
  share(`${FIGHT}-${time}-${seed}`, () => ({}));

/** All that it takes to fight it again. */
export const describeFight = (
  { attrackerTeam, defenderTeam }: RecordedFight,
  { seed }: FightId,
  playerId: string,
  enemyID: string,
) =>
  structuredClone({
    battleType: BATTLETYPE.PLAYERS_BATTLE,
    battleID: seed,
    // The report of its replay names the fight by it.
    gateID: seed,
    playerId,
    enemyID,
    selfTeam: { ...attrackerTeam.teamLineUps, ...attrackerTeam },
    arenaEnemy: defenderTeam,
  });

/** Gives the winner's id, or "ping". */
export const judgeFight = ({ judge }: Context, ...described: Parameters<typeof describeFight>): string =>
  judge('legions', describeFight(...described));

/** The chosen legion, or another if nobody stands in it. */
export const findLegion = ({ playerData }: Player, chosen = LEGIONS[0]): number | undefined =>
  [chosen, ...LEGIONS].find((group) => playerData.groups[group].teams.some(({ heroes }) => heroes.length > 0));

/** A legion that a client sends into a fight. Some of its teams may be empty. */
export function readLegion(player: Player, group: number): Legion {
  insist(LEGIONS.includes(group));
  const { teams } = groupOf(player, group);
  insist(teams.some(({ heroes }) => heroes.length > 0));
  insistHasSpace(player, teams);
  return copyLegion(player, group);
}

/** A legion as it is now. */
export function copyLegion(player: Player, group: number): Legion {
  const { order, teams } = groupOf(player, group);
  const { heroes, runes, equips } = copyFighters(player, { order, teams });
  const teamLineUps = structuredClone({ order, teams });
  return { teamLineUps, teamHeroBag: heroes, teamRuneBag: runes, teamEquipBag: equips };
}
