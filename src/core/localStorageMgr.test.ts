import { beforeEach, expect, it, vi } from 'vitest';
import { MemorySecrets, MemoryStorage, platform } from '../engine';
import { MAP_DIFFCULTY_STATES } from './constants';
import { LocalStorageMgr } from './localStorageMgr';

/** The manager as the next run of the game finds it. */
function nextRun(): LocalStorageMgr {
  const storage = new LocalStorageMgr();
  storage.init();
  return storage;
}

const info = (account: string) => ({
  account,
  password: `pass ${account}`,
  certificate: 'c',
  IDCard: '11010119900101001X',
});
const names = (storage: LocalStorageMgr) => storage.accounts.map(({ account }) => account).join('');

beforeEach(() => {
  platform.storage = new MemoryStorage();
  platform.secrets = new MemorySecrets();
});

it('keeps five accounts, newest first, and puts one that returns in the place of the first', () => {
  const storage = nextRun();
  for (const account of 'abcdef') storage.setAccount(info(account));
  expect(names(storage)).toBe('fedcb');
  storage.setAccount(info('d'));
  storage.delAccount(4);
  expect(names(nextRun())).toBe('defc');
  expect(nextRun().accounts[0].certificate).toBeNull();
});

it('keeps passwords and ID numbers among the secrets alone', () => {
  const storage = nextRun();
  storage.setAccount(info('wren'));
  storage.setQuickAccount({ account: 'quick1', password: 'pass quick' });
  for (const key of ['accounts', 'quickAccount']) expect(platform.storage.get(key)).not.toMatch(/pass|1101/);
  expect(nextRun().accounts[0]).toEqual({ ...info('wren'), certificate: null });
  expect(nextRun().getQuickAccount()).toEqual({ account: 'quick1', password: 'pass quick' });

  platform.secrets = new MemorySecrets();
  expect(nextRun().accounts[0]).toEqual({ account: 'wren', certificate: null });
});

it("two tabs forget none of each other's accounts, nor bring back what the other has deleted", () => {
  const [one, other] = [nextRun(), nextRun()];
  one.setAccount(info('wren'));
  other.setAccount(info('owl'));
  one.setAccount(info('finch'));
  expect(nextRun().accounts.map(({ account, password }) => [account, password])).toEqual(
    ['finch', 'owl', 'wren'].map((name) => [name, `pass ${name}`]),
  );
  other.delAccount(0);
  one.setAccount(info('finch'));
  expect(nextRun().accounts.map(({ account }) => account)).toEqual(['finch', 'wren']);
  expect(platform.secrets.get('account/owl')).toBeNull();
});

it('changes the list that it holds as long as no other tab has written', () => {
  const storage = nextRun();
  storage.accounts = [info('wren'), info('owl')];
  storage.setAccount(info('owl'));
  expect(names(storage)).toBe('owlwren');
});

it('takes over the secrets that an earlier version kept together', () => {
  platform.storage.set('accounts', '[{"account":"old"}]');
  platform.secrets.set('accounts', '{"old":{"password":"kept"}}');
  expect([nextRun(), nextRun()].map(({ accounts }) => accounts[0].password)).toEqual(['kept', 'kept']);
});

it('still reads a password that an earlier version kept in clear', () => {
  platform.storage.set('accounts', '[{"account":"old","password":"clear"}]');
  expect(nextRun().accounts[0].password).toBe('clear');
});

it('falls back to the defaults for damaged texts', () => {
  const log = vi.spyOn(console, 'log').mockImplementation(() => {});
  const fresh = nextRun();
  for (const [key, text] of Object.entries({
    accounts: '[null]',
    quickAccount: '"a"',
    localMail: '[',
    mapDiffcultyState: '{}',
    shoppingApp: '{"resident":{}}',
    darkPointData: '{}',
  })) {
    platform.storage.set(key, text);
  }
  expect(nextRun()).toEqual(fresh);
  log.mockRestore();
});

it('remembers choices and opened mail', () => {
  const storage = nextRun();
  storage.saveLocal_mapDiffcultState(MAP_DIFFCULTY_STATES.HELL);
  storage.setParrClickState('endless');
  storage.saveLocalMail('m1', { title: 'Hello' });
  const next = nextRun();
  expect(next.getLocal_mapDiffcultState()).toBe(MAP_DIFFCULTY_STATES.HELL);
  expect(next.getParrClickState()).toBe('endless');
  expect(next.getLocalMail('m1')).toEqual({ title: 'Hello' });
});
