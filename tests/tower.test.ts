/** Runs through the mirror world, which the server has fought again battle by battle. */
import { beforeEach, expect, it, vi } from 'vitest';
import { heroIndex } from '../server/bags';
import type { Player } from '../server/player';
import { item_layer } from '../src/castle/screens/item_layer';
import type { page_challengeLayer } from '../src/castle/screens/page_challengeLayer';
import { audioMgr } from '../src/core/audioMgr';
import { TEAMNAME } from '../src/core/battleKinds';
import { Constant, TOWERROOMSTATE } from '../src/core/constants';
import { heroMgr } from '../src/core/models/heroMgr';
import { dataMgr } from '../src/core/store/dataMgr';
import { toolMgr } from '../src/core/toolMgr';
import { stage } from '../src/engine';
import { pomelo } from '../src/net/pomelo';
import { serverMgr } from '../src/net/serverMgr';
import { gameScene } from '../src/shell/gameScene';
import { hearNotices } from './support/notices';
import {
  agree,
  all,
  appears,
  battleBegins,
  comeBack,
  drag,
  enter,
  open,
  opened,
  pass,
  read,
  see,
  tap,
  until,
  watchBattle,
} from './support/playing';
import type { Served } from './support/serving';
import { silence } from './support/silence';

const { noSeek, todayPass } = TOWERROOMSTATE;
const notices = hearNotices();

let server: Served;

beforeEach(silence);

const screen = () => see('page_challengeLayer').getComponent<page_challengeLayer>('page_challengeLayer')!;
const roomAt = (id: number) => screen().nowMap.roomItemData.get(`${id}`)!.node;
const states = (layer: number) => server.player.playerData.tower.layers[layer] as number[];
const team = (index = 1) => server.player.playerData.tower.towerLineUps[1].teams[index - 1]!.heroes;

const client = () => dataMgr.towerData.towerLineUps[1];

/** Enters as a strong player for whom a layer of the tower is new. */
async function begin(layer: number, change?: (player: Player) => void): Promise<void> {
  server = await enter({
    advanced: true,
    change: (player) => {
      const rooms = player.playerData.tower.layers[layer] as number[];
      player.playerData.tower.layers = { [layer]: rooms.map(() => noSeek) };
      player.playerData.PropsBag[9916] = 0;
      // Four small heroes each leave room on their boards.
      const { level } = heroIndex;
      const small = player.heroBag.heroes
        .filter((hero) => hero && heroMgr.getHeroRow(hero).Size === 2)
        .toSorted((one, other) => other!.b[level] - one!.b[level]);
      player.playerData.groups[6]!.teams.forEach((lineUp, i) => {
        const chosen = small.slice(4 * i, 4 * i + 4).map((hero) => hero!.b[heroIndex.bagPos]);
        lineUp!.heroes = chosen.map((pos, k) => ({ pos, x: 1 + 2 * k, y: 1 }));
      });
      change?.(player);
    },
  });
}

async function enterTower(layer: number): Promise<void> {
  await open('page_tower');
  for (let theme = 1; theme < layer / 2; theme++) {
    await tap('page_tower/right');
    await pass(0.5);
  }
  await tap(all('item_layer').find((cell) => cell.getComponent(item_layer)!.layerNum === layer)!);
  await opened('panel_challenge');
  await tap('btn_start');
  await agree();
  await opened('page_challengeLayer');
  await pass(0.6);
}

async function walk(id: number): Promise<void> {
  await until(() => screen().clickEnable && gameScene.clickEnable);
  await tap('btnBack');
  await pass(0.5);
  await tap(roomAt(id));
  await pass(0.5);
}

/** Lets the battle come to its end, and the player back into the tower. */
async function fight(): Promise<void> {
  await watchBattle(server);
  await tap('page_battleResult');
  await appears('page_challengeLayer');
  await pass(0.5);
}

