import { expect, inject, test } from 'vitest';
import { startServer } from '../support/server';
import { openPages } from './game';
import { find, read, tap } from './taps';

const server = startServer();

/** The game as developers build it who want the older login. */
const opened = openPages(async (page) => {
  const settings = {
    VITE_TEST: 'on',
    VITE_OLDER_LOGIN: 'on',
    VITE_ACCOUNT_PORT: server.port,
    VITE_GATE_PORT: server.port,
    VITE_IDENTITY_SERVICE: `http://${server.host}:${server.port}`,
  };
  const built = JSON.stringify(settings).slice(1, -1);
  await page.route('**/assets/login-*.js', async (route) => {
    const response = await route.fetch();
    const body = (await response.text()).replace(/VITE_ACCOUNT_PORT:.\d+./, built);
    await route.fulfill({ response, body });
  });
  await page.goto(inject('address'));
});

test('developers log in by account and password over a line of the game server', async () => {
  const { page, errors } = opened;
  const type = async (box: string, text: string) => {
    await tap(page, box);
    await page.keyboard.press('ControlOrMeta+A');
    await page.keyboard.type(text);
    await page.keyboard.press('Enter');
  };
  const isTold = (text: string) => expect.poll(() => page.evaluate(allTexts)).toContain(text);

  await tap(page, 'sureLaguage');
  await tap(page, 'btnQuickRegister');
  await type('realNameEditBox', '鹅');
  await type('idCardEditBox', '11010119900307123X');
  await find(page, 'accountSavePanel');
  const [account, password] = [
    await read(page, 'accountSavePanel/account'),
    await read(page, 'accountSavePanel/password'),
  ];
  await tap(page, 'accountSavePanel/login');
  await tap(page, 'startGame');
  await tap(page, 'subarea/item_server');
  await find(page, 'gameUICamp');

  await page.reload();
  await tap(page, 'sureLaguage');
  await type('accountEditBox', account);
  await type('passwordEditBox', 'gander');
  await isTold('账户或密码错误');
  await tap(page, 'btnLoginBack');
  await tap(page, 'btnChangeAccount');
  await tap(page, 'item_savedAccount/del');
  await tap(page, 'btnDelAccount');

  await find(page, 'passwordEditBox');
  await server.kill();
  await type('passwordEditBox', password);
  await isTold('无法连接到服务器');
  await server.start();
  await tap(page, 'btnLogin');
  await find(page, 'startGame');
  errors.length = 0;
});

/** Runs in the page. */
function allTexts(): string {
  const textsOf = (node: any): string => [node.display?.text ?? '', ...node.children.map(textsOf)].join(' ');
  return textsOf((globalThis as any).stage.root);
}
