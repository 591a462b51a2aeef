import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AccountService } from './accounts';
import { PhoneCodes } from './phoneCodes';
import { Refusal } from './refusal';

const phone = '13800000001';
const other = '13800000002';
const adult = { id_card: '110101199001011234', name: '莫尔' };
const password = 'goose1234';

let folder: string;
let codes: Record<string, string>;
let service: AccountService;

const start = () =>
  new AccountService(join(folder, 'accounts.json'), new PhoneCodes((to, code) => (codes[to] = code)), {
    host: '127.0.0.1',
    port: '3014',
  });

/** The reply, or the code of the refusal. */
function ask(path: string, body: object = {}): any {
  try {
    return service.answer(path, { game_version: 1660, ...body });
  } catch (error) {
    if (error instanceof Refusal) return error.code;
    throw error;
  }
}

function codeFor(tel_num: string): string {
  ask('sendCode', { tel_num });
  return codes[tel_num];
}

const register = (tel_num: string) => ask('register', { tel_num, send_code: codeFor(tel_num), password }).account;

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'accounts-'));
  codes = {};
  service = start();
});
afterEach(() => rmSync(folder, { recursive: true }));

it('registers, and logs in by password, by phone and by what the phone login gave, also after a restart', () => {
  const account = register(phone);
  service = start();
  const login = ask('login', { account, password });
  expect(login).toMatchObject({ account, pass: password, phoneNumber: phone, IDCard: '', port: '3014' });
  expect(service.getHolder(login.certificate)?.account).toBe(account);

  const byPhone = ask('loginBySendCode', { tel_num: phone, send_code: codeFor(phone) });
  expect(byPhone.pass).not.toBe(password);
  const elsewhere = ask('loginBySendCode', { tel_num: phone, send_code: codeFor(phone) });
  for (const pass of [byPhone.pass, elsewhere.pass, password])
    expect(ask('login', { account, password: pass }).account).toBe(account);
});

it('writes no secret down', () => {
  const account = register(phone);
  const login = ask('loginBySendCode', { tel_num: phone, send_code: codeFor(phone) });
  ask('bindIDcard', { account, certificate: login.certificate, ...adult });
  const file = readFileSync(join(folder, 'accounts.json'), 'utf8');
  for (const secret of [password, login.pass, login.certificate, adult.id_card, adult.name]) {
    expect(file).not.toContain(secret);
  }
});

describe('refuses', () => {
  it('a phone that has an account, wrong codes, and to go on guessing', () => {
    register(phone);
    expect(ask('register', { tel_num: phone, send_code: codeFor(phone), password })).toBe(1001);
    const right = codeFor(other);
    const wrong = right === '0000' ? '0001' : '0000';
    for (let i = 0; i < 5; i++) expect(ask('register', { tel_num: other, send_code: wrong, password })).toBe(1003);
    expect(ask('register', { tel_num: other, send_code: right, password })).toBe(1003);
    expect(ask('sendCode', { tel_num: other })).toBe(1017);
  });

  it('a wrong password, a new one that is too short, and an old game', () => {
    const account = register(phone);
    expect(ask('login', { account, password: 'goose1235' })).toBe(1004);
    expect(ask('login', { account: 'nobody123', password })).toBe(1004);
    expect(ask('register', { tel_num: other, send_code: codeFor(other), password: 'short' })).toBe(1002);
    expect(ask('login', { account, password, game_version: 1659 })).toBe(1015);
    expect(ask('constructor')).toBe(1009);
  });

  it('to hear more passwords after five wrong ones, for a minute or until there is a new one', () => {
    const account = register(phone);
    const now = vi.spyOn(performance, 'now').mockReturnValue(0);
    const guess = () => Array.from({ length: 5 }, () => ask('login', { account, password: 'goose1235' }));
    expect([...guess(), ask('login', { account, password })]).toEqual([1004, 1004, 1004, 1004, 1004, 1017]);
    now.mockReturnValue(60_000);
    expect(ask('login', { account, password }).account).toBe(account);
    guess();
    const renewed = { account, password: 'gander1234' };
    ask('updatePasswordBySendCode', { ...renewed, tel_num: phone, send_code: codeFor(phone) });
    expect(ask('login', renewed).account).toBe(account);
    now.mockRestore();
  });

  it('a test account whose name another has, in capitals or not: a disk may take their files for one', () => {
    expect(ask('test_account_register', { account: 'Goose' })).toMatchObject({ account: 'Goose' });
    expect(ask('test_account_register', { account: 'goosE' })).toBe(1009);
  });

  it('a test account named like what every record has by itself', () => {
    expect(ask('test_account_register', { account: 'constructor' })).toBe(1009);
  });

  it('minors, a second ID number, and a fourth account for one holder', () => {
    const logins = [1, 2, 3, 4].map((n) => ask('login', { account: register(`1380000000${n}`), password }));
    const bind = (n: number, holder = adult) => ask('bindIDcard', { ...logins[n], ...holder });
    const minor = { id_card: `110101${new Date().getFullYear() - 17}01011234`, name: '托比' };
    expect(bind(0, minor)).toBe(1007);
    expect([bind(0), bind(0, { ...adult, name: '别人' }), bind(1), bind(2), bind(3)]).toEqual([{}, 1010, {}, {}, 1011]);
    expect(ask('getAccountsByIDCards', adult).items).toHaveLength(3);
    expect(ask('getAccountsByIDCards', { ...adult, name: '别人' }).items).toEqual([]);
    expect(ask('bindIDcard', { ...adult, account: logins[3].account, certificate: 'guessed' })).toBe(1009);
  });
});

