/** The account service: who players are, and the certificates with which they enter the game servers. */
import { Constant } from '../src/core/constants';
import { toolMgr } from '../src/core/toolMgr';
import { CODES } from '../src/net/codes';
import { SavedRecord } from './files';
import type { PhoneCodes } from './phoneCodes';
import { insist, refuse } from './refusal';
import { hashPassword, hashSecret, isPassword, isSecret, newSecret } from './secrets';

interface Account {
  account: string;
  /** Hashes: of the password, of what phone logins gave in its place, and of certificates, those of the newest logins first */
  password: string;
  phoneSecret?: string | string[];
  certificate?: string | string[];
  phoneNumber: string;
  /** The ID number with its middle hidden, and the hash of the whole number with its holder's name */
  IDCard: string;
  holder?: string;
  /** A test account whose player begins with everything */
  isAdvanced?: boolean;
}

interface AccountBook {
  /** Of the hashes by which accounts are found by their holder */
  salt: string;
  accounts: Account[];
}

/** Refusals, as the account client reads them */
enum Refused {
  PHONE_BOUND = 1001,
  PASSWORD = 1002,
  NO_ACCOUNT = 1004,
  ID_NUMBER = 1007,
  NOT_ITS_PHONE = 1008,
  ACCOUNT = 1009,
  ID_BOUND = 1010,
  TOO_MANY_ACCOUNTS = 1011,
  NOT_ITS_OLD_PHONE = 1012,
  WRONG_PASSWORD = 1013,
  OLD_GAME = 1015,
  PHONE_TAKEN = 1016,
}

const ACCOUNTS_PER_HOLDER = 3;
/** That stay logged in */
const DEVICES = 5;
/** Wrong passwords that an account hears in a minute. Each takes a while to look at, and keeps all others waiting. */
const MOST_TRIES = 5;
const A_MINUTE = 60_000;
/** Characters of a password that a player is given to write down */
const TYPED_SECRET = 12;

const fields = [
  'account',
  'certificate',
  'id_card',
  'name',
  'password',
  'send_code',
  'send_code_new',
  'send_code_old',
  'tel_num',
  'tel_num_new',
  'tel_num_old',
  'type',
] as const;

type Body = Record<(typeof fields)[number], string>;

export class AccountService {
  private readonly saved: SavedRecord<AccountBook>;
  /** Account → its wrong passwords since the first of them, and when that is forgotten */
  private readonly wrong = new Map<string, { tries: number; until: number }>();

  constructor(
    file: string,
    private readonly codes: PhoneCodes,
    /** Where players go from here */
    private readonly gate: { host: string; port: string },
  ) {
    this.saved = new SavedRecord<AccountBook>(file, () => ({ salt: newSecret(), accounts: [] }));
  }

  answer(path: string, record: Record<string, unknown>): object {
    insist(Object.hasOwn(this.paths, path), Refused.ACCOUNT);
    insist(Number(record.game_version) >= Constant.GAME_VERSION, Refused.OLD_GAME);
    const body = Object.fromEntries(fields.map((field) => [field, String(record[field] ?? '').trim()])) as Body;
    body.id_card = body.id_card.toUpperCase();
    return this.saved.change(() => this.paths[path](body));
  }

  /** The account that a certificate was given to; nothing when a later login has led into a game server. */
  getHolder(certificate: string): Account | undefined {
    return this.accounts.find((account) => listOf(account.certificate).some((each) => isSecret(certificate, each)));
  }

  /** Lets the holder of a certificate into a game server, which ends his earlier logins. */
  enter(certificate: string): Account | undefined {
    return this.saved.change(() => {
      const found = this.getHolder(certificate);
      const logins = listOf(found?.certificate);
      const own = logins.findIndex((each) => isSecret(certificate, each));
      if (found) found.certificate = logins.slice(0, own + 1);
      return found;
    });
  }

  // For logins over a game line, with the codes of that line

  /** The record with which the player goes on to the gate. */
  logInByName(name: string, password: string) {
    return this.saved.change(() => {
      const found = this.find(name);
      insist(found && this.isKnown(found, password), CODES.ERROR_LOGIN_WRONG);
      const { pass: _, ...info } = this.logIn(found, password);
      return info;
    });
  }

