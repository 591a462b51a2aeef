/** Records in files of their own, which are either as they were or wholly new whenever the process stops. */
import { closeSync, fsyncSync, openSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { WholeRecord } from './wholeRecord';

export class SavedRecord<T> extends WholeRecord<T> {
  constructor(
    private readonly path: string,
    begin: () => T,
  ) {
    const text = readWhole(path);
    super(text === undefined ? begin() : JSON.parse(text));
  }

  protected override write(): void {
    writeWhole(this.path, JSON.stringify(this.value));
  }
}

function writeWhole(path: string, text: string): void {
  const draft = `${path}.draft`;
  const file = openSync(draft, 'w', 0o600);
  try {
    writeFileSync(file, text);
    fsyncSync(file);
  } finally {
    closeSync(file);
  }
  renameSync(draft, path);
}

function readWhole(path: string): string | undefined {
  try {
    return readFileSync(path, 'utf8');
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return undefined;
    throw error;
  }
}
