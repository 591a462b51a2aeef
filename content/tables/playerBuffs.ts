import type { PlayerBuffRow } from '../../src/battle/effectRows';
import { table } from '../../src/core/tables';
import { type Effect, raise, workings } from '../effects';
import { byId } from '../records';

/** A buff of the story run in several qualities, with values in that order. */
interface Family extends Effect<number[]> {
  /** Works at a single gate of the chapter instead of all */
  once?: true;
}

/** Change attributes only. Ids end in the quality, 1 to 5. */
const strengths: Record<string, Family> = {
  s100: raise('营养餐', 'hearts', '生命', 'pHP', [0.06, 0.1, 0.15, 0.22, 0.3]),
  s200: raise('磨剑', 'broadsword', '武力', 'pPATT', [0.05, 0.08, 0.12, 0.18, 0.25]),
  s400: raise('研读', 'crystal-ball', '魔力', 'pMATT', [0.05, 0.08, 0.12, 0.18, 0.25]),
  s500: raise('修甲', 'breastplate', '物理防御', 'pPDEF', [0.08, 0.13, 0.2, 0.3, 0.4]),
  s600: raise('护符', 'magic-shield', '魔法防御', 'pMDEF', [0.08, 0.13, 0.2, 0.3, 0.4]),
  s700: raise('轻装', 'wingfoot', '攻速', 'pSPD', [0.04, 0.06, 0.09, 0.13, 0.18]),
  s800: raise('吉兆', 'clover', '幸运', 'pLUCK', [0.06, 0.1, 0.15, 0.22, 0.3]),
  s900: raise('冥想', 'meditation', '能量回复', 'pER', [0.05, 0.08, 0.12, 0.17, 0.24]),
  s1100: raise('瞄准', 'targeting', '暴击率', 'pCTR', [0.04, 0.06, 0.09, 0.13, 0.18]),
  s1600: raise('狠手', 'hammer-drop', '暴伤', 'pCTD', [0.12, 0.2, 0.3, 0.42, 0.6]),
  s1700: {
    name: '血誓',
    icon: 'drop',
    text: '造成伤害的StealHP转为生命。',
    Attri: { StealHP: [40, 60, 90, 130, 180] },
  },
  s1800: raise('舞步', 'dodging', '闪避率', 'pDodge', [25, 40, 65, 95, 130]),
  s1900: raise('草药', 'sprout', '受到的治疗', 'pHPRecover', [60, 100, 150, 220, 300]),
  s2000: {
    name: '破甲锥',
    icon: 'cracked-shield',
    text: '无视目标PDEFB点护甲。',
    Attri: { PDEFB: [40, 60, 95, 140, 210] },
  },
  s2100: {
    name: '穿魔针',
    icon: 'magic-swirl',
    text: '无视目标MDEFB点魔抗。',
    Attri: { MDEFB: [40, 60, 95, 140, 210] },
  },
  s2200: {
    name: '圣餐',
    icon: 'chalice-drops',
    text: '过量治疗的pConvert转为护盾。',
    Attri: { pConvert: [200, 300, 450, 650, 900] },
  },
  s2300: raise('铁壁', 'templar-shield', '护卫的生命', 'pHPT', [0.12, 0.18, 0.26, 0.36, 0.5]),
  s2400: {
    name: '小个子',
    icon: 'meeple',
    text: '普通体型英雄的生命提升pHPS，闪避率提升pDodgeS。',
    Attri: { pHPS: [0.08, 0.12, 0.17, 0.24, 0.32], pDodgeS: [20, 30, 45, 65, 90] },
  },
  s2600: raise('战吼', 'barbarian', '战士的武力', 'pPATTW', [0.1, 0.15, 0.22, 0.31, 0.42]),
  s3000: raise('法阵', 'orb-wand', '法师的魔力', 'pMATTM', [0.1, 0.15, 0.22, 0.31, 0.42]),
  s3100: raise('暗巷', 'cloak-dagger', '刺客的暴击率', 'pCTRA', [0.08, 0.12, 0.17, 0.24, 0.32]),
  s3200: {
    name: '冰火护符',
    icon: 'fire-shield',
    text: '火属性抗性提升FAR，冰属性抗性提升IAR。',
    Attri: { FAR: [80, 120, 180, 260, 350], IAR: [80, 120, 180, 260, 350] },
  },
  s3300: {
    name: '风雷护符',
    icon: 'lightning-shield',
    text: '风属性抗性提升WAR，雷属性抗性提升TAR。',
    Attri: { WAR: [80, 120, 180, 260, 350], TAR: [80, 120, 180, 260, 350] },
  },
  s3400: {
    name: '晨昏护符',
    icon: 'eclipse',
    text: '光属性抗性提升LAR，暗属性抗性提升DAR。',
    Attri: { LAR: [80, 120, 180, 260, 350], DAR: [80, 120, 180, 260, 350] },
  },
  s3500: {
    name: '泥沼护符',
    icon: 'stone-block',
    text: '毒属性抗性提升PAR，土属性抗性提升SAR。',
    Attri: { PAR: [80, 120, 180, 260, 350], SAR: [80, 120, 180, 260, 350] },
  },
  s3600: {
    name: '决战之日',
    icon: 'rally-the-troops',
    text: '各项属性提升pAll。',
    Attri: { pAll: [0.1, 0.15, 0.22, 0.3, 0.4] },
    once: true,
  },
};

