/** What developers read on the console when they start the game with its test switch, and players never do. */
import { expect, it, vi } from 'vitest';
import { BATTLETYPE } from '../src/battle/vocabulary';
import { cfgMgr } from '../src/core/cfgMgr';
import { zipTool } from '../src/core/gateData';
import { serverMgr } from '../src/net/serverMgr';
import { gameScene } from '../src/shell/gameScene';
import { enter, pass, until } from './support/playing';
import { silence } from './support/silence';

/** Starts the main scene and a battle against somebody without a level, and gives all that the console hears. */
async function playAs(isTest: boolean): Promise<string> {
  vi.restoreAllMocks();
  silence();
  vi.spyOn(serverMgr, 'getIsTest').mockReturnValue(isTest);
  const heard = () => vi.mocked(console.log).mock.calls.flat().join('\n');
  await enter({ advanced: true });
  if (isTest) await until(() => heard().includes('json表中存在null的数据'));
  const gateConfig = zipTool.fixGateData(cfgMgr.getData('Gates5010')![0]!.Enemies)!;
  gateConfig.enemies[1]![0]!.level = 1;
  gameScene.intoBattle({ battleType: BATTLETYPE.GATE_BATTLE, mapID: 5010, gateNum: 0, gateConfig, randomSeed: 31 });
  await pass(1);
  return heard();
}

it('looks through the tables for developers', async () => {
  const heard = await playAs(true);
  expect(heard).toContain('progressLen:');
  expect(heard).toMatch(/9917: 【表格： Gates5010 {2}第1关】掉落1个/);
  expect(heard).toContain('是个1级的怪');
  expect(heard).not.toMatch(/配置表:/);
});

it('looks through nothing for players', async () => {
  expect(await playAs(false)).not.toMatch(/progressLen|表/);
});
