import { table } from '../../src/core/tables';
import { factions } from '../factions';

/** Their heroes stand in `NewPlayerInit`. */
export default table('NoviceTroop', {
  noviceTroop: {
    Settings: [
      {
        type: 'human',
        troopName: '自由城邦民兵团',
        troopInfo: '前排结实，后排有人治疗。',
        troopInfo1: '稳扎稳打，适合第一次带队的团长。',
        bg: 'troopHuman',
        icon: factions.adventurers.crest,
        tag: 'Human',
        trammels: '人类：开战时先声夺人',
        trammelsInfo: '人类英雄在开战后的一段时间里更强、更快。',
      },
      {
        type: 'elf',
        troopName: '月林巡行者',
        troopInfo: '射手与法师在远处取胜。',
        troopInfo1: '出手极快，但请别让敌人走到面前。',
        bg: 'troopElf',
        icon: factions.elves.crest,
        tag: 'Elf',
        trammels: '精灵：攻速与能量回复更高',
        trammelsInfo: '精灵英雄出手更快，也更常施放能量技能。',
      },
      {
        type: 'wild',
        troopName: '荒野兽群',
        troopInfo: '犀牛开路，鬣狗收尾。',
        troopInfo1: '越是受伤越难对付，喜欢硬仗的人会喜欢它们。',
        bg: 'troopWild',
        icon: factions.subhuman.crest,
        tag: 'Wild',
        trammels: '野性：受伤后更加坚韧',
        trammelsInfo: '野性英雄失去生命时，防御与能量回复随之提高。',
      },
      {
        type: 'goblin',
        troopName: '哥布林爆破组',
        troopInfo: '弩箭、毒镖，以及数量可疑的炸弹。',
        troopInfo1: '火力凶猛，撤退也同样迅速。',
        bg: 'troopGoblin',
        icon: factions.goblinTribe.crest,
        tag: 'Goblin',
        trammels: '哥布林：敌人倒下便士气大振',
        trammelsInfo: '每有敌人倒下，哥布林便更加勇猛；同伴倒下时，他们跑得更快。',
      },
    ],
  },
  fixedScript: {
    Settings: {
      system: '同族的英雄一起上阵会形成羁绊，人数越多，效果越强。',
      name: '探索小队',
      introduce: '除了征战的队伍，您还有一支小队在营地外不停地探索。',
      tips: [
        '探索小队会自动战斗，为您带回金币与知识种子。',
        '您离开时，他们也不会停下脚步。',
        '已有两位英雄守在队中，还差三位同伴。',
        '探索小队会在沿途遇见任何敌人，请让前排与后排都有人。',
        '点击或拖动下方的英雄，选出三位编入小队',
        '以后随时可以调整这支小队。',
      ],
    },
  },
});
