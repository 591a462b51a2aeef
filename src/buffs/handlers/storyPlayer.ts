/** What a player chooses on the way through a story run, for every hero of the team. */
import { Constant } from '../../core/constants';
import { heroMgr } from '../../core/models/heroMgr';
import type { buffObject } from '../buffObject';
import { providerType } from '../buffRow';
import {
  answerControl,
  changeAttris,
  deal,
  fellBeside,
  isLeader,
  lendAttris,
  listen,
  revive,
  succeeds,
  sumUp,
} from '../deeds';
import { type BuffHandler, eachLevel } from '../handler';
import { passTime, startTimer } from '../timers';
import { talents } from './talents';
import { berserk, raiseShield } from './talents/enduring';

/** A number of the row for level 1 and no stars, grown by those of the hero. */
function grown({ selfHero }: buffObject, value: number, levelCoe: number, starCoe: number): number {
  const { b } = selfHero.getHeroData();
  const { level, star } = heroMgr.getDataDes();
  return value * (1 + (b[level] - 1) * levelCoe) * (1 + b[star] * starCoe);
}

/** The leader surpasses itself, and dies of it without a word to any buff. */
const finalSurge: BuffHandler = {
  initBuff(buff) {
    const { selfHero, rowSkill } = buff;
    if (!isLeader(selfHero)) return;
    const { calTime, certainProb, levelCoe, starCoe, valueHP, valuePA, valueMA } = rowSkill;
    startTimer(buff, Constant.PerSecondFrame * calTime);
    lendAttris(buff, {
      HP: Math.floor(grown(buff, valueHP, 0.1, 0.4)),
      PATT: Math.floor(grown(buff, valuePA, levelCoe, starCoe)),
      MATT: Math.floor(grown(buff, valueMA, levelCoe, starCoe)),
      SPD: Math.floor((selfHero.getBasicAttris().SPD * certainProb) / 1000),
    });
  },
  onTimeGoes(buff) {
    const { selfHero } = buff;
    if (isLeader(selfHero) && !passTime(buff)) selfHero.dieLogic(false);
  },
};

/** Takes in the strength of those who fall nearby, which hurts. */
const legacy: BuffHandler = {
  initBuff(buff) {
    listen(buff, 'onPeopleDead');
    Object.assign(buff.param, { MaxHp: 0, MATT: 0, PATT: 0 });
  },
  onPeopleDead(buff, { heroObject: fallen }) {
    if (!fellBeside(buff, fallen)) return;
    const { selfHero, param } = buff;
    const { kvalue, levelCoe, starCoe, valueHP, valuePA, valueMA } = buff.rowSkill;
    const gain = (value: number) => Math.floor(grown(buff, value, levelCoe, starCoe) * kvalue);
    param.MaxHp += gain(valueHP);
    changeAttris(buff, { HP: param.MaxHp, ...sumUp(buff, { MATT: gain(valueMA), PATT: gain(valuePA) }) });
    deal(buff, selfHero, { calMDa: gain(valueHP) });
  },
};

/** By their heads: `s302` is level 2 of `s300`. "Also" names effects elsewhere that do the same. */
const families: Record<string, BuffHandler> = {
  /** Rest after a victory. Whoever reads the hit points next cuts off what is too much. Also Tech3036 */
  s300: {
    afterBattleWin({ selfHero, rowSkill }) {
      selfHero.updateAttri('curHP', Math.floor((rowSkill.certainProb / 1000) * selfHero.getBattleAttris().HP));
    },
  },

  s1000: { beforeBattle: raiseShield },

  /** Recklessness */
  s1200: {
    initBuff(buff) {
      const { certainProb, certainProb1 } = buff.rowSkill;
      changeAttris(buff, { atkRa: certainProb, redRa: certainProb1 });
    },
  },

  /** One more life. Also E61019 */
  s1300: {
    initBuff: ({ param }) => void (param.READY = true),
    onDead({ selfHero, param, rowSkill }) {
      if (!param.READY || !selfHero.getIsDead()) return;
      param.READY = false;
      revive(selfHero, Math.round((rowSkill.certainProb / 1000) * selfHero.getBattleAttris().HP));
    },
  },

  s1400: { initBuff: (buff) => changeAttris(buff, { redRa: -buff.rowSkill.certainProb }) },

  /** Fury to begin with */
  s1500: {
    initBuff(buff) {
      startTimer(buff, Constant.PerSecondFrame * buff.rowSkill.calTime);
      changeAttris(buff, { atkRa: buff.rowSkill.certainProb });
    },
    onTimeGoes: passTime,
  },

  s2500: berserk((hero) => Math.floor((100 - hero.getHeroHPRate()) / 10), providerType.SKILL),

  /** Resistance to controls */
  s4600: {
    beforeControl: (buff) => answerControl(buff, succeeds(buff, '免疫控制 buff', buff.rowSkill.certainProb)),
  },
};

export const storyPlayer: Record<string, BuffHandler> = {
  ...eachLevel([0, 1, 2, 3, 4], families),
  ...eachLevel([1, 2, 3, 4], { s2700: talents.T1160, s2800: talents.T1170, s2900: talents.T1180 }),
  s3805: talents.T1440,

  /** Energy to begin with */
  s4005: {
    beforeBattle({ selfHero, rowSkill }) {
      selfHero.updateAttri('EV', (rowSkill.certainProb / 1000) * selfHero.getBasicAttris().ESCost);
    },
  },
  s4205: finalSurge,
  s4505: legacy,
};
