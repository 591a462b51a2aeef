import { bringOnce } from './bringOnce';
import { line } from './line';
import type { SkeletonData } from './motion/skeleton';
import { platform } from './platform';

/**
 * The list of all assets, `index.json` of the game's data: bundle → path within it → where it lies. An asset's name is
 * the last part of its path.
 *
 *     { "loadImages": { "UI/star": { "atlas": "atlas/ui-0.webp", "at": [2, 2, 80, 80], "density": 2 } },
 *       "json": { "Heroes": { "json": "json/Heroes.json" } },
 *       "audio": { "SE006": { "sound": "audio/SE006.mp3", "seconds": 0.2 } } }
 */
export type AssetIndex = Record<string, Record<string, AssetEntry>>;

export type AssetEntry = PictureEntry | SoundEntry | JsonEntry | SkeletonEntry;

export interface PictureEntry {
  atlas: string;
  /** Left, top, width and height in the atlas, in its own pixels. */
  at: [x: number, y: number, width: number, height: number];
  /** Pixels of the atlas for one of the design; 1 when missing. */
  density?: number;
  /** What keeps its size when the picture stretches, in pixels of the design. */
  border?: [left: number, top: number, right: number, bottom: number];
}

interface SoundEntry {
  sound: string;
  seconds?: number;
}

interface JsonEntry {
  json: string;
  /** The file holds several assets by their names. */
  shared?: true;
}

interface SkeletonEntry {
  skeleton: string;
}

/** What loading an asset gives: pictures and sounds go by their names from then on. */
interface AssetValues {
  picture: string;
  sound: string;
  json: unknown;
  skeleton: SkeletonData;
}

export type AssetKind = keyof AssetValues;

/** Where the files of the game's data come from. */
export interface AssetSource {
  json(file: string): Promise<unknown>;
  /** Gets the file of an atlas or a sound, which is decoded when it first shows or sounds. */
  prepare(kind: 'picture' | 'sound', file: string): Promise<void>;
  /** Has an atlas decoded and in the graphics memory before one of its pictures shows. */
  unpack(atlas: string): Promise<void>;
  release(file: string): void;
}

/** A picture that can be shown. */
export interface Picture extends PictureEntry {
  name: string;
  /** In pixels of the design. */
  width: number;
  height: number;
}

export interface Sound extends SoundEntry {
  name: string;
}

/** All assets of a kind that are shown or played by name. */
class Catalogue<Entry extends { name: string }> {
  private readonly entries = new Map<string, Entry>();
  /** Names that were asked for and don't exist. */
  readonly missing = new Set<string>();

  constructor(private readonly what: string) {}

  add(entry: Entry): void {
    this.entries.set(entry.name, entry);
  }

  find(name: string): Entry | null {
    const entry = this.entries.get(name);
    if (entry) return entry;
    if (this.entries.size > 0 && !this.missing.has(name)) {
      this.missing.add(name);
      console.warn(`There is no ${this.what} "${name}"`);
    }
    return null;
  }
}

/** A picture's name is its path within its bundle: "UI/star". */
export const pictures = new Catalogue<Picture>('picture');

export const sounds = new Catalogue<Sound>('sound');

class Assets {
  /** Files that were asked for so far, and those of them that came or failed. */
  asked = 0;
  settled = 0;
  private index: AssetIndex = {};
  private readonly files = new Map<string, Promise<unknown>>();

  /** Reads the list. From then on pictures and sounds go by name; each file loads when it is first needed. */
  async open(): Promise<void> {
    this.index = (await platform.assets.json('index.json')) as AssetIndex;
    for (const entries of Object.values(this.index)) {
      for (const [path, entry] of Object.entries(entries)) {
        if ('atlas' in entry) pictures.add(pictureOf(path, entry));
        else if ('sound' in entry) sounds.add({ ...entry, name: lastName(path) });
      }
    }
  }

  /** Loads one asset of a bundle by its path. */
  async load<K extends AssetKind>(bundle: string, path: string, kind: K): Promise<AssetValues[K]> {
    const entry = this.index[bundle]?.[path];
    if (!entry || kindOf(entry) !== kind) throw new Error(`There is no ${kind} "${path}" in the bundle "${bundle}"`);
    return (await this.read(path, entry)) as AssetValues[K];
  }

