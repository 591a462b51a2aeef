/*
 * Checks how the store picks, edits and saves line-ups, and how hero pieces take their place on
 * the grid. The tests share the one dataMgr, so a fresh player is entered before each of them and
 * spies on the shared managers are undone after it. The store keeps two copies of a line-up: the
 * one the player edits, and in playerData the one the server confirmed. Choosing a group and a
 * team decides which edited line-up is read; saving compares it with the confirmed copy and calls
 * a server route when they differ. The server routes are replaced by spies, so the checks look at
 * what would be sent.
 */
import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { enterAs, heroAt } from '../../../tests/support/player';
import { loadTables } from '../../../tests/support/tables';
import { BATTLETYPE, TEAMNAME } from '../battleKinds';
import { managers } from '../managers';
import type { LineUpGroup, LineUpSlot, LineUpTeam } from '../records';
import { dataMgr } from './dataMgr';
import type { FoughtHero } from './lineUpSaving';
import type { GridPiece } from './placement';
import type { Legion } from './playerData';

const { GATE_BATTLE, IDLE_BATTLE, TOWER_BATTLE, TREE_BATTLE } = BATTLETYPE;

beforeAll(loadTables);
beforeEach(() => enterAs());
afterEach(() => vi.restoreAllMocks());

const team = (index: number, ...heroes: LineUpSlot[]): LineUpTeam => ({ index, heroes });
/**
 * The name serves as a marker: a test reads it back to see from which source a line-up came.
 */
const group = (name: string): LineUpGroup => ({ name, order: [1], teams: [team(1)] });
/**
 * The same marker goes into the line-up and into the hero bag, so that one legion can prove the
 * origin of both.
 */
const legion = (name: string): Legion => ({
  teamLineUps: group(name),
  teamHeroBag: [heroAt(0, name)],
  teamRuneBag: [],
  teamEquipBag: [],
});

/** A grid piece with no more than placement and line-ups ask for. */
const piece = (size: number, slot?: LineUpSlot): GridPiece =>
  ({
    // A piece without a slot is one that is not placed: start and line-up are undefined, and
    // getIsInLineUp is false.
    getSize: () => size,
    getStartPos: () => slot && { x: slot.x, y: slot.y },
    getLineUp: () => slot && { ...slot },
    getIsInLineUp: () => !!slot,
  }) as GridPiece;

describe('the edited group', () => {
  // Choices are made one after the other. In the first row 7 is remembered as the last three-team
  // group and 2 as the last single one, so 99 goes back to 7. In the second row a further 0 goes
  // back to 2.
  test.each([
    ['the last three-team group again', GATE_BATTLE, [7, 2, 99], 7],
    ['the last single group again', GATE_BATTLE, [7, 2, 99, 0], 2],
    ['exploration has but one', IDLE_BATTLE, [4], 1],
    ['the tower does not touch it', TOWER_BATTLE, [4], 3],
  ])('%s', (_, kind, chosen, edited) => {
    // Group 3 is chosen first, so that the rows for exploration and the tower show a difference:
    // exploration resets the number to 1, the tower returns early and leaves the 3.
    dataMgr.setEditTeamsNum(GATE_BATTLE, 3);
    for (const number of chosen) dataMgr.setEditTeamsNum(kind, number);
    expect(dataMgr.getEditTeamsNum(GATE_BATTLE)).toBe(edited);
    // The chosen number is ignored for a kind with its own line-up and for a replay, so both
    // answer 1 whatever was chosen before.
    expect([dataMgr.getEditTeamsNum(TOWER_BATTLE), dataMgr.getEditTeamsNum(GATE_BATTLE, true)]).toEqual([1, 1]);
  });

  test('the next player begins without the choices of the last', () => {
    // After 3 and 8 all four fields differ from their starting values: group 8, last single 3,
    // last three-team 8, and team 2 from the next call. A field that init forgot would show.
    for (const number of [3, 8]) dataMgr.setEditTeamsNum(GATE_BATTLE, number);
    dataMgr.setEditOrderNum(GATE_BATTLE, 2);
    dataMgr.init();
    const { editTeamsNum, editOrderNum, lastEditOneTeamNum, lastEditThreeTeamNum } = dataMgr;
    expect([editTeamsNum, editOrderNum, lastEditOneTeamNum, lastEditThreeTeamNum]).toEqual([1, 1, 1, 6]);
  });

  test('a team number that no group has becomes 1', () => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    // Teams 0 to 3 are accepted, so 3 is stored first. Then 4 and -1 each log an error and fall
    // back to 1, which is why console.error is silenced.
    for (const number of [3, 4, -1]) dataMgr.setEditOrderNum(GATE_BATTLE, number);
    expect(dataMgr.getOrderNum()).toBe(1);
  });
});

