/** Passives of those who teach, foresee, serve and sing, people and elves alike. */

import { judgeIsAttackRange } from '../../../battle/hero/geometry';
import { isHeroes } from '../../../battle/hero/targeting';
import type { heroObject } from '../../../battle/heroObject';
import { Constant, summonedType } from '../../../core/constants';
import type { buffObject } from '../../buffObject';
import { changeAttris, draw, listen, showAttris, succeeds, summonBeside } from '../../deeds';
import type { BuffHandler } from '../../handler';
import { status } from '../../ids';
import { passBeat, startBeat } from '../../timers';
import { dodge, isLucky, lucky, power, reachAround, shareOfOwn } from './common';
import { startAhead } from './general';

// Devotion

const GIFT_BEAT = 60;
const given = ['MATT', 'PATT', 'SPD'] as const;

const leaderOf = ({ buffFrom }: buffObject): heroObject | undefined => buffFrom.getTeam()!.getTeamLeader();

/** What the owner gives up, the leader gains. */
function giveStrength(buff: buffObject, leader: heroObject): void {
  const { buffFrom, rowValue } = buff;
  const own = buffFrom.getBasicAttris();
  const share = rowValue.certainProb / 1000;
  changeAttris(buff, Object.fromEntries(given.map((name) => [name, -Math.floor(share * own[name])])));
  leader.addHeroBuff(buffFrom, status.devotion, { Value: rowValue, attri: { ...buff.buffAttri } });
}

/** Gives a part of its strength to the leader of its team, again and again, until it dies. */
const devotion: BuffHandler = {
  beforeBattle(buff) {
    const leader = leaderOf(buff);
    if (!leader || leader === buff.buffFrom) return;
    startBeat(buff, GIFT_BEAT);
    buff.addBuffEffect(buff.selfHero, 'give', true);
    buff.addBuffEffect(leader, 'get', false);
    showAttris(leader, ...given);
    giveStrength(buff, leader);
  },
  onTimeGoes(buff) {
    const hasBegun = buff.timer.buffIntervalTimes !== undefined;
    if (!hasBegun || !passBeat(buff)) return;
    const leader = leaderOf(buff);
    if (leader?.getIsAlive()) giveStrength(buff, leader);
  },
  onDead(buff) {
    const attri = { MATT: 0, PATT: 0, SPD: 0 };
    leaderOf(buff)?.addHeroBuff(buff.buffFrom, status.devotion, { Value: buff.rowValue, attri });
  },
};

const FALLING_STAR = 'E10302';
const STONE_STATUE = '10731';
const STATUE_SIZE = 3;

export const court: Record<string, BuffHandler> = {
  /** Finds the gap in the armour: physical damage becomes true damage */
  P10301: {
    onBeforeCal(buff, { calObject: hit }) {
      const damage = hit.getDamageValue();
      if (!isLucky(buff, 'calProb', '剑术教官被动') || !damage.calPDa) return;
      damage.calRPDa = damage.calPDa;
      delete damage.calPDa;
    },
  },

  /** A heavier star, which costs more energy */
  P10302: {
    initHero: (buff) => changeAttris(buff, { ESCost: shareOfOwn(buff, 'calProb1', 'ESCost') }),
    onBeforeCal(buff, { calObject: hit }) {
      if (hit.getCalOnwer().getData().GSID !== FALLING_STAR) return;
      const growth = lucky(buff, 'calProb');
      const damage = hit.getDamageValue();
      for (const [kind, amount] of Object.entries(damage)) {
        if (typeof amount === 'number') damage[kind] = amount + (amount * growth) / 1000;
      }
    },
  },

  /** Speed for magic */
  P10303: {
    initHero(buff) {
      const loss = Math.floor((buff.rowValue.certainProb / 1000) * buff.buffFrom.getBasicAttris().MATT);
      showAttris(buff.selfHero, 'SPD');
      changeAttris(buff, { MATT: -loss, SPD: shareOfOwn(buff, 'calProb1', 'SPD') });
    },
  },

  /** Begins ahead, with the energy for a skill */
  P10401: {
    initBuff(buff) {
      startAhead(buff);
      buff.buffFrom.updateAttri('EV', buff.selfHero.getBattleAttris().ESCost);
    },
  },

  P10601: devotion,
  P10602: devotion,

  /** Washes harm off everybody whom its energy skill heals */
  P10622: {
    onDoSkill(buff, { targets }) {
      if (!buff.selfHero.getIsInESkill() || !isHeroes(targets)) return;
      for (const target of targets) {
        if (!succeeds(buff, 'bd 净化', lucky(buff, 'calProb'))) continue;
        buff.addBuffEffect(target, 'attack', false);
        target.purify();
      }
    },
  },

  /** Sings once more with each energy skill (`times`), and draws energy from the skills of teammates around */
  P10641: {
    initBuff(buff) {
      buff.param.times = 1;
      listen(buff, 'onOtherDoSkill');
    },
    onDoSkill({ selfHero, param }) {
      if (selfHero.getIsInESkill()) param.times++;
    },
    onOtherDoSkill(buff, { heroObject: mate }) {
      const { selfHero, rowValue } = buff;
      if (mate === selfHero || mate.getTeam() !== selfHero.getTeam()) return;
      if (!judgeIsAttackRange(selfHero, mate, reachAround(buff, 'calValue'))) return;
      selfHero.updateAttri('EV', Constant.PerSecondFrame * rowValue.calValue);
    },
  },

  /** Calls an old friend of stone */
  P10643: {
    startBattle(buff) {
      const { selfHero, rowValue } = buff;
      if (!selfHero.getIsAlive()) return;
      if (draw(buff, '艾森召唤') > selfHero.getLuckFixCalProb(rowValue.calProb / 1000)) return;
      summonBeside(selfHero, selfHero.getSummonHeroData(STONE_STATUE, true), STATUE_SIZE, summonedType.worm);
    },
  },

  /** Magic in every stroke */
  P11001: {
    onBeforeCal(buff, { calObject: hit }) {
      const damage = hit.getDamageValue();
      damage.calMDa = (Number(damage.calMDa) || 0) + power(buff, 'calMDa');
    },
  },

  /** Hard to hit, but weaker */
  P11003: {
    initHero(buff) {
      dodge(buff);
      const loss = (name: 'PATT' | 'MDEF' | 'PDEF') => -shareOfOwn(buff, 'calProb1', name);
      changeAttris(buff, { PATT: loss('PATT'), MDEF: loss('MDEF'), PDEF: loss('PDEF') });
    },
  },
};
