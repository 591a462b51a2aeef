import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { sampleTables } from '../load';
import { drawSheet, entry, pack } from './atlas';
import { picture } from './draw';
import { pictures } from './index';
import { textures } from './textures';

test('pictures of an atlas lie apart, and large ones alone', () => {
  const sizes = [
    ...Array.from({ length: 300 }, (_, i) => [30 + ((i * 37) % 200), 20 + ((i * 53) % 180)]),
    [600, 300],
    [1000, 2000],
  ];
  const sheets = pack(sizes.map(([width, height]) => picture(width, height, '')));
  for (const { width, height, places } of sheets) {
    for (const [i, a] of places.entries()) {
      expect(a.x + a.width <= width && a.y + a.height <= height).toBe(true);
      const crossing = places
        .slice(i + 1)
        .find((b) => a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height);
      expect(crossing).toBeUndefined();
    }
  }
  expect(sheets.flatMap(({ places }) => places)).toHaveLength(sizes.length);
  expect(sheets.filter(({ places }) => places[0].width > 1000).map(({ places }) => places.length)).toEqual([1, 1]);
});

test('a picture that goes on beside itself is no darker at its edge', async () => {
  const { counter } = textures;
  const [sheet] = pack([picture(200, 400, '', { density: 1 }), counter]);
  const place = sheet.places.find(({ picture }) => picture === counter)!;
  const [left, top, , height] = entry('', place).at;
  const drawn = await drawSheet(sheet);
  const brightness = async (x: number) => {
    const column = await sharp(drawn)
      .extract({ left: left + x, top, width: 1, height })
      .toBuffer();
    return (await sharp(column).stats()).channels[0].mean;
  };
  expect(await brightness(1)).toBeGreaterThan(0.95 * (await brightness(8)));
});

test('every picture that the screens name exists', async () => {
  const drawn = new Set(Object.values(pictures(await sampleTables())).flatMap(Object.keys));
  const screens = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((file) =>
    /(?<!\.test)\.tsx$/.test(file),
  );
  const asked = screens.flatMap((file) => {
    const names = readFileSync(join('src', file), 'utf8').matchAll(/\bframe="([^"]+)"/g);
    return Array.from(names, ([, name]) => `${name} (${file})`);
  });
  expect(asked.filter((name) => !drawn.has(name.split(' ')[0]))).toEqual([]);
});
