import { table } from '../../src/core/tables';
import { days, spring, thunder } from '../season';

/** Their order decides whose tasks show: those of the spring stand alone while it lasts. */
export default table('activeSettings', {
  spring: {
    Settings: {
      activeTimeRange: spring,
      taskTimeRange: spring,
      signInTimeRange: spring,
      battleTimeRange: spring,
      // It ends as the last text begins.
      treeTime: days(1, 16),
      only: true,
    },
  },
  battlePass: { Settings: { taskTimeRange: ['-1', '-1'] } },
  towerEquip: { Settings: { activeTimeRange: thunder, battleTimeRange: thunder } },
});
