import type { Camera } from './camera';
import { Change, changes } from './changes';
import { cloneNode } from './clone';
import { type AnyComponentType, type Component, type ComponentType, configure } from './component';
import type { Layout } from './controls/layout';
import type { Widget } from './controls/widget';
import type { Display } from './display/display';
import type { Mask } from './display/mask';
import { type Color, clamp, type Point, RADIANS, toColor } from './geometry';
import { destroyComponent, disable, enable, load } from './lifecycle';
import type { Settler } from './settle';
import { listen, type TouchHandlers, type TouchListener } from './touch';

/** One node of the scene tree: a place, a size and a tint, with components that make something of it. */
export class Node {
  /** False once the node is destroyed. Whoever comes back to a node later asks this first. */
  isValid = true;
  /** Shown, like all its ancestors up to the running scene. */
  activeInHierarchy = false;

  readonly components: Component[] = [];
  display: Display | null = null;
  mask: Mask | null = null;
  /** The camera through which this node and all beneath it are seen. */
  camera: Camera | null = null;
  layout: Layout | null = null;
  widget: Widget | null = null;
  /** What works out this node's size when somebody asks for it. */
  settler: Settler | null = null;
  touchListeners: TouchListener[] | null = null;
  /** So far beyond its edges the node still hears touches: small marks need it. */
  reach = 0;
  /** Neither the node nor anything beneath it hears touches: what flies by doesn't keep them from a button. */
  deaf = false;
  /** How much larger than its parent the layout shows it, apart from any motion: so much finer its texts are drawn. */
  enlarged = 1;
  /** Nothing shows through its picture: where that fills the window, what lies behind isn't drawn. */
  opaque = false;

  /** The renderer's own object for this node, and the `Change` bits not yet reported to it. */
  view: unknown = null;
  changed = 0;

  private _parent: Node | null = null;
  private _children: Node[] = [];
  private _active = true;
  private _x = 0;
  private _y = 0;
  private _scaleX = 1;
  private _scaleY = 1;
  private _squeeze = 1;
  private _angle = 0;
  private _opacity = 255;
  private _color = 0xffffff;
  private _width = 0;
  private _height = 0;
  private _anchorX = 0.5;
  private _anchorY = 0.5;
  /** Whether somebody gave the node this size; otherwise it takes that of what it shows. */
  ownWidth = false;
  ownHeight = false;

  constructor(public name = 'node') {}

  // Place among the others

  get parent(): Node | null {
    return this._parent;
  }

  /** Moves the node, as the last child, to another parent; null takes it out of the tree for later use. */
  set parent(parent: Node | null) {
    if (parent === this._parent) return;
    for (let above = parent; above; above = above._parent) {
      if (above === this) throw new Error(`"${this.name}" can't stand beneath itself`);
    }
    if (this._parent) {
      this._parent._children.splice(this.siblingIndex, 1);
      this._parent.childrenChanged();
    }
    this._parent = parent;
    if (parent) {
      parent._children.push(this);
      parent.childrenChanged();
    }
    this.refreshActive();
  }

  /** From back to front. */
  get children(): readonly Node[] {
    return this._children;
  }

  get siblingIndex(): number {
    return this._parent ? this._parent._children.indexOf(this) : 0;
  }

  /** Moves the node among its siblings; an index beyond the end means the front. */
  set siblingIndex(index: number) {
    if (!this._parent) return;
    const siblings = this._parent._children;
    const from = siblings.indexOf(this);
    const to = clamp(index, 0, siblings.length - 1);
    if (from === to) return;
    siblings.splice(from, 1);
    siblings.splice(to, 0, this);
    this._parent.childrenChanged();
  }

  /** The node at a path of names beneath this one: "list/item/label". */
  find(path: string): Node | null {
    let node: Node | undefined = this;
    for (const name of path.split('/')) {
      node = node._children.find((child) => child.name === name);
      if (!node) return null;
    }
    return node;
  }

  /** The first node of that name anywhere beneath this one. */
  search(name: string): Node | null {
    for (const child of this._children) {
      const found = child.name === name ? child : child.search(name);
      if (found) return found;
    }
    return null;
  }

  /** The node's names from the scene down, for messages. */
  get path(): string {
    return this._parent ? `${this._parent.path}/${this.name}` : this.name;
  }

  /** A copy with all children and components, in no tree yet. */
  clone(): Node {
    return cloneNode(this);
  }

