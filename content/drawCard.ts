/** The light of a drawn card: what bursts from it as it turns, what covers a rare one, and what goes on shining behind it. */
import type { Clip, Key, Track } from '../src/engine/motion/clip';
import type { Bone, SkeletonData } from '../src/engine/motion/skeleton';

const SPARKS = 40;
/** Seconds from the first touch of a rare card until it shows whom it hides */
const REVEAL = 0.7;

const levels = { lv2: { colour: '#b86bff', sparks: 18 }, lv3: { colour: '#ffc23a', sparks: SPARKS } };

const hidden = { opacity: 0, glow: true };
const lit = (name: string, frame: string, color: string): Bone => ({
  ...hidden,
  name,
  frame: `effect/${frame}`,
  color,
});

const bones: Bone[] = [
  ...Object.entries(levels).flatMap(([level, { colour }]) => [
    lit(`halo_${level}`, 'light', colour),
    lit(`mask_${level}`, 'light', colour),
  ]),
  lit('flash', 'light', '#fff4d0'),
  lit('ring', 'ring', '#fff0c0'),
  ...Array.from({ length: SPARKS }, (_, i) => lit(`spark${i}`, 'spark', i % 3 ? '#ffd870' : '#ffffff')),
];

/** Sparks fly out all around, each its own way and far. */
function fly(count: number, start: number, reach: number): Record<string, Track> {
  return Object.fromEntries(
    Array.from({ length: count }, (_, i) => {
      const angle = 2.4 * i;
      const distance = reach * (0.45 + 0.55 * ((i * 7) % 10) * 0.1);
      const to = (value: number): Key<number>[] => [
        [start, 0.25 * value],
        [start + 0.8, value, 'quadOut'],
      ];
      const size = 0.8 + 0.3 * (i % 5);
      return [
        `spark${i}`,
        {
          x: to(Math.round(distance * Math.cos(angle))),
          y: to(Math.round(distance * Math.sin(angle))),
          angle: to(i % 2 ? 90 : -90),
          scale: [
            [start, 0.4 * size],
            [start + 0.3, size],
            [start + 0.8, 0],
          ],
          opacity: [
            [start, 0],
            [start + 0.02, 255],
          ],
        },
      ];
    }),
  );
}

const flash = (start: number, scale: number, opacity: number): Track => ({
  scale: [
    [start, 0.5 * scale],
    [start + 0.15, scale, 'quadOut'],
  ],
  opacity: [
    [start, 0],
    [start + 0.1, opacity],
    [start + 0.5, 0],
  ],
});

/** A rare card gathers light while it turns, and lets go of it when it shows whom it hides. */
const burst = (level: keyof typeof levels, reach: number): Clip => ({
  seconds: REVEAL + 0.8,
  tracks: {
    [`halo_${level}`]: {
      scale: [
        [0, 1],
        [REVEAL, 4, 'quadIn'],
        [REVEAL + 0.5, 5],
      ],
      opacity: [
        [0, 0],
        [REVEAL, 255],
        [REVEAL + 0.5, 0],
      ],
    },
    flash: flash(REVEAL, 5, 200),
    ring: {
      scale: [
        [REVEAL, 0.3],
        [REVEAL + 0.5, reach / 172, 'quadOut'],
      ],
      opacity: [
        [REVEAL, 0],
        [REVEAL + 0.02, 255],
        [REVEAL + 0.3, 200],
        [REVEAL + 0.6, 0],
      ],
    },
    ...fly(levels[level].sparks, REVEAL, 1.2 * reach),
  },
});

/** Light on the face of a card that keeps its hero back */
const mask = (level: keyof typeof levels): Clip => ({
  seconds: 0.2,
  tracks: {
    [`mask_${level}`]: {
      scaleX: [[0, 2.3]],
      scaleY: [[0, 2.5]],
      opacity: [
        [0, 0],
        [0.2, 190],
      ],
    },
  },
});

const glow = (level: keyof typeof levels, scale: number): Clip => ({
  seconds: 2,
  loop: true,
  tracks: {
    [`halo_${level}`]: {
      scale: [
        [0, scale],
        [1, 1.08 * scale, 'smooth'],
        [2, scale, 'smooth'],
      ],
      opacity: [
        [0, 170],
        [1, 225, 'smooth'],
        [2, 170, 'smooth'],
      ],
    },
  },
});

export const drawCard: SkeletonData = {
  bones,
  animations: {
    lv1: { seconds: 1, tracks: { flash: flash(0.15, 3, 90), ...fly(8, 0.2, 190) } },
    lv2: burst('lv2', 280),
    lv3: burst('lv3', 400),
    mask_lv2: mask('lv2'),
    mask_lv3: mask('lv3'),
    lv2_b: glow('lv2', 3.1),
    lv3_b: glow('lv3', 3.8),
  },
};
