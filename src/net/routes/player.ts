/** Line-ups, and what the player is called and has done in the tutorial. */
import { BATTLETYPE } from '../../core/battleKinds';
import { managers, type Reply } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import type { LineUpSlot } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { ServerMgr } from '../serverMgr';

export const player = methodsOf<ServerMgr>()({
  setGroupTeams(id: number, index: number, heroes: LineUpSlot[], success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_setGroupTeams', { id, index, heroes }, success, failure, (reply) => {
      dataMgr.refreshLineUp(BATTLETYPE.GATE_BATTLE, reply.changeTeams);
    });
  },

  setGroupTeamsOrder(id: number, order: number[], success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_setGroupTeamsOrder', { id, order }, success, failure, (reply) => {
      dataMgr.addHeroes(reply.upHeroes);
      dataMgr.refreshLineUp(BATTLETYPE.GATE_BATTLE, reply.upLineUp);
    });
  },

  explorationTeam(heroes: LineUpSlot[]): void {
    this.ask('gameLogic_setExploreTeams', { heroes }, ({ result }) => {
      managers.OnHook.setIsIdleLinUpChange(true);
      dataMgr.refreshLineUp(BATTLETYPE.IDLE_BATTLE, result.exploreLineUp);
      dataMgr.setIdleDataTeamPower(result.teamPower);
    });
  },

  resetPlayerName(playerName: string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_resetPlayerName', { playerName }, success, failure, (reply) => {
      dataMgr.setUserInfo(reply.userInfo);
      dataMgr.refreshProps(reply.upProps);
    });
  },

  updatePlayerAvatar(avatar: string, avatarFrame: string, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_updatePlayerAvatar', { avatar, avatarFrame }, success, failure, (reply) => {
      dataMgr.setUserInfo(reply.userInfo);
    });
  },

  /** Names the first troop and gives each hero picked for it a cell. */
  initOriTroop(
    oriTroopName: string,
    pickHeroes: Record<string, { x: number; y: number }>,
    success?: Reply,
    failure?: Reply,
  ): void {
    this.ask('gameLogic_initOriTroop', { oriTroopName, pickHeroes }, success, failure, (reply) => {
      dataMgr.addHeroes(reply.addHeroes);
      dataMgr.refreshLineUp(BATTLETYPE.GATE_BATTLE, reply.changeTeams);
      dataMgr.refreshLineUp(BATTLETYPE.IDLE_BATTLE, reply.exploreLineUp);
    });
  },

  /** Notes that a step of the tutorial is done, or a notice shown. */
  recordGuiding(guidingID: string, value = 1, success?: Reply, failure?: Reply): void {
    this.ask('gameLogic_recordGuiding', { guidingID, value }, success, failure, (reply) => {
      dataMgr.setNewPlayerGuiding(reply.newPlayerGuiding);
    });
  },
});
