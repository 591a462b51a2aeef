import { expect, test } from 'vitest';
import { startServer } from '../support/server';
import { enterWithAll, openGame, openPage } from './game';
import { find, tap } from './taps';

const server = startServer();
const opened = openGame();

test('a hero is washed, regrets it, and learns a talent instead', async () => {
  const { page } = opened;
  await enterWithAll(server, page, 'bathguest');
  await openPage(page, 'page_washAttribute');
  await tap(page, 'page_washAttribute/item_heroHeadUI');
  await tap(page, 'btnSure');
  await find(page, 'item_scroll');
  await tap(page, 'btnSure');

  const hero = () =>
    page.evaluate(() => {
      const { a, t } = (globalThis as any).stage.root
        .search('page_washAttribute')
        .getComponent('page_washAttribute').showHeroData;
      return { a, t };
    });
  const before = await hero();
  await tap(page, 'resetHeroAttris');
  await find(page, 'sureWash');
  await tap(page, 'clickWithDraw');
  await tap(page, 'clickWithDrawTipsSure');
  await expect.poll(hero).toEqual(before);

  await tap(page, 'clearProp');
  await tap(page, 'tab2');
  await find(page, 'page_washAttribute/item_storeHouse');
  await tap(page, 'btnSure');
  await tap(page, 'resetHeroAttris');
  await find(page, 'sureWash');
  expect((await hero()).t).not.toEqual(before.t);
});
