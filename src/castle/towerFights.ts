/** Battles in the tower's rooms: how they begin, and how the run goes on after a victory, a defeat or a flight. */
import type { battleMgr } from '../battle/battleMgr';
import { leftInRoom } from '../battle/outcome';
import { BATTLETYPE, TEAMNAME } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import { ROOMTYPE, TOWERROOMSTATE } from '../core/constants';
import type { Reply } from '../core/managers';
import { methodsOf } from '../core/methods';
import { dataMgr } from '../core/store/dataMgr';
import { serverMgr } from '../net/serverMgr';
import { gameScene } from '../shell/gameScene';
import type { page_challengeLayer } from './screens/page_challengeLayer';
import { nextEscapeBuff } from './towerRules';
import { isStanding } from './towerRun';

const KIND = BATTLETYPE.TOWER_BATTLE;
const SHAME_LAYERS = 999;

export const towerFights = methodsOf<page_challengeLayer>()({
  intoBattle(): void {
    const refusal = this.slots.length === 0 ? '队伍无英雄' : isStanding(this.slots) ? null : '队伍已阵亡';
    if (refusal) {
      this.notice(refusal);
      this.backFromBattle(false);
      this.goback();
      return;
    }
    const begin = () =>
      this.ask(
        (...answer) => this.openBattle(...answer),
        (reply) => this.showBattle(reply),
        () => console.log('进入战斗失败'),
      );
    dataMgr.juageLineUpData(KIND, begin, () => {}, begin);
  },

  openBattle(success: Reply, failure: Reply): void {
    serverMgr.enterBattle(this.nowChooseRoomId, dataMgr.getOrderNum(false), success, failure);
  },

  showBattle({ battleID }: { battleID: number }): void {
    const { nowChooseRoomId: gateNum, themeIndex } = this;
    gameScene.intoBattle({ gateNum, battleType: KIND, themeIndex, randomSeed: battleID });
    gameScene.closeAllPagePanel();
  },

  /** A battle was open when the game ended: it begins again, with the team that fought it. */
  resumeBattle(battleRoom: string): void {
    const [room, team] = battleRoom.split('|');
    const { order } = dataMgr.getTeam(KIND, 1, false);
    this.setNowRoomID(room!);
    this.btnChooseTeam(`${order.indexOf(Number(team)) + 1}`, true);
    this.chooseRoomData = cfgMgr.getData('Room')[room!]!;
    this.chooseRoomEventIndex = this.chooseRoomData.Type.indexOf(ROOMTYPE.battle) + 1;
    this.openBattle(
      (reply) => this.showBattle(reply),
      () => {
        console.log('进入战斗失败');
        this.setClickEnable(true);
      },
    );
  },

  /** Whoever didn't win stands again where he came from. */
  backFromBattle(isWin: boolean): void {
    if (isWin) {
      this.doEvent(TOWERROOMSTATE.noSeek);
      return;
    }
    this.setNowRoomID(this.lastChooseRoomId);
    this.chooseRoomEventIndex = 0;
  },

  /** Both sides stay as they are, and the teams are ashamed. */
  escape(battle: battleMgr): void {
    dataMgr.clearBattleRoom();
    const buff = nextEscapeBuff() ?? null;
    const team = dataMgr.getOrderNum(false);
    battle.clearSummoned();
    dataMgr.saveTowerTroopBlood(battle, TEAMNAME.PLAYER, team, false);
    const { GSID } = this.chooseRoomData;
    this.ask(
      (...answer) => serverMgr.quitBattle(buff, SHAME_LAYERS, GSID, team, this.slots, leftInRoom(battle), ...answer),
      () => {
        this.refreshTroops();
        if (buff) this.showBuff({ [buff]: SHAME_LAYERS }, true);
      },
    );
  },
});
