import { sounds } from './assets';
import { clock } from './clock';
import { clamp } from './geometry';

/**
 * Something that sounds: one track at a time, and any number of short sounds over it. Sources belong to no scene and
 * play on when the scene changes. Clips go by their asset's name.
 */
export interface SoundSource {
  /** The track; a new one starts with `play`. */
  clip: string | null;
  loop: boolean;
  /** Of the track, 0 to 1. */
  volume: number;
  /** Seconds into the track. */
  position: number;
  readonly playing: boolean;
  /** Plays the track on from its position. */
  play(): void;
  /** Holds the track and the short sounds where they are. */
  pause(): void;
  resume(): void;
  /** Ends the track, which goes back to its start, and the short sounds. */
  stop(): void;
  playOnce(clip: string, volume: number): void;
}

/** A source that keeps time but makes no sound. */
export class SilentSource implements SoundSource {
  loop = false;
  playing = false;
  private track: string | null = null;
  private level = 1;
  private from = 0;
  private startedAt = 0;
  private held = false;

  get clip(): string | null {
    return this.track;
  }

  set clip(clip: string | null) {
    this.stop();
    this.track = clip;
  }

  get volume(): number {
    return this.level;
  }

  set volume(volume: number) {
    this.level = clamp(volume, 0, 1);
  }

  get position(): number {
    const played = this.from + (this.playing ? clock.now - this.startedAt : 0);
    return this.track ? positionIn(this.track, played, this.loop) : played;
  }

  set position(seconds: number) {
    this.from = seconds;
    this.startedAt = clock.now;
  }

  play(): void {
    if (this.playing || !this.track) return;
    this.startedAt = clock.now;
    this.playing = true;
  }

  pause(): void {
    if (!this.playing) return;
    this.from = this.position;
    this.playing = false;
    this.held = true;
  }

  resume(): void {
    if (this.held) this.play();
    this.held = false;
  }

  stop(): void {
    this.playing = false;
    this.held = false;
    this.from = 0;
  }

  playOnce(_clip: string, _volume: number): void {}
}

/** Where a clip is when it has played for so many seconds: one that loops comes round, another stays at its end. */
export function positionIn(clip: string, played: number, loop: boolean): number {
  const length = sounds.find(clip)?.seconds || Number.POSITIVE_INFINITY;
  return loop ? played % length : Math.min(played, length);
}
