/** Every clip of the game by name. */
import { interfaceSounds, skillSounds } from './effects';
import { music } from './music';
import type { Clip } from './synth';

export const clips: Record<string, Clip> = { ...music, ...interfaceSounds, ...skillSounds };
