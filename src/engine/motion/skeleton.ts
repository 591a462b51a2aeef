import { Callbacks } from '../callbacks';
import { Display } from '../display/display';
import type { Color } from '../geometry';
import { type Clip, Playback } from './clip';

/** A figure of several pictures that move together, with its animations. */
export interface SkeletonData {
  /** From back to front. */
  bones: Bone[];
  /** Their tracks go by the bones' names. */
  animations: Record<string, Clip>;
}

/** A picture of a figure, and how it rests. */
export interface Bone {
  name: string;
  frame: string;
  glow?: boolean;
  color?: Color;
  x?: number;
  y?: number;
  scaleX?: number;
  scaleY?: number;
  angle?: number;
  opacity?: number;
}

/** A bone as it is posed now. */
export class Pose {
  frame!: string;
  x!: number;
  y!: number;
  scaleX!: number;
  scaleY!: number;
  angle!: number;
  opacity!: number;

  constructor(readonly bone: Bone) {
    this.rest();
  }

  set scale(scale: number) {
    this.scaleX = scale;
    this.scaleY = scale;
  }

  rest(): void {
    const { frame, x = 0, y = 0, scaleX = 1, scaleY = 1, angle = 0, opacity = 255 } = this.bone;
    this.frame = frame;
    this.x = x;
    this.y = y;
    this.scaleX = scaleX;
    this.scaleY = scaleY;
    this.angle = angle;
    this.opacity = opacity;
  }
}

/**
 * Plays the animations of a skeleton. Tracks play at the same time; where two move one thing, the higher one counts. Bones
 * aren't nodes: a battle's effects have hundreds, and come and go all the time.
 */
export class Skeleton extends Display {
  timeScale = 1;
  /** Called with an animation's name when it has come to its end. */
  readonly onEnd = new Callbacks<string>();
  /** By name, from back to front */
  bones = new Map<string, Pose>();
  private shown: SkeletonData | null = null;
  private tracks: ({ name: string; playback: Playback } | undefined)[] = [];

  get data(): SkeletonData | null {
    return this.shown;
  }

  set data(data: SkeletonData | null) {
    if (data === this.shown) return;
    this.shown = data;
    if (this.loaded) this.build();
  }

  override onLoad(): void {
    super.onLoad();
    this.build();
  }

  play(name: string, loop = false, track = 0): void {
    const clip = this.shown?.animations[name];
    if (!clip) {
      console.warn(`${this.node.path} has no animation "${name}"`);
      return;
    }
    if (track === 0) this.rest();
    const playback = new Playback(clip, loop, false, (bone) => this.bones.get(bone) ?? null);
    this.tracks[track] = { name, playback };
  }

  /** Ends all tracks; the figure rests. */
  clear(): void {
    this.tracks = [];
    this.rest();
  }

  override update(seconds: number): void {
    this.tracks.forEach((track, i) => {
      if (!track) return;
      const goesOn = track.playback.advance(seconds * this.timeScale);
      this.changed();
      if (goesOn) return;
      this.tracks[i] = undefined;
      this.onEnd.call(track.name);
    });
  }

  private build(): void {
    this.tracks = [];
    this.bones = new Map(this.shown?.bones.map((bone) => [bone.name, new Pose(bone)]));
    this.changed();
  }

  private rest(): void {
    for (const pose of this.bones.values()) pose.rest();
    this.changed();
  }
}
