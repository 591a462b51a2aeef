import { sampleTables, tablePath } from '../../content/load';
import { pictures } from '../../content/pictures';
import { skeletons } from '../../content/skeletons';
import { clips } from '../../content/sounds';
import { type AssetEntry, type AssetIndex, assets, platform } from '../../src/engine';

let opened = 0;
let drawnOnce: ReturnType<typeof pictures> | undefined;

/**
 * Gives the game its content without a data bundle: tables, pictures that have only their sizes, sounds that nobody
 * hears. `files` holds tables that differ, by name, or promises of them; one that is undefined can't be read.
 */
export async function openContent(files: Record<string, unknown> = {}): Promise<void> {
  const sampleGame = await sampleTables();
  const all = Object.entries({ ...sampleGame, ...files });
  const tables: Record<string, unknown> = Object.fromEntries(all.map(([name, table]) => [tablePath(name), table]));
  // A file is read once, so each time they are others.
  const run = ++opened;
  const entries = (names: string[], entry: (file: string, name: string) => AssetEntry) =>
    Object.fromEntries(names.map((name) => [name, entry(`${run}/${name}`, name)]));
  const index: AssetIndex = {
    effect: entries(Object.keys(skeletons), (skeleton) => ({ skeleton })),
    json: entries(Object.keys(tables), (json) => ({ json })),
    audio: entries(Object.keys(clips), (sound) => ({ sound })),
  };
  for (const [bundle, drawn] of Object.entries((drawnOnce ??= pictures(sampleGame)))) {
    index[bundle] = entries(Object.keys(drawn), (atlas, name) => {
      const { width, height } = drawn[name];
      return { atlas, at: [0, 0, width, height] };
    });
  }
  platform.assets = {
    async json(file) {
      if (file === 'index.json') return index;
      const name = file.slice(file.indexOf('/') + 1);
      const table = skeletons[name] ?? (await tables[name]);
      if (!table) throw new Error(`${file} is missing`);
      return structuredClone(table);
    },
    prepare: async () => {},
    unpack: async () => {},
    release() {},
  };
  await assets.open();
}
