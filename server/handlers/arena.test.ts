import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { fightLegions } from '../../src/battle/fight';
import { Constant } from '../../src/core/constants';
import type { ArenaInfo } from '../../src/core/store/playerData';
import { AskingPlayer, noon } from '../../tests/support/asking';
import { firstTroop } from '../../tests/support/player';
import { silence } from '../../tests/support/silence';
import { loadTables } from '../../tests/support/tables';
import { bringUpToDate, computeFor } from '../player';
import { describeFight, findFight } from '../recordedFights';

const [DIAMONDS, TICKET] = [9902, 9319];
const { A_DAAY_TIME, A_HOUR_TIME } = Constant;

let me: AskingPlayer;
let info: ArenaInfo;

beforeAll(loadTables);
beforeEach(silence);
beforeEach(() => {
  me = new AskingPlayer(true);
  info = me.player.playerData.newArenaInfo;
});

const visit = () => me.ask('arenaPlayerHandle.updateArenaInfo');
const search = () => me.ask('arenaPlayerHandle.findArenaEnemy');
const start = (groupID = 6) => me.ask('arenaPlayerHandle.startArenaBattle', { groupID });
const report = (result: unknown) =>
  me.ask('arenaPlayerHandle.reportArenaBattle', { battleReport: { gateID: 1, report: { result, bEndSeed: 5 } } });

describe('a challenge', () => {
  it('costs a ticket or else diamonds, once for each opponent', () => {
    visit();
    const { enemyData } = search();
    expect(me.count(TICKET)).toBe(98);
    expect(search().enemyData).toEqual(enemyData);
    expect(me.count(TICKET)).toBe(98);
    expect(Math.abs(enemyData.arenaInfo.arenaPoint - 2400)).toBeLessThan(150);
    me.has({ [TICKET]: 0, [DIAMONDS]: 19 });
    start();
    report('asker');
    expect([search(), me.has({ [DIAMONDS]: 20 }).count(DIAMONDS)]).toEqual([1201, 20]);
    search();
    expect(me.count(DIAMONDS)).toBe(0);
  });

  it('can be against somebody else three times a day', () => {
    visit();
    let { playerId } = search().enemyData;
    const next = () => me.ask('arenaPlayerHandle.reFreshArenaEnemy', { nowPlayerId: playerId });
    expect(me.ask('arenaPlayerHandle.reFreshArenaEnemy', { nowPlayerId: 'nobody' })).toBe(502);
    for (let i = 0; i < 3; i++) {
      const { arenaData } = next();
      expect(arenaData.playerId).not.toBe(playerId);
      playerId = arenaData.playerId;
    }
    expect(next()).toBe(502);
    vi.setSystemTime(noon + A_DAAY_TIME);
    visit();
    expect(info).toMatchObject({ reFindTimes: 0, challengeTimes: 0 });
    expect(next()).toMatchObject({ newArenaInfo: { reFindTimes: 1 } });
  });

  it('wins or loses points, which divisions, places and records follow', () => {
    info.nowPoint = info.topPoint = info.seasonTopPoint = 1195;
    info.nowDuan = info.topDuan = info.seasonTopDuan = 5;
    visit();
    expect(info.nowRankIndex).toBe(59);
    search();
    start();
    const { newArenaInfo, arenaBattleRecord } = report('asker');
    expect(arenaBattleRecord).toMatchObject({ winer: 'asker', attacker: { playerId: 'asker' } });
    const { point } = arenaBattleRecord.attacker;
    expect(newArenaInfo).toMatchObject({ nowPoint: 1195 + point, nowDuan: 6, topDuan: 6, challengeTimes: 1 });
    expect(newArenaInfo.nowRankIndex).toBeLessThan(59);

    const { enemyData } = search();
    start();
    expect(report('somebody')).toBe(502);
    const lost = report(enemyData.playerId);
    expect(lost.arenaBattleRecord.attacker.point).toBeLessThan(0);
    expect(lost.newArenaInfo).toMatchObject({ topPoint: 1195 + point, topDuan: 6 });
    search();
    start();
    const { attrackerTeam, defenderTeam } = findFight(me.context, me.player.notes.arena!.fight!.id);
    for (const { teamLineUps } of [attrackerTeam, defenderTeam]) for (const team of teamLineUps.teams) team.heroes = [];
    expect(report('ping').arenaBattleRecord.attacker.point).toBe(0);
    expect(visit().arenaRecords.map(({ winer }) => winer)).toEqual(['ping', enemyData.playerId, 'asker']);
  });

  describe('is not won by saying so', () => {
    const claim = (claimed: string) => {
      const [first, ...others] = me.player.playerData.groups[6].teams;
      first.heroes.length = 1;
      for (const team of others) team.heroes = [];
      visit();
      const { playerId } = search().enemyData;
      start();
      expect(report(claimed).arenaBattleRecord.winer).toBe(playerId);
      expect(me.player.notes.tasks!.season.tasks.sea02!.v).toBe(0);
      return playerId;
    };

    it.each(['asker', 'ping'])('against those who were there before: %s', (claimed) => {
      expect(claim(claimed)).toMatch(/^~/);
    });

    it.each(['asker', 'ping', 'friend'])('against another player, who gets his points: %s', (claimed) => {
      const friend = new AskingPlayer(true, 'friend', me.zone);
      const visitOfFriend = () => friend.ask('arenaPlayerHandle.updateArenaInfo').newArenaInfo.nowPoint;
      const before = visitOfFriend();
      expect(claim(claimed)).toBe('friend');
      expect(visitOfFriend()).toBeGreaterThan(before);
    });
  });

  it('that is left or never reported is lost', () => {
    visit();
    const { enemyData } = search();
    start();
    const { arenaRecords, newArenaInfo } = visit();
    expect(arenaRecords).toMatchObject([{ winer: enemyData.playerId }]);
    expect(newArenaInfo.nowPoint).toBeLessThan(2400);
    expect(report('asker')).toBe(502);
  });

  it('ends after ten in a day, and needs a legion', () => {
    visit();
    expect(start()).toBe(502);
    search();
    expect([start(1), start(11), start()]).toEqual([502, 502, expect.any(Object)]);
    info.challengeTimes = 10;
    expect([search(), me.count(TICKET)]).toEqual([502, 98]);
  });

  it('is won by a newcomer against the last of the ladder', () => {
    const novice = new AskingPlayer();
    novice.ask('settingHandle.initOriTroop', firstTroop);
    const { heroes } = novice.player.playerData.groups[1].teams[0];
    novice.ask('GroupsHandler.setGroupTeams', { id: 6, index: 2, heroes });
    expect(novice.ask('arenaPlayerHandle.updateArenaInfo').newArenaInfo.nowRankIndex).toBeUndefined();
    novice.ask('arenaPlayerHandle.findArenaEnemy');
    novice.ask('arenaPlayerHandle.startArenaBattle', { groupID: 6 });
    const { id, opponent } = novice.player.notes.arena!.fight!;
    const fight = findFight(novice.context, id);
    expect(fightLegions(describeFight(fight, id, 'asker', opponent.playerId))?.winer).toBe('asker');
  });
});

