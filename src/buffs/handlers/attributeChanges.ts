/**
 * What raises or lowers a hero's attributes, for a while or for the rest of the wave. Each giving reckons anew, from
 * attributes that already hold what the last one changed.
 */

import type { AttriName } from '../../battle/hero/attributes';
import { wholePower } from '../../core/wholePower';
import type { Sums } from '../buffMaster';
import type { buffObject } from '../buffObject';
import { providerType } from '../buffRow';
import {
  changeAttris,
  isNormalAttack,
  isSkillHit,
  lendAttris,
  preBattleShare,
  showAttris,
  sumOfGivers,
} from '../deeds';
import { BUFFEVENTS } from '../events';
import type { BuffHandler } from '../handler';
import { passive } from '../ids';
import { passHiddenTime, passTime, standardTotal, startHiddenTimer, startTimer } from '../timers';

/** How a buff changes attributes of its hero. */
export type Change = (buff: buffObject) => Sums;

/** Changes attributes for a time. */
export const timed = (change: Change, total = standardTotal): BuffHandler => ({
  initBuff(buff) {
    startTimer(buff, total(buff));
    lendAttris(buff, change(buff));
  },
  onTimeGoes: passTime,
});

export const timedUnseen = (change: Change, total = standardTotal): BuffHandler => ({
  initBuff(buff) {
    startHiddenTimer(buff, total(buff));
    lendAttris(buff, change(buff));
  },
  onTimeGoes: passHiddenTime,
});

/** Changes them until something else takes the buff away. */
export const lasting = (change: Change): BuffHandler => ({ initBuff: (buff) => changeAttris(buff, change(buff)) });

/** A change that the hero is seen to undergo. */
const shown =
  (change: Change): Change =>
  (buff) => {
    const changes = change(buff);
    showAttris(buff.selfHero, ...Object.keys(changes));
    return changes;
  };

// Amounts

/** What all givers together change, as a positive number. */
const sumOfChanges = (buff: buffObject, name: string): number =>
  sumOfGivers(buff, ({ attri }) => Math.abs(Number(attri?.[name])));

const givenByAll =
  (...names: string[]): Change =>
  (buff) =>
    Object.fromEntries(names.map((name) => [name, sumOfChanges(buff, name)]));

const takenByAll =
  (name: string): Change =>
  (buff) => ({ [name]: -sumOfChanges(buff, name) });

/** A share of what the hero was before the battle. */
const shareOf = (buff: buffObject, name: AttriName): number =>
  Math.ceil(preBattleShare(buff, buff.givenValue.certainProb, name));

const grownBy =
  (name: AttriName): Change =>
  (buff) => ({ [name]: shareOf(buff, name) });

const wall: Change = (buff) => {
  const defence = sumOfGivers(buff, ({ Value }) => Value?.calValue);
  return { MDEF: defence, PDEF: defence };
};

// Harm

/** Each layer takes its share of what the others left. */
const blindness: Change = (buff) => {
  const { calValue, maxLayer } = buff.rowValue;
  if (buff.given.layer) buff.buffLayer = Math.min(buff.buffLayer + buff.given.layer, maxLayer);
  return { pHit: -Math.floor(1000 * (1 - wholePower(1 - calValue / 1000, buff.buffLayer))) };
};

const darkness: Change = (buff) => {
  const share = buff.buffLayer * buff.rowValue.certainProb;
  const { PDEF, MDEF } = buff.selfHero.getBattleAttris();
  return { PDEF: -Math.floor((share / 1000) * PDEF), MDEF: -Math.floor((share / 1000) * MDEF) };
};

const brokenArmour: Change = ({ selfHero, givenValue: { calProb, certainProb } }) => {
  const share = certainProb || (calProb ? selfHero.getLuckFixCalProb(calProb) : 0);
  return { PDEF: -Math.floor((selfHero.getBattleAttris().PDEF * share) / 1000) };
};

