/**
 * How labels are written, by what they stand on and what they say: `<label {...onSheet.note} bind="count" />`. What follows
 * the look on the tag changes it, where a colour tells something (`color={colors.red}`) or a place needs another size.
 */
import { colors } from './colors';

/** On parchment, and on the lighter cards that lie on it */
export const onSheet = {
  /** Who or what the sheet is about */
  title: { size: 36, bold: true, color: colors.ink },
  /** One of several things, and numbers that matter */
  name: { size: 30, bold: true, color: colors.ink },
  /** Above a part of the sheet */
  heading: { size: 27, bold: true, color: colors.faded },
  /** What is read: effects, rules, stories */
  text: { size: 26, color: colors.ink },
  /** What a number stands for, and what matters less */
  note: { size: 26, color: colors.faded },
  /** Small print, and texts in narrow cells */
  small: { size: 22, color: colors.faded },
} as const;

/** On wood, dark plates and the darkened screen */
export const onWood = {
  heading: { size: 28, bold: true, color: colors.gold },
  name: { size: 28, bold: true, color: colors.cream },
  text: { size: 26, color: colors.cream },
  small: { size: 22, color: colors.cream },
} as const;

/** On pictures, where a rim keeps them legible */
export const onPicture = {
  /** Large, for the one that a scene turns about */
  title: { size: 40, bold: true, color: colors.cream, outline: colors.rim, outlineWidth: 5 },
  text: { size: 26, color: colors.cream, outline: colors.rim, outlineWidth: 3 },
  /** How many or how far: in the corner of an icon, or on a bar */
  count: { size: 24, bold: true, color: '#FFFFFF', outline: colors.rim, outlineWidth: 4 },
} as const;

/** On golden buttons */
export const onButton = { bold: true, color: colors.cream, outline: '#8F4D12', outlineWidth: 3 } as const;
