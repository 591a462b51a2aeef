import { expect, test } from 'vitest';
import { openGame } from './game';

const game = openGame();

test('the page and its data bundle load', async () => {
  expect(await game.page.title()).toBe('Quillmoor');
  const index = await game.page.evaluate(async () => (await fetch('data/index.json')).json());
  const { atlas, at } = index.loadImages['UI/panel'];
  const size = await game.page.evaluate(async (address) => {
    const picture = await createImageBitmap(await (await fetch(address)).blob());
    return [picture.width, picture.height];
  }, `data/${atlas}`);
  expect(at[0] + at[2]).toBeLessThanOrEqual(size[0]);
  expect(at[1] + at[3]).toBeLessThanOrEqual(size[1]);
  const seconds = await game.page.evaluate(async (address) => {
    const sound = await (await fetch(address)).arrayBuffer();
    return (await new OfflineAudioContext(2, 1, 32000).decodeAudioData(sound)).duration;
  }, `data/${index.audio.BGMusic.sound}`);
  expect(seconds).toBeCloseTo(index.audio.BGMusic.seconds, 1);
});
