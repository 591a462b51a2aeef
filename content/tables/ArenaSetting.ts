import { table } from '../../src/core/tables';

export default table('ArenaSetting', {
  /** After a minute, when lasting longer begins to cost life */
  arenaWhiteHot: { Settings: { startTime: 3600 } },
});
