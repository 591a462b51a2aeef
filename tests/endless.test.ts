/** Endless runs, from the list of heroes over the first boss to the second floor, and how they end. */
import { beforeEach, expect, it, vi } from 'vitest';
import type { Player } from '../server/player';
import { TEAMNAME } from '../src/core/battleKinds';
import { cfgMgr } from '../src/core/cfgMgr';
import { localStorageMgr } from '../src/core/localStorageMgr';
import type { EndlessRecord } from '../src/core/store/playerData';
import { platform, prefabs, stage, touches } from '../src/engine';
import { gameScene } from '../src/shell/gameScene';
import { ENDLESS_ROOM_TYPES } from '../src/story/endLessMgr';
import { isOpen, juageState } from '../src/story/endlessRooms';
import type { page_endlessMap } from '../src/story/screens/page_endlessMap';
import { hearNotices } from './support/notices';
import { heroAt } from './support/player';
import {
  agree,
  all,
  comeBack,
  drag,
  enter,
  hold,
  open,
  opened,
  pass,
  read,
  tap,
  until,
  watchBattle,
} from './support/playing';
import { fight, giveUp, placeTeam, startBattle, troopPage } from './support/runs';
import type { Served } from './support/serving';
import { silence } from './support/silence';

const { NORMAL, ELITE, BOSS, ABAND_CAMP, CHAOS_SOURCE } = ENDLESS_ROOM_TYPES;
const DUST = 9932;

const notices = hearNotices();
let player: Served;
const run = (): EndlessRecord => player.player.playerData.endlessDungeon!;

beforeEach(silence);
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 4, 12, 12) });
  // Devices keep the teams of earlier players.
  platform.storage.remove('羽毛笔preLineUpData');
});

async function begin(change?: (player: Player) => void): Promise<void> {
  player = await enter({ advanced: true, change });
  localStorageMgr.setParrClickState('endless');
}

/** Opens the book, and names the first heroes of the list. */
async function setOut(heroes: number): Promise<void> {
  await open('page_storyDungeons');
  await pass(0.8);
  await tap('openBattle_endless');
  await opened('page_stroySelectHero');
  for (let i = 0; i < heroes; i++) {
    await hold(all('HeroPicker/item_heroHeadUI')[0]!, 0.4);
    await pass(0.4);
  }
  await tap('sureBtn');
  await agree();
  await opened('page_endlessMap');
  await pass(0.5);
}

/** Chooses a room to which the map leads. */
async function enterRoom(): Promise<ENDLESS_ROOM_TYPES> {
  const map = run().towerMap!;
  const index = map.findIndex((_, i) => isOpen(juageState(map, i)));
  await tap(all('FloorRoom')[index]!);
  await opened('panel_endlessReady');
  await tap('challengeClick');
  await until(() => run().nowRoomIndex === index);
  await pass(1.5);
  return map[index]!.t;
}

/** What waits in the last rows of the only road that is left: the first five are passed. */
async function skipFiveRooms(...types: ENDLESS_ROOM_TYPES[]): Promise<void> {
  const kinds = [...Array(5).fill(NORMAL), ...types];
  const towerMap = kinds.map((t, l) => ({ l, t, r: l < 5 ? 1 : 0, ...(l < 9 && { n: [l + 1] }) }));
  Object.assign(run(), { towerMap, nowLayer: 5, topLayer: 5, awardRecords: kinds.slice(0, 5) });
  await reload();
}

/** The player loads the game anew, and goes back to his run. */
async function reload(): Promise<void> {
  await comeBack(player);
  await open('page_endlessMap');
  await pass(1.5);
}

/** Takes the first buff of each level that the run has reached. */
async function pickBuffs(): Promise<void> {
  while (run().newBuffNum > 0) {
    const left = run().newBuffNum;
    await tap('clickHead');
    await opened('panel_stroyBuff');
    await pass(1);
    await drag(all('item_stroyBuff')[0]!, { y: -500 }, 1);
    await until(() => run().newBuffNum < left);
    await pass(2);
  }
}

it('the map of a run follows the wheel upwards', async () => {
  await begin();
  await setOut(2);
  const { floor } = gameScene.getNowPage()!.getComponent<page_endlessMap>('page_endlessMap')!;
  const { y } = floor.moveNode;
  touches.wheel(stage.window.width / 2, stage.window.height / 2, 100);
  expect(floor.moveNode.y).toBeLessThan(y);
});

