import {
  type Batch,
  type Batcher,
  type BatchPipe,
  type DefaultBatchableMeshElement,
  type DefaultBatchableQuadElement,
  ExtensionType,
  extensions,
  type InstructionSet,
  type Matrix,
  type Renderer,
  type RenderPipe,
  Texture,
} from 'pixi.js';
import type { Cut } from './cut';
import type { NodeView } from './nodeView';

/** A picture that a node draws in one go with those of others. With an object of PixiJS for each, frames take twice as long. */
export abstract class Piece {
  readonly batcherName = 'default';
  readonly blendMode = 'normal';
  readonly topology = 'triangle-list';
  roundPixels: 0 | 1 = 0;
  texture = Texture.EMPTY;
  /** 0xRRGGBB */
  tint = 0xffffff;

  // What the batches need
  abstract readonly attributeSize: number;
  abstract readonly indexSize: number;
  abstract readonly packAsQuad: boolean;
  transform!: Matrix;
  color = 0;
  _textureId = 0;
  _attributeStart = 0;
  _indexStart = 0;
  _batcher!: Batcher;
  _batch!: Batch;

  /** Goes where the node is now, and fades with it. */
  follow({ groupTransform, groupAlpha }: NodeView): void {
    this.transform = groupTransform;
    this.color = colorOf(this.tint, groupAlpha);
  }
}

/** A whole picture. */
export class Quad extends Piece implements DefaultBatchableQuadElement {
  readonly packAsQuad = true;
  readonly attributeSize = 4;
  readonly indexSize = 6;
  /** In the node's space, y downward */
  readonly bounds = { minX: 0, minY: 0, maxX: 0, maxY: 0 };

  setArea(left: number, top: number, width: number, height: number): void {
    const { bounds } = this;
    bounds.minX = left;
    bounds.minY = top;
    bounds.maxX = left + width;
    bounds.maxY = top + height;
  }
}

/** A picture that is cut to a shape. Its texture is the whole sheet. */
export class Patch extends Piece implements DefaultBatchableMeshElement {
  readonly packAsQuad = false;
  readonly attributeOffset = 0;
  readonly indexOffset = 0;

  constructor(private shape: Cut) {
    super();
  }

  /** Takes another shape, unless that needs more or less room in the batches. */
  take(shape: Cut): boolean {
    const { indices, positions } = this.shape;
    if (shape.indices.length !== indices.length || shape.positions.length !== positions.length) return false;
    this.shape = shape;
    return true;
  }

  get attributeSize(): number {
    return this.shape.positions.length / 2;
  }

  get indexSize(): number {
    return this.shape.indices.length;
  }

  get positions(): Float32Array {
    return this.shape.positions;
  }

  get uvs(): Float32Array {
    return this.shape.uvs;
  }

  get indices(): Uint32Array {
    return this.shape.indices;
  }
}

/** As batches have it: the alpha first, then blue, green and red */
export function colorOf(tint: number, alpha: number): number {
  return ((alpha * 255) << 24) | ((tint & 255) << 16) | (tint & 0xff00) | (tint >> 16);
}

/** Puts the pieces of the nodes into PixiJS's batches. */
class PiecePipe implements RenderPipe<NodeView> {
  static readonly extension = { type: [ExtensionType.WebGLPipes], name: 'pieces' } as const;
  private readonly batches: BatchPipe;

  constructor({ renderPipes }: Renderer) {
    this.batches = renderPipes.batch;
  }

  addRenderable(view: NodeView, instructions: InstructionSet): void {
    view.built = view.pieces;
    for (const piece of view.pieces) {
      piece.follow(view);
      this.batches.addToBatch(piece, instructions);
    }
  }

  updateRenderable(view: NodeView): void {
    for (const piece of view.pieces) {
      piece.follow(view);
      piece._batcher.updateElement(piece);
    }
  }

  /** True when the batches don't fit any more and must be made anew. */
  validateRenderable({ globalDisplayStatus, built, pieces }: NodeView): boolean {
    if (globalDisplayStatus < 7) return false;
    return built !== pieces || !pieces.every((piece) => piece._batcher.checkAndUpdateTexture(piece, piece.texture));
  }

  destroy(): void {}
}

extensions.add(PiecePipe);
