/**
 * Moves with which some skills begin: next to a target, through a line of enemies, away from the crowd. Each searches
 * the grid in a fixed order and takes its cell at once; the picture follows in a short jump.
 */
import { passive } from '../../buffs/ids';
import type { battleMgr } from '../battleMgr';
import { judgeIsCanPutHeroNoPut } from '../grid';
import type { heroObject } from '../heroObject';
import type { SkillData } from '../skillRows';
import type { ShownEffect } from '../view';
import { BATTLE_LINE, BATTLE_ROW, type Cell, Vector2D } from '../vocabulary';
import type { Cast } from './casting';
import { judgeHeroDis, judgeIsAttackRange, judgePosAndSizeDisHero, lowest, range, rectangle } from './geometry';
import { getLineAims } from './lineAims';
import { enemiesOf, isHeroes } from './targeting';

const JUMP_TIME = 0.1;
const JUMP_SOUND = 'ASE030';
/** Milliseconds */
const EFFECT_TIME = 1000;

const firstHero = ({ targets }: Cast): heroObject | undefined => (isHeroes(targets) ? targets[0] : undefined);

const takeFirstFree = (hero: heroObject, battle: battleMgr, cells: Cell[]): boolean =>
  cells.some((cell) => battle.judgeIsCanPutHero(cell, hero.heroSize, hero));

/** Takes a place at another hero's back, or as near to it as there is room. */
export function standBehind(hero: heroObject, target: heroObject): boolean {
  const { x, y } = target.heroPos;
  const size = target.heroSize;
  const above = rectangle(range(x, size + 1), [y + size]);
  const below = rectangle(range(x + size - hero.heroSize, size + 1, -1), [y - 1]);
  const right = rectangle([x + size], range(y + size - 1, size + 1, -1));
  const left = rectangle([x - 1], range(y, size + 1));
  const order = target.isFaceNorth() ? [below, left, above, right] : [above, right, below, left];
  return order.some((cells) => takeFirstFree(hero, hero.getBattleMgr()!, cells));
}

export function blink(hero: heroObject, cast: Cast): undefined {
  const target = firstHero(cast);
  if (!target?.getIsAlive() || !target.selectable || !standBehind(hero, target)) return;
  hero.playSkillShot(JUMP_SOUND);
  const body = hero.getItemCom();
  if (body) showOnce(hero, { on: body, sp: 'SSE_jifengzhijian', anim: 'attack_3', scale: 1.5, speed: 0.5 });
  hero.setHeroBlinkToTarget(JUMP_TIME);
}

/** Through all enemies on the line to the first target, to land behind the farthest. */
export function flash(hero: heroObject, cast: Cast): undefined {
  const battle = hero.getBattleMgr()!;
  const first = firstHero(cast);
  if (!first) return;
  const onLine = getLineAims(first.heroVec, hero, battle, 10);
  const enemies = onLine.filter((other) => other.team !== hero.team && other.getIsAlive());
  const mark = lowest(enemies, (enemy) => -judgeHeroDis(hero, enemy)) ?? first;
  if (!takeFirstFree(hero, battle, landingCells(hero, mark))) {
    hero.param.ever = null;
    hero.curSkill.oriVes = mark.heroVec;
    return;
  }
  const from = hero.heroVec;
  const to = hero.getHeroMovePos();
  hero.setHeroFlashToTarget(JUMP_TIME);
  hero.curSkill.oriVes = from;
  hero.skillFace = new Vector2D(to.x - from.x, to.y - from.y);
  addFlashAttackEffect(hero, hero.curSkill, to, hero.skillFace);
}

