import { beforeEach, expect, it, vi } from 'vitest';
import { hearNotices } from '../../../tests/support/notices';
import { all, delay, enter, open, pass, read, tap, until } from '../../../tests/support/playing';
import { done } from '../../../tests/support/server';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { watch } from '../../../tests/support/watching';
import { arenaMgr } from '../../arena/arenaMgr';
import type { BattleEntry } from '../../battle/host';
import { treeMgr } from '../../castle/treeMgr';
import { veinMgr } from '../../castle/veinMgr';
import { BATTLETYPE } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { Constant, MAP_GATE_STATES } from '../../core/constants';
import { zipTool } from '../../core/gateData';
import { dataMgr } from '../../core/store/dataMgr';
import { item_prop } from '../../items/screens/item_prop';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { page_battleResult } from './page_battleResult';

const MAP = 5010;
const { CHALLENGE, STAR_3 } = MAP_GATE_STATES;
let player: Served;
const said = hearNotices();

beforeEach(silence);
beforeEach(async () => {
  player = await enter({
    advanced: true,
    change({ playerData }) {
      playerData.mapRecords = { [MAP]: playerData.mapRecords[MAP]!.map((_, i) => (i ? 0 : CHALLENGE)) };
    },
  });
});

/** Fights a gate with a team of so many, and comes to its result. */
async function fightGate(gateNum: number, heroes = 9): Promise<void> {
  const { battleID: randomSeed } = await done((...answer) => serverMgr.startChallengeGate(1, MAP, gateNum, ...answer));
  const gateConfig = zipTool.fixGateData(cfgMgr.getData(`Gates${MAP}`)![gateNum]!.Enemies);
  dataMgr.getLineUp(BATTLETYPE.GATE_BATTLE, 1, 1)!.heroes.splice(heroes);
  await finish({ battleType: BATTLETYPE.GATE_BATTLE, randomSeed, mapID: MAP, gateNum, gateConfig });
}

async function finish(entry: BattleEntry): Promise<void> {
  await open('page_battleResult', { ...entry, battleMgrObj: watch(entry) });
}

const rewards = () => all('page_battleResult/item_prop').map((cell) => cell.getComponent(item_prop)!);
const shows = (name: string) => all(`page_battleResult/${name}`).length > 0;

it('won gates show just what comes into the bag, open the next, and come out the same when they are fought again', async () => {
  for (const gate of [0, 1, 2]) {
    const before = { ...player.player.playerData.PropsBag };
    await fightGate(gate);
    await until(() => player.replayed.length > gate);
    await pass(1);
    const shown = Object.fromEntries(rewards().map((cell) => [cell.getPropID(), cell.getNum()]));
    const gained = Object.entries(player.player.playerData.PropsBag).map(([id, count]) => [
      id,
      count - (before[id] ?? 0),
    ]);
    expect(shown).toEqual(
      Object.fromEntries(gained.filter(([id, count]) => count && !(id! in Constant.NoShowAwardProp))),
    );
    expect(dataMgr.getMapeRecordByID(MAP)).toEqual(player.player.playerData.mapRecords[MAP]);
    await tap('page_battleResult');
    await until(() => all('page_mapGate').length > 0 && gameScene.clickEnable);
  }
  expect(player.replayed).toEqual([true, true, true]);
  expect(dataMgr.getMapeRecordByID(MAP)[3]).toBe(CHALLENGE);
  expect(said).toEqual([]);
});

it('a tap between the rewards leads on, too', async () => {
  await fightGate(0);
  await pass(1);
  const page = all('page_battleResult')[0]!.getComponent(page_battleResult)!;
  page.showAwards({ upProps: [9902, 9903].map((propID) => ({ propID, type: 'prop', num: 1 })) });
  await pass(1);
  await tap('page_battleResult/awardRow');
  await until(() => all('page_mapGate').length > 0 && gameScene.clickEnable);
});

