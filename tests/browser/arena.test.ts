import type { Page } from 'playwright-core';
import { expect, inject, test } from 'vitest';
import { startServer } from '../support/server';
import { enterWithAll, openGame, openPage, PATIENCE } from './game';
import { carry, find, read, tap } from './taps';

const server = startServer();
const opened = openGame();

/** Watches all rounds as fast as can be. Who saw the same rounds has the same seed at their end. */
async function watch(page: Page): Promise<{ seed: number; isWin: boolean }> {
  const result = await page.waitForFunction(() => {
    const { stage } = globalThis as any;
    const host = stage.scene.getComponent('GameScene').getGameBattle();
    const battle = host.getBattleMgrObj();
    const begin = performance.now();
    host.view.node.opacity = 0;
    while (battle?.isWorkIngState() && performance.now() < begin + 100) battle.loop();
    const end = stage.root.search('page_battleResult')?.getComponent('page_battleResult');
    return end?.ended && end.clickEnable && { seed: end.ended.battleMgrObj.getBattleSeed(), isWin: end.isWin };
  });
  return (await result.jsonValue()) as { seed: number; isWin: boolean };
}

test('two friends duel, each with the order of his teams, and see the same fight', async () => {
  const { page } = opened;
  await enterWithAll(server, page, 'roomowner');
  const friend = await page.context().browser()!.newPage({ viewport: page.viewportSize(), hasTouch: true });
  friend.setDefaultTimeout(PATIENCE);
  await friend.goto(inject('address'));
  await enterWithAll(server, friend, 'roomguest');
  for (const each of [page, friend]) await openPage(each, 'page_mainArena');
  const { x, y } = await find(page, 'match');
  await carry(page, 'page_mainArena/item_arenaTeamTroop', { x, y: y - 70 });
  const order = () =>
    page.evaluate(() => {
      const cards = (globalThis as any).stage.root.search('page_mainArena').getComponent('page_mainArena').teamData;
      return [1, 2, 3].map((slot) => cards[slot].getOrderIndex());
    });
  await expect.poll(order).toEqual([2, 3, 1]);

  for (const each of [page, friend]) await tap(each, 'date');
  await tap(page, 'creatRoom');
  await find(page, 'roomSign');
  const room = (await read(page, 'roomLabel')).match(/\d+/)![0];
  await tap(friend, 'findRoom');
  await tap(friend, 'roomBox');
  await friend.keyboard.type(room);
  await tap(friend, 'intoRoom');
  const [mine, theirs] = await Promise.all([watch(page), watch(friend)]);
  expect(theirs).toEqual({ seed: mine!.seed, isWin: !mine!.isWin });
  await friend.close();
});
