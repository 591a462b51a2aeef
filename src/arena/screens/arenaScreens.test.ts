import { beforeEach, describe, expect, it, vi } from 'vitest';
import { hearNotices } from '../../../tests/support/notices';
import { all, close, enter, open, opened, pass, read, see, tap, type, until } from '../../../tests/support/playing';
import { done } from '../../../tests/support/server';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { EventType, eventMgr } from '../../core/eventMgr';
import { localStorageMgr } from '../../core/localStorageMgr';
import { managers } from '../../core/managers';
import { dataMgr } from '../../core/store/dataMgr';
import type { ArenaBattleRecord } from '../../net/routes/arena';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { arenaMgr } from '../arenaMgr';
import type { panel_arenaReward } from './panel_arenaReward';

const A_DAY = 86400000;

let player: Served;

beforeEach(silence);
const notices = hearNotices();
beforeEach(async () => {
  player = await enter({ advanced: true });
  serverMgr.isTest = true;
  arenaMgr.init();
});

const info = () => dataMgr.getArenaInfo();

describe('The home', () => {
  it.each([
    ['without the test switch', () => (serverMgr.isTest = false), '匹配已关闭'],
    ['after the last challenge of the day', () => (info().challengeTimes = 10), '今日已超过最大次数'],
    [
      'without tickets and diamonds',
      () => Object.assign(dataMgr.playerData.PropsBag, { 9319: 0, 9902: 19 }),
      '钻石不足',
    ],
    ['without anybody to fight', () => dataMgr.groups[6]!.teams.forEach((team) => (team.heroes = [])), '请配置阵容'],
  ])('looks for nobody %s', async (_, change, notice) => {
    await open('page_mainArena');
    change();
    await tap('match');
    await pass(0.5);
    expect([notices.at(-1), all('page_arenaMatch').length]).toEqual([notice, 0]);
  });

  it('tells what a challenge costs, and lets tired teams rest', async () => {
    await open('page_mainArena');
    expect(read('ChallengeCost')).toBe('消耗 (10/10) x1');
    Object.assign(info(), { challengeTimes: 10 });
    dataMgr.playerData.PropsBag[9319] = 0;
    see('page_mainArena').getComponent<any>('page_mainArena')!.onShow();
    expect(read('ChallengeCost')).toBe('消耗 (0/10) x100');
    expect([all('team').length, all('blockTeams').length]).toEqual([0, 1]);
  });

  it('goes on into the next month: the day has its challenges, and the season its chest', async () => {
    info().challengeTimes = player.player.playerData.newArenaInfo.challengeTimes = 10;
    await done((...answer) => serverMgr.updateArenaInfo(...answer));
    await open('page_mainArena');
    vi.setSystemTime(Date.now() + 32 * A_DAY);
    await pass(2);
    expect(read('ChallengeCost')).toBe('消耗 (10/10) x1');
    await tap('clickSeasonReward');
    await opened('panel_award');
    vi.useRealTimers();
  });

  it('opens chests that hold something, once', async () => {
    info().history.weekTopDuan = player.player.playerData.newArenaInfo.history.weekTopDuan = 4;
    await open('page_mainArena');
    await tap('clickSeasonReward');
    expect(notices.at(-1)).toBe('无奖励领取');
    await tap('clickWeekReward');
    await opened('panel_award');
    expect(player.count(9319)).toBe(100);
    await tap('panel_award/closeClick');
    // All of it flies away.
    await pass(3.5);
    await tap('clickWeekReward');
    expect(notices.at(-1)).toBe('无奖励领取');
  });

  it('shows what happened meanwhile, and the new shield before it lets the player go on', async () => {
    const { nowPoint, nowDuan } = info();
    arenaMgr.judgeScoreChange({ ...info(), nowPoint: nowPoint + 25, nowDuan: nowDuan + 1 });
    await open('page_mainArena');
    expect(read('resultPanel')).toContain('离线积分变化 +25');
    const tapAway = () => tap('resultPanel/shade');
    await tapAway();
    await pass(1);
    await tapAway();
    expect(all('resultPanel')).toHaveLength(1);
    await pass(1.2);
    await tapAway();
    expect(all('resultPanel')).toHaveLength(0);
  });
});

