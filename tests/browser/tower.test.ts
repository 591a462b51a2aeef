import { expect, test } from 'vitest';
import type { page_challengeLayer } from '../../src/castle/screens/page_challengeLayer';
import { startServer } from '../support/server';
import { enterWithAll, openGame, openPage } from './game';
import { carry, find, tap } from './taps';

const server = startServer();
const opened = openGame();

test('a finger leads a team into the tower, through a battle and along the map', async () => {
  const { page } = opened;
  const roomAt = (id: string) =>
    page.evaluate((id) => {
      const { stage } = globalThis as any;
      const tower: page_challengeLayer = stage.root.search('page_challengeLayer').getComponent('page_challengeLayer');
      const { node } = tower.nowMap.roomItemData.get(id)!;
      return { ...stage.toWindow(node.toScreen(node.middle)), mark: (node.search('pass')!.display as any).frame };
    }, id);

  await enterWithAll(server, page, 'mirrorguest');
  await openPage(page, 'page_tower');
  await tap(page, 'item_layer');
  await tap(page, 'btn_start');
  await tap(page, 'panel_tip/onSure');
  await tap(page, 'item_room');
  await expect.poll(async () => (await roomAt('100')).mark).toBe('UI/hook_1');

  await tap(page, 'btnBack');
  await find(page, 'btnBack');
  const { x, y } = await roomAt('101');
  await page.touchscreen.tap(x, y);
  await page.waitForFunction(() => {
    const host = (globalThis as any).stage.scene.getComponent('GameScene').getGameBattle();
    if (!host.getBattleMgrObj()?.isWorkIngState()) return false;
    host.setSpeed(64);
    return true;
  });
  await tap(page, 'page_battleResult');
  await expect.poll(async () => (await roomAt('101')).mark).toBe('UI/hook_1');

  await find(page, 'btnBack');
  const before = await roomAt('101');
  await carry(page, 'item_room', { x: 40, y: 300 });
  expect((await roomAt('101')).x).not.toBe(before.x);
});
