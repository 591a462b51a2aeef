/** The login of an earlier day, which developers may still choose. */
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { localStorageMgr } from '../src/core/localStorageMgr';
import { stage } from '../src/engine';
import { HttpUtil } from '../src/net/accountClient';
import { pomelo } from '../src/net/pomelo';
import { serverMgr } from '../src/net/serverMgr';
import { loginSceneName, loginSettings, netSettings } from '../src/net/settings';
import '../src/screens';
import { openContent } from './support/content';
import { tapSoon } from './support/game';
import { all, appears, pass, read, tap, type, until } from './support/headless';
import { startServer } from './support/server';
import { silence } from './support/silence';

const server = startServer();
const notices = () => read('noticeContainer');
const adult = '11010119900307123X';

beforeAll(async () => {
  Object.assign(loginSettings, { test: true, olderLogin: true });
  netSettings.identityService = `http://${server.host}:${server.port}`;
  serverMgr.setIP(server.host, server.port);
  await openContent();
});
beforeEach(silence);
afterAll(() => {
  Object.assign(loginSettings, { test: false, olderLogin: false });
  netSettings.identityService = '';
  pomelo.disconnect();
});

async function start(): Promise<void> {
  await stage.load(loginSceneName());
  await tapSoon('sureLaguage');
  await appears('loginPanel');
  await pass(0.3);
}

async function proveAge(name: string, idCard: string): Promise<void> {
  await type('realNameEditBox', name);
  await type('idCardEditBox', idCard);
  await tap('bindIdCard');
}

it('is met only by developers who ask for it', () => {
  expect(loginSceneName()).toBe('loginScene');
  loginSettings.test = false;
  expect(loginSceneName()).toBe('NewLogin');
  loginSettings.test = true;
});

it('makes an account at one tap, has its ID card bound, and leads into the game', async () => {
  await start();
  await tap('btnQuickRegister');
  await appears('confirmIDPanel');
  const verify = vi.spyOn(HttpUtil, 'postCerity');
  await proveAge('', adult);
  expect(notices()).toContain('请先输入再认证!');
  await proveAge('鹅', `110101${new Date().getFullYear() - 17}01011234`);
  expect(notices()).toContain('未成年无法进行游戏');
  expect(verify).not.toHaveBeenCalled();

  const bind = serverMgr.bindIDCard.bind(serverMgr);
  const refused = vi.spyOn(serverMgr, 'bindIDCard').mockImplementationOnce((_id, _success, failure) => failure!());
  await proveAge('鹅', adult);
  await until(() => notices().includes('验证失败,请重新输入！'));
  expect([refused.mock.calls.length, notices().includes('认证成功!')]).toEqual([1, false]);
  // The line may drop while the player looks for his card, and again with the answer.
  pomelo.disconnect();
  const lost = vi.fn();
  refused.mockImplementationOnce((id, _success, failure) => bind(id, () => failure!(lost()), failure));
  await tap('bindIdCard');
  await until(() => lost.mock.calls.length > 0);
  pomelo.disconnect();
  await tap('bindIdCard');
  await until(() => notices().includes('认证成功!'));

  await appears('accountSavePanel');
  const { account, password } = localStorageMgr.getQuickAccount()!;
  expect(read('accountSavePanel')).toContain(`${account} 密码: ${password}`);
  await tapSoon('accountSavePanel/login');
  await tapSoon('startGame');
  await tapSoon('subarea/item_server');
  await until(() => all('gameUICamp').length > 0 && read('gameUICamp').includes(account));
  expect(localStorageMgr.accounts[0]).toMatchObject({ account, password, serverInfo: { zone: 'goose' } });
});

it('makes the account that a player names, and tells why it lets nobody in', async () => {
  await start();
  await type('accountEditBox', 'gander01');
  await type('passwordEditBox', 'goose1234');
  await tap('btnLogin');
  await until(() => notices().includes('账户或密码错误'));

  await tap('showRegisterPanel');
  await pass(0.3);
  await type('registerAccount', 'gander 01');
  await type('registerPassword', 'goose1234');
  await type('registerPassword1', 'goose');
  await tap('btnRegister');
  expect(notices()).toContain('两次输入的密码不一致');
  await type('registerPassword1', 'goose1234');
  await tap('btnRegister');
  await appears('confirmIDPanel');
  await proveAge('鹅', adult);
  await tapSoon('accountSavePanel/login');
  await appears('startGame');
  expect(localStorageMgr.accounts.map(({ account }) => account)).toEqual(['gander01', 'qm000001']);
});

it('offers who was sent back the accounts of the device, and forgets those that he deletes', async () => {
  serverMgr.setForce(true);
  await stage.load(loginSceneName());
  await tapSoon('btnChangeAccount');
  await tapSoon('changePanel/item_savedAccount/del');
  await tapSoon('btnDelAccount');
  await tap('changePanel/login');
  await appears('welcome');
  expect(read('welcome')).toContain('qm000001');
  await tapSoon('showChangePanel');
  await tapSoon('changePanel/item_savedAccount/del');
  await tapSoon('btnDelAccount');
  await appears('loginPanel');
  expect([all('changePanel'), all('btnLoginBack'), localStorageMgr.accounts]).toEqual([[], [], []]);
});

it('forgets a quick account that it cannot log in with, and makes another at the next tap', async () => {
  const wrong = { account: 'qm000001', password: 'wrong1' };
  localStorageMgr.setAccount(wrong);
  localStorageMgr.setQuickAccount(wrong);
  await start();
  await tap('btnQuickRegister');
  await until(() => notices().includes('连接失败,正在尝试重连(1/3)'));
  expect(localStorageMgr.getQuickAccount()).toBeNull();
  await tapSoon('sureLaguage');
  await tap('btnQuickRegister');
  await appears('confirmIDPanel');
  expect(localStorageMgr.getQuickAccount()).toMatchObject({ account: 'qm000003' });
});

it('tells three times that no answer comes', async () => {
  await start();
  await tap('btnLoginBack');
  vi.spyOn(serverMgr, 'login').mockImplementation(() => {});
  let now = Date.now();
  vi.spyOn(Date, 'now').mockImplementation(() => now);
  await tapSoon('changePanel/login');
  for (let retry = 1; retry <= 4; retry++) {
    now += 4900;
    await pass();
    expect(notices()).not.toContain(`连接无响应,正在尝试重连(${retry}/3)`);
    now += 200;
    await pass();
    expect(notices().includes(`连接无响应,正在尝试重连(${retry}/3)`)).toBe(retry <= 3);
  }
});

it('does without its server until that is back', async () => {
  await server.kill();
  await start();
  await tap('btnQuickRegister');
  await until(() => notices().includes('无法连接到服务器'));
  expect(localStorageMgr.getQuickAccount()).toMatchObject({ account: 'qm000003' });
  await tapSoon('sureLaguage');
  await tapSoon('btnLoginBack');
  await server.start();
  await tapSoon('changePanel/login');
  await appears('confirmIDPanel');
});
