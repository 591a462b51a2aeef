/*
 * Plays battles of many kinds to their end and checks what the server would be told of each.
 * `fight` starts the battle from `entries`, catches the call to `requestServer` and returns the
 * last part of the route with the request; `record` gives the part that the expected reports
 * share. Before each test the player enters anew, and the managers of runs, veins and arena are
 * made to return the teams kept here. Tests empty the `heroes` of those very teams to turn a
 * victory into a defeat.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { legion, hero as sketch } from '../../tests/support/battle';
import { enter } from '../../tests/support/serving';
import { silence } from '../../tests/support/silence';
import { loadTables } from '../../tests/support/tables';
import { watch } from '../../tests/support/watching';
import { arenaMgr } from '../arena/arenaMgr';
import type { battleMgr } from '../battle/battleMgr';
import type { BattleEntry } from '../battle/host';
import { fightOf } from '../battles';
import { treeMgr } from '../castle/treeMgr';
import { veinMgr } from '../castle/veinMgr';
import { BATTLETYPE } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import { MAP_DIFFCULTY_STATES } from '../core/constants';
import { zipTool } from '../core/gateData';
import { localStorageMgr } from '../core/localStorageMgr';
import type { LineUpGroup, LineUpSlot, LineUpTeam } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import { serverMgr } from '../net/serverMgr';
import { endLessMgr } from '../story/endLessMgr';
import { stroyMgr } from '../story/stroyMgr';
import { adUnionMgr } from '../union/adUnionMgr';

/**
 * A fixed seed makes every fight repeatable; it is also the `battleID` that `record` expects.
 */
const SEED = 4711;
/** The team of the campaign, that of a run, and those of a vein */
let team: LineUpTeam;
/**
 * A copy of its own, so emptying it or wounding its heroes leaves the team of the campaign alone.
 */
let run: LineUpTeam;
let vein: LineUpGroup;

await loadTables();

beforeEach(silence);
// Entering has to come first, since the line-up of the campaign is read from the player's data
// right after it.
beforeEach(async () => {
  await enter({ advanced: true });
  // Deliberately not copied: tests shorten `team.heroes` in place, and the next battle must notice
  // it.
  team = dataMgr.getLineUp(BATTLETYPE.GATE_BATTLE, 1, 1)!;
  run = structuredClone(team);
  // Each of the three teams is cloned separately, so they share no list of heroes.
  vein = { order: [1, 2, 3], teams: [1, 2, 3].map((index) => ({ ...structuredClone(team), index })) };
  vi.spyOn(stroyMgr, 'getNowLineUpData').mockReturnValue({ 1: run });
  // These room numbers come back in the tests of the runs as `gateID` and as the room of the
  // enemies.
  vi.spyOn(stroyMgr, 'getEnemyInfo').mockReturnValue({ roomID: 101 });
  vi.spyOn(endLessMgr, 'getNowLineUpData').mockReturnValue({ 1: run });
  vi.spyOn(endLessMgr, 'getEnemyInfo').mockReturnValue({ roomID: 102 });
  vi.spyOn(veinMgr, 'getTeam').mockReturnValue(vein);
  vi.spyOn(veinMgr, 'getLayerPassId').mockReturnValue(Object.keys(cfgMgr.getData('Vein'))[0]!);
  // One hero on each side keeps the arena fights small. They are mocked because the opponents
  // would otherwise have to come from the arena's own data.
  const [ours, theirs] = [legion([sketch('10101')], [], []), legion([sketch('10204', { level: 1 })], [], [])];
  vi.spyOn(arenaMgr, 'getSelfTeam').mockReturnValue(ours.teamLineUps);
  vi.spyOn(arenaMgr, 'getArenaTeam').mockReturnValue(theirs);
  vi.spyOn(arenaMgr, 'getTeamHeroBag').mockReturnValue(theirs.teamHeroBag);
});

/**
 * Functions rather than finished values, so the tables are read when a fight begins. Kinds that
 * are not listed, such as the tree or the vein, start with just their kind and the seed.
 */
