import { test } from 'vitest';
import { A_DAY, dayBegins } from '../../content/season';
import { startServer } from '../support/server';
import { enterWithAll, openGame } from './game';
import { find, tap } from './taps';

// New year is celebrated for three days.
const server = startServer({ time: dayBegins(3) + A_DAY / 2 });
const opened = openGame();

test('at new year a player takes a lantern and a gift of the tree, and the day of tasks leads to the pass', async () => {
  const { page } = opened;
  await enterWithAll(server, page, 'reveller');
  await tap(page, 'btn_newYear');
  await tap(page, 'panel_newYearActivitys/day2');
  await tap(page, 'panel_award/closeClick');
  await tap(page, 'showNewYearActivitysTreePanel');
  await tap(page, 'panel_newYearTree/item_newYearRaward/itemClick');
  await tap(page, 'panel_award/closeClick');
  await tap(page, 'panel_newYearTree/showTask');
  await tap(page, 'pageParent/page_task/clickReceiveAll');
  await tap(page, 'panel_award/closeClick');
  await tap(page, 'showTreePanel');
  await find(page, 'page_battlePassRaward_old/item_battlePassRaward_old');
});
