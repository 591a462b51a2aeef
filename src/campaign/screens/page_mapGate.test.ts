import { beforeEach, expect, it, vi } from 'vitest';
import { hearNotices } from '../../../tests/support/notices';
import { all, appears, enter, open, pass, read, see, tap } from '../../../tests/support/playing';
import { silence } from '../../../tests/support/silence';
import { cfgMgr } from '../../core/cfgMgr';
import { MAP_DIFFCULTY_STATES, MAP_GATE_STATES } from '../../core/constants';
import { type EnemyRecord, zipTool } from '../../core/gateData';
import { localStorageMgr } from '../../core/localStorageMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { pictures, Sprite, stage } from '../../engine';
import { item_gate } from '../../fights/screens/item_gate';
import type { panel_challenge } from '../../fights/screens/panel_challenge';
import { gameScene } from '../../shell/gameScene';
import { bossOf } from '../gateBoss';

const { LOCKED, CHALLENGE, PASS, STAR_1, STAR_3 } = MAP_GATE_STATES;
const { EASY, ADVANCED, HELL } = MAP_DIFFCULTY_STATES;
const MAP = 5010;
const notices = hearNotices();

/** Enters as one who has come so far in the three chapters of the first map, of 8 gates each. */
async function play(states: MAP_GATE_STATES[][], difficulty = EASY): Promise<void> {
  const chapter = (i: number) => Array.from({ length: 8 }, (_, gate) => states[i]?.[gate] ?? LOCKED);
  await enter({
    advanced: true,
    change: ({ playerData }) => (playerData.mapRecords[MAP] = [0, 1, 2].flatMap(chapter)),
  });
  localStorageMgr.saveLocal_mapDiffcultState(difficulty);
  await open('page_mapGate', { mapIDNum: MAP });
}

const won = Array(8).fill(STAR_3);
const gate = (n: number) => all('item_gate')[n - 1]!;
const isShown = (name: string) => all('item_gate').map((cell) => cell.search(name)!.active);
const litStars = () =>
  all('page_mapGate/panel/stars').filter((star) => star.getComponent(Sprite)!.frame === 'UI/starLight').length;
const claimed = () => all('GateRewards').map((row) => row.find('claimed')!.active);

beforeEach(silence);

it('opens on the next gate to fight, or on the first of a chapter that is done', async () => {
  await play([[STAR_1, PASS, CHALLENGE]]);
  expect(read('gateLabel')).toBe('第三关');
  expect([isShown('nodeCur').indexOf(true), isShown('nodeLock').indexOf(true), litStars()]).toEqual([2, 3, 0]);
  expect(isShown('nodeKuang').indexOf(true)).toBe(2);
  await play([won]);
  expect([read('gateLabel'), litStars()]).toEqual(['第一关', 3]);
});

it('tells what each star wins, and what was won already', async () => {
  await play([[STAR_3, PASS, STAR_1, CHALLENGE]]);
  const seen: unknown[] = [];
  for (const n of [1, 2, 3, 4]) {
    await tap(gate(n));
    seen.push([litStars(), claimed()]);
  }
  expect(seen).toEqual([
    [3, [true, true, true, true]],
    [0, [true, false, false, false]],
    [1, [true, true, false, false]],
    [0, [false, false, false, false]],
  ]);
  expect(read('rewardView')).toMatch(/^首通奖励 x5 .*1 星奖励 .*3 星奖励/);
});

it('a locked gate can be looked at, not fought', async () => {
  await play([[CHALLENGE]]);
  await tap(gate(2));
  expect([read('gateLabel'), notices.splice(0)]).toEqual(['第二关', ['关卡未解锁']]);
  await tap('btn_challenge');
  expect([notices, all('panel_challenge')]).toEqual([['关卡未解锁'], []]);
});

it('another gate can be chosen while the team stands ready', async () => {
  await play([[STAR_3, CHALLENGE]]);
  await tap('btn_challenge');
  await appears('panel_challenge');
  await pass(0.3);
  await tap(gate(1));
  const dialog = see('panel_challenge').getComponent<panel_challenge>('panel_challenge')!;
  expect(dialog.challengeData).toMatchObject({ gateNum: 1, mapIDNum: MAP });
  await tap(gate(3));
  expect(all('panel_challenge')).toEqual([]);
  await tap(gate(2));
  await tap('btn_challenge');
  await pass(0.3);
  await tap('page_mapGate/closeClick');
  expect([gameScene.pageTypeList, all('panel_challenge'), all('page_mapGate')]).toEqual([[], [], []]);
});

