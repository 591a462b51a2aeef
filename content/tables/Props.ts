import { propType } from '../../src/core/constants';
import type { Quality, TalentQuality } from '../../src/core/models/heroRows';
import type { PropRow } from '../../src/core/models/propRows';
import { table } from '../../src/core/tables';
import { heroes } from '../heroes';
import Runes from './Runes';
import Talents from './Talents';

type Sketch = [quality: TalentQuality, name: string, intro: string, from: string, more?: Partial<PropRow>];

const gates = '战役关卡、挂机探索';
const hidden: Partial<PropRow> = { Type: propType.noShow };

const props: Record<number, Sketch> = {
  // Raising heroes
  9101: ['R', '战士心得', '提升战士的技能等级。', gates],
  9102: ['R', '射手心得', '提升射手的技能等级。', gates],
  9103: ['R', '法师心得', '提升法师的技能等级。', gates],
  9104: ['R', '护卫心得', '提升护卫的技能等级。', gates],
  9105: ['R', '刺客心得', '提升刺客的技能等级。', gates],
  9106: ['R', '骑士心得', '提升骑士的技能等级。', gates],
  9107: ['R', '辅助心得', '提升辅助的技能等级。', gates],
  9111: ['R', '普攻秘卷', '提升英雄的普攻等级。', '世界树、商店'],
  9112: ['SR', '绝技秘卷', '提升英雄的绝技等级。', '世界树、商店'],
  9113: ['SR', '被动秘卷', '提升英雄的被动等级。', '世界树、商店'],
  9119: ['R', '英雄经验', '用于提升英雄等级。', '挂机探索、解雇英雄'],
  9120: ['SR', '突破石', '英雄等级突破时使用。', '金币矿脉、解雇英雄'],
  9121: ['SR', '星辉石', '英雄升星时使用。', '爬塔、势力商店'],
  9124: ['R', '粗糙符文碎片', '用于炼制符文，也可提升符文熟练度。', '符文地牢'],
  9125: ['SR', '精致符文碎片', '用于炼制符文，也可提升符文熟练度。', '符文地牢'],
  9126: ['SSR', '完美符文碎片', '用于炼制符文，也可提升符文熟练度。', '符文地牢'],

  // Recruiting
  9213: ['R', '酒馆水牌', '刷新酒馆里可雇佣的英雄。', '每日任务、商店'],
  9214: ['SSR', '艾丽卡的介绍信', '可代替钻石招募英雄。', '成就、活动'],
  9315: ['R', '捕网', '在探索中设置捕网，捕捉路过的英雄。', '每日任务、商店'],
  9219: ['N', 'N级英雄之魂', '升星时可代替任意一名N级英雄。', '解雇英雄、商店'],
  9220: ['R', 'R级英雄之魂', '升星时可代替任意一名R级英雄。', '解雇英雄、商店'],
  9221: ['SR', 'SR级英雄之魂', '升星时可代替任意一名SR级英雄。', '解雇英雄、商店'],
  9222: ['SSR', 'SSR级英雄之魂', '升星时可代替任意一名SSR级英雄。', '解雇英雄、活动'],
  9223: ['UR', 'UR级英雄之魂', '升星时可代替任意一名UR级英雄。', '解雇英雄、活动'],

  // Washing attributes and moving talents
  9301: ['N', '单属性洗练卷轴·残', '洗练一项属性，品级D至B。', gates],
  9302: ['R', '单属性洗练卷轴·旧', '洗练一项属性，品级C至A。', gates],
  9303: ['SR', '单属性洗练卷轴·新', '洗练一项属性，品级B至S。', '爬塔、炼金'],
  9304: ['SSR', '单属性洗练卷轴·金', '洗练一项属性，品级A至SS。', '爬塔、炼金'],
  9305: ['UR', '单属性洗练卷轴·圣', '洗练一项属性，品级S至SSS。', '炼金、解雇英雄'],
  9306: ['N', '全属性洗练宝典·残', '洗练全部属性，品级D至B。', gates],
  9307: ['R', '全属性洗练宝典·旧', '洗练全部属性，品级C至A。', gates],
  9308: ['SR', '全属性洗练宝典·新', '洗练全部属性，品级B至S。', '爬塔、炼金'],
  9309: ['SSR', '全属性洗练宝典·金', '洗练全部属性，品级A至SS。', '爬塔、炼金'],
  9310: ['UR', '全属性洗练宝典·圣', '洗练全部属性，品级S至SSS。', '炼金、解雇英雄'],
  9311: ['N', '青雪荆花', '剥离英雄的N级天赋。', '雪原地牢'],
  9312: ['R', '蓝雪荆花', '剥离英雄的R级天赋。', '雪原地牢、炼金'],
  9313: ['SR', '紫雪荆花', '剥离英雄的SR级天赋。', '雪原地牢、炼金'],
  9314: ['UR', '白雪荆花', '复制任意天赋，原天赋不会消失。', '雪原地牢、活动'],
  9316: ['SSR', '金雪荆花', '剥离英雄的SSR级天赋。', '雪原地牢、炼金'],
  9317: ['UR', '赤雪荆花', '剥离英雄的UR级天赋或团长天赋。', '炼金、活动'],
  9327: ['UR', '暗雪荆花', '重置一名英雄的全部天赋。', '活动'],

  // Equipment, tickets and tokens
  9328: ['R', '荧光矿晶', '为寻常装备充能。', '钻石矿脉、势力商店'],
  9341: ['SR', '炽热矿晶', '为精良装备充能。', '钻石矿脉、势力商店'],
  9342: ['SSR', '深渊矿晶', '为传世装备充能。', '钻石矿脉、势力商店'],
  9319: ['R', '竞技场门票', '额外挑战一次竞技场。', '每日任务、商店'],
  9329: ['SR', '幸运符', '在新春树下换取奖励。', '新春活动'],
  9536: ['SR', '讨伐令', '挑战冒险者公会的首领。', '公会委托'],
  9537: ['SR', '公会徽章', '冒险者公会的货币。', '公会委托、公会首领'],
  9932: ['SR', '混沌之尘', '无尽之旅的货币，用于研习秘术。', '无尽之旅'],
  9933: ['SR', '雷鸣石', '参加雷霆试炼抽奖。', '雷霆试炼'],
  9934: ['SR', '雷纹银币', '在雷霆试炼商店使用。', '雷霆试炼'],
  9935: ['SSR', '雷霆装备箱', '打开后随机获得一件装备。', '雷霆试炼', { UseProp: 'Draw' }],

  // Currencies and cards
  9901: ['UR', '黑金', '稀有的货币，可在黑金商城使用。', '充值'],
  9902: ['SSR', '钻石', '贵重的货币，用途广泛。', '战役首通、成就、活动'],
  9903: ['SR', '金币', '通用的货币。', '挂机探索、战役关卡'],
  9904: ['R', '体力', '参加冒险所需的精力，随时间恢复。', '随时间恢复、商店'],
  9905: ['SR', '符文熟练度', '提升英雄的符文熟练度。', '符文地牢'],
  9919: ['UR', '至尊永久卡', '永久享受每日奖励。', '充值'],
  9920: ['UR', '永久卡', '永久享受每日奖励。', '充值'],
  9921: ['UR', '免广告永久卡', '领取广告奖励时无需观看广告。', '充值'],
  9922: ['UR', '双倍钻石永久卡', '观看广告获得的钻石翻倍。', '充值'],
  9930: ['SSR', '充值积分', '累计后可领取奖励。', '充值'],

  // What a player has reached
  9910: ['R', '体力上限', '体力最多恢复到这个数值。', '战役进度', hidden],
  9911: ['R', '第一队人口', '第一队可容纳的人口。', '战役进度', hidden],
  9912: ['R', '第二队人口', '第二队可容纳的人口。', '战役进度', hidden],
  9913: ['R', '第三队人口', '第三队可容纳的人口。', '战役进度', hidden],
  9914: ['R', '挂机经验', '探索时每波获得的英雄经验。', '战役进度', hidden],
  9915: ['R', '挂机金币', '探索时每波获得的金币。', '战役进度', hidden],
  9916: ['R', '镜界进度', '在镜中世界走过的路。', '镜中世界', hidden],
  9917: ['R', '战役进度', '在战役中走过的路。', '战役关卡', hidden],

  // Surprises
  811: ['UR', '随机UR英雄', '一名未知的UR级英雄。', '活动', randomHero('UR')],
  812: ['SSR', '随机SSR英雄', '一名未知的SSR级英雄。', '招募里程碑、活动', randomHero('SSR')],
  813: ['SR', '随机SR英雄', '一名未知的SR级英雄。', '招募里程碑、成就', randomHero('SR')],
  814: ['R', '随机R英雄', '一名未知的R级英雄。', '成就', randomHero('R')],
  815: ['N', '随机N英雄', '一名未知的N级英雄。', '成就', randomHero('N')],
  821: ['N', '随机一星符文', '一枚未知的一星符文。', '成就', randomRune(1)],
  822: ['R', '随机二星符文', '一枚未知的二星符文。', '成就', randomRune(2)],
  823: ['SR', '随机三星符文', '一枚未知的三星符文。', '成就', randomRune(3)],
  824: ['SSR', '随机四星符文', '一枚未知的四星符文。', '成就、活动', randomRune(4)],
  825: ['UR', '随机五星符文', '一枚未知的五星符文。', '活动', randomRune(5)],
  831: [
    'SR',
    '天赋书匣',
    '打开后随机获得一本天赋书。',
    '成就、活动',
    { Type: propType.randomTalent, UseProp: 'randTalentBall' },
  ],
  832: ['SR', '符文匣', '打开后随机获得一枚符文。', '成就、活动', { UseProp: 'randRune' }],
  833: ['SSR', '符文自选匣', '打开后获得一整套自选的四星符文。', '活动', { UseProp: 'pickruneSuit' }],
  834: ['SR', '和解书', '使一个势力对你的好感归零。', '势力商店', { UseProp: 'resetFavo' }],
  835: ['R', '金币袋', '打开后获得10000金币。', '每日任务、商店', { UseProp: 'Normal' }],
};

