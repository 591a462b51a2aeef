/** The enemies of fixed battles, which tables keep as a compact text with one-letter keys and packed lists. */
import { jsonh } from './jsonh';
import type { RuneRecipe } from './models/runeRows';
import type { Maybe } from './records';

export interface GateData {
  waveNum: number;
  /** Combat value of the whole gate, by which the story run scales its enemies */
  GCV?: number;
  /** Combat value of each wave */
  WCVs?: number[];
  /** Wave number, from 1, to its enemies */
  enemies: Record<string, EnemyRecord[]>;
}

export interface EnemyRecord {
  /** Hero id */
  ID: string;
  isBOSS: boolean;
  /** Top-left cell on the battle grid, from 1 */
  x: number;
  y: number;
  starLevel: number;
  level: number;
  attriRandSeed: number;
  talents: (string | number)[];
  /** Of the normal, energy and passive skill */
  skillLevel: number[];
  /** `rune1` to `rune4` */
  runes: Record<string, Maybe<RuneRecipe>>;
  /** Place in its wave, where hit points carry over between battles */
  index?: number;
}

const simplifyRule: Record<string, string> = {
  waveNum: 'w',
  GCV: 'G',
  WCVs: 'W',
  enemies: 'e',
  ID: 'I',
  isBOSS: 'i',
  starLevel: 'v',
  level: 'l',
  attriRandSeed: 'a',
  talents: 't',
  skillLevel: 'k',
  runes: 'r',
  rune1: 'm',
  rune2: 'c',
  rune3: 'b',
  rune4: 'n',
  type: 'z',
  strengthLevel: 'L',
  randSeed: 'R',
};
const unSimplifyRule = Object.fromEntries(Object.entries(simplifyRule).map(([name, letter]) => [letter, name]));

export const zipTool = {
  /** Reads an enemy text; null when it is empty, missing or damaged. */
  fixGateData(text?: string | null): GateData | null {
    if (!text) return null;
    try {
      return zipTool.transforObj(zipTool.unzipJson(JSON.parse(text)), 'names');
    } catch (error) {
      console.error('Damaged enemy data:', error);
      return null;
    }
  },

  /** The text that `fixGateData` reads. */
  packGateData(gate: GateData): string {
    return JSON.stringify(zipTool.zipJson(zipTool.transforObj(gate, 'letters')));
  },

  /** Unpacks every packed list. What comes out of one is not searched further. */
  unzipJson(value: any): any {
    if (Array.isArray(value)) return value[0] && typeof value[1] === 'string' ? jsonh.unpack(value) : value;
    return mapValues(value, zipTool.unzipJson);
  },

  /** Packs every list of records. */
  zipJson(value: any): any {
    if (Array.isArray(value)) return isRecord(value[0]) ? jsonh.pack(value) : value;
    return mapValues(value, zipTool.zipJson);
  },

  /** Translates all keys between long names and letters. */
  transforObj(value: any, to: 'letters' | 'names'): any {
    if (Array.isArray(value)) return value.map((element) => zipTool.transforObj(element, to));
    if (!isRecord(value)) return value;
    const rule = to === 'letters' ? simplifyRule : unSimplifyRule;
    return Object.fromEntries(
      Object.entries(value).map(([key, member]) => [rule[key] ?? key, zipTool.transforObj(member, to)]),
    );
  },
};

function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

function mapValues(value: any, change: (member: any) => any): any {
  if (!isRecord(value)) return value;
  return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, change(member)]));
}
