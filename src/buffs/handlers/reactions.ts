/** Shields, barriers and marks that answer to blows, deaths and skills. */

import { isHeal } from '../../battle/damage';
import { SUBGROUPNUM } from '../../battle/vocabulary';
import type { buffObject } from '../buffObject';
import { providerType } from '../buffRow';
import { changeAttris, deal, draw, isLoss, isSkillHit, launch, preBattleShare, showAttris, voidDamage } from '../deeds';
import type { BuffHandler } from '../handler';
import { buffSkill } from '../ids';
import { passHiddenTime, passTime, standardTotal, startHiddenTimer, startTimer } from '../timers';

const invincibility: BuffHandler = {
  initBuff(buff) {
    buff.selfHero.playSkillShot('ASE039');
    startTimer(buff, standardTotal(buff));
  },
  onTimeGoes: passTime,
  onBeHurt: (_buff, { calObject: hit }) => voidDamage(hit),
  /** A blow that began before, or that no buff hears of until it kills, leaves one hit point; the rest of it does nothing. */
  onDeadly({ selfHero }, { calObject: hit }) {
    selfHero.battleAttris.curHP = 1;
    selfHero.setIsDie(false);
    if (hit) voidDamage(hit);
  },
};

/** The giver takes a part of each blow. */
const link: BuffHandler = {
  initBuff: (buff) => startTimer(buff, buff.rowValue.intervalTime),
  /** Ends when its time is reached, not when it is exceeded. */
  onTimeGoes(buff) {
    buff.timer.buffDuringTime += SUBGROUPNUM;
    if (buff.timer.buffDuringTime >= buff.timer.buffTotalTimes) buff.delSelf();
  },
  onBeHurting(buff, { calObject: hit, damage: [kind, change] }) {
    if (!isLoss(change) || !isSkillHit(hit)) return;
    const loss = Math.floor(-change);
    const share = Math.floor((Math.min(buff.givenValue.prob, 1000) / 1000) * loss);
    deal(buff, buff.buffFrom, { calRMDa: share });
    hit.setfixValue(kind, -(loss - share));
  },
};

/** Takes from heavy blows, one layer each. */
const block: BuffHandler = {
  onBeHurting(buff, { calObject: hit, damage: [kind, change] }) {
    if (!isLoss(change)) return;
    const { selfHero, buffFrom, givenValue } = buff;
    const { HP } = selfHero.getBattleAttris();
    const share = Math.min(buffFrom.getLuckFixCalProb(givenValue.calProb), 1000);
    const loss = Math.abs(change);
    const isHeavy = loss >= HP * (givenValue.certainProb / 1000);
    if (!isHeavy) return;
    buff.addBuffEffect(selfHero, 'break', false);
    hit.setfixValue(kind, -(loss - Math.floor((share / 1000) * loss)));
    buff.buffLayer--;
    if (buff.buffLayer <= 0) buff.delSelf();
  },
};

/** Answers each kind of damage in a blow, until it comes to a heal. */
const thorns: BuffHandler = {
  initBuff: (buff) => startTimer(buff, buff.givenValue.totalTime),
  onTimeGoes: passTime,
  onBeHurt(buff, { calObject: hit }) {
    if (!isSkillHit(hit)) return;
    const attacker = hit.getCalOnwer().getFrom();
    for (const kind of Object.keys(hit.getDamageValue())) {
      if (isHeal(kind)) return;
      if (!buff.selfHero.getIsAlive()) continue;
      deal(buff, attacker, { calMSDa: Math.floor(buff.selfHero.getBattleAttris().MATT * buff.givenValue.calMSDa) });
    }
  },
};

const shield: BuffHandler = {
  initBuff(buff) {
    buff.selfHero.addShield(buff.buffFrom, Math.ceil(preBattleShare(buff, buff.givenValue.certainProb, 'HP')));
  },
};

/** The price of a skill, paid at once. */
const sacrifice: BuffHandler = {
  initBuff(buff) {
    const { selfHero, buffFrom } = buff;
    const share = selfHero.getESkill().Value[buff.given.buffData?.param?.HP] / 1000;
    deal(buff, buffFrom, { calRDa: Math.round(share * selfHero.getBattleAttris().HP) });
    buff.delSelf();
  },
};

