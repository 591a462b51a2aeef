import { type Call, clock, type Repeat } from './clock';
import { disable, enable } from './lifecycle';
import type { Node } from './node';

export type ComponentType<C extends Component = Component> = new () => C;
/** A class to look for: it may be abstract, such as a common base. */
export type AnyComponentType<C extends Component = Component> = abstract new () => C;

/**
 * What makes something of a node. The engine calls, in this order:
 * - `onLoad` once, when the node is made, shown or not; children load before their parents
 * - `onWindow` right after that, and again each time the window gets another size, shown or not
 * - `onEnable` each time it comes to show, `onDisable` each time it is hidden or leaves the scene
 * - `start` once, on the first frame on which it shows: after the `onShow` or `init` of whoever made it
 * - `update` on every frame after that while it shows
 * - `onDestroy` once
 *
 * `node` is there from `onLoad` on, not yet in the constructor or in the values that fields start with.
 */
export abstract class Component {
  node!: Node;
  /** How far the engine has come with this component. */
  loaded = false;
  started = false;
  running = false;
  /** The fields that the layout filled; a copy of the node gets them too. */
  configured: string[] = [];
  private _enabled = true;

  onLoad(): void {}
  onWindow(): void {}
  onEnable(): void {}
  start(): void {}
  update(_seconds: number): void {}
  onDisable(): void {}
  onDestroy(): void {}

  get isValid(): boolean {
    return this.node.isValid && this.node.components.includes(this);
  }

  get enabled(): boolean {
    return this._enabled;
  }

  set enabled(enabled: boolean) {
    if (enabled === this._enabled) return;
    this._enabled = enabled;
    if (!this.loaded || !this.node.activeInHierarchy) return;
    if (enabled) enable(this);
    else disable(this);
  }

  getComponent<C extends Component>(type: AnyComponentType<C>): C | null {
    return this.node.getComponent(type);
  }

  /** Calls back once after a while, also while the node is hidden, but never once it is destroyed. */
  after(seconds: number, call: () => void): Call {
    return clock.after(seconds, call, this);
  }

  /** Calls back again and again until it is cancelled or the node is destroyed. */
  every(seconds: number, call: () => void, repeat?: Repeat): Call {
    return clock.every(seconds, call, repeat, this);
  }

  /** Cancels everything that this component still waits for. */
  cancelCalls(): void {
    clock.cancelAll(this);
  }
}

/** A component of the engine itself: a copy of its node gets all its state. */
export abstract class Part extends Component {}

/** Fills fields of a component and remembers which, for copies of its node. */
export function configure<C extends Component>(component: C, settings: Partial<C>): void {
  Object.assign(component, settings);
  component.configured.push(...Object.keys(settings));
}
