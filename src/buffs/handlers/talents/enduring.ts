/**
 * Talents that keep their heroes on their feet: shields, healing, and answers to blows, controls and death. They are written
 * like those in `striking.ts`.
 */

import { isHeal } from '../../../battle/damage';
import type { heroObject } from '../../../battle/heroObject';
import { SUBGROUPNUM } from '../../../battle/vocabulary';
import { Constant } from '../../../core/constants';
import type { buffObject } from '../../buffObject';
import { providerType } from '../../buffRow';
import { answerControl, changeAttris, countLost, draw, heal, revive, succeeds } from '../../deeds';
import type { BuffHandler } from '../../handler';
import { status } from '../../ids';
import { coolDown, passBeat, startBeat, startCooldown } from '../../timers';

/** Per mille of all healing */
const NO_HEALING = 1000;

/** A shield by the hero's own hit points. */
export function raiseShield({ selfHero, rowSkill }: buffObject): void {
  selfHero.addShield(selfHero, Math.round((rowSkill.pConvert / 1000) * selfHero.getBasicAttris().HP));
}

/** Attack grows by the tenths of hit points that are gone, however these are counted. */
export const berserk = (countTenths: (hero: heroObject) => number, provider: providerType): BuffHandler => ({
  initBuff: ({ param }) => void (param.layer = 0),
  onAfterHurt(buff) {
    const { selfHero, param, rowSkill } = buff;
    const layer = countTenths(selfHero);
    if (layer === param.layer) return;
    param.layer = layer;
    const share = rowSkill.certainProb / 1000;
    const { PATT, MATT } = selfHero.getBasicAttris();
    changeAttris(buff, { PATT: Math.ceil(share * PATT) * layer, MATT: Math.ceil(share * MATT) * layer }, provider);
  },
});

export const enduring: Record<string, BuffHandler> = {
  T1150: { initBuff: raiseShield },

  /** First aid, then a rest */
  T1200: {
    initBuff: (buff) => startCooldown(buff, buff.rowSkill.calTime * Constant.PerSecondFrame),
    onTimeGoes: coolDown,
    onAfterHurt(buff) {
      const { selfHero, param, rowSkill } = buff;
      const { certainProb, certainProb1 } = rowSkill;
      if (!param.isReady || certainProb / 1000 < selfHero.getHeroHPRate() / 100 || !selfHero.getIsAlive()) return;
      param.isReady = false;
      heal(buff, selfHero, Math.ceil((certainProb1 / 1000) * selfHero.getBattleAttris().HP));
    },
  },

  /** Heals by each kind of damage in a blow, until it comes to a heal */
  T1230: {
    onBeHurt(buff, { calObject: hit }) {
      const { selfHero, rowSkill } = buff;
      for (const kind of Object.keys(hit.getDamageValue())) {
        if (isHeal(kind)) return;
        if (!succeeds(buff, '受击回复', rowSkill.certainProb) || !selfHero.getIsAlive()) continue;
        heal(buff, selfHero, Math.floor(selfHero.getBattleAttris().MATT * rowSkill.calMDa));
      }
    },
  },

  /** Heals every second */
  T1330: {
    initBuff: (buff) => startBeat(buff, Constant.PerSecondFrame),
    onTimeGoes(buff) {
      if (!buff.selfHero.getIsAlive() || !passBeat(buff)) return;
      const { selfHero, rowSkill } = buff;
      const amount = Math.round(rowSkill.calMDa * selfHero.getBattleAttris().MATT);
      if (amount !== 0) heal(buff, selfHero, amount);
    },
  },

  T1400: berserk((hero) => countLost(hero, 0.1), providerType.TALENT),

  /** Gains speed from every blow that misses */
  T1410: {
    onAfterHurt(buff, { value }) {
      if (value !== 'Miss') return;
      const { SPD, MAX } = buff.rowSkill;
      changeAttris(buff, { SPD: Math.min((buff.param.SPD || 0) + SPD, MAX) }, providerType.TALENT);
    },
  },

  /** May rise from every death */
  T1420: {
    onDead(buff) {
      const { selfHero, rowSkill } = buff;
      if (!succeeds(buff, '复生', rowSkill.certainProb) || !selfHero.getIsDead()) return;
      revive(selfHero, Math.round((rowSkill.certainProb1 / 1000) * selfHero.getBattleAttris().HP));
    },
  },

  /** Resists controls by the hero's immunity, and after one all of them until the next update ends it. Also s3805 */
  T1440: {
    initBuff: ({ param }) => void (param.SuperArmor = 0),
    beforeControl(buff) {
      const { selfHero, param, rowSkill } = buff;
      const isImmune = succeeds(buff, '免疫控制', selfHero.getBattleAttris().imCtr);
      answerControl(buff, isImmune);
      if (!isImmune) return;
      param.SuperArmor = rowSkill.calTime * Constant.PerSecondFrame;
      selfHero.setSuperArmor(selfHero, true);
    },
    onTimeGoes({ selfHero, param }) {
      if (param.SuperArmor <= 0) return;
      param.SuperArmor -= SUBGROUPNUM;
      if (param.SuperArmor !== 0) selfHero.setSuperArmor(selfHero, false);
    },
  },

  /** Curses its killer */
  T1450: {
    onDead({ selfHero, rowSkill }, { heroObject: killer }) {
      const totalTime = rowSkill.calTime * Constant.PerSecondFrame;
      killer?.addHeroBuff(selfHero, status.curse, { Value: rowSkill, totalTime });
    },
  },

  /** May shake off all harm by each kind of damage in a blow */
  T1470: {
    onBeHurt(buff, { calObject: hit }) {
      const { selfHero, rowSkill } = buff;
      for (const kind of Object.keys(hit.getDamageValue())) {
        if (isHeal(kind) || !(rowSkill.certainProb / 1000 > draw(buff, '毅重'))) continue;
        selfHero.purify();
        buff.addBuffEffect(selfHero, 'attack', true);
      }
    },
  },

  /** Takes the edge off critical hits. Also E61018 */
  T1480: {
    onbeCritical({ rowSkill }, { calObject: hit }) {
      const factor = hit.getCtd();
      if (factor > 1000) hit.setCtd(factor - (rowSkill.certainProb / 1000) * (factor - 1000));
    },
  },
};

/** The first deadly blow does not fell its hero, who then fights on with one hit point, past all healing. */
export const lastStand: BuffHandler = {
  initBuff({ param, timer, rowSkill }) {
    param.ready = true;
    Object.assign(timer, { onTimeGoes: 0, buffTotalTimes: rowSkill.calTime * Constant.PerSecondFrame });
  },
  onDeadly(buff) {
    const { selfHero, param, timer, rowSkill } = buff;
    if (!param.ready) return;
    selfHero.battleAttris.curHP = 1;
    changeAttris(buff, { pHPReduction: NO_HEALING });
    selfHero.addHeroBuff(selfHero, status.invincibility, { Value: rowSkill, totalTime: timer.buffTotalTimes });
    param.ready = false;
    selfHero.setIsDie(false);
  },
  /** Heals count again once the time is over, but every update undoes them. */
  onTimeGoes(buff) {
    const { selfHero, param, timer } = buff;
    if (param.ready) return;
    timer.onTimeGoes += SUBGROUPNUM;
    if (timer.onTimeGoes < timer.buffTotalTimes) return;
    selfHero.battleAttris.curHP = 1;
    changeAttris(buff, { pHPReduction: 0 });
  },
};
