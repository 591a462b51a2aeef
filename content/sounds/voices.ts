/** The instruments: each gives the samples of one note, with its fading end. */

export const RATE = 32000;

/** A note of a frequency in hertz, held for some seconds. */
type Voice = (frequency: number, seconds: number, draw: () => number) => Float32Array;

export type VoiceName = keyof typeof voices;

const TABLE = 2048;

/** One cycle of a tone, from the strength of its overtones. */
function cycle(...overtones: number[]): Float32Array {
  const table = new Float32Array(TABLE);
  for (let i = 0; i < TABLE; i++) {
    overtones.forEach((strength, n) => {
      table[i] += strength * Math.sin((2 * Math.PI * i * (n + 1)) / TABLE);
    });
  }
  return table;
}

const tones = {
  flute: cycle(1, 0.22, 0.1, 0.03),
  strings: cycle(...Array.from({ length: 14 }, (_, n) => 0.5 / (n + 1) ** 1.35)),
  horn: cycle(0.7, 0.55, 0.4, 0.25, 0.14, 0.07, 0.03),
  reed: cycle(0.8, 0.08, 0.4, 0.05, 0.2, 0.03, 0.08),
  round: cycle(1, 0.35, 0.12, 0.05),
  plain: cycle(1),
};

export const voices = {
  lute: (frequency, seconds, draw) => pluck(frequency, seconds + 1.2, 0.996, draw),
  harp: (frequency, seconds, draw) => pluck(frequency, seconds + 2.2, 0.9985, draw),
  flute: (frequency, seconds, draw) =>
    held(tones.flute, frequency, seconds, { attack: 0.07, release: 0.18, vibrato: 0.004, breath: 0.012, draw }),
  reed: (frequency, seconds, draw) =>
    held(tones.reed, frequency, seconds, { attack: 0.04, release: 0.12, vibrato: 0.004, breath: 0.006, draw }),
  horn: (frequency, seconds, draw) =>
    held(tones.horn, frequency, seconds, { attack: 0.06, release: 0.25, vibrato: 0.0015, draw }),
  strings: (frequency, seconds, draw) =>
    together(
      [0.997, 1, 1.0035].map((detune) =>
        held(tones.strings, frequency * detune, seconds, { attack: 0.22, release: 0.6, vibrato: 0.002, draw }),
      ),
    ),
  bass: (frequency, seconds) => struck([[tones.round, frequency, seconds * 0.7 + 0.25]], seconds + 0.3),
  bell: (frequency, seconds) =>
    struck(
      [
        [tones.plain, frequency, 0.7],
        [tones.plain, frequency * 2.76, 0.25],
        [tones.plain, frequency * 5.4, 0.08],
      ],
      seconds + 1.8,
    ),
  wood: (frequency) => struck([[tones.round, frequency, 0.03]], 0.16),
  drum: (frequency, _, draw) =>
    mixed(falling(frequency * 2.2, frequency, 0.16, 0.5), noise(0.05, 0.35, 1800, 0.012, draw)),
  shaker: (_, __, draw) => highPassed(noise(0.12, 0.9, 9000, 0.025, draw)),
  thump: (frequency, _, draw) =>
    mixed(falling(frequency * 3, frequency * 0.8, 0.12, 0.4), noise(0.25, 1.6, 2400, 0.05, draw)),
  wind: (frequency, seconds, draw) => swept(frequency * 0.6, frequency * 2, seconds, draw),
  blade: (frequency, seconds, draw) =>
    mixed(
      highPassed(swept(frequency * 4, frequency * 1.5, Math.min(seconds, 0.16), draw)),
      scaled(
        struck(
          [
            [tones.plain, frequency * 3.1, 0.12],
            [tones.plain, frequency * 4.73, 0.08],
            [tones.plain, frequency * 7.2, 0.05],
          ],
          0.5,
        ),
        0.3,
      ),
    ),
  fire: (frequency, seconds, draw) => mixed(swept(frequency, frequency * 2.5, seconds, draw), crackle(seconds, draw)),
  spark: (frequency, seconds, draw) =>
    mixed(crackle(seconds * 0.5, draw), highPassed(noise(seconds, 0.7, frequency * 8, seconds * 0.25, draw))),
  glide: (frequency, seconds) => falling(frequency * 0.5, frequency, seconds, seconds * 0.8),
  moan: (frequency, seconds, draw) =>
    held(tones.reed, frequency, seconds, { attack: seconds * 0.3, release: 0.3, vibrato: 0.02, breath: 0.08, draw }),
} satisfies Record<string, Voice>;

interface Breath {
  attack: number;
  release: number;
  /** Share by which the pitch sways, once the note has settled */
  vibrato: number;
  breath?: number;
  draw: () => number;
}

function held(
  table: Float32Array,
  frequency: number,
  seconds: number,
  { attack, release, vibrato, breath = 0, draw }: Breath,
): Float32Array {
  const samples = new Float32Array((seconds + release) * RATE);
  // The ear takes high notes for louder.
  const strength = Math.min(1, (440 / frequency) ** 0.4);
  let phase = draw() * TABLE;
  for (let i = 0; i < samples.length; i++) {
    const time = i / RATE;
    const sway = vibrato * Math.min(1, time * 2) * Math.sin(time * 33);
    phase = (phase + ((frequency * (1 + sway)) / RATE) * TABLE) % TABLE;
    const rise = Math.min(1, time / attack);
    const fall = time < seconds ? 1 : 1 - (time - seconds) / release;
    samples[i] = (table[phase | 0] + breath * (draw() * 2 - 1)) * rise * fall * fall * strength;
  }
  return samples;
}

