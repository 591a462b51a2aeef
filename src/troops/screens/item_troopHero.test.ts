/*
 * Tests the hero piece on a headless node: its place and size, its presses, its rating and its
 * part in a team. Before each test a new player is entered and a new piece taken, and the event
 * manager and the notices are replaced by recorders that write to told. Press tests compare that
 * list, while the others read the piece or the stored line-up directly.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { drag, hold, pass, show, tap } from '../../../tests/support/headless';
import { enterAs, heroAt } from '../../../tests/support/player';
import { loadTables } from '../../../tests/support/tables';
import { BATTLETYPE, TEAMNAME } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { eventMgr } from '../../core/eventMgr';
import { managers } from '../../core/managers';
import { heroMgr } from '../../core/models/heroMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { Node } from '../../engine';
import { guideMgr } from '../../shell/guideMgr';
import { takeCell } from '../../widgets/cells';
import { item_troopHero } from './item_troopHero';

let piece: item_troopHero;
/**
 * Events about this piece and notices, in the order in which they came.
 */
let told: string[];

beforeAll(loadTables);
beforeEach(() => {
  enterAs();
  // The piece needs a parent: a long press reads the parent's children to bring it to the front,
  // and heroShow returns at once without one.
  piece = takeCell(item_troopHero, show(new Node('grid')));
  told = [];
  // Replaces the real dispatch, so no listener runs. Events that carry another node are left out.
  vi.spyOn(eventMgr, 'dispatchEvent').mockImplementation((name, key, argument) => {
    if (argument === piece.node) told.push(`${name} ${key}`);
  });
  vi.spyOn(managers.noticeMgr, 'show').mockImplementation((_, text) => told.push(text));
});

const at = (x: number, y: number, hp?: number) => ({ pos: 0, x, y, hp });

// A cell is 50 wide. Size 3 at 4, 2 adds (3 / 2 - 1) * 50 = 25 to 200 and 100, which gives 225,
// 125. The bar is 150 at full health, so 40 gives 60, and 250 is cut to 100.
it.each([
  [10101, at(1, 1), 2, { x: 50, y: 50 }, 0.62, 150],
  [10504, at(4, 2, 40), 3, { x: 225, y: 125 }, 0.95, 60],
  [10101, at(1, 1, 250), 2, { x: 50, y: 50 }, 0.62, 150],
])('stands in the middle of its cells: %d at %o', (id, slot, size, place, scale, bar) => {
  const row = cfgMgr.getHeroesInofById(id) ?? cfgMgr.getHeroesInofById(10101);
  // initHeroItem asks for the row once, so one answer with the wanted size is enough, whatever
  // size the tables give.
  vi.spyOn(dataMgr, 'getEquipHeroInfo').mockReturnValueOnce({ ...row, Size: size });
  piece.initHeroItem(true, heroAt(0, 10101), slot);
  expect([piece.node.position, piece.scaleNode.node.scaleX, piece.bloodUI.width]).toEqual([place, scale, bar]);
});

it('tells of taps, and of presses that pick it up whatever the finger does', async () => {
  piece.initHeroItem(true, heroAt(0, 10101), at(1, 1), 'chanllengeHero');
  await tap(piece.node);
  // Long enough to count as a hold. Neither this nor the drag may end in a click as well, hence
  // take, take and no click between them.
  await hold(piece.node, 0.3);
  await drag(piece.node, { x: 300 }, 0.5);
  await tap(piece.node);
  const [click, take] = ['ClickTroopHero chanllengeHero', 'GetMoveHero chanllengeHero'];
  expect(told.splice(0)).toEqual([click, take, take, click]);

  // The one event expected comes from the long press: a piece that can't be held tells of a click
  // instead. The tap after it is silent because a guide is running.
  piece.initHeroItem(false, heroAt(0, 10101), at(1, 1));
  await hold(piece.node, 0.3);
  vi.spyOn(guideMgr, 'getIsInGuiding').mockReturnValue(true);
  await tap(piece.node);
  expect(told.splice(0)).toEqual(['ClickTroopHero troopHero']);
  // Otherwise later tests would run as if in a guide, where a long press returns before it does
  // anything.
  vi.restoreAllMocks();
});

