import { GlProgram, Shader, Texture } from 'pixi.js';
import type { Picture } from '../assets';
import { clock } from '../clock';
import type { Effect } from '../display/effects';
import type { Sprite } from '../display/sprite';
import { type Color, toColor } from '../geometry';
import type { Node } from '../node';

/**
 * What each effect does to a pixel. `color` is the picture's, tinted and multiplied by its alpha; `place` goes from -1 to 1
 * over the node, `vPlace` is in its space with y downward. `uNumbers` and `uInk` are set by `follow`.
 */
const steps: Record<Effect['kind'], string> = {
  grey: 'color.rgb = vec3(dot(color.rgb, vec3(0.2126, 0.7152, 0.0722)));',
  flash: 'color.rgb = mix(color.rgb, vec3(color.a), 0.65);',
  silhouette: 'color.rgb = uInk * color.a;',
  disc: `
    vec2 way = vPlace - uArea.xy;
    float reach = max(0.001, uNumbers.x * length(uArea.zw));
    color *= 1.0 - smoothstep(0.0, reach * reach, dot(way, way));`,
  hole: 'vec2 from = abs(vPlace - uNumbers.xy); if (from.x < uNumbers.z && from.y < uNumbers.w) color = vec4(0.0);',
  burn: `
    float ash = texture(uNoise, mix(uNoiseFrame.xy, uNoiseFrame.zw, place * 0.5 + 0.5)).r - uNumbers.x * 1.01;
    float edge = 0.14 * min(1.0, uNumbers.x * 10.0);
    if (ash < 0.0) color = vec4(0.0);
    else if (ash < edge * 0.5) color.rgb = vec3(0.08, 0.03, 0.02) * color.a;
    else if (ash < edge) color.rgb = mix(vec3(1.0, 0.32, 0.06) * color.a, color.rgb, (ash - edge * 0.5) / (edge * 0.5));`,
  outline: `
    float rim = 0.0;
    for (float turn = 0.0; turn < 6.28; turn += 0.3926) {
      rim = max(rim, pictureAt(vUV + vec2(cos(turn), sin(turn)) * uPixel * uNumbers.x).a);
    }
    color = color * uNumbers.z + vec4(uInk, 1.0) * rim * uNumbers.y * (1.0 - color.a) * vTint.a;`,
};

const vertex = `#version 300 es
in vec2 aPosition;
in vec2 aUV;
out vec2 vPlace;
out vec2 vUV;
out vec4 vTint;
uniform mat3 uProjectionMatrix;
uniform mat3 uWorldTransformMatrix;
uniform mat3 uTransformMatrix;
uniform vec4 uWorldColorAlpha;
uniform vec4 uColor;
void main() {
  mat3 toScreen = uProjectionMatrix * uWorldTransformMatrix * uTransformMatrix;
  gl_Position = vec4((toScreen * vec3(aPosition, 1.0)).xy, 0.0, 1.0);
  vPlace = aPosition;
  vUV = aUV;
  vTint = uWorldColorAlpha * uColor;
}`;

const fragment = (kind: Effect['kind']) => `#version 300 es
precision highp float;
in vec2 vPlace;
in vec2 vUV;
in vec4 vTint;
out vec4 finalColor;
uniform sampler2D uTexture;
uniform sampler2D uNoise;
uniform vec4 uNoiseFrame;
uniform vec4 uArea;
uniform vec4 uFrame;
uniform vec2 uPixel;
uniform vec4 uNumbers;
uniform vec3 uInk;
vec4 pictureAt(vec2 uv) {
  bool inside = all(greaterThanEqual(uv, uFrame.xy)) && all(lessThanEqual(uv, uFrame.zw));
  return inside ? texture(uTexture, uv) : vec4(0.0);
}
void main() {
  vec4 color = pictureAt(vUV) * vTint;
  vec2 place = (vPlace - uArea.xy) / uArea.zw;
  ${steps[kind]}
  finalColor = color;
}`;

/** All effects that are worn, shown or not. */
export const worn = new Set<EffectShader>();

