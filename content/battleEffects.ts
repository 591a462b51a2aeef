/** The figures of a battle's effects: a light, something that is shot or strikes, and a few motes that fly about. */
import { type EffectKind, effectSigns, linkLengths } from '../src/battle/effectNames';
import type { Clip, Track } from '../src/engine/motion/clip';
import type { Bone, SkeletonData } from '../src/engine/motion/skeleton';
import { mapValues } from './records';

interface Kind {
  /** Of its light */
  colour: string;
  /** What flies about. Where it is drawn in layers, all first ones lie under all second ones: so flames melt into one. */
  motes: string[];
  size: number;
  /** Motes that stand upright and lean outward: they grow around whoever burns or freezes, and beams are a breath of them */
  stands?: true;
  /** What strikes stays around whoever it clings to, and lets him shine through. */
  encloses?: true;
  shot: Shape;
  strike: Shape;
}

/** What a part of an effect looks like when it is as large as it gets; an angle turns it upward. */
type Shape = [frame: string, scale: number, angle?: number];

const kinds: Record<EffectKind, Kind> = {
  blade: { colour: '#d8ecff', motes: ['spark'], size: 1, shot: ['slash', 0.5], strike: ['slash', 0.8] },
  arrow: { colour: '#e8ffc0', motes: ['spark'], size: 0.9, shot: ['arrow', 0.55, 90], strike: ['impact', 0.8] },
  magic: { colour: '#b070ff', motes: ['spark'], size: 1, shot: ['orbMagic', 0.7], strike: ['impact', 0.7] },
  heal: { colour: '#6eff8a', motes: ['plus'], size: 0.6, shot: ['orbHeal', 0.7], strike: ['plus', 1.3] },
  fire: {
    colour: '#ff8a2a',
    motes: ['flame0', 'flame1', 'flame2', 'flame3'],
    size: 0.42,
    stands: true,
    shot: ['orbFire', 0.7],
    strike: ['impact', 0.8],
  },
  frost: {
    colour: '#8adcff',
    motes: ['frostSpike'],
    size: 0.6,
    stands: true,
    encloses: true,
    shot: ['frostSpike', 0.8],
    strike: ['frostGround', 0.6],
  },
  poison: { colour: '#8ae04a', motes: ['bubble'], size: 0.6, shot: ['bubble', 1], strike: ['skull', 1.2] },
  thunder: { colour: '#fff27a', motes: ['spark'], size: 1.1, shot: ['bolt', 0.5], strike: ['bolt', 0.8] },
  light: { colour: '#fff0a0', motes: ['spark'], size: 1, shot: ['orbLight', 0.7], strike: ['impact', 0.9] },
  dark: { colour: '#8a4ad0', motes: ['orbDark'], size: 0.35, shot: ['orbDark', 0.8], strike: ['orbDark', 1.2] },
  wind: { colour: '#a0ffe0', motes: ['swirl'], size: 0.42, shot: ['swirl', 0.6], strike: ['swirl', 0.9] },
  earth: { colour: '#d0a060', motes: ['rock'], size: 0.6, shot: ['rock', 0.9], strike: ['rock', 1.4] },
};

const MOTES = 8;

/** Where a mote is at a part of its way, and how large against its full size */
type Way = (part: number, mote: number) => [x: number, y: number, size: number];

interface Motion {
  seconds: number;
  loop?: true;
  /** In a loop each is at another part of its way. */
  motes?: Way;
  light?: Track;
  shot?: Track;
  strike?: Track;
  shaft?: Track;
}

const { PI, sin, cos } = Math;
/** Swells from nothing and shrinks again */
const swell = (part: number): number => sin(PI * part);
/** In an order that looks like none */
const scattered = (mote: number): number => ((mote * 5) % MOTES) / MOTES;
/** Neighbours are far from each other on their way. */
const turns = [0, 4, 2, 6, 1, 5, 3, 7];
const around = (radius: number, turn: number): [number, number] => [
  radius * cos(2 * PI * turn),
  radius * sin(2 * PI * turn),
];

const flash = (size: number, seconds: number): Track => ({
  scale: [
    [0, size * 0.4],
    [seconds * 0.2, size, 'quadOut'],
  ],
  opacity: [
    [0, 160],
    [seconds * 0.3, 160],
    [seconds, 0],
  ],
});

const pop = (scale: number, seconds: number): Track => ({
  scale: [
    [0, scale * 0.3],
    [seconds * 0.2, scale * 1.1, 'quadOut'],
    [seconds * 0.7, scale],
    [seconds, scale * 1.2],
  ],
  opacity: [
    [0, 255],
    [seconds * 0.6, 255],
    [seconds, 0],
  ],
});

