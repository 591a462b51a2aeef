import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { battleInfo, hero as sketch } from '../../../tests/support/battle';
import { all, delay, enter as enterGame, pass, read, see, tap, until } from '../../../tests/support/playing';
import { silence } from '../../../tests/support/silence';
import { fight } from '../../battle/fight';
import { BATTLESTATES, BATTLETYPE } from '../../battle/vocabulary';
import { cfgMgr } from '../../core/cfgMgr';
import { zipTool } from '../../core/gateData';
import { localStorageMgr } from '../../core/localStorageMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { pictures, platform, prefabs, Sprite, stage, touches } from '../../engine';
import { gameScene } from '../../shell/gameScene';
import type { gameBattle } from './gameBattle';
import { item_result } from './item_result';

const GATE = 2;
const info = () =>
  battleInfo(
    { battleType: BATTLETYPE.GATE_BATTLE, battleID: 31, gateID: `5010|${GATE}` },
    ['10101', '10112', '10103', '10743'].map((id) => sketch(id)),
  );
const host = (): gameBattle => gameScene.getGameBattle();

beforeAll(async () => {
  silence();
  await enterGame();
});

beforeEach(silence);
beforeEach(() => {
  gameScene.recoverGame();
  const { selfTeam } = info();
  vi.spyOn(dataMgr, 'getLineUp').mockReturnValue(selfTeam.teams[0]);
  vi.spyOn(dataMgr, 'getOriHeroBag').mockReturnValue(selfTeam.teamHeroBag);
});

function enter(gateConfig = zipTool.fixGateData(cfgMgr.getData('Gates5010')![GATE]!.Enemies)): void {
  gameScene.intoBattle({ battleType: BATTLETYPE.GATE_BATTLE, mapID: 5010, gateNum: GATE, gateConfig, randomSeed: 31 });
}

it('a gate is fought on the screen through all its waves, and ends as its replay does', async () => {
  const opened = vi.spyOn(gameScene, 'openPage').mockImplementation(() => {});
  enter();
  await pass(1.2);
  expect(read('battleFace')).toContain('第3关');
  await until(() => host().getBattleMgrObj()!.isWorkIngState());
  host().setSpeed(64 as never);
  await until(() => opened.mock.calls.length > 0);
  const battle = host().getBattleMgrObj()!;
  const replay = fight(info())!;
  expect([battle.getIsWin(), battle.getBattleSeed()]).toEqual([replay.isWin, replay.bEndSeed]);
  expect(opened).toHaveBeenCalledWith('page_battleResult', { battleMgrObj: battle, mapID: 5010, gateNum: GATE });
});

it('a battle is seen when its land has come', () => {
  const hold = vi.spyOn(platform, 'hold');
  const unpack = vi.spyOn(platform.assets, 'unpack');
  enter();
  const { frame } = host().floorBoard.getComponent(Sprite)!;
  expect(unpack).toHaveBeenCalledWith(pictures.find(frame!)!.atlas);
  expect(hold).toHaveBeenCalledOnce();
});

it('a battle goes on while the player is asked whether he gives up, and its end takes the question away', async () => {
  enter();
  await until(() => host().getBattleMgrObj()!.isWorkIngState());
  host().askToGiveUp();
  await until(() => all('panel_tip').length > 0);
  const opened = vi.spyOn(gameScene, 'openPage').mockImplementation(() => {});
  host().setSpeed(64 as never);
  await until(() => opened.mock.calls.length > 0);
  expect([opened.mock.calls[0]![0], all('panel_tip').length]).toEqual(['page_battleResult', 0]);
});

it('the result waits for a question that still loads, and takes its place', async () => {
  enter();
  await until(() => host().getBattleMgrObj()!.isWorkIngState());
  const arrive = await delay('panel_tip');
  host().askToGiveUp();
  const end = vi.spyOn(host(), 'showResult');
  host().setSpeed(64 as never);
  await until(() => end.mock.calls.length > 0);
  arrive();
  await until(() => all('page_battleResult').length > 0);
  expect(all('panel_tip')).toEqual([]);
});

