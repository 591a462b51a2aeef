/** Line-ups, and what the player is called and has done in the tutorial. */
import { BATTLETYPE } from '../../core/battleKinds';
import { managers } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import type { HeroRecord, LineUpGroup, LineUpSlot, LineUpTeam } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { PlayerData, PropCounts, UserInfo } from '../../core/store/playerData';
import type { ServerMgr } from '../serverMgr';
import { route } from './route';

declare module './route' {
  interface Routes {
    GroupsHandler: {
      setGroupTeams(request: { id: number; index: number; heroes: LineUpSlot[] }): {
        changeTeams: Record<string, LineUpGroup>;
      };
      setGroupTeamsOrder(request: { id: number; order: number[] }): {
        upHeroes: HeroRecord[];
        upLineUp: Record<string, LineUpGroup>;
      };
      setExploreTeams(request: { heroes: LineUpSlot[] }): {
        result: { exploreLineUp: LineUpTeam; teamPower: number };
      };
    };
    settingHandle: {
      resetPlayerName(request: { playerName: string }): { userInfo: UserInfo; upProps: PropCounts };
      updatePlayerAvatar(request: { avatar: string; avatarFrame: string }): { userInfo: UserInfo };
      /** Names the first troop and gives each hero picked for it a cell. */
      initOriTroop(request: { oriTroopName: string; pickHeroes: Record<string, { x: number; y: number }> }): {
        addHeroes: HeroRecord[];
        changeTeams: Record<string, LineUpGroup>;
        exploreLineUp: LineUpTeam;
      };
    };
    newPlayerGuiding: {
      recordPlayerGuiding(request: { guidingID: string; value: number }): Pick<PlayerData, 'newPlayerGuiding'>;
    };
  }
}

export const player = methodsOf<ServerMgr>()({
  setGroupTeams: route('gameLogic_setGroupTeams', ['id', 'index', 'heroes'], (reply, { id, ...sent }) => {
    dataMgr.confirmGroup(id, sent);
    dataMgr.refreshLineUp(BATTLETYPE.GATE_BATTLE, reply.changeTeams);
    return reply;
  }),

  setGroupTeamsOrder: route('gameLogic_setGroupTeamsOrder', ['id', 'order'], (reply, { id, ...sent }) => {
    dataMgr.confirmGroup(id, sent);
    dataMgr.addHeroes(reply.upHeroes);
    dataMgr.refreshLineUp(BATTLETYPE.GATE_BATTLE, reply.upLineUp);
    return reply;
  }),

  explorationTeam(heroes: LineUpSlot[]): void {
    this.ask('gameLogic_setExploreTeams', { heroes }, ({ result }) => {
      managers.OnHook.setIsIdleLinUpChange(true);
      // What the player has changed since he sent this differs from it, and stays.
      dataMgr.playerData.exploreLineUp.heroes = heroes;
      dataMgr.refreshLineUp(BATTLETYPE.IDLE_BATTLE, result.exploreLineUp);
      dataMgr.setIdleDataTeamPower(result.teamPower);
    });
  },

  resetPlayerName: route('gameLogic_resetPlayerName', ['playerName'], (reply) => {
    dataMgr.setUserInfo(reply.userInfo);
    dataMgr.refreshProps(reply.upProps);
    return reply;
  }),

  updatePlayerAvatar: route('gameLogic_updatePlayerAvatar', ['avatar', 'avatarFrame'], (reply) => {
    dataMgr.setUserInfo(reply.userInfo);
    return reply;
  }),

  initOriTroop: route('gameLogic_initOriTroop', ['oriTroopName', 'pickHeroes'], (reply) => {
    dataMgr.addHeroes(reply.addHeroes);
    dataMgr.refreshLineUp(BATTLETYPE.GATE_BATTLE, reply.changeTeams);
    dataMgr.refreshLineUp(BATTLETYPE.IDLE_BATTLE, reply.exploreLineUp);
    return reply;
  }),

  /** Notes that a step of the tutorial is done, or a notice shown. */
  recordGuiding: route(
    'gameLogic_recordGuiding',
    (guidingID: string, value?: number) => ({ guidingID, value: value ?? 1 }),
    (reply) => {
      dataMgr.setNewPlayerGuiding(reply.newPlayerGuiding);
      return reply;
    },
  ),
});