it('a player in a hurry finds his way when the statistics still load', async () => {
  await fightGate(0);
  await pass(1);
  const arrive = await delay('panel_comcatDataStatistics');
  await tap('page_battleResult/showStatistice');
  await expect(tap('page_battleResult')).rejects.toThrow('covered');
  arrive();
  await until(() => all('panel_comcatDataStatistics').length > 0 && gameScene.clickEnable);
  await pass(0.5);
  await tap('panel_comcatDataStatistics/close');
  await tap('page_battleResult');
  await until(() => all('page_mapGate').length > 0);
});

it('the last gate of a map opens the way to the next', async () => {
  const last = cfgMgr.getData('Maps')[5020]!.OpenCondition![MAP]! - 1;
  dataMgr.getMapeRecordByID(MAP)[last] = player.player.playerData.mapRecords[MAP]![last] = CHALLENGE;
  await fightGate(last);
  await pass(0.5);
  expect(player.player.playerData.mapRecords[5020]![0]).toBe(CHALLENGE);
  expect(dataMgr.getMapeRecordByID(5020)[0]).toBe(CHALLENGE);
});

it('a gate that was done as well before gives nothing; a lost one advises', async () => {
  dataMgr.getMapeRecordByID(MAP)[0] = player.player.playerData.mapRecords[MAP]![0] = STAR_3;
  await fightGate(0);
  await pass(1);
  expect([read('noReward'), rewards(), shows('advice')]).toEqual(['最高星级没变化,无奖励', [], false]);
  await tap('page_battleResult');
  await until(() => all('page_mapGate').length > 0 && gameScene.clickEnable);
  await fightGate(0, 0);
  await pass(1);
  expect(read('page_battleResult')).toContain('作战失败');
  expect([shows('advice'), shows('awards')]).toEqual([true, false]);
  await until(() => player.replayed.length === 2);
});

it('rewards that are late are told of once, and show when they come', async () => {
  const arrive = player.hold('mapGatesHandler.reportGateBattle');
  await fightGate(0);
  expect([shows('connecting'), rewards()]).toEqual([true, []]);
  await pass(6);
  expect(said).toEqual(['网络连接断开']);
  arrive();
  await pass(1);
  expect([shows('connecting'), rewards().length > 0, said.length]).toEqual([false, true, 1]);
});

it('a report that is refused says so', async () => {
  player.refuse('mapGatesHandler.reportGateBattle', 1201);
  await fightGate(0);
  expect([said, shows('connecting')]).toEqual([['网络连接断开'], false]);
});

it('three teams climb the world tree, each on from where the last has ended', async () => {
  for (const { treeDungeon } of [player.player.playerData, dataMgr.playerData]) treeDungeon.gateStars = [];
  treeMgr.resetBatleTeamIndex();
  treeMgr.resetBattleTime();
  const next = vi.spyOn(gameScene, 'intoBattle').mockImplementation(() => gameScene.releaseAllPages());
  const group = 6;
  dataMgr.setEditTeamsNum(BATTLETYPE.TREE_BATTLE, group);
  const { battleID } = await done((...answer) => serverMgr.treeDungeonStartBattle(0, group, ...answer));
  treeMgr.setBattleRandomSeed(battleID);
  let entry: BattleEntry = { battleType: BATTLETYPE.TREE_BATTLE, randomSeed: battleID };
  for (const _ of [1, 2]) {
    await finish(entry);
    await tap('page_battleResult');
    expect(shows('nextTreeBattle')).toBe(true);
    await tap('nextTreeBattle');
    entry = next.mock.lastCall![0];
  }
  await finish(entry);
  await pass(1);
  expect([shows('nextTreeBattle'), rewards().length > 0]).toEqual([false, true]);
  expect(dataMgr.getTreeData().gateStars[0]).toBeGreaterThan(0);
  await until(() => player.replayed.length === 1);
  expect(player.replayed).toEqual([true]);
});