  destroy(): void {
    if (!this.isValid) return;
    this.parent = null;
    this.destroyTree();
  }

  destroyChildren(): void {
    for (const child of [...this._children]) child.destroy();
  }

  private destroyTree(): void {
    this.isValid = false;
    for (const child of this._children) child.destroyTree();
    for (const component of [...this.components]) destroyComponent(component);
    this.mark(Change.Gone);
  }

  private childrenChanged(): void {
    this.mark(Change.Children);
    this.layout?.invalidate();
  }

  // Components

  addComponent<C extends Component>(type: ComponentType<C>, settings?: Partial<C>): C {
    const component = new type();
    component.node = this;
    this.components.push(component);
    if (settings) configure(component, settings);
    load(component);
    if (this.activeInHierarchy && component.enabled) enable(component);
    return component;
  }

  /** The first component of a class or of its subclasses, or of the class with that very name. */
  getComponent<C extends Component>(type: AnyComponentType<C>): C | null;
  getComponent<C extends Component = Component>(name: string): C | null;
  getComponent(type: AnyComponentType | string): Component | null {
    for (const component of this.components) {
      if (typeof type === 'string' ? component.constructor.name === type : component instanceof type) return component;
    }
    return null;
  }

  // Shown or hidden

  get active(): boolean {
    return this._active;
  }

  set active(active: boolean) {
    if (active === this._active) return;
    this._active = active;
    this.mark(Change.Shown);
    this._parent?.layout?.invalidate();
    this.refreshActive();
  }

  private refreshActive(): void {
    this.setLive(this._active && !!this._parent?.activeInHierarchy);
  }

  /** Only the stage calls this itself, for the root of everything that is shown. */
  setLive(live: boolean): void {
    if (live === this.activeInHierarchy) return;
    this.activeInHierarchy = live;
    for (const child of [...this._children]) child.refreshActive();
    for (const component of [...this.components]) {
      if (this.activeInHierarchy !== live) return;
      if (live && component.enabled) enable(component);
      else if (!live) disable(component);
    }
  }

  // Position, scale and angle

  get x(): number {
    return this._x;
  }

  set x(x: number) {
    if (x === this._x) return;
    this._x = x;
    this.mark(Change.Place);
  }

  get y(): number {
    return this._y;
  }

  set y(y: number) {
    if (y === this._y) return;
    this._y = y;
    this.mark(Change.Place);
  }

  get position(): Point {
    return { x: this._x, y: this._y };
  }

  set position(point: Point) {
    this.x = point.x;
    this.y = point.y;
  }

  get scaleX(): number {
    return this._scaleX;
  }

  set scaleX(scale: number) {
    if (scale === this._scaleX) return;
    this._scaleX = scale;
    this.mark(Change.Place);
  }

  get scaleY(): number {
    return this._scaleY;
  }

  set scaleY(scale: number) {
    if (scale === this._scaleY) return;
    this._scaleY = scale;
    this.mark(Change.Place);
  }

  /** Both scales at once; read, the horizontal one. */
  get scale(): number {
    return this._scaleX;
  }

  set scale(scale: number) {
    this.scaleX = scale;
    this.scaleY = scale;
  }

  /** How much larger or smaller the node is drawn, without a change to its place among others or to where it is touched. */
  get squeeze(): number {
    return this._squeeze;
  }

  set squeeze(squeeze: number) {
    if (squeeze === this._squeeze) return;
    this._squeeze = squeeze;
    this.mark(Change.Place);
  }

  /** In degrees, counter-clockwise. */
  get angle(): number {
    return this._angle;
  }

  set angle(angle: number) {
    if (angle === this._angle) return;
    this._angle = angle;
    this.mark(Change.Place);
  }

  get worldPosition(): Point {
    return this._parent ? this._parent.toWorld(this.position) : this.position;
  }

  set worldPosition(point: Point) {
    this.position = this._parent ? this._parent.toLocal(point) : point;
  }

  /** A point of this node's space in the world's. */
  toWorld(point: Point): Point {
    const world = { x: point.x, y: point.y };
    for (let node: Node | null = this; node; node = node._parent) node.leave(world);
    return world;
  }

  /** A point of the world in this node's space. */
  toLocal(point: Point): Point {
    const local = this._parent ? this._parent.toLocal(point) : { x: point.x, y: point.y };
    this.enter(local);
    return local;
  }

