/** The side dungeons: runes, the world tree, the snow, the veins. */
import type { Reply } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import { dataMgr } from '../../core/store/dataMgr';
import type { ServerMgr } from '../serverMgr';
import { takeProps } from './props';

type BattleReport = Record<string, any>;

export const dungeons = methodsOf<ServerMgr>()({
  goHigherLayer(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_goHigherLayer', {}, success, failure, (reply) => {
      dataMgr.setRuneDungeon(reply.runeDungeon);
    });
  },

  starChallengeRuneGate(groupID: number, roomID: number | string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_starChallengeRuneGate', { groupID, roomID }, success, failure);
  },

  runeDungeonResult(battleReport: BattleReport, costVigour: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_runeDungeonResult', { battleReport, costVigour }, success, failure, (reply) => {
      dataMgr.setRuneDungeon(reply.runeDungeon);
      dataMgr.addRunes(reply.addRunes);
      takeProps(reply);
    });
  },

  refreshRuneRoomSeed(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_refreshRuneRoomSeed', {}, success, failure, (reply) => {
      dataMgr.setRuneDungeon(reply.runeDungeon);
      dataMgr.refreshProps(reply.upProps);
    });
  },

  /** Starts a challenge by its index. */
  treeDungeonStartBattle(gateInfo: number, groupID: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_treeDungeonStartBattle', { gateInfo, groupID }, success, failure, (reply) => {
      dataMgr.refreshProps(reply.upProps);
    });
  },

  treeDungeonBattle(battleReport: BattleReport, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_treeDungeonBattle', { battleReport }, success, failure, (reply) => {
      dataMgr.setTreeData(reply.treeDungeon);
      if (reply.upProps) takeProps(reply);
    });
  },

  treeDungeonCalStarRewards(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_treeDungeonCalStarRewards', {}, success, failure, (reply) => {
      dataMgr.setTreeData(reply.treeDungeon);
      takeProps(reply);
    });
  },

  snowDailyUpdate(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_snowDailyUpdate', {}, success, failure, (reply) => {
      dataMgr.setSnowDungeon(reply.snowDungeon);
      dataMgr.refreshProps(reply.upProps);
    });
  },

  snowChallenge(groupID: number, layer: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_snowChallenge', { groupID, layer }, success, failure, takeSnow);
  },

  snowBattleResult(battleReport: BattleReport, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_snowBattleResult', { battleReport }, success, failure, takeSnow);
  },

  mopUpSnowGate(layer: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_mopUpSnowGate', { layer }, success, failure, takeSnow);
  },

  veinUpdateWeekly(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_veinUpdateWeekly', {}, success, failure, (reply) => {
      dataMgr.setVeinDungeon(reply.veinDungeon);
    });
  },

  /** Claims a layer whose battle is won; the server takes the player's id as the result. Likewise below for diamonds. */
  veinGoldChallenge(layer: number, success?: Reply, failure?: Reply): void {
    const request = { layer, battleResult: dataMgr.getPlayerID() };
    this.ask('gameLogic_veinGoldChallenge', request, success, failure, takeVein);
  },

  veinDiamondChallenge(layer: number, success?: Reply, failure?: Reply): void {
    const request = { layer, battleResult: dataMgr.getPlayerID() };
    this.ask('gameLogic_veinDiamondChallenge', request, success, failure, takeVein);
  },

  mopUpVeinGold(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_mopUpVeinGold', {}, success, failure, takeVein);
  },

  mopUpVeinDiamond(success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_mopUpVeinDiamond', {}, success, failure, takeVein);
  },
});

function takeSnow(reply: any): void {
  dataMgr.setSnowDungeon(reply.snowDungeon);
  takeProps(reply);
}

function takeVein(reply: any): void {
  dataMgr.setVeinDungeon(reply.veinDungeon);
  takeProps(reply);
}
