/*
 * Defines the twelve rune sets and turns each into a table row. An entry gives its two texts as a
 * pair and leaves out whatever follows from its id; the export at the end fills in the id, the
 * handler name and the texts keyed by the number of runes. The numbers in the texts are typed by
 * hand and do not follow the effect values, so both have to be changed together.
 */
import type { RuneRow } from '../../src/core/models/runeRows';
import { table } from '../../src/core/tables';
import { mapValues } from '../records';

/**
 * Hides the built-in `Set` within this module. `certainProb` is per mille, but the unit of
 * `calValue` depends on the set: 4001 writes 12% as 120, 4004 writes 70% as 0.7, and 4010 writes a
 * chance of 25% as 0.25. Times count sixty to the second, as the one second of 4008 is a `calTime`
 * of 60. Check the text of a set before copying its values to another.
 */
type Set = Omit<RuneRow, 'GSID' | 'Handle' | 'Intro'> & { Intro: [two: string, four: string] };

/** Rune sets. `Effect2` counts from two runes of a set on one hero, `Effect4` with four; shares are per mille. */
const sets: Record<number, Set> = {
  4001: {
    Name: '饮血之牙',
    Intro: ['武力提升15%。', '造成伤害的12%转为生命。'],
    Story: '第一位持有者从未受过伤，也从未吃过一顿热饭。',
    Effect2: { certainProb: 150 },
    Effect4: { calValue: 120 },
    OnEvent: [],
  },
  4002: {
    Name: '先声之号',
    Intro: ['武力提升15%。', '开战时立即可以攻击。'],
    Story: '号声响起时，战斗其实已经结束了一半。',
    Effect2: { certainProb: 150 },
    Effect4: { calValue: 1000 },
    OnEvent: [],
  },
  4003: {
    Name: '猎首之斧',
    Intro: ['武力提升15%。', '目标每失去10%生命，对其伤害增加5%。'],
    Story: '猎人说它只追受伤的猎物，因为没受伤的都跑了。',
    Effect2: { certainProb: 150 },
    Effect4: { calValue: 0.1, certainProb: 50 },
    OnEvent: ['onBeforeCal'],
  },
  4004: {
    Name: '晴空之眼',
    Intro: ['魔力提升15%。', '生命高于70%时，幸运提升30%。'],
    Story: '戴上它的人都说天气很好，哪怕正在下雨。',
    Effect2: { certainProb: 150 },
    Effect4: { calValue: 0.7, certainProb: 300 },
    OnEvent: ['onAfterHurt'],
  },
  4005: {
    Name: '回响之核',
    Intro: ['魔力提升15%。', '击杀敌人时获得30%的能量。'],
    Story: '每一声呼喊都会回来，只是换了一种声音。',
    Effect2: { certainProb: 150 },
    Effect4: { certainProb: 300 },
    OnEvent: ['onKillHero'],
  },
  4006: {
    Name: '初雪之印',
    Intro: ['魔力提升15%。', '对生命高于70%的敌人伤害增加20%。'],
    Story: '落在完整的东西上，雪才好看。',
    Effect2: { certainProb: 150 },
    Effect4: { calValue: 0.7, certainProb: 200 },
    OnEvent: ['onBeforeCal'],
  },
  4007: {
    Name: '磐石之肤',
    Intro: ['生命提升15%。', '受到的伤害减少12%。'],
    Story: '匠人把山脚磨薄了一指，山没有发现。',
    Effect2: { certainProb: 150 },
    Effect4: { calValue: 120 },
    OnEvent: [],
  },
  4008: {
    Name: '春龙之缚',
    Intro: ['生命提升15%。', '受击时有10%的概率以枝蔓束缚敌人1秒。'],
    Story: '春天来临时，林中的龙会伸个懒腰，森林跟着动一动。',
    Effect2: { certainProb: 150 },
    Effect4: { certainProb: 100, calTime: 60 },
    Value: {},
    OnEvent: ['onBeHurt'],
  },
  4009: {
    Name: '残垣之壁',
    Intro: ['生命提升15%。', '生命不高于50%时，物理与魔法防御提升40%。'],
    Story: '城墙塌了一半，守军反而不再后退。',
    Effect2: { certainProb: 150 },
    Effect4: { calValue: 0.5, certainProb: 400 },
    OnEvent: ['onAfterHurt'],
  },
  4010: {
    Name: '逐日之箭',
    Intro: ['暴击率提升12%。', '攻击时有25%的概率无视目标50%的防御。'],
    Story: '射向太阳的箭没有落下来，人们只好相信它到了。',
    Effect2: { certainProb: 120 },
    Effect4: { calValue: 0.25, certainProb: 500 },
    OnEvent: ['onBeforeCal'],
  },
  4011: {
    Name: '困兽之角',
    Intro: ['暴击率提升12%。', '每失去10%生命，暴伤提升8%。'],
    Story: '角上的每一道裂痕，都对应着一位不再出现的猎人。',
    Effect2: { certainProb: 120 },
    Effect4: { calValue: 0.1, certainProb: 80 },
    OnEvent: ['onAfterHurt'],
  },
  4012: {
    Name: '余烬之心',
    Intro: ['暴击率提升12%。', '倒下时爆炸，对附近敌人造成自身生命25%的真实伤害。'],
    Story: '火熄灭以后，请再等一会儿。',
    Effect2: { certainProb: 120 },
    Effect4: { calValue: 3, certainProb: 250 },
    OnEvent: ['onDead'],
    EffectData: { hit: { sp: 'fire', anim: 'area', target: 'selfArea', scale: 2 } },
  },
};

/**
 * Set 4003 becomes a row with `GSID` 4003, `Handle` 'Rune4003' and its texts under 2 and 4, the
 * rune counts at which they apply. The id arrives as a string key, hence the `Number`; other
 * tables collect these `GSID` values as numbers. `Intro` is taken out of the entry first, so the
 * pair itself never reaches the row.
 */
export default table(
  'Runes',
  mapValues(sets, ({ Intro: [two, four], ...set }, id) => ({
    ...set,
    GSID: Number(id),
    Handle: `Rune${id}`,
    Intro: { 2: two, 4: four },
  })),
);
