import type { Page, Route } from 'playwright-core';
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { pageScript } from '../../scripts/pageScript';
import { openPages } from './game';

const DOT = 'iVBORw0KGgoAAAANSUhEUgAAAAgAAAAICAAAAADhZOFXAAAADklEQVR4nGP4DwUMlDEA98A/wbI0QbsAAAAASUVORK5CYII=';
/** Two and a half seconds of silence, for a loop of two. */
const TUNE = silence(2.5);
/** Decoded it takes 22 MB. */
const LARGE = await sharp({ create: { width: 2048, height: 2048, channels: 3, background: 'white' } })
  .png()
  .toBuffer();
const script = pageScript('tests/browser/page/engine.tsx');

const opened = openPages(async (page) => {
  const files = new Map([
    ['/data/dot.png', Buffer.from(DOT, 'base64')],
    ['/data/late.png', Buffer.from(DOT, 'base64')],
    ['/data/tune.wav', TUNE],
  ]);
  await page.route('http://localhost/**', (route) => {
    const { pathname } = new URL(route.request().url());
    const file = pathname.startsWith('/data/large') ? LARGE : files.get(pathname);
    return file
      ? route.fulfill({ body: file })
      : route.fulfill({ contentType: 'text/html', body: '<!doctype html><body style="margin: 0">' });
  });
  await openEngine(page);
});

/** Browsers keep keys only for safe addresses, of which this machine itself is one. */
async function openEngine(page: Page) {
  await page.goto('http://localhost/');
  await page.addScriptTag({ type: 'module', content: await script });
  // A busy machine runs the script later.
  await page.waitForFunction('globalThis.openScene');
  await page.evaluate('openScene()');
}

test('draws pictures with their effects, masks and order, and again after the graphics memory was lost', async () => {
  const { page } = opened;
  const colours = {
    tinted: ['#3366ff', '#3366ff'],
    grey: ['#363636', '#363636'],
    flash: ['#ffa6a6', '#ffa6a6'],
    silhouette: ['#00ff00', '#00ff00'],
    disc: ['#ffffff', '#211a14'],
    hole: ['#211a14', '#ffffff'],
    burned: ['#211a14', '#211a14'],
    burning: ['#ffffff', '#ffffff'],
    masked: ['#ffffff', '#211a14'],
    texts: ['#00ff00', '#00ff00'],
    late: ['#211a14', '#211a14'],
    closed: ['#ffffff', '#ffffff'],
    layered: ['#00ff00', '#ff0000'],
  };
  await expect.poll(() => page.evaluate('colours()')).toEqual(colours);
  // The second time while sheets are decoded again.
  for (let i = 0; i < 2; i++) await page.evaluate('loseGraphics()');
  await expect.poll(() => page.evaluate('colours()')).toEqual(colours);
});

test('draws a frame only when something that shows has changed', async () => {
  const { page } = opened;
  const drawnAfter = (deed: string) => page.evaluate<number>(`drawnAfter("${deed}")`);
  expect(await drawnAfter('nothing')).toBe(0);
  expect(await drawnAfter('moveHidden')).toBe(0);
  for (const deed of ['move', 'effect', 'camera']) expect(await drawnAfter(deed), deed).toBe(1);
  const resize = () => page.setViewportSize({ width: 400, height: 700 });
  for (const change of [() => page.evaluate('loseGraphics()'), resize]) {
    const before = await page.evaluate<number>('drawnSoFar()');
    await change();
    await expect.poll(() => page.evaluate('drawnSoFar()')).toBeGreaterThan(before);
  }
  await page.evaluate('showLate()');
  await expect.poll(() => drawnAfter('pulse')).toBeGreaterThan(2);
});

test('the picture fits the window when the page is zoomed', async () => {
  const { page } = opened;
  const size = () =>
    page.evaluate('(({ width, height }) => [width, height])(document.querySelector("canvas").getBoundingClientRect())');
  await page.setViewportSize({ width: 400, height: 700 });
  await expect.poll(size).toEqual([400, 700]);
  const client = await page.context().newCDPSession(page);
  const zoomed = { width: 320, height: 560, deviceScaleFactor: 1.25, mobile: false };
  await client.send('Emulation.setDeviceMetricsOverride', zoomed);
  await expect.poll(size).toEqual([320, 560]);
});

test('what lies behind something opaque is not drawn, nor does it cause drawing', async () => {
  const { page } = opened;
  const drawnAfter = (deed: string) => page.evaluate<number>(`drawnAfter("${deed}")`);
  const shows = (colour: string) =>
    expect.poll(() => page.evaluate('colours()')).toHaveProperty('tinted', [colour, colour]);
  await shows('#3366ff');
  expect(await drawnAfter('lid')).toBe(1);
  for (const deed of ['move', 'effect', 'camera', 'pulse']) expect(await drawnAfter(deed), deed).toBe(0);
  await shows('#0000ff');
  expect(await drawnAfter('lid')).toBeGreaterThan(0);
  await shows('#3366ff');
});

test('a picture that was lost on the way comes at another try', async () => {
  const { page, errors } = opened;
  await page.route('**/late.png', (route) => route.abort(), { times: 1 });
  await page.evaluate('showLate()');
  await expect.poll(() => page.evaluate('colours()')).toHaveProperty('late', ['#ffffff', '#ffffff']);
  errors.length = 0;
});

