/** What strengthens the enemies of a story chapter. The hero's copy of a row holds the numbers of its gate. */

import type { AttriName } from '../../battle/hero/attributes';
import { Constant } from '../../core/constants';
import type { buffObject } from '../buffObject';
import { answerControl, heal, isSkillHit, preBattleShare, shareOfAll, succeeds } from '../deeds';
import type { BuffHandler } from '../handler';
import { status } from '../ids';
import { passBeat, startBeat } from '../timers';
import { lasting, timed } from './attributeChanges';
import { talents } from './talents';

const FURY_TIME = 300;

/** A share of an attribute as it was before the battle. */
export const share = ({ selfHero, rowValue }: buffObject, name: AttriName, key = 'certainProb'): number =>
  Math.floor((selfHero.getPreBattleAttri(name) * rowValue[key]) / 1000);

const grown = (...names: AttriName[]): BuffHandler =>
  lasting((buff) => Object.fromEntries(names.map((name) => [name, share(buff, name)])));

export const storyChapters: Record<string, BuffHandler> = {
  s001: lasting(({ rowValue }) => ({ stealHP: rowValue.certainProb })),

  /** First aid after the blows of skills */
  s002: {
    onAfterHurt(buff, { calObject: hit, isHurt }) {
      const { selfHero, rowValue } = buff;
      if (!isHurt || !isSkillHit(hit) || !succeeds(buff, '急救', rowValue.certainProb)) return;
      heal(buff, selfHero, Math.floor((selfHero.getBattleAttris().MATT * rowValue.certainProb1) / 1000));
    },
  },

  s003: grown('SPD'),
  s004: grown('MATT', 'PATT'),
  s005: grown('ER'),

  /** Energy for the nimble */
  s006: lasting((buff) => ({ ER: share(buff, 'pDoge') })),

  /** Fury to begin with */
  s007: timed(
    ({ rowValue }) => ({ atkRa: rowValue.certainProb }),
    () => FURY_TIME,
  ),

  s008: grown('PDEF', 'MDEF'),
  s009: grown('HP'),

  /** A shield to begin with */
  s010: {
    beforeBattle(buff) {
      const { selfHero, rowValue } = buff;
      selfHero.addShield(selfHero, Math.round(preBattleShare(buff, rowValue.certainProb, 'HP')));
    },
  },

  s011: grown('pCTR'),

  /** Heals every second */
  s012: {
    initBuff: (buff) => startBeat(buff, Constant.PerSecondFrame),
    onTimeGoes(buff) {
      const { selfHero, rowValue } = buff;
      if (!selfHero.getIsAlive() || !passBeat(buff)) return;
      heal(buff, selfHero, Math.round((rowValue.certainProb / 1000) * selfHero.getBattleAttris().HP));
    },
  },

  /** Invincible to begin with */
  s013: {
    startBattle({ selfHero, rowValue }) {
      const totalTime = rowValue.calTime * Constant.PerSecondFrame;
      selfHero.addHeroBuff(selfHero, status.invincibility, { Value: rowValue, totalTime });
    },
  },

  /** Resistance to controls */
  s014: {
    beforeControl: (buff) => answerControl(buff, succeeds(buff, '镇静', buff.rowValue.certainProb)),
  },

  /** The share of defence that is broken is one of 1, whatever its name says. */
  s015: lasting(({ rowValue }) => ({ PDEFBR: rowValue.certainProb, MDEFBR: rowValue.certainProb })),

  s016: lasting((buff) => shareOfAll(buff, buff.rowValue.certainProb / 1000)),
  s017: lasting(({ rowValue }) => ({ atkRa: rowValue.certainProb })),
  s018: lasting(({ rowValue }) => ({ redRa: -rowValue.certainProb })),
  s019: talents.T1460,
  s020: lasting(({ rowValue }) => ({ atkRa: rowValue.certainProb, redRa: -rowValue.certainProb })),
};
