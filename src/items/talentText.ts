/** What talents do, in words. Their card, the handbook and the storehouse each write some numbers in a way of their own. */
import { fillIn, kindOf, type WriteValue } from '../core/fillIn';
import type { TalentRow } from '../core/models/heroRows';
import { toolMgr } from '../core/toolMgr';

/** The choices of a menu that narrows a list of talents. */
export const talentChoices = ['ALL', 'T', 'UR', 'SSR', 'SR', 'R', 'N'].map((key) => ({ key, text: key }));

/** A talent's description, with each of its values in place of its first name. */
export function describeTalent({ Description, Attri, Skill }: TalentRow, write: WriteValue = onCard): string {
  return fillIn(fillIn(Description, Attri, write), Skill, write);
}

const onCard: WriteValue = (key, value) => toolMgr.fixAttriNum(key, value);

export const inHandbook: WriteValue = (key, value) => (converted.has(kindOf(key)) ? onCard(key, value) : value);

/** Chances have no decimals there. */
export const inStorehouse: WriteValue = (key, value) =>
  chances.has(kindOf(key)) ? `${Math.trunc(value / 10)}%` : inHandbook(key, value);

const chances = new Set(['calProb', 'certainProb']);

/** Values that both lists turn into percent or a grade; they show all others as the talent's row has them. */
const converted = new Set([
  ...chances,
  ...'pHP pPDEF pMDEF pSPD pMATT pPATT pLUCK pCTR pCTD pER pRate pMultiPle calMDa calMFDa calMTDa calMIDa'.split(' '),
  ...'pHPRecover pDodge StealHP pConvert FAR PAR LAR DAR WAR SAR TAR IAR PHYAR fixQuality'.split(' '),
]);
