import { expect, test } from 'vitest';
import { startServer } from '../support/server';
import { enterWithAll, openGame, openPage } from './game';
import { find, press, read, tap } from './taps';

const server = startServer();
const opened = openGame();

test('a room of the trial is drawn anew; a resting finger puts fragments together, and three flowers become one', async () => {
  const { page } = opened;
  await enterWithAll(server, page, 'alchemist');
  await openPage(page, 'page_forge');
  const rooms = () =>
    page.evaluate(() => (globalThis as any).stage.root.search('page_forge').getComponent('page_forge').roomIDList);
  await tap(page, 'ForgeRoom/clickRoom');
  const before = await rooms();
  await tap(page, 'clickRefresh');
  await expect.poll(rooms).not.toBe(before);
  await tap(page, 'page_forge/closeClick');

  await page.evaluate(() => {
    const scene = (globalThis as any).stage.scene.getComponent('GameScene');
    scene.openPanel('panel_alchemy', { type: 'compose' });
  });
  await press(page, 'panel_alchemy/more', () => expect.poll(() => read(page, 'panel_alchemy/load')).toBe('10/10'));
  await tap(page, 'tab3');
  await tap(page, 'panel_alchemy/item_storeHouse');
  await tap(page, 'clickCompose');
  await find(page, 'awardArea/item_storeHouse');
  await tap(page, 'panel_alchemy/closeClick');
  expect(await read(page, 'panel_alchemy/total')).toBe('3/96');
});
