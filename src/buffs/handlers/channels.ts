/** Powers that a hero holds up for a while: they heal, shelter or chill whoever is near. */

import { calObject } from '../../battle/calObject';
import type { heroObject } from '../../battle/heroObject';
import { ControlType, SUBGROUPNUM } from '../../battle/vocabulary';
import type { buffObject } from '../buffObject';
import { changeAttris, deal, heal, launch } from '../deeds';
import type { BuffHandler } from '../handler';
import { buffSkill, status } from '../ids';
import { passBeat, startIntervals } from '../timers';

const isOver = ({ timer }: buffObject): boolean => timer.buffDuringTime > timer.buffTotalTimes;

const powerOf = (buff: buffObject, kind: string): number =>
  Math.floor(buff.givenValue[kind] * buff.selfHero.getBattleAttris().MATT);

const holdStill = (hero: heroObject, on: boolean): void => {
  for (const type of [ControlType.canAttack, ControlType.silent, ControlType.imprison]) {
    hero.setControlled(type, hero, on);
  }
};

/** Heals its bearer as long as the giver stands still for it. Only its own end sets the giver free. */
const trance: BuffHandler = {
  initBuff(buff) {
    const { calTime, certainProb } = buff.givenValue;
    startIntervals(buff, buff.rowValue.intervalTime, calTime);
    holdStill(buff.buffFrom, true);
    changeAttris(buff, { redRa: -certainProb });
  },
  onTimeGoes(buff) {
    buff.timer.buffDuringTime += SUBGROUPNUM;
    if (passBeat(buff)) {
      const amount = powerOf(buff, 'calMCu');
      buff.addBuffEffect(buff.selfHero, 'cure', false);
      heal(buff, buff.selfHero, amount);
    }
    if (!isOver(buff)) return;
    holdStill(buff.buffFrom, false);
    changeAttris(buff, { redRa: 0 });
    buff.delSelf();
  },
};

/** Wounds and slows the enemies around, hidden ones too. */
const frost: BuffHandler = {
  initBuff(buff) {
    const { calTime, Range1 } = buff.givenValue;
    const size = buff.selfHero.getHeroSize();
    startIntervals(buff, buff.rowValue.intervalTime, calTime);
    const scale = (2.5 * buff.selfHero.getHeroAttackRange(Range1) + size) / (2 * Range1 + size);
    buff.addBuffEffect(buff.selfHero, 'attack', true, scale);
  },
  onTimeGoes(buff) {
    buff.timer.buffDuringTime += SUBGROUPNUM;
    if (passBeat(buff)) freezeAround(buff);
    if (isOver(buff)) buff.delSelf();
  },
};

function freezeAround(buff: buffObject): void {
  const { selfHero, givenValue } = buff;
  const calMIDa = powerOf(buff, 'calMIDa');
  const share = givenValue.calProb / 1000;
  for (const enemy of selfHero.seekObj('enemy', selfHero.getHeroAttackRange(givenValue.Range1), true)) {
    const SPD = Math.floor(share * enemy.getBattleAttris().SPD);
    deal(buff, enemy, { calMIDa });
    enemy.addHeroBuff(selfHero, status.slowness, { totalTime: 60, attri: { SPD } });
  }
}

const SANCTUARY_BEAT = 60;

/** First a wall of light for the teammates around, while the giver doesn't attack; then healing for them. */
const sanctuary: BuffHandler = {
  initBuff(buff) {
    const { selfHero, buffFrom, param } = buff;
    const { calTime, calTime1, calValue } = buff.givenValue;
    param.cure = buffFrom.correctSkillData('BSkill', 1, buffSkill.sanctuaryHeal);
    startIntervals(buff, SANCTUARY_BEAT, calTime1 + calTime);
    param.state1Times = calTime;
    const mates = matesInside(buff);
    const defence = Math.floor(calValue * mates.length);
    for (const mate of mates) {
      mate.addHeroBuff(selfHero, status.wallOfLight, {
        Value: { calValue: defence, calValue1: defence },
        totalTime: calTime,
      });
    }
    buffFrom.setControlled(ControlType.canAttack, buffFrom, true);
  },
  onTimeGoes(buff) {
    const { buffFrom, param, timer } = buff;
    timer.buffDuringTime += SUBGROUPNUM;
    if (param.state1Times <= timer.buffDuringTime && timer.buffDuringTime < timer.buffTotalTimes) {
      if (!buffFrom.getBattleMgr()) return;
      buffFrom.setControlled(ControlType.canAttack, buffFrom, false);
      if (passBeat(buff)) cureInside(buff);
    }
    if (isOver(buff)) buff.delSelf();
  },
};

const matesInside = ({ selfHero, givenValue }: buffObject): heroObject[] =>
  selfHero.seekObj('mate', selfHero.getHeroAttackRange(givenValue.Range));

/** Each heal is a hit of the giver's skill, so it can be critical. */
function cureInside(buff: buffObject): void {
  const { selfHero, buffFrom, param, givenValue } = buff;
  const calMCu = powerOf(buff, 'calMCu');
  const size = selfHero.getHeroSize();
  const reach = selfHero.getHeroAttackRange(givenValue.Range);
  const mates = matesInside(buff);
  buff.addBuffEffect(selfHero, 'cure', false, (2 * reach + size) / (2 * givenValue.Range + size));
  for (const mate of mates) {
    const skill = launch(buffFrom, param.cure, 'attack', mate);
    calObject.getCalObject().initCal(skill, mate, { damage: { calMCu } });
  }
}

export const channels: Record<string, BuffHandler> = {
  Buff2112: sanctuary,
  Buff2146: trance,
  Buff2148: frost,
};