it('rewards weeks, seasons and new divisions once', () => {
  const claims = ['getLastWeekAwards', 'getLastSeasonAwards', 'getHistoryArenaAwards'] as const;
  const claim = () => claims.map((name) => me.ask(`arenaPlayerHandle.${name}`));
  visit();
  expect(claim()).toEqual([502, 502, expect.any(Object)]);
  info.nowDuan = 6;
  info.nowPoint = 1300;
  // The next Monday, which is also in the same month
  vi.setSystemTime(noon + 5 * A_DAAY_TIME);
  expect(visit().newArenaInfo.history).toEqual({ weekTopDuan: 8, seasonTopDuan: 0 });
  expect(claim()).toEqual([expect.any(Object), 502, 502]);
  vi.setSystemTime(noon + 31 * A_DAAY_TIME);
  expect(visit().newArenaInfo).toMatchObject({ history: { weekTopDuan: 6, seasonTopDuan: 8 }, seasonTopDuan: 6 });
  const before = me.count(DIAMONDS);
  expect(claim()).toEqual([expect.any(Object), expect.any(Object), 502]);
  expect(me.count(DIAMONDS)).toBe(before + 90 + 500);
  expect(claim()).toEqual([502, 502, 502]);
});

it('others come for the place of who is away, and each record can be watched and ends as it says', () => {
  visit();
  vi.setSystemTime(noon + 20 * A_HOUR_TIME);
  const { arenaRecords, newArenaInfo } = visit();
  expect(arenaRecords).toHaveLength(2);
  expect(newArenaInfo.nowPoint).toBe(2400 + arenaRecords.reduce((sum, { defender }) => sum + defender.point, 0));
  for (const { battleKey, attacker, defender, winer } of arenaRecords) {
    expect(defender.playerId).toBe('asker');
    const { arenaBattle } = me.ask('arenaMasterHandler.replayArenaBattle', { battleKey });
    const id = { time: 0, seed: Number(battleKey.split('|')[2]) };
    const again = fightLegions(describeFight(JSON.parse(arenaBattle), id, attacker.playerId, 'asker'));
    expect(again?.winer).toBe(winer);
  }
  expect(me.ask('arenaMasterHandler.replayArenaBattle', { battleKey: '../me|1|1' })).toBe(502);
  expect(visit().arenaRecords).toHaveLength(2);
});

