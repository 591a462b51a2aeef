import { beforeEach, expect, it, vi } from 'vitest';
import { hearNotices } from '../../../tests/support/notices';
import { all, appears, enter, open, opened, pass, read, readEach, see, tap } from '../../../tests/support/playing';
import { silence } from '../../../tests/support/silence';
import { dataMgr } from '../../core/store/dataMgr';
import { type Node, Sprite, stage } from '../../engine';
import { serverMgr } from '../../net/serverMgr';
import { treeMgr } from '../treeMgr';
import type { page_treeDungeon } from './page_treeDungeon';

const notices = hearNotices();
const DAY = 86400000;
/** At this hour of the first of June; the favour ripens at ten. */
const at = (hour: number, seconds = 0) => new Date(2026, 5, 1, hour, 0, seconds).getTime();

async function climb(gateStars: number[], totalStars = 0, more = {}): Promise<page_treeDungeon> {
  await enter({
    advanced: true,
    change: ({ playerData }) => Object.assign(playerData.treeDungeon, { gateStars, totalStars, ...more }),
  });
  await open('page_treeDungeon');
  await pass(1);
  return see('page_treeDungeon').getComponent<page_treeDungeon>('page_treeDungeon')!;
}

const shows = (path: string) => all(path).length > 0;
const frame = (path: string) => see(path).getComponent(Sprite)!.frame;

beforeEach(silence);

it.each([
  [0, 0, -1050],
  [2, 0, -1750],
  [5, -1400, -2800],
  [19, -5950, -5950],
])('with %s gates passed the view settles at %s, and goes on to %s', async (passed, settled, limit) => {
  const page = await climb(Array(passed).fill(1));
  expect([page.gateParent.y, page.tree.y]).toEqual([settled, settled]);
  for (let i = 0; i < 40; i++) page.touchMove({ deltaY: -100 });
  expect(page.gateParent.y).toBe(limit);
  for (let i = 0; i < 40; i++) page.touchMove({ deltaY: 100 });
  expect(page.gateParent.y).toBe(0);
  const places = page.gateParent.children.map(({ y }) => y).sort((a, b) => a - b);
  expect(places).toEqual([0, 1, 2, 3, 4, 5, 6, 7].map((gate) => 350 * gate - 450));
});

it('in a low window the name of the first gate stands clear of the foot', async () => {
  stage.resize(1920, 1080);
  await climb([]);
  const edge = (node: Node, from: number) => node.toScreen({ x: 0, y: (from - node.anchorY) * node.height }).y;
  expect(edge(all('TreeGate/board')[0]!, 0)).toBeGreaterThan(edge(see('page_treeDungeon/moveTo'), 1));
});

it('lets the three teams into the next gate, and tells of all', async () => {
  const page = await climb([3, 2]);
  page.clickGate(null, '3');
  page.clickGateDetail(null, '20');
  expect(notices).toEqual(['请先挑战之前层数!', '暂未开放,敬请期待!']);
  page.clickGateDetail(null, '1');
  await pass(0.5);
  expect(all('TreeReward/right').length).toBe(3);
  expect(read('gateTitle')).toBe('第二关');
  page.clickGate(null, '2');
  await opened('panel_challenge');
  expect(treeMgr.getChallengeIndex()).toBe(2);
});

it.each([
  ['no stars', 2, 0, at(12), 'SJS_05'],
  ['yesterday after the hour, now before it', 9, at(11) - DAY, at(9), 'SJS_05'],
  ['yesterday after the hour, now after it', 9, at(11) - DAY, at(10, 1), 'SJS_04'],
  ['the day before yesterday', 9, at(9) - DAY, at(9), 'SJS_04'],
  ['today', 9, at(10, 5), at(12), 'SJS_05'],
])('the favour is ripe or not: claimed %s', async (_, stars, lastGainTime, now, picture) => {
  vi.spyOn(dataMgr, 'getTime').mockReturnValue(now);
  await climb([3], stars, { lastGainTime });
  expect([frame('treeReward'), shows('treeRewardCountLabel')]).toEqual([`UI/${picture}`, picture === 'SJS_05']);
});

it('the favour ripens while the player waits, and is paid once', async () => {
  const time = vi.spyOn(dataMgr, 'getTime').mockReturnValue(at(10) - 1500);
  await climb([3, 3, 3], 9, { lastGainTime: at(11) - DAY });
  expect(read('treeRewardCountLabel')).toBe('00:00:02');
  await tap('receiveReward');
  expect(notices).toEqual(['世界树恩惠积攒中!']);
  time.mockReturnValue(at(10) + 500);
  await pass(1.1);
  expect([frame('treeReward'), shows('treeRewardCountLabel')]).toEqual(['UI/SJS_04', false]);
  const claim = vi.spyOn(serverMgr, 'treeDungeonCalStarRewards').mockImplementation((success: any) => {
    dataMgr.getTreeData().lastGainTime = at(10) + 500;
    success({});
  });
  await tap('receiveReward');
  await tap('receiveReward');
  expect([claim.mock.calls.length, frame('treeReward')]).toEqual([1, 'UI/SJS_05']);
});

it.each([
  [2, '2/3', 0, 2, '1'],
  [9, '9/18', 4, 6, '9'],
  [50, '50/60', 12, 12, null],
  [60, '60/MAX', 12, 12, null],
])('%s stars tell of the favour now and next', async (stars, label, now, next, missing) => {
  await climb([], stars);
  expect(read('starLabel')).toBe(label);
  await tap('openDayReward');
  await appears('dayRewardPanel');
  const count = (row: string) => Number(readEach(`${row}/numLabel`)[0]?.slice(1) ?? 0);
  expect([count('nowRewardParent'), count('nextRewardParent')]).toEqual([now, next]);
  expect(shows('beenStart')).toBe(missing === null);
  if (missing) expect(read('targetLabel')).toBe(missing);
});
