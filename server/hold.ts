import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { mkdirSync, realpathSync, rmSync } from 'node:fs';
import { connect, createServer } from 'node:net';
import { join } from 'node:path';

const isWindows = process.platform === 'win32';

/** Keeps a folder for this process until it ends, and tells whether nobody else has it. */
export async function hold(folder: string): Promise<boolean> {
  mkdirSync(folder, { recursive: true });
  const path = isWindows ? pipeOf(folder) : join(folder, 'held');
  if (await answers(path)) return false;
  // Only on Windows it goes with its process.
  if (!isWindows) rmSync(path, { force: true });
  const holder = createServer((visitor) => visitor.destroy()).unref();
  // Some shared drives have nothing of the kind, and do without.
  await once(holder.listen(path), 'listening').catch(() => {});
  return true;
}

const pipeOf = (folder: string): string =>
  `\\\\.\\pipe\\quillmoor-${createHash('sha256').update(realpathSync(folder)).digest('hex')}`;

function answers(path: string): Promise<boolean> {
  return new Promise((done) => {
    const visitor = connect(path, () => {
      visitor.destroy();
      done(true);
    });
    visitor.on('error', () => done(false));
  });
}
