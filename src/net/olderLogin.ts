/** Accounts by way of a game line instead of the account service: what the older login asks. */
import { type LoginAccountInfo, localStorageMgr, type QuickAccount } from '../core/localStorageMgr';
import type { Reply } from '../core/managers';
import { methodsOf } from '../core/methods';
import { pomelo } from './pomelo';
import { RouteRule } from './routeRule';
import type { ServerMgr } from './serverMgr';

/** How an account is made: with what the player has typed, or at one tap with a name and a password that he is given. */
export enum RegisterType {
  TYPED = 1,
  QUICK,
}

/** The rest of the way to the gate, for an account that first has its ID card bound */
export type GoOn = (success: () => void, failure?: Reply) => void;

type ConnectorKey = 'connectorHandler_login' | 'connectorHandler_register' | 'connectorHandler_bindIDCard';

export const olderLogin = methodsOf<ServerMgr>()({
  /** Opens the line over which the older login asks; only developers have one. */
  connnectLoginServer(success: () => void, failure: Reply): void {
    if (this.isTest) this.openLoginLine(success, failure);
    else failure();
  },

  openLoginLine(cb: () => void, fail?: Reply): void {
    this.connectServer({ host: this.gateHost, port: this.gatePort, log: true, scene: 'playerLogin', cb, fail });
  },

  /** Opens the line where there is none; what comes of that is the answer. */
  askConnector(key: ConnectorKey, paramentData: object, success: Reply, fail?: Reply): void {
    const ask = () => this.requestServer({ route: RouteRule[key], paramentData, success, fail });
    if (pomelo.socket) ask();
    else this.openLoginLine(ask, fail);
  },

  /** Logs in and connects to the gate. Without an ID card it leaves that to the caller, who hears how to go on. */
  login(account: string, password: string, success: (goOn?: GoOn) => void, failure?: Reply): void {
    const loggedIn = (info: LoginAccountInfo) => {
      const known = localStorageMgr.accounts.find((each) => each.account === account);
      localStorageMgr.setAccount({ ...known, account, password });
      this._connectData = Object.assign(info, { password, serverInfos: known?.serverInfos });
      const goOn: GoOn = (success, failure) => {
        pomelo.disconnect();
        this.connectGameServerGate('playerLogin', info, success, failure);
      };
      if (info.IDCard) goOn(() => success(), failure);
      else success(goOn);
    };
    this.askConnector('connectorHandler_login', { account, password }, loggedIn, failure);
  },

  /** Makes an account, keeps it on the device and logs in with it. */
  register(
    account: string,
    password: string,
    registerType: RegisterType,
    success: (made: QuickAccount, goOn?: GoOn) => void,
    failure?: Reply,
  ): void {
    const registered = (made: Required<QuickAccount>) => {
      const { account, password } = made;
      if (registerType === RegisterType.QUICK) localStorageMgr.setQuickAccount({ account, password });
      else localStorageMgr.setAccount({ account, password });
      this.login(account, password, (goOn) => success(made, goOn), failure);
    };
    this.askConnector('connectorHandler_register', { account, password, registerType }, registered, failure);
  },

  /**
   * The server knows by its line who binds: on a new one the player logs in again first. He may learn there that his card is
   * bound, and only the answer was lost.
   */
  bindIDCard(IDCard: string, success: Reply, failure?: Reply): void {
    const { account, password } = this._connectData!;
    const bind = () => this.askConnector('connectorHandler_bindIDCard', { account, IDCard }, success, failure);
    const loggedIn = (info: LoginAccountInfo) => {
      Object.assign(this._connectData!, info);
      if (info.IDCard) success(info);
      else bind();
    };
    if (pomelo.socket) bind();
    else this.askConnector('connectorHandler_login', { account, password }, loggedIn, failure);
  },
});
