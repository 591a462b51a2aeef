/** Draws every picture with its name, one sheet for each folder, to .cache/pictures/: `npm run pictures`. */
import { mkdirSync } from 'node:fs';
import sharp from 'sharp';
import { sampleTables } from '../content/load';
import { pictures } from '../content/pictures';
import { toSvg } from '../content/pictures/atlas';
import type { Picture } from '../content/pictures/draw';

const CELL = 110;
const COLUMNS = 14;

mkdirSync('.cache/pictures', { recursive: true });
const all = Object.assign({}, ...Object.values(pictures(await sampleTables()))) as Record<string, Picture>;
for (const folder of new Set(Object.keys(all).map((path) => path.split('/')[0]))) {
  const members = Object.entries(all).filter(([path]) => path.startsWith(`${folder}/`));
  await drawSheet(`.cache/pictures/${folder}.png`, members);
  console.log(`.cache/pictures/${folder}.png`);
}

async function drawSheet(file: string, members: [path: string, picture: Picture][]) {
  const cells = await Promise.all(
    members.map(async ([path, picture], i) => {
      const scale = Math.min(1, (CELL - 10) / Math.max(picture.width, picture.height));
      const [width, height] = [Math.ceil(picture.width * scale), Math.ceil(picture.height * scale)];
      const [left, top] = [(i % COLUMNS) * CELL, Math.floor(i / COLUMNS) * (CELL + 16)];
      const name = `<text x="50%" y="12" font-size="11" font-family="sans-serif" text-anchor="middle" fill="#fff">${path.slice(path.indexOf('/') + 1)}</text>`;
      return [
        {
          input: Buffer.from(toSvg(picture, width, height)),
          left: left + Math.floor((CELL - width) / 2),
          top: top + Math.floor((CELL - height) / 2),
        },
        { input: Buffer.from(toSvg({ width: CELL, height: 16, svg: name })), left, top: top + CELL },
      ];
    }),
  );
  const height = Math.ceil(members.length / COLUMNS) * (CELL + 16);
  const sheet = sharp({ create: { width: COLUMNS * CELL, height, channels: 4, background: '#6b6458' } });
  await sheet.composite(cells.flat()).png().toFile(file);
}
