import { Callbacks } from '../callbacks';
import { Part } from '../component';
import { Sprite } from '../display/sprite';
import type { Color } from '../geometry';
import { Node } from '../node';
import { type Clip, Playback } from './clip';

/** A figure of several pictures that move together, with its animations. */
export interface SkeletonData {
  /** From back to front, each after the one that carries it. */
  bones: Bone[];
  /** Their tracks go by the bones' names. */
  animations: Record<string, Clip>;
}

/** How a bone rests. Without a picture it only carries others. */
export interface Bone {
  name: string;
  parent?: string;
  frame?: string;
  glow?: boolean;
  color?: Color;
  x?: number;
  y?: number;
  scaleX?: number;
  scaleY?: number;
  angle?: number;
  opacity?: number;
}

/** Plays the animations of a skeleton. Tracks play at the same time; where two move one thing, the higher one counts. */
export class Skeleton extends Part {
  timeScale = 1;
  /** Called with an animation's name when it has come to its end. */
  readonly onEnd = new Callbacks<string>();
  private shown: SkeletonData | null = null;
  private bones = new Map<string, Node>();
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
      if (!track || track.playback.advance(seconds * this.timeScale)) return;
      this.tracks[i] = undefined;
      this.onEnd.call(track.name);
    });
  }

  private build(): void {
    this.node.find('bones')?.destroy();
    const root = new Node('bones');
    root.parent = this.node;
    root.siblingIndex = 0;
    this.bones = new Map();
    this.tracks = [];
    for (const { name, parent, frame, glow = false, color = 0xffffff } of this.shown?.bones ?? []) {
      const node = new Node(name);
      node.color = color;
      if (frame) node.addComponent(Sprite, { frame, glow });
      node.parent = (parent && this.bones.get(parent)) || root;
      this.bones.set(name, node);
    }
    this.rest();
  }

  private rest(): void {
    for (const bone of this.shown?.bones ?? []) {
      const { x = 0, y = 0, scaleX = 1, scaleY = 1, angle = 0, opacity = 255 } = bone;
      Object.assign(this.bones.get(bone.name)!, { x, y, scaleX, scaleY, angle, opacity });
    }
  }
}
