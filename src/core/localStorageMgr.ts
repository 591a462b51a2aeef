/** What the device keeps between runs. Every change is written at once. */
import { platform } from '../engine';
import { MAP_DIFFCULTY_STATES } from './constants';
import { toolMgr } from './toolMgr';

/** The account service's login reply with what the client adds; fields not listed here travel along. */
export interface LoginAccountInfo {
  account: string;
  password?: string;
  certificate?: string | null;
  /** The ID number; missing until the player's real name is bound */
  IDCard?: string | boolean;
  phoneNumber?: string;
  /** 0 by password, 1 by a code sent to the phone */
  loginType?: number;
  /** Address of the gate */
  host?: string;
  port?: number | string;
  game_version?: number;
  serverInfo?: any;
  serverInfos?: any[];
  zone?: any;
  [more: string]: unknown;
}

export interface QuickAccount {
  account: string;
  password?: string;
}

/** What the player has opened in the bundle mall; flags are 0 or 1, times in milliseconds. */
export interface ShoppingApp {
  isClickHero: number;
  heroClickTime: number;
  resident: { isClick: number; residentBundlesID: any[] };
  proof: { isClick: number; proofBundlesID: any[] };
  special: {
    isClickDay: number;
    dayClickTime: number;
    isClickWeek: number;
    weekClickTime: number;
    isClickMonth: number;
    monthClickTime: number;
    clickSpecail: number;
  };
  clickResident: number;
  clickProof: number;
}

const unopenedMall = (): ShoppingApp => ({
  isClickHero: 0,
  heroClickTime: 0,
  resident: { isClick: 0, residentBundlesID: [] },
  proof: { isClick: 0, proofBundlesID: [] },
  special: {
    isClickDay: 0,
    dayClickTime: 0,
    isClickWeek: 0,
    weekClickTime: 0,
    isClickMonth: 0,
    monthClickTime: 0,
    clickSpecail: 0,
  },
  clickResident: 0,
  clickProof: 0,
});

const MAX_ACCOUNTS = 5;

/** Kept once somebody has come to his camp on this device: most others who log in are new, and see something else first. */
export const SEEN_CAMP = 'seenCamp';

/** What the platform keeps encrypted, apart from the rest of an account: each account's own, so that no tab writes over another's. */
type Secrets = Pick<LoginAccountInfo, 'password' | 'IDCard'>;

export class LocalStorageMgr {
  /** Newest first */
  accounts: LoginAccountInfo[] = [];
  language = 'Chinese';
  private quickAccount: QuickAccount | null = null;
  private localMail: Record<string, any> = {};
  private mapDiffcultyState = MAP_DIFFCULTY_STATES.EASY;
  private shoppingApp = unopenedMall();
  private parrClickState = 'parr';
  private darkPointData: any[] = [];
  private loginAccountInfo: LoginAccountInfo | null = null;
  /** The text of the accounts as this tab of the game last read or wrote it */
  #keptAccounts: string | null = null;

  /** Reads what is kept. The platform's secrets must be unlocked by then, or accounts come without their passwords. */
  init(): void {
    const quickAccount = load<QuickAccount | null>('quickAccount', null, { account: '' });
    takeOldSecrets();
    this.loadAccounts();
    this.quickAccount = quickAccount && withSecrets(quickAccount);
    this.language = this.getItem('language') ?? 'Chinese';
    this.localMail = load('localMail', {});
    this.mapDiffcultyState = load('mapDiffcultyState', MAP_DIFFCULTY_STATES.EASY);
    this.shoppingApp = load('shoppingApp', unopenedMall());
    this.parrClickState = this.getItem('parrClickState') ?? 'parr';
    this.darkPointData = load('darkPointData', []);
  }

  getItem(key: string): string | null {
    return platform.storage.get(key);
  }

  /** Keeps a text as it is, anything else as JSON. */
  setItem(key: string, value: unknown): void {
    platform.storage.set(key, toolMgr.fixToSting(value));
  }

  delItem(key: string): void {
    platform.storage.remove(key);
  }

  /** Puts an account first in the list and forgets the sixth. Clears the certificate of the very record given. */
  setAccount(info: LoginAccountInfo): void {
    info.certificate = null;
    this.hearOtherTabs();
    const known = this.accounts.findIndex(({ account }) => account === info.account);
    if (known < 0) {
      this.accounts.unshift(info);
      for (const { account } of this.accounts.splice(MAX_ACCOUNTS)) this.forgetSecrets(account);
    } else {
      this.accounts[known] = this.accounts[0];
      this.accounts[0] = info;
    }
    this.saveAccounts();
    keepSecrets(info);
  }

  delAccount(index: number): void {
    const gone = this.accounts[index];
    if (!gone) return;
    this.hearOtherTabs();
    this.accounts = this.accounts.filter(({ account }) => account !== gone.account);
    this.saveAccounts();
    this.forgetSecrets(gone.account);
  }