describe('line-ups and bags by battle kind', () => {
  // Every possible source gets a name or hero of its own. A wrong branch in getTeam or
  // getOriHeroBag then answers with a visible wrong name instead of a similar line-up.
  beforeEach(() => {
    dataMgr.addHeroes([heroAt(0, 'own')]);
    dataMgr.towerData.towerLineUps.towerHeroBag = [heroAt(0, 'tower')];
    for (const [number, own] of Object.entries(dataMgr.groups)) own.name = `group ${number}`;
    dataMgr.towerData.towerLineUps[1].name = 'tower';

    const { arenaMgr, battleVerifyMgr, endLessMgr, stroyMgr, veinMgr } = managers;
    vi.spyOn(arenaMgr, 'getSelfTeam').mockReturnValue(group('self'));
    vi.spyOn(arenaMgr, 'getArenaTeam').mockReturnValue(legion('enemy'));
    vi.spyOn(arenaMgr, 'getSelfTeamHeroBag').mockReturnValue(legion('self').teamHeroBag);
    vi.spyOn(arenaMgr, 'getTeamHeroBag').mockReturnValue(legion('enemy').teamHeroBag);
    vi.spyOn(veinMgr, 'getTeam').mockReturnValue(group('vein'));
    // Runs have no group name to mark them, so the bag positions 8 and 9 tell the story run from
    // the endless run.
    vi.spyOn(stroyMgr, 'getNowLineUpData').mockReturnValue({ 1: { heroes: [{ pos: 8, x: 1, y: 1 }] } });
    vi.spyOn(endLessMgr, 'getNowLineUpData').mockReturnValue({ 1: { heroes: [{ pos: 9, x: 1, y: 1 }] } });
    // In a replay selfTeam is read in two ways: as a group itself for ordinary kinds, and through
    // its teamLineUps for arena kinds. Spreading a group and a legion together gives it both,
    // under different names.
    vi.spyOn(battleVerifyMgr, 'getBattleInfo').mockReturnValue({
      selfTeam: { ...group('replayed'), ...legion('replayed arena') },
      arenaEnemy: legion('replayed enemy'),
    });
  });

  const teamName = (kind: BATTLETYPE, which: number | string, replay?: boolean) =>
    (dataMgr.getTeam(kind, which, replay) as LineUpGroup).name;
  // heroAt puts its second argument into b[0], so the marker is read there. An empty bag gives
  // undefined rather than an error.
  const bagOwner = (kind: BATTLETYPE, side: string, replay?: boolean) =>
    dataMgr.getOriHeroBag(kind, side, replay)[0]?.b[0];

  // The last column is the same throughout, because a replay takes the bags from selfTeam for any
  // kind. Of the two arena kinds, CONTRACT_BATTLE uses the stored bag of the arena at once, while
  // PLAYERS_BATTLE does so only in a recorded fight and otherwise uses the player's own.
  test.each([
    ['GATE_BATTLE', 'group 3', 'own', 'replayed', 'replayed arena'],
    ['SNOW_BATTLE', 'group 3', 'own', 'replayed', 'replayed arena'],
    ['FORGE_BATTLE', 'group 3', 'own', 'replayed', 'replayed arena'],
    ['LOOP_BATTLE', 'group 3', 'own', 'replayed', 'replayed arena'],
    ['TREE_BATTLE', 'group 3', 'own', 'replayed', 'replayed arena'],
    ['VEIN_BATTLE', 'vein', 'own', 'replayed', 'replayed arena'],
    ['PLAYERS_BATTLE', 'self', 'own', 'replayed arena', 'replayed arena'],
    ['CONTRACT_BATTLE', 'self', 'self', 'replayed arena', 'replayed arena'],
  ] as const)('%s fights with %s and the bags of %s', (name, team, owner, replayedTeam, replayedOwner) => {
    const kind = BATTLETYPE[name];
    // Arena kinds are asked by side, all others by group number. Group 3 is used because its name
    // differs from that of group 1, the default.
    const which = ['self'].includes(team) ? TEAMNAME.PLAYER : 3;
    expect(teamName(kind, which)).toBe(team);
    expect(bagOwner(kind, TEAMNAME.PLAYER)).toBe(owner);
    expect(teamName(kind, TEAMNAME.PLAYER, true)).toBe(replayedTeam);
    expect(bagOwner(kind, TEAMNAME.PLAYER, true)).toBe(replayedOwner);
  });

  test('the tower has a group and bags of its own', () => {
    // The number is used directly as a key of towerLineUps, which is why it has to be 1, the
    // number that getEditTeamsNum gives for this kind.
    expect(teamName(TOWER_BATTLE, 1)).toBe('tower');
    expect(bagOwner(TOWER_BATTLE, TEAMNAME.PLAYER)).toBe('tower');
  });

  test('the other side of the arena has its own, and so has the player in a recorded fight', () => {
    const kind = BATTLETYPE.PLAYERS_BATTLE;
    expect([teamName(kind, TEAMNAME.PLAYER2), bagOwner(kind, TEAMNAME.PLAYER2)]).toEqual(['enemy', 'enemy']);
    // The plain text works here because sides are compared with TEAMNAME.PLAYER2 by value.
    expect([teamName(kind, 'player2', true), bagOwner(kind, 'player2', true)]).toEqual([
      'replayed enemy',
      'replayed enemy',
    ]);
    // This flag alone moves the player's side of PLAYERS_BATTLE from his own bag to the one stored
    // by the arena.
    vi.spyOn(managers.arenaMgr, 'getInRecord').mockReturnValue(true);
    expect(bagOwner(kind, TEAMNAME.PLAYER)).toBe('self');
  });

  test('exploration and runs have a single team, whatever group and team are asked for', () => {
    dataMgr.exploreLineUp.heroes = [{ pos: 7, x: 4, y: 2 }];
    const kinds = [IDLE_BATTLE, BATTLETYPE.STROY_BATTLE, BATTLETYPE.ENDLESS_BATTLE];
    // getLineUp returns whatever has no teams property as it is, so group 5 and team 2 are never
    // looked up.
    expect(kinds.map((kind) => dataMgr.getLineUp(kind, 5, 2)?.heroes[0].pos)).toEqual([7, 8, 9]);
  });

  test('a group that is missing is made as its kind needs it', () => {
    // With no groups at all, getTeam has to create what it returns. The tree needs three teams and
    // so gets three numbers in its order; other kinds that use these groups get one.
    dataMgr.groups = {};
    expect(dataMgr.getTeam(TREE_BATTLE, 8)).toEqual({ name: '', order: [1, 2, 3], teams: [] });
    expect(dataMgr.getTeam(GATE_BATTLE, 3)).toEqual({ name: '', order: [1], teams: [] });
    // The new group is stored and not just returned, so later edits to it are not lost.
    expect(dataMgr.groups[3].order).toEqual([1]);
    dataMgr.setEditTeamsNum(TREE_BATTLE, 8);
    // The new group has an order of three but no teams, and fewer teams than the order asks for
    // already counts as empty.
    expect(dataMgr.judgeThreeLineUpIsEmpty(TREE_BATTLE)).toBe(true);
  });
});

