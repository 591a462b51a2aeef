/** In the hall of the adventurers' union, on a clock that a test moves. */
import { beforeEach, expect, it, vi } from 'vitest';
import { Constant } from '../src/core/constants';
import { dataMgr } from '../src/core/store/dataMgr';
import { gameScene } from '../src/shell/gameScene';
import { hearNotices } from './support/notices';
import {
  all,
  appears,
  battleBegins,
  close,
  enter,
  open,
  opened,
  pass,
  read,
  readEach,
  tap,
  until,
} from './support/playing';
import type { Sample, Served } from './support/serving';
import { silence } from './support/silence';

const [TICKET, BADGE, DIAMONDS, GOLD] = [9536, 9537, 9902, 9903];
const { A_DAAY_TIME: DAY, A_HOUR_TIME: HOUR, A_MIN_TIME: MINUTE } = Constant;
const monday = new Date(2026, 5, 1).getTime();

let player: Served;
const notices = hearNotices();
beforeEach(() => {
  silence();
  vi.setSystemTime(monday + 12 * HOUR);
});

async function begin(change: NonNullable<Sample['change']> = () => {}): Promise<void> {
  player = await enter({ advanced: true, change });
  await open('page_adventurersUnion');
  await until(() => dataMgr.juageInitPlayerLoopD());
  await pass(0.3);
}

const union = () => player.player.playerData.loopD!;

async function closeAwards(): Promise<void> {
  await opened('panel_award');
  while (all('panel_award').length > 0) await close('panel_award');
  // What was won has flown into the bag.
  await until(() => all('flyToParent/item_prop').length === 0);
}

const isSettled = () => {
  expect(dataMgr.playerData.loopD).toEqual(union());
  expect(dataMgr.playerData.PropsBag).toEqual(player.player.playerData.PropsBag);
};

async function look(place: number): Promise<void> {
  await tap(all('showInfoClick')[place]!);
  await opened('panel_adventuresUnionTaskInfo');
}

it('sends heroes by hand and by the automatic choice, hurries them, and pays when they are back', async () => {
  await begin();
  for (const mission of union().missions) Object.assign(mission, { Q: 'B', ASK: [4103, 2031, 4503], costT: 7200 });
  dataMgr.setPlayerLoopD(structuredClone(union()));
  await tap('onpenTask');
  await opened('panel_adventurersUnionTask');
  expect(readEach('item_adventuresUnionTask/nameLabel').length).toBeGreaterThan(3);

  await look(0);
  await tap('btnStartTask');
  await tap('chooseHeros');
  for (const cell of [0, 1, 1]) await tap(all('item_heroHeadOnBag')[cell]!);
  await tap('overSelectHeros');
  expect(read('panel_adventuresUnionTaskInfo')).toContain('已选择：1 / 6');
  await tap('chooseHeros');
  await tap('autoSelectHeros');
  await tap('overSelectHeros');
  expect(read('panel_adventuresUnionTaskInfo')).toContain('02:00:00');
  await tap('add');
  expect(read('panel_adventuresUnionTaskInfo')).toContain('04:00:00');
  await tap('btnStartTask');
  await until(() => notices.includes('开始委派！'));
  // Whoever doesn't wait until they are out of sight is back at the list, and stays there.
  await tap('panel_adventuresUnionTaskInfo/btnCloseClick');
  await pass(1);
  expect(gameScene.getNowPanel()?.name).toBe('panel_adventurersUnionTask');
  const [sent] = union().missions;
  expect(sent).toMatchObject({ doL: 3, timePlus: 2, costT: 14400 });
  isSettled();

  // Nobody goes twice.
  await pass(0.3);
  await look(0);
  await tap('chooseHeros');
  const away = all('item_heroHeadOnBag').find((node) => all('awayMark').some((mark) => isIn(mark, node)))!;
  await tap(away);
  expect(notices).toEqual(['请满足一个条件!', '开始委派！', '英雄正在完成委托！']);
  await tap('overSelectHeros');
  await tap('panel_adventuresUnionTaskInfo/btnCloseClick');
  await pass(0.3);

  await tap('tab1');
  expect(read('panel_adventurersUnionTask')).toContain('当前可接受派遣：1/6');
  await tap('accelerateClick');
  await opened('panel_accelerateDialog');
  await tap('panel_accelerateDialog/top');
  expect(read('panel_accelerateDialog')).toContain('144/1M');
  const diamonds = player.count(DIAMONDS);
  await tap('sureBuy');
  await until(() => player.count(DIAMONDS) === diamonds - 144);
  await appears('acceptRawardClick');
  await pass(0.3);
  const [gold, badges] = [player.count(GOLD), player.count(BADGE)];
  player.drop('loopDHandler.compeleLoopMission');
  await tap('acceptRawardClick');
  await closeAwards();
  expect([player.count(GOLD) - gold, player.count(BADGE) - badges]).toEqual([12000, 50]);
  expect(union().dailyDo).toBe(1);
  isSettled();
  await tap(all('item_progressRaward/upNode')[0]!);
  await closeAwards();
  expect(union().dailyGain).toBe(1);
  isSettled();
});