test('what a tap changes shows with its pictures, for which no further tap has to wait', async () => {
  const { page } = opened;
  const asked = new Promise<Route>((ask) => page.route('**/late.png', ask));
  // A busy machine may take longer for the picture than a tap waits, which here has no end.
  await page.evaluate('setTimeout = () => {}');
  const shown = page.evaluate('tapped()');
  const { x, y } = await page.evaluate<{ x: number; y: number }>('placeOf("late")');
  await page.touchscreen.tap(x, y);
  const picture = await asked;
  expect(await page.evaluate(`document.elementFromPoint(${x}, ${y}).tagName`)).toBe('CANVAS');
  await picture.fallback();
  expect(await shown).toBe('#ffffff');
});

test('a press begins when the finger comes, however long ago the last frame was', async () => {
  const { page } = opened;
  const lasted = page.evaluate<[counted: number, real: number]>('pressed()');
  const { x, y } = await page.evaluate<{ x: number; y: number }>('placeOf("late")');
  await page.touchscreen.tap(x, y);
  const [counted, real] = await lasted;
  expect(counted).toBeLessThanOrEqual(real);
});

test('pictures that have not shown for long leave the graphics memory, and are back when they show', async () => {
  const { page } = opened;
  const show = async (i: number) => {
    await page.evaluate(`showLarge(${i})`);
    await expect.poll(() => page.evaluate('colours()')).toHaveProperty('late', ['#ffffff', '#ffffff']);
  };
  await show(0);
  const before = await page.evaluate<number>('texturesHeld()');
  await page.evaluate('close()');
  for (let i = 1; i < 20; i++) await show(i);
  expect(await page.evaluate<number>('texturesHeld()')).toBeLessThan(before + 15);
  expect(await page.evaluate('reopen()')).toBe('#ffffff');
  await show(0);
});

test('a browser that takes no large pictures gets them smaller', async () => {
  const { page } = opened;
  await page.addInitScript(() => {
    const graphics = WebGL2RenderingContext.prototype;
    const { getParameter, texImage2D } = graphics;
    graphics.getParameter = function (name) {
      return name === this.MAX_TEXTURE_SIZE ? 1024 : getParameter.call(this, name);
    };
    graphics.texImage2D = function (...call: any) {
      if (!(call.at(-1)?.width > 1024)) texImage2D.apply(this, call);
    };
  });
  await openEngine(page);
  await page.evaluate('showLarge(0)');
  await expect.poll(() => page.evaluate('colours()')).toHaveProperty('late', ['#ffffff', '#ffffff']);
});

test('while it is held no time passes, no frame is drawn and no tap counts', async () => {
  const { page } = opened;
  const now = () => page.evaluate<number>('clock.now');
  await page.evaluate('platform.hold(60, new Promise((come) => Object.assign(globalThis, { come }))), 0');
  const before = await now();
  expect(await page.evaluate('drawnAfter("move")')).toBe(0);
  await page.touchscreen.tap(187, 333);
  await page.keyboard.type('1');
  expect([await now(), await page.evaluate('typed()')]).toEqual([before, '']);
  await page.evaluate('come()');
  await expect.poll(now).toBeGreaterThan(before);
  await page.touchscreen.tap(187, 333);
  await page.keyboard.type('2');
  expect(await page.evaluate('typed()')).toBe('2');
  await page.evaluate('platform.hold(0.1, new Promise(() => {}))');
  await expect.poll(() => page.evaluate('drawnAfter("move")')).toBe(1);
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
  // Safari tells of the key that chose the character only now.
  await page.locator('input').dispatchEvent('keydown', { key: 'Enter', keyCode: 229 });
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

  // As another tab of the game has it
  await page.evaluate('globalThis.other = new platform.secrets.constructor()');
  await page.evaluate('other.unlock().then(() => other.set("pin", "1234"))');
  await expect.poll(() => page.evaluate('storedSecrets()')).toHaveLength(2);
  expect(await page.evaluate('platform.secrets.unlock().then(() => platform.secrets.get("pin"))')).toBe('1234');
});

test('remembers for the run what the browser has no room for', async () => {
  const { page, errors } = opened;
  await page.evaluate('platform.storage.set("name", "gander")');
  await page.evaluate('Storage.prototype.setItem = () => { throw new Error("full"); }');
  await page.evaluate('platform.storage.set("name", "goose")');
  expect(await page.evaluate('platform.storage.get("name")')).toBe('goose');
  await page.evaluate('platform.storage.remove("name")');
  expect(await page.evaluate('platform.storage.get("name")')).toBe(null);
  errors.length = 0;
});

test('plays a track from where it is set, round and round, and holds it', async () => {
  const { page } = opened;
  const seconds = (): Promise<number> => page.evaluate('track.position');
  await page.touchscreen.tap(187, 600);
  await page.evaluate('Object.assign(track, { clip: "tune", loop: true, position: 1.8 }).play()');
  await expect.poll(seconds).toBeLessThan(1.5);
  await page.evaluate('track.pause()');
  const held = await seconds();
  expect(await seconds()).toBe(held);
  await page.evaluate('track.resume()');
  await expect.poll(seconds).not.toBe(held);
  await page.evaluate('track.stop()');
  expect(await seconds()).toBe(0);
});

function silence(seconds: number): Buffer {
  const rate = 8000;
  const file = Buffer.alloc(44 + seconds * rate, 128);
  file.write('RIFF    WAVEfmt ', 0, 'latin1');
  file.writeUInt32LE(file.length - 8, 4);
  const format = [16, 1 | (1 << 16), rate, rate, 1 | (8 << 16)];
  format.forEach((value, i) => file.writeUInt32LE(value, 16 + 4 * i));
  file.write('data', 36, 'latin1');
  file.writeUInt32LE(file.length - 44, 40);
  return file;
}