describe('saving a team', () => {
  const stored = [
    { pos: 1, x: 1, y: 1 },
    { pos: 2, x: 3, y: 1 },
    { pos: 3, x: 5, y: 1 },
  ];
  const [a, b, c] = stored;

  // Both copies start with the same three heroes. Whatever a test then changes in dataMgr.groups
  // is the whole difference that saving can find.
  beforeEach(() => {
    dataMgr.setEditTeamsNum(GATE_BATTLE, 2);
    dataMgr.setEditOrderNum(GATE_BATTLE, 1);
    dataMgr.refreshLineUp(GATE_BATTLE, { 2: { name: '', order: [1], teams: [team(1, ...stored)] } });
  });

  // Runs one save and returns what happened, as text. The spies never answer, so a save that is
  // sent leaves just its route in the list and calls no callback.
  function save(kind: BATTLETYPE): string[] {
    const calls: string[] = [];
    const { serverMgr } = managers;
    for (const route of ['setGroupTeams', 'explorationTeam', 'updateTowerLineUp'] as const) {
      vi.spyOn(serverMgr, route).mockImplementation((...sent: unknown[]) => {
        // The route is followed by its first two arguments, with arrays shortened to their length.
        // Later arguments, such as callbacks, are cut off.
        calls.push([route, ...sent.slice(0, 2)].map((part) => (Array.isArray(part) ? part.length : part)).join(' '));
      });
    }
    const callback = (name: string) => () => calls.push(name);
    dataMgr.juageLineUpData(kind, callback('success'), callback('failure'), callback('unchanged'));
    return calls;
  }

  // The first hero is the leader, so a change in the first place counts, while the order of the
  // rest does not. Hit points are not part of what is saved. The text stays "2 1" for three
  // heroes, two or none, so its 1 is no count of heroes.
  test.each([
    ['the others in another order', [a, c, b], 'unchanged'],
    ['only hit points', [{ ...a, hp: 5 }, b, c], 'unchanged'],
    ['another leader', [b, a, c], 'setGroupTeams 2 1'],
    ['a hero moved by one cell', [a, b, { ...c, x: 6 }], 'setGroupTeams 2 1'],
    ['a hero less', [a, b], 'setGroupTeams 2 1'],
    ['nobody left', [], 'setGroupTeams 2 1'],
  ])('%s', (_, heroes, outcome) => {
    dataMgr.groups[2].teams[0].heroes = heroes;
    expect(save(GATE_BATTLE)).toEqual([outcome]);
  });

  test('who stands as before fights in the order that the server knows, as hurt as he is', () => {
    // The order is taken back from the confirmed copy, a, b, c, but the 40 hit points exist only
    // in the edited one. The save must therefore reorder the edited slots and not replace them.
    dataMgr.groups[2].teams[0].heroes = [a, { ...c, hp: 40 }, b];
    save(GATE_BATTLE);
    expect(dataMgr.groups[2].teams[0].heroes).toEqual([a, b, { ...c, hp: 40 }]);
  });

  test('each kind has its own route; one that can not be saved fails', () => {
    dataMgr.exploreLineUp.heroes = [a];
    dataMgr.towerData.towerLineUps[1].teams[0].heroes = [a, b];
    expect(save(IDLE_BATTLE)).toEqual(['explorationTeam 1']);
    expect(save(TOWER_BATTLE)).toEqual(['updateTowerLineUp 1 2']);
    expect(save(TREE_BATTLE)).toEqual(['failure']);
    // Only the confirmed copy goes; the edited group 2 is still there. With nothing to compare it
    // to, the save reports failure instead of sending.
    delete dataMgr.playerData.groups[2];
    expect(save(GATE_BATTLE)).toEqual(['failure']);
  });

  test('the order of teams is saved when it changed, and fails for a group that the server does not know', () => {
    // The spy does nothing, so the one order that is sent yields no outcome. That leaves two
    // outcomes for three calls.
    const send = vi.spyOn(managers.serverMgr, 'setGroupTeamsOrder').mockImplementation(() => {});
    const outcome = vi.fn();
    const saveOrder = () =>
      dataMgr.juageLineUpOrder(
        GATE_BATTLE,
        undefined,
        () => outcome('failure'),
        () => outcome('unchanged'),
      );
    dataMgr.setEditTeamsNum(GATE_BATTLE, 6);
    saveOrder();
    // Only the edited order changes, so the second call finds a difference from the confirmed one
    // and sends it.
    dataMgr.groups[6].order = [2, 1, 3];
    saveOrder();
    delete dataMgr.playerData.groups[6];
    saveOrder();
    expect(send).toHaveBeenCalledExactlyOnceWith(6, [2, 1, 3], undefined, expect.any(Function));
    expect(outcome.mock.calls).toEqual([['unchanged'], ['failure']]);
  });

  test('what the player has changed since he saved stays', () => {
    const group = { name: '', order: [1, 2, 3], teams: [team(1, a), team(2, b), team(3)] };
    dataMgr.refreshLineUp(GATE_BATTLE, { 6: group });
    const edited = dataMgr.groups[6];
    edited.order = [3, 2, 1];
    edited.teams[0].heroes = [{ ...a, x: 9 }];
    edited.teams[1].heroes = [{ ...b, x: 9 }];
    // From here the first team no longer counts as changed, so the 8 of the reply wins over the
    // player's 9. The second team was moved but not confirmed and keeps its 9.
    dataMgr.confirmGroup(6, { index: 1, heroes: [{ ...a, x: 9 }] });
    // The server knows better where the first team stands, and of a hero in the third.
    const reply = { ...group, teams: [team(1, { ...a, x: 8 }), team(2, b), team(3, c)] };
    dataMgr.refreshLineUp(GATE_BATTLE, { 6: reply });
    expect(dataMgr.groups[6]).toEqual({
      name: '',
      order: [3, 2, 1],
      teams: [team(1, { ...a, x: 8 }), team(2, { ...b, x: 9 }), team(3, c)],
    });
    // The confirmed copy takes the reply whole, without the player's pending changes. These can
    // then still be found as differences by the next save.
    expect(dataMgr.playerData.groups[6]).toEqual(reply);
  });

  test('line-ups of a reply replace both copies', () => {
    const changed = { 3: { name: 'new', order: [1], teams: [team(1, a)] } };
    dataMgr.refreshLineUp(GATE_BATTLE, changed);
    dataMgr.refreshLineUp(IDLE_BATTLE, team(1, b));
    // A reply without line-ups must leave the present ones alone; otherwise the next line would
    // find no group 3.
    dataMgr.refreshLineUp(GATE_BATTLE, undefined);
    // Emptying the edited team shows that the two copies share no objects: the confirmed one must
    // keep its hero.
    dataMgr.groups[3].teams[0].heroes = [];
    expect(dataMgr.playerData.groups[3]).toEqual(changed[3]);
    expect([dataMgr.exploreLineUp, dataMgr.playerData.exploreLineUp]).toEqual([team(1, b), team(1, b)]);
  });
});