/** By the speed of who gave it, or by a fixed amount. */
const slowness: Change = ({ buffFrom, givenValue: { calProb }, givenAttri }) => {
  if (!calProb) return { SPD: -(givenAttri.SPD || 0) };
  const share = buffFrom.getLuckFixCalProb(calProb);
  return { SPD: -Math.floor((buffFrom.getBattleAttris().SPD * share) / 1000) };
};

const weakness: Change = ({ buffFrom, givenValue }) => {
  const share = buffFrom.getLuckFixCalProb(givenValue.calProb);
  const loss = -Math.floor((buffFrom.getBattleAttris().PATT * share) / 1000);
  return { PATT: loss, MATT: loss };
};

// Help

const starlight: Change = ({ selfHero, buffFrom, givenValue: { calProb, calProb1 } }) => {
  const power = buffFrom.getLuckFixCalProb(calProb);
  const haste = buffFrom.getLuckFixCalProb(calProb1);
  const attack = Math.floor((buffFrom.getBattleAttris().MATT * power) / 1000);
  return { MATT: attack, PATT: attack, SPD: Math.floor((selfHero.getBattleAttris().SPD * haste) / 1000) };
};

const shell = timed(
  (buff) => {
    showAttris(buff.selfHero, 'PDEF');
    return { ...takenByAll('SPD')(buff), ...givenByAll('PDEF')(buff) };
  },
  (buff) => buff.givenValue.totalTime,
);

/** The hit points come along with their new maximum. */
const moreLife = ({ selfHero }: buffObject, amount: number): Sums => {
  selfHero.updateAttri('curHP', amount);
  return { HP: amount };
};

const energy: BuffHandler = {
  initBuff(buff) {
    buff.selfHero.updateAttri('EV', Math.floor(preBattleShare(buff, buff.givenValue.certainProb, 'ESCost')));
  },
};

const growth = lasting((buff) => {
  const rate = Math.sqrt(buff.givenValue.add) - 1;
  const grown = (name: AttriName) => Math.ceil(rate * buff.selfHero.getPreBattleAttri(name));
  return { ...moreLife(buff, grown('HP')), MATT: grown('MATT'), PATT: grown('PATT') };
});

/** Lasts for so many hits of normal attacks, if its time is not over before. */
const frenzy: BuffHandler = {
  initBuff(buff) {
    const { calValue, certainProb, certainProb1 } = buff.givenValue;
    startHiddenTimer(buff, standardTotal(buff));
    buff.param.atkTimes = 0;
    lendAttris(buff, {
      SPD: Math.floor(calValue),
      PATT: Math.floor((buff.selfHero.getBattleAttris().PATT * certainProb) / 1000),
      stealHP: certainProb1,
    });
  },
  onTimeGoes: passHiddenTime,
  onAfterCal(buff, { calObject: hit }) {
    if (!isSkillHit(hit) || !isNormalAttack(hit)) return;
    buff.param.atkTimes++;
    if (buff.param.atkTimes >= buff.givenValue.calValue1) buff.delSelf();
  },
};

// Any attribute

/**
 * The amounts are always those of the first giver, whoever else names the attribute; and what one giver names first adds
 * to what it names next. Every client that repeats the battle reckons so.
 */
const anyAttribute: BuffHandler = {
  initBuff(buff) {
    for (const { param } of buff.getBuffVilues()) {
      let total = 0;
      for (const name of Object.keys(param.attri ?? {})) {
        buff.selfHero.receiveAttriEffect(name);
        total += Number(buff.givenAttri[name]);
        buff.setBuffAttri(name, total);
      }
    }
    buff.sendBuffAttri(providerType.SKILL);
  },
};

