/** Bonds of those who do the same work, and the sizes, which bind nobody. */

import type { AttriName } from '../../../battle/heroObject';
import { toolMgr } from '../../../core/toolMgr';
import { changeAttris, rewardKill, send } from '../../deeds';
import type { BuffHandler } from '../../handler';
import { buffSkill } from '../../ids';
import { assassin } from './assassin';
import { raise, share, shares } from './common';

const masterOf = (name: AttriName): BuffHandler => ({
  beforeBattle: (buff) => raise(buff, shares(buff, Math.ceil, name)),
});

export const callings: Record<string, BuffHandler> = {
  TagWarrior: masterOf('PATT'),
  TagArcher: masterOf('SPD'),
  TagMagic: masterOf('MATT'),

  TagTank: {
    beforeBattle(buff) {
      const HP = Math.ceil(share(buff, 'HP'));
      buff.selfHero.updateAttri('curHP', HP);
      raise(buff, { HP });
    },
  },

  TagAssassin: assassin,

  /** Every living knight of the team makes each of them harder to beat. */
  TagKnight: {
    beforeBattle(buff) {
      const { selfHero, rowEffect } = buff;
      const isKnight = (mate: typeof selfHero) => mate.getIsAlive() && 'Knight' in mate.getTags();
      const knights = selfHero.getTeam()?.getTeamHeroes().filter(isKnight);
      if (knights) changeAttris(buff, { redRa: -rowEffect.certainProb * knights.length });
    },
  },

  /** Energy to begin with */
  TagAuxiliary: {
    beforeBattle({ selfHero, rowEffect }) {
      selfHero.updateAttri('EV', (rowEffect.certainProb / 1000) * selfHero.getBasicAttris().ESCost);
    },
  },

  /** What they summon keeps some talents, and a part (`runeFix`) of what they know of runes, for which the hero asks. */
  TagSummoner: {
    initBuff({ param, rowEffect }) {
      param.layer = rowEffect.calValue ?? 0;
      param.runeFix = rowEffect.certainProb ?? 0;
    },
    beforeSummoning({ param, battleMgrObj }, { heroData }) {
      const talents = heroData.t ?? heroData.talents ?? [];
      const places = toolMgr.getRandomNoSameAndNum(param.layer, 0, talents.length, battleMgrObj.sideRandom);
      const kept = places.map((place) => talents[place]);
      for (const key of ['t', 'talents']) if (key in heroData) heroData[key] = kept;
    },
  },

  TagBountyHunter: { onKillHero: (buff) => rewardKill(buff, buff.rowEffect.certainProb) },

  TagMaTech: {
    startBattle({ selfHero, rowEffect }) {
      if (!selfHero.getBattleMgr()) return;
      const skillData = selfHero.correctSkillData('BSkill', 1, buffSkill.openingBolt);
      skillData.Value.calMDa = rowEffect.calMDa;
      const aimsHero = selfHero.some(skillData);
      if (aimsHero.length === 0) return;
      const way = { startPos: selfHero.getHeroCanterVec(), targetPos: aimsHero[0].getHeroCanterVec() };
      send({ skillOwner: selfHero, aimsHero, aimsIndex: 0, handleName: 'linking', skillData, ...way });
    },
  },

  TagNormal: {},
  TagMedium: {},
  TagLarge: {},
};
