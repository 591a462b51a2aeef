import { afterAll, beforeAll, expect, test } from 'vitest';
import { Constant } from '../../src/core/constants';
import { TestServer } from '../support/server';
import { leadAccountsTo, openGame } from './game';
import { find, tap } from './taps';

const server = new TestServer();
const opened = openGame();

beforeAll(() => server.start());
afterAll(() => server.stop());

test('a player with full bags sorts his runes and locks one', async () => {
  const { page } = opened;
  await leadAccountsTo(server, page);
  const body = JSON.stringify({ account: 'hoarder', type: '2', game_version: Constant.GAME_VERSION });
  const made = await fetch(`http://${server.host}:${server.port}/test_account_register`, { method: 'POST', body });
  const { pass } = (await made.json()) as { pass: string };

  await tap(page, 'LoginPanel/switchLoginType');
  for (const [box, text] of Object.entries({ accountEditBox: 'hoarder', passwordEditBox: pass })) {
    await tap(page, box);
    await page.keyboard.type(text);
  }
  await page.keyboard.press('Enter');
  await tap(page, 'subarea/item_server');
  await tap(page, 'intoGameScene');
  await find(page, 'gameUICamp');
  // The clouds part, and screens come to their places.
  const settle = () => page.waitForTimeout(1500);
  await settle();
  await tap(page, 'storehouse');
  await find(page, 'page_storehouse/item_storeHouse');
  await settle();

  await tap(page, 'page_storehouse/runes');
  await tap(page, 'page_storehouse/orders');
  await tap(page, 'orders/menuEntry');
  await tap(page, 'page_storehouse/item_rune');
  await tap(page, 'item_runeInfo/setRuneLock');
  await page.waitForFunction(() => {
    const { stage } = globalThis as any;
    return stage.root.search('lockIcon').display.frame === 'UI/lock';
  });
  expect(await page.evaluate(() => (globalThis as any).stage.root.search('labelCount').display.text)).toBe('2000');
}, 120_000);
