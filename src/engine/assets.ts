import type { SkeletonData } from './motion/skeleton';
import { platform } from './platform';

/**
 * The list of all assets, `index.json` at the root of the data bundle: bundle → path within it → where it lies.
 *
 *     { "loadImages": { "UI/star": { "atlas": "atlas/ui-0.webp", "at": [2, 2, 40, 40] } },
 *       "json": { "Heroes": { "json": "json/Heroes.json" } },
 *       "audio": { "SE006": { "sound": "audio/SE006.wav", "seconds": 0.2 } } }
 */
export type AssetIndex = Record<string, Record<string, AssetEntry>>;

export type AssetEntry = PictureEntry | SoundEntry | JsonEntry | SkeletonEntry;

export interface PictureEntry {
  atlas: string;
  /** Left, top, width and height in the atlas, in pixels. */
  at: [number, number, number, number];
  /** Pixels of the atlas for one unit of the screen; 1 where nothing is said. */
  density?: number;
  /** What keeps its size when the picture stretches: left, top, right and bottom. */
  border?: [number, number, number, number];
}

export interface SoundEntry {
  sound: string;
  seconds: number;
}

export interface JsonEntry {
  json: string;
}

export interface SkeletonEntry {
  skeleton: string;
}

/** What a loaded asset is: pictures and sounds go by their names from then on. */
interface AssetValues {
  picture: string;
  sound: string;
  json: unknown;
  skeleton: SkeletonData;
}

export type AssetKind = keyof AssetValues;

/** Where the files of the data bundle come from. */
export interface AssetSource {
  json(file: string): Promise<unknown>;
  /** Gets an atlas or a sound ready, so that it shows or sounds at once. */
  prepare(kind: 'picture' | 'sound', file: string): Promise<void>;
  release(file: string): void;
}

export interface Picture {
  name: string;
  atlas: string;
  /** Where it begins in the atlas, in pixels. */
  left: number;
  top: number;
  /** Its own size on the screen; in the atlas it covers `density` times as many pixels. */
  width: number;
  height: number;
  density: number;
  border: [number, number, number, number] | null;
}

class Assets {
  private index: AssetIndex = {};
  private readonly files = new Map<string, Promise<unknown>>();

  /** Reads the list of assets; everything else needs it. */
  async open(): Promise<void> {
    this.use((await platform.assets.json('index.json')) as AssetIndex);
  }

  use(index: AssetIndex): void {
    this.index = index;
    pictures.fill(index);
    sounds.fill(index);
  }

  /** Loads one asset of a bundle by its path. */
  async load<K extends AssetKind>(bundle: string, path: string, kind: K): Promise<AssetValues[K]> {
    const entry = this.index[bundle]?.[path];
    if (!entry || kindOf(entry) !== kind) throw new Error(`There is no ${kind} "${path}" in the bundle "${bundle}"`);
    return (await this.read(path, entry)) as AssetValues[K];
  }

  /** Loads every asset of that kind in a bundle's folder ("" is all of it), by their names without the folder. */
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

  /** Lets go of an asset's file; the next load reads it afresh. */
  release(bundle: string, path: string): void {
    const entry = this.index[bundle]?.[path];
    if (!entry) return;
    const file = fileOf(entry);
    if (this.files.delete(file)) platform.assets.release(file);
  }

  private async read(path: string, entry: AssetEntry): Promise<unknown> {
    const file = fileOf(entry);
    let reading = this.files.get(file);
    if (!reading) {
      const kind = kindOf(entry);
      reading =
        kind === 'picture' || kind === 'sound' ? platform.assets.prepare(kind, file) : platform.assets.json(file);
      this.files.set(file, reading);
      reading.catch(() => this.files.delete(file));
    }
    const content = await reading;
    if ('atlas' in entry) return path;
    return 'sound' in entry ? lastName(path) : content;
  }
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

const lastName = (path: string) => path.slice(path.lastIndexOf('/') + 1);

/** All pictures by name, which is their path within the bundle: "UI/star". */
class Pictures {
  private readonly byName = new Map<string, Picture>();
  /** Names that were asked for and don't exist. */
  readonly missing = new Set<string>();

  fill(index: AssetIndex): void {
    for (const entries of Object.values(index)) {
      for (const [name, entry] of Object.entries(entries)) {
        if (!('atlas' in entry)) continue;
        const { atlas, density = 1, border = null } = entry;
        const [left, top, width, height] = entry.at;
        this.byName.set(name, {
          name,
          atlas,
          left,
          top,
          width: width / density,
          height: height / density,
          density,
          border,
        });
      }
    }
  }

  find(name: string): Picture | null {
    const picture = this.byName.get(name);
    if (picture) return picture;
    if (this.byName.size > 0 && !this.missing.has(name)) {
      this.missing.add(name);
      console.warn(`There is no picture "${name}"`);
    }
    return null;
  }
}

export const pictures = new Pictures();

/** All sounds by name: "SE006". */
class Sounds {
  private readonly byName = new Map<string, SoundEntry>();

  fill(index: AssetIndex): void {
    for (const entries of Object.values(index)) {
      for (const [path, entry] of Object.entries(entries)) if ('sound' in entry) this.byName.set(lastName(path), entry);
    }
  }

  file(name: string): string | null {
    return this.byName.get(name)?.sound ?? null;
  }

  /** In seconds; 0 when nobody knows. */
  length(name: string): number {
    return this.byName.get(name)?.seconds ?? 0;
  }
}

export const sounds = new Sounds();

export const assets = new Assets();
