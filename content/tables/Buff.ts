import type { BuffRow } from '../../src/buffs/buffRow';
import { table } from '../../src/core/tables';
import { joined, mapValues } from '../records';
import { statusLooks } from '../skills/statusLooks';

/** What happens when a hero gets another, the events at which it acts, and its numbers. */
type Status = [
  name: string,
  intro: string,
  again?: BuffRow['AddType'],
  events?: BuffRow['OnEvent'],
  values?: BuffRow['Value'],
];

/** What a hero is rid of when it is purified. Times are frames. */
const harmful: Record<number, Status> = {
  2101: ['流血', '伤口不断渗血，每秒受到calPDa点物理伤害。', 'UPDATE', ['onTimeGoes'], { intervalTime: 60, time: 300 }],
  2102: [
    '蚀魂',
    '灵魂被一点点啃噬，每秒受到calRMDa点无视防御的魔法伤害。',
    'UPDATE',
    ['onTimeGoes'],
    { intervalTime: 60, time: 300 },
  ],
  2103: [
    '中毒',
    '毒素越积越深，每秒受到calMPDa点毒属性伤害。',
    'VALUE',
    ['onTimeGoes'],
    { intervalTime: 60, time: 480 },
  ],
  2104: ['致盲', '眼前一片模糊，命中率降低pHit。', 'LAYER', ['onTimeGoes'], { calValue: 100, maxLayer: 6, time: 240 }],
  2105: [
    '暗蚀',
    '黑暗侵入铠甲，每层使双防降低certainProb。',
    'LAYER',
    ['onTimeGoes'],
    { certainProb: 50, maxLayer: 6, time: 360 },
  ],
  2106: ['冻结', '封在冰中，无法行动，也不积攒能量。', 'REFRESH', ['onTimeGoes'], { intervalTime: 60, time: 90 }],
  2107: ['眩晕', '眼冒金星，无法行动。', 'REFRESH', ['onTimeGoes'], { time: 60 }],
  2108: ['破甲', '护甲裂开，物理防御降低PDEF。', 'REFRESH', ['onTimeGoes'], { time: 300 }],
  2110: ['迟缓', '手脚沉重，攻速降低SPD。', 'REFRESH', ['onTimeGoes'], { time: 180 }],
  2114: ['众矢之的', '被高高标出，敌人会优先攻击他。', 'REFRESH', ['onTimeGoes']],
  2115: ['混乱', '敌友不分，见谁打谁。', 'REFRESH', ['onTimeGoes'], { time: 120 }],
  2116: [
    '剑痕',
    '身上的剑痕会引来更重的追击，层数越多越痛。',
    'LAYER',
    ['onTimeGoes'],
    { prob: 0.05, maxLayer: 10, time: 480 },
  ],
  2118: ['虚弱', '使不上力气，武力与魔力降低PATT。', 'REFRESH', ['onTimeGoes'], { time: 300 }],
  2122: [
    '余烬',
    '每秒受到火属性伤害；倒下时，火焰蔓延到身旁的同伴。',
    'UPDATE',
    ['onTimeGoes', 'onDead'],
    { intervalTime: 60, time: 300 },
  ],
  2127: [
    '寒气',
    '寒气缠身，随时可能冻结；受到物理攻击时可能破甲。',
    'REFRESH',
    ['onTimeGoes', 'onBeHurt'],
    { intervalTime: 60, time: 300 },
  ],
  2130: ['被激怒', '眼中只有嘲讽自己的那个人。', 'REFRESH', ['onTimeGoes']],
  2136: ['泥足', '举步维艰，攻速降低SPD。', 'UPDATE', ['onTimeGoes'], { time: 240 }],
  2147: ['恐惧', '吓得四处奔逃，无法战斗。', 'REFRESH', ['onTimeGoes'], { time: 90 }],
  2149: ['碎甲', '护甲一片片剥落，物理防御降低PDEF。', 'VALUE'],
  2154: ['怨咒', '死者的怨恨压在肩上，造成的伤害降低atkRa‰。', 'REFRESH', ['onTimeGoes'], { time: 300 }],
  2155: ['重伤', '伤口难以愈合，受到的治疗降低pHPReduction‰。', 'REFRESH', ['onTimeGoes'], { time: 300 }],
  2158: [
    '瘟疫',
    '每秒受到calMPDa点毒属性伤害，受到的治疗降低pHPReduction‰，幸运降低LUCK。',
    'VALUE',
    ['onTimeGoes'],
    { intervalTime: 60, time: 480 },
  ],
  2162: ['魔爆', '体内魔力翻涌，倒下时会炸伤身旁的同伴。', 'REFRESH', ['onTimeGoes', 'onDead'], { time: 300 }],
  2163: ['气馁', '提不起斗志，造成的伤害降低atkRa‰。', 'REFRESH', ['onTimeGoes'], { time: 300 }],
  2166: ['易伤', '破绽百出，受到的伤害提高redRa‰。', 'REFRESH', ['onTimeGoes'], { time: 300 }],
  2170: ['蛰伏之雷', '施放能量技能时，可能引来天雷。', 'REFRESH', ['onDoSkill']],
  2171: ['厄运', '诸事不顺，幸运降低LUCK。', 'REFRESH'],
  2173: [
    '镜痕',
    '镜中的自己多了一道裂痕，层数越多，施术者伤他越深。',
    'LAYER',
    ['onTimeGoes'],
    { maxLayer: 10, time: 480 },
  ],
  2176: ['断念', '心神被搅乱，无法积攒能量。', 'REFRESH', ['onTimeGoes'], { intervalTime: 60, time: 180 }],
  2177: ['溃魔', '魔力屏障渐渐瓦解，魔法防御降低MDEF。', 'VALUE'],
};

