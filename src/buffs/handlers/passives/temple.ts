/** Passives of those who pray, judge, or have sold their heart. */

import { enemiesOf } from '../../../battle/hero/targeting';
import type { heroObject } from '../../../battle/heroObject';
import type { buffObject } from '../../buffObject';
import { providerType } from '../../buffRow';
import { changeAttris, changeVisibly, deal, heal } from '../../deeds';
import type { BuffHandler } from '../../handler';
import { status } from '../../ids';
import { passBeat, startBeat } from '../../timers';
import { isLucky, luckyShare, matesInReach, power, reach } from './common';

const WOUND_BEAT = 60;
/** Added to a critical chance, it leaves nothing to chance. */
const CERTAIN = 1000;

/** Wounds itself for magic: some of it for the wound, more for the hit points that it lacks. All of it adds up. */
function bleedForMagic(buff: buffObject): void {
  const { selfHero, buffFrom, rowValue, param } = buff;
  deal(buff, selfHero, { calMDDa: power(buff, 'calMDDa') });
  const { curHP, HP } = buffFrom.getBattleAttris();
  const growth = selfHero.getLuckFixCalProb(rowValue.calProb / 1000);
  const lacking = ((1 - curHP / HP) / (rowValue.certainProb / 1000)) * growth;
  const forPain = Math.floor(selfHero.getBasicAttris().MATT * lacking);
  const forBlood = Math.floor(rowValue.calMDa * selfHero.getBattleAttris().MATT);
  changeVisibly(buff, { MATT: (param.MATT || 0) + forBlood + forPain });
}

/** After the owner's energy skill its next heal may bring invincibility. */
function guardHoly(buff: buffObject, mate: heroObject): void {
  const { buffFrom, rowValue, given } = buff;
  if (!given.isOnSkill) return;
  given.isOnSkill = false;
  if (!isLucky(buff, 'calProb', '治疗天使')) return;
  mate.addHeroBuff(buffFrom, status.invincibility, { Value: rowValue, totalTime: rowValue.calTime });
}

const isBurdened = (hero: heroObject): boolean =>
  Object.values(hero.getBuffMaster().getAllBuff()).some((buff) => buff.getData().Type === 'BAD');

export const temple: Record<string, BuffHandler> = {
  /** Some strokes, healing or not, shield whom they touch */
  P10201: {
    onBeforeCal(buff, { calObject: hit }) {
      if (isLucky(buff, 'calProb', '虔诚信仰'))
        hit.getAimHero().addShield(buff.buffFrom, Math.ceil(power(buff, 'calMDa')));
    },
  },

  /** Gives up hit points for a body that fears no fire */
  P10202: {
    initHero(buff) {
      const { selfHero, buffFrom, rowValue } = buff;
      const loss = Math.floor((buffFrom.getBasicAttris().HP * rowValue.certainProb) / 1000);
      selfHero.updateAttri('curHP', -loss);
      changeAttris(buff, { HP: -loss });
      buff.setBuffAttriResist('FAR', rowValue.certainProb1);
      buff.sendBuffAttriResist(providerType.SKILL);
    },
  },

  /** Light that strikes an enemy now and then */
  P10203: {
    initBuff: (buff) => startBeat(buff, buff.rowValue.calTime),
    onTimeGoes(buff) {
      const { selfHero, buffFrom } = buff;
      if (!passBeat(buff) || !isLucky(buff, 'calProb', '圣光惩戒')) return;
      const enemies = buffFrom.seekObj('enemy', reach(buff));
      if (enemies.length === 0) return;
      selfHero.playSkillShot('ASE031');
      const [target] = buffFrom.random(enemies, 1);
      deal(buff, target, { calMLDa: power(buff, 'calMLDa') });
      buff.addBuffEffect(target, 'hit', false);
    },
  },

  P10204: {
    initBuff(buff) {
      startBeat(buff, WOUND_BEAT);
      buff.param.max = 0;
    },
    onTimeGoes(buff) {
      if (!passBeat(buff) || buff.param.max >= buff.rowValue.calValue) return;
      buff.param.max++;
      bleedForMagic(buff);
    },
  },

  /** Heals the teammate who needs it most. The energy skill adds the row again, which starts the interval anew. */
  P10205: {
    initBuff(buff) {
      startBeat(buff, buff.rowValue.interval);
      buff.timer.buffTotalTimes = buff.buffFrom.getESkill().Value.totalTime;
    },
    onTimeGoes(buff) {
      if (!passBeat(buff)) return;
      const { selfHero } = buff;
      const [weakest] = selfHero.lessHP(matesInReach(buff));
      if (!weakest) return;
      selfHero.playSkillShot('ASE037');
      heal(buff, weakest, Math.round(power(buff, 'calMCu')));
      guardHoly(buff, weakest);
    },
  },

  /** Judges those who suffer already */
  P10233: {
    onBeforeCal(buff, { calObject: hit }) {
      if (!isBurdened(hit.getAimHero())) return;
      const factor = 1 + luckyShare(buff, 'calProb');
      const damage = hit.getDamageValue();
      for (const [kind, amount] of Object.entries(damage)) {
        if (kind.includes('Da') && typeof amount === 'number') damage[kind] = amount * factor;
      }
      hit.setParam('addCTR', CERTAIN);
    },
  },

  /** Every enemy begins the battle with thunder over its head */
  P10251: {
    initBuff: ({ param }) => void (param.killHero = 0),
    beforeBattle({ selfHero, rowValue }) {
      if (!selfHero.getIsAlive()) return;
      for (const enemy of enemiesOf(selfHero)) enemy.addHeroBuff(selfHero, status.lurkingThunder, { Value: rowValue });
    },
    onKillHero: ({ param }) => void param.killHero++,
  },
};
