/** Fight power of teams that the tables describe, by the game's own formulas. */
import { cfgMgr } from '../../src/core/cfgMgr';
import type { EnemyRecord } from '../../src/core/gateData';
import { heroDataDes, heroMgr } from '../../src/core/models/heroMgr';
import { runeMgr } from '../../src/core/models/runeMgr';
import type { HeroRecord, RuneRecord } from '../../src/core/records';
import { dataMgr } from '../../src/core/store/dataMgr';
import type { WorkTag } from '../../src/core/store/heroPower';
import type { GridPiece } from '../../src/core/store/placement';
import Heroes from '../tables/Heroes';
import HeroLevels from '../tables/HeroLevels';
import HeroSettings from '../tables/HeroSettings';
import RuneSettings from '../tables/RuneSettings';
import ShopSettings from '../tables/ShopSettings';
import Tags from '../tables/Tags';
import Talents from '../tables/Talents';

cfgMgr.takeTables(Object.entries({ HeroLevels, HeroSettings, Heroes, RuneSettings, ShopSettings, Tags, Talents }));
heroMgr.init();
runeMgr.init();

/** The hero that an enemy's record describes. */
export function toHero({ ID, starLevel, level, talents, skillLevel, attriRandSeed, runes }: EnemyRecord): HeroRecord {
  const hero = heroMgr.getRawHeroData(ID, starLevel, level);
  const rolls = heroMgr.ouputOriAttri(attriRandSeed);
  hero.b[heroMgr.getDataDes().runeFix] = heroMgr.getHeroRuneMaxExp(hero);
  hero.a = heroDataDes.a.map((name) => rolls[name]);
  hero.t = talents.map(Number);
  hero.s = skillLevel;
  hero.r = runeMgr.countRunesList(runes as Record<string, any>);
  return hero;
}

/** Of heroes as they are, or as they would be at another level. */
export function teamPower(team: HeroRecord[], level?: number): number {
  const bonds = workingBonds(team);
  const pieces = team.map((hero) => ({
    getLineUp: () => undefined,
    isLeaderAndHaveTelent: () => false,
    getHeroInof: () => heroMgr.getHeroRow(hero),
    getHeroFight: () => heroPower(hero, level ?? hero.b[heroMgr.getDataDes().level], bonds),
  }));
  return dataMgr._countWaveCpv(pieces as unknown as GridPiece[]);
}

function heroPower(hero: HeroRecord, level: number, bonds: WorkTag[]): number {
  const { bType, OriAttri, Tags } = heroMgr.getHeroRow(hero);
  const attris = { ...OriAttri };
  heroMgr.correctOriAttri(attris, heroMgr.getLiftedRolls(hero), hero.b[heroMgr.getDataDes().star], level);
  const { runeAttris, Rune2Fix, Rune4Fix } = heroMgr.getRuneAttri(hero.r as RuneRecord[], hero);
  return dataMgr.countPower(bType, attris, runeAttris, hero.s, Rune2Fix, Rune4Fix, Tags, undefined, hero.t, bonds);
}

function workingBonds(team: HeroRecord[]): WorkTag[] {
  const counts: Record<string, number> = {};
  for (const hero of team) {
    for (const [tag, count] of Object.entries(heroMgr.getHeroTags(hero))) counts[tag] = (counts[tag] ?? 0) + count;
  }
  return Object.entries(counts).map(([GSID, count]) => ({
    GSID,
    workCount: (Tags[GSID].Layer ?? []).filter((threshold) => count >= threshold).length,
  }));
}