  /** Where a point of this node's space shows on the screen, in design pixels from its middle. */
  toScreen(point: Point): Point {
    const screen = { x: point.x, y: point.y };
    for (let node: Node | null = this; node; node = node._parent) {
      node.leave(screen);
      node.camera?.toScreen(screen);
    }
    return screen;
  }

  /** What lies under a point of the screen, in this node's space. */
  fromScreen(point: Point): Point {
    const local = this._parent ? this._parent.fromScreen(point) : { x: point.x, y: point.y };
    this.camera?.fromScreen(local);
    this.enter(local);
    return local;
  }

  /** Takes a point from this node's space to its parent's. */
  leave(point: Point): void {
    const x = point.x * this._scaleX;
    const y = point.y * this._scaleY;
    const cos = Math.cos(this._angle * RADIANS);
    const sin = Math.sin(this._angle * RADIANS);
    point.x = this._x + x * cos - y * sin;
    point.y = this._y + x * sin + y * cos;
  }

  /** Takes a point from the parent's space to this node's. */
  enter(point: Point): void {
    const x = point.x - this._x;
    const y = point.y - this._y;
    const cos = Math.cos(this._angle * RADIANS);
    const sin = Math.sin(this._angle * RADIANS);
    point.x = (x * cos + y * sin) / this._scaleX;
    point.y = (y * cos - x * sin) / this._scaleY;
  }

  // Size and look

  get width(): number {
    this.settler?.settle();
    return this._width;
  }

  set width(width: number) {
    this.ownWidth = true;
    this.resize(width, this._height);
  }

  get height(): number {
    this.settler?.settle();
    return this._height;
  }

  set height(height: number) {
    this.ownHeight = true;
    this.resize(this._width, height);
  }

  /** Takes the size of what the node shows, except where somebody gave it a width or height of its own. */
  fitTo(width: number, height: number): void {
    this.resize(this.ownWidth ? this._width : width, this.ownHeight ? this._height : height);
  }

  private resize(width: number, height: number): void {
    if (width === this._width && height === this._height) return;
    this._width = width;
    this._height = height;
    this.mark(Change.Look);
    this.display?.resized();
    this.layout?.invalidate();
    this._parent?.layout?.invalidate();
    this.widget?.align();
    for (const child of this._children) child.widget?.align();
  }

  /** Where the node's position lies within its size: 0 is left or bottom, 1 right or top. */
  get anchorX(): number {
    return this._anchorX;
  }

  set anchorX(anchor: number) {
    if (anchor === this._anchorX) return;
    this._anchorX = anchor;
    this.mark(Change.Look);
    this.layout?.invalidate();
  }

  get anchorY(): number {
    return this._anchorY;
  }

  set anchorY(anchor: number) {
    if (anchor === this._anchorY) return;
    this._anchorY = anchor;
    this.mark(Change.Look);
    this.layout?.invalidate();
  }

  /** The middle of the node's area, in its own space. */
  get middle(): Point {
    return { x: (0.5 - this._anchorX) * this.width, y: (0.5 - this._anchorY) * this.height };
  }

  /** Whether a point of the node's own space lies on its area, or at most so far beyond its edges. */
  covers(point: Point, beyond = 0): boolean {
    const x = point.x + this._anchorX * this.width;
    const y = point.y + this._anchorY * this.height;
    return x >= -beyond && x <= this.width + beyond && y >= -beyond && y <= this.height + beyond;
  }

  /** From 0 to 255; fades the children too. */
  get opacity(): number {
    return this._opacity;
  }

  set opacity(opacity: number) {
    if (opacity === this._opacity) return;
    this._opacity = opacity;
    this.mark(Change.Shown);
  }

  /** Tints this node alone. Read, it is 0xRRGGBB. */
  get color(): number {
    return this._color;
  }

  set color(color: Color) {
    const value = toColor(color);
    if (value === this._color) return;
    this._color = value;
    this.mark(Change.Look);
  }

  /** Tells the renderer, if it shows this node, that something changed. */
  mark(change: Change): void {
    if (this.view === null) return;
    if (this.changed === 0) changes.add(this);
    this.changed |= change;
  }

  // Touch

  /** Listens for touches on this node's area until the returned function is called. */
  onTouch(handlers: TouchHandlers): () => void {
    return listen(this, handlers);
  }
}