it('a finger that rises from the button for giving up when the result has come asks nothing any more', async () => {
  enter();
  await until(() => host().getBattleMgrObj()!.isWorkIngState());
  const button = see('battleFace/giveUp');
  const { x, y } = stage.toWindow(button.toScreen(button.middle));
  touches.start(0, x, y);
  host().setSpeed(64 as never);
  await until(() => all('page_battleResult').length > 0);
  touches.end(0, x, y);
  await until(() => gameScene.clickEnable);
  expect(gameScene.getNowPanel()).toBeUndefined();
});

it('a battle paused by hand stays so when a dialog closes', async () => {
  enter();
  await pass(4);
  await tap('battleFace/switchGamePause');
  host().pauseGame();
  host().resumeGame();
  expect(host().getBattleMgrObj()!.battleMgrState).toBe(BATTLESTATES.PAUSE);
  await tap('battleFace/switchGamePause');
  expect(host().getBattleMgrObj()!.battleMgrState).toBe(BATTLESTATES.WORKING);
});

it('a battle whose hero is looked at before the first blow waits with it', async () => {
  enter();
  await pass(2);
  const battle = host().getBattleMgrObj()!;
  expect(battle.battleMgrState).toBe(BATTLESTATES.STOP);
  host().pauseGame();
  await pass(3);
  expect([battle.battleMgrState, battle.getTotleCalTimes()]).toEqual([BATTLESTATES.PAUSE, 0]);
  host().resumeGame();
  expect(battle.battleMgrState).toBe(BATTLESTATES.WORKING);
});

it('the result is loaded while the battle is fought, as often as it takes', async () => {
  const load = vi.spyOn(prefabs, 'load').mockRejectedValueOnce(new Error('The line is lost'));
  enter();
  await pass(6);
  expect(load.mock.calls).toEqual([['page_battleResult'], ['page_battleResult']]);
});

it('what waits for a battle that was left never comes to the next one', async () => {
  enter();
  await pass(2);
  enter();
  await pass(2);
  expect(host().getBattleMgrObj()!.getTotleCalTimes()).toBe(0);
  await pass(1.5);
  expect(host().getBattleMgrObj()!.getTotleCalTimes()).toBeGreaterThan(0);
});

it('leads out again where the enemies are missing', async () => {
  enter(null as never);
  await pass();
  expect([host().getBattleMgrObj(), all('battleFace').length]).toEqual([null, 0]);
});

it('in a wide window the buttons stand beside the field, where they work as well', async () => {
  stage.resize(1920, 1080);
  enter();
  await pass(4);
  const pause = see('battleFace/switchGamePause');
  expect(pause.worldPosition.x).toBeGreaterThan(375);
  await tap(pause);
  expect(host().getBattleMgrObj()!.battleMgrState).toBe(BATTLESTATES.PAUSE);
  stage.resize(750, 1334);
  await pass();
  expect(pause.worldPosition.x).toBeLessThan(375);
});

it('a damaged choice of speed counts as none', async () => {
  localStorageMgr.setItem('battleSpeedIndex', '-1.5');
  enter();
  expect(host().getBattleMgrObj()!.getSpeed()).toBe(1);
});

it('the statistics pause the battle, rank its heroes, and let it go on', async () => {
  enter();
  await pass(10);
  const battle = host().getBattleMgrObj()!;
  await tap('battleFace/showStatistice');
  await until(() => all('item_result').length > 0 && gameScene.clickEnable);
  await pass(0.3);
  expect(battle.battleMgrState).toBe(BATTLESTATES.PAUSE);
  const column = (index: number) =>
    all('item_result').map((row) => Number(row.getComponent(item_result)!.labels[index]!.text));
  for (const [name, index] of Object.entries({ hurt: 2, cure: 1, damage: 0 })) {
    await tap(`panel_comcatDataStatistics/${name}`);
    expect(column(index)).toEqual(column(index).toSorted((a, b) => b - a));
  }
  expect(all('item_result')).toHaveLength(4);
  const most = Math.max(
    ...all('item_result').flatMap((row) => row.getComponent(item_result)!.bars.map(({ width }) => width)),
  );
  expect(Math.round(most)).toBe(158);
  await tap('panel_comcatDataStatistics/gate');
  expect(all('item_result')).toHaveLength(battle.getOtherTeam(battle.teamsArray[0]!)!.getTeamHeroes().length);
  await tap('panel_comcatDataStatistics/close');
  expect(battle.battleMgrState).toBe(BATTLESTATES.WORKING);
});
