import type { Dialogue } from '../dialogues';
import type { Gift } from '../gifts';

/** Its cover shows an icon; the more stars it has, the more it takes and gives. */
export type EventSketch = [name: string, cover: string, stars: number, told: Dialogue<Gift>];

/** What a faction brings to anybody, to its friends and to its foes besides. */
export type DailyEvents = Record<'anybody' | 'friends' | 'foes', EventSketch[]>;
