/** The campaign's gates and the tower. The id of a battle that has started is its seed. */
import type { Reply } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import type { LineUpSlot } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { CODES } from '../codes';
import type { ServerMgr } from '../serverMgr';
import { getSpaceNotices, takeProps } from './props';

const MOST_SPACE = 100;

/** What the result screen reports of a battle. */
type BattleReport = Record<string, any>;

/** Enemies of a tower battle that was not won: the wave reached, and the hit-point rates of those that remain. */
type EnemyState = { wave: number; hpList: number[] } | null;

export const gates = methodsOf<ServerMgr>()({
  askOpenMap(mapID: number | string, success?: Reply): void {
    this.ask('gameLogic_askOpenMap', { mapID }, (reply) => {
      dataMgr.addMapsRecord(reply.upMaps);
      success?.(reply);
    });
  },

  startChallengeGate(
    groupID: number,
    mapID: number | string,
    gateID: number | string,
    success?: Reply,
    failure?: Reply,
  ): void {
    this.ask('gameLogic_startChallengeGate', { groupID, mapID, gateID }, success, failure);
  },

  /** Succeeds with nothing when the battle brings no result. */
  reportGateBattle(battleReport: BattleReport, success?: Reply, failure?: Reply): void {
    const take: Reply = ({ report }) => {
      for (const notice of getSpaceNotices(report.upProps, MOST_SPACE)) dataMgr.setTeamChangeData(notice);
      dataMgr.addHeroes(report.upHeroes);
      takeProps(report);
      dataMgr.addRunes(report.addRunes);
      dataMgr.addMapsRecord(report.upMaps);
      success?.(report);
    };
    const refused: Reply = (reply) => (reply?.code === CODES.NOT_OK ? success?.(null) : failure?.(reply));
    this.ask('gameLogic_reportGateBattle', { battleReport }, take, refused);
  },

  enterTower(towerLayer: number, groupID: number, success?: Reply, failure?: Reply): void {
    const take: Reply = ({ towerInfo }) => {
      dataMgr.refresTowerData(towerInfo);
      success?.();
    };
    this.ask('gameLogic_enterTower', { towerLayer, groupID }, take, failure);
  },

  enterBattle(roomID: number | string, teamID: number, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_enterBattle', { roomID, teamID }, success, failure);
  },

  reportTowerBattle(
    battleReport: BattleReport,
    heroesInfo: LineUpSlot[],
    enemyInfo: EnemyState,
    success?: Reply,
    failure?: Reply,
  ): void {
    const take: Reply = ({ roomRecord }) => {
      const [openRoom] = dataMgr.getBattleRoom()?.split('|') ?? [];
      if (Number(openRoom) === Number(battleReport.gateID)) dataMgr.clearBattleRoom();
      dataMgr.setRoomRecord(roomRecord);
      success?.();
    };
    this.ask('gameLogic_reportTowerBattle', { battleReport, heroesInfo, enemyInfo }, take, failure);
  },

  /** Passes a room without a battle. */
  passRoom(roomID: number | string, teamID: number, success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      const { layersInfo, report } = reply;
      dataMgr.saveTowerTeamInfo(reply.teamID, reply.teamInfo);
      dataMgr.saveNowLayerInfo(layersInfo);
      if (report) takeProps(report);
      success?.(report);
    };
    this.ask('gameLogic_passRoom', { roomID, teamID }, take, failure);
  },

  towerChooseTalkResult(
    talkID: number | string,
    chooseIndex: number,
    teamID: number,
    success?: Reply,
    failure?: Reply,
  ): void {
    this.ask('gameLogic_towerChooseTalkResult', { talkID, chooseIndex, teamID }, success, failure);
  },

  updateTowerLineUp(teamID: number, heroesInfo: LineUpSlot[], success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_updateTowerLineUp', { teamID, heroesInfo }, success, failure, (reply) => {
      dataMgr.setTowerLineUps(reply.towerLineUps);
    });
  },

  /** Goes up by a room that leads on. */
  enterNextLayer(layer: number, roomID: number | string, success?: Reply, failure?: Reply): void {
    const take: Reply = ({ layerID, towerLayers }) => {
      dataMgr.setNowLayer(layerID);
      dataMgr.setTowerLayers(towerLayers);
      success?.();
    };
    this.ask('gameLogic_enterNextLayer', { layer, roomID }, take, failure);
  },

  /** Leaves a tower battle, which may cost the team a buff. */
  quitBattle(
    buffID: number | string | null,
    buffLayer: number,
    roomID: number | string,
    teamID: number,
    heroesInfo: LineUpSlot[],
    enemyInfo: EnemyState,
    success?: Reply,
    failure?: Reply,
  ): void {
    const request = { buffID, buffLayer, roomID, teamID, heroesInfo, enemyInfo };
    this.ask('gameLogic_quitBattle', request, success, failure, (reply) => {
      dataMgr.clearBattleRoom();
      dataMgr.setRoomRecord(reply.roomRecord);
      dataMgr.setTowerLineUps(reply.towerLineUps);
    });
  },
});
