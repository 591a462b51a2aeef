/** The brush of all studies: two tones, and the people's eyes. */
import * as faces from '@dicebear/adventurer';
import { createAvatar } from '@dicebear/core';
import { mix, palette } from './draw';

/** The outline of what stands on the ground */
export const ink = '#2a2118';

export interface Stroke {
  /** How far the lit side moves; up and left is the light */
  light?: [x: number, y: number];
  /** Width and colour of the outline */
  rim?: number;
  ink?: string;
  /** How dark the side away from the light is */
  shade?: number;
}

/** A closed shape: its shade, the lit side over it, and the outline. Sizes suit things that stand on the ground. */
export function solid(path: string, colour: string, stroke: Stroke = {}): string {
  const { light = [-6, -6], rim = 2.5, shade = 0.28 } = stroke;
  const id = path.replace(/\W/g, '_');
  return `<clipPath id="${id}"><path d="${path}"/></clipPath>
    <g clip-path="url(#${id})"><path d="${path}" fill="${mix(colour, '#1a1030', shade)}"/>
    <path d="${path}" transform="translate(${light.join(' ')})" fill="${colour}"/></g>
    <path d="${path}" fill="none" stroke="${stroke.ink ?? ink}" stroke-width="${rim}" stroke-linejoin="round"/>`;
}

/** The same for portraits, which are 800 units wide. */
export function limb(path: string, colour: string, light: [number, number] = [-26, -30], more: Stroke = {}): string {
  return solid(path, colour, { light, rim: 10, ink: '#000', ...more });
}

/** Small parts of a portrait, in one tone. */
export function flat(path: string, colour: string, rim = 8): string {
  return `<path d="${path}" fill="${colour}" stroke="#000" stroke-width="${rim}" stroke-linejoin="round"/>`;
}

/** Colour without an outline: spots, light and shade. */
export function dab(path: string, colour: string, opacity = 1): string {
  return `<path d="${path}" fill="${colour}" fill-opacity="${opacity}"/>`;
}

export function sparkles(...spots: [x: number, y: number, size: number][]): string {
  const star = dab('M0 -1Q.14 -.14 1 0Q.14 .14 0 1Q-.14 .14 -1 0Q-.14 -.14 0 -1Z', '#fffde8');
  return spots.map((spot) => placed(...spot, star)).join('');
}

export function line(path: string, width = 9, colour = '#000'): string {
  return `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round"
    stroke-linejoin="round"/>`;
}

/** A lit shape with an outline; with a width a line, with width 0 a flat spot. */
export type Part = [colour: string, path: string, width?: number];

export const drawn = (parts: Part[], rim = 3): string =>
  parts
    .map(([colour, path, width]) => {
      if (width) return line(path, width, colour);
      return width === 0 ? dab(path, colour) : solid(path, colour, { light: [-4, -4], rim });
    })
    .join('');

export function turned(degrees: number, x: number, y: number, drawing: string): string {
  return `<g transform="rotate(${degrees} ${x} ${y})">${drawing}</g>`;
}

/** A drawing moved and made smaller or larger. */
export function placed(x: number, y: number, scale: number, drawing: string): string {
  return `<g transform="translate(${x} ${y}) scale(${scale})">${drawing}</g>`;
}

/** A drawing with its mirror image, for what is the same on both sides of the middle. */
export function twice(drawing: string, width = 750): string {
  return `${drawing}<g transform="translate(${width}) scale(-1 1)">${drawing}</g>`;
}

/** What crosses a side of a tile goes on at the other. */
export function wrapped(drawing: string, width: number): string {
  return [0, -width, width].map((x) => `<g transform="translate(${x})">${drawing}</g>`).join('');
}

/** Eyes and brows of the people's face style, by its numbers. */
const looks = {
  angry: [3, 1],
  stern: [1, 2],
  grim: [5, 2],
  calm: [24, 10],
  friendly: [2, 10],
  proud: [11, 13],
  sly: [13, 13],
  sleepy: [4, 3],
  asleep: [20, 5],
  tired: [16, 7],
  bored: [18, 15],
  worried: [26, 7],
  sad: [15, 7],
  amazed: [1, 12],
  moved: [23, 6],
  mad: [10, 4],
  winking: [21, 13],
  squinting: [14, 15],
} satisfies Record<string, [eyes: number, brows: number]>;

export type Look = keyof typeof looks;

