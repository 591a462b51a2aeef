/** The grid on which a line-up is edited: 14 columns by 8 rows, cells counted from 1. */
import { Constant } from '../constants';
import { methodsOf } from '../methods';
import type { HeroRow } from '../models/heroRows';
import type { HeroRecord, LineUpSlot } from '../records';
import type { DataMgr } from './dataMgr';

export const COLUMNS = 14;
export const ROWS = 8;
const CELLSIZE = 50;

export interface Cell {
  x: number;
  y: number;
}

/** A hero on the grid, as the troop screens show it. */
export interface GridPiece {
  getSize(): number;
  /** Its top-left cell, if it stands on the grid */
  getStartPos(): Cell | undefined;
  getHeroData(): HeroRecord;
  getLineUp(): LineUpSlot | undefined;
  getIsInLineUp(): boolean;
  /** The hero's row, equipment applied */
  getHeroInof(): HeroRow;
  getHeroFight(): number;
  isLeaderAndHaveTelent(): boolean;
}

type Grid = (GridPiece | null)[];

export const placement = methodsOf<DataMgr>()({
  initLinupMap(): void {
    this.lineupMap = Array(COLUMNS * ROWS).fill(null);
  },

  /** Whether a piece fits with its top-left cell here; the exploration team keeps to its own block. */
  checkCanPutHero(piece: GridPiece, start: Cell, idleOnly = false): boolean {
    return coveredCells(start, piece.getSize()).every(
      (cell) => isUsable(cell, idleOnly) && !this.lineupMap[indexOf(cell)],
    );
  },

  /** The top-left cell of a piece whose centre is at a point in pixels. */
  getStartPos(point: Cell, size: number): Cell {
    const half = Math.floor(size / 2) - 1;
    const startOf = (p: number) => Math.round(p / CELLSIZE) - half - (size % 2 === 1 && p % CELLSIZE > 25 ? 1 : 0);
    return { x: startOf(point.x), y: startOf(point.y) };
  },

  setHeroToMap(piece: GridPiece, idleOnly = false, grid?: Grid): void {
    const start = piece.getStartPos();
    if (!start) return;
    for (const cell of coveredCells(start, piece.getSize()))
      this.addHeroObj(piece, cell, grid ?? this.lineupMap, idleOnly);
  },

  delHeroFromMap(piece: GridPiece, idleOnly = false, grid?: Grid): void {
    const start = piece.getStartPos();
    if (!start) {
      console.error('startPos is undfined');
      return;
    }
    for (const cell of coveredCells(start, piece.getSize())) this.delHeroObj(cell, grid ?? this.lineupMap, idleOnly);
  },

  addHeroObj(piece: GridPiece, cell: Cell, grid: Grid, idleOnly?: boolean): void {
    if (isUsable(cell, idleOnly)) grid[indexOf(cell)] = piece;
  },

  delHeroObj(cell: Cell, grid: Grid, idleOnly?: boolean): void {
    if (isUsable(cell, idleOnly)) grid[indexOf(cell)] = null;
  },
});

const indexOf = ({ x, y }: Cell): number => x - 1 + COLUMNS * (y - 1);

function isUsable(cell: Cell, idleOnly?: boolean): boolean {
  const inside = cell.x >= 1 && cell.x <= COLUMNS && cell.y >= 1 && cell.y <= ROWS;
  return inside && (!idleOnly || !!Constant.IDLETROOPAREA[indexOf(cell)]);
}

function coveredCells(start: Cell, size: number): Cell[] {
  return Array.from({ length: size * size }, (_, i) => ({
    x: start.x + Math.floor(i / size),
    y: start.y + (i % size),
  }));
}
