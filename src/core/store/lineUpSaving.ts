/** Editing line-ups, saving what changed, and the hit points that heroes keep after a battle. */
import { BATTLETYPE, isDuel, type TEAMNAME } from '../battleKinds';
import { CURRENCY_ID } from '../constants';
import { managers, type Reply } from '../managers';
import { methodsOf } from '../methods';
import { heroMgr } from '../models/heroMgr';
import type { HeroRow } from '../models/heroRows';
import type { LineUpGroup, LineUpSlot, LineUpTeam } from '../records';
import { sum } from '../sum';
import { toolMgr } from '../toolMgr';
import type { DataMgr } from './dataMgr';
import type { GridPiece } from './placement';
import type { PlayerData } from './playerData';

/** A player's team may take up this much space; in battle one that takes more loses. */
export const MAX_TEAM_SPACE = 100;

/** This hero's buffs raise its maximum of hit points, so its rate is taken without them. */
const GROWING_HERO = '10841';

/** A battle that has ended, and its heroes, as far as line-ups are concerned. */
interface FoughtBattle {
  getBattleType(): BATTLETYPE;
  getTeamByName(name: TEAMNAME): { getTeamHeroes(): FoughtHero[] } | undefined;
}

export interface FoughtHero {
  uID: number;
  getHeroId(): string | number;
  getIsAlive(): boolean;
  getHeroHPRate(): number;
  getBuffMaster(): { initBuff(): void };
  getBattleAttris(): unknown;
}

type EditedLineUps = Pick<DataMgr, 'groups' | 'exploreLineUp' | 'towerData'>;

/** Groups of line-ups that the server sends back for these kinds are those of the troop editor. */
const sharedGroups = new Set([
  BATTLETYPE.GATE_BATTLE,
  BATTLETYPE.PLAYERS_BATTLE,
  BATTLETYPE.TREE_BATTLE,
  BATTLETYPE.CONTRACT_BATTLE,
  BATTLETYPE.SNOW_BATTLE,
  BATTLETYPE.FORGE_BATTLE,
]);