/** The middle between the eyes is at x, y. Their white may glow in another colour. */
export function eyes(look: Look, x: number, y: number, scale = 0.9, white = '#fff'): string {
  const [eyes, brows] = looks[look].map((number) => [`variant${String(number).padStart(2, '0')}`]);
  const svg = createAvatar(faces, {
    seed: look,
    eyes: eyes as [],
    eyebrows: brows as [],
    hairProbability: 0,
    glassesProbability: 0,
    earringsProbability: 0,
    featuresProbability: 0,
  }).toString();
  const parts = [...svg.matchAll(/<g transform="translate\(-161 -83\)">.*?<\/g>/gs)].slice(0, 2);
  return placed(x, y, scale, `<g transform="translate(-311 -411)">${parts.join('').replaceAll('#fff', white)}</g>`);
}

/** Around whatever stands up from a page, `filter="url(#cut)"`: a rim of paper, and its shadow on the sheet behind. */
export function paperRim(width = 4): string {
  return `<filter id="cut" x="-10%" y="-10%" width="120%" height="125%">
    <feMorphology in="SourceAlpha" operator="dilate" radius="${width}" result="wide"/>
    <feFlood flood-color="#fff6df"/><feComposite in2="wide" operator="in" result="rim"/>
    <feGaussianBlur in="wide" stdDeviation="5"/><feOffset dx="5" dy="8"/>
    <feColorMatrix values="0 0 0 0 .07 0 0 0 0 .05 0 0 0 0 .04 0 0 0 .5 0" result="shadow"/>
    <feMerge><feMergeNode in="shadow"/><feMergeNode in="rim"/><feMergeNode in="SourceGraphic"/></feMerge></filter>`;
}

/** A part of a large figure, with a strong outline. */
export function bold(path: string, colour: string, light: Stroke['light'] = [-6, -6]): string {
  return solid(path, colour, { light, rim: 5, ink: palette.outline });
}

/** Wood, and whatever lies on it. */
export function beam(path: string, colour = '#a5713f', light: Stroke['light'] = [-4, -5]): string {
  return solid(path, colour, { light, rim: 3.5, ink: palette.outline });
}

export type Point = [x: number, y: number];

/** An outline around a curve through all points, from its root to a round tip. */
export function tapered(points: Point[], from: number, to: number): string {
  const curve = along(points);
  const edge = (side: number) =>
    curve.map(([x, y, nx, ny], i) => {
      const reach = (side * (from + ((to - from) * i) / (curve.length - 1))) / 2;
      return `${Math.round(x + nx * reach)} ${Math.round(y + ny * reach)}`;
    });
  return `M${edge(1).join('L')}A${to / 2} ${to / 2} 0 0 1 ${edge(-1).reverse().join('L')}Z`;
}

/** Points of a smooth curve, each with the direction to its side. */
export function along(points: Point[]): [x: number, y: number, nx: number, ny: number][] {
  const at = (t: number): Point => {
    const i = Math.min(Math.floor(t), points.length - 2);
    const u = t - i;
    const [a, b, c, d] = [-1, 0, 1, 2].map((k) => points[Math.max(0, Math.min(points.length - 1, i + k))]!);
    const blend = (k: 0 | 1) =>
      0.5 *
      (2 * b![k] +
        (c![k] - a![k]) * u +
        (2 * a![k] - 5 * b![k] + 4 * c![k] - d![k]) * u ** 2 +
        (3 * b![k] - a![k] - 3 * c![k] + d![k]) * u ** 3);
    return [blend(0), blend(1)];
  };
  const STEPS = 8;
  return Array.from({ length: (points.length - 1) * STEPS + 1 }, (_, i) => {
    const t = i / STEPS;
    const [[x, y], [x0, y0], [x1, y1]] = [at(t), at(Math.max(0, t - 0.04)), at(Math.min(points.length - 1, t + 0.04))];
    const size = Math.hypot(x1 - x0, y1 - y0) || 1;
    return [x, y, (y1 - y0) / size, (x0 - x1) / size];
  });
}

export type Circle = [x: number, y: number, radius: number];

/** A cloud or a treetop: what many circles cover together, in two tones. */
export function puff(id: string, circles: Circle[], colour: string, rim = 10): string {
  const all = (more: number, style: string) =>
    circles.map(([x, y, radius]) => `<circle cx="${x}" cy="${y}" r="${radius + more}" ${style}/>`).join('');
  return `${all(rim, `fill="${palette.outline}"`)}<clipPath id="${id}">${all(0, '')}</clipPath><g clip-path="url(#${id})">
    ${all(0, `fill="${mix(colour, '#1a1030', 0.32)}"`)}<g transform="translate(-16 -22)">${all(0, `fill="${colour}"`)}</g>
    <g transform="translate(-30 -70)" opacity=".4">${all(-22, `fill="${mix(colour, '#ffffff', 0.35)}"`)}</g></g>`;
}
