/** A hero's three skills, and what they do in words with numbers. */
import type { PassiveRow, SkillRow } from '../battle/skillRows';
import { cfgMgr } from '../core/cfgMgr';
import type { HeroRow } from '../core/models/heroRows';
import { toolMgr } from '../core/toolMgr';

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
export const skillValue = (key: string, value: number): string =>
  forms[toolMgr.getTypeString(key) ?? '']?.(value) ?? `${value}`;

/** How much of its written chance a skill has in the hands of a hero with this luck. */
export const luckFactor = (luck: number): number => Math.max(0, luck / 200);

/** The description of a skill at a level. Its chances are the written ones, or those at a `factor` of them. */
export function describeSkill({ Intro, Value }: SkillRow | PassiveRow, level: number, factor = 1): string {
  return Object.entries(Value).reduce((text, [key, values]) => {
    const isChance = toolMgr.getTypeString(key) === 'calProb';
    return text.replace(key, () => skillValue(key, values[level - 1]! * (isChance ? factor : 1)));
  }, Intro);
}

const INK = '#462019';
const GAIN = '#3FD632';
/** Kinds whose gain is a plain number */
const plain = ['Range', 'calValue'];

/** The description as rich text, with what the next level adds to each value in green. */
export function describeNextLevel({ Intro, Value }: SkillRow | PassiveRow, level: number, factor: number): string {
  const ink = (text: string) => `<color=${INK}>${text}</color>`;
  const text = Object.entries(Value).reduce((described, [key, values]) => {
    const kind = toolMgr.getTypeString(key) ?? '';
    const [now, next] = [values[level - 1]!, values[level]!].map((value) => value * (kind === 'calProb' ? factor : 1));
    const written = skillValue(key, now!);
    if (now === next) return described.replace(key, () => written);
    const isPlain = plain.includes(kind);
    const gain = isPlain ? (next! - now!).toFixed(2) : skillValue(key, next! - now!);
    const grown = `${ink(`${written}${isPlain ? '' : ' '}(`)}<color=${GAIN}>${gain}▲</color>${ink(')')}`;
    return described.replace(key, () => grown);
  }, Intro);
  return ink(text);
}