function motions({ shot, strike, stands, encloses }: Kind): Record<string, Motion> {
  const steady: Track = { opacity: [[0, 150]], scale: [[0, 0.9]] };
  return {
    cast: {
      seconds: 0.5,
      light: flash(1.5, 0.5),
      motes: (part, mote) => [...around(85 - 70 * part, mote / MOTES + part / 4), swell(part)],
    },
    fly: {
      seconds: 0.4,
      loop: true,
      light: steady,
      shot: { scale: [[0, shot[1]]], opacity: [[0, 255]] },
      motes: (part, mote) => [14 * sin(mote * 2.4), -15 - 75 * part, 0.8 * (1 - part)],
    },
    hit: {
      seconds: 0.5,
      light: flash(1.3, 0.4),
      strike: pop(strike[1], 0.45),
      motes: (part, mote) => [...around(15 + 60 * part ** 0.5, (mote + 0.3) / MOTES), 1 - part ** 2],
    },
    area: {
      seconds: 1,
      light: flash(2.6, 0.9),
      strike: pop(1.5 * strike[1], 0.8),
      motes: (part, mote) => {
        const [x, y] = around(mote % 2 ? 90 : 50, mote / MOTES);
        return [x, y + 25 * part, 1.7 * swell(part ** 0.6)];
      },
    },
    aura: {
      seconds: 1.2,
      loop: true,
      ...(encloses && { strike: { scale: [[0, strike[1]]], opacity: [[0, 130]] } }),
      motes: stands
        ? (part, mote) => [...around(50, 0.52 + (0.46 * (mote + 0.5)) / MOTES), 0.85 + 0.15 * sin(2 * PI * part)]
        : (part, mote) => [90 * (scattered(mote) - 0.45), -40 + 85 * part, 0.8 * swell(part)],
    },
    beam: {
      seconds: 0.5,
      light: flash(1.6, 0.5),
      shaft: {
        y: [[0, 350]],
        scaleY: [[0, 7]],
        scaleX: [
          [0, 0.3],
          [0.1, 1.2, 'quadOut'],
          [0.5, 0],
        ],
        opacity: [[0, 255]],
      },
      motes: stands
        ? (part, mote) => [22 * sin(mote * 2.4), 82 * (mote + 0.5) + 60 * part, (1.4 + 0.25 * mote) * swell(part)]
        : (part, mote) => [20 * sin(mote * 2.4), 650 * scattered(mote) + 50 * part, 0.9 * swell(part)],
    },
    ...Object.fromEntries(linkLengths.map((length) => [`link${length}`, link(length)])),
  };
}

/** A tie from its place upward, along which motes run */
const link = (length: number): Motion => ({
  seconds: 0.3,
  loop: true,
  shaft: {
    y: [[0, length / 2]],
    scaleY: [[0, length / 100]],
    scaleX: [
      [0, 0.35],
      [0.15, 0.6],
      [0.3, 0.35],
    ],
    opacity: [[0, 255]],
  },
  motes: (part, mote) => [12 * sin(mote * 2.4), (length * (mote + part)) / MOTES, 0.6],
});

function figure(kind: Kind): SkeletonData {
  const hidden = { opacity: 0 };
  const { colour, motes, shot, strike } = kind;
  const part = (name: string, [frame, , angle]: Shape): Bone => ({ ...hidden, name, frame: `effect/${frame}`, angle });
  const layers = motes.flatMap((frame, layer) =>
    Array.from({ length: MOTES }, (_, i) => part(`mote${i}.${layer}`, [frame, 1])),
  );
  return {
    bones: [
      { ...part('light', ['light', 1]), color: colour, glow: true },
      { ...part('shaft', ['shaft', 1]), color: colour, glow: true },
      part('strike', strike),
      ...layers,
      part('shot', shot),
    ],
    animations: mapValues(motions(kind), (motion) => clip(motion, kind)),
  };
}

function clip({ seconds, loop, motes: way, ...parts }: Motion, { motes, size, stands }: Kind): Clip {
  const tracks: Record<string, Track> = parts;
  for (let mote = 0; way && mote < MOTES; mote++) {
    const track = trackOf(way, mote, seconds, loop ? turns[mote] / MOTES : 0, size);
    // What follows a shot points back.
    if (stands) track.angle = [[0, parts.shot ? 180 : Math.round(-0.6 * way(0.5, mote)[0])]];
    motes.forEach((_, layer) => (tracks[`mote${mote}.${layer}`] = track));
  }
  return { seconds, loop, tracks };
}

