import { expect, test } from 'vitest';
import { openGame } from './game';
import { find, tap } from './taps';

const opened = openGame();

test('the game loads and tells who made it', async () => {
  const { page } = opened;
  await tap(page, 'showAbout');
  await find(page, 'aboutUs/item_credits');
  await tap(page, 'aboutUs/close');
  await find(page, 'LoginPanel');
});

test('who leaves the game finds a way back', async () => {
  const { page } = opened;
  await find(page, 'LoginPanel');
  await page.evaluate('window.close = () => {}');
  await page.evaluate('setTimeout(() => stage.scene.getComponent("newLoginScene").exitGame())');
  await page.click('a');
  await find(page, 'LoginPanel');
});

test('a game that gets its graphics memory back does not say meanwhile that it cannot start', async () => {
  const { page } = opened;
  await find(page, 'LoginPanel');
  const notice = page.locator('p');
  await notice.evaluate((notice) => notice.getAnimations()[0]!.finish());
  await page.evaluate(() => {
    document.querySelector('canvas')!.getContext('webgl2')!.getExtension('WEBGL_lose_context')!.loseContext();
  });
  await expect.poll(() => notice.evaluate((notice) => getComputedStyle(notice).opacity)).toBe('0');
});

test('a game without its tables offers another try', async () => {
  const { page, errors } = opened;
  await page.route('**/login.*.json', (route) => route.abort());
  await page.reload();
  await find(page, 'retry');
  await page.unroute('**/login.*.json');
  await tap(page, 'retry');
  await find(page, 'LoginPanel');
  errors.length = 0;
});

test('a game that was updated while it ran offers to load itself anew', async () => {
  const { page, errors } = opened;
  await page.route('**/assets/Game-*.js', (route) => route.fulfill({ status: 404 }));
  await page.reload();
  await find(page, 'newVersion');
  await page.unroute('**/assets/Game-*.js');
  await tap(page, 'newVersion/restart');
  await find(page, 'LoginPanel');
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
