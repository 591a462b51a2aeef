/** Heroes: the layout of a hero's record, and all that follows from a record and the tables. */
import { cfgMgr } from '../cfgMgr';
import { withMethods } from '../methods';
import type { HeroRecord } from '../records';
import type { GivenHero } from '../store/rows';
import { sum } from '../sum';
import { heroAttributes } from './heroAttributes';
import { heroGeneration } from './heroGeneration';
import { heroPrices } from './heroPrices';
import type { HeroRow, HeroSettings, Quality, RolledAttri, TalentRow } from './heroRows';
import { heroTalents } from './heroTalents';

const heroFields = ['ID', 'bagPos', 'lineUp', 'isLocked', 'star', 'level', 'nowExp', 'runeFix'] as const;
const rolledAttris: readonly RolledAttri[] = ['HP', 'PATT', 'MATT', 'PDEF', 'MDEF', 'SPD', 'LUCK', 'pCTR'];

/** The arrays of a HeroRecord: `b` and `a` by the names of their places, the others at full length. */
export const heroDataDes = {
  b: heroFields,
  a: rolledAttris,
  t: [null, null, null, null, null, null],
  s: [1, 1, 1],
  r: [null, null, null, null],
  e: [null, null],
};

/** Name to place, for `b` and `a` alike: their names don't overlap. */
type HeroIndex = Record<(typeof heroFields)[number] | RolledAttri, number>;

const dataDes = Object.fromEntries(
  [heroFields, rolledAttris].flatMap((names) => names.map((name, index) => [name, index])),
) as HeroIndex;

/** How a hero jumps to its target in battle. */
export enum JUMPTYPE {
  arch = 'arch',
  move = 'move',
  blink = 'blink',
  flash = 'flash',
  flicker = 'flicker',
}

/** Groups of the hero filter. */
export const heroFliterTypes = { RACE: '种族', PROFESSION: '职业', SIZE: '体型', OTHER: '其他' };

export const heroFliterList: Record<keyof typeof heroFliterTypes, string[]> = {
  RACE: ['Human', 'Goblin', 'Elf', 'Orc', 'Demon', 'Dragon', 'Spirit', 'Wild', 'Zerg', 'Wolfs', 'Dwarves', 'Summoner'],
  PROFESSION: ['Warrior', 'Archer', 'Magic', 'Tank', 'Assassin', 'Knight', 'Auxiliary'],
  SIZE: ['Normal', 'Medium', 'Large'],
  OTHER: ['BountyHunter', 'MaTech'],
};

export class HeroMgr extends withMethods(heroAttributes, heroTalents, heroGeneration, heroPrices) {
  heroes!: Record<string, HeroRow>;
  settings!: HeroSettings;

  /** Takes the tables; runs at every start, once they are loaded. */
  init(): void {
    this.heroes = cfgMgr.getData('Heroes');
    this.settings = cfgMgr.getData('HeroSettings');
  }

  getDataDes(): HeroIndex {
    return dataDes;
  }

  getRawHeroData(id: string | number, star: number, level: number): HeroRecord {
    return {
      b: [id, null, null, 0, star, level, 0, 0],
      a: [80, 80, 80, 80, 80, 80, 80, 80],
      t: [],
      s: [1, 1, 1],
      r: [null, null, null, null],
    };
  }

  /** A hero as a table describes it. */
  getGivenHero({ GSID, star, level, talents, attris }: GivenHero): HeroRecord {
    const hero = this.getRawHeroData(GSID, star, level);
    for (const [attri, roll] of Object.entries(attris)) hero.a[dataDes[attri as RolledAttri]] = roll;
    return { ...hero, t: [...talents] };
  }

  /** By its place in the bag the server knows a hero. */
  getHeroBagPos(hero: HeroRecord): number {
    return hero.b[dataDes.bagPos];
  }

  getHeroAttris(hero: HeroRecord): number[] {
    return hero.a;
  }

  getHeroTalents(hero: HeroRecord): HeroRecord['t'] {
    return hero.t;
  }

  setHeroTalents(hero: HeroRecord, talents: HeroRecord['t']): void {
    hero.t = talents;
  }

  getHeroTanlentNum(hero: HeroRecord): number {
    return hero.t.filter((talent) => talent !== null).length;
  }

  getHeroQuality(hero: HeroRecord): Quality {
    return this.heroes[hero.b[dataDes.ID]].Quality;
  }

  getHeroSpace(hero: HeroRecord): number {
    return this.getHeroRow(hero).Space;
  }

  getHeroTags(hero: HeroRecord): Record<string, number> {
    return this.getHeroRow(hero).Tags;
  }

  isHeroHaveTag(hero: HeroRecord, tag: string): boolean {
    return !!this.getHeroTags(hero)[tag];
  }

  /** What the hero's talents are worth when it asks for a reset or a replacement. */
  getTalentScore(hero?: HeroRecord | null): number {
    const points = this.settings.TalentPoints.Settings;
    return sum(this.getTalentRows(hero?.t ?? []).map((talent) => points[talent.Quality]));
  }

  haveTalent(hero: HeroRecord | null | undefined, talents: number[]): boolean {
    return !!hero?.t?.some((talent) => talent !== null && talents.includes(talent));
  }

  getHeroStarCfg(): HeroSettings['HeroStars']['Settings'] {
    return this.settings.HeroStars.Settings;
  }

  getHeroRuneFix(): HeroSettings['HeroRuneFix']['Settings'] {
    return this.settings.HeroRuneFix.Settings;
  }

  getHeroRow(hero: HeroRecord): HeroRow {
    return cfgMgr.getHeroesInofById(hero.b[dataDes.ID]);
  }

  /** The rows of a talent list, without its empty places. */
  getTalentRows(talents: HeroRecord['t']): TalentRow[] {
    return talents.flatMap((talent) => (talent && cfgMgr.getTelentByID(talent)) || []);
  }
}

export const heroMgr = new HeroMgr();
