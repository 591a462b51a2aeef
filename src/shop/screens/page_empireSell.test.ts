import { beforeEach, expect, it } from 'vitest';
import type { Player } from '../../../server/player';
import { hearNotices } from '../../../tests/support/notices';
import { agree, all, enter, open, opened, pass, read, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { localStorageMgr } from '../../core/localStorageMgr';
import { heroMgr } from '../../core/models/heroMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { item_heroHeadUI } from '../../heroes/screens/item_heroHeadUI';
import { page_empireSell } from './page_empireSell';

const notices = hearNotices();
const { bagPos, isLocked } = heroMgr.getDataDes();
let player: Served;
let page: page_empireSell;

beforeEach(() => {
  silence();
  localStorageMgr.delItem('isShowSecond');
});

async function visit(change?: (player: Player) => void): Promise<void> {
  player = await enter({ advanced: true, change });
  await open('page_empireSell');
  page = see('page_empireSell').getComponent(page_empireSell)!;
}

const heads = () => all('page_empireSell/item_heroHeadUI');
const heroAt = (place: number) => heads()[place]!.getComponent(item_heroHeadUI)!.heroData;
const shown = () => page.list.listData.map(({ b }) => b[bagPos]);

it('buys heroes, and pays each by his worth', async () => {
  await visit();
  const sold = [heroAt(0), heroAt(2)];
  const before = player.count(9903);
  await tap(heads()[0]!);
  await tap(heads()[1]!);
  await tap(heads()[2]!);
  expect(page.detail.sheet.active).toBe(true);
  await tap(heads()[1]!);
  await pass(0.3);
  expect([page.count.text, page.detail.sheet.active]).toEqual(['2/10', false]);
  const { 9903: rate } = heroMgr.settings.CaptainSellHero.Settings.exRate;
  const gold = sold.reduce((sum, hero) => sum + Math.floor(heroMgr.calHeroPrice(hero) * rate!), 0);
  expect(page.staticRewards[9903]).toBe(gold);
  player.drop('captainSellHeroHandle.sellHeroes');
  await tap('page_empireSell/showSecondPanel');
  await tap('page_empireSell/sellHeroes');
  await opened('panel_award');
  expect(player.count(9903) - before).toBe(gold);
  expect(sold.map(({ b }) => player.player.heroBag.heroes[b[bagPos]])).toEqual([null, null]);
  expect([page.count.text, page.staticRewards[9903], page.costList]).toEqual(['0/10', 0, []]);
});

it('takes ten at once, from the races that the player has left on', async () => {
  await visit();
  await tap('page_empireSell/chooseFull');
  expect([page.count.text, page.costList]).toEqual(['10/10', shown().slice(0, 10)]);
  await tap(heads()[12]!);
  expect([page.count.text, notices]).toEqual(['10/10', ['最多选择10个']]);
  await tap('page_empireSell/switchSortType');
  await tap('page_empireSell/RaceEntry');
  expect([page.count.text, page.fliterList]).toEqual(['0/10', ['Human']]);
  for (const entry of all('page_empireSell/RaceEntry').slice(1)) await tap(entry);
  expect([shown(), read('page_empireSell/list')]).toEqual([[], '已经没有可出售英雄了']);
});

it('leaves out who is needed, and asks about who stands in a line-up', async () => {
  await visit(({ heroBag, playerData }) => {
    heroBag.heroes[900]!.b[isLocked] = 1;
    playerData.storyDungeon.heroes = { 901: {} } as any;
    playerData.groups[2]!.teams[0]!.heroes = [{ pos: 902, x: 1, y: 1 }];
  });
  expect([900, 901, 902].map((pos) => shown().includes(pos))).toEqual([false, false, true]);
  await tap('page_empireSell/showSecondPanel');
  await tap('page_empireSell/unasked');
  await tap('page_empireSell/sellHeroes');
  expect(notices).toEqual(['请先选择英雄']);
  await tap('page_empireSell/closeSecondPanel');
  page.costList = [902];
  // From now on the device asks no second time, but for the line-up.
  await tap('page_empireSell/showSecondPanel');
  await agree();
  await until(() => !player.player.heroBag.heroes[902]);
  expect(dataMgr.judgeHeroInLine(902)).toBe(false);
});
