/** Passives of beasts: birds, wolves, dragons, and others that nobody tamed. */

import { judgeIsAttackRange } from '../../../battle/hero/geometry';
import type { heroObject } from '../../../battle/heroObject';
import { Vector2D } from '../../../battle/vocabulary';
import type { buffObject } from '../../buffObject';
import {
  changeAttris,
  changeVisibly,
  deal,
  heal,
  isLoss,
  isSkillHit,
  launch,
  listen,
  revive,
  showAttris,
  sumUp,
} from '../../deeds';
import type { BuffHandler } from '../../handler';
import { buffSkill, status } from '../../ids';
import { passBeat, startBeat } from '../../timers';
import { sumOfDamage } from '../damageOverTime';
import { isLucky, LONGEST_SEEK, lucky, luckyShare, reach, shareOfOwn } from './common';

/** A lucky share of an attribute as the owner had it before the battle. */
const shareOfTrained = (buff: buffObject, name: 'SPD' | 'PDEF' | 'MDEF'): number =>
  Math.floor(luckyShare(buff, 'calProb') * buff.buffFrom.getPreBattleAttri(name));

// Drunk

const DEBT_BEAT = 18;

/** Owes a part of each blow and pays it off bit by bit, never the last few points; a kill settles the account. */
const drunkard: BuffHandler = {
  initBuff(buff) {
    startBeat(buff, DEBT_BEAT);
    buff.param.damage = 0;
    changeAttris(buff, { stealHP: lucky(buff, 'calProb') });
  },
  onBeHurting({ selfHero, param, rowValue }, { calObject: hit, damage: [kind, change] }) {
    if (!isSkillHit(hit) || !isLoss(change)) return;
    const share = Math.min(1, selfHero.getLuckFixCalProb(rowValue.calProb1 / 1000));
    const owed = Math.round(change * share);
    param.damage -= owed;
    hit.setfixValue(kind, Math.floor(change - owed));
  },
  onTimeGoes(buff) {
    if (!passBeat(buff) || buff.param.damage <= 0) return;
    const calRMDa = Math.round(buff.param.damage / 10);
    buff.param.damage -= calRMDa;
    if (calRMDa > 0) deal(buff, buff.selfHero, { calRMDa });
  },
  onDead: ({ param }) => void (param.damage = 0),
  onKillHero(buff) {
    buff.param.damage = 0;
    buff.addBuffEffect(buff.selfHero, 'attack', false);
  },
};

// The furnace

const FIREBALL_BEAT = 12;

/** Heats up with every blow (`beAttack`, which its gauge shows) and spits fireballs when it is hot enough. */
const furnace: BuffHandler = {
  initBuff(buff) {
    startBeat(buff, FIREBALL_BEAT);
    Object.assign(buff.param, { beAttack: 0, fireNum: 0 });
    buff.param.skillData = buff.buffFrom.correctSkillData('BSkill', 1, buffSkill.furnaceBall);
  },
  onAfterHurt({ param, rowValue }, { calObject: hit, isHurt }) {
    if (!isSkillHit(hit) || !isHurt) return;
    param.beAttack++;
    if (param.beAttack < rowValue.calValue) return;
    param.beAttack -= rowValue.calValue;
    param.fireNum += rowValue.calValue1;
  },
  onTimeGoes(buff) {
    const { selfHero, param } = buff;
    if (param.fireNum <= 0 || !passBeat(buff)) return;
    const [target] = selfHero.random(selfHero.seekObj('enemy', reach(buff)), 1);
    if (!target) return;
    param.fireNum--;
    spitAt(buff, target);
  },
};

function spitAt({ selfHero, param, rowValue }: buffObject, target: heroObject): void {
  const from = selfHero.getHeroCanterVec();
  const targetPos = target.getHeroCanterVec();
  const skillData = {
    ...param.skillData,
    Value: { ...param.skillData.Value, calMFDa: rowValue.calMFDa },
    skillFace: new Vector2D(targetPos.x - from.x, targetPos.y - from.y),
  };
  launch(selfHero, skillData, 'fly', target, { targetPos });
}

