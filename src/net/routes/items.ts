/** Runes, alchemy, selling heroes and using props from the bag. */
import { CURRENCY_ID } from '../../core/constants';
import type { Reply } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import type { PropChange } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { PropCounts } from '../../core/store/playerData';
import type { ServerMgr } from '../serverMgr';
import { takeProps } from './props';

export const items = methodsOf<ServerMgr>()({
  makeRuneLocked(runePos: number, isLocked: number | boolean, success?: Reply, failure?: Reply): void {
    const take: Reply = ({ runeData }) => {
      dataMgr.addRunes([runeData]);
      success?.(runeData);
    };
    this.ask('gameLogic_makeRuneLocked', { runePos, isLocked }, take, failure);
  },

  /** Strengthens a rune with others and gold. */
  strengthRune(runePos: number, costRunes: number[], gold: number, success?: Reply, failure?: Reply): void {
    const take: Reply = ({ upProps, runeData, deleteRunes }) => {
      dataMgr.refreshProps(upProps);
      dataMgr.addRunes([runeData]);
      dataMgr.delRunes(deleteRunes);
      success?.(runeData);
    };
    this.ask('gameLogic_strengthRune', { runePos, costRunes, costProps: { [CURRENCY_ID.GOLD]: gold } }, take, failure);
  },

  createRunes(costProps: PropCounts, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_createRunes', { costProps }, success, failure, (reply) => {
      takeProps(reply);
      dataMgr.addRunes(reply.addRunes);
      dataMgr.addRunes(reply.extraRunes);
    });
  },

  /** Merges attribute essences, three at a time; likewise below flowers. */
  mixAttriJZ(propID: number | string, num: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_mixAttriJZ', { propID, num }, success, failure, takeProps);
  },

  mixFlowers(propID: number | string, num: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_mixFlowers', { propID, num }, success, failure, takeProps);
  },

  /** Merges talent books of one quality. */
  mixTalentJZ(useProps: PropCounts, propQuality: string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_mixTalentJZ', { useProps, propQuality }, success, failure, takeProps);
  },

  URTalents2SSR(useProps: PropCounts, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_URTalents2SSR', { useProps }, success, failure, takeProps);
  },

  /** Sells heroes, whose runes come back. */
  sellHeroes(sellHeroes: number[], success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_sellHeroes', { sellHeroes }, success, failure, (reply) => {
      dataMgr.delHeroes(reply.delHeroes);
      takeProps(reply);
      dataMgr.addRunes(reply.upRunes);
    });
  },

  /** Some props want a choice: a faction, a kind of rune, a hero by its place in the bag. */
  useBagProp(
    propID: number | string,
    useNum: number,
    useParam: number | string,
    success?: Reply,
    failure?: Reply,
  ): void {
    this.ask('gameLogic_useBagProp', { propID, useNum, useParam }, success, failure, (reply) => {
      const { report } = reply;
      dataMgr.refreshRelations(report.relations);
      takeProps(report);
      dataMgr.addEquips(report.addEquips);
      dataMgr.addRunes(report.addRunes);
      dataMgr.addHeroes(report.upHeroes);
      // What was used up is no part of the reward.
      const used = report.upProps?.findIndex((change: PropChange) => String(change.propID) === String(propID)) ?? -1;
      if (used >= 0) report.upProps.splice(used, 1);
    });
  },
});
