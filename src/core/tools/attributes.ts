/** Values of attributes and buffs as players read them. */
import { cfgMgr } from '../cfgMgr';
import { heroMgr } from '../models/heroMgr';
import { getTypeString, keyType } from './text';

type Display = (value: number) => string | number | undefined;

const displays: [keys: string, display: Display][] = [
  [
    'pHP pHPS pHPT pAll pPDEF pMDEF pSPD pMATT pMATTM pPATT pPATTW pLUCK pCTR pCTRA pCTD pER pRate pMultiPle calMDa ' +
      'calMFDa calMTDa calMIDa calPDa EskillDamagePlus',
    (share) => `${Math.trunc(percent(share))}%`,
  ],
  ['calProb DEFBR PDEFBR patkRa hatkRa certainProb pHit atkRa redRa', (perMille) => `${(perMille / 10).toFixed(2)}%`],
  [
    'pHPRecover pDodge pDodgeS StealHP pConvert FAR PAR LAR DAR WAR SAR TAR IAR PHYAR',
    (perMille) => `${Math.trunc(perMille / 10)}%`,
  ],
  ['Time calTime pPromote SPD hRange Range PDEFB MDEFB sureLUCK', (value) => value.toFixed(2)],
  ['fixQuality', (roll) => heroMgr.countQuality(roll)],
];

const displayOf = new Map(displays.flatMap(([keys, display]) => keys.split(' ').map((key) => [key, display] as const)));

/** The value of an attribute; a number behind the key's letters does not count. */
export function fixAttriNum(key: string, value: number): string | number | undefined {
  const display = displayOf.get(getTypeString(key) ?? '');
  return display ? display(value) : value;
}

/** The value of a buff's parameter. */
export function buffkeyTypeToValue(key: string, value: number): string | number {
  switch (keyType(key)) {
    case 'propID': {
      const prop = cfgMgr.getData('Props')[value];
      if (!prop) console.log('propID没有找到：', value);
      return prop?.Name ?? '';
    }
    case 'prob':
      return `${percent(value)}%`;
    case 'quaity':
    case 'value':
      return value;
    default:
      console.log('buffkeyTypeToValue没有对应的处理方法：', key);
      return '';
  }
}

/** A share in percent, without the dust of binary fractions: 0.29 is 29, not 28.999999999999996. */
function percent(share: number): number {
  return Number((100 * share).toPrecision(12));
}
