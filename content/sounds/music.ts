/** The tracks. Eight units make a bar of four beats, six a bar of three. */
import type { Clip } from './synth';

/** Semitones of a chord over its root. */
const kinds: Record<string, number[]> = { '': [0, 4, 7], m: [0, 3, 7], 7: [0, 4, 10], sus: [0, 5, 7], add: [0, 4, 14] };

/** The tones of a chord such as "Bbm" from its root in an octave upwards: root, third, fifth, root above, and so on. */
function tones(chord: string, octave: number): number[] {
  const [, letter, sign, kind] = /^([A-G])([#b]?)(.*)$/.exec(chord)!;
  const root = 'C D EF G A B'.indexOf(letter) + (sign === '#' ? 1 : sign === 'b' ? -1 : 0) + 12 * (octave + 1);
  return [0, 12, 24].flatMap((up) => kinds[kind].map((step) => root + up + step));
}

/** Breaks each chord of a row, one for each bar, into single notes: "0 2 3" are its root, its fifth and the root above. */
function broken(chords: string, octave: number, pattern: string): string {
  return chords
    .split(' ')
    .map((chord) =>
      pattern.replace(/(^|[ +])(\d)/g, (_, before, index) => before + tones(chord, octave)[Number(index)]),
    )
    .join(' ');
}

function held(chords: string, octave: number, units: number): string {
  return broken(chords, octave, `0+1+2*${units}`);
}

const every = (pattern: string, bars: number) => Array(bars).fill(pattern).join(' ');

/** The main screen and the tavern share one tune, since one takes over where the other stops. */
const home = {
  chords: 'Dm Am C G Dm F C G F C Dm Am Bb F C Dm',
  tune: `D5*3 E5 F5*2 A5*2 | E5*4 C5*2 E5*2 | G5*3 F5 E5*2 C5*2 | D5*6 -*2 |
    A4*2 D5*2 F5*3 E5 | C5*3 D5 F5*2 A5*2 | G5*3 E5 C5*2 D5*2 | D5*4 B4*4 |
    A5*4 G5*2 F5*2 | G5*3 F5 E5*4 | F5*3 E5 D5*2 A4*2 | C5*6 -*2 |
    D5*2 F5*2 Bb5*3 A5 | A5*2 G5 F5 C5*4 | E5*2 G5*2 E5*2 C5*2 | D5*6 -*2`,
};

export const music: Record<string, Clip> = {
  BGMusic: {
    unit: 0.42,
    loop: true,
    hall: 0.8,
    parts: [
      { voice: 'harp', notes: broken(home.chords, 3, '0 2 3 4 5 4 3 2'), volume: 0.5, side: -0.25 },
      { voice: 'strings', notes: held(home.chords, 3, 8), volume: 0.16, side: 0.2 },
      { voice: 'flute', notes: home.tune, volume: 0.3, side: 0.1 },
      { voice: 'bass', notes: broken(home.chords, 2, '0*5 2*3'), volume: 0.28 },
    ],
  },
  BGMusicR: {
    unit: 0.42,
    loop: true,
    hall: 0.45,
    parts: [
      { voice: 'lute', notes: broken(home.chords, 3, '0 2+3+4 2 3+4+5 0 2+3+4 2 3+4+5'), volume: 0.4, side: -0.3 },
      { voice: 'reed', notes: home.tune, volume: 0.24, side: 0.2 },
      { voice: 'lute', notes: home.tune, volume: 0.3, side: 0.3 },
      { voice: 'bass', notes: broken(home.chords, 2, '0*3 0 2*3 2'), volume: 0.45 },
      { voice: 'drum', notes: every('C2*3 C2 G2*2 C2 G2', 16), volume: 0.3 },
      { voice: 'shaker', notes: every('C4 C4 C4 C4 C4 C4 C4 C4', 16), volume: 0.07, side: 0.4 },
    ],
  },
  // The tower, heard once on arrival
  B004: {
    unit: 0.34,
    hall: 1,
    parts: [
      {
        voice: 'horn',
        notes: 'E4*3 B4 E5*4 | D5*2 C5*2 B4*4 | G4*3 A4 B4*2 D5*2 | E5*8 | F#5*2 E5*2 D5*2 B4*2 | E5*8',
        volume: 0.35,
      },
      { voice: 'strings', notes: held('Em C G Em D Em', 3, 8), volume: 0.25, side: -0.2 },
      { voice: 'bell', notes: 'E5*8 -*16 B5*8 -*8 E5*8', volume: 0.16, side: 0.4 },
      { voice: 'drum', notes: every('E2*6 E2 E2', 6), volume: 0.4 },
    ],
  },
  // The world map: setting out
  B005: {
    unit: 0.34,
    loop: true,
    hall: 0.7,
    parts: [
      {
        voice: 'horn',
        notes: `D4*4 F#4*2 A4*2 | G4*3 F#4 E4*4 | D4*2 E4 F#4 G4*4 | F#4*6 -*2 | A4*4 B4*2 C5*2 | G4*4 E4*4 | B4*3 A4 G4*2 B4*2 | A4*6 -*2 |
          B4*4 A4*2 F#4*2 | G4*4 B4*4 | A4*3 G4 F#4*2 D4*2 | E4*6 -*2 | G4*2 A4*2 B4*2 D5*2 | C#5*3 B4 A4*4 | D5*8 | A4*4 F#4*4`,
        volume: 0.3,
      },
      { voice: 'strings', notes: held('D C G D D C G A Bm G D A G A D D', 3, 8), volume: 0.24, side: 0.2 },
      {
        voice: 'harp',
        notes: broken('D C G D D C G A Bm G D A G A D D', 3, '0 2 3 2 4 3 2 3'),
        volume: 0.34,
        side: -0.3,
      },
      { voice: 'bass', notes: broken('D C G D D C G A Bm G D A G A D D', 2, '0*4 0*2 2*2'), volume: 0.4 },
      { voice: 'drum', notes: every('D2*4 A2 - A2*2', 16), volume: 0.26 },
    ],
  },
  // Battle
  B006: {
    unit: 0.23,
    loop: true,
    hall: 0.4,
    parts: [
      {
        voice: 'lute',
        notes: broken('Em Em C D Em G Am B Em Em C D Am B Em Em', 2, '0 0 3 0 4 0 3 2'),
        volume: 0.5,
        side: -0.2,
      },
      { voice: 'strings', notes: held('Em Em C D Em G Am B Em Em C D Am B Em Em', 3, 8), volume: 0.22, side: 0.25 },
      {
        voice: 'horn',
        notes: `E4*6 G4*2 | B4*8 | C5*4 B4*2 G4*2 | A4*8 | B4*6 E5*2 | D5*4 B4*4 | C5*4 E5*4 | D#5*8 |
          E5*6 D5*2 | B4*8 | C5*2 D5*2 E5*4 | F#5*8 | E5*4 C5*4 | D#5*4 B4*4 | E5*8 | -*8`,
        volume: 0.3,
      },
      { voice: 'bass', notes: broken('Em Em C D Em G Am B Em Em C D Am B Em Em', 2, '0*2 0 0 0*2 0 0'), volume: 0.5 },
      { voice: 'drum', notes: every('E2*2 B2 E2 E2 E2 B2*2 | E2*2 B2 E2 E2 B2 B2 B2', 8), volume: 0.5 },
      { voice: 'shaker', notes: every('C4 C4 C4 C4', 32), volume: 0.08, side: -0.4 },
    ],
  },
  // Exploration: a walk in the woods
  B016: {
    unit: 0.3,
    loop: true,
    hall: 0.6,
    parts: [
      {
        voice: 'lute',
        notes: broken('Am G Am D Am C G Am F C G Am D C G Am', 3, '0*2 3+4*2 4+5*2'),
        volume: 0.45,
        side: -0.25,
      },
      {
        voice: 'reed',
        notes: `A4*2 C5 E5*3 | D5*2 B4 G4*3 | A4*2 B4 C5*2 E5 | F#5*3 D5*3 | E5*2 C5 A4*3 | G4*2 C5 E5*3 | D5*2 C5 B4*3 | A4*6 |
          A5*3 F5*2 C5 | E5*3 G5*3 | D5*2 E5 D5*2 B4 | C5*6 | F#5*2 E5 D5*3 | E5*2 D5 C5*3 | B4*2 C5 D5*2 B4 | A4*6`,
        volume: 0.24,
        side: 0.2,
      },
      { voice: 'bass', notes: broken('Am G Am D Am C G Am F C G Am D C G Am', 2, '0*6'), volume: 0.38 },
      { voice: 'wood', notes: every('- - A5 - A5 -', 16), volume: 0.08, side: 0.5 },
    ],
  },
  // The shop: a small waltz
  B018: {
    unit: 0.24,
    loop: true,
    hall: 0.4,
    parts: [
      {
        voice: 'lute',
        notes: broken('F F C C C C F F F F Bb Bb C C F F', 3, '0*2 2+3+4*2 2+3+4*2'),
        volume: 0.42,
        side: -0.25,
      },
      {
        voice: 'bell',
        notes: `A5*2 C6*2 A5*2 | F5*4 G5*2 | G5*2 Bb5*2 G5*2 | E5*6 | E5*2 G5*2 C6*2 | Bb5*4 G5*2 | A5*2 G5*2 A5*2 | F5*6 |
          A5*2 C6*2 F6*2 | E6*4 C6*2 | D6*2 Bb5*2 F5*2 | G5*6 | G5*2 A5*2 Bb5*2 | C6*2 Bb5*2 G5*2 | F5*6 | -*6`,
        volume: 0.2,
        side: 0.2,
      },
      { voice: 'bass', notes: broken('F F C C C C F F F F Bb Bb C C F F', 2, '0*6'), volume: 0.42 },
      { voice: 'shaker', notes: every('- - C4 - C4 -', 16), volume: 0.08, side: 0.4 },
    ],
  },
  // Farewell to heroes
  B019: {
    unit: 0.46,
    loop: true,
    hall: 1,
    parts: [
      { voice: 'harp', notes: broken('Am F C G Am F E E', 3, '0 2 3 4 3 2 3 2'), volume: 0.5, side: -0.2 },
      { voice: 'strings', notes: held('Am F C G Am F E E', 3, 8), volume: 0.18, side: 0.2 },
      {
        voice: 'flute',
        notes:
          'E5*4 D5*2 C5*2 | A4*6 C5*2 | G5*4 E5*2 C5*2 | D5*6 -*2 | E5*3 F5 E5*2 C5*2 | A5*4 F5*4 | E5*3 D5 B4*4 | G#4*4 B4*4',
        volume: 0.3,
        side: 0.1,
      },
    ],
  },
  // Inside the tower
  B020: {
    unit: 0.42,
    loop: true,
    hall: 1,
    parts: [
      { voice: 'strings', notes: held('Em Em C C Am Am B B', 2, 8), volume: 0.3, side: -0.15 },
      { voice: 'bell', notes: broken('Em Em C C Am Am B B', 4, '- 2 - 4 - - 3*2'), volume: 0.16, side: 0.35 },
      {
        voice: 'flute',
        notes: '-*8 | B4*3 C5 B4*2 F#4*2 | G4*8 | -*4 E4*4 | C5*4 B4*2 A4*2 | E5*8 | D#5*3 E5 F#5*4 | -*8',
        volume: 0.22,
      },
      { voice: 'drum', notes: every('E2*8 | -*7 E2', 4), volume: 0.3 },
    ],
  },
};