/** Carries the last hero of the team to the upper half of the board, which a button then closes. */
async function moveSomebody(button = 'closeBigTroop'): Promise<void> {
  await tap('openBigTroop');
  await pass(0.5);
  const piece = screen().board.pieces.at(-1)!;
  await drag(piece.node, { x: -10, y: 170 }, 0.6);
  await pass(0.3);
  await tap(`page_challengeLayer/${button}`);
  await pass(1);
  expect(team().at(-1)).toMatchObject({ pos: piece.getHeroBagPos(), y: 5 });
}

async function takeRewards(): Promise<void> {
  await appears('panel_award');
  await pass(2);
  await tap('panel_award');
  await until(() => all('panel_award').length === 0);
}

it('three teams go through a layer to the next', async () => {
  await begin(2);
  await enterTower(2);
  await walk(200);
  expect(states(2)).toEqual([todayPass, ...Array(9).fill(noSeek)]);
  await walk(201);
  await fight();
  await takeRewards();

  // Somebody talks, and again where the room couldn't be passed. What he gives lasts, which the server knows without being told.
  const tell = vi.spyOn(serverMgr, 'updateTowerLineUp');
  server.drop('TowerHandle.towerChooseTalkResult');
  server.refuse('TowerHandle.passRoom');
  for (let times = 0; times < 2; times++) {
    await walk(202);
    await appears('AnswerButton');
    await tap(all('AnswerButton')[0]!);
    await appears('clickResult');
    await tap('clickResult');
    await pass(0.5);
  }
  await until(() => all('BuffPennant').length > 0);
  expect(states(2)[2]).toBe(todayPass);
  const { buffs } = server.player.playerData.tower.towerLineUps[1];
  expect([Object.keys(buffs!).length, client().buffs, all('BuffPennant').length]).toEqual([1, buffs, 1]);
  expect(tell).not.toHaveBeenCalled();

  // A chest, a trap and a spring
  await walk(203);
  await takeRewards();
  const before = team().map(({ hp }) => hp!);
  await walk(204);
  await pass(1);
  const hurt = before.map((hp) => Math.max(0, hp - 15));
  expect(team().map(({ hp }) => hp)).toEqual(hurt);
  await walk(207);
  await pass(1);
  const relieved = hurt.map((hp) => hp && Math.min(100, hp + 20));
  expect([team(), client().teams[0]!.heroes].map((slots) => slots.map(({ hp }) => hp))).toEqual([relieved, relieved]);

  await moveSomebody();
  expect(client().teams[0]!.heroes).toEqual(team());

  await walk(205);
  await fight();
  await takeRewards();
  await walk(208);
  await fight();
  await takeRewards();
  await walk(209);
  await agree();
  await until(() => screen().layerNum === 3);
  expect([server.player.playerData.tower.nowLayer, server.count(9916)]).toEqual([3, 1]);
  expect(notices).toEqual([]);
});

it('nobody goes to another room while somebody talks, also where wide windows show more of them', async () => {
  await begin(2);
  stage.resize(1920, 1080);
  await enterTower(2);
  for (const room of [0, 1]) {
    states(2)[room] = todayPass;
    dataMgr.setRoomStateByID(2, `20${room}`, todayPass);
  }
  screen().refreshLayer();
  await walk(202);
  await appears('AnswerButton');
  for (const { node } of screen().nowMap.roomItemData.values()) await tap(node).catch(() => {});
  await tap(all('AnswerButton')[0]!);
  await appears('clickResult');
  await tap('clickResult');
  await until(() => states(2)[2] === todayPass);
});

