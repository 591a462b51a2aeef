/** A day in the arena: the order of the teams, searches, fights won and lost and watched again, and a duel. */
import { beforeEach, expect, it, vi } from 'vitest';
import { goHome } from '../src/arena/arenaBattle';
import { arenaMgr } from '../src/arena/arenaMgr';
import { dataMgr } from '../src/core/store/dataMgr';
import { serverMgr } from '../src/net/serverMgr';
import { gameScene } from '../src/shell/gameScene';
import { hearNotices } from './support/notices';
import { all, drag, enter, opened, pass, read, tap, type, until } from './support/playing';
import type { Served } from './support/serving';
import { silence } from './support/silence';

const TICKET = 9319;

let player: Served;

beforeEach(silence);
const notices = hearNotices();
beforeEach(async () => {
  player = await enter({ advanced: true });
  serverMgr.isTest = true;
  gameScene.clickBtn(undefined, 'arena');
  await opened('page_mainArena');
});

const info = () => dataMgr.getArenaInfo();
const records = () => player.player.notes.arena!.records;

/** Carries the card in a slot up or down, past its neighbours. */
async function carry(slot: number, by: number): Promise<void> {
  const card = all('item_arenaTeamTroop').find((node) => Math.round(node.y) === 155 * (2 - slot))!;
  await drag(card, { y: by }, 1);
  await pass(0.4);
}

/** Watches all rounds as fast as can be, and gives what the result says. */
async function watch(): Promise<string> {
  const host = gameScene.getGameBattle();
  await until(() => {
    if (host.getBattleMgrObj()?.isWorkIngState()) host.setSpeed(64 as never);
    return all('page_battleResult').length > 0;
  });
  await pass(4);
  return read('page_battleResult');
}

async function leaveResult(): Promise<void> {
  await tap('page_battleResult');
  await opened('page_mainArena');
}

it('orders his teams, finds somebody, fights, and watches it again', async () => {
  await carry(3, 330);
  await carry(2, -170);
  expect(dataMgr.groups[6]!.order).toEqual([3, 2, 1]);
  await tap('match');
  await until(() => all('intoBattle').length > 0);
  expect(player.player.playerData.groups[6]!.order).toEqual([3, 2, 1]);
  expect(player.count(TICKET)).toBe(98);
  const first = read('enemyName');
  await tap('refreshEnemy');
  await pass(1.2);
  expect(read('enemyName')).not.toBe(first);

  const before = info().nowPoint;
  await tap('intoBattle');
  const result = await watch();
  await until(() => player.replayed.length === 1);
  expect(player.replayed).toEqual([true]);
  const [fight] = records();
  const { point } = fight!.attacker;
  expect(result).toContain(point > 0 ? `+${point}` : `${point}`);
  expect(info()).toMatchObject({ nowPoint: before + point, challengeTimes: 1 });
  await leaveResult();
  expect(read('timesLabel')).toBe('(9/10)');

  await tap('record');
  await opened('panel_arenaRecord');
  expect(read('panel_arenaRecord')).toContain(fight!.defender.playerInfo[0]);
  await tap('clickVideo');
  await watch();
  expect([player.replayed.length, records().length]).toEqual([1, 1]);
  await tap('page_battleResult');
  await opened('panel_arenaRecord');
});

it('loses a fight that he leaves, and comes home to what that has cost', async () => {
  const before = info().nowPoint;
  await tap('match');
  await until(() => all('intoBattle').length > 0);
  await tap('intoBattle');
  await until(() => gameScene.getGameBattle().getBattleMgrObj()?.isWorkIngState());
  gameScene.getGameBattle().askToGiveUp();
  await opened('panel_tip');
  expect(read('panel_tip')).toContain('是否退出竞技场');
  await tap('panel_tip/onSure');
  await opened('page_mainArena');
  expect(info().nowPoint).toBeLessThan(before);
  expect(read('resultPanel')).toContain(`${info().nowPoint - before}`);
});

it('comes home from a fight that he leaves also when nobody tells what it has cost', async () => {
  gameScene.closeAllPagePanel();
  vi.spyOn(serverMgr, 'updateArenaInfo').mockImplementationOnce((_success, failure) => failure!({} as never));
  goHome();
  await opened('page_mainArena');
});

it('goes on with his second team if nobody is in the first', async () => {
  for (const { groups } of [dataMgr, dataMgr.playerData, player.player.playerData]) groups[6]!.teams[0]!.heroes = [];
  await tap('match');
  await until(() => all('intoBattle').length > 0);
  await tap('intoBattle');
  await watch();
  await until(() => player.replayed.length === 1);
  expect(player.replayed).toEqual([true]);
  await leaveResult();
});

it('has the other side in his own room: his own heroes stand at the end, also when he watches it again', async () => {
  const seeEnd = async () => {
    const result = await watch();
    const [fighters, fallen] = [all('item_fighter'), all('item_fighter/crack')];
    // Who opened the room also wins when the last on both sides fall together.
    const heroes = gameScene.getGameBattle().getBattleMgrObj()!.getAllHeroes();
    const isTie = !heroes.some((hero) => hero.getIsAlive());
    expect(result.startsWith('作战失败')).toBe(!isTie && fighters.length === fallen.length);
    return result.slice(0, 4);
  };
  await tap('date');
  await opened('panel_friendDate');
  await tap('creatRoom');
  await until(() => all('roomSign').length > 0);
  vi.setSystemTime(Date.now() + 180_000);
  await pass(31);
  const end = await seeEnd();
  const { warRecords } = player.player.playerData.warData!;
  expect(warRecords![0]!.winer === dataMgr.getPlayerID()).toBe(end === '作战成功');
  await leaveResult();

  await tap('record');
  await opened('panel_arenaRecord');
  await tap('tabRecord');
  await pass(1);
  await tap('nodeContractList/clickVideo');
  expect(await seeEnd()).toBe(end);
  vi.useRealTimers();
});

it('duels, in the order that he has just made, with whoever waits in the open room', async () => {
  await carry(3, 330);
  await tap('date');
  await opened('panel_friendDate');
  await tap('findRoom');
  await type('roomBox', '77');
  await tap('intoRoom');
  await until(() => notices.includes('房间不存在'));
  await type('roomBox', '1000');
  await tap('intoRoom');
  await until(() => all('countLabel').length > 0);
  expect(arenaMgr.getSelfTeam().order).toEqual([3, 1, 2]);
  const result = await watch();
  const { warPoint, warRecords } = player.player.playerData.warData!;
  expect(dataMgr.getWarPoint()).toBe(warPoint);
  expect(warRecords).toHaveLength(1);
  expect(result).toContain(warPoint > 800 ? `+${warPoint - 800}` : `${warPoint - 800}`);
  await leaveResult();

  await tap('date');
  await tap('findRoom');
  await type('roomBox', '1000');
  await tap('intoRoom');
  await until(() => gameScene.getGameBattle().getBattleMgrObj()?.isWorkIngState());
  gameScene.getGameBattle().askToGiveUp();
  await opened('panel_tip');
  expect(read('panel_tip')).toContain('是否退出竞技场');
  await tap('panel_tip/onSure');
  await opened('page_mainArena');
  expect(dataMgr.getWarPoint()).toBeLessThan(warPoint);
});
