/** The words of a battle: its states, grid, speeds, directions, control and damage kinds. */

export { BATTLETYPE, TEAMNAME } from '../core/battleKinds';

export enum BATTLESTATES {
  WORKING = 0,
  PREPARE = 1,
  PAUSE = 2,
  /** Over, between waves, or not begun */
  STOP = 3,
}

/** Ticks that one call of the battle's loop runs. */
export enum BATTLE_SPEED {
  ONE_LEVEL = 1,
  TOW_LEVEL = 2,
  THREE_LEVEL = 3,
  FOUR_LEVEL = 4,
  EIGHT_LEVEL = 8,
  SIXTEEN_LEVEL = 16,
  THIRTYTOW_LEVEL = 32,
  SIXTYFOUR_LEVEL = 64,
}

/** Heroes and skills act in three groups, one group a tick; so every timer moves by three frames at an update. */
export const SUBGROUPNUM = 3;
export const BATTLE_ROW = 38;
export const BATTLE_LINE = 14;
/** Pixels on screen */
export const CELLSIZE = 50;
/** Seconds a wave may last */
export const BATTLEMAXTIME = 180;

export enum HEROSTATE {
  /** Free to look for a skill and a target */
  RELEX = 0,
  WALKING = 1,
  DOSKILL = 2,
  CONTROLLED = 3,
  /** Dead, the body still on the grid and counted among the survivors */
  DEAD = 4,
  COLLECTRD = 5,
  JUMP = 6,
  RESURRECTING = 7,
  FEARWALKING = 8,
}

export enum ControlType {
  dizzy = 0,
  frezze = 1,
  banEnegy = 2,
  isConfusion = 3,
  isfear = 4,
  /** Bars the normal attack */
  canAttack = 5,
  /** Bars the energy skill */
  silent = 6,
  imprison = 7,
}

/** The shapes in which a skill gathers its targets. */
export enum AIMFUNC {
  some = 'some',
  around = 'around',
  self = 'self',
  frontObj = 'frontObj',
  arcArea = 'arcArea',
  area = 'area',
}

/** Action value at which a normal attack is ready; the gauge stops at twice that. */
export const ACTIONMAX = 60000;
export const DEF_B = 1000;
/** How far a ranged hero's picture recoils, in pixels: at attacks and normal skills, and at its energy skill */
export const RANGED_N_RIFT = 30;
export const RANGED_E_RIFT = 40;

export enum DIRECTION {
  /** y + 1 */
  UP = 1,
  DOWN = 2,
  LEFT = 3,
  RIGHT = 4,
}

/** A hero's walking state; the value is the depth to which it searches its next path. */
export enum WAKL_STATE {
  common = 10,
  cool = 15,
}

/** Frames for which a hero that found no path does not search again. */
export const SeekingEnemyCooling = 60;

export enum handleType {
  ATTACK = 'attack',
  FLY = 'fly',
  LINE = 'line',
  AWAYLS = 'awayls',
  LINKING = 'linking',
  LINKINGATTACK = 'linkingAttack',
  SERIESATTACK = 'seriesAttack',
  FLYLINE = 'flyLine',
  BEZIER = 'bezier',
  FLASHATTACK = 'flashAttack',
}

/** The operation kind of each handle that a skill row may name; `linkingAttack` is never named by a row. */
export const HADNLENAME: Partial<Record<string, handleType>> = {
  attack: handleType.ATTACK,
  fly: handleType.FLY,
  flyLine: handleType.FLYLINE,
  line: handleType.LINE,
  awayls: handleType.AWAYLS,
  linking: handleType.LINKING,
  seriesAttack: handleType.SERIESATTACK,
  bezier: handleType.BEZIER,
  flashAttack: handleType.FLASHATTACK,
};

export enum CALTYPE {
  calPDa = 'calPDa',
  calMDa = 'calMDa',
  calMFDa = 'calMFDa',
  calMPDa = 'calMPDa',
  calMLDa = 'calMLDa',
  calMDDa = 'calMDDa',
  calMWDa = 'calMWDa',
  calMSDa = 'calMSDa',
  calMTDa = 'calMTDa',
  calMIDa = 'calMIDa',
  calERDa = 'calERDa',
  calRMDa = 'calRMDa',
  calRPDa = 'calRPDa',
  calPCu = 'calPCu',
  calMCu = 'calMCu',
  calHp = 'calHp',
  calWHDA = 'calWHDA',
}

export const CALTYPENAME: Partial<Record<string, CALTYPE>> = CALTYPE;

/** Pixel positions, facing and movement directions. */
export class Vector2D {
  constructor(
    public x: number,
    public y: number,
  ) {}

  length(): number {
    return Math.sqrt(this.x * this.x + this.y * this.y);
  }

  normalize(): Vector2D {
    const length = this.length();
    return length === 0 ? new Vector2D(0, 0) : new Vector2D(this.x / length, this.y / length);
  }
}

export class Vector3D {
  constructor(
    public x: number,
    public y: number,
    public z = 0,
  ) {}

  length(): number {
    return Math.sqrt(this.x * this.x + this.y * this.y + this.z * this.z);
  }

  normalize(): Vector3D {
    const length = this.length();
    return length === 0 ? new Vector3D(0, 0, 0) : new Vector3D(this.x / length, this.y / length, this.z / length);
  }
}

/** A grid cell, both coordinates from 1. */
export interface Cell {
  x: number;
  y: number;
}
