import { faults } from '../faults';
import { line } from '../line';

/** What a file is read as */
interface Forms {
  json: unknown;
  blob: Blob;
  arrayBuffer: ArrayBuffer;
}

/** Reads a file of the game's data, which lies beside the page. */
export function readFile<F extends keyof Forms>(file: string, form: F): Promise<Forms[F]> {
  // Every file but the list of all is named after its content, so that an old copy is still right.
  return fetchFile(`./data/${file}`, file === 'index.json' ? 'no-cache' : 'default', form);
}

/** Fetches a part of the game that runs. */
export async function fetchFile<F extends keyof Forms>(
  address: string,
  cache: RequestCache,
  form: F,
): Promise<Forms[F]> {
  const leave = line.take();
  try {
    const reply = await fetch(address, { cache });
    if (reply.status === 404) faults.replaced();
    if (!reply.ok) throw new Error(`${address} answers ${reply.status}`);
    return await reply[form]();
  } finally {
    leave();
  }
}
