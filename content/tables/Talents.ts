/*
 * Expands families of talents into single talents, one for each quality, and adds the talents of
 * team leaders. A family holds a list of values for each key; `grades` walks the qualities, and
 * `row` picks from every list the value at the same index. The id of a talent is its family's id
 * plus a last digit for the quality, so family ids have to end in 0. Leaders skip `grades`, keep
 * their own ids and have lists of a single value.
 */
import { type Quality, qualities, type TalentRow } from '../../src/core/models/heroRows';
import { table } from '../../src/core/tables';
import { type Effect, raise, workings } from '../effects';
import { byId } from '../records';

/** One talent for each quality from N to UR, with values in that order. */
type Family = Effect<number[]>;

/**
 * Each list needs five values, in the order of `qualities`; a shorter one would leave the best
 * talents with undefined. Units differ between keys and have to be taken from a neighbour with the
 * same key: `pHP` starts at 0.05, a share of one, while `certainProb` counts per mille. Not each
 * value is named in its text, as `certainProb1` of 1390 and `calTime` of 1440 show, so a key
 * missing from the text is no sign that it can go.
 */
const families: Record<number, Family> = {
  1000: raise('强健', 'hearts', '生命', 'pHP', [0.05, 0.08, 0.12, 0.18, 0.25]),
  1010: raise('蛮力', 'biceps', '武力', 'pPATT', [0.04, 0.07, 0.1, 0.15, 0.2]),
  1020: raise('灵慧', 'crystal-ball', '魔力', 'pMATT', [0.04, 0.07, 0.1, 0.15, 0.2]),
  1030: raise('铁骨', 'breastplate', '物理防御', 'pPDEF', [0.06, 0.1, 0.15, 0.22, 0.3]),
  1040: raise('破魔', 'magic-shield', '魔法防御', 'pMDEF', [0.06, 0.1, 0.15, 0.22, 0.3]),
  1050: raise('敏捷', 'wingfoot', '攻速', 'pSPD', [0.03, 0.05, 0.08, 0.12, 0.16]),
  1060: raise('好运', 'clover', '幸运', 'pLUCK', [0.05, 0.08, 0.12, 0.18, 0.25]),
  1070: raise('锐眼', 'sharp-smile', '暴击率', 'pCTR', [0.03, 0.05, 0.08, 0.12, 0.16]),
  1080: raise('重击', 'hammer-drop', '暴伤', 'pCTD', [0.1, 0.16, 0.24, 0.35, 0.5]),
  1090: raise('冥思', 'meditation', '能量回复', 'pER', [0.04, 0.06, 0.09, 0.13, 0.18]),
  1100: { name: '饮血', icon: 'drop', text: '造成伤害的StealHP转为生命。', Attri: { StealHP: [30, 50, 80, 120, 160] } },
  1110: raise('灵动', 'dodging', '闪避率', 'pDodge', [20, 35, 55, 80, 110]),
  1120: raise('复苏', 'sprout', '受到的治疗', 'pHPRecover', [50, 80, 120, 180, 250]),
  1130: {
    name: '破甲',
    icon: 'cracked-shield',
    text: '无视目标PDEFB点护甲。',
    Attri: { PDEFB: [30, 50, 80, 120, 180] },
  },
  1140: { name: '穿魔', icon: 'magic-swirl', text: '无视目标MDEFB点魔抗。', Attri: { MDEFB: [30, 50, 80, 120, 180] } },
  1150: {
    name: '护体',
    icon: 'shield-reflect',
    text: '开战时获得相当于生命pConvert的护盾。',
    Skill: { pConvert: [60, 100, 150, 220, 300] },
  },
  1160: {
    name: '火球',
    icon: 'fireball',
    text: '攻击时有certainProb的概率唤来火球，造成魔力calMFDa的火焰伤害。',
    Skill: { calMFDa: [0.4, 0.6, 0.8, 1.1, 1.5], certainProb: [80, 100, 120, 150, 180] },
    OnEvent: ['onBeforeCal'],
  },
  1170: {
    name: '落雷',
    icon: 'lightning-arc',
    text: '攻击时有certainProb的概率引来落雷，造成魔力calMTDa的雷电伤害。',
    Skill: { calMTDa: [0.4, 0.6, 0.8, 1.1, 1.5], certainProb: [80, 100, 120, 150, 180] },
    OnEvent: ['onBeforeCal'],
  },
  1180: {
    name: '冰锥',
    icon: 'ice-spear',
    text: '攻击时有certainProb的概率凝出冰锥，造成魔力calMIDa的冰霜伤害。',
    Skill: { calMIDa: [0.4, 0.6, 0.8, 1.1, 1.5], certainProb: [80, 100, 120, 150, 180] },
    OnEvent: ['onBeforeCal'],
  },
  1190: {
    name: '重锤',
    icon: 'flat-hammer',
    text: '造成伤害时有certainProb的概率使目标眩晕Time秒，冷却Time1秒。',
    Skill: { Time: [0.6, 0.8, 1, 1.3, 1.6], Time1: [10, 9, 8, 7, 6], certainProb: [100, 120, 150, 180, 220] },
    OnEvent: ['onAfterCal', 'onTimeGoes'],
  },
  1200: {
    name: '急救',
    icon: 'first-aid-kit',
    text: '生命不足certainProb时恢复certainProb1的生命，冷却calTime秒。',
    Skill: {
      calTime: [30, 28, 26, 23, 20],
      certainProb: [300, 300, 350, 350, 400],
      certainProb1: [80, 110, 150, 200, 260],
    },
    OnEvent: ['onAfterHurt', 'onTimeGoes'],
  },
  1210: {
    name: '天资',
    icon: 'star-formation',
    text: '各项属性的品级至少为fixQuality。',
    Attri: { fixQuality: [60, 80, 95, 105, 115] },
  },
  1220: { name: '远攻', icon: 'arrow-scope', text: '攻击距离增加Range格。', Attri: { Range: [1, 1, 2, 2, 3] } },
  1230: {
    name: '坚韧',
    icon: 'healing-shield',
    text: '受击时有certainProb的概率恢复魔力calMDa的生命。',
    Skill: { certainProb: [100, 120, 150, 180, 220], calMDa: [0.2, 0.3, 0.4, 0.55, 0.75] },
    OnEvent: ['onBeHurt'],
  },
  1240: raise('厚皮', 'armor-vest', '物理减伤', 'PHYAR', [40, 60, 90, 130, 180]),
  1250: raise('抗火', 'fire-shield', '火属性抗性', 'FAR', [80, 120, 180, 260, 350]),
  1260: raise('抗毒', 'poison', '毒属性抗性', 'PAR', [80, 120, 180, 260, 350]),
  1270: raise('抗光', 'sun', '光属性抗性', 'LAR', [80, 120, 180, 260, 350]),
  1280: raise('抗暗', 'eclipse', '暗属性抗性', 'DAR', [80, 120, 180, 260, 350]),
  1290: raise('抗风', 'wind-slap', '风属性抗性', 'WAR', [80, 120, 180, 260, 350]),
  1300: raise('抗土', 'stone-block', '土属性抗性', 'SAR', [80, 120, 180, 260, 350]),
  1310: raise('抗雷', 'lightning-shield', '雷属性抗性', 'TAR', [80, 120, 180, 260, 350]),
  1320: raise('抗冰', 'ice-shield', '冰属性抗性', 'IAR', [80, 120, 180, 260, 350]),
  1330: {
    name: '再生',
    icon: 'regeneration',
    text: '每秒恢复魔力calMDa的生命。',
    Skill: { calMDa: [0.05, 0.08, 0.11, 0.15, 0.2] },
    OnEvent: ['onTimeGoes'],
  },
  1340: {
    name: '噬战',
    icon: 'crossed-axes',
    text: '每次击杀使武力提升pPATT，魔力提升pMATT。',
    Skill: { pPATT: [0.04, 0.06, 0.09, 0.13, 0.18], pMATT: [0.04, 0.06, 0.09, 0.13, 0.18] },
    OnEvent: ['onKillHero'],
  },
  1350: {
    name: '直击弱点',
    icon: 'targeting',
    text: '攻击时有pRate的概率造成pMultiPle的伤害。',
    Skill: { pRate: [0.08, 0.1, 0.12, 0.15, 0.18], pMultiPle: [1.3, 1.4, 1.5, 1.7, 2] },
    OnEvent: ['onBeforeCal'],
  },
  1360: { name: '疾步', icon: 'run', text: '攻速增加SPD。', Attri: { SPD: [15, 25, 40, 60, 85] } },
  1370: {
    name: '盈满',
    icon: 'chalice-drops',
    text: '过量治疗的pConvert转为护盾。',
    Attri: { pConvert: [150, 250, 400, 600, 800] },
  },
  1380: {
    name: '奥术激荡',
    icon: 'spiral-arrow',
    text: '魔法攻击有certainProb的概率激荡目标体内的魔力，造成其魔力calMDa的伤害。',
    Skill: { certainProb: [100, 120, 150, 180, 220], calMDa: [0.3, 0.45, 0.6, 0.8, 1.1] },
    OnEvent: ['onBeforeCal'],
  },
  1390: {
    name: '乱魔之触',
    icon: 'curled-tentacle',
    text: '攻击时有certainProb的概率吸走目标的部分能量。',
    Skill: { certainProb: [80, 100, 120, 150, 180], certainProb1: [1, 1.5, 2, 3, 4] },
    OnEvent: ['onBeforeCal'],
  },
  1400: {
    name: '狂血',
    icon: 'bleeding-heart',
    text: '每失去一成生命，武力与魔力提升certainProb。',
    Skill: { certainProb: [15, 25, 35, 50, 70] },
    OnEvent: ['onAfterHurt'],
  },
  1410: {
    name: '借势',
    icon: 'acrobatic',
    text: '每次躲开攻击，攻速增加SPD，至多MAX。',
    Skill: { SPD: [8, 12, 18, 25, 35], MAX: [60, 90, 130, 180, 250] },
    OnEvent: ['onAfterHurt'],
  },
  1420: {
    name: '复生',
    icon: 'angel-wings',
    text: '倒下时有certainProb的概率起身，恢复certainProb1的生命。',
    Skill: { certainProb: [80, 110, 150, 200, 260], certainProb1: [150, 200, 260, 330, 420] },
    OnEvent: ['onDead'],
  },
  1430: {
    name: '嗜暴',
    icon: 'vampire-dracula',
    text: '暴击时恢复魔力pMATT的生命。',
    Skill: { pMATT: [0.2, 0.3, 0.45, 0.65, 0.9] },
    OnEvent: ['onAfterCal'],
  },
  1440: {
    name: '不屈',
    icon: 'breaking-chain',
    text: '有imCtr‰的概率免疫控制。',
    Attri: { imCtr: [100, 150, 210, 290, 400] },
    Skill: { calTime: [1, 1.5, 2, 2.5, 3] },
    OnEvent: ['beforeControl', 'onTimeGoes'],
  },
  1450: {
    name: '死咒',
    icon: 'death-note',
    text: '倒下时诅咒凶手，使其伤害降低certainProb，持续calTime秒。',
    Skill: { certainProb: [100, 150, 200, 270, 350], calTime: [6, 7, 8, 10, 12] },
    OnEvent: ['onDead'],
  },
  1460: {
    name: '撕裂',
    icon: 'ragged-wound',
    text: '攻击使目标受到的治疗降低certainProb，持续calTime秒。',
    Skill: { certainProb: [150, 220, 300, 400, 500], calTime: [3, 3, 4, 4, 5] },
    OnEvent: ['onBeforeCal'],
  },
  1470: {
    name: '毅重',
    icon: 'anvil',
    text: '受击时有certainProb的概率清除自身的不良状态。',
    Skill: { certainProb: [60, 90, 120, 160, 210] },
    OnEvent: ['onBeHurt'],
  },
  1480: {
    name: '沉着',
    icon: 'shield-echoes',
    text: '受到暴击时，额外的伤害降低certainProb。',
    Skill: { certainProb: [100, 160, 230, 320, 420] },
    OnEvent: ['onbeCritical'],
  },
  1490: {
    name: '全才',
    icon: 'laurels',
    text: '生命、武力与魔力变为pPromote倍。',
    Attri: { pPromote: [1.02, 1.04, 1.06, 1.09, 1.13] },
    Skill: {},
    OnEvent: ['onBeforeCal'],
  },
};

