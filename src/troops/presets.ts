/** Line-ups are kept in groups: 1 to 5 hold a single team each, 6 to 10 a legion of three. */
import { languageMgr } from '../i18n/languageMgr';

type Kind = 'single' | 'three';

const presets = [1, 2, 3, 4, 5];

const groupsBefore: Record<Kind, number> = { single: 0, three: presets.length };

export const groupOf = (kind: Kind, preset: number): number => preset + groupsBefore[kind];
export const presetOf = (kind: Kind, group: number): number => group - groupsBefore[kind];

/** What a menu of presets offers, in their order. */
export const presetChoices = (kind: Kind) =>
  presets.map((preset) => ({ key: `${preset}`, text: presetName(kind, preset) }));

function presetName(kind: Kind, preset: number): string {
  const word = (key: string) => languageMgr.getManyStateInfo('total', key);
  return `${word(kind === 'three' ? 'legion' : 'team')}${word('preset')}${preset}`;
}