/** An effect as one sprite wears it. */
export class EffectShader extends Shader {
  /** The sheet that holds the sprite's picture. */
  texture = Texture.EMPTY;
  private hasChanged = false;

  constructor(
    readonly effect: Effect,
    readonly node: Node,
  ) {
    super({
      glProgram: GlProgram.from({ vertex, fragment: fragment(effect.kind), name: effect.kind }),
      resources: {
        uTexture: Texture.EMPTY.source,
        uNoise: Texture.EMPTY.source,
        values: {
          uArea: { value: new Float32Array(4), type: 'vec4<f32>' },
          uFrame: { value: new Float32Array(4), type: 'vec4<f32>' },
          uNoiseFrame: { value: new Float32Array(4), type: 'vec4<f32>' },
          uNumbers: { value: new Float32Array(4), type: 'vec4<f32>' },
          uInk: { value: new Float32Array(3), type: 'vec3<f32>' },
          uPixel: { value: new Float32Array(2), type: 'vec2<f32>' },
        },
      },
    });
    worn.add(this);
  }

  override destroy(): void {
    worn.delete(this);
    super.destroy();
  }

  /** How far the effect reaches beyond the node. */
  get margin(): number {
    return this.effect.kind === 'outline' ? this.effect.width : 0;
  }

  /** Takes over what the sprite shows, and where. */
  fit(picture: Picture, sheet: Texture): void {
    const { width, height, middle } = this.node;
    const { uArea, uFrame, uPixel } = this.resources.values.uniforms;
    uArea.set([middle.x, -middle.y, width / 2, height / 2]);
    uFrame.set(frameOf(picture, sheet));
    const { at, border, density = 1 } = picture;
    uPixel[0] = (border ? density : at[2] / width) / sheet.width;
    uPixel[1] = (border ? density : at[3] / height) / sheet.height;
    this.texture = sheet;
    this.resources.uTexture = sheet.source;
  }

  /** Gives the burning its noise. */
  fitNoise(picture: Picture, sheet: Texture): void {
    this.resources.values.uniforms.uNoiseFrame.set(frameOf(picture, sheet));
    this.resources.uNoise = sheet.source;
  }

  /** Reads the effect's settings, which anybody may change at any time, and tells whether it looks otherwise now. */
  follow(): boolean {
    const { effect, node } = this;
    // What the sprite has taken off it may put on again.
    if (!node.activeInHierarchy || (node.display as Sprite | null)?.effect !== effect) return false;
    this.hasChanged = false;
    switch (effect.kind) {
      case 'disc':
        this.setNumbers(effect.radius);
        break;
      case 'burn':
        this.setNumbers(effect.threshold);
        break;
      case 'silhouette':
        this.setInk(effect.color);
        break;
      case 'hole': {
        const { x, y, width, height } = effect.rect;
        this.setNumbers(x, -y, width / 2, height / 2);
        break;
      }
      case 'outline': {
        const swell = Math.sin(((clock.now / effect.period) % 1) * Math.PI);
        this.setNumbers(effect.width * swell, swell, effect.hollow ? 0 : 1);
        this.setInk(effect.color);
      }
    }
    return this.hasChanged;
  }

  private setNumbers(...numbers: number[]): void {
    numbers.forEach((number, i) => this.set('uNumbers', i, number));
  }

  private setInk(color: Color): void {
    const value = toColor(color);
    [value >> 16, (value >> 8) & 255, value & 255].forEach((part, i) => this.set('uInk', i, part / 255));
  }

  private set(name: 'uNumbers' | 'uInk', i: number, value: number): void {
    const values = this.resources.values.uniforms[name];
    if (values[i] === Math.fround(value)) return;
    values[i] = value;
    this.hasChanged = true;
  }
}

/** Where a picture lies in its sheet, from 0 to 1: left, top, right, bottom. */
function frameOf({ at: [x, y, width, height] }: Picture, sheet: Texture): [number, number, number, number] {
  return [x / sheet.width, y / sheet.height, (x + width) / sheet.width, (y + height) / sheet.height];
}