it('whoever loses or flees meets his enemies as he left them', async () => {
  await begin(1, ({ heroBag, playerData }) => {
    const [first] = playerData.groups[6]!.teams;
    first!.heroes.length = 1;
    const hero = heroBag.heroes[first!.heroes[0]!.pos]!;
    hero.b[heroIndex.level] = 1;
    hero.b[heroIndex.star] = 0;
    Object.assign(hero, { r: hero.r.map(() => null), e: [], t: [], s: [1, 1, 1] });
  });
  await enterTower(1);
  await walk(100);
  await walk(101);
  await battleBegins();
  pomelo.socket!.close();
  await fight();
  const { tower } = server.player.playerData;
  expect([team()[0]!.hp, screen().nowChooseRoomId]).toEqual([0, '100']);
  expect(tower.roomRecord[101]).toEqual({ wave: 1, hpList: expect.any(Array) });
  await walk(101);
  expect(notices.splice(0)).toEqual(['队伍英雄阵亡,不可进入房间']);

  await tap('team2');
  await walk(101);
  await until(() => gameScene.gameBattle.active);
  const battle = gameScene.getGameBattle();
  await until(() => battle.getBattleMgrObj()!.isWorkIngState());
  const enemies = () => battle.getBattleMgrObj()!.countHpList(TEAMNAME.TOWER, 1);
  const known = server.player.playerData.tower.roomRecord[101]!.hpList;
  expect(enemies().every((hp, i) => Math.abs(hp - known[i]!) <= 1)).toBe(true);
  await pass(3);
  // The battle doesn't wait for the answer: paused by hand, it stays as it is until he flees.
  await tap('battleFace/switchGamePause');
  battle.askToGiveUp();
  await opened('panel_tip');
  expect(read('panel_tip')).toContain('逃跑后将获得胆怯效果，场上英雄造成伤害降低25％，可叠加');
  const left = enemies();
  const music = vi.spyOn(audioMgr, 'play');
  await tap('panel_tip/onSure');
  await appears('BuffBanner');
  expect(read('BuffBanner')).toBe('怯意 造成的伤害降低25%。');
  expect(server.player.playerData.tower).toMatchObject({
    battleRoom: null,
    roomRecord: { 101: { wave: 1, hpList: left } },
    towerLineUps: { 1: { buffs: { B1005: 999 } } },
  });
  expect(music).toHaveBeenLastCalledWith('B020', true);
  await pass(4);
  await walk(101);
  await fight();
  expect(states(1)[1]).toBe(todayPass);
});

it('heroes stay where they were put, also when the player leaves at once', async () => {
  await begin(1);
  await enterTower(1);
  await moveSomebody('closeClick');
});

it('all that goes with the teams can be read, however much it is', async () => {
  await begin(1);
  await enterTower(1);
  const buffs = ['B1003', 'B1004', 'B1010', 'B1011', 'B1012', 'B1014', 'B1005'];
  client().buffs = Object.fromEntries(buffs.map((buff) => [buff, 1]));
  screen().refreshTroops();
  await pass();
  const last = () => all('BuffPennant').at(-1)!;
  await expect(tap(last())).rejects.toThrow();
  await drag(all('BuffPennant')[3]!, { x: -300 });
  await pass(1);
  await tap(last());
  expect(read('buffPanel')).toContain('怯意');
});

it('the fallen keep their places in their team, but take none on the board', async () => {
  await begin(1);
  await enterTower(1);
  for (const slots of [team(), client().teams[0]!.heroes]) slots[1]!.hp = 0;
  const before = team().map(({ pos }) => pos);
  await moveSomebody();
  expect(team().map(({ pos, hp }) => [pos, hp])).toEqual(before.map((pos, i) => [pos, i === 1 ? 0 : 100]));
});

it('a battle that was cut off goes on with the team that fought it, whatever their order', async () => {
  await begin(1, ({ playerData }) => {
    playerData.groups[6]!.order = [3, 1, 2];
  });
  await enterTower(1);
  await walk(100);
  await tap('team3');
  await walk(101);
  await until(() => gameScene.gameBattle.active);
  expect(server.player.playerData.tower.battleRoom).toBe('101|2');

  await comeBack(server);
  gameScene.openTower();
  await fight();
  expect([screen().lineUpNum, dataMgr.getOrderNum(), states(1)[1]]).toEqual([3, 2, todayPass]);
  // A run ends at ten in the morning.
  vi.setSystemTime(toolMgr.dayStart(Date.now()) + 34 * Constant.A_HOUR_TIME + 1);
  await pass(1.2);
  expect([all('page_challengeLayer'), notices.at(-1)]).toEqual([[], '镜世界已刷新，请重新进入镜世界']);
});
