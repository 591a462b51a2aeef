/** Divisions by their numbers: the first that bears a name is the third, and the lowest share a shield. */

import { cfgMgr } from '../core/cfgMgr';
import { labelKit } from '../i18n/labelKit';

const FIRST_SHIELD = 3;
/** Weeks and seasons that ended above it pay. */
export const UNPAID = 3;
/** Only there the place on the ladder matters. */
export const TOP = 9;

export const shieldOf = (division: number): string => `UI/DW_0${Math.max(division - FIRST_SHIELD, 0)}`;
/** The cloth behind it */
export const standardOf = (division: number): string => `${shieldOf(division)}B`;

export const noDivision = (): string => labelKit.text('page_mainArena.noDivision');

export const divisionName = (division: number): string =>
  cfgMgr.getData('ArenaSetting').arenaDuanName.Settings[division] ?? noDivision();

/** Points and places as they show: none is a dash, and places count from 0. */
export const pointsText = (points?: number): string => `${points || '-'}`;
export const placeText = (place?: unknown): string => (typeof place === 'number' ? `${place + 1}` : '-');
