/*
 * Checks where the moves that open some skills put a hero, and what becomes of the strike behind
 * them. `cast` builds a field from a scene, gives the hero a skill whose strike has one condition,
 * and queues it. The move is done when that call returns, so cases read cell and state without
 * running frames. Where several cells are free, the expected one follows from the fixed order of
 * the search.
 */
import { describe, expect, it } from 'vitest';
import { Field, skill } from '../../../tests/support/field';
import type { heroObject } from '../heroObject';
import type { CastCondition } from '../skillRows';
import { type Cell, HEROSTATE, Vector2D } from '../vocabulary';

/**
 * For bigger heroes `at` is the corner with the lowest column and row. `reach` becomes the skill's
 * `Range`, and mates serve to occupy cells.
 */
interface Scene {
  at: Cell;
  size?: number;
  reach?: number;
  enemies: (Cell & { size?: number; north?: boolean })[];
  mates?: Cell[];
  face?: [number, number];
}

/** Casts with a condition; the first enemy is the target. */
function cast(type: CastCondition, { at, size = 1, reach = 2, enemies, mates = [], face = [0, 1] }: Scene) {
  const field = new Field();
  const hero = field.hero('ours', at.x, at.y, {}, size);
  const others = enemies.map(({ x, y, size, north = false }) =>
    Object.assign(field.hero('theirs', x, y, {}, size), { heroFace: north ? 'north' : 'south' }),
  );
  for (const { x, y } of mates) field.hero('ours', x, y);
  const row = { delay: 0, do: 3, endTime: 3, condition: [{ type }] };
  hero.curSkill = skill({}, { Range: reach }, {}, { Handle: { attack: row } });
  hero.skillFace = new Vector2D(...face);
  // Skill and facing must be set before this call, since the move reads both within it.
  hero.addPrepareHandle(0, others.slice(0, 1));
  return { field, hero, others };
}

/**
 * The state is needed beside the cell: a jump onto the hero's own cell and no jump at all leave
 * the same position.
 */
const landed = ({ heroPos, heroState }: heroObject) => [heroPos, heroState];

describe('blink', () => {
  // Facing south, the back of a size 2 hero at (7, 12) is row 14, tried from column 7 up; facing
  // north it is row 11, tried from column 8 down. In the third case (7, 13) and (8, 13) are taken,
  // so the right side follows, with (8, 12) first.
  it.each([
    { what: 'behind a hero that faces south', enemies: [{ x: 7, y: 12, size: 2 }], to: { x: 7, y: 14 } },
    { what: 'behind a hero that faces north', enemies: [{ x: 7, y: 12, size: 2, north: true }], to: { x: 8, y: 11 } },
    {
      what: 'to its side, when its back is covered',
      enemies: [
        { x: 7, y: 12 },
        { x: 7, y: 13 },
        { x: 8, y: 13 },
      ],
      to: { x: 8, y: 12 },
    },
  ])('$what', ({ enemies, to }) => {
    const { field, hero } = cast('blink', { at: { x: 1, y: 1 }, enemies });
    expect(landed(hero)).toEqual([to, HEROSTATE.JUMP]);
    expect([field.battle.getMapCell(to.x, to.y), field.battle.getMapCell(1, 1)]).toEqual([hero, null]);
    expect(hero.prepareHandle).toHaveLength(1);
  });
});

