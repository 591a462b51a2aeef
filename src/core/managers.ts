/**
 * The managers of rooms above core that core and battle call. Each room puts its own in when it loads
 * (`managers.veinMgr = veinMgr`); until then the quiet stand-ins here answer as for a player who has not begun.
 * An operation is listed once somebody below needs it.
 */
import type { EquipRecord, HeroRecord, LineUpGroup, LineUpSlot, Maybe, RuneRecord } from './records';
import type { BeatenEnemy, Legion, RunLineUp } from './store/playerData';

export interface Managers {
  serverMgr: {
    setGroupTeams(group: number, index: number, heroes: LineUpSlot[], success?: Reply, failure?: Reply): void;
    setGroupTeamsOrder(group: number, order: number[], success?: Reply, failure?: Reply): void;
    explorationTeam(heroes: LineUpSlot[]): void;
    updateTowerLineUp(index: number, heroes: LineUpSlot[], success?: Reply, failure?: Reply): void;
    initEndlessDungeon(success?: Reply, failure?: Reply): void;
    ask4Letter(letter: string, success?: Reply, failure?: Reply): void;
    updateDarkGoldShop(success?: Reply, failure?: Reply): void;
  };
  gameScene: {
    openPanel(name: string, param: unknown): void;
  };
  OnHook: {
    setIsCatch(caught: boolean): void;
    judgeSaveSeedList(seeds: number[]): boolean;
  };
  stroyMgr: {
    getNowLineUpData(): RunLineUp;
    getTeamSpace(): number[];
    setEnemyInfo(info?: BeatenEnemy): void;
  };
  endLessMgr: {
    getNowLineUpData(): RunLineUp;
    getTeamSpace(): number[];
    /** Heroes that events brought, by the bag position under which line-ups name them */
    getEventHeroesBag(): Record<string, HeroRecord>;
    setNewHeroID(id: string | null): void;
  };
  veinMgr: {
    getGroup(): Record<string, LineUpGroup>;
    getTeam(group: number): LineUpGroup;
  };
  arenaMgr: {
    /** A recorded fight is shown */
    getInRecord(): boolean;
    getSelfTeam(): LineUpGroup;
    getArenaTeam(): Legion;
    getSelfTeamHeroBag(): Maybe<HeroRecord>[];
    getSelfTeamRuneBag(): Maybe<RuneRecord>[];
    getSelfTeamEquipBag(): Maybe<EquipRecord>[];
    getTeamHeroBag(): Maybe<HeroRecord>[];
    getTeamRuneBag(): Maybe<RuneRecord>[];
    getTeamEquipBag(): Maybe<EquipRecord>[];
  };
  battleVerifyMgr: {
    getBattleInfo(): ReplayedTeams;
    getOrderNum(): number;
  };
}

/** Takes a reply of the game server, or nothing. */
export type Reply = (reply?: any) => void;

/** Whose line-ups and bags a replayed battle is fought with; the arena keeps its group of teams in `teamLineUps`. */
export interface ReplayedTeams {
  selfTeam: LineUpGroup & Legion;
  arenaEnemy: Legion;
}

const noTeams = (): LineUpGroup => ({
  order: [1, 2, 3],
  teams: [1, 2, 3].map((index) => ({ index, heroes: [] })),
});

export const managers: Managers = {
  // Not connected: every request fails.
  serverMgr: {
    setGroupTeams: (_group, _index, _heroes, _success, failure) => failure?.(),
    setGroupTeamsOrder: (_group, _order, _success, failure) => failure?.(),
    explorationTeam() {},
    updateTowerLineUp: (_index, _heroes, _success, failure) => failure?.(),
    initEndlessDungeon: (_success, failure) => failure?.(),
    ask4Letter: (_letter, _success, failure) => failure?.(),
    updateDarkGoldShop: (_success, failure) => failure?.(),
  },
  gameScene: { openPanel() {} },
  OnHook: { setIsCatch() {}, judgeSaveSeedList: () => true },
  stroyMgr: { getNowLineUpData: () => ({ 1: { heroes: [] } }), getTeamSpace: () => [100], setEnemyInfo() {} },
  endLessMgr: {
    getNowLineUpData: () => ({ 1: { heroes: [] } }),
    getTeamSpace: () => [0],
    getEventHeroesBag: () => ({}),
    setNewHeroID() {},
  },
  veinMgr: { getGroup: () => ({}), getTeam: noTeams },
  arenaMgr: {
    getInRecord: () => false,
    getSelfTeam: noTeams,
    getArenaTeam: () => ({ teamLineUps: noTeams(), teamHeroBag: [], teamRuneBag: [], teamEquipBag: [] }),
    getSelfTeamHeroBag: () => [],
    getSelfTeamRuneBag: () => [],
    getSelfTeamEquipBag: () => [],
    getTeamHeroBag: () => [],
    getTeamRuneBag: () => [],
    getTeamEquipBag: () => [],
  },
  battleVerifyMgr: {
    getBattleInfo: () => ({
      selfTeam: { ...noTeams(), teamLineUps: noTeams(), teamHeroBag: [], teamRuneBag: [], teamEquipBag: [] },
      arenaEnemy: { teamLineUps: noTeams(), teamHeroBag: [], teamRuneBag: [], teamEquipBag: [] },
    }),
    getOrderNum: () => 1,
  },
};
