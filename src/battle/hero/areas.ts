/** The shapes in front of and around a hero that its area skills strike. */
import { methodsOf } from '../../core/methods';
import type { battleMgr } from '../battleMgr';
import { getStartPosBySize } from '../grid';
import type { heroObject } from '../heroObject';
import type { SkillData } from '../skillRows';
import { type Cell, Vector2D } from '../vocabulary';
import { judgeHeroCellsIsInRange, judgeHeroDis, judgeIsAttackRange, lowest } from './geometry';
import { isSought } from './lineAims';

type Side = 'north' | 'south' | 'west' | 'east';

const faces: Record<Side, [x: number, y: number]> = { north: [0, 1], south: [0, -1], west: [-1, 0], east: [1, 0] };

/** Where a hero looks first. */
const sidesOf = (hero: heroObject): Side[] =>
  hero.isFaceNorth() ? ['north', 'south', 'west', 'east'] : ['south', 'north', 'east', 'west'];

export const areas = methodsOf<heroObject>()({
  /** Everybody in the first rectangle beside the hero that holds a target. */
  frontObj(skill: SkillData): heroObject[] {
    const battle = this.getBattleMgr();
    const reach = this.getHeroAttackRange(skill.Value.Range, true);
    if (!battle || !isAnybodyNear(battle, this, reach, skill)) return [];
    for (const side of sidesOf(this)) {
      const found = heroesBeside(battle, side, this, reach).filter(
        (hero) => hero.getIsAlive() && isSought(this, hero, skill.Aim.seek),
      );
      if (found.length > 0) {
        this.skillFace = new Vector2D(...faces[side]);
        return found;
      }
    }
    return [];
  },

  /** The cells of the first arc beside the hero that holds a target. */
  arcArea(skill: SkillData): Cell[] {
    const battle = this.getBattleMgr();
    const reach = this.getHeroAttackRange(skill.Value.Range, true);
    if (!battle || !isAnybodyNear(battle, this, reach, skill)) return [];
    let struck: Side[] = [];
    for (const side of sidesOf(this)) {
      // The northern arc keeps the one that was looked at before it: replays count on these cells being struck too.
      struck = side === 'north' ? [...struck, side] : [side];
      if (heroesOn(battle, this, arcOn(side, this, reach, false), skill).length > 0) {
        this.skillFace = new Vector2D(...faces[side]);
        return struck.flatMap((each) => arcOn(each, this, reach, true));
      }
    }
    return [];
  },

  /** The square over the nearest target that covers most heroes. */
  area(skill: SkillData): Cell[] {
    const battle = this.getBattleMgr();
    if (!battle) return [];
    const reach = this.getHeroAttackRange(skill.Value.Range);
    const nearest = lowest(this.seekObj(skill.Aim.seek, reach, true), (hero) => judgeHeroDis(this, hero));
    const cells = nearest ? judgeHeroCellsIsInRange(this, nearest, reach) : [];
    if (cells.length === 0) return [];

    let best: Cell[] = [];
    let most = 0;
    for (const start of squareStarts(mean(cells, 'x'), mean(cells, 'y'), skill.Aim.size!)) {
      const square = getStartPosBySize(start, skill.Aim.size!);
      const covered = battle.getHeroByPos(square).length;
      if (covered <= most) continue;
      best = square;
      most = covered;
    }
    return best;
  },
});

/** Looking at every cell takes long: only where somebody is so near that some of them may be his. */
const isAnybodyNear = (battle: battleMgr, hero: heroObject, reach: number, { Aim }: SkillData): boolean =>
  battle.teamsArray.some((team) =>
    team
      .getTeamHeroes()
      .some((other) => other !== hero && isSought(hero, other, Aim.seek) && judgeIsAttackRange(hero, other, reach)),
  );

function heroesOn(battle: battleMgr, hero: heroObject, cells: Cell[], skill: SkillData): heroObject[] {
  const heroes = battle.getHeroByPos(cells, battle.getMap(), true);
  return heroes.filter((other) => isSought(hero, other, skill.Aim.seek));
}

/** Whoever stands in the rectangle on a side, which is as deep as the reach and as much wider than the hero at both ends. */
function heroesBeside(battle: battleMgr, side: Side, hero: heroObject, reach: number): heroObject[] {
  const found: heroObject[] = [];
  for (let along = -reach; along < hero.heroSize + reach; along++) {
    for (let out = 0; out < reach; out++) {
      const { x, y } = cellBeside(side, hero, along, out);
      const other = battle.getMapCell(x, y);
      if (other && !found.includes(other)) found.push(other);
    }
  }
  return found;
}

/**
 * An arc as deep as the reach, which widens by one cell on both sides for every two that it goes out. The cells on its
 * slanted edge are struck, but heroes on them alone don't make the skill start.
 */
function arcOn(side: Side, hero: heroObject, depth: number, withEdge: boolean): Cell[] {
  const cells: Cell[] = [];
  for (let out = 0; out < depth; out++) {
    const edge = Math.ceil(out / 2);
    const spread = withEdge ? edge : Math.max(0, edge - 1);
    for (let left = -spread, right = hero.heroSize - 1 + spread; left <= right; left++, right--) {
      cells.push(cellBeside(side, hero, left, out));
      if (left < right) cells.push(cellBeside(side, hero, right, out));
    }
  }
  return cells;
}

/** A cell so far along a side of the hero, and so far out from it. */
function cellBeside(side: Side, { heroPos: { x, y }, heroSize }: heroObject, along: number, out: number): Cell {
  switch (side) {
    case 'north':
      return { x: x + along, y: y + heroSize + out };
    case 'south':
      return { x: x + along, y: y - 1 - out };
    case 'west':
      return { x: x - 1 - out, y: y + along };
    case 'east':
      return { x: x + heroSize + out, y: y + along };
  }
}

const mean = (cells: Cell[], axis: 'x' | 'y') => cells.reduce((sum, cell) => sum + cell[axis], 0) / cells.length;

/** The squares of this side to try around a centre that lies on a cell or between two; the first of equals wins. */
function squareStarts(x: number, y: number, side: number): Cell[] {
  const left = Math.floor(x);
  const bottom = Math.floor(y);
  const isOnColumn = x === left;
  const isOnRow = y === bottom;
  const at = (...offsets: [dx: number, dy: number][]) => offsets.map(([dx, dy]) => ({ x: left + dx, y: bottom + dy }));

  if (side % 2 === 1) {
    const k = -(side - 1) / 2;
    if (isOnColumn && isOnRow) return at([k, k]);
    if (isOnRow) return at([k, k], [k + 1, k]);
    if (isOnColumn) return at([k, k], [k, k + 1]);
    return at([k, k], [k, k + 1], [k + 1, k + 1], [k + 1, k]);
  }
  const k = -side / 2;
  if (isOnColumn && isOnRow) return at([k + 1, k + 1], [k + 1, k], [k, k], [k, k + 1]);
  if (isOnRow) return at([k + 1, k]);
  if (isOnColumn) return at([k, k + 1]);
  return at([k + 1, k + 1]);
}
