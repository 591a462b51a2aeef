/**
 * The effects that rows of skills and statuses may name in their `EffectData`: `sp` is what an effect is made of, `anim`
 * what it does.
 *
 *     { fly: { sp: 'fire', anim: 'fly', loop: true }, hit: { sp: 'fire', anim: 'hit' } }
 *     { always: { sp: 'fire', anim: 'aura', loop: true } }
 *     { always: { sp: 'sign', anim: 'stun', loop: true } }
 */
export type EffectKind = (typeof effectKinds)[number];
export type EffectMotion = (typeof effectMotions)[number] | `link${LinkLength}`;
export type EffectSign = (typeof effectSigns)[number];

export const effectKinds = [
  'blade',
  'arrow',
  'magic',
  'heal',
  'fire',
  'frost',
  'poison',
  'thunder',
  'light',
  'dark',
  'wind',
  'earth',
] as const;

/** Every kind has all of them. */
export const effectMotions = [
  /** Gathers around a hero, once. It fits the hero's size, as `aura` and signs do. */
  'cast',
  /** A shot; loops while it flies */
  'fly',
  /** Where something strikes, once; about two cells wide at scale 1 */
  'hit',
  /** Bursts over the ground, once; four cells wide at scale 1 */
  'area',
  /** Clings to a hero; loops as long as its status lasts */
  'aura',
  /** From a hero to the edge of the field, once */
  'beam',
] as const;

/** How far a tie or a streak reaches unstretched. Which one a skill needs stands in `skillPicture.ts`. */
export const linkLengths = [200, 278, 300, 380, 450, 500] as const;
type LinkLength = (typeof linkLengths)[number];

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
