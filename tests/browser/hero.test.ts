import { expect, test } from 'vitest';
import { startServer } from '../support/server';
import { enterWithAll, openGame } from './game';
import { find, press, tap } from './taps';

const server = startServer();
const opened = openGame();

/** What the hero dialog knows of its hero. */
const hero = () =>
  opened.page.evaluate(() => {
    const dialog = (globalThis as any).stage.root.search('panel_hero').getComponent('panel_hero');
    const { b, s, r } = dialog.heroObserver.heroData;
    return {
      star: b[4],
      level: b[5],
      skill: s[0],
      rune: r[0],
      power: dialog.fight.targetNum,
      isFree: dialog.clickEnable,
    };
  });
const becomes = (wanted: Partial<Awaited<ReturnType<typeof hero>>>) =>
  expect.poll(hero).toMatchObject({ ...wanted, isFree: true });

test('a hero begins anew and rises again in everything, and his power follows', async () => {
  const { page } = opened;
  await enterWithAll(server, page, 'teacher');
  await tap(page, 'heroTroop');
  await tap(page, 'page_heroTroop/item_heroHeadUI');
  await find(page, 'panel_hero/openHeroReset');
  let { power } = await hero();
  const grows = async () => {
    const before = power;
    await expect.poll(async () => ({ power } = await hero()).power).toBeGreaterThan(before);
  };

  await tap(page, 'panel_hero/openHeroReset');
  await tap(page, 'panel_hero/resetHero');
  await becomes({ star: 0, level: 1, skill: 1 });
  await tap(page, 'panel_award/closeClick');
  ({ power } = await hero());

  await tap(page, 'panel_hero/btn_levelUp');
  await becomes({ level: 2 });
  await grows();
  // Level 10 is left by a breach, which ends the hold.
  await press(page, 'panel_hero/btn_levelUp', () => becomes({ level: 10 }));
  await tap(page, 'panel_hero/btn_levelUp');
  await becomes({ level: 11 });
  await grows();

  await tap(page, 'clickStartUp');
  await tap(page, 'panel_heroStarsUp/starShard');
  await tap(page, 'panel_heroStarsUp/clickStarUp');
  await becomes({ star: 1 });
  await tap(page, 'panel_heroStarsUp/closeClick');
  await grows();

  await tap(page, 'panel_hero/heroSkill');
  await tap(page, 'panel_hero/clickSkillUp');
  await tap(page, 'panel_skillLevelUp/clickSkillUp');
  await becomes({ skill: 2 });
  await tap(page, 'panel_skillLevelUp/closeClick');
  await grows();

  await tap(page, 'panel_hero/heroRune');
  await tap(page, 'panel_hero/runeSlot');
  await tap(page, 'panel_runeBackpack/runeSlot');
  await tap(page, 'item_runeInfo/remove');
  await becomes({ rune: null });
  await tap(page, 'panel_runeBackpack/item_rune');
  await tap(page, 'item_runeInfo/equip');
  await expect.poll(async () => typeof (await hero()).rune).toBe('number');
});
