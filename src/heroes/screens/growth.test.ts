import { beforeEach, expect, it, vi } from 'vitest';
import { all, appears, enter, hold, open, pass, read, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { BATTLETYPE } from '../../core/battleKinds';
import { Constant } from '../../core/constants';
import { managers } from '../../core/managers';
import { heroMgr } from '../../core/models/heroMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { Slider } from '../../engine';
import { gameScene } from '../../shell/gameScene';
import { observeHero } from '../heroObserver';

const { ID, isLocked, runeFix, star } = heroMgr.getDataDes();
const FIRST = 0;
/** The only other heroes of the first one's kind; the second is locked. */
const COPIES = [30, 31];

let player: Served;

beforeEach(async () => {
  const restore = silence();
  player = await enter({
    advanced: true,
    change: ({ heroBag, playerData }) => {
      const hero = heroBag.heroes[FIRST]!;
      for (const prop in playerData.PropsBag) playerData.PropsBag[prop]! += 10000;
      hero.s = [1, 5, 6];
      hero.b[runeFix] = 0;
      hero.b[star] = 2;
      const kind = hero.b[ID];
      const other = heroBag.heroes.find((each) => each!.b[ID] !== kind)!.b[ID];
      heroBag.heroes.forEach((each, pos) => {
        if (each!.b[ID] === kind) each!.b[ID] = other;
        if (pos === FIRST || COPIES.includes(pos)) each!.b[ID] = kind;
      });
      heroBag.heroes[COPIES[1]!]!.b[isLocked] = 1;
      const spent = heroBag.heroes[COPIES[0]!]!;
      spent.s = [1, 1, 1];
      spent.b[star] = spent.b[runeFix] = 0;
    },
  });
  return restore;
});

const hero = () => dataMgr.heroBag.heroes[FIRST]!;

const openHero = () =>
  open('panel_hero', {
    type: 'troop',
    showtags: [],
    heroData: hero(),
    battleType: BATTLETYPE.GATE_BATTLE,
    showListdata: [FIRST, ...COPIES].map((pos) => dataMgr.heroBag.heroes[pos]!),
  });

/** What the player has of some props less what he had before */
function spendingOf(props: number[]): () => number[] {
  const before = props.map((prop) => player.count(prop));
  return () => props.map((prop, i) => before[i]! - player.count(prop));
}

it('a skill is raised until it knows all, and the hero dialog shows it', async () => {
  const settings = heroMgr.settings.HeroSkills.Settings;
  const { Profession, Space } = heroMgr.getHeroRow(hero());
  const spent = spendingOf([settings.classProp[Profession]!, settings.typeProp[1]!, 9903]);
  await openHero();
  await tap('panel_hero/heroSkill');
  await tap(all('panel_hero/skillTiles')[1]!);
  await tap('panel_hero/clickSkillUp');
  await appears('panel_skillLevelUp');
  expect(read('panel_skillLevelUp')).toMatch(/等级5.*等级6/);
  await tap('panel_skillLevelUp/clickSkillUp');
  await until(() => all('panel_skillLevelUp').length === 0);
  expect(player.player.heroBag.heroes[FIRST]!.s).toEqual([1, 6, 6]);
  expect(spent()).toEqual([
    settings[1].class[4]! * Space,
    settings[1].type[4]! * Space,
    settings.costGold[1].costs[4]! * Space,
  ]);
  expect(read('panel_hero')).toContain('等级: 6');
  expect(all('panel_hero/clickSkillUp')).toEqual([]);
});

it('a hold counts props up, and what they teach shows before they are spent', async () => {
  await open('panel_proficiency', { heroData: hero() });
  await tap('panel_proficiency/expProp');
  const count = () => read('panel_proficiency/editBox');
  expect(count()).toBe('1');
  await hold('panel_proficiency/btnAdd', 1);
  expect(count()).toBe('7');
  await tap('panel_proficiency/btnAdd');
  await tap('panel_proficiency/btnDel');
  expect(count()).toBe('7');
  expect(read('panel_proficiency/expMore')).toBe('+7');
  const spent = spendingOf([9905, 9903]);
  await tap('panel_proficiency/addHeroRuneFix');
  await until(() => hero().b[runeFix] === 7);
  expect(spent()).toEqual([7, 7]);
  expect(see('panel_proficiency').active).toBe(true);
  // One of those that are left
  expect(count()).toBe('1');
  expect(see('panel_proficiency/slider').getComponent(Slider)!.value).toBeLessThan(0.001);
});

it('a star takes copies and shards, and shows what it brings', async () => {
  const { Quality, Space } = heroMgr.getHeroRow(hero());
  const shard = Constant.commonProp[Quality];
  const [gold, stones] = [9903, 9121].map((prop) => heroMgr.getHeroStarCfg()[Quality][2]![prop]! * Space);
  const notices = vi.spyOn(managers.noticeMgr, 'show');
  const power = () => Number(read('panel_hero').match(/战斗力 (\d+)/)![1]);
  await openHero();
  await pass(1);
  const before = power();
  const spent = spendingOf([shard, 9121]);
  const goldBefore = player.count(9903);
  await tap('panel_hero/clickStartUp');
  await appears('panel_heroStarsUp');
  await pass(0.3);
  await tap('panel_heroStarsUp/clickStarUp');
  expect(notices.mock.lastCall![1]).toBe('英雄不足');

  const slots = () => all('panel_heroStarsUp/starSlot');
  await tap(slots()[0]!);
  await appears('panel_starUpChooseHero');
  await pass(0.3);
  await tap(all('panel_starUpChooseHero/item_heroHeadUI')[1]!);
  await tap('panel_starUpChooseHero/sureAddHero');
  expect(notices.mock.lastCall![1]).toBe('改英雄已锁或已上阵或在帕尔行纪中！！');
  await tap(all('panel_starUpChooseHero/item_heroHeadUI')[0]!);
  await tap('panel_starUpChooseHero/sureAddHero');
  await tap('panel_heroStarsUp/starShard');
  expect(all('panel_heroStarsUp/plus')).toEqual([]);

  await tap('panel_heroStarsUp/clickStarUp');
  await until(() => read().includes('确定消耗已培养英雄为升星材料?'));
  await pass(0.3);
  await tap('panel_tip/onSure');
  await until(() => hero().b[star] === 3);
  expect(dataMgr.heroBag.heroes[COPIES[0]!]).toBeFalsy();
  expect(spent()).toEqual([1, stones]);
  expect(goldBefore - player.count(9903)).toBe(gold);

  await appears('panel_award');
  await pass(1);
  await tap('panel_award/shade');
  await pass(5);
  await tap('panel_heroStarsUp/closeClick');
  await pass(1);
  expect(power()).toBeGreaterThan(before);

  // The next hero is the locked one: the other is gone.
  await tap(all('panel_hero/steps').at(-1)!);
  expect(read('panel_hero/idCode')).toMatch(new RegExp(`,${COPIES[1]}$`));
});

it('what has nothing left to learn closes at once, back to the hero', async () => {
  await openHero();
  hero().b[runeFix] = heroMgr.getHeroRuneMaxExp(hero());
  await open('panel_proficiency', { heroData: hero() });
  const heroObserver = observeHero(hero(), BATTLETYPE.GATE_BATTLE);
  await open('panel_skillLevelUp', { heroObserver, skillPos: '2' });
  expect(gameScene.getNowPanel()!.name).toBe('panel_hero');
  expect(all('panel_proficiency')).toEqual([]);
  expect(all('panel_skillLevelUp')).toEqual([]);
});

it('without props there is nothing to count', async () => {
  for (const prop of [9905, 9124, 9126]) dataMgr.playerData.PropsBag[prop] = 0;
  await open('panel_proficiency', { heroData: hero() });
  expect(read('panel_proficiency/expMore')).toBe('+40');
  await tap('panel_proficiency/close');
  dataMgr.playerData.PropsBag[9125] = dataMgr.playerData.PropsBag[9124]!;
  await open('panel_proficiency', { heroData: hero() });
  expect(read('panel_proficiency/editBox')).toBe('0');
  await tap('panel_proficiency/addHeroRuneFix');
  expect(hero().b[runeFix]).toBe(0);
});
