/** Passives of orcs and goblins. */

import { getStartPosBySize } from '../../../battle/grid';
import { getAreaPoint } from '../../../battle/hero/geometry';
import { standBehind } from '../../../battle/hero/repositioning';
import { ACTIONMAX, BATTLE_LINE, BATTLE_ROW, type Cell } from '../../../battle/vocabulary';
import { exchangeSort } from '../../../core/exchangeSort';
import type { buffObject } from '../../buffObject';
import { changeAttris, changeVisibly, deal, draw, outlives, preBattleShare, send, succeeds, sumUp } from '../../deeds';
import type { BuffHandler } from '../../handler';
import { buffSkill, status } from '../../ids';
import { passBeat, passBeatBeyond, startBeat } from '../../timers';
import { coverScale, LONGEST_SEEK, lucky, luckyShare, power, reach, reachAround, shareOfOwn } from './common';

// Bombs

const BOMB_SIZE = 3;

/** Throws a bomb at whom the aim finds, or anywhere around. */
function throwBomb(buff: buffObject): void {
  const { selfHero, param, rowValue } = buff;
  const isAimed = succeeds(buff, '自爆程序 瞄准', lucky(buff, 'calProb'));
  const aims = isAimed ? (selfHero.findAim(param.skillData) as Cell[]) : [];
  const aimsPos = aims.length > 0 ? aims : cellsAround(buff);
  const targetPos = getAreaPoint(aimsPos);
  const skillData = {
    ...param.skillData,
    Value: { ...param.skillData.Value, calPDa: rowValue.calPDa },
    skillFace: selfHero.getPosToHero(selfHero.getHeroCanterVec(), targetPos).direction,
  };
  send({ skillOwner: selfHero, aimsPos, handleName: 'fly', skillData, targetPos });
}

/** A square somewhere in reach, one cell away from the edge of the field. */
function cellsAround(buff: buffObject): Cell[] {
  const { x, y } = buff.selfHero.getHeroPos();
  const reached = reach(buff);
  const far = buff.selfHero.getHeroSize() - 1 + reached;
  const anywhere = (label: string, from: number, to: number) => from + Math.floor(draw(buff, label) * (to - from));
  return getStartPosBySize(
    {
      x: anywhere('自爆程序 x', Math.max(1, x - reached), Math.min(BATTLE_LINE - 2, x + far)),
      y: anywhere('自爆程序 y', Math.max(1, y - reached), Math.min(BATTLE_ROW - 2, y + far)),
    },
    BOMB_SIZE,
  );
}

const bomber: BuffHandler = {
  initBuff(buff) {
    startBeat(buff, buff.rowValue.calTime);
    buff.param.skillData = buff.buffFrom.correctSkillData('BSkill', 1, buffSkill.bomb);
  },
  beforeBattle(buff) {
    for (let i = 0; i < buff.rowValue.calValue; i++) throwBomb(buff);
  },
  onTimeGoes(buff) {
    if (passBeat(buff)) throwBomb(buff);
  },
  /** Goes up with all that is left */
  onDead(buff) {
    const { selfHero, rowValue } = buff;
    selfHero.playSkillShot('ASE059');
    const calPDa = Math.floor(power(buff, 'calPDa1'));
    const enemies = selfHero.seekObj('enemy', rowValue.Range1, true);
    buff.addBuffEffect(selfHero, 'hit', false, coverScale(buff, reachAround(buff, 'Range1'), 'Range1'), 0.75);
    for (const enemy of enemies) deal(buff, enemy, { calPDa });
  },
};

// Killing

const BLINK_TIME = 0.1;

/** Each kill makes it stronger and takes it to the weakest enemy that it can stand beside. */
const butcher: BuffHandler = {
  initBuff({ selfHero, param }) {
    Object.assign(param, { PATT: 0, addLayer: 0 });
    selfHero.setHeroIcon('hero10341');
  },
  onKillHero(buff) {
    const { selfHero } = buff;
    if (!outlives(buff)) return;
    selfHero.updateAttri('actionValue', Math.floor(luckyShare(buff, 'calProb') * ACTIONMAX));
    selfHero.updateAttri('EV', Math.floor(luckyShare(buff, 'calProb1') * selfHero.getBattleAttris().ESCost));
    selfHero.playSkillShot('ASE057');
    rage(buff);
    if (!selfHero.getFrezze() && !selfHero.getDizzy() && !selfHero.getImprison()) hunt(buff);
  },
};