export const lineUpSaving = methodsOf<DataMgr>()({
  /** The rows, equipment applied, of the heroes in a team of the edited group. */
  getHeroDataByLineUp(kind: BATTLETYPE, team?: number): HeroRow[] {
    const bag = this.getOriHeroBag(kind, 'player');
    const eventHeroes = kind === BATTLETYPE.ENDLESS_BATTLE ? managers.endLessMgr.getEventHeroesBag() : {};
    const { ID } = heroMgr.getDataDes();
    const rows: HeroRow[] = [];
    for (const { pos } of this.getLineUp(kind, this.getEditTeamsNum(kind), team)?.heroes ?? []) {
      if (kind === BATTLETYPE.STROY_BATTLE && !this.getStoryHeroesHp(pos)) continue;
      const hero = bag[pos] ?? eventHeroes[pos];
      if (hero) rows.push(this.getEquipHeroInfo(hero, hero.b[ID], kind));
      else console.error('阵容英雄错误');
    }
    return rows;
  },

  getLineUpSpace(kind: BATTLETYPE, team?: number): number {
    return sum(this.getHeroDataByLineUp(kind, team).map(({ Space }) => Space));
  },

  getTeamSpace(kind: BATTLETYPE = BATTLETYPE.GATE_BATTLE): number[] {
    if (kind === BATTLETYPE.STROY_BATTLE) return managers.stroyMgr.getTeamSpace();
    if (kind === BATTLETYPE.ENDLESS_BATTLE) return managers.endLessMgr.getTeamSpace();
    return [kind === BATTLETYPE.IDLE_BATTLE ? 9999 : this.getTeamSpaceById(CURRENCY_ID.TROOP_Yu_MAX_1)];
  },

  getTeamSpaceById(prop: number | string): number {
    return Math.min(this.getPropNumById(prop), MAX_TEAM_SPACE);
  },

  /** Whether a piece has room in the edited team, which may already count it. */
  judgeHeroOverLineUpSpace(kind: BATTLETYPE = BATTLETYPE.GATE_BATTLE, piece: GridPiece): boolean {
    return piece.getIsInLineUp() || this.getLineUpSpace(kind) <= this.getTeamSpace(kind)[0];
  },

  /** Makes the edited team of the pieces on the grid; the first leads. */
  generateLineup(kind: BATTLETYPE, pieces: GridPiece[]): void {
    const team = this.getLineUp(kind, this.getEditTeamsNum(kind), this.getOrderNum());
    if (!team) return;
    const slots = new Map<number, LineUpSlot>();
    for (const piece of pieces) {
      const slot = piece.getLineUp();
      if (slot && !slots.has(slot.pos)) slots.set(slot.pos, slot);
    }
    team.heroes = [...slots.values()];
  },

  /** Saves the edited team when it differs from the one that the server knows. Exploration saves call nobody back. */
  juageLineUpData(kind: BATTLETYPE, success?: Reply, failure?: Reply, unchanged?: Reply): void {
    const group = this.getEditTeamsNum(kind);
    const index = this.editOrderNum;
    const edited = this.getLineUp(kind, group, index);
    const stored = storedTeam(this, kind, group);
    if (!edited || !stored) failure?.();
    else if (isSameTeam(edited.heroes, stored.heroes)) {
      // In this order the server has them fight, and the order decides the draws of a battle.
      edited.heroes = stored.heroes.map(({ pos }) => edited.heroes.find((slot) => slot.pos === pos)!);
      unchanged?.();
    } else if (kind === BATTLETYPE.IDLE_BATTLE) managers.serverMgr.explorationTeam(toolMgr.clone(edited.heroes));
    else if (kind === BATTLETYPE.TOWER_BATTLE)
      managers.serverMgr.updateTowerLineUp(index, edited.heroes, success, failure);
    else managers.serverMgr.setGroupTeams(group, index, toolMgr.clone(edited.heroes), success, failure);
  },

  /** Saves the fighting order of the edited group's teams when it changed. */
  juageLineUpOrder(kind: BATTLETYPE, success?: Reply, failure?: Reply, unchanged?: Reply): void {
    const group = this.getEditTeamsNum(kind);
    const edited: LineUpGroup | undefined = this.getGroups(kind)?.[group];
    const stored: LineUpGroup | undefined = this.getOriGroups(kind)?.[group];
    if (!edited || !stored) failure?.();
    else if (edited.order.every((team, i) => team === stored.order[i])) unchanged?.();
    else managers.serverMgr.setGroupTeamsOrder(group, [...edited.order], success, failure);
  },

  /** The server has taken over what it was sent of a group. What the player has changed since then differs from it. */
  confirmGroup(
    id: number,
    { index, heroes, order }: { index?: number; heroes?: LineUpSlot[]; order?: number[] },
  ): void {
    const stored = this.playerData.groups[id];
    const team = stored?.teams.find((each) => each?.index === index);
    if (team && heroes) team.heroes = heroes;
    if (stored && order) stored.order = order;
  },

  /**
   * Takes over line-ups that the server changed: the exploration team itself, groups by number for all other kinds. What
   * the player has changed and not saved yet stays.
   */
  refreshLineUp(kind: BATTLETYPE, changed?: Record<string, LineUpGroup> | LineUpTeam | null): void {
    if (!changed) return;
    const { playerData } = this;
    if (kind === BATTLETYPE.IDLE_BATTLE) {
      const team = changed as LineUpTeam;
      this.exploreLineUp = keepTeam(this.exploreLineUp, playerData.exploreLineUp, team);
      playerData.exploreLineUp = toolMgr.clone(team);
    } else if (sharedGroups.has(kind)) {
      for (const [id, group] of Object.entries(changed as Record<string, LineUpGroup>)) {
        this.groups[id] = keepGroup(this.groups[id], playerData.groups[id], group);
        playerData.groups[id] = toolMgr.clone(group);
      }
    } else if (kind === BATTLETYPE.TOWER_BATTLE) {
      Object.assign(this.towerData.towerLineUps, toolMgr.clone(changed));
    }
  },

  /** After a new entry: what the player had changed and not saved, of line-ups that the server knew otherwise, stays. */
  keepEdits(known: PlayerData, { groups, exploreLineUp, towerData }: EditedLineUps): void {
    for (const [id, group] of Object.entries(this.groups)) {
      this.groups[id] = keepGroup(groups[id], known.groups[id], group);
    }
    this.exploreLineUp = keepTeam(exploreLineUp, known.exploreLineUp, this.exploreLineUp);
    const { towerLineUps } = this.towerData;
    towerLineUps[1] = keepGroup(towerData.towerLineUps[1], known.tower.towerLineUps[1], towerLineUps[1]);
  },

  /** Writes the hit-point rates of a battle's heroes into the line-up that fought. */
  saveTowerTroopBlood(battle: FoughtBattle, side: TEAMNAME, team: number, replay?: boolean): void {
    const heroes = [...(battle.getTeamByName(side)?.getTeamHeroes() ?? [])];
    this.sortHeroesUid(heroes);
    const kind = battle.getBattleType();
    const slots = this.getLineUp(kind, isDuel(kind) ? side : this.getEditTeamsNum(kind), team, replay)?.heroes ?? [];
    if (heroes.length !== slots.length) {
      console.error('队伍与阵容中的英雄数量不一样');
      return;
    }
    heroes.forEach((hero, i) => {
      slots[i].hp = hero.getIsAlive() ? countLastingRate(hero) : 0;
    });
  },

  /** Sorts battle heroes into the order in which they were made, that of their line-up. */
  sortHeroesUid(heroes: { uID: number }[]): void {
    heroes.sort((a, b) => a.uID - b.uID);
  },
});