const entries: Partial<Record<BATTLETYPE, () => Partial<BattleEntry>>> = {
  [BATTLETYPE.GATE_BATTLE]: () => ({
    mapID: 5010,
    gateNum: 2,
    gateConfig: zipTool.fixGateData(cfgMgr.getData('Gates5010')![2]!.Enemies),
  }),
  [BATTLETYPE.SNOW_BATTLE]: () => ({ gateNum: 3 }),
  [BATTLETYPE.FORGE_BATTLE]: () => ({ gateNum: 101 }),
  // A string here, unlike the number of the forge, and the test of the tower expects it back as
  // the string '101'.
  [BATTLETYPE.TOWER_BATTLE]: () => ({ gateNum: '101' }),
  [BATTLETYPE.STROY_BATTLE]: () => ({ mapID: 1, gateNum: 1, gateConfig: cfgMgr.getData('storyGates')[101] }),
  [BATTLETYPE.ENDLESS_BATTLE]: () => ({ gateNum: 102 }),
  [BATTLETYPE.ORGANIZE_BATTLE]: () => ({ gateNum: 1 }),
  [BATTLETYPE.LOOP_BATTLE]: () => ({ gateConfig: Object.values(cfgMgr.getData('LoopGates'))[0] }),
  [BATTLETYPE.ACTIVE_BATTLE]: () => ({ gateConfig: Object.values(cfgMgr.getData('springBattles'))[0] }),
};

/** Fights a battle, and gives what the server is told: the last part of the route, and the request. */
function fight(battleType: BATTLETYPE): { battle: battleMgr; told?: [route: string, request: any] } {
  const entry: BattleEntry = { battleType, randomSeed: SEED, ...entries[battleType]?.() };
  const battle = watch(entry);
  // A test may fight several times on the same spy. Clearing it makes the first recorded call that
  // of this battle, and the empty implementation keeps the request from being sent.
  const asked = vi
    .spyOn(serverMgr, 'requestServer')
    .mockClear()
    .mockImplementation(() => {});
  // A kind may have no `report`, and a `report` may return nothing to send. In both cases no call
  // is caught and `told` stays undefined.
  fightOf(battleType).report?.({ ...entry, battleMgrObj: battle })?.(vi.fn(), vi.fn());
  const [request] = asked.mock.calls[0] ?? [];
  // Only the part of the route after the last dot is kept, so 'a.b.c' would give 'c'.
  return { battle, told: request && [request.route.split('.').at(-1)!, request.paramentData] };
}

/** The record of a battle of group 1, with what its kind adds. */
const record = (battle: battleMgr, result: number | string, more: object) => ({
  playerId: dataMgr.getPlayerID(),
  caler: dataMgr.getPlayerID(),
  battleType: battle.getBattleType(),
  battleID: SEED,
  groupID: 1,
  battleTeam: null,
  heroes: null,
  enemyInfo: null,
  report: { result, bEndSeed: battle.getBattleSeed() },
  ...more,
});

/** Hit-point rates of a team that nobody has touched */
const unhurt = (battle: battleMgr) => battle.getAllHeroes().map(() => 100);
/**
 * Turns the slots into an object from position to hit points, the form in which runs report their
 * heroes.
 */
const rates = (slots: LineUpSlot[]) => Object.fromEntries(slots.map(({ pos, hp }) => [pos, hp]));

it('a gate is named by its map and its place among the gates of all difficulties', () => {
  // The difficulty has not been raised yet, so the gate keeps its own number 2.
  expect(fight(BATTLETYPE.GATE_BATTLE).told![1].battleReport.gateID).toBe('5010|2');
  localStorageMgr.saveLocal_mapDiffcultState(MAP_DIFFCULTY_STATES.HELL);
  const { battle, told } = fight(BATTLETYPE.GATE_BATTLE);
  // The difficulty is kept in local storage, so it is set back before later tests can meet it.
  localStorageMgr.saveLocal_mapDiffcultState(MAP_DIFFCULTY_STATES.EASY);
  // The gates of the two easier difficulties are counted first. On a map with 10 gates, gate 2
  // would become 22.
  const gateID = `5010|${2 + 2 * cfgMgr.getData('Maps')[5010]!.GateNum}`;
  const stars = battle.getBatleStarState().filter(Boolean).length;
  // For a victory at a gate the result is 2 and the stars on top, so three stars are told as 5.
  expect(told![1]).toEqual({ battleReport: record(battle, 2 + stars, { gateID }) });
});

