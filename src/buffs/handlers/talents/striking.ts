/**
 * Talents that act with the blows of their heroes, by their heads: `T1163` is level 3 of `T1160`. "Also" names effects elsewhere
 * that do the same.
 */

import { Constant } from '../../../core/constants';
import { providerType } from '../../buffRow';
import {
  afflict,
  changeAttris,
  deal,
  draw,
  getWounds,
  heal,
  heals,
  launch,
  leaveWound,
  outlives,
  scaleDamage,
  succeeds,
} from '../../deeds';
import type { BuffHandler } from '../../handler';
import { buffSkill, status } from '../../ids';
import { coolDown, startCooldown } from '../../timers';

/** Calls a skill down on whom its hero strikes. What was called calls nothing more. */
const conjure = (skillID: string, kind: string, handleName: string, label: string): BuffHandler => ({
  initBuff({ selfHero, param, rowSkill }) {
    param.skillData = selfHero.correctSkillData('BSkill', 1, skillID);
    param.skillData.Value[kind] = rowSkill[kind];
  },
  onBeforeCal(buff, { calObject: hit }) {
    const { selfHero, param, rowSkill } = buff;
    if (hit.getCalOnwer().getData().Type === 'call' || heals(hit) || !selfHero.getBattleMgr()) return;
    if (!succeeds(buff, label, rowSkill.certainProb)) return;
    const target = hit.getAimHero();
    launch(selfHero, { ...param.skillData }, handleName, target, { targetPos: target.getHeroCanterVec() });
  },
});

const isMagic = (kind: string): boolean => kind.includes('M') && kind.includes('Da');

export const striking: Record<string, BuffHandler> = {
  /** Also s2701 to s2704, s2801 to s2804, s2901 to s2904 */
  T1160: conjure(buffSkill.fireball, 'calMFDa', 'fly', '召唤火球'),
  T1170: conjure(buffSkill.thunderbolt, 'calMTDa', 'attack', '召唤雷击'),
  T1180: conjure(buffSkill.icicle, 'calMIDa', 'attack', '召唤冰锥'),

  /** Stuns by each kind of damage that was dealt, then rests */
  T1190: {
    initBuff: (buff) => startCooldown(buff, buff.rowSkill.Time1 * Constant.PerSecondFrame),
    onTimeGoes: coolDown,
    onAfterCal(buff, { calObject: hit }) {
      const { param, rowSkill } = buff;
      if (!param.isReady) return;
      const totalTime = rowSkill.Time * Constant.PerSecondFrame;
      for (const _wound of getWounds(hit)) {
        if (!succeeds(buff, '重锤', rowSkill.certainProb)) continue;
        param.isReady = false;
        afflict(buff, hit, status.stun, { Value: rowSkill, totalTime });
      }
    },
  },

  /** Grows with every kill. Also boss6003 */
  T1340: {
    initBuff: ({ param }) => void (param.killPeole = 0),
    onKillHero(buff) {
      if (!outlives(buff)) return;
      const { selfHero, param, rowSkill } = buff;
      param.killPeole++;
      const { PATT, MATT } = selfHero.getBasicAttris();
      const gains = {
        PATT: Math.round(rowSkill.pPATT * PATT * param.killPeole),
        MATT: Math.round(rowSkill.pMATT * MATT * param.killPeole),
      };
      changeAttris(buff, gains, providerType.TALENT);
    },
  },

  /** Finds the weak point. Also E61035 */
  T1350: {
    onBeforeCal(buff, { calObject: hit }) {
      const { pRate, pMultiPle } = buff.rowSkill;
      if (draw(buff, '直击弱点') <= pRate) scaleDamage(hit, pMultiPle);
    },
  },

  /** Turns the target's own magic against it */
  T1380: {
    onBeforeCal(buff, { calObject: hit }) {
      const { certainProb, calMDa } = buff.rowSkill;
      const target = hit.getAimHero();
      for (const kind of Object.keys(hit.getDamageValue())) {
        if (!isMagic(kind) || !succeeds(buff, '奥术激荡', certainProb)) continue;
        deal(buff, target, { calMDa: Math.ceil(target.getBattleAttris().MATT * calMDa) });
      }
    },
  },

  /** Drains energy */
  T1390: {
    onBeforeCal(buff, { calObject: hit }) {
      const { certainProb, certainProb1 } = buff.rowSkill;
      if (!succeeds(buff, '乱魔之触', certainProb) || heals(hit)) return;
      const target = hit.getAimHero();
      target.updateAttri('EV', -Math.floor(((target.getBattleAttris().EV * certainProb1) / 1000) * 60));
    },
  },

  /** Lives on critical hits */
  T1430: {
    onAfterCal(buff, { calObject: hit }) {
      const { selfHero, rowSkill } = buff;
      if (hit.getIsCritical()) heal(buff, selfHero, rowSkill.pMATT * selfHero.getBattleAttris().MATT);
    },
  },

  /** Leaves wounds that heal badly. Also s019, with its numbers under `Value` */
  T1460: {
    onBeforeCal(buff, { calObject: hit }) {
      const numbers: Record<string, number> = buff.buffData.Skill ?? buff.rowValue;
      leaveWound(buff, hit, numbers, numbers.certainProb);
    },
  },

  /** All that it gives are attributes */
  T1490: {},
};
