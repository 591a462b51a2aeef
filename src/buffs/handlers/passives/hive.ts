/** Passives of the hive: its mother, and all that hatches. */

import { Constant, summonedType } from '../../../core/constants';
import type { buffObject } from '../../buffObject';
import { providerType } from '../../buffRow';
import { afflict, deal, getWounds, heal, hurts, launch, succeeds, summonBeside } from '../../deeds';
import type { BuffHandler } from '../../handler';
import { buffSkill, status } from '../../ids';
import { passBeat, startBeat } from '../../timers';
import { followUp, frighten, lucky, power } from './common';

const MOTHER = '10851';
const WORM = '10833';
const YOUNG_QUEEN = '10951';

// The mother

const WORM_SIZE = 2;

/** Answers whether there was room for one more. */
function hatch({ selfHero, param }: buffObject, north?: boolean): boolean {
  param.oriData ??= selfHero.getSummonHeroData(WORM, true);
  return !!summonBeside(selfHero, param.oriData, WORM_SIZE, summonedType.worm, north);
}

const brood: BuffHandler = {
  initBuff: (buff) => startBeat(buff, buff.rowValue.calTime),
  /** If she faces north, half of them come out before her and half behind */
  beforeBattle(buff) {
    const { selfHero, rowValue } = buff;
    if (!selfHero.getIsAlive()) return;
    const half = Math.ceil(rowValue.calValue / 2);
    for (let i = 0; i < rowValue.calValue; i++) hatch(buff, selfHero.isFaceNorth() && i < half);
  },
  /** With few worms left she gives her own life for more, else she gathers energy */
  onTimeGoes(buff) {
    const { selfHero, rowValue } = buff;
    if (!passBeat(buff) || !selfHero.getIsAlive()) return;
    const worms = selfHero
      .getTeam()!
      .getTeamHeroes()
      .filter((hero) => hero.getHeroId() === WORM && hero.getIsAlive());
    if (worms.length >= rowValue.calValue2) {
      selfHero.updateAttri('EV', rowValue.calValue3 * Constant.PerSecondFrame);
      return;
    }
    deal(buff, selfHero, { calRMDa: (selfHero.battleAttris.curHP * rowValue.certainProb) / 1000 });
    for (let i = 0; i < rowValue.calValue1; i++) if (!hatch(buff)) return;
  },
  /** From her body comes a young queen, who won't live long */
  onCollect(buff) {
    const { selfHero, rowValue } = buff;
    const { x, y } = selfHero.getHeroPos();
    const inside = Math.floor(selfHero.getHeroSize() / 2) - 1;
    const entry = selfHero.getSummonHeroData(YOUNG_QUEEN, true);
    const queen = selfHero.summon(entry, { x: x + inside, y: y + inside }, summonedType.fail);
    queen.addHeroBuff(selfHero, status.mayfly, { Value: rowValue });
    queen.updateAttri('EV', queen.getBattleAttris().ESCost);
    buff.addBuffEffect(queen, 'fuhuo', true);
  },
};

// Poison

const POISON_BEAT = 60;

/** What a single point of luck counts for */
const LEAST_LUCK = 1 / 200;

/** The poison in its own body, which luck thins: who has none counts as having one point of it. */
const ownPoison = (buff: buffObject, key: string): number =>
  Math.floor(power(buff, key) / (buff.selfHero.getLuckFixCalProb(1) || LEAST_LUCK));

/** Poisons itself all the time, and whoever kills it */
const poisonous: BuffHandler = {
  initBuff(buff) {
    startBeat(buff, POISON_BEAT);
    buff.setBuffAttriResist('PAR', buff.rowValue.certainProb);
    buff.sendBuffAttriResist(providerType.SKILL);
    buff.param.skillData = buff.buffFrom.correctSkillData('BSkill', 1, buffSkill.dyingCurse);
  },
  onTimeGoes(buff) {
    if (passBeat(buff)) deal(buff, buff.selfHero, { calMPDa: ownPoison(buff, 'calMPDa') });
  },
  onDead(buff, { heroObject: killer }) {
    const { selfHero, buffFrom, param, rowValue } = buff;
    if (!killer || killer === selfHero) return;
    const damage = { calMPDa: ownPoison(buff, 'calMPDa1') };
    launch(buffFrom, param.skillData, 'linking', killer, { targetPos: killer.getHeroCanterVec() });
    killer.addHeroBuff(selfHero, status.plague, { damage, Value: rowValue, totalTime: rowValue.calTime });
  },
};

export const hive: Record<string, BuffHandler> = {
  /** Feeds the mothers that were there when it hatched */
  P10833: {
    initBuff({ selfHero, param }) {
      param.Mothers = selfHero
        .getTeam()!
        .getTeamHeroes()
        .filter((hero) => hero.getHeroId() === MOTHER);
    },
    onAfterCal(buff, { calObject: hit }) {
      const share = lucky(buff, 'calProb');
      for (const wound of getWounds(hit)) {
        const food = Math.floor((wound * share) / 1000);
        for (const mother of buff.param.Mothers) if (mother.getIsAlive()) heal(buff, mother, food);
      }
    },
  },

  P10851: brood,

  /** Lays spores in whom it wounds: they burst when their bearer dies */
  P10941: {
    onBeforeCal(buff, { calObject: hit }) {
      const { rowValue } = buff;
      if (hurts(hit)) afflict(buff, hit, status.deathBurst, { Value: rowValue, totalTime: rowValue.calTime });
    },
  },

  P10942: poisonous,

  /** Its rage (`nuqi`, which its gauge shows) grows with normal attacks until it frightens everybody around */
  P10951: {
    initBuff: ({ param }) => void (param.nuqi = 0),
    onBeforeCal: (buff, { calObject: hit }) => followUp(buff, hit),
    onDoSkill(buff) {
      const { selfHero, param, rowValue } = buff;
      if (selfHero.getIsInESkill()) return;
      param.nuqi++;
      if (param.nuqi < rowValue.calValue) return;
      param.nuqi -= rowValue.calValue;
      if (frighten(buff, rowValue.Range)) buff.addBuffEffect(selfHero, 'attack', true);
    },
  },

  /** A shell that turns critical hits into common ones */
  P11041: {
    onbeCritical(buff, { calObject: hit }) {
      if (succeeds(buff, '战虫堡垒', lucky(buff, 'calProb'))) hit.setIsCritical(false);
    },
  },
};
