/** What the battle screen tells: where a battle is fought, how long its wave may still last, who strikes hardest, how fast it runs. */
import { cfgMgr } from '../core/cfgMgr';
import { Constant, MAP_GATE_STATES } from '../core/constants';
import { managers } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import type { EndlessRoomKind } from './gateRows';
import type { BattleEntry } from './host';
import type { teamObject } from './teamObject';
import { BATTLE_SPEED, BATTLEMAXTIME, BATTLETYPE } from './vocabulary';

export interface BattleScene {
  title: string;
  subtitle?: string;
  /** Picture below "floor/"; the test battle has none */
  floor?: string;
}

/** Kinds of rooms of the endless run in which there is a battle */
export const endlessRooms: Record<number, EndlessRoomKind> = { 1: 'Normal', 2: 'Elite', 3: 'BOSS' };

/** By the same entry that opens the battle. */
export function sceneOf({ battleType, mapID, gateNum, gateConfig, themeIndex }: BattleEntry): BattleScene {
  switch (battleType) {
    case BATTLETYPE.PLAYERS_BATTLE:
    case BATTLETYPE.CONTRACT_BATTLE:
      return { title: '竞技场', floor: 'DBT_13' };
    case BATTLETYPE.FORGE_BATTLE:
      return { title: cfgMgr.getData('RuneGates')[gateNum!]!.Name, floor: 'DBT_14' };
    case BATTLETYPE.STROY_BATTLE: {
      const { name, Floor } = cfgMgr.getData('storyChapter')[Number(mapID)]!;
      return { title: `第${mapID}章 ${name}`, subtitle: `第${gateNum}关`, floor: Floor };
    }
    case BATTLETYPE.ENDLESS_BATTLE: {
      const layer = dataMgr.getEndlessNowLayer();
      const floors = cfgMgr.getData('EndlessSettings').Floor.Settings;
      return {
        title: `第${Math.floor(layer / 10) + 1}层`,
        subtitle: `第${(layer % 10) + 1}关`,
        floor: floors[endlessRooms[dataMgr.getEndlessNowRoomData()?.t ?? 1] ?? 'Normal'],
      };
    }
    case BATTLETYPE.ORGANIZE_BATTLE:
      return { title: '势力战斗', floor: cfgMgr.getData('OrganizeBattles')[gateNum!]!.Floor };
    case BATTLETYPE.GATE_BATTLE: {
      const { Name, Floor } = cfgMgr.getData('Maps')[mapID!]!;
      return { title: Name, subtitle: `第${Number(gateNum) + 1}关`, floor: Floor };
    }
    case BATTLETYPE.SNOW_BATTLE:
      return { title: '雪山', subtitle: `第${Number(gateNum) + 1}关`, floor: 'DBT_06' };
    case BATTLETYPE.TOWER_BATTLE: {
      const { Name, Floor } = cfgMgr.getData('TowerTheme')[themeIndex!]!;
      // The last two digits of a room's id are its place in the layer.
      return { title: Name, subtitle: `第${String(gateNum).slice(0, -2)}层`, floor: Floor };
    }
    case BATTLETYPE.TREE_BATTLE:
      return { title: '世界树', subtitle: `第${managers.treeMgr.getChallengeIndex() + 1}层`, floor: 'DBT_15' };
    case BATTLETYPE.VEIN_BATTLE:
      return managers.veinMgr.getBattleType() === 'gold'
        ? { title: '黄金矿脉', floor: 'DBT_17' }
        : { title: '钻石矿脉', floor: 'DBT_16' };
    case BATTLETYPE.ACTIVE_BATTLE:
      return { title: '活动战斗', floor: gateConfig.Floor };
    case BATTLETYPE.LOOP_BATTLE:
      return { title: '挑战BOSS', floor: gateConfig.Floor };
    default:
      return { title: '测试' };
  }
}

/** What is left of a wave's time after so many frames, as text and as a share of all. */
export function clockOf(frames: number): { text: string; rate: number } {
  const left = BATTLEMAXTIME - Math.floor(frames / Constant.PerSecondFrame);
  const seconds = String(left % 60).padStart(2, '0');
  return { text: `0${Math.floor(left / 60)}:${seconds}`, rate: 1 - frames / (BATTLEMAXTIME * Constant.PerSecondFrame) };
}

/** The hero that has dealt most, of equals the last; nobody before the first blow. */
export function topDealer(team: teamObject): { heroID: string; damage: number } | undefined {
  let top: { heroID: string; damage: number } | undefined;
  for (const hero of team.getTeamHeroes()) {
    const { PDa, MDa, RDa } = hero.getHeroStatistics()!;
    const damage = PDa + MDa + RDa;
    if (damage > 0 && damage >= (top?.damage ?? 0)) top = { heroID: hero.getHeroId(), damage };
  }
  return top;
}

// Speed

const speeds = [BATTLE_SPEED.ONE_LEVEL, BATTLE_SPEED.TOW_LEVEL, BATTLE_SPEED.THREE_LEVEL];

/** How many speeds the player has earned, by a star in the last gate of certain maps. */
export function countSpeeds(): number {
  let count = 1;
  for (const [map, [earned]] of Object.entries(cfgMgr.getData('NewPlayerInit').battleSpeed.Settings)) {
    const last = dataMgr.getMapeRecordByID(map)[cfgMgr.getData('Maps')[map]!.GateNum - 1] ?? MAP_GATE_STATES.LOCKED;
    if (last > MAP_GATE_STATES.PASS) count = earned;
  }
  return count;
}

/** The device keeps the player's choice as a text. */
export function readSpeedIndex(stored: string | null | undefined): number {
  return countSpeeds() > 1 && /^\d+$/.test(stored ?? '') ? Number(stored) : 0;
}

export const speedAt = (index: number): BATTLE_SPEED => speeds[index % countSpeeds()]!;

/** The next speed. Who has gone through all that he has earned hears how to earn one more. */
export function nextSpeed(index: number): { index: number; notice?: string } {
  const count = countSpeeds();
  const notices = Object.values(cfgMgr.getData('NewPlayerInit').battleSpeed.Settings).map(([, text]) => text);
  const next = count > 1 ? index + 1 : 0;
  return { index: next, notice: next % count === 0 ? notices[count - 1] : undefined };
}
