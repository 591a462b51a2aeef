import { sounds } from '../assets';
import { clock } from '../clock';
import { clamp } from '../geometry';
import { positionIn, type SoundSource } from '../sound';
import { clips, speaker } from './clips';

/**
 * Files begin with a little silence that differs by browser, so loops are written longer than they last and come round
 * from here.
 */
const LOOP_START = 0.1;

/** What is ready within so many seconds sounds from its beginning; what comes later falls in where it would be by then. */
const SOON = 0.5;

/** One clip as it sounds. */
class Voice {
  loop = false;
  onEnd: (() => void) | null = null;
  readonly madeAt = clock.now;
  private readonly output = speaker.createGain();
  private node: AudioBufferSourceNode | null = null;
  private startedAt: number | null = null;
  private from = 0;

  constructor(readonly clip: string) {
    this.output.connect(speaker.destination);
  }

  set volume(volume: number) {
    this.output.gain.value = volume;
  }

  get playing(): boolean {
    return this.startedAt !== null;
  }

  get position(): number {
    const played = this.from + (this.startedAt === null ? 0 : speaker.currentTime - this.startedAt);
    return positionIn(this.clip, played, this.loop);
  }

  set position(seconds: number) {
    const { playing } = this;
    this.hold();
    this.from = seconds;
    if (playing) this.play();
  }

  play(): void {
    if (this.playing) return;
    this.startedAt = speaker.currentTime;
    this.sound(this.startedAt);
  }

  /** Falls silent and keeps its position. */
  hold(): void {
    this.from = this.position;
    this.startedAt = null;
    this.node?.stop();
    this.node = null;
  }

  private async sound(begun: number): Promise<void> {
    const buffer = await clips.get(this.clip);
    if (!buffer) this.onEnd?.();
    if (!buffer || this.startedAt !== begun || this.node) return;
    const node = speaker.createBufferSource();
    node.buffer = buffer;
    node.loop = this.loop;
    node.loopStart = LOOP_START;
    node.loopEnd = LOOP_START + (sounds.find(this.clip)?.seconds ?? buffer.duration);
    node.onended = () => this.node === node && this.onEnd?.();
    node.connect(this.output);
    if (speaker.currentTime - begun < SOON) this.startedAt = speaker.currentTime;
    node.start(0, this.position);
    this.node = node;
  }
}

/** Sounds by Web Audio. Browsers keep it silent until the player touches the page; the music then begins by itself. */
export class WebSound implements SoundSource {
  private track: Voice | null = null;
  private level = 1;
  private isLooping = false;
  private readonly effects = new Set<Voice>();
  private held: Voice[] = [];

  get clip(): string | null {
    return this.track?.clip ?? null;
  }

  set clip(clip: string | null) {
    this.stop();
    this.track = clip === null ? null : new Voice(clip);
    this.volume = this.level;
    this.loop = this.isLooping;
  }

  get loop(): boolean {
    return this.isLooping;
  }

  set loop(loop: boolean) {
    this.isLooping = loop;
    if (this.track) this.track.loop = loop;
  }

  get volume(): number {
    return this.level;
  }

  set volume(volume: number) {
    this.level = clamp(volume, 0, 1);
    if (this.track) this.track.volume = this.level;
  }

  get position(): number {
    return this.track?.position ?? 0;
  }

  set position(seconds: number) {
    if (this.track) this.track.position = seconds;
  }

  get playing(): boolean {
    return this.track?.playing ?? false;
  }

  play(): void {
    this.track?.play();
  }

  pause(): void {
    const sounding = [...(this.track ? [this.track] : []), ...this.effects].filter((voice) => voice.playing);
    for (const voice of sounding) voice.hold();
    this.held.push(...sounding);
  }

  resume(): void {
    for (const voice of this.held.splice(0)) voice.play();
  }

  stop(): void {
    for (const voice of this.effects) voice.hold();
    this.effects.clear();
    this.held = [];
    this.track?.hold();
    this.position = 0;
  }

  playOnce(clip: string, volume: number): void {
    // What nobody can hear yet must not sound all at once later.
    if (speaker.state !== 'running') return;
    // Where a button and what it does both click it is heard once, not twice as loud.
    for (const voice of this.effects) if (voice.clip === clip && voice.madeAt === clock.now) return;
    const voice = new Voice(clip);
    voice.volume = volume;
    voice.onEnd = () => this.effects.delete(voice);
    this.effects.add(voice);
    voice.play();
  }
}
