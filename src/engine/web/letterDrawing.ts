import { type Picture, pictures } from '../assets';
import { Change } from '../changes';
import type { Label } from '../display/label';
import { ASCENT, characterPicture } from '../display/textBlock';
import type { Point, Size } from '../geometry';
import { atlases } from './atlases';
import { type Cut, cut } from './cut';
import type { Drawing } from './drawing';
import { newMesh, type PictureMesh, setShape } from './mesh';

/** Draws a label with pictures of its characters, which lie in one sheet. */
export class LetterDrawing implements Drawing {
  private readonly mesh = newMesh();

  constructor(readonly display: Label) {}

  update(): PictureMesh | null {
    const letters = this.letters();
    const sheet = letters[0] && atlases.of(letters[0].picture, this.again);
    if (!sheet) return null;
    // Anchors beyond a letter's area put it where it belongs in the label's.
    const cuts = letters.map(({ picture, x, y, width, height }) =>
      cut(picture, sheet, { width, height, anchorX: -x / width, anchorY: 1 + y / height }, {}),
    );
    setShape(this.mesh, join(cuts), sheet);
    this.mesh.tint = this.display.node.color;
    return this.mesh;
  }

  destroy(): void {
    this.mesh.destroy();
  }

  private readonly again = () => this.display.node.mark(Change.Look);

  /** Every character with its upper left corner in the node's space, y downward. */
  private letters(): Letter[] {
    const { font, block, corner } = this.display;
    return block.runs.flatMap(({ text, style: { size }, x: start, y }) => {
      let x = corner.x + start;
      const top = y - corner.y - size * ASCENT;
      return [...text].flatMap((character) => {
        const picture = pictures.find(characterPicture(font!, character));
        if (!picture) return [];
        const width = (picture.width * size) / picture.height;
        const letter = { picture, x, y: top, width, height: size };
        x += width;
        return [letter];
      });
    });
  }
}

interface Letter extends Point, Size {
  picture: Picture;
}

/** Every letter is a rectangle of four corners. */
function join(letters: Cut[]): Cut {
  return {
    positions: Float32Array.from(letters.flatMap(({ positions }) => [...positions])),
    uvs: Float32Array.from(letters.flatMap(({ uvs }) => [...uvs])),
    indices: Uint32Array.from(letters.flatMap(({ indices }, i) => Array.from(indices, (corner) => corner + 4 * i))),
  };
}
