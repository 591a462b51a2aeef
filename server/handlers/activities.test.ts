import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { A_DAY, dayBegins } from '../../content/season';
import { cfgMgr } from '../../src/core/cfgMgr';
import { CODES } from '../../src/net/codes';
import { AskingPlayer } from '../../tests/support/asking';
import { loadTables } from '../../tests/support/tables';
import { countDeeds } from '../deeds';

const CHARM = 9329;
const STONE = 9933;
const COIN = 9934;

let me: AskingPlayer;
const noonOf = (day: number) => vi.setSystemTime(dayBegins(day) + A_DAY / 2);
const won = () =>
  countDeeds(
    me.player,
    'mapGatesHandler.reportGateBattle',
    { battleReport: { report: { result: 3 } } },
    {},
    Date.now(),
  );
const tasks = (activity = 'battlePass') => me.ask('taskshandler.getTasksInfo', { activity }).tasks;
const claim = (type: string, ...idList: string[]) =>
  me.ask('taskshandler.getTasksRewardsWithMutiple', { activity: 'battlePass', type, idList });
const info = (activity: string) => me.ask('taskshandler.getActivityBaseInfo', { activity }).result;

beforeAll(loadTables);
beforeEach(() => {
  me = new AskingPlayer(true);
  noonOf(2);
});

describe('tasks', () => {
  it('count what is done up to their target, pay once, and come anew each day', () => {
    for (let i = 0; i < 5; i++) won();
    expect(tasks().day.tasks.day02).toMatchObject({ v: 3, s: 0 });
    expect(claim('day', 'day03')).toBe(CODES.ERROR_UNBELIEVABLE);
    claim('day', 'day02', 'day01');
    expect(info('battlePass').value).toBe(45);
    expect(claim('day', 'day02')).toBe(CODES.ERROR_UNBELIEVABLE);
    noonOf(3);
    expect(tasks().day.tasks.day02).toMatchObject({ v: 0, s: 0 });
  });

  it.each([
    ['loopDHandler.challengeBOSS', { result: 'win' }, { result: 'lose' }],
    ['veinDungeonHandler.veinGoldChallenge', { layer: 0 }, null],
    [
      'TowerHandle.reportTowerBattle',
      { battleReport: { report: { result: 1 } } },
      { battleReport: { report: { result: 0 } } },
    ],
    [
      'treeDungeonHandle.treeDungeonBattle',
      { battleReport: { report: { result: 0 } } },
      { battleReport: { report: { result: -1 } } },
    ],
  ])('count battles won by %s', (route, victory, defeat) => {
    countDeeds(me.player, route, victory, {}, Date.now());
    if (defeat) countDeeds(me.player, route, defeat, {}, Date.now());
    expect(tasks().season.tasks.sea02).toMatchObject({ v: 1 });
  });

  it('count every level that a hero rises, also by a breach', () => {
    countDeeds(me.player, 'heroCultivate.makeHeroLevelUp', { upNum: 8 }, {}, Date.now());
    countDeeds(me.player, 'heroCultivate.makeHeroBreachUp', {}, {}, Date.now());
    expect(tasks().season.tasks.sea06).toMatchObject({ v: 9 });
  });

  it('count what explorers have found also when they hand it over to move on', () => {
    const { idle } = me.player.playerData;
    idle.doIdleWaves = 5;
    const areaID = Object.keys(idle.unlockedIdleArea).find((id) => Number(id) !== idle.idleArea)!;
    me.ask('idleHandle.chooseIdleArea', { areaID });
    expect(tasks().day.tasks.day03).toMatchObject({ v: 1 });
  });

  it('ask newcomers only for what they can do', () => {
    me = new AskingPlayer();
    noonOf(2);
    const { day, season } = tasks();
    expect(Object.keys({ ...day.tasks, ...season.tasks })).toEqual(expect.arrayContaining(['day01', 'day02', 'sea06']));
    expect({ ...day.tasks, ...season.tasks }).not.toHaveProperty('sea08');
  });

  it('of the season pile up with each third of the month, until the season ends', () => {
    const win = () => {
      for (let i = 0; i < 15; i++) won();
    };
    win();
    noonOf(12);
    win();
    const stack = () => tasks().season.tasks.sea03;
    expect(stack()).toMatchObject({ v: 15, s: 0, statick: 1 });
    claim('season', 'sea03');
    expect(stack()).toMatchObject({ v: 0, s: 0, statick: 2 });
    win();
    claim('season', 'sea03');
    expect(stack()).toMatchObject({ s: 1, statick: 2 });
    noonOf(21);
    expect(stack()).toMatchObject({ v: 0, s: 0, statick: 3 });
    expect(tasks().season.batch).toBe(3);
    vi.setSystemTime(dayBegins(2, 1));
    expect(stack()).toMatchObject({ statick: 1 });
    expect(info('battlePass').value).toBe(0);
  });
});

