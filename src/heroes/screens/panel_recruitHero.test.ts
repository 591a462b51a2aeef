import { beforeEach, expect, it, vi } from 'vitest';
import { heroAt } from '../../../tests/support/player';
import { all, enter, open, read, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { cfgMgr } from '../../core/cfgMgr';
import { CURRENCY_ID, DIAMONDS } from '../../core/constants';
import { EventType, eventMgr } from '../../core/eventMgr';
import { type IdleHeroEntry, managers } from '../../core/managers';
import { heroMgr } from '../../core/models/heroMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { OnHook } from '../../exploration/OnHook';
import type { panel_recruitHero } from './panel_recruitHero';

let player: Served;
const told = vi.fn();
const closed = vi.fn();

beforeEach(async () => {
  told.mockClear();
  closed.mockClear();
  vi.spyOn(managers.noticeMgr, 'show').mockImplementation((_kind, text) => told(text));
  OnHook.resetSaveSeedList();
  const silenced = silence();
  player = await enter({
    change({ playerData, heroBag }) {
      Object.assign(playerData.PropsBag, { [DIAMONDS]: 1e5, [CURRENCY_ID.GOLD]: 1e7 });
      heroBag.heroes = [heroAt(0, 10101)];
      heroBag.maxNum = 10;
    },
  });
  return silenced;
});

/** A wild hero of the camp, as the battle's field offers it. */
function meet(heroSeedIndex = 0) {
  const { idleArea, heroRandSeeds } = dataMgr.getIdleData();
  const seedArry = heroRandSeeds.slice(heroSeedIndex, heroSeedIndex + 3);
  const { heroData, cost, currency }: Pick<IdleHeroEntry, 'heroData' | 'cost' | 'currency'> =
    heroMgr.getAOnlineIdleHero_new(cfgMgr.getData('IdleArea')[idleArea], 2, seedArry);
  return {
    type: 'onHookFeild' as const,
    heroData,
    price: cost,
    currency,
    seedArry,
    heroSeedIndex,
    idleHeroType: 2,
    closeCb: closed,
  };
}

it('a wild hero is bought in the camp, once', async () => {
  const wild = meet();
  const before = player.count(wild.currency);
  await open('panel_recruitHero', wild);
  await tap('buyHireHero');
  await until(() => closed.mock.calls.length > 0);
  expect(closed.mock.calls).toEqual([[true]]);
  expect([before - player.count(wild.currency), dataMgr.getAllHeroNum()]).toEqual([wild.price, 2]);
  expect(player.player.heroBag.heroes.filter(Boolean)).toHaveLength(2);

  await open('panel_recruitHero', wild);
  await tap('buyHireHero');
  expect(told).toHaveBeenLastCalledWith('相同英雄不可重复购买！');
  eventMgr.dispatchEvent(EventType.IdleHerpDead, EventType.IdleHerpDead, wild.heroData);
  expect(told).toHaveBeenLastCalledWith('英雄已阵亡');
});

it.each([
  ['英雄仓库容量不足,请清理英雄!', 1, {}],
  ['钻石不足', 10, { currency: DIAMONDS, price: 1e6 }],
  ['金币不足', 10, { currency: CURRENCY_ID.GOLD, price: 1e9 }],
])('buys nothing: %s', async (notice, places, change) => {
  dataMgr.heroBag.maxNum = places;
  await open('panel_recruitHero', { ...meet(), ...change });
  await tap('buyHireHero');
  expect(told.mock.calls).toEqual([[notice]]);
  expect([all('panel_recruitHero').length, player.player.heroBag.heroes.length]).toEqual([1, 1]);
});

it('a purchase under way keeps the dialog open, and so does a refused one', async () => {
  await open('panel_recruitHero', meet());
  const card = see('panel_recruitHero').getComponent<panel_recruitHero>('panel_recruitHero')!;
  player.refuse('idleHandle.buyAIdleHeroByType');
  await tap('buyHireHero');
  await until(() => card.clickEnable);
  expect(closed).not.toHaveBeenCalled();

  const arrive = player.hold('idleHandle.buyAIdleHeroByType');
  await tap('buyHireHero');
  card.closeClick();
  expect(closed).not.toHaveBeenCalled();
  arrive();
  await until(() => closed.mock.calls.length > 0);
  expect(closed.mock.calls).toEqual([[true]]);
});

it('shows the grades that talents lift, and changes nothing of the hero', async () => {
  const heroData = heroAt(0, 10101, { a: [40, 80, 80, 80, 80, 80, 80, 100], t: [1213] });
  await open('panel_recruitHero', { type: 'show', heroData });
  const { OriAttri } = heroMgr.getHeroRow(heroData);
  const lifted = heroMgr.getLiftedRolls(heroData)[0]!;
  expect(lifted).toBeGreaterThan(40);
  expect(read('panel_recruitHero')).toContain(`生命 ${Math.ceil((lifted / 100) * OriAttri.HP)} `);
  expect(read('panel_recruitHero')).toContain(`暴击率 ${Math.round(OriAttri.pCTR / 10)}%`);
  expect(heroData.a[0]).toBe(40);
});

it('tells how likely each quality and each hero is', async () => {
  await open('panel_showRate');
  const { heroes } = heroMgr.settings.NewDrawHeroes.Settings.SSR;
  expect(read('panel_showRate')).toContain('2、SSR 角色\n本招募中,获得SSR角色的综合概率为 2.50%');
  const name = cfgMgr.getHeroesInofById(heroes[0]!).Name;
  expect(read('panel_showRate')).toMatch(new RegExp(`${name} \\d+  ${(2.5 / heroes.length).toFixed(2)}%`));
});

it.each([
  [10, 72],
  [46, 84],
])('a story of %i characters stands above the head of its hero', async (length, height) => {
  const [heroData] = dataMgr.heroBag.heroes;
  vi.spyOn(heroMgr, 'getHeroRow').mockReturnValue({
    ...heroMgr.getHeroRow(heroData!),
    firstStory: '雪'.repeat(length),
  });
  await open('panel_recruitHero', { type: 'show', heroData: heroData!, showAnimation: false });
  const { portrait, story } = see('panel_recruitHero').getComponent<panel_recruitHero>('panel_recruitHero')!;
  expect(story.node.position).toEqual({ x: -336, y: portrait.height + height + 157 });
});
