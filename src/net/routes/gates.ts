/** The campaign's gates and the tower. The id of a battle that has started is its seed. */
import type { Reply } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import type { HeroRecord, LineUpSlot, LineUpTeam, Maybe, RuneRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { PlayerData, PropCounts, TowerLineUps, TowerRecord } from '../../core/store/playerData';
import { CODES } from '../codes';
import type { ServerMgr } from '../serverMgr';
import { getSpaceNotices, takeProps } from './props';
import type { BattleReport, Id, OpenedBattle } from './records';
import { route } from './route';

const MOST_SPACE = 100;

/** Enemies of a tower battle that was not won: the wave reached, and the hit-point rates of those that remain. */
type EnemyState = Maybe<TowerRecord['roomRecord'][string]>;

declare module './route' {
  interface Routes {
    mapGatesHandler: {
      openAMap(request: { mapID: Id }): { upMaps: PlayerData['mapRecords'] };
      startChallengeGate(request: { groupID: number; mapID: Id; gateID: number }): OpenedBattle;
      reportGateBattle(request: { battleReport: BattleReport }): {
        report: {
          upProps?: PropCounts;
          upHeroes?: HeroRecord[];
          addRunes?: RuneRecord[];
          upMaps?: PlayerData['mapRecords'];
        };
      };
    };
    TowerHandle: {
      enterTower(request: { towerLayer: number; groupID: number }): { towerInfo: TowerRecord };
      enterBattle(request: { roomID: Id; teamID: number }): OpenedBattle;
      reportTowerBattle(request: { battleReport: BattleReport; heroesInfo: LineUpSlot[]; enemyInfo: EnemyState }): {
        roomRecord: TowerRecord['roomRecord'];
      };
      passRoom(request: { roomID: Id; teamID: number }): {
        teamID: number;
        teamInfo: LineUpTeam;
        layersInfo: TowerRecord['layers'];
        report?: { upProps?: PropCounts };
      };
      /** A talk that was heard before gives nothing more. */
      towerChooseTalkResult(request: { talkID: Id; chooseIndex: number; teamID: number }): { wasHeard?: boolean };
      updateTowerLineUp(request: { teamID: number; heroesInfo: LineUpSlot[] }): { towerLineUps: TowerLineUps };
      enterNextLayer(request: { layer: number; roomID: Id }): { layerID: number; towerLayers: TowerRecord['layers'] };
      quitBattle(request: {
        buffID: Maybe<string>;
        buffLayer: number;
        roomID: Id;
        teamID: number;
        heroesInfo: LineUpSlot[];
        enemyInfo: EnemyState;
      }): { roomRecord: TowerRecord['roomRecord']; towerLineUps: TowerLineUps };
    };
  }
}

export const gates = methodsOf<ServerMgr>()({
  askOpenMap(mapID: Id, success?: Reply): void {
    this.ask('gameLogic_askOpenMap', { mapID }, (reply) => {
      dataMgr.addMapsRecord(reply.upMaps);
      success?.(reply);
    });
  },

  startChallengeGate: route('gameLogic_startChallengeGate', ['groupID', 'mapID', 'gateID']),

  /** Succeeds with nothing when the battle brings no result. */
  reportGateBattle(battleReport: BattleReport, success?: Reply, failure?: Reply): void {
    const refused: Reply = (reply) => (reply?.code === CODES.NOT_OK ? success?.(null) : failure?.(reply));
    this.ask(
      'gameLogic_reportGateBattle',
      { battleReport },
      ({ report }) => {
        for (const notice of getSpaceNotices(report.upProps, MOST_SPACE)) dataMgr.setTeamChangeData(notice);
        dataMgr.addHeroes(report.upHeroes);
        const heard = takeProps(report);
        dataMgr.addRunes(report.addRunes);
        dataMgr.addMapsRecord(report.upMaps);
        success?.(heard);
      },
      refused,
    );
  },

  enterTower: route('gameLogic_enterTower', ['towerLayer', 'groupID'], ({ towerInfo }) => {
    dataMgr.refresTowerData(towerInfo);
  }),

  enterBattle: route('gameLogic_enterBattle', ['roomID', 'teamID']),

  reportTowerBattle: route(
    'gameLogic_reportTowerBattle',
    ['battleReport', 'heroesInfo', 'enemyInfo'],
    ({ roomRecord }, { battleReport, heroesInfo }) => {
      const [openRoom] = dataMgr.getBattleRoom()?.split('|') ?? [];
      if (Number(openRoom) === Number(battleReport.gateID)) dataMgr.clearBattleRoom();
      dataMgr.setRoomRecord(roomRecord);
      dataMgr.saveTowerHeroes(Number(battleReport.battleTeam), heroesInfo);
    },
  ),

  /** Passes a room without a battle. */
  passRoom: route('gameLogic_passRoom', ['roomID', 'teamID'], ({ teamID, teamInfo, layersInfo, report }) => {
    dataMgr.saveTowerTeamInfo(teamID, teamInfo);
    dataMgr.saveNowLayerInfo(layersInfo);
    return report && takeProps(report);
  }),

  towerChooseTalkResult: route('gameLogic_towerChooseTalkResult', ['talkID', 'chooseIndex', 'teamID']),

  updateTowerLineUp: route('gameLogic_updateTowerLineUp', ['teamID', 'heroesInfo'], (reply) => {
    dataMgr.setTowerLineUps(reply.towerLineUps);
    return reply;
  }),

  /** Goes up by a room that leads on. */
  enterNextLayer: route('gameLogic_enterNextLayer', ['layer', 'roomID'], ({ layerID, towerLayers }) => {
    dataMgr.setNowLayer(layerID);
    dataMgr.setTowerLayers(towerLayers);
  }),

  /** Leaves a tower battle, which may cost the team a buff. */
  quitBattle: route(
    'gameLogic_quitBattle',
    ['buffID', 'buffLayer', 'roomID', 'teamID', 'heroesInfo', 'enemyInfo'],
    (reply) => {
      dataMgr.clearBattleRoom();
      dataMgr.setRoomRecord(reply.roomRecord);
      dataMgr.setTowerLineUps(reply.towerLineUps);
      return reply;
    },
  ),
});
