import { type Container, Graphics, Mesh, ViewContainer } from 'pixi.js';
import { Change } from '../changes';
import { Box } from '../display/box';
import type { Display } from '../display/display';
import { Label } from '../display/label';
import { Sprite } from '../display/sprite';
import { Text } from '../display/text';
import { RADIANS } from '../geometry';
import { Skeleton } from '../motion/skeleton';
import type { Node } from '../node';
import { BoxDrawing } from './boxDrawing';
import { covers } from './covers';
import type { Drawing } from './drawing';
import { LetterDrawing } from './letterDrawing';
import { PictureDrawing } from './pictureDrawing';
import type { Piece } from './pieces';
import { Sheet } from './sheet';
import { SkeletonDrawing } from './skeletonDrawing';
import { TypeDrawing } from './typeDrawing';

const NOTHING: readonly Piece[] = [];

/** Shows a node: placed like it, it holds what the node draws, then its children. What is hidden is made when it shows. */
export class NodeView extends ViewContainer {
  override readonly renderPipeId = 'pieces';
  override readonly batched = true;
  override allowChildren = true;
  /** What the node draws, unless that is an object of its own */
  pieces = NOTHING;
  /** The pieces that the batches hold */
  built = NOTHING;
  private drawing: Drawing | null = null;
  private drawn: Container | null = null;
  private clip: Graphics | null = null;
  private isComplete = false;
  private isCovered = false;
  /** Of texts, when its camera last had them written */
  private fineness = 1;

  constructor(readonly node: Node) {
    super({});
    node.view = this;
    if (node.opaque) covers.known.add(this);
    this.place();
    this.show();
  }

  update(change: number): void {
    if (change & Change.Place) this.place();
    if (change & Change.Shown) this.show();
    if (!this.isComplete) return;
    if (change & Change.Look) this.draw();
    if (change & Change.Children) this.arrange();
  }

  /** Pixi.js lets y grow downward and angles clockwise. */
  place(): void {
    const { node } = this;
    const { camera } = node;
    // Then moving the camera costs nothing for all that it shows.
    this.isRenderGroup = camera !== null;
    this.rotation = -node.angle * RADIANS;
    if (camera) {
      const { zoom } = camera;
      const eye = camera.node.worldPosition;
      this.position.set((node.x - eye.x) * zoom, (eye.y - node.y) * zoom);
      this.scale.set(node.scaleX * zoom, node.scaleY * zoom);
    } else {
      this.position.set(node.x, -node.y);
      this.scale.set(node.scaleX * node.squeeze, node.scaleY * node.squeeze);
    }
  }

  /** Goes where the camera that shows the node sees it now; true when it moved. */
  followCamera(): boolean {
    const { x, y } = this;
    const { x: scale } = this.scale;
    this.place();
    this.refineTexts(this.node.camera!.fineness);
    return x !== this.x || y !== this.y || scale !== this.scale.x;
  }

  /** What is hidden was written for the distance from which it is seen. */
  private refineTexts(fineness: number): void {
    if (fineness === this.fineness) return;
    this.fineness = fineness;
    for (const child of this.node.children) if (child.active) renewTexts(child);
  }

  override destroy(): void {
    covers.known.delete(this);
    this.drawing?.destroy();
    this.clip?.destroy();
    super.destroy();
    this.node.view = null;
  }

  /** Whether its picture is there, and is drawn. */
  get isDrawn(): boolean {
    return this.pieces.length > 0 || this.drawn !== null;
  }

  /** Something opaque lies before it now, or no longer. */
  cover(isCovered: boolean): void {
    this.isCovered = isCovered;
    this.visible = this.isSeen;
  }

  private get isSeen(): boolean {
    return this.node.active && this.node.opacity > 0 && !this.isCovered;
  }

  /** Nobody asks PixiJS for it. */
  protected override updateBounds(): void {}

  private show(): void {
    this.visible = this.isSeen;
    this.alpha = this.node.opacity / 255;
    if (!this.node.active || this.isComplete) return;
    this.isComplete = true;
    this.draw();
    this.arrange();
  }

  private draw(): void {
    const { display } = this.node;
    const Type = display && drawingOf(display);
    if (this.drawing?.display !== display || this.drawing?.constructor !== Type) {
      this.drawing?.destroy();
      this.drawing = Type && new Type(display as never);
    }
    const look = this.drawing?.update() ?? NOTHING;
    const [pieces, drawn] = 'length' in look ? [look, null] : [NOTHING, look];
    this.pieces = pieces;
    this.onViewUpdate();
    if (drawn !== this.drawn) {
      if (this.drawn?.destroyed === false) this.removeChild(this.drawn);
      if (drawn) this.addChildAt(drawn, 0);
      this.drawn = drawn;
    }
    this.drawClip();
  }

  private drawClip(): void {
    const { mask } = this.node;
    if (!mask) {
      this.mask = null;
      this.clip?.destroy();
      this.clip = null;
      return;
    }
    this.mask = this.clip ??= this.addChild(new Graphics());
    const { width, height, middle } = this.node;
    this.clip.clear();
    if (mask.round) this.clip.ellipse(middle.x, -middle.y, width / 2, height / 2);
    else this.clip.rect(middle.x - width / 2, -middle.y - height / 2, width, height);
    this.clip.fill(0xffffff);
  }

  /** Puts the children's views in their order, behind the clip and before what the node draws itself. */
  private arrange(): void {
    for (let i = this.children.length - 1; i >= 0; i--) {
      const view = this.children[i];
      if (view instanceof NodeView && view.node.parent !== this.node) this.removeChild(view);
    }
    const first = this.drawn ? 1 : 0;
    this.node.children.forEach((child, i) => {
      const known = child.view as NodeView | null;
      if (known && this.children[first + i] === known) return;
      // While it was out of the tree the window may have changed.
      if (known && !known.parent) renewTexts(child);
      this.addChildAt(known ?? new NodeView(child), first + i);
    });
  }
}

/** Has texts drawn anew where the window's size calls for it. */
export function renewTexts(node: Node): void {
  if (node.display instanceof Text) node.mark(Change.Look);
  node.children.forEach(renewTexts);
}

/** Collects the sheets of all that shows at a view and beneath it. */
export function sheetsOf(view: Container, sheets: Set<Sheet>): void {
  if (!view.visible) return;
  const drawn = view instanceof NodeView ? view.pieces : view instanceof Mesh ? [view] : [];
  for (const { texture } of drawn) if (texture.source instanceof Sheet) sheets.add(texture.source);
  for (const child of view.children) sheetsOf(child, sheets);
}

function drawingOf(display: Display): new (display: never) => Drawing {
  if (display instanceof Skeleton) return SkeletonDrawing;
  if (display instanceof Sprite) return PictureDrawing;
  if (display instanceof Label && display.font) return LetterDrawing;
  if (display instanceof Text) return TypeDrawing;
  if (display instanceof Box) return BoxDrawing;
  throw new Error(`${display.constructor.name} can't be drawn`);
}
