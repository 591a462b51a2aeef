/**
 * The managers of rooms above core that core and battle call. Each room puts its own in when it loads
 * (`managers.veinMgr = veinMgr`); until then the quiet stand-ins here answer as for a player who has not begun.
 * An operation is listed once somebody below needs it.
 */
import type { Node, Point } from '../engine';
import type { PageOpening, PanelOpening } from '../screens';
import type { BATTLETYPE } from './battleKinds';
import type { IdleAreaRow } from './models/heroRows';
import type { EquipRecord, HeroRecord, LineUpGroup, LineUpSlot, LineUpTeam, Maybe, RuneRecord } from './records';
import type { ArenaInfo, BeatenEnemy, Legion, RunLineUp } from './store/playerData';

export interface Managers {
  serverMgr: {
    setGroupTeams(group: number, index: number, heroes: LineUpSlot[], success?: Reply, failure?: Reply): void;
    setGroupTeamsOrder(group: number, order: number[], success?: Reply, failure?: Reply): void;
    explorationTeam(heroes: LineUpSlot[]): void;
    updateTowerLineUp(index: number, heroes: LineUpSlot[], success?: Reply, failure?: Reply): void;
    initEndlessDungeon(success?: Reply, failure?: Reply): void;
    ask4Letter(letter: string, success?: Reply, failure?: Reply): void;
    updateDarkGoldShop(success?: Reply, failure?: Reply): void;
    /** Stamps the time from which a reconnection counts how long the player was away */
    setRreconnectTime(time: number): void;
    /** Tells how a replayed battle ended */
    notifyHelpCal(...report: ReplayReport): void;
  };
  gameScene: {
    openPage(...opening: PageOpening): void;
    openPanel(...opening: PanelOpening): void;
    closePage(): void;
    closePanel(name: string): void;
    closeAllPagePanel(): void;
    /** Has the screen in front draw what may have changed */
    refreshFront(): void;
    /** Lets go of closed screens, as when what they were made of has changed */
    releaseClosedPages(): void;
    /** Hangs the main screen's buttons anew */
    judgeBanner(): void;
    /** Hides the camp and ends its idle battle, before the player leaves the main scene */
    leaveCamp(): void;
  };
  /** Where exploration fights */
  camp: {
    initIdleBattle(wave: IdleWave, reinforcements: IdleAreaRow['Enemies']): void;
    /** Shows a picture below "floor/" */
    changeMainFloor(floor: string): void;
    /** A heavy blow shakes all that the player sees */
    shakeCamera(): void;
    /** A fallen wild hero drops something, from a point of the world in the direction of the blow */
    idleFallReward(from: Point, direction: Point): void;
    /** The drops of a won wave fly into the box, those of a lost one vanish */
    allFlyToBox(): void;
    allFlyToDisPear(): void;
    /** Flies a reward, or a hero's own piece, to where the player finds it */
    flyTo(from: Point, id: string | number, isOverCamp?: boolean, piece?: Node): void;
  };
  noticeMgr: {
    show(kind: noticeType, text: string): void;
  };
  languageMgr: {
    /** The words for ten thousand and for ten thousand times that, where people count so */
    largeUnits(): readonly [string, string] | undefined;
  };
  ActivitysMgr: {
    /** Closes every page of an activity */
    closeActivityPage(): void;
  };
  OnHook: {
    /** The exploration team has changed, and the idle battle must begin anew */
    setIsIdleLinUpChange(changed: boolean): void;
    /** Takes over the wave time of the area just chosen */
    changeArea(): void;
    /** Takes over the store's seeds of heroes for hire */
    refreshSeedList(): void;
    setIsCatch(caught: boolean): void;
    /** Whether no wild hero of these seeds was bought yet */
    judgeSaveSeedList(seeds: number[]): boolean;
    addSaveSeedList(seeds: number[]): void;
    setOnHookState(state: onHookState): void;
    setBattleOver(over: boolean): void;
    /** Tells how long a won idle wave took, or that one was lost */
    refreshIdleTime(seconds: number): void;
    battleFailSetTime(seconds?: number): void;
    /** Reinforcements of an idle wave, by the position of their seeds */
    juageSeedIndexIsIdle(seedPosition: number): boolean;
    addIdleSeed2List(seedPosition: number): void;
    delIdleSeed2List(seedPosition: number): void;
    /** Offers a beaten wild hero for hire */
    addHeroes2Panel(entry: IdleHeroEntry): void;
    getIdleType(): number;
    spwanOneHero(seedPosition: number, area: number, type: number): IdleHeroEntry;
    /** Average level and star of the exploration team */
    svbLevel: number;
    svbStar: number;
  };
  stroyMgr: {
    getNowLineUpData(): RunLineUp;
    getTeamSpace(): number[];
    setEnemyInfo(info?: BeatenEnemy): void;
    /** How the last attempt left the enemies */
    getEnemyInfo(): BeatenEnemy | undefined;
  };
  endLessMgr: {
    getNowLineUpData(): RunLineUp;
    getTeamSpace(): number[];
    /** Heroes that events brought, by the bag position under which line-ups name them */
    getEventHeroesBag(): Record<string, HeroRecord>;
    setNewHeroID(id: string | null): void;
    getEnemyInfo(): BeatenEnemy | undefined;
    /** `BossBuff` ids of the boss on a layer, by the seed of its run */
    coutNowBuff(layer: number, seed?: number): number[];
  };
  adUnionMgr: {
    /** `LoopGates` id of the boss that the union fights now */
    getNowBossID(): number;
    /** How many times over the boss pays, and is paid for */
    changeTimes: number;
  };
  veinMgr: {
    getGroup(): Record<string, LineUpGroup>;
    getTeam(group: number): LineUpGroup;
    /** Takes the averages of a line-up, at which all heroes of a vein fight */
    countAverageSkilllevel(lineUp: LineUpTeam | undefined, bag: Maybe<HeroRecord>[]): void;
    getAverageSkilllevel(): number;
    getAverageHerolevel(): number;
    getAverageStarlevel(): number;
    /** Hit-point rates of the vein's enemies, kept from one attempt to the next */
    initHpList(enemies: unknown[]): void;
    setHpList(kept?: { hpList: number[] }): void;
    getHpList(): { hpList: number[] } | undefined;
    getLayerPassId(): number | string;
    getBattleType(): 'gold' | 'diamond';
    /** Layers won in this run */
    getChallengeLayer(): number;
    /** Place in the group's order of the team that fights */
    getBatleTeamIndex(): number;
    addBatleTeamIndex(): void;
  };
  treeMgr: {
    /** The challenge, the team now fighting (0 to 2), and that team's number */
    getChallengeIndex(): number;
    getBatleTeamIndex(): number;
    getBatleOrder(): number;
    addBatleTeamIndex(): void;
    /** Whole seconds that the run's teams have fought */
    addBattleTime(seconds: number): void;
    getBattleTime(): number;
    /** Seed of the first team's battle */
    getBattleRandomSeed(): number;
    setBattleRandomSeed(seed: number): void;
  };
  arenaMgr: {
    /** Keeps how points and division change, before the store takes the new record */
    judgeScoreChange(info: ArenaInfo): void;
    /** The opponent found, and the player's latest fights */
    setArenaData(opponent?: unknown): void;
    setArenaRecord(records?: unknown): void;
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
    /** Number of the line-up that a side fights with now */
    getOrder(side: string): number;
    /** The winner's id; in the arena "ping" for a draw, which a duel doesn't know */
    judgeResult(): string;
    /** How many teams of a side have been beaten, of three */
    getBatleTeamIndex(side: string): number;
    addBatleTeamIndex(side: string): void;
    isOver(): boolean;
    /** The rounds that were fought, in their order */
    addRoundList(battle: unknown): void;
    getRoundList(): any[];
  };
  battleVerifyMgr: {
    getBattleInfo(): ReplayedTeams;
    getBattleInfoPlayerId(): string | undefined;
    getOrderNum(): number;
  };
}