it('leads over the first boss to the second floor, also when the game is loaded anew in each room', async () => {
  await begin();
  await setOut(6);
  await skipFiveRooms(CHAOS_SOURCE, ELITE, NORMAL, ABAND_CAMP, BOSS);

  expect(await enterRoom()).toBe(CHAOS_SOURCE);
  await reload();
  const before = structuredClone(run());
  await tap(all('EventChoice')[3]!);
  await opened('panel_endlessReady');
  expect(run()).not.toEqual(before);
  await tap('panel_endlessReady/closeClick');
  await pass(0.5);
  await pickBuffs();

  expect(await enterRoom()).toBe(ELITE);
  await placeTeam([2, 4], [5, 4], [8, 4], [11, 4]);
  await tap('upShowBattlePanel');
  await pass(0.5);
  await tap('sevePreset');
  await reload();
  await fight(player);
  await pickBuffs();
  expect(await enterRoom()).toBe(NORMAL);
  await fight(player);
  await pickBuffs();

  expect(await enterRoom()).toBe(ABAND_CAMP);
  await reload();
  await tap(all('EventChoice')[1]!);
  await opened('panel_endlessReady');
  expect(run().once).toEqual({ 8: 100 });
  await tap('panel_endlessReady/closeClick');
  await pass(0.5);

  expect(await enterRoom()).toBe(BOSS);
  await fight(player);
  await pass(3);
  await pickBuffs();
  expect(read('page_endlessMap/layerLabel')).toBe('第2层');
  expect(await enterRoom()).toBe(NORMAL);
  await opened('page_stroyHeroTroop');
  await tap('page_stroyHeroTroop/closeClick');
  await pass(1);
  // The map closes with the team, and the book lies open again.
  expect([gameScene.nowPage.map(({ name }) => name), gameScene.pageTypeList]).toEqual([['page_storyDungeons'], [2]]);
});

it('counts no floor behind the last', async () => {
  const floors = cfgMgr.getData('EndlessSettings').dungeonExp.Settings.Normal.length;
  await begin(({ playerData }) => (playerData.endlessDungeon!.topLayer = 10 * floors));
  await open('page_endlessMap');
  expect(read('page_endlessMap/historyLabel')).toBe(`第${floors}层第10关`);
});

/** A run that stands before a fight, with the player's first heroes. */
async function beginInRoom(change: (run: EndlessRecord, player: Player) => void = () => {}): Promise<void> {
  await begin((player) => {
    const run = player.playerData.endlessDungeon!;
    Object.assign(run, {
      towerMap: [
        { l: 0, t: NORMAL, n: [1] },
        { l: 1, t: NORMAL, n: [] },
      ],
      nowLayer: 0,
      nowRoomIndex: 0,
      heroes: { 0: 100, 1: 80 },
      eventGetHeroes: {},
      openTimes: 1,
      weekTime: Date.now(),
      enemyInfo: { roomID: 101, info: { hpList: [] } },
    } satisfies Partial<EndlessRecord>);
    change(run, player);
  });
  await open('page_endlessMap');
  if (run().nowRoomIndex !== undefined) await opened('page_stroyHeroTroop');
  await pass(1);
}

it('opens a room before the player can do anything else', async () => {
  await beginInRoom((run) => {
    delete run.nowRoomIndex;
  });
  await tap(all('FloorRoom')[0]!);
  await opened('panel_endlessReady');
  await tap('challengeClick');
  await until(() => all('panel_endlessReady').length === 0);
  await pass(0.2);
  await expect(tap('page_endlessMap/gainEndlessD')).rejects.toThrow('covered');
  // The room's screen is lost on its way, and comes with the next tap.
  vi.spyOn(prefabs, 'load').mockRejectedValueOnce(new Error('The line is lost'));
  await until(() => notices.length > 0);
  await tap(all('FloorRoom')[1]!);
  expect(notices).toEqual(['界面加载失败', '请稍后!']);
  await opened('page_stroyHeroTroop');
});

it('lets a guest fight along, and takes a share of the life of those who give up', async () => {
  await beginInRoom((run) => {
    run.eventGetHeroes = { 40005: 60 };
  });
  await placeTeam([2, 4], [6, 4], [10, 4]);
  expect(troopPage().board.pieces).toHaveLength(3);
  await startBattle();
  await giveUp();
  expect([run().heroes, run().eventGetHeroes]).toEqual([{ 0: 70, 1: 56 }, { 40005: 42 }]);
  await fight(player);
  expect(run().nowLayer).toBe(1);
});

it('makes heroes tougher whose player has learnt how', async () => {
  await beginInRoom();
  const life = async () => {
    await placeTeam([2, 4], [6, 4]);
    await startBattle();
    const team = gameScene.getGameBattle().getBattleMgrObj()!.getTeamByName(TEAMNAME.PLAYER)!;
    const full = team.getTeamHeroes().map((hero) => hero.battleAttris.HP);
    await giveUp();
    return full;
  };
  const before = await life();
  run().tech = { 3024: 4 };
  await reload();
  const after = await life();
  for (const i of [0, 1]) expect(after[i]! / before[i]!).toBeGreaterThan(1.1);
});

