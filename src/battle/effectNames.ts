/**
 * The effects that rows of skills and statuses may name in their `EffectData`: `sp` is what an effect is made of, `anim`
 * what it does.
 *
 *     { fly: { sp: 'fire', anim: 'fly', loop: true }, hit: { sp: 'fire', anim: 'hit' } }
 *     { always: { sp: 'fire', anim: 'aura', loop: true } }
 *     { always: { sp: 'sign', anim: 'stun', loop: true } }
 */
export type EffectKind =
  'blade' | 'arrow' | 'magic' | 'heal' | 'fire' | 'frost' | 'poison' | 'thunder' | 'light' | 'dark' | 'wind' | 'earth';

/** Every kind has all of them. */
export type EffectMotion =
  /** Gathers around a hero, once. It fits the hero's size, as `aura` and signs do. */
  | 'cast'
  /** A shot; loops while it flies */
  | 'fly'
  /** Where something strikes, once; about two cells wide at scale 1 */
  | 'hit'
  /** Bursts over the ground, once; four cells wide at scale 1 */
  | 'area'
  /** Clings to a hero; loops as long as its status lasts */
  | 'aura'
  /** From a hero to the edge of the field, once */
  | 'beam'
  /** A tie or a streak, by how far it reaches unstretched */
  | `link${LinkLength}`;

export type EffectSign = (typeof effectSigns)[number];

/** Over a hero's head, of the kind `sign`; they loop as long as a status lasts. */
export const effectSigns = [
  'stun',
  'fear',
  'confusion',
  'silence',
  'blind',
  'slow',
  'weak',
  'curse',
  'wound',
  'target',
  'rage',
  'haste',
  'strong',
  'guard',
  'luck',
] as const;

type LinkLength = (typeof linkLengths)[number];

export const linkLengths = [200, 278, 300, 380, 450, 500] as const;

/** The ties of chains, by skill. Those `onBodies` span the pictures of two heroes, the others their places. */
export const ties: Partial<Record<string, { length: LinkLength; onBodies?: boolean }>> = {
  B00002: { length: 500, onBodies: true },
  N10342: { length: 500, onBodies: true },
  B00008: { length: 200 },
  N10732: { length: 300 },
  E10251: { length: 380 },
  B00011: { length: 380 },
  N10851: { length: 278 },
};

/** Of the streak that a flash leaves behind */
export const FLASH_LENGTH = 450;
