/**
 * What the keys of effect rows change on a hero. Each source has its own keys and its own way of rounding; a key that a
 * list doesn't hold changes nothing.
 */
import type { heroObject } from '../heroObject';
import type { HeroAttris, ResistName } from './attributes';

/** What one source adds to a hero; names outside the hero's attributes have no effect. */
export interface Sums {
  attris: Record<string, number>;
  resists: Record<string, number>;
}

type Effect = (hero: heroObject, value: number, sums: Sums) => void;
export type Effects = Record<string, Effect>;

type Rounding = (n: number) => number;
type Name = keyof HeroAttris;

export const newSums = (): Sums => ({ attris: {}, resists: {} });

function add(sums: Record<string, number>, name: string, value: number): void {
  sums[name] = (sums[name] ?? 0) + value;
}

/** Adds the value as it stands, or so many times. */
const plus =
  (name: string, factor = 1): Effect =>
  (_hero, value, { attris }) =>
    add(attris, name, value * factor);

/** Adds a share of the hero's own value. */
const shareOf =
  (rounding: Rounding) =>
  (...names: Name[]): Effect =>
  (hero, value, { attris }) => {
    for (const name of names) add(attris, name, rounding(value * hero.basicAttris[name]));
  };

const resist =
  (name: string): Effect =>
  (_hero, value, { resists }) =>
    add(resists, name, value);

const withTag =
  (tag: string, effect: Effect): Effect =>
  (hero, value, sums) => {
    if (tag in hero.tags) effect(hero, value, sums);
  };

const ofLeader =
  (effect: Effect): Effect =>
  (hero, value, sums) => {
    if (hero.team!.getTeamLeader() === hero) effect(hero, value, sums);
  };

/** Replaces the hero's own value, for the rest of the battle. */
const become =
  (name: Name): Effect =>
  (hero, value) => {
    hero.basicAttris[name] = value;
  };

const each = (names: string[], effect: (name: string) => Effect): Effects =>
  Object.fromEntries(names.map((name) => [name, effect(name)]));

const rounded = shareOf(Math.round);
const floored = shareOf(Math.floor);

const elements: ResistName[] = ['FAR', 'PAR', 'LAR', 'DAR', 'WAR', 'SAR', 'TAR', 'IAR'];

/** What the story run and talents have in common */
const sharedKeys: Effects = {
  ...each(['PDEFB', 'MDEFB', 'pConvert', 'pHPRecover'], plus),
  pHP: rounded('HP'),
  pPDEF: rounded('PDEF'),
  pMDEF: rounded('MDEF'),
  pSPD: rounded('SPD'),
  pMATT: rounded('MATT'),
  pPATT: rounded('PATT'),
  pLUCK: rounded('LUCK'),
  pER: rounded('ER'),
  pCTD: plus('pCTD', 1000),
  pCTR: plus('pCTR', 1000),
  StealHP: plus('stealHP'),
  pDodge: plus('pDoge'),
  ...each(elements, resist),
};

/** `playerBuffs` of the story run */
export const storyKeys: Effects = {
  ...sharedKeys,
  pHPT: withTag('Tank', rounded('HP')),
  pHPS: withTag('Normal', rounded('HP')),
  DEFBR: (hero, value, sums) => {
    plus('PDEFBR')(hero, value, sums);
    plus('MDEFBR')(hero, value, sums);
  },
  pMATTM: withTag('Magic', rounded('MATT')),
  pPATTW: withTag('Warrior', rounded('PATT')),
  pCTRA: withTag('Assassin', plus('pCTR', 1000)),
  pDodgeS: withTag('Normal', plus('pDoge')),
  hRange: ofLeader(plus('addRange')),
  pAll: rounded('HP', 'PATT', 'MATT', 'PDEF', 'MDEF', 'SPD', 'LUCK', 'pCTR'),
  PHYAR: plus('PHYAR'),
  PHYFAR: resist('PHYFAR'),
};

