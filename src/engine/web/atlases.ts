import { Rectangle, Texture } from 'pixi.js';
import type { Picture } from '../assets';
import { bringOnce } from '../bringOnce';
import { readFile } from './files';
import { GLOW } from './glow';
import { Sheet } from './sheet';

/** Bytes that sheets may take of the graphics memory, enough for the camp and a battle. Phones end a game that takes much more. */
const ROOM = 240e6;

/** The sheets that pictures are drawn from. One that is needed and isn't there yet loads by itself. */
class Atlases {
  /** Those that the frame at hand lacks */
  readonly late = new Set<Sheet>();
  private readonly sheets = new Map<string, Sheet>();
  private readonly images = new Map<string, Promise<Blob>>();
  private readonly frames = new WeakMap<Picture, Texture>();
  private readonly glowing = new WeakMap<Picture, Texture>();

  /** Resolves when the sheet's file is here; one that failed before gets another try. */
  async load(file: string): Promise<void> {
    await this.read(file);
  }

  /** Has a sheet ready to be drawn at once. */
  async unpack(file: string): Promise<void> {
    await this.sheet(file).bring();
  }

  /** Takes note that the graphics memory was lost. */
  lose(): void {
    for (const sheet of this.sheets.values()) sheet.unload();
  }

  /** The whole sheet of a picture. While it is missing this gives null, and `whenThere` is called later. */
  of(picture: Picture, whenThere: () => void): Texture | null {
    const sheet = this.sheet(picture.atlas);
    if (!sheet.isHere) this.late.add(sheet);
    if (sheet.texture) return sheet.texture;
    if (sheet.waiting.size === 0) sheet.need();
    sheet.waiting.add(whenThere);
    return null;
  }

  /** A picture by itself, as it looks or as it glows. */
  frame(picture: Picture, { source }: Texture, glow: boolean): Texture {
    const frames = glow ? this.glowing : this.frames;
    let frame = frames.get(picture);
    if (!frame) {
      const [x, y, width, height] = picture.at;
      frame = new Texture({ source, frame: new Rectangle(glow ? x + GLOW * source.width : x, y, width, height) });
      frames.set(picture, frame);
    }
    return frame;
  }

  /** Lets go of what hasn't shown for longest if sheets take too much, but of nothing that shows. */
  makeRoom(): void {
    const sheets = [...this.sheets.values()].filter((sheet) => sheet.isHere).sort((a, b) => b.seen - a.seen);
    let size = 0;
    for (const sheet of sheets) {
      size += sheet.size;
      if (size > ROOM && sheet.seen < sheets[0]!.seen) sheet.unload();
    }
  }

  private sheet(file: string): Sheet {
    let sheet = this.sheets.get(file);
    if (!sheet) this.sheets.set(file, (sheet = new Sheet(() => this.read(file))));
    return sheet;
  }

  private read(file: string): Promise<Blob> {
    return bringOnce(this.images, file, () => readFile(file, 'blob'));
  }
}

export const atlases = new Atlases();
