/**
 * Finds the way of a hero that has nobody in reach of its skill: breadth first over the battle grid to the nearest
 * cell from which the skill would reach, or failing that a few steps towards where most targets stand. One instance
 * serves all battles; it keeps its arrays, since a battle searches thousands of times.
 */
import type { battleMgr } from './battleMgr';
import { cellIndex, type Grid } from './grid';
import type { heroObject } from './heroObject';
import type { SkillData } from './skillRows';
import { AIMFUNC, BATTLE_LINE, BATTLE_ROW, type Cell, DIRECTION } from './vocabulary';

/** Farther than any target can stand */
const FAR = 999;
const CELLS = BATTLE_ROW * BATTLE_LINE;

interface Target {
  /** Centre of its square */
  x: number;
  y: number;
  size: number;
}

class PathFinder {
  private map!: Grid;
  private size = 0;
  private skill!: SkillData;
  /** Cells that the skill reaches, with all of the hero's extra range and with half of it */
  private range = 0;
  private halfRange = 0;

  private readonly targets: Target[] = [];
  private targetCount = 0;
  private minAimDis = FAR;
  /** The directions, those with most targets first, and how many targets lie in each */
  private readonly direcOrder: DIRECTION[] = [];
  private readonly scores = new Int16Array(5);

  /** Depth at which the hero's corner reached each cell, 0 for none; and the cells already waiting */
  private readonly pathMap = new Uint8Array(CELLS);
  private readonly isQueued = new Uint8Array(CELLS);
  private readonly queue = new Uint16Array(CELLS);
  private queueEnd = 0;
  private foundIndex = -1;

  /** The steps to walk, the last one first; none when the hero stands well or nobody is left to reach. */
  findHeroPath(battle: battleMgr, hero: heroObject, skill: SkillData, limit: number): DIRECTION[] {
    this.map = battle.getMap();
    this.size = hero.getHeroSize();
    this.skill = skill;
    this.range = hero.getHeroAttackRange(skill.Value.Range!);
    this.halfRange = hero.getHeroAttackRange(skill.Value.Range!, true);
    this.collectTargets(battle, hero);
    if (!this.targetCount) return [];
    this.countDirections(hero.getHeroPos());
    this.search(hero.getHeroPos(), limit);
    return this.foundIndex >= 0 ? this.pathBack() : this.nearPath(hero.getHeroPos());
  }

  private collectTargets(battle: battleMgr, hero: heroObject): void {
    const { seek, method } = this.skill.Aim;
    const own = hero.getTeam()!;
    const others = battle.getOtherTeam(own)?.getTeamHeroes() ?? [];
    const mates = own.getTeamHeroes();
    const onlyHurt = method === 'lessHP' || method === 'lessHPV';
    this.targetCount = 0;
    if (seek === 'enemy' || seek === 'enemySelf') this.addTargets(others);
    else if (seek === 'mate') this.addTargets(mates);
    else if (seek === 'onlyMate') this.addTargets(mates, hero);
    else if (seek === 'cureMate') this.addTargets(mates, null, onlyHurt);
    else if (seek === 'cureOnlyMate') this.addTargets(mates, hero, onlyHurt);
    else if (seek === 'all' || seek === 'allNotSelf') {
      this.addTargets(others);
      this.addTargets(mates, hero);
    } else console.error(`unknow type of skillAim.seek : ${seek}`);
  }

  private addTargets(heroes: heroObject[], except: heroObject | null = null, onlyHurt = false): void {
    for (const hero of heroes) {
      if (hero === except || !hero.getIsAlive() || !hero.isSelectable()) continue;
      if (onlyHurt && hero.getHeroHPRate() >= 100) continue;
      const target = (this.targets[this.targetCount++] ??= { x: 0, y: 0, size: 0 });
      const { x, y } = hero.getHeroPos();
      target.size = hero.getHeroSize();
      target.x = x + (target.size - 1) / 2;
      target.y = y + (target.size - 1) / 2;
    }
  }

  /** Rates the directions by the targets that are out of reach there, and measures the smallest gap to any. */
  private countDirections({ x, y }: Cell): void {
    const { scores, direcOrder } = this;
    const centreX = x + (this.size - 1) / 2;
    const centreY = y + (this.size - 1) / 2;
    scores.fill(0);
    this.minAimDis = FAR;
    for (let i = 0; i < this.targetCount; i++) {
      const target = this.targets[i]!;
      const reach = (this.size + target.size) / 2 + this.range;
      const gapX = Math.abs(target.x - centreX) - reach;
      const gapY = Math.abs(target.y - centreY) - reach;
      if (gapX >= 0) scores[target.x > centreX ? DIRECTION.RIGHT : DIRECTION.LEFT]!++;
      if (gapY >= 0) scores[target.y > centreY ? DIRECTION.UP : DIRECTION.DOWN]!++;
      this.minAimDis = Math.min(this.minAimDis, Math.max(gapX, 0) + Math.max(gapY, 0));
    }
    direcOrder[0] = DIRECTION.UP;
    direcOrder[1] = DIRECTION.DOWN;
    direcOrder[2] = DIRECTION.LEFT;
    direcOrder[3] = DIRECTION.RIGHT;
    direcOrder.sort((a, b) => scores[b]! - scores[a]!);
  }

