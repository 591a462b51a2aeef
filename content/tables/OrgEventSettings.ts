import { table } from '../../src/core/tables';

export default table('OrgEventSettings', {
  eventDailyRefresh: { Settings: { dailyReSetTime: 5, costs: [0, 'AD', 'AD', 100, 100] } },
  buyVigours: { Settings: { costDiamonds: [20, 40, 60, 80, 100], overCost: 150, gainVigours: 60 } },
  buffShow: {
    Settings: {
      onHook: ['OB131', 'OB132', 'OB133', 'OB134', 'OB135'],
      recruit: ['OB117', 'OB127', 'OB104', 'OB120', 'OB126'],
      shop: ['OB102'],
      Strengthen: ['OB114'],
    },
  },
});
