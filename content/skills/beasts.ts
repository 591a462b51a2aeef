/** Normal attack and energy skill of goblins, orcs, beasts and dragons. */
import {
  beam,
  blessing,
  blow,
  bolt,
  breath,
  burst,
  chain,
  charge,
  flurry,
  pierce,
  pounce,
  SURE,
  shot,
  smash,
  stance,
  sweep,
  whirl,
} from './shapes';

/**
 * Each hero has a pair, and the order counts: normal attack first, energy skill second.
 * Placeholders in a text are keys of its values, and strings under also, extra and strikes often
 * name the same keys, so a renamed key has to change in all of these places. Where one key begins
 * another, as calPDa and calPDa1, the shorter must come first in the text as well, or the test of
 * the texts fails. An entry that sets hurts to undefined lists its damage under also itself. The
 * first elemental key among the values also decides the colour of the effects.
 */
export const beasts = {
  毒牙猎手吱吱: [
    shot(
      '毒吹箭',
      '吹出涂毒的小箭，造成武力calPDa的物理伤害，并使没有中毒的敌人中毒，每秒损失魔力calMPDa的生命。',
      { Range: 6, calPDa: [0.9, 1.15], calMPDa: [0.4, 0.6] },
      { hurts: undefined, also: { damage: ['calPDa'], poison: ['calMPDa'] } },
    ),
    shot(
      '毒镖雨',
      '一把毒镖撒向人群，对至多四名敌人造成武力calPDa的物理伤害，并使其中毒，每秒损失魔力calMPDa1的生命。',
      { calPDa: [0.9, 1.4], calMPDa1: [0.3, 0.5] },
      { aim: { method: 'random', num: 4 }, also: { addBuff: { 2103: { prob: 1000, effectV: 'calMPDa1' } } } },
    ),
  ],
  战鼓手咚嘎: [
    blow('鼓槌', '抡起鼓槌敲敌人，造成魔力calMDa的魔法伤害。', { calMDa: [0.9, 1.15] }, { sound: 'ASE048' }),
    blessing(
      '擂鼓',
      '擂响战鼓，使周围队友的攻速提高calProb，持续totalTime秒。',
      { calProb: [150, 250], totalTime: 360 },
      { sound: 'ASE048', also: { addBuff: { 2134: { prob: SURE, attri: { SPD: 'calProb' } } } } },
    ),
  ],
  赤影屠夫古尔: [
    blow(
      '双刃',
      '斩击敌人，造成武力calPDa的物理伤害；自己的伤势不比目标重时，有calProb的概率再斩一刀。',
      { calPDa: [0.85, 1.05], calProb: [500, 700] },
      { strikes: { attack2: { delay: 12, condition: [{ type: 'compareHpHeight' }] } } },
    ),
    whirl(
      '旋身屠戮',
      '旋身屠戮周围的敌人，造成武力calPDa的物理伤害，生命不高于certainProb的敌人当场毙命。',
      { calPDa: [1.6, 2.4], certainProb: [80, 150] },
      { extra: { beheaded: 'certainProb' } },
    ),
  ],
  爆破狂人噼啪: [
    chain('背包电弧', '电弧从背包连向敌人，造成武力calPDa的物理伤害。', { Range: 7, calPDa: [1, 1.25] }),
    burst(
      '清空库存',
      '向敌群连抛三枚炸弹，每枚在每格对其上的敌人造成武力calPDa的物理伤害。',
      { calPDa: [0.15, 0.22] },
      { by: 'bezier', strike: { speed: 14 }, repeat: 3 },
    ),
  ],
  狼骑士洛加尔: [
    blow(
      '借势挥矛',
      '借冲势挥矛，造成武力calPDa的物理伤害，离目标越远伤害越高。',
      { Range: 3, calPDa: [0.75, 0.95] },
      { extra: { byDis: [1100, 1] } },
    ),
    smash(
      '人狼同扑',
      '人狼同时扑向目标身后，造成武力calPDa的物理伤害并撕开伤口，每秒损失武力calPDa1的生命。',
      { Range: 5, calPDa: [2.1, 3.1], calPDa1: [0.15, 0.2] },
      { first: ['blink'], also: { addBuff: { 2101: { prob: 1000, effectV: 'calPDa1' } } } },
    ),
  ],
  报丧鸦: [
    bolt(
      '啄咒',
      '啄击并低声诅咒，造成魔力calMDDa的暗属性伤害，有时使敌人的伤害降低calProb。',
      { Range: 5, calMDDa: [1, 1.25], calProb: [60, 100] },
      { also: { addBuff: { 2163: { prob: 400 } } } },
    ),
    pierce(
      '鸦群',
      '鸦群掠过至多calValue名敌人，造成魔力calMDDa的暗属性伤害，并从每人身上夺走calValue1点幸运。',
      { calValue: [3, 5], calValue1: [10, 20], calMDDa: [1.7, 2.5] },
      { also: { steal: ['LUCK', 1000, 'calValue1', 'calValue1'] } },
    ),
  ],
  驮岩巨龟: [
    whirl(
      '沉重一踏',
      '缓慢而沉重的一踏，对紧邻的敌人造成武力calPDa的物理伤害，并附加自身生命certainProb的伤害。',
      { Range: 1, calPDa: [0.7, 0.9], certainProb: [6, 10] },
      { extra: { byMaxHp: 'certainProb' } },
    ),
    whirl(
      '缩壳',
      '震退四周的敌人，造成武力calPDa的物理伤害，随后缩入壳中calTime秒：无法行动，受到的伤害降低certainProb，' +
        '每秒恢复魔力calMCu的生命。',
      { calPDa: [1.4, 2.1], totalTime: 60, calTime: [180, 240], certainProb: [300, 500], calMCu: [3, 5] },
      { also: { addBuff: { 2147: { prob: 700 } }, toSelf: { addBuff: { 2146: { prob: SURE } } } } },
    ),
  ],
  疾风隼: [
    blow('俯冲', '俯冲一啄，造成武力calPDa的物理伤害。', { Range: 4, calPDa: [0.95, 1.2] }, { sound: 'ASE040' }),
    pounce(
      '乘风',
      '乘风连续俯冲，对至多三名敌人造成武力calPDa的物理伤害，有时标出目标，calTime秒内队友会优先攻击他。',
      { Range: 6, calPDa: [1.1, 1.6], calTime: [120, 180] },
      { sound: 'ASE040', also: { addBuff: { 2114: { prob: 400 } } } },
    ),
  ],
  雷鳗: [
    chain(
      '电链',
      '放出电链缠住敌人，造成魔力calMTDa的雷属性伤害，有时再跃向另一人。',
      { Range: 5, calMTDa: [0.8, 1], calValue: 1 },
      { also: { lightning: [600, 'calValue'] } },
    ),
    whirl(
      '水花四溅',
      '水花四溅，对Range格内的敌人共造成魔力calMTDa的雷属性伤害，由他们平分。',
      { Range: 6, calMTDa: [4, 6] },
      { action: 'casting', hurts: undefined, sound: 'ASE051', also: { totalDamage: ['calMTDa'] } },
    ),
  ],
  醉拳熊猫阿滚: [
    blow(
      '醉掌',
      '晃晃悠悠的一掌拍向随便哪个敌人，造成武力calPDa的物理伤害，外加一点后劲。',
      { calPDa: [1, 1.25], calValue: [10000, 30000] },
      { aim: { method: 'random' }, extra: { byDamage: 'calValue' } },
    ),
    charge(
      '醉滚',
      '一记翻滚压倒成片敌人，造成武力calPDa的物理伤害，有calProb的概率使其眩晕totalTime秒。',
      { Range: 5, calPDa: [1.8, 2.6], calProb: [400, 600], totalTime: 60 },
      { also: { addBuff: { 2107: { prob: 'calProb' } } } },
    ),
  ],
  不死鸟: [
    bolt(
      '火雨',
      '尾羽洒下火雨，对两名敌人造成魔力calMFDa的火属性伤害，有时将其点燃，每秒损失魔力calMFDa1的生命。',
      { calMFDa: [0.6, 0.75], calMFDa1: [0.1, 0.15] },
      { aim: { method: 'random', num: 2 }, also: { addBuff: { 2122: { prob: 400, effectV: 'calMFDa1' } } } },
    ),
    beam(
      '烈焰横掠',
      '烈焰横掠战场，对一线敌人造成魔力calMFDa的火属性伤害并点燃他们，每秒损失魔力calMFDa1的生命。',
      { calMFDa: [1.4, 2.1], calMFDa1: [0.2, 0.3] },
      { strike: { width: 10 }, also: { addBuff: { 2122: { prob: SURE, effectV: 'calMFDa1' } } } },
    ),
  ],
  苍狼王芬里斯: [
    blow(
      '王者撕咬',
      '造成武力calPDa的物理伤害，目标每失去certainProb的生命，伤害提高certainProb1。',
      { calPDa: [0.9, 1.15], certainProb: 100, certainProb1: [40, 60] },
      { extra: { byLostHp: ['certainProb', 'certainProb1'] } },
    ),
    pounce(
      '长嗥',
      '率狼影扑向至多四名敌人，造成武力calPDa的物理伤害，自己的武力提高calProb，持续totalTime秒。',
      { Range: 6, calPDa: [1.1, 1.7], calProb: [100, 180], totalTime: 360 },
      { aim: { num: 4 }, also: { toSelf: { addBuff: { 2151: { prob: SURE, attri: { PATT: 'calProb' } } } } } },
    ),
  ],
  嗜血鬣狗: [
    blow(
      '撕咬',
      '撕开伤口，造成武力calPDa的物理伤害，并使目标流血，每秒损失武力calPDa1的生命。',
      { calPDa: [0.85, 1.05], calPDa1: [0.08, 0.12] },
      { also: { addBuff: { 2101: { prob: 1000, effectV: 'calPDa1' } } } },
    ),
    smash(
      '扑咬',
      '扑向一名流血的敌人，造成武力calPDa的物理伤害；取其性命则生命上限提高calProb。',
      { Range: 6, calPDa: [2.2, 3.3], calProb: [50, 100] },
      { aim: { method: 'haveBuff', buffID: '2101' }, first: ['blink'], extra: { isDieAddHp: 'calProb' } },
    ),
  ],
  铁甲犀: [
    blow('顶撞', '一头顶上去，造成武力calPDa的物理伤害。', { calPDa: [1, 1.25] }, { sound: 'ASE048' }),
    charge(
      '低头冲锋',
      '低头冲锋，撞开沿途的敌人，造成武力calPDa的物理伤害，有calProb的概率将其撞晕totalTime秒。',
      { calPDa: [1.8, 2.7], calProb: [400, 600], totalTime: 60 },
      { also: { addBuff: { 2107: { prob: 'calProb' } } } },
    ),
  ],
  霜鬃战狼: [
    flurry(
      '利爪',
      '两爪连击，每爪造成武力calPDa的物理伤害，每第calValue爪多造成武力calPDa1的伤害。',
      { calPDa: [0.5, 0.62], calPDa1: [0.3, 0.5], calValue: 5 },
      { strike: { times: 2 }, extra: { acc: ['calValue', 'calPDa1'] } },
    ),
    pounce('穿梭撕咬', '在敌群中穿梭，撕咬至多三名敌人，造成武力calPDa的物理伤害。', {
      Range: 4,
      calPDa: [1.3, 1.9],
    }),
  ],
  远古巨龙奥索: [
    sweep('龙爪', '龙爪拍向身前的敌人，造成武力calPDa的物理伤害与魔力calMDa的魔法伤害。', {
      calPDa: [0.5, 0.62],
      calMDa: [0.5, 0.62],
    }),
    breath(
      '龙息',
      '龙息横扫面前的战场，每格对其上的敌人造成魔力calMFDa的火属性伤害。',
      { Range: 7, calMFDa: [0.35, 0.52] },
      { strike: { delay: 20 } },
    ),
  ],
  炉心火龙: [
    blow('滚烫撕咬', '滚烫的撕咬，造成武力calPDa的物理伤害与魔力calMFDa的火属性伤害。', {
      calPDa: [0.5, 0.62],
      calMFDa: [0.5, 0.62],
    }),
    breath('熔岩吐息', '向面前喷出熔岩，每格对其上的敌人造成魔力calMFDa的火属性伤害。', { calMFDa: [0.45, 0.68] }),
  ],
  图腾祭司莫卡: [
    blow('图腾柱', '以图腾柱敲击敌人，造成魔力calMDa的魔法伤害。', { calMDa: [0.9, 1.15] }, { sound: 'ASE048' }),
    stance(
      '竖起图腾',
      '先守护Range格内的队友calTime秒，每有一人便使大家的双防提高calValue；再为他们疗伤calTime1秒，' +
        '每秒恢复魔力calMCu的生命。',
      { calTime: 180, calTime1: 240, calValue: [15, 30], calMCu: [0.4, 0.65] },
      { made: 'heal', also: { addBuff: { 2112: { prob: SURE } } } },
    ),
  ],
  哥布林窃贼咕叽: [
    blow('捅一下', '匕首捅一下，造成武力calPDa的物理伤害。', { calPDa: [1, 1.25] }),
    smash(
      '背刺',
      '闪到目标身后连捅四刀，每刀造成武力calPDa的物理伤害，取其性命则暴伤提高certainProb；随后隐匿totalTime秒。',
      { Range: 5, calPDa: [0.55, 0.8], certainProb: [100, 200], totalTime: [60, 90] },
      {
        first: ['blink'],
        repeat: 4,
        sound: 'ASE041',
        extra: { isDieAddCRD: 'certainProb' },
        also: { toSelf: { addBuff: { 2156: { prob: SURE } } } },
      },
    ),
  ],
  龙血斗士伊格: [
    blow('燃血之拳', '燃着龙血的拳头，造成武力calPDa的物理伤害。', { calPDa: [1, 1.25] }, { sound: 'ASE044' }),
    smash(
      '龙血沸腾',
      '恢复已损失生命的certainProb，身形暴涨，一拳造成武力calPDa的物理伤害，多半将目标轰晕totalTime秒。',
      { calPDa: [2.2, 3.3], certainProb: [100, 200], totalTime: [60, 90], add: [1.1, 1.2] },
      {
        extra: { recoverByLostHp: ['certainProb'] },
        also: { addBuff: { 2107: { prob: 700 } }, toSelf: { addBuff: { 2152: { prob: SURE } } } },
      },
    ),
  ],
  破阵弩手卡卡: [
    shot('弩箭', '弩箭直射，造成武力calPDa的物理伤害。', { Range: 8, calPDa: [1, 1.25] }),
    pierce('巨弩箭', '一支巨弩箭贯穿敌阵，至多穿过calValue人，造成武力calPDa的物理伤害。', {
      Range: 9,
      calPDa: [1.6, 2.4],
      calValue: [3, 4],
    }),
  ],
  踏云麒麟: [
    whirl('祥云踏落', '祥云踏落，对紧邻的敌人造成武力calPDa的物理伤害与魔力calMDa的魔法伤害。', {
      Range: 1,
      calPDa: [0.6, 0.75],
      calMDa: [0.6, 0.75],
    }),
    blessing(
      '瑞光普照',
      '治愈周围的队友，恢复魔力calMCu的生命；瑞光在calTime秒内震慑近旁的敌人，每秒造成魔力calMIDa的冰属性伤害，' +
        '并使其攻速降低calProb。',
      { calMCu: [1.2, 1.9], calTime: [240, 300], calMIDa: [0.2, 0.3], calProb: [150, 250], Range1: 3 },
      { also: { cure: ['heal', 'calMCu'], toSelf: { addBuff: { 2148: { prob: SURE } } } } },
    ),
  ],
};