  /** Level by level, until a cell is in reach or the limit is passed. */
  private search(start: Cell, limit: number): void {
    this.pathMap.fill(0);
    this.isQueued.fill(0);
    this.foundIndex = -1;
    this.queueEnd = 0;
    this.enqueue(cellIndex(start.x, start.y));
    let next = 0;
    for (let depth = 1; depth <= limit && next < this.queueEnd; depth++) {
      for (const levelEnd = this.queueEnd; next < levelEnd; next++) {
        this.expand(this.queue[next]!, depth);
        if (this.foundIndex >= 0) return;
      }
    }
  }

  private enqueue(index: number): void {
    if (this.isQueued[index]) return;
    this.isQueued[index] = 1;
    this.queue[this.queueEnd++] = index;
  }

  private expand(index: number, depth: number): void {
    const x = (index % BATTLE_LINE) + 1;
    const y = (index - x + 1) / BATTLE_LINE + 1;
    this.pathMap[index] = depth;
    if (depth > this.minAimDis && this.isInReach(x, y)) {
      this.foundIndex = index;
      return;
    }
    for (const direction of this.direcOrder) {
      const neighbour = index + offset(direction);
      if (!this.isQueued[neighbour] && this.canStep(direction, x, y)) this.enqueue(neighbour);
    }
  }

  /** Whether the line of cells that the hero's square moves into is on the grid and empty. */
  private canStep(direction: DIRECTION, x: number, y: number): boolean {
    const { size } = this;
    switch (direction) {
      case DIRECTION.UP:
        return y + size <= BATTLE_ROW && this.isFree(x, y + size, 1);
      case DIRECTION.DOWN:
        return y > 1 && this.isFree(x, y - 1, 1);
      case DIRECTION.LEFT:
        return x > 1 && this.isFree(x - 1, y, BATTLE_LINE);
      case DIRECTION.RIGHT:
        return x + size <= BATTLE_LINE && this.isFree(x + size, y, BATTLE_LINE);
    }
  }

  private isFree(x: number, y: number, stride: number): boolean {
    const first = cellIndex(x, y);
    for (let i = 0; i < this.size; i++) if (this.map[first + i * stride]) return false;
    return true;
  }

  /** Whether the skill would strike somebody from this cell. */
  private isInReach(x: number, y: number): boolean {
    const { func } = this.skill.Aim;
    const isWide = func === AIMFUNC.some || func === AIMFUNC.area;
    if (!isWide && func !== AIMFUNC.around && func !== AIMFUNC.frontObj && func !== AIMFUNC.arcArea) {
      console.error(`unknow type of skillConfig.Aim.func : ${func}`);
      return false;
    }
    const centreX = x + (this.size - 1) / 2;
    const centreY = y + (this.size - 1) / 2;
    const range = isWide ? this.range : this.halfRange;
    for (let i = 0; i < this.targetCount; i++) {
      const target = this.targets[i]!;
      const touch = (this.size + target.size) / 2;
      const dx = Math.abs(target.x - centreX);
      const dy = Math.abs(target.y - centreY);
      if (dx < touch + range && dy < touch + range) {
        return func !== AIMFUNC.arcArea || this.isInArc(dx - touch, dy - touch, target.size);
      }
    }
    return false;
  }

  /** An arc widens by one cell for every two that it reaches out. */
  private isInArc(gapX: number, gapY: number, targetSize: number): boolean {
    if (gapX < 0 || gapY < 0) return true;
    const near = Math.min(gapX, gapY);
    const far = Math.min(Math.max(gapX, gapY) + targetSize - 1, this.skill.Value.Range! - 1);
    return far >= 2 * near + 2;
  }

  /** From the found cell back to the start. */
  private pathBack(): DIRECTION[] {
    const path: DIRECTION[] = [];
    let index = this.foundIndex;
    for (let depth = this.pathMap[index]! - 1; depth >= 1; depth--) {
      for (const step of stepsBack) {
        const from = neighbourOf(index, opposite[step]!);
        if (this.pathMap[from] !== depth) continue;
        path.push(step);
        index = from;
        break;
      }
    }
    return path;
  }

  /** Towards the most targets, as far as the search has come. */
  private nearPath(start: Cell): DIRECTION[] {
    const path: DIRECTION[] = [];
    let index = cellIndex(start.x, start.y);
    for (let depth = 2; ; depth++) {
      const step = this.direcOrder.find(
        (direction) => this.scores[direction]! > 0 && this.pathMap[neighbourOf(index, direction)] === depth,
      );
      if (!step) return path.reverse();
      path.push(step);
      index = neighbourOf(index, step);
    }
  }
}

/** The order in which a way back is looked for: from above, below, right and left of a cell. */
const stepsBack = [DIRECTION.DOWN, DIRECTION.UP, DIRECTION.LEFT, DIRECTION.RIGHT];
const opposite: Record<DIRECTION, DIRECTION> = {
  [DIRECTION.UP]: DIRECTION.DOWN,
  [DIRECTION.DOWN]: DIRECTION.UP,
  [DIRECTION.LEFT]: DIRECTION.RIGHT,
  [DIRECTION.RIGHT]: DIRECTION.LEFT,
};

function offset(direction: DIRECTION): number {
  if (direction === DIRECTION.UP) return BATTLE_LINE;
  if (direction === DIRECTION.DOWN) return -BATTLE_LINE;
  return direction === DIRECTION.LEFT ? -1 : 1;
}

/** −1 beyond the left and right edges; above and below them the index leaves the grid by itself. */
function neighbourOf(index: number, direction: DIRECTION): number {
  const column = index % BATTLE_LINE;
  if (direction === DIRECTION.LEFT && column === 0) return -1;
  if (direction === DIRECTION.RIGHT && column === BATTLE_LINE - 1) return -1;
  return index + offset(direction);
}

export const findPath = new PathFinder();
