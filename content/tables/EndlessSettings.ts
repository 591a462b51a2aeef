import { table } from '../../src/core/tables';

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
  CombatPower: { Settings: { runeLimit: [20, 30, 40, 50, 60, 70, 80, 90, 100] } },
});
