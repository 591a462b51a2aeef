import { readdirSync } from 'node:fs';
import { basename } from 'node:path';

const folder = new URL('./tables/', import.meta.url);

/** Every sample table by name, for the data bundle, the local server and tests. A table is the default export of the file that bears its name. */
export async function sampleTables(): Promise<Record<string, unknown>> {
  const tables = readdirSync(folder)
    .sort()
    .map(async (file) => {
      const module = await import(/* @vite-ignore */ new URL(file, folder).href);
      return [basename(file, '.ts'), module.default] as const;
    });
  return Object.fromEntries(await Promise.all(tables));
}
