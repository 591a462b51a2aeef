/**
 * The camp's battle for ten minutes, on a moved clock: ten heroes fight ten others in waves. What the script does for a
 * frame is measured without the graphics card's part, which a machine without one would add to it.
 */
import { onFramePage, timeFrames } from './support/framePage';

const ids = ['10101', '10102', '10103', '10104', '10123', '10132', '10143', '10233', '10303', '10341'];
const WAVES = 20;
const FRAMES = 1800;

await onFramePage(
  'field.tsx',
  async (page) => {
    await page.evaluate('drawNothing(); open()');
    const heaps: number[] = [];
    const fight = async () => {
      await page.evaluate(`wave({ ids: ${JSON.stringify(ids)} }, { ids: ${JSON.stringify(ids)} })`);
      const times = await page.evaluate<number[]>(`advance(${FRAMES})`);
      heaps.push(await page.evaluate<number>('gc(), performance.memory.usedJSHeapSize'));
      return times;
    };
    // The first wave loads what all others use.
    await fight();
    console.log(await timeFrames(page, fight, WAVES - 1));
    const growth = Math.round((heaps.at(-1)! - heaps[WAVES / 2]!) / 1024);
    console.log(`${growth} KB more heap after the second half of ${WAVES} waves`);
  },
  ['--enable-precise-memory-info', '--js-flags=--expose-gc'],
);