it('dungeons tell their row, and the forge what the player has chosen to pay for a victory', () => {
  const snow = fight(BATTLETYPE.SNOW_BATTLE);
  expect(snow.told).toEqual(['snowBattleResult', { battleReport: record(snow.battle, 1, { gateID: 3 }) }]);
  // The choice is stored as a string, and with '2' the report below names a cost of 30.
  localStorageMgr.setItem('costPowerIndex', '2');
  const forge = fight(BATTLETYPE.FORGE_BATTLE);
  expect(forge.told).toEqual([
    'runeDungeonResult',
    { battleReport: record(forge.battle, 1, { gateID: 101 }), costVigour: 30 },
  ]);
  // Without heroes the battle is lost, and a defeat must not name any cost.
  team.heroes.length = 0;
  expect(fight(BATTLETYPE.FORGE_BATTLE).told![1].costVigour).toBeUndefined();
});

it("the tower keeps its heroes' wounds, and the enemies of the wave that was lost", () => {
  // The tower's own line-up, empty at first, so the first fight is lost. No enemy is touched in
  // it, hence the expected list of nothing but 100.
  const slots = dataMgr.getLineUp(BATTLETYPE.TOWER_BATTLE, 1, 1)!.heroes;
  const lost = fight(BATTLETYPE.TOWER_BATTLE);
  expect(lost.told).toEqual([
    'reportTowerBattle',
    {
      battleReport: record(lost.battle, -1, { gateID: '101', battleTeam: 1 }),
      heroesInfo: [],
      enemyInfo: { wave: 1, hpList: unhurt(lost.battle) },
    },
  ]);
  // The tower looks its heroes up in a bag of its own, so the slots added next need that bag to be
  // filled.
  dataMgr.towerData.towerLineUps.towerHeroBag = dataMgr.heroBag.heroes;
  // Cloned, because the fight writes hit points into the slots and the campaign's team should not
  // get them.
  slots.push(...structuredClone(team.heroes));
  const { told } = fight(BATTLETYPE.TOWER_BATTLE);
  expect(told![1]).toMatchObject({ battleReport: { report: { result: 1 } }, heroesInfo: slots, enemyInfo: null });
  expect(slots.every(({ hp }) => hp! > 0)).toBe(true);
});

it.each([
  [BATTLETYPE.STROY_BATTLE, 'reportStoryBattle', 101],
  [BATTLETYPE.ENDLESS_BATTLE, 'reportEndlessDBattle', 102],
])('a run (%i) tells how its heroes are, and after a defeat its enemies', (kind, route, roomID) => {
  const { battle, told } = fight(kind);
  // Read only after the fight, when the slots hold the hit points that are left; the report must
  // agree with them.
  const heroes = rates(run.heroes);
  // After a victory just the room is told of the enemies; the defeat below adds their hit points.
  const won = { gateID: roomID, heroes, enemyInfo: { roomID } };
  expect(told).toEqual([route, { battleReport: record(battle, 1, won) }]);
  expect(Object.values(heroes).every((hp) => hp! > 0)).toBe(true);

  // An empty team loses without a blow, so the result is -1 and every enemy is still at 100.
  run.heroes.length = 0;
  const lost = fight(kind);
  const enemyInfo = { roomID, info: { hpList: unhurt(lost.battle) } };
  expect(lost.told![1]).toEqual({ battleReport: record(lost.battle, -1, { gateID: roomID, heroes: {}, enemyInfo }) });
});

