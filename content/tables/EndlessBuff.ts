import type { EndlessBuffRow } from '../../src/battle/effectRows';
import { table } from '../../src/core/tables';
import { type Effect, raise } from '../effects';
import { mapValues } from '../records';

interface RunBuff extends Effect {
  /** A talent's or a story buff's, which does the same */
  Handle?: string;
}

/** Only change attributes, as often as the run holds them. */
const strengths: Record<number, RunBuff> = {
  3101: raise('热粥', 'hot-meal', '生命', 'pHP', 0.12),
  3102: raise('磨石', 'sharp-axe', '武力', 'pPATT', 0.1),
  3103: raise('星图', 'star-formation', '魔力', 'pMATT', 0.1),
  3104: raise('软底靴', 'leather-boot', '攻速', 'pSPD', 0.07),
  3105: raise('旧胸甲', 'breastplate', '物理防御', 'pPDEF', 0.18),
  3106: raise('银护符', 'magic-shield', '魔法防御', 'pMDEF', 0.18),
  3107: raise('猫头鹰的眼镜', 'owl', '暴击率', 'pCTR', 0.08),
  3108: raise('灌铅拳套', 'mailed-fist', '暴伤', 'pCTD', 0.25),
  3109: { name: '吸血蝙蝠', icon: 'bat', text: '造成伤害的StealHP转为生命。', Attri: { StealHP: 60 } },
  3110: { name: '溢出的圣杯', icon: 'chalice-drops', text: '过量治疗的pConvert转为护盾。', Attri: { pConvert: 300 } },
  3111: { name: '战鼓', icon: 'drum', text: '造成的伤害提高atkRa。', Attri: { atkRa: 80 } },
  3112: {
    name: '狂战士的菜谱',
    icon: 'barbarian',
    text: '造成的伤害提高atkRa，受到的伤害提高redRa。',
    Attri: { atkRa: 180, redRa: 100 },
  },
  3113: raise('教头的哨子', 'whistle', '战士的武力', 'pPATTW', 0.18),
  3114: raise('第二根法杖', 'wizard-staff', '法师的魔力', 'pMATTM', 0.18),
  3115: raise('加厚门板', 'wooden-door', '护卫的生命', 'pHPT', 0.22),
  3116: { name: '鞋里的金币', icon: 'two-coins', text: '队长的攻速增加hSPD。', Attri: { hSPD: 120 } },
  3117: { name: '备用心脏', icon: 'heart-bottle', text: '队长的生命增加hHP。', Attri: { hHP: 3000 } },
  3118: {
    name: '铁皮小人',
    icon: 'robot-golem',
    text: '物理防御增加PDEF，魔法防御增加MDEF。',
    Attri: { PDEF: 60, MDEF: 60 },
  },
};

/** Act in battle; a second one of a kind changes nothing. */
const deeds: Record<number, RunBuff> = {
  3201: {
    name: '搭好的路障',
    icon: 'shield-reflect',
    text: '开战时获得相当于生命pConvert的护盾。',
    Skill: { pConvert: 250 },
    Handle: 's1000',
    OnEvent: ['beforeBattle'],
  },
  3202: {
    name: '棉甲',
    icon: 'armor-vest',
    text: '受到的伤害降低certainProb。',
    Skill: { certainProb: 120 },
    Handle: 's1400',
  },
  3203: {
    name: '背水',
    icon: 'bleeding-heart',
    text: '每失去一成生命，武力与魔力提升certainProb。',
    Skill: { certainProb: 45 },
    Handle: 's2500',
    OnEvent: ['onAfterHurt'],
  },
  3204: {
    name: '预热',
    icon: 'battery-100',
    text: '开战时获得能量技能所需能量的certainProb。',
    Skill: { certainProb: 350 },
    Handle: 's4005',
    OnEvent: ['beforeBattle'],
  },
  3205: {
    name: '口袋火种',
    icon: 'fireball',
    text: '攻击时有certainProb的概率唤来火球，造成魔力calMFDa的火焰伤害。',
    Skill: { certainProb: 150, calMFDa: 1.2 },
    Handle: 'T1160',
    OnEvent: ['onBeforeCal'],
  },
  3206: {
    name: '避雷针的反面',
    icon: 'lightning-arc',
    text: '攻击时有certainProb的概率引来落雷，造成魔力calMTDa的雷电伤害。',
    Skill: { certainProb: 150, calMTDa: 1.2 },
    Handle: 'T1170',
    OnEvent: ['onBeforeCal'],
  },
  3207: {
    name: '冰窖钥匙',
    icon: 'ice-spear',
    text: '攻击时有certainProb的概率凝出冰锥，造成魔力calMIDa的冰霜伤害。',
    Skill: { certainProb: 150, calMIDa: 1.2 },
    Handle: 'T1180',
    OnEvent: ['onBeforeCal'],
  },
  3208: {
    name: '老树汁',
    icon: 'tree-roots',
    text: '每秒恢复魔力calMDa的生命。',
    Skill: { calMDa: 0.12 },
    Handle: 'T1330',
    OnEvent: ['onTimeGoes'],
  },
  3209: {
    name: '还没讲完',
    icon: 'angel-wings',
    text: '倒下时有certainProb的概率重新站起，恢复三成生命。',
    Skill: { certainProb: 250, certainProb1: 300 },
    Handle: 'T1420',
    OnEvent: ['onDead'],
  },
  3210: {
    name: '倔脾气',
    icon: 'breaking-chain',
    text: '有certainProb的概率免疫控制。',
    Skill: { certainProb: 300 },
    Handle: 's4600',
    OnEvent: ['beforeControl'],
  },
  3211: {
    name: '战利品清单',
    icon: 'laurel-crown',
    text: '每次击杀，武力提升pPATT，魔力提升pMATT。',
    Skill: { pPATT: 0.06, pMATT: 0.06 },
    Handle: 'T1340',
    OnEvent: ['onKillHero'],
  },
  3212: {
    name: '倒刺',
    icon: 'barbed-arrow',
    text: '击伤的目标在一段时间内受到的治疗降低certainProb。',
    Skill: { certainProb: 300, calTime: 4 },
    Handle: 'T1460',
    OnEvent: ['onBeforeCal'],
  },
};

const row = ({ name, icon, text, Attri, Skill, Handle, OnEvent = [] }: RunBuff, id: string): EndlessBuffRow => ({
  GSID: Number(id),
  Name: name,
  Icon: icon,
  Description: text,
  ...(Attri && { Attri }),
  ...(Skill && { Skill, Handle, OnEvent }),
});

export default table('EndlessBuff', mapValues({ ...strengths, ...deeds }, row));
