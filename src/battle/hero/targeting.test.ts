/*
 * Checks how a hero chooses its targets: seekObj gathers candidates by kind and range, random,
 * ever and the methods of a rule narrow them down, and findAim does the whole for a skill, giving
 * heroes or, for some areas, cells. Tests place heroes on known cells and fix draws by name, so a
 * pick can be worked out by hand. A hero remembers its target between calls, so the order of calls
 * within a test matters.
 */
import { describe, expect, it } from 'vitest';
import { Field, skill } from '../../../tests/support/field';
import type { heroObject } from '../heroObject';
import type { AimRule, SeekKind } from '../skillRows';
import type { Cell } from '../vocabulary';

const names = (heroes: heroObject[]) => heroes.map((hero) => hero.getHeroName());
const aimed = (Aim: Partial<AimRule>, Range = 3) =>
  skill({}, { Range }, {}, { Aim: { func: 'some', seek: 'enemy', num: 1, ...Aim } });

/** A hero between two mates, one of them hurt, and two enemies, one of them hidden. */
function scene() {
  // The order of creation shows in the results. At range 3 from row 10, row 12 is in reach and row
  // 20 is not.
  const field = new Field();
  const named = (name: string, side: 'ours' | 'theirs', x: number, y: number, attris = {}) => {
    const hero = field.hero(side, x, y, attris);
    hero.param.Name = name;
    return hero;
  };
  const hero = named('self', 'ours', 7, 10);
  return {
    field,
    hero,
    hurt: named('hurt', 'ours', 6, 10, { curHP: 5000 }),
    whole: named('whole', 'ours', 8, 10),
    seen: named('seen', 'theirs', 7, 12),
    hidden: Object.assign(named('hidden', 'theirs', 6, 12), { selectable: false }),
    far: named('far', 'theirs', 7, 20),
  };
}

describe('whom a hero looks for', () => {
  // Neither far nor hidden may turn up. The cure kinds also leave out self and whole, which are
  // not hurt.
  it.each<[SeekKind, string[]]>([
    ['enemy', ['seen']],
    ['enemySelf', ['seen', 'self']],
    ['mate', ['self', 'hurt', 'whole']],
    ['onlyMate', ['hurt', 'whole']],
    ['cureMate', ['hurt']],
    ['cureOnlyMate', ['hurt']],
    ['all', ['self', 'hurt', 'whole', 'seen']],
    ['allNotSelf', ['hurt', 'whole', 'seen']],
  ])('%s', (kind, found) => {
    expect(names(scene().hero.seekObj(kind, 3))).toEqual(found);
  });

  it('finds hidden enemies where the skill allows it, and anybody but itself when confused', () => {
    const { hero } = scene();
    expect(names(hero.seekObj('enemy', 3, true))).toEqual(['seen', 'hidden']);
    // Confusion overrides the kind: an unhurt mate and an enemy are found although a cure was
    // asked for, but the hidden enemy still is not.
    hero.isConfusion = true;
    expect(names(hero.seekObj('cureMate', 3))).toEqual(['hurt', 'whole', 'seen']);
  });

  it('finds nobody where it would only find itself', () => {
    const hero = new Field().hero('ours', 1, 1);
    expect(hero.seekObj('all', 3)).toEqual([]);
  });

  // 3 + 2 cells at 500 thousandths make 2.5, cut to 2. Range 0 and a negative pRange both end at
  // 1. With half, 3 and an addRange of 3 give 5, not 6.
  it.each([
    { range: 0, attris: {}, half: false, reach: 1 },
    { range: 3, attris: { addRange: 2, pRange: 500 }, half: false, reach: 2 },
    { range: 3, attris: { addRange: 3 }, half: true, reach: 5 },
    { range: 3, attris: { pRange: -200 }, half: false, reach: 1 },
  ])('reaches $reach cells with range $range and $attris', ({ range, attris, half, reach }) => {
    expect(new Field().hero('ours', 1, 1, attris).getHeroAttackRange(range, half)).toBe(reach);
  });
});

