/** Normal attack and energy skill of spirits, demons, insects and what alchemists build. */
import { blessing, blow, bolt, burst, chain, charge, flurry, heal, SURE, shot, smash, sweep, whirl } from './shapes';

/**
 * Pairs of skill sketches keyed by hero, the normal attack before the energy skill. A shape gives
 * the defaults, and the last argument overrides them, with `aim`, `strike` and `also` merged key
 * by key. Two numbers run evenly over six levels: [0.95, 1.2] gives 0.95, 1, 1.05, 1.1, 1.15, 1.2.
 * Where a shape `hurts`, any value named like `calPDa`, without a figure, becomes damage of the
 * strike, so a rate meant for a buff needs a figure, as `calRMDa1` has. 痛楚奉还 instead clears
 * `hurts` and lists its damage in `also`, which keeps `calMSDa` out of the blow itself.
 */
export const spirits = {
  噬心术士维克多: [
    bolt(
      '噬心',
      '暗影啃噬一名敌人，造成魔力calMDDa的暗属性伤害，并以目标魔力的calProb反噬其身，至多为自身生命的calProb1；时常留下暗蚀。',
      { calMDDa: [0.95, 1.2], calProb: [150, 250], calProb1: [50, 80] },
      { extra: { byAimMatt: ['calProb', 'calProb1'] }, also: { addBuff: { 2105: { prob: 700 } } } },
    ),
    whirl(
      '黑潮',
      '献出certainProb的生命，唤来黑潮吞噬Range格内的敌人，造成魔力calMDDa的暗属性伤害，每层暗蚀使伤害提高calProb。',
      { Range: 6, calMDDa: [1.4, 2.1], certainProb: [100, 60], calProb: [50, 80] },
      {
        action: 'casting',
        extra: { byMDDa: 'calProb' },
        also: { toSelf: { addBuff: { 2157: { prob: SURE, param: { HP: 'certainProb' } } } } },
      },
    ),
  ],
  圣翼天使塞拉: [
    bolt(
      '羽光',
      '羽光造成魔力calMLDa的光属性伤害，余光再灼痛一次；有calProb的概率恢复自己魔力calMCu的生命。',
      { calMLDa: [0.9, 1.15], calMCu: [0.4, 0.6], calMCu1: [150, 200], calProb: [500, 800] },
      { extra: { recover: ['calProb', 'calMCu1'] } },
    ),
    blessing(
      '圣翼庇护',
      '展开双翼，为周围队友加上魔力calMCu的护盾；下一次天使之羽有机会赐人无敌。',
      { Range: 7, calMCu: [0.8, 1.25], totalTime: 300 },
      { also: { steal: ['Shield', 1000, 'calMCu', 0], holyGuard: [] } },
    ),
  ],
  迷雾之灵: [
    bolt(
      '入肺之雾',
      '雾气钻入敌人的肺，造成魔力calMWDa的风属性伤害，时常使其致盲。',
      { calMWDa: [1, 1.25] },
      { also: { addBuff: { 2104: { prob: 600 } } } },
    ),
    whirl(
      '浓雾',
      '浓雾吞没Range格内的敌人，造成魔力calMWDa的风属性伤害，已被致盲的敌人眩晕calTime秒；再使所有人致盲calValue层。',
      { calMWDa: [1.5, 2.2], calTime: [60, 90], calValue: [1, 3], Range: 5 },
      {
        action: 'casting',
        extra: { isShine: 'calTime' },
        also: { addBuff: { 2104: { prob: 1000, layer: 'calValue' } } },
      },
    ),
  ],
  蝶翼小妖: [
    shot(
      '鳞粉',
      '撒出扎眼的鳞粉，造成武力calPDa的物理伤害，有时使敌人致盲。',
      { Range: 6, calPDa: [0.95, 1.2] },
      { sound: 'ASE040', also: { addBuff: { 2104: { prob: 300 } } } },
    ),
    shot(
      '蜂拥而上',
      '一群小妖蜂拥而上，连击五次，每次造成武力calPDa的物理伤害。',
      { calPDa: [0.45, 0.65] },
      { sound: 'ASE040', repeat: 5 },
    ),
  ],
  源动机甲零式: [
    blow(
      '液压重拳',
      '液压重拳，造成武力calPDa的物理伤害。',
      { calPDa: [1, 1.25] },
      { action: 'thump', sound: 'ASE048' },
    ),
    charge('全速推进', '推进器全开，撞穿敌阵，造成武力calPDa的物理伤害。', { Range: 7, calPDa: [2.1, 3.1] }),
  ],
  冰晶元素: [
    bolt(
      '冰屑',
      '甩出冰屑，造成魔力calMIDa的冰属性伤害，时常使敌人迟缓。',
      { calMIDa: [0.95, 1.2], calProb: [100, 180] },
      { also: { addBuff: { 2110: { prob: 500 } } } },
    ),
    burst(
      '冰刺',
      '冰刺从地面窜起，每格对其上的敌人造成魔力calMIDa的冰属性伤害。',
      { calMIDa: [0.5, 0.75] },
      { by: 'attack' },
    ),
  ],
  石像艾森: [
    blow('石拳', '石拳捶下，造成武力calPDa的物理伤害。', { calPDa: [1, 1.25] }, { action: 'thump', sound: 'ASE058' }),
    whirl(
      '双拳砸地',
      '双拳砸地，造成武力calPDa的物理伤害，有calProb的概率使敌人眩晕totalTime秒；' +
        '自己添上calValue层岩肤，每层化解一次重击。',
      { calPDa: [1.6, 2.4], calProb: [500, 800], totalTime: [60, 90], certainProb: 100, calValue: [1, 3] },
      {
        sound: 'ASE058',
        also: {
          addBuff: { 2107: { prob: 'calProb' } },
          toSelf: { addBuff: { 2169: { prob: SURE, layer: 'calValue' } } },
        },
      },
    ),
  ],
  大地之心: [
    sweep('岩臂横扫', '岩臂横扫身前的敌人，造成武力calPDa的物理伤害与魔力calMSDa的土属性伤害。', {
      calPDa: [0.5, 0.62],
      calMSDa: [0.5, 0.62],
    }),
    whirl(
      '大地隆起',
      '大地隆起，对Range格内的敌人造成自身生命calProb的土属性伤害，使其攻速降低calValue，持续totalTime秒。',
      { Range: 4, calProb: [60, 90], calValue: [100, 160], totalTime: 240 },
      {
        sound: 'ASE058',
        extra: { maxHpByMSDa: 'calProb' },
        also: { addBuff: { 2136: { prob: 1000, attri: { SPD: 'calValue' } } } },
      },
    ),
  ],
  梦魇: [
    blow(
      '爪影',
      '爪影划过，造成武力calPDa的物理伤害，时常蚀去魂魄，每秒损失魔力calRMDa1的生命。',
      { calPDa: [0.9, 1.15], calRMDa1: [0.3, 0.45] },
      { also: { addBuff: { 2102: { prob: 500, effectV: 'calRMDa1' } } } },
    ),
    smash(
      '噩梦',
      '化作噩梦扑向生命最低的敌人，造成武力calPDa的物理伤害，必定暴击，有calProb的概率使其混乱totalTime秒。',
      { Range: 12, calPDa: [1.8, 2.7], calProb: [500, 800], totalTime: [90, 120] },
      {
        aim: { method: 'lessHPV' },
        first: ['blink'],
        extra: { doCTR: true },
        also: { addBuff: { 2115: { prob: 'calProb' } } },
      },
    ),
  ],
  虫巢幼体: [
    blow(
      '啃咬',
      '造成武力calPDa的物理伤害，并把伤害的certainProb化作自己的生命。',
      { calPDa: [1.5, 1.9], certainProb: [200, 400] },
      { extra: { xixue: 'certainProb' } },
    ),
    heal(
      '分食',
      '把吃下的一切分给同巢的幼体，每只恢复武力calPCu的生命。',
      { Range: 6, calPCu: [0.5, 0.8] },
      { aim: { seek: 'mate', method: 'mateSureID', heroID: '10833', num: 99 }, also: { cure: ['heal', 'calPCu'] } },
    ),
  ],
  虫巢之母: [
    chain(
      '触须',
      '触须牵住敌人，造成武力calPDa的物理伤害，并抽取武力calPDa1的生命。',
      { Range: 4, calPDa: [0.9, 1.1], calPDa1: [0.5, 0.8] },
      { sound: 'ASE052', also: { steal: ['HP', 1000, 0, 'calPDa1'] } },
    ),
    whirl(
      '酸液',
      '酸液喷涌，对Range格内的敌人造成武力calPDa的物理伤害，并蚀去calValue点物理防御。',
      { Range: 5, calPDa: [1.3, 2], calValue: [15, 30] },
      { sound: 'ASE055', also: { addBuff: { 2149: { prob: 1000, attri: { PDEF: 'calValue' } } } } },
    ),
  ],
  复仇者卡恩: [
    blow('含恨一斩', '含恨的一斩，造成武力calPDa的物理伤害。', { calPDa: [1, 1.25] }),
    smash(
      '怨恨劈斩',
      '以全部怨恨劈向敌人，造成武力calPDa的物理伤害，自己每失去certainProb的生命，伤害提高certainProb1。',
      { calPDa: [2.4, 3.6], certainProb: 100, certainProb1: [80, 120] },
      { extra: { selfLostHp: ['certainProb', 'certainProb1'] } },
    ),
  ],
  血肉苦修者: [
    blow(
      '锁链',
      '以锁链抽打敌人，造成武力calPDa的物理伤害，有时使其虚弱。',
      { Range: 2, calPDa: [1, 1.25], calProb: [100, 160] },
      { sound: 'ASE052', also: { addBuff: { 2118: { prob: 300 } } } },
    ),
    whirl(
      '痛楚奉还',
      '对周围的敌人造成武力calPDa的物理伤害，自己每失去certainProb的生命，伤害提高certainProb1；' +
        'totalTime秒内，以魔力calMSDa的伤害回敬每个攻击他的人。',
      {
        Range: 3,
        calPDa: [1.2, 1.8],
        certainProb: 100,
        certainProb1: [80, 120],
        totalTime: [180, 300],
        calMSDa: [1, 2],
      },
      {
        hurts: undefined,
        also: {
          damage: ['calPDa', { selfLostHp: ['certainProb', 'certainProb1'] }],
          toSelf: { addBuff: { 2174: { prob: SURE } } },
        },
      },
    ),
  ],
  小恶魔: [
    blow(
      '叉子标记',
      '拿叉子戳出标记，造成武力calPDa的物理伤害。',
      { calPDa: [0.95, 1.2] },
      { also: { addBuff: { 2116: { prob: 1000 } } } },
    ),
    blow('怪叫乱戳', '怪叫着乱戳五下，每下造成武力calPDa的物理伤害。', { calPDa: [0.45, 0.65] }, { repeat: 5 }),
  ],
  爆孢甲虫: [
    shot(
      '孢子',
      '射出孢子，造成武力calPDa的物理伤害。',
      { calPDa: [1, 1.25] },
      { by: 'bezier', strike: { speed: 14 }, sound: 'ASE055' },
    ),
    burst(
      '孢子云',
      '孢子云笼罩一片敌人，每格对其上的敌人造成武力calPDa的物理伤害。',
      { calPDa: [0.55, 0.8] },
      { aim: { size: 5 }, sound: 'ASE055' },
    ),
  ],
  毒囊虫: [
    bolt(
      '毒液',
      '喷吐毒液，造成魔力calMPDa的毒属性伤害，并使其每秒损失魔力calMPDa1的生命；若敌人早已中毒，' +
        '自己恢复魔力calMCu的生命，并使其受到的治疗降低calProb。',
      { calMPDa: [0.75, 0.95], calMPDa1: [0.05, 0.08], calMCu: [0.2, 0.3], calProb: [150, 250], calTime: 240 },
      {
        extra: { toxin: ['calMCu', 'calTime', 'calProb'] },
        also: { addBuff: { 2103: { prob: 1000, effectV: 'calMPDa1' } } },
      },
    ),
    whirl(
      '毒雾',
      '毒囊破裂，对Range格内的敌人造成魔力calMPDa的毒属性伤害，并引爆他们身上的毒，造成其每秒伤害的certainProb。',
      { Range: 5, calMPDa: [1, 1.5], certainProb: [2000, 3000] },
      { action: 'casting', extra: { costPoisonlayer: ['certainProb'] } },
    ),
  ],
  复仇幼后: [
    blow(
      '镰肢',
      '镰肢劈斩，造成武力calPDa的物理伤害，并留下标记。',
      { calPDa: [0.95, 1.2] },
      { also: { addBuff: { 2116: { prob: 1000 } } } },
    ),
    flurry(
      '疯狂连斩',
      '连斩六次，每次造成武力calPDa的物理伤害，随后陷入狂热：攻速提高calValue，武力提高certainProb，' +
        '直到打完calValue1次普通攻击。',
      { Range: 2, calPDa: [0.4, 0.6], calValue: [60, 100], certainProb: [100, 200], certainProb1: 100, calValue1: 4 },
      { strike: { times: 6, interval: 6 }, also: { toSelf: { addBuff: { 2175: { prob: SURE } } } } },
    ),
  ],
  战虫堡垒: [
    blow(
      '甲壳碾压',
      '甲壳碾压，造成武力calPDa的物理伤害，并把伤害的calProb化作护盾。',
      { calPDa: [1, 1.25], calProb: [200, 350] },
      { sound: 'ASE048', extra: { byDaAddShield: ['calProb'] } },
    ),
    whirl(
      '震甲',
      '对周围的敌人造成武力calPDa的物理伤害，totalTime秒内附近的敌人只想攻击他；先以甲壳承受calTime秒的攻击，' +
        '再把其中calProb1化作护盾。',
      {
        Range: 3,
        calPDa: [1.2, 1.8],
        totalTime: [180, 240],
        calTime: 180,
        calProb1: [300, 500],
        calProb2: [50, 100],
        calTime1: 240,
        calValue: [60, 100],
        certainProb: [200, 300],
      },
      { also: { toSelf: { addBuff: { 2117: { prob: SURE }, 2129: { prob: SURE, time: 'totalTime' } } } } },
    ),
  ],
  镜中魔影: [
    blow(
      '虚实之刃',
      '虚实难辨的一刀，造成武力calPDa的物理伤害，并留下一道镜痕。',
      { calPDa: [0.95, 1.2] },
      { also: { addBuff: { 2173: { prob: 1000 } } } },
    ),
    smash(
      '镜中人',
      '从镜中唤出自己的分身，并斩向敌人，造成武力calPDa的物理伤害，留下calValue道镜痕。',
      { Range: 3, calPDa: [1.6, 2.4], calValue: [2, 4] },
      { also: { addBuff: { 2173: { prob: 1000, layer: 'calValue' } } } },
    ),
  ],
  百炼机兵: [
    blow(
      '钢臂',
      '钢臂抡击，造成武力calPDa的物理伤害，每次出手都使自己的物理防御提高calValue。',
      { calPDa: [1, 1.25], calValue: [4, 8] },
      { sound: 'ASE048', also: { toSelf: { addBuff: { 2132: { prob: SURE, attri: { PDEF: 'calValue' } } } } } },
    ),
    whirl(
      '蒸汽',
      '放出蒸汽，对周围的敌人造成武力calPDa的物理伤害，将其灼伤，每秒损失魔力calMFDa1的生命，' +
        '有calProb的概率吓退他们。',
      { calPDa: [1.2, 1.8], calMFDa1: [0.8, 1.2], calProb: [400, 600] },
      { sound: 'ASE044', also: { addBuff: { 2122: { prob: 1000, effectV: 'calMFDa1' }, 2147: { prob: 'calProb' } } } },
    ),
  ],
};
