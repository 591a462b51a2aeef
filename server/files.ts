/** Records in files of their own, which are either as they were or wholly new whenever the process stops. */
import { closeSync, fsyncSync, openSync, readFileSync, renameSync, writeFileSync } from 'node:fs';

export class SavedRecord<T> {
  value: T;
  private text: string | undefined;

  constructor(
    private readonly path: string,
    private readonly begin: () => T,
  ) {
    this.text = readWhole(path);
    this.value = this.restore();
  }

  /**
   * Does something to the record and writes what has changed; when that fails in any way, nothing has happened.
   * @param changed may add to a record that did change
   */
  change<R>(act: (value: T) => R, changed?: (value: T, result: R) => void): R {
    try {
      const result = act(this.value);
      if (JSON.stringify(this.value) !== this.text) {
        changed?.(this.value, result);
        const text = JSON.stringify(this.value);
        writeWhole(this.path, text);
        this.text = text;
      }
      return result;
    } catch (error) {
      this.value = this.restore();
      throw error;
    }
  }

  private restore(): T {
    return this.text === undefined ? this.begin() : JSON.parse(this.text);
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