/** How a short text is shown to the player. */
export enum noticeType {
  /** Rises and fades */
  LOG = 1,
  NOTICE,
  WARNING,
  /** Scroll across the top: twice, or until the player closes it */
  MSG,
  FORCEMSG,
}

/** What idle exploration is doing. */
export enum onHookState {
  READY,
  WORKING,
  PAUSE,
  /** A wave has ended and the next may be prepared */
  BATTLEEND,
}

/** A hero that roams the field, as the idle battle takes it in. */
export interface IdleHeroEntry {
  heroData: HeroRecord;
  x: number;
  y: number;
  currency: number;
  cost: number;
  seedArry: number[];
  idleHeroType: number;
  heroSeedIndex: number;
}

/** Wild heroes that come together: those on the field, and the positions of the seeds of those still to come. */
export interface IdleWave {
  first: IdleHeroEntry[];
  total: number[];
}

/** Takes a reply of the game server, or nothing. */
export type Reply = (reply?: any) => void;

/** What asking the server gives: nothing, but the compiler learns here what the caller will hear. */
// biome-ignore lint/suspicious/noConfusingVoidType: it is the type of a result
export type Asked<Heard> = { heard: Heard } | void;

/** What the game server is told of a replayed battle, in the order in which it is sent. */
export type ReplayReport = [
  gateID: unknown,
  battleID: number,
  groupID: unknown,
  battleTeam: number | null,
  result: number | string | undefined,
  bEndSeed: number,
  battleType: BATTLETYPE,
  enemyInfo?: unknown,
];

