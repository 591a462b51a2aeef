/** Whom one fights: the gates of a map, and what lies behind them on easy, advanced and cruel days. */
import { placed } from './brush';
import { fade, mix, type Picture, picture, rect, slices } from './draw';
import { kit } from './kit';

const WIDTH = 2400;
const HEIGHT = 424;

interface Day {
  sky: [top: string, horizon: string];
  sun: string;
  cloud: string;
  far: string;
  hills: string;
  field: string;
}

const days: Day[] = [
  { sky: ['#4f93c8', '#f4ecc8'], sun: '#fff3c0', cloud: '#fffdf4', far: '#9fb7c4', hills: '#8fae5e', field: '#d9a648' },
  { sky: ['#5a4a8c', '#f6b07a'], sun: '#ffe0a0', cloud: '#f3c6bc', far: '#8a6a94', hills: '#8a6a58', field: '#b8703c' },
  { sky: ['#1c1430', '#a8362c'], sun: '#ff9a5a', cloud: '#5c3444', far: '#3c2238', hills: '#42242c', field: '#6a2e24' },
];

export const gates: Record<string, Picture> = {
  ...Object.fromEntries(days.map((day, i) => [`gatesDay${i}`, picture(WIDTH, HEIGHT, view(day), { density: 1 })])),
  // Cells of gates, and of layers in the snow
  XS_09: kit.gate!,
  // Rewards that were claimed, and those that wait
  XGJM_03: slices(48, 16, rect(1, 1, 46, 46, 12, 'fill="#b9aa8c" stroke="#8f8168" stroke-width="2"')),
  XGJM_04: kit.sheet!,
  // To fight, and to sweep
  challenge1: kit.button!,
  challenge2: kit.buttonGreen!,
};

/** Its middle is what a phone sees. */
function view({ sky, sun, cloud, far, hills, field }: Day): string {
  const middle = WIDTH / 2;
  const sunX = middle + 225;
  const puffs = [-900, -560, -310, -95, 360, 640, 980].map((x, i) => {
    const shape = `<path d="M-70 20Q-74 -4 -46 -6Q-40 -32 -12 -30Q6 -48 28 -28Q50 -30 54 -8Q78 -4 72 20Z" fill="${cloud}" fill-opacity=".88"/>`;
    return placed(middle + x, 118 + 34 * ((i * 5) % 3), 0.8 + 0.25 * (i % 3), shape);
  });
  /** Round hills, every other one paler */
  const range = (colour: string, haze: number, foot: number, height: number, count: number): string => {
    const step = WIDTH / count;
    return Array.from({ length: count + 1 }, (_, i) => {
      const tone = mix(colour, sky[1], haze + 0.14 * (i % 2));
      const tall = height * (0.75 + (0.25 * ((i * 7) % 3)) / 2);
      return `<ellipse cx="${i * step}" cy="${foot + 40}" rx="${step * 0.72}" ry="${tall}" fill="${tone}"/>`;
    }).join('');
  };
  return `${fade('sky', ...sky)}<rect width="${WIDTH}" height="${HEIGHT}" fill="url(#sky)"/>
    <circle cx="${sunX}" cy="220" r="124" fill="${sun}" fill-opacity=".3"/><circle cx="${sunX}" cy="220" r="88" fill="${sun}" fill-opacity=".85"/>
    ${puffs.join('')}
    ${range(far, 0.35, 330, 190, 5)}${range(hills, 0.12, 372, 150, 7)}${range(field, 0, 424, 96, 6)}
    <rect y="${HEIGHT - 12}" width="${WIDTH}" height="12" fill="#140b06"/><rect y="${HEIGHT - 4}" width="${WIDTH}" height="3" fill="#8a5c36"/>`;
}

function _cell(middle: string, edge: string, rim: string): string {
  return `${fade('g', middle, edge)}${rect(1.5, 1.5, 61, 61, 12, `fill="url(#g)" stroke="${rim}" stroke-width="3"`)}`;
}