/** The cells behind the mark, as the hero faces: those beyond the side that it flies to most directly come first. */
function landingCells(hero: heroObject, mark: heroObject): Cell[] {
  const { x, y } = hero.skillFace.normalize();
  if (x === 0 && y === 0) {
    console.log('!!!');
    return [];
  }
  const column = x > 0 ? mark.heroPos.x + mark.heroSize : mark.heroPos.x - hero.heroSize;
  const row = y > 0 ? mark.heroPos.y + mark.heroSize : mark.heroPos.y - hero.heroSize;
  const columns = range(mark.heroPos.x - hero.heroSize, mark.heroSize + hero.heroSize + 1);
  const rows = range(mark.heroPos.y - hero.heroSize, mark.heroSize + hero.heroSize + 1);
  if (x > 0 || (x === 0 && y < 0)) columns.reverse();
  if (y > 0 || (y === 0 && x > 0)) rows.reverse();

  const beyondRow = y === 0 ? [] : rectangle(columns, [row]);
  const beyondColumn = x === 0 ? [] : rectangle([column], rows);
  return Math.abs(x) > Math.abs(y) ? [...beyondColumn, ...beyondRow] : [...beyondRow, ...beyondColumn];
}

/** Away from the crowd. */
export function flicker(hero: heroObject): undefined {
  const reach = hero.getHeroAttackRange(hero.curSkill.Value.Range, true);
  const crowd = standingEnemies(hero).filter((enemy) => judgeIsAttackRange(hero, enemy, 2 * reach));
  const last = crowd.findLast((enemy) => judgeIsAttackRange(hero, enemy, reach));
  const cells = cellsAwayFrom(hero, crowd, (offset) => Math.abs(offset) < reach);
  const cell = best(hero, cells, (free) => (last ? judgePosAndSizeDisHero(free, hero.heroSize, last) : 0));
  const from = hero.heroVec;
  if (!takeFirstFree(hero, hero.getBattleMgr()!, [cell])) return;
  hero.playSkillShot(JUMP_SOUND);
  showOnce(hero, { on: 'battle', sp: 'SSE_xukongchuansuo', anim: 'attack', position: from });
  hero.setHeroFlickerToTarget(JUMP_TIME);
}

/** To where the nearest enemies are just in reach. A hero that finds no better cell for its fireworks walks on instead. */
export function attackFlicker(hero: heroObject): boolean {
  const cell = cellAtEdgeOfReach(hero);
  const isOwnCell = cell.x === hero.heroPos.x && cell.y === hero.heroPos.y;
  if (isOwnCell && hero.param.accumulation2) {
    hero.param.accumulation2 = false;
    const fireworks = hero.buffMaster.getBuff(passive.fireworks);
    if (fireworks) hero.judgeMission(false, true, fireworks.getParam().skillData);
    return false;
  }
  const from = hero.heroVec;
  if (takeFirstFree(hero, hero.getBattleMgr()!, [cell])) {
    hero.playSkillShot(JUMP_SOUND);
    showOnce(hero, { on: 'battle', sp: 'SSP_jingruochuzi', anim: 'attack', position: from });
    hero.setMoveToTarget(JUMP_TIME);
  }
  return true;
}

function cellAtEdgeOfReach(hero: heroObject): Cell {
  const { Range } = hero.curSkill.Value;
  const reach = hero.getHeroAttackRange(Range, true);
  const enemies = standingEnemies(hero);
  const near = enemies.filter((enemy) => judgeIsAttackRange(hero, enemy, reach));
  if (near.length > 0) {
    const cells = cellsAwayFrom(hero, near, (offset) => Math.abs(offset) <= reach);
    return best(hero, cells, (free) => {
      const last = near.findLast((enemy) => judgeIsAttackRange(hero, enemy, reach, free));
      return last ? judgePosAndSizeDisHero(free, hero.heroSize, last) : 0;
    });
  }
  // Of equals the last
  const nearest = lowest(enemies.reverse(), (enemy) => judgePosAndSizeDisHero(hero.heroPos, hero.heroSize, enemy));
  return nearest ? cellTowards(hero, nearest, reach, hero.getHeroAttackRange(Range)) : hero.heroPos;
}

