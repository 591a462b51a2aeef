import { propType } from '../../src/core/constants';
import type { Quality, TalentQuality } from '../../src/core/models/heroRows';
import type { PropRow } from '../../src/core/models/propRows';
import { table } from '../../src/core/tables';
import { heroes } from '../heroes';
import Runes from './Runes';
import Talents from './Talents';

type Sketch = [quality: TalentQuality, name: string, intro: string, from: string, more?: Partial<PropRow>];

const growing = '主线关卡首通、探索、势力事件';
const hidden: Partial<PropRow> = { Type: propType.noShow };

/** Screens speak of some by name: 知识种子, 蛛网, 艾丽卡的介绍信, 雪荆花, 挑战券, 吉符, 黑金, 进度点数. */
const props: Record<number, Sketch> = {
  // Raising heroes
  9101: ['R', '战士心得', '提升战士的技能等级。', growing],
  9102: ['R', '射手心得', '提升射手的技能等级。', growing],
  9103: ['R', '法师心得', '提升法师的技能等级。', growing],
  9104: ['R', '护卫心得', '提升护卫的技能等级。', growing],
  9105: ['R', '刺客心得', '提升刺客的技能等级。', growing],
  9106: ['R', '骑士心得', '提升骑士的技能等级。', growing],
  9107: ['R', '辅助心得', '提升辅助的技能等级。', growing],
  9111: ['R', '普攻秘卷', '提升英雄的普攻等级。', '世界树、商店'],
  9112: ['SR', '能量秘卷', '提升英雄的能量技能等级。', '世界树、商店'],
  9113: ['SR', '被动秘卷', '提升英雄的被动等级。', '世界树、商店'],
  9119: ['R', '知识种子', '种进英雄的脑海，用于提升等级。', '探索、主线关卡、行纪、解雇英雄'],
  9120: ['SR', '突破石', '英雄等级突破时使用。', '赤砂荒原探索、解雇英雄'],
  9121: ['SR', '星辉石', '英雄升星时使用。', '镜世界、行纪、龙脊山脉探索'],
  9124: ['R', '粗糙符文碎片', '用于炼制符文，也可提升符文精通。', '朽根虫巢探索、势力事件'],
  9125: ['SR', '精致符文碎片', '用于炼制符文，也可提升符文精通。', '朽根虫巢探索、势力事件'],
  9126: ['SSR', '完美符文碎片', '用于炼制符文，也可提升符文精通。', '龙脊山脉探索'],

  // Recruiting
  9213: ['R', '酒馆水牌', '刷新酒馆里可雇佣的英雄。', '势力事件、商店'],
  9214: ['SSR', '艾丽卡的介绍信', '可代替钻石招募英雄。', '签到、邀请好友、活动'],
  9315: ['R', '蛛网', '布置在探索途中，捕捉路过的英雄。', '走私者海湾探索、势力事件、签到'],
  9219: ['N', 'N级英雄灵魂', '升星时可代替任意一名N级英雄。', '商店、活动'],
  9220: ['R', 'R级英雄灵魂', '升星时可代替任意一名R级英雄。', '商店、活动'],
  9221: ['SR', 'SR级英雄灵魂', '升星时可代替任意一名SR级英雄。', '商店、活动'],
  9222: ['SSR', 'SSR级英雄灵魂', '升星时可代替任意一名SSR级英雄。', '活动'],
  9223: ['UR', 'UR级英雄灵魂', '升星时可代替任意一名UR级英雄。', '活动'],

  // Washing attributes and moving talents
  9301: ['N', '单属性洗练卷轴·残', '洗练一项属性，品级D至B。', '主线关卡、探索、势力事件'],
  9302: ['R', '单属性洗练卷轴·旧', '洗练一项属性，品级C至A。', '主线关卡、炼金'],
  9303: ['SR', '单属性洗练卷轴·新', '洗练一项属性，品级B至S。', '主线关卡、镜世界、炼金'],
  9304: ['SSR', '单属性洗练卷轴·金', '洗练一项属性，品级A至SS。', '炼金'],
  9305: ['UR', '单属性洗练卷轴·圣', '洗练一项属性，品级S至SSS。', '炼金'],
  9306: ['N', '全属性洗练书卷·残', '洗练全部属性，品级D至B。', '势力事件、商店'],
  9307: ['R', '全属性洗练书卷·旧', '洗练全部属性，品级C至A。', '炼金、商店'],
  9308: ['SR', '全属性洗练书卷·新', '洗练全部属性，品级B至S。', '炼金'],
  9309: ['SSR', '全属性洗练书卷·金', '洗练全部属性，品级A至SS。', '炼金'],
  9310: ['UR', '全属性洗练书卷·圣', '洗练全部属性，品级S至SSS。', '炼金'],
  9311: ['N', '青雪荆花', '萃取英雄的N级天赋。', '雪山'],
  9312: ['R', '蓝雪荆花', '萃取英雄的R级天赋。', '雪山、炼金'],
  9313: ['SR', '紫雪荆花', '萃取英雄的SR级天赋。', '雪山、炼金'],
  9314: ['UR', '白雪荆花', '复制任意天赋，原天赋不会消失。', '雪山'],
  9316: ['SSR', '金雪荆花', '萃取英雄的SSR级天赋。', '雪山、炼金'],
  9317: ['UR', '赤雪荆花', '萃取英雄的UR级天赋或团长天赋。', '雪山、炼金'],
  9327: ['UR', '暗雪荆花', '重置一名英雄的全部天赋。', '活动'],

  // Equipment, tickets and tokens
  9328: ['R', '荧光矿晶', '为寻常装备充能。', '旧矿坑道探索、势力事件'],
  9341: ['SR', '炽热矿晶', '为精良装备充能。', '势力事件、商店'],
  9342: ['SSR', '深渊矿晶', '为传世装备充能。', '势力事件、商店'],
  9319: ['R', '竞技场入场券', '额外挑战一次竞技场。', '每日任务、商店'],
  9329: ['SR', '吉符', '在新春树下换取奖励。', '新春活动'],
  9536: ['SR', '悬赏挑战券', '挑战冒险家工会悬赏的首领。', '工会委托'],
  9537: ['SR', '工会徽章', '在工会商店使用。', '工会委托、悬赏公告'],
  9932: ['SR', '混沌之尘', '无尽模式的货币，用于研习奥术载录。', '无尽模式'],
  9933: ['SR', '雷鸣石', '参加雷鸣祈愿。', '雷光试炼'],
  9934: ['SR', '雷纹银币', '在雷魄宝库使用。', '雷光试炼'],
  9935: ['SSR', '雷光装备箱', '打开后随机获得一件装备。', '雷光试炼', { UseProp: 'Draw' }],

  // Currencies and cards
  9901: ['UR', '黑金', '稀有的货币，可在商城使用。', '黑金商店'],
  9902: ['SSR', '钻石', '贵重的货币，用途广泛。', '主线关卡、钻石矿脉、活动'],
  9903: ['SR', '金币', '通用的货币。', '探索、主线关卡、黄金矿脉'],
  9904: ['R', '体力', '参加冒险所需的精力，随时间恢复。', '随时间恢复、钻石购买'],
  9905: ['SR', '符文心得', '提升英雄的符文精通。', '活动'],
  9919: ['UR', '至尊永久卡', '永久享受每日奖励。', '充值'],
  9920: ['UR', '永久卡', '永久享受每日奖励。', '充值'],
  9921: ['UR', '免广告永久卡', '领取广告奖励时无需观看广告。', '充值'],
  9922: ['UR', '双倍钻石永久卡', '观看广告获得的钻石翻倍。', '充值'],
  9930: ['SSR', '进度点数', '累计后可领取奖励。', '黑金商店'],

  // What a player has reached
  9910: ['R', '体力上限', '体力最多恢复到这个数值。', '冒险进度', hidden],
  9911: ['R', '第一队人口', '第一队可容纳的人口。', '主线关卡', hidden],
  9912: ['R', '第二队人口', '第二队可容纳的人口。', '主线关卡', hidden],
  9913: ['R', '第三队人口', '第三队可容纳的人口。', '主线关卡', hidden],
  9914: ['R', '探索知识', '探索时每波获得的知识种子。', '冒险进度', hidden],
  9915: ['R', '探索金币', '探索时每波获得的金币。', '冒险进度', hidden],
  9916: ['R', '镜世界进度', '在镜世界走过的路。', '镜世界', hidden],
  9917: ['R', '主线进度', '在主线关卡走过的路。', '主线关卡', hidden],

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
    '天赋匣',
    '打开后随机获得一枚天赋结晶。',
    '成就、活动',
    { Type: propType.randomTalent, UseProp: 'randTalentBall' },
  ],
  832: ['SR', '符文匣', '打开后随机获得一枚符文。', '成就、活动', { UseProp: 'randRune' }],
  833: ['SSR', '符文自选匣', '打开后获得一整套自选的四星符文。', '活动', { UseProp: 'pickruneSuit' }],
  834: ['SR', '和解书', '使一个势力对你的好感归零。', '商店', { UseProp: 'resetFavo' }],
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

