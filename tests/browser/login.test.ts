import { expect, test } from 'vitest';
import { startServer } from '../support/server';
import { leadAccountsTo, openGame } from './game';
import { find, tap } from './taps';

const server = startServer();
const opened = openGame();

test('a player registers, enters, opens the page anew and is known', async () => {
  const { page, errors } = opened;
  await leadAccountsTo(server, page);
  const type = async (box: string, text: string) => {
    await tap(page, box);
    await page.keyboard.type(text);
    await page.keyboard.press('Enter');
  };

  await tap(page, 'LoginPanel/register');
  await type('registerAccount', '13800000001');
  await type('registerPassword', 'goose1234');
  await type('registerPassword1', 'goose1234');
  await tap(page, 'registerPanel/ButtonCode');
  await type('registercode', await server.codeFor('13800000001'));
  await tap(page, 'accountSavePanel/login');
  await type('realNameEditBox', '鹅');
  await type('idCardEditBox', '11010119900307123X');
  await tap(page, 'subarea/item_server');
  await tap(page, 'intoGameScene');
  await find(page, 'gameUICamp');

  // What of the main scene couldn't be had once is asked for again.
  await page.route('**/Game-*.js', (route) => route.abort(), { times: 1 });
  await page.reload();
  await tap(page, 'intoGameScene');
  await find(page, 'gameUICamp');
  errors.length = 0;
  // The password is kept where no script can read it in clear.
  expect(await page.evaluate(() => JSON.stringify({ ...localStorage }))).not.toContain('goose1234');
});