it('the ladder lists a hundred, ten pages of them', () => {
  visit();
  const rows = (star: number, end: number) =>
    me.ask('arenaMasterHandler.getArenaRankingList', { star, end }).rankingList;
  expect(rows(0, 19).map(({ arenaInfo }) => arenaInfo.arenaRanking)).toEqual(Array.from({ length: 20 }, (_, i) => i));
  expect(rows(0, 19)[info.nowRankIndex!]!.playerId).toBe('asker');
  expect(rows(90, 199)).toHaveLength(10);
});

describe('a duel', () => {
  let friend: AskingPlayer;
  const war = (player: AskingPlayer) => player.player.playerData.warData!;
  const open = () => me.ask('arenaPlayerHandle.createAWarRoom', { groupID: 6 }).warData.warRoom!;
  const receive = () => me.ask('arenaPlayerHandle.receiveWarBattle');
  const join = (warRoomID: unknown) => friend.ask('arenaPlayerHandle.findWar2Battle', { groupID: 7, warRoomID });
  const settle = (player: AskingPlayer, battleKey: string, winerId: string) =>
    player.ask('arenaPlayerHandle.changePlayerWarPoint', { battleKey, winerId });

  beforeEach(() => {
    friend = new AskingPlayer(true, 'friend', me.zone);
    friend.player.playerData.groups[7].teams.pop();
  });

  it('is the same for both, and counts once for each', () => {
    const room = open();
    expect([join('999999'), join('__proto__'), receive()]).toEqual([502, 502, 502]);
    const { warContractInfo: theirs } = join(room);
    expect(friend.context.tell).toHaveBeenCalledWith('asker', 'notifyWar', {});
    expect(join(room)).toBe(502);
    const { warContractInfo: mine, warData } = receive();
    expect(mine).toEqual(theirs);
    expect([warData.warRoom, receive()]).toEqual([null, 502]);
    expect(mine).toMatchObject({ attacker: { playerId: 'friend' }, defender: { playerId: 'asker', warPoint: 800 } });

    // The joiner claims what isn't so: of his three teams one is missing.
    const { battleKey } = mine!;
    settle(friend, battleKey, 'friend');
    settle(me, battleKey, 'asker');
    expect([war(me).warPoint, war(friend).warPoint]).toEqual([825, 780]);
    expect([settle(me, battleKey, 'asker'), settle(friend, battleKey, 'friend')]).toEqual([502, 502]);
    for (const player of [me, friend]) {
      expect(war(player).warRecords).toMatchObject([{ battleKey, winer: 'asker' }]);
      expect(player.ask('arenaMasterHandler.replayArenaBattle', { battleKey }).arenaBattle).toContain('attrackerTeam');
    }
  });

  it('waits for an owner who went away, and begins with a stranger if no friend comes for three minutes', () => {
    const close = (warRoomID: unknown) => me.ask('arenaPlayerHandle.closeAWarRoom', { warRoomID });
    const room = open();
    join(room);
    expect(close(room)).toMatchObject({ warData: { warRoom: room } });
    expect(receive()).toMatchObject({ warContractInfo: { attacker: { playerId: 'friend' } } });

    const next = open();
    expect(war(me).warRecords).toMatchObject([{ winer: 'friend' }]);
    expect([close('1'), close(next).warData.warRoom, receive()]).toEqual([502, null, 502]);
    open();
    vi.setSystemTime(noon + 179_000);
    expect(receive()).toBe(502);
    vi.setSystemTime(noon + 180_000);
    expect(receive()).toMatchObject({ warContractInfo: { defender: { playerId: 'asker' } } });
  });

  it('is not kept from an owner whose guest came a month ago', () => {
    join(open());
    vi.setSystemTime(noon + 31 * A_DAAY_TIME);
    expect(receive()).toMatchObject({ warContractInfo: { attacker: { playerId: expect.stringContaining('~') } } });
  });

  it('that was left has cost its points before the next begins', () => {
    join('1000');
    const { warData, warContractInfo } = join('1000');
    expect([warData!.warPoint, warContractInfo.attacker.warPoint]).toEqual([780, 780]);
  });

  it('can always be had in the open room', () => {
    const { warContractInfo } = join('1000');
    expect(warContractInfo).toMatchObject({ attacker: { playerId: 'friend' }, time: expect.any(Number) });
    expect(settle(friend, warContractInfo.battleKey, warContractInfo.defender.playerId).warData.warPoint).toBe(780);
  });
});

it('players of the game before keep their points and a paid opponent, and begin duels with some', () => {
  const { player } = me;
  search();
  delete player.playerData.newArenaInfo.isPaid;
  Object.assign(player.playerData.newArenaInfo, { seasonTopPoint: 0, seasonTopDuan: 0 });
  player.playerData.warData!.warPoint = 0;
  bringUpToDate(player);
  computeFor(player, noon);
  expect(player.playerData).toMatchObject({
    newArenaInfo: { seasonTopPoint: 2400, isPaid: true },
    warData: { warPoint: 800 },
  });
});
