/** What eats away at a hero's hit points, or restores them, bit by bit. */

import { judgeIsAttackRange } from '../../battle/hero/geometry';
import { CALTYPE, SUBGROUPNUM } from '../../battle/vocabulary';
import type { buffObject } from '../buffObject';
import { deal, draw, heal, isSkillHit, lendAttris, sumOfGivers } from '../deeds';
import type { BuffHandler } from '../handler';
import { status } from '../ids';
import { passInterval, standardTotal, startIntervals } from '../timers';

/** All who gave the buff count. A sum that one of them spoiled counts as 1 when it is dealt. */
export const sumOfDamage = (buff: buffObject, kind: string): number =>
  sumOfGivers(buff, ({ damage }) => damage?.[kind]);

const start = (buff: buffObject): void => startIntervals(buff, buff.rowValue.intervalTime, standardTotal(buff));

/** Damage at every interval; the buff's dialog shows the amount. */
const damageAtIntervals = (kind: string): BuffHandler => ({
  initBuff(buff) {
    start(buff);
    buff.param[kind] = sumOfDamage(buff, kind);
  },
  onTimeGoes(buff) {
    if (!passInterval(buff)) return;
    buff.param[kind] = sumOfDamage(buff, kind);
    deal(buff, buff.selfHero, { [kind]: buff.param[kind] });
  },
});

const poison = damageAtIntervals('calMPDa');

const plague: BuffHandler = {
  ...poison,
  initBuff(buff) {
    poison.initBuff!(buff);
    const { certainProb1, calValue } = buff.givenValue;
    lendAttris(buff, { pHPReduction: certainProb1, LUCK: -calValue });
  },
};

/** Flames that leap to the teammates beside a hero that dies. */
const wildfire: BuffHandler = {
  initBuff: start,
  onTimeGoes(buff) {
    if (passInterval(buff)) deal(buff, buff.selfHero, { calMFDa: sumOfDamage(buff, 'calMFDa') });
  },
  onDead(buff) {
    const { selfHero, buffFrom, timer } = buff;
    for (const mate of selfHero.getTeam()!.getTeamHeroes()) {
      const isNear = mate !== selfHero && judgeIsAttackRange(selfHero, mate, 1);
      if (!isNear || !mate.getIsAlive() || !mate.isSelectable()) continue;
      const damage = { calMFDa: sumOfDamage(buff, 'calMFDa') };
      mate.addHeroBuff(buffFrom, status.wildfire, { damage, totalTime: timer.buffTotalTimes });
    }
  },
};

const recovery: BuffHandler = {
  initBuff: start,
  onTimeGoes(buff) {
    if (!passInterval(buff)) return;
    buff.addBuffEffect(buff.selfHero, 'hit', false);
    heal(buff, buff.selfHero, sumOfDamage(buff, 'calMDa'));
  },
};

/** A cold that may freeze its bearer, and makes armour brittle. The giver's record names the values to use. */
const chill: BuffHandler = {
  initBuff: (buff) => startIntervals(buff, buff.rowValue.intervalTime, buff.rowValue.time),
  onTimeGoes(buff) {
    if (!passInterval(buff)) return;
    if (chillValue(buff, 'frezze') / 1000 > draw(buff, '寒气 冻结'))
      buff.selfHero.addHeroBuff(buff.buffFrom, status.freeze);
  },
  onBeHurt(buff, { calObject: hit }) {
    if (!isSkillHit(hit) || !('calPDa' in hit.getDamageValue())) return;
    if (!(chillValue(buff, 'beAttack') / 1000 > draw(buff, '寒气 破甲'))) return;
    const Value = { calProb: chillValue(buff, 'breakArmor') };
    const totalTime = chillValue(buff, 'totalTime');
    buff.selfHero.addHeroBuff(buff.buffFrom, status.brokenArmour, { Value, totalTime });
  },
};

const chillValue = (buff: buffObject, role: string): number => buff.givenValue[buff.given.buffData?.param?.[role]];

/** Duels that last too long burn their heroes out. */
const whiteHeat: BuffHandler = {
  initBuff({ param, timer }) {
    timer.onTimeGoes = 0;
    Object.assign(param, { changeTime: 0, stageTime: 0, level: 1 });
  },
  onTimeGoes(buff) {
    const { startTime, addTime, intervalTime, levelLimit, certainProb } = buff.rowValue;
    if (!buff.selfHero.getIsAlive()) return;
    buff.param.changeTime += SUBGROUPNUM;
    if (buff.param.changeTime <= startTime) return;
    if (passStage(buff, addTime, intervalTime, levelLimit)) wither(buff, certainProb);
  },
};

/** A life that was never meant to last. The first stage is one frame shorter. */
const mayfly: BuffHandler = {
  initBuff({ param, timer }) {
    timer.onTimeGoes = 0;
    Object.assign(param, { stageTime: 1, level: 1 });
  },
  onTimeGoes(buff) {
    const { calTime1, certainProb1 } = buff.givenValue;
    if (buff.selfHero.getIsAlive() && passStage(buff, calTime1, buff.rowValue.intervalTime)) wither(buff, certainProb1);
  },
};

/** The level rises with each stage. Answers whether an interval ended. */
function passStage(
  { param, timer }: buffObject,
  stage: number,
  interval: number,
  levelLimit = Number.POSITIVE_INFINITY,
): boolean {
  timer.onTimeGoes += SUBGROUPNUM;
  param.stageTime += SUBGROUPNUM;
  if (param.stageTime > stage) {
    param.stageTime -= stage;
    param.level = Math.min(param.level + 1, levelLimit);
  }
  const isDue = timer.onTimeGoes > interval;
  if (isDue) timer.onTimeGoes -= interval;
  return isDue;
}

/** Takes a share of the maximum hit points for each level. Nothing lessens it, and no buff hears of it, not even of a death. */
function wither({ selfHero, param }: buffObject, share: number): void {
  const loss = Math.floor(selfHero.getBattleAttris().HP * (share / 1000) * param.level);
  selfHero.updateAttri('curHP', -loss);
  selfHero.setBlood();
  if (selfHero.battleAttris.curHP <= 0) selfHero.dieLogic(false);
  selfHero.receiveLabelData({
    num: loss,
    damageType: CALTYPE.calWHDA,
    decorate: '',
    critical: false,
    isLeft: null,
    fromHero: selfHero,
  });
}

export const damageOverTime: Record<string, BuffHandler> = {
  Buff2101: damageAtIntervals('calPDa'),
  Buff2102: damageAtIntervals('calRMDa'),
  Buff2103: poison,
  Buff2109: recovery,
  Buff2122: wildfire,
  Buff2127: chill,
  Buff2158: plague,
  Buff2161: whiteHeat,
  Buff2172: mayfly,
};
