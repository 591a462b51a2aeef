import { Matrix } from 'pixi.js';
import { pictures } from '../assets';
import { RADIANS, toColor } from '../geometry';
import type { Pose, Skeleton } from '../motion/skeleton';
import { atlases } from './atlases';
import type { Drawing } from './drawing';
import type { NodeView } from './nodeView';
import { colorOf, Quad } from './pieces';

/** Draws a figure's bones. */
export class SkeletonDrawing implements Drawing {
  private bones: Skeleton['bones'] | null = null;
  private quads: BoneQuad[] = [];

  constructor(readonly display: Skeleton) {}

  update(): Quad[] {
    const { bones } = this.display;
    if (bones !== this.bones) {
      this.bones = bones;
      this.quads = Array.from(bones.values(), (pose) => new BoneQuad(pose));
    }
    for (const quad of this.quads) quad.dress(this.again);
    return this.quads;
  }

  destroy(): void {}

  private readonly again = () => this.display.changed();
}

class BoneQuad extends Quad {
  override readonly transform = new Matrix();
  private frame: string | null = null;
  private angle = 0;
  private cos = 1;
  private sin = 0;

  constructor(private readonly pose: Pose) {
    super();
    this.tint = toColor(pose.bone.color ?? 0xffffff);
  }

  /** Takes the bone's picture, as soon as it is there. */
  dress(whenThere: () => void): void {
    const { frame, bone } = this.pose;
    if (frame === this.frame) return;
    const picture = pictures.find(frame);
    const sheet = picture && atlases.of(picture, whenThere);
    if (!sheet) return;
    this.frame = frame;
    this.texture = atlases.frame(picture, sheet, bone.glow ?? false);
    this.setArea(-picture.width / 2, -picture.height / 2, picture.width, picture.height);
  }

  override follow({ groupTransform, groupAlpha }: NodeView): void {
    const { x, y, scaleX, scaleY, angle, opacity } = this.pose;
    this.color = colorOf(this.tint, (groupAlpha * opacity) / 255);
    // What can't be seen has no area, and costs the graphics card nothing.
    if (opacity === 0) {
      this.transform.set(0, 0, 0, 0, 0, 0);
      return;
    }
    if (angle !== this.angle) {
      this.angle = angle;
      this.cos = Math.cos(-angle * RADIANS);
      this.sin = Math.sin(-angle * RADIANS);
    }
    const { cos, sin } = this;
    this.transform.set(cos * scaleX, sin * scaleX, -sin * scaleY, cos * scaleY, x, -y).prepend(groupTransform);
  }
}
