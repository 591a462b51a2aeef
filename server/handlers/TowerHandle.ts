/** The tower: a run of three teams through linked rooms, from one reset to the next. */
import { spoils } from '../../content/tables/Room';
import type { RoomRow } from '../../src/battle/gateRows';
import { countRelief, isShown } from '../../src/castle/towerRules';
import { BATTLETYPE } from '../../src/core/battleKinds';
import { cfgMgr } from '../../src/core/cfgMgr';
import { CURRENCY_ID, ROOMTYPE, TOWERROOMSTATE } from '../../src/core/constants';
import type { LineUpTeam } from '../../src/core/records';
import { dataMgr } from '../../src/core/store/dataMgr';
import type { TowerRecord } from '../../src/core/store/playerData';
import { getLatestReset } from '../../src/core/store/runs';
import { addUp, gain, times } from '../bags';
import { closeBattle, copyFighters, openBattle, readRates } from '../battles';
import type { Player } from '../player';
import { insist } from '../refusal';
import { entryAt, places, wholeNumber } from '../requests';
import type { Family } from './family';
import { groupOf, readCell } from './GroupsHandler';

const { noSeek, oncePass, todayPass } = TOWERROOMSTATE;
const { MIRROR_PROGRESS } = CURRENCY_ID;

export const TowerHandle: Family<'TowerHandle'> = {
  /** Copies the chosen group: its heroes stay as they are now until the run is over. */
  enterTower(player, { towerLayer, groupID }, { now }) {
    const { tower } = player.playerData;
    const group = groupOf(player, groupID);
    insist(Object.hasOwn(tower.layers, towerLayer) && tower.lastEnterTime < getLatestReset());
    insist(group.teams.length === 3 && group.teams.some(({ heroes }) => heroes.length > 0));
    for (const [layer, rooms] of Object.entries(tower.layers)) {
      if (Array.isArray(rooms)) tower.layers[layer] = rooms.map((state) => (state === todayPass ? oncePass : state));
    }
    const { heroes, runes, equips } = copyFighters(player, group);
    const rested = group.teams.map((team) => ({ ...team, heroes: team.heroes.map((slot) => ({ ...slot, hp: 100 })) }));
    Object.assign(tower, {
      towerLineUps: {
        1: { order: [...group.order], teams: rested, buffs: {} },
        towerHeroBag: heroes,
        towerRuneBag: runes,
        towerEquipBag: equips,
      },
      nowLayer: Number(towerLayer),
      roomRecord: {},
      battleRoom: null,
      lastEnterTime: now,
    } satisfies Partial<TowerRecord>);
    Object.assign(player.notes, { wonRoom: undefined, heardTalks: [], relief: 0 });
    return { towerInfo: tower };
  },

  enterBattle(player, { roomID, teamID }, context) {
    const room = roomAt(player, roomID);
    insist(room.Type.includes(ROOMTYPE.battle));
    insist(teamAt(player, teamID).heroes.some(({ hp }) => hp! > 0));
    player.playerData.tower.battleRoom = `${roomID}|${teamID}`;
    const battle = { kind: BATTLETYPE.TOWER_BATTLE, gateID: roomID, groupID: 1, teamID };
    return { battleID: openBattle(player, context, battle).battleID };
  },

  reportTowerBattle(player, { battleReport, heroesInfo, enemyInfo }, context) {
    const { tower } = player.playerData;
    const { gateID, teamID } = closeBattle(player, battleReport, BATTLETYPE.TOWER_BATTLE, context);
    takeSlots(teamAt(player, teamID), heroesInfo);
    tower.battleRoom = null;
    if (battleReport.report.result > 0) {
      delete tower.roomRecord[gateID];
      player.notes.wonRoom = String(gateID);
    } else tower.roomRecord[gateID] = readEnemies(enemyInfo);
    return { roomRecord: tower.roomRecord };
  },

  /**
   * A room with enemies is passed once they are beaten, one with a talk once it has ended. It pays at its first passage,
   * and the last one of a layer makes exploration richer.
   */
  passRoom(player, { roomID, teamID }) {
    const { tower } = player.playerData;
    const layer = tower.nowLayer;
    const room = roomAt(player, roomID);
    const team = teamAt(player, teamID);
    insist(!room.Type.includes(ROOMTYPE.battle) || player.notes.wonRoom === String(roomID));
    insist(!room.Type.includes(ROOMTYPE.talk) || player.notes.heardTalks?.includes(room.Event!));
    const before = dataMgr.getRoomStateByID(layer, String(roomID));
    const isFirst = before === noSeek;
    dataMgr.setRoomStateByID(layer, String(roomID), todayPass);
    if (before !== todayPass) addBuffs(player, room.Reward?.addBuff);
    const held = isFirst ? room.Type.map((type) => spoils[type as ROOMTYPE] ?? {}) : [];
    const isWayUp = isFirst && Number(roomID) % 100 === (tower.layers[layer] as TOWERROOMSTATE[]).length - 1;
    const rewards = { ...times(addUp(...held), layer), ...(isWayUp && { [MIRROR_PROGRESS]: 1 }) };
    // The client learns by it that the room's spoils were taken on an earlier day.
    const told = (tower.layers[layer] as TOWERROOMSTATE[]).with(Number(roomID) % 100, isFirst ? todayPass : before);
    return {
      teamID,
      teamInfo: team,
      layersInfo: { [layer]: told },
      report: { upProps: gain(player, rewards) },
    };
  },

  /** Settles a talk that waits in a room of the layer; what it gives the teams shows with their next change. */
  towerChooseTalkResult(player, { talkID, chooseIndex }) {
    const { nowLayer } = player.playerData.tower;
    const award = entryAt(cfgMgr.getData('Talk'), talkID).Awards[wholeNumber(chooseIndex, 0)];
    const rooms = Object.values(cfgMgr.getData('Room')).filter(({ Event }) => Event === Number(talkID));
    insist(award && rooms.some((room) => isOn(nowLayer, room) && isShown(nowLayer, String(room.GSID))));
    // Who hears it again, since he couldn't pass the room then, has been given all.
    const heard = (player.notes.heardTalks ??= []);
    if (heard.includes(Number(talkID))) return { wasHeard: true };
    heard.push(Number(talkID));
    addBuffs(player, award.addbuffs);
    return {};
  },

  /** Teams stand elsewhere, or feel what a buff does at once. Outside battles nothing else heals. */
  updateTowerLineUp(player, { teamID, heroesInfo }) {
    const team = teamAt(player, teamID);
    const { relief = 0 } = player.notes;
    const most = new Map(team.heroes.map(({ pos, hp }) => [pos, hp ? hp + relief : 0]));
    takeSlots(team, heroesInfo);
    for (const slot of team.heroes) slot.hp = Math.min(slot.hp!, most.get(slot.pos)!);
    player.notes.relief = 0;
    return { towerLineUps: player.playerData.tower.towerLineUps };
  },

  enterNextLayer(player, { layer, roomID }) {
    const { tower } = player.playerData;
    const next = entryAt(cfgMgr.getData('Towers')[tower.nowLayer].NextLayer, roomID);
    insist(layer === tower.nowLayer && dataMgr.getRoomStateByID(layer, String(roomID)) === todayPass);
    tower.nowLayer = next;
    tower.layers[next] ??= dataMgr.initLayerData(next, noSeek);
    return { layerID: next, towerLayers: tower.layers };
  },

  /** Flees from a battle: the enemies stay as they are, and the teams are ashamed. */
  quitBattle(player, { buffID, buffLayer, roomID, teamID, heroesInfo, enemyInfo }) {
    const { tower } = player.playerData;
    insist(tower.battleRoom === `${roomID}|${teamID}`);
    takeSlots(teamAt(player, teamID), heroesInfo);
    tower.roomRecord[roomID] = readEnemies(enemyInfo);
    tower.battleRoom = null;
    delete player.notes.battle;
    if (buffID) {
      insist(cfgMgr.getData('TowerSettings').TowerEscape.Settings.escapeList.includes(buffID));
      addBuffs(player, { [buffID]: wholeNumber(buffLayer) });
    }
    const { roomRecord, towerLineUps } = tower;
    return { roomRecord, towerLineUps };
  },
};

