/** What a strike's conditions do while its cast is prepared. One that answers false drops the strike. */
import { passive } from '../../buffs/ids';
import type { heroObject } from '../heroObject';
import type { CastCondition, SkillData } from '../skillRows';
import type { Cast } from './casting';
import { attackFlicker, blink, flash, flicker } from './repositioning';
import { isHeroes } from './targeting';

/** Frames between the repeated strikes of each kind */
const RANDOM_INTERVAL = 15;
const CHARGE_INTERVAL = 7.5;
const FIREWORK_INTERVAL = 3;
const MAX_REPEATS = 50;

type Condition = (hero: heroObject, cast: Cast, handleName: string) => boolean | undefined;

/** Other conditions act on the skill in flight. */
export const castConditions: Partial<Record<CastCondition, Condition>> = {
  /** Strikes only somebody no healthier than the caster, and then by chance. */
  compareHpHeight(hero, { targets }) {
    if (!isHeroes(targets) || targets.length === 0) return true;
    const isWorthIt =
      hero.getHeroHPRate() >= targets[0].getHeroHPRate() &&
      chance(hero) >= hero.getBattleMgr()!.seededRandom('说明没打出第三次攻击', 0, 1);
    if (!isWorthIt) hero.heroBehaviorHandle.pop();
    return isWorthIt;
  },

  /** Strikes on for as long as the draws allow. */
  randomNum(hero, cast, name) {
    const battle = hero.getBattleMgr()!;
    const limit = chance(hero);
    let n = 0;
    while (battle.seededRandom('randomNum', 0, 1) <= limit && n < MAX_REPEATS) {
      n++;
      const targets = hero.findAim(hero.ESkill);
      if (targets.length === 0) break;
      hero.prepareStrike(name, delayOf(hero, name) + cast.frame + RANDOM_INTERVAL * n, targets);
    }
    cast.end += RANDOM_INTERVAL * n;
  },

  /** Strikes once more for every charge. */
  accumulation(hero, cast, name) {
    const times: number = hero.buffMaster.getBuff(passive.charges)?.getParam().times ?? 0;
    if (times <= 1) return;
    for (let k = 1; k < times; k++) {
      const targets = hero.findAim(hero.ESkill);
      hero.prepareStrike(name, delayOf(hero, name) + cast.frame + CHARGE_INTERVAL * k, targets);
    }
    cast.end += CHARGE_INTERVAL * (times - 1);
  },

  /** Lets the stored fireworks fly; with nobody in their reach the energy comes back. */
  accumulation2(hero, cast) {
    const stored = hero.buffMaster.getBuff(passive.fireworks)?.getParam();
    if (!stored?.skillData) return;
    const firework: SkillData = stored.skillData;
    const count = stored.lastTimes + hero.ESkill.Value.calValue - 1;
    const targets = hero.findAim(firework);
    hero.param.accumulation2 = targets.length === 0;
    if (targets.length === 0) {
      hero.updateAttri('EV', hero.getBattleAttris().ESCost);
      return;
    }
    for (let k = 0; k < count; k++) {
      const frame = firework.Handle.fly.delay + cast.frame + FIREWORK_INTERVAL * (k + 1);
      hero.prepareStrike('fly', frame, targets, firework);
    }
    cast.end += FIREWORK_INTERVAL * (count + 1);
  },

  blink,
  flash,
  flicker,
  attackFlicker,
};

const delayOf = (hero: heroObject, handleName: string) => hero.curSkill.Handle[handleName].delay;

const chance = (hero: heroObject) => hero.getLuckFixCalProb(hero.curSkill.Value.calProb) / 1000;