test('hit points of a battle are kept slot by slot, in the order in which its heroes were made', () => {
  const hero = (uID: number, rate: number, id = '10101'): FoughtHero => ({
    uID,
    getHeroId: () => id,
    getIsAlive: () => rate > 0,
    getHeroHPRate: () => rate,
    // The rate jumps to 50 when the buffs are set up, so the result reveals for which hero that
    // was done before his rate was read.
    getBuffMaster: () => ({ initBuff: () => (rate = 50) }),
    getBattleAttris: () => {},
  });
  const battle = (...heroes: FoughtHero[]) => ({
    getBattleType: () => TOWER_BATTLE,
    getTeamByName: () => ({ getTeamHeroes: () => heroes }),
  });
  const [fighting] = dataMgr.towerData.towerLineUps[1].teams;
  fighting.heroes = [1, 2, 3].map((pos) => ({ pos, x: pos, y: 1 }));
  // Reads through the team held by the store at the time of the call, so it shows changes made by
  // later saves.
  const rates = () => fighting.heroes.map(({ hp }) => hp);

  // The heroes come out of order. Sorted by uID they are 10001 with 70, 10002 with 0 and 10003,
  // which fill slots 1 to 3. The last has id 10841, and his 50 instead of 100 shows that his buffs
  // were set up first.
  dataMgr.saveTowerTroopBlood(battle(hero(10003, 100, '10841'), hero(10001, 70), hero(10002, 0)), TEAMNAME.PLAYER, 1);
  expect(rates()).toEqual([70, 0, 50]);
  expect(dataMgr.judgeLineUpIsAlive(fighting)).toBe(true);

  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  // One hero against three slots can not be matched, so nothing is written and an error says that
  // the numbers of heroes in team and line-up differ.
  dataMgr.saveTowerTroopBlood(battle(hero(10001, 1)), TEAMNAME.PLAYER, 1);
  expect(rates()).toEqual([70, 0, 50]);
  expect(error).toHaveBeenCalledWith('队伍与阵容中的英雄数量不一样');
});

