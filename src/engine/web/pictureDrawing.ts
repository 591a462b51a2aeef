import { type Container, Sprite as Quad, type Texture } from 'pixi.js';
import { type Picture, pictures } from '../assets';
import { Change } from '../changes';
import type { Sprite } from '../display/sprite';
import { atlases } from './atlases';
import { cut } from './cut';
import type { Drawing } from './drawing';
import { EffectShader } from './effects';
import { newMesh, type PictureMesh, setShape } from './mesh';
import { nameCell } from './nameCell';

/** Draws a sprite: as a plain quad where that does, otherwise as a mesh that is cut to its shape. */
export class PictureDrawing implements Drawing {
  private quad: Quad | null = null;
  private mesh: PictureMesh | null = null;
  private shader: EffectShader | null = null;

  constructor(readonly display: Sprite) {}

  update(): Container | null {
    const { node, frame, glow } = this.display;
    const shown = frame === null ? null : this.show(frame);
    if (!shown) return null;
    shown.tint = node.color;
    shown.blendMode = glow ? 'add' : 'inherit';
    return shown;
  }

  destroy(): void {
    this.quad?.destroy();
    this.mesh?.destroy();
    this.shader?.destroy();
  }

  private readonly again = () => this.display.node.mark(Change.Look);

  private show(frame: string): Container | null {
    const picture = pictures.find(frame);
    if (!picture) return pictures.missing.has(frame) ? this.updateQuad(nameCell(frame)) : null;
    const sheet = atlases.of(picture, this.again);
    if (!sheet) return null;
    const { tiled, fill, effect } = this.display;
    const isPlain = !picture.border && !tiled && !fill && !effect;
    return isPlain ? this.updateQuad(atlases.frame(picture, sheet)) : this.updateMesh(picture, sheet);
  }

  private updateQuad(texture: Texture): Container {
    const { node } = this.display;
    this.quad ??= new Quad();
    this.quad.texture = texture;
    this.quad.anchor.set(node.anchorX, 1 - node.anchorY);
    this.quad.setSize(node.width, node.height);
    return this.quad;
  }

  private updateMesh(picture: Picture, sheet: Texture): Container {
    const { display } = this;
    this.mesh ??= newMesh();
    this.wear(this.mesh, picture, sheet);
    setShape(this.mesh, cut(picture, sheet, display.node, display, this.shader?.margin), sheet);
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
