import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { loadTables } from '../../tests/support/tables';
import { cfgMgr } from '../core/cfgMgr';
import type { HeroRecord } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import { toolMgr } from '../core/toolMgr';
import { serverMgr } from '../net/serverMgr';
import { VeinType, veinMgr } from './veinMgr';

const group = (...hp: (number | undefined)[]) => ({
  order: [1, 2, 3],
  teams: [1, 2, 3].map((index) => ({ index, heroes: [{ pos: index, x: 1, y: 1, hp: hp[index - 1] }] })),
});

beforeAll(loadTables);
beforeEach(() => {
  dataMgr.setEditTeamsNum(1, 6);
  veinMgr.setBattleType('gold');
  veinMgr.setChallengeLayer(0);
});

it.each([
  [[0, -1, 0], false],
  [[0, 0, 1], true],
  [[0, undefined, 0], true],
])('finds out of hit points %j whether anybody stands: %s', (hp, isAlive) => {
  veinMgr.setGroup({ 6: group(...hp) });
  veinMgr.setHpList({ hpList: [30] });
  expect(veinMgr.judgeAlive(false)).toBe(isAlive);
  expect(veinMgr.getHpList()).toEqual(isAlive ? { hpList: [30] } : undefined);
});

it('keeps copies of the line-ups that change during a run', () => {
  const changed = { 6: group(50), 7: group(100) };
  veinMgr.setGroup({ 6: group(100) });
  veinMgr.updateHeroLineUp(changed);
  expect(veinMgr.getGroup()).toEqual(changed);
  changed[6].order.pop();
  expect(veinMgr.getTeam(6).order).toEqual([1, 2, 3]);
});

it('averages a line-up over all its slots, and counts at least one level', () => {
  const hero = (level: number, star: number, ...s: number[]) =>
    ({ b: [1, 0, 0, 0, star, level], s }) as any as HeroRecord;
  const averages = () => [veinMgr.getAverageHerolevel(), veinMgr.getAverageStarlevel(), veinMgr.getAverageSkilllevel()];
  const bag = [hero(10, 1, 3, 3, 3), hero(20, 2, 4, 4, 5), hero(30, 4, 5, 5, 5), null];
  veinMgr.countAverageSkilllevel({ heroes: [0, 1, 2, 3].map((pos) => ({ pos, x: 1, y: 1 })) }, bag);
  expect(averages()).toEqual([15, 1, 3]);
  veinMgr.countAverageSkilllevel(undefined, bag);
  expect(averages()).toEqual([1, 0, 1]);
});

it('knows a vein by its number', () => {
  veinMgr.setChallengeType(VeinType.diamond);
  expect(veinMgr.getChallengeType()).toBe(1);
  veinMgr.setChallengeType(VeinType.gold);
  expect(veinMgr.getChallengeType()).toBe(0);
});

it('lets the last team fight to the end', () => {
  veinMgr.resetBatleTeamIndex();
  for (let i = 0; i < 3; i++) veinMgr.addBatleTeamIndex();
  expect(veinMgr.getBatleTeamIndex()).toBe(2);
});

it('keeps the enemies of a layer until they are beaten, and goes on only once the server knows', () => {
  const { pass } = cfgMgr.getData('dungeonSettings').goldVein.Settings;
  const chance = vi.spyOn(Math, 'random').mockReturnValue(0.99);
  veinMgr.resetChangePassIndex();
  expect(veinMgr.getLayerPassId()).toBe(pass[0]!.at(-1));
  const claim = vi.spyOn(serverMgr, 'veinGoldChallenge').mockImplementation((_layer, _success, failure) => failure?.());
  const [success, failure] = [vi.fn(), vi.fn()];
  veinMgr.initHpList([1, 2]);
  veinMgr.veinReportResult(success, failure);
  expect([veinMgr.getHpList(), veinMgr.getChallengeLayer()]).toEqual([undefined, 0]);
  expect(failure).toHaveBeenCalledWith();
  claim.mockImplementation((_layer, won) => won?.({} as any));
  veinMgr.veinReportResult(success, failure);
  expect([veinMgr.getChallengeLayer(), success.mock.calls.length]).toEqual([1, 1]);
  expect(veinMgr.getLayerPassId()).toBe(pass[1]!.at(-1));
  chance.mockReturnValue(0);
  expect(veinMgr.getLayerPassId()).toBe(pass[1]!.at(-1));
});

it('asks for a new week only once it has begun', () => {
  const ask = vi.spyOn(serverMgr, 'veinUpdateWeekly').mockImplementation((_success, failure) => failure?.());
  const then = vi.fn();
  const record = { goldLayer: 1, diamondLayer: 1, diamonds: 1 };
  dataMgr.playerData = { veinDungeon: { ...record, week0Time: toolMgr.getMondayTime() } } as any;
  veinMgr.judgeWeekUpdate(then);
  expect([ask.mock.calls.length, then.mock.calls.length]).toEqual([0, 1]);
  dataMgr.playerData.veinDungeon.week0Time -= 1;
  veinMgr.judgeWeekUpdate(then);
  expect([ask.mock.calls.length, then.mock.calls.length]).toEqual([1, 2]);
});