it('a vein run goes on with whoever stands, until nobody does or the last layer is won', async () => {
  let [team, layer] = [0, 0];
  const slots = dataMgr.getLineUp(BATTLETYPE.GATE_BATTLE, 1, 1)!.heroes;
  const teams = [1, 2, 3].map((index) => ({ index, heroes: index === 2 ? [] : structuredClone(slots) }));
  vi.spyOn(veinMgr, 'getTeam').mockReturnValue({ order: [1, 2, 3], teams });
  vi.spyOn(veinMgr, 'getLayerPassId').mockReturnValue(Object.keys(cfgMgr.getData('Vein'))[0]!);
  vi.spyOn(veinMgr, 'getBatleTeamIndex').mockImplementation(() => team);
  vi.spyOn(veinMgr, 'addBatleTeamIndex').mockImplementation(() => void team++);
  vi.spyOn(veinMgr, 'getChallengeLayer').mockImplementation(() => layer);
  vi.spyOn(veinMgr, 'judgeAlive').mockReturnValue(true);
  const claims: (() => void)[] = [];
  vi.spyOn(veinMgr, 'veinReportResult').mockImplementation((success) => void claims.push(() => success({})));
  const next = vi.spyOn(gameScene, 'intoBattle').mockImplementation(() => gameScene.releaseAllPages());
  const entry = { battleType: BATTLETYPE.VEIN_BATTLE, randomSeed: 7 };

  await finish(entry);
  await tap('page_battleResult');
  expect(next).not.toHaveBeenCalled();
  claims[0]!();
  await tap('page_battleResult');
  expect([next.mock.calls.length, team, dataMgr.getOrderNum()]).toEqual([1, 0, 1]);

  await finish(entry);
  claims[1]!();
  for (const slot of teams[0]!.heroes) slot.hp = 0;
  await tap('page_battleResult');
  expect([next.mock.calls.length, team, dataMgr.getOrderNum()]).toEqual([2, 2, 3]);

  await finish(entry);
  claims[2]!();
  layer = 10;
  await tap('page_battleResult');
  expect([next.mock.calls.length, gameScene.gameUIMap.active]).toEqual([2, true]);
});

it('who rises in the arena sees it before he can go', async () => {
  const teams = structuredClone(dataMgr.groups[1]!);
  vi.spyOn(arenaMgr, 'getSelfTeam').mockReturnValue(teams);
  vi.spyOn(arenaMgr, 'getChangeData').mockReturnValue({ num: 24, changeLevel: 1 });
  const forget = vi.spyOn(arenaMgr, 'initScoreChange');
  const reply = { arenaBattleRecord: { winer: dataMgr.getPlayerID(), attacker: { point: 24 } } };
  const asked = vi.spyOn(serverMgr, 'reportArenaFight').mockReturnValue();
  await finish({ battleType: BATTLETYPE.PLAYERS_BATTLE, randomSeed: 7 });
  await pass(3);
  // Whoever has come into the scene stands still when the answer comes.
  const fighters = () => all('ResultScene/item_fighter').map(({ opacity, worldPosition: { x, y } }) => [opacity, x, y]);
  const before = fighters();
  expect(all('ArenaSheet/sheet')[0]!.opacity).toBe(0);
  dataMgr.getArenaInfo().nowDuan = 6;
  asked.mock.lastCall![1]!(reply as any);
  await pass(0.1);
  expect(fighters()).toEqual(before);
  expect(read('ArenaSheet')).toContain(
    `你已升入 ${cfgMgr.getData('ArenaSetting').arenaDuanName.Settings[6]} 段位 获取积分 +24`,
  );
  expect(forget).toHaveBeenCalledOnce();
  await tap('page_battleResult');
  expect(all('page_battleResult')).toHaveLength(1);
  await pass(3);
  expect(all('ArenaSheet/sheet')[0]!.opacity).toBe(255);
  await tap('page_battleResult');
  expect(all('page_battleResult')).toHaveLength(0);
});