const helpful: Record<number, Status> = {
  2109: ['愈合', '伤口缓缓合拢，每秒恢复生命。', 'UPDATE', ['onTimeGoes'], { intervalTime: 60, time: 300 }],
  2111: ['圣域之墙', '物理防御提高PDEF，魔法防御提高MDEF。', 'REFRESH', ['onTimeGoes']],
  2112: ['圣域', '先以光墙守护周围的队友，再为他们疗伤。', 'REFRESH', ['onTimeGoes']],
  2113: ['无敌', '任何伤害都伤不了他。', 'REFRESH', ['onTimeGoes', 'onDeadly', 'onBeHurt'], { time: 120 }],
  2117: ['蓄能屏障', '先承受攻击，再把吸收的伤害化作护盾与力量。', 'REFRESH', ['onTimeGoes', 'onAfterHurt']],
  2119: ['坚守', '站稳脚跟，双防提高PDEF。', 'UPDATE', ['onTimeGoes']],
  2120: ['祝福之印', '受人祝福的印记。', 'NONE'],
  2121: ['托付', '队友将力量托付给他：武力提高PATT，魔力提高MATT，攻速提高SPD。', 'UPDATE'],
  2123: ['分担', '受到的一部分伤害由守护者承担。', 'REFRESH', ['onTimeGoes', 'onBeHurting'], { intervalTime: 60 }],
  2126: ['架势', '持盾时物理防御提高PDEF，持剑时攻速提高SPD。'],
  2128: ['吞噬', '吞下敌人的生命力，生命上限提高HP。', 'VALUE'],
  2129: ['嘲讽', '高声挑衅，引周围的敌人来攻。', 'REFRESH', ['onTimeGoes']],
  2132: ['淬炼', '越战越强，能力随之提高。', 'VALUE'],
  2133: ['嗜杀', '每取一命，暴击便更加致命。', 'VALUE'],
  2134: ['战鼓', '鼓点催人向前，攻速提高SPD。', 'UPDATE', ['onTimeGoes'], { time: 300 }],
  2135: ['龟甲', '缩起身子，攻速降低SPD，物理防御提高PDEF。', 'UPDATE', ['onTimeGoes']],
  2137: ['士气', '士气高涨，武力与魔力提高PATT。', 'UPDATE'],
  2138: ['勇武领袖', '队长的勇武感染了他，武力提高PATT。', 'REFRESH'],
  2139: ['睿智领袖', '队长的学识启发了他，魔力提高MATT。', 'REFRESH'],
  2140: ['坚毅领袖', '队长的坚毅鼓舞了他，生命上限提高HP。', 'REFRESH'],
  2141: ['迅捷领袖', '队长一声令下，攻速提高SPD。', 'REFRESH'],
  2142: ['守护领袖', '队长为他架起一面护盾。', 'REFRESH'],
  2143: ['激昂领袖', '队长的号令使他积满干劲，获得能量。', 'REFRESH'],
  2144: ['凯歌', '队长每次得手，都使他获得能量。', 'REFRESH'],
  2145: ['铁壁', '严阵以待，双防提高PDEF。', 'UPDATE', ['onTimeGoes']],
  2146: ['入定', '一动不动，持续恢复生命，受到的伤害降低redRa‰。', 'REFRESH', ['onTimeGoes'], { intervalTime: 60 }],
  2148: ['霜环', '寒霜环绕，不断冻伤并拖慢周围的敌人。', 'REFRESH', ['onTimeGoes'], { intervalTime: 60 }],
  2150: ['星佑', '星光加身，武力与魔力提高PATT，攻速提高SPD。', 'REFRESH', ['onTimeGoes']],
  2151: ['狼嚎', '应着嚎声热血沸腾，武力提高PATT。', 'UPDATE', ['onTimeGoes'], { time: 300 }],
  2152: ['巨化', '身形暴涨：生命上限提高HP，武力提高PATT，魔力提高MATT。', 'REFRESH'],
  2153: ['激化', '力量奔涌：生命上限提高HP，武力提高PATT，魔力提高MATT。', 'REFRESH'],
  2156: ['隐匿', '隐去身形，敌人无法选中他。', 'REFRESH', ['onTimeGoes'], { intervalTime: 60, time: 180 }],
  2164: ['坚壳', '重击落下时化解一部分伤害，每次消耗一层。', 'LAYER', ['onBeHurting'], { maxLayer: 10 }],
  2165: ['巨躯之荫', '躲在巨大的身影后面，受到的伤害降低redRa‰。', 'REFRESH'],
  2167: ['瑞兽之赐', '分得一份生命力，生命上限提高HP。', 'REFRESH'],
  2168: ['祥瑞', '幸运提高LUCK，暴击率提高pCTR‰，攻速提高SPD。', 'REFRESH'],
  2169: ['岩肤', '重击落下时化解一部分伤害，每次消耗一层。', 'LAYER', ['onBeHurting'], { maxLayer: 10 }],
  2174: ['荆棘', '浑身是刺，攻击他的人会受到土属性伤害。', 'REFRESH', ['onTimeGoes', 'onBeHurt'], { intervalTime: 60 }],
  2175: [
    '狂热',
    '攻速提高SPD，武力提高PATT，获得stealHP‰的生命偷取，直到打完几次普通攻击。',
    'REFRESH',
    ['onTimeGoes', 'onAfterCal'],
    { time: 480 },
  ],
};

