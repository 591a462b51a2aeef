import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { pageScript } from '../../scripts/pageScript';
import { openPages } from './game';

const DOT = 'iVBORw0KGgoAAAANSUhEUgAAAAgAAAAICAAAAADhZOFXAAAADklEQVR4nGP4DwUMlDEA98A/wbI0QbsAAAAASUVORK5CYII=';
const script = pageScript('tests/browser/page/engine.tsx');

const opened = openPages(async (page) => {
  await page.route('http://localhost/**', (route) =>
    route.request().url().endsWith('dot.png')
      ? route.fulfill({ contentType: 'image/png', body: Buffer.from(DOT, 'base64') })
      : route.fulfill({ contentType: 'text/html', body: '<!doctype html><body style="margin: 0">' }),
  );
  await openEngine(page);
});

/** Browsers keep keys only for safe addresses, of which this machine itself is one. */
async function openEngine(page: Page) {
  await page.goto('http://localhost/');
  await page.addScriptTag({ type: 'module', content: await script });
  await page.evaluate('open()');
}

test('draws pictures with their effects, masks and order', async () => {
  expect(await opened.page.evaluate('colours()')).toEqual({
    tinted: ['#3366ff', '#3366ff'],
    grey: ['#363636', '#363636'],
    flash: ['#ffffff', '#ffffff'],
    silhouette: ['#00ff00', '#00ff00'],
    disc: ['#ffffff', '#211a14'],
    hole: ['#211a14', '#ffffff'],
    masked: ['#ffffff', '#211a14'],
    layered: ['#00ff00', '#ff0000'],
  });
});

test('takes what is typed, filtered, also by way of an input method', async () => {
  const { page } = opened;
  await page.touchscreen.tap(187, 333);
  await page.keyboard.type('1a2');
  expect(await page.evaluate('typed()')).toBe('12');
  const keyboard = await page.context().newCDPSession(page);
  await keyboard.send('Input.imeSetComposition', { text: 'ni', selectionStart: 2, selectionEnd: 2 });
  expect(await page.evaluate('typed()')).toBe('12');
  await keyboard.send('Input.insertText', { text: '你' });
  expect(await page.evaluate('typed()')).toBe('12你');
  await page.keyboard.type('345');
  expect(await page.evaluate('typed()')).toBe('12你3');
  await page.touchscreen.tap(187, 600);
  expect(await page.locator('input').count()).toBe(0);
});

test('keeps secrets from run to run, where nothing else can read them', async () => {
  const { page } = opened;
  expect(await page.evaluate('platform.secrets.unlock()')).toBe(true);
  await page.evaluate('platform.secrets.set("password", "open sesame")');
  await expect.poll(() => page.evaluate('storedSecrets()')).toHaveLength(1);
  expect(String(await page.evaluate('storedSecrets()'))).not.toContain('sesame');
  await openEngine(page);
  expect(await page.evaluate('platform.secrets.unlock().then(() => platform.secrets.get("password"))')).toBe(
    'open sesame',
  );
});
