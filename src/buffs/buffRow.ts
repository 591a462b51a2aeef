/** A row that runs as a buff, whatever table it comes from, and what its applier says along with it. */
import type { SkillEffect } from '../battle/skillRows';
import type { RoutedEvent } from './events';

export enum BUFFTYPE {
  STATIC = 0,
  GOOD = 1,
  /** Removed when its hero is purified */
  BAD = 2,
}

/** What a second adding of the same row does. */
export enum AddType {
  /** Nothing */
  NONE = 0,
  /** Adds to what the same source gave */
  VALUE = 1,
  LAYER = 2,
  /** Takes the place of the first */
  REFRESH = 3,
  /** Replaces what the same source gave */
  UPDATE = 4,
}

/** Where a contribution to a hero's attributes comes from. */
export enum providerType {
  SKILL = 0,
  RUNE = 1,
  TALENT = 2,
  TAG = 3,
}

export interface BuffEffect extends Omit<SkillEffect, 'target'> {
  /** "selfArea" shows it on the field at the hero's place, anything else on the hero's body */
  target?: string;
  /** Pixels */
  offset?: [number, number];
}

export interface BuffRow {
  /** Identity of the buff: a hero holds one for each */
  GSID: number | string;
  Name: string;
  Type?: keyof typeof BUFFTYPE;
  AddType?: keyof typeof AddType;
  OnEvent?: RoutedEvent[];
  /** Name of the handler that runs it */
  Handle: string;
  /** Description, in which the names of values stand for their numbers */
  Intro?: string;
  EffectData?: Record<string, BuffEffect>;

  /** The row's numbers; `time` is how long it lasts, in frames, `maxLayer` how high it stacks */
  Value?: Record<string, number>;
  /** Numbers of talents and equipment */
  Skill?: Record<string, any>;
  /** Numbers of a bond at the level it has reached */
  Effect?: Record<string, number>;
  /** Numbers of a rune set with two pieces or more, and with four */
  Effect2?: Record<string, number>;
  Effect4?: Record<string, number>;
  /** Pieces of the rune set that are worn */
  effectLayer?: number;
  /** Charge of a piece of equipment, at most 1 */
  ratio?: number;

  param?: BuffApplication | null;
}

/** What the applier of a buff says along with it. */
export interface BuffApplication {
  /** Frames; without it the row's own time holds */
  totalTime?: number | null;
  /** Damage kind to amount */
  damage?: Record<string, number> | null;
  attri?: Record<string, number> | null;
  Value?: Record<string, number> | null;
  buffData?: Record<string, any> | null;
  [more: string]: any;
}

/** An effect found in the tower's rooms. */
export interface RoomBuffRow extends Omit<BuffRow, 'Handle'> {
  /** Lasting effects go into battle; without it one acts on the map only, and has no handler */
  SustainType?: number | string | boolean;
  Handle?: string;
  Description?: string;
  /** Picture on the bar of buffs */
  iconName?: string;
}

declare module '../core/tables' {
  interface Tables {
    Buff: Record<string, BuffRow>;
    RoomBuff: Record<string, RoomBuffRow>;
  }
}