describe('The search', () => {
  it('gives up after four times in vain, and then after one', async () => {
    const find = vi.spyOn(serverMgr, 'findArenaEnemy').mockImplementation((_success, failure) => failure?.());
    await open('page_arenaMatch', { startMatch: true });
    await pass(13);
    expect([find.mock.calls.length, read('btnMatch')]).toEqual([4, '匹配']);
    await tap('btnMatch');
    await pass(4);
    expect(find).toHaveBeenCalledTimes(5);
  });

  it('asks before the player leaves an opponent, until he wants no more questions', async () => {
    await open('page_mainArena');
    const search = async () => {
      await open('page_arenaMatch', { startMatch: true });
      await pass(4.5);
      await tap('leave');
      await pass(0.3);
    };
    await search();
    expect(read('secondPanel')).toContain('现在退出入场券不会返还');
    await tap('toggle');
    expect(localStorageMgr.getItem(`${dataMgr.getPlayerID()}isShowArenaSecond`)).toBe('true');
    await tap('closeMatchEnemy');
    expect(all('page_arenaMatch')).toHaveLength(0);
    await search();
    expect(all('page_arenaMatch')).toHaveLength(0);
    expect(player.count(9319)).toBe(98);
  });

  it('leads back to whom it has found, also with the last ticket gone', async () => {
    for (const { playerData } of [dataMgr, player.player]) Object.assign(playerData.PropsBag, { 9319: 1, 9902: 0 });
    await open('page_mainArena');
    const search = async () => {
      await tap('match');
      await until(() => all('intoBattle').length > 0);
      return read('enemyName');
    };
    const found = await search();
    await close('page_arenaMatch');
    expect(await search()).toBe(found);
  });

  it('finds yet another opponent as soon as one has been found', async () => {
    await open('page_arenaMatch', { startMatch: true });
    await pass(4.5);
    await tap('refreshEnemy');
    await pass(0.2);
    await tap('refreshEnemy');
    expect(info().reFindTimes).toBe(2);
  });

  it('shows three empty rounds of an opponent without a legion', async () => {
    const opponent = { playerId: 'x', playerInfo: ['鹅', '', ''], arenaInfo: { arenaPoint: 0, duan: 0 } };
    vi.spyOn(serverMgr, 'findArenaEnemy').mockImplementation((success) => {
      arenaMgr.setArenaData(structuredClone(opponent) as never);
      success?.({} as never);
    });
    await open('page_arenaMatch', { startMatch: true });
    await pass(5);
    expect(read('page_arenaMatch')).toContain('鹅 积分 - 排名 -');
    expect(all('RoundRow').map((row) => Math.round(row.height))).toEqual([257, 87, 87]);
    await tap(all('RoundRow/head')[2]!);
    await pass(0.3);
    expect(all('RoundRow').map((row) => Math.round(row.height))).toEqual([87, 87, 257]);
  });
});

it('a page of the ladder that does not come leaves the one before', async () => {
  await new Promise<void>((done) => {
    serverMgr.updateArenaInfo(() => done());
    pass(0.2);
  });
  await open('page_arenaRank');
  await pass(0.2);
  const first = read('page_arenaRank/list');
  await tap('nextPage');
  expect(read('pageLabel')).toBe('2');
  vi.spyOn(arenaMgr, 'getRankData').mockImplementation((_page, _success, failure) => failure());
  await tap('nextPage');
  expect([read('pageLabel'), notices.at(-1)]).toEqual(['2', '获取排行榜失败,请退出重试']);
  vi.mocked(arenaMgr.getRankData).mockImplementation((_page, success, failure) => {
    success([]);
    failure();
  });
  await tap('nextPage');
  expect([read('pageLabel'), notices.length]).toEqual(['3', 1]);
  vi.mocked(arenaMgr.getRankData).mockImplementation(() => {});
  await tap('lastPage');
  await tap('lastPage');
  expect(notices.at(-1)).toBe('正在请求排行榜数据!');
  expect(first).toContain('积分: 2890');
});

it('a guest who comes while his host turns to something else is met all the same', async () => {
  const receive = vi.spyOn(serverMgr, 'receiveWarBattle').mockImplementation(() => {});
  await open('page_mainArena');
  await open('panel_friendDate');
  await tap('findRoom');
  eventMgr.dispatchEvent(EventType.ContractWar, 'ContractWar', {} as never);
  expect(receive).toHaveBeenCalledOnce();
});

