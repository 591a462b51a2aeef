/** The side dungeons: runes, the world tree, the snow, the veins. */
import type { RuneRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { PropCounts, RuneDungeonRecord, SnowRecord, TreeRecord, VeinRecord } from '../../core/store/playerData';
import { takeProps } from './props';
import type { BattleReport, Id, OpenedBattle } from './records';
import { route } from './route';

interface SnowReply {
  snowDungeon: SnowRecord;
  upProps: PropCounts;
}

interface VeinReply {
  veinDungeon: VeinRecord;
  upProps: PropCounts;
}

declare module './route' {
  interface Routes {
    runeDungeonHandle: {
      goHigherLayer(): { runeDungeon: RuneDungeonRecord };
      starChallengeRuneGate(request: { groupID: number; roomID: Id }): OpenedBattle;
      runeDungeonResult(request: { battleReport: BattleReport; costVigour?: number }): {
        runeDungeon: RuneDungeonRecord;
        addRunes: RuneRecord[];
        upProps: PropCounts;
      };
      refreshRuneRoomSeed(): { runeDungeon: RuneDungeonRecord; upProps: PropCounts };
    };
    treeDungeonHandle: {
      treeDungeonStartBattle(request: { gateInfo: number; groupID: number }): OpenedBattle & { upProps: PropCounts };
      treeDungeonBattle(request: { battleReport: BattleReport }): { treeDungeon: TreeRecord; upProps?: PropCounts };
      treeDungeonCalStarRewards(): { treeDungeon: TreeRecord; upProps: PropCounts };
    };
    snowDungeonHandler: {
      snowDailyUpdate(): SnowReply;
      snowChallenge(request: { groupID: number; layer: number }): SnowReply & OpenedBattle;
      snowBattleResult(request: { battleReport: BattleReport }): SnowReply;
      mopUpSnowGate(request: { layer: number }): SnowReply;
    };
    veinDungeonHandler: {
      veinUpdateWeekly(): { veinDungeon: VeinRecord };
      /** The result is the player's id. */
      veinGoldChallenge(request: { layer: number; battleResult: string }): VeinReply;
      veinDiamondChallenge(request: { layer: number; battleResult: string }): VeinReply;
      mopUpVeinGold(): VeinReply;
      mopUpVeinDiamond(): VeinReply;
    };
  }
}

export const dungeons = {
  goHigherLayer: route('gameLogic_goHigherLayer', [], (reply) => {
    dataMgr.setRuneDungeon(reply.runeDungeon);
    return reply;
  }),

  starChallengeRuneGate: route('gameLogic_starChallengeRuneGate', ['groupID', 'roomID']),

  runeDungeonResult: route('gameLogic_runeDungeonResult', ['battleReport', 'costVigour'], (reply) => {
    dataMgr.setRuneDungeon(reply.runeDungeon);
    dataMgr.addRunes(reply.addRunes);
    return takeProps(reply);
  }),

  refreshRuneRoomSeed: route('gameLogic_refreshRuneRoomSeed', [], (reply) => {
    dataMgr.setRuneDungeon(reply.runeDungeon);
    dataMgr.refreshProps(reply.upProps);
    return reply;
  }),

  /** Starts a challenge by its index. */
  treeDungeonStartBattle: route('gameLogic_treeDungeonStartBattle', ['gateInfo', 'groupID'], (reply) => {
    dataMgr.refreshProps(reply.upProps);
    return reply;
  }),

  treeDungeonBattle: route('gameLogic_treeDungeonBattle', ['battleReport'], takeTree),
  treeDungeonCalStarRewards: route('gameLogic_treeDungeonCalStarRewards', [], takeTree),

  snowDailyUpdate: route('gameLogic_snowDailyUpdate', [], (reply) => {
    dataMgr.setSnowDungeon(reply.snowDungeon);
    dataMgr.refreshProps(reply.upProps);
    return reply;
  }),
  snowChallenge: route('gameLogic_snowChallenge', ['groupID', 'layer'], takeSnow),
  snowBattleResult: route('gameLogic_snowBattleResult', ['battleReport'], takeSnow),
  mopUpSnowGate: route('gameLogic_mopUpSnowGate', ['layer'], takeSnow),

  veinUpdateWeekly: route('gameLogic_veinUpdateWeekly', [], (reply) => {
    dataMgr.setVeinDungeon(reply.veinDungeon);
    return reply;
  }),

  /** Claims a layer whose battle is won; likewise below for diamonds. */
  veinGoldChallenge: route('gameLogic_veinGoldChallenge', claimLayer, takeVein),
  veinDiamondChallenge: route('gameLogic_veinDiamondChallenge', claimLayer, takeVein),
  mopUpVeinGold: route('gameLogic_mopUpVeinGold', [], takeVein),
  mopUpVeinDiamond: route('gameLogic_mopUpVeinDiamond', [], takeVein),
};

function takeTree(reply: { treeDungeon: TreeRecord; upProps?: PropCounts }) {
  dataMgr.setTreeData(reply.treeDungeon);
  return takeProps(reply);
}

function takeSnow<R extends SnowReply>(reply: R) {
  dataMgr.setSnowDungeon(reply.snowDungeon);
  return takeProps(reply);
}

function claimLayer(layer: number) {
  return { layer, battleResult: dataMgr.getPlayerID() };
}

function takeVein(reply: VeinReply) {
  dataMgr.setVeinDungeon(reply.veinDungeon);
  return takeProps(reply);
}
