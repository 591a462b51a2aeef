import type { RewardEntry } from '../../src/core/records';
import { sum } from '../../src/core/sum';
import { table } from '../../src/core/tables';
import { FLOORS } from './EndlessGates';

/** Experience of a plain room, by floor */
const experience = Array.from({ length: FLOORS }, (_, floor) => 10 + 2 * floor);
/** Rooms' worth of experience that a run gains on each floor */
const ROOMS = 12;
/** One level a floor, and the last holds for all that are deeper */
const LEVELS = 11;

const REST = 40;

/**
 * What rooms give, by floor. The first row of a floor reads the floor before. Only props: they always find room, and a
 * settlement has no way to say that a bag is full.
 */
const awards = (props: (floor: number) => [prop: number, num: number][]) => {
  const list = (floor: number): RewardEntry[] =>
    props(Math.max(1, floor)).map(([ID, num]) => ({ type: 'prop', ID, num }));
  return { Settings: Object.fromEntries(Array.from({ length: FLOORS + 1 }, (_, floor) => [floor, list(floor)])) };
};

export default table('EndlessSettings', {
  endlessDungeon: {
    Settings: {
      star: 3,
      level: 50,
      heroSpaceLimit: 150,
      teamheroSpaceLimit: [40, 46, 52, 58, 64, 70, 76, 82, 88, 94, 100],
      TechnologyReset: [0, 50, 100, 200],
      topPass: [310, '帕尔行纪通过第三章后开启'],
      lock: [3031, '研习“轻车熟路”后可以扫荡'],
    },
  },
  Floor: { Settings: { Normal: 'cave', Elite: 'stone', BOSS: 'waste' } },
  dungeonExp: {
    Settings: {
      Normal: experience,
      Elite: experience.map((points) => 2 * points),
      BOSS: experience.map((points) => 5 * points),
      MaxLevel: LEVELS,
      UpExp: Array.from({ length: LEVELS }, (_, floor) => ROOMS * sum(experience.slice(0, floor))),
    },
  },
  // One draw decides for all three choices, so that none offers what another does.
  EventSettings: {
    Settings: {
      PlayerEvent: {
        1: [4001, 4003, 4005, 4007, 4008, 4021],
        2: [4002, 4004, 4006, 4009, 4010, 4015, 4016],
        3: [4011, 4012, 4013, 4014, 4017, 4018, 4019, 4020, 4023],
      },
      Eventprob: { 1: [3, 2, 2, 1, 2, 2], 2: [2, 2, 1, 2, 2, 1, 2], 3: [2, 2, 1, 2, 2, 2, 2, 2, 1] },
    },
  },
  BossBuffs: {
    Settings: {
      BOSSrandbuffs: [6001, 6002, 6003, 6005, 6006, 6008, 6009, 6013, 6015, 6018],
      BOSSrandbuffsValue: Array.from({ length: FLOORS }, (_, floor) => Math.min(4, Math.ceil(floor / 3))),
    },
  },
  endlessDBuff: { Settings: { refreshBuffCost: [0, 20, 40, 80, 160] } },
  EliteCommondAwards: awards((floor) => [
    [9932, 15 * floor],
    [9903, 2000 * floor],
    [9119, 1000 * floor],
  ]),
  BOSSCommondAwards: awards((floor) => [
    [9932, 60 * floor],
    [9903, 5000 * floor],
    [9125, 10 * floor],
    [9121, floor],
  ]),
  BOSSNoceAwards_1: awards((floor) => [[9902, 100 + 50 * floor]]),
  BOSSNoceAwards_2: awards((floor) => [[9932, 200 * floor]]),
  RestNoceAwards_1: awards((floor) => [[9932, 80 * floor]]),
  RestNoceAwards_2: awards((floor) => [[[9112, 9113, 9303][floor % 3], 1 + Math.floor(floor / 3)]]),
  endlesstext: {
    Settings: {
      Normal: '门后有人在吵架。一看见你们，他们就和好了。',
      Elite: '门后有人在磨刀，磨得很有耐心。',
      BOSS: '门上写着“请勿打扰”。字是用爪子写的。',
      Rest: `火堆还温着，主人不知去向。歇一夜，站着的人能恢复${REST}%的生命；翻一翻，也许能找到他没带走的东西。`,
      Event: '光里站着一位戴高帽的陌生人。他有三个包袱，而你只能选一个。',
      RestExplore: '锅底下压着一张字条：“都拿去吧，我改行了。”',
      RestRecover: `没有人守夜，也没有人来。醒来时，大家的生命恢复了${REST}%。`,
    },
  },
  camp: { Settings: { rest: REST } },
  BuffRegion: {
    Settings: {
      1: Array.from({ length: 23 }, (_, i) => 3001 + i),
      2: Array.from({ length: 13 }, (_, i) => 3024 + i),
    },
  },
  CombatPower: { Settings: { runeLimit: [20, 30, 40, 50, 60, 70, 80, 90, 100] } },
});
