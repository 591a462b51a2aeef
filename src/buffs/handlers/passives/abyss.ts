/** Passives of demons: they feed on fear, pain, grudges and mirrors. */

import { judgeIsAttackRange } from '../../../battle/hero/geometry';
import { isHeroes } from '../../../battle/hero/targeting';
import { changeAttris, copyBeside, deal, draw, heal, listen, send, showAttris } from '../../deeds';
import type { BuffHandler } from '../../handler';
import { status } from '../../ids';
import { passBeat, startBeat } from '../../timers';
import { followUp, frighten, isLucky, lucky, power, reach, reachAround, shareOfOwn } from './common';

/** Gives up some of its greatest hit points for good to be healed, then rests. */
const penance: BuffHandler = {
  initBuff(buff) {
    startBeat(buff, buff.rowValue.calTime);
    Object.assign(buff.param, { HP: 0, frezze: false });
  },
  onTimeGoes(buff) {
    if (buff.param.frezze && passBeat(buff)) buff.param.frezze = false;
  },
  onAfterHurt(buff) {
    const { selfHero, buffFrom, param, rowValue } = buff;
    if (param.frezze || buffFrom.getHeroHPRate() / 100 > rowValue.certainProb / 1000) return;
    const price = Math.min(Math.floor(power(buff, 'calMDa')), Math.floor(selfHero.getBattleAttris().HP / 4));
    const relief = power(buff, 'calMDa1');
    param.frezze = true;
    changeAttris(buff, { HP: -((param.HP || 0) + price) });
    heal(buff, selfHero, relief);
  },
};

/** Pokes along when another imp around does something. Its chance is not per mille. */
const imp: BuffHandler = {
  initBuff(buff) {
    buff.param.NSkill = buff.selfHero.getNSkill();
    listen(buff, 'onOtherDoSkill');
  },
  onBeforeCal: (buff, { calObject: hit }) => followUp(buff, hit),
  onOtherDoSkill(buff, { heroObject: other, targets }) {
    const { selfHero, buffFrom, param } = buff;
    const isKeen = draw(buff, '小恶魔 被动') <= lucky(buff, 'calProb');
    const isFellow =
      other !== selfHero && other.getTeam() === selfHero.getTeam() && other.getHeroId() === selfHero.getHeroId();
    if (!isKeen || !isFellow || !judgeIsAttackRange(selfHero, other, reachAround(buff))) return;
    if (!isHeroes(targets) || targets.length === 0) return;
    const targetPos = targets[0].getHeroCanterVec();
    send({
      skillOwner: buffFrom,
      aimsHero: targets,
      aimsIndex: 0,
      handleName: 'attack',
      skillData: param.NSkill,
      targetPos,
    });
  },
};

/** Its energy skill calls a copy of itself, as hurt as it is. Copies make none. */
const mirror: BuffHandler = {
  initBuff: ({ selfHero, param }) => void (param.oriData = selfHero.getSummonHeroData(selfHero.getHeroId(), true)),
  onBeforeCal(buff, { calObject: hit }) {
    const target = hit.getAimHero();
    const mark = target.getBuffMaster().getBuff(status.mirrorMark);
    if (mark) deal(buff, target, { calRPDa: mark.getLayer() * buff.rowValue.calPDa * buff.getAddtion('calPDa') });
  },
  onDoSkill(buff) {
    const { selfHero, param } = buff;
    if (!selfHero.getIsInESkill() || selfHero.getMother() || !selfHero.getIsAlive()) return;
    if (copyBeside(selfHero, param.oriData)) buff.addBuffEffect(selfHero, 'attack', true);
  },
};

export const abyss: Record<string, BuffHandler> = {
  /** Its kills frighten the others */
  P10832: {
    onKillHero(buff) {
      if (!isLucky(buff, 'calProb', '未知恐惧')) return;
      buff.addBuffEffect(buff.selfHero, 'attack', false);
      frighten(buff, reach(buff));
    },
  },

  /** Avenges its teammates */
  P10901: {
    initBuff(buff) {
      Object.assign(buff.param, { ctr: 0, ctd: 0, patt: 0 });
      listen(buff, 'onPeopleDead');
    },
    onPeopleDead(buff, { heroObject: fallen }) {
      const { selfHero, param } = buff;
      if (!selfHero.getIsAlive() || fallen.getTeam() !== selfHero.getTeam()) return;
      param.ctr += lucky(buff, 'calProb');
      param.ctd += lucky(buff, 'calProb1');
      param.patt += shareOfOwn(buff, 'calProb2', 'PATT');
      showAttris(selfHero, 'PATT', 'pCTR');
      changeAttris(buff, { pCTD: param.ctd, pCTR: param.ctr, PATT: param.patt });
    },
  },

  P10904: penance,
  P10921: imp,
  P11042: mirror,
};
