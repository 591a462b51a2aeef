/** What makes bosses of the endless run and of the union hard to beat, or gives those who fight them a chance. */

import { SUBGROUPNUM } from '../../battle/vocabulary';
import { Constant } from '../../core/constants';
import type { buffObject } from '../buffObject';
import { afflict, changeVisibly, isLoss, isNormalAttack, lendAttris, preBattleShare, sumUp } from '../deeds';
import type { BuffHandler } from '../handler';
import { status } from '../ids';
import { passBeat, passBeatBeyond, startBeat, startTimer } from '../timers';
import { timedUnseen } from './attributeChanges';
import { equipment } from './equipment';
import { bleed, copied, wither } from './storyTopics';
import { talents } from './talents';

/** From a normal attack until its hero freezes */
const FATIGUE_DELAY = 10;

/** Talents that grow with kills, too */
const killTalents = [1341, 1342, 1343, 1344, 1345];

/** Most rows count their time in seconds. */
const calFrames = ({ rowSkill }: buffObject): number => rowSkill.calTime * Constant.PerSecondFrame;

export const bosses: Record<string, BuffHandler> = {
  /** Its normal attacks take luck away */
  boss6001: {
    onAfterCal(buff, { calObject: hit }) {
      if (isNormalAttack(hit)) afflict(buff, hit, status.badLuck, { attri: { LUCK: buff.rowSkill.Value } });
    },
  },

  boss6002: copied(
    (buff) => buff.rowSkill.calTime,
    () => false,
  ),

  /** Grows with every kill, unless its hero does so by talent */
  boss6003: {
    ...talents.T1340,
    onKillHero(buff, args) {
      if (!killTalents.some((id) => buff.buffMaster.isHaveBuff(id))) talents.T1340.onKillHero!(buff, args);
    },
  },

  /** From some time on no shield holds */
  boss6005: {
    initBuff: (buff) => startTimer(buff, calFrames(buff)),
    onTimeGoes({ selfHero, timer }) {
      timer.buffDuringTime += SUBGROUPNUM;
      if (timer.buffDuringTime > timer.buffTotalTimes) selfHero.clearAllShield();
    },
  },

  /** Burns itself */
  boss6006: {
    initBuff: (buff) => startBeat(buff, calFrames(buff)),
    onTimeGoes: (buff) =>
      wither(buff, (hero) => ({ calRMDa: Math.round(buff.rowSkill.calMDa * hero.getBattleAttris().MATT) })),
  },

  /** Heals badly at first */
  boss6008: timedUnseen(({ rowSkill }) => ({ pHPReduction: rowSkill.certainProb }), calFrames),

  /** Its normal attacks finish off whom they leave with little life */
  boss6009: {
    onAfterCal({ selfHero, rowSkill }, { calObject: hit }) {
      const target = hit.getAimHero();
      if (!isNormalAttack(hit) || target.getHeroHPRate() / 100 > rowSkill.certainProb / 1000) return;
      target.dieLogic(true, selfHero);
    },
  },

  boss6010: { onAfterCal: (buff, { calObject: hit }) => bleed(buff, hit, buff.rowSkill) },

  /** Freezes itself shortly after each normal attack */
  boss6013: {
    initBuff(buff) {
      startBeat(buff, FATIGUE_DELAY);
      buff.param.ready = false;
    },
    onDoSkill({ selfHero, param }) {
      if (!selfHero.getIsInESkill()) param.ready = true;
    },
    onTimeGoes(buff) {
      const { selfHero, param } = buff;
      if (!param.ready || !passBeat(buff)) return;
      param.ready = false;
      selfHero.addHeroBuff(selfHero, status.freeze, { totalTime: calFrames(buff) });
    },
  },

  /** Grows stronger and stronger */
  boss6014: {
    initBuff(buff) {
      startBeat(buff, calFrames(buff));
      Object.assign(buff.param, { PATT: 0, MATT: 0 });
    },
    onTimeGoes(buff) {
      if (!passBeatBeyond(buff)) return;
      const gain = (name: 'PATT' | 'MATT') => Math.round(preBattleShare(buff, buff.rowSkill.certainProb, name));
      changeVisibly(buff, sumUp(buff, { MATT: gain('MATT'), PATT: gain('PATT') }));
    },
  },

  /** Panics at first */
  boss6015: {
    startBattle(buff) {
      buff.selfHero.addHeroBuff(buff.selfHero, status.fear, { totalTime: calFrames(buff) });
    },
  },

  BossBuff4001: equipment.E61013,

  /** No single loss is larger than a share of its hit points */
  BossBuff4005: {
    onBeHurting({ selfHero, rowSkill }, { calObject: hit, damage: [kind, change] }) {
      if (!isLoss(change)) return;
      const most = selfHero.getBattleAttris().HP * (rowSkill.certainProb / 1000);
      if (-change >= most) hit.setfixValue(kind, -Math.floor(most));
    },
  },

  BossBuff4012: { initBuff: (buff) => lendAttris(buff, { pHPReduction: buff.rowSkill.certainProb }) },
};
