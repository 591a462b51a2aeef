/**
 * The cells on which heroes stand: placing them, taking them off, and testing where they fit. A hero of size n covers
 * n × n cells from its position, the cell with the lowest x and y.
 */
import { methodsOf } from '../core/methods';
import { toolMgr } from '../core/toolMgr';
import type { battleMgr } from './battleMgr';
import type { heroObject } from './heroObject';
import { BATTLE_LINE, BATTLE_ROW, type Cell } from './vocabulary';

/** The hero on each cell, row by row. */
export type Grid = (heroObject | null)[];

export const newGrid = (): Grid => new Array<heroObject | null>(BATTLE_ROW * BATTLE_LINE).fill(null);

export const cellIndex = (x: number, y: number): number => x - 1 + BATTLE_LINE * (y - 1);

const isOnGrid = (x: number, y: number): boolean => x >= 1 && x <= BATTLE_LINE && y >= 1 && y <= BATTLE_ROW;

/** The cells of a square, column by column. */
export function getStartPosBySize(position: Cell, size: number): Cell[] {
  const cells: Cell[] = [];
  for (let dx = 0; dx < size; dx++) {
    for (let dy = 0; dy < size; dy++) cells.push({ x: position.x + dx, y: position.y + dy });
  }
  return cells;
}

/**
 * Whether a square is free for reinforcements and repositioning. The upper bounds hold for every cell of the square,
 * so a large hero keeps further from the far edges than the grid would ask; and column 15 counts as the next row's
 * first cell. Replays depend on both.
 */
export function judgeIsCanPutHeroNoPut(
  position: Cell,
  size: number,
  grid: unknown[],
  hero: heroObject | null,
): boolean {
  for (let x = position.x; x < position.x + size; x++) {
    if (x < 1 || x > BATTLE_LINE + 2 - size) return false;
    for (let y = position.y; y < position.y + size; y++) {
      if (y < 1 || y > BATTLE_ROW + 1 - size) return false;
      const occupant = grid[cellIndex(x, y)];
      if (occupant && occupant !== hero) return false;
    }
  }
  return true;
}

export const gridMethods = methodsOf<battleMgr>()({
  /** Who stands where; the grid that all operations below mean unless told another. */
  getMap(): Grid {
    return this.battleMap;
  },

  /** Where heroes started the wave, and where assassins jumped */
  getBattleAssassinMap(): Grid {
    return this.battleAssassinMap;
  },

  getMapCell(x: number, y: number, grid?: Grid): heroObject | null {
    return isOnGrid(x, y) ? (grid ?? this.battleMap)[cellIndex(x, y)]! : null;
  },

  judgeIsInSide(position: Cell, size: number): boolean {
    return isOnGrid(position.x, position.y) && isOnGrid(position.x + size - 1, position.y + size - 1);
  },

  /** Takes an empty cell; answers false and changes nothing where that can't be. */
  addHeroObj(hero: heroObject, cell: Cell, grid?: Grid): boolean {
    if (!isOnGrid(cell.x, cell.y) || this.getMapCell(cell.x, cell.y, grid)) return false;
    (grid ?? this.battleMap)[cellIndex(cell.x, cell.y)] = hero;
    return true;
  },

  /** Empties a cell, whoever stands there. */
  delHeroObj(cell: Cell, grid?: Grid): void {
    if (isOnGrid(cell.x, cell.y)) (grid ?? this.battleMap)[cellIndex(cell.x, cell.y)] = null;
  },

  /** Stops at the first cell that can't be taken and keeps those before it. */
  setHeroToMap(hero: heroObject, grid?: Grid): boolean {
    return getStartPosBySize(hero.getHeroPos(), hero.getHeroSize()).every((cell) => this.addHeroObj(hero, cell, grid));
  },

  delHeroFromMap(hero: heroObject, grid?: Grid): void {
    for (const cell of getStartPosBySize(hero.getHeroPos(), hero.getHeroSize())) this.delHeroObj(cell, grid);
  },

  /** Whether a square is free of all but the hero on the tested grid; unless told otherwise the hero moves there at once. */
  judgeIsCanPutHero(
    position: Cell,
    size: number,
    hero?: heroObject | null,
    testedGrid?: Grid,
    ownGrid?: Grid,
    move = true,
  ): boolean {
    if (!this.judgeIsInSide(position, size)) return false;
    for (let x = position.x; x < position.x + size; x++) {
      for (let y = position.y; y < position.y + size; y++) {
        const occupant = this.getMapCell(x, y, testedGrid);
        if (occupant && occupant !== hero) return false;
      }
    }
    if (move && hero) this.moveHero(hero, position, testedGrid ?? this.battleMap, ownGrid ?? this.battleMap);
    return true;
  },

  moveHero(hero: heroObject, position: Cell, testedGrid: Grid, ownGrid: Grid): void {
    this.delHeroFromMap(hero, ownGrid);
    hero.setPos(position);
    this.setHeroToMap(hero, ownGrid);
    if (testedGrid !== ownGrid) this.setHeroToMap(hero, testedGrid);
    toolMgr.showTestLog(`[${hero.getHeroName()}] 移动到位置 :(x: ${position.x},y: ${position.y})`);
  },

  /**
   * The heroes on the listed cells, one entry for each cell or, with `unique`, one for each hero. Heroes that the list
   * itself holds are passed over.
   */
  getHeroByPos(cells: readonly (Cell | heroObject)[], grid?: Grid, unique = false): heroObject[] {
    const heroes: heroObject[] = [];
    for (const cell of cells) {
      const hero = 'x' in cell ? this.getMapCell(cell.x, cell.y, grid) : null;
      if (hero && !(unique && heroes.includes(hero))) heroes.push(hero);
    }
    return heroes;
  },
});
