/** Raising heroes and changing their attributes, talents, runes and equipment. */
import { BATTLETYPE } from '../../core/battleKinds';
import { DIAMONDS } from '../../core/constants';
import type { EquipRecord, HeroRecord, LineUpGroup, RuneRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { PropCounts } from '../../core/store/playerData';
import { takeProps } from './props';
import type { Flag, Id } from './records';
import { route } from './route';

interface ChangedHero {
  heroData: HeroRecord;
  upProps: PropCounts;
}

declare module './route' {
  interface Routes {
    heroCultivate: {
      makeHeroLevelUp(request: { heroPos: number; upNum: number; addExp: number }): ChangedHero;
      makeHeroBreachUp(request: { heroPos: number }): ChangedHero;
      makeHeroStarUp(request: { heroPos: number; costHeroes: number[]; costProps: PropCounts }): ChangedHero & {
        changeTeams: Record<string, LineUpGroup>;
        delHeroes: number[];
        upRunes: RuneRecord[];
      };
      makeHeroSkillUp(request: { heroPos: number; skillPos: number }): ChangedHero;
      addHeroRuneFix(request: { heroPos: number; costProps: PropCounts }): ChangedHero;
      heroRunesEquip(request: { heroPos: number; runePos: number; runeDirec: number }): {
        /** Of two the second is the one that wears the rune now */
        upHeroes: HeroRecord[];
        upRunes: RuneRecord[];
      };
      heroRunesUnwield(request: { heroPos: number; runeDirec: number }): { heroData: HeroRecord; runeData: RuneRecord };
      makeHeroLocked(request: { heroPos: number; isLocked: Flag }): { heroData: HeroRecord };
      resetHeroSingleAttri(request: { heroPos: number; useProp: Id }): ChangedHero;
      resetHeroAllAttris(request: { heroPos: number; useProp: Id }): ChangedHero;
      rebackHeroAttris(request: { heroPos: number; resetType: 'rebackCostSingle' | 'rebackCostTotal' }): ChangedHero;
      rebackHeroTalent(request: { heroPos: number }): ChangedHero;
      giveHeroNewTalent(request: { heroPos: number; usePropID: Id }): ChangedHero;
      replaceHeroTalent(request: { heroPos: number; talentIndex: number; newTalent: Id }): {
        report: { upHeroes: HeroRecord[]; upProps: PropCounts };
      };
      transferHeroAttris(request: { heroPos1: number; heroPos2: number }): { upHeroes: HeroRecord[] };
      turnBackHeroAllTalents(request: { heroPos: number }): {
        upHeroData: { upHeroes: HeroRecord[]; upProps: PropCounts };
      };
      resetHero(request: { heroPos: number }): ChangedHero;
      fetchHeroTalent(request: { heroPos: number; talentPos: number; propID: Id }): ChangedHero;
      heroPutEquip(request: { heroPos: number; usePos: number; equipBagPos: number }): {
        upEquips: EquipRecord[];
        upHeroes: HeroRecord[];
      };
      heroOffEquip(request: { heroPos: number; usePos: number }): { upEquipData: EquipRecord; upHeroData: HeroRecord };
      adjustEquipPowLevel(request: { equipBagPos: number; aimLevel: number }): {
        upEquipData: EquipRecord;
        upProps: PropCounts;
      };
      lockEquipByBagPos(request: { equipBagPos: number; isLocked: Flag }): { upEquipData: EquipRecord };
    };
  }
}

export const heroes = {
  makeHeroLevelUp: route('gameLogic_makeHeroLevelUp', ['heroPos', 'upNum', 'addExp'], takeCountsAndHero),
  makeHeroBreachUp: route('gameLogic_makeHeroBreachUp', ['heroPos'], takeCountsAndHero),

  /** Other heroes are spent, whose runes come back. */
  makeHeroStarUp: route('gameLogic_makeHeroStarUp', ['heroPos', 'costHeroes', 'costProps'], (reply) => {
    dataMgr.refreshLineUp(BATTLETYPE.GATE_BATTLE, reply.changeTeams);
    dataMgr.delHeroes(reply.delHeroes);
    const heard = takeProps(reply);
    dataMgr.addRunes(reply.upRunes);
    dataMgr.addHeroes([reply.heroData]);
    return { ...heard, upRunes: null };
  }),

  makeHeroSkillUp: route('gameLogic_makeHeroSkillUp', ['heroPos', 'skillPos'], takeCountsAndHero),

  /** Spends one kind of prop on the hero's skill with runes. */
  addHeroRuneFix: route(
    'gameLogic_addHeroRuneFix',
    (heroPos: number, prop: Id, num: number) => ({ heroPos, costProps: { [prop]: num } }),
    (reply) => takeCountsAndHero(reply).heroData,
  ),

  /** Puts a rune into one of the slots 1 to 4. */
  heroRunesEquip: route('gameLogic_heroRunesEquip', ['heroPos', 'runePos', 'runeDirec'], (reply) => {
    dataMgr.addHeroes(reply.upHeroes);
    dataMgr.addRunes(reply.upRunes);
    return reply;
  }),

  heroRunesUnwield: route('gameLogic_heroRunesUnwield', ['heroPos', 'runeDirec'], (reply) => {
    dataMgr.addHeroes([reply.heroData]);
    dataMgr.addRunes([reply.runeData]);
    return reply;
  }),

  makeHeroLocked: route('gameLogic_makeHeroLocked', ['heroPos', 'isLocked'], ({ heroData }) => {
    dataMgr.addHeroes([heroData]);
    return heroData;
  }),

  /** Washes one attribute with a scroll; likewise below all of them. */
  resetHeroSingleAttri: route('gameLogic_resetHeroSingleAttri', ['heroPos', 'useProp'], takeHeroAndCounts),
  resetHeroAllAttris: route('gameLogic_resetHeroAllAttris', ['heroPos', 'useProp'], takeHeroAndCounts),
  /** Takes a wash back. */
  rebackHeroAttris: route('gameLogic_rebackHeroAttris', ['heroPos', 'resetType'], takeHeroAndCounts),

  rebackHeroTalent: route('gameLogic_rebackHeroTalent', ['heroPos'], takeHeroAndProps),
  giveHeroNewTalent: route('gameLogic_giveHeroNewTalent', ['heroPos', 'usePropID'], takeHeroAndCounts),

  replaceHeroTalent: route('gameLogic_replaceHeroTalent', ['heroPos', 'talentIndex', 'newTalent'], ({ report }) => {
    const heard = takeProps(report);
    dataMgr.addHeroes([report.upHeroes[0]]);
    return heard;
  }),

  /** Hands attributes from the first hero to the second. */
  transferHeroAttris: route('gameLogic_transferHeroAttris', ['heroPos1', 'heroPos2'], (reply) => {
    dataMgr.addHeroes(reply.upHeroes);
    return reply;
  }),

  turnBackHeroAllTalents: route('gameLogic_turnBackHeroAllTalents', ['heroPos'], ({ upHeroData }) => {
    dataMgr.addHeroes(upHeroData.upHeroes);
    return takeProps(upHeroData);
  }),

  /** Gives back what was spent on the hero. What the reset itself cost is no part of the reward. */
  resetHero: route('gameLogic_resetHero', ['heroPos'], (reply) => {
    const { upProps = [], ...heard } = takeHeroAndProps(reply);
    return { ...heard, upProps: upProps.filter(({ propID, num }) => propID !== String(DIAMONDS) || num > 0) };
  }),

  fetchHeroTalent: route('gameLogic_fetchHeroTalent', ['heroPos', 'talentPos', 'propID'], takeHeroAndCounts),

  heroPutEquip: route('gameLogic_heroPutEquip', 'caller', (reply) => {
    dataMgr.addEquips(reply.upEquips);
    dataMgr.addHeroes(reply.upHeroes);
    return reply;
  }),

  heroOffEquip: route('gameLogic_heroOffEquip', 'caller', (reply) => {
    dataMgr.addEquips([reply.upEquipData]);
    dataMgr.addHeroes([reply.upHeroData]);
    return reply;
  }),

  /** Charges a piece of equipment up to a level. */
  energyEquip: route('gameLogic_adjustEquipPowLevel', 'caller', (reply) => {
    dataMgr.addEquips([reply.upEquipData]);
    return takeProps(reply);
  }),

  lockEquipByBagPos: route('gameLogic_lockEquipByBagPos', 'caller', (reply) => {
    dataMgr.addEquips([reply.upEquipData]);
    return reply;
  }),
};

/** Takes new counts of props, which the reply keeps as they are, and the changed hero. */
function takeCountsAndHero(reply: ChangedHero): ChangedHero {
  dataMgr.refreshProps(reply.upProps);
  dataMgr.addHeroes([reply.heroData]);
  return reply;
}

/** The same, but whoever redraws when the counts change finds the hero already changed. */
function takeHeroAndCounts(reply: ChangedHero): ChangedHero {
  dataMgr.addHeroes([reply.heroData]);
  dataMgr.refreshProps(reply.upProps);
  return reply;
}

function takeHeroAndProps(reply: ChangedHero) {
  dataMgr.addHeroes([reply.heroData]);
  return takeProps(reply);
}