  /** Makes an account without a phone. The players' files go by its name. */
  registerByName(account: string, password: string): { account: string; password: string } {
    return this.saved.change(() => {
      insist(toolMgr.matchAccount(account) && /^[a-z\d]+$/i.test(account), CODES.ERROR_ACCOUNT_ILLEGAL);
      insist(toolMgr.matchPassword(password), CODES.ERROR_PASSWORD_ILLEGAL);
      insist(this.isFree(account), CODES.ERROR_ACCOUNT_EXIST);
      this.add(account, { password: hashPassword(password) });
      return { account, password };
    });
  }

  /** The same with a name and a password that are made up here. */
  registerQuickly(): { account: string; password: string } {
    return this.registerByName(this.inventName(), newSecret().slice(0, TYPED_SECRET));
  }

  bindByName(name: string, idCard: string, holder: string): void {
    this.saved.change(() => this.bindHolder(this.find(name)!, idCard.toUpperCase(), holder));
  }

  private readonly paths: Record<string, (body: Body) => object> = {
    sendCode: ({ tel_num }) => {
      insist(toolMgr.matchPhone(tel_num), Refused.NOT_ITS_PHONE);
      this.codes.send(tel_num);
      return {};
    },

    register: ({ tel_num, send_code, password }) => {
      insist(toolMgr.matchPassword(password), Refused.PASSWORD);
      insist(!this.findByPhone(tel_num), Refused.PHONE_BOUND);
      this.codes.use([tel_num, send_code]);
      const { account } = this.add(this.inventName(), { password: hashPassword(password), phoneNumber: tel_num });
      return { account, password };
    },

    /** Creates an account without a phone, to try the game with: 1 a new player's, 2 one that has everything. */
    test_account_register: ({ account, type }) => {
      insist(/^\w{1,24}$/.test(account) && this.isFree(account), Refused.ACCOUNT);
      const pass = newSecret();
      const made = { password: hashPassword(pass), IDCard: 'test', isAdvanced: type === '2' };
      return this.logIn(this.add(account, made), pass);
    },

    login: ({ account, password }) => {
      const found = this.find(account);
      insist(found && this.isKnown(found, password), Refused.NO_ACCOUNT);
      return this.logIn(found, password);
    },

    /** Hands out a secret that logs the player in from now on, since nobody has typed the password. */
    loginBySendCode: ({ tel_num, send_code }) => {
      const found = this.findByPhone(tel_num);
      insist(found, Refused.NO_ACCOUNT);
      this.codes.use([tel_num, send_code]);
      const pass = newSecret();
      found.phoneSecret = [hashSecret(pass), ...listOf(found.phoneSecret)].slice(0, DEVICES);
      return this.logIn(found, pass);
    },

    loginByCetificate: ({ account, certificate }) => this.logIn(this.expect(account, certificate), ''),

    getAccountsByIDCards: ({ id_card, name }) => {
      insist(toolMgr.matchIdCard(id_card) && name, Refused.ID_NUMBER);
      return { items: this.findByHolder(id_card, name).map(({ account }) => ({ account })) };
    },

    updatePasswordBySendCode: ({ tel_num, send_code, account, password }) => {
      const found = this.find(account);
      insist(found?.phoneNumber === tel_num, Refused.NOT_ITS_PHONE);
      insist(toolMgr.matchPassword(password), Refused.PASSWORD);
      this.codes.use([tel_num, send_code]);
      return this.changePassword(found, password);
    },

    updatePassWordByIDCard: ({ id_card, name, account, password }) => {
      const found = this.findByHolder(id_card, name).find((held) => held.account === account);
      insist(found, Refused.NO_ACCOUNT);
      insist(toolMgr.matchPassword(password), Refused.PASSWORD);
      return this.changePassword(found, password);
    },

    bindIDcard: ({ id_card, name, account, certificate }) => {
      this.bindHolder(this.expect(account, certificate), id_card, name);
      return {};
    },

    bindPhoneNumer: ({ account, password, certificate, tel_num, send_code }) => {
      const found = this.expect(account, certificate);
      insist(this.isPasswordOf(found, password), Refused.WRONG_PASSWORD);
      return this.bindPhone(found, tel_num, [tel_num, send_code]);
    },

    changePhoneNumer: ({ account, certificate, tel_num_old, send_code_old, tel_num_new, send_code_new }) => {
      const found = this.expect(account, certificate);
      insist(found.phoneNumber === tel_num_old, Refused.NOT_ITS_OLD_PHONE);
      return this.bindPhone(found, tel_num_new, [tel_num_old, send_code_old], [tel_num_new, send_code_new]);
    },

    changePhoneNumerByIDCard: ({ account, certificate, id_card, name, tel_num, send_code }) => {
      const found = this.expect(account, certificate);
      insist(this.isHeldBy(id_card, name)(found), Refused.ID_NUMBER);
      return this.bindPhone(found, tel_num, [tel_num, send_code]);
    },
  };

