import type { Deed, TaskKind, TaskRow } from '../../src/activities/activityRows';
import { table } from '../../src/core/tables';
import { contentOf, type Gift } from '../gifts';
import { byId } from '../records';

type Sketch = [id: string, name: string, intro: string, deed: Deed, target: number, experience: number, reward: Gift];

const tasks = (Kind: TaskKind, sketches: Sketch[]): TaskRow[] =>
  sketches.map(([GSID, Taskname, Intro, Deed, avalue, ExpReward, gift]) => {
    const Reward = contentOf(gift);
    return { GSID, Taskname, Intro, avalue, ExpReward, Reward, Rewards: Reward, Kind, Deed };
  });

export default table(
  'tasks',
  byId([
    // Every day
    ...tasks('daily', [
      ['day01', '早起的人', '登录游戏avalue次', 'login', 1, 10, { 体力: 20 }],
      ['day02', '连打三场', '赢得avalue次主线关卡', 'gates', 3, 35, { 钻石: 30 }],
      ['day03', '清点行囊', '领取avalue次探索收获', 'harvests', 2, 25, { 金币: 12000 }],
    ]),
    // Every other day
    ...tasks('turns', [
      ['day11', '把鹅送回家', '完成avalue次工会委托', 'commissions', 1, 25, { 工会徽章: 10 }],
      ['day12', '请人喝一杯', '在酒馆招募avalue名英雄', 'recruits', 2, 25, { 酒馆水牌: 1 }],
      ['day13', '磨刀不误', '强化符文avalue次', 'runes', 3, 15, { 粗糙符文碎片: 5 }],
      ['day14', '路见不平', '处理avalue件路上的事', 'events', 2, 30, { 单属性洗练卷轴·残: 2 }],
      ['day15', '加练一组', '让英雄升avalue级', 'levels', 10, 15, { 知识种子: 3000 }],
      ['day16', '照顾生意', '在哥布林商店买avalue件东西', 'purchases', 2, 25, { 金币: 8000 }],
      ['day17', '手气不错', '在哥布林那里抽奖avalue次', 'lots', 1, 15, { 蛛网: 1 }],
      ['day18', '重新做人', '洗练属性avalue次', 'washings', 2, 25, { 单属性洗练卷轴·旧: 1 }],
    ]),
    // With each third of the month anew
    ...tasks('season', [
      ['sea01', '风雨无阻', '登录游戏avalue天', 'login', 7, 65, { 艾丽卡的介绍信: 1 }],
      ['sea02', '百战之身', '赢得avalue场战斗', 'victories', 40, 85, { 星辉石: 3 }],
      ['sea03', '开路先锋', '赢得avalue次主线关卡', 'gates', 15, 65, { 突破石: 40 }],
      ['sea04', '酒馆常客', '在酒馆招募avalue名英雄', 'recruits', 15, 65, { 酒馆水牌: 5 }],
      ['sea05', '符文工匠', '强化符文avalue次', 'runes', 20, 55, { 精致符文碎片: 15 }],
      ['sea06', '教头', '让英雄升avalue级', 'levels', 80, 55, { 知识种子: 20000 }],
      ['sea07', '热心肠', '处理avalue件路上的事', 'events', 12, 65, { 天赋匣: 1 }],
      ['sea08', '工会支柱', '完成avalue次工会委托', 'commissions', 10, 85, { 工会徽章: 50 }],
    ]),
    // While new year is celebrated, every day
    ...tasks('spring', [
      ['nya073', '拜个早年', '登录游戏avalue次', 'login', 1, 5, { 吉符: 5 }],
      ['nya001', '赶走年兽', '赢得avalue场战斗', 'victories', 5, 5, { 吉符: 5 }],
      ['nya002', '走亲访友', '处理avalue件路上的事', 'events', 2, 5, { 吉符: 3 }],
      ['nya003', '置办年货', '在哥布林商店买avalue件东西', 'purchases', 2, 5, { 吉符: 3 }],
      ['nya004', '打扫行囊', '领取avalue次探索收获', 'harvests', 2, 5, { 吉符: 4 }],
      ['nya005', '围炉夜话', '在酒馆招募avalue名英雄', 'recruits', 1, 5, { 吉符: 3 }],
    ]),
  ]),
);
