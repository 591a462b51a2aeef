/** Battles that players begin here and report when they are over. */
import type { BattleInfo } from '../src/battle/replay';
import { BATTLETYPE } from '../src/core/battleKinds';
import { heroMgr } from '../src/core/models/heroMgr';
import type { LineUpGroup, LineUpSlot, Maybe } from '../src/core/records';
import type { BeatenEnemy, Roster } from '../src/core/store/playerData';
import { sum } from '../src/core/sum';
import { heroAt } from './bags';
import { newSeed } from './chances';
import { type EndedRunBattle, fieldedIn } from './judges';
import type { Context, OpenBattle, Player } from './player';
import { insist } from './refusal';
import { places } from './requests';

/** What the client tells of a battle. */
export interface BattleReport<Result = number> {
  battleType: number;
  battleID: number;
  gateID: string | number;
  report: { result: Result; bEndSeed: number };
}

/** A battle of a run: its team with the hit points that it has left, and what the run has given it. */
interface RunBattle extends Partial<Omit<BattleInfo['selfTeam'], 'heroes'>> {
  kind: BATTLETYPE;
  /** How far the run has come */
  gateID?: number;
  enemyInfo: BeatenEnemy;
  heroes: LineUpSlot[];
}

const MOST_ENEMIES = 200;

/** Opens a battle with a start seed of its own. */
export function openBattle(player: Player, { random }: Context, battle: Omit<OpenBattle, 'battleID'>): OpenBattle {
  const opened = { battleID: newSeed(random), ...battle };
  player.notes.battle = opened;
  return opened;
}

/** The same for a run, whose record changes before the battle is fought again. The report names the enemies' room. */
export function openRunBattle(
  player: Player,
  context: Context,
  { kind, gateID, enemyInfo, heroes, ...given }: RunBattle,
): OpenBattle {
  const battle = openBattle(player, context, { kind, gateID: enemyInfo.roomID!, groupID: 1 });
  const group = { order: [1], teams: [{ index: 1, heroes }] };
  const bags = copyFighters(player, group);
  battle.info = structuredClone({
    battleType: kind,
    battleID: battle.battleID,
    gateID,
    playerId: player.playerId,
    selfTeam: {
      ...group,
      groupID: 1,
      teamLineUps: group,
      teamHeroBag: bags.heroes,
      teamRuneBag: bags.runes,
      teamEquipBag: bags.equips,
      ...given,
    },
    arenaEnemy: enemyInfo,
  });
  return battle;
}

/** Heroes whom a client has chosen for a run: they set out unhurt, and take no more than a space. */
export function readExpedition(player: Player, heroes: unknown, space: number): Roster {
  const chosen = places(Object.keys(heroes ?? {}).map(Number), player.heroBag.heroes.length);
  insist(chosen.length > 0 && sum(chosen.map((pos) => heroMgr.getHeroRow(heroAt(player, pos)).Space)) <= space);
  return Object.fromEntries(chosen.map((pos) => [pos, 100]));
}

/** Hit-point rates that a client sent. */
export function readRates(rates: unknown): number[] {
  insist(Array.isArray(rates) && rates.length <= MOST_ENEMIES);
  insist(rates.every((hp) => typeof hp === 'number' && hp >= 0 && hp <= 100));
  return rates;
}

/** Takes the report of the open battle, of which there can be only one, and has the battle fought again. */
export function closeBattle(player: Player, record: BattleReport, kind: BATTLETYPE, context: Context): OpenBattle {
  const { battle } = player.notes;
  insist(battle && battle.kind === kind && battle.battleID === record?.battleID);
  insist(String(battle.gateID) === String(record.gateID) && Number.isInteger(record.report?.result));
  delete player.notes.battle;
  context.replay(battle.info ?? describeBattle(player, battle), record);
  return battle;
}

/**
 * The same for a run, which goes on from how the battle ends when the server fights it: nobody is believed who says how hurt
 * he is. A report that tells of another end is refused.
 */
export function closeRunBattle(
  player: Player,
  record: BattleReport,
  kind: BATTLETYPE,
  context: Context,
): EndedRunBattle {
  const { info } = closeBattle(player, record, kind, context);
  const ended = context.judge('run', info!);
  insist(ended?.isWin === record.report.result > 0);
  return ended;
}

/** The player gives the open battle of a run up. Gives the places of those who fought. */
export function fleeRunBattle({ notes }: Player, battleID: unknown, kind: BATTLETYPE): number[] {
  const { battle } = notes;
  insist(battle?.kind === kind && battle.battleID === battleID);
  delete notes.battle;
  return fieldedIn(battle.info!);
}

/** All that it takes to fight the battle again. */
export function describeBattle(player: Player, { battleID, kind, gateID, groupID, teamID }: OpenBattle): BattleInfo {
  const { towerLineUps, roomRecord } = player.playerData.tower;
  const inTower = kind === BATTLETYPE.TOWER_BATTLE;
  const group = inTower ? towerLineUps[1] : player.playerData.groups[groupID];
  const { heroes, runes, equips } = inTower
    ? { heroes: towerLineUps.towerHeroBag, runes: towerLineUps.towerRuneBag, equips: towerLineUps.towerEquipBag }
    : copyFighters(player, group);
  const lineUps = {
    order: teamID ? [teamID] : group.order,
    teams: group.teams.map((team) => ({ ...team, buffs: group.buffs })),
  };
  return structuredClone({
    battleType: kind,
    battleID,
    gateID,
    playerId: player.playerId,
    selfTeam: {
      ...lineUps,
      groupID,
      teamLineUps: lineUps,
      teamHeroBag: heroes,
      teamRuneBag: runes,
      teamEquipBag: equips,
    },
    arenaEnemy: inTower ? roomRecord : undefined,
  });
}

/** The heroes of a group as they are now, with what they wear, each at its place in a bag that is empty otherwise. */
export function copyFighters({ heroBag, runeBag, equipBag }: Player, { teams }: LineUpGroup) {
  const heroes = only(heroBag.heroes, new Set(teams.flatMap((team) => team.heroes.map(({ pos }) => pos))));
  const worn = (slots: 'r' | 'e') => new Set<unknown>(heroes.flatMap<unknown>((hero) => hero?.[slots] ?? []));
  return structuredClone({
    heroes,
    runes: only(runeBag.runes, worn('r')),
    equips: only(equipBag.equips, worn('e')),
  });
}

const only = <T>(bag: Maybe<T>[], places: Set<unknown>): Maybe<T>[] =>
  bag.map((thing, place) => (places.has(place) ? thing : null));