describe('whom it picks', () => {
  // Hit points fall along the line: 8000, 6000, 4000.
  const line = (field: Field) => [1, 2, 3].map((x) => field.hero('theirs', x, 5, { curHP: 10000 - 2000 * x }));

  it('draws one hero after the other, without drawing when all are taken', () => {
    const field = new Field();
    const hero = field.hero('ours', 1, 1);
    const [a, b, c] = line(field);
    // Of three, 0.4 × 3 = 1.2 picks index 1, which is b. Of the remaining a and c, 0.4 × 2 = 0.8
    // picks index 0, which is a.
    field.draws.取随机的英雄 = 0.4;
    expect(hero.random([a, b, c], 2)).toEqual([b, a]);
    expect(field.drawn).toHaveLength(2);
    expect(hero.random([a, b, c], 3)).toEqual([a, b, c]);
    expect(hero.random([a, b, c], 99)).toEqual([a, b, c]);
    expect(field.drawn).toHaveLength(2);
  });

  it('strikes a taunting hero first, without a draw', () => {
    const field = new Field();
    const hero = field.hero('ours', 1, 1);
    const [a, b, c] = line(field);
    field.buff('2114');
    c.addHeroBuff(c, '2114');
    expect(hero.random([a, b, c], 1)).toEqual([c]);
    expect(hero.ever([a, b, c], 1, aimed({}))).toEqual([c]);
    expect(field.drawn).toEqual([]);
  });

  it('stays with its target while that can be struck, until told otherwise', () => {
    const field = new Field();
    const hero = field.hero('ours', 1, 4);
    const [a, b, c] = line(field);
    field.draws.取随机的英雄 = 0;
    // Range 1 from row 4 reaches a in row 5, so a stays the target in the second call although the
    // list no longer names it.
    const attack = aimed({}, 1);
    expect(hero.ever([a, b, c], 1, attack)).toEqual([a]);
    expect(hero.ever([b, c], 1, attack)).toEqual([a]);
    a.selectable = false;
    expect(hero.ever([b, c], 1, attack)).toEqual([b]);
    // The list is turned round so that c proves a new draw; a kept target would still be b.
    hero.setPriorTarget(null);
    expect(hero.ever([c, b], 1, attack)).toEqual([c]);
  });

  it('puts the hero that it was told to strike before its own choice', () => {
    const field = new Field();
    const hero = field.hero('ours', 1, 4);
    const [, b, c] = line(field);
    hero.setPriorTarget(c);
    field.draws.取随机的英雄 = 0;
    expect(hero.findAim(aimed({ method: 'random' }))).toEqual([c]);
    // The ordered target comes first and lessHP adds its own choice, again c with 4000. The
    // duplicate stays in the list.
    expect(hero.findAim(aimed({ method: 'lessHP', num: 2 }))).toEqual([c, c]);
    // From 1, 4 to 3, 5 is two columns and one row, at 50 units each.
    expect(hero.skillFace).toMatchObject({ x: 100, y: 50 });
    c.dieLogic();
    expect(hero.findAim(aimed({ method: 'lessHP' }))).toEqual([b]);
  });

  // picks are places in the line. When nobody has the buff, effectMax still gives an enemy but
  // haveBuff gives none. Methods in a list work as a chain: haveBuff leaves 0 and 1, then lessHP
  // takes 1 with 6000, as 2 has less but no buff. Without a method, num is not applied.
  it.each<{ method: AimRule['method']; picks: number[]; more?: Partial<AimRule> }>([
    { method: 'lessHP', picks: [2] },
    { method: 'lessHPV', picks: [2] },
    { method: 'effectMax', picks: [1], more: { buffID: '2101' } },
    { method: 'effectMax', picks: [0], more: { buffID: '2103' } },
    { method: 'haveBuff', picks: [0, 1], more: { buffID: '2101', num: 2 } },
    { method: 'haveBuff', picks: [], more: { buffID: '2103' } },
    { method: 'mateSureID', picks: [1], more: { heroID: '10731' } },
    { method: ['haveBuff', 'lessHP'], picks: [1], more: { buffID: '2101', num: 99 } },
    { method: undefined, picks: [0, 1, 2] },
  ])('$method $more', ({ method, picks, more }) => {
    const field = new Field();
    const hero = field.hero('ours', 1, 4);
    const enemies = line(field);
    enemies[1].heroID = '10731';
    field.buff('2101', { AddType: 'VALUE' });
    field.draws.取随机的英雄 = 0;
    // Enemy 1 bears the buff from two givers and enemy 0 from one, which makes 1 the greatest for
    // effectMax.
    for (const [bearer, from] of [
      [0, 0],
      [1, 0],
      [1, 1],
    ]) {
      enemies[bearer].addHeroBuff(enemies[from], '2101', { damage: {} });
    }
    expect(hero.findAim(aimed({ method, ...more }))).toEqual(picks.map((i) => enemies[i]));
  });
});

