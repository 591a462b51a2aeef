import { describe, expect, it } from 'vitest';
import { Field } from '../../../tests/support/field';
import { heroObject } from '../heroObject';
import type { SeekKind } from '../skillRows';
import type { Cell } from '../vocabulary';

const { judgeIsAttackRange, getSumPos, getLineAims, getAreaPoint } = heroObject;

describe('reach', () => {
  it.each([
    { what: 'large heroes one cell too far apart', sizes: [2, 2], dx: 3, range: 1, reaches: false },
    { what: 'large heroes side by side', sizes: [2, 2], dx: 2, range: 1, reaches: true },
    { what: 'a small hero beside a large one', sizes: [1, 4], dx: 1, range: 1, reaches: true },
    { what: 'a small hero two cells from a large one', sizes: [1, 4], dx: 3, range: 1, reaches: false },
  ])('$what', ({ sizes, dx, range, reaches }) => {
    const field = new Field();
    const hero = field.hero('ours', 3, 3, {}, sizes[0]);
    const target = field.hero('theirs', 3 + dx, 3, {}, sizes[1]);
    expect(judgeIsAttackRange(hero, target, range)).toBe(reaches);
    expect(judgeIsAttackRange(target, hero, range)).toBe(reaches);
  });

  it('finds the middle of an area', () => {
    const cells = [
      { x: 2, y: 5 },
      { x: 4, y: 8 },
    ];
    expect(getAreaPoint(cells)).toMatchObject({ x: 125, y: 300 });
  });
});

describe('the place of a summon', () => {
  const mother = { x: 5, y: 5 };
  it.each([
    { what: 'of a skill, north', size: 1, north: true, skill: true, place: { x: 4, y: 5 } },
    { what: 'of a skill, south', size: 1, north: false, skill: true, place: { x: 7, y: 6 } },
    { what: 'of a passive, north', size: 1, north: true, skill: false, place: { x: 5, y: 7 } },
    { what: 'of a passive, south', size: 2, north: false, skill: false, place: { x: 5, y: 3 } },
  ])('$what', ({ size, north, skill, place }) => {
    const field = new Field();
    const hero = field.hero('ours', mother.x, mother.y, {}, 2);
    expect(getSumPos(hero, size, field.battle, north, skill)).toEqual(place);
  });

  it('moves on to the next ring, and gives up after the third', () => {
    const field = new Field();
    const hero = field.hero('ours', 5, 5);
    const around = (ring: number) => {
      for (let x = 5 - ring; x <= 5 + ring; x++) for (let y = 5 - ring; y <= 5 + ring; y++) field.hero('theirs', x, y);
    };
    around(1);
    expect(getSumPos(hero, 1, field.battle, true, true)).toEqual({ x: 3, y: 5 });
    around(3);
    expect(getSumPos(hero, 1, field.battle, true, true)).toBeNull();
  });
});

describe('a beam', () => {
  const from = { x: 7, y: 10 };
  // Where others stand, by name
  const others: Record<string, Cell> = {
    up: { x: 7, y: 14 },
    down: { x: 7, y: 6 },
    right: { x: 11, y: 10 },
    beside: { x: 8, y: 12 },
    diagonal: { x: 9, y: 12 },
    behindDiagonal: { x: 11, y: 14 },
    aboveDiagonal: { x: 8, y: 13 },
  };

  const strike = (to: Cell, width: number, { seek = 'enemy' as SeekKind, clip = false, confused = false } = {}) => {
    const field = new Field();
    const hero = field.hero('ours', from.x, from.y);
    hero.isConfusion = confused;
    field.hero('ours', 7, 12).param.Name = 'mate';
    for (const [name, { x, y }] of Object.entries(others)) field.hero('theirs', x, y).param.Name = name;
    const point = { x: (to.x - 0.5) * 50, y: (to.y - 0.5) * 50 };
    return getLineAims(point, hero, field.battle, width, seek, clip).map((other) => other.getHeroName());
  };

  it.each([
    { what: 'straight up', to: others.up, width: 10, hits: ['up'] },
    { what: 'straight down', to: others.down, width: 10, hits: ['down'] },
    { what: 'sideways', to: others.right, width: 10, hits: ['right'] },
    { what: 'wide', to: others.up, width: 100, hits: ['up', 'beside', 'aboveDiagonal'] },
    // Every cell that the edges of the band touch counts.
    { what: 'aslant to the edge', to: others.diagonal, width: 10, hits: ['beside', 'diagonal', 'behindDiagonal'] },
    { what: 'backwards along the diagonal', to: { x: 5, y: 8 }, width: 10, hits: [] },
  ])('$what', ({ to, width, hits }) => {
    expect(strike(to, width)).toEqual(hits);
  });

  it('ends at its point when clipped', () => {
    expect(strike({ x: 7, y: 13 }, 10, { clip: true, seek: 'all' })).toEqual(['mate']);
  });

  it('strikes the side that its skill seeks, but anybody once its owner is confused', () => {
    expect(strike(others.up, 10, { seek: 'mate' })).toEqual(['mate']);
    expect(strike(others.up, 10, { seek: 'enemy', confused: true })).toEqual(['mate', 'up']);
  });
});
