/**
 * All that the client knows of the player. The entry reply fills it; every later reply of the game server writes what it
 * brings, and every screen and battle asks here. Getters hand out the stored records themselves.
 */
import { Constant, GameVersion } from '../constants';
import { managers } from '../managers';
import { withMethods } from '../methods';
import type { LineUpGroup, LineUpTeam } from '../records';
import { toolMgr } from '../toolMgr';
import { bags, renewAll } from './bags';
import { dungeons } from './dungeons';
import { equipEffects } from './equipEffects';
import { factions } from './factions';
import { handbook } from './handbook';
import { heroLists } from './heroLists';
import { heroPower } from './heroPower';
import { idle } from './idle';
import { lineUpSaving } from './lineUpSaving';
import { lineUps } from './lineUps';
import { notices } from './notices';
import { type GridPiece, placement } from './placement';
import type {
  EntryReply,
  EquipBag,
  GoblinShop,
  GoblinStore,
  HeroBag,
  MailSummary,
  PlayerData,
  RuneBag,
  TowerRecord,
  UserInfo,
} from './playerData';
import { recruiting } from './recruiting';
import { rewards } from './rewards';
import { runs } from './runs';
import { shops } from './shops';
import { tower } from './tower';

const EIGHT_HOURS = 8 * Constant.A_HOUR_TIME;

/** A notice that waits to be shown: new team space, or a feature that opened. */
export type Notice =
  { type: 'troop'; open: boolean; teamNum: number; old?: number; new?: number } | { type: string; newkeyG3: string };

export class DataMgr extends withMethods(
  bags,
  lineUps,
  lineUpSaving,
  placement,
  equipEffects,
  heroLists,
  heroPower,
  recruiting,
  idle,
  runs,
  tower,
  dungeons,
  factions,
  handbook,
  shops,
  rewards,
  notices,
) {
  playerId!: string;
  playerData!: PlayerData;
  heroBag!: HeroBag;
  runeBag!: RuneBag;
  equipBag!: EquipBag;
  /** The same record as in `playerData` */
  goblinShop?: GoblinShop;

  // Working copies that the player edits; `playerData` keeps what the server last confirmed.
  groups!: Record<string, LineUpGroup>;
  exploreLineUp!: LineUpTeam;
  towerData!: TowerRecord;

  /** The grid of the troop screen: the piece that covers each cell */
  lineupMap: (GridPiece | null)[] = [];
  /** The group and team being edited or fought with, and the groups last chosen of either kind */
  editTeamsNum = 1;
  editOrderNum = 1;
  lastEditOneTeamNum = 1;
  lastEditThreeTeamNum = 6;

  heroMaxLevel!: number;
  /** The server's clock minus the device's */
  serverDelTime = 0;
  simpleMails: Record<string, MailSummary> = {};
  teamChangeData: Notice[] = [];
  lockMapChangeData: string[] = [];
  achiveDot = false;
  gameVersion = GameVersion.Mainland;

  /** At each start of the login: the next player begins without the choices of the last one. */
  init(): void {
    this.serverDelTime = 0;
    this.lineupMap = [];
    this.editTeamsNum = this.editOrderNum = this.lastEditOneTeamNum = 1;
    this.lastEditThreeTeamNum = 6;
    this.simpleMails = {};
    this.teamChangeData = [];
    this.lockMapChangeData = [];
    this.achiveDot = false;
  }

  /** @param isMended the line was lost, and the player goes on with what he was editing */
  setServerData(reply: EntryReply, isMended = false): void {
    const { playerId, playerData, heroBag, runeBag, equipBag } = reply.player;
    const { groups, exploreLineUp, towerData } = this;
    const known = this.playerData;
    if (playerId === this.playerId) {
      // Screens go on with the records that they show.
      heroBag.heroes = renewAll(this.heroBag.heroes, heroBag.heroes);
      runeBag.runes = renewAll(this.runeBag.runes, runeBag.runes);
      equipBag.equips = renewAll(this.equipBag.equips, equipBag.equips);
      this.keepGoods(playerData.goblinShop?.store);
    }
    this.playerId = playerId;
    this.playerData = playerData;
    this.heroBag = heroBag;
    this.runeBag = runeBag;
    this.equipBag = equipBag;
    this.goblinShop = playerData.goblinShop;
    this.setTime(reply);
    this.groups = toolMgr.clone(playerData.groups);
    this.exploreLineUp = toolMgr.clone(playerData.exploreLineUp);
    this.towerData = toolMgr.clone(playerData.tower);
    if (isMended) this.keepEdits(known, { groups, exploreLineUp, towerData });
    this.refreshPropsBag();
    this.juageInitEndLess();
  }

  /** Goods that still lie in their place stay the same: a purchase that is about to be confirmed finds those and no others. */
  private keepGoods(store?: GoblinStore): void {
    const { goods: known = [] } = this.getGoblinShopStore();
    const isKept = (good: unknown, place: number) => JSON.stringify(good) === JSON.stringify(known[place]);
    if (store?.goods) store.goods = store.goods.map((good, place) => (isKept(good, place) ? known[place]! : good));
  }

  /** Asks for the record of the endless run when the player has none. */
  juageInitEndLess(): void {
    const { playerData } = this;
    if (playerData.endlessDungeon) return;
    managers.serverMgr.initEndlessDungeon((endlessDungeon) => {
      playerData.endlessDungeon = endlessDungeon;
    });
  }

  setTime(reply: { serverTime?: number }): void {
    if (reply.serverTime) this.serverDelTime = reply.serverTime - Date.now();
  }

  /** The server's time now. */
  getTime(): number {
    return Date.now() + this.serverDelTime;
  }

  /** The instant that a date text of the tables names, whose days are those of UTC+8; without a text the device's time. */
  getLocalTime(date?: string): number {
    return date ? Date.parse(date) - EIGHT_HOURS : Date.now();
  }

  /** Whether a time lies strictly between two date texts. `shift` reads them as the tables' days, the last included. */
  isWithinInterval(time: number | Date, start: string, end: string, shift?: boolean): boolean {
    const from = Date.parse(start) - (shift ? EIGHT_HOURS : 0);
    const to = Date.parse(end) + (shift ? Constant.A_DAAY_TIME - EIGHT_HOURS : 0);
    return from < Number(time) && Number(time) < to;
  }

  /** Runs once a second. */
  loop(): void {
    this.judgeNewNpcLetter();
  }

  getPlayerID(): string {
    return this.playerId;
  }

  getUserInfo(): UserInfo | undefined {
    return this.playerData.userInfo;
  }

  setUserInfo(info?: UserInfo): void {
    if (info) this.playerData.userInfo = info;
  }

  getCreateTime(): number {
    return this.playerData.createTime;
  }

  getNewPlayer(): boolean {
    return !!this.playerData.NEW_PLAYER;
  }

  getNewPlayerGuiding(): PlayerData['newPlayerGuiding'] {
    return this.playerData.newPlayerGuiding;
  }

  setNewPlayerGuiding(steps?: PlayerData['newPlayerGuiding']): void {
    if (steps) this.playerData.newPlayerGuiding = steps;
  }

  getCheatRecord(): { time: number }[] {
    return this.playerData.cheatRecord ?? [];
  }

  getGameVersion(): GameVersion {
    return this.gameVersion;
  }

  setGameVersion(version: GameVersion): void {
    this.gameVersion = version;
  }
}

export const dataMgr = new DataMgr();
