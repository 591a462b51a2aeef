/** The short sounds: SE001 and on for the interface, ASE001 and on for skills. */
import type { Clip, Part } from './synth';

const sound = (unit: number, volume: number, ...parts: [Part['voice'], string, number?][]): Clip => ({
  unit,
  volume,
  hall: 0.25,
  parts: parts.map(([voice, notes, strength]) => ({ voice, notes, volume: strength ?? 1 })),
});

export const interfaceSounds: Record<string, Clip> = {
  // A battle won and lost
  SE001: sound(
    0.13,
    0.7,
    ['horn', 'G4 C5 E5 G5*3 E5 G5*7'],
    ['harp', 'C4*3 C5+E5+G5*8', 0.6],
    ['drum', 'C2*3 C2*3 C2 C2*4', 0.6],
  ),
  SE002: sound(
    0.2,
    0.6,
    ['horn', 'E4*2 D4*2 C4*2 A3*5'],
    ['strings', 'A3+C4*6 A2+E3*5', 0.5],
    ['drum', '-*6 A1*4', 0.6],
  ),
  // A dialog opens; it is cancelled; the common button
  SE003: sound(0.05, 0.45, ['bell', 'E5*2 A5*4', 0.7], ['wood', 'E4', 0.6]),
  SE004: sound(0.05, 0.45, ['wood', 'A4*2 E4*2'], ['bell', '-*2 E4*3', 0.25]),
  SE006: sound(0.05, 0.5, ['wood', 'E5 B5*2'], ['wood', 'E4*2', 0.6]),
  // Rewards; a level; a breach
  SE007: sound(0.08, 0.6, ['bell', 'C5 E5 G5 C6 E6*5'], ['harp', 'C4+G4*4 C5+E5+G5*5', 0.7]),
  SE008: sound(0.07, 0.55, ['bell', 'G5 C6 E6*4'], ['glide', 'C5*5', 0.3]),
  SE009: sound(0.09, 0.65, ['harp', 'C4 E4 G4 C5 E5 G5*5'], ['bell', '-*5 C6+G6*5', 0.6], ['drum', 'C2*5 G2*4', 0.5]),
  SE010: sound(0.03, 0.25, ['wood', 'C6*2']),
  // The tower: a room, the portal, a fight
  SE011: sound(0.07, 0.45, ['wood', 'G3*2 D4*2', 0.9], ['bell', '-*2 G5*4', 0.2]),
  SE017: sound(0.12, 0.55, ['wind', 'C5*8', 0.7], ['bell', 'E5*2 B5*2 F#6*4', 0.5]),
  SE018: sound(0.08, 0.6, ['blade', 'C5*3 G5*4'], ['drum', 'C2*3 C2*4', 0.8]),
  // The start of a battle
  SE022: sound(0.12, 0.65, ['horn', 'D4*2 D4 A4*6'], ['drum', 'D2*2 D2 D2*5', 0.9]),
  // Cards, bags, letters, coins and cloth
  SE023: sound(0.06, 0.5, ['wind', 'G6*4', 0.5], ['wood', '-*3 A5*2']),
  SE024: sound(0.06, 0.45, ['wind', 'A5*3', 0.4], ['wood', '-*2 D4*2 G4*2']),
  SE025: sound(0.06, 0.45, ['wind', 'E6*5', 0.5], ['bell', '-*4 D6*3', 0.25]),
  SE026: sound(0.06, 0.5, ['bell', 'D6 A6*4', 0.7]),
  SE027: sound(0.05, 0.4, ['wood', 'A4 D5*2'], ['wind', 'C6*2', 0.2]),
  SE028: sound(0.09, 0.5, ['bell', 'E6*2 C6*4', 0.7], ['wood', 'G4*2', 0.5]),
  SE029: sound(0.05, 0.55, ['bell', 'B6 E7*3', 0.6], ['spark', 'C6*3', 0.3]),
  SE030: sound(0.08, 0.5, ['wood', 'D4*2 A4*2'], ['lute', 'D4 A4 D5 F#5*4', 0.7]),
  SE032: sound(0.05, 0.4, ['wood', 'D5 A4*2']),
  SE033: sound(0.05, 0.42, ['wood', 'B4 E4*2'], ['wind', 'A5*2', 0.15]),
  SE034: sound(0.06, 0.45, ['wood', 'E4*2 B4*2'], ['bell', '-*2 E5*2', 0.2]),
  SE036: sound(0.05, 0.45, ['wind', 'D6*6', 0.5], ['bell', '-*4 A5*3', 0.3]),
  // Recruits, stars, skills, runes
  SE037: sound(0.08, 0.6, ['drum', 'G2 G2 G2 G2*4'], ['wind', 'C5*6', 0.5], ['bell', '-*4 G5+D6*5', 0.5]),
  SE038: sound(0.08, 0.55, ['lute', 'G4 B4 D5 G5*4'], ['wood', 'G4*2', 0.4]),
  SE040: sound(0.08, 0.6, ['bell', 'E5 A5 C#6 E6 A6*5'], ['spark', '-*4 C6*5', 0.25]),
  SE041: sound(0.08, 0.55, ['harp', 'D4 A4 D5 F#5 A5*5'], ['bell', '-*4 D6*4', 0.4]),
  SE042: sound(0.06, 0.55, ['thump', 'C3*2', 0.6], ['bell', '- G5*5', 0.6]),
  SE043: sound(0.07, 0.55, ['bell', 'G5 B5 D6*4', 0.8], ['spark', '-*2 C6*3', 0.2]),
  SE044: sound(0.06, 0.45, ['bell', 'G5*2 C5*3', 0.5], ['wood', 'G3*2', 0.7]),
  SE045: sound(
    0.1,
    0.65,
    ['wind', 'G5*4', 0.6],
    ['bell', '-*3 C5+G5+E6*8', 0.8],
    ['harp', '-*3 C4 G4 C5 E5 G5*4', 0.6],
  ),
  // Drops
  SE046: sound(0.05, 0.45, ['bell', 'E6 - B6*3', 0.6], ['wood', 'A5 E5', 0.5]),
  SE047: sound(0.04, 0.35, ['wood', 'A5 A5']),
  SE049: sound(0.05, 0.45, ['thump', 'E3*3'], ['wood', 'C4', 0.4]),
  SE051: sound(0.05, 0.45, ['wood', 'D5 F5 A5 D6'], ['spark', 'C6*3', 0.25]),
  SE052: sound(0.05, 0.55, ['bell', 'A5 C#6 E6 A6 C#7*4', 0.7], ['wind', 'C6*6', 0.3]),
  PESE01: sound(0.07, 0.5, ['lute', 'A4 C5 E5*3'], ['wood', 'A4', 0.4]),
};

