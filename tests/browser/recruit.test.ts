import { expect, test } from 'vitest';
import { startServer } from '../support/server';
import { enterAs, openGame, openPage } from './game';
import { find, tap } from './taps';

const server = startServer();
const opened = openGame();

test('a new player draws a hero for free and one for half, and looks at those for hire', async () => {
  const { page } = opened;
  await enterAs(server, page, 'newcomer', '1');
  await find(page, 'page_noviceLineup');
  await openPage(page, 'page_recruit');

  /** Whether all cards have turned. Rare ones wait until their hero has been seen. */
  const isDone = async () => {
    if (await page.evaluate('!!stage.root.search("panel_recruitHero")?.activeInHierarchy')) {
      await tap(page, 'panel_recruitHero/closeClick');
    }
    return page.evaluate(() => {
      const { cards, clickEnable } = (globalThis as any).stage.root.search('page_recruit').getComponent('page_recruit');
      return clickEnable && cards.length === 1 && cards[0].isShow;
    });
  };
  for (const diamonds of ['300', '200']) {
    await tap(page, 'drawHeroCardsOnce');
    await expect.poll(isDone).toBe(true);
    expect(
      await page.evaluate('stage.root.search("page_recruit").search("purses").children[1].children[1].display.text'),
    ).toBe(diamonds);
  }
  await tap(page, 'page_recruit/closeClick');

  await tap(page, 'showRecruit');
  await tap(page, 'page_recruit/HireCard');
  await find(page, 'panel_recruitHero/buyHireHero');
});
