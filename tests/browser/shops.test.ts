import { test } from 'vitest';
import { startServer } from '../support/server';
import { enterWithAll, openGame } from './game';
import { tap } from './taps';

const server = startServer();
const opened = openGame();

test('a player draws a lot from the goblins, and buys a bundle in the mall', async () => {
  const { page } = opened;
  await enterWithAll(server, page, 'customer');
  await tap(page, 'shop');
  await tap(page, 'page_shop/tab2');
  await tap(page, 'lots/item_prop');
  await tap(page, 'panel_award/closeClick');
  await tap(page, 'page_shop/closeClick');
  await tap(page, 'shopping');
  await tap(page, 'page_shoppingApp/resident');
  await tap(page, 'page_shoppingApp/item_shopSmall');
  await tap(page, 'panel_shopReward/btnClick');
  await tap(page, 'panel_award/closeClick');
});
