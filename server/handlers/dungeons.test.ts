import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { TOWERROOMSTATE } from '../../src/core/constants';
import { toolMgr } from '../../src/core/toolMgr';
import { AskingPlayer, noon, posOf } from '../../tests/support/asking';
import { loadTables } from '../../tests/support/tables';
import { bringUpToDate } from '../player';

const [DIAMONDS, GOLD, VIGOUR] = [9902, 9903, 9904];

let me: AskingPlayer;
beforeAll(loadTables);
beforeEach(() => {
  me = new AskingPlayer();
  const places = [10101, 10102, 10103].map((id) => [{ pos: posOf(me.hero(id)), x: 1, y: 1 }]);
  me.ask('GroupsHandler.setGroupTeams', { id: 1, index: 1, heroes: places[0] });
  places.forEach((heroes, i) => me.ask('GroupsHandler.setGroupTeams', { id: 6, index: i + 1, heroes }));
});

const reportOf = ({ battleID }: any, gateID: number, result: number, more = {}) => ({
  battleReport: { battleID, gateID, report: { result, bEndSeed: 1 } },
  ...more,
});

it('climbs the world tree for vigour, and blesses daily by stars', () => {
  const start = (gateInfo: number, groupID = 6) =>
    me.ask('treeDungeonHandle.treeDungeonStartBattle', { gateInfo, groupID });
  const run = (gateInfo: number, stars: number) => {
    const opened = start(gateInfo);
    return typeof opened === 'number'
      ? opened
      : me.ask('treeDungeonHandle.treeDungeonBattle', reportOf(opened, gateInfo, stars));
  };
  expect([run(1, 3), start(0, 1)]).toEqual([502, 502]);
  expect(run(0, -1)).not.toHaveProperty('upProps');
  expect(run(0, 0).upProps).toEqual({});
  expect(run(0, 1).upProps).toEqual({ [DIAMONDS]: 350, [GOLD]: 15000, 9111: 2 });
  expect(run(0, 3).upProps).toEqual({ 9112: 2, 9113: 2 });
  expect(run(1, 0).treeDungeon).toMatchObject({ gateStars: [3, 0], totalStars: 3 });
  expect(me.count(VIGOUR)).toBe(120 - 5 * 20);
  const claim = () => me.ask('treeDungeonHandle.treeDungeonCalStarRewards');
  expect([claim().upProps, claim()]).toEqual([{ 9111: 4, 9112: 4, 9113: 4 }, 502]);
});

it('allows five challenges of the snow a day', () => {
  const challenge = (layer: number) => me.ask('snowDungeonHandler.snowChallenge', { groupID: 1, layer });
  expect(challenge(1)).toBe(502);
  const won = me.ask('snowDungeonHandler.snowBattleResult', reportOf(challenge(0), 0, 1));
  expect(won).toMatchObject({ upProps: { 9311: 1 }, snowDungeon: { nowLayer: 1, todayChallenge: 1 } });
  expect(me.ask('snowDungeonHandler.mopUpSnowGate', { layer: 0 }).upProps).toEqual({ [VIGOUR]: 100, 9311: 2 });
  for (let i = 0; i < 3; i++) challenge(1);
  expect(challenge(1)).toBe(502);
  vi.setSystemTime(noon + 86400000);
  expect(me.ask('snowDungeonHandler.snowDailyUpdate').snowDungeon.todayChallenge).toBe(0);
});

it('digs in the veins layer by layer, and for no more diamonds than a week has', () => {
  const dig = (method: string, layer?: number) => me.askAnything(`veinDungeonHandler.${method}`, { layer });
  dig('veinUpdateWeekly');
  expect(me.player.playerData.veinDungeon.week0Time).toBe(toolMgr.getMondayTime());
  expect(dig('veinGoldChallenge', 1)).toBe(502);
  for (const layer of [0, 1]) dig('veinGoldChallenge', layer);
  expect(dig('mopUpVeinGold').upProps).toEqual({ [VIGOUR]: 112, [GOLD]: 22000 });
  me.player.playerData.veinDungeon.diamonds = 12;
  for (const layer of [0, 1, 2]) dig('veinDiamondChallenge', layer);
  expect([me.count(DIAMONDS), me.player.playerData.veinDungeon.diamonds]).toEqual([312, 0]);
  expect(dig('mopUpVeinDiamond')).toBe(502);
  const vigour = me.count(VIGOUR);
  dig('veinDiamondChallenge', 3);
  expect(me.count(VIGOUR)).toBe(vigour);
  me.player.playerData.veinDungeon.diamonds = 1;
  expect(dig('mopUpVeinDiamond').upProps).toEqual({ [VIGOUR]: vigour - 2, [DIAMONDS]: 313 });
});

it('pays a stake of vigour back in runes, once the room is won', () => {
  const start = () => me.ask('runeDungeonHandle.starChallengeRuneGate', { groupID: 1, roomID: 101 });
  const end = (result: number, costVigour: number) =>
    me.ask('runeDungeonHandle.runeDungeonResult', reportOf(start(), 101, result, { costVigour }));
  expect([end(-1, 30).addRunes, me.count(VIGOUR)]).toEqual([[], 120]);
  expect(end(1, 31)).toBe(502);
  const { addRunes, upProps, runeDungeon } = end(1, 30);
  expect([addRunes.length, upProps, runeDungeon.layerPass]).toEqual([3, { [VIGOUR]: 90 }, 1]);
  expect(me.ask('runeDungeonHandle.goHigherLayer')).toBe(502);
});

