/** Techniques and events of the endless run that act in battle. */

import { Constant } from '../../core/constants';
import { afflict, getWounds, succeeds } from '../deeds';
import type { BuffHandler } from '../handler';
import { status } from '../ids';
import { storyPlayer } from './storyPlayer';

export const endless: Record<string, BuffHandler> = {
  Tech3036: storyPlayer.s300,

  /** Pays for a shield with blood */
  ElessEvBuff4015: {
    startBattle({ selfHero, rowSkill }) {
      const { curHP, HP } = selfHero.getBattleAttris();
      selfHero.updateAttri('curHP', -Math.floor((curHP * rowSkill.certainProb1) / 1000));
      selfHero.addShield(selfHero, Math.floor((HP * rowSkill.certainProb2) / 1000));
    },
  },

  /** May stun for a second by each kind of damage that was dealt */
  ElessEvBuff4023: {
    onAfterCal(buff, { calObject: hit }) {
      const { rowSkill } = buff;
      for (const _wound of getWounds(hit)) {
        if (!succeeds(buff, '迟缓重击', rowSkill.certainProb)) continue;
        afflict(buff, hit, status.stun, { Value: rowSkill, totalTime: Constant.PerSecondFrame });
      }
    },
  },
};