/** All tables of the endless run, its bosses' included */
export const endlessKeys: Effects = {
  pPATTW: withTag('Warrior', floored('PATT')),
  pMATTM: withTag('Magic', floored('MATT')),
  pHPT: withTag('Tank', floored('HP')),
  pERU: withTag('Auxiliary', floored('ER')),
  pSPDR: withTag('Archer', floored('SPD')),
  pLUCKS: withTag('Summoner', floored('LUCK')),
  pPDEFK: withTag('Knight', floored('PDEF')),
  pMDEFI: withTag('AlCre', floored('MDEF')),
  pCTRA: withTag('Assassin', plus('pCTR')),
  atkRaO: withTag('Orc', plus('atkRa')),
  atkRaH: withTag('Human', plus('atkRa')),
  atkRaWild: withTag('Wild', plus('atkRa')),
  atkRaElf: withTag('Elf', plus('atkRa')),
  atkRaD: withTag('Demon', plus('atkRa')),
  atkRaSpirit: withTag('Spirit', plus('atkRa')),
  atkRaGoblin: withTag('Goblin', plus('atkRa')),
  atkRaDragon: withTag('Dragon', plus('atkRa')),
  atkRaZerg: withTag('Zerg', plus('atkRa')),
  atkRaDwarves: withTag('Dwarves', plus('atkRa')),
  atkRaMaTech: withTag('MaTech', plus('atkRa')),
  atkRaAuspicious: withTag('Auspicious', plus('atkRa')),
  redRaLarge: withTag('Large', plus('redRa')),
  redRaMedium: withTag('Medium', plus('redRa')),
  redRaNormal: withTag('Normal', plus('redRa')),
  ...each(['redRa', 'atkRa', 'pHit', 'PATT', 'MATT', 'PDEF', 'MDEF', 'pConvert', 'pHPRecover', 'PDEFB', 'MDEFB'], plus),
  StealHP: plus('stealHP'),
  pPATT: floored('PATT'),
  pMATT: floored('MATT'),
  pHP: floored('HP'),
  pSPD: floored('SPD'),
  pPDEF: floored('PDEF'),
  pMDEF: floored('MDEF'),
  pCTR: (_hero, value, { attris }) => add(attris, 'pCTR', Math.floor(1000 * value)),
  pCTD: plus('pCTD', 1000),
  sureLUCK: become('LUCK'),
  hpPATT: ofLeader(floored('PATT')),
  hpMATT: ofLeader(floored('MATT')),
  hpER: ofLeader(floored('ER')),
  hHP: ofLeader(plus('HP')),
  hredRa: ofLeader(plus('redRa')),
  hatkRa: ofLeader(plus('atkRa')),
  hSPD: ofLeader(plus('SPD')),
  hbSPD: ofLeader(become('SPD')),
};

/** What raises an attribute only up to a value: the hero keeps what it has beyond that. */
const upTo =
  (name: Name): Effect =>
  (hero, value, { attris }) => {
    const missing = Math.max(0, value - hero.getBattleAttris()[name]);
    if (missing !== 0) add(attris, name, missing);
  };

/** `loopBossBuff` */
export const unionKeys: Effects = {
  imCtr: upTo('imCtr'),
  pHP: floored('HP'),
  pPATT: floored('PATT'),
  pMATT: floored('MATT'),
  LUCK: (_hero, value, { attris }) => add(attris, 'LUCK', Math.floor(value)),
  redRa: plus('redRa'),
};

export const talentKeys: Effects = {
  ...sharedKeys,
  imCtr: plus('imCtr'),
  SPD: plus('SPD'),
  pPromote: (hero, value, sums) => floored('HP', 'PATT', 'MATT')(hero, value - 1, sums),
  PHYAR: resist('PHYAR'),
  Range: plus('addRange'),
};

/** Of equipment, which is charged to a ratio */
type ChargedEffect = (hero: heroObject, value: number, ratio: number, sums: Sums) => void;

const chargedShare =
  (...names: Name[]): ChargedEffect =>
  (hero, value, ratio, { attris }) => {
    for (const name of names) add(attris, name, Math.floor(hero.basicAttris[name] * value * ratio));
  };

const chargedPlus =
  (name: string): ChargedEffect =>
  (_hero, value, ratio, { attris }) =>
    add(attris, name, Math.floor(value * ratio));

const chargedResist =
  (name: string): ChargedEffect =>
  (_hero, value, ratio, { resists }) =>
    add(resists, name, Math.floor(value * ratio));

/** `Attris` of equipment, without the letter before them. Its physical resistance bears a name that no hit reads. */
export const equipKeys: Record<string, ChargedEffect> = {
  pSPD: chargedShare('SPD'),
  pPATT: chargedShare('PATT'),
  pPDEF: chargedShare('PDEF'),
  pER: chargedShare('ER'),
  pCTR: (_hero, value, ratio, { attris }) => add(attris, 'pCTR', Math.floor(1000 * value * ratio)),
  pHit: chargedPlus('pHit'),
  addRange: chargedPlus('addRange'),
  PDEFBR: chargedPlus('PDEFBR'),
  MDEFB: chargedPlus('MDEFB'),
  // Luck brings energy along.
  LUCK: (hero, value, ratio, sums) => {
    chargedPlus('LUCK')(hero, value, ratio, sums);
    chargedShare('ER')(hero, value, ratio, sums);
  },
  patkRa: chargedPlus('atkRa'),
  ...Object.fromEntries(['PHYFAR', ...elements].map((name) => [name, chargedResist(name)])),
};

export const equipSpecialKeys: Effects = {
  imCtr: upTo('imCtr'),
  XaddRange: upTo('addRange'),
  pMDEF: floored('MDEF'),
  pPDEF: floored('PDEF'),
};

export const equipCurseKeys: Effects = {
  patkRa: plus('atkRa'),
  predRa: plus('redRa'),
  pRange: plus('pRange'),
  pHit: plus('pHit'),
  pSPD: floored('SPD'),
  pPATT: floored('PATT'),
};
