import { table } from '../../src/core/tables';

/** Rules that screens show as they stand. */
export default table('rule', {
  page_recruit: {
    Rule: [
      '1.每次招募可获得一位英雄，品级越高的英雄越稀有。',
      '2.概率提升期间，获得对应品级英雄时有UPChance的概率为提升英雄。',
      '3.连续招募达到指定次数后，必定获得对应品级的英雄。',
      '4.英雄仓库已满时无法招募。',
    ].join('\n'),
  },
  storyDungeon: {
    Rule: [
      '1.行纪由多个章节组成，每完成一章可领取章节奖励。',
      '2.行纪中英雄的血量不会自动恢复。',
      '3.结束行纪时按进度结算奖励。',
    ].join('\n'),
  },
  ArenaSetting: {
    Rule: [
      '1.每场挑战双方各派出三支队伍，依次对战。',
      '2.挑战胜利获得积分，失败扣除积分。',
      '3.每周按积分排名发放奖励，赛季结束时结算赛季奖励。',
    ].join('\n'),
  },
});
