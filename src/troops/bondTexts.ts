/** What bonds do, in words with numbers. */
import { toolMgr } from '../core/toolMgr';

const rates =
  'calPDa calRPDa calPCu calMDa calMFDa calMPDa calMLDa calMDDa calMWDa calMSDa calMTDa calMIDa calRMDa calMCu';

const forms: Record<string, (value: number) => string> = {
  ...Object.fromEntries(rates.split(' ').map((key) => [key, (value: number) => `${Math.round(value * 100)}%`])),
  certainProb: (value) => `${Math.floor(value / 10)}%`,
  calProb: (value) => `${Math.floor(value / 10)}%`,
  // Frames become seconds.
  calTime: (value) => `${Math.floor(value / 60)}`,
  totalTime: (value) => `${Math.floor(value / 60)}`,
};

/** Puts the numbers of a bond's effect in the places that its text keeps for them. */
export function showEffects(text: string, effect: Record<string, number> = {}): string {
  return Object.entries(effect).reduce((shown, [key, value]) => {
    const form = forms[toolMgr.getTypeString(key) ?? ''];
    return shown.replace(key, form?.(value) ?? `${value}`);
  }, text);
}
