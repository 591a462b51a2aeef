/** Raising heroes and changing their attributes, talents, runes and equipment. */
import { BATTLETYPE } from '../../core/battleKinds';
import type { Reply } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import type { PropChange } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { PropCounts } from '../../core/store/playerData';
import type { ServerMgr } from '../serverMgr';
import { takeProps } from './props';

const DIAMONDS = '9902';

export const heroes = methodsOf<ServerMgr>()({
  makeHeroLevelUp(heroPos: number, upNum: number, addExp: number, success?: Reply, failure?: Reply): void {
    const take = takeCountsAndHero(success);
    this.ask('gameLogic_makeHeroLevelUp', { heroPos, upNum, addExp }, take, failure);
  },

  makeHeroBreachUp(heroPos: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_makeHeroBreachUp', { heroPos }, takeCountsAndHero(success), failure);
  },

  /** Other heroes are spent, whose runes come back. */
  makeHeroStarUp(heroPos: number, costHeroes: number[], costProps: PropCounts, success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.refreshLineUp(BATTLETYPE.GATE_BATTLE, reply.changeTeams);
      dataMgr.delHeroes(reply.delHeroes);
      takeProps(reply);
      dataMgr.addRunes(reply.upRunes);
      dataMgr.addHeroes([reply.heroData]);
      reply.upRunes = null;
      success?.(reply);
    };
    this.ask('gameLogic_makeHeroStarUp', { heroPos, costHeroes, costProps }, take, failure);
  },

  makeHeroSkillUp(heroPos: number, skillPos: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_makeHeroSkillUp', { heroPos, skillPos }, takeCountsAndHero(success), failure);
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
    const take: Reply = (reply) => {
      dataMgr.addHeroes(reply.upHeroes);
      dataMgr.addRunes(reply.upRunes);
      success?.(reply);
    };
    this.ask('gameLogic_heroRunesEquip', { heroPos, runePos, runeDirec }, take, failure);
  },

  heroRunesUnwield(heroPos: number, runeDirec: number, success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.addHeroes([reply.heroData]);
      dataMgr.addRunes([reply.runeData]);
      success?.(reply);
    };
    this.ask('gameLogic_heroRunesUnwield', { heroPos, runeDirec }, take, failure);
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
    this.ask('gameLogic_resetHeroSingleAttri', { heroPos, useProp }, takeHeroAndCounts(success), failure);
  },

  resetHeroAllAttris(heroPos: number, useProp: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_resetHeroAllAttris', { heroPos, useProp }, takeHeroAndCounts(success), failure);
  },

  /** Takes a wash back. */
  rebackHeroAttris(
    heroPos: number,
    resetType: 'rebackCostSingle' | 'rebackCostTotal',
    success?: Reply,
    failure?: Reply,
  ): void {
    this.ask('gameLogic_rebackHeroAttris', { heroPos, resetType }, takeHeroAndCounts(success), failure);
  },

  rebackHeroTalent(heroPos: number, success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.addHeroes([reply.heroData]);
      takeProps(reply);
      success?.(reply);
    };
    this.ask('gameLogic_rebackHeroTalent', { heroPos }, take, failure);
  },

  giveHeroNewTalent(heroPos: number, usePropID: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_giveHeroNewTalent', { heroPos, usePropID }, takeHeroAndCounts(success), failure);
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
    const take: Reply = (reply) => {
      dataMgr.addHeroes(reply.upHeroes);
      success?.(reply);
    };
    this.ask('gameLogic_transferHeroAttris', { heroPos1, heroPos2 }, take, failure);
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
    const take: Reply = (reply) => {
      dataMgr.addHeroes([reply.heroData]);
      takeProps(reply);
      const changes: PropChange[] = reply.upProps ?? [];
      reply.upProps = changes.filter(({ propID, num }) => propID !== DIAMONDS || num > 0);
      success?.(reply);
    };
    this.ask('gameLogic_resetHero', { heroPos }, take, failure);
  },

  fetchHeroTalent(heroPos: number, talentPos: number, propID: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_fetchHeroTalent', { heroPos, talentPos, propID }, takeHeroAndCounts(success), failure);
  },

  heroPutEquip(
    request: { heroPos: number; usePos: number; equipBagPos: number },
    success?: Reply,
    failure?: Reply,
  ): void {
    const take: Reply = (reply) => {
      dataMgr.addEquips(reply.upEquips);
      dataMgr.addHeroes(reply.upHeroes);
      success?.(reply);
    };
    this.ask('gameLogic_heroPutEquip', request, take, failure);
  },

  heroOffEquip(request: { heroPos: number; usePos: number }, success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.addEquips([reply.upEquipData]);
      dataMgr.addHeroes([reply.upHeroData]);
      success?.(reply);
    };
    this.ask('gameLogic_heroOffEquip', request, take, failure);
  },

  /** Charges a piece of equipment up to a level. */
  energyEquip(request: { equipBagPos: number; aimLevel: number }, success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.addEquips([reply.upEquipData]);
      takeProps(reply);
      success?.(reply);
    };
    this.ask('gameLogic_adjustEquipPowLevel', request, take, failure);
  },

  lockEquipByBagPos(
    request: { equipBagPos: number; isLocked: number | boolean },
    success?: Reply,
    failure?: Reply,
  ): void {
    const take: Reply = (reply) => {
      dataMgr.addEquips([reply.upEquipData]);
      success?.(reply);
    };
    this.ask('gameLogic_lockEquipByBagPos', request, take, failure);
  },
});

/** Takes new counts of props, which the reply keeps as they are, and the changed hero. */
function takeCountsAndHero(success?: Reply): Reply {
  return (reply) => {
    dataMgr.refreshProps(reply.upProps);
    dataMgr.addHeroes([reply.heroData]);
    success?.(reply);
  };
}

/** The same, but whoever redraws when the counts change finds the hero already changed. */
function takeHeroAndCounts(success?: Reply): Reply {
  return (reply) => {
    dataMgr.addHeroes([reply.heroData]);
    dataMgr.refreshProps(reply.upProps);
    success?.(reply);
  };
}
