/** Rune sets: two pieces raise an attribute, all four do more. */

import { isHeal } from '../../battle/damage';
import { judgeIsAttackRange } from '../../battle/hero/geometry';
import { enemiesOf } from '../../battle/hero/targeting';
import type { AttriName } from '../../battle/heroObject';
import { Constant } from '../../core/constants';
import type { Sums } from '../buffMaster';
import type { buffObject } from '../buffObject';
import { providerType } from '../buffRow';
import { changeAttris, countLost, deal, draw, preBattleShare, rewardKill, scaleDamage } from '../deeds';
import type { BuffHandler } from '../handler';
import { status } from '../ids';

/** The numbers of the whole set, if its hero wears it. */
const wholeSet = ({ buffData }: buffObject): Record<string, number> | undefined =>
  buffData.effectLayer === 4 ? buffData.Effect4 : undefined;

const raise = (buff: buffObject, changes: Sums): void => changeAttris(buff, changes, providerType.RUNE);

/** What two pieces do. */
const strengthen =
  (name: AttriName, whole = Math.round) =>
  (buff: buffObject): void =>
    raise(buff, { [name]: whole(preBattleShare(buff, buff.buffData.Effect2!.certainProb, name)) });

/** The same for critical hits, whose chance is a share by itself. */
const sharpen = (buff: buffObject): void => raise(buff, { pCTR: buff.buffData.Effect2!.certainProb });

/** A hero in good health is lucky. */
function setLuck(buff: buffObject, { calValue, certainProb }: Record<string, number>): void {
  const isWell = buff.selfHero.getHeroHPRate() / 100 > calValue;
  buff.setBuffAttri('LUCK', isWell ? Math.round(preBattleShare(buff, certainProb, 'LUCK')) : 0);
}

export const runeSets: Record<string, BuffHandler> = {
  /** Lives on its blows */
  Rune4001: {
    initBuff(buff) {
      const set = wholeSet(buff);
      if (set) buff.setBuffAttri('stealHP', set.calValue);
      strengthen('PATT')(buff);
    },
  },

  /** Strikes early */
  Rune4002: {
    initBuff(buff) {
      const set = wholeSet(buff);
      if (set) buff.selfHero.updateAttri('actionValue', set.calValue * Constant.PerSecondFrame);
      strengthen('PATT')(buff);
    },
  },

  /** Strikes the wounded harder */
  Rune4003: {
    initBuff: strengthen('PATT'),
    onBeforeCal(buff, { calObject: hit }) {
      const set = wholeSet(buff);
      if (set) scaleDamage(hit, 1 + (set.certainProb / 1000) * countLost(hit.getAimHero(), set.calValue));
    },
  },

  Rune4004: {
    initBuff(buff) {
      const set = wholeSet(buff);
      if (set) setLuck(buff, set);
      strengthen('MATT', Math.floor)(buff);
    },
    onAfterHurt(buff) {
      const set = wholeSet(buff);
      if (!set) return;
      setLuck(buff, set);
      buff.sendBuffAttri(providerType.RUNE);
    },
  },

  /** Energy for every kill */
  Rune4005: {
    initBuff: strengthen('MATT'),
    onKillHero(buff) {
      const set = wholeSet(buff);
      if (set) rewardKill(buff, set.certainProb);
    },
  },

  /** Strikes the unhurt harder */
  Rune4006: {
    initBuff: strengthen('MATT'),
    onBeforeCal(buff, { calObject: hit }) {
      const set = wholeSet(buff);
      if (set && hit.getAimHero().getHeroHPRate() / 100 > set.calValue) scaleDamage(hit, 1 + set.certainProb / 1000);
    },
  },

  /** Harder to hurt */
  Rune4007: {
    initBuff(buff) {
      strengthen('HP')(buff);
      const set = wholeSet(buff);
      if (set) raise(buff, { redRa: -set.calValue });
    },
  },

  /** May bind its attacker for each kind of damage in a blow, until it comes to a heal */
  Rune4008: {
    initBuff: strengthen('HP'),
    onBeHurt(buff, { calObject: hit }) {
      const { selfHero, rowValue } = buff;
      const set = wholeSet(buff);
      const attacker = hit.getCalOnwer()?.getFrom();
      if (!set || !attacker || attacker === selfHero) return;
      for (const kind of Object.keys(hit.getDamageValue())) {
        if (isHeal(kind)) return;
        if (!(set.certainProb / 1000 > draw(buff, '春龙的束缚树枝'))) continue;
        attacker.addHeroBuff(selfHero, status.stun, { Value: rowValue, totalTime: set.calTime });
      }
    },
  },

  /** Digs in when it is badly hurt */
  Rune4009: {
    initBuff: strengthen('HP'),
    onAfterHurt(buff) {
      const set = wholeSet(buff);
      if (!set) return;
      const isWeak = buff.selfHero.getHeroHPRate() / 100 <= set.calValue;
      const gain = (name: AttriName) => (isWeak ? Math.round(preBattleShare(buff, set.certainProb, name)) : 0);
      raise(buff, { MDEF: gain('MDEF'), PDEF: gain('PDEF') });
    },
  },

  /** May break through all defence. Its chance is a share of 1. */
  Rune4010: {
    initBuff: sharpen,
    onBeforeCal(buff, { calObject: hit }) {
      const set = wholeSet(buff);
      if (!set || !(set.calValue > draw(buff, '云羿的逐日之箭'))) return;
      hit.setPDEFBreak(set.certainProb);
      hit.setMDEFBreak(set.certainProb);
    },
  },

  /** The more it has lost, the harder its critical hits */
  Rune4011: {
    initBuff: sharpen,
    onAfterHurt(buff) {
      const set = wholeSet(buff);
      if (set) raise(buff, { pCTD: countLost(buff.selfHero, set.calValue) * set.certainProb });
    },
  },

  /** Its death is a blast */
  Rune4012: {
    initBuff: sharpen,
    onDead(buff) {
      const { selfHero } = buff;
      const set = wholeSet(buff);
      if (!set || !selfHero.getBattleMgr()) return;
      const calRPDa = Math.round(preBattleShare(buff, set.certainProb, 'HP'));
      buff.addBuffEffect(selfHero, 'hit', false, selfHero.getHeroSize() / 2, 0.75);
      for (const enemy of enemiesOf(selfHero)) {
        const isStruck =
          judgeIsAttackRange(selfHero, enemy, set.calValue) && enemy.getIsAlive() && enemy.isSelectable();
        if (isStruck) deal(buff, enemy, { calRPDa });
      }
    },
  },
};
