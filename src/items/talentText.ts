import { cfgMgr } from '../core/cfgMgr';
import { heroMgr } from '../core/models/heroMgr';
import { toolMgr } from '../core/toolMgr';
import { describeTalent } from '../talents/screens/panel_heroTalentIntro';

const kinds = (keys: string) => new Set(keys.split(' '));
const shares = kinds(
  'pHP pPDEF pMDEF pSPD pMATT pPATT pLUCK pCTR pCTD pER pRate pMultiPle calMDa calMFDa calMTDa calMIDa',
);
const thousandths = kinds(
  'calProb certainProb pHPRecover pDodge StealHP pConvert FAR PAR LAR DAR WAR SAR TAR IAR PHYAR',
);

/** A number of a talent as the storehouse writes it */
export function written(key: string, value: number): string {
  const kind = toolMgr.getTypeString(key) ?? '';
  if (shares.has(kind)) return `${Math.trunc(Number((value * 100).toPrecision(12)))}%`;
  if (thousandths.has(kind)) return `${Math.trunc(value / 10)}%`;
  return `${kind === 'fixQuality' ? heroMgr.countQuality(value) : value}`;
}

/** What a talent does: its description, with each number in place of its first name. Nothing for other props. */
export function talentText(id: number): string {
  const row = id < 20 || (id > 1000 && id < 5000) ? cfgMgr.getTelentByID(id) : undefined;
  if (!row) return '';
  return describeTalent(row, written);
}