const isIn = (inner: { parent: unknown }, outer: object): boolean => {
  for (let each: any = inner; each; each = each.parent) if (each === outer) return true;
  return false;
};

/** Chooses the middle warrant, fights, and is back in the hall. */
async function fight(): Promise<void> {
  await opened('panel_adventurersUnionBoss');
  await tap('panel_adventurersUnionBoss/sure');
  await battleBegins();
  gameScene.getGameBattle().setSpeed(64 as never);
  // What was won, and the ticket that it took
  await opened('panel_award');
  expect(all('panel_award/item_prop').length).toBe(2);
  await closeAwards();
  await pass(1.5);
  await tap('page_battleResult');
}

it('beats the boss on three levels, loses once, and finds another one on Monday', async () => {
  await begin(({ playerData }) => {
    playerData.PropsBag[TICKET] = 12;
  });
  const [team] = dataMgr.getTeam(1, 1).teams;
  const strong = team!.heroes;
  const first = dataMgr.getLoopDBossLoop();
  await tap('onpenChallengeBoss');
  await opened('panel_adventurersUnionBoss');
  await tap('openPrePanel');
  expect(read('prePanel')).toContain('下期时间: 2026.6.8 至 2026.6.15');
  await pass(0.3);
  await tap('prePanel/shade');
  expect(all('prePanel')).toEqual([]);
  // A look at the legions sends none of them.
  await tap('panel_adventurersUnionBoss/item_arenaTeamTroop');
  await opened('page_heroTroop');
  await tap('page_heroTroop/three');
  await close('page_heroTroop');
  // Whoever goes alone and untrained
  team!.heroes = [{ pos: 900, x: 1, y: 1 }];
  await fight();
  expect([union().BOSSLevel, player.count(TICKET), player.count(BADGE)]).toEqual([0, 11, 99 + 20]);
  dataMgr.getTeam(1, 1).teams[0]!.heroes = strong;
  for (const level of [1, 2, 3]) {
    await fight();
    expect(union().BOSSLevel).toBe(level);
  }
  isSettled();

  vi.setSystemTime(monday + 7 * DAY - 9 * MINUTE);
  await opened('panel_adventurersUnionBoss');
  await tap('panel_adventurersUnionBoss/sure');
  await until(() => notices.includes('最后10分钟不能进行挑战'));
  await close('panel_adventurersUnionBoss');
  await close('page_adventurersUnion');
  vi.setSystemTime(monday + 7 * DAY + MINUTE);
  await open('page_adventurersUnion');
  await until(() => dataMgr.getLoopDBossLevel() === 0);
  expect(dataMgr.getLoopDBossLoop()).not.toBe(first);
  isSettled();
});

it('sells a ware until it is sold out', async () => {
  await begin(({ playerData }) => {
    playerData.PropsBag[BADGE] = 2000;
  });
  await tap('onpenShop');
  await opened('panel_adventurersUnionShop');
  await tap(all('item_goodsShelf_shop')[2]!);
  await opened('panel_confirmPurchaseDialog');
  await tap('panel_confirmPurchaseDialog/sureBuy');
  await closeAwards();
  expect(player.count(BADGE)).toBe(800);
  isSettled();
  await tap(all('item_goodsShelf_shop')[2]!);
  expect(notices).toEqual(['已售空！']);

  // What hangs in the hall leads from one dialog to the next.
  await tap('onpenTask');
  await opened('panel_adventurersUnionTask');
  expect(all('panel_adventurersUnionShop')).toEqual([]);
});

it('counts on while the game is out of sight', async () => {
  await begin();
  Object.assign(union().missions[0]!, { startT: Date.now(), costT: 7200, heroes: [1], doL: 1 });
  dataMgr.setPlayerLoopD(structuredClone(union()));
  await tap('onpenTask');
  await opened('panel_adventurersUnionTask');
  await tap('tab1');
  vi.setSystemTime(Date.now() + HOUR);
  await pass(1.1);
  expect(readEach('item_adventuresUnionTask/timeLabel')).toEqual(['01:00:00']);
  await tap('accelerateClick');
  await opened('panel_accelerateDialog');
  vi.setSystemTime(Date.now() + HOUR / 2);
  await pass(1.1);
  expect(read('panel_accelerateDialog/timeLabel')).toBe('00:30:00');
});

it('begins anew at midnight, also for whoever is still there', async () => {
  await begin();
  Object.assign(union(), { dailyDo: 4, shopRecord: { 2: { 10: 1 } } });
  dataMgr.setPlayerLoopD(structuredClone(union()));
  await tap('onpenTask');
  await opened('panel_adventurersUnionTask');
  vi.setSystemTime(monday + DAY);
  await tap(all('item_progressRaward/upNode')[0]!);
  await until(() => notices.includes('领取异常！'));
  await tap('panel_adventurersUnionTask/close');
  await until(() => dataMgr.getLoopDailyDo() === 0);
  expect(dataMgr.getLoopshopRecord()).toEqual([]);
});