describe('flash', () => {
  const line = [
    { x: 7, y: 12 },
    { x: 7, y: 15 },
  ];

  it('lands behind the farthest enemy on the line, and strikes back along it', () => {
    const { hero } = cast('flash', { at: { x: 7, y: 10 }, enemies: line });
    // Beyond the enemy in row 15 lies row 16, where columns 6 to 8 are tried in that order.
    expect(landed(hero)).toEqual([{ x: 6, y: 16 }, HEROSTATE.JUMP]);
    expect(hero.curSkill.oriVes).toMatchObject({ x: 325, y: 475 });
    // The centre moves from (325, 475) to (275, 775), and the facing is that way.
    expect(hero.skillFace).toMatchObject({ x: -50, y: 300 });
  });

  // The larger part of the facing picks the side tried first. For (3, 1) that is column 8 from row
  // 13 down, for (1, 3) row 13 from column 8 down: the same corner. A part of 0 offers no cells on
  // its side.
  it.each<{ face: [number, number]; to: Cell }>([
    { face: [3, 1], to: { x: 8, y: 13 } },
    { face: [1, 3], to: { x: 8, y: 13 } },
    { face: [-3, -1], to: { x: 6, y: 11 } },
    { face: [-1, 0], to: { x: 6, y: 11 } },
    { face: [0, -1], to: { x: 8, y: 11 } },
  ])('picks its side by the facing $face', ({ face, to }) => {
    const { hero } = cast('flash', { at: { x: 1, y: 1 }, enemies: [{ x: 7, y: 12 }], face });
    expect(hero.heroPos).toEqual(to);
  });

  it('stays where there is no room behind, and strikes towards its mark', () => {
    // With a facing straight up these three are the only landing cells, so the mates fill them
    // all.
    const mates = [6, 7, 8].map((x) => ({ x, y: 16 }));
    const { hero, others } = cast('flash', { at: { x: 7, y: 10 }, enemies: line, mates });
    expect(landed(hero)).toEqual([{ x: 7, y: 10 }, HEROSTATE.RELEX]);
    expect(hero.curSkill.oriVes).toEqual(others[1].heroVec);
  });
});

describe('flicker', () => {
  it('steps away from the crowd', () => {
    const enemies = [
      { x: 7, y: 11 },
      { x: 6, y: 11 },
    ];
    const { hero } = cast('flicker', { at: { x: 7, y: 10 }, reach: 3, enemies });
    // The search runs right and down from (7, 9). A later cell must be strictly farther from the
    // enemy to win, so (9, 9) holds against the row below.
    expect(landed(hero)).toEqual([{ x: 9, y: 9 }, HEROSTATE.JUMP]);
  });

  it('turns back at the edge of the field', () => {
    const { hero } = cast('flicker', { at: { x: 2, y: 10 }, reach: 5, enemies: [{ x: 3, y: 10 }] });
    // The search goes left to column 1, turns once, and ends at an offset of 4, which is still
    // below the reach of 5.
    expect(hero.heroPos).toEqual({ x: 6, y: 10 });
  });

  it('stays with nobody near, but jumps all the same', () => {
    // The enemy is beyond twice the reach, so only the hero's own cell is searched, and a hero may
    // always be put there.
    const { hero } = cast('flicker', { at: { x: 7, y: 10 }, enemies: [{ x: 7, y: 20 }] });
    expect(landed(hero)).toEqual([{ x: 7, y: 10 }, HEROSTATE.JUMP]);
  });
});

describe('attackFlicker', () => {
  // In the first case (7, 8) would be out of reach and counts 0. In the third no cell within a
  // step reaches the enemy, so the way of (7, 10) is capped to (2, 2).
  it.each([
    { what: 'keeps near enemies just in reach', at: { x: 7, y: 10 }, enemies: [{ x: 7, y: 11 }], to: { x: 7, y: 9 } },
    { what: 'closes in on the nearest', at: { x: 7, y: 10 }, enemies: [{ x: 7, y: 14 }], to: { x: 7, y: 12 } },
    { what: 'comes as near as a step allows', at: { x: 2, y: 2 }, enemies: [{ x: 9, y: 12 }], to: { x: 4, y: 4 } },
    { what: 'stays when nobody is left', at: { x: 7, y: 10 }, enemies: [], to: { x: 7, y: 10 } },
  ])('$what', ({ at, enemies, to }) => {
    const { hero } = cast('attackFlicker', { at, enemies });
    expect(landed(hero)).toEqual([to, HEROSTATE.JUMP]);
  });

  it('gives the strike up when the fireworks found nobody and no cell is better', () => {
    const field = new Field();
    const hero = field.hero('ours', 7, 10);
    hero.curSkill = skill({}, { Range: 2 });
    hero.curSkill.Handle = { attack: { delay: 0, condition: [{ type: 'attackFlicker' }] } };
    hero.param.accumulation2 = true;
    hero.addPrepareHandle(0, []);
    // The condition answers false here, which drops the queued strike, and the mark is used up.
    expect([hero.prepareHandle, hero.param.accumulation2]).toEqual([[], false]);
  });
});
