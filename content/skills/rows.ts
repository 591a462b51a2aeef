/** Makes rows of the skill tables from short descriptions. */
import type { EffectKind } from '../../src/battle/effectNames';
import type { AimRule, CastCondition, HandleRow, PassiveRow, SkillRow } from '../../src/battle/skillRows';
import type { HeroActions, HeroReactions } from '../../src/battle/view';
import type { RoutedEvent } from '../../src/buffs/events';
import { mapValues } from '../records';
import { skillLooks } from './looks';
import { passiveLooks } from './statusLooks';

/** For each key one number for all six levels, the first and the last of them in even steps, or all six. */
export type Levels = Record<string, number | number[]>;

type Strike = 'attack' | 'fly' | 'flyLine' | 'line' | 'linking' | 'seriesAttack' | 'bezier' | 'flashAttack';

/** What skills of one shape have in common. */
export interface Shape {
  /** Cells; `Range` among a skill's own values takes its place */
  reach: number;
  aim: AimRule;
  /** How its strikes get to their targets */
  by: Strike;
  strike?: Partial<HandleRow>;
  /** How it begins: a leap, or more strikes by chance or by charge */
  first?: CastCondition[];
  /** What the hero's picture does at each strike, and that of the target when hit */
  action: keyof HeroActions;
  reaction?: keyof HeroReactions;
  sound: string;
  /** What is seen of it, where neither damage nor words tell */
  made?: EffectKind;
  /** Deals what its values name, such as `calPDa`; those with a figure, such as `calPDa1`, serve other ends */
  hurts?: true;
  /** Operations, but for the damage */
  also?: Record<string, unknown>;
}

export interface SkillSketch extends Shape {
  name: string;
  text: string;
  values: Levels;
  /** Further strikes: like the first, but for what is said here. Delays count from the first. */
  strikes?: Record<string, Partial<HandleRow>>;
  /** So many like strikes in all, shortly after each other */
  repeat?: number;
  /** Extra keys of its hits */
  extra?: Record<string, unknown>;
}

/** What is heard of an element, whatever the shape */
const elementSounds: Record<string, string> = {
  calMFDa: 'ASE044',
  calMIDa: 'ASE046',
  calMPDa: 'ASE055',
  calMLDa: 'ASE057',
  calMDDa: 'ASE045',
  calMWDa: 'ASE040',
  calMSDa: 'ASE058',
  calMTDa: 'ASE051',
};

/** The same blade, lighter or heavier: every hero draws his own. */
const BLADE = 'ASE041';
const blades = ['ASE001', 'ASE021', BLADE, 'ASE061', 'ASE081'];
const bladeOf = (skill: string): string => blades[(Number(skill.slice(1)) % 11) % blades.length]!;

/** Frames until the first strike, between like strikes, and from the last until the hero is free again */
const WIND_UP = { normal: 3, energy: 12, call: 0 };
const PAUSE = 9;
const RECOVERY = 24;

export function skill(GSID: string, Type: SkillRow['Type'], sketch: SkillSketch): SkillRow {
  const { name, text, values, reach, aim, by, action, reaction, sound, hurts, extra, also } = sketch;
  const kinds = hurts ? Object.keys(values).filter((key) => /^cal[A-Z]+Da$/.test(key)) : [];
  const damage = [...kinds, ...(extra ? [extra] : [])];
  const Handle = strikes(sketch, WIND_UP[Type]);
  const delays = Object.values(Handle).map(({ delay }) => delay);
  return {
    GSID,
    Name: name,
    Intro: text,
    Type,
    Value: byLevel({ Range: reach, ...values }),
    Aim: aim,
    Handle,
    Cal: { ...(damage.length > 0 && { damage }), ...also },
    SkillBehavior: { end: (by === 'seriesAttack' ? delays[0] : Math.max(...delays)) + RECOVERY },
    HeroBehavior: delays.map((delay) => ({ type: action, delay: Math.max(0, delay - WIND_UP.normal) })),
    EffectData: skillLooks(GSID, Type, sketch),
    Sound: elementSounds[kinds.at(-1) ?? ''] ?? (sound === BLADE ? bladeOf(GSID) : sound),
    ...(reaction && { HeroBeAttack: reaction }),
  };
}

function strikes({ by, strike, first, repeat = 1, ...more }: SkillSketch, windUp: number): Record<string, HandleRow> {
  const isShot = by === 'fly' || by === 'flyLine' || by === 'bezier';
  const common: HandleRow = { delay: windUp, do: isShot ? 3 : 6, endTime: 15, ...strike };
  const repeated = Array.from({ length: repeat - 1 }, (_, i) => [`${by}${i + 2}`, { delay: PAUSE * (i + 1) }] as const);
  const later: Record<string, Partial<HandleRow>> = { ...Object.fromEntries(repeated), ...more.strikes };
  return {
    [by]: { ...common, ...(first && { condition: first.map((type) => ({ type })) }) },
    ...mapValues(later, (own) => ({ ...common, ...own, delay: windUp + (own.delay ?? 0) })),
  };
}

/** Id, name, text and values; the events at which it acts, by their names; a handler that isn't named after it. */
export type PassiveSketch = [name: string, text: string, values: Levels, events?: string, handler?: string];

export function passive([Name, Intro, values, events, handler]: PassiveSketch, GSID: string): PassiveRow {
  const OnEvent = (events?.split(' ') ?? []) as RoutedEvent[];
  const EffectData = passiveLooks[GSID];
  return { GSID, Name, Intro, Handle: handler ?? GSID, OnEvent, Value: byLevel(values), EffectData };
}

/** Counts, cells and frames are whole numbers. */
const isWhole = (key: string): boolean => /^(Range|calValue|calTime|totalTime|interval)/.test(key);

function byLevel(levels: Levels): Record<string, number[]> {
  return mapValues(levels, (given, key) => {
    const numbers = [given].flat();
    const [first, last = first] = numbers;
    const step = (level: number) => Number((first + ((last - first) * level) / 5).toFixed(isWhole(key) ? 0 : 3));
    return numbers.length === 6 ? numbers : Array.from({ length: 6 }, (_, level) => step(level));
  });
}
