/** Line-ups, and what the player is called and has done in the tutorial. */
import { BATTLETYPE } from '../../core/battleKinds';
import { managers, type Reply } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import type { LineUpSlot } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { ServerMgr } from '../serverMgr';

export const player = methodsOf<ServerMgr>()({
  setGroupTeams(id: number, index: number, heroes: LineUpSlot[], success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.refreshLineUp(BATTLETYPE.GATE_BATTLE, reply.changeTeams);
      success?.(reply);
    };
    this.ask('gameLogic_setGroupTeams', { id, index, heroes }, take, failure);
  },

  setGroupTeamsOrder(id: number, order: number[], success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.addHeroes(reply.upHeroes);
      dataMgr.refreshLineUp(BATTLETYPE.GATE_BATTLE, reply.upLineUp);
      success?.(reply);
    };
    this.ask('gameLogic_setGroupTeamsOrder', { id, order }, take, failure);
  },

  explorationTeam(heroes: LineUpSlot[]): void {
    this.ask('gameLogic_setExploreTeams', { heroes }, ({ result }) => {
      managers.OnHook.setIsIdleLinUpChange(true);
      dataMgr.refreshLineUp(BATTLETYPE.IDLE_BATTLE, result.exploreLineUp);
      dataMgr.setIdleDataTeamPower(result.teamPower);
    });
  },

  resetPlayerName(playerName: string, success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.setUserInfo(reply.userInfo);
      dataMgr.refreshProps(reply.upProps);
      success?.(reply);
    };
    this.ask('gameLogic_resetPlayerName', { playerName }, take, failure);
  },

  updatePlayerAvatar(avatar: string, avatarFrame: string, success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.setUserInfo(reply.userInfo);
      success?.(reply);
    };
    this.ask('gameLogic_updatePlayerAvatar', { avatar, avatarFrame }, take, failure);
  },

  /** Names the first troop and gives each hero picked for it a cell. */
  initOriTroop(
    oriTroopName: string,
    pickHeroes: Record<string, { x: number; y: number }>,
    success?: Reply,
    failure?: Reply,
  ): void {
    const take: Reply = (reply) => {
      dataMgr.addHeroes(reply.addHeroes);
      dataMgr.refreshLineUp(BATTLETYPE.GATE_BATTLE, reply.changeTeams);
      dataMgr.refreshLineUp(BATTLETYPE.IDLE_BATTLE, reply.exploreLineUp);
      success?.(reply);
    };
    this.ask('gameLogic_initOriTroop', { oriTroopName, pickHeroes }, take, failure);
  },

  /** Notes that a step of the tutorial is done, or a notice shown. */
  recordGuiding(guidingID: string, value = 1, success?: Reply, failure?: Reply): void {
    const take: Reply = (reply) => {
      dataMgr.setNewPlayerGuiding(reply.newPlayerGuiding);
      success?.(reply);
    };
    this.ask('gameLogic_recordGuiding', { guidingID, value }, take, failure);
  },
});
