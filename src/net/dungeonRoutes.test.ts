import { expect, test, vi } from 'vitest';
import {
  catchRequests,
  changes,
  checkRoute,
  counts,
  gold,
  group,
  hero,
  type RouteCase,
  rune,
  SILENCE,
  sent,
  slots,
} from '../../tests/support/routes';
import { serverMgr } from './serverMgr';

catchRequests();

const report = { gateID: '10107', result: 1 };
const untold = {};

test.each<RouteCase>([
  [
    'askOpenMap',
    [102],
    'mapGatesHandler.openAMap',
    { mapID: 102 },
    { upMaps: { 102: [1] } },
    { 'mapRecords.102': [1] },
  ],
  [
    'startChallengeGate',
    [1, 101, 3],
    'mapGatesHandler.startChallengeGate',
    { groupID: 1, mapID: 101, gateID: 3 },
    { battleID: 7 },
    untold,
  ],
  [
    'reportGateBattle',
    [report],
    'mapGatesHandler.reportGateBattle',
    { battleReport: report },
    { report: { upProps: { ...counts, 9911: 130 }, upHeroes: [hero], addRunes: [rune(0)], upMaps: { 102: [1] } } },
    {
      'notices.0': { type: 'troop', open: false, teamNum: 1, old: 40, new: 100 },
      'PropsBag.9911': 130,
      ...gold,
      'heroes.0': hero,
      'runes.0': rune(0),
      'mapRecords.102': [1],
    },
    {
      upProps: [...changes, { propID: '9911', type: 'prop', num: 90 }],
      upHeroes: [hero],
      addRunes: [rune(0)],
      upMaps: { 102: [1] },
    },
  ],
  [
    'enterTower',
    [2, 6],
    'TowerHandle.enterTower',
    { towerLayer: 2, groupID: 6 },
    { towerInfo: { layers: { 2: [0] }, nowLayer: 2 } },
    { 'tower.layers': { 2: [0] }, 'tower.nowLayer': 2, 'towerData.layers': { 2: [0] }, 'towerData.nowLayer': 2 },
    SILENCE,
  ],
  ['enterBattle', ['10107', 1], 'TowerHandle.enterBattle', { roomID: '10107', teamID: 1 }, { battleID: 7 }, untold],
  [
    'reportTowerBattle',
    [report, slots, null],
    'TowerHandle.reportTowerBattle',
    { battleReport: report, heroesInfo: slots, enemyInfo: null },
    { roomRecord: { 10108: { wave: 1, hpList: [50] } } },
    {
      'tower.battleRoom': null,
      'towerData.battleRoom': null,
      'towerData.roomRecord': { 10108: { wave: 1, hpList: [50] } },
    },
    SILENCE,
  ],
  [
    'reportTowerBattle',
    [{ gateID: 10108 }, slots, { wave: 1, hpList: [50] }],
    'TowerHandle.reportTowerBattle',
    { battleReport: { gateID: 10108 }, heroesInfo: slots, enemyInfo: { wave: 1, hpList: [50] } },
    {},
    untold,
    SILENCE,
  ],
  [
    'passRoom',
    ['10107', 1],
    'TowerHandle.passRoom',
    { roomID: '10107', teamID: 1 },
    { teamID: 1, teamInfo: { index: 1, heroes: slots }, layersInfo: { 2: [1] }, report: { upProps: counts } },
    {
      ...gold,
      'tower.layers': expect.objectContaining({ 2: [1] }),
      'towerData.layers': expect.objectContaining({ 2: [1] }),
      'tower.towerLineUps': expect.anything(),
      'towerData.towerLineUps': expect.anything(),
    },
    { upProps: changes },
  ],
  [
    'towerChooseTalkResult',
    [5, 1, 2],
    'TowerHandle.towerChooseTalkResult',
    { talkID: 5, chooseIndex: 1, teamID: 2 },
    { x: 1 },
    untold,
  ],
  [
    'updateTowerLineUp',
    [1, slots],
    'TowerHandle.updateTowerLineUp',
    { teamID: 1, heroesInfo: slots },
    { towerLineUps: { 1: group } },
    { 'tower.towerLineUps': { 1: group }, 'towerData.towerLineUps': { 1: group } },
  ],
  [
    'enterNextLayer',
    [1, '10112'],
    'TowerHandle.enterNextLayer',
    { layer: 1, roomID: '10112' },
    { layerID: 2, towerLayers: { 2: [0] } },
    { 'tower.layers': { 2: [0] }, 'tower.nowLayer': 2, 'towerData.layers': { 2: [0] }, 'towerData.nowLayer': 2 },
    SILENCE,
  ],
  [
    'quitBattle',
    ['R1', 2, '10107', 1, slots, { wave: 0, hpList: [9] }],
    'TowerHandle.quitBattle',
    { buffID: 'R1', buffLayer: 2, roomID: '10107', teamID: 1, heroesInfo: slots, enemyInfo: { wave: 0, hpList: [9] } },
    { roomRecord: { 10107: 1 }, towerLineUps: { 1: group } },
    {
      'tower.battleRoom': null,
      'towerData.battleRoom': null,
      'towerData.roomRecord': { 10107: 1 },
      'tower.towerLineUps': { 1: group },
      'towerData.towerLineUps': { 1: group },
    },
  ],
])('Gates and the tower: %s%j', checkRoute);

