/** What passives share: numbers of their rows that luck and attributes scale, reach, and the mark to follow up. */

import type { calObject } from '../../../battle/calObject';
import type { AttriName } from '../../../battle/hero/attributes';
import type { heroObject } from '../../../battle/heroObject';
import { toolMgr } from '../../../core/toolMgr';
import type { buffObject } from '../../buffObject';
import { changeVisibly, deal, draw, isNormalAttack } from '../../deeds';
import { status } from '../../ids';

// Numbers of the row

/** A number that the owner's luck scales. */
export const lucky = ({ selfHero, rowValue }: buffObject, key: string): number =>
  selfHero.getLuckFixCalProb(rowValue[key]);

/** The same per mille, as a share of 1. */
export const luckyShare = (buff: buffObject, key: string): number => lucky(buff, key) / 1000;

/** Draws for a chance that luck scales. A few passives succeed on an equal draw too: those compare by themselves. */
export const isLucky = (buff: buffObject, key: string, label: string): boolean =>
  draw(buff, label) < luckyShare(buff, key);

/** A factor times the attack that its key names: `calMDa1` goes by magic like `calMDa`. */
export const power = (buff: buffObject, key: string): number =>
  buff.rowValue[key] * buff.getAddtion(toolMgr.getTypeString(key)!);

/** A lucky share of an attribute as the owner has it by itself. */
export const shareOfOwn = (buff: buffObject, key: string, name: AttriName): number =>
  Math.floor(luckyShare(buff, key) * buff.buffFrom.getBasicAttris()[name]);

/** Is harder to hit. */
export const dodge = (buff: buffObject): void => changeVisibly(buff, { pDoge: lucky(buff, 'calProb') });

// Reach

/** A range that covers the whole field */
export const LONGEST_SEEK = 99;

/** Cells that the owner reaches with a range of the row. */
export const reach = ({ selfHero, rowValue }: buffObject, key = 'Range'): number =>
  selfHero.getHeroAttackRange(rowValue[key]);

/** The same around the owner, where extra range counts half. */
export const reachAround = ({ selfHero, rowValue }: buffObject, key = 'Range'): number =>
  selfHero.getHeroAttackRange(rowValue[key], true);

/** Size of an effect that was drawn for a range and now covers what the owner reaches. */
export const coverScale = ({ selfHero, rowValue }: buffObject, reached: number, key = 'Range'): number =>
  (2 * reached + selfHero.getHeroSize()) / (2 * rowValue[key] + selfHero.getHeroSize());

/** Teammates within reach, without the owner. */
export const matesInReach = (buff: buffObject): heroObject[] =>
  buff.buffFrom.seekObj('mate', reach(buff)).filter((mate) => mate !== buff.selfHero);

// Hits

/** A normal attack on a marked hero strikes it once more, beforehand, by the layers of its mark. */
export function followUp(buff: buffObject, hit: calObject): void {
  if (!isNormalAttack(hit)) return;
  const target = hit.getAimHero();
  const mark = target.getBuffMaster().getBuff(status.swordMark);
  if (!mark) return;
  deal(buff, target, { calPDa: mark.getLayer() * mark.rowValue.prob * buff.getAddtion('calPDa') });
}

/** Frightens the enemies around, hidden ones too, but not those who are dizzy. Answers whether there was anybody. */
export function frighten({ selfHero, rowValue }: buffObject, range: number): boolean {
  const enemies = selfHero.seekObj('enemy', range, true).filter((enemy) => !enemy.getDizzy());
  for (const enemy of enemies) enemy.addHeroBuff(selfHero, status.fear, { totalTime: rowValue.calTime });
  return enemies.length > 0;
}
