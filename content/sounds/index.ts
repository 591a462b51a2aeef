/** Every clip of the game by name: notes for a small synthesiser (`synth.ts`). */
import { interfaceSounds, skillSounds } from './effects';
import { music } from './music';
import type { Clip } from './synth';

export const clips: Record<string, Clip> = { ...music, ...interfaceSounds, ...skillSounds };
