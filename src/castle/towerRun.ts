/** The way through a layer of the tower: what happens in its rooms, and what stays of it. */
import { audioMgr } from '../core/audioMgr';
import { BATTLETYPE } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import { ROOMTYPE, TOWERROOMSTATE } from '../core/constants';
import { noticeType } from '../core/managers';
import { methodsOf } from '../core/methods';
import type { LineUpSlot } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import type { TalkRow } from '../core/store/factionRows';
import { toolMgr } from '../core/toolMgr';
import { clamp } from '../engine';
import { serverMgr } from '../net/serverMgr';
import type { page_challengeLayer } from './screens/page_challengeLayer';
import { countRelief } from './towerRules';

const { noSeek, oncePass, todayPass } = TOWERROOMSTATE;
const BARRED = '通往下一层的道路似乎被某些神秘力量阻挡!';

export const isStanding = (slots: LineUpSlot[]): boolean => slots.some(({ hp }) => hp! > 0);

export const towerRun = methodsOf<page_challengeLayer>()({
  /** The slots of the chosen team, its leader first */
  get slots(): LineUpSlot[] {
    return dataMgr.getLineUp(BATTLETYPE.TOWER_BATTLE, 1, dataMgr.getOrderNum(false))?.heroes ?? [];
  },

  clickRoom(id: string): void {
    // Wide windows show rooms beside whoever talks.
    if (!this.clickEnable || this.talkPanel.node.active) return;
    if (this.slots.length === 0) {
      this.notice('队伍无英雄,不可进入房间');
      return;
    }
    if (!isStanding(this.slots)) {
      this.notice('队伍英雄阵亡,不可进入房间');
      return;
    }
    const state = dataMgr.getRoomStateByID(this.layerNum, id);
    this.chooseRoomData = cfgMgr.getData('Room')[id]!;
    this.setNowRoomID(id);
    this.goback();
    if (state === todayPass) {
      if (this.chooseRoomData.Type[0] === ROOMTYPE.clearance) this.askToLeave(() => this.enterNextLayer());
      return;
    }
    audioMgr.playOneShot('SE011');
    if (this.chooseRoomData.SoundEffects) audioMgr.playOneShot(this.chooseRoomData.SoundEffects);
    this.chooseRoomEventIndex = 0;
    this.doEvent(state);
  },

  /** Goes on with what the room holds, one after another; then it is passed. */
  doEvent(state: TOWERROOMSTATE): void {
    const { Type, Event } = this.chooseRoomData;
    if (this.chooseRoomEventIndex >= Type.length) {
      this.passRoom();
      return;
    }
    switch (Type[this.chooseRoomEventIndex++]) {
      case ROOMTYPE.battle:
        audioMgr.playOneShot('SE018');
        this.intoBattle();
        break;
      case ROOMTYPE.talk:
        this.talkPanel.play(Event!);
        break;
      case ROOMTYPE.clearance:
        this.askToLeave(() => this.passPortal());
        break;
      case ROOMTYPE.chest:
        // What is in it comes when the room is passed.
        if (state === oncePass) this.notice('你曾经来过这里，这里的箱子已经空了');
        this.doEvent(state);
        break;
      default:
        this.doEvent(state);
    }
  },

  passRoom(): void {
    const { nowChooseRoomId: id, chooseRoomData: room, layerNum } = this;
    const held = { ...dataMgr.getTowerBuff() };
    this.ask(
      (...answer) => serverMgr.passRoom(id, dataMgr.getOrderNum(false), ...answer),
      (report) => {
        const buffs = room.Reward?.addBuff ?? {};
        this.takeBuffs(buffs, held);
        this.showBuff(buffs);
        const isSpoiled = dataMgr.getRoomStateByID(layerNum, id) === oncePass;
        if (room.Type.at(-1) === ROOMTYPE.battle && isSpoiled) this.notice('你曾经来过这里，战利品已被取走');
        dataMgr.setRoomStateByID(layerNum, id, todayPass);
        this.refreshLayer();
        toolMgr.showReward(report);
      },
      (reply) => {
        console.log(reply?.str);
        this.refreshLayer();
      },
    );
  },

  // The way up

  askToLeave(leave: () => void): void {
    audioMgr.playOneShot('SE017');
    this.showTips('是否离开本层,进入下一层', leave, () => {});
  },

  passPortal(): void {
    const { nowChooseRoomId: id, layerNum } = this;
    this.ask(
      (...answer) => serverMgr.passRoom(id, dataMgr.getOrderNum(false), ...answer),
      () => {
        dataMgr.setRoomStateByID(layerNum, id, todayPass);
        this.refreshLayer();
        this.enterNextLayer();
      },
      () => {
        this.notice(BARRED);
        this.refreshLayer();
      },
    );
  },

  enterNextLayer(): void {
    const { nowChooseRoomId: id, layerNum, layerInof } = this;
    this.ask(
      (...answer) => serverMgr.enterNextLayer(layerNum, id, ...answer),
      () => {
        const next = layerInof.NextLayer[id];
        if (next && dataMgr.getLayerRooms(next)) this.onShow({ layerNum: next, isRefresh: true });
        else this.notice(BARRED);
      },
      BARRED,
    );
  },

  // Talks

  endTalk(talk: TalkRow, result: number): void {
    if (!this.clickEnable) {
      this.notice('请稍后再试', noticeType.LOG);
      return;
    }
    this.talkPanel.node.active = false;
    const held = { ...dataMgr.getTowerBuff() };
    this.ask<{ wasHeard?: boolean }>(
      (...answer) => serverMgr.towerChooseTalkResult(talk.GSID, result, 1, ...answer),
      ({ wasHeard }) => {
        if (!wasHeard) this.takeBuffs(talk.Awards[result]?.addbuffs ?? {}, held);
        this.doEvent(noSeek);
      },
    );
  },

  /** The server has noted them too, without telling so in its reply. */
  takeBuffs(buffs: Record<string, number>, held: Record<string, number>): void {
    dataMgr.addTowerBuffs(buffs, held);
    const [buff] = Object.keys(buffs);
    if (buff) this.hanldePromptBuff(buff);
  },

  /** The chosen team feels what a buff does at once, and the server hears of it; those that last wait for the next battle. */
  hanldePromptBuff(buff: string): void {
    const relief = countRelief(buff);
    if (relief !== 0) {
      for (const slot of this.slots) if (slot.hp! > 0) slot.hp = clamp(slot.hp! + relief, 0, 100);
      serverMgr.updateTowerLineUp(
        dataMgr.getOrderNum(false),
        this.slots,
        () => this.isValid && this.refreshTroops(),
        (reply) => console.log(reply?.str),
      );
    }
    this.refreshTroops();
  },
});