/** Whose line-ups and bags a replayed battle is fought with; the arena keeps its group of teams in `teamLineUps`. */
export interface ReplayedTeams {
  selfTeam: LineUpGroup & Legion;
  arenaEnemy: Legion;
}

const noLegion = (): Legion => ({ teamLineUps: noTeams(), teamHeroBag: [], teamRuneBag: [], teamEquipBag: [] });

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
    setRreconnectTime() {},
    notifyHelpCal() {},
  },
  gameScene: {
    openPage() {},
    openPanel() {},
    closePage() {},
    closePanel() {},
    closeAllPagePanel() {},
    refreshFront() {},
    releaseClosedPages() {},
    judgeBanner() {},
    leaveCamp() {},
  },
  camp: {
    initIdleBattle() {},
    changeMainFloor() {},
    shakeCamera() {},
    idleFallReward() {},
    allFlyToBox() {},
    allFlyToDisPear() {},
    flyTo() {},
  },
  noticeMgr: { show() {} },
  languageMgr: { largeUnits: () => ['万', '亿'] },
  ActivitysMgr: {
    closeActivityPage() {},
  },
  OnHook: {
    setIsIdleLinUpChange() {},
    changeArea() {},
    refreshSeedList() {},
    setIsCatch() {},
    judgeSaveSeedList: () => true,
    addSaveSeedList() {},
    setOnHookState() {},
    setBattleOver() {},
    refreshIdleTime() {},
    battleFailSetTime() {},
    // Every seed is used up, so nobody joins an idle wave.
    juageSeedIndexIsIdle: () => true,
    addIdleSeed2List() {},
    delIdleSeed2List() {},
    addHeroes2Panel() {},
    getIdleType: () => 1,
    spwanOneHero: () => {
      throw new Error('No idle exploration');
    },
    svbLevel: 1,
    svbStar: 0,
  },
  stroyMgr: {
    getNowLineUpData: () => ({ 1: { heroes: [] } }),
    getTeamSpace: () => [100],
    setEnemyInfo() {},
    getEnemyInfo: () => undefined,
  },
  endLessMgr: {
    getNowLineUpData: () => ({ 1: { heroes: [] } }),
    getTeamSpace: () => [0],
    getEventHeroesBag: () => ({}),
    setNewHeroID() {},
    getEnemyInfo: () => undefined,
    coutNowBuff: () => [],
  },
  adUnionMgr: { getNowBossID: () => 0, changeTimes: 1 },
  veinMgr: {
    getGroup: () => ({}),
    getTeam: noTeams,
    countAverageSkilllevel() {},
    getAverageSkilllevel: () => 1,
    getAverageHerolevel: () => 1,
    getAverageStarlevel: () => 0,
    initHpList() {},
    setHpList() {},
    getHpList: () => undefined,
    getLayerPassId: () => '',
    getBattleType: () => 'gold',
    getChallengeLayer: () => 0,
    getBatleTeamIndex: () => 0,
    addBatleTeamIndex() {},
  },
  treeMgr: {
    getChallengeIndex: () => 0,
    getBatleTeamIndex: () => 0,
    getBatleOrder: () => 1,
    addBatleTeamIndex() {},
    setBattleRandomSeed() {},
    addBattleTime() {},
    getBattleTime: () => 0,
    getBattleRandomSeed: () => 0,
  },
  arenaMgr: {
    judgeScoreChange() {},
    setArenaData() {},
    setArenaRecord() {},
    getInRecord: () => false,
    getSelfTeam: noTeams,
    getArenaTeam: noLegion,
    getSelfTeamHeroBag: () => [],
    getSelfTeamRuneBag: () => [],
    getSelfTeamEquipBag: () => [],
    getTeamHeroBag: () => [],
    getTeamRuneBag: () => [],
    getTeamEquipBag: () => [],
    getOrder: () => 1,
    judgeResult: () => 'ping',
    getBatleTeamIndex: () => 0,
    addBatleTeamIndex() {},
    isOver: () => true,
    addRoundList() {},
    getRoundList: () => [],
  },
  battleVerifyMgr: {
    getBattleInfo: () => ({ selfTeam: { ...noTeams(), ...noLegion() }, arenaEnemy: noLegion() }),
    getBattleInfoPlayerId: () => undefined,
    getOrderNum: () => 1,
  },
};

/** Tells the player something short. */
export const notice = (text: string, kind = noticeType.NOTICE): void => managers.noticeMgr.show(kind, text);
export const warn = (text: string): void => notice(text, noticeType.WARNING);
