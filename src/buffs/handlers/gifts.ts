/** Gifts of a hero whose numbers stand in their own rows, under `Skill`; nobody gives them in battle. */
import { ACTIONMAX } from '../../battle/vocabulary';
import type { buffObject } from '../buffObject';
import {
  answerControl,
  changeAttris,
  deal,
  heal,
  isLoss,
  isSkillHit,
  scaleDamage,
  succeeds,
  voidDamage,
} from '../deeds';
import type { BuffHandler } from '../handler';
import { passBeat, startBeat } from '../timers';

const HEAL_BEAT = 300;

const isLucky = (buff: buffObject, label: string): boolean => succeeds(buff, label, buff.rowSkill.certainProb);

/** One of two blades, which are worth something only together. */
const blade = (other: number): BuffHandler => ({
  startBattle(buff) {
    if (!buff.buffMaster.isHaveBuff(other)) return;
    const broken = Math.floor(buff.rowSkill.DEFBR / 2);
    changeAttris(buff, { PDEFBR: broken, MDEFBR: broken });
  },
});

export const gifts: Record<string, BuffHandler> = {
  /** A shield to begin with */
  Buff3010: {
    beforeBattle({ buffFrom, rowSkill }) {
      const share = rowSkill.pConvert / 1000;
      buffFrom.addShield(buffFrom, Math.round(share * buffFrom.getBattleAttris().HP));
    },
  },

  /** Thorns that cost the attacker a share of its blow */
  Buff3011: {
    onBeHurting(buff, { calObject: hit, damage: [, change] }) {
      if (!isLoss(change) || !isSkillHit(hit)) return;
      const attacker = hit.getCalOnwer().getFrom();
      if (!attacker.getIsAlive()) return;
      deal(buff, attacker, { calMDa: Math.floor(Math.abs((change * buff.rowSkill.certainProb) / 1000)) });
    },
  },

  Buff3012: blade(3013),
  Buff3013: blade(3012),

  /** Crushing hits */
  Buff3014: {
    onBeforeCal(buff, { calObject: hit }) {
      if (isLucky(buff, '致命一击')) scaleDamage(hit, buff.rowSkill.calValue);
    },
  },

  /** Perfect blocks, drawn for at heals too */
  Buff3015: {
    onBeHurt(buff, { calObject: hit }) {
      if (isLucky(buff, '完美格挡')) voidDamage(hit);
    },
  },

  /** Resistance to controls */
  Buff3016: {
    beforeControl: (buff) => answerControl(buff, isLucky(buff, '心灵净化')),
  },

  /** One more normal attack after every few */
  Buff3018: {
    initBuff: ({ param }) => void (param.nskillTime = 0),
    onDoSkill({ selfHero, param, rowSkill }) {
      if (selfHero.getIsInESkill()) return;
      param.nskillTime++;
      const isDue = param.nskillTime >= rowSkill.calValue;
      if (!isDue) return;
      param.nskillTime -= rowSkill.calValue;
      selfHero.updateAttri('actionValue', ACTIONMAX);
    },
  },

  /** An energy skill that costs nothing: it is paid for after this */
  Buff3019: {
    onDoSkill(buff) {
      const { selfHero } = buff;
      if (!selfHero.getIsInESkill()) return;
      if (isLucky(buff, '致命一击')) selfHero.updateAttri('EV', selfHero.getBattleAttris().ESCost);
    },
  },

  /** A heal every five seconds */
  Buff3020: {
    initBuff: (buff) => startBeat(buff, HEAL_BEAT),
    onTimeGoes(buff) {
      const { selfHero, rowSkill } = buff;
      if (!selfHero.getIsAlive() || !passBeat(buff)) return;
      const amount = Math.round((selfHero.getBattleAttris().HP * rowSkill.certainProb) / 1000);
      if (amount !== 0) heal(buff, selfHero, amount);
    },
  },
};
