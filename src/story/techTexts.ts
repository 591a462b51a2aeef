/** What techniques and buffs of the endless run do, in words: the values of a level, and what the next one adds. */
import { fillIn, kindOf } from '../core/fillIn';
import type { endLessMgr } from './endLessMgr';

type Row = NonNullable<ReturnType<typeof endLessMgr.getBuffCfgData>>;

const SAND = '#D6C19C';
const GREEN = '#3FD632';

interface Form {
  write(value: number): string;
  unit: string;
  /** Before the bracket with what is added */
  gap: string;
}

const exact = (value: number) => `${value}`;
const rounded = (factor: number) => (value: number) => (factor * value).toFixed(2);

const forms: [kinds: string, form: Form][] = [
  [
    'calPDa calRPDa calPCu calMDa calMFDa calMPDa calMLDa calMDDa calMWDa calMSDa calMTDa calMIDa calRMDa calMCu calHp ' +
      'pMATTM pPATTW pMATTW pCTRA pHPT pERU pSPDR pLUCKS pPDEFK pMDEFI pPATT pMATT pHP pCTR pSPD pPDEF pMDEF pCTD ' +
      'pHPRecover hpPATT hpMATT',
    { write: rounded(100), unit: '%', gap: ' ' },
  ],
  [
    'calProb atkRaO atkRaH atkRaWild atkRaElf atkRaD atkRaSpirit atkRaGoblin atkRaDragon atkRaZerg atkRaDwarves ' +
      'atkRaMaTech atkRaAuspicious redRaLarge redRaMedium redRaNormal certainProb PDEFB MDEFB atkRa redRa DEFBR StealHP ' +
      'hredRa hatkRa pHit PATT MATT hpER allHeroLostHP allHeroRecoverHP lowestHeroRecoverHP lostLevelExp ' +
      'allHeroLostNowHP pConvert',
    { write: rounded(1 / 10), unit: '%', gap: ' ' },
  ],
  ['calTime totalTime', { write: rounded(1 / 60), unit: '', gap: ' ' }],
];
/** Numbers that mean what they are, and all that no list names */
const plain: Form = { write: exact, unit: '', gap: '' };
const formOf = new Map(forms.flatMap(([kinds, form]) => kinds.split(' ').map((kind) => [kind, form] as const)));

/** A value, and in green how much the next level adds. Signs don't count. */
export function getSkilNumFix(kind: string, current: number, next = current): string {
  const form = formOf.get(kind) ?? plain;
  const [now, then] = [Math.abs(current), Math.abs(next)];
  const value = form.write(now) + form.unit;
  if (then === now) return value;
  const more = form === plain ? (then - now).toFixed(2) : form.write(then - now);
  return `<color=${SAND}>${value}${form.gap}(</color><color=${GREEN}>${more}${form.unit}▲</color><color=${SAND}>)</color>`;
}

/** The description of a row at a level, for a rich text. */
export function describeTech({ Description, Attri, Skill, ...row }: Row, level: number): string {
  if (!Description) return '';
  const write = (key: string, value: unknown) => {
    const kind = kindOf(key);
    return Array.isArray(value)
      ? getSkilNumFix(kind, value[level], value[level + 1])
      : getSkilNumFix(kind, Number(value));
  };
  const values = [Attri, 'ServerHandle' in row ? row.ServerHandle : undefined, Skill];
  const text = `<color=${SAND}><outline color=#44211A width=4>${Description}</outline></color>`;
  return values.reduce<string>((filled, each) => fillIn(filled, each, write), text);
}
