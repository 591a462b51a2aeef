/** The game's sound: one music track, interface sounds, and skill sounds that may overlap. */
import { platform, type SoundSource } from '../engine';
import { localStorageMgr } from './localStorageMgr';
import { resMgr } from './resMgr';

/** Tracks that go on where the one before them was. */
const CONTINUED = ['BGMusic', 'BGMusicR'];

export class AudioMgr {
  private music?: SoundSource;
  private effects?: SoundSource;
  private skillEffects: SoundSource[] = [];
  private skillSounds = 0;

  private BGMVolume = 1;
  private effectVolume = 1;
  /** How loud the current track is at full music volume */
  private curBgVolume = 1;

  init(): void {
    if (!this.music) {
      this.music = platform.newSoundSource();
      this.effects = platform.newSoundSource();
      this.skillEffects = [0, 1, 2].map(() => platform.newSoundSource());
    }
    this.setBGMVolume(localStorageMgr.getItem('BGMVolume') ?? 1);
    this.setEffectVolume(localStorageMgr.getItem('effectVolume') ?? 1);
  }

  /** Changes the music; the track that is on stays as it is. */
  play(name: string, loop = false, volume = 1): void {
    const { music } = this;
    if (!name || !music || music.clip === name) return;
    this.curBgVolume = volume;
    if (!resMgr.getAudioByName(name)) return;
    const { position } = music;
    music.clip = name;
    music.loop = loop;
    music.volume = volume * this.BGMVolume;
    music.position = CONTINUED.includes(name) ? position : 0;
    music.play();
  }

  /** An interface sound. */
  playOneShot(name: string, _loop = false, volume = 1): void {
    if (resMgr.getAudioByName(name)) this.effects?.playOnce(name, volume * this.effectVolume);
  }

  playSkillShot(name: string, _loop = false, volume = 0.7): void {
    if (!resMgr.getAudioByName(name)) return;
    this.skillSounds++;
    this.skillEffects[this.skillSounds % 3]?.playOnce(name, volume * this.effectVolume);
  }

  /** Ends the music, so that any track, the same one too, can start anew. */
  stop(): void {
    this.music?.stop();
    if (this.music) this.music.clip = null;
    this.effects?.stop();
  }

  pause(): void {
    this.music?.pause();
    this.effects?.pause();
  }

  resume(): void {
    this.music?.resume();
    this.effects?.resume();
  }

  /** From 0 to 1; what is no number counts as 1. */
  setBGMVolume(volume: number | string): void {
    this.BGMVolume = toVolume(volume);
    if (this.music) this.music.volume = this.curBgVolume * this.BGMVolume;
  }

  setEffectVolume(volume: number | string): void {
    this.effectVolume = toVolume(volume);
  }

  getBGMVolume(): number {
    return this.BGMVolume;
  }

  getEffectVolume(): number {
    return this.effectVolume;
  }
}

export const audioMgr = new AudioMgr();

function toVolume(volume: number | string): number {
  const value = Number.parseFloat(String(volume));
  return Number.isNaN(value) ? 1 : value;
}
