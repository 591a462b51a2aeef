import { pictures } from '../assets';
import { Change } from '../changes';
import type { Label } from '../display/label';
import { ASCENT, characterPicture } from '../display/textBlock';
import { atlases } from './atlases';
import type { Drawing } from './drawing';
import { Quad } from './pieces';

/** Draws a label with pictures of its characters. */
export class LetterDrawing implements Drawing {
  constructor(readonly display: Label) {}

  update(): Quad[] {
    const { font, block, corner, node } = this.display;
    const quads: Quad[] = [];
    for (const { text, style, x: start, y } of block.runs) {
      let x = corner.x + start;
      const top = y - corner.y - style.size * ASCENT;
      for (const character of text) {
        const picture = pictures.find(characterPicture(font!, character));
        const sheet = picture && atlases.of(picture, this.again);
        if (!sheet) continue;
        const width = (picture.width * style.size) / picture.height;
        const quad = new Quad();
        quad.texture = atlases.frame(picture, sheet, false);
        quad.setArea(x, top, width, style.size);
        quad.tint = node.color;
        quads.push(quad);
        x += width;
      }
    }
    return quads;
  }

  destroy(): void {}

  private readonly again = () => this.display.node.mark(Change.Look);
}
