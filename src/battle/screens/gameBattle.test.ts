import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { battleInfo, hero as sketch } from '../../../tests/support/battle';
import { all, enter as enterGame, pass, read, tap, until } from '../../../tests/support/playing';
import { cfgMgr } from '../../core/cfgMgr';
import { zipTool } from '../../core/gateData';
import { localStorageMgr } from '../../core/localStorageMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { gameScene } from '../../shell/gameScene';
import { fight } from '../fight';
import { BATTLESTATES, BATTLETYPE } from '../vocabulary';
import type { gameBattle } from './gameBattle';

const GATE = 2;
const info = () =>
  battleInfo(
    { battleType: BATTLETYPE.GATE_BATTLE, battleID: 31, gateID: `5010|${GATE}` },
    ['10101', '10112', '10103', '10743'].map((id) => sketch(id)),
  );
const host = (): gameBattle => gameScene.getGameBattle();

beforeAll(async () => {
  for (const level of ['log', 'debug', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  await enterGame();
});

beforeEach(() => {
  gameScene.recoverGame();
  const { selfTeam } = info();
  vi.spyOn(dataMgr, 'getLineUp').mockReturnValue(selfTeam.teams[0]);
  vi.spyOn(dataMgr, 'getOriHeroBag').mockReturnValue(selfTeam.teamHeroBag);
});
afterEach(() => vi.restoreAllMocks());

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

it('a damaged choice of speed counts as none', async () => {
  localStorageMgr.setItem('battleSpeedIndex', '-1.5');
  enter();
  expect(host().getBattleMgrObj()!.getSpeed()).toBe(1);
});