it('in a wide window the team stands beside the gates as long as they show', async () => {
  stage.resize(1920, 1080);
  await play([[STAR_3, CHALLENGE]]);
  await appears('panel_challenge');
  expect(all('panel_challenge/closeClick')).toEqual([]);
  await tap(gate(3));
  notices.length = 0;
  await pass(0.3);
  await tap('panel_challenge/btn_start');
  expect([notices.splice(0), all('battleFace')]).toEqual([['关卡未解锁'], []]);
  await tap('panel_challenge/btnChooseTeam');
  await appears('page_heroTroop');
  expect(all('panel_challenge')).toEqual([]);
  await pass(0.3);
  await tap('page_heroTroop/closeClick');
  await appears('panel_challenge');
  await tap('page_mapGate/closeClick');
  await pass(0.1);
  expect([gameScene.pageTypeList, all('panel_challenge')]).toEqual([[], []]);
});

it('the dialog leaves the last gates in sight, in two rows, and all of them once it is closed', async () => {
  await enter({ advanced: true });
  await open('page_mapGate', { mapIDNum: 5040 });
  const { y } = gate(1).worldPosition;
  await tap(gate(24));
  await tap('btn_challenge');
  await appears('panel_challenge');
  await pass(1);
  const first = all('item_gate').find((cell) => cell.getComponent(item_gate)!.gateNum === 13)!;
  expect(first.worldPosition.y).toBeCloseTo(y);
  await tap('panel_challenge/closeClick');
  await pass(1);
  expect(gate(1).worldPosition.y).toBeCloseTo(y);
});

it('each difficulty has its own chapter, rewards and strength, and opens after the one before', async () => {
  await play([won, [PASS, CHALLENGE]]);
  const power = Number(read('cpvLabel'));
  await tap('diffMenu');
  await tap(all('diffMenu/menuEntry')[HELL]!);
  expect([localStorageMgr.getLocal_mapDiffcultState(), notices.splice(0)]).toEqual([EASY, ['请先通关进阶章节']]);
  await tap(all('diffMenu/menuEntry')[ADVANCED]!);
  expect(localStorageMgr.getLocal_mapDiffcultState()).toBe(ADVANCED);
  expect([read('gateLabel'), read('diffMenu/text')]).toEqual(['第二关', '困难难度']);
  await tap(gate(1));
  expect(Number(read('cpvLabel'))).toBe(3 * power);
});

it('only the player who goes back sees what the world map reveals', async () => {
  await play([[CHALLENGE]]);
  const reveal = vi.spyOn(gameScene, 'judgeNewLock').mockImplementation(() => {});
  gameScene.closeAllPagePanel();
  expect(reveal).not.toHaveBeenCalled();
  dataMgr.clearLockMapChangeData();
  await open('page_mapGate');
  expect([read('page_mapGate/title'), all('backDot')]).toEqual(['鹅毛镇', []]);
  dataMgr.addLockMapChangeData('map2');
  await open('page_mapGate');
  expect(all('backDot')).toHaveLength(1);
  await tap('page_mapGate/closeClick');
  expect([reveal.mock.calls.length, all('page_mapGate')]).toEqual([1, []]);
});

it('shows who leads the last wave: the last one marked', async () => {
  await play([won]);
  const row = cfgMgr.getData(`Gates${MAP}`).findIndex(({ Enemies }) => bossOf(zipTool.fixGateData(Enemies)!));
  await tap(gate(row + 1));
  const data = zipTool.fixGateData(cfgMgr.getData(`Gates${MAP}`)[row]!.Enemies)!;
  const { hero, power } = bossOf(data)!;
  expect(read('bossName')).toBe(cfgMgr.getHeroesInofById(hero.b[0]).Name);
  expect([read('bossPower'), power > 0]).toEqual([`战力 ${power}`, true]);

  const wave: EnemyRecord[] = data.enemies[data.waveNum]!;
  const second = { ...wave[0]!, isBOSS: true, ID: '10101' };
  expect(bossOf({ ...data, enemies: { [data.waveNum]: [...wave, second] } })!.hero.b[0]).toBe('10101');
  expect(bossOf({ ...data, enemies: { [data.waveNum]: wave.map((each) => ({ ...each, isBOSS: false })) } })).toBeNull();
  expect(pictures.find('UI/gatesDay2')).toBeTruthy();
});
