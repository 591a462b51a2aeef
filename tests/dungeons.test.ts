/** Through the side dungeons as a player goes: every prop is the same on the client and on the server afterwards. */
import { beforeEach, expect, it, vi } from 'vitest';
import { veinMgr } from '../src/castle/veinMgr';
import { Constant } from '../src/core/constants';
import { localStorageMgr } from '../src/core/localStorageMgr';
import { runeMgr } from '../src/core/models/runeMgr';
import { dataMgr } from '../src/core/store/dataMgr';
import type { RouteName } from '../src/net/routes/route';
import { serverMgr } from '../src/net/serverMgr';
import { gameScene } from '../src/shell/gameScene';
import {
  agree,
  all,
  appears,
  close,
  enter,
  open,
  opened,
  pass,
  read,
  tap,
  until,
  watchBattle,
} from './support/playing';
import type { Sample, Served } from './support/serving';
import { silence } from './support/silence';

const [DIAMONDS, VIGOUR] = [9902, 9904];
let player: Served;

beforeEach(silence);

async function begin(change: NonNullable<Sample['change']> = () => {}): Promise<void> {
  player = await enter({ advanced: true, change });
}

async function fight(): Promise<void> {
  await opened('panel_challenge');
  await tap('panel_challenge/btn_start');
  await watchBattle();
}

/** Whatever has opened over a page first */
async function closeAwards(): Promise<void> {
  await pass(1);
  while (all('panel_award').length > 0) await close('panel_award');
}

const isSettled = () => {
  expect(dataMgr.playerData.PropsBag).toEqual(player.player.playerData.PropsBag);
  expect(dataMgr.runeBag.runes.filter(Boolean)).toEqual(player.player.runeBag.runes.filter(Boolean));
};

it('three teams pass a gate of the world tree, whose favour grows', async () => {
  await begin();
  await open('page_treeDungeon');
  await pass(1);
  const before = player.count(VIGOUR);
  await tap(all('TreeClimbers')[0]!.parent!);
  await fight();
  for (const _ of [2, 3]) {
    await tap('nextTreeBattle');
    await watchBattle();
  }
  await until(() => player.replayed.length > 0);
  expect(player.replayed).toEqual([true]);
  const { treeDungeon } = player.player.playerData;
  expect([treeDungeon.gateStars.length, before - player.count(VIGOUR)]).toEqual([6, 20]);
  expect(dataMgr.getTreeData()).toEqual(treeDungeon);
  await tap('page_battleResult');
  await appears('page_treeDungeon');
  await pass(1);
  // Another gate's rewards show at once, and not only once the first sheet is closed.
  await tap(all('detailBtn')[0]!);
  await pass(0.5);
  const first = read('gateDetailPanel/gateTitle');
  await tap(all('detailBtn')[1]!);
  await until(() => read('gateDetailPanel/gateTitle') !== first);
  await tap('receiveReward');
  await closeAwards();
  isSettled();
});

it('in a vein the next team takes over from one that has fallen; what was dug before can be swept', async () => {
  await begin(({ playerData }) => {
    // The first team won't come far.
    const [first] = Object.values(playerData.groups[6]!.teams);
    first!.heroes = first!.heroes.slice(0, 1);
    playerData.veinDungeon.goldLayer = -1;
  });
  await open('page_vein');
  await pass(0.5);
  const enter = async () => {
    await tap(all('item_vein/into')[0]!);
    await opened('panel_challenge');
  };
  await enter();
  await tap('panel_challenge/btn_start');
  let won = 0;
  for (let battles = 0; veinMgr.getBatleTeamIndex() === 0 || won < 2; battles++) {
    expect(battles).toBeLessThan(12);
    await watchBattle();
    won = veinMgr.getChallengeLayer();
    await tap('page_battleResult');
    await until(() => all('page_battleResult').length === 0);
  }
  isSettled();
  await until(() => gameScene.getGameBattle().getBattleMgrObj()?.isWorkIngState());
  gameScene.clickBtn(undefined, 'battleBackToMap');
  await agree();
  await appears('page_vein');
  await pass(0.5);

  await enter();
  const [gold, vigour] = [player.count(9903), player.count(VIGOUR)];
  await tap('panel_challenge/btn_start');
  await closeAwards();
  expect([player.count(9903) - gold, vigour - player.count(VIGOUR)]).toEqual([3000 * won, [0, 2, 4, 7, 10, 14][won]]);
  await tap('panel_challenge/mopUpClick');
  await tap('panel_challenge/btn_start');
  await until(() => gameScene.getGameBattle().getBattleMgrObj()?.isWorkIngState());
  expect([veinMgr.getChallengeLayer(), veinMgr.getBatleTeamIndex()]).toEqual([0, 0]);
  expect(veinMgr.getHpList()!.hpList.every((rate) => rate === 100)).toBe(true);
  isSettled();
});

