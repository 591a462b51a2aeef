/** What bosses of the endless run and of the union can do, and what they suffer from. */
import type { RoutedEvent } from '../src/buffs/events';

export interface BossGift {
  Handle: string;
  name: string;
  icon: string;
  /** Names the keys of `Skill` */
  text: string;
  Skill: Record<string, number>;
  OnEvent: RoutedEvent[];
}

/** By id. Those of rune sets are taken: a hero holds one buff for each id. */
export const bossGifts: Record<number, BossGift> = {
  6001: {
    Handle: 'boss6001',
    name: '黑猫过路',
    icon: 'cat',
    text: '普通攻击使目标的幸运降低Value。',
    Skill: { Value: 60 },
    OnEvent: ['onAfterCal'],
  },
  6002: {
    Handle: 'boss6002',
    name: '镜中人',
    icon: 'mirror-mirror',
    text: '开战calTime秒后，身旁出现自己的分身。',
    Skill: { calTime: 20 },
    OnEvent: ['onTimeGoes'],
  },
  6003: {
    Handle: 'boss6003',
    name: '越战越勇',
    icon: 'skull-crossed-bones',
    text: '每次击杀，武力提升pPATT，魔力提升pMATT。',
    Skill: { pPATT: 0.12, pMATT: 0.12 },
    OnEvent: ['onKillHero'],
  },
  6005: {
    Handle: 'boss6005',
    name: '盾有裂纹',
    icon: 'broken-shield',
    text: '开战calTime秒后，护盾不再管用。',
    Skill: { calTime: 20 },
    OnEvent: ['onTimeGoes'],
  },
  6006: {
    Handle: 'boss6006',
    name: '引火烧身',
    icon: 'burning-embers',
    text: '每calTime秒受到自身魔力calMDa的伤害。',
    Skill: { calTime: 3, calMDa: 0.3 },
    OnEvent: ['onTimeGoes'],
  },
  6008: {
    Handle: 'boss6008',
    name: '水土不服',
    icon: 'vomiting',
    text: '开战calTime秒内，受到的治疗降低certainProb。',
    Skill: { calTime: 20, certainProb: 600 },
    OnEvent: ['onTimeGoes'],
  },
  6009: {
    Handle: 'boss6009',
    name: '斩草除根',
    icon: 'guillotine',
    text: '普通攻击后，目标的生命不高于certainProb则立即倒下。',
    Skill: { certainProb: 150 },
    OnEvent: ['onAfterCal'],
  },
  6010: {
    Handle: 'boss6010',
    name: '锯齿',
    icon: 'serrated-slash',
    text: '每次击伤都使目标流血calTime秒，每秒损失武力calPDa的生命。',
    Skill: { calTime: 4, calPDa: 0.2 },
    OnEvent: ['onAfterCal'],
  },
  6013: {
    Handle: 'boss6013',
    name: '一身冷汗',
    icon: 'frozen-body',
    text: '每次普通攻击后冻结calTime秒。',
    Skill: { calTime: 1 },
    OnEvent: ['onDoSkill', 'onTimeGoes'],
  },
  6014: {
    Handle: 'boss6014',
    name: '拖得越久越糟',
    icon: 'sands-of-time',
    text: '每calTime秒，武力与魔力提升certainProb。',
    Skill: { calTime: 5, certainProb: 50 },
    OnEvent: ['onTimeGoes'],
  },
  6015: {
    Handle: 'boss6015',
    name: '怯场',
    icon: 'terror',
    text: '开战时恐惧calTime秒。',
    Skill: { calTime: 3 },
    OnEvent: ['startBattle'],
  },
  6017: {
    Handle: 'BossBuff4005',
    name: '皮糙肉厚',
    icon: 'rhinoceros-horn',
    text: '每次受到的伤害不超过生命的certainProb。',
    Skill: { certainProb: 80 },
    OnEvent: ['onBeHurting'],
  },
  6018: {
    Handle: 'BossBuff4012',
    name: '瘴气',
    icon: 'poison-gas',
    text: '受到的治疗降低certainProb。',
    Skill: { certainProb: 350 },
    OnEvent: [],
  },
};
