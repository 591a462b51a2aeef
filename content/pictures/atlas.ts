/** Packs pictures into atlases: rows of falling height, then a new sheet. */
import sharp from 'sharp';
import type { PictureEntry } from '../../src/engine/assets';
import type { Picture } from './draw';

const SIDE = 2048;
/** So much between neighbours that they don't mix when the sheet is drawn at a quarter of its size */
const GAP = 8;
/** A picture beyond this many pixels a side is a file of its own. */
const LARGE = 1000;
const format = { quality: 80, alphaQuality: 80, effort: 2 };

export interface Sheet {
  width: number;
  height: number;
  places: Place[];
}

interface Place {
  path: string;
  picture: Picture;
  x: number;
  y: number;
  width: number;
  height: number;
}

export function pack(pictures: Record<string, Picture>): Sheet[] {
  const places = Object.entries(pictures).map(([path, picture]): Place => {
    const density = picture.density ?? 2;
    return {
      path,
      picture,
      x: 0,
      y: 0,
      width: Math.ceil(picture.width * density),
      height: Math.ceil(picture.height * density),
    };
  });
  const isLarge = ({ width, height }: Place) => width > LARGE || height > LARGE;
  const small = places.filter((place) => !isLarge(place)).sort((a, b) => b.height - a.height || b.width - a.width);
  return [...shelves(small), ...places.filter(isLarge).map((place) => ({ ...place, x: 0, y: 0, places: [place] }))];
}

function shelves(places: Place[]): Sheet[] {
  const sheets: Sheet[] = [];
  let x = 0;
  let y = 0;
  let shelf = 0;
  for (const place of places) {
    if (x + place.width > SIDE) {
      x = 0;
      y += shelf + GAP;
      shelf = 0;
    }
    if (!sheets.length || y + place.height > SIDE) {
      sheets.push({ width: 0, height: 0, places: [] });
      x = y = shelf = 0;
    }
    const sheet = sheets.at(-1)!;
    sheet.places.push(Object.assign(place, { x, y }));
    sheet.width = Math.max(sheet.width, x + place.width);
    sheet.height = Math.max(sheet.height, y + place.height);
    x += place.width + GAP;
    shelf = Math.max(shelf, place.height);
  }
  return sheets;
}

/** What the picture of a sheet depends on. */
export function sheetSource({ places }: Sheet): string {
  return JSON.stringify([format, places]);
}

export async function drawSheet({ width, height, places }: Sheet): Promise<Buffer> {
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
export function entry(atlas: string, { x, y, width, height, picture }: Place): PictureEntry {
  const { density = 2, border } = picture;
  return { atlas, at: [x, y, width, height], density, border };
}

function draw({ picture, width, height }: Place): Promise<Buffer> {
  return sharp(Buffer.from(toSvg(picture, width, height)))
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