describe('areas', () => {
  // Rows grow to the north. size is the striking hero's own size, while side is that of the struck
  // square.
  const strike = (func: AimRule['func'], Range: number, enemies: Cell[], { north = true, size = 1, side = 2 } = {}) => {
    const field = new Field();
    const hero = field.hero('ours', 7, 10, {}, size);
    hero.heroFace = north ? 'north' : 'south';
    const others = enemies.map(({ x, y }) => field.hero('theirs', x, y));
    const aims = hero.findAim(aimed({ func, size: side }, Range));
    return { aims, others, face: hero.skillFace && [hero.skillFace.x, hero.skillFace.y] };
  };

  it.each([
    { what: 'facing south', north: false, hit: 1, face: [0, -1] },
    { what: 'facing north', north: true, hit: 0, face: [0, 1] },
  ])('strikes the side that it faces first: $what', ({ north, hit, face }) => {
    // There is one enemy on either side, so the hero's face alone decides between them.
    const enemies = [
      { x: 7, y: 11 },
      { x: 8, y: 9 },
    ];
    const struck = strike('frontObj', 1, enemies, { north });
    expect(struck.aims).toEqual([struck.others[hit]]);
    expect(struck.face).toEqual(face);
  });

  it('turns to the sides when nobody is ahead or behind', () => {
    const struck = strike('frontObj', 2, [{ x: 9, y: 10 }]);
    expect(struck.aims).toEqual(struck.others);
    expect(struck.face).toEqual([1, 0]);
  });

  const rows = (cells: Cell[]) => {
    // Grouped and sorted, because the shape counts here and not the order of the cells.
    const byRow: Record<number, number[]> = {};
    for (const { x, y } of cells) (byRow[y] ??= []).push(x);
    for (const columns of Object.values(byRow)) columns.sort((a, b) => a - b);
    return byRow;
  };

  it('strikes an arc that widens with the distance, its rim included', () => {
    const { aims } = strike('arcArea', 4, [{ x: 7, y: 13 }]);
    expect(rows(aims as Cell[])).toEqual({ 11: [7], 12: [6, 7, 8], 13: [6, 7, 8], 14: [5, 6, 7, 8, 9] });
    // Cell 5, 14 is part of the arc above, yet an enemy standing there alone does not set off the
    // strike.
    expect(strike('arcArea', 4, [{ x: 5, y: 14 }]).aims).toEqual([]);
  });

  it('strikes to the south as well when a hero that faces south finds its targets in the north', () => {
    // At range 1 each arc is a single cell, and the one that the hero faces comes first.
    const { aims } = strike('arcArea', 1, [{ x: 7, y: 11 }], { north: false });
    expect(aims).toEqual([
      { x: 7, y: 9 },
      { x: 7, y: 11 },
    ]);
  });

  // The first cell is the corner with the lowest x and y. From 6, 11 a side of 2 spans columns 6
  // and 7 and rows 11 and 12, which takes in the three enemies; a side of 3 has 7, 12 as its
  // middle.
  it.each([
    {
      what: 'the first of four squares around a single hero',
      side: 2,
      enemies: [{ x: 7, y: 12 }],
      at: { x: 7, y: 12 },
    },
    {
      what: 'the square that covers most',
      side: 2,
      enemies: [
        { x: 7, y: 12 },
        { x: 6, y: 11 },
        { x: 6, y: 12 },
      ],
      at: { x: 6, y: 11 },
    },
    { what: 'the square in whose middle a hero stands', side: 3, enemies: [{ x: 7, y: 12 }], at: { x: 6, y: 11 } },
  ])('covers $what', ({ side, enemies, at }) => {
    const { aims } = strike('area', 5, enemies, { side });
    expect(aims).toHaveLength(side * side);
    expect(aims[0]).toEqual(at);
  });
});
