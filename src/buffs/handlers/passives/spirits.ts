/** Passives of spirits: of mist and ice, of the earth, and those with wings. */

import { isHeal } from '../../../battle/damage';
import { SUBGROUPNUM } from '../../../battle/vocabulary';
import type { buffObject } from '../../buffObject';
import { deal, draw, heal } from '../../deeds';
import type { BuffHandler } from '../../handler';
import { status } from '../../ids';
import { passBeat, startBeat } from '../../timers';
import { coverScale, dodge, lucky, luckyShare, matesInReach, power, reach, reachAround } from './common';

// Mist

/** Frames for which the mist is seen to gather before it blinds */
const GATHERING_TIME = 30;

enum Mist {
  away = 1,
  gathering = 2,
}

/** Blinds the enemies around, hidden ones too, again and again. It is there soon after the battle begins. */
const mist: BuffHandler = {
  initBuff({ param, timer, rowValue: { calTime } }) {
    Object.assign(timer, { onTimeGoes: calTime - GATHERING_TIME, buffTotalTimes: calTime });
    param.skillEffect = Mist.away;
  },
  onTimeGoes(buff) {
    const { selfHero, param, timer, rowValue } = buff;
    const { calTime, Range } = rowValue;
    timer.onTimeGoes += SUBGROUPNUM;
    if (param.skillEffect === Mist.away && timer.onTimeGoes > calTime - GATHERING_TIME) {
      param.skillEffect = Mist.gathering;
      buff.addBuffEffect(selfHero, 'attack', true, (2 * reach(buff) + 2) / (2 * Range + 2));
    }
    if (param.skillEffect === Mist.gathering && timer.onTimeGoes > calTime) {
      timer.onTimeGoes -= calTime;
      param.skillEffect = Mist.away;
      blindAround(buff);
    }
  },
};

function blindAround(buff: buffObject): void {
  const { selfHero, rowValue } = buff;
  for (const enemy of selfHero.seekObj('enemy', reach(buff), true)) {
    enemy.addHeroBuff(selfHero, status.blindness, { totalTime: rowValue.calTime1, layer: rowValue.calValue });
  }
}

// Earth

const LINK_BEAT = 60;
const LINKS = 2;

/** Takes a part of what others suffer, and may heal itself by each blow that reaches it so. */
const earthHeart: BuffHandler = {
  initBuff: (buff) => startBeat(buff, LINK_BEAT),
  onTimeGoes(buff) {
    const { buffFrom, rowValue } = buff;
    if (!passBeat(buff)) return;
    for (const mate of buffFrom.random(matesInReach(buff), LINKS)) {
      mate.addHeroBuff(buffFrom, status.link, { Value: { prob: lucky(buff, 'calProb') }, totalTime: rowValue.calTime });
    }
  },
  onBeHurt(buff, { calObject: hit }) {
    const { selfHero, buffFrom } = buff;
    if (hit.getCalOnwer()?.getFrom() !== buffFrom) return;
    const chance = luckyShare(buff, 'calProb1');
    for (const kind of Object.keys(hit.getDamageValue())) {
      if (!isHeal(kind) && chance > draw(buff, '大地之心')) heal(null, selfHero, power(buff, 'calMDa'));
    }
  },
};

export const spirits: Record<string, BuffHandler> = {
  P10642: mist,

  /** Flutters */
  P10701: { initHero: dodge },

  /** Bursts into frost */
  P10723: {
    onDead(buff) {
      const { selfHero, rowValue } = buff;
      const chance = luckyShare(buff, 'calProb');
      const calMIDa = Math.floor(power(buff, 'calMIDa'));
      const enemies = selfHero.seekObj('enemy', rowValue.Range, true);
      buff.addBuffEffect(selfHero, 'attack', false, coverScale(buff, reachAround(buff)));
      for (const enemy of enemies) {
        deal(buff, enemy, { calMIDa });
        if (chance > draw(buff, '冰爆')) enemy.addHeroBuff(selfHero, status.freeze, { totalTime: rowValue.calTime });
      }
    },
  },

  P10802: earthHeart,
};
