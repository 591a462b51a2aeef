/** Runes, alchemy, selling heroes and using props from the bag. */
import { CURRENCY_ID } from '../../core/constants';
import type { Quality } from '../../core/models/heroRows';
import { runeMgr } from '../../core/models/runeMgr';
import type { EquipRecord, HeroRecord, RuneRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { FactionRecord, PropCounts } from '../../core/store/playerData';
import { takeProps } from './props';
import type { Flag, Id } from './records';
import { route } from './route';

interface PropsReply {
  upProps: PropCounts;
}

declare module './route' {
  interface Routes {
    runeCultivate: {
      makeRuneLocked(request: { runePos: number; isLocked: Flag }): { runeData: RuneRecord };
      strengthRune(request: { runePos: number; costRunes: number[]; costProps: PropCounts }): PropsReply & {
        runeData: RuneRecord;
        deleteRunes: number[];
      };
      createRunes(request: { costProps: PropCounts }): PropsReply & {
        addRunes: RuneRecord[];
        extraRunes: RuneRecord[];
      };
    };
    alchemyHandler: {
      mixAttriJZ(request: { propID: Id; num: number }): PropsReply;
      mixFlowers(request: { propID: Id; num: number }): PropsReply;
      mixTalentJZ(request: { useProps: PropCounts; propQuality: Quality }): PropsReply;
      URTalents2SSR(request: { useProps: PropCounts }): PropsReply;
    };
    captainSellHeroHandle: {
      sellHeroes(request: { sellHeroes: number[] }): PropsReply & { delHeroes: number[]; upRunes: RuneRecord[] };
    };
    playerHandler: {
      /** Some props want a choice: a faction, a kind of rune, a hero by its place in the bag. */
      useBagProp(request: { propID: Id; useNum: number; useParam: Id }): {
        report: {
          relations?: FactionRecord['relations'];
          upProps?: PropCounts;
          addEquips?: EquipRecord[];
          addRunes?: RuneRecord[];
          upHeroes?: HeroRecord[];
        };
      };
    };
  }
}

export const items = {
  makeRuneLocked: route('gameLogic_makeRuneLocked', ['runePos', 'isLocked'], ({ runeData }) => {
    dataMgr.addRunes([runeData]);
    return runeData;
  }),

  /** Strengthens a rune with others and gold. */
  strengthRune: route(
    'gameLogic_strengthRune',
    (runePos: number, costRunes: number[], gold: number) => ({
      runePos,
      costRunes,
      costProps: { [CURRENCY_ID.GOLD]: gold },
    }),
    ({ upProps, runeData, deleteRunes }) => {
      dataMgr.refreshProps(upProps);
      dataMgr.addRunes([runeData]);
      dataMgr.delRunes(deleteRunes);
      return dataMgr.runeBag.runes[runeData.b[runeMgr.getDataDes().bagPos]]!;
    },
  ),

  createRunes: route('gameLogic_createRunes', ['costProps'], (reply) => {
    const heard = takeProps(reply);
    dataMgr.addRunes(reply.addRunes);
    dataMgr.addRunes(reply.extraRunes);
    return heard;
  }),

  /** Merges attribute essences, three at a time; likewise below flowers. */
  mixAttriJZ: route('gameLogic_mixAttriJZ', ['propID', 'num'], takeProps),
  mixFlowers: route('gameLogic_mixFlowers', ['propID', 'num'], takeProps),
  /** Merges talent books of one quality. */
  mixTalentJZ: route('gameLogic_mixTalentJZ', ['useProps', 'propQuality'], takeProps),
  URTalents2SSR: route('gameLogic_URTalents2SSR', ['useProps'], takeProps),

  /** Sells heroes, whose runes come back. */
  sellHeroes: route('gameLogic_sellHeroes', ['sellHeroes'], (reply) => {
    dataMgr.delHeroes(reply.delHeroes);
    const heard = takeProps(reply);
    dataMgr.addRunes(reply.upRunes);
    return heard;
  }),

  /** What was used up is no part of the reward. */
  useBagProp: route('gameLogic_useBagProp', ['propID', 'useNum', 'useParam'], (reply, { propID }) => {
    dataMgr.refreshRelations(reply.report.relations);
    const report = takeProps(reply.report);
    dataMgr.addEquips(report.addEquips);
    dataMgr.addRunes(report.addRunes);
    dataMgr.addHeroes(report.upHeroes);
    const upProps = report.upProps?.filter((change) => String(change.propID) !== String(propID));
    return { ...reply, report: { ...report, upProps } };
  }),
};