it('binds an ID number again whose first answer was lost', () => {
  const login = ask('login', { account: register(phone), password });
  const bind = () => ask('bindIDcard', { ...login, ...adult });
  expect([bind(), bind()]).toEqual([{}, {}]);
});

it('a login ends when a later one enters a game server, and not before', () => {
  const account = register(phone);
  const [first, second, third] = [1, 2, 3].map(() => ask('login', { account, password }).certificate);
  const known = () => [first, second, third].map((certificate) => service.getHolder(certificate)?.account);
  expect([service.enter(first)?.account, known()]).toEqual([account, [account, account, account]]);
  service.enter(second);
  service = start();
  expect([service.enter(first), known()]).toEqual([undefined, [undefined, account, account]]);
});

it('sets a new password after proof by phone or by ID number, which ends older logins', () => {
  const account = register(phone);
  const login = ask('login', { account, password });
  ask('bindIDcard', { ...login, ...adult });
  const change = { account, password: 'newgoose1' };
  expect(ask('updatePasswordBySendCode', { ...change, tel_num: other, send_code: codeFor(other) })).toBe(1008);
  ask('updatePasswordBySendCode', { ...change, tel_num: phone, send_code: codeFor(phone) });
  expect([ask('login', { account, password }), service.getHolder(login.certificate)]).toEqual([1004, undefined]);
  ask('updatePassWordByIDCard', { ...change, ...adult, password });
  expect(ask('login', { account, password }).account).toBe(account);
});

it('finds a holder whether he types x or X, and blanks after his name', () => {
  const login = ask('login', { account: ` ${register(phone)} `, password });
  ask('bindIDcard', { ...login, id_card: '11010119900307123x', name: '莫尔 ' });
  const find = (id_card: string, name: string) => ask('getAccountsByIDCards', { id_card, name }).items.length;
  expect([find('11010119900307123X', '莫尔'), find('11010119900307123x', ' 莫尔')]).toEqual([1, 1]);
});

it('moves an account to another phone only with codes of both, or with the ID number', () => {
  const login = ask('login', { account: register(phone), password });
  const move = (send_code_old: string, send_code_new: string) =>
    ask('changePhoneNumer', { ...login, tel_num_old: phone, tel_num_new: other, send_code_old, send_code_new });
  const [old, next] = [codeFor(phone), codeFor(other)];
  expect([move(old, '????'), move(old, next), move(old, next)]).toEqual([1003, {}, 1012]);
  ask('bindIDcard', { ...login, ...adult });
  const back = { ...login, ...adult, tel_num: phone, send_code: codeFor(phone) };
  expect(ask('changePhoneNumerByIDCard', { ...back, name: '别人' })).toBe(1007);
  expect(ask('changePhoneNumerByIDCard', back)).toEqual({});
  expect(ask('bindPhoneNumer', { ...login, password: 'wrong123', tel_num: other, send_code: codeFor(other) })).toBe(
    1013,
  );
});
