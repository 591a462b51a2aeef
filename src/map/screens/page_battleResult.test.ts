import { beforeEach, expect, it, vi } from 'vitest';
import { all, enter, open, pass, read, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { watch } from '../../../tests/support/watching';
import { BATTLETYPE } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { MAP_GATE_STATES } from '../../core/constants';
import { zipTool } from '../../core/gateData';
import { dataMgr } from '../../core/store/dataMgr';
import { item_prop } from '../../items/screens/item_prop';
import type { OpenedBattle } from '../../net/routes/records';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';

const MAP = 5010;
let player: Served;

beforeEach(silence);
beforeEach(async () => {
  player = await enter({
    advanced: true,
    change({ playerData }) {
      playerData.mapRecords = { [MAP]: playerData.mapRecords[MAP]!.map((_, i) => (i ? 0 : MAP_GATE_STATES.CHALLENGE)) };
    },
  });
  gameScene.getGameBattle = () => ({ recoverGame() {} }) as any;
});

async function fightGate(gateNum: number) {
  const { battleID } = await new Promise<OpenedBattle>((done, failed) =>
    serverMgr.startChallengeGate(1, MAP, gateNum, done, failed),
  );
  const gateConfig = zipTool.fixGateData(cfgMgr.getData(`Gates${MAP}`)![gateNum]!.Enemies);
  const battleMgrObj = watch({
    battleType: BATTLETYPE.GATE_BATTLE,
    randomSeed: battleID,
    mapID: MAP,
    gateNum,
    gateConfig,
  });
  return { battleMgrObj, mapID: MAP, gateNum };
}

it('a won gate pays what its stars are worth, opens the next, and comes out the same when it is fought again', async () => {
  for (const gate of [0, 1, 2]) {
    const ended = await fightGate(gate);
    const before = { ...player.player.playerData.PropsBag };
    await open('page_battleResult', ended);
    await until(() => player.replayed.length > gate, 3);
    await pass(1);
    console.info(read('page_battleResult'));
    const shown = all('page_battleResult/item_prop').map((cell) => cell.getComponent(item_prop)!);
    for (const cell of shown)
      expect(cell.getNum()).toBe(player.count(cell.getPropID()!) - (before[cell.getPropID()!] ?? 0));
    expect(shown.length).toBeGreaterThan(0);
    expect(dataMgr.getMapeRecordByID(MAP)).toEqual(player.player.playerData.mapRecords[MAP]);
    await tap('page_battleResult');
    await pass(0.5);
  }
  expect(player.replayed).toEqual([true, true, true]);
});