/** With the shield up its bearer is harder to wound, else faster; by more with every event that it listens to. */
function takeStance(buff: buffObject): void {
  const { selfHero, buffFrom, param, givenValue } = buff;
  param.SPD ||= 0;
  param.PDEF ||= 0;
  const held = buffFrom.getBuffMaster().getBuff(passive.stances);
  if (!held) return;
  const [name, chance] = held.getParam().dun ? (['PDEF', 'calProb'] as const) : (['SPD', 'calProb1'] as const);
  const share = selfHero.getLuckFixCalProb(givenValue[chance]);
  param[name] += Math.floor((share / 1000) * buffFrom.getBasicAttris()[name]);
  selfHero.receiveAttriEffect(name);
  changeAttris(buff, { [name]: param[name] });
}

const calTime = (buff: buffObject): number => buff.givenValue.calTime;
const setOrCalTime = (buff: buffObject): number => buff.setTotalTime || calTime(buff);

export const attributeChanges: Record<string, BuffHandler> = {
  Buff2000: anyAttribute,
  Buff2104: timed(blindness),
  Buff2105: timed(darkness),
  Buff2108: timed(brokenArmour),
  Buff2110: timed(slowness),
  Buff2111: timed(
    shown(({ givenValue: { calValue, calValue1 } }) => ({ MDEF: calValue, PDEF: calValue1 })),
    setOrCalTime,
  ),
  Buff2118: timed(weakness),
  Buff2119: timed(shown(wall), calTime),
  Buff2121: lasting(givenByAll('MATT', 'PATT', 'SPD')),
  Buff2126: Object.fromEntries(Object.keys(BUFFEVENTS).map((event) => [event, takeStance])),
  Buff2128: anyAttribute,
  Buff2132: anyAttribute,
  Buff2133: anyAttribute,
  Buff2134: timed(shown(givenByAll('SPD'))),
  Buff2135: shell,
  Buff2136: timed(takenByAll('SPD')),
  Buff2137: lasting(
    shown((buff) => {
      const PATT = sumOfChanges(buff, 'PATT');
      return { PATT, MATT: PATT };
    }),
  ),
  Buff2138: lasting(shown(grownBy('PATT'))),
  Buff2139: lasting(shown(grownBy('MATT'))),
  Buff2140: lasting(shown((buff) => moreLife(buff, shareOf(buff, 'HP')))),
  Buff2141: lasting(shown(grownBy('SPD'))),
  Buff2143: energy,
  Buff2144: energy,
  Buff2145: timed(shown(wall), calTime),
  Buff2149: lasting(takenByAll('PDEF')),
  Buff2150: timed(shown(starlight), setOrCalTime),
  Buff2151: timed(shown(givenByAll('PATT'))),
  Buff2152: growth,
  Buff2153: growth,
  Buff2154: timedUnseen(({ givenValue }) => ({ atkRa: -givenValue.certainProb })),
  /** Some givers name the cut among the attributes. */
  Buff2155: timedUnseen(({ givenValue, givenAttri }) => ({
    pHPReduction: givenValue.certainProb ?? givenAttri.pHPReduction,
  })),
  Buff2163: timedUnseen(({ buffFrom, givenValue }) => ({ atkRa: -buffFrom.getLuckFixCalProb(givenValue.calProb) })),
  Buff2165: lasting(({ givenAttri }) => ({ redRa: givenAttri.redRa || 0 })),
  Buff2166: timedUnseen(({ buffFrom, givenValue }) => ({ redRa: buffFrom.getLuckFixCalProb(givenValue.calProb1) })),
  Buff2167: lasting((buff) => moreLife(buff, buff.givenAttri.HP || 1)),
  Buff2168: lasting(({ selfHero, givenAttri: { LUCK, pCTR, SPD } }) => {
    showAttris(selfHero, 'LUCK');
    return { LUCK, pCTR, SPD };
  }),
  Buff2171: lasting(({ givenAttri }) => ({ LUCK: -(givenAttri.LUCK || 100) })),
  Buff2175: frenzy,
  Buff2177: lasting(takenByAll('MDEF')),
};
