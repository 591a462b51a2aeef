/** A hero's three skills, and what they do in words with numbers. */
import type { PassiveRow, SkillRow } from '../battle/skillRows';
import { cfgMgr } from '../core/cfgMgr';
import { fillIn, kindOf } from '../core/fillIn';
import type { HeroRow } from '../core/models/heroRows';

/** The normal, the energy and the passive skill, as buttons name them */
export const skillPositions = ['0', '1', '2'] as const;
export type SkillPos = (typeof skillPositions)[number];

export const MAX_SKILL_LEVEL = 6;

const percent = (value: number) => `${value.toFixed(2)}%`;
const ofRate = (rate: number) => percent(rate * 100);
const ofChance = (perMille: number) => percent(perMille / 10);
const ofFrames = (frames: number) => (frames / 60).toFixed(2);

const damages =
  'calPDa calRPDa calPCu calMDa calMFDa calMPDa calMLDa calMDDa calMWDa calMSDa calMTDa calMIDa calRMDa calMCu';
/** Damage and healing, by the letters with which the keys of such values begin */
export const damageKinds = damages.split(' ');

/** How values are written, by the same letters; all others are plain numbers. */
const forms: Record<string, (value: number) => string> = {
  ...Object.fromEntries([...damageKinds, 'calHp'].map((kind) => [kind, ofRate])),
  certainProb: ofChance,
  calProb: ofChance,
  calTime: ofFrames,
  totalTime: ofFrames,
};

export function skillOf({ Nskill, Eskill, Pskill }: HeroRow, position: SkillPos): SkillRow | PassiveRow {
  if (position === '2') return cfgMgr.getData('PSkill')[Pskill]!;
  return cfgMgr.getData('NESkill')[position === '0' ? Nskill : Eskill]!;
}

/** A value of a skill as its description shows it. */
export const skillValue = (key: string, value: number): string | number => forms[kindOf(key)]?.(value) ?? value;

/** How much of its written chance a skill has in the hands of a hero with this luck. */
export const luckFactor = (luck: number): number => Math.max(0, luck / 200);

/** The description of a skill at a level. Its chances are the written ones, or those at a `factor` of them. */
export const describeSkill = ({ Intro, Value }: SkillRow | PassiveRow, level: number, factor = 1): string =>
  fillIn(Intro, Value, (key, values: number[]) => skillValue(key, withLuck(key, values[level - 1]!, factor)));

const withLuck = (key: string, value: number, factor: number): number =>
  kindOf(key) === 'calProb' ? factor * value : value;

const INK = '#462019';
const GAIN = '#3FD632';
/** Kinds whose gain is a plain number */
const plain = ['Range', 'calValue'];

/** The description as rich text, with what the next level adds to each value in green. */
export function describeNextLevel({ Intro, Value }: SkillRow | PassiveRow, level: number, factor: number): string {
  const ink = (text: string) => `<color=${INK}>${text}</color>`;
  const text = fillIn(Intro, Value, (key, values: number[]) => {
    const now = withLuck(key, values[level - 1]!, factor);
    const gain = withLuck(key, values[level]!, factor) - now;
    const written = skillValue(key, now);
    if (gain === 0) return written;
    const isPlain = plain.includes(kindOf(key));
    const more = isPlain ? gain.toFixed(2) : skillValue(key, gain);
    return `${ink(`${written}${isPlain ? '' : ' '}(`)}<color=${GAIN}>${more}▲</color>${ink(')')}`;
  });
  return ink(text);
}