/** A bearer that dies takes its teammates along: first its own magic strikes them all, then the giver's might. */
const deathBurst: BuffHandler = {
  initBuff: (buff) => startHiddenTimer(buff, standardTotal(buff)),
  onTimeGoes: passHiddenTime,
  onDead(buff) {
    const { selfHero, buffFrom, givenValue } = buff;
    const share = buffFrom.getLuckFixCalProb(givenValue.calProb) / 1000;
    const giver = buffFrom.getBattleAttris();
    const calPDa = Math.floor(givenValue.calPDa * giver.PATT);
    const { MATT, HP } = selfHero.getBattleAttris();
    const calMDa = Math.min(Math.floor(MATT * share), Math.floor(2 * HP), 2 * giver.HP);
    const mates = selfHero.seekObj('mate', givenValue.Range);
    buff.addBuffEffect(selfHero, 'attack', false, (selfHero.getHeroSize() + 2 * givenValue.Range) / 6);
    selfHero.playSkillShot('ASE106');
    for (const mate of mates) deal(buff, mate, { calMDa });
    for (const mate of mates) deal(buff, mate, { calPDa });
  },
};

/** Lightning that waits for its bearer's energy skill. */
const lurkingThunder: BuffHandler = {
  initBuff({ buffFrom, param }) {
    param.skillData = buffFrom.correctSkillData('BSkill', buffFrom.getHeroData().s[2] || 1, buffSkill.lurkingBolt);
  },
  onDoSkill(buff) {
    const { selfHero, buffFrom, givenValue, param } = buff;
    if (!buffFrom.getIsAlive() || !selfHero.getBattleMgr() || !selfHero.getIsInESkill()) return;
    const chance = buffFrom.getLuckFixCalProb(givenValue.calProb);
    if (!(draw(buff, '蛰伏之雷') < chance / 1000)) return;
    const way = { startPos: buffFrom.getHeroCanterVec(), targetPos: selfHero.getHeroCanterVec() };
    launch(buffFrom, param.skillData, 'linking', selfHero, way);
  },
};

/**
 * First a strong defence that counts the damage it is dealt. Then a part of that becomes a shield for the giver, and
 * another part attack for the bearer, which stays.
 */
const barrier: BuffHandler = {
  initBuff(buff) {
    const { param, selfHero } = buff;
    const { calTime, calTime1, calValue } = buff.givenValue;
    startTimer(buff, calTime1 + calTime);
    Object.assign(param, { hurt: 0, state1: true, state3: true });
    param.PATT ||= 0;
    param.MATT ||= 0;
    buff.addBuffEffect(selfHero, 'state1', true);
    changeAttris(buff, { MDEF: calValue, PDEF: calValue });
  },
  onAfterHurt({ param }, { calObject: hit }) {
    if (!param.state1 || !hit) return;
    for (const [kind, amount] of Object.entries(hit.getFinalyDamage())) {
      if (typeof amount === 'number' && !isHeal(kind)) param.hurt += amount;
    }
  },
  onTimeGoes(buff) {
    const { param, timer } = buff;
    if (!param.state3) return;
    timer.buffDuringTime += SUBGROUPNUM;
    if (param.state1 && timer.buffDuringTime >= buff.givenValue.calTime) discharge(buff);
  },
};

function discharge(buff: buffObject): void {
  const { param, selfHero, buffFrom, givenValue } = buff;
  param.state1 = false;
  buff.addBuffEffect(selfHero, 'state2', true);
  buff.setBuffAttri('MDEF', 0);
  buff.setBuffAttri('PDEF', 0);
  const shield = Math.round((selfHero.getLuckFixCalProb(givenValue.calProb1) / 1000) * param.hurt);
  if (shield > 0) buffFrom.addShield(buffFrom, shield);
  if (param.hurt > 0) strengthen(buff);
  buff.sendBuffAttri(providerType.SKILL);
}

function strengthen(buff: buffObject): void {
  const { param, selfHero, givenValue } = buff;
  buff.addBuffEffect(selfHero, 'state3', true);
  const gain = Math.floor((param.hurt * selfHero.getLuckFixCalProb(givenValue.calProb2)) / 1000);
  const attris = selfHero.getBattleAttris();
  showAttris(selfHero, 'MATT', 'PATT');
  for (const name of ['MATT', 'PATT'] as const) {
    const most = attris[name] * (givenValue.certainProb / 1000);
    const grown = param[name] + gain;
    buff.setBuffAttri(name, grown > most ? Math.floor(most) : grown);
  }
  param.hurt = 0;
  param.state3 = false;
}

export const reactions: Record<string, BuffHandler> = {
  Buff2113: invincibility,
  Buff2117: barrier,
  Buff2123: link,
  Buff2142: shield,
  Buff2157: sacrifice,
  Buff2162: deathBurst,
  Buff2164: block,
  Buff2169: block,
  Buff2170: lurkingThunder,
  Buff2174: thorns,
};
