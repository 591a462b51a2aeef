import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { heroAt } from '../../../tests/support/player';
import { all, enter, open, read, tap } from '../../../tests/support/playing';
import { managers } from '../../core/managers';
import { runeMgr } from '../../core/models/runeMgr';
import type { HeroRecord, PropChange, Reward } from '../../core/records';
import { prefabs } from '../../engine';
import { gameScene } from '../gameScene';

const prop = (propID: number, num: number): PropChange => ({ propID, type: 'prop', num });
const flown: unknown[] = [];

beforeAll(() => enter());

beforeEach(() => {
  flown.length = 0;
  vi.spyOn(managers.camp, 'flyTo').mockImplementation((_from, id) => flown.push(id));
});

const count = (id: unknown) => flown.filter((other) => other === id).length;

it('rewards fly to their places: a handful of money, one of each other thing, nothing that was spent', async () => {
  const award = [prop(9902, 25), prop(9903, 3), prop(9106, 7), prop(9119, -2), runeMgr.getRune(4001, 3, 1, 0, 5)];
  await open('panel_award', { award });
  expect(all('propOneParent/item_prop')).toHaveLength(5);
  expect(read('panel_award')).toContain('恭喜获得');
  await tap('panel_award/closeClick');
  expect([9902, 9903, 9106, 9119, 4001].map(count)).toEqual([10, 3, 1, 0, 1]);
  expect(all('panel_award')).toEqual([]);
});

it('new heroes come on cards of their own, one after another', async () => {
  const cards: { heroData: HeroRecord; closeCb(): void }[] = [];
  const openPanel = gameScene.openPanel.bind(gameScene);
  vi.spyOn(gameScene, 'openPanel').mockImplementation((...opening) => {
    if (opening[0] === 'panel_recruitHero') cards.push(opening[1] as any);
    else openPanel(...opening);
  });
  const hidden = vi.spyOn(prefabs, 'has').mockReturnValue(true);
  const heroes = [heroAt(3, 10101), heroAt(4, 10102)];
  await open('panel_award', { award: [heroes[0]!, prop(9106, 1), heroes[1]!] });
  expect(cards).toHaveLength(1);
  cards[0]!.closeCb();
  cards[1]!.closeCb();
  expect(cards.map(({ heroData }) => heroData)).toEqual(heroes);
  hidden.mockRestore();
  await tap('panel_award/closeClick');
});

it('more than five stand in a grid', async () => {
  await open('panel_award', { award: [1, 2, 3, 4, 5, 6].map((num) => prop(9106, num)) });
  expect([all('propOneParent/item_prop').length, all('propsParent/item_prop').length]).toEqual([0, 6]);
  await tap('panel_award/closeClick');
});

it.each([
  [{ type: 'gate' }, '关卡奖励'],
  [{ type: 'chapter', chapter: 12 }, '第十二章首通奖励'],
  [{ type: '累计奖励' }, '累计奖励'],
])('a summary %j is titled "%s"', async (data, title) => {
  await open('panel_result', { award: [heroAt(3, 10101)], ...data });
  expect(read('panel_result')).toContain(title);
  await tap('panel_result/closeClick');
  expect(flown).toHaveLength(1);
});

it('a run is summed up, and nothing flies', async () => {
  const closeCb = vi.fn();
  const equip: Reward = { type: 'equip', id: 101, num: 1 };
  const award = [prop(9903, 100), prop(9903, 50), equip, { type: 'hero', ID: 1 } as any, prop(9903, 10)];
  await open('panel_result', { type: '累计奖励', award, isAni: false, closeCb });
  expect(all('panel_result/item_prop')).toHaveLength(2);
  expect(read('panel_result')).toContain('x160 金币');
  await tap('panel_result/closeClick');
  expect(flown).toEqual([]);
  expect(closeCb).toHaveBeenCalledOnce();
});
