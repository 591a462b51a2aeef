import type { AssetSource } from './assets';
import type { EditBox } from './controls/editBox';
import { type Http, http } from './http';
import { SilentSource, type SoundSource } from './sound';
import { MemorySecrets, MemoryStorage, type Secrets, type TextStorage } from './storage';
import type { Updates } from './updates';

/** What the engine needs of the machine beneath it. */
export interface Platform {
  system: 'android' | 'ios' | 'windows' | 'mac' | 'linux' | 'other';
  /** Played with fingers rather than with a mouse. */
  touchScreen: boolean;
  /** Width of one character of the game's type at the size 100. */
  measureCharacter(character: string, bold: boolean): number;
  /** Draws texts from now on as readers of a language know their characters; it goes by its tag, "ja". */
  useLetters(language: string): void;
  /** Opens the text entry over an edit box; it calls the box's `input` at each change and `finish` at the end. */
  openEntry(box: EditBox): void;
  closeEntry(box: EditBox): void;
  newSoundSource(): SoundSource;
  assets: AssetSource;
  storage: TextStorage;
  secrets: Secrets;
  http: Http;
  /** Null where the game isn't installed */
  updates: Updates | null;
  /** Puts a text on the clipboard; fails where that isn't allowed. */
  copyText(text: string): Promise<void>;
  /** Stops time, with the last frame on the screen, until something has come; so many seconds at most. */
  hold(seconds: number, until: Promise<unknown>): void;
  /** Starts the whole game anew. */
  restart(): void;
  /** Ends the game. */
  exit(): void;
}

/** A machine without screen, speaker or disk, as tests and servers have it. The browser puts its own parts in at the start. */
export const platform: Platform = {
  system: 'other',
  touchScreen: true,
  measureCharacter(character, bold) {
    const wide = /[\u1100-\u11ff\u2e80-\ud7ff\uf900-\ufaff\uff00-\uff60]/.test(character);
    const width = wide ? 100 : /[ iljtf.,:;'!|()]/.test(character) ? 30 : 56;
    return bold && !wide ? width * 1.06 : width;
  },
  useLetters() {},
  openEntry() {},
  closeEntry() {},
  newSoundSource: () => new SilentSource(),
  assets: {
    json: (file) => Promise.reject(new Error(`no data bundle to read ${file} from`)),
    prepare: async () => {},
    unpack: async () => {},
    release() {},
  },
  storage: new MemoryStorage(),
  secrets: new MemorySecrets(),
  http,
  updates: null,
  async copyText() {},
  hold() {},
  restart() {},
  exit() {},
};
