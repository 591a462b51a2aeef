import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { A_DAY, dayBegins } from '../../../content/season';
import { hearNotices } from '../../../tests/support/notices';
import { agree, all, close, drag, enter, opened, pass, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { cfgMgr } from '../../core/cfgMgr';
import { gameScene } from '../../shell/gameScene';
import { item_goodsShelf_shop } from '../../shop/screens/item_goodsShelf_shop';
import { ActivitysMgr } from '../ActivitysMgr';
import { page_activityThunder } from './page_activityThunder';
import { page_activityThunderSummon } from './page_activityThunderSummon';

const STONE = 9933;

let player: Served;
const notices = hearNotices();
const judge = () => see('page_activityThunder').getComponent(page_activityThunder)!;
const jar = () => see('page_activityThunderSummon').getComponent(page_activityThunderSummon)!;

beforeEach(async () => {
  silence();
  vi.useFakeTimers({ toFake: ['Date'], now: dayBegins(20) + A_DAY / 2 });
  player = await enter({ advanced: true });
  gameScene.clickBtn(see('btn_summonActivity'), 'activitys');
  await opened('page_activityThunder');
});
afterEach(() => {
  vi.useRealTimers();
});

/** As when the battle of the chosen card has ended */
async function fight(isWin: boolean): Promise<void> {
  const { GSID } = judge().challenges[judge().curIndex]!;
  await tap(judge().cells[judge().curIndex]!.node);
  await opened('panel_challenge');
  ActivitysMgr.nowChallengeing();
  expect(ActivitysMgr.getActivityGateConfig(GSID)).toBe(cfgMgr.getData('towerEquipBattles')[GSID]);
  gameScene.clickBtn(undefined, 'main', false);
  ActivitysMgr.overBattle(isWin, isWin ? GSID : '');
  await opened('page_activityThunder');
}

/** Until all that was drawn lies there. A hero among it introduces himself first. */
async function drawn(): Promise<void> {
  const introduced = () => all('panel_recruitHero').some(({ active }) => active);
  await until(() => jar().clickEnable || introduced());
  if (introduced()) await close('panel_recruitHero');
  await until(() => jar().clickEnable);
}

it('leads from card to card, into battles and back, won or lost, and on to the next stage', async () => {
  expect(judge().challenges.map(({ GSID }) => GSID)).toEqual([1, 2, 3]);
  await fight(false);
  expect(notices).toContain('战斗失败');
  expect(judge().challenges[0]!.over).toBe(false);

  const coins = player.count(9934);
  await fight(true);
  await opened('panel_award');
  expect(player.count(9934)).toBe(coins + 80);
  await tap('panel_award/closeClick');
  judge().clickChallengeBtn();
  expect(notices.at(-1)).toBe('已挑战！');

  // A finger that turns the row taps nothing, wherever it lets go.
  const said = notices.length;
  await drag(judge().cells[0]!.node, { x: -20 }, 0.05);
  await pass(1.2);
  expect([judge().curIndex, notices.length]).toEqual([2, said]);
  await drag(judge().cells[2]!.node, { x: 20 }, 0.05);
  await pass(1.2);
  expect(judge().curIndex).toBe(0);

  // A card aside first comes to the middle.
  await tap(judge().cells[2]!.node);
  await pass(1.2);
  expect([judge().curIndex, all('panel_challenge').filter(({ active }) => active).length]).toEqual([2, 0]);
  player.player.notes.trial!.battle = [1, 2, 3];
  judge().onShow({ result: { battle: [1, 2, 3] } });
  expect(judge().challenges.map(({ GSID }) => GSID)).toEqual([4, 5, 6]);
});

it('draws from the jar, pays once though the line drops, and begins anew after the last', async () => {
  await tap('showSummonPanel');
  await opened('page_activityThunderSummon');
  const before = player.count(STONE);
  player.drop('taskshandler.getDrawReward');
  await tap('draw5');
  await drawn();
  expect([player.count(STONE), player.player.notes.trial!.drawList.length]).toEqual([before - 5, 5]);
  expect(jar().serverData!.drawList).toHaveLength(5);

  // All but two are out.
  const keys = Object.keys(cfgMgr.getData('towerEquipSettings').drawPoolElements.Settings);
  player.player.notes.trial!.drawList = keys.slice(0, -2);
  jar().onShow({ drawList: keys.slice(0, -2) });
  await tap('draw5');
  expect(notices.at(-1)).toBe('卡池已不足已召唤5次！');
  for (const left of [1, 0]) {
    await tap('draw1');
    await drawn();
    expect(jar().awards.children).toHaveLength(2);
    await tap('drawView');
    await until(() => jar().clickEnable);
    expect(jar().pool.filter(({ over }) => !over)).toHaveLength(left || keys.length);
  }
  expect(notices.at(-1)).toBe('已获得全部奖励，奖池重置');
});

it('fills the jar early for dark gold', async () => {
  player.player.notes.trial = { since: '', battle: [], bought: {}, drawList: [] };
  await tap('showSummonPanel');
  await opened('page_activityThunderSummon');
  await tap('draw1');
  await drawn();
  await tap('drawView');
  await until(() => jar().clickEnable);
  const gold = player.count(9901);
  await tap('refreshPool');
  await agree();
  await until(() => notices.at(-1) === '刷新成功！');
  expect([player.count(9901), jar().serverData!.drawList]).toEqual([gold - 100, []]);
});

it('the vault sells out, and closes with the festival', async () => {
  await tap('showShopPanel');
  await opened('page_activityThunderShop');
  player.player.playerData.PropsBag[9934] = 99;
  const cards = all('page_activityThunderShop/item_goodsShelf_shop');
  const card = cards.find((node) => node.getComponent(item_goodsShelf_shop)!.goods.Name === '引雷之针')!;
  await tap(card);
  await opened('panel_confirmPurchaseDialog');
  await tap('panel_confirmPurchaseDialog/sureBuy');
  await opened('panel_award');
  await tap('panel_award/closeClick');
  await tap(card);
  expect(notices.at(-1)).toBe('已售空！');

  vi.setSystemTime(dayBegins(1, 1) + 1000);
  await pass(2.5);
  expect(notices.filter((text) => text === '活动已结束!')).toHaveLength(1);
  expect(gameScene.nowPage).toEqual([]);
});
