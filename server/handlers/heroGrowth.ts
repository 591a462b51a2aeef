/** Levels, breaches, stars, skills and rune proficiency of heroes, and their way back to the start. */
import { cfgMgr } from '../../src/core/cfgMgr';
import { BREACH_STONES, Constant, CURRENCY_ID } from '../../src/core/constants';
import { heroMgr } from '../../src/core/models/heroMgr';
import type { HeroRecord } from '../../src/core/records';
import type { PropCounts } from '../../src/core/store/playerData';
import { sum } from '../../src/core/sum';
import {
  addUp,
  DIAMONDS,
  GOLD,
  gain,
  HERO_EXP,
  heroAt,
  heroIndex,
  insistIsFree,
  isAway,
  removeHeroes,
  spend,
  times,
} from '../bags';
import { insist } from '../refusal';
import { counts, places, wholeNumber } from '../requests';
import type { Family } from './family';

const { ID, star, level, nowExp, isLocked, runeFix } = heroIndex;
const { RUNEFIX_EXP } = CURRENCY_ID;
const TOP_SKILL = 6;
const TOP_STAR = 5;

export const heroGrowth = {
  makeHeroLevelUp(player, { heroPos, upNum }) {
    const hero = heroAt(player, heroPos);
    const last = hero.b[level] + wholeNumber(upNum);
    insist(last <= cfgMgr.getData('HeroLevels').length);
    let exp = -hero.b[nowExp];
    for (let step = hero.b[level]; step < last; step++) {
      const cost = levelCost(hero, step);
      insist(!cost[BREACH_STONES]);
      exp += cost[HERO_EXP];
    }
    const upProps = spend(player, { [HERO_EXP]: Math.max(0, exp) });
    riseTo(hero, last);
    return { heroData: hero, upProps };
  },

  makeHeroBreachUp(player, { heroPos }) {
    const hero = heroAt(player, heroPos);
    insist(hero.b[level] < cfgMgr.getData('HeroLevels').length);
    const cost = levelCost(hero, hero.b[level]);
    insist(cost[BREACH_STONES]);
    const upProps = spend(player, { ...cost, [HERO_EXP]: Math.max(0, cost[HERO_EXP] - hero.b[nowExp]) });
    riseTo(hero, hero.b[level] + 1);
    return { heroData: hero, upProps };
  },

  /** Other heroes of the same kind, or their souls, go into the star. What they were trained with comes back. */
  makeHeroStarUp(player, { heroPos, costHeroes, costProps }) {
    const hero = heroAt(player, heroPos);
    insist(hero.b[star] < TOP_STAR);
    const materials = places(costHeroes, TOP_STAR).map((pos) => heroAt(player, pos));
    for (const material of materials) {
      insist(material !== hero && String(material.b[ID]) === String(hero.b[ID]));
      insistIsFree(player, material);
    }
    const souls = counts(costProps);
    const usable = [String(hero.b[ID]), String(Constant.commonProp[heroMgr.getHeroQuality(hero)])];
    insist(Object.keys(souls).every((id) => usable.includes(id)));
    insist(materials.length + sum(Object.values(souls)) === heroMgr.getHeroStarCfg()[hero.b[star] as 0].upCostHero);

    const spent = spend(player, addUp(souls, starCost(hero, hero.b[star])));
    const returned = gain(player, addUp(...materials.map(invested)));
    const upRunes = removeHeroes(player, materials);
    hero.b[star]++;
    return {
      changeTeams: player.playerData.groups,
      delHeroes: costHeroes,
      upProps: { ...spent, ...returned },
      upRunes,
      heroData: hero,
    };
  },

  makeHeroSkillUp(player, { heroPos, skillPos }) {
    const hero = heroAt(player, heroPos);
    insist([0, 1, 2].includes(skillPos) && hero.s[skillPos] < TOP_SKILL);
    const upProps = spend(player, skillCost(hero, skillPos as 0, hero.s[skillPos]));
    hero.s[skillPos]++;
    return { heroData: hero, upProps };
  },

  addHeroRuneFix(player, { heroPos, costProps }) {
    const hero = heroAt(player, heroPos);
    const cost = Object.entries(counts(costProps));
    insist(cost.length === 1);
    const [[prop, count]] = cost;
    const each = heroMgr.getHeroRuneFix().propExp[Number(prop)];
    const most = heroMgr.getHeroRuneMaxExp(hero);
    insist(each && count <= Math.ceil((most - hero.b[runeFix]) / each));
    const upProps = spend(player, addUp({ [prop]: count }, { [GOLD]: count * each }));
    hero.b[runeFix] = Math.min(most, hero.b[runeFix] + count * each);
    return { heroData: hero, upProps };
  },

  makeHeroLocked(player, { heroPos, isLocked: locked }) {
    const hero = heroAt(player, heroPos);
    hero.b[isLocked] = locked ? 1 : 0;
    return { heroData: hero };
  },

  resetHero(player, { heroPos }) {
    const hero = heroAt(player, heroPos);
    insist(!isAway(player, heroPos));
    const { heroLevels, resetCost } = heroMgr.settings.ResetHeroCost.Settings;
    const band = heroLevels.filter((least) => hero.b[level] >= least).length - 1;
    const spent = spend(player, { [DIAMONDS]: resetCost[Math.max(0, band)] });
    const returned = gain(player, invested(hero));
    Object.assign(hero.b, { [star]: 0, [level]: 1, [nowExp]: 0, [runeFix]: 0 });
    hero.s = [1, 1, 1];
    return { heroData: hero, upProps: { ...spent, ...returned } };
  },
} satisfies Partial<Family<'heroCultivate'>>;

