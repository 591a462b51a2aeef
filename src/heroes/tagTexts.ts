/** What a bond does, in words with numbers. */
import { fillIn, kindOf } from '../core/fillIn';
import type { TagRow } from '../core/models/heroRows';
import { damageKinds } from './skillTexts';

const ofRate = (rate: number) => `${Math.round(100 * rate)}%`;
const ofChance = (perMille: number) => `${Math.floor(perMille / 10)}%`;
const ofFrames = (frames: number) => `${Math.floor(frames / 60)}`;

/** By the letters with which a value's key begins; all others are plain numbers. */
const forms: Record<string, (value: number) => string> = {
  ...Object.fromEntries(damageKinds.map((kind) => [kind, ofRate])),
  certainProb: ofChance,
  calProb: ofChance,
  calTime: ofFrames,
  totalTime: ofFrames,
};

/** What the bond does once so many heroes share it. */
export const describeLayer = ({ Intro, Effect }: TagRow, count: number): string =>
  fillIn(Intro[count] ?? '', Effect?.[count], (key, value) => forms[kindOf(key)]?.(value) ?? value);