describe('the world tree', () => {
  /** What is told of a run of so many seconds, by its last team, with the stars that the gate has already */
  function climb(seconds: number, lastTeam = 2, gateStars: number[] = []): number | undefined {
    // Time, team and seed are dictated rather than played, so the limits can be hit to the second.
    vi.spyOn(treeMgr, 'getBattleTime').mockReturnValue(seconds);
    vi.spyOn(treeMgr, 'getBatleTeamIndex').mockReturnValue(lastTeam);
    vi.spyOn(treeMgr, 'getBattleRandomSeed').mockReturnValue(77);
    // Set anew at each call, as otherwise the stars of an earlier climb would decide whether this
    // one is told.
    dataMgr.getTreeData().gateStars = gateStars;
    const { told } = fight(BATTLETYPE.TREE_BATTLE);
    // The tree reports the seed of its whole run, 77, and not that of the single battle.
    if (told) expect(told[1].battleReport).toMatchObject({ battleID: 77, gateID: 0 });
    return told?.[1].battleReport.report.result;
  }

  it.each([
    [60, 3],
    [61, 2],
    [120, 1],
    [121, 0],
  ])('%i seconds earn %i stars', (seconds, stars) => expect(climb(seconds)).toBe(stars));

  it('is reported once, and only when it was not done better before', () => {
    // A battle won by team 0 or 1 is not the end of the run, so nothing is told yet.
    expect([climb(50, 0), climb(50, 1)]).toEqual([undefined, undefined]);
    // 61 seconds earn 2 stars: with 3 on record nothing is told, with 2 it is, so an equal result
    // still counts. The same holds for 0 against 0.
    expect([climb(61, 2, [3]), climb(61, 2, [2]), climb(121, 2, [0])]).toEqual([undefined, 2, 0]);
    team.heroes.length = 0;
    // A defeat ends the run even with the first team. It is told as -1 when the gate has no entry,
    // and not at all when 0 stars are already on record.
    expect([climb(10, 0), climb(10, 0, [0])]).toEqual([-1, undefined]);
  });
});

it('the arena and friends hear who has won, unless a recorded fight was shown', () => {
  // The result is handed on as it comes, so any recognisable word will do to prove it.
  vi.spyOn(arenaMgr, 'judgeResult').mockReturnValue('ping');
  const { battle, told } = fight(BATTLETYPE.PLAYERS_BATTLE);
  expect(told).toEqual(['reportArenaBattle', { battleReport: record(battle, 'ping', { gateID: 1 }) }]);
  vi.spyOn(arenaMgr, 'getWarContractInfo').mockReturnValue({ battleKey: 'a|b|7' } as never);
  vi.spyOn(arenaMgr, 'judgeContractWarResult').mockReturnValue('b');
  expect(fight(BATTLETYPE.CONTRACT_BATTLE).told).toEqual([
    'changePlayerWarPoint',
    { battleKey: 'a|b|7', winerId: 'b' },
  ]);
  // Now both kinds believe that a recorded fight is being shown, and neither may report it a
  // second time.
  vi.spyOn(arenaMgr, 'getInRecord').mockReturnValue(true);
  for (const kind of [BATTLETYPE.PLAYERS_BATTLE, BATTLETYPE.CONTRACT_BATTLE]) expect(fight(kind).told).toBeUndefined();
});

it('others tell no more than their end, or nothing', () => {
  // Boss 1003 is expected as level 3 in the request, and `changeTimes` as `plusTimes`.
  vi.spyOn(adUnionMgr, 'getNowBossID').mockReturnValue(1003);
  adUnionMgr.changeTimes = 1;
  const told = { level: 3, result: 'win', plusTimes: 1 };
  expect(fight(BATTLETYPE.LOOP_BATTLE).told).toEqual(['challengeBOSS', told]);
  // These two kinds send nothing through `requestServer` when a battle ends.
  for (const kind of [BATTLETYPE.ORGANIZE_BATTLE, BATTLETYPE.ACTIVE_BATTLE]) expect(fight(kind).told).toBeUndefined();
  const claim = vi.spyOn(veinMgr, 'veinReportResult');
  fight(BATTLETYPE.VEIN_BATTLE);
  // All three teams must be emptied to lose the vein. The claim is then counted over both fights,
  // so exactly one call shows that the victory was reported and the defeat was not.
  for (const { heroes } of vein.teams) heroes.length = 0;
  fight(BATTLETYPE.VEIN_BATTLE);
  expect(claim).toHaveBeenCalledOnce();
});
