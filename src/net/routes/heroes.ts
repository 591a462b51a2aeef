/** Raising heroes and changing their attributes, talents, runes and equipment. */
import { BATTLETYPE } from '../../core/battleKinds';
import { DIAMONDS } from '../../core/constants';
import type { Reply } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import type { PropChange } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { PropCounts } from '../../core/store/playerData';
import type { ServerMgr } from '../serverMgr';
import { takeProps } from './props';

export const heroes = methodsOf<ServerMgr>()({
  makeHeroLevelUp(heroPos: number, upNum: number, addExp: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_makeHeroLevelUp', { heroPos, upNum, addExp }, success, failure, takeCountsAndHero);
  },

  makeHeroBreachUp(heroPos: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_makeHeroBreachUp', { heroPos }, success, failure, takeCountsAndHero);
  },

  /** Other heroes are spent, whose runes come back. */
  makeHeroStarUp(heroPos: number, costHeroes: number[], costProps: PropCounts, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_makeHeroStarUp', { heroPos, costHeroes, costProps }, success, failure, (reply) => {
      dataMgr.refreshLineUp(BATTLETYPE.GATE_BATTLE, reply.changeTeams);
      dataMgr.delHeroes(reply.delHeroes);
      takeProps(reply);
      dataMgr.addRunes(reply.upRunes);
      dataMgr.addHeroes([reply.heroData]);
      reply.upRunes = null;
    });
  },

  makeHeroSkillUp(heroPos: number, skillPos: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_makeHeroSkillUp', { heroPos, skillPos }, success, failure, takeCountsAndHero);
  },

  /** Spends one kind of prop on the hero's skill with runes. */
  addHeroRuneFix(heroPos: number, prop: number | string, num: number, success?: Reply, failure?: Reply): void {
    const take: Reply = ({ upProps, heroData }) => {
      dataMgr.refreshProps(upProps);
      dataMgr.addHeroes([heroData]);
      success?.(heroData);
    };
    this.ask('gameLogic_addHeroRuneFix', { heroPos, costProps: { [prop]: num } }, take, failure);
  },

  /** Puts a rune into one of the slots 1 to 4. Of two heroes in the reply the second is the one that wears it now. */
  heroRunesEquip(heroPos: number, runePos: number, runeDirec: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_heroRunesEquip', { heroPos, runePos, runeDirec }, success, failure, (reply) => {
      dataMgr.addHeroes(reply.upHeroes);
      dataMgr.addRunes(reply.upRunes);
    });
  },

  heroRunesUnwield(heroPos: number, runeDirec: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_heroRunesUnwield', { heroPos, runeDirec }, success, failure, (reply) => {
      dataMgr.addHeroes([reply.heroData]);
      dataMgr.addRunes([reply.runeData]);
    });
  },

  makeHeroLocked(heroPos: number, isLocked: number | boolean, success?: Reply, failure?: Reply): void {
    const take: Reply = ({ heroData }) => {
      dataMgr.addHeroes([heroData]);
      success?.(heroData);
    };
    this.ask('gameLogic_makeHeroLocked', { heroPos, isLocked }, take, failure);
  },

  /** Washes one attribute with a scroll; likewise below all of them. */
  resetHeroSingleAttri(heroPos: number, useProp: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_resetHeroSingleAttri', { heroPos, useProp }, success, failure, takeHeroAndCounts);
  },

  resetHeroAllAttris(heroPos: number, useProp: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_resetHeroAllAttris', { heroPos, useProp }, success, failure, takeHeroAndCounts);
  },

  /** Takes a wash back. */
  rebackHeroAttris(
    heroPos: number,
    resetType: 'rebackCostSingle' | 'rebackCostTotal',
    success?: Reply,
    failure?: Reply,
  ): void {
    this.ask('gameLogic_rebackHeroAttris', { heroPos, resetType }, success, failure, takeHeroAndCounts);
  },

  rebackHeroTalent(heroPos: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_rebackHeroTalent', { heroPos }, success, failure, (reply) => {
      dataMgr.addHeroes([reply.heroData]);
      takeProps(reply);
    });
  },

  giveHeroNewTalent(heroPos: number, usePropID: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_giveHeroNewTalent', { heroPos, usePropID }, success, failure, takeHeroAndCounts);
  },

  replaceHeroTalent(
    heroPos: number,
    talentIndex: number,
    newTalent: number | string,
    success?: Reply,
    failure?: Reply,
  ): void {
    const take: Reply = ({ report }) => {
      takeProps(report);
      dataMgr.addHeroes([report.upHeroes[0]]);
      success?.(report);
    };
    this.ask('gameLogic_replaceHeroTalent', { heroPos, talentIndex, newTalent }, take, failure);
  },

  /** Hands attributes from the first hero to the second. */
  transferHeroAttris(heroPos1: number, heroPos2: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_transferHeroAttris', { heroPos1, heroPos2 }, success, failure, (reply) => {
      dataMgr.addHeroes(reply.upHeroes);
    });
  },

  turnBackHeroAllTalents(heroPos: number, success?: Reply, failure?: Reply): void {
    const take: Reply = ({ upHeroData }) => {
      dataMgr.addHeroes(upHeroData.upHeroes);
      takeProps(upHeroData);
      success?.(upHeroData);
    };
    this.ask('gameLogic_turnBackHeroAllTalents', { heroPos }, take, failure);
  },

  /** Gives back what was spent on the hero. What the reset itself cost is no part of the reward. */
  resetHero(heroPos: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_resetHero', { heroPos }, success, failure, (reply) => {
      dataMgr.addHeroes([reply.heroData]);
      takeProps(reply);
      const changes: PropChange[] = reply.upProps ?? [];
      reply.upProps = changes.filter(({ propID, num }) => propID !== String(DIAMONDS) || num > 0);
    });
  },

  fetchHeroTalent(heroPos: number, talentPos: number, propID: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_fetchHeroTalent', { heroPos, talentPos, propID }, success, failure, takeHeroAndCounts);
  },

  heroPutEquip(
    request: { heroPos: number; usePos: number; equipBagPos: number },
    success?: Reply,
    failure?: Reply,
  ): void {
    this.ask('gameLogic_heroPutEquip', request, success, failure, (reply) => {
      dataMgr.addEquips(reply.upEquips);
      dataMgr.addHeroes(reply.upHeroes);
    });
  },

  heroOffEquip(request: { heroPos: number; usePos: number }, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_heroOffEquip', request, success, failure, (reply) => {
      dataMgr.addEquips([reply.upEquipData]);
      dataMgr.addHeroes([reply.upHeroData]);
    });
  },

  /** Charges a piece of equipment up to a level. */
  energyEquip(request: { equipBagPos: number; aimLevel: number }, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_adjustEquipPowLevel', request, success, failure, (reply) => {
      dataMgr.addEquips([reply.upEquipData]);
      takeProps(reply);
    });
  },

  lockEquipByBagPos(
    request: { equipBagPos: number; isLocked: number | boolean },
    success?: Reply,
    failure?: Reply,
  ): void {
    this.ask('gameLogic_lockEquipByBagPos', request, success, failure, (reply) => {
      dataMgr.addEquips([reply.upEquipData]);
    });
  },
});

/** Takes new counts of props, which the reply keeps as they are, and the changed hero. */
function takeCountsAndHero(reply: any): void {
  dataMgr.refreshProps(reply.upProps);
  dataMgr.addHeroes([reply.heroData]);
}

/** The same, but whoever redraws when the counts change finds the hero already changed. */
function takeHeroAndCounts(reply: any): void {
  dataMgr.addHeroes([reply.heroData]);
  dataMgr.refreshProps(reply.upProps);
}
