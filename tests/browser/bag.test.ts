import { expect, test } from 'vitest';
import { startServer } from '../support/server';
import { enterWithAll, openGame } from './game';
import { read, tap } from './taps';

const server = startServer();
const opened = openGame();

test('a player with full bags sorts his runes and locks one', async () => {
  const { page } = opened;
  await enterWithAll(server, page, 'hoarder');
  await tap(page, 'storehouse');
  await tap(page, 'page_storehouse/runes');
  await tap(page, 'page_storehouse/orders');
  await tap(page, 'orders/menuEntry');
  await tap(page, 'page_storehouse/item_rune');
  await tap(page, 'item_runeInfo/setRuneLock');
  await page.waitForFunction(() => {
    const { stage } = globalThis as any;
    return stage.root.search('lockIcon').display.frame === 'UI/lock';
  });
  expect(await read(page, 'labelCount')).toBe('2000');
});