  setQuickAccount(info: QuickAccount): void {
    this.quickAccount = info;
    this.setItem('quickAccount', withoutSecrets(info));
    keepSecrets(info);
  }

  getQuickAccount(): QuickAccount | null {
    return this.quickAccount;
  }

  delQuickAccount(): void {
    const gone = this.quickAccount;
    this.quickAccount = null;
    this.delItem('quickAccount');
    if (gone) this.forgetSecrets(gone.account);
  }

  /** Keeps a mail that the player has opened. */
  saveLocalMail(id: string, mail: unknown): void {
    this.localMail[id] = mail;
    this.setItem('localMail', this.localMail);
  }

  getLocalMail(id: string): any {
    return this.localMail[id];
  }

  saveLocal_mapDiffcultState(difficulty: MAP_DIFFCULTY_STATES): void {
    this.mapDiffcultyState = difficulty;
    this.setItem('mapDiffcultyState', difficulty);
  }

  getLocal_mapDiffcultState(): MAP_DIFFCULTY_STATES {
    return this.mapDiffcultyState;
  }

  setshoppingApp(opened: ShoppingApp): void {
    this.shoppingApp = opened;
    this.setItem('shoppingApp', opened);
  }

  getShoppingApp(): ShoppingApp {
    return this.shoppingApp;
  }

  /** The front card of the story and endless page: "parr" or "endless". */
  setParrClickState(card: string): void {
    this.parrClickState = card;
    this.setItem('parrClickState', card);
  }

  getParrClickState(): string {
    return this.parrClickState;
  }

  /** The red dots of the dark-gold mall. */
  setDarkPointData(dots: any[]): void {
    this.darkPointData = dots;
    this.setItem('darkPointData', dots);
  }

  getDarkPointData(): any[] {
    return this.darkPointData;
  }

  /** The record of the current login, which no storage keeps. */
  setLoginAccountInfo(info: LoginAccountInfo): void {
    this.loginAccountInfo = info;
  }

  getLoginAccountInfo(): LoginAccountInfo | null {
    return this.loginAccountInfo;
  }

  private loadAccounts(): void {
    this.accounts = loadAccounts();
    this.#keptAccounts = this.getItem('accounts');
  }

  /** Before each change, since another tab of the game may have changed them too. */
  private hearOtherTabs(): void {
    if (this.getItem('accounts') !== this.#keptAccounts) this.loadAccounts();
  }

  private saveAccounts(): void {
    this.setItem('accounts', this.accounts.map(withoutSecrets));
    this.#keptAccounts = this.getItem('accounts');
  }

  private forgetSecrets(account: string): void {
    const isKnown = [this.quickAccount, ...this.accounts].some((each) => each?.account === account);
    if (!isKnown) platform.secrets.remove(secretsKey(account));
  }
}

export const localStorageMgr = new LocalStorageMgr();

function withoutSecrets({ password, IDCard, ...rest }: QuickAccount & Secrets) {
  return rest;
}

const secretsKey = (account: string): string => `account/${account}`;

function keepSecrets({ account, password, IDCard }: QuickAccount & Secrets): void {
  platform.secrets.set(secretsKey(account), JSON.stringify({ password, IDCard }));
}

const withSecrets = <A extends QuickAccount>(saved: A): A => ({
  ...saved,
  ...readSecrets(secretsKey(saved.account)),
});

const loadAccounts = (): LoginAccountInfo[] =>
  load<LoginAccountInfo[]>('accounts', [], [{ account: '' }]).map(withSecrets);

/** Earlier versions kept the secrets of all accounts together, and the first ones in the list itself. */
function takeOldSecrets(): void {
  const together = readSecrets('accounts') as Record<string, Secrets>;
  const old = Object.entries(together).map(([account, secrets]) => ({ account, ...secrets }));
  for (const each of [...loadAccounts(), ...old]) {
    if (each.password && platform.secrets.get(secretsKey(each.account)) === null) keepSecrets(each);
  }
  platform.secrets.remove('accounts');
}

function readSecrets(key: string): object {
  const kept = toolMgr.fixToObj(platform.secrets.get(key) ?? '{}');
  return fits(kept, {}) ? kept : {};
}

/** Reads a JSON value; one that is missing or does not look like the example (or the default) gives the default. */
function load<T>(key: string, byDefault: T, example: unknown = byDefault): T {
  const text = platform.storage.get(key);
  const value = text && toolMgr.fixToObj(text);
  return fits(value, example) ? value : byDefault;
}

/** Whether a value has the type of an example, and all that the example has. */
function fits(value: any, example: any): boolean {
  if (Array.isArray(example)) return Array.isArray(value) && value.every((v) => !example.length || fits(v, example[0]));
  if (typeof example !== 'object') return typeof value === typeof example;
  return value?.constructor === Object && Object.entries(example).every(([key, part]) => fits(value[key], part));
}