/** Families with talents of the two best qualities alone. */
const rareFamilies: Record<number, Family> = {
  // Known by this name to the screens
  2010: {
    name: '超凡之心',
    icon: 'tree-growth',
    text: '出身平凡的英雄专属：生命、武力与魔力变为pPromote倍。',
    Attri: { pPromote: [1.3, 1.5] },
  },
  2020: {
    name: '视死如归',
    icon: 'burning-skull',
    text: '首次受到致命伤害时坚持不倒，calTime秒内无敌，但无法恢复生命。',
    Skill: { calTime: [4, 7] },
    OnEvent: ['onDeadly', 'onTimeGoes'],
  },
};

/** What a team's leader gives. Their texts are shown as they stand, so they tell the numbers. Times are frames. */
const leaders: Record<number, Family> = {
  10: { name: '武勇统帅', icon: 'rally-the-troops', text: '全队武力提升12%。', Skill: { certainProb: [120] } },
  11: { name: '智谋统帅', icon: 'brain', text: '全队魔力提升12%。', Skill: { certainProb: [120] } },
  12: { name: '仁厚统帅', icon: 'heart-wings', text: '全队生命提升15%。', Skill: { certainProb: [150] } },
  13: { name: '疾风统帅', icon: 'wind-hole', text: '全队攻速提升8%。', Skill: { certainProb: [80] } },
  14: {
    name: '坚守统帅',
    icon: 'checked-shield',
    text: '开战时全队获得相当于生命15%的护盾。',
    Skill: { certainProb: [150] },
  },
  15: {
    name: '先机统帅',
    icon: 'battery-100',
    text: '开战时全队获得30%的能量。',
    Skill: { certainProb: [300] },
  },
  16: { name: '孤高统帅', icon: 'crown', text: '自身各项属性提升25%。', Skill: { certainProb: [250] } },
  17: {
    name: '凯旋统帅',
    icon: 'laurel-crown',
    text: '每次击杀，全队获得8%的能量。',
    Skill: { certainProb: [80] },
    OnEvent: ['onKillHero'],
  },
  18: {
    name: '嗜血统帅',
    icon: 'bloody-sword',
    text: '全队造成伤害的10%转为生命。',
    Skill: { certainProb: [100] },
  },
  19: {
    name: '不败统帅',
    icon: 'aura',
    text: '开战十秒后，全队无敌三秒。',
    Skill: { time: [600], totalTime: [180] },
    OnEvent: ['startBattle', 'onTimeGoes'],
  },
};

