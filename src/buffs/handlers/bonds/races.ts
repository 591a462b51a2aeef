/** Bonds of those who are of one kind. */

import { SUBGROUPNUM } from '../../../battle/vocabulary';
import { Constant } from '../../../core/constants';
import type { buffObject } from '../../buffObject';
import { providerType } from '../../buffRow';
import {
  countLost,
  deal,
  fellBeside,
  growAll,
  heal,
  lendAttris,
  listen,
  outlives,
  showAttris,
  sumUp,
} from '../../deeds';
import type { BuffHandler } from '../../handler';
import { passive, status } from '../../ids';
import { passBeatBeyond, passTime, startBeat, startTimer } from '../../timers';
import { change, raise, share, shares } from './common';

// Goblins

const FIRST_MORALE = 2;
const BEST_MORALE = 4;

/** High morale is worth attack; low morale costs some, but makes them run. */
function feel(buff: buffObject, morale: number): void {
  buff.param.layer = morale;
  const isLow = morale < 0;
  const attack = isLow ? 'certainProb1' : 'certainProb';
  if (morale !== 0) showAttris(buff.selfHero, ...(isLow ? ['SPD'] : ['MATT', 'PATT']));
  change(buff, {
    PATT: Math.round(share(buff, 'PATT', attack) * morale),
    MATT: Math.round(share(buff, 'MATT', attack) * morale),
    SPD: isLow ? -Math.round(share(buff, 'SPD', 'certainProb2') * morale) : 0,
  });
}

// Creatures of alchemy

/** Mends itself once when it is badly hurt, then not until its time has passed. */
function mend(buff: buffObject): void {
  const { selfHero, timer, rowEffect } = buff;
  if (timer.onTimeGoes > 0 || rowEffect.certainProb / 1000 < selfHero.getHeroHPRate() / 100) return;
  timer.onTimeGoes = rowEffect.calTime;
  heal(buff, selfHero, Math.round(share(buff, 'HP', 'certainProb1')));
  change(buff, { SPD: Math.round(share(buff, 'SPD', 'certainProb2')) });
}

export const races: Record<string, BuffHandler> = {
  /** A strong beginning */
  TagHuman: {
    initBuff(buff) {
      startTimer(buff, buff.rowEffect.calTime);
      showAttris(buff.selfHero, 'MATT', 'PATT', 'SPD');
      lendAttris(buff, shares(buff, Math.floor, 'PATT', 'MATT', 'SPD'), providerType.TAG);
    },
    onTimeGoes: passTime,
  },

  TagGoblin: {
    initBuff(buff) {
      buff.param.layer = 0;
      listen(buff, 'onPeopleDead');
    },
    /** Here each step of morale is rounded by itself. */
    startBattle(buff) {
      buff.param.layer = FIRST_MORALE;
      const { PATT, MATT } = shares(buff, Math.round, 'PATT', 'MATT');
      showAttris(buff.selfHero, 'MATT', 'PATT');
      change(buff, { PATT: PATT * FIRST_MORALE, MATT: MATT * FIRST_MORALE, SPD: 0 });
    },
    onPeopleDead(buff, { heroObject: fallen }) {
      const step = fallen.getTeam() === buff.selfHero.getTeam() ? -1 : 1;
      feel(buff, Math.max(-BEST_MORALE, Math.min(buff.param.layer + step, BEST_MORALE)));
    },
  },

  TagElf: { beforeBattle: (buff) => raise(buff, shares(buff, Math.round, 'ER', 'SPD')) },

  /** Grows fiercer for as long as the battle lasts */
  TagOrc: {
    initBuff: (buff) => startBeat(buff, buff.rowEffect.calTime),
    onTimeGoes(buff) {
      if (passBeatBeyond(buff)) raise(buff, sumUp(buff, shares(buff, Math.round, 'PATT', 'MATT')));
    },
  },

  /** Lives on others */
  TagDemon: {
    initBuff: (buff) => raise(buff, { stealHP: buff.rowEffect.calValue }),
    onKillHero(buff) {
      if (!outlives(buff)) return;
      buff.selfHero.updateAttri('EV', Constant.PerSecondFrame * buff.rowEffect.calValue1);
      buff.sendBuffAttri(providerType.TAG);
    },
  },

  /** Better at everything even alone, and harder to beat together */
  TagDragon: {
    initBuff: (buff) => growAll(buff, buff.rowEffect.certainProb2 / 1000, providerType.TAG),
    beforeBattle(buff) {
      const rate = buff.rowEffect.certainProb1;
      if (rate) raise(buff, { atkRa: rate, redRa: -rate });
    },
  },

  TagSpirit: { beforeBattle: (buff) => raise(buff, shares(buff, Math.floor, 'LUCK')) },

  /** Defends itself the better, the more it has lost */
  TagWild: {
    initBuff: ({ param }) => void (param.layer = 0),
    onAfterHurt(buff) {
      const { selfHero, param, rowEffect } = buff;
      const layer = countLost(selfHero, rowEffect.certainProb / 1000);
      if (layer === param.layer) return;
      param.layer = layer;
      raise(buff, {
        PDEF: Math.round(share(buff, 'PDEF')) * layer,
        MDEF: Math.round(share(buff, 'MDEF', 'certainProb1')) * layer,
        ER: Math.round(share(buff, 'ER', 'certainProb2')) * layer,
      });
    },
  },

  /** Devours those who fall beside it, which hurts */
  TagZerg: {
    initBuff(buff) {
      listen(buff, 'onPeopleDead');
      raise(buff, { pHPRecover: buff.rowEffect.certainProb });
    },
    onPeopleDead(buff, { heroObject: fallen }) {
      if (!fellBeside(buff, fallen)) return;
      const own = buff.selfHero.getBasicAttris();
      const { certainProb1, certainProb2 } = buff.rowEffect;
      const HP = Math.round((certainProb1 / 1000) * own.HP);
      const MATT = Math.round((certainProb2 / 1000) * own.MATT);
      const PATT = Math.round((certainProb2 / 1000) * own.PATT);
      showAttris(buff.selfHero, 'PDEF', 'MDEF');
      change(buff, sumUp(buff, { HP, MATT, PATT }));
      deal(buff, buff.selfHero, { calMDa: HP });
    },
  },

  TagWolfs: {
    initBuff(buff) {
      const pack = buff.buffMaster.getBuff(passive.pack);
      const factor = pack ? 1 + buff.selfHero.getLuckFixCalProb(pack.rowValue.calProb) / 1000 : 1;
      raise(
        buff,
        shares(buff, (value) => Math.floor(value * factor), 'HP', 'PATT', 'MATT', 'SPD'),
      );
    },
  },

  TagDwarves: {
    beforeBattle: (buff) => buff.selfHero.addShield(buff.selfHero, Math.ceil(share(buff, 'HP'))),
  },

  TagAlCre: {
    initBuff: ({ timer }) => void (timer.onTimeGoes = 0),
    onTimeGoes(buff) {
      buff.timer.onTimeGoes = Math.max(0, buff.timer.onTimeGoes - SUBGROUPNUM);
      mend(buff);
    },
    onAfterHurt: mend,
  },

  /** Brings luck to the whole team */
  TagAuspicious: {
    beforeBattle({ selfHero, rowEffect }) {
      const attri = { LUCK: rowEffect.calValue, pCTR: rowEffect.certainProb, SPD: rowEffect.calValue1 };
      for (const mate of selfHero.getTeam()!.getTeamHeroes()) mate.addHeroBuff(selfHero, status.goodOmen, { attri });
    },
  },
};
