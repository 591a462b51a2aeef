import { table } from '../../src/core/tables';

export default table('ArenaSetting', {
  /** After a minute, when lasting longer begins to cost life */
  arenaWhiteHot: { Settings: { startTime: 3600 } },
  arenaDuanName: {
    Settings: {
      3: '青铜羽毛',
      4: '白银羽毛',
      5: '黄金羽毛',
      6: '秘银之翼',
      7: '星辉之翼',
      8: '传奇之翼',
      9: '不朽冠冕',
    },
  },
});
