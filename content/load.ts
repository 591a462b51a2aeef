import { readdirSync } from 'node:fs';
import { basename, join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';

const folder = fileURLToPath(new URL('./tables/', import.meta.url));

/** Every sample table by name, for the data bundle, the local server and tests. A table is the default export of the file that bears its name. */
export async function sampleTables(): Promise<Record<string, unknown>> {
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((file) =>
    /^[^_]*\.ts$/.test(basename(file)),
  );
  const tables = files.sort().map(async (file) => {
    const module = await import(/* @vite-ignore */ pathToFileURL(join(folder, file)).href);
    return [basename(file, '.ts'), module.default] as const;
  });
  return Object.fromEntries(await Promise.all(tables));
}
