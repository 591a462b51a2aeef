import type { SkillRow } from '../../src/battle/skillRows';
import { table } from '../../src/core/tables';
import { mapValues } from '../records';
import { type SkillSketch, skill } from '../skills/rows';
import { bolt, burst, chain, shot } from '../skills/shapes';

/** What buffs cast. Where a talent, a bond or a passive says how much damage it deals, that takes the place of the value here. */
const sketches: Record<string, SkillSketch> = {
  B00001: shot(
    '爆裂弹',
    '爆裂弹造成武力calPDa的物理伤害，并波及目标身旁的敌人，造成武力calPDa1的物理伤害。',
    { Range: 8, calPDa: [1.4, 1.8], calPDa1: [0.6, 0.9] },
    { sound: 'ASE049', extra: { around: ['calPDa1'] } },
  ),
  B00002: chain('魔导电光', '背上的装置射出电光，造成魔力calMDa的魔法伤害。', { Range: 20, calMDa: 1.5 }),
  B00003: bolt('火球', '唤来的火球造成魔力calMFDa的火属性伤害。', { calMFDa: 0.8 }, { strike: { speed: 18 } }),
  B00004: bolt('落雷', '落雷造成魔力calMTDa的雷属性伤害。', { calMTDa: 0.8 }, { by: 'attack' }),
  B00005: bolt('冰锥', '冰锥造成魔力calMIDa的冰属性伤害。', { calMIDa: 0.8 }, { by: 'attack' }),
  B00006: bolt('炉心火球', '火球造成魔力calMFDa的火属性伤害。', { Range: 8, calMFDa: 0.6 }, { strike: { speed: 18 } }),
  B00007: burst(
    '抛射炸弹',
    '炸弹落地，每格对其上的敌人造成武力calPDa的物理伤害。',
    { Range: 8, calPDa: 0.3 },
    { aim: { size: 3 }, strike: { speed: 14 } },
  ),
  B00008: chain('临终毒咒', '毒虫死前的诅咒缠上凶手。', {}, { hurts: undefined, sound: 'ASE055' }),
  B00009: bolt('图腾之愈', '图腾为队友疗伤。', {}, { by: 'attack', hurts: undefined, sound: 'ASE047' }),
  B00010: shot(
    '烟火',
    '一枚烟火，造成武力calPDa的物理伤害。',
    { Range: 8, calPDa: [0.5, 0.75] },
    { aim: { method: 'random' }, hurts: undefined, sound: 'ASE044', also: { effectDamage: ['calPDa'] } },
  ),
  B00011: chain('天雷', '天雷顺着魔力落下，造成魔力calMTDa的雷属性伤害。', { Range: 20, calMTDa: [0.8, 1.3] }),
};

/** The explosive bullet takes the place of a normal attack; all others come on top of one. */
const type = (id: string): SkillRow['Type'] => (id === 'B00001' ? 'normal' : 'call');

export default table(
  'BSkill',
  mapValues(sketches, (sketch, id) => skill(id, type(id), sketch)),
);
