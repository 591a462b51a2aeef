import { Texture } from 'pixi.js';
import { graphics } from './graphics';
import { Painted } from './painted';

/** Seconds until another try for a sheet that is needed and couldn't be had; each waits twice as long as the last. */
const PAUSE = 1;

/**
 * A sheet of pictures. Decoded, it takes forty times the room; so that is done when one of its pictures shows, or soon will,
 * and anew if it has left the graphics memory since then.
 */
export class Sheet extends Painted {
  /** Null until it has been decoded once; from then on the same, here or not */
  texture: Texture | null = null;
  /** Called once there is a texture */
  readonly waiting = new Set<() => void>();
  /** In the graphics memory, ready to be drawn */
  isHere = false;
  private pixels: ImageBitmap | null = null;
  private coming: Promise<void> | null = null;

  constructor(private readonly read: () => Promise<Blob>) {
    super({
      alphaMode: 'premultiplied-alpha',
      autoGenerateMipmaps: true,
      // A picture that shrinks one way only stays sharp the other way.
      maxAnisotropy: 8,
    });
  }

  /** When it was last drawn, or came. All that a frame shows has the same time. */
  get seen(): number {
    return this._gcLastUsed;
  }

  /** Bytes in the graphics memory, with the smaller copies for pictures that shrink */
  get size(): number {
    return (this.pixelWidth * this.pixelHeight * 4 * 4) / 3;
  }

  override paint(): ImageBitmap | null {
    this.isHere = this.pixels !== null;
    if (!this.isHere) this.need();
    return this.pixels;
  }

  override unload(): void {
    this.isHere = false;
    super.unload();
  }

  /** Has it ready to be drawn at once. It doesn't make room for others that come meanwhile. */
  async bring(): Promise<void> {
    if (this.isHere) {
      graphics.upload(this);
      return;
    }
    this.coming ??= this.decode().finally(() => {
      this.coming = null;
    });
    await this.coming;
  }

  /** Brings it, however many tries that takes. */
  async need(pause = PAUSE): Promise<void> {
    try {
      await this.bring();
    } catch (error) {
      console.error(error);
      setTimeout(() => this.need(2 * pause), 1000 * pause);
    }
  }

  private async decode(): Promise<void> {
    let pixels = await createImageBitmap(await this.read(), { premultiplyAlpha: 'premultiply' });
    const { width, height } = pixels;
    const density = Math.min(1, graphics.longest / Math.max(width, height));
    if (density < 1) {
      const [resizeWidth, resizeHeight] = [width, height].map((side) => Math.round(side * density));
      pixels = await createImageBitmap(pixels, { resizeWidth, resizeHeight, resizeQuality: 'high' });
    }
    this.pixels = pixels;
    this.resize(width, height, density);
    this.update();
    graphics.upload(this);
    this.pixels = null;
    pixels.close();
    this.texture ??= new Texture({ source: this });
    for (const call of this.waiting) call();
    this.waiting.clear();
  }
}
