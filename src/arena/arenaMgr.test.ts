import { beforeEach, describe, expect, it, test, vi } from 'vitest';
import type { LineUpTeam } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import type { ArenaInfo, Legion } from '../core/store/playerData';
import type { Duel, Opponent } from '../net/routes/arena';
import { serverMgr } from '../net/serverMgr';
import { arenaMgr } from './arenaMgr';

/** Hit-point rates of three teams; none for a hero who never fought */
const legion = (...teams: (number | undefined)[][]): Legion => ({
  teamHeroBag: [],
  teamRuneBag: [],
  teamLineUps: {
    order: [3, 1, 2],
    teams: teams.map(
      (rates, i): LineUpTeam => ({
        index: i + 1,
        heroes: rates.map((hp, pos) => ({ pos, x: 1, y: 1, ...(hp !== undefined && { hp }) })),
      }),
    ),
  },
});

function face(own: Legion, others: Legion): void {
  arenaMgr.fieldSelf(own);
  arenaMgr.fieldOpponent(others);
  arenaMgr.beginRounds();
}

beforeEach(() => {
  arenaMgr.clearAarenaData();
  dataMgr.playerId = 'me';
});

describe('Rounds', () => {
  test('each side sends its teams in their order, and the last stays the last', () => {
    face(legion([1], [1], [1]), legion([1], [1], [1]));
    const orders = [0, 1, 2, 3].map(() => {
      const order = arenaMgr.getOrder('player');
      arenaMgr.addBatleTeamIndex('player');
      return order;
    });
    expect(orders).toEqual([3, 1, 2, 2]);
    expect([arenaMgr.getOrder('player2'), arenaMgr.getOrder('gate')]).toEqual([3, undefined]);
    expect([arenaMgr.isOver(), arenaMgr.getBatleTeamIndex('player2')]).toEqual([true, 0]);
    arenaMgr.refreshTeamIndex();
    for (const side of ['player', 'player', 'player2', 'player2']) arenaMgr.addBatleTeamIndex(side);
    expect(arenaMgr.isOver()).toBe(false);
  });

  test.each([
    ['more teams', legion([0, 5], [undefined], []), legion([9], [0], []), 'me', 'attacker'],
    ['fewer teams', legion([0], [], []), legion([9], [], []), 'other', 'defender'],
    ['as many', legion([0], [], [1]), legion([9], [0], []), 'ping', 'defender'],
    ['nobody', legion([], [], []), legion([], [], []), 'ping', 'defender'],
  ])('who has %s left', (_, own, others, arena, duel) => {
    face(own, others);
    expect(arenaMgr.judgeResult()).toBe(arena === 'other' ? 'ping' : arena);
    arenaMgr.setArenaData({ playerId: 'other', arenaTeam: others } as Opponent);
    expect(arenaMgr.judgeResult()).toBe(arena);
    arenaMgr.setWarContractInfo({ attacker: { playerId: 'attacker' }, defender: { playerId: 'defender' } } as Duel);
    expect(arenaMgr.judgeContractWarResult()).toBe(duel);
  });
});

test('an opponent without a legion, or without a bag, has none of the last one', () => {
  const equipped = { ...legion([1]), teamEquipBag: [null], teamHeroBag: [null] };
  arenaMgr.setArenaData({ playerId: 'a', arenaTeam: equipped } as unknown as Opponent);
  expect(arenaMgr.getTeamEquipBag()).toHaveLength(1);
  arenaMgr.setArenaData({ playerId: 'b', arenaTeam: legion([1]) } as Opponent);
  expect([arenaMgr.getPlayerId(), arenaMgr.getTeamEquipBag()]).toEqual(['b', []]);
  arenaMgr.setArenaData({ playerId: 'c' } as Opponent);
  expect(arenaMgr.getArenaTeam().teamLineUps).toEqual({
    order: [1, 2, 3],
    teams: [1, 2, 3].map((index) => ({ index, heroes: [] })),
  });
  arenaMgr.setArenaData(undefined);
  expect([arenaMgr.getPlayerId(), arenaMgr.isHaveArenaData()]).toEqual(['c', true]);
});

test.each([
  [4, 5, 1],
  [6, 3, -3],
  [0, 3, 3],
  [3, 0, -3],
  [1, 2, 1],
  [2, 3, 0],
  [0, 4, 0],
  [0, 6, 6],
])('from division %i to %i the change shows as %i', (before, after, shown) => {
  dataMgr.playerData = { newArenaInfo: { nowPoint: 100, nowDuan: before } } as typeof dataMgr.playerData;
  arenaMgr.judgeScoreChange({ nowPoint: 130, nowDuan: after } as ArenaInfo);
  expect(arenaMgr.getChangeData()).toEqual({ num: 30, changeLevel: shown });
  arenaMgr.init();
  expect(arenaMgr.getChangeData()).toEqual({ num: 0, changeLevel: 0 });
});

describe('Pages of the ladder', () => {
  let now = 10_000_000;
  let asked: [number, number][];
  let fails: boolean;
  const turn = (page: number) => {
    const heard: unknown[] = [];
    arenaMgr.getRankData(
      page,
      (rows) => heard.push(rows),
      () => heard.push('failed'),
    );
    return heard;
  };
  const rows = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => from + i);

  beforeEach(() => {
    [asked, fails] = [[], false];
    now += 10_000;
    vi.spyOn(dataMgr, 'getTime').mockImplementation(() => now);
    vi.spyOn(serverMgr, 'getArenaRankingList').mockImplementation((star, end, success, failure) => {
      asked.push([star, end]);
      if (fails) failure?.();
      else success?.(rows(star, end) as never);
    });
    arenaMgr.clearRankData();
  });

  it('come two at once, and the next ones before they are asked for', () => {
    expect(turn(0)).toEqual([rows(0, 9)]);
    expect(turn(1)).toEqual([rows(10, 19)]);
    expect(turn(7)).toEqual([rows(70, 79)]);
    expect(turn(8)).toEqual([rows(80, 89)]);
    expect(turn(9)).toEqual([rows(90, 99)]);
    expect(turn(10)).toEqual([]);
    expect(asked).toEqual([
      [0, 19],
      [20, 39],
      [70, 89],
      [90, 99],
    ]);
  });

  it('tell that they did not come, also when nobody waits for them yet', () => {
    turn(0);
    fails = true;
    expect([turn(1), turn(2)]).toEqual([[rows(10, 19), 'failed'], ['failed']]);
  });

  it('are forgotten every three seconds at most', () => {
    turn(0);
    now += 2000;
    arenaMgr.clearRankData();
    turn(0);
    expect(asked).toHaveLength(1);
    now += 2000;
    arenaMgr.clearRankData();
    turn(0);
    expect(asked).toHaveLength(2);
  });
});
