/** Passives that any hero may have, and two for trying things out. */

import { ControlType } from '../../../battle/vocabulary';
import { Constant } from '../../../core/constants';
import type { buffObject } from '../../buffObject';
import { growAll, heal, hurts } from '../../deeds';
import type { BuffHandler } from '../../handler';
import { status } from '../../ids';
import { isLucky, luckyShare } from './common';

/** Begins with as much action as the speed of its row gathers in a second. */
export const startAhead = ({ buffFrom, rowValue }: buffObject): void =>
  buffFrom.updateAttri('actionValue', rowValue.calValue * Constant.PerSecondFrame);

/** Frames, and damage where the status deals some */
const trials: [id: string, totalTime: number, damage?: Record<string, number>][] = [
  [status.freeze, 300],
  [status.stun, 300],
  [status.bleeding, 600, { calPDa: 1 }],
  [status.swordMark, 600],
  [status.soulRot, 600, { calRMDa: 1 }],
  [status.poison, 600, { calMPDa: 1 }],
];

export const general: Record<string, BuffHandler> = {
  P1: { initBuff: startAhead },

  /** Better at everything */
  P2: { initBuff: (buff) => growAll(buff, luckyShare(buff, 'calProb')) },

  /** Recovers while it wounds others */
  P3: {
    onBeforeCal(buff, { calObject: hit }) {
      const { selfHero, buffFrom } = buff;
      if (!hurts(hit) || !isLucky(buff, 'calProb', `${selfHero.getHeroName()} 野性回复`)) return;
      heal(buff, buffFrom, Math.floor(luckyShare(buff, 'calProb1') * selfHero.getPreBattleAttri('HP')));
    },
  },

  /** Tries the common statuses on itself */
  P99998: {
    initHero({ buffFrom }) {
      for (const [id, totalTime, damage = {}] of trials) buffFrom.addHeroBuff(buffFrom, id, { damage, totalTime });
    },
  },

  /** A dummy to strike: it stands still and heals every blow */
  P99999: {
    initHero({ buffFrom }) {
      for (const type of [ControlType.frezze, ControlType.dizzy]) buffFrom.setControlled(type, buffFrom, true);
    },
    onAfterHurt(buff, { value }) {
      if (typeof value === 'number' && value < 0) heal(buff, buff.selfHero, Math.abs(value));
    },
  },
};
