import { bringOnce } from '../bringOnce';
import { fetchFile } from './files';

const files = new Map<string, Promise<unknown>>();

/**
 * Loads code that is first needed now; the built game calls this for each `import()`. A browser never asks again for a
 * module that it couldn't get once, so all files of one come into its cache before it is told to import them.
 */
export async function importModule<M>(load: () => Promise<M>, needed: string[] = [], from = ''): Promise<M> {
  await Promise.all(needed.map((file) => bring(new URL(file, from).href)));
  return load();
}

function bring(address: string): Promise<unknown> {
  // Files of the game's code are named after their content.
  return bringOnce(files, address, () => fetchFile(address, 'force-cache', 'arrayBuffer'));
}