it('leads through the tower: room by room, and each opens its treasures once', () => {
  const { towerInfo } = me.ask('TowerHandle.enterTower', { towerLayer: 1, groupID: 6 });
  const [{ heroes: team }] = towerInfo.towerLineUps[1].teams;
  expect(team).toEqual([{ pos: 0, x: 1, y: 1, hp: 100 }]);
  expect(me.ask('TowerHandle.enterTower', { towerLayer: 1, groupID: 6 })).toBe(502);

  const pass = (roomID: number) => me.ask('TowerHandle.passRoom', { roomID, teamID: 1 });
  const fight = (roomID: number, result: number, heroesInfo: object[]) => {
    const opened = me.ask('TowerHandle.enterBattle', { roomID, teamID: 1 });
    const more = { heroesInfo, enemyInfo: result > 0 ? null : { wave: 1, hpList: [30] } };
    return me.ask('TowerHandle.reportTowerBattle', reportOf(opened, roomID, result, more));
  };
  const win = (roomID: number) => {
    fight(roomID, 1, team);
    pass(roomID);
  };
  expect([pass(101), pass(100)]).toEqual([502, expect.anything()]);
  expect([pass(101), pass(103)]).toEqual([502, 502]);
  win(101);

  const talk = (talkID: number) => me.ask('TowerHandle.towerChooseTalkResult', { talkID, chooseIndex: 0 });
  const stand = (...heroesInfo: object[]) => me.ask('TowerHandle.updateTowerLineUp', { teamID: 1, heroesInfo });
  const feel = (hp: number) => stand({ ...team[0], hp }).towerLineUps[1].teams[0].heroes[0].hp;
  for (const wrong of [[], [{ ...team[0], x: 15 }], [{ ...team[0], hp: '50' }], [team[0], team[0]]])
    expect(stand(...wrong)).toBe(502);
  expect([pass(103), talk(2), feel(10)]).toEqual([502, 502, 10]);
  expect([talk(1), talk(1), pass(103)]).toEqual([{}, { wasHeard: true }, expect.anything()]);
  expect([feel(90), feel(90)]).toEqual([45, 45]);

  expect(fight(104, -1, [{ ...team[0], hp: 40 }]).roomRecord).toEqual({ 104: { wave: 1, hpList: [30] } });
  expect(fight(104, 1, [{ ...team[0], hp: 20 }]).roomRecord).toEqual({});
  expect(pass(104)).toMatchObject({ teamInfo: { heroes: [{ hp: 20 }] }, report: { upProps: { 9121: 1 } } });
  expect(pass(104).report!.upProps).toEqual({});
  expect(me.player.playerData.tower.towerLineUps[1].buffs).toMatchObject({ B1008: 1, B1011: 1 });

  const flee = (roomID: unknown, hpList: unknown) =>
    me.ask('TowerHandle.quitBattle', { roomID, teamID: 1, heroesInfo: team, enemyInfo: { wave: 1, hpList } });
  me.ask('TowerHandle.enterBattle', { roomID: 106, teamID: 1 });
  expect([flee('anything', [9]), flee(106, 'anything')]).toEqual([502, 502]);
  expect(flee(106, [9]).roomRecord).toEqual({ 106: { wave: 1, hpList: [9] } });

  const go = () => me.ask('TowerHandle.enterNextLayer', { layer: 1, roomID: 107 });
  expect([pass(107), go()]).toEqual([502, 502]);
  win(106);
  expect([pass(107).report!.upProps, pass(107).report!.upProps]).toEqual([{ 9916: 1 }, {}]);
  expect(go()).toMatchObject({ layerID: 2, towerLayers: { 2: expect.any(Array) } });
});

it('gives what a talk of the tower brings only once, also where there are two', () => {
  const { tower } = me.player.playerData;
  me.ask('TowerHandle.enterTower', { towerLayer: 1, groupID: 6 });
  Object.assign(tower, { nowLayer: 6, layers: { 6: Array(12).fill(TOWERROOMSTATE.todayPass) } });
  for (const talkID of [6, 7, 6, 7]) me.ask('TowerHandle.towerChooseTalkResult', { talkID, chooseIndex: 0 });
  expect(tower.towerLineUps[1].buffs).toEqual({ B1009: 1, B1011: 1 });
});

it('knows the layers that players passed while the tower was built otherwise, and opens no battle of then', () => {
  const { PropsBag, tower } = me.player.playerData;
  Object.assign(tower.layers, { 1: [2, 2, 3], 2: [2, 2, 1], 3: 2 });
  tower.battleRoom = '107|1';
  bringUpToDate(me.player);
  expect([PropsBag[9916], tower.battleRoom]).toEqual([2, null]);
  tower.layers[2] = [2, 2, 2];
  tower.battleRoom = '106|1';
  bringUpToDate(me.player);
  expect([PropsBag[9916], tower.battleRoom]).toEqual([2, '106|1']);
});