it('ends when nobody stands, and is paid once though the line drops', async () => {
  await beginInRoom((run, { heroBag }) => {
    run.awardRecords = [ELITE, ELITE];
    run.enemyInfo = { roomID: 809, info: { hpList: [] } };
    for (const pos of [0, 1]) heroBag.heroes[pos] = heroAt(pos, 10101);
  });
  await placeTeam([2, 4], [6, 4]);
  await tap('intoBattle');
  await watchBattle(player);
  expect(read('RunSheet')).not.toContain('+');
  await tap('page_battleResult');
  await opened('page_endlessMap');
  expect(run().heroes).toEqual({ 0: 0, 1: 0 });
  notices.length = 0;
  await tap(all('FloorRoom')[0]!);
  expect(notices.splice(0)).toEqual(['出征队伍已溃灭,请结算!']);

  const dust = player.count(DUST);
  player.drop('endlessDHandler.gainEndlessD');
  await tap('page_endlessMap/gainEndlessD');
  await agree();
  await opened('panel_result');
  expect([player.count(DUST) - dust, run().nowLayer]).toEqual([30, undefined]);
});

it('may be begun three times a week', async () => {
  await begin(({ playerData }) => {
    Object.assign(playerData.endlessDungeon!, { openTimes: 3, weekTime: Date.now() });
  });
  await open('page_storyDungeons');
  await pass(0.8);
  await tap('openBattle_endless');
  expect(notices.splice(0)).toEqual(['本周出征次数已用尽']);
  await tap('page_storyDungeons/closeClick');
  await pass(1.5);
  vi.setSystemTime(Date.now() + 7 * 86400000);
  await setOut(1);
  expect(run().openTimes).toBe(1);
});

it('can be swept, once that is learnt', async () => {
  await begin(({ playerData }) => {
    Object.assign(playerData.endlessDungeon!, { tech: {}, topLayer: 10 });
  });
  await open('page_storyDungeons');
  await pass(0.8);
  await tap('sweep');
  expect(notices.splice(0)).toEqual(['研习“轻车熟路”后可以扫荡']);
  run().tech = { 3031: 1 };
  await comeBack(player);
  await open('page_storyDungeons');
  await pass(0.8);
  const dust = player.count(DUST);
  await tap('sweep');
  await opened('panel_result');
  expect([player.count(DUST) - dust, run().openTimes]).toEqual([75, 1]);
});

it('is strengthened by techniques, which can be given back, and its dust buys other things', async () => {
  await begin();
  const dust = player.count(DUST);
  await open('page_endlessTech');
  await pass(0.5);
  await tap('toogle2');
  await pass(0.5);
  await tap(all('item_endlessTechOrBuff')[0]!);
  await opened('page_endlessLvUpTech');
  for (const level of [1, 2]) {
    await tap('levelUpClcik');
    await until(() => read('page_endlessLvUpTech').includes(`Lv.${level}`));
  }
  expect(run().tech[3024]).toBe(2);
  expect(dust - player.count(DUST)).toBe(180);
  // On a desk another book opens at once, and not only once the first is closed.
  const first = read('page_endlessLvUpTech/nameLabel');
  stage.resize(1920, 1080);
  await tap(all('item_endlessTechOrBuff')[1]!);
  await until(() => read('page_endlessLvUpTech/nameLabel') !== first);
  stage.resize(stage.design.width, stage.design.height);
  await pass(0.3);
  // On a phone the middle of the window is full of books, and a tap there puts this one back.
  await tap('closeRefreshItem');
  await until(() => all('page_endlessLvUpTech').length === 0);
  await tap('refreshTech');
  await agree();
  await until(() => player.count(DUST) === dust);
  expect(run().tech).toEqual({});
  await pass(0.3);
  await tap('refreshTech');
  await agree();
  await until(() => notices.length > 0);
  expect(notices.splice(0)).toEqual(['尚无可重置的科技']);
  // The next time it costs diamonds.
  player.player.playerData.PropsBag[9902] = 0;
  run().tech = { 3024: 1 };
  await comeBack(player);
  await open('page_endlessTech');
  await tap('refreshTech');
  await agree();
  await until(() => notices.length > 0);
  expect(notices).toEqual(['钻石不足']);

  await open('page_endlessShop');
  await pass(0.3);
  await tap(all('item_goodsShelf_shop')[0]!);
  await opened('panel_confirmPurchaseDialog');
  await tap('panel_confirmPurchaseDialog/add');
  await tap('panel_confirmPurchaseDialog/sureBuy');
  await until(() => player.count(DUST) === dust - 40);
});