/** The edited team as the server last confirmed it, for the kinds that can be saved. */
function storedTeam(store: DataMgr, kind: BATTLETYPE, group: number): LineUpTeam | undefined {
  if (kind === BATTLETYPE.IDLE_BATTLE) return store.playerData.exploreLineUp;
  if (kind !== BATTLETYPE.GATE_BATTLE && kind !== BATTLETYPE.TOWER_BATTLE) return undefined;
  const stored: LineUpGroup | undefined = store.getOriGroups(kind)?.[group];
  return stored?.teams.find((team) => team?.index === store.editOrderNum);
}

/** The same heroes on the same cells under the same leader. */
function isSameTeam(edited: LineUpSlot[], stored: LineUpSlot[]): boolean {
  return (
    edited.length === stored.length &&
    edited[0]?.pos === stored[0]?.pos &&
    edited.every((slot) => stored.some(({ pos, x, y }) => pos === slot.pos && x === slot.x && y === slot.y))
  );
}

/** The team as the player has left it, if that isn't what the server knew; else what the server says now. */
function keepTeam(edited: LineUpTeam | undefined, known: LineUpTeam | undefined, now: LineUpTeam): LineUpTeam {
  const isEdited = edited && known && !isSameTeam(edited.heroes, known.heroes);
  return isEdited ? edited : toolMgr.clone(now);
}

function keepGroup(edited: LineUpGroup | undefined, known: LineUpGroup | undefined, now: LineUpGroup): LineUpGroup {
  const find = (group: LineUpGroup | undefined, index?: number) => group?.teams.find((team) => team?.index === index);
  const isReordered = edited && known && edited.order.some((team, i) => team !== known.order[i]);
  return {
    ...now,
    order: [...(isReordered ? edited : now).order],
    teams: now.teams.map((team) => team && keepTeam(find(edited, team.index), find(known, team.index), team)),
  };
}

/** The hit-point rate that a hero takes along into its next battle. */
export function countLastingRate(hero: FoughtHero): number {
  if (String(hero.getHeroId()) === GROWING_HERO) {
    hero.getBuffMaster().initBuff();
    hero.getBattleAttris();
  }
  return hero.getHeroHPRate();
}
