import { beforeAll, expect, it, vi } from 'vitest';
import { assets, Component, Node, prefab, prefabs } from '../engine';
import { ResMgr } from './resMgr';

class item_test extends Component {}
class page_test extends Component {}
prefab(item_test, <node />);

const bundles: Record<string, Record<string, string>> = {
  'PreloadImages/prop': { 9903: 'prop/9903' },
  'PreloadImages/hero': { hero10101: 'hero/hero10101' },
  'audio/': { SE006: 'SE006' },
};

beforeAll(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(assets, 'loadFolder').mockImplementation(async (bundle, folder) => {
    const found = bundles[`${bundle}/${folder}`];
    if (!found) throw new Error(`no folder ${folder}`);
    return found as any;
  });
});

it('hands out pictures and sounds by name once they are loaded, and does without missing ones', async () => {
  const resMgr = new ResMgr();
  await new Promise<void>((ready) => resMgr.init(ready));
  expect(resMgr.getPropSpriteFrame(9903)).toBe('prop/9903');
  expect(resMgr.getHeroSpriteFrame('hero10101')).toBe('hero/hero10101');
  expect(resMgr.getHeroSpriteFrame('hero1')).toBeUndefined();
  expect(resMgr.getAudioByName('SE006')).toBe('SE006');
  await vi.waitFor(() => expect(resMgr.getIsLoadItemsOver()).toBe(true));
});

it('asks for another try when a list cell can not be loaded', async () => {
  prefabs.addFiles({ item_broken: () => Promise.reject(new Error('offline')) });
  const resMgr = new ResMgr();
  await new Promise<void>((failed) => resMgr.init(() => {}, failed));
  expect(resMgr.getIsLoadItemsOver()).toBe(false);
});

it('uses a cell again once it was taken back', () => {
  const resMgr = new ResMgr();
  const list = new Node('list');
  const [first, second] = [resMgr.getItemByName('item_test', list), resMgr.getItemByName('item_test', list)];
  resMgr.recoverNodeChildern(list);
  resMgr.putItem(first);
  expect(list.children).toEqual([]);
  expect(resMgr.getItemByName('item_test', list)).toBe(first);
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
