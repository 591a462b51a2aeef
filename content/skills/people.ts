/** Normal attack and energy skill of humans, elves and dwarves. */
import {
  beam,
  blessing,
  blow,
  bolt,
  burst,
  chain,
  charge,
  flurry,
  heal,
  pierce,
  SURE,
  shot,
  smash,
  sweep,
  whirl,
} from './shapes';

/**
 * Numbers here depend on each other. 十连示范 strikes 9 times at an interval of 6, which spans 48 from
 * first to last, and its closing blow has a delay of 60; more strikes need a later one. Its two
 * damages are kept apart by cal, which names damage for the series and damage1 for the end: 9 *
 * 0.2 + 0.8 = 2.6 in all at the lower numbers, 3.9 at the upper. 提前的未来 names the heroes it summons
 * in its text and gives their ids under summoning, so both change together. An aim size of 6 also
 * draws the area 1.5 times as large.
 */
export const people = {
  民兵里昂: [
    blow('劈砍', '挥剑劈砍面前的敌人，造成武力calPDa的物理伤害。', { calPDa: [1, 1.25] }),
    smash(
      '跃起重斩',
      '跃到目标身后重斩，造成武力calPDa的物理伤害，并有calProb的概率使其眩晕totalTime秒。',
      { Range: 3, calPDa: [2, 3], calProb: [500, 800], totalTime: [60, 90] },
      { first: ['blink'], also: { addBuff: { 2107: { prob: 'calProb' } } } },
    ),
  ],
  守墓人莫尔: [
    bolt('提灯', '提灯灼伤一名敌人，造成魔力calMFDa的火属性伤害。', { calMFDa: [0.9, 1.15] }),
    heal('亡者低语', '唤起亡者的低语，为伤得最重的队友恢复魔力calMCu的生命。', { calMCu: [2.5, 4] }),
  ],
  学徒琪琪: [
    bolt(
      '火星',
      '弹出一枚小火星，造成魔力calMFDa的火属性伤害。',
      { calMFDa: [1, 1.25] },
      { by: 'bezier', strike: { speed: 20 }, first: ['randomStartPos'] },
    ),
    burst('爆裂火球', '火球在敌群中炸开，每格对其上的敌人造成魔力calMFDa的火属性伤害。', { calMFDa: [0.5, 0.75] }),
  ],
  独行剑客沈凌: [
    flurry(
      '快剑',
      '快剑连刺三次，每次造成武力calPDa的物理伤害，并留下一道剑痕。',
      { calPDa: [0.3, 0.38] },
      { also: { addBuff: { 2116: { prob: 1000 } } } },
    ),
    charge(
      '一闪',
      '拔刀冲过一线敌人，造成武力calPDa的物理伤害，并留下calValue道剑痕。',
      { calPDa: [2, 3], calValue: [2, 4] },
      { also: { addBuff: { 2116: { prob: 1000, layer: 'calValue' } } } },
    ),
  ],
  不灭骑士奥兰多: [
    blow('骑枪直刺', '骑枪直刺，造成武力calPDa的物理伤害。', { Range: 2, calPDa: [1, 1.25] }),
    charge(
      '燃尽誓言',
      '冲过一线敌人，造成武力calPDa的物理伤害，以及目标生命calProb的真实伤害，至多为自身生命的calProb1。',
      { calPDa: [1.2, 1.8], calProb: [80, 140], calProb1: [100, 160] },
      { extra: { rateHit: ['calProb', 'calProb1'] } },
    ),
  ],
  霜语者伊莲: [
    bolt('冰针', '冰针刺穿一名敌人，造成魔力calMIDa的冰属性伤害。', { calMIDa: [1.1, 1.4] }),
    whirl(
      '暴风雪',
      '暴风雪笼罩Range格内的敌人，造成魔力calMIDa的冰属性伤害，使其迟缓，且每秒有calProb的概率冻结；' +
        '身中寒气时受到物理攻击，有calProb1的概率破甲。',
      { Range: 6, calMIDa: [1.3, 2], calProb: [80, 150], calProb1: [100, 200], calProb2: [150, 250], totalTime: 240 },
      {
        action: 'casting',
        also: {
          addBuff: {
            2110: { prob: SURE },
            2127: {
              prob: SURE,
              param: { frezze: 'calProb', beAttack: 'calProb1', breakArmor: 'calProb2', totalTime: 'totalTime' },
            },
          },
        },
      },
    ),
  ],
  盾剑卫士格兰: [
    blow(
      '剑盾并用',
      '剑盾并用的一击，造成武力calPDa的物理伤害；举盾时物理防御提高calProb，持剑时攻速提高calProb1，可叠加。',
      { calPDa: [0.9, 1.15], calProb: [10, 20], calProb1: [6, 12] },
      { also: { armedMight: [] } },
    ),
    flurry(
      '攻守相济',
      '连击三次，每次造成武力calPDa的物理伤害；举盾时有calProb的概率将目标震晕totalTime秒，' +
        '持剑时有calProb1的概率使其流血，每秒损失武力calPDa1的生命。',
      { calPDa: [0.7, 1.05], calPDa1: [0.1, 0.15], calProb: [150, 250], calProb1: [400, 600], totalTime: [45, 60] },
      { extra: { qie: true } },
    ),
  ],
  掌旗官薇拉: [
    sweep('旗杆横扫', '旗杆横扫身前的敌人，造成魔力calMDa的魔法伤害。', { calMDa: [0.8, 1] }),
    blessing(
      '展旗',
      '展开战旗，为周围队友加上魔力calMCu的护盾，并使其双防提高calValue，持续calTime秒。',
      { calMCu: [0.7, 1.1], calValue: [20, 40], calTime: 300 },
      { also: { steal: ['Shield', 1000, 'calMCu', 0], addBuff: { 2119: { prob: SURE } } } },
    ),
  ],
  林风游侠奈尔: [
    shot('风羽箭', '射出一支风羽箭，造成武力calPDa的物理伤害。', { Range: 8, calPDa: [1, 1.25] }),
    shot(
      '连珠箭',
      '退到远处，连发三箭追猎生命最低的敌人，每箭造成武力calPDa的物理伤害。',
      { Range: 9, calPDa: [0.9, 1.3] },
      { aim: { method: 'lessHPV' }, first: ['flicker'], repeat: 3 },
    ),
  ],
  烟火师夏焰: [
    shot('飞刀', '掷出飞刀，造成武力calPDa的物理伤害，并备下calValue枚烟火。', {
      Range: 4,
      calPDa: [1, 1.25],
      calValue: 1,
    }),
    smash(
      '火树银花',
      '引燃攒下的全部烟火，并多放calValue枚，再掠向下一个目标，造成武力calPDa的物理伤害。',
      { Range: 3, calPDa: [1, 1.5], calValue: [2, 4] },
      { action: 'casting', first: ['accumulation2', 'attackFlicker'] },
    ),
  ],
  见习修女安妮: [
    heal(
      '念珠',
      '轻触念珠，为伤得最重的队友恢复魔力calMCu的生命。',
      { Range: 6, calMCu: [0.7, 0.9] },
      { aim: { seek: 'mate' } },
    ),
    heal('祷告', '轻声祷告，为伤得最重的队友恢复魔力calMCu的生命。', { calMCu: [2.2, 3.5] }),
  ],
  圣光执事路加: [
    bolt(
      '圣光',
      '圣光灼烧一名敌人，造成魔力calMLDa的光属性伤害，有时使其魔法防御降低calValue。',
      { calMLDa: [1, 1.25], calValue: [5, 10] },
      { also: { addBuff: { 2177: { prob: 500, attri: { MDEF: 'calValue' } } } } },
    ),
    burst(
      '惩戒光柱',
      '光柱自天而降，每格对其上的敌人造成魔力calMLDa的光属性伤害，无视calProb的魔法防御。',
      { calMLDa: [0.5, 0.75], calProb: [200, 400] },
      { by: 'attack', extra: { MDFEBreak: 'calProb' } },
    ),
  ],
  赤誓僧人巴托: [
    blow('炭灰重拳', '缠着炭灰布条的重拳，造成武力calPDa的物理伤害。', { calPDa: [1, 1.25] }),
    whirl(
      '燃誓',
      '对周围的敌人造成武力calPDa的物理伤害并点燃他们，每秒损失魔力calMFDa1的生命；' +
        'totalTime秒内，附近的敌人只想攻击他。',
      { Range: 3, calPDa: [1, 1.5], calMFDa1: [0.8, 1.2], totalTime: [150, 240] },
      {
        also: {
          addBuff: { 2122: { prob: 1000, effectV: 'calMFDa1' } },
          toSelf: { addBuff: { 2129: { prob: SURE, time: 'totalTime' } } },
        },
      },
    ),
  ],
  审判官赛勒斯: [
    blow(
      '判罪之锤',
      '以判罪之锤敲下，造成武力calPDa的物理伤害，时常使其流血，每秒损失武力calPDa1的生命。',
      { calPDa: [0.9, 1.1], calPDa1: [0.1, 0.15] },
      { also: { addBuff: { 2101: { prob: 500, effectV: 'calPDa1' } } } },
    ),
    smash(
      '宣判',
      '重击伤口最多的敌人，造成武力calPDa的物理伤害，无视certainProb的防御，并使其破甲totalTime秒。',
      { Range: 3, calPDa: [2.4, 3.6], certainProb: [300, 500], totalTime: 300 },
      {
        aim: { method: 'effectMax', buffID: '2101' },
        extra: { armorBreak: ['certainProb'] },
        also: { addBuff: { 2108: { prob: 1000 } } },
      },
    ),
  ],
  雷罚魔女莫甘: [
    chain(
      '雷弧',
      '雷弧击中一名敌人，造成魔力calMTDa的雷属性伤害，并至多再跃向calValue人。',
      { calMTDa: [0.7, 0.85], calValue: [1, 2] },
      { also: { lightning: [900, 'calValue'] } },
    ),
    chain(
      '雷暴锁链',
      '锁链缠住一名敌人，造成魔力calMTDa的雷属性伤害，使其totalTime秒内无法积攒能量，并至多再缠住calValue人。',
      { Range: 7, calMTDa: [1.2, 1.8], calValue: [3, 5], totalTime: [120, 180] },
      { also: { addBuff: { 2176: { prob: 1000 } }, lightning: [1000, 'calValue'] } },
    ),
  ],
  剑术教官罗德: [
    blow('标准斜斩', '教科书般的斜斩，造成武力calPDa的物理伤害。', { calPDa: [1, 1.25] }),
    flurry(
      '十连示范',
      '连斩calValue剑，每剑造成武力calPDa的物理伤害；收势一剑造成武力calPDa1的物理伤害，暴击率提高certainProb。',
      { Range: 2, calPDa: [0.2, 0.3], calPDa1: [0.8, 1.2], calValue: 9, certainProb: [150, 300] },
      {
        strike: { times: 'calValue', interval: 6, cal: ['damage'] },
        strikes: { attack: { delay: 60, cal: ['damage1'] } },
        also: { damage1: ['calPDa1', { addCTR: 'certainProb' }] },
      },
    ),
  ],
  陨星贤者艾瑟琳: [
    bolt(
      '星屑',
      '星屑飞射，造成魔力calMDa的魔法伤害。',
      { calMDa: [1, 1.25] },
      { by: 'bezier', strike: { speed: 16 } },
    ),
    burst(
      '陨星',
      '召来陨星砸向敌阵，每格对其上的敌人造成魔力calMFDa的火属性伤害，正中的格子伤害为其certainProb。',
      { calMFDa: [0.45, 0.68], certainProb: [1500, 2000] },
      { aim: { size: 6 }, extra: { canter: { area: 2, prob: 'certainProb' } } },
    ),
  ],
  急咏者菲菲: [
    bolt('速记法弹', '飞快掷出一枚法弹，造成魔力calMDa的魔法伤害。', { calMDa: [0.9, 1.1] }, { strike: { speed: 18 } }),
    bolt(
      '一口气',
      '念出一道咒文，造成魔力calMDa的魔法伤害；每念一道，都有calProb的概率接着再念一道。',
      { Range: 7, calMDa: [1.1, 1.45], calProb: [500, 600] },
      { first: ['randomNum'] },
    ),
  ],
  先知阿尔文: [
    beam(
      '命运之线',
      '命运之线灼伤一线敌人，造成魔力calMDa的魔法伤害。',
      { Range: 6, calMDa: [0.7, 0.9] },
      { action: 'rangedCasting', strike: { width: 2 } },
    ),
    burst(
      '提前的未来',
      '让一段未来提前降临，每格对其上的敌人造成魔力calMDa的魔法伤害，并召来calValue名民兵里昂；' +
        '有calProb的概率，来的是剑术教官罗德。',
      { calMDa: [0.15, 0.22], calValue: 1, calProb: [100, 200] },
      { by: 'attack', also: { summoning: ['calValue', '10101', 'calProb', '10301'] } },
    ),
  ],
  矿镐矮人布洛克: [
    blow('矿镐', '抡起矿镐猛敲，造成武力calPDa的物理伤害。', { calPDa: [1, 1.25] }),
    sweep(
      '裂地',
      '一镐砸裂地面，对身前的敌人造成武力calPDa的物理伤害，并敲碎他们calValue点物理防御。',
      { Range: 3, calPDa: [1.5, 2.3], calValue: [20, 40] },
      { action: 'thump', also: { addBuff: { 2149: { prob: 1000, attri: { PDEF: 'calValue' } } } } },
    ),
  ],
  火枪手葛丽塔: [
    shot(
      '精准射击',
      '精准的一枪，造成武力calPDa的物理伤害，暴伤提高certainProb。',
      { Range: 8, calPDa: [1, 1.25], certainProb: [100, 250] },
      { sound: 'ASE053', extra: { addCTD: 'certainProb' } },
    ),
    beam(
      '贯穿齐射',
      '架枪齐射，贯穿一线敌人，造成武力calPDa的物理伤害，并使其受到的伤害提高calProb1，持续totalTime秒。',
      { Range: 9, calPDa: [1.6, 2.4], calProb1: [80, 150], totalTime: 240 },
      { action: 'rangedAttack', also: { addBuff: { 2166: { prob: 1000 } } } },
    ),
  ],
  扈从托比: [
    blow('短剑', '短剑小心翼翼地一刺，造成武力calPDa的物理伤害。', { calPDa: [1, 1.25] }),
    smash(
      '冲上前去',
      '高喊主人的名号冲到目标身旁，造成武力calPDa的物理伤害；对初次交手的敌人伤害提高calProb。',
      { Range: 5, calPDa: [1.5, 2.3], calProb: [200, 400] },
      { first: ['blink'], extra: { firstHit: true } },
    ),
  ],
  月影侍女露娜: [
    bolt(
      '月刃',
      '月光凝成的飞刃，造成魔力calMDa的魔法伤害。',
      { calMDa: [0.9, 1.15] },
      { by: 'bezier', strike: { speed: 18 } },
    ),
    blessing(
      '月影',
      '月影笼罩周围的队友，每秒为其恢复魔力calMDa1的生命，持续totalTime秒。',
      { calMDa1: [0.22, 0.38], totalTime: 300 },
      { also: { addBuff: { 2109: { prob: SURE, effectV: 'calMDa1' } } } },
    ),
  ],
  净泉祭司艾莉亚: [
    bolt('水流', '水流冲击敌人，造成魔力calMDa的魔法伤害。', { calMDa: [0.9, 1.15] }, { sound: 'ASE056' }),
    heal(
      '净泉',
      '泉水洗过至多三名受伤的队友，各恢复魔力calMCu的生命。',
      { calMCu: [1.4, 2.2] },
      { aim: { method: 'random', num: 3 } },
    ),
  ],
  盾墙队长索恩: [
    blow(
      '盾击',
      '以盾猛击，造成武力calPDa的物理伤害，并附加自身生命certainProb的伤害。',
      { calPDa: [0.8, 1], certainProb: [8, 15] },
      { sound: 'ASE042', extra: { byMaxHp: 'certainProb' } },
    ),
    sweep(
      '盾墙推进',
      '盾墙向前，造成武力calPDa的物理伤害，有calProb的概率将敌人逼退totalTime秒；自己的双防提高calValue，持续calTime秒。',
      { calPDa: [1.4, 2.1], calProb: [500, 800], totalTime: [45, 75], calValue: [100, 180], calTime: 300 },
      {
        sound: 'ASE042',
        also: { addBuff: { 2147: { prob: 'calProb' } }, toSelf: { addBuff: { 2145: { prob: SURE } } } },
      },
    ),
  ],
  吟游诗人莉瑞尔: [
    bolt('音刃', '拨动琴弦，音刃造成魔力calMWDa的风属性伤害。', { calMWDa: [1, 1.25] }),
    bolt(
      '副歌',
      '唱响副歌，对两名敌人造成魔力calMWDa的风属性伤害，每次再唱都多唱一遍。',
      { Range: 7, calMWDa: [0.85, 1.25] },
      { aim: { method: 'random', num: 2 }, first: ['accumulation'] },
    ),
  ],
  唤石者伊芙: [
    bolt(
      '碎石',
      '碎石飞射，造成魔力calMSDa的土属性伤害。',
      { calMSDa: [1, 1.25] },
      { by: 'bezier', strike: { speed: 20 } },
    ),
    burst(
      '地脉',
      '唤起地脉，岩刺成片突起，每格对其上的敌人造成魔力calMSDa的土属性伤害。',
      { calMSDa: [0.35, 0.5] },
      { aim: { size: 6 }, by: 'attack' },
    ),
  ],
  引雷者多纳尔: [
    bolt(
      '铜锤电光',
      '以铜锤引出电光，造成魔力calMTDa的雷属性伤害，并电去目标certainProb的生命，至多为魔力的certainProb1。',
      { Range: 5, calMTDa: [0.9, 1.15], certainProb: [10, 20], certainProb1: [150, 250] },
      { by: 'attack', extra: { extraDa: ['certainProb', 'certainProb1'] } },
    ),
    bolt(
      '万雷齐发',
      '把攒下的天雷一齐放出，对至多四名敌人造成魔力calMTDa的雷属性伤害，剩余的能量越多伤害越高。',
      { Range: 7, calMTDa: [0.9, 1.4] },
      { aim: { method: 'random', num: 4 }, by: 'attack', extra: { byEnergy: 0.5 } },
    ),
  ],
  秘银剑士瑟兰: [
    blow('附魔斩', '附魔的斩击，造成武力calPDa的物理伤害与魔力calMDa的魔法伤害。', {
      calPDa: [0.6, 0.75],
      calMDa: [0.6, 0.75],
    }),
    pierce(
      '月弧',
      '剑光化作月弧斩开敌群，至多穿过calValue人，造成武力calPDa的物理伤害与魔力calMDa的魔法伤害。',
      { Range: 5, calPDa: [0.9, 1.35], calMDa: [0.9, 1.35], calValue: [3, 5] },
      { action: 'sweepAttack', sound: 'ASE041' },
    ),
  ],
  幻步舞者米娅: [
    whirl(
      '回旋踢',
      '回旋踢出刀光，对紧邻的敌人造成武力calPDa的物理伤害。',
      { Range: 1, calPDa: [0.6, 0.78] },
      { action: 'sweepAttack', reaction: undefined, sound: 'ASE041' },
    ),
    charge(
      '刀舞',
      '舞过敌阵，造成武力calPDa的物理伤害并使敌人流血，每秒损失武力calPDa1的生命；每次命中有calProb的概率更快再次出手。',
      { calPDa: [1.2, 1.8], calPDa1: [0.08, 0.12], calProb: [300, 500], calValue: [20000, 30000] },
      {
        extra: { recoverSpd: ['calProb', 'calValue'] },
        also: { addBuff: { 2101: { prob: 1000, effectV: 'calPDa1' } } },
      },
    ),
  ],
};
