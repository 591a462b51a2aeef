import { expect, test } from 'vitest';
import { startServer } from '../support/server';
import { enterWithAll, enterWorld, openGame, openPage } from './game';
import { carry, find, pass, press, read, tap } from './taps';

const server = startServer();
const opened = openGame();

test('a company sets out into the endless run, and goes on after its first fight though the page was loaded anew', async () => {
  const { page } = opened;
  await enterWithAll(server, page, 'wanderer');
  await openPage(page, 'page_storyDungeons');
  await tap(page, 'toEndless');
  await tap(page, 'openBattle_endless');
  for (let listed = 1; listed <= 2; listed++) {
    await press(page, 'HeroPicker/item_heroHeadUI', () => pass(page, 0.5));
    await find(page, 'expedition/item_heroHeadUI');
  }
  await tap(page, 'sureBtn');
  await tap(page, 'panel_tip/onSure');
  await tap(page, 'FloorRoom');
  await tap(page, 'challengeClick');
  await find(page, 'page_stroyHeroTroop/intoBattle');

  await page.reload();
  await enterWorld(page);
  await openPage(page, 'page_endlessMap');
  await tap(page, 'upShowBattlePanel');
  const { x, y } = await find(page, 'TroopBoard');
  for (const step of [-60, 60]) await carry(page, 'heroes/item_heroHeadUI', { x: x + step, y });
  await tap(page, 'page_stroyHeroTroop/closeClick');
  await tap(page, 'intoBattle');
  await page.evaluate(() => {
    const scene = (globalThis as any).stage.scene.getComponent('GameScene');
    const hurry = setInterval(() => {
      const host = scene.getGameBattle();
      if (!host?.getBattleMgrObj()?.isWorkIngState()) return;
      clearInterval(hurry);
      host.setSpeed(16);
    }, 100);
  });
  await tap(page, 'page_battleResult');
  await find(page, 'page_endlessMap/FloorRoom');
  expect(await read(page, 'page_endlessMap/layerLabel')).toBe('第1层');
});