it('a room of the trial pays six times over for the highest stake, and opens the next layer', async () => {
  await begin(({ playerData, runeBag }) => {
    playerData.runeDungeon = { nowLayer: 1, layerPass: 4 };
    runeBag.runes = [];
  });
  localStorageMgr.setItem('costPowerIndex', 0);
  await open('page_forge', { isRefresh: true });
  await pass(0.5);
  await tap('refreshPowerList');
  await tap(all('parentPower/ForgeChoice').at(-1)!);
  await tap(all('ForgeRoom/clickRoom')[1]!);
  await tap('intoBattle');
  await fight();
  expect([player.player.runeBag.runes.length, player.count(VIGOUR), player.replayed]).toEqual([6, 300, [true]]);
  isSettled();
  await tap('page_battleResult');
  await appears('page_forge');
  await pass(0.5);
  const diamonds = player.count(DIAMONDS);
  await tap('clickRefresh');
  await pass(0.5);
  await tap('clickIntoNextLayer');
  await pass(0.5);
  expect([read('chooseLayerLabel'), diamonds - player.count(DIAMONDS)]).toEqual(['第二层', 20]);
  expect(dataMgr.getRuneDungeon()).toEqual(player.player.playerData.runeDungeon);
  isSettled();
});

it('the snow lets nobody in after five challenges, until the next morning', async () => {
  await begin(({ playerData }) => {
    playerData.snowDungeon.nowLayer = 0;
  });
  await open('page_snow');
  await tap('clickChallageGate');
  await fight();
  await tap('page_battleResult');
  await appears('page_snow');
  await pass(0.5);
  expect(read('challengeLbel')).toBe('4/5');
  await tap(all('item_gate')[0]!);
  await tap('clickChallageGate');
  await opened('panel_challenge');
  for (let sweeps = 0; sweeps < 5; sweeps++) {
    await tap('panel_challenge/btn_start');
    await closeAwards();
  }
  await close('panel_challenge');
  expect([read('challengeLbel'), player.count(VIGOUR)]).toEqual(['0/5', 310]);
  isSettled();
  await close('page_snow');
  vi.setSystemTime(Date.now() + Constant.A_DAAY_TIME);
  await open('page_snow');
  expect(read('challengeLbel')).toBe('5/5');
  vi.useRealTimers();
});

it.each<[route: string, ask: (success: () => void) => void, spent: number, amount: number]>([
  ['veinDungeonHandler.mopUpVeinGold', (done) => serverMgr.mopUpVeinGold(done), VIGOUR, 40],
  ['veinDungeonHandler.veinGoldChallenge', (done) => serverMgr.veinGoldChallenge(0, done), VIGOUR, 2],
  ['runeDungeonHandle.refreshRuneRoomSeed', (done) => serverMgr.refreshRuneRoomSeed(done), DIAMONDS, 20],
  ['snowDungeonHandler.mopUpSnowGate', (done) => serverMgr.mopUpSnowGate(0, done), VIGOUR, 10],
  ['treeDungeonHandle.treeDungeonCalStarRewards', (done) => serverMgr.treeDungeonCalStarRewards(done), 9111, -4],
  ['runeCultivate.strengthRune', (done) => serverMgr.strengthRune(0, [1], 2700, done), 9903, 2700],
  ['runeCultivate.createRunes', (done) => serverMgr.createRunes({ 9126: 4 }, done), 9126, 4],
  ['alchemyHandler.mixAttriJZ', (done) => serverMgr.mixAttriJZ(9301, 3, done), 9301, 3],
  ['alchemyHandler.mixFlowers', (done) => serverMgr.mixFlowers(9311, 3, done), 9311, 3],
  ['alchemyHandler.mixTalentJZ', (done) => serverMgr.mixTalentJZ({ 1213: 3 }, 'SR', done), 1213, 3],
  ['alchemyHandler.URTalents2SSR', (done) => serverMgr.URTalents2SSR({ 1115: 3 }, done), 1115, 3],
])('%s is paid once when the line drops', async (route, ask, spent, amount) => {
  await begin(({ playerData, runeBag }) => {
    playerData.NPCaEvents.buffs = {};
    runeBag.runes = [5, 4].map((star, place) => {
      const rune = runeMgr.getRune(4001, star, 1, 0, 7);
      rune.b[runeMgr.getDataDes().bagPos] = place;
      return rune;
    });
  });
  const before = player.count(spent);
  player.drop(route as RouteName);
  const heard = vi.fn();
  ask(heard);
  await until(() => heard.mock.calls.length > 0, 60);
  expect([before - player.count(spent), heard.mock.calls.length]).toEqual([amount, 1]);
  isSettled();
});
