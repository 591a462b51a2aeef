/*
 * Pins down which squares count as free and what the grids hold after heroes are placed, moved or
 * looked up. A new battle before each test starts with empty grids. The stub heroes carry a
 * position that moves with them, so both the hero and the cells can be checked after a move.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { battleMgr } from './battleMgr';
import { judgeIsCanPutHeroNoPut } from './grid';
import type { heroObject } from './heroObject';
import type { Cell } from './vocabulary';

/** As much of a hero as the grid asks for. */
function piece(x: number, y: number, size: number): heroObject {
  // Replaced by `setPos`; the grid finds the cells to clear by this position.
  let pos: Cell = { x, y };
  const hero = {
    getHeroName: () => '',
    getHeroPos: () => pos,
    getHeroSize: () => size,
    setPos: (cell: Cell) => (pos = cell),
  };
  return hero as unknown as heroObject;
}

let battle: battleMgr;
beforeEach(() => {
  battle = new battleMgr();
});

/**
 * Indices count from 0, row by row with 14 to a row, so (1, 2) is 14.
 */
const occupied = (grid = battle.getMap()) => grid.flatMap((hero, index) => (hero ? [index] : []));

describe('squares on the field', () => {
  // On 14 columns and 38 rows a hero of size 3 may appear only where all its cells have x ≤ 13 and
  // y ≤ 36: from (12, 36) it would cover column 14, from (11, 34) it ends at (13, 36).
  it.each([
    [2, 13, 37, true, false],
    [2, 14, 37, false, false],
    [2, 13, 38, false, false],
    [3, 12, 36, true, false],
    [3, 11, 34, true, true],
    [1, 15, 1, false, true],
    [1, 0, 1, false, false],
  ])('size %i at (%i, %i): on the grid %s, free to appear on %s', (size, x, y, inside, canAppear) => {
    expect(battle.judgeIsInSide({ x, y }, size)).toBe(inside);
    expect(judgeIsCanPutHeroNoPut({ x, y }, size, battle.getMap(), null)).toBe(canAppear);
  });

  it('takes column 15 for the first of the next row', () => {
    const next = piece(1, 2, 1);
    battle.setHeroToMap(next);
    expect(judgeIsCanPutHeroNoPut({ x: 15, y: 1 }, 1, battle.getMap(), null)).toBe(false);
    expect(judgeIsCanPutHeroNoPut({ x: 15, y: 1 }, 1, battle.getMap(), next)).toBe(true);
  });
});

describe('heroes on the field', () => {
  // Cells are taken column by column: (1, 1) and (1, 2) succeed, (2, 1) stops it, and (2, 2) stays
  // empty.
  it('keeps the cells before the first one that is taken', () => {
    battle.setHeroToMap(piece(2, 1, 1));
    const hero = piece(1, 1, 2);
    expect(battle.setHeroToMap(hero)).toBe(false);
    expect(
      battle.getHeroByPos([
        { x: 1, y: 1 },
        { x: 1, y: 2 },
        { x: 2, y: 2 },
      ]),
    ).toEqual([hero, hero]);
  });

  // Its own cells don't block it. They are cleared before the position changes, or indices 0 and
  // 14 would stay taken.
  it('moves a hero into a square that overlaps its own', () => {
    const hero = piece(1, 1, 2);
    battle.setHeroToMap(hero);
    expect(battle.judgeIsCanPutHero({ x: 2, y: 1 }, 2, hero)).toBe(true);
    expect(hero.getHeroPos()).toEqual({ x: 2, y: 1 });
    expect(occupied()).toEqual([1, 2, 15, 16]);
  });

  it('leaves a hero where it is when the square is taken or only tested', () => {
    const hero = piece(1, 1, 1);
    battle.setHeroToMap(hero);
    battle.setHeroToMap(piece(2, 1, 1));
    expect(battle.judgeIsCanPutHero({ x: 2, y: 1 }, 1, hero)).toBe(false);
    expect(battle.judgeIsCanPutHero({ x: 3, y: 1 }, 1, hero, undefined, undefined, false)).toBe(true);
    expect(occupied()).toEqual([0, 1]);
  });

  // The square is tested on the second grid, but old cells are cleared on the first alone, so the
  // second keeps 0 and gains 4.
  it('remembers on the second grid where an assassin came from', () => {
    const second = battle.getBattleAssassinMap();
    const hero = piece(1, 1, 1);
    battle.setHeroToMap(hero);
    battle.setHeroToMap(hero, second);
    battle.judgeIsCanPutHero({ x: 5, y: 1 }, 1, hero, second, battle.getMap());
    expect(occupied()).toEqual([4]);
    expect(occupied(second)).toEqual([0, 4]);
  });

  it('lists a hero once for each cell, or once', () => {
    const hero = piece(1, 1, 2);
    battle.setHeroToMap(hero);
    const cells = battleMgr.getStartPosBySize({ x: 1, y: 1 }, 2);
    // The listed hero has no `x` and column 99 is off the grid, so neither adds to the four cells.
    expect(battle.getHeroByPos([...cells, hero, { x: 99, y: 1 }])).toHaveLength(4);
    expect(battle.getHeroByPos(cells, undefined, true)).toEqual([hero]);
  });
});