  private get accounts(): Account[] {
    return this.saved.value.accounts;
  }

  /** Names that differ only in case are one: players' files go by them, and some disks don't tell such files apart. */
  private find(name: string): Account | undefined {
    return this.accounts.find(({ account }) => account.toLowerCase() === name.toLowerCase());
  }

  /** Records go by these names, and every object has some already, such as "constructor". */
  private isFree(name: string): boolean {
    return !(name in {}) && !this.find(name);
  }

  private findByPhone(phone: string): Account | undefined {
    return this.accounts.find(({ phoneNumber }) => phoneNumber && phoneNumber === phone);
  }

  private findByHolder(idCard: string, name: string): Account[] {
    const isHeld = this.isHeldBy(idCard, name);
    return this.accounts.filter(isHeld);
  }

  /** Once a number was kept as its holder had typed it, also with a small x. */
  private isHeldBy(idCard: string, name: string): (account: Account) => boolean {
    const hashes = [...new Set([idCard, idCard.toLowerCase()])].map((each) => this.hashHolder(each, name));
    return ({ holder = '' }) => hashes.includes(holder);
  }

  private hashHolder(idCard: string, name: string): string {
    return hashPassword(`${idCard} ${name}`, this.saved.value.salt);
  }

  private expect(account: string, certificate: string): Account {
    const found = this.getHolder(certificate);
    return found?.account === account ? found : refuse(Refused.ACCOUNT);
  }

  private inventName(): string {
    for (let number = this.accounts.length + 1; ; number++) {
      const name = `qm${String(number).padStart(6, '0')}`;
      if (!this.find(name)) return name;
    }
  }

  private add(account: string, more: Pick<Account, 'password'> & Partial<Account>): Account {
    const made = { account, phoneNumber: '', IDCard: '', ...more };
    this.accounts.push(made);
    return made;
  }

  private isKnown(found: Account, given: string): boolean {
    return listOf(found.phoneSecret).some((secret) => isSecret(given, secret)) || this.isPasswordOf(found, given);
  }

  private isPasswordOf({ account, password }: Account, given: string): boolean {
    const now = performance.now();
    const last = this.wrong.get(account);
    const wrong = last && last.until > now ? last : { tries: 0, until: now + A_MINUTE };
    insist(wrong.tries < MOST_TRIES, CODES.TOO_OFTEN);
    const isRight = isPassword(given, password);
    if (isRight) this.wrong.delete(account);
    else this.wrong.set(account, { ...wrong, tries: wrong.tries + 1 });
    return isRight;
  }

  /** The record with which the player goes on to the gate. */
  private logIn(found: Account, pass: string) {
    const certificate = newSecret();
    found.certificate = [hashSecret(certificate), ...listOf(found.certificate)].slice(0, DEVICES);
    const { account, IDCard, phoneNumber } = found;
    return { account, pass, certificate, IDCard, phoneNumber, ...this.gate };
  }

  private bindHolder(found: Account, idCard: string, name: string): void {
    // He asks again when the answer was lost.
    if (this.isHeldBy(idCard, name)(found)) return;
    insist(!found.IDCard, Refused.ID_BOUND);
    insist(toolMgr.matchIdCard(idCard) && name && toolMgr.comFireIdAge(idCard), Refused.ID_NUMBER);
    insist(this.findByHolder(idCard, name).length < ACCOUNTS_PER_HOLDER, Refused.TOO_MANY_ACCOUNTS);
    found.IDCard = idCard.slice(0, 3) + '*'.repeat(idCard.length - 5) + idCard.slice(-2);
    found.holder = this.hashHolder(idCard, name);
  }

  /** Logs the player out wherever the old password was used. */
  private changePassword(found: Account, password: string): object {
    Object.assign(found, { password: hashPassword(password), phoneSecret: undefined, certificate: undefined });
    this.wrong.delete(found.account);
    return {};
  }

  private bindPhone(found: Account, phone: string, ...proofs: [phone: string, code: string][]): object {
    insist(toolMgr.matchPhone(phone), Refused.NOT_ITS_PHONE);
    insist(!this.findByPhone(phone), Refused.PHONE_TAKEN);
    this.codes.use(...proofs);
    found.phoneNumber = phone;
    return {};
  }
}

/** Once an account had one secret of a kind. */
const listOf = (secrets: string | string[] = []): string[] => [secrets].flat();