  /** Loads every asset of a kind in a bundle's folder ("" is all of it), by name. */
  async loadFolder<K extends AssetKind>(
    bundle: string,
    folder: string,
    kind: K,
  ): Promise<Record<string, AssetValues[K]>> {
    const entries = this.index[bundle];
    if (!entries) throw new Error(`There is no bundle "${bundle}"`);
    const start = folder && `${folder}/`;
    const found = Object.entries(entries).filter(([path, entry]) => path.startsWith(start) && kindOf(entry) === kind);
    const values = await Promise.all(found.map(([path, entry]) => this.read(path, entry)));
    return Object.fromEntries(found.map(([path], i) => [lastName(path), values[i] as AssetValues[K]]));
  }

  /** The names of a folder's pictures or sounds, none of which need be loaded to be shown or played. */
  names(bundle: string, folder: string): Record<string, string> {
    const entries = Object.entries(this.index[bundle] ?? {});
    const found = entries.filter(([path]) => path.startsWith(folder && `${folder}/`));
    return Object.fromEntries(found.map(([path, entry]) => [lastName(path), nameOf(path, entry)]));
  }

  /** Gets all files of a bundle, one after another: so the line stays free for what the player waits for. */
  async preload(bundle: string): Promise<void> {
    const entries = Object.entries(this.index[bundle] ?? {});
    const files = new Map(entries.map(([path, entry]) => [fileOf(entry), path]));
    for (const path of files.values()) {
      await line.free();
      await this.read(path, this.index[bundle]![path]!).catch(console.error);
    }
  }

  /** Gets a bundle's pictures ready to be drawn at once, a sheet at a time. */
  async unpack(bundle: string): Promise<void> {
    const sheets = new Set(Object.values(this.index[bundle] ?? {}).map(fileOf));
    for (const sheet of sheets) await platform.assets.unpack(sheet).catch(console.error);
  }

  /** The same for single pictures, by their names: their sheets come all at once. */
  async unpackPictures(names: string[]): Promise<void> {
    const sheets = new Set(names.flatMap((name) => pictures.find(name)?.atlas ?? []));
    await Promise.all([...sheets].map((sheet) => platform.assets.unpack(sheet).catch(console.error)));
  }

  /** Lets go of the file behind an asset; whoever needs it again loads it again. */
  release(bundle: string, path: string): void {
    const entry = this.index[bundle]?.[path];
    const file = entry && fileOf(entry);
    if (file && this.files.delete(file)) platform.assets.release(file);
  }

  private async read(path: string, entry: AssetEntry): Promise<unknown> {
    const file = fileOf(entry);
    const content = await bringOnce(this.files, file, () => this.fetch(kindOf(entry), file));
    if ('atlas' in entry || 'sound' in entry) return nameOf(path, entry);
    return 'shared' in entry ? (content as Record<string, unknown>)[lastName(path)] : content;
  }

  private async fetch(kind: AssetKind, file: string): Promise<unknown> {
    this.asked++;
    try {
      const isData = kind === 'json' || kind === 'skeleton';
      return await (isData ? platform.assets.json(file) : platform.assets.prepare(kind, file));
    } finally {
      this.settled++;
    }
  }
}

export const assets = new Assets();

function pictureOf(name: string, entry: PictureEntry): Picture {
  const { at, density = 1 } = entry;
  return { ...entry, name, width: at[2] / density, height: at[3] / density };
}

function kindOf(entry: AssetEntry): AssetKind {
  if ('atlas' in entry) return 'picture';
  if ('sound' in entry) return 'sound';
  return 'json' in entry ? 'json' : 'skeleton';
}

function fileOf(entry: AssetEntry): string {
  if ('atlas' in entry) return entry.atlas;
  if ('sound' in entry) return entry.sound;
  return 'json' in entry ? entry.json : entry.skeleton;
}

/** What a picture or a sound goes by. */
const nameOf = (path: string, entry: AssetEntry) => ('sound' in entry ? lastName(path) : path);

const lastName = (path: string) => path.slice(path.lastIndexOf('/') + 1);