/** A room of the present layer that the teams can reach */
function roomAt({ playerData }: Player, id: string | number) {
  const room = entryAt(cfgMgr.getData('Room'), id);
  const { nowLayer } = playerData.tower;
  insist(isOn(nowLayer, room) && isShown(nowLayer, String(id)));
  return room;
}

const isOn = (layer: number, { GSID }: RoomRow): boolean => Math.floor(Number(GSID) / 100) === layer;

function teamAt({ playerData }: Player, index: unknown): LineUpTeam {
  const team = playerData.tower.towerLineUps[1].teams.find((lineUp) => lineUp.index === index);
  insist(team);
  return team;
}

/** The same heroes, where they stand and how they are now. */
function takeSlots(team: LineUpTeam, slots: unknown): void {
  insist(Array.isArray(slots));
  const heroes = places(
    slots.map((slot) => slot?.pos),
    team.heroes.length,
  );
  insist(team.heroes.every(({ pos }) => heroes.includes(pos)));
  const rates = readRates(slots.map(({ hp }) => hp));
  team.heroes = heroes.map((pos, i) => ({ pos, ...readCell(slots[i]), hp: rates[i] }));
}

/** What is left of a room's enemies: the wave reached, and their hit-point rates. */
function readEnemies(enemies: unknown): TowerRecord['roomRecord'][string] {
  const { wave, hpList } = (enemies ?? {}) as TowerRecord['roomRecord'][string];
  return { wave: wholeNumber(wave, 0), hpList: readRates(hpList) };
}

/** What heals lies ready for the team that the client names with its next change. */
function addBuffs({ playerData: { tower }, notes }: Player, buffs: Record<string, number> = {}): void {
  const held = (tower.towerLineUps[1].buffs ??= {});
  for (const [id, layers] of Object.entries(buffs)) {
    held[id] = (held[id] ?? 0) + layers;
    notes.relief = (notes.relief ?? 0) + Math.max(0, countRelief(id));
  }
}
