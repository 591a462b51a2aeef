/** Passives of those who fight for the kingdom: guards, wanderers and a maker of fireworks. */

import { range } from '../../../battle/hero/geometry';
import type { heroObject } from '../../../battle/heroObject';
import type { teamObject } from '../../../battle/teamObject';
import { ACTIONMAX, SUBGROUPNUM } from '../../../battle/vocabulary';
import type { buffObject } from '../../buffObject';
import { changeAttris, draw, heal, listen, setHidden, showAttris } from '../../deeds';
import type { BuffHandler } from '../../handler';
import { buffSkill, passive, status } from '../../ids';
import { coolDown, passBeat, passBeatBeyond, startBeat, startCooldown } from '../../timers';
import { dodge, followUp, isLucky, lucky, luckyShare, power } from './common';

// Sword and shield

enum Stance {
  sword = 0,
  shield = 1,
}

/** Behind a teammate it guards with the shield, else it fights with the sword; each takes back what the other gave. */
function takeStance(buff: buffObject): void {
  const { selfHero, param } = buff;
  const stance = hasMateInFront(buff) ? Stance.shield : Stance.sword;
  if (param.dun === stance) return;
  param.dun = stance;
  const { calValue, calValue1, calValue3, calValue4 } = buff.rowValue;
  if (stance === Stance.shield) {
    selfHero.playSkillShot('ASE002');
    buff.addBuffEffect(selfHero, 'dun', true);
    showAttris(selfHero, 'PDEF');
    changeAttris(buff, { PDEF: calValue * calValue1, SPD: -calValue });
  } else {
    selfHero.playSkillShot('ASE001');
    buff.addBuffEffect(selfHero, 'jian', true);
    showAttris(selfHero, 'SPD');
    changeAttris(buff, { SPD: calValue3 * calValue4, PDEF: -calValue3 });
  }
}

function hasMateInFront({ buffFrom, battleMgrObj }: buffObject): boolean {
  const { x, y } = buffFrom.getHeroPos();
  const size = buffFrom.getHeroSize();
  const row = buffFrom.isFaceNorth() ? y - 1 : y + size;
  return range(x, size).some((column) => battleMgrObj.getMapCell(column, row)?.getTeam() === buffFrom.getTeam());
}

// Alone

const LONELY_BEAT = 60;
/** Beyond this a critical chance is worth nothing. */
const CERTAIN = 1000;

function fightAlone(buff: buffObject): void {
  const { selfHero, buffFrom } = buff;
  let pCTR = lucky(buff, 'calProb');
  let pCTD = lucky(buff, 'calProb1');
  showAttris(selfHero, 'pCTR');
  changeAttris(buff, { pCTR });
  if (selfHero.getBattleAttris().pCTR > CERTAIN) {
    const excess = buffFrom.getBattleAttris().pCTR - CERTAIN;
    pCTR -= excess;
    pCTD += luckyShare(buff, 'calProb2') * excess;
  }
  changeAttris(buff, { pCTR, pCTD });
}

// Undying

/** True damage grows with the hit points of its owner only up to a share that the skill names. */
const undying: BuffHandler = {
  initBuff: (buff) => startCooldown(buff, buff.rowValue.calTime),
  onTimeGoes: coolDown,
  onCalFixValue({ selfHero }, { calObject: hit, tempCalDamage }) {
    const share = selfHero.getLuckFixCalProb(hit.getCalOnwer().getData().Value.calProb1);
    const most = (selfHero.getBattleAttris().HP * share) / 1000;
    if (tempCalDamage.calRPDa > most) tempCalDamage.calRPDa = Math.round(most);
  },
  onDead(buff) {
    const { selfHero, param } = buff;
    if (!param.isReady || !selfHero.getIsDead()) return;
    selfHero.playSkillShot('ASE102');
    const share = luckyShare(buff, 'calProb');
    selfHero.updateAttri('curHP', Math.round(selfHero.getBattleAttris().HP * share));
    selfHero.updateAttri('EV', Math.round(selfHero.getBattleAttris().ESCost * share));
    selfHero.updateAttri('actionValue', Math.round(ACTIONMAX * share));
    selfHero.setHeroRise();
    param.isReady = false;
  },
};

// Fireworks

/** Frames: what the smoke takes beyond the time of its row, and after which an energy skill that hit nobody shows its owner */
const SMOKE_DELAY = 30;
const LONGEST_CAST = 300;

const isSeen = (hero: heroObject): boolean => hero.getIsAlive() && hero.isSelectable();

const hides = (team: teamObject): boolean =>
  !team.getTeamHeroes().some(isSeen) && team.getTeamHeroes().some((hero) => hero.getIsAlive());

/** Makers who are left alone with each other would wait for ever: when both teams hide for long, all makers show. */
function lookAround({ selfHero, battleMgrObj, param }: buffObject): void {
  const isStalled = !selfHero.isSelectable() && battleMgrObj.teamsArray.every(hides);
  param.unseenTime = isStalled ? param.unseenTime + SUBGROUPNUM : 0;
  if (param.unseenTime <= LONGEST_CAST) return;
  for (const hero of battleMgrObj.getAllHeroes()) {
    if (hero.getIsAlive() && hero.buffMaster.isHaveBuff(passive.fireworks)) setHidden(hero, false);
  }
}

