import { clock } from './clock';
import { attempt } from './faults';
import type { Point, Size } from './geometry';
import { fitWindow, runStarts, runUpdates } from './lifecycle';
import { physics } from './motion/physics';
import { runTweens } from './motion/tween';
import { Node } from './node';
import { instantiate, prefabs } from './prefab';
import { settleAll } from './settle';

/** A frame that took longer, as after a pause of the whole machine, counts as this many seconds. */
const LONGEST_FRAME = 0.25;

/** Where everything shows: the running scene, the window's measures, and the turn of the frames. */
class Stage {
  /** Above the scene; what is put here itself stays when the scene changes. */
  readonly root = new Node('stage');
  /** What screens are drawn for. */
  readonly design: Readonly<Size> = { width: 750, height: 1334 };
  /** The window in design pixels: at least as wide and as high as the design. */
  size: Readonly<Size> = this.design;
  /** The window in its own pixels. */
  window: Readonly<Size> = this.design;
  /** The root node of the running scene, which bears its name. */
  scene = new Node('none');
  /** Called when the player leaves the game for another window, and when he is back. */
  readonly onHide: (() => void)[] = [];
  readonly onShow: (() => void)[] = [];

  constructor() {
    this.root.setLive(true);
    this.resize(this.design.width, this.design.height);
  }

  /** Gets a scene's code ready, so that `load` shows it without delay. */
  async preload(name: string): Promise<void> {
    await prefabs.load(name);
  }

  /** Puts a scene in place of the running one. */
  async load(name: string): Promise<void> {
    const prefab = await prefabs.load(name);
    this.scene.destroy();
    const scene = instantiate(prefab);
    this.scene = scene;
    scene.width = this.size.width;
    scene.height = this.size.height;
    scene.parent = this.root;
    scene.siblingIndex = 0;
  }

  /** The node at a path of names beneath the scene: "Canvas/panel/label". */
  find(path: string): Node | null {
    return this.scene.find(path);
  }

  /** Fits the design into a window: its short side fits, the other shows more. */
  resize(width: number, height: number): void {
    const { design } = this;
    const shape = height / width;
    const { size } = this;
    this.window = { width, height };
    this.size =
      shape < design.height / design.width
        ? { width: design.height / shape, height: design.height }
        : { width: design.width, height: design.width * shape };
    for (const node of [this.root, this.scene]) {
      node.width = this.size.width;
      node.height = this.size.height;
    }
    if (size.width !== this.size.width || size.height !== this.size.height) fitWindow();
  }

  /** A point of the window, from its upper left corner, in design pixels from the middle. */
  fromWindow(x: number, y: number): Point {
    const scale = this.size.width / this.window.width;
    return { x: x * scale - this.size.width / 2, y: this.size.height / 2 - y * scale };
  }

  /** The opposite of `fromWindow`. */
  toWindow({ x, y }: Point): Point {
    const scale = this.size.width / this.window.width;
    return { x: (x + this.size.width / 2) / scale, y: (this.size.height / 2 - y) / scale };
  }

  /** One turn of everything. The renderer draws afterwards. */
  frame(seconds: number): void {
    const passed = Math.min(seconds, LONGEST_FRAME);
    clock.advance(passed);
    runStarts();
    runUpdates(passed);
    physics.advance(passed);
    runTweens();
    settleAll();
  }

  hide(): void {
    for (const listener of this.onHide) attempt(listener);
  }

  show(): void {
    for (const listener of this.onShow) attempt(listener);
  }
}

export const stage = new Stage();
