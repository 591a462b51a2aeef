/** The assassins' bond: its heroes begin hidden, and leap behind the enemy's line. */

import type { battleMgr } from '../../../battle/battleMgr';
import { getRing, range } from '../../../battle/hero/geometry';
import type { heroObject } from '../../../battle/heroObject';
import { BATTLE_ROW, type Cell, SUBGROUPNUM } from '../../../battle/vocabulary';
import type { buffObject } from '../../buffObject';
import { setHidden, showAttris } from '../../deeds';
import type { BuffHandler } from '../../handler';
import { passive } from '../../ids';
import { change } from './common';

/** Frames */
const HIDDEN_TIME = 90;
/** Seconds in the air */
const LEAP_TIME = 0.5;
/** Rows on which a player's team begins */
const FIRST_ROW = 10;
const LAST_ROW = 18;

/** A row to look into, and whether to land north of whom it finds there. */
interface Look {
  row: number;
  isNorth: boolean;
}

export const assassin: BuffHandler = {
  initBuff({ selfHero, param, timer }) {
    param.isHidden = true;
    timer.onTimeGoes = 0;
    setHidden(selfHero, true);
  },
  onTimeGoes: stayHidden,
  startBattle(buff) {
    const { selfHero, buffData } = buff;
    const battle = selfHero.getBattleMgr();
    if (!battle || !selfHero.getIsAlive()) return;
    if (buffData.Effect) {
      showAttris(selfHero, 'pCTR');
      change(buff, { pCTR: buffData.Effect.certainProb, pCTD: buffData.Effect.certainProb1 });
    }
    // Replays count one update here, but none for a hero that landed beside its prey.
    if (!leap(selfHero, battle)) stayHidden(buff);
  },
};

function stayHidden({ selfHero, buffMaster, param, timer }: buffObject): void {
  timer.onTimeGoes += SUBGROUPNUM;
  if (!param.isHidden || timer.onTimeGoes <= HIDDEN_TIME) return;
  param.isHidden = false;
  // Who stores fireworks hides and shows itself.
  if (!buffMaster.isHaveBuff(passive.fireworks)) setHidden(selfHero, false);
}

/** Leaps behind its prey, or else beside it; without prey on the spot. Answers whether it landed beside. */
function leap(hero: heroObject, battle: battleMgr): boolean {
  const stand = (cell: Cell) => battle.judgeIsCanPutHero(cell, hero.getHeroSize(), hero, battle.getBattleAssassinMap());
  const found = findPrey(hero, battle);
  let isBeside = false;
  if (!found) {
    stand(hero.getHeroPos());
  } else if (!stand(cellBehind(hero, found))) {
    isBeside = cellsAround(hero, found.prey, found.isNorth).some(stand);
    if (!isBeside) return false;
  }
  hero.setTagAssassinToTarget(LEAP_TIME);
  return isBeside;
}

/** The first enemy in its own columns that is no assassin. */
function findPrey(hero: heroObject, battle: battleMgr): (Look & { prey: heroObject }) | undefined {
  const isPrey = (other: heroObject | null) =>
    other && other.getTeam() !== hero.getTeam() && !other.getBuffMaster().isHaveBuff('Assassin');
  const columns = range(hero.getHeroPos().x, hero.getHeroSize());
  for (const look of lookAround(hero)) {
    const prey = columns.map((x) => battle.getMapCell(x, look.row, battle.getBattleAssassinMap())).find(isPrey);
    if (prey) return { ...look, prey };
  }
  return undefined;
}

/** From a player's rows it looks over the enemy's side from the far end, then behind itself; from elsewhere over these rows. */
function lookAround(hero: heroObject): Look[] {
  const { y } = hero.getHeroPos();
  const north = (rows: number[]) => rows.map((row) => ({ row, isNorth: true }));
  const south = (rows: number[]) => rows.map((row) => ({ row, isNorth: false }));
  const length = LAST_ROW - FIRST_ROW + 1;
  if (y < FIRST_ROW || y > LAST_ROW) {
    return hero.isFaceNorth() ? north(range(LAST_ROW, length, -1)) : south(range(FIRST_ROW, length));
  }
  if (!hero.isFaceNorth()) return south(range(1, FIRST_ROW));
  const farEnd = BATTLE_ROW - hero.getHeroSize() + 1;
  return [...north(range(farEnd, farEnd - LAST_ROW, -1)), ...south(range(2, FIRST_ROW - 1))];
}

const reachOf = (hero: heroObject): number => hero.getHeroAttackRange(hero.getNSkill().Value.Range);

/** As far behind the row of its prey as it can strike from. */
function cellBehind(hero: heroObject, { row, isNorth }: Look): Cell {
  const size = hero.getHeroSize();
  const reach = reachOf(hero);
  const y = isNorth ? row + reach : row - size - reach + 1;
  return { x: hero.getHeroPos().x, y: Math.max(1, Math.min(y, BATTLE_ROW - size + 1)) };
}

/** Ring by ring, as far as it can strike: behind the prey first, then at its sides. */
function cellsAround(hero: heroObject, prey: heroObject, isNorth: boolean): Cell[] {
  return range(0, reachOf(hero) + 2).flatMap((distance) => {
    const { N, S, E, W } = getRing(prey, distance, hero.getHeroSize(), isNorth, prey.getHeroSize() + 2 * distance, 1);
    return isNorth ? [...N, ...W, ...E] : [...S, ...E, ...W];
  });
}
