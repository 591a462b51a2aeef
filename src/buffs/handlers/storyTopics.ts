/** The topics of story chapters: laws under which the heroes of one side fight, or all. */

import type { calObject } from '../../battle/calObject';
import type { DamageRecord } from '../../battle/damage';
import type { heroObject } from '../../battle/heroObject';
import { SUBGROUPNUM } from '../../battle/vocabulary';
import { cfgMgr } from '../../core/cfgMgr';
import { Constant } from '../../core/constants';
import type { Sums } from '../buffMaster';
import type { buffObject } from '../buffObject';
import { afflict, changeAttris, copyBeside, deal, draw, getWounds, outlives, shareOfAll, showAttris } from '../deeds';
import type { BuffHandler } from '../handler';
import { status } from '../ids';
import { passBeat, startBeat, startTimer } from '../timers';
import { lasting } from './attributeChanges';
import { share } from './storyChapters';

const { PerSecondFrame } = Constant;

const has = ({ selfHero }: buffObject, tag: string): boolean => tag in selfHero.getTags();

/** Changes the damage that heroes of some sizes deal. */
function fixBySize({ selfHero }: buffObject, rates: Record<string, number>): Sums {
  const size = Object.keys(rates).find((tag) => tag in selfHero.getTags());
  return size ? { atkRa: rates[size] } : {};
}

const favourSmall = lasting((buff) => {
  const { certainProb, certainProb1, certainProb2 } = buff.rowValue;
  return fixBySize(buff, { Normal: certainProb, Medium: -certainProb1, Large: -certainProb2 });
});

// Wounds

/** Leaves a bleeding wound for each kind of damage that a hit dealt. */
export function bleed(buff: buffObject, hit: calObject, { calPDa, calTime }: Record<string, number>): void {
  const loss = Math.floor(calPDa * buff.selfHero.getBattleAttris().PATT);
  if (loss <= 0) return;
  for (const _wound of getWounds(hit)) {
    afflict(buff, hit, status.bleeding, { damage: { calPDa: loss }, totalTime: calTime * PerSecondFrame });
  }
}

/** The hero takes damage at every beat that it lives to see; nobody deals it. */
export function wither(buff: buffObject, damage: (hero: heroObject) => DamageRecord): void {
  const { selfHero } = buff;
  if (selfHero.getIsAlive() && passBeat(buff)) deal(null, selfHero, damage(selfHero));
}

/** Wind that wears the small down, and lightning that finds the large. */
const storm: BuffHandler = {
  initBuff(buff) {
    startBeat(buff, PerSecondFrame);
    buff.param.space = cfgMgr.getHeroesInofById(buff.selfHero.getHeroId()).Space;
  },
  onTimeGoes(buff) {
    const { selfHero, param, rowValue } = buff;
    if (!selfHero.getIsAlive() || !passBeat(buff)) return;
    const { baseValue, valueFix, baseCalProb, probFix, certainProb1, calTime } = rowValue;
    const { HP } = selfHero.getBattleAttris();
    const loss = baseValue + (baseValue * valueFix) / param.space;
    const chance = baseCalProb + (baseCalProb * param.space) / probFix;
    deal(null, selfHero, { calMWDa: Math.floor((loss / 100) * HP) });
    if (!(chance / 100 > draw(buff, '雷暴骤风'))) return;
    deal(null, selfHero, { calMTDa: Math.floor((certainProb1 / 1000) * HP) });
    selfHero.addHeroBuff(selfHero, status.stun, { Value: rowValue, totalTime: calTime * PerSecondFrame });
  },
};

// Copies

/** The end of the story is no place for copies. */
const LAST_CHAPTER = 20;
const LAST_GATE = 9;

/** A place in the wave for which nobody keeps hit points */
const NO_INDEX = 99;

/** The hero is copied once, some seconds into the wave. Copies and other summons never are. */
export const copied = (
  seconds: (buff: buffObject) => number,
  isSpared: (hero: heroObject) => boolean,
): BuffHandler => ({
  initBuff(buff) {
    const { selfHero, param } = buff;
    startTimer(buff, seconds(buff) * PerSecondFrame);
    param.oriData = { ...selfHero.getSummonHeroData(selfHero.getHeroId(), true), index: NO_INDEX };
    param.isResurn = !!selfHero.getMother() || isSpared(selfHero);
  },
  /** One that is just rising when the time has come is copied as soon as it stands. */
  onTimeGoes(buff) {
    const { selfHero, param, timer } = buff;
    if (param.isResurn) return;
    timer.buffDuringTime += SUBGROUPNUM;
    const isDue = timer.buffDuringTime > timer.buffTotalTimes;
    if (!isDue || !selfHero.getIsAlive() || !selfHero.getBattleMgr()) return;
    copyBeside(selfHero, param.oriData);
    buff.delSelf();
  },
});

function isAtStorysEnd(hero: heroObject): boolean {
  const pass = hero.getBattleMgr()!.getTodayPass();
  return Math.floor(pass / 100) === LAST_CHAPTER && pass % 10 === LAST_GATE;
}

