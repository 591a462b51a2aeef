/** Distances and places on the grid, counted from the centres of the squares that heroes cover. */
import type { battleMgr } from '../battleMgr';
import { getStartPosBySize } from '../grid';
import type { heroObject } from '../heroObject';
import { BATTLE_LINE, BATTLE_ROW, CELLSIZE, type Cell, Vector2D } from '../vocabulary';

export function getCenter(cell: Cell, size: number): Cell {
  return { x: cell.x + (size - 1) / 2, y: cell.y + (size - 1) / 2 };
}

export function toPixels(center: Cell): Vector2D {
  return new Vector2D((center.x - 0.5) * CELLSIZE, (center.y - 0.5) * CELLSIZE);
}

/** The column or row in which a pixel lies. */
export const toCell = (pixel: number): number => Math.ceil(pixel / CELLSIZE);

/** The larger of the two axis distances between the centres of a square and of a hero. */
export function judgePosAndSizeDisHero(cell: Cell, size: number, hero: heroObject): number {
  const offset = (size - hero.heroSize) / 2;
  return Math.max(Math.abs(cell.x - hero.heroPos.x + offset), Math.abs(cell.y - hero.heroPos.y + offset));
}

/** Whether a hero reaches a target, from where it stands or from another cell. */
export function judgeIsAttackRange(
  hero: heroObject,
  target: heroObject,
  range: number,
  cell: Cell = hero.heroPos,
): boolean {
  return judgePosAndSizeDisHero(cell, hero.heroSize, target) < (hero.heroSize + target.heroSize) / 2 + range;
}

/** Straight from centre to centre, in cells. */
export function judgeHeroDis(a: heroObject, b: heroObject): number {
  const offset = (a.heroSize - b.heroSize) / 2;
  return new Vector2D(a.heroPos.x - b.heroPos.x + offset, a.heroPos.y - b.heroPos.y + offset).length();
}

/** The first of those with the lowest value. */
export function lowest<T>(list: readonly T[], value: (entry: T) => number): T | undefined {
  let best: T | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const entry of list) {
    const current = value(entry);
    if (best && current >= least) continue;
    best = entry;
    least = current;
  }
  return best;
}

/** Those of a target's cells that a hero reaches, column by column. */
export function judgeHeroCellsIsInRange(hero: heroObject, target: heroObject, range: number): Cell[] {
  const center = getCenter(hero.heroPos, hero.heroSize);
  const reach = hero.heroSize / 2 + range;
  return getStartPosBySize(target.heroPos, target.heroSize).filter(
    ({ x, y }) => Math.abs(x - center.x) < reach && Math.abs(y - center.y) < reach,
  );
}

/** `count` whole numbers from a first one on, rising or falling. */
export function range(from: number, count: number, step = 1): number[] {
  const numbers: number[] = [];
  for (let i = 0; i < count; i++) numbers.push(from + i * step);
  return numbers;
}

/** Cells column by column, in the order of the lists. */
export function rectangle(columns: number[], rows: number[]): Cell[] {
  const cells: Cell[] = [];
  for (const x of columns) for (const y of rows) cells.push({ x, y });
  return cells;
}

/** The pixel centre of the cells' bounding box. */
export function getAreaPoint(cells: Cell[]): Vector2D {
  const left = Math.min(99, ...cells.map(({ x }) => x));
  const right = Math.max(0, ...cells.map(({ x }) => x));
  const bottom = Math.min(99, ...cells.map(({ y }) => y));
  const top = Math.max(0, ...cells.map(({ y }) => y));
  return toPixels({ x: left + (right - left) / 2, y: bottom + (top - bottom) / 2 });
}

/**
 * Places for a square of size n around a hero, some cells away from it, by the side on which they lie. Those beside the
 * hero lie no further back than itself. `south` and `west`: how far before the ring the places on these sides begin.
 */
export function getRing(hero: heroObject, distance: number, size: number, north: boolean, south = size, west = size) {
  const side = hero.heroSize + 2 * distance;
  const left = hero.heroPos.x - distance;
  const bottom = hero.heroPos.y - distance;
  const isOnFacingSide = (row: number) => (north ? row >= hero.heroPos.y : row <= hero.heroPos.y + hero.heroSize - 1);
  return {
    N: rectangle(range(left, side + 1), [bottom + side]),
    S: rectangle(range(left + side - size, side + 1, -1), [bottom - south]),
    E: rectangle([left + side], range(bottom + side - 1, side + 1, -1).filter(isOnFacingSide)),
    W: rectangle([left - west], range(bottom, side + 1).filter(isOnFacingSide)),
  };
}

/** The free place for a square that lies closest to a cell, if there is any. */
export function getNearestPlace(cell: Cell, size: number, battle: battleMgr): Cell | undefined {
  const cells = rectangle(range(1, BATTLE_LINE), range(1, BATTLE_ROW));
  const free = cells.filter((place) => battle.judgeIsCanPutHero(place, size));
  return lowest(free, ({ x, y }) => new Vector2D(x - cell.x, y - cell.y).length());
}

/**
 * Where a summon of size n fits next to its mother: in the first free place of the three rings around her. A place that
 * a skill asks for lies beside her, any other before or behind her.
 */
export function getSumPos(
  mother: heroObject,
  size: number,
  battle: battleMgr,
  north: boolean,
  skill: boolean,
): Cell | null {
  for (let ring = 0; ring < 3; ring++) {
    const { N, S, E, W } = getRing(mother, ring, size, north);
    const order = skill ? (north ? [W, E, N, S] : [E, W, S, N]) : north ? [N, S, W, E] : [S, N, E, W];
    const map = battle.getMap();
    const free = order.flat().find((cell) => battle.judgeIsCanPutHero(cell, size, null, map, map, false));
    if (free) return free;
  }
  return null;
}