it('whoever waits in his room asks for his guest himself, should the news of him be lost', async () => {
  const receive = vi.spyOn(serverMgr, 'receiveWarBattle').mockImplementation(() => {});
  await open('page_mainArena');
  await open('panel_friendDate');
  await pass(31);
  expect(receive).not.toHaveBeenCalled();
  await tap('creatRoom');
  await pass(31);
  expect(receive).toHaveBeenCalledOnce();
});

it('spectators say where somebody waits, and once he is met what they think of him', async () => {
  await open('page_mainArena');
  await open('panel_friendDate');
  expect(read('groupNote')).toBe('缺对手？1000号房间里总有人等着。');
  await tap('findRoom');
  await type('roomBox', '1000');
  await tap('intoRoom');
  await until(() => all('countLabel').length > 0);
  expect(read('groupNote')).toBe('旗鼓相当的对手');
});

describe('Records', () => {
  const me = '羽毛笔';
  const fight = (time: number, winer = me, own = 24): ArenaBattleRecord => {
    const side = (playerId: string, point: number) => ({
      playerId,
      playerInfo: [`${playerId}君`, '', ''] as [string, string, string],
      arenaInfo: { duan: 5 },
      point,
    });
    return { battleKey: `x|${time}|77`, attacker: side('x', -own), defender: side(me, own), winer, time };
  };

  it('go back for a month, the newest first', async () => {
    const now = dataMgr.getTime();
    vi.spyOn(dataMgr, 'getTime').mockReturnValue(now);
    const old = fight(now - 30 * A_DAY);
    arenaMgr.setArenaRecord([old, fight(old.time - 1), fight(now - A_DAY, 'ping'), fight(now, 'x', 0)]);
    const enemyInfo = { name: '鹅' };
    dataMgr.playerData.warData!.warRecords = [
      { battleKey: `${me}|5|1`, time: now, enemyInfo },
      { battleKey: `${me}|5|1`, time: now, enemyInfo, winer: me },
    ];
    await open('panel_arenaRecord');
    expect(all('nodeRecordList/item_arenaRecord')).toHaveLength(3);
    expect(read('nodeRecordList')).toMatch(/防御 x君#.{4} [\d/]+ [\d:]+ 0 防御 .* \+24$/);
    expect(read('nodeContractList')).toMatch(/^防御 鹅#/);
    expect(all('nodeContractList/item_arenaRecord')).toHaveLength(1);
  });

  it('are asked for once, and what can not be read begins no fight', async () => {
    arenaMgr.setArenaRecord([fight(dataMgr.getTime())]);
    const into = vi.spyOn(gameScene, 'intoBattle').mockImplementation(() => {});
    const ask = vi.spyOn(serverMgr, 'arena_replayArenaBattle').mockImplementation(() => {});
    await open('panel_arenaRecord');
    await tap('clickVideo');
    await tap('clickVideo');
    expect(ask).toHaveBeenCalledOnce();
    ask.mock.calls[0]![2]!();
    expect(notices.at(-1)).toBe('获取失败请重试');
    ask.mockImplementation((_key, success) => success?.({ arenaBattle: '{"attrackerTeam":{}}' }));
    await tap('clickVideo');
    expect([into.mock.calls.length, arenaMgr.getInRecord()]).toEqual([0, false]);
  });
});

it('rewards fly to their places, money by the handful', async () => {
  const fly = vi.spyOn(managers.camp, 'flyTo').mockImplementation(() => {});
  const award = [
    { propID: 9902, num: 25 },
    { propID: 9903, num: 3 },
    { propID: 9319, num: 7 },
    { propID: 9319, num: -1 },
  ];
  await open('panel_arenaReward', { award, whoOpen: 'week' });
  await pass(1);
  expect(read('panel_arenaReward')).toContain('本周奖励');
  await tap('panel_arenaReward/shade');
  const ids = fly.mock.calls.map(([, id]) => id);
  expect([9902, 9903, 9319].map((id) => ids.filter((each) => each === id).length)).toEqual([10, 3, 1]);
  await open('panel_arenaReward', { award: [], whoOpen: 'career' });
  see('panel_arenaReward')
    .getComponent<panel_arenaReward>('panel_arenaReward' as never)!
    .onShow({ award, whoOpen: 'career' }, 4);
  expect(read('panel_arenaReward')).toMatch(/^5 赛季排名/);
});
