/** What the script does when an alchemist with 2,000 runes chooses food for one of them. */
import { onFramePage } from './support/framePage';

const ROUNDS = 15;
const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1]!;

/** What is measured, on the open dialog */
const touches: Record<string, string> = {
  'a rune is chosen': 'dialog.addRune(runes[++next])',
  'a filter': "dialog.runeFilter.clickLevelRuneType(next++ % 2 ? 'all' : '5')",
  'the other order': 'dialog.runeFilter.clickSort()',
  'one tap chooses all': 'dialog.chooseFull()',
};

await onFramePage('lists.ts', async (page) => {
  const run = <T>(code: string) => page.evaluate<T>(`(async () => { ${code} })()`);
  await run(`await begin(true);
    window.runes = dataMgr.runeBag.runes.filter((rune) => rune && typeof rune.b[2] !== 'number');
    await open('panel_alchemy', { type: 'strengthen', runeData: runes[0] }); await pass(1);`);
  console.log(`${await run('return runes.length')} runes`);
  for (const [name, code] of Object.entries(touches)) {
    const times = await run<number[]>(`const dialog = see('panel_alchemy').getComponent('panel_alchemy');
      let next = 0; const times = [];
      for (let i = 0; i < ${ROUNDS}; i++) {
        dialog.costList = [];
        const start = performance.now(); ${code}; times.push(performance.now() - start); await pass();
      }
      return times;`);
    console.log(`${name}: ${median(times).toFixed(1)} ms, at most ${Math.max(...times).toFixed(1)} ms`);
  }
});
