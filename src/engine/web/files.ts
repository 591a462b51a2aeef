import { faults } from '../faults';

/** Reads a file of the game's data, which lies beside the page. */
export function readFile(file: string): Promise<Response> {
  // Every file but the list of all is named after its content, so that an old copy is still right.
  return fetchFile(`./data/${file}`, file === 'index.json' ? 'no-cache' : 'default');
}

/** Fetches a part of the game that runs. */
export async function fetchFile(address: string, cache: RequestCache): Promise<Response> {
  const reply = await fetch(address, { cache });
  if (reply.status === 404) faults.replaced();
  if (!reply.ok) throw new Error(`${address} answers ${reply.status}`);
  return reply;
}