function randomHero(heroQuality: Quality): Partial<PropRow> {
  return { Type: propType.randomHero, GoblinShop: { heroQuality } };
}

function randomRune(runeStar: number): Partial<PropRow> {
  return { Type: propType.randomRune, GoblinShop: { runeStar } };
}

function row(GSID: number, [Quality, Name, Intro, Comesfrom, more]: Sketch): PropRow {
  return { GSID, Name, Type: propType.prop, Icon: String(GSID), Quality, Intro, Comesfrom, ...more };
}

/** The book of a talent has its id. Books of common talents can be melted into flowers. */
const talentBooks = Object.values(Talents).map(({ GSID, Name, Quality, IconName }) =>
  row(GSID, [
    Quality,
    `天赋书·${Name}`,
    `使英雄习得天赋“${Name}”。`,
    '剥离天赋、炼金',
    { Icon: IconName, ...(GSID > 1000 && { UseProp: 'talent2Flower' }) },
  ]),
);

/** The soul of a hero has the hero's id, and stands for one more of it when its star rises. */
const souls = Object.entries(heroes).map(([id, { name, quality }]) =>
  row(Number(id), [quality, `${name}之魂`, `升星时可代替一名${name}。`, '重置英雄、活动', { Icon: 'soul-vessel' }]),
);

const runes = Object.values(Runes).map(({ GSID, Name, Intro }) =>
  row(GSID, ['SR', Name, `二件套：${Intro[2]}四件套：${Intro[4]}`, '符文地牢、商店', { Type: propType.rune }]),
);

export default table(
  'Props',
  Object.fromEntries([
    ...Object.entries(props).map(([id, prop]) => [id, row(Number(id), prop)]),
    ...[...talentBooks, ...souls, ...runes].map((prop) => [prop.GSID, prop]),
  ]),
);