export const wilds: Record<string, BuffHandler> = {
  /** Every death brings it luck, its own too */
  P10403: {
    initBuff: (buff) => listen(buff, 'onPeopleDead'),
    onPeopleDead(buff) {
      const { param, rowValue } = buff;
      param.luck = (param.luck ?? 0) + rowValue.calValue;
      changeVisibly(buff, { LUCK: param.luck });
    },
  },

  /** Shelters those who are smaller, better the more there are */
  P10644: {
    beforeBattle(buff) {
      const { selfHero, rowValue } = buff;
      if (!selfHero.getIsAlive()) return;
      const reached = reach(buff);
      const mates = selfHero
        .getTeam()!
        .getTeamHeroes()
        .filter((mate) => judgeIsAttackRange(selfHero, mate, reached));
      const redRa = -Math.floor(rowValue.certainProb * Math.min(mates.length, rowValue.calValue));
      for (const mate of mates) {
        if ((mate.getHeroSpace() || 1) < selfHero.getHeroSpace())
          mate.addHeroBuff(selfHero, status.shelter, { attri: { redRa } });
      }
    },
  },

  /** Born fast */
  P10722: { initBuff: (buff) => changeVisibly(buff, { SPD: shareOfOwn(buff, 'calProb', 'SPD') }) },

  P10743: drunkard,

  /** May rise again from any enemy that still burns */
  P10801: {
    onDead(buff) {
      const { selfHero, buffFrom } = buff;
      const enemies = buffFrom.seekObj('enemy', LONGEST_SEEK, true);
      const burning = enemies.filter((enemy) => enemy.getBuffMaster().isHaveBuff(status.wildfire));
      if (!burning.some(() => isLucky(buff, 'calProb', '余烬重燃'))) return;
      revive(selfHero, Math.floor(luckyShare(buff, 'calProb1') * buffFrom.getBattleAttris().HP));
    },
  },

  /** The bond of wolves looks for this one */
  P10813: {},

  /** Licks its bleeding prey */
  P10814: {
    onAfterCal(buff, { calObject: hit }) {
      const bleeding = hit.getAimHero().getBuffMaster().getBuff(status.bleeding);
      if (!bleeding) return;
      heal(buff, buff.selfHero, Math.floor((sumOfDamage(bleeding, 'calPDa') * lucky(buff, 'calProb')) / 1000));
    },
  },

  /** Its hide hardens as soon as anything touches it */
  P10821: {
    onAfterHurt(buff) {
      changeVisibly(buff, { MDEF: shareOfTrained(buff, 'MDEF'), PDEF: shareOfTrained(buff, 'PDEF') });
    },
  },

  /** Faster with every skill, and healed better. What was gained is rounded up each time before more is added. */
  P10831: {
    initBuff: ({ param }) => void Object.assign(param, { SPD: 0, pHPRecover: 0 }),
    onDoSkill(buff) {
      showAttris(buff.selfHero, 'SPD');
      changeAttris(buff, sumUp(buff, { SPD: shareOfTrained(buff, 'SPD'), pHPRecover: lucky(buff, 'calProb1') }));
    },
  },

  P10842: furnace,

  /** Each critical hit makes the next ones heavier */
  P11002: {
    initBuff: ({ param }) => void (param.ctd = 0),
    onAfterCal(buff, { calObject: hit }) {
      if (!hit.getIsCritical()) return;
      buff.param.ctd += lucky(buff, 'calProb');
      changeAttris(buff, { pCTD: buff.param.ctd });
    },
  },

  /** Shares its life with the team */
  P11281: {
    startBattle({ selfHero, rowValue }) {
      if (!selfHero.getIsAlive()) return;
      const HP = Math.floor((rowValue.certainProb / 1000) * selfHero.getBattleAttris().HP);
      for (const mate of selfHero.getTeam()!.getTeamHeroes()) {
        if (mate !== selfHero && mate.getIsAlive()) mate.addHeroBuff(selfHero, status.sharedLife, { attri: { HP } });
      }
    },
  },
};
