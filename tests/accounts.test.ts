/** What players do with their accounts: find them again, change their passwords and phones, leave and forget them. */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { localStorageMgr } from '../src/core/localStorageMgr';
import { pomelo } from '../src/net/pomelo';
import { gameScene } from '../src/shell/gameScene';
import { enterAnew, password, register, startGame, tapSoon } from './support/game';
import { all, appears, pass, read, tap, type, until } from './support/headless';
import { startServer } from './support/server';
import { silence } from './support/silence';

const server = startServer();
const [phone, otherPhone] = ['13800000001', '13900000002'];
const idCard = '11010119900307123X';

const notices = () => read('noticeContainer');

beforeAll(silence);

beforeAll(async () => {
  await startGame(server);
  await register(server, phone);
  await enterAnew('鹅');
});

afterAll(() => pomelo.disconnect());

it('moves an account to another phone with codes of both', async () => {
  await until(() => gameScene.clickEnable);
  gameScene.openPanel('panel_setting');
  await tapSoon('panel_setting/openBindPhone');
  await type('phone1EditBox', phone);
  await tap(all('panel_bindPhone/ButtonCode')[0]);
  await type('code1EditBox', await server.codeFor(phone));
  await type('phone2EditBox', otherPhone.replace(/(...)(....)/, '$1 $2-'));
  await tap(all('panel_bindPhone/ButtonCode')[1]);
  await type('code2EditBox', await server.codeFor(otherPhone));
  await tap('changeBindOldPhone');
  await until(() => notices().includes('绑定成功！'));
  expect(all('panel_bindPhone')).toEqual([]);
  expect(localStorageMgr.getLoginAccountInfo()!.phoneNumber).toBe(otherPhone);
});

it('leaves to change accounts, and goes on with the same', async () => {
  await tapSoon('panel_setting/logOut');
  await appears('startGame');
  expect(read('startGame')).toContain('鹅毛镇');
});

it('finds a forgotten account and gives it a new password', async () => {
  await tap('showChangePanel');
  await tapSoon('logInOtherwise');
  await type('LoginPanel/phoneEditBox', phone);
  await tapSoon('retrieve');
  await tapSoon('showAccount');
  await tap('search');
  expect(notices()).toContain('身份证格式错误');
  await type('forgottenAccount/idCardBox', `${idCard.toLowerCase()}yz`);
  await type('forgottenAccount/realNameBox', '鹅 ');
  await tap('search');
  await tapSoon('account_item');
  expect(read('LoginPanel/accountEditBox')).toBe('qm000001');

  await tap('LoginPanel/retrieve');
  await tapSoon('showPassword');
  expect(read('forgottenPassword/phoneBox')).toBe(phone);
  await type('accountBox', 'qm000001');
  await tap('switchProof');
  await type('idCardBox', idCard);
  await type('realNameBox', '鹅');
  await tap('forgottenPassword/next');
  await pass(0.3);
  await type('passwordBox', 'gander99');
  await type('passwordBox1', 'gander99');
  await tap('changePassword');
  await until(() => notices().includes('修改密码成功!'));

  await type('passwordEditBox', password);
  await tap('LoginPanel/login');
  await until(() => notices().includes('账号或密码错误!'));
  await type('passwordEditBox', 'gander99');
  await tap('LoginPanel/login');
  // A new login chooses its server anew.
  await tapSoon('subarea/close');
});

it('offers the accounts of the device, and forgets those that the player deletes', async () => {
  for (const account of ['goose1', 'goose2']) localStorageMgr.setAccount({ account });
  await tapSoon('showChangePanel');
  await tapSoon('btnChangeAccount');
  const rows = () =>
    all('changePanel/item_savedAccount').map((row) => row.children[0]!.getComponent<any>('Label').text);
  expect(rows()).toEqual(['goose2', 'goose1', 'qm000001']);
  await pass();
  await tap(all('changePanel/item_savedAccount')[2]!);
  expect(rows()).toEqual([]);
  expect(read('btnChangeAccount')).toBe('qm000001');

  for (const left of [['goose1', 'goose2'], ['goose2'], []]) {
    if (all('changePanel/item_savedAccount').length === 0) await tap('btnChangeAccount');
    await pass();
    await tap(all('changePanel/item_savedAccount/del')[0]!);
    await tapSoon('btnDelAccount');
    expect(localStorageMgr.accounts.map(({ account }) => account)).toEqual(left);
  }
  expect(all('LoginPanel')).toHaveLength(1);
});
