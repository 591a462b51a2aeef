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
  CombatPower: { Settings: { runeLimit: [20, 30, 40, 50, 60, 70, 80, 90, 100] } },
});
