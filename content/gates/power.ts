/** Fight power of teams that the tables describe, by the game's own formulas. */
import { cfgMgr } from '../../src/core/cfgMgr';
import type { EnemyRecord } from '../../src/core/gateData';
import { countBonds } from '../../src/core/models/bonds';
import { heroDataDes, heroMgr } from '../../src/core/models/heroMgr';
import { runeMgr } from '../../src/core/models/runeMgr';
import type { HeroRecord, RuneRecord } from '../../src/core/records';
import { dataMgr } from '../../src/core/store/dataMgr';
import type { GridPiece } from '../../src/core/store/placement';
import Heroes from '../tables/Heroes';
import HeroLevels from '../tables/HeroLevels';
import HeroSettings from '../tables/HeroSettings';
import RuneSettings from '../tables/RuneSettings';
import ShopSettings from '../tables/ShopSettings';
import Tags from '../tables/Tags';
import Talents from '../tables/Talents';

const tables = Object.entries({ HeroLevels, HeroSettings, Heroes, RuneSettings, ShopSettings, Tags, Talents });

/** The game's formulas find these tables in their place. Between test files that place is emptied. */
function layOut(): void {
  if ('Heroes' in cfgMgr.jsonData) return;
  cfgMgr.takeTables(tables);
  heroMgr.init();
  runeMgr.init();
}

/** The hero that an enemy's record describes. */
export function toHero({ ID, starLevel, level, talents, skillLevel, attriRandSeed, runes }: EnemyRecord): HeroRecord {
  layOut();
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
  const bonds = countBonds(team.map((hero) => heroMgr.getHeroTags(hero)));
  const pieces = team.map((hero) => ({
    getLineUp: () => undefined,
    isLeaderAndHaveTelent: () => false,
    getHeroInof: () => heroMgr.getHeroRow(hero),
    getHeroFight: () =>
      dataMgr.getHeroFight(atLevel(hero, level), heroMgr.getHeroRow(hero), hero.r as RuneRecord[], bonds),
  }));
  return dataMgr._countWaveCpv(pieces as unknown as GridPiece[]);
}

function atLevel(hero: HeroRecord, level?: number): HeroRecord {
  return level ? { ...hero, b: hero.b.with(heroMgr.getDataDes().level, level) } : hero;
}
