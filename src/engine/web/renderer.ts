import { Container, WebGLRenderer } from 'pixi.js';
import { cameras } from '../camera';
import { Change, changes } from '../changes';
import type { Node } from '../node';
import { stage } from '../stage';
import { atlases } from './atlases';
import { covers } from './covers';
import { worn } from './effects';
import { batchGlow } from './glow';
import { graphics } from './graphics';
import { NodeView, renewTexts, sheetsOf } from './nodeView';
import type { Sheet } from './sheet';

/** More pixels than this for one of the window's nobody sees. */
const FINEST = 3;

/** On screens this fine nobody sees the steps in slanted edges, and phones that have them save their strength. */
const SMOOTH = 2.5;

/** Sheets and texts that are drawn in one go. Each more makes every point dearer, as its shader chooses among them. */
const MOST_TEXTURES = 4;

/** Seconds that a tap waits at most for the pictures of what it changes */
const PATIENCE = 0.4;

/** Draws the scene tree with PixiJS, on frames on which something changed. */
export class Renderer {
  private readonly pixi = new WebGLRenderer<HTMLCanvasElement>();
  private readonly root = new Container();
  /** What the window shows is no longer what was drawn last. */
  private isStale = true;
  /** Something may have come to light, or gone behind something else. */
  private hasMoved = true;
  /** What has come to show since the last frame: a dialog that opens again, or all that there is when a page does */
  private readonly opened = new Set<Container>();
  /** A finger has tapped since the last frame. */
  private isTapped = false;
  /** How many times the next frame is held back */
  private holds = 0;
  /** The next frame is held back for the pictures of what a tap has changed. */
  private isWaiting = false;

  async open(): Promise<HTMLCanvasElement> {
    await this.pixi.init({
      antialias: devicePixelRatio < SMOOTH,
      autoDensity: true,
      backgroundColor: 0x211a14,
      manageImports: false,
      // What hasn't shown for a minute is let go of little by little, so that no frame takes longer for it.
      gcFrequency: 5000,
    });
    const { gl, limits } = this.pixi;
    graphics.longest = Math.min(graphics.longest, gl.getParameter(gl.MAX_TEXTURE_SIZE));
    limits.maxBatchableTextures = MOST_TEXTURES;
    batchGlow(MOST_TEXTURES);
    graphics.upload = (source) => {
      this.pixi.texture.initSource(source);
      atlases.makeRoom();
      this.renew();
    };
    this.root.addChild(new NodeView(stage.root));
    const { canvas } = this.pixi;
    canvas.addEventListener('webglcontextrestored', () => this.restore());
    return canvas;
  }

  /** After the graphics memory was lost, as phones take it from a game in the background. */
  private restore(): void {
    // PixiJS believes some of it filled.
    this.pixi.resetState();
    atlases.lose();
    this.renew();
    this.opened.add(this.root);
  }

  /** Leaves the last frame as it is until something has come. No finger reaches what can't be seen yet. */
  async hold(until: Promise<unknown>): Promise<void> {
    const { style } = this.pixi.canvas;
    this.holds++;
    style.pointerEvents = 'none';
    try {
      await until;
    } finally {
      this.holds--;
      if (this.holds === 0) style.pointerEvents = '';
    }
  }

  get isHeld(): boolean {
    return this.holds > 0 || this.isWaiting;
  }

  /** Waits until the graphics memory has all again that has come to show. */
  private refill(): void {
    const sheets = new Set<Sheet>();
    for (const view of this.opened) sheetsOf(view, sheets);
    this.opened.clear();
    if ([...sheets].every(({ isHere }) => isHere)) return;
    this.hold(bringAll(sheets));
  }

  /** What a tap changes, as a page that is turned, shows with its pictures, unless they take too long. */
  followTap(): void {
    this.isTapped = true;
  }

  /** Whoever turns page after page is heard meanwhile, and sees a new one at least each time that patience ends. */
  private async waitFor(sheets: Set<Sheet>): Promise<void> {
    this.isWaiting = true;
    await within(PATIENCE, bringAll(sheets));
    this.isWaiting = this.isTapped = false;
  }

  /** Draws the next frame in any case. */
  renew(): void {
    this.isStale = true;
  }

  /** Fits the picture to a window, in its own pixels. */
  resize(width: number, height: number): void {
    stage.resize(width, height);
    this.pixi.resize(width, height, Math.min(devicePixelRatio, FINEST));
    // When the player zooms the page, the picture has as many pixels as before, and PixiJS leaves its element as large.
    this.pixi.view.texture.source.resizeCanvas();
    const scale = width / stage.size.width;
    this.root.position.set(width / 2, height / 2);
    this.root.scale.set(scale);
    graphics.density = scale * this.pixi.resolution;
    renewTexts(stage.root);
    this.hasMoved = true;
    this.renew();
  }

  draw(): void {
    changes.drain(this.follow);
    for (const { shows } of cameras) {
      if (!(shows?.view as NodeView | null)?.followCamera()) continue;
      this.hasMoved = true;
      if (!covers.hide(shows!)) this.renew();
    }
    if (this.hasMoved && covers.settle()) this.opened.add(this.root);
    this.hasMoved = false;
    if (this.opened.size > 0) this.refill();
    if (this.isTapped && atlases.late.size > 0) this.waitFor(atlases.late);
    this.isTapped = false;
    atlases.late.clear();
    for (const effect of worn) if (effect.follow() && !covers.hide(effect.node)) this.renew();
    if (!this.isStale || this.isHeld || this.pixi.context.isLost) return;
    this.isStale = false;
    this.pixi.render(this.root);
  }

  private readonly follow = (node: Node, change: number): void => {
    const view = node.view as NodeView;
    const wasVisible = view.visible;
    if (change & Change.Gone) view.destroy();
    else view.update(change);
    this.hasMoved ||= node.opaque || (change & (Change.Children | Change.Shown)) > 0;
    // What is hidden may go on moving.
    const isShown = node.activeInHierarchy || (change & Change.Shown && node.parent?.activeInHierarchy);
    if (!isShown || covers.hide(node)) return;
    this.renew();
    if (view.visible && !wasVisible) this.opened.add(view);
  };
}

const bringAll = (sheets: Set<Sheet>) => Promise.allSettled([...sheets].map((sheet) => sheet.bring()));

/** Resolves when something has come, or after so many seconds. */
export const within = (seconds: number, until: Promise<unknown>) =>
  Promise.race([until, new Promise((done) => setTimeout(done, 1000 * seconds))]);
