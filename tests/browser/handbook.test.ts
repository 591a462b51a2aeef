import { expect, test } from 'vitest';
import { startServer } from '../support/server';
import { enterWithAll, openGame, openPage } from './game';
import { find, read, tap } from './taps';

const server = startServer();
const opened = openGame();

test('the handbook pays for a meeting, and a white flower copies a talent', async () => {
  const { page } = opened;
  await enterWithAll(server, page, 'bookworm');
  await tap(page, 'altas');
  await tap(page, 'page_atlas/atlasHead');
  await tap(page, 'AtlasHero/gainHeroAward');
  await tap(page, 'panel_award/closeClick');
  for (const [bookmark, shown] of Object.entries({ rune: 'RuneSet', telent: 'item_telentAtlas' })) {
    await tap(page, `page_atlas/${bookmark}`);
    await find(page, `page_atlas/${shown}`);
  }
  await tap(page, 'page_atlas/closeClick');

  await openPage(page, 'page_extractTalent');
  await tap(page, 'page_extractTalent/clickAddHero');
  await find(page, 'page_extractTalent/item_heroHeadUI');
  // Not all heroes have talents.
  await page.evaluate(() => {
    const altar = (globalThis as any).stage.root.search('page_extractTalent').getComponent('page_extractTalent');
    altar.clickHero(altar.picker.heroes.showListdata.find(({ t }: { t: number[] }) => t[0]));
  });
  await tap(page, 'page_extractTalent/btnSure');
  await tap(page, 'page_extractTalent/item_chooseTalent');
  await tap(page, 'page_extractTalent/clickChangeFlower');
  await tap(page, 'page_extractTalent/clickSuckTalent');
  await find(page, 'ExtractResult/headline');
  expect(await read(page, 'ExtractResult/headline')).toBe('复制成功');
});
