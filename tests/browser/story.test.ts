import { expect, test } from 'vitest';
import { startServer } from '../support/server';
import { enterWithAll, openGame, openPage } from './game';
import { carry, find, press, tap } from './taps';

const server = startServer();
const opened = openGame();

test('a hero is sent into the story by finger, and comes back from a battle that is given up', async () => {
  const { page } = opened;
  await enterWithAll(server, page, 'storyteller');
  await openPage(page, 'page_storyDungeons');
  await tap(page, 'openBattle_parrStory');
  await tap(page, 'bookmark/close');
  await press(page, 'HeroPicker/item_heroHeadUI', () => find(page, 'expedition/item_heroHeadUI'));
  await tap(page, 'sureBtn');
  await tap(page, 'panel_tip/onSure');

  await tap(page, 'continueBattle');
  await tap(page, 'upShowBattlePanel');
  await carry(page, 'heroes/item_heroHeadUI', await find(page, 'page_stroyHeroTroop/TroopBoard'));
  await tap(page, 'page_stroyHeroTroop/closeClick');
  await tap(page, 'intoBattle');
  await tap(page, 'giveUp');
  await tap(page, 'panel_tip/onSure');
  await find(page, 'TroopBoard/item_troopHero');
  const life = await page.evaluate(() => {
    const { board } = (globalThis as any).stage.root.search('page_stroyHeroTroop').getComponent('page_stroyHeroTroop');
    return board.pieces.map((piece: any) => piece.getLineUp().hp);
  });
  expect(life).toEqual([50]);
});
