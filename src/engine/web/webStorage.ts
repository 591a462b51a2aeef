import { MemoryStorage, type TextStorage } from '../storage';

/** What the browser has no room for lasts as long as the run. */
const homeless = new MemoryStorage();

/** The browser's storage, or the run's own memory where the player has forbidden it. */
export const webStorage: TextStorage = localStorageWorks()
  ? {
      get: (key) => homeless.get(key) ?? localStorage.getItem(key),
      set(key, text) {
        try {
          localStorage.setItem(key, text);
          homeless.remove(key);
        } catch (error) {
          console.error(error);
          homeless.set(key, text);
        }
      },
      remove(key) {
        localStorage.removeItem(key);
        homeless.remove(key);
      },
    }
  : new MemoryStorage();

function localStorageWorks(): boolean {
  try {
    return Boolean(localStorage);
  } catch {
    return false;
  }
}
