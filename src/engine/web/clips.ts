import { type Sound, sounds } from '../assets';
import { bringOnce } from '../bringOnce';
import { line } from '../line';
import { readFile } from './files';

export const speaker = new AudioContext();

/** Sounds that were played keep their decoded form if they are no longer than this; it takes twenty times the room. */
const SHORT = 10;

/** The files of sounds, and what they sound like. */
class Clips {
  private readonly files = new Map<string, Promise<ArrayBuffer>>();
  private readonly decoded = new Map<string, Promise<AudioBuffer>>();

  /** Gets a sound's file, so that it needs no waiting when it is played. */
  async load(file: string): Promise<void> {
    await this.read(file);
  }

  /** What a clip sounds like; null when there is no such clip or its file can't be had. */
  async get(name: string): Promise<AudioBuffer | null> {
    const sound = sounds.find(name);
    if (!sound) return null;
    const decoding = this.decoded.get(sound.sound) ?? this.decode(sound);
    if (!isLong(sound)) this.decoded.set(sound.sound, decoding);
    try {
      return await decoding;
    } catch (error) {
      console.error(error);
      this.release(sound.sound);
      return null;
    }
  }

  release(file: string): void {
    this.files.delete(file);
    this.decoded.delete(file);
  }

  private async decode(sound: Sound): Promise<AudioBuffer> {
    // Players do without music before they do without pictures.
    if (isLong(sound) && !this.files.has(sound.sound)) await line.free();
    // Decoding uses the data up.
    return speaker.decodeAudioData((await this.read(sound.sound)).slice(0));
  }

  private read(file: string): Promise<ArrayBuffer> {
    return bringOnce(this.files, file, () => readFile(file, 'arrayBuffer'));
  }
}

export const clips = new Clips();

const isLong = ({ seconds = 0 }: Sound): boolean => seconds > SHORT;
