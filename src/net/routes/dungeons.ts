/** The side dungeons: runes, the world tree, the snow, the veins. */
import type { Reply } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import { dataMgr } from '../../core/store/dataMgr';
import type { ServerMgr } from '../serverMgr';
import { takeProps } from './props';

type BattleReport = Record<string, any>;

export const dungeons = methodsOf<ServerMgr>()({
  goHigherLayer(success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.setRuneDungeon(reply.runeDungeon);
      success?.(reply);
    };
    this.ask('gameLogic_goHigherLayer', {}, take, failure);
  },

  starChallengeRuneGate(groupID: number, roomID: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_starChallengeRuneGate', { groupID, roomID }, success, failure);
  },

  runeDungeonResult(battleReport: BattleReport, costVigour: number, success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.setRuneDungeon(reply.runeDungeon);
      dataMgr.addRunes(reply.addRunes);
      takeProps(reply);
      success?.(reply);
    };
    this.ask('gameLogic_runeDungeonResult', { battleReport, costVigour }, take, failure);
  },

  refreshRuneRoomSeed(success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.setRuneDungeon(reply.runeDungeon);
      dataMgr.refreshProps(reply.upProps);
      success?.(reply);
    };
    this.ask('gameLogic_refreshRuneRoomSeed', {}, take, failure);
  },

  /** Starts a challenge by its index. */
  treeDungeonStartBattle(gateInfo: number, groupID: number, success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.refreshProps(reply.upProps);
      success?.(reply);
    };
    this.ask('gameLogic_treeDungeonStartBattle', { gateInfo, groupID }, take, failure);
  },

  treeDungeonBattle(battleReport: BattleReport, success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.setTreeData(reply.treeDungeon);
      if (reply.upProps) takeProps(reply);
      success?.(reply);
    };
    this.ask('gameLogic_treeDungeonBattle', { battleReport }, take, failure);
  },

  treeDungeonCalStarRewards(success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.setTreeData(reply.treeDungeon);
      takeProps(reply);
      success?.(reply);
    };
    this.ask('gameLogic_treeDungeonCalStarRewards', {}, take, failure);
  },

  snowDailyUpdate(success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.setSnowDungeon(reply.snowDungeon);
      dataMgr.refreshProps(reply.upProps);
      success?.(reply);
    };
    this.ask('gameLogic_snowDailyUpdate', {}, take, failure);
  },

  snowChallenge(groupID: number, layer: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_snowChallenge', { groupID, layer }, takeSnow(success), failure);
  },

  snowBattleResult(battleReport: BattleReport, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_snowBattleResult', { battleReport }, takeSnow(success), failure);
  },

  mopUpSnowGate(layer: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_mopUpSnowGate', { layer }, takeSnow(success), failure);
  },

  veinUpdateWeekly(success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.setVeinDungeon(reply.veinDungeon);
      success?.(reply);
    };
    this.ask('gameLogic_veinUpdateWeekly', {}, take, failure);
  },

  /** Claims a layer whose battle is won; the server takes the player's id as the result. Likewise below for diamonds. */
  veinGoldChallenge(layer: number, success?: Reply, failure?: Reply): void {
    const request = { layer, battleResult: dataMgr.getPlayerID() };
    this.ask('gameLogic_veinGoldChallenge', request, takeVein(success), failure);
  },

  veinDiamondChallenge(layer: number, success?: Reply, failure?: Reply): void {
    const request = { layer, battleResult: dataMgr.getPlayerID() };
    this.ask('gameLogic_veinDiamondChallenge', request, takeVein(success), failure);
  },

  mopUpVeinGold(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_mopUpVeinGold', {}, takeVein(success), failure);
  },

  mopUpVeinDiamond(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_mopUpVeinDiamond', {}, takeVein(success), failure);
  },
});

function takeSnow(success?: Reply): Reply {
  return (reply) => {
    dataMgr.setSnowDungeon(reply.snowDungeon);
    takeProps(reply);
    success?.(reply);
  };
}

function takeVein(success?: Reply): Reply {
  return (reply) => {
    dataMgr.setVeinDungeon(reply.veinDungeon);
    takeProps(reply);
    success?.(reply);
  };
}
