import { Callbacks } from '../callbacks';
import { Part } from '../component';
import { type Clip, type Mark, Playback } from './clip';

interface Manner {
  /** Negative plays backwards, from the end. */
  speed?: number;
  /** In place of what the clip says. */
  loop?: boolean;
}

/** Plays clips by name on its node and what lies beneath it. It rests while the node is hidden. */
export class Animation extends Part {
  clips: Record<string, Clip> = {};
  /** Called with the clip's name when it has come to its end. */
  readonly onEnd = new Callbacks<string>();
  /** May change while a clip plays. */
  speed = 1;
  private playback: Playback | null = null;
  private name: string | null = null;

  /** The clip that plays. */
  get playing(): string | null {
    return this.name;
  }

  play(name: string, { speed = 1, loop }: Manner = {}): void {
    const clip = this.clips[name];
    if (!clip) throw new Error(`${this.node.path} has no clip "${name}"`);
    this.name = name;
    this.speed = speed;
    const find = (path: string) => (path ? this.node.find(path) : this.node);
    this.playback = new Playback(clip, loop ?? clip.loop ?? false, speed < 0, find, (mark) => this.call(mark));
  }

  /** Stops the clip where it is. */
  stop(): void {
    this.playback = null;
    this.name = null;
  }

  override update(seconds: number): void {
    const { playback, name } = this;
    if (!playback || playback.advance(seconds * this.speed) || this.playback !== playback) return;
    this.stop();
    this.onEnd.call(name!);
  }

  private call({ call, data }: Mark): void {
    const component = this.node.components.find((each) => typeof (each as any)[call] === 'function');
    if (!component) throw new Error(`No component of ${this.node.path} has the method "${call}" that a clip calls`);
    (component as any)[call](data);
  }
}