/** Keys along a way that begins at some part of it and goes on, past its end, from the start. */
function trackOf(way: Way, mote: number, seconds: number, start: number, size: number): Track {
  const steps = [0, 0.25, 0.5, 0.75, 1];
  const ahead = [start, ...steps.filter((part) => part > start)];
  const again = start ? [...steps.filter((part) => part < start), start] : [];
  const keys = [...ahead.map((part) => [part - start, part]), ...again.map((part) => [part + 1 - start, part])];
  const track: Required<Pick<Track, 'x' | 'y' | 'scale'>> = { x: [], y: [], scale: [] };
  for (const [moment, part] of keys) {
    const time = round(moment * seconds);
    const [x, y, scale] = way(part, mote);
    track.x.push([time, round(x)]);
    track.y.push([time, round(y)]);
    track.scale.push([time, round(scale * size)]);
  }
  return { ...track, opacity: [[0, 255]] };
}

const round = (value: number): number => Math.round(value * 1000) / 1000;

const rising: Motion = {
  seconds: 1.6,
  light: flash(1.8, 1.6),
  shaft: {
    y: [[0, 180]],
    scaleY: [[0, 4.4]],
    scaleX: [
      [0, 0],
      [0.3, 2.2, 'quadOut'],
      [1.2, 1.6],
      [1.6, 0],
    ],
    opacity: [[0, 255]],
  },
  motes: (part, mote) => [90 * (scattered(mote) - 0.45), -40 + 160 * part, 1.2 * swell(part)],
};

function only(kind: Kind, name: string, motion: Motion): SkeletonData {
  return { ...figure(kind), animations: { [name]: clip(motion, kind) } };
}

/** Signs that bob over a hero's head */
const sign: SkeletonData = {
  bones: [{ name: 'sign', frame: 'effect/sign_stun', y: 62 }],
  animations: Object.fromEntries(
    effectSigns.map((name) => [
      name,
      {
        seconds: 1,
        loop: true,
        tracks: {
          sign: {
            frame: [[0, `effect/sign_${name}`]],
            y: [
              [0, 60],
              [0.5, 68, 'smooth'],
              [1, 60, 'smooth'],
            ],
          },
        },
      },
    ]),
  ),
};

/** An attribute grows: its sign rises in a ring of light. */
function gain(frame: string, colour: string): SkeletonData {
  return {
    bones: [
      { name: 'ring', frame: 'effect/dome', color: colour, glow: true, opacity: 0 },
      { name: 'sign', frame, opacity: 0 },
    ],
    animations: {
      buff: {
        seconds: 0.5,
        tracks: {
          ring: flash(0.75, 0.5),
          sign: {
            y: [
              [0, -25],
              [0.5, 45, 'quadOut'],
            ],
            scale: [
              [0, 0.4],
              [0.15, 1.3, 'quadOut'],
              [0.5, 1],
            ],
            opacity: [
              [0, 255],
              [0.35, 255],
              [0.5, 0],
            ],
          },
        },
      },
    },
  };
}

export const battleEffects: Record<string, SkeletonData> = {
  ...mapValues(kinds, figure),
  sign,
  BUFF_shengmingshangxian: gain('shuxin/HP', '#ff8a7a'),
  BUFF_hujia: gain('shuxin/PDEF', '#b8d0f0'),
  BUFF_mokang: gain('shuxin/MDEF', '#8ad0ff'),
  BUFF_shuangbao: gain('shuxin/pCTD', '#ff8a5a'),
  BUFF_wuli: gain('shuxin/PATT', '#ffc07a'),
  BUFF_moli: gain('shuxin/MATT', '#d0a0ff'),
  BUFF_xingyunzhi: gain('shuxin/LUCK', '#8af0a0'),
  BUFF_gongsu: gain('shuxin/SPD', '#a8f08a'),
  BUFF_shanbi: gain('effect/sign_haste', '#e0f0ff'),
  BUFF_hudun: gain('effect/sign_guard', '#ffe0a0'),
  /** A strike out of nowhere, a step through the void, and a leap out of the crowd */
  SSE_jifengzhijian: only(kinds.blade, 'attack_3', motions(kinds.blade).hit!),
  SSE_xukongchuansuo: only(kinds.dark, 'attack', motions(kinds.dark).cast!),
  SSP_jingruochuzi: only(kinds.wind, 'attack', motions(kinds.wind).cast!),
  /** Back to life: light from above, and the hero in its middle */
  rise: only(kinds.light, 'hit', rising),
};
