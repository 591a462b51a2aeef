import type { StoryTopicRow } from '../../src/battle/effectRows';
import type { RoutedEvent } from '../../src/buffs/events';
import { table } from '../../src/core/tables';
import { byId } from '../records';

interface Topic {
  name: string;
  icon: string;
  /** Names the keys of `Value` that players are to know; a key that begins another comes first */
  text: string;
  Value: Record<string, number>;
  OnEvent?: RoutedEvent[];
  /** All heroes, unless it is for the player's alone */
  Scope?: 0 | 2;
}

/** The law of each chapter, from the first. */
const topics: Topic[] = [
  {
    name: '独木难支',
    icon: 'linked-rings',
    text: '没有羁绊生效的队伍，造成的伤害降低certainProb。',
    Value: { certainProb: 200 },
    Scope: 0,
  },
  {
    name: '请带上医生',
    icon: 'healing',
    text: '队中有辅助则生命提升certainProb，没有则降低同样多。',
    Value: { certainProb: 150 },
    Scope: 0,
  },
  {
    name: '井边射手',
    icon: 'bow-arrow',
    text: '射手的攻速提升certainProb，其他英雄降低同样多。',
    Value: { certainProb: 120 },
  },
  {
    name: '谎言见血',
    icon: 'bloody-sword',
    text: '每次击伤都使目标流血calTime秒，每秒损失武力calPDa的生命。',
    Value: { calPDa: 0.15, calTime: 3 },
    OnEvent: ['onAfterCal'],
  },
  {
    name: '只收精灵币',
    icon: 'woman-elf-face',
    text: '精灵的能量回复提升certainProb1，其他英雄降低certainProb。',
    Value: { certainProb1: 250, certainProb: 100 },
  },
  {
    name: '哥布林节',
    icon: 'goblin-head',
    text: '哥布林的各项属性提升certainProb，其他英雄的命中率降低pHit。',
    Value: { certainProb: 200, pHit: 80 },
  },
  {
    name: '人类学徒优先',
    icon: 'wizard-face',
    text: '除人类外，物理防御与魔法防御降低certainProb。',
    Value: { certainProb: 300 },
  },
  {
    name: '以大欺小',
    icon: 'giant',
    text: '大型体型的英雄造成的伤害提高certainProb1，普通体型的降低certainProb。',
    Value: { certainProb1: 150, certainProb: 100 },
  },
  {
    name: '法术回火',
    icon: 'fire-ray',
    text: '法师与魔导科技每秒受到自身魔力calMDa的伤害。',
    Value: { calMDa: 0.05 },
    OnEvent: ['onTimeGoes'],
  },
  {
    name: '小船好掉头',
    icon: 'sailboat',
    text: '普通体型的英雄造成的伤害提高certainProb，中等体型的降低certainProb1，大型体型的降低certainProb2。',
    Value: { certainProb: 150, certainProb1: 80, certainProb2: 160 },
  },
  {
    name: '倒着也能戳中',
    icon: 'targeting',
    text: '暴击率提升certainProb，暴伤提升certainProb1。',
    Value: { certainProb: 500, certainProb1: 200 },
  },
  {
    name: '龙的起床气',
    icon: 'dragon-head',
    text: '造成的伤害提高certainProb2，受到的治疗降低certainProb1，生命却不断流失。',
    Value: { certainProb2: 300, certainProb1: 200, certainProb: 3 },
    OnEvent: ['onTimeGoes'],
  },
  {
    name: '句号面前人人平等',
    icon: 'scales',
    text: '所有英雄的幸运都是calValue。',
    Value: { calValue: 200 },
  },
  {
    name: '忘了自己是谁',
    icon: 'hypersonic-bolt',
    text: '击杀敌人后混乱calTime秒。',
    Value: { calTime: 3 },
    OnEvent: ['onKillHero'],
  },
  {
    name: '王座下的瘴气',
    icon: 'poison-gas',
    text: '魔法防御与攻速降低，每秒受到自身魔力certainProb1的毒伤害。',
    Value: { certainProb1: 60, certainProb: 300, certainProb2: 800 },
    OnEvent: ['onTimeGoes'],
  },
  {
    name: '恶魔的注脚',
    icon: 'devil-mask',
    text: '除恶魔外，各项属性降低certainProb，每次击伤敌人损失能量技能所需能量的certainProb1。',
    Value: { certainProb: 100, certainProb1: 20 },
    OnEvent: ['onAfterCal'],
  },
  {
    name: '雷暴骤风',
    icon: 'lightning-storm',
    text: '狂风每秒刮去baseValue%以上的生命，体型越小越重；雷电专找大个子，劈中损失certainProb1的生命并眩晕calTime秒。',
    Value: { baseValue: 0.3, valueFix: 8, baseCalProb: 1, probFix: 8, certainProb1: 80, calTime: 1 },
    OnEvent: ['onTimeGoes'],
  },
  {
    name: '烫手的信',
    icon: 'burning-embers',
    text: '受到的伤害提高certainProb，受到的治疗降低certainProb1。',
    Value: { certainProb: 150, certainProb1: 200 },
  },
  {
    name: '墨少字要小',
    icon: 'quill-ink',
    text: '普通体型的英雄造成的伤害提高certainProb，中等体型的降低certainProb1，大型体型的降低certainProb2。',
    Value: { certainProb: 200, certainProb1: 100, certainProb2: 200 },
  },
  {
    name: '抄写员',
    icon: 'mirror-mirror',
    text: '开战calTime秒后，每位英雄身旁都会出现自己的抄本。',
    Value: { calTime: 15 },
    OnEvent: ['onTimeGoes'],
  },
];

const rows = topics.map(({ name, icon, text, Value, OnEvent = [], Scope = 2 }, index): StoryTopicRow => {
  const GSID = `st${index + 1}`;
  return { GSID, Name: name, Icon: icon, Description: text, Trigger: 0, Scope, Handle: GSID, OnEvent, Value };
});

export default table('storyTopics', byId(rows));