it('leaves the given explorers of a new player where they are', async () => {
  // Taken from the settings that the piece itself compares with, so the test holds when the given
  // heroes change.
  const { GSID } = cfgMgr.getData('NewPlayerInit').initHeroes.Settings.heroes[0]!;
  piece.initHeroItem(true, heroAt(0, GSID), at(7, 6), 'page_noviceLineup');
  await hold(piece.node, 0.3);
  // A single entry also shows that no GetMoveHero went out.
  expect(told).toEqual(['英雄不可移动']);
});

it('fights better with bonds that work, and with runes', () => {
  const hero = heroAt(0, 10101);
  piece.initHeroItem(true, hero, at(1, 1));
  const alone = piece.getHeroFight();
  piece.refresh([{ GSID: 'Human', workCount: 1, count: 3 }]);
  expect(piece.getHeroFight()).toBeGreaterThan(alone);
  // Key 3 matches the 3 in the hero's r below. initHeroItem clears the bonds, so the second gain
  // comes from the rune alone.
  dataMgr.runeBag.runes[3] = { b: [1101, 3], m: { PATT: 50 }, e: {} };
  piece.initHeroItem(true, { ...hero, r: [3, null, null, null] }, at(1, 1));
  expect(piece.getHeroFight()).toBeGreaterThan(alone);
});

// Only the first talent counts: 10 is one for leaders, 1015 is not. 999999 is passed over, so 10
// still comes first after it.
it.each([
  [[10], true],
  [[999999, 10, 1015], true],
  [[1015, 10], false],
  [[], false],
])('leads with a talent for it only where that comes first: %o', (t, leads) => {
  piece.initHeroItem(true, heroAt(0, 10101, { t }), at(1, 1));
  piece.setCap(true);
  expect(piece.isLeaderAndHaveTelent()).toBe(leads);
  piece.setCap(false);
  expect(piece.isLeaderAndHaveTelent()).toBe(false);
});

it('counts for the space of its team while it is dragged in', () => {
  // Without a slot the piece is not in the line-up, and its pos is the hero's place in the bag.
  piece.initHeroItem(true, heroAt(4, 10101));
  expect([piece.getIsInLineUp(), piece.getLineUp()]).toEqual([false, { pos: 4, x: 0, y: 0, hp: 100 }]);
  piece.setToLineup(BATTLETYPE.GATE_BATTLE, 1, 1);
  // The same array is read after both calls. setToLineup puts the hero in front and setOutLineup
  // takes the front one away, so the two belong in pairs.
  const { heroes } = dataMgr.getLineUp(BATTLETYPE.GATE_BATTLE, 1, 1)!;
  expect(heroes).toEqual([{ pos: 4 }]);
  piece.setOutLineup(BATTLETYPE.GATE_BATTLE, 1, 1);
  expect(heroes).toEqual([]);
});

it('takes the runes of an opponent from his own bag', () => {
  const hero = heroAt(0, 10101, { r: [0, null, null, null] });
  // A strong rune in the player's own bag, under the number that the hero carries. It may only
  // count in the second rating, where the state is no longer the opponent's.
  dataMgr.runeBag.runes[0] = { b: [1101, 0], m: { PATT: 5000 }, e: {} };
  piece.initHeroItem(true, hero, at(1, 1), 'arenaMatchTroopHero', 255, true, TEAMNAME.PLAYER2);
  const theirs = piece.getHeroFight();
  piece.initHeroItem(true, hero, at(1, 1));
  expect(piece.getHeroFight()).toBeGreaterThan(theirs);
});

it('drops in from above', async () => {
  piece.initHeroItem(true, heroAt(0, 10101), at(1, 1), 'troopHero', 0);
  expect(piece.node.opacity).toBe(0);
  piece.heroShow();
  expect(piece.node.scaleX).toBe(2);
  // Outlasts both motions, 0.2 seconds for the opacity and 0.3 for the scale.
  await pass(0.4);
  expect([piece.node.scaleX, piece.node.opacity]).toEqual([1, 255]);
  expect(heroMgr.getHeroSpace(piece.getHeroData())).toBe(piece.getSpace());
});