function riseTo(hero: HeroRecord, reached: number): void {
  hero.b[level] = reached;
  hero.b[nowExp] = 0;
}

/** What leaving a level costs. */
function levelCost(hero: HeroRecord, from: number): PropCounts {
  const { UpExp, BreachUp } = cfgMgr.getData('HeroLevels')[from - 1];
  const space = heroMgr.getHeroSpace(hero);
  return { [HERO_EXP]: space * UpExp, ...(BreachUp && { [BREACH_STONES]: space * BreachUp }) };
}

/** The props of the step from a star to the next, without the heroes. */
function starCost(hero: HeroRecord, from: number): PropCounts {
  return times(heroMgr.getHeroStarCfg()[heroMgr.getHeroQuality(hero)][from], heroMgr.getHeroSpace(hero));
}

function skillCost(hero: HeroRecord, skill: 0 | 1 | 2, from: number): PropCounts {
  const costs = heroMgr.settings.HeroSkills.Settings;
  const { goldID, costs: gold } = costs.costGold[skill];
  const perSpace = addUp(
    { [costs.classProp[heroMgr.getHeroRow(hero).Profession]]: costs[skill].class[from - 1] },
    { [costs.typeProp[skill]]: costs[skill].type[from - 1] },
    { [goldID]: gold[from - 1] },
  );
  return times(perSpace, heroMgr.getHeroSpace(hero));
}

/** All that was spent on a hero since it came; heroes that went into its stars count as souls. */
function invested(hero: HeroRecord): PropCounts {
  const steps = (first: number, last: number) => Array.from({ length: last - first }, (_, i) => first + i);
  const stars = steps(0, hero.b[star]);
  const heroes = sum(stars.map((from) => heroMgr.getHeroStarCfg()[from as 0].upCostHero!));
  const total = addUp(
    { [HERO_EXP]: hero.b[nowExp], [RUNEFIX_EXP]: hero.b[runeFix], [GOLD]: hero.b[runeFix], [hero.b[ID]]: heroes },
    ...steps(1, hero.b[level]).map((from) => levelCost(hero, from)),
    ...stars.map((from) => starCost(hero, from)),
    ...hero.s.flatMap((reached, skill) => steps(1, reached).map((from) => skillCost(hero, skill as 0, from))),
  );
  return Object.fromEntries(Object.entries(total).filter(([, count]) => count > 0));
}
