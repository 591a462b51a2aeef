/** The tower. The player fights with a working copy of its record; most writers keep the server's copy in step. */
import { BATTLETYPE } from '../battleKinds';
import { cfgMgr } from '../cfgMgr';
import { TOWERROOMSTATE } from '../constants';
import { methodsOf } from '../methods';
import type { LineUpSlot, LineUpTeam, Maybe } from '../records';
import { toolMgr } from '../toolMgr';
import type { DataMgr } from './dataMgr';
import type { TowerLayer, TowerLineUps, TowerRecord } from './playerData';
import { getLatestReset } from './runs';

/** A room's index stands in the last two digits of its id. */
const indexOfRoom = (room: string): number => Number(room.slice(-2));

export const tower = methodsOf<DataMgr>()({
  /** Asks whether the tower was entered since it last began anew. */
  intoTower(notEntered?: () => void, entered?: () => void): void {
    if (this.getTowerEntimeTime() > getLatestReset()) {
      console.log('tower is open');
      entered?.();
    } else notEntered?.();
  },

  getTowerEntimeTime(): number {
    return this.playerData.tower.lastEnterTime;
  },

  refresTowerData(record?: TowerRecord): void {
    if (!record) return;
    this.playerData.tower = toolMgr.clone(record);
    this.towerData = toolMgr.clone(record);
  },

  getNowLayer(): number {
    return this.towerData.nowLayer;
  },

  setNowLayer(layer?: number): void {
    if (layer) for (const copy of this.getTowerCopies()) copy.nowLayer = layer;
  },

  setTowerLayers(layers?: TowerRecord['layers']): void {
    if (layers) for (const copy of this.getTowerCopies()) copy.layers = layers;
  },

  getLayerRooms(layer: number | string): TowerLayer | undefined {
    return this.towerData.layers[layer];
  },

  saveNowLayerInfo(layers?: TowerRecord['layers']): void {
    if (layers) for (const copy of this.getTowerCopies()) Object.assign(copy.layers, toolMgr.clone(layers));
  },

  getRoomRecord(room: number | string): TowerRecord['roomRecord'][string] | undefined {
    return this.towerData.roomRecord[room];
  },

  setRoomRecord(records?: TowerRecord['roomRecord']): void {
    this.towerData.roomRecord = toolMgr.clone(records ?? {});
  },

  setTowerLineUps(lineUps?: TowerLineUps): void {
    if (lineUps) for (const copy of this.getTowerCopies()) copy.towerLineUps = toolMgr.clone(lineUps);
  },

  /** Replaces one of the three teams, counted from 1. */
  saveTowerTeamInfo(number: number, team?: LineUpTeam): void {
    if (team) for (const copy of this.getTowerCopies()) copy.towerLineUps[1].teams[number - 1] = toolMgr.clone(team);
  },

  /** How a team's heroes left a battle: a line that was lost meanwhile has brought them back as they were before. */
  saveTowerHeroes(number: number, heroes: LineUpSlot[]): void {
    for (const { towerLineUps } of this.getTowerCopies()) {
      const team = towerLineUps[1].teams[number - 1];
      if (team) team.heroes = toolMgr.clone(heroes);
    }
  },

  getTowerBuff(): Record<string, number> | undefined {
    const kind = BATTLETYPE.TOWER_BATTLE;
    return this.getTeam(kind, this.getEditTeamsNum(kind)).buffs;
  },

  /** Adds them to those held before the server was asked: a line that was mended since may have brought them already. */
  addTowerBuffs(buffs: Record<string, number>, before: Record<string, number>): void {
    for (const { towerLineUps } of this.getTowerCopies()) {
      const held = (towerLineUps[1].buffs ??= {});
      for (const [buff, layers] of Object.entries(buffs)) held[buff] = (before[buff] ?? 0) + layers;
    }
  },

  setTowerHeroBag(bag?: TowerLineUps['towerHeroBag']): void {
    if (bag) this.towerData.towerLineUps.towerHeroBag = bag;
  },

  setTowerRuneBag(bag?: TowerLineUps['towerRuneBag']): void {
    if (bag) this.towerData.towerLineUps.towerRuneBag = bag;
  },

  setTowerEquipBag(bag?: TowerLineUps['towerEquipBag']): void {
    if (bag) this.towerData.towerLineUps.towerEquipBag = bag;
  },

  getBattleRoom(): Maybe<string> {
    return this.towerData.battleRoom;
  },

  clearBattleRoom(): void {
    for (const copy of this.getTowerCopies()) copy.battleRoom = null;
  },

  getRoomStateByID(layer: number | string, room: string): TOWERROOMSTATE {
    const rooms = this.getLayerRooms(layer);
    if (rooms === undefined || rooms === null) return TOWERROOMSTATE.noSeek;
    return typeof rooms === 'number' ? TOWERROOMSTATE.oncePass : rooms[indexOfRoom(room)];
  },

  setRoomStateByID(layer: number | string, room: string, state: TOWERROOMSTATE): void {
    const rooms = this.getLayerRooms(layer);
    if (rooms === undefined || rooms === null) console.error('无层数据 : ', layer);
    else if (typeof rooms === 'number') console.error('层数据错误 : ', rooms);
    else rooms[indexOfRoom(room)] = state;
  },

  /** The states of a layer's rooms, all alike. */
  initLayerData(layer: number | string, state: TOWERROOMSTATE): TOWERROOMSTATE[] {
    const rooms = JSON.parse(cfgMgr.getData('Towers')[layer].Rooms);
    return Object.keys(rooms).map(() => state);
  },

  getTowerCopies(): TowerRecord[] {
    return [this.towerData, this.playerData.tower];
  },
});