const standingEnemies = (hero: heroObject): heroObject[] =>
  enemiesOf(hero).filter((enemy) => enemy.selectable && enemy.getIsAlive());

/** The first free cell from which the enemy is in reach, else as far towards it as a step may go. */
function cellTowards(hero: heroObject, enemy: heroObject, step: number, reach: number): Cell {
  const { x, y } = hero.heroPos;
  const dx = enemy.heroPos.x - x;
  const dy = enemy.heroPos.y - y;
  const columns = dx === 0 ? [x] : range(x, step + 1, Math.sign(dx));
  const rows = dy === 0 ? [y] : range(y + Math.sign(dy), step, Math.sign(dy));
  for (const row of rows) {
    for (const column of columns) {
      const cell = { x: column, y: row };
      if (isFree(hero, cell) && judgeIsAttackRange(hero, enemy, reach, cell)) return cell;
    }
  }
  const cap = (distance: number) => Math.max(-step, Math.min(step, distance));
  const farthest = { x: x + cap(dx), y: y + cap(dy) };
  return isFree(hero, farthest) ? farthest : hero.heroPos;
}

const isFree = (hero: heroObject, cell: Cell): boolean =>
  judgeIsCanPutHeroNoPut(cell, hero.heroSize, hero.getBattleMgr()!.getMap(), hero);

/** The free cell with the highest value above 0, the first of equals; without one the hero's own. */
function best(hero: heroObject, cells: Iterable<Cell>, value: (cell: Cell) => number): Cell {
  let found = hero.heroPos;
  let most = 0;
  for (const cell of cells) {
    if (!isFree(hero, cell)) continue;
    const current = value(cell);
    if (current <= most) continue;
    found = cell;
    most = current;
  }
  return found;
}

/**
 * The cells around a hero, row by row, away from where most of the crowd stands. At each edge of the field the search
 * turns back, once, and goes on from there.
 */
function* cellsAwayFrom(hero: heroObject, crowd: heroObject[], isWithin: (offset: number) => boolean): Iterable<Cell> {
  const balance = (axis: 'x' | 'y') =>
    Math.sign(crowd.reduce((sum, enemy) => sum + Math.sign(hero.heroVec[axis] - enemy.heroVec[axis]), 0));
  const across = turningStep(balance('x'), BATTLE_LINE - hero.heroSize + 1);
  const along = turningStep(balance('y'), BATTLE_ROW - hero.heroSize + 1);
  for (let j = along.step; isWithin(j); j += along.step) {
    const y = hero.heroPos.y + j;
    for (let i = 0; isWithin(i); i += across.step) {
      const x = hero.heroPos.x + i;
      yield { x, y };
      if (across.step === 0) break;
      across.turnAt(x);
    }
    if (along.step === 0) break;
    along.turnAt(y);
  }
}

function turningStep(step: number, farEdge: number) {
  let mayTurnNear = true;
  let mayTurnFar = true;
  return {
    step,
    turnAt(place: number) {
      if (this.step < 0 && place <= 1 && mayTurnNear) {
        this.step = 1;
        mayTurnNear = false;
      } else if (this.step > 0 && place >= farEdge && mayTurnFar) {
        this.step = -1;
        mayTurnFar = false;
      }
    },
  };
}

function showOnce(hero: heroObject, effect: ShownEffect): void {
  hero
    .getBattleMgr()
    ?.getView()
    ?.showEffect({ lasts: EFFECT_TIME, ...effect });
}

/** The streak that a flash leaves behind, as long as the way. */
function addFlashAttackEffect(hero: heroObject, skill: SkillData, position: Vector2D, way: Vector2D): void {
  const streak = skill.EffectData?.skill;
  if (!streak?.sp || !streak.anim) return;
  const { sp, anim, loop } = streak;
  showOnce(hero, { on: 'battle', sp, anim, loop, position, direction: way, scale: [1, way.length() / 300] });
}
