import { afterEach, describe, expect, it, vi } from 'vitest';
import { battleInfo, hero, legion } from '../../tests/support/battle';
import { bow, giant, lamp, loadDrill, sword } from '../../tests/support/drill';
import { cfgMgr } from '../core/cfgMgr';
import { type IdleHeroEntry, managers, onHookState } from '../core/managers';
import { heroMgr } from '../core/models/heroMgr';
import { dataMgr } from '../core/store/dataMgr';
import { battleMgr } from './battleMgr';
import { replayEntry, UnseenBattle } from './fight';
import { type BattleEntry, gateDataOf, setUpBattle, setUpNextWave } from './host';
import { leftInRoom } from './outcome';
import { type BattleInfo, battleVerifyMgr } from './replay';
import type { BattleHost, BattleView, HeroView } from './view';
import { BATTLESTATES, BATTLETYPE, TEAMNAME } from './vocabulary';

await loadDrill();
afterEach(() => void vi.restoreAllMocks());

function setUp(info: BattleInfo) {
  battleVerifyMgr.setbattleInfo(info);
  const { battle } = new UnseenBattle(replayEntry(info));
  const places = (name: TEAMNAME) =>
    battle
      .getTeamByName(name)!
      .getTeamHeroes()
      .map((hero) => [hero.getHeroPos().x, hero.getHeroPos().y]);
  return { battle, places };
}

describe('where heroes stand', () => {
  it("mirrors the other player's team", () => {
    const corner = [hero(sword, { x: 1, y: 1 }), hero(giant, { x: 11, y: 5 })];
    const { places } = setUp({
      ...battleInfo({ battleType: BATTLETYPE.PLAYERS_BATTLE, battleID: 1 }, corner, [], []),
      arenaEnemy: legion(corner, [], []),
    });
    expect(places(TEAMNAME.PLAYER)).toEqual([
      [1, 11],
      [11, 15],
    ]);
    expect(places(TEAMNAME.PLAYER2)).toEqual([
      [13, 31],
      [1, 25],
    ]);
  });

  it('mirrors the own team, unhurt, where a story gate has no enemies', () => {
    const info = battleInfo({ battleType: BATTLETYPE.STROY_BATTLE, battleID: 1, gateID: 100 }, [
      hero(sword, { x: 1, y: 1 }),
    ]);
    info.selfTeam.teams[0]!.heroes[0]!.hp = 30;
    const { battle, places } = setUp(info);
    expect(places(TEAMNAME.STROY)).toEqual([[13, 29]]);
    expect(battle.getAllHeroes().map((hero) => hero.getHeroHPRate())).toEqual([30, 100]);
    expect(battle.getStoryBattleAdd()).toBe(1);
  });
});

it('leads with the first hero when the leader is gone from the bag', () => {
  const info = battleInfo({ battleType: BATTLETYPE.SNOW_BATTLE, battleID: 1, gateID: 0 }, [hero(sword), hero(bow)]);
  info.selfTeam.teamHeroBag[0] = null;
  const team = setUp(info).battle.getTeamByName(TEAMNAME.PLAYER)!;
  expect(team.getTeamLeader()!.getHeroId()).toBe(bow);
  expect(team.getTeamLeader()!.isLeader).toBe(false);
});

it('makes the enemies of a story gate as strong as it asks', () => {
  const info = battleInfo(
    { battleType: BATTLETYPE.STROY_BATTLE, battleID: 1, gateID: 109, arenaEnemy: { roomID: 101 } },
    [hero(sword)],
  );
  expect(setUp(info).battle.getStoryBattleAdd()).toBe(Math.floor(1000 * 1.1 ** 9 * 1.5) / 1000);
});

it.each([
  ['a snow gate', { battleType: BATTLETYPE.SNOW_BATTLE, gateNum: 1 }],
  ['a gate', { battleType: BATTLETYPE.GATE_BATTLE }],
  ['a story gate with a damaged text', { battleType: BATTLETYPE.STROY_BATTLE, gateConfig: { Enemy: 'damaged' } }],
])('starts no battle without the enemies of %s', (_, entry: BattleEntry) => {
  vi.spyOn(console, 'error').mockReturnValue();
  const { isReady, battle } = new UnseenBattle(entry);
  expect([isReady, battle.teamsArray]).toEqual([false, []]);
});