/**
 * Skills, by the last figure of their number: 1 blade, 2 shield, 3 arrow, 4 fire, 5 souls, 6 ice, 7 healing, 8 a heavy
 * blow, 9 a blast, 0 wind. In odd tens: 1 thunder, 2 chains, 3 a shot, 4 lava, 5 poison, 6 water, 7 holy light, 8 rocks,
 * 9 a barrier, 0 a dash. Higher tens sound higher.
 * Their volumes are such that a phone, which hardly plays what is low, lets heavy blows be heard over light ones.
 */
const evenTens: Clip[] = [
  sound(0.08, 0.38, ['wind', 'A4*6']),
  sound(0.05, 0.28, ['blade', 'C5*5']),
  sound(0.05, 0.5, ['thump', 'G3*2', 0.7], ['blade', 'G3*5', 0.5]),
  sound(0.05, 0.45, ['wind', 'C6*4', 0.8], ['wood', '-*3 G4*2']),
  sound(0.09, 0.5, ['fire', 'C4*7']),
  sound(0.1, 0.33, ['moan', 'D4*5'], ['moan', 'F4*5', 0.6], ['wind', 'D4*6', 0.4]),
  sound(0.06, 0.35, ['bell', 'E6 B6 G6*3', 0.7], ['spark', 'C7*5', 0.5]),
  sound(0.08, 0.45, ['bell', 'C5 G5 C6*4', 0.8], ['flute', 'C5*5', 0.3]),
  sound(0.06, 0.8, ['thump', 'C2*5'], ['blade', '- C3*3', 0.3]),
  sound(0.08, 0.8, ['thump', 'A1*6'], ['fire', 'G3*7', 0.7]),
];
const oddTens: Clip[] = [
  sound(0.05, 0.36, ['wind', 'E6*5'], ['wind', '-*2 A5*4', 0.6]),
  sound(0.08, 0.7, ['spark', 'C6*4'], ['thump', '- D2*6', 0.9]),
  sound(0.05, 0.45, ['blade', 'E4 - A4 - D4*3', 0.7], ['wood', 'E4 - A4 - D4', 0.6]),
  sound(0.05, 0.55, ['thump', 'G3*3'], ['spark', 'C5*3', 0.5]),
  sound(0.09, 0.5, ['fire', 'G3*8'], ['thump', 'E2*4', 0.5]),
  sound(0.05, 0.45, ['glide', 'C5*2 G4*2 D5*2 A4*3', 0.6], ['wind', 'C4*8', 0.3]),
  sound(0.07, 0.45, ['wind', 'D5*7', 0.7], ['glide', '-*2 A5 D6 F5*2', 0.3]),
  sound(0.09, 0.36, ['bell', 'G5+D6 B5 G6*5', 0.8], ['strings', 'G4+B4*5', 0.3]),
  sound(0.07, 0.7, ['thump', 'F2*2 D2*2 A1*4'], ['spark', 'C4*5', 0.3]),
  sound(0.09, 0.5, ['bell', 'A4+E5*6', 0.7], ['wind', 'A5*5', 0.3], ['thump', 'A2*2', 0.4]),
];

/** Skills whose sound is told otherwise: a blink, a dodge, a return to life, a growing beast. */
const others: Record<number, Clip> = { 59: evenTens[9], 101: evenTens[0], 102: evenTens[7], 106: evenTens[8] };

export const skillSounds: Record<string, Clip> = Object.fromEntries(
  Array.from({ length: 110 }, (_, i) => {
    const number = i + 1;
    const tens = Math.floor(number / 10);
    const clip = others[number] ?? (tens % 2 ? oddTens : evenTens)[number % 10];
    return [`ASE${String(number).padStart(3, '0')}`, { ...clip, raise: tens - 4 }];
  }),
);