/** Gifts of a hero; nobody gives them in battle. */
const gifts: Record<number, [name: string, intro: string, events: BuffRow['OnEvent'], values: BuffRow['Skill']]> = {
  3010: ['先声护体', '开战前获得一面护盾。', ['beforeBattle'], { pConvert: 200 }],
  3011: ['反震', '受到攻击时，把一部分伤害还给对方。', ['onBeHurting'], { certainProb: 200 }],
  3012: ['双锋·左', '与右锋合璧，攻击无视防御。', ['startBattle'], { DEFBR: 2 }],
  3013: ['双锋·右', '与左锋合璧，攻击无视防御。', ['startBattle'], { DEFBR: 2 }],
  3014: ['致命一击', '攻击时有机会造成数倍伤害。', ['onBeforeCal'], { certainProb: 100, calValue: 2 }],
  3015: ['完美格挡', '有机会让攻击完全落空。', ['onBeHurt'], { certainProb: 100 }],
  3016: ['心灵净化', '有机会不受控制。', ['beforeControl'], { certainProb: 300 }],
  3018: ['连击', '打出几次普通攻击后，立刻再来一次。', ['onDoSkill'], { calValue: 3 }],
  3019: ['余力', '施放能量技能时，有机会不消耗能量。', ['onDoSkill'], { certainProb: 200 }],
  3020: ['自愈', '每5秒恢复一些生命。', ['onTimeGoes'], { certainProb: 20 }],
};

/** Neither good nor bad: nothing takes them off. */
const lasting: Record<number, Status> = {
  2000: ['此消彼长', '能力有所改变。', 'VALUE'],
  2157: ['血祭', '以生命为代价施放能量技能。'],
  2161: [
    '白热',
    '久战不下，每秒失去certainProb的生命，并逐渐加剧。',
    'NONE',
    ['onTimeGoes'],
    { levelLimit: 10, intervalTime: 60, startTime: 3600, addTime: 600, certainProb: 10 },
  ],
  2172: ['朝生暮死', '生命不断流逝，而且越来越快。', 'NONE', ['onTimeGoes'], { intervalTime: 60 }],
};

const rows = (Type: BuffRow['Type'], statuses: Record<number, Status>): Record<string, BuffRow> =>
  mapValues(statuses, ([Name, Intro, AddType, OnEvent, Value], id) => {
    const EffectData = statusLooks[Number(id)];
    return { GSID: Number(id), Type, Handle: `Buff${id}`, Name, Intro, AddType, OnEvent, Value, EffectData };
  });

export default table(
  'Buff',
  joined<BuffRow>(
    rows('BAD', harmful),
    rows('GOOD', helpful),
    mapValues(gifts, ([Name, Intro, OnEvent, Skill], id) => {
      return { GSID: Number(id), Type: 'GOOD' as const, Handle: `Buff${id}`, Name, Intro, OnEvent, Skill };
    }),
    rows('STATIC', lasting),
  ),
);