it('finds the enemies of every wave as the last attempt left them', () => {
  const arenaEnemy = { roomID: 101, info: { hpList: [0, 0, 40] } };
  const info = battleInfo({ battleType: BATTLETYPE.ENDLESS_BATTLE, battleID: 1, arenaEnemy }, [hero(lamp)]);
  battleVerifyMgr.setbattleInfo(info);
  const { battle } = new UnseenBattle(replayEntry(info)).run(125);
  expect(battle.getBattleWaveCount()).toBe(2);
  expect(battle.getTeamByName(TEAMNAME.ENDLESS)!.getTeamHeroes()[2]!.getHeroHPRate()).toBe(40);
});

/** A screen whose clock the test moves. */
function screen(
  entry: BattleEntry,
  setUp = (battle: battleMgr): unknown => setUpBattle(battle, entry, gateDataOf(entry, false)),
) {
  const waiting: [number, () => void][] = [];
  const heroView = new Proxy({} as HeroView, { get: () => () => {} });
  const view = {
    addHero: () => heroView,
    showEffect: () => undefined,
    playSound: vi.fn(),
    setWhiteHot: vi.fn(),
    idleFallReward() {},
    allFlyToBox: vi.fn(),
  } as Partial<BattleView> as BattleView;
  const battle = new battleMgr();
  const host: BattleHost = {
    view,
    delay: (ms, then) => void waiting.push([ms, then]),
    nextWave: vi.fn(() => setUpNextWave(battle)),
    showResult: vi.fn(),
  };
  battle.initBattle(host, 1, entry.battleType);
  setUp(battle);
  battle.showHeroToBatle(1);
  battle.setBattleMgrState(BATTLESTATES.WORKING);
  const run = () => {
    for (let i = 0; i < 20000 && battle.isWorkIngState(); i++) battle.loop();
  };
  return { battle, host, view, waiting, run };
}

