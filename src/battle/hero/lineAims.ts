/** The heroes on a beam. */
import type { battleMgr } from '../battleMgr';
import type { heroObject } from '../heroObject';
import type { SeekKind } from '../skillRows';
import type { Point } from '../view';
import { BATTLE_LINE, BATTLE_ROW, CELLSIZE, type Cell, Vector2D } from '../vocabulary';
import { range, rectangle, toCell } from './geometry';

interface Bounds {
  left: number;
  right: number;
  bottom: number;
  top: number;
}

/** Rows that a column has before an edge line has touched it */
const BELOW_ALL = 0;
const ABOVE_ALL = 99;

const wholeNumbers = (from: number, to: number) => range(from, to - from + 1);

/**
 * The heroes, each once, on a band of so many pixels from the hero's centre towards a point and on to the edge of the
 * field; with `clip`, only as far as the point. Dead and hidden heroes are among them.
 */
export function getLineAims(
  to: Point,
  hero: heroObject,
  battle: battleMgr,
  width: number,
  seek: SeekKind | null = null,
  clip = false,
): heroObject[] {
  const from = hero.heroVec;
  const bounds = clip
    ? {
        left: toCell(Math.min(to.x, from.x)),
        right: toCell(Math.max(to.x, from.x)),
        bottom: toCell(Math.min(to.y, from.y)),
        top: toCell(Math.max(to.y, from.y)),
      }
    : { left: 1, right: BATTLE_LINE, bottom: 1, top: BATTLE_ROW };
  const isStraight = to.x === from.x || to.y === from.y;
  const cells = isStraight ? straightBand(from, to, width, bounds) : slantedBand(from, to, width, bounds);
  const heroes = battle.getHeroByPos(cells, battle.getMap(), true);
  if (!isStraight || !hero.isConfusion) return heroes.filter((other) => other !== hero && isSought(hero, other, seek));
  // A confused hero strikes whoever comes first, and all behind.
  const first = heroes.findIndex((other) => other !== hero);
  return first < 0 ? [] : heroes.slice(first);
}

/** Whether a skill on cells means a hero of this team. */
export function isSought(hero: heroObject, other: heroObject, seek: SeekKind | null): boolean {
  if (seek === 'enemy' || seek === 'enemySelf') return other.team !== hero.team;
  if (seek === 'mate' || seek === 'onlyMate') return other.team === hero.team;
  return true;
}

function straightBand(from: Point, to: Point, width: number, bounds: Bounds): Cell[] {
  const across = (center: number) => wholeNumbers(toCell(center - width / 2), toCell(center + width / 2));
  const along = (start: number, end: number, low: number, high: number) =>
    end > start ? wholeNumbers(toCell(start), high) : wholeNumbers(low, toCell(start));
  return to.x === from.x
    ? rectangle(across(from.x), along(from.y, to.y, bounds.bottom, bounds.top))
    : rectangle(along(from.x, to.x, bounds.left, bounds.right), across(from.y));
}

/** Between two edge lines: each column takes the cells from the highest row that the upper one touches to the lowest of the lower. */
function slantedBand(from: Point, to: Point, width: number, bounds: Bounds): Cell[] {
  const slope = (to.y - from.y) / (to.x - from.x);
  const length = new Vector2D(to.x - from.x, to.y - from.y).length();
  const dx = ((Math.abs(to.y - from.y) / length) * width) / 2;
  const dy = ((Math.abs(to.x - from.x) / length) * width) / 2;
  const rises = (to.x - from.x) * (to.y - from.y) >= 0;
  const upper = { x: rises ? from.x - dx : from.x + dx, y: from.y + dy };
  const lower = { x: rises ? from.x + dx : from.x - dx, y: from.y - dy };

  const top = new Array<number>(BATTLE_LINE + 2).fill(BELOW_ALL);
  const bottom = new Array<number>(BATTLE_LINE + 2).fill(ABOVE_ALL);
  for (let column = 1; column <= BATTLE_LINE; column++) {
    const edge = column * CELLSIZE;
    const high = toCell(upper.y + slope * (edge - upper.x));
    const low = toCell(lower.y + slope * (edge - lower.x));
    for (const touched of [column, column + 1]) {
      top[touched] = Math.max(top[touched], high);
      bottom[touched] = Math.min(bottom[touched], low);
    }
  }

  const start = (x: number) => (to.x >= from.x ? Math.ceil(x / CELLSIZE) : Math.floor(x / CELLSIZE));
  const first = to.x > from.x ? Math.min(start(upper.x), start(lower.x)) : bounds.left;
  const last = to.x > from.x ? bounds.right : Math.max(start(upper.x), start(lower.x));
  const [lowest, highest] =
    to.y > from.y ? [Math.floor(from.y / CELLSIZE), bounds.top] : [bounds.bottom, Math.ceil(from.y / CELLSIZE)];

  const cells: Cell[] = [];
  for (let x = Math.max(first, 1); x <= Math.min(last, BATTLE_LINE); x++) {
    const rows = columnRows(top[x], bottom[x]);
    for (const y of rows) if (y >= lowest && y <= highest) cells.push({ x, y });
  }
  return cells;
}

const isRow = (row: number): boolean => row !== BELOW_ALL && row !== ABOVE_ALL;

/** The outermost rows first, then those between them downwards. */
function columnRows(top: number, bottom: number): number[] {
  if (!isRow(top) || !isRow(bottom)) return [top, bottom].filter(isRow);
  const rows = [top, bottom];
  for (let row = top - 1; row > bottom; row--) rows.push(row);
  return rows;
}
