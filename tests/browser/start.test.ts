import sharp from 'sharp';
import { expect, test } from 'vitest';
import { openGame } from './game';

const opened = openGame();

/** Waits until the game shows a colour, more or less, at a point of the window. */
async function waitFor(colour: string, x: number, y: number) {
  const colourNow = async () => {
    const picture = await opened.page.screenshot({ clip: { x, y, width: 1, height: 1 } });
    return sharp(picture).removeAlpha().raw().toBuffer();
  };
  const distance = async () => {
    const pixel = await colourNow();
    return Math.max(...Buffer.from(colour, 'hex').map((value, i) => Math.abs(value - pixel[i]!)));
  };
  await expect.poll(distance, { timeout: 30_000, message: `${colour} at ${x}, ${y}` }).toBeLessThan(24);
}

test('the cover loads the game and tells who made it', async () => {
  const { page } = opened;
  await waitFor('815b3f', 150, 580);
  await page.touchscreen.tap(187, 590);
  await waitFor('efe0bc', 320, 400);
  await page.touchscreen.tap(338, 164);
  await waitFor('815b3f', 150, 580);
});

test('a game without its tables offers another try', async () => {
  const { page, errors } = opened;
  await page.route('**/Heroes.*', (route) => route.abort());
  await page.reload();
  await waitFor('d9862a', 145, 357);
  await page.unroute('**/Heroes.*');
  await page.touchscreen.tap(187, 357);
  await waitFor('815b3f', 150, 580);
  errors.length = 0;
});

test('pictures lie within their atlas, and loops play on beyond their end', async () => {
  const { page } = opened;
  const index = await page.evaluate(async () => (await fetch('data/index.json')).json());
  const { atlas, at } = index.loadImages['UI/panel'];
  const size = await page.evaluate(async (address) => {
    const picture = await createImageBitmap(await (await fetch(address)).blob());
    return [picture.width, picture.height];
  }, `data/${atlas}`);
  expect(at[0] + at[2]).toBeLessThanOrEqual(size[0]!);
  expect(at[1] + at[3]).toBeLessThanOrEqual(size[1]!);
  const seconds = await page.evaluate(async (address) => {
    const sound = await (await fetch(address)).arrayBuffer();
    return (await new OfflineAudioContext(2, 1, 32000).decodeAudioData(sound)).duration;
  }, `data/${index.audio.BGMusic.sound}`);
  expect(seconds).toBeGreaterThan(index.audio.BGMusic.seconds + 0.2);
});