/**
 * Makes one talent from a family. For id 1163, from family 1160, `index` is 2 and the quality SR,
 * so `calMFDa` becomes 0.8 and `certainProb` 120. The index counts within the family's own lists,
 * not within all qualities: 2014 is the SSR talent of a family that starts there, so it takes
 * index 0 and `pPromote` 1.3. Leaders leave the index out and get their only value.
 */
function row(id: number, family: Family, Quality: TalentRow['Quality'], index = 0): TalentRow {
  // `workings` receives the whole family, a name made from the talent's own id, such as 'T1163',
  // and a function that reduces a list to the value for this quality. Its fields are spread last,
  // so one sharing a name with those above would replace it. The name, icon and text are the same
  // for all talents of a family; only the id, the quality and the picked values tell them apart.
  return {
    GSID: id,
    Name: family.name,
    Quality,
    IconName: family.icon,
    Description: family.text,
    ...workings(family, `T${id}`, (values) => values[index]),
  };
}

/** The last digit of a talent's id tells its quality. */
const grades = (first: string, family: Family, qualities: Quality[], digit: number) =>
  qualities.map((quality, index) => row(Number(first) + digit + index, family, quality, index));

/**
 * Leaders listen to 'startBattle' unless they bring an `OnEvent` of their own, which replaces the
 * default and is not added to it: leader 17 listens to 'onKillHero' alone, and 19 has to name
 * 'startBattle' again beside 'onTimeGoes'. Common families count from digit 1, so 1000 yields 1001
 * to 1005. Rare ones start at digit 4, so that SSR and UR end in 4 and 5 there too: 2010 yields
 * 2014 and 2015. `grades` is a const and has to stay above this line.
 */
const rows = [
  ...Object.entries(leaders).map(([id, leader]) => row(Number(id), { OnEvent: ['startBattle'], ...leader }, 'T')),
  ...Object.entries(families).flatMap(([id, family]) => grades(id, family, qualities, 1)),
  ...Object.entries(rareFamilies).flatMap(([id, family]) => grades(id, family, ['SSR', 'UR'], 4)),
];

/**
 * The list is flat, so ids must not meet across the three groups. Leaders take 10 to 19, common
 * talents lie between 1001 and 1495, and the rare ones are 2014, 2015, 2024 and 2025. A new family
 * needs a free multiple of ten, since its talents fill the digits after it.
 */
export default table('Talents', byId(rows));
