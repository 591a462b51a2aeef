/** Kinds of damage and healing: which attribute feeds each of them, and which withstands it. */

/** Damage kind to amount; the text "Invincible" in place of an amount voids it. */
export type DamageRecord = Record<string, number | string>;

const magicKinds = ['calMDa', 'calMFDa', 'calMPDa', 'calMLDa', 'calMDDa', 'calMWDa', 'calMSDa', 'calMTDa', 'calMIDa'];

/** The same for plain magic and each of the elements. */
export const allMagic = <const T>(value: T): Record<string, T> =>
  Object.fromEntries(magicKinds.map((kind) => [kind, value]));

const attacks: Partial<Record<string, 'PATT' | 'MATT'>> = {
  ...allMagic('MATT'),
  calRMDa: 'MATT',
  calMCu: 'MATT',
  calPDa: 'PATT',
  calRPDa: 'PATT',
  calPCu: 'PATT',
};

const defences: Partial<Record<string, 'PDEF' | 'MDEF'>> = {
  ...allMagic('MDEF'),
  calPDa: 'PDEF',
};

export const isHeal = (kind: string): boolean => kind === 'calMCu' || kind === 'calPCu';

/** The attribute by which an amount of the kind is multiplied, if any. */
export const attackFor = (kind: string): 'PATT' | 'MATT' | undefined => attacks[kind];

/** The attribute that lessens damage of the kind, if any. */
export const defenceAgainst = (kind: string): 'PDEF' | 'MDEF' | undefined => defences[kind];

/** One of the eight elements, which all count as magic. */
export const isElement = (kind: string): boolean => kind !== 'calMDa' && magicKinds.includes(kind);
