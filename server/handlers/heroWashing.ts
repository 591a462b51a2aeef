/** Rolls washed with scrolls and tomes; talents implanted, replaced, drawn out, reset and moved. */
import { cfgMgr } from '../../src/core/cfgMgr';
import { WHITE_FLOWER } from '../../src/core/constants';
import { heroMgr } from '../../src/core/models/heroMgr';
import type { Grade } from '../../src/core/models/heroRows';
import type { HeroRecord } from '../../src/core/records';
import { dataMgr } from '../../src/core/store/dataMgr';
import {
  familyOf,
  isActiveTime_replaceFavorable,
  isFallBackHero,
  isLeaderTalent,
  isTooHumbleFor,
  isWithin,
  MOST_TALENTS,
  pointsOf,
  qualityOf,
  replaceCost,
  withdrawCost,
} from '../../src/talents/wash/rules';
import { addUp, DIAMONDS, forgetWashing, GOLD, gain, heroAt, heroIndex, spend } from '../bags';
import { pickKey } from '../chances';
import { noteTalents } from '../collected';
import type { Context, Player } from '../player';
import { insist } from '../refusal';
import { entryAt, wholeNumber } from '../requests';
import type { Family } from './family';

export const heroWashing = {
  /** Washes one roll, which the server picks. */
  resetHeroSingleAttri(player, { heroPos, useProp }, { random }) {
    const { costGold, singleAttri } = heroMgr.settings.HeroRandAttri.Settings;
    const hero = heroAt(player, heroPos);
    const grades = entryAt(singleAttri, useProp);
    const upProps = spend(player, { [useProp]: 1, [GOLD]: costGold });
    keepForReturn(player, hero, 'one');
    hero.a[Math.floor(hero.a.length * random())] = drawRoll(grades, random);
    return { heroData: hero, upProps };
  },

  resetHeroAllAttris(player, { heroPos, useProp }, { random }) {
    const { costGold, allAttris } = heroMgr.settings.HeroRandAttri.Settings;
    const hero = heroAt(player, heroPos);
    const grades = entryAt(allAttris, useProp);
    const upProps = spend(player, { [useProp]: 1, [GOLD]: costGold });
    keepForReturn(player, hero, 'all');
    hero.a = hero.a.map(() => drawRoll(grades, random));
    return { heroData: hero, upProps };
  },

  /** Undoes the latest washing. */
  rebackHeroAttris(player, { heroPos, resetType }) {
    const { rebackCostSingle, rebackCostTotal } = heroMgr.settings.HeroRandAttri.Settings;
    const hero = heroAt(player, heroPos);
    const washed = takeBack(player, hero);
    insist(washed.by === (resetType === 'rebackCostSingle' ? 'one' : 'all'));
    const upProps = spend(player, { [GOLD]: washed.by === 'one' ? rebackCostSingle : rebackCostTotal });
    hero.a = washed.before.a;
    return { heroData: hero, upProps };
  },

  /** Implants the talent of a book: at the hero's free places, or in place of a talent that chance picks. */
  giveHeroNewTalent(player, { heroPos, usePropID }, { random }) {
    const hero = heroAt(player, heroPos);
    const talent = Number(usePropID);
    insistCanBear(hero, talent);
    const talents = hero.t.filter((known) => known !== null);
    const same = talents.find((known) => familyOf(known) === familyOf(talent));
    insist(same === undefined || same % 10 < talent % 10);

    const cost = { [talent]: 1, [GOLD]: heroMgr.settings.HeroRandAttri.Settings.costGold };
    const upProps = spend(player, cost);
    keepForReturn(player, hero, talent);
    const others = talents.filter((known) => known !== same);
    const leader = isLeaderTalent(talent) ? others.findIndex(isLeaderTalent) : -1;
    const place = leader < 0 ? Math.floor(MOST_TALENTS * random()) : leader;
    others[Math.min(place, others.length)] = talent;
    hero.t = others;
    noteTalents(player, hero);
    return { heroData: hero, upProps };
  },

  /** Undoes the latest implant and gives the book back. */
  rebackHeroTalent(player, { heroPos }) {
    const hero = heroAt(player, heroPos);
    const { by: talent, before } = takeBack(player, hero);
    insist(typeof talent === 'number');
    const spent = spend(player, { [DIAMONDS]: withdrawCost(hero, talent) });
    hero.t = before.t;
    return { heroData: hero, upProps: { ...spent, ...gain(player, { [talent]: 1 }) } };
  },

  /** Puts the talent of a book in place of one of the same worth, which the player chose. */
  replaceHeroTalent(player, { heroPos, talentIndex, newTalent }) {
    const hero = heroAt(player, heroPos);
    const talent = Number(newTalent);
    const old = hero.t[wholeNumber(talentIndex, 0)];
    insistCanBear(hero, talent);
    const { Settings: settings } = heroMgr.settings.HeroRollback;
    insist(old && pointsOf(old) === pointsOf(talent));
    insist(
      heroMgr.getTalentScore(hero) >= settings.permutationMark ||
        (isActiveTime_replaceFavorable() && settings.talentrollback.includes(old)),
    );
    for (const known of hero.t) {
      if (known === null) continue;
      insist(familyOf(known) !== familyOf(talent));
      insist(!isLeaderTalent(talent) || !isLeaderTalent(known) || known === old);
    }

    const upProps = spend(player, { [talent]: 1, [DIAMONDS]: replaceCost(talent) });
    forgetWashing(player, [hero]);
    hero.t[talentIndex] = talent;
    noteTalents(player, hero);
    return { report: { upProps, upHeroes: [hero] } };
  },

  /** Draws a talent out into a book, which may fail and then grows likelier; the white flower copies it for certain. */
  fetchHeroTalent(player, { heroPos, talentPos, propID }, { random }) {
    const { fetchCost, fetchUse } = heroMgr.settings.FetchHeroTalent.Settings;
    const hero = heroAt(player, heroPos);
    const talent = hero.t[wholeNumber(talentPos, 0)];
    insist(talent);
    const quality = qualityOf(talent);
    const isCopy = Number(propID) === WHITE_FLOWER;
    insist(isCopy || Number(propID) === fetchUse[quality]);
    const spent = spend(player, { [propID]: 1, [GOLD]: fetchCost[isCopy ? 'UR' : quality] });
    const { playerData } = player;
    if (!isCopy) {
      if (random() >= 0.5 + 0.1 * playerData.fetchTalentPower) {
        playerData.fetchTalentPower++;
        return { heroData: hero, upProps: spent };
      }
      playerData.fetchTalentPower = 0;
      forgetWashing(player, [hero]);
      hero.t = hero.t.filter((_, place) => place !== talentPos);
    }
    return { heroData: hero, upProps: { ...spent, ...gain(player, { [talent]: 1 }) } };
  },

  /** Turns all talents of a hero back into books, while the game takes such heroes back. */
  turnBackHeroAllTalents(player, { heroPos }) {
    const hero = heroAt(player, heroPos);
    insistTakesBack(hero);
    insist(dataMgr.getScoreByHero(hero));
    return { upHeroData: { upProps: takeAllTalents(player, hero), upHeroes: [hero] } };
  },

  /** Two heroes exchange their rolls. */
  transferHeroAttris(player, { heroPos1, heroPos2 }) {
    const [old, next] = [heroPos1, heroPos2].map((pos) => heroAt(player, pos));
    insist(old !== next);
    insistTakesBack(old);
    forgetWashing(player, [old, next]);
    [old.a, next.a] = [next.a, old.a];
    return { upHeroes: [old, next] };
  },
} satisfies Partial<Family<'heroCultivate'>>;

