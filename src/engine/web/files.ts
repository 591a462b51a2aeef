/** Reads a file of the game's data, which lies beside the page. */
export async function readFile(file: string): Promise<Response> {
  // Every file but the list of all is named after its content, so that an old copy is still right.
  const reply = await fetch(`./data/${file}`, { cache: file === 'index.json' ? 'no-cache' : 'default' });
  if (!reply.ok) throw new Error(`${file} answers ${reply.status}`);
  return reply;
}
