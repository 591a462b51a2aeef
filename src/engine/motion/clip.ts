import { Sprite } from '../display/sprite';
import { clamp } from '../geometry';
import { Node } from '../node';
import { type Easing, easings } from './easing';
import type { Pose } from './skeleton';

/** An animation as data. */
export interface Clip {
  seconds: number;
  loop?: boolean;
  /** What moves: a path of names beneath the playing node ("" is that node itself), with its properties over time. */
  tracks: Record<string, Track>;
  /** Calls of methods at set moments. */
  marks?: Mark[];
}

export type Track = { [Property in NumberProperty]?: Key<number>[] } & {
  /** These change from one key to the next at once. */
  frame?: Key<string>[];
  active?: Key<boolean>[];
};

type NumberProperty = 'x' | 'y' | 'scale' | 'scaleX' | 'scaleY' | 'angle' | 'opacity' | 'width' | 'height';

/** A moment, the value that is reached then, and how it gets there from the key before. */
export type Key<Value> = readonly [seconds: number, value: Value, easing?: Easing];

export interface Mark {
  at: number;
  /** A method of a component on the playing node. */
  call: string;
  data?: unknown;
}

interface Line {
  target: any;
  keys: Key<unknown>[];
  set: (target: any, value: any) => void;
}

/** One for each property: writing it by its name would take several times as long. */
const setters: Record<keyof Track, Line['set']> = {
  x: (target, x) => (target.x = x),
  y: (target, y) => (target.y = y),
  scale: (target, scale) => (target.scale = scale),
  scaleX: (target, scale) => (target.scaleX = scale),
  scaleY: (target, scale) => (target.scaleY = scale),
  angle: (target, angle) => (target.angle = angle),
  opacity: (target, opacity) => (target.opacity = opacity),
  width: (target, width) => (target.width = width),
  height: (target, height) => (target.height = height),
  active: (target, active) => (target.active = active),
  frame: (target, frame) => (target.frame = frame),
};

/** A clip being played. */
export class Playback {
  /** Seconds into the clip. */
  time: number;
  private readonly lines: Line[] = [];

  constructor(
    readonly clip: Clip,
    private readonly loop: boolean,
    backwards: boolean,
    find: (path: string) => Node | Pose | null,
    private readonly onMark?: (mark: Mark) => void,
  ) {
    this.time = backwards ? clip.seconds : 0;
    for (const [path, track] of Object.entries(clip.tracks)) {
      const moved = find(path);
      if (!moved) throw new Error(`There is no node "${path}" for a clip to move`);
      for (const [property, keys] of Object.entries(track)) {
        const target = property === 'frame' && moved instanceof Node ? moved.getComponent(Sprite) : moved;
        if (!target) throw new Error(`"${path}" has no picture for a clip to change`);
        this.lines.push({ target, keys, set: setters[property as keyof Track] });
      }
    }
    this.show();
  }

  /** Moves on, or back for negative seconds. False once the clip has come to its end. */
  advance(seconds: number): boolean {
    const { clip, loop } = this;
    const from = this.time;
    const to = from + seconds;
    const over = seconds < 0 ? to <= 0 : to >= clip.seconds;
    const goesOn = loop && over && clip.seconds > 0;
    this.time = goesOn ? to - Math.floor(to / clip.seconds) * clip.seconds : clamp(to, 0, clip.seconds);
    this.show();
    this.passMarks(from, goesOn ? (seconds < 0 ? 0 : clip.seconds) : this.time);
    if (goesOn) this.passMarks(seconds < 0 ? clip.seconds : 0, this.time);
    return !over || goesOn;
  }

  private show(): void {
    for (const { target, keys, set } of this.lines) set(target, valueAt(keys, this.time));
  }

  /** Calls what lies from one moment, itself included only at the clip's very start or end, to another. */
  private passMarks(from: number, to: number): void {
    const { marks, seconds } = this.clip;
    if (!marks || from === to) return;
    for (const mark of marks) {
      const ahead = to > from ? (mark.at > from || from === 0) && mark.at <= to : false;
      const behind = to < from ? (mark.at < from || from === seconds) && mark.at >= to : false;
      if (ahead || behind) this.onMark?.(mark);
    }
  }
}

function valueAt(keys: Key<unknown>[], time: number): unknown {
  let next = 0;
  while (next < keys.length && keys[next]![0] <= time) next++;
  const last = keys[Math.max(0, next - 1)]!;
  const from = last[1];
  if (next === 0 || next === keys.length || typeof from !== 'number') return from;
  const key = keys[next]!;
  const part = (time - last[0]) / (key[0] - last[0]);
  return from + ((key[1] as number) - from) * (key[2] ? easings[key[2]](part) : part);
}
