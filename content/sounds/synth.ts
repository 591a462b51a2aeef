/** Plays clips into sound files. */
import { createMp3Encoder } from 'wasm-media-encoders';
import { RATE, type VoiceName, voices } from './voices';

/** A clip is written as notes: "D4*3 E4 - F4+A4*2" holds D for three units, then E, a rest, and two notes together. */
export interface Clip {
  /** Seconds of one unit */
  unit: number;
  parts: Part[];
  /** What still sounds at the end goes on over the start */
  loop?: boolean;
  /** How much of the hall is heard, 0 to 1 */
  hall?: number;
  /** The loudest moment of a sound that doesn't loop, 0 to 1 */
  volume?: number;
  /** Semitones by which every note sounds higher */
  raise?: number;
}

export interface Part {
  voice: VoiceName;
  notes: string;
  volume?: number;
  /** -1 left to 1 right */
  side?: number;
}

interface Note {
  frequencies: number[];
  units: number;
}

/** Seconds of its start that a loop plays again at its end: decoders add silence before it, so players come round later. */
const OVERLAP = 0.25;

/** Seconds in which the last note fades, unless it fades into the start */
const TAIL = 0.5;

export function clipSeconds({ unit, parts, loop }: Clip): number {
  const units = Math.max(...parts.map(({ notes }) => read(notes).reduce((sum, note) => sum + note.units, 0)));
  return units * unit + (loop ? 0 : TAIL);
}

const starting = createMp3Encoder();

export async function encodeClip(clip: Clip): Promise<Uint8Array> {
  const encoder = await starting;
  const channels = clip.loop ? 2 : 1;
  encoder.configure({ sampleRate: RATE, channels, bitrate: clip.loop ? 64 : 48 });
  const sound = play(clip);
  const start = encoder.encode(clip.loop ? sound.map(withOverlap) : [sound[0]]).slice();
  return Buffer.concat([start, encoder.finalize()]);
}

function withOverlap(channel: Float32Array): Float32Array {
  const longer = new Float32Array(channel.length + OVERLAP * RATE);
  longer.set(channel);
  longer.set(channel.subarray(0, OVERLAP * RATE), channel.length);
  return longer;
}

/** The left and the right channel. */
export function play(clip: Clip): [Float32Array, Float32Array] {
  const length = Math.round(clipSeconds(clip) * RATE);
  const sound: [Float32Array, Float32Array] = [new Float32Array(length), new Float32Array(length)];
  const draw = random(clip.parts.length * 31 + length);
  const raise = 2 ** ((clip.raise ?? 0) / 12);
  const played = new Map<string, Float32Array>();
  const note = (voice: VoiceName, frequency: number, seconds: number) => {
    const key = `${voice} ${frequency} ${seconds}`;
    if (!played.has(key)) played.set(key, voices[voice](frequency * raise, seconds, draw));
    return played.get(key)!;
  };
  for (const part of clip.parts) {
    let time = 0;
    for (const { frequencies, units } of read(part.notes)) {
      const seconds = units * clip.unit;
      for (const frequency of frequencies) {
        add(sound, note(part.voice, frequency, seconds), Math.round(time * RATE), part, clip.loop ?? false);
      }
      time += seconds;
    }
  }
  if (clip.hall) sound.forEach((channel, side) => addHall(channel, clip.hall!, side, clip.loop ?? false));
  if (!clip.loop) fade(sound);
  level(sound, clip);
  return sound;
}

function read(notes: string): Note[] {
  return notes
    .split(/[\s|]+/)
    .filter(Boolean)
    .map((token) => {
      const [names, units = '1'] = token.split('*');
      return { frequencies: names === '-' ? [] : names.split('+').map(frequencyOf), units: Number(units) };
    });
}

/** Of a note by name ("F#3", "Bb4") or by its number on the keyboard (60 is C4). */
function frequencyOf(name: string): number {
  const [, letter, sign, octave] = /^([A-G])([#b]?)(\d)$/.exec(name) ?? [];
  const number = letter
    ? 'C D EF G A B'.indexOf(letter) + (sign === '#' ? 1 : sign === 'b' ? -1 : 0) + 12 * (Number(octave) + 1)
    : Number(name);
  if (!(number > 0)) throw new Error(`"${name}" is no note`);
  return 440 * 2 ** ((number - 69) / 12);
}

function add(
  sound: [Float32Array, Float32Array],
  note: Float32Array,
  start: number,
  { volume = 1, side = 0 }: Part,
  loop: boolean,
) {
  const strengths = [volume * Math.min(1, 1 - side), volume * Math.min(1, 1 + side)];
  const length = sound[0].length;
  const end = loop ? note.length : Math.min(note.length, length - start);
  for (let i = 0; i < end; i++) {
    const place = (start + i) % length;
    sound[0][place] += note[i] * strengths[0];
    sound[1][place] += note[i] * strengths[1];
  }
}

/** Echoes from walls at different distances; a loop runs twice, so that its start hears its end. */
function addHall(channel: Float32Array, strength: number, side: number, loop: boolean) {
  const dry = Float32Array.from(channel);
  const length = dry.length;
  for (const distance of [0.0297, 0.0371, 0.0411, 0.0437]) {
    const echo = new Float32Array(Math.round((distance + side * 0.0007) * RATE));
    let dull = 0;
    for (let i = loop ? 0 : length, place = 0; i < 2 * length; i++) {
      const returned = echo[place];
      dull += 0.45 * (returned - dull);
      echo[place] = dry[i % length] + dull * 0.86;
      if (i >= length) channel[i - length] += returned * 0.25 * strength;
      if (++place === echo.length) place = 0;
    }
  }
}

function fade(sound: Float32Array[]) {
  const length = TAIL * RATE;
  for (const channel of sound) for (let i = 0; i < length; i++) channel[channel.length - 1 - i] *= i / length;
}

/** Tracks sound equally loud on the whole, short sounds at their loudest. */
function level(sound: Float32Array[], { loop, volume = 0.6 }: Clip) {
  let loudest = 0;
  let sum = 0;
  for (const channel of sound) {
    for (const sample of channel) {
      loudest = Math.max(loudest, Math.abs(sample));
      sum += sample * sample;
    }
  }
  const mean = Math.sqrt(sum / (sound[0].length * sound.length));
  const gain = Math.min(loop ? 0.14 / mean : volume / loudest, 0.95 / loudest);
  for (const channel of sound) for (let i = 0; i < channel.length; i++) channel[i] *= gain;
}

function random(seed: number): () => number {
  let state = seed >>> 0;
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / 2 ** 32;
  };
}
