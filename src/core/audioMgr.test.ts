import { beforeEach, expect, it, vi } from 'vitest';
import { clock, platform, SilentSource } from '../engine';
import { AudioMgr } from './audioMgr';
import { localStorageMgr } from './localStorageMgr';
import { resMgr } from './resMgr';

let sources: SilentSource[];
let audioMgr: AudioMgr;

beforeEach(() => {
  sources = [];
  vi.spyOn(platform, 'newSoundSource').mockImplementation(() => {
    const source = new SilentSource();
    vi.spyOn(source, 'playOnce');
    sources.push(source);
    return source;
  });
  vi.spyOn(resMgr, 'getAudioByName').mockImplementation((name) => (name === 'missing' ? undefined : name));
  localStorageMgr.setItem('BGMVolume', '0.5');
  localStorageMgr.setItem('effectVolume', 'loud');
  audioMgr = new AudioMgr();
  audioMgr.stop();
  audioMgr.init();
});

it('goes on in the main music where the last track was, and starts others anew', () => {
  const [music] = sources;
  audioMgr.play('B005', true, 0.8);
  expect(music.volume).toBeCloseTo(0.4);
  clock.advance(42);
  audioMgr.play('B005', true, 0.1);
  expect(music.volume).toBeCloseTo(0.4);
  audioMgr.play('BGMusic', true);
  expect(music.position).toBeCloseTo(42);
  audioMgr.play('missing');
  expect(music.clip).toBe('BGMusic');
  audioMgr.play('B018', true);
  expect(music.position).toBe(0);
});

it('starts the same track again after a stop, but not while it is only paused', () => {
  const [music] = sources;
  audioMgr.play('BGMusic', true);
  clock.advance(5);
  audioMgr.pause();
  audioMgr.play('BGMusic', true);
  expect(music.playing).toBe(false);
  audioMgr.resume();
  expect(music.position).toBeCloseTo(5);
  audioMgr.stop();
  audioMgr.play('BGMusic', true);
  expect([music.playing, music.position]).toEqual([true, 0]);
});

it('plays skill sounds on three sources in turn, at the volume of the settings', () => {
  for (const name of ['a', 'b', 'missing', 'c', 'd']) audioMgr.playSkillShot(name);
  const played = sources.slice(2).map((source) => vi.mocked(source.playOnce).mock.calls.map(([name]) => name));
  expect(played).toEqual([['c'], ['a', 'd'], ['b']]);
  audioMgr.setEffectVolume(0.5);
  audioMgr.playOneShot('SE006');
  audioMgr.playOneShot('');
  expect(vi.mocked(sources[1].playOnce).mock.calls).toEqual([['SE006', 0.5]]);
});