it('a level of the pass pays all that is open up to it, and what was paid for only to who has bought it', () => {
  info('battlePass');
  me.player.notes.pass!.value = 350;
  const reach = (id: number) => me.ask('taskshandler.getTreeRewards', { activity: 'battlePass', id });
  me.has({ 20501: 0 });
  expect(reach(4)).toBe(CODES.ERROR_UNBELIEVABLE);
  expect(reach(3).result.battlePass).toMatchObject({ point1: 3, point2: 0, rechargeId: '' });
  expect(reach(2)).toBe(CODES.ERROR_UNBELIEVABLE);
  me.ask('rechargeHandle.darkShopBuyCommonPack', { bundleID: 20501 });
  const { id, rechargeId } = info('battlePass');
  expect(rechargeId).toBe(id);
  expect(reach(2).result.battlePass).toMatchObject({ point1: 3, point2: 2 });
});

describe('the trial of thunder', () => {
  const fight = (id: number) => me.ask('taskshandler.getBattleRewards', { activity: 'towerEquip', id });
  const draw = (num: number) => me.ask('taskshandler.getDrawReward', { activity: 'towerEquip', costId: STONE, num });
  const buy = (goodID: number, buyTimes: number) =>
    me.ask('taskshandler.getExchangeRewards', { activity: 'towerEquip', goodID, buyTimes });
  beforeEach(() => noonOf(20));

  it('pays for each challenge once, stage after stage, while it lasts', () => {
    expect(fight(4)).toBe(CODES.ERROR_UNBELIEVABLE);
    for (const id of [1, 2, 3]) fight(id);
    expect(fight(3)).toBe(CODES.ERROR_UNBELIEVABLE);
    expect(fight(4).result.baseInfo!.battle).toEqual([1, 2, 3, 4]);
    noonOf(2);
    expect(fight(5)).toBe(CODES.NOT_OK);
  });

  it('gives every element of the pool once, and then fills it again', () => {
    me.has({ [STONE]: 40, [COIN]: 0 });
    const size = Object.keys(cfgMgr.getData('towerEquipSettings').drawPoolElements.Settings).length;
    const seen = new Set<string | number>();
    for (let left = size; left > 5; left -= 5) for (const key of draw(5).result.drawList!) seen.add(key);
    expect(seen.size).toBe(size - 5);
    expect(draw(1).result.drawList).toHaveLength(size - 4);
    expect(draw(5)).toBe(CODES.ERROR_UNBELIEVABLE);
    for (let i = 0; i < 4; i++) draw(1);
    expect(info('towerEquip').drawList).toEqual([]);
    expect([me.count(STONE), me.count(COIN)]).toEqual([40 - size, 10 * size]);
  });

  it('sells up to the limit, which for some goods begins anew each day', () => {
    me.has({ [COIN]: 5000 });
    expect(buy(7, 11)).toBe(CODES.ERROR_UNBELIEVABLE);
    expect(buy(7, 10).result.exchange).toEqual({ 7: 10 });
    expect(buy(7, 1)).toBe(CODES.ERROR_UNBELIEVABLE);
    buy(12, 2);
    expect(buy(12, 1)).toBe(CODES.ERROR_UNBELIEVABLE);
    noonOf(21);
    expect(info('towerEquip').exchange).toEqual({ 7: 10 });
  });
});

describe('the new year', () => {
  const sign = (id: number) => me.ask('taskshandler.getSignRewards', { activity: 'spring', id });
  const pick = (id: number) => me.ask('taskshandler.getTreeRewards', { activity: 'spring', id });

  it('keeps the days that were missed, and opens none ahead', () => {
    noonOf(3);
    sign(2);
    expect(info('spring').signTime).toEqual({ time: 3, curstatus: [2] });
    expect([sign(2), sign(4)]).toEqual([CODES.ERROR_UNBELIEVABLE, CODES.ERROR_UNBELIEVABLE]);
    noonOf(16);
    expect(sign(1)).toBe(CODES.NOT_OK);
  });

  it('takes the price of all gifts up to the chosen one, and lets the tree blossom again', () => {
    me.has({ [CHARM]: 200 });
    expect(pick(4).result).toMatchObject({ point: 4, pointTime: 1 });
    expect(me.count(CHARM)).toBe(140);
    expect(pick(3)).toBe(CODES.ERROR_UNBELIEVABLE);
    const { point, pointTime, addHeroes } = pick(10).result;
    expect([point, pointTime, addHeroes!.length]).toEqual([0, 2, 1]);
    expect(pick(10)).toBe(CODES.ERROR_PROP_NOT_ENOUGH);
  });
});
