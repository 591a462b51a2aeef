import { expect, test } from 'vitest';
import { startServer } from '../support/server';
import { enterWithAll, enterWorld, openGame } from './game';
import { carry, find, tap } from './taps';

const server = startServer();
const opened = openGame();

/** Places in the bag and cells of those who stand on the board, the captain first */
const team = () =>
  opened.page.evaluate(() => {
    const { board } = (globalThis as any).stage.root.search('page_heroTroop').getComponent('page_heroTroop');
    return board.pieces.map((piece: any) => piece.getLineUp()) as { pos: number; x: number; y: number }[];
  });

test('a player arranges his team with a finger, and finds it so when he comes back', async () => {
  const { page } = opened;
  await enterWithAll(server, page, 'general');
  await tap(page, 'heroTroop');
  await find(page, 'page_heroTroop/item_heroHeadUI');
  await tap(page, 'clearTroop');
  const { x, y } = await find(page, 'page_heroTroop/TroopBoard');
  for (const step of [-80, 60]) await carry(page, 'page_heroTroop/item_heroHeadUI', { x: x + step, y });
  const [first, second] = await team();
  expect(second!.x).toBeGreaterThan(first!.x);
  await carry(page, 'TroopBoard/item_troopHero', { x: x - 80, y: y + 30 });
  const moved = await team();
  expect([moved[0]!.pos, moved[0]!.x, moved[0]!.y < first!.y]).toEqual([first!.pos, first!.x, true]);
  await tap(page, 'page_heroTroop/closeClick');

  await page.reload();
  await enterWorld(page);
  await tap(page, 'heroTroop');
  await find(page, 'page_heroTroop/item_heroHeadUI');
  expect(await team()).toMatchObject(moved.map(({ pos, x, y }) => ({ pos, x, y })));
  // Off the board he is out of the team.
  await carry(page, 'TroopBoard/item_troopHero', await find(page, 'page_heroTroop/nodeHeroList'));
  expect(await team()).toMatchObject([{ pos: second!.pos }]);
});