test('A gate battle without a result succeeds with nothing', () => {
  const success = vi.fn();
  const failure = vi.fn();
  serverMgr.reportGateBattle(report as any, success, failure);
  sent.fail?.({ code: 2000 });
  expect(success.mock.calls).toEqual([[null]]);
  sent.fail?.();
  expect(failure.mock.calls).toEqual([[undefined]]);
});

const snow = { today0Time: 1, nowLayer: 3, todayChallenge: 2 };
const snowStored = { 'snowDungeon.today0Time': 1, 'snowDungeon.nowLayer': 3, 'snowDungeon.todayChallenge': 2 };
const vein = { week0Time: 1, goldLayer: 2, diamondLayer: 3, diamonds: 4 };
const veinStored = {
  'veinDungeon.week0Time': 1,
  'veinDungeon.goldLayer': 2,
  'veinDungeon.diamondLayer': 3,
  'veinDungeon.diamonds': 4,
};
const tree = { gateStars: [3], totalStars: 3, lastGainTime: 9 };
const treeStored = { 'treeDungeon.gateStars': [3], 'treeDungeon.totalStars': 3, 'treeDungeon.lastGainTime': 9 };
const cave = { nowLayer: 2, layerPass: 1 };
const caveStored = { 'runeDungeon.nowLayer': 2, 'runeDungeon.layerPass': 1 };

/** Routes that bring a dungeon's record and props, of which the caller is told the changes. */
const withChanges = (
  method: RouteCase[0],
  args: unknown[],
  route: string,
  request: object,
  record: object,
  stored: object,
): RouteCase => [
  method,
  args,
  route,
  request,
  { ...record, upProps: counts },
  { ...stored, ...gold },
  { ...record, upProps: changes },
];

test.each<RouteCase>([
  ['goHigherLayer', [], 'runeDungeonHandle.goHigherLayer', {}, { runeDungeon: cave }, caveStored],
  [
    'starChallengeRuneGate',
    [1, 4],
    'runeDungeonHandle.starChallengeRuneGate',
    { groupID: 1, roomID: 4 },
    { battleID: 7 },
    {},
  ],
  withChanges(
    'runeDungeonResult',
    [report, 12],
    'runeDungeonHandle.runeDungeonResult',
    { battleReport: report, costVigour: 12 },
    { runeDungeon: cave, addRunes: [rune(0)] },
    { ...caveStored, 'runes.0': rune(0) },
  ),
  [
    'refreshRuneRoomSeed',
    [],
    'runeDungeonHandle.refreshRuneRoomSeed',
    {},
    { runeDungeon: cave, upProps: counts },
    { ...caveStored, ...gold },
  ],
  [
    'treeDungeonStartBattle',
    [2, 6],
    'treeDungeonHandle.treeDungeonStartBattle',
    { gateInfo: 2, groupID: 6 },
    { battleID: 7, upProps: counts },
    gold,
  ],
  [
    'treeDungeonBattle',
    [report],
    'treeDungeonHandle.treeDungeonBattle',
    { battleReport: report },
    { treeDungeon: tree },
    treeStored,
  ],
  withChanges(
    'treeDungeonCalStarRewards',
    [],
    'treeDungeonHandle.treeDungeonCalStarRewards',
    {},
    { treeDungeon: tree },
    treeStored,
  ),
  [
    'snowDailyUpdate',
    [],
    'snowDungeonHandler.snowDailyUpdate',
    {},
    { snowDungeon: snow, upProps: counts },
    { ...snowStored, ...gold },
  ],
  withChanges(
    'snowChallenge',
    [1, 3],
    'snowDungeonHandler.snowChallenge',
    { groupID: 1, layer: 3 },
    { battleID: 7, snowDungeon: snow },
    snowStored,
  ),
  withChanges(
    'snowBattleResult',
    [report],
    'snowDungeonHandler.snowBattleResult',
    { battleReport: report },
    { snowDungeon: snow },
    snowStored,
  ),
  withChanges(
    'mopUpSnowGate',
    [3],
    'snowDungeonHandler.mopUpSnowGate',
    { layer: 3 },
    { snowDungeon: snow },
    snowStored,
  ),
  ['veinUpdateWeekly', [], 'veinDungeonHandler.veinUpdateWeekly', {}, { veinDungeon: vein }, veinStored],
  ...(['veinGoldChallenge', 'veinDiamondChallenge'] as const).map((name) =>
    withChanges(
      name,
      [2],
      `veinDungeonHandler.${name}`,
      { layer: 2, battleResult: 'p1' },
      { veinDungeon: vein },
      veinStored,
    ),
  ),
  ...(['mopUpVeinGold', 'mopUpVeinDiamond'] as const).map((name) =>
    withChanges(name, [], `veinDungeonHandler.${name}`, {}, { veinDungeon: vein }, veinStored),
  ),
])('Side dungeons: %s%j', checkRoute);
