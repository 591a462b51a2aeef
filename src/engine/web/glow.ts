import {
  colorBitGl,
  compileHighShaderGlProgram,
  DefaultBatcher,
  generateTextureBatchBitGl,
  roundPixelsBitGl,
} from 'pixi.js';

/** The picture of what glows is asked for so many sheets to the right of its place: by this the shader knows it. */
export const GLOW = 2;

/**
 * Has what glows drawn in one go with all else: a colour without alpha adds its light. A blend mode would end the batch,
 * and in a battle dozens of things glow between others that don't.
 */
export function batchGlow(maxTextures: number): void {
  const glow = { name: 'glow', vertex: { end: `if (vUV.x >= ${GLOW}.0) { vUV.x -= ${GLOW}.0; vColor.a = 0.0; }` } };
  const bits = [colorBitGl, generateTextureBatchBitGl(maxTextures), roundPixelsBitGl, glow];
  // All batches share this shader.
  new DefaultBatcher({ maxTextures }).shader.glProgram = compileHighShaderGlProgram({ name: 'batch', bits });
}
