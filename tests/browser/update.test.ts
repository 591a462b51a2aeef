import { createHash } from 'node:crypto';
import { mkdirSync } from 'node:fs';
import { expect, inject, test } from 'vitest';
import { pageScript } from '../../scripts/pageScript';
import type { Manifest } from '../support/updates';
import { openPages } from './game';
import { find, read } from './taps';

const PICTURES = '.cache/look';
const script = pageScript('tests/browser/page/update.ts');
const md5 = (bytes: Uint8Array) => createHash('md5').update(bytes).digest('hex');

const files = ['json/Heroes.json', 'json/Maps.json', 'UI/cover.webp', 'audio/BGMusic.mp3', 'effect/fire.json'].map(
  (path) => ({ path, bytes: Buffer.from(path.repeat(1000)) }),
);
const manifest: Manifest = {
  version: '1.1',
  files: files.map(({ path, bytes }) => ({ path, md5: md5(bytes), size: bytes.length })),
};

const opened = openPages(async (page) => {
  const address = inject('address');
  await page.exposeFunction('md5', (bytes: number[]) => md5(Uint8Array.from(bytes)));
  await page.route(address, (route) => route.fulfill({ contentType: 'text/html', body: '<!doctype html><body>' }));
  await page.route('**/update/**', (route) => {
    const path = new URL(route.request().url()).pathname.replace('/update/', '');
    const file = files.findIndex((each) => each.path === path);
    // The last two never come.
    if (file < 3) route.fulfill(file < 0 ? { json: manifest } : { body: files[file]!.bytes });
  });
  await page.goto(address);
  await page.addStyleTag({ content: 'body { margin: 0; overflow: hidden; background: #211a14 }' });
  await page.addScriptTag({ type: 'module', content: await script });
});

test('a player sees how far a new version has come', async () => {
  const { page } = opened;
  await find(page, 'ProgressBar');
  await expect.poll(() => read(page, 'label_progress')).toBe('3 / 5');
  expect(await read(page, 'label_hotDes')).toBe('更新中...');
  await expect.poll(() => page.evaluate('stage.scene.search("LOGO").opacity')).toBe(255);
  mkdirSync(PICTURES, { recursive: true });
  await page.screenshot({ path: `${PICTURES}/hotUpdate-phone.png` });
  await page.setViewportSize({ width: 1280, height: 720 });
  await page.screenshot({ path: `${PICTURES}/hotUpdate-desktop.png` });
});
