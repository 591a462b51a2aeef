import { ImageSource, Texture } from 'pixi.js';
import type { Text } from '../display/text';
import type { TextBlock } from '../display/textBlock';
import type { Drawing } from './drawing';
import { graphics } from './graphics';
import { Quad } from './pieces';
import { drawRuns } from './type';

/** No side of a picture may have more pixels on every machine; a longer text is drawn a little coarser. */
const LONGEST = 4096;

/**
 * All texts are drawn here, one after another: canvases of their own would take several times as long. Each goes into the
 * graphics memory before the next is drawn.
 */
const canvas = new OffscreenCanvas(1, 1);
const context = canvas.getContext('2d', { willReadFrequently: true })!;

/** Draws labels and rich texts in the game's type, each as a picture of its own. */
export class TypeDrawing implements Drawing {
  private readonly quad = new Quad();
  private readonly quads = [this.quad];
  private readonly source = new ImageSource({ resource: canvas });
  private block: TextBlock | null = null;
  private color = 0;
  private density = 0;
  private losses = 0;

  constructor(readonly display: Text) {
    // It couldn't be filled again.
    this.source.autoGarbageCollect = false;
    this.quad.texture = new Texture({ source: this.source });
    this.quad.roundPixels = 1;
  }

  update(): Quad[] | null {
    const { block, corner, node } = this.display;
    if (block.runs.length === 0) return null;
    const margin = marginOf(block);
    const { density, losses } = graphics;
    const isDrawn = block === this.block && density === this.density && losses === this.losses;
    if (!isDrawn || node.color !== this.color) {
      Object.assign(this, { block, color: node.color, density, losses });
      this.draw(block, margin);
    }
    const { texture } = this.quad;
    this.quad.setArea(corner.x - margin, -corner.y - margin, texture.width, texture.height);
    return this.quads;
  }

  destroy(): void {
    this.quad.texture.destroy(true);
  }

  private draw(block: TextBlock, margin: number): void {
    const [width, height] = [Math.ceil(block.width + 2 * margin), Math.ceil(block.height + 2 * margin)];
    const density = Math.min(this.density, LONGEST / Math.max(width, height));
    canvas.width = Math.round(width * density);
    canvas.height = Math.round(height * density);
    // A canvas that keeps its size also keeps its transformation.
    context.setTransform(density, 0, 0, density, margin * density, margin * density);
    drawRuns(context, block.runs, this.color);
    const { source } = this;
    source.resolution = density;
    source.update();
    graphics.upload(source);
    this.quad.texture.update();
  }
}

/** What rims and slanted or tall characters need around the block. */
function marginOf({ runs }: TextBlock): number {
  return Math.ceil(Math.max(...runs.map(({ style }) => style.size * 0.2 + (style.outline?.width ?? 0))));
}
