/** What a bond does, in words with numbers. */
import type { TagRow } from '../core/models/heroRows';
import { toolMgr } from '../core/toolMgr';

const rates =
  'calPDa calRPDa calPCu calMDa calMFDa calMPDa calMLDa calMDDa calMWDa calMSDa calMTDa calMIDa calRMDa calMCu';
const ofChance = (perMille: number) => `${Math.floor(perMille / 10)}%`;
const ofFrames = (frames: number) => `${Math.floor(frames / 60)}`;

/** By the letters with which a value's key begins; all others are plain numbers. */
const forms: Record<string, (value: number) => string> = {
  ...Object.fromEntries(rates.split(' ').map((kind) => [kind, (rate: number) => `${Math.round(100 * rate)}%`])),
  certainProb: ofChance,
  calProb: ofChance,
  calTime: ofFrames,
  totalTime: ofFrames,
};

/** What the bond does once so many heroes share it. */
export function describeLayer({ Intro, Effect }: TagRow, count: number): string {
  return Object.entries(Effect?.[count] ?? {}).reduce(
    (text, [key, value]) => text.replace(key, () => forms[toolMgr.getTypeString(key) ?? '']?.(value) ?? `${value}`),
    Intro[count] ?? '',
  );
}