/** Leaves the hero without talents, and the player with their books. */
export function takeAllTalents(player: Player, hero: HeroRecord): Record<string, number> {
  const books = hero.t.filter((talent) => talent !== null).map((talent) => ({ [talent]: 1 }));
  forgetWashing(player, [hero]);
  hero.t = [];
  return gain(player, addUp(...books));
}

function insistCanBear(hero: HeroRecord, talent: number): void {
  insist(cfgMgr.getTelentByID(talent));
  insist(!isTooHumbleFor(hero, talent));
}

function insistTakesBack(hero: HeroRecord): void {
  insist(isWithin(heroMgr.settings.HeroRollback.Settings.rollbackTime) && isFallBackHero(hero));
}

/** Draws a grade by its weight, and a roll within it. */
function drawRoll(grades: Partial<Record<Grade, number>>, random: Context['random']): number {
  const grade = pickKey(grades as Record<Grade, number>, random);
  const [low, high] = cfgMgr.getAttriQualities().find(({ quality }) => quality === grade)!.range;
  return low + Math.floor((high - low) * random());
}

type Washed = NonNullable<Player['notes']['washed']>;

function keepForReturn({ notes }: Player, hero: HeroRecord, by: Washed['by']): void {
  notes.washed = { heroPos: hero.b[heroIndex.bagPos], before: { a: [...hero.a], t: [...hero.t] }, by };
}

/** What the latest washing has changed, which can be undone once. */
function takeBack({ notes }: Player, hero: HeroRecord): Washed {
  const { washed } = notes;
  insist(washed && washed.heroPos === hero.b[heroIndex.bagPos]);
  delete notes.washed;
  return washed;
}
