/**
 * Line-ups: which one is meant, and from which bags its heroes come. Both depend on the kind of battle, in the arena on
 * the side, and in a replay on the battle that is replayed.
 */
import { BATTLETYPE, isDuel, TEAMNAME } from '../battleKinds';
import { managers } from '../managers';
import { methodsOf } from '../methods';
import type { EquipRecord, HeroRecord, LineUpGroup, LineUpTeam, Maybe, RuneRecord } from '../records';
import type { DataMgr } from './dataMgr';

type RunKind = BATTLETYPE.IDLE_BATTLE | BATTLETYPE.STROY_BATTLE | BATTLETYPE.ENDLESS_BATTLE;

/** Exploration, the story run and the endless run have a single team, every other kind groups of teams. */
type TeamOf<K extends BATTLETYPE> = K extends RunKind ? LineUpTeam : LineUpGroup;

/** Kinds that fight with line-up 1 of their own, whatever group is chosen. */
const ownLineUp = new Set([
  BATTLETYPE.TOWER_BATTLE,
  BATTLETYPE.IDLE_BATTLE,
  BATTLETYPE.ENDLESS_BATTLE,
  BATTLETYPE.STROY_BATTLE,
]);

type BagName = 'Hero' | 'Rune' | 'Equip';

const playerBag = {
  Hero: (store: DataMgr): Maybe<HeroRecord>[] => store.heroBag.heroes,
  Rune: (store: DataMgr): Maybe<RuneRecord>[] => store.runeBag.runes,
  Equip: (store: DataMgr): Maybe<EquipRecord>[] => store.equipBag.equips,
};

/** Whose bag a side of a battle uses: `teamHeroBag`, `towerRuneBag`, `getSelfTeamEquipBag` and so on by its name. */
function bagOf(store: DataMgr, name: BagName, kind: BATTLETYPE, side?: string | null, replay?: boolean) {
  const { arenaMgr, battleVerifyMgr } = managers;
  if (replay) {
    const { selfTeam, arenaEnemy } = battleVerifyMgr.getBattleInfo();
    const legion = isDuel(kind) && side === TEAMNAME.PLAYER2 ? arenaEnemy : selfTeam;
    return legion[`team${name}Bag`] ?? [];
  }
  if (kind === BATTLETYPE.TOWER_BATTLE) return store.towerData.towerLineUps[`tower${name}Bag`];
  if (isDuel(kind)) {
    if (side === TEAMNAME.PLAYER2) return arenaMgr[`getTeam${name}Bag`]();
    const stored = kind === BATTLETYPE.CONTRACT_BATTLE || arenaMgr.getInRecord();
    if (side === TEAMNAME.PLAYER && stored) return arenaMgr[`getSelfTeam${name}Bag`]();
  }
  return playerBag[name](store);
}

