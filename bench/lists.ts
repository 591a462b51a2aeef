/** Lists of an advanced player while a finger throws them up and down: what the script does for a frame. */
import { onFramePage, timeFrames } from './support/framePage';

/** What is measured, where it is, and the steps to it */
const lists: [name: string, path: string, ...steps: string[]][] = [
  ['2,000 runes', 'page_storehouse/list', "await open('page_storehouse')", "await tap('page_storehouse/runes')"],
  ['1,000 heroes', 'page_heroTroop/nodeHeroList', "await open('page_heroTroop', { type: 'single' })"],
];
/** Few enough that the list never comes to its end */
const FRAMES = 1000;

await onFramePage('lists.ts', async (page) => {
  const run = (code: string) => page.evaluate<number[]>(`(async () => { ${code} })()`);
  await run('await begin(true)');
  for (const [name, path, ...steps] of lists) {
    await run(`${steps.join(';')}; await pass(1)`);
    const list = `fling(see('${path}'), ${FRAMES})`;
    // The first throw makes the cells and draws their letters.
    await run(`return ${list}`);
    console.log(`${name}: ${await timeFrames(page, () => run(`return ${list}`))}`);
  }
});