test('a team is alive while someone has hit points or has not fought yet', () => {
  const slot = (hp?: number) => ({ pos: 1, x: 1, y: 1, hp });
  // A missing rate counts as full strength, so one such hero keeps a team with a fallen one alive.
  // A team without heroes is not alive.
  expect(
    [[slot(0), slot(0)], [slot(0), slot()], [slot(3)], []].map((heroes) =>
      dataMgr.judgeLineUpIsAlive(team(1, ...heroes)),
    ),
  ).toEqual([false, true, true, false]);
});

describe('the grid', () => {
  beforeEach(() => dataMgr.initLinupMap());

  // A position is the lower left cell of a piece. Size 2 at x 13 covers columns 13 and 14 and
  // fits; at x 14 it would need column 15. Size 3 at y 7 would need row 9, while size 2 ends in
  // row 8.
  test.each([
    ['out over the right edge', 2, 14, 7, false, false],
    ['in the corner', 2, 13, 7, false, true],
    ['above the top', 3, 1, 7, false, false],
    ['left of the exploration block', 2, 3, 2, true, false],
    ['the same place in any other line-up', 2, 3, 2, false, true],
  ])('%s', (_, size, x, y, idleOnly, fits) => {
    expect(dataMgr.checkCanPutHero(piece(size), { x, y }, idleOnly)).toBe(fits);
  });

  test('a piece holds its cells until it leaves, and nobody else its own', () => {
    const standing = piece(2, { pos: 1, x: 13, y: 1 });
    dataMgr.setHeroToMap(standing);
    // A piece of size 2 fills two by two cells, here columns 13 and 14 in rows 1 and 2.
    expect(dataMgr.lineupMap.filter(Boolean)).toHaveLength(4);
    // The tested place covers columns 12 and 13 in rows 2 and 3, so the two pieces share one cell,
    // column 13 of row 2. One is enough to refuse it.
    expect(dataMgr.checkCanPutHero(piece(2), { x: 12, y: 2 })).toBe(false);
    dataMgr.delHeroFromMap(standing);
    expect(dataMgr.lineupMap.every((cell) => cell === null)).toBe(true);
    // This piece sticks out over the right edge. The map is one flat list, so a cell in column 15
    // of row 1 must not be written as column 1 of row 2, which the next line checks.
    dataMgr.setHeroToMap(piece(2, { pos: 1, x: 14, y: 1 }));
    expect(dataMgr.checkCanPutHero(piece(2), { x: 1, y: 2 })).toBe(true);
  });

  // For size 2 the start moves on from 2 to 3 between 124 and 125. A bigger piece dropped at the
  // same point begins further left: at 100 size 2 begins at 2, size 4 at 1.
  test.each([
    [2, 100, 2],
    [2, 124, 2],
    [2, 125, 3],
    [3, 125, 3],
    [3, 126, 2],
    [3, 149, 2],
    [4, 100, 1],
  ])('a piece of size %i dropped at %i begins at %i', (size, at, start) => {
    expect(dataMgr.getStartPos({ x: at, y: at }, size)).toEqual({ x: start, y: start });
  });

  test('pieces become the edited team, each hero once', () => {
    dataMgr.setEditTeamsNum(GATE_BATTLE, 1);
    const slots = [4, 5, 4].map((pos, i) => ({ pos, x: 1 + 2 * i, y: 1 }));
    // The third slot repeats bag position 4 and is dropped, with the first one kept. The last
    // piece has no slot and adds nothing.
    dataMgr.generateLineup(GATE_BATTLE, [...slots.map((slot) => piece(2, slot)), piece(2)]);
    expect(dataMgr.getLineUp(GATE_BATTLE, 1)?.heroes).toEqual(slots.slice(0, 2));
    expect([dataMgr.judgeHeroInLine(5), dataMgr.judgeHeroInLine(6)]).toEqual([true, false]);
    // Leader is whoever stands first in the list, so slots 0 and 1 change places and 4, 5 becomes
    // 5, 4.
    dataMgr.setLeader(GATE_BATTLE, 1);
    expect(dataMgr.getLineUp(GATE_BATTLE, 1)?.heroes.map(({ pos }) => pos)).toEqual([5, 4]);
  });
});

test('team space: up to 100 by prop, nearly endless for exploration', () => {
  // 130 lies above the limit, so the 100 proves the cap. Exploration does not depend on the prop.
  dataMgr.refreshProps({ 9911: 130 });
  expect([dataMgr.getTeamSpace(), dataMgr.getTeamSpace(IDLE_BATTLE)]).toEqual([[100], [9999]]);
});
