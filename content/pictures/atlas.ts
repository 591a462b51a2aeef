/** Packs pictures into atlases, the highest first. */
import sharp from 'sharp';
import type { PictureEntry } from '../../src/engine/assets';
import type { Picture } from './draw';

const SIDE = 2048;
/** So much between neighbours that they don't mix when the sheet is drawn at a quarter of its size */
const GAP = 8;
/** So far the compression mixes what lies beside each other */
const BLUR = 4;
/** A picture beyond this many pixels a side is a file of its own. */
const LARGE = 1000;
const format = { quality: 80, alphaQuality: 80, effort: 4 };

/** How many more sheets may be drawn now, and those that wait */
let free = 8;
const waiting: (() => void)[] = [];

export interface Sheet {
  width: number;
  height: number;
  places: Place[];
}

/** A sheet to which more may come */
interface Filling extends Sheet {
  /** How far down it is taken, for each strip as wide as a gap */
  depths: number[];
}

interface Place {
  picture: Picture;
  /** So wide the colours of the picture's edges go on around it */
  rim: number;
  x: number;
  y: number;
  width: number;
  height: number;
}

export function pack(pictures: Picture[]): Sheet[] {
  const places = pictures.map((picture): Place => {
    const density = picture.density ?? 2;
    const rim = picture.repeats ? BLUR : 0;
    return {
      picture,
      rim,
      x: 0,
      y: 0,
      width: Math.ceil(picture.width * density) + 2 * rim,
      height: Math.ceil(picture.height * density) + 2 * rim,
    };
  });
  const isLarge = ({ width, height }: Place) => width > LARGE || height > LARGE;
  const small = places.filter((place) => !isLarge(place)).sort((a, b) => b.height - a.height || b.width - a.width);
  return [...arrange(small), ...places.filter(isLarge).map((place) => ({ ...place, x: 0, y: 0, places: [place] }))];
}

/** Each comes onto the first sheet that has room for it. */
function arrange(places: Place[]): Sheet[] {
  const sheets: Filling[] = [];
  for (const place of places) {
    if (sheets.some((sheet) => settle(place, sheet))) continue;
    const sheet = { width: 0, height: 0, places: [], depths: Array(SIDE / GAP + 1).fill(0) };
    settle(place, sheet);
    sheets.push(sheet);
  }
  return sheets;
}

/** Puts a picture where it lies highest, if there is room. */
function settle(place: Place, sheet: Filling): boolean {
  const { depths, places } = sheet;
  const strips = Math.ceil(place.width / GAP) + 1;
  const tops = depths.slice(strips - 1).map((_, left) => Math.max(...depths.slice(left, left + strips)));
  const y = Math.min(...tops);
  const end = y + place.height;
  if (end > SIDE) return false;
  const left = tops.indexOf(y);
  depths.fill(end + GAP, left, left + strips);
  places.push(Object.assign(place, { x: left * GAP, y }));
  sheet.width = Math.max(sheet.width, place.x + place.width);
  sheet.height = Math.max(sheet.height, end);
  return true;
}

/** What the picture of a sheet depends on. */
export function sheetSource({ places }: Sheet): string {
  return JSON.stringify([format, places]);
}

/** A few sheets at a time keep every thread busy; the pictures of all at once would take gigabytes. */
export async function drawSheet(sheet: Sheet): Promise<Buffer> {
  if (free > 0) free--;
  else await new Promise<void>((next) => waiting.push(next));
  try {
    return await compose(sheet);
  } finally {
    const next = waiting.shift();
    if (next) next();
    else free++;
  }
}

async function compose({ width, height, places }: Sheet): Promise<Buffer> {
  const layers = await Promise.all(
    places.map(async (place) => ({ input: await draw(place), left: place.x, top: place.y })),
  );
  const background = { r: 0, g: 0, b: 0, alpha: 0 };
  return sharp({ create: { width, height, channels: 4, background } })
    .composite(layers)
    .webp(format)
    .toBuffer();
}

/** Where a picture of the sheet lies, as the game reads it. */
export function entry(atlas: string, { x, y, width, height, picture, rim }: Place): PictureEntry {
  const { density = 2, border } = picture;
  return { atlas, at: [x + rim, y + rim, width - 2 * rim, height - 2 * rim], density, border };
}

function draw({ picture, width, height, rim }: Place): Promise<Buffer> {
  return sharp(Buffer.from(toSvg(picture, width - 2 * rim, height - 2 * rim)))
    .extend({ top: rim, bottom: rim, left: rim, right: rim, extendWith: 'copy' })
    .png({ compressionLevel: 0 })
    .toBuffer();
}

export function toPng(picture: Picture): Promise<Buffer> {
  return sharp(Buffer.from(toSvg(picture)))
    .png()
    .toBuffer();
}

export function toSvg({ svg, ...own }: Picture, width = own.width, height = own.height): string {
  const box = `width="${width}" height="${height}" viewBox="0 0 ${own.width} ${own.height}"`;
  return `<svg xmlns="http://www.w3.org/2000/svg" ${box}>${svg}</svg>`;
}
