/** What takes a hero out of its own hands, hides it, or tells others whom to strike. */

import { judgeIsAttackRange } from '../../battle/hero/geometry';
import { enemiesOf } from '../../battle/hero/targeting';
import { ControlType } from '../../battle/vocabulary';
import { setHidden } from '../deeds';
import type { BuffHandler } from '../handler';
import { status } from '../ids';
import { passHiddenTime, passTime, standardTotal, startHiddenTimer, startTimer } from '../timers';

/**
 * A control lasts as long as its buff. Buffs of the controlled hero may lengthen it, or refuse it: then the buff goes at
 * once, and a control that it held before ends too.
 */
const control = (type: ControlType): BuffHandler => ({
  initBuff(buff) {
    const { selfHero, buffFrom, timer } = buff;
    startTimer(buff, standardTotal(buff));
    if (selfHero.setControlled(type, buffFrom, true, timer)) {
      buff.delCallBack = () => void selfHero.setControlled(type, buffFrom, false);
    } else {
      buff.delSelf();
    }
  },
  onTimeGoes: passTime,
});

/** Bars the energy of its hero, who can't refuse. */
const energyBan: BuffHandler = {
  initBuff(buff) {
    const { selfHero, buffFrom } = buff;
    startTimer(buff, standardTotal(buff));
    selfHero.setBanEnegy(buffFrom, true);
    buff.delCallBack = () => selfHero.setBanEnegy(buffFrom, false);
  },
  onTimeGoes: passTime,
};

const stealth: BuffHandler = {
  initBuff(buff) {
    const { selfHero } = buff;
    startHiddenTimer(buff, standardTotal(buff));
    setHidden(selfHero, true);
    buff.delCallBack = () => setHidden(selfHero, false);
  },
  onTimeGoes: passHiddenTime,
};

const TAUNT_REACH = 4;

/** Draws the enemies around its giver to its bearer. */
const taunt: BuffHandler = {
  initBuff(buff) {
    const { selfHero, buffFrom, rowValue } = buff;
    const totalTime = buff.givenValue[buff.given.buffData?.time];
    startTimer(buff, totalTime);
    for (const enemy of enemiesOf(selfHero)) {
      if (!judgeIsAttackRange(buffFrom, enemy, TAUNT_REACH) || !enemy.getIsAlive()) continue;
      enemy.addHeroBuff(selfHero, status.provoked, { Value: rowValue, priorTarget: selfHero, totalTime });
    }
  },
  onTimeGoes: passTime,
};

/** Only its own end lets its bearer choose freely again; one that is purified keeps its target. */
const taunted: BuffHandler = {
  initBuff(buff) {
    startTimer(buff, buff.given.totalTime!);
    buff.selfHero.setPriorTarget(buff.given.priorTarget);
  },
  onTimeGoes(buff) {
    if (!passTime(buff)) buff.selfHero.setPriorTarget(null);
  },
};

/** Others look for these by their ids. */
const mark: BuffHandler = { initBuff: (buff) => startTimer(buff, standardTotal(buff)), onTimeGoes: passTime };

export const controls: Record<string, BuffHandler> = {
  Buff2106: control(ControlType.frezze),
  Buff2107: control(ControlType.dizzy),
  Buff2114: { initBuff: (buff) => startTimer(buff, buff.givenValue.calTime), onTimeGoes: passTime },
  Buff2115: control(ControlType.isConfusion),
  Buff2116: mark,
  Buff2120: {},
  Buff2129: taunt,
  Buff2130: taunted,
  Buff2147: control(ControlType.isfear),
  Buff2156: stealth,
  Buff2173: { initBuff: (buff) => startHiddenTimer(buff, standardTotal(buff)), onTimeGoes: passHiddenTime },
  Buff2176: energyBan,
};
