import { beforeEach, expect, test } from 'vitest';
import { hearNotices } from '../../../tests/support/notices';
import { all, close, drag, enter, open, pass, see } from '../../../tests/support/playing';
import { silence } from '../../../tests/support/silence';
import { dataMgr } from '../../core/store/dataMgr';
import type { EndlessRecord } from '../../core/store/playerData';
import { stage } from '../../engine';
import { item_prop } from '../../items/screens/item_prop';
import { ENDLESS_ROOM_TYPES } from '../endLessMgr';
import { page_stroyHeroTroop } from './page_stroyHeroTroop';
import { panel_endlessReady } from './panel_endlessReady';
import { panel_stroyBuff } from './panel_stroyBuff';

const { BOSS } = ENDLESS_ROOM_TYPES;
/** The gate that waits at the end of the first floor */
const FIRST_BOSS = 109;
const notices = hearNotices();

beforeEach(silence);

const change = (record: Partial<EndlessRecord>) => Object.assign(dataMgr.getEndlessData()!, record);

test('a boss shows which of his one-time awards are out of reach, behind what he always gives', async () => {
  await enter({ advanced: true });
  const once = [9932, 9902];
  for (const [flags, picked] of [
    [0, []],
    [1, [9902]],
    [10, [9932]],
    [111, once],
  ] as const) {
    change({ nowLayer: 9, once: { 9: flags } });
    await open('panel_endlessReady', { type: BOSS });
    const cells = all('rewardLayout/item_prop').map((node) => node.getComponent(item_prop)!.data as any);
    expect(cells.slice(-2).map(({ propID }) => propID)).toEqual(once);
    expect(cells.filter((reward) => reward.picked).map(({ propID }) => propID)).toEqual(picked);
    await close('panel_endlessReady');
  }
});

test('the bonds of a large company end before the player who stands beside them', async () => {
  await enter({ advanced: true });
  change({ nowLayer: 9, towerSeed: 1, enemyInfo: { roomID: FIRST_BOSS, info: { hpList: [] } } });
  await open('page_stroyHeroTroop', { state: 'endless' });
  const { enemyTagRow, runHead } = see('page_stroyHeroTroop').getComponent(page_stroyHeroTroop)!;
  expect(enemyTagRow.children).toHaveLength(8);
  const end = enemyTagRow.toScreen({ x: enemyTagRow.width * (1 - enemyTagRow.anchorX), y: 0 });
  const player = runHead.head.node;
  expect(end.x).toBeLessThan(player.toScreen({ x: -player.width / 2, y: 0 }).x);
  expect(enemyTagRow.height * enemyTagRow.scaleY).toBeLessThan(enemyTagRow.parent!.height);
});

test('on a desk nobody of a boss and his company stands behind the board that tells of them', async () => {
  await enter({ advanced: true });
  change({ nowLayer: 9, towerSeed: 1, enemyInfo: { roomID: FIRST_BOSS, info: { hpList: [] } } });
  stage.resize(1920, 1080);
  await open('page_stroyHeroTroop', { state: 'endless' });
  await pass(4);
  const { enemyLayer, upperBlock } = see('page_stroyHeroTroop').getComponent(page_stroyHeroTroop)!;
  const foot = upperBlock.toScreen({ x: 0, y: -upperBlock.height * upperBlock.anchorY }).y;
  const heads = enemyLayer.children.map((enemy) => enemy.toScreen({ x: 0, y: enemy.height / 2 }).y);
  expect(heads.length).toBeGreaterThan(10);
  expect(Math.max(...heads)).toBeLessThan(foot);
});

test('on a desk the field stays where it is while a finger scrolls those who wait beside it', async () => {
  await enter({ advanced: true });
  stage.resize(1920, 1080);
  await open('page_stroyHeroTroop', { state: 'endless' });
  const { field, heroes } = see('page_stroyHeroTroop').getComponent(page_stroyHeroTroop)!;
  const { y } = field;
  await drag(heroes.node, { y: 100 });
  const way = field.y - y;
  expect(way).toBe(0);
});

test('a tablet that lies on its side shows the whole tray that tells of a room', async () => {
  await enter({ advanced: true });
  stage.resize(1024, 768);
  await open('panel_endlessReady', { type: ENDLESS_ROOM_TYPES.NORMAL });
  const { tray } = see('panel_endlessReady').getComponent(panel_endlessReady)!;
  const end = stage.toWindow(tray.toScreen({ x: tray.width / 2, y: 0 })).x;
  expect(end).toBeLessThan(1025);
});

test('a technique gives more offers at the first price before the others count', async () => {
  await enter({ advanced: true });
  const pickBuffs = [3101, 3102, 3103];
  const shown: string[] = [];
  for (let reBuffTimes = 0; reBuffTimes <= 7; reBuffTimes++) {
    change({ tech: { 3029: 2 }, reBuffTimes, pickBuffs, newBuffNum: 1 });
    await open('panel_stroyBuff', { state: 'page_endlessMap' });
    const { leftLabel, costLabel, refreshNode } = see('panel_stroyBuff').getComponent(panel_stroyBuff)!;
    shown.push(refreshNode.active ? `${leftLabel.text}: ${costLabel.text}` : 'none');
    if (reBuffTimes === 7) see('panel_stroyBuff').getComponent(panel_stroyBuff)!.refreshbuff();
    await close('panel_stroyBuff');
  }
  expect(shown).toEqual(['7: 0', '6: 0', '5: 0', '4: 20', '3: 40', '2: 80', '1: 160', 'none']);
  expect(notices).toEqual(['刷新超过上限']);
});
