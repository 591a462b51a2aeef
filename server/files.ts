/** Records in files of their own, which are either as they were or wholly new whenever the process stops. */
import { closeSync, existsSync, fsyncSync, openSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { CODES } from '../src/net/codes';
import { Failure } from '../src/net/pomelo';
import { WholeRecord } from './wholeRecord';

/** In a folder whose files change together: those whose drafts count already */
const AGREED = '~agreed.json';

/** What Windows says of a file that another program has open, and for how long that may go on */
const BUSY = ['EPERM', 'EACCES', 'EBUSY'];
const TRIES = 50;
const PAUSE = 10;
const sleeper = new Int32Array(new SharedArrayBuffer(4));

export class SavedRecord<T> extends WholeRecord<T> {
  constructor(
    private readonly path: string,
    begin: () => T,
  ) {
    const text = readWhole(path);
    super(text === undefined ? begin() : JSON.parse(text));
  }

  protected override write(texts: Map<SavedRecord<any>, string>): void {
    try {
      this.writeAll(texts);
    } catch (error) {
      throw new Failure(CODES.ERROR_NOT_SAVED, error);
    }
  }

  private writeAll(texts: Map<SavedRecord<any>, string>): void {
    for (const [{ path }, text] of texts) writeDraft(path, text);
    const paths = [...texts.keys()].map(({ path }) => path);
    if (paths.length > 1) agreeOn(paths);
    paths.forEach(takeDraft);
    if (paths.length > 1) patiently(() => rmSync(join(dirname(this.path), AGREED)));
  }
}

/** Ends what a process that was stopped had begun to write, before any file of the folder is read. */
export function finishWriting(folder: string): void {
  const agreed = readWhole(join(folder, AGREED));
  if (agreed === undefined) return;
  for (const name of JSON.parse(agreed)) if (existsSync(draftOf(join(folder, name)))) takeDraft(join(folder, name));
  rmSync(join(folder, AGREED));
}

/** From here on all drafts count, whatever happens. */
function agreeOn(paths: string[]): void {
  writeWhole(join(dirname(paths[0]), AGREED), JSON.stringify(paths.map((path) => basename(path))));
}

const draftOf = (path: string): string => `${path}.draft`;

function writeDraft(path: string, text: string): void {
  const file = openSync(draftOf(path), 'w', 0o600);
  try {
    writeFileSync(file, text);
    fsyncSync(file);
  } finally {
    closeSync(file);
  }
}

const takeDraft = (path: string): void => patiently(() => renameSync(draftOf(path), path));

/** Virus scanners and cloud drives read what was just written: half of an agreed change would stay behind for them. */
function patiently(act: () => void): void {
  for (let left = TRIES; ; left--) {
    try {
      act();
      return;
    } catch (error) {
      if (left === 0 || !BUSY.includes((error as NodeJS.ErrnoException).code!)) throw error;
      Atomics.wait(sleeper, 0, 0, PAUSE);
    }
  }
}

export function writeWhole(path: string, text: string): void {
  writeDraft(path, text);
  takeDraft(path);
}

export function readWhole(path: string): string | undefined {
  try {
    return readFileSync(path, 'utf8');
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return undefined;
    throw error;
  }
}
