/** Texts that outlive the run, by key. */
export interface TextStorage {
  get(key: string): string | null;
  set(key: string, text: string): void;
  remove(key: string): void;
}

/**
 * Texts that nobody may read outside the game, such as passwords. They are kept encrypted with a key that can't be
 * taken out of the machine, and are there once `unlock` has come back.
 */
export interface Secrets {
  /** False where no such key can be kept: then nothing is stored, and `get` finds only what this run has set. */
  unlock(): Promise<boolean>;
  get(key: string): string | null;
  set(key: string, text: string): void;
  remove(key: string): void;
}

export class MemoryStorage implements TextStorage {
  private readonly texts = new Map<string, string>();

  get(key: string): string | null {
    return this.texts.get(key) ?? null;
  }

  set(key: string, text: string): void {
    this.texts.set(key, text);
  }

  remove(key: string): void {
    this.texts.delete(key);
  }
}

export class MemorySecrets extends MemoryStorage implements Secrets {
  async unlock(): Promise<boolean> {
    return true;
  }
}