/** Tones that start at full strength and die away, each in its own time. */
function struck(partials: [table: Float32Array, frequency: number, decay: number][], seconds: number): Float32Array {
  const samples = new Float32Array(seconds * RATE);
  for (const [table, frequency, decay] of partials) {
    const step = (frequency / RATE) * TABLE;
    const strength = 1 / partials.length ** 0.5;
    for (let i = 0, phase = 0; i < samples.length; i++, phase = (phase + step) % TABLE) {
      samples[i] += table[phase | 0] * strength * Math.exp(-i / RATE / decay) * Math.min(1, i / 60);
    }
  }
  return faded(samples);
}

/** A string: a burst of noise that runs round a loop as long as one cycle and grows duller each time. */
function pluck(frequency: number, seconds: number, ring: number, draw: () => number): Float32Array {
  const samples = new Float32Array(seconds * RATE);
  const period = RATE / frequency - 0.5;
  const whole = Math.floor(period);
  const part = period - whole;
  const [near, middle, far] = [(1 - part) * 0.5 * ring, 0.5 * ring, part * 0.5 * ring];
  let last = 0;
  for (let i = 0; i < whole + 3; i++) {
    last = last * 0.55 + (draw() * 2 - 1) * 0.45;
    samples[i] = last * 1.6;
  }
  const mean = samples.subarray(0, whole + 3).reduce((sum, sample) => sum + sample, 0) / (whole + 3);
  for (let i = 0; i < whole + 3; i++) samples[i] -= mean;
  for (let i = whole + 3; i < samples.length; i++) {
    const back = i - whole;
    samples[i] = samples[back] * near + samples[back - 1] * middle + samples[back - 2] * far;
  }
  return faded(samples);
}

/** A tone that slides from one pitch to another and dies away. */
function falling(from: number, to: number, slide: number, seconds: number): Float32Array {
  const samples = new Float32Array((seconds + 0.05) * RATE);
  let phase = 0;
  for (let i = 0; i < samples.length; i++) {
    const time = i / RATE;
    const frequency = to + (from - to) * Math.exp((-time / slide) * 4);
    phase = (phase + (frequency / RATE) * TABLE) % TABLE;
    samples[i] = tones.round[phase | 0] * Math.exp((-time / seconds) * 4) * Math.min(1, i / 40);
  }
  return faded(samples);
}

function noise(seconds: number, strength: number, cutoff: number, decay: number, draw: () => number): Float32Array {
  const samples = new Float32Array(seconds * RATE);
  const follow = 1 - Math.exp((-2 * Math.PI * cutoff) / RATE);
  let level = 0;
  for (let i = 0; i < samples.length; i++) {
    level += follow * (draw() * 2 - 1 - level);
    samples[i] = level * strength * Math.exp(-i / RATE / decay);
  }
  return faded(samples);
}

/** Noise around a pitch that moves, swelling and dying away. */
function swept(from: number, to: number, seconds: number, draw: () => number): Float32Array {
  const samples = new Float32Array(seconds * RATE);
  let low = 0;
  let band = 0;
  for (let i = 0; i < samples.length; i++) {
    const part = i / samples.length;
    const pitch = Math.min(0.9, 2 * Math.sin((Math.PI * Math.min(from + (to - from) * part, RATE / 5)) / RATE));
    low += pitch * band;
    band += pitch * (draw() * 2 - 1 - low - 0.35 * band);
    samples[i] = band * Math.sin(Math.PI * part ** 0.6) * 0.8;
  }
  return samples;
}

function crackle(seconds: number, draw: () => number): Float32Array {
  const samples = new Float32Array(seconds * RATE);
  let level = 0;
  for (let i = 0; i < samples.length; i++) {
    if (draw() < 60 / RATE) level = draw() * 0.9;
    level *= 0.985;
    samples[i] = (draw() * 2 - 1) * level * (1 - i / samples.length);
  }
  return samples;
}

function highPassed(samples: Float32Array): Float32Array {
  let slow = 0;
  return samples.map((sample) => {
    slow += 0.45 * (sample - slow);
    return sample - slow;
  });
}

function scaled(samples: Float32Array, strength: number): Float32Array {
  return samples.map((sample) => sample * strength);
}

function together(all: Float32Array[]): Float32Array {
  return scaled(all.reduce(mixed), 1 / all.length ** 0.7);
}

function mixed(first: Float32Array, second: Float32Array): Float32Array {
  const [long, short] = first.length > second.length ? [first, second] : [second, first];
  const samples = Float32Array.from(long);
  short.forEach((sample, i) => {
    samples[i] += sample;
  });
  return samples;
}

/** No note ends with a click. */
function faded(samples: Float32Array): Float32Array {
  const end = Math.min(samples.length, 0.03 * RATE);
  for (let i = 0; i < end; i++) samples[samples.length - 1 - i] *= i / end;
  return samples;
}
