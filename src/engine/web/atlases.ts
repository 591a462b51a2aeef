import { ImageSource, Rectangle, Texture } from 'pixi.js';
import type { Picture } from '../assets';
import { bringOnce } from '../bringOnce';
import { readFile } from './files';
import { GLOW } from './glow';
import { graphics } from './graphics';

interface Atlas {
  /**
   * Decoded, a sheet takes forty times the room; so it waits until one of its pictures shows, or soon will, and then lies
   * in the graphics memory only.
   */
  texture: Texture | null;
  waiting: Set<() => void>;
}

/** Seconds until another try for a sheet that is needed and couldn't be had; each waits twice as long as the last. */
const PAUSE = 1;

/** The sheets that pictures are drawn from. One that is needed and isn't there yet loads by itself. */
class Atlases {
  private readonly sheets = new Map<string, Atlas>();
  private readonly images = new Map<string, Promise<Blob>>();
  private readonly textures = new Map<string, Promise<Texture>>();
  private readonly frames = new WeakMap<Picture, Texture>();
  private readonly glowing = new WeakMap<Picture, Texture>();

  /** Resolves when the sheet's file is here; one that failed before gets another try. */
  async load(file: string): Promise<void> {
    await this.read(file);
  }

  /** Has a sheet ready to be drawn at once. */
  async unpack(file: string): Promise<void> {
    await this.decode(file);
  }

  /** Fills the graphics memory again after it was lost. */
  async restore(): Promise<void> {
    for (const [file, { texture }] of this.sheets) if (texture) await fill(texture.source, await this.read(file));
  }

  /** The whole sheet of a picture. While it is missing this gives null, and `whenThere` is called later. */
  of(picture: Picture, whenThere: () => void): Texture | null {
    const sheet = this.sheet(picture.atlas);
    if (sheet.texture) return sheet.texture;
    if (sheet.waiting.size === 0) this.bring(picture.atlas, PAUSE);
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

  private async bring(file: string, pause: number): Promise<void> {
    try {
      await this.decode(file);
    } catch (error) {
      console.error(error);
      setTimeout(() => this.bring(file, 2 * pause), 1000 * pause);
    }
  }

  private sheet(file: string): Atlas {
    let sheet = this.sheets.get(file);
    if (!sheet) this.sheets.set(file, (sheet = { texture: null, waiting: new Set() }));
    return sheet;
  }

  private read(file: string): Promise<Blob> {
    return bringOnce(this.images, file, () => readFile(file, 'blob'));
  }

  private decode(file: string): Promise<Texture> {
    return bringOnce(this.textures, file, () => this.open(file));
  }

  private async open(file: string): Promise<Texture> {
    const source = new ImageSource({
      alphaMode: 'premultiplied-alpha',
      autoGenerateMipmaps: true,
      // A picture that shrinks one way only stays sharp the other way.
      maxAnisotropy: 8,
    });
    source.autoGarbageCollect = false;
    await fill(source, await this.read(file));
    const sheet = this.sheet(file);
    sheet.texture = new Texture({ source });
    for (const call of sheet.waiting) call();
    sheet.waiting.clear();
    return sheet.texture;
  }
}

export const atlases = new Atlases();

async function fill(source: ImageSource, image: Blob): Promise<void> {
  const pixels = await createImageBitmap(image, { premultiplyAlpha: 'premultiply' });
  source.resource = pixels;
  source.update();
  graphics.upload(source);
  pixels.close();
}
