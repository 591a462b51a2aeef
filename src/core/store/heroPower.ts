/** Numbers that rank heroes and teams. */
import { cfgMgr } from '../cfgMgr';
import { methodsOf } from '../methods';
import { strengthOfSpace } from '../models/heroAttributes';
import { heroMgr } from '../models/heroMgr';
import type { Grade, HeroRow, TalentQuality } from '../models/heroRows';
import type { HeroRecord, RuneRecord } from '../records';
import type { DataMgr } from './dataMgr';
import type { GridPiece } from './placement';

/** A bond that works in a line-up; `workCount` is the number of steps reached. */
export interface WorkTag {
  GSID: string;
  workCount: number;
  /** The team's points in it */
  count: number;
}

/** The attributes that count. */
type PowerAttris = Record<'HP' | 'PATT' | 'MATT' | 'PDEF' | 'MDEF' | 'SPD' | 'pCTR' | 'pCTD', number>;

/** What a talent adds to fight power. */
const talentPower: Record<TalentQuality, number> = { N: 0.03, R: 0.08, SR: 0.15, SSR: 0.25, UR: 0.4, T: 0 };

export const heroPower = methodsOf<DataMgr>()({
  /** A hero's fight power, by its row with equipment, the runes that it wears and the bonds of its team. */
  getHeroFight(hero: HeroRecord, row: HeroRow, runes: RuneRecord[], bonds: WorkTag[]): number {
    const attris = heroMgr.countAttris(hero, row);
    const { runeAttris, Rune2Fix, Rune4Fix } = heroMgr.getRuneAttri(runes, hero);
    const runeAdd = heroMgr.getHeroRuneAdd({ heroData: hero });
    const { bType, Tags } = row;
    return this.countPower(bType, attris, runeAttris, hero.s, Rune2Fix, Rune4Fix, Tags, runeAdd, hero.t, bonds);
  },

  /** A hero's fight power. The runes' proficiency factor is in the rune attributes already. */
  countPower(
    kind: HeroRow['bType'],
    attris: PowerAttris,
    runeAttris: Record<string, number>,
    skills: number[],
    rate2: number,
    rate4: number,
    heroTags: Record<string, number>,
    _runeAdd: number | undefined,
    talents: HeroRecord['t'],
    activeTags: WorkTag[],
  ): number {
    const total = (key: keyof PowerAttris): number => attris[key] + (runeAttris[key] ?? 0);
    const SPD = total('SPD');
    const critRate = total('pCTR') / 1000;
    const critDamage = total('pCTD') / 1000;
    const HP = total('HP');
    const PDEF = total('PDEF');
    const MDEF = total('MDEF');
    const attack = countAttack(kind, total('PATT'), total('MATT'));
    const [normal, energy, passive] = skills;
    const power =
      ((((((attack * HP * ((MDEF + PDEF) / 2 + 1000)) / 1000) * SPD) / 1000) *
        (1 + critRate * (critDamage - 1)) *
        (0.9 + 0.1 * normal + 1.1 * (0.9 + 0.1 * energy))) /
        2) *
      1.3 *
      (0.94 + 0.06 * passive) *
      (1 + rate2 + rate4) *
      countTagFactor(heroTags, activeTags) *
      countTalentFactor(talents);
    return Math.floor(power / 1000);
  },

  /** The power of a team of grid pieces; heroes without hit points don't count. */
  _countWaveCpv(pieces: GridPiece[]): number {
    let leader = 1;
    let space = 0;
    let sum = 0;
    for (const piece of pieces) {
      if ((piece.getLineUp()?.hp ?? 100) <= 0) continue;
      if (piece.isLeaderAndHaveTelent()) leader = 1.1;
      const { Space } = piece.getHeroInof();
      space += Space;
      sum += (piece.getHeroFight() / powerOfSpace(Space)) * Space;
    }
    return space === 0 ? 0 : Math.floor((sum / space) * powerOfSpace(space) * leader);
  },

  /** Whether the hero's talents are good enough for a reset. */
  getScoreByHero(hero: HeroRecord): boolean {
    const { rollbackMark } = cfgMgr.getData('HeroSettings').HeroRollback.Settings;
    return heroMgr.getTalentScore(hero) >= rollbackMark;
  },

  calHeroAttriQuality(roll: number): Grade {
    return heroMgr.calHeroAttriQuality(roll);
  },
});

function countAttack(kind: number, PATT: number, MATT: number): number {
  if (kind === 1) return PATT;
  if (kind === 2) return MATT;
  return kind === 3 ? (PATT + MATT) / 2 : 1;
}

function countTagFactor(heroTags: Record<string, number>, activeTags: WorkTag[]): number {
  let factor = 1;
  for (const tag of Object.keys(heroTags)) {
    for (const { GSID, workCount } of activeTags) {
      if (GSID === tag && workCount > 0) factor += cfgMgr.getTagDataByName(tag).Influence![workCount - 1];
    }
  }
  return factor;
}

function countTalentFactor(talents: HeroRecord['t']): number {
  let factor = 1;
  for (const id of talents) {
    const talent = id && cfgMgr.getTelentByID(id);
    if (talent) factor += talentPower[talent.Quality];
  }
  return factor;
}

/** How power grows with the space that heroes take. */
const powerOfSpace = (space: number): number => (strengthOfSpace(space) / 0.17787) ** 2;
