import { Texture } from 'pixi.js';
import type { Text } from '../display/text';
import type { TextBlock } from '../display/textBlock';
import type { Node } from '../node';
import type { Drawing } from './drawing';
import { graphics } from './graphics';
import { Painted } from './painted';
import { Quad } from './pieces';
import { drawRuns } from './type';

/** All texts are drawn here, one after another: canvases of their own would take several times as long. */
const canvas = new OffscreenCanvas(1, 1);
const context = canvas.getContext('2d', { willReadFrequently: true })!;

/** Draws labels and rich texts in the game's type, each as a picture of its own. */
export class TypeDrawing implements Drawing {
  private readonly quad = new Quad();
  private readonly quads = [this.quad];
  private readonly source = new Writing();

  constructor(readonly display: Text) {
    this.quad.texture = new Texture({ source: this.source });
    this.quad.roundPixels = 1;
  }

  update(): Quad[] | null {
    const { block, corner, node } = this.display;
    if (block.runs.length === 0) return null;
    const { source, quad } = this;
    const density = densityAt(node);
    if (block !== source.block || node.color !== source.color || density !== source.density) {
      source.write(block, node.color, density);
      quad.texture.update();
    }
    quad.setArea(corner.x - source.margin, -corner.y - source.margin, source.width, source.height);
    return this.quads;
  }

  destroy(): void {
    this.quad.texture.destroy(true);
  }
}

/** A text as it lies in the graphics memory. */
class Writing extends Painted {
  block: TextBlock | null = null;
  color = 0;
  density = 0;
  margin = 0;

  constructor() {
    // PixiJS lets go of it when it hasn't shown for a minute. Written again it costs little.
    super({ autoGarbageCollect: true });
  }

  write(block: TextBlock, color: number, density: number): void {
    const margin = marginOf(block);
    Object.assign(this, { block, color, density, margin });
    const [width, height] = [Math.ceil(block.width + 2 * margin), Math.ceil(block.height + 2 * margin)];
    // A text that is too long for a picture is drawn a little coarser.
    const isResized = this.resize(width, height, Math.min(density, graphics.longest / Math.max(width, height)));
    if (!isResized) this.update();
  }

  override paint(): OffscreenCanvas {
    const { block, margin, resolution } = this;
    canvas.width = this.pixelWidth;
    canvas.height = this.pixelHeight;
    // A canvas that keeps its size also keeps its transformation.
    context.setTransform(resolution, 0, 0, resolution, margin * resolution, margin * resolution);
    drawRuns(context, block!.runs, this.color);
    return canvas;
  }
}

/** Pixels of the screen for one of the text's own */
function densityAt(node: Node): number {
  let { density } = graphics;
  for (let each: Node | null = node; each; each = each.parent) {
    density *= each.enlarged * (each.camera?.fineness ?? 1);
  }
  return density;
}

/** What rims and slanted or tall characters need around the block. */
function marginOf({ runs }: TextBlock): number {
  return Math.ceil(Math.max(...runs.map(({ style }) => style.size * 0.2 + (style.outline?.width ?? 0))));
}
