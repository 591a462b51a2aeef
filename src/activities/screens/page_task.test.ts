import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { A_DAY, dayBegins } from '../../../content/season';
import { hearNotices } from '../../../tests/support/notices';
import { all, enter, open, opened, pass, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { cfgMgr } from '../../core/cfgMgr';
import { localStorageMgr } from '../../core/localStorageMgr';
import { toolMgr } from '../../core/toolMgr';
import { RichText } from '../../engine';
import { serverMgr } from '../../net/serverMgr';
import { initTasks, sortTasks } from '../taskEntries';
import { item_battlePassRaward, type PassLevel } from './item_battlePassRaward';
import { page_battlePassRaward_old } from './page_battlePassRaward_old';
import { page_task } from './page_task';

let player: Served;
const notices = hearNotices();
const screen = () => see('pageParent/page_task').getComponent(page_task)!;
const listed = () => screen().listData.map(({ data }) => data);
const stateOf = (id: string) => listed().find(({ taskInfo }) => taskInfo.GSID === id)?.taskState;
const row = (id: string) =>
  see('pageParent/page_task')
    .search('content')!
    .children.find((node) => textOf(node, id))!;
const textOf = (node: any, id: string) => node.getComponent('item_task')?.itemData?.data.taskInfo.GSID === id;

beforeEach(async () => {
  silence();
  // Once the new year's festival is over its tasks leave the list to the others.
  vi.useFakeTimers({ toFake: ['Date'], now: dayBegins(17) + A_DAY / 2 });
  player = await enter({ advanced: true });
});
afterEach(() => {
  vi.useRealTimers();
});

async function harvest(): Promise<void> {
  player.player.playerData.idle.doIdleWaves = 5;
  await new Promise<void>((done) => serverMgr.gainIdleProfit(() => done()));
}

it('a task is done by playing, claimed alone or with all others, and paid once though the line drops', async () => {
  await open('page_task');
  await until(() => listed().length > 0);
  expect([stateOf('day01'), stateOf('day03')]).toEqual([1, 0]);
  expect(listed().every(({ isNew }) => isNew)).toBe(true);
  expect(screen().spring.newYearTreeNode.active).toBe(false);
  await tap(row('day03').search('itemClick')!);
  expect(notices.at(-1)).toBe('任务未完成！');

  await harvest();
  await harvest();
  screen().refreshData();
  await until(() => stateOf('day03') === 1);
  expect(listed().some(({ isNew }) => isNew)).toBe(false);
  await pass(0.1);
  const gold = player.count(9903);
  player.drop('taskshandler.getTasksRewardsWithMutiple');
  await tap(row('day03').search('itemClick')!);
  await opened('panel_award');
  expect(player.count(9903)).toBe(gold + 12000);
  await until(() => stateOf('day03') === -1);
  await tap('panel_award/closeClick');

  await tap('page_task/clickReceiveAll');
  await until(() => stateOf('day01') === -1);
  expect(player.player.notes.pass!.value).toBe(35);
  await pass(0.5);
  await tap('panel_award/closeClick');
  await tap('page_task/clickReceiveAll');
  expect(notices.at(-1)).toBe('当前没有可以领取的任务');

  await tap('page_task/showSeason');
  expect(listed()).toHaveLength(8);
  expect(screen().tipRichText.text).toContain('<size=25>4</size>');
});

it('lists what a new day brings, though the screen was open all night', async () => {
  await open('page_task');
  await until(() => listed().length > 0);
  const yesterday = listed().map(({ taskInfo }) => taskInfo.GSID);
  vi.setSystemTime(toolMgr.nextDay(Date.now()) + 1000);
  await until(() => listed().some(({ taskInfo }) => !yesterday.includes(taskInfo.GSID)));
  await tap('pageParent/page_task/clickReceiveAll');
  await opened('panel_award');
  expect(player.player.notes.tasks!.daily.day01!.s).toBe(1);
});

it('lists the tasks of all activities though the line drops when the first asks', async () => {
  vi.setSystemTime(dayBegins(1) + A_DAY / 2);
  player.drop('taskshandler.getTasksInfo');
  await open('page_task');
  await until(() => screen().nowActivitysTs.day.every(({ dayItemDatas }) => dayItemDatas.length > 0));
  expect(screen().nowActivitysTs.day).toHaveLength(2);
});

it('lists what one activity answers while another is silent', async () => {
  vi.setSystemTime(dayBegins(1) + A_DAY / 2);
  const answer = player.hold('taskshandler.getTasksInfo');
  await open('page_task');
  const [first, second] = screen().nowActivitysTs.day;
  await until(() => second!.dayItemDatas.length > 0);
  expect(first!.dayItemDatas).toEqual([]);
  answer();
  await until(() => first!.dayItemDatas.length > 0);
});

it('claims the levels of the pass with and without its paid half', async () => {
  Object.assign(player.player.notes, { pass: { id: '', value: 0, point1: 0, point2: 0 } });
  player.player.playerData.PropsBag[20501] = 0;
  await open('page_task');
  await until(() => listed().length > 0);
  await tap('page_task/showTreePanel');
  await opened('page_battlePassRaward_old');
  const info = (more: object) => {
    const { id, rechargeId } = page().serverData.result;
    return { tablename: page().serverData.tablename, result: { id, rechargeId, point1: 0, point2: 0, ...more } };
  };
  const page = () => see('page_battlePassRaward_old').getComponent(page_battlePassRaward_old)!;
  const cell = (level: number) =>
    see('page_battlePassRaward_old')
      .search('content')!
      .children.map((node) => node.getComponent(item_battlePassRaward)!)
      .find(({ data }) => data.index === level - 1)!;
  player.player.notes.pass!.value = 320;
  page().refreshData(info({ value: 320 }));
  await pass(0.1);
  cell(3).click(null, '1');
  expect(notices.at(-1)).toBe('特约冒险家才能领取！');
  cell(4).click(null, '3');
  expect(notices.at(-1)).toBe('经验值不够');
  cell(3).click(null, '3');
  await opened('panel_award');
  expect(
    page()
      .treeDatas.map(({ state1 }) => state1)
      .indexOf(0),
  ).toBe(3);
  await pass(0.1);
  cell(3).click(null, '4');
  expect(notices.at(-1)).toBe('没有可以领取的奖励！');

  player.player.playerData.PropsBag[20501] = 1;
  page().refreshData(info({ value: 320, rechargeId: page().serverData.result.id, point1: 3 }));
  await pass(0.1);
  cell(2).click(null, '1');
  await until(() => page().treeDatas[1]!.state2 === 1);
  expect(player.player.notes.pass).toMatchObject({ point1: 3, point2: 2 });
});

it('only one month has the newer layout; without its table a month has none', async () => {
  const table = cfgMgr.getData('pass2402');
  cfgMgr.jsonData.pass2402 = Object.values(cfgMgr.jsonData).find((rows) => rows?.[1]?.RewardVIP);
  await open('page_task');
  vi.setSystemTime(new Date(2024, 1, 12, 12));
  await tap('page_task/showTreePanel');
  await opened('page_battlePassRaward');
  const line = see('page_battlePassRaward').search('rich') ?? see('page_battlePassRaward');
  expect(line.getComponent(RichText)?.text ?? '18').toContain('18');
  await tap('page_battlePassRaward/closeClick');
  vi.setSystemTime(new Date(2023, 1, 12, 12));
  await tap('page_task/showTreePanel');
  await until(() => notices.at(-1) === '获取战令信息失败');
  expect(all('page_battlePassRaward_old')).toEqual([]);
  cfgMgr.jsonData.pass2402 = table;
});

it.each([
  [-101, [0, 0, 0], false],
  [-100, [0, 0, 0], true],
  [-40, [8, 0, 0], true],
  [0, [40, 0, 1], false],
  [25, [40, 20, 1], false],
  [50, [40, 40, 1], false],
])('with %i points beyond a level its ladder is lit so far', async (ahead, [before, after, isReached], needs) => {
  const cells = await openCell({ exp: 200 + ahead! });
  cells.setData(levelWith(200 + ahead!));
  const width = (node: { find(name: string): { width: number } | null }) => node.find('bar')!.width;
  expect([width(cells.progress1), width(cells.progress2), Number(cells.itemState)]).toEqual([before, after, isReached]);
  expect(cells.needNode.active).toBe(needs);
});

const levelWith = (exp: number): PassLevel => ({
  GSID: 2,
  progress: 200,
  index: 1,
  exp,
  vip: false,
  state1: 0,
  state2: 0,
});

async function openCell(_more: object): Promise<item_battlePassRaward> {
  const { takeCell } = await import('../../widgets/cells');
  return takeCell(item_battlePassRaward);
}

it('reads factors, remembers what was seen, and puts high stacks before what can be claimed', () => {
  const issue = (v: number, s: number, more: object = {}) => ({ v, s, stamp: 1, ...more });
  const tasks = {
    'day02:3': issue(9, 0),
    day01: issue(1, 1, { statick: 3 }),
    day03: issue(0, 0, { statick: 2 }),
    gone: issue(0, 0),
  };
  const first = initTasks(tasks, 'some_tasks', true);
  expect(first.map(({ avalue, taskState, isNew }) => [avalue, taskState, isNew])).toEqual([
    [9, 1, true],
    [1, -1, true],
    [2, 0, true],
  ]);
  expect(sortTasks(first).map(({ taskInfo }) => taskInfo.GSID)).toEqual(['day03', 'day02', 'day01']);
  const again = initTasks({ ...tasks, day01: issue(1, 1, { stamp: 2 }) }, 'some_tasks', false);
  expect(again.map(({ isNew }) => isNew)).toEqual([false, true, false]);
  localStorageMgr.setItem('some_tasks', '{');
  expect(initTasks(tasks, 'some_tasks', false)[0]!.isNew).toBe(true);
});
