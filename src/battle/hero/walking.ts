/** Ways and steps of a hero on foot, and where it stands. */
import { methodsOf } from '../../core/methods';
import type { battleMgr } from '../battleMgr';
import { findPath } from '../findPath';
import type { heroObject } from '../heroObject';
import type { SkillData } from '../skillRows';
import type { Point } from '../view';
import {
  BATTLE_LINE,
  BATTLE_ROW,
  CELLSIZE,
  type Cell,
  DIRECTION,
  HEROSTATE,
  SeekingEnemyCooling,
  Vector2D,
  WAKL_STATE,
} from '../vocabulary';
import { getCenter, toPixels } from './geometry';

/** Seconds in which the picture follows one cell */
const STEP_TIME = 0.2;

const steps: Record<DIRECTION, { axis: 'x' | 'y'; sign: 1 | -1 }> = {
  [DIRECTION.UP]: { axis: 'y', sign: 1 },
  [DIRECTION.DOWN]: { axis: 'y', sign: -1 },
  [DIRECTION.LEFT]: { axis: 'x', sign: -1 },
  [DIRECTION.RIGHT]: { axis: 'x', sign: 1 },
};

export const walking = methodsOf<heroObject>()({
  /** Looks for a way to where a ready skill finds its targets; `skill` stands in for the hero's own. */
  judgeMission(normalReady: boolean, energyReady: boolean, skill?: SkillData): void {
    const battle = this.getBattleMgr();
    if (!battle || this.imprison || this.countFrame > 0 || !(normalReady || energyReady)) return;
    const isFarther = this.NSkill.Value.Range > this.ESkill.Value.Range;
    const first = skill ?? (normalReady && (!energyReady || isFarther) ? this.NSkill : this.ESkill);
    if (this.setOut(battle, first, this.walkState)) return;
    const second = first === this.NSkill ? this.ESkill : this.NSkill;
    if (normalReady && energyReady && this.setOut(battle, second, WAKL_STATE.common)) return;
    this.setWalkState(WAKL_STATE.cool);
  },

  /** Starts to walk, if there is a way. */
  setOut(battle: battleMgr, skill: SkillData, depth: WAKL_STATE): boolean {
    const path = findPath.findHeroPath(battle, this, skill, depth);
    if (path.length === 0) return false;
    this.walkPath = path;
    this.walkDirection = path.pop()!;
    this.walkDis = 0;
    this.setHeroState(HEROSTATE.WALKING);
    this.setWalkState(WAKL_STATE.common);
    return true;
  },

  /** After `cool` the next search waits for a while, and then looks further. */
  setWalkState(state: WAKL_STATE): void {
    this.walkState = state;
    if (state === WAKL_STATE.cool) this.countFrame = SeekingEnemyCooling;
  },

  /** Moves some pixels along the step under way. The next cell is the hero's once it is more than half way there. */
  walk(pixels: number): void {
    const step = steps[this.walkDirection as DIRECTION];
    if (!step) {
      console.error('unknow type of DIRECTION : ', this.walkDirection);
      return;
    }
    const { axis, sign } = step;
    this.walkDis += pixels;
    if (this.walkDis >= CELLSIZE) {
      this.heroPosVec[axis] = this.heroPos[axis] * CELLSIZE;
      this.walkDis -= CELLSIZE;
      this.getDierction();
      return;
    }
    this.heroPosVec[axis] += sign * pixels;
    const entered = Math.round(this.heroPosVec[axis] / CELLSIZE);
    if (entered !== this.heroPos[axis]) this.enterCell(axis, sign, entered);
  },

  /** Takes the line of cells before the hero and leaves the one behind, unless somebody stands in the way. */
  enterCell(axis: 'x' | 'y', sign: 1 | -1, entered: number): void {
    const battle = this.getBattleMgr()!;
    const { heroPos: pos, heroSize: size } = this;
    const front = sign > 0 ? pos[axis] + size : pos[axis] - 1;
    const back = sign > 0 ? pos[axis] : pos[axis] + size - 1;
    for (let i = 0; i < size; i++) {
      const { x, y } = cellOf(pos, axis, front, i);
      if (battle.getMapCell(x, y)) {
        this.goBack();
        return;
      }
    }
    for (let i = 0; i < size; i++) {
      battle.addHeroObj(this, cellOf(pos, axis, front, i));
      battle.delHeroObj(cellOf(pos, axis, back, i));
    }
    this.heroPos = axis === 'x' ? { x: entered, y: pos.y } : { x: pos.x, y: entered };
    this.setHeroCanterVec();
  },

  /** Takes the next step of the way, or rests at its end. */
  getDierction(): void {
    const next = this.walkPath.pop();
    this.getItemCom()?.movePosition(STEP_TIME, this.getHeroMovePos());
    if (next) this.walkDirection = next;
    else this.setHeroState(HEROSTATE.RELEX);
  },

  /** The next cell is taken: back to the own one. */
  goBack(): void {
    this.setPos(this.heroPos);
    this.getItemCom()?.movePosition(STEP_TIME, this.getHeroMovePos());
    this.setHeroState(HEROSTATE.RELEX);
  },

  /** Any direction in which a feared hero stays on the field, whoever stands there; 0 if there is none. */
  findWalkDirection(): DIRECTION | 0 {
    const battle = this.getBattleMgr();
    if (!battle) return 0;
    const open: DIRECTION[] = [];
    if (this.heroPos.y + this.heroSize <= BATTLE_ROW) open.push(DIRECTION.UP);
    if (this.heroPos.y !== 1) open.push(DIRECTION.DOWN);
    if (this.heroPos.x !== 1) open.push(DIRECTION.LEFT);
    if (this.heroPos.x + this.heroSize <= BATTLE_LINE) open.push(DIRECTION.RIGHT);
    if (open.length === 0) return 0;
    return open[Math.floor(battle.seededRandom('判断四方是否有位置', 0, open.length))];
  },

  // Where the hero stands

  setPos(cell: Cell): void {
    this.heroPos = { x: cell.x, y: cell.y };
    this.heroPosVec = new Vector2D(cell.x * CELLSIZE, cell.y * CELLSIZE);
  },

  updateCenter(): void {
    this.heroVec = toPixels(getCenter(this.heroPos, this.heroSize));
  },

  /** Brings the centre, and the picture, to where the hero now stands. */
  setHeroCanterVec(): void {
    this.updateCenter();
    this.getItemCom()?.movePosition(STEP_TIME, this.getHeroMovePos());
  },

  getHeroCanterVec(): Vector2D {
    return this.heroVec;
  },

  /** The centre of the square at the very pixel that the hero has walked to. */
  getHeroMovePos(): Vector2D {
    const offset = (this.heroSize / 2 - 1) * CELLSIZE;
    return new Vector2D(this.heroPosVec.x + offset, this.heroPosVec.y + offset);
  },

  /** The way to a point, or to a hero's centre, which is brought up to date by it. */
  getPosToHero(from: Point, to: Point | null, hero: heroObject | null = null): { direction: Vector2D; dis: number } {
    hero?.updateCenter();
    const end = hero?.heroVec ?? to;
    if (end) return wayTo(from, end);
    console.error('getPosToHero: no end point');
    return { direction: new Vector2D(1, 1), dis: 1 };
  },

  /** The way to a point, or to where a hero's picture is. */
  getVecToHero(
    from: Point,
    to: Point | null,
    hero: heroObject | null = null,
  ): { direction: Vector2D; dis: number } | null {
    const end = hero ? (hero.getItemCom()?.getPosition() ?? { x: 0, y: 0 }) : to;
    return end ? wayTo(from, end) : null;
  },
});

/** One of the cells beside a position, on a line across the axis. */
const cellOf = ({ x, y }: Cell, axis: 'x' | 'y', line: number, i: number): Cell =>
  axis === 'x' ? { x: line, y: y + i } : { x: x + i, y: line };

function wayTo(from: Point, end: Point): { direction: Vector2D; dis: number } {
  const way = new Vector2D(end.x - from.x, end.y - from.y);
  return { direction: way.normalize(), dis: way.length() };
}
