/** The factions of the world, one short description each; tables and events are made from it. */
import type { FavourRow } from '../src/core/store/factionRows';
import type { ThemeName } from './pictures/scenes';

export interface FactionSketch {
  name: string;
  /** An icon, and who speaks for them */
  crest: string;
  leader: string;
  /** Where they live and their events happen */
  land: ThemeName;
  intro: string;
  /** Buffs by favour state; the best count at an alliance */
  buffs: Record<number, FavourRow['buffs']>;
  /** Equipment: what an alliance is sealed with, and what a war brings in */
  gifts: Record<'friends' | 'foes', string>;
  /** Their row of `OrganizeBattles` */
  army: number;
}

const sketches = {
  adventurers: {
    name: '冒险家工会',
    crest: 'compass',
    leader: '工会女主人艾丽卡',
    land: 'castle',
    intro:
      '工会最早只是一张桌子、一壶酒和一块写满委托的木板。如今桌子换过七张，木板还是那一块。入会的规矩只有一条：活着回来，把故事讲完。',
    buffs: { 0: { OB127: 3 }, 3: { OB117: 1 }, 4: { OB117: 3 } },
    gifts: { friends: '先手怀表', foes: '鹰眼镜' },
    army: 1,
  },
  theocracy: {
    name: '圣光教会',
    crest: 'holy-symbol',
    leader: '圣光执事路加',
    land: 'ruins',
    intro:
      '圣城的钟每天敲七下，前六下给活人，第七下给该忏悔的人。教会相信光会照到每个角落，所以在每个角落都派了人看着。',
    buffs: { 3: { OB104: 2 }, 4: { OB120: 3 } },
    gifts: { friends: '神使勋章', foes: '破魔之刃' },
    army: 4,
  },
  goblinTribe: {
    name: '哥布林部落',
    crest: 'goblin-head',
    leader: '毒牙猎手吱吱',
    land: 'plains',
    intro:
      '哥布林从不偷东西，他们只是比主人先需要它。部落的账本记着欠谁的人情，却从不记欠谁的钱，因为钱那一页总是不见。',
    buffs: { 3: { OB102: 1, OB126: 1 }, 4: { OB102: 3, OB126: 3 } },
    gifts: { friends: '夜行斗篷', foes: '追风猎弓' },
    army: 2,
  },
  subhuman: {
    name: '兽人氏族',
    crest: 'orc-head',
    leader: '图腾祭司莫卡',
    land: 'snow',
    intro:
      '氏族的历史刻在图腾柱上，从下往上读是过去，从上往下读是将来。客人先分肉，敌人先报名，这两件事他们从不弄错顺序。',
    buffs: { 3: { OB114: 1 }, 4: { OB114: 3 } },
    gifts: { friends: '蛮王护腕', foes: '狼牙项链' },
    army: 3,
  },
  elves: {
    name: '精灵王庭',
    crest: 'oak-leaf',
    leader: '陨星贤者艾瑟琳',
    land: 'forest',
    intro: '王庭议事从不着急，上一次表决用了四十年，结果是再议。他们记得每一棵树的名字，也记得每一个忘了道谢的客人。',
    buffs: { 3: { OB131: 1 }, 4: { OB131: 3 } },
    gifts: { friends: '节能法环', foes: '灵能宝珠' },
    army: 6,
  },
  dwarves: {
    name: '矮人山城',
    crest: 'dwarf-face',
    leader: '盾墙队长索恩',
    land: 'cave',
    intro: '山城向下修了九层，酒窖在第十层。矮人的话说一遍算数，写下来算两遍，刻进石头里就轮到子孙还债。',
    buffs: { 3: { OB132: 1 }, 4: { OB132: 3 } },
    gifts: { friends: '秘银胸甲', foes: '贯甲长枪' },
    army: 5,
  },
  undead: {
    name: '亡者之国',
    crest: 'crowned-skull',
    leader: '点名的水手长',
    land: 'night',
    intro: '这里的居民不算时辰，不怕失业，也不必道晚安。他们唯一的法律是点名时要答到，答错名字的人会得到那个名字。',
    buffs: { 3: { OB133: 1 }, 4: { OB133: 3 } },
    gifts: { friends: '无重沙漏', foes: '噬愈匕首' },
    army: 7,
  },
  dragons: {
    name: '龙族',
    crest: 'dragon-head',
    leader: '远古巨龙奥索',
    land: 'volcano',
    intro: '龙不结盟，只记账。你送过的每一枚金币、说过的每一句奉承，它们都收在同一个山洞里，睡觉时枕着。',
    buffs: { 3: { OB134: 1 }, 4: { OB134: 3 } },
    gifts: { friends: '龙血誓印', foes: '火鳞披风' },
    army: 8,
  },
  demons: {
    name: '魔王军',
    crest: 'devil-mask',
    leader: '噬心术士维克多',
    land: 'swamp',
    intro: '魔王军待遇优厚，只是合同没有结束日期。王座空了很久，军令却每天照发，落款是一支没人见过的羽毛笔。',
    buffs: { 3: { OB135: 1 }, 4: { OB135: 3 } },
    gifts: { friends: '刹那之盾', foes: '嗜血面甲' },
    army: 9,
  },
} satisfies Record<string, FactionSketch>;

export type Faction = keyof typeof sketches;
export const factions: Record<Faction, FactionSketch> = sketches;
