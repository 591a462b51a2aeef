/** Who leads the enemies of a gate. */
import { cfgMgr } from '../core/cfgMgr';
import { exchangeSort } from '../core/exchangeSort';
import type { EnemyRecord, GateData } from '../core/gateData';
import { countBonds } from '../core/models/bonds';
import { heroMgr } from '../core/models/heroMgr';
import { runeMgr } from '../core/models/runeMgr';
import type { HeroRecord, RuneRecord } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';

export interface Boss {
  hero: HeroRecord;
  power: number;
}

/** The last one of the last wave that is marked as boss. */
export function bossOf({ waveNum, enemies }: GateData): Boss | null {
  const wave = enemies[waveNum] ?? [];
  const boss = wave.findLast(({ isBOSS }) => isBOSS);
  if (!boss) return null;
  const hero = heroMgr.getEnemyHero(boss);
  return { hero, power: countPower(hero, wave) };
}

function countPower(hero: HeroRecord, wave: EnemyRecord[]): number {
  const { bType, Tags } = heroMgr.getHeroRow(hero);
  const bonds = exchangeSort(countBonds(wave.map(({ ID }) => cfgMgr.getHeroesInofById(ID).Tags)), ({ count }) => count);
  const attris = heroMgr.countAttris(hero);
  const runes = hero.r as RuneRecord[];
  const runeAttris = runeMgr.countRuneTotalAttri(runes);
  const runeAdd = heroMgr.getHeroRuneAdd({ heroData: hero });
  for (const key of ['HP', 'PATT', 'MATT']) {
    if (key in runeAttris) runeAttris[key] = Math.floor(runeAttris[key]! * runeAdd);
  }
  const { Rune2Fix, Rune4Fix } = heroMgr.getRuneAttri(runes, hero);
  return dataMgr.countPower(bType, attris, runeAttris, hero.s, Rune2Fix, Rune4Fix, Tags, runeAdd, hero.t, bonds);
}
