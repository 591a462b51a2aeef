/**
 * The client's only road to the game's servers. A request goes out by `requestServer`, or by the method of its route,
 * which writes the reply into the player's store before it calls back.
 */
import { cfgMgr } from '../core/cfgMgr';
import { Constant } from '../core/constants';
import { type LoginAccountInfo, localStorageMgr } from '../core/localStorageMgr';
import { managers, type Reply } from '../core/managers';
import { withMethods } from '../core/methods';
import { dataMgr } from '../core/store/dataMgr';
import type { Call } from '../engine';
import { codeExplain } from './codes';
import { olderLogin } from './olderLogin';
import { pomelo } from './pomelo';
import { pushes } from './pushes';
import { reconnecting } from './reconnecting';
import { requests, type ServerRequest } from './requests';
import { RouteRule } from './routeRule';
import { activities } from './routes/activities';
import { arena } from './routes/arena';
import { dungeons } from './routes/dungeons';
import { exploration } from './routes/exploration';
import { factions } from './routes/factions';
import { gates } from './routes/gates';
import { handbook } from './routes/handbook';
import { heroes } from './routes/heroes';
import { hotel } from './routes/hotel';
import { items } from './routes/items';
import { player } from './routes/player';
import { rewards } from './routes/rewards';
import { runs } from './routes/runs';
import { shops } from './routes/shops';
import { union } from './routes/union';
import { netSettings } from './settings';

export enum serverState {
  /** From the boot of the login scene */
  Login,
  /** From the start of the main screen: lost lines are mended */
  InGame,
}

interface ConnectRecord {
  host: string;
  port: number | string;
  log: boolean;
  /** What the line is for */
  scene: string;
  cb: () => void;
  fail?: Reply;
}

export class ServerMgr extends withMethods(
  requests,
  reconnecting,
  pushes,
  olderLogin,
  player,
  heroes,
  items,
  gates,
  dungeons,
  exploration,
  hotel,
  factions,
  handbook,
  runs,
  union,
  rewards,
  activities,
  arena,
  shops,
) {
  /** The gate of the test entry */
  gateHost = netSettings.gateHost;
  gatePort: number | string = netSettings.gatePort;
  gameServerState = serverState.Login;
  isInit = false;
  isTest = false;
  /** The player was sent back to the login */
  isForce = false;
  /** The game is too old for its server */
  isLeverLow = false;
  localAccount = '';
  localCertificate = '';
  useCer = false;
  _isConnect2LoginServer = false;
  _isConnect2GameServer = false;
  /** The current login, with which a lost line is opened again */
  _connectData: LoginAccountInfo | null = null;

  /** Requests that wait for a line, by route, in the order in which their routes were first queued */
  reconnectionRoutesMap = new Map<string, ServerRequest>();
  /** The line is being mended: an attempt is under way, or the wait for the next */
  isReconnection = false;
  /** 1 while an attempt is under way */
  reconnectionNum = 0;
  /** Attempts since the line was lost, and how many may fail before the last */
  _reconnectionTime = 0;
  _maxreconnectionTime = 3;
  /** Since when the player has been offline, by the server's clock */
  _reconnectTime = 0;
  nextAttempt: Call | null = null;
  /** When the player was told that the server can't save */
  saidUnsaved = 0;
  /** On the way back to the login, and while requests are failed, new ones go nowhere. */
  isDropping = false;

  /** Begins anew with every boot of the login scene; nobody hears any more of what was under way. */
  init(isTest: boolean, account: string, certificate: string, useCer: boolean): void {
    this.isTest = isTest;
    this.localAccount = account;
    this.localCertificate = certificate;
    this.useCer = useCer;
    this.onEvent();
    if (isTest) {
      this.gateHost = netSettings.developmentGateHost;
      this._isConnect2LoginServer = true;
    }
    this.isInit = true;
    this.forgetConnection();
  }

  setIP(host: string, port: number | string): void {
    this.gateHost = host;
    this.gatePort = port;
  }

  getisLevelLow(): boolean {
    return this.isLeverLow;
  }

  getForce(): boolean {
    return this.isForce;
  }

  setForce(isForce: boolean): void {
    this.isForce = isForce;
  }

  getIsTest(): boolean {
    return this.isTest;
  }

  getIsConnect2GameServer(): boolean {
    return this._isConnect2GameServer;
  }

  getIsConnect2LoginServer(): boolean {
    return this._isConnect2LoginServer;
  }

  setGameServerState(state: serverState): void {
    this.gameServerState = state;
  }

  gameServerIsGame(): boolean {
    return this.gameServerState === serverState.InGame;
  }

  /** Whether the open line leads to the gate, which alone knows the game servers. */
  getIsConnect2Gate(): boolean {
    return pomelo.scene.endsWith('gate');
  }

  connectServer({ host, port, log, scene, cb, fail }: ConnectRecord): void {
    pomelo.init({ host, port, log, scene }, cb, (error) => fail?.({ ...error, str: codeExplain(error.code) }));
  }

  /** Connects to the gate that the account service named. */
  connectGameServerGate(scene: string, info: LoginAccountInfo, success: () => void, failure?: Reply): void {
    const { host = '', port = '' } = info;
    this.connectServer({ host, port, log: true, scene: `${scene}gate`, cb: success, fail: failure });
  }

  /** Asks the gate for the list of game servers. */
  entryGame(info: LoginAccountInfo, success?: Reply, failure?: Reply): void {
    this.requestServer({
      route: RouteRule.gateHander_EntryGame,
      paramentData: { version: Constant.GAME_VERSION, certificate: info.certificate },
      success,
      fail: (reply) => {
        this._isConnect2GameServer = false;
        failure?.(reply);
      },
    });
  }

  /** Connects to the chosen game server and enters it; the player's store is filled before the success is told. */
  connectGameServer(scene: string, info: LoginAccountInfo, success?: () => void, failure?: Reply): void {
    const { zone, host, port } = info.serverInfo;
    info.zone = zone;
    const ask = () =>
      this.requestServer({
        route: RouteRule.connectorHandler_EntryGame,
        paramentData: info,
        success: (reply) => {
          this._isConnect2GameServer = true;
          dataMgr.setServerData(reply, scene === 'reconnect');
          success?.();
        },
        fail: (reply) => {
          this._isConnect2GameServer = false;
          failure?.(reply);
        },
      });
    // The store is filled by the tables of the game, which come later than those of the login.
    const enter = () => (cfgMgr.isHere('game') ? ask() : cfgMgr.bring('game').then(ask, () => failure?.()));
    this.connectServer({ host, port, log: true, scene, cb: enter, fail: failure });
  }

  /** Enters a server without the account service, as a numbered test player or with the account of the settings. */
  test(number: number, zone: string, host: string, port: number | string, success?: () => void, failure?: Reply): void {
    const { testAccountPrefix, testCertificatePrefix } = netSettings;
    const tail = String(number).padStart(2, '0');
    if (!this.useCer && !(testAccountPrefix && testCertificatePrefix)) {
      failure?.();
      return;
    }
    const info: LoginAccountInfo = {
      host: this.gateHost,
      port: this.gatePort,
      serverInfo: { zone, host, port, name: '测试登录' },
      account: this.useCer ? this.localAccount : testAccountPrefix + tail,
      certificate: this.useCer ? this.localCertificate : testCertificatePrefix + tail,
      IDCard: true,
      phoneNumber: '10000000000',
    };
    this._connectData = info;
    localStorageMgr.setLoginAccountInfo(info);
    this.connectGameServer('test', info, success, failure);
  }
}

export const serverMgr = new ServerMgr();
managers.serverMgr = serverMgr;
