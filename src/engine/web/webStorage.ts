import { MemoryStorage, type TextStorage } from '../storage';

/** The browser's storage, or the run's own memory where the player has forbidden it. */
export const webStorage: TextStorage = localStorageWorks()
  ? {
      get: (key) => localStorage.getItem(key),
      set(key, text) {
        try {
          localStorage.setItem(key, text);
        } catch (error) {
          console.error(error);
        }
      },
      remove: (key) => localStorage.removeItem(key),
    }
  : new MemoryStorage();

function localStorageWorks(): boolean {
  try {
    return Boolean(localStorage);
  } catch {
    return false;
  }
}
