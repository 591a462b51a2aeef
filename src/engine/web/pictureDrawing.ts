import type { Texture } from 'pixi.js';
import { type Picture, pictures } from '../assets';
import { Change } from '../changes';
import type { Sprite } from '../display/sprite';
import { atlases } from './atlases';
import { cut } from './cut';
import type { Drawing } from './drawing';
import { EffectShader } from './effects';
import { GLOW } from './glow';
import { newMesh, type PictureMesh, setShape } from './mesh';
import { nameCell } from './nameCell';
import { Patch, type Piece, Quad } from './pieces';

/** Draws a sprite: whole or cut to its shape, in one go with others, and as a mesh of its own where that is not for batches. */
export class PictureDrawing implements Drawing {
  private readonly quad = [new Quad()] as const;
  private patch: [Patch] | null = null;
  private mesh: PictureMesh | null = null;
  private shader: EffectShader | null = null;

  constructor(readonly display: Sprite) {}

  update(): PictureMesh | readonly Piece[] | null {
    const { frame, glow, tiled, fill, effect } = this.display;
    if (frame === null) return null;
    const picture = pictures.find(frame);
    if (!picture) return pictures.missing.has(frame) ? this.updateQuad(nameCell(frame)) : null;
    const sheet = atlases.of(picture, this.again);
    if (!sheet) return null;
    // Tiles are many, and stand still.
    if (effect || tiled) return this.updateMesh(picture, sheet);
    return picture.border || fill
      ? this.updatePatch(picture, sheet)
      : this.updateQuad(atlases.frame(picture, sheet, glow));
  }

  destroy(): void {
    this.mesh?.destroy();
    this.shader?.destroy();
  }

  private readonly again = () => this.display.node.mark(Change.Look);

  private updateQuad(texture: Texture): readonly Piece[] {
    const { anchorX, anchorY, width, height, color } = this.display.node;
    const [quad] = this.quad;
    quad.texture = texture;
    quad.setArea(-anchorX * width, (anchorY - 1) * height, width, height);
    quad.tint = color;
    return this.quad;
  }

  private updatePatch(picture: Picture, sheet: Texture): readonly Piece[] {
    const { display } = this;
    const shape = cut(picture, sheet, display.node, display);
    if (display.glow) for (let i = 0; i < shape.uvs.length; i += 2) shape.uvs[i]! += GLOW;
    if (!this.patch?.[0].take(shape)) this.patch = [new Patch(shape)];
    const [patch] = this.patch!;
    patch.texture = sheet;
    patch.tint = display.node.color;
    return this.patch!;
  }

  private updateMesh(picture: Picture, sheet: Texture): PictureMesh {
    const { display } = this;
    this.mesh ??= newMesh();
    this.wear(this.mesh, picture, sheet);
    setShape(this.mesh, cut(picture, sheet, display.node, display, this.shader?.margin), sheet);
    this.mesh.tint = display.node.color;
    this.mesh.blendMode = display.glow ? 'add' : 'inherit';
    return this.mesh;
  }

  private wear(mesh: PictureMesh, picture: Picture, sheet: Texture): void {
    const { effect, node } = this.display;
    if ((this.shader?.effect ?? null) !== effect) {
      this.shader?.destroy();
      this.shader = mesh.shader = effect && new EffectShader(effect, node);
    }
    this.shader?.fit(picture, sheet);
    const noise = effect?.kind === 'burn' ? pictures.find(effect.noise) : null;
    const noiseSheet = noise && atlases.of(noise, this.again);
    if (noiseSheet) this.shader?.fitNoise(noise, noiseSheet);
  }
}
