import { expect, it, vi } from 'vitest';
import { pass } from '../../tests/support/headless';
import { assets, Component, line, Node, platform, prefab, prefabs } from '../engine';
import { ResMgr } from './resMgr';

class item_test extends Component {}
class page_test extends Component {}
prefab(item_test, <node />);

it('hands out pictures and sounds by name at once, and gets their files one by one while the line is free', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const picture = (atlas: string) => ({ atlas, at: [0, 0, 8, 8] });
  const index = {
    PreloadImages: { 'prop/9903': picture('a'), 'prop/9904': picture('a'), 'hero/hero10101': picture('lost') },
    audio: { SE006: { sound: 'b' } },
  };
  const asked: string[] = [];
  let isBusy = false;
  vi.spyOn(platform.assets, 'json').mockResolvedValue(index);
  vi.spyOn(platform.assets, 'prepare').mockImplementation(async (_kind, file) => {
    expect(isBusy).toBe(false);
    isBusy = true;
    asked.push(file);
    await new Promise(setImmediate);
    isBusy = false;
    if (file === 'lost') throw new Error('offline');
  });
  await assets.open();
  const resMgr = new ResMgr();
  const goOn = line.take();
  resMgr.init(() => {
    expect(resMgr.getPropSpriteFrame(9903)).toBe('prop/9903');
    expect(resMgr.getHeroSpriteFrame('hero10101')).toBe('hero/hero10101');
    expect(resMgr.getHeroSpriteFrame('hero1')).toBeUndefined();
    expect(resMgr.getAudioByName('SE006')).toBe('SE006');
  });
  await pass(1);
  expect(asked).toEqual([]);
  goOn();
  await pass(1);
  expect(asked).toEqual(['a', 'lost', 'b']);
});

it('uses a cell again once it was taken back, wherever the last list had put it', () => {
  const resMgr = new ResMgr();
  const list = new Node('list');
  const [first, second] = [resMgr.getItemByName('item_test', list), resMgr.getItemByName('item_test', list)];
  Object.assign(first, { position: { x: 300, y: -900 }, scale: 0.5, opacity: 0, active: false });
  resMgr.recoverNodeChildern(list);
  resMgr.putItem(first);
  expect(list.children).toEqual([]);
  expect(resMgr.getItemByName('item_test', list)).toBe(first);
  expect(first).toMatchObject({ position: { x: 0, y: 0 }, scaleX: 1, scaleY: 1, opacity: 255, active: true });
  expect(resMgr.getItemByName('item_test')).toBe(second);
  expect(resMgr.getItemByName('item_test')).not.toBe(second);
});

it('answers requests for pictures with the picture or the error', async () => {
  vi.spyOn(assets, 'load').mockImplementation(async (bundle, path) => {
    if (path !== 'force/1') throw new Error(`no ${path}`);
    return `${bundle} ${path}` as any;
  });
  const resMgr = new ResMgr();
  const ask = (path: string) =>
    new Promise((answer) => resMgr.getForceSpriteFrame(path, (error, frame) => answer([error, frame])));
  expect(await ask('force/1')).toEqual([null, 'resources force/1']);
  expect(await ask('force/2')).toEqual([new Error('no force/2'), undefined]);
});

it('gives nothing for a path without a name, at once', () => {
  const resMgr = new ResMgr();
  const loaded = vi.fn();
  resMgr.loadAssets('UI/null', 'picture', loaded);
  resMgr.loadAssets(`runes/${undefined}`, 'picture', loaded);
  expect(loaded.mock.calls).toEqual([[null], [null]]);
});

it('answers only the last request for a screen that is still loading', async () => {
  let finish!: () => void;
  prefabs.addFiles({ page_test: () => new Promise<void>((resolve) => (finish = resolve)) });
  const resMgr = new ResMgr();
  const first = vi.fn();
  const answer = new Promise<string>((success) => {
    resMgr.getPage('page_test', first);
    resMgr.getPage('page_test', (page) => success(page.name));
  });
  prefab(page_test, <node />);
  finish();
  expect(await answer).toBe('page_test');
  expect(first).not.toHaveBeenCalled();
  await new Promise<void>((failure) => resMgr.getPage('page_none', first, failure));
});
