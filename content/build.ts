/**
 * Makes the data bundle that src/engine/assets.ts reads: `tsx content/build.ts`. Every file is named after what it is
 * made from, so one that exists is up to date. Vite calls it, and again when a file in `content/` changes.
 */
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { AssetEntry, AssetIndex } from '../src/engine/assets';
import { encodeTable } from './encode';
import { sampleTables, tablePath } from './load';
import { pictures } from './pictures';
import { drawSheet, entry, pack, sheetSource, toPng } from './pictures/atlas';
import type { Picture } from './pictures/draw';
import { appIcon } from './pictures/kit';
import { skeletons } from './skeletons';
import { clips } from './sounds';
import { clipSeconds } from './sounds/synth';
import { makeSound } from './sounds/threads';

const folder = '.cache/public/data';
const making = new Map<string, Promise<void>>();
const drawn = new Map<Picture, AssetEntry>();

mkdirSync(join(folder, 'files'), { recursive: true });
const sampleGame = await sampleTables();
const index: AssetIndex = { json: tables(sampleGame) };
for (const [bundle, content] of Object.entries(pictures(sampleGame))) index[bundle] = atlases(content);
index.effect = effects();
index.audio = sounds();
await Promise.all(making.values());
write('index.json', JSON.stringify(index));
write('icon.png', await toPng(appIcon));
removeOldFiles();

/**
 * The gate tables, the maps and the texts are plain, all others encoded. Each folder is one file. Those of the gates are named
 * after all gates together: the list of assets comes with the login, and what is the same everywhere weighs nothing there.
 */
function tables(sampleGame: Record<string, unknown>): Record<string, AssetEntry> {
  const folders: Record<string, Record<string, unknown>> = {};
  for (const [name, table] of Object.entries(sampleGame)) {
    const isPlain = /^((zn|tc|en|fr|ko|ja|sp|ge)(RuleLang|Trends)?|Gates\d+|Maps)$/.test(name);
    const [folder] = tablePath(name).split('/');
    (folders[folder] ??= {})[name] = isPlain ? table : encodeTable(table);
  }
  const isGates = (folder: string) => folder.startsWith('Gates');
  const texts = Object.entries(folders).map(([folder, tables]) => [folder, JSON.stringify(tables)] as const);
  const allGates = texts.map(([folder, text]) => (isGates(folder) ? text : '')).join('');
  const entries = texts.flatMap(([folder, text]) => {
    const json = make(folder, 'json', isGates(folder) ? allGates : text, async () => text);
    return Object.keys(folders[folder]).map((name) => [`${folder}/${name}`, { json, shared: true }]);
  });
  return Object.fromEntries(entries);
}

function effects(): Record<string, AssetEntry> {
  return Object.fromEntries(
    Object.entries(skeletons).map(([path, figure]) => {
      const text = JSON.stringify(figure);
      return [path, { skeleton: make(path.split('/')[1], 'json', text, async () => text) }];
    }),
  );
}

function sounds(): Record<string, AssetEntry> {
  const synthesiser = ['synth', 'voices'].map((name) => readFileSync(`content/sounds/${name}.ts`, 'utf8')).join();
  return Object.fromEntries(
    Object.entries(clips).map(([name, clip]) => {
      const sound = make(name, 'mp3', synthesiser + JSON.stringify(clip), () => makeSound(clip));
      return [name, { sound, seconds: clipSeconds(clip) }];
    }),
  );
}

/** One that lies in several bundles is drawn once. */
function atlases(pictures: Record<string, Picture>): Record<string, AssetEntry> {
  const paths = Object.keys(pictures);
  const sheetOf = (path: string): string => pictures[path].sheet ?? path.split('/')[0];
  for (const name of new Set(paths.map(sheetOf))) {
    const all = new Set(paths.filter((path) => sheetOf(path) === name).map((path) => pictures[path]));
    for (const sheet of pack([...all].filter((picture) => !drawn.has(picture)))) {
      const atlas = make(name, 'webp', sheetSource(sheet), () => drawSheet(sheet));
      for (const place of sheet.places) drawn.set(place.picture, entry(atlas, place));
    }
  }
  return Object.fromEntries(paths.map((path) => [path, drawn.get(pictures[path])!]));
}

/** The name of a file after its source. It is made unless it exists. */
function make(name: string, ending: string, source: string, content: () => Promise<string | Uint8Array>): string {
  const hash = createHash('sha256').update(source).digest('hex').slice(0, 12);
  const file = `files/${name}.${hash}.${ending}`;
  if (!making.has(file)) {
    const exists = existsSync(join(folder, file));
    making.set(file, exists ? Promise.resolve() : content().then((data) => write(file, data)));
  }
  return file;
}

/** Whoever reads the file meanwhile gets the old one whole. */
function write(file: string, data: string | Uint8Array) {
  const path = join(folder, file);
  writeFileSync(`${path}.${process.pid}`, data);
  renameSync(`${path}.${process.pid}`, path);
}

/** Another build may be running on newer content, so only what is a day old goes. */
function removeOldFiles() {
  for (const name of readdirSync(join(folder, 'files'))) {
    const path = join(folder, 'files', name);
    if (!making.has(`files/${name}`) && statSync(path).mtimeMs < Date.now() - 86_400_000) rmSync(path);
  }
}
