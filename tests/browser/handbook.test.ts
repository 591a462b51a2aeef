import { afterAll, beforeAll, expect, test } from 'vitest';
import { TestServer } from '../support/server';
import { enterWithAll, openGame, settle } from './game';
import { find, tap } from './taps';

const server = new TestServer();
const opened = openGame();

beforeAll(() => server.start());
afterAll(() => server.stop());

test('the handbook pays for a meeting, and a white flower copies a talent', async () => {
  const { page } = opened;
  await enterWithAll(server, page, 'bookworm');
  await tap(page, 'altas');
  await find(page, 'page_atlas/atlasHead');
  await settle(page);
  await tap(page, 'page_atlas/atlasHead');
  await tap(page, 'AtlasHero/gainHeroAward');
  await find(page, 'panel_award/closeClick');
  await settle(page);
  await tap(page, 'panel_award/closeClick');
  await settle(page);
  for (const [bookmark, shown] of Object.entries({ rune: 'RuneSet', telent: 'item_telentAtlas' })) {
    await tap(page, `page_atlas/${bookmark}`);
    await find(page, `page_atlas/${shown}`);
  }
  await tap(page, 'page_atlas/closeClick');
  await settle(page);

  await page.evaluate('setTimeout(() => stage.scene.getComponent("GameScene").openPage("page_extractTalent"))');
  await find(page, 'page_extractTalent/addMark');
  await settle(page);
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
  expect(await page.evaluate('stage.root.search("ExtractResult").search("headline").display.text')).toBe('复制成功');
}, 180_000);
