/** All attributes of a battle, as the player reads them. */
import { dodgeRate } from '../battle/calObject';
import { QUALITYCOLOR } from '../core/constants';
import { heroDataDes, heroMgr } from '../core/models/heroMgr';
import type { RolledAttri } from '../core/models/heroRows';
import type { HeroRecord } from '../core/records';
import { sum } from '../core/sum';
import type { Label } from '../engine';

const words = (text: string): string[] => text.split(' ');

/** The attributes that a hero has of its own, then those that only others add to */
export const ownAttris: string[] = [...heroDataDes.a, 'pCTD', 'ER'];
export const allAttris = [
  ...ownAttris,
  ...words('stealHP pHPRecover pHit pDoge PDEFB MDEFB PDEFBR MDEFBR pConvert atkRa redRa'),
  ...words('PHYAR FAR PAR LAR DAR WAR SAR TAR IAR addRange pRange'),
];

const plain = new Set(words('HP SPD PATT MATT PDEF MDEF LUCK ER addRange MDEFB PDEFB'));
/** However much weakens a blow, so much of it always comes through. */
const least: Record<string, number> = { atkRa: 0, redRa: 300 };

export function attriText(key: string, value: number): string {
  if (plain.has(key)) return `${Math.round(value)}`;
  if (!allAttris.includes(key)) return '';
  return `${Math.round(Math.max(value, least[key] ?? value) / 10)}%`;
}

/** Evasion counts for less the more there is of it: the chance to dodge, per mille. */
export const dodgeChance = (evasion: number): number => 1000 * dodgeRate(evasion);

/** What the hero was born with of an attribute; energy recovery goes by all of it. Not every attribute has a roll. */
export function rollOf(hero: HeroRecord, key: string): number | undefined {
  const rolls = heroMgr.getLiftedRolls(hero);
  return key === 'ER' ? Math.floor(sum(rolls) / rolls.length) : rolls[heroMgr.getDataDes()[key as RolledAttri]];
}

/** Writes the grade of a roll, in its colour. Tells whether there is one. */
export function showGrade(label: Label, roll?: number, gradeColors = QUALITYCOLOR): boolean {
  const grade = roll === undefined ? undefined : heroMgr.countQuality(roll);
  label.text = grade ? `【${grade}】` : '';
  if (grade) label.node.color = gradeColors[grade]!;
  return !!grade;
}