/** Act in battle, by the handler of the same name. Those with five qualities run by the family's own handler in the best. */
const deeds: Record<string, Family> = {
  s300: {
    name: '营火',
    icon: 'campfire',
    text: '每次获胜后恢复certainProb的生命。',
    Skill: { certainProb: [60, 100, 150, 220, 300] },
    OnEvent: ['afterBattleWin'],
  },
  s1000: {
    name: '塔盾阵',
    icon: 'shield-reflect',
    text: '开战时获得相当于生命pConvert的护盾。',
    Skill: { pConvert: [80, 130, 190, 270, 370] },
    OnEvent: ['beforeBattle'],
  },
  s1200: {
    name: '烈酒',
    icon: 'beer-stein',
    text: '造成的伤害提高certainProb，受到的伤害提高certainProb1。',
    Skill: { certainProb: [100, 150, 210, 290, 400], certainProb1: [80, 110, 140, 180, 220] },
  },
  s1300: {
    name: '护身天使',
    icon: 'angel-wings',
    text: '每场战斗可起死回生一次，恢复certainProb的生命。',
    Skill: { certainProb: [100, 160, 240, 340, 480] },
    OnEvent: ['onDead'],
    once: true,
  },
  s1400: {
    name: '坚守',
    icon: 'checked-shield',
    text: '受到的伤害降低certainProb。',
    Skill: { certainProb: [40, 65, 95, 135, 180] },
  },
  s1500: {
    name: '突袭',
    icon: 'sprint',
    text: '开战后calTime秒内，造成的伤害提高certainProb。',
    Skill: { calTime: [10, 11, 12, 13, 15], certainProb: [150, 220, 300, 400, 550] },
    OnEvent: ['onTimeGoes'],
  },
  s2500: {
    name: '困兽',
    icon: 'bleeding-heart',
    text: '每失去一成生命，武力与魔力提升certainProb。',
    Skill: { certainProb: [15, 25, 35, 50, 70] },
    OnEvent: ['onAfterHurt'],
  },
  s2700: {
    name: '火种',
    icon: 'fireball',
    text: '攻击时有certainProb的概率唤来火球，造成魔力calMFDa的火焰伤害。',
    Skill: { calMFDa: [0.5, 0.75, 1, 1.4], certainProb: [80, 100, 130, 160] },
    OnEvent: ['onBeforeCal'],
  },
  s2800: {
    name: '雷云',
    icon: 'lightning-arc',
    text: '攻击时有certainProb的概率引来落雷，造成魔力calMTDa的雷电伤害。',
    Skill: { calMTDa: [0.5, 0.75, 1, 1.4], certainProb: [80, 100, 130, 160] },
    OnEvent: ['onBeforeCal'],
  },
  s2900: {
    name: '寒潮',
    icon: 'ice-spear',
    text: '攻击时有certainProb的概率凝出冰锥，造成魔力calMIDa的冰霜伤害。',
    Skill: { calMIDa: [0.5, 0.75, 1, 1.4], certainProb: [80, 100, 130, 160] },
    OnEvent: ['onBeforeCal'],
  },
  s4600: {
    name: '清醒',
    icon: 'breaking-chain',
    text: '有certainProb的概率免疫控制。',
    Skill: { certainProb: [100, 160, 230, 320, 430] },
    OnEvent: ['beforeControl'],
  },
};

/** Exist in the best quality alone. */
const treasures: Record<string, Family> = {
  s2205: { name: '碎魂钻', icon: 'sword-break', text: '攻击无视敌人三成的防御。', Attri: { DEFBR: [0.3] } },
  s3705: { name: '千里镜', icon: 'arrow-scope', text: '队长的攻击距离增加hRange格。', Attri: { hRange: [3] } },
  s3805: {
    name: '不屈之志',
    icon: 'mailed-fist',
    text: '以自身的控制免疫率抵抗控制。',
    Skill: { calTime: [3] },
    OnEvent: ['beforeControl', 'onTimeGoes'],
  },
  s4005: {
    name: '蓄势',
    icon: 'battery-100',
    text: '开战时获得能量技能所需能量的certainProb。',
    Skill: { certainProb: [400] },
    OnEvent: ['beforeBattle'],
  },
  s4205: {
    name: '燃命',
    icon: 'burning-skull',
    text: '队长的生命、武力与魔力随等级与星级暴涨，攻速提升certainProb；calTime秒后力竭而亡。',
    Skill: {
      calTime: [40],
      certainProb: [300],
      levelCoe: [0.1],
      starCoe: [0.4],
      valueHP: [1500],
      valuePA: [120],
      valueMA: [120],
    },
    OnEvent: ['onTimeGoes'],
    once: true,
  },
  s4505: {
    name: '遗志',
    icon: 'soul-vessel',
    text: '队友在身旁倒下时继承其力量，生命、武力与魔力随自身等级与星级提升，并为此受到魔法伤害。',
    Skill: {
      kvalue: [0.3],
      levelCoe: [0.1],
      starCoe: [0.4],
      valueHP: [800],
      valuePA: [80],
      valueMA: [80],
    },
    OnEvent: ['onPeopleDead'],
  },
};

function row(GSID: string, family: Family, Handle = GSID, index = 0): PlayerBuffRow {
  return {
    GSID,
    Name: family.name,
    Icon: family.icon,
    Description: family.text,
    Fun: family.once ? 1 : 0,
    ...workings(family, Handle, (values) => values[index]),
  };
}

/** "s300" is "s301" to "s305". */
const qualities = (id: string, family: Family): PlayerBuffRow[] =>
  Object.values({ ...family.Attri, ...family.Skill })[0].map((_, index) => {
    const GSID = id.slice(0, -1) + (index + 1);
    return row(GSID, family, index === 4 ? id : GSID, index);
  });

const rows = [
  ...Object.entries({ ...strengths, ...deeds }).flatMap(([id, family]) => qualities(id, family)),
  ...Object.entries(treasures).map(([id, treasure]) => row(id, treasure)),
];

export default table('playerBuffs', byId(rows));