export const storyTopics: Record<string, BuffHandler> = {
  /** Woe to those without a bond */
  st1: lasting(({ selfHero, rowValue }): Sums => {
    const isBound = selfHero.getTeam()!.getWorkTags().length > 0;
    return isBound ? {} : { atkRa: -rowValue.certainProb };
  }),

  /** Woe to those without support */
  st2: lasting(({ selfHero, rowValue }) => {
    const life = Math.floor((rowValue.certainProb / 1000) * selfHero.getBasicAttris().HP);
    const team = selfHero.getTeam()!.getTeamHeroes();
    const isSupported = team.some((mate) => 'Auxiliary' in mate.getTags());
    return { HP: isSupported ? life : -life };
  }),

  st3: lasting((buff) => ({ SPD: has(buff, 'Archer') ? share(buff, 'SPD') : -share(buff, 'SPD') })),
  st4: { onAfterCal: (buff, { calObject: hit }) => bleed(buff, hit, buff.rowValue) },
  st5: lasting((buff) => ({ ER: has(buff, 'Elf') ? share(buff, 'ER', 'certainProb1') : -share(buff, 'ER') })),

  /** The day of the goblins */
  st6: lasting((buff): Sums => {
    if (!has(buff, 'Goblin')) return { pHit: -buff.rowValue.pHit };
    showAttris(buff.selfHero, 'HP', 'PATT', 'MATT');
    return shareOfAll(buff, buff.rowValue.certainProb / 1000);
  }),

  st7: lasting((buff): Sums => {
    if (has(buff, 'Human')) return {};
    const { PDEF, MDEF } = buff.selfHero.getBasicAttris();
    const { certainProb } = buff.rowValue;
    return { PDEF: -Math.floor((PDEF * certainProb) / 1000), MDEF: -Math.floor((MDEF * certainProb) / 1000) };
  }),

  st8: lasting((buff) => fixBySize(buff, { Normal: -buff.rowValue.certainProb, Large: buff.rowValue.certainProb1 })),

  /** Magic turns against those who wield it */
  st9: {
    initBuff: (buff) => startBeat(buff, PerSecondFrame),
    onTimeGoes(buff) {
      if (!has(buff, 'Magic') && !has(buff, 'MaTech')) return;
      wither(buff, (hero) => ({ calRMDa: Math.round(buff.rowValue.calMDa * hero.getBattleAttris().MATT) }));
    },
  },

  st10: favourSmall,
  st11: lasting((buff) => ({ pCTR: share(buff, 'pCTR'), pCTD: share(buff, 'pCTD', 'certainProb1') })),

  /** Frenzy eats its hero up */
  st12: {
    initBuff(buff) {
      startBeat(buff, PerSecondFrame / 2);
      changeAttris(buff, { atkRa: buff.rowValue.certainProb2, pHPReduction: buff.rowValue.certainProb1 });
    },
    onTimeGoes(buff) {
      const rate = buff.rowValue.certainProb / 1000;
      wither(buff, (hero) => ({ calRMDa: Math.round(rate * hero.getBattleAttris().HP) }));
    },
  },

  /** All are equally lucky, for the rest of the battle */
  st13: {
    initBuff({ selfHero, rowValue }) {
      selfHero.getBasicAttris().LUCK = rowValue.calValue;
    },
  },

  /** Those who kill lose their heads */
  st14: {
    onKillHero(buff) {
      const { selfHero, rowValue } = buff;
      if (outlives(buff))
        selfHero.addHeroBuff(selfHero, status.confusion, { totalTime: rowValue.calTime * PerSecondFrame });
    },
  },

  /** Poison in the air */
  st15: {
    initBuff(buff) {
      const { certainProb, certainProb2 } = buff.rowValue;
      const { MDEF, SPD } = buff.selfHero.getBasicAttris();
      const rate = certainProb / 1000;
      startBeat(buff, PerSecondFrame);
      changeAttris(buff, {
        MDEF: -Math.floor(Math.floor(rate * MDEF) * (certainProb2 / 1000)),
        SPD: -Math.floor(Math.floor(rate * SPD) * rate),
      });
    },
    onTimeGoes(buff) {
      const rate = buff.rowValue.certainProb1 / 1000;
      wither(buff, (hero) => ({ calMPDa: Math.round(rate * hero.getBattleAttris().MATT) }));
    },
  },

  /** Only demons keep their strength, and the energy that their blows would cost */
  st16: {
    initBuff(buff) {
      if (has(buff, 'Demon')) return;
      const loss = Object.entries(shareOfAll(buff, buff.rowValue.certainProb / 1000));
      changeAttris(buff, Object.fromEntries(loss.map(([name, value]) => [name, -value])));
    },
    onAfterCal(buff, { calObject: hit }) {
      const { selfHero, rowValue } = buff;
      if (has(buff, 'Demon') || getWounds(hit).length === 0) return;
      selfHero.updateAttri('EV', -Math.floor((selfHero.getBattleAttris().ESCost * rowValue.certainProb1) / 1000));
    },
  },

  st17: storm,
  st18: lasting(({ rowValue }) => ({ redRa: rowValue.certainProb, pHPReduction: rowValue.certainProb1 })),
  st19: favourSmall,
  st20: copied((buff) => buff.rowValue.calTime, isAtStorysEnd),
};
