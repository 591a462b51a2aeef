import { MemoryStorage, type Secrets } from '../storage';

/** Milliseconds for the browser to open its database. Some never do, and the game must begin without. */
const PATIENCE = 8000;
const AES = { name: 'AES-GCM', length: 256 };

interface Sealed {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
}

interface Vault {
  key: CryptoKey;
  texts: IDBDatabase;
}

/**
 * Keeps secrets in IndexedDB, encrypted with a key that lies there too and that the browser never hands out. The game reads
 * and writes them in memory; what it writes is sealed and stored soon after.
 */
export class WebSecrets extends MemoryStorage implements Secrets {
  private vault: Vault | null = null;
  private writing: Promise<unknown> = Promise.resolve();

  async unlock(): Promise<boolean> {
    const tooLate = new Promise<never>((_, failed) => setTimeout(failed, PATIENCE, new Error('no database opens')));
    try {
      await Promise.race([this.open(), tooLate]);
    } catch (error) {
      console.warn('This browser keeps no secrets', error);
    }
    return this.vault !== null;
  }

  override set(name: string, text: string): void {
    super.set(name, text);
    this.write(async ({ key, texts }) => {
      const sealed = await seal(text, key);
      await settled(storeOf(texts, 'texts').put(sealed, name));
    });
  }

  override remove(name: string): void {
    super.remove(name);
    this.write(({ texts }) => settled(storeOf(texts, 'texts').delete(name)));
  }

  private async open(): Promise<void> {
    this.vault ??= await openVault();
    await this.writing;
    await this.read(this.vault);
  }

  /** One after the other, so that the last one counts. */
  private write(step: (vault: Vault) => Promise<unknown>): void {
    const { vault } = this;
    if (vault) this.writing = this.writing.then(() => step(vault)).catch(console.error);
  }

  /** Another page may have written since the last time. */
  private async read({ key, texts }: Vault): Promise<void> {
    const names = await settled(storeOf(texts, 'texts').getAllKeys());
    const sealed = await settled<Sealed[]>(storeOf(texts, 'texts').getAll());
    for (const [i, name] of names.entries()) {
      try {
        super.set(String(name), await unseal(sealed[i]!, key));
      } catch {
        console.warn(`The secret "${name}" can't be read any more`);
      }
    }
  }
}

async function openVault(): Promise<Vault> {
  const opening = indexedDB.open('secrets', 1);
  opening.onupgradeneeded = () => ['keys', 'texts'].forEach((name) => opening.result.createObjectStore(name));
  const texts = await settled(opening);
  return { key: await keyOf(texts), texts };
}

/** The key of this browser. Of two pages that make one at the same time the first wins. */
async function keyOf(database: IDBDatabase): Promise<CryptoKey> {
  const fresh = await crypto.subtle.generateKey(AES, false, ['encrypt', 'decrypt']);
  await settled(storeOf(database, 'keys').add(fresh, 'key')).catch(() => {});
  return settled(storeOf(database, 'keys').get('key'));
}

async function seal(text: string, key: CryptoKey): Promise<Sealed> {
  const iv = crypto.getRandomValues(new Uint8Array(12));
  return { iv, data: await crypto.subtle.encrypt({ ...AES, iv }, key, new TextEncoder().encode(text)) };
}

async function unseal({ iv, data }: Sealed, key: CryptoKey): Promise<string> {
  return new TextDecoder().decode(await crypto.subtle.decrypt({ ...AES, iv }, key, data));
}

const storeOf = (database: IDBDatabase, name: string) => database.transaction(name, 'readwrite').objectStore(name);

function settled<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = (event) => {
      event.preventDefault();
      reject(request.error);
    };
  });
}