/**
 * Hides its owner between energy skills, and counts the fireworks that normal attacks lay by. An energy skill fires those
 * counted so far (`lastTimes`); they leave the count when the owner hides again.
 */
const fireworks: BuffHandler = {
  initBuff({ selfHero, buffFrom, param, timer, rowValue }) {
    timer.onTimeGoes = 0;
    Object.assign(param, { hideTime: 0, unChooseTime: rowValue.calTime });
    Object.assign(param, { times: 0, lastTimes: 0, inUnChoose: false, doEnergy: false, unseenTime: 0 });
    param.skillData = buffFrom.correctSkillData('BSkill', selfHero.getHeroData().s[1] || 1, buffSkill.firework);
  },
  onDoSkill({ selfHero, param, timer }) {
    if (selfHero.getIsInESkill()) {
      timer.onTimeGoes = 0;
      Object.assign(param, { lastTimes: param.times, inUnChoose: false, doEnergy: true });
    } else {
      Object.assign(param, { doEnergy: false, hideTime: 0 });
      param.times += selfHero.getNSkill().Value.calValue;
    }
  },
  onBeforeCal(buff) {
    if (!buff.param.doEnergy) return;
    Object.assign(buff.param, { doEnergy: false, hideTime: 0 });
    setHidden(buff.selfHero, false);
  },
  onTimeGoes(buff) {
    const { selfHero, param, timer } = buff;
    lookAround(buff);
    if (param.doEnergy) {
      param.hideTime += SUBGROUPNUM;
      if (param.hideTime > LONGEST_CAST) {
        param.hideTime = 0;
        setHidden(selfHero, false);
      }
    }
    if (param.inUnChoose) return;
    timer.onTimeGoes += SUBGROUPNUM;
    if (timer.onTimeGoes <= param.unChooseTime + SMOKE_DELAY) return;
    param.inUnChoose = true;
    buff.addBuffEffect(selfHero, 'hide', false);
    param.times = Math.max(0, param.times - param.lastTimes);
    setHidden(selfHero, true);
  },
};

export const kingdom: Record<string, BuffHandler> = {
  P10101: { beforeBattle: takeStance, onDoSkill: takeStance },

  /** Draws life from every death */
  P10102: {
    initBuff: (buff) => listen(buff, 'onPeopleDead'),
    onPeopleDead(buff) {
      const { selfHero } = buff;
      if (!selfHero.getIsAlive()) return;
      selfHero.playSkillShot('ASE005');
      heal(buff, selfHero, Math.floor(power(buff, 'calMDa')));
    },
  },

  /** An amulet that costs magic, and whose protection fades step by step */
  P10103: {
    initBuff(buff) {
      startBeat(buff, buff.rowValue.calTime);
      buff.param.time = 0;
    },
    initHero(buff) {
      const { certainProb, certainProb1 } = buff.rowValue;
      const loss = Math.floor((certainProb / 1000) * buff.buffFrom.getBasicAttris().MATT);
      changeAttris(buff, { MATT: -loss, redRa: -certainProb1 });
    },
    onTimeGoes(buff) {
      const { calValue, certainProb1, certainProb2 } = buff.rowValue;
      if (!passBeat(buff) || buff.param.time >= calValue) return;
      buff.param.time++;
      changeAttris(buff, { redRa: -(certainProb1 - buff.param.time * certainProb2) });
    },
  },

  /** Strikes best with no teammate beside it, and follows up marks */
  P10104: {
    initBuff: (buff) => startBeat(buff, LONELY_BEAT),
    onBeforeCal: (buff, { calObject: hit }) => followUp(buff, hit),
    onTimeGoes(buff) {
      if (!passBeat(buff)) return;
      if (buff.selfHero.seekObj('onlyMate', 1).length === 0) fightAlone(buff);
      else changeAttris(buff, { pCTR: 0, pCTD: 0 });
    },
  },

  P10105: undying,

  /** Energy for a whole skill at once */
  P10112: {
    initBuff: (buff) => startBeat(buff, buff.rowValue.calTime),
    onTimeGoes(buff) {
      if (!passBeatBeyond(buff) || !isLucky(buff, 'calProb', '冰霜血脉')) return;
      buff.selfHero.updateAttri('EV', buff.buffFrom.getBattleAttris().ESCost);
    },
  },

  /** Whoever gets a second shield from it takes heart. The new shield does not count yet. */
  P10123: {
    onAddShield(buff, { heroObject: mate }) {
      const { selfHero, buffFrom, rowValue } = buff;
      if (mate.getShieldRate() <= 0 || draw(buff, '护盾鼓舞') > luckyShare(buff, 'calProb')) return;
      const attri = { PATT: Math.floor(selfHero.getPreBattleAttri('MATT') * rowValue.calMDa) };
      mate.addHeroBuff(buffFrom, status.morale, { attri, totalTime: rowValue.calTime });
    },
  },

  /** Light on its feet. What a dodged hit adds to its action is only shown. */
  P10132: {
    initBuff: dodge,
    onAfterHurt(buff, { value }) {
      if (value !== 'Miss') return;
      buff.selfHero.playSkillShot('ASE101');
      buff.setBuffAttri('actionValue', buff.rowValue.calValue);
    },
  },

  P10143: fireworks,
};