describe('on screen', () => {
  const { selfTeam } = battleInfo({ battleType: 1, battleID: 1 }, [hero(sword, { level: 60 }), hero(lamp)]);
  const store = () => {
    vi.spyOn(dataMgr, 'getLineUp').mockReturnValue(selfTeam.teams[0]);
    vi.spyOn(dataMgr, 'getOriHeroBag').mockReturnValue(selfTeam.teamHeroBag);
    vi.spyOn(dataMgr, 'getRuneBag').mockReturnValue([]);
    vi.spyOn(dataMgr, 'getEquipBag').mockReturnValue([]);
  };

  it('pauses between waves, and the heroes return to their places', () => {
    store();
    const { host, battle, waiting, run } = screen({ battleType: BATTLETYPE.FORGE_BATTLE, gateNum: 101, randomSeed: 3 });
    run();
    expect([host.showResult, host.nextWave].map((call) => vi.mocked(call).mock.calls.length)).toEqual([0, 0]);
    const [[ms, next]] = waiting as [[number, () => void]];
    next();
    expect(ms).toBe(500);
    expect(host.nextWave).toHaveBeenCalledWith(2);
    expect(battle.getTotleCalTimes()).toBe(0);
    const [first, second] = battle.getTeamByName(TEAMNAME.PLAYER)!.getTeamHeroes();
    expect(battle.getMapCell(1, 17)).toBe(first);
    expect(battle.getMapCell(3, 17)).toBe(second);
    expect(battle.getTeamByName(TEAMNAME.GATE)!.getTeamHeroes()).toHaveLength(3);
  });

  it('calls for no further wave once the player has left', () => {
    store();
    const { host, battle, waiting, run } = screen({ battleType: BATTLETYPE.FORGE_BATTLE, gateNum: 101, randomSeed: 3 });
    run();
    battle.clearBattleObj();
    waiting[0]![1]();
    expect(host.nextWave).not.toHaveBeenCalled();
  });

  it.each([
    ['a vein', BATTLETYPE.VEIN_BATTLE, TEAMNAME.VEIN],
    ['an activity', BATTLETYPE.ACTIVE_BATTLE, TEAMNAME.VEIN],
    ['the union', BATTLETYPE.LOOP_BATTLE, TEAMNAME.UNION],
    ['the story', BATTLETYPE.STROY_BATTLE, TEAMNAME.STROY],
    ['the endless run', BATTLETYPE.ENDLESS_BATTLE, TEAMNAME.ENDLESS],
  ])('sends the second wave of %s', (_, battleType, name) => {
    store();
    const Enemy = cfgMgr.getData('EndlessGates')[101]!.Enemy;
    cfgMgr.jsonData.Vein = { 1: { Enemy } };
    vi.spyOn(managers.veinMgr, 'getLayerPassId').mockReturnValue(1);
    vi.spyOn(managers.adUnionMgr, 'getNowBossID').mockReturnValue(1);
    Object.assign(dataMgr, { playerData: { storyDungeon: { todayPass: 100, buffs: [] } } });
    const entry = { battleType, gateNum: 101, gateConfig: { Enemy, Enemies: Enemy }, randomSeed: 3 };
    const { host, battle, waiting, run } = screen(entry);
    const enemies = battle.getTeamByName(name)!.getTeamHeroes();
    const first = [...enemies];
    for (const enemy of first) enemy.dieLogic(false);
    run();
    waiting[0]![1]();
    expect(host.nextWave).toHaveBeenCalledWith(2);
    expect(enemies.slice(first.length).map((hero) => [hero.getHeroId(), hero.getIsAlive()])).toEqual([[giant, true]]);
  });

  it('goes on in a lost room of the tower where the last attempt ended', () => {
    store();
    const entry = { battleType: BATTLETYPE.TOWER_BATTLE, gateNum: '101', randomSeed: 3 };
    const getRoomRecord = vi.spyOn(dataMgr, 'getRoomRecord').mockReturnValue(undefined);
    vi.spyOn(dataMgr, 'getTowerBuff').mockReturnValue({});
    const { battle, waiting, run } = screen(entry);
    run();
    waiting[0]![1]();
    const boss = battle.getTeamByName(TEAMNAME.TOWER)!.getTeamHeroes().at(-1)!;
    boss.updateAttri('curHP', -Math.floor(0.6 * boss.getBattleAttris().HP));
    const left = leftInRoom(battle);
    expect(left).toEqual({ wave: 2, hpList: [boss.getHeroHPRate()] });
    getRoomRecord.mockReturnValue(left);
    const again = screen(entry).battle.getTeamByName(TEAMNAME.TOWER)!.getTeamHeroes();
    expect(again.map((hero) => [hero.getHeroId(), hero.getHeroHPRate()])).toEqual([[giant, left.hpList[0]]]);
  });

  it('starts a sound once in a frame', () => {
    store();
    const { battle, view } = screen({ battleType: BATTLETYPE.SNOW_BATTLE, gateNum: 0 });
    battle.playSkillShot('ASE001');
    battle.playSkillShot('ASE001');
    battle.loop();
    battle.playSkillShot('ASE001');
    expect(view.playSound).toHaveBeenCalledTimes(2);
  });

  it('clears an idle wave once, half a second after its end', () => {
    store();
    const quiet = { addHeroes2Panel() {}, delIdleSeed2List() {} };
    const heard = { setOnHookState: vi.fn(), refreshIdleTime: vi.fn() };
    const OnHook = Object.assign(Object.create(managers.OnHook), quiet, heard);
    vi.spyOn(managers, 'OnHook', 'get').mockReturnValue(OnHook);
    const first = [{ heroData: heroMgr.getRawHeroData(bow, 1, 1), x: 5, y: 14 } as IdleHeroEntry];
    const { battle, view, waiting, run } = screen({ battleType: BATTLETYPE.IDLE_BATTLE }, (battle) =>
      battle.initIdleBattle({ first, total: [] }, { interTime: 5, interNum: 1 }, 45000),
    );
    expect(battle.getAllHeroes().map((hero) => hero.getHeroPos().y)).toEqual([10, 10, 14]);
    run();
    expect(view.allFlyToBox).toHaveBeenCalled();
    expect(OnHook.refreshIdleTime).toHaveBeenCalledWith(battle.getTotleCalTimes() / 60);
    const [team] = battle.teamsArray;
    battle.clearBattleObj();
    const next = screen({ battleType: BATTLETYPE.SNOW_BATTLE, gateNum: 0 });
    waiting[0]![1]();
    expect(next.battle.teamsArray).toContain(team);
    expect(next.battle.getAllHeroes()).toHaveLength(4);
    expect(OnHook.setOnHookState).toHaveBeenCalledWith(onHookState.BATTLEEND);
  });
});