/** The crystal of a talent has its id. Those of common talents can be exchanged for flowers. */
const talents = Object.values(Talents).map(({ GSID, Name, Quality, IconName }) =>
  row(GSID, [
    Quality,
    `天赋结晶·${Name}`,
    `使英雄习得天赋“${Name}”。`,
    '萃取天赋、炼金',
    { Icon: IconName, ...(GSID > 1000 && { UseProp: 'talent2Flower' }) },
  ]),
);

/** The soul of a hero has the hero's id, and stands for one more of it when its star rises. */
const souls = Object.entries(heroes).map(([id, { name, quality }]) =>
  row(Number(id), [quality, `${name}的灵魂`, `升星时可代替一名${name}。`, '重置英雄', { Icon: 'soul-vessel' }]),
);

const runes = Object.values(Runes).map(({ GSID, Name, Intro }) =>
  row(GSID, ['SR', Name, `二件套：${Intro[2]}四件套：${Intro[4]}`, '矮人王的试炼、商店', { Type: propType.rune }]),
);

export default table(
  'Props',
  Object.fromEntries([
    ...Object.entries(props).map(([id, prop]) => [id, row(Number(id), prop)]),
    ...[...talents, ...souls, ...runes].map((prop) => [prop.GSID, prop]),
  ]),
);
