import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, it } from 'vitest';
import { CODES } from '../src/net/codes';
import type { Peer } from '../src/net/pomelo';
import { AccountService } from './accounts';
import { Identities } from './identities';
import { LineLogin } from './lineLogin';
import { PhoneCodes } from './phoneCodes';
import { replyOf } from './refusal';

const folder = mkdtempSync(join(tmpdir(), 'lines-'));
const book = join(folder, 'accounts.json');
const service = new AccountService(book, new PhoneCodes(() => {}), { host: '127.0.0.1', port: '3014' });
const identities = new Identities();
const logins = new LineLogin(service, identities);
const line = () => ({}) as Peer;
const ask = (peer: Peer, method: string, record: object): any =>
  replyOf(() => logins.answer(peer, `connector.connectorHandler.${method}`, record as Record<string, unknown>)!);

const typed = { account: 'gander01', password: 'goose1234', registerType: 1 };
const idCard = '11010119900307123x';

afterAll(() => rmSync(folder, { recursive: true }));

it.each<[string, object, number]>([
  ['a name that leads out of the players’ folder', { account: 'gander1/../../x' }, CODES.ERROR_ACCOUNT_ILLEGAL],
  ['a short name', { account: 'goose' }, CODES.ERROR_ACCOUNT_ILLEGAL],
  ['a name that all records know', { account: 'constructor' }, CODES.ERROR_ACCOUNT_EXIST],
  ['a short password', { password: 'goose' }, CODES.ERROR_PASSWORD_ILLEGAL],
  ['nothing wrong', {}, CODES.OK],
  ['a name that somebody has', { account: 'Gander01' }, CODES.ERROR_ACCOUNT_EXIST],
])('answers who registers with %s', (_, change, code) => {
  expect(ask(line(), 'register', { ...typed, ...change }).code).toBe(code);
});

it('logs in on the book and with the certificates of the account service', () => {
  expect(ask(line(), 'login', { ...typed, password: 'gander' })).toEqual({ code: CODES.ERROR_LOGIN_WRONG });
  const info = ask(line(), 'login', typed);
  expect(info).toMatchObject({ account: 'gander01', IDCard: '', host: '127.0.0.1', port: '3014' });
  expect(service.getHolder(info.certificate)?.account).toBe('gander01');
  expect(service.answer('login', { ...typed, game_version: 1660 })).toMatchObject({ account: 'gander01' });

  const quick = ask(line(), 'register', { account: '', password: '', registerType: 2 });
  expect(ask(line(), 'login', quick).code).toBe(CODES.OK);
  const kept = readFileSync(book, 'utf8');
  for (const secret of [typed.password, quick.password, info.certificate]) expect(kept).not.toContain(secret);
});

it('leaves other routes to others', () => {
  for (const route of ['connector.connectorHandler.entry', 'constructor', 'toString'])
    expect(logins.answer(line(), route, {})).toBeUndefined();
});

it('binds a verified ID card, and only to the account that its own line has logged in', () => {
  const [mine, other] = [line(), line()];
  ask(mine, 'login', typed);
  const bind = (peer: Peer) => ask(peer, 'bindIDCard', { account: 'gander01', IDCard: idCard }).code;
  expect(bind(mine)).toBe(CODES.ERROR_UNBELIEVABLE);
  expect(identities.verify(idCard, ' ')).toEqual({ state: 0 });
  expect(identities.verify(idCard, '鹅')).toEqual({ state: 1 });
  expect(bind(other)).toBe(CODES.ERROR_LOGIN_WRONG);
  expect(bind(mine)).toBe(CODES.OK);
  expect(ask(line(), 'login', typed).IDCard).toMatch(/^110\*+3X$/);
  const found = service.answer('getAccountsByIDCards', { id_card: idCard, name: '鹅', game_version: 1660 });
  expect(found).toEqual({ items: [{ account: 'gander01' }] });
});