export const lineUps = methodsOf<DataMgr>()({
  /** The line-up group being edited or fought with. */
  getEditTeamsNum(kind: BATTLETYPE, replay?: boolean): number {
    return replay || ownLineUp.has(kind) ? 1 : this.editTeamsNum;
  },

  /** Chooses a group: 1 to 5 with one team, 6 to 10 with three, 0 and 99 the last of either kind again. */
  setEditTeamsNum(kind: BATTLETYPE, group: number): void {
    if (kind === BATTLETYPE.IDLE_BATTLE) this.editTeamsNum = 1;
    if (ownLineUp.has(kind) || kind === BATTLETYPE.LOOP_BATTLE) return;
    if (group >= 1 && group <= 5) this.lastEditOneTeamNum = group;
    if (group >= 6 && group <= 10) this.lastEditThreeTeamNum = group;
    const last: Record<number, number> = { 0: this.lastEditOneTeamNum, 99: this.lastEditThreeTeamNum };
    this.editTeamsNum = last[group] ?? group;
  },

  getLastEditOneTeamNum(): number {
    return this.lastEditOneTeamNum;
  },

  getLastEdittThreeTeamNum(): number {
    return this.lastEditThreeTeamNum;
  },

  /** The team of the group that is meant. */
  getOrderNum(replay?: boolean): number {
    return replay ? managers.battleVerifyMgr.getOrderNum() : this.editOrderNum;
  },

  setEditOrderNum(_kind: unknown, team: number): void {
    const valid = team >= 0 && team <= 3;
    if (!valid) console.error('!!order');
    this.editOrderNum = valid ? team : 1;
  },

  /** Makes the hero of a slot the leader of the edited team. */
  setLeader(kind: BATTLETYPE, slot: number): void {
    const heroes = this.getLineUp(kind, this.getEditTeamsNum(kind))?.heroes;
    if (heroes?.[slot]) [heroes[0], heroes[slot]] = [heroes[slot], heroes[0]];
  },

  /** All line-ups of a kind, as the player edits them. */
  getGroups(kind: BATTLETYPE, replay?: boolean): Record<string, any> | undefined {
    if (replay) return managers.battleVerifyMgr.getBattleInfo().selfTeam.teamLineUps;
    switch (kind) {
      case BATTLETYPE.LOOP_BATTLE:
        return undefined;
      case BATTLETYPE.VEIN_BATTLE:
        return managers.veinMgr.getGroup();
      case BATTLETYPE.TOWER_BATTLE:
        return this.towerData.towerLineUps;
      case BATTLETYPE.IDLE_BATTLE:
        return { 1: this.exploreLineUp };
      case BATTLETYPE.STROY_BATTLE:
        return managers.stroyMgr.getNowLineUpData();
      case BATTLETYPE.ENDLESS_BATTLE:
        return managers.endLessMgr.getNowLineUpData();
      default:
        return this.groups;
    }
  },

  /** All line-ups of a kind, as the server last confirmed them. */
  getOriGroups(kind: BATTLETYPE): Record<string, any> | undefined {
    switch (kind) {
      case BATTLETYPE.FORGE_BATTLE:
      case BATTLETYPE.LOOP_BATTLE:
      case BATTLETYPE.STROY_BATTLE:
      case BATTLETYPE.ENDLESS_BATTLE:
        return undefined;
      case BATTLETYPE.TOWER_BATTLE:
        return this.playerData.tower.towerLineUps;
      case BATTLETYPE.IDLE_BATTLE:
        return this.playerData.exploreLineUp;
      default:
        return this.playerData.groups;
    }
  },

  /** One group of line-ups, by its number or in the arena by its side; a run's only team. */
  getTeam<K extends BATTLETYPE>(kind: K, group: number | string, replay?: boolean): TeamOf<K> {
    return (replay ? replayedTeam(kind, group) : editedTeam(this, kind, group)) as TeamOf<K>;
  },

  /** One team of a group, the edited one when none is named. */
  getLineUp(kind: BATTLETYPE, group: number | string, team?: number, replay?: boolean): LineUpTeam | undefined {
    const found: LineUpGroup | LineUpTeam = this.getTeam(kind, group, replay);
    if (!('teams' in found)) return found;
    return found.teams.find((lineUp) => lineUp?.index === (team ?? this.editOrderNum));
  },

  getOriHeroBag(kind: BATTLETYPE, side?: string | null, replay?: boolean): Maybe<HeroRecord>[] {
    return bagOf(this, 'Hero', kind, side, replay) as Maybe<HeroRecord>[];
  },

  getRuneBag(kind = BATTLETYPE.GATE_BATTLE, side?: string | null, replay?: boolean): Maybe<RuneRecord>[] {
    if (!replay && kind === BATTLETYPE.PLAYERS_BATTLE && side !== TEAMNAME.PLAYER && side !== TEAMNAME.PLAYER2) {
      console.error('!! Rune ');
      return [];
    }
    return bagOf(this, 'Rune', kind, side, replay) as Maybe<RuneRecord>[];
  },

  getEquipBag(kind: BATTLETYPE, side?: string | null, replay?: boolean): Maybe<EquipRecord>[] {
    return bagOf(this, 'Equip', kind, side, replay) as Maybe<EquipRecord>[];
  },

  /** Whether a team has a hero that can still fight. One without a hit-point rate has not fought yet. */
  judgeLineUpIsAlive(team?: LineUpTeam): boolean {
    return !!team?.heroes.some(({ hp }) => hp === undefined || hp === null || hp > 0);
  },

  /** Whether a team of the edited group is missing or has no heroes. */
  judgeThreeLineUpIsEmpty(kind: BATTLETYPE): boolean {
    const { order, teams } = this.getTeam(kind, this.editTeamsNum) as LineUpGroup;
    return teams.length < order.length || teams.some((team) => !team?.heroes.length);
  },

  /** Whether the hero at a bag position stands in any line-up. */
  judgeHeroInLine(pos: number): boolean {
    return Object.values(this.groups).some(({ teams }) =>
      teams.some((team) => team?.heroes.some((slot) => slot.pos === pos)),
    );
  },
});

function replayedTeam(kind: BATTLETYPE, side: number | string): LineUpGroup {
  const { selfTeam, arenaEnemy } = managers.battleVerifyMgr.getBattleInfo();
  if (!isDuel(kind)) return selfTeam;
  return side === TEAMNAME.PLAYER2 ? arenaEnemy.teamLineUps : selfTeam.teamLineUps;
}

function editedTeam(store: DataMgr, kind: BATTLETYPE, group: number | string): LineUpGroup | LineUpTeam {
  switch (kind) {
    case BATTLETYPE.IDLE_BATTLE:
      return store.exploreLineUp;
    case BATTLETYPE.STROY_BATTLE:
      return managers.stroyMgr.getNowLineUpData()[1];
    case BATTLETYPE.ENDLESS_BATTLE:
      return managers.endLessMgr.getNowLineUpData()[1];
    case BATTLETYPE.TOWER_BATTLE:
      return store.towerData.towerLineUps[group as 1];
    case BATTLETYPE.VEIN_BATTLE:
      return managers.veinMgr.getTeam(group as number);
    case BATTLETYPE.PLAYERS_BATTLE:
    case BATTLETYPE.CONTRACT_BATTLE:
      return group === TEAMNAME.PLAYER2
        ? managers.arenaMgr.getArenaTeam().teamLineUps
        : managers.arenaMgr.getSelfTeam();
    default: {
      const order = kind === BATTLETYPE.TREE_BATTLE ? [1, 2, 3] : [1];
      return (store.groups[group] ??= { name: '', order, teams: [] });
    }
  }
}
