import { table } from '../../src/core/tables';
import { sum } from '../../src/core/weightedPick';

const FLOORS = 10;
/** Experience of a plain room, by floor */
const experience = Array.from({ length: FLOORS }, (_, floor) => 10 + 2 * floor);
/** Rooms' worth of experience that a run gains on each floor */
const ROOMS = 12;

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
      // One level a floor
      MaxLevel: FLOORS + 1,
      UpExp: Array.from({ length: FLOORS + 1 }, (_, floor) => ROOMS * sum(experience.slice(0, floor))),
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
      BOSSrandbuffsValue: [0, 1, 1, 1, 1, 2, 2, 2, 2, 3],
    },
  },
  CombatPower: { Settings: { runeLimit: [20, 30, 40, 50, 60, 70, 80, 90, 100] } },
});
