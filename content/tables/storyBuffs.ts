import type { StoryBuffRow } from '../../src/battle/effectRows';
import type { RoutedEvent } from '../../src/buffs/events';
import { table } from '../../src/core/tables';
import { byId } from '../records';

interface ChapterBuff {
  name: string;
  icon: string;
  /** Names the keys of `Value`; a key that begins another comes first */
  text: string;
  /** A number for every two gates */
  Value: Record<string, number[]>;
  OnEvent?: RoutedEvent[];
  /** Another's, if not its own */
  Handle?: string;
}

/** What strengthens the enemies of each chapter, from the first. */
const buffs: ChapterBuff[] = [
  {
    name: '贪杯',
    icon: 'drop',
    text: '造成伤害的certainProb转为生命。',
    Value: { certainProb: [50, 70, 90, 120, 150] },
  },
  {
    name: '随队医师',
    icon: 'first-aid-kit',
    text: '被技能击伤时有certainProb的概率恢复魔力certainProb1的生命。',
    Value: { certainProb: [150, 180, 220, 260, 300], certainProb1: [400, 500, 600, 700, 800] },
    OnEvent: ['onAfterHurt'],
  },
  {
    name: '赶路人',
    icon: 'wingfoot',
    text: '攻速提升certainProb。',
    Value: { certainProb: [60, 80, 100, 130, 160] },
  },
  {
    name: '磨好的刀',
    icon: 'crossed-swords',
    text: '武力与魔力提升certainProb。',
    Value: { certainProb: [60, 80, 100, 130, 160] },
  },
  {
    name: '深呼吸',
    icon: 'meditation',
    text: '能量回复提升certainProb。',
    Value: { certainProb: [100, 140, 180, 230, 280] },
  },
  {
    name: '脚不沾地',
    icon: 'dodging',
    text: '攻击总是擦着衣角过去，受到的伤害降低certainProb。',
    Value: { certainProb: [60, 80, 105, 135, 170] },
    // Its own turns dodging into energy, but enemies dodge by their talents, which come after it.
    Handle: 's018',
  },
  {
    name: '先下手为强',
    icon: 'sprint',
    text: '开战后5秒内，造成的伤害提高certainProb。',
    Value: { certainProb: [150, 200, 260, 330, 400] },
    OnEvent: ['onTimeGoes'],
  },
  {
    name: '层层设防',
    icon: 'checked-shield',
    text: '物理防御与魔法防御提升certainProb。',
    Value: { certainProb: [120, 160, 200, 260, 320] },
  },
  {
    name: '饱餐',
    icon: 'hearts',
    text: '生命提升certainProb。',
    Value: { certainProb: [100, 130, 170, 210, 260] },
  },
  {
    name: '潮汐护佑',
    icon: 'shield-reflect',
    text: '开战时获得相当于生命certainProb的护盾。',
    Value: { certainProb: [100, 130, 170, 210, 260] },
    OnEvent: ['beforeBattle'],
  },
  {
    name: '图上的破绽',
    icon: 'targeting',
    text: '暴击率提升certainProb。',
    Value: { certainProb: [200, 260, 330, 410, 500] },
  },
  {
    name: '龙息余温',
    icon: 'sprout',
    text: '每秒恢复certainProb的生命。',
    Value: { certainProb: [4, 6, 8, 10, 13] },
    OnEvent: ['onTimeGoes'],
  },
  {
    name: '逗号',
    icon: 'frozen-orb',
    text: '开战后calTime秒内无敌。',
    Value: { calTime: [2, 2.5, 3, 3.5, 4] },
    OnEvent: ['startBattle'],
  },
  {
    name: '面不改色',
    icon: 'breaking-chain',
    text: '有certainProb的概率免疫控制。',
    Value: { certainProb: [200, 260, 330, 410, 500] },
    OnEvent: ['beforeControl'],
  },
  {
    name: '弑君者之刃',
    icon: 'cracked-shield',
    text: '攻击无视一部分防御，越往后越多。',
    Value: { certainProb: [0.1, 0.14, 0.18, 0.24, 0.3] },
  },
  {
    name: '半页真相',
    icon: 'star-formation',
    text: '各项属性提升certainProb。',
    Value: { certainProb: [60, 80, 100, 130, 160] },
  },
  {
    name: '作者的偏心',
    icon: 'sharp-axe',
    text: '造成的伤害提高certainProb。',
    Value: { certainProb: [80, 110, 140, 180, 220] },
  },
  {
    name: '火漆封身',
    icon: 'breastplate',
    text: '受到的伤害降低certainProb。',
    Value: { certainProb: [80, 110, 140, 180, 220] },
  },
  {
    name: '墨渍难洗',
    icon: 'broken-heart',
    text: '击中的目标在calTime秒内受到的治疗降低certainProb。',
    Value: { certainProb: [200, 260, 330, 410, 500], calTime: [3, 3, 4, 4, 5] },
    OnEvent: ['onBeforeCal'],
  },
  {
    name: '主角光环',
    icon: 'aura',
    text: '造成的伤害提高、受到的伤害降低certainProb。',
    Value: { certainProb: [80, 110, 140, 180, 220] },
  },
];

const rows = buffs.map(({ name, icon, text, Value, OnEvent = [], ...buff }, index): StoryBuffRow => {
  const GSID = `s${String(index + 1).padStart(3, '0')}`;
  return { GSID, Name: name, Icon: icon, Description: text, Handle: GSID, OnEvent, Value, ...buff };
});

export default table('storyBuffs', byId(rows));
