/** Passives from the workshops under the mountain: dwarves and their machines. */

import { judgeIsAttackRange } from '../../../battle/hero/geometry';
import { enemiesOf } from '../../../battle/hero/targeting';
import { cfgMgr } from '../../../core/cfgMgr';
import { sum } from '../../../core/sum';
import type { buffObject } from '../../buffObject';
import { changeAttris, deal, draw, heal } from '../../deeds';
import type { BuffHandler } from '../../handler';
import { buffSkill, status } from '../../ids';
import { passBeat, startBeat } from '../../timers';
import { coverScale, dodge, isLucky, luckyShare, power, reachAround } from './common';

const THUNDER_BEAT = 60;

/** Each interval loads one explosive shot, which the next normal attack fires. */
const loader: BuffHandler = {
  initBuff(buff) {
    const { buffFrom, param, rowValue } = buff;
    startBeat(buff, rowValue.calTime);
    param.NSkillData = buffFrom.getNSkill();
    param.NSkillDataExplode = buffFrom.correctSkillData('BSkill', param.NSkillData.level, buffSkill.explosiveShot);
  },
  onTimeGoes(buff) {
    if (passBeat(buff)) buff.param.explodeBulletIsReady = true;
  },
  onBeforeSkill({ param }, { heroObject: hero }) {
    hero.setNSkill(param.explodeBulletIsReady ? param.NSkillDataExplode : param.NSkillData);
  },
  onDoSkill({ buffFrom, param }) {
    if (!buffFrom.getIsInESkill()) param.explodeBulletIsReady = false;
  },
};

/** How many of the enemies attack by might, and how many by magic; some do both and count for neither. */
function countAttackers({ selfHero }: buffObject): [might: number, magic: number] {
  const types = enemiesOf(selfHero)
    .filter((enemy) => enemy.getIsAlive())
    .map((enemy) => cfgMgr.getHeroesInofById(enemy.getHeroId()).bType);
  return [types.filter((type) => type === 1).length, types.filter((type) => type === 2).length];
}

export const mountain: Record<string, BuffHandler> = {
  /** Breaks armour */
  P10501: {
    onAfterCal(buff, { calObject: hit }) {
      const { buffFrom, rowValue } = buff;
      if (!isLucky(buff, 'calProb1', '被动 削甲')) return;
      hit.getAimHero().addHeroBuff(buffFrom, status.brokenArmour, { Value: rowValue, totalTime: rowValue.calTime });
    },
  },

  P10502: loader,

  /** Shields for everybody around at the beginning */
  P10632: {
    beforeBattle(buff) {
      const { selfHero } = buff;
      if (!selfHero.getIsAlive()) return;
      const reached = reachAround(buff, 'calValue');
      const shield = Math.ceil(power(buff, 'calMDa'));
      buff.addBuffEffect(selfHero, 'attack', false, coverScale(buff, reached, 'calValue'));
      for (const mate of selfHero.getTeam()!.getTeamHeroes()) {
        if (judgeIsAttackRange(selfHero, mate, reached) && mate.getIsAlive()) mate.addShield(selfHero, shield);
      }
    },
  },

  /** Dodges, and repairs itself by what its hits dealt */
  P10702: {
    initBuff: dodge,
    onAfterCal(buff, { calObject: hit }) {
      if (!isLucky(buff, 'calProb', '源动机体')) return;
      const results = Object.values(hit.getFinalyDamage()).filter((result) => typeof result === 'number');
      heal(buff, buff.selfHero, sum(results));
    },
  },

  /** Is struck by its own thunder, and thrives on it */
  P10803: {
    initBuff: (buff) => startBeat(buff, THUNDER_BEAT),
    onTimeGoes(buff) {
      const { buffFrom, rowValue } = buff;
      if (!passBeat(buff) || !(rowValue.certainProb / 1000 > draw(buff, '万引天雷'))) return;
      deal(buff, buffFrom, { calMTDa: power(buff, 'calMTDa') });
      buffFrom.updateAttri('EV', Math.floor(luckyShare(buff, 'calProb') * buffFrom.getBattleAttris().ESCost));
    },
  },

  /** Plates itself against what most of the enemies attack with, or half against both */
  P11131: {
    beforeBattle(buff) {
      const [might, magic] = countAttackers(buff);
      const share = luckyShare(buff, 'calProb');
      const { PDEF, MDEF } = buff.buffFrom.getBasicAttris();
      if (might > magic) changeAttris(buff, { PDEF: Math.floor(share * PDEF) });
      else if (magic > might) changeAttris(buff, { MDEF: Math.floor(share * MDEF) });
      else changeAttris(buff, { PDEF: Math.floor((share / 2) * PDEF), MDEF: Math.floor((share / 2) * MDEF) });
    },
  },
};
