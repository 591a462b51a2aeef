import { expect, test } from 'vitest';
import { startServer } from '../support/server';
import { enterWithAll, openGame, openPage } from './game';
import { find, read, tap } from './taps';

const server = startServer();
const opened = openGame();

/** Chooses one of the languages, in the order in which the settings list them. */
async function speak(place: number): Promise<void> {
  const { page } = opened;
  await page.evaluate(() => {
    (globalThis as any).stage.scene.getComponent('GameScene').openPanel('panel_tabLanguage');
  });
  await find(page, 'panel_tabLanguage/item_language');
  const { x, y } = await page.evaluate((place) => {
    const { stage } = globalThis as any;
    const row = stage.root.search('panel_tabLanguage').search('layout').children[place];
    return stage.toWindow(row.toScreen(row.middle));
  }, place);
  await page.touchscreen.tap(x, y);
  await tap(page, 'panel_tabLanguage/clickSure');
}

test('the game speaks another language from one tap to the next, in battle and shop, and Chinese when it starts', async () => {
  const { page } = opened;
  const words = (path: string) => expect.poll(() => read(page, path));
  await enterWithAll(server, page, 'polyglot');
  await openPage(page, 'page_snow');
  await words('page_snow/closeClick/label').toBe('返回');
  await speak(2);
  await words('page_snow/closeClick/label').toBe('Return');

  await tap(page, 'page_snow/clickChallageGate');
  await tap(page, 'panel_challenge/btn_start');
  await page.waitForFunction(() => {
    const host = (globalThis as any).stage.scene.getComponent('GameScene').getGameBattle();
    if (!host.getBattleMgrObj()?.isWorkIngState()) return false;
    host.setSpeed(64);
    return true;
  });
  await words('battleFace/battleNumLabel').toMatch(/^Gate \d+$/);
  await tap(page, 'page_battleResult');
  await find(page, 'page_snow/closeClick');

  await openPage(page, 'page_shop');
  await words('page_shop/closeClick/label').toBe('Return');
  await openPage(page, 'page_heroTroop', { type: 'single' });
  await tap(page, 'page_heroTroop/item_heroHeadUI');
  await find(page, 'panel_hero/openHeroReset');
  await words('panel_hero/openHeroReset/label').toBe('Reset hero');
  await speak(0);
  await words('panel_hero/openHeroReset/label').toBe('重置英雄');

  await speak(7);
  await words('panel_hero/closeClick/label').toBe('Zurück');
  await page.reload();
  await find(page, 'intoGameScene');
  await words('intoGameScene/label').toBe('进入游戏');
});
