import type { EndlessTechRow } from '../../src/battle/effectRows';
import { table } from '../../src/core/tables';
import { type Effect, raise, workings } from '../effects';
import { mapValues } from '../records';

/** A technique in four levels, with values in that order. */
interface Tech extends Effect<number[]> {
  /** Price of each level; there are as many as levels */
  UpExp?: number[];
}

const USUAL_PRICE = [60, 120, 240, 480];
const HIGH_PRICE = [120, 240, 480, 960];

/** Damage of one kind of hero, whose tag ends the key. */
const kin = (name: string, icon: string, who: string, key: string): Tech => ({
  name,
  icon,
  text: `${who}造成的伤害提高${key}。`,
  Attri: { [key]: [30, 60, 100, 150] },
});

/** An attribute of one calling. */
const calling = (name: string, icon: string, what: string, key: string, values = [0.04, 0.08, 0.13, 0.2]): Tech =>
  raise(name, icon, what, key, values);

/** Heroes of one size take less damage. */
const size = (name: string, icon: string, who: string, key: string): Tech => ({
  name,
  icon,
  text: `${who}受到的伤害降低${key}。`,
  Attri: { [key]: [-20, -40, -70, -100] },
});

const techs: Record<number, Tech> = {
  // For heroes of one kind
  3001: kin('人类史诗', 'medieval-gate', '人类', 'atkRaH'),
  3002: kin('兽人战歌', 'orc-head', '兽人', 'atkRaO'),
  3003: kin('野性笔记', 'paw-print', '野性英雄', 'atkRaWild'),
  3004: kin('精灵诗集', 'woman-elf-face', '精灵', 'atkRaElf'),
  3005: kin('恶魔账簿', 'devil-mask', '恶魔', 'atkRaD'),
  3006: kin('精怪志异', 'ghost', '精怪', 'atkRaSpirit'),
  3007: kin('哥布林谣', 'goblin-head', '哥布林', 'atkRaGoblin'),
  3008: kin('龙族谱系', 'dragon-head', '龙族', 'atkRaDragon'),
  3009: kin('虫族图鉴', 'scarab-beetle', '虫族', 'atkRaZerg'),
  3010: kin('矮人酒令', 'dwarf-face', '矮人', 'atkRaDwarves'),
  3011: kin('魔导手册', 'gears', '魔导科技', 'atkRaMaTech'),
  3012: kin('祥瑞年画', 'unicorn', '祥瑞', 'atkRaAuspicious'),
  3013: size('缩身术', 'meeple', '普通体型的英雄', 'redRaNormal'),
  3014: size('中庸之道', 'scales', '中等体型的英雄', 'redRaMedium'),
  3015: size('大而不倒', 'giant', '大型体型的英雄', 'redRaLarge'),
  3016: calling('战士之章', 'broadsword', '战士的武力', 'pPATTW'),
  3017: calling('法师之章', 'wizard-staff', '法师的魔力', 'pMATTM'),
  3018: calling('护卫之章', 'templar-shield', '护卫的生命', 'pHPT'),
  3019: calling('辅助之章', 'healing', '辅助的能量回复', 'pERU'),
  3020: calling('射手之章', 'bow-arrow', '射手的攻速', 'pSPDR', [0.03, 0.06, 0.1, 0.15]),
  3021: calling('召唤师之章', 'magic-portal', '召唤师的幸运', 'pLUCKS'),
  3022: calling('骑士之章', 'mounted-knight', '骑士的物理防御', 'pPDEFK', [0.08, 0.15, 0.24, 0.35]),
  3023: calling('炼金之章', 'cauldron', '炼金造物的魔法防御', 'pMDEFI', [0.08, 0.15, 0.24, 0.35]),

  // For the whole run
  3024: calling('厚装订', 'hearts', '生命', 'pHP'),
  3025: calling('利笔锋', 'quill', '武力', 'pPATT', [0.03, 0.06, 0.1, 0.15]),
  3026: calling('浓墨', 'quill-ink', '魔力', 'pMATT', [0.03, 0.06, 0.1, 0.15]),
  3027: calling('速记', 'wingfoot', '攻速', 'pSPD', [0.02, 0.04, 0.07, 0.1]),
  3028: calling('点睛', 'targeting', '暴击率', 'pCTR', [0.03, 0.06, 0.1, 0.15]),
  3029: {
    name: '草稿纸',
    icon: 'scroll-unfurled',
    text: '每次远征可多刷新Refresh次增益。',
    Attri: { Refresh: [1, 2, 3, 4] },
    UpExp: HIGH_PRICE,
  },
  3030: {
    name: '加页',
    icon: 'open-book',
    text: '上阵人口增加PopulationCeiling。',
    Attri: { PopulationCeiling: [2, 4, 7, 10] },
    UpExp: HIGH_PRICE,
  },
  3031: { name: '轻车熟路', icon: 'horseshoe', text: '可以扫荡走过的楼层。', UpExp: [600] },
  3032: {
    name: '长名单',
    icon: 'tied-scroll',
    text: '出征人口增加heroSpaceLimit。',
    Attri: { heroSpaceLimit: [10, 20, 35, 50] },
    UpExp: HIGH_PRICE,
  },
  3033: {
    name: '红墨水',
    icon: 'drop',
    text: '造成伤害的StealHP转为生命。',
    Attri: { StealHP: [15, 30, 50, 80] },
  },
  3034: {
    name: '主笔',
    icon: 'crown',
    text: '队长造成的伤害提高hatkRa。',
    Attri: { hatkRa: [50, 100, 160, 240] },
  },
  3035: {
    name: '保护作者',
    icon: 'checked-shield',
    text: '队长受到的伤害降低hredRa。',
    Attri: { hredRa: [-40, -80, -130, -190] },
  },
  3036: {
    name: '章末休息',
    icon: 'campfire',
    text: '每次获胜后恢复certainProb的生命。',
    Skill: { certainProb: [20, 40, 70, 100] },
    OnEvent: ['afterBattleWin'],
    UpExp: HIGH_PRICE,
  },
};

const row = (tech: Tech, id: string): EndlessTechRow => ({
  GSID: Number(id),
  Name: tech.name,
  Icon: tech.icon,
  Description: tech.text,
  UpExp: tech.UpExp ?? USUAL_PRICE,
  // Nothing at level 0
  ...workings(tech, `Tech${id}`, (levels) => [0, ...levels]),
});

export default table('EndlessTech', mapValues(techs, row));