function rage(buff: buffObject): void {
  const { selfHero, param } = buff;
  const PATT = Math.floor(preBattleShare(buff, lucky(buff, 'calProb2'), 'PATT'));
  param.addLayer++;
  if (param.addLayer >= 5) selfHero.setHeroIcon('hero10341H');
  else if (param.addLayer >= 2) selfHero.setHeroIcon('hero10341B');
  changeVisibly(buff, sumUp(buff, { PATT }));
}

function hunt(buff: buffObject): void {
  const { selfHero } = buff;
  const prey = exchangeSort(selfHero.seekObj('enemy', LONGEST_SEEK), (enemy) => -enemy.battleAttris.curHP);
  selfHero.getItemCom()?.setHeroActive(false);
  buff.addBuffEffect(selfHero, 'blink', true);
  if (prey.some((enemy) => standBehind(selfHero, enemy))) {
    selfHero.playSkillShot('ASE059');
    selfHero.setHeroBlinkToTarget(BLINK_TIME);
  } else {
    selfHero.getItemCom()?.setHeroActive(true);
  }
}

// Ancestors

function lendAncestorsPower(buff: buffObject): void {
  const { selfHero, rowValue } = buff;
  const PATT = Math.ceil(power(buff, 'calMDa'));
  for (const mate of selfHero.seekObj('onlyMate', reach(buff))) {
    mate.addHeroBuff(selfHero, status.howl, { attri: { PATT }, totalTime: rowValue.calTime });
  }
}

export const horde: Record<string, BuffHandler> = {
  /** More for those who are poisoned already */
  P10321: {
    onAfterCal(buff, { calObject: hit }) {
      const target = hit.getAimHero();
      if (target.getBuffMaster().isHaveBuff(status.poison)) deal(buff, target, { calPDa: power(buff, 'calPDa') });
    },
  },

  /** Drums two teammates into battle */
  P10322: {
    beforeBattle(buff) {
      const { selfHero, buffFrom, rowValue } = buff;
      const chosen = buffFrom.random(selfHero.seekObj('mate', LONGEST_SEEK), 2);
      const share = lucky(buff, 'calProb');
      for (const mate of chosen) {
        const attri = { SPD: Math.floor((mate.getBattleAttris().SPD * share) / 1000) };
        mate.addHeroBuff(buffFrom, status.warDrum, { attri, totalTime: rowValue.calTime });
      }
    },
  },

  P10342: bomber,

  /** Badly hurt, it loses its wolf and all that came with it, hides for a while and lives on blood */
  P10402: {
    initHero(buff) {
      changeVisibly(buff, { SPD: shareOfOwn(buff, 'calProb', 'SPD'), HP: shareOfOwn(buff, 'calProb1', 'HP') });
    },
    onAfterHurt(buff) {
      const { selfHero, buffFrom, param, rowValue } = buff;
      if (param.wolfIsGone || buffFrom.getHeroHPRate() >= 50) return;
      param.wolfIsGone = true;
      selfHero.addHeroBuff(selfHero, status.stealth, { totalTime: rowValue.calTime });
      deal(buff, buffFrom, { calPDa: power(buff, 'calPDa') });
      changeAttris(buff, { stealHP: lucky(buff, 'calProb2'), SPD: 0, HP: 0 });
    },
  },

  P10404: butcher,

  /** Makes teammates around stronger, from the beginning on */
  P10843: {
    initBuff(buff) {
      startBeat(buff, buff.rowValue.calTime1);
      lendAncestorsPower(buff);
    },
    onTimeGoes(buff) {
      if (passBeatBeyond(buff)) lendAncestorsPower(buff);
    },
  },

  /** Knows where it hurts */
  P10903: { initHero: (buff) => changeVisibly(buff, { pCTD: lucky(buff, 'calProb') }) },

  /** Makes its targets take more */
  P11141: { onBeforeCal: ({ rowValue }, { calObject: hit }) => hit.setRduRa(rowValue.certainProb) },
};
