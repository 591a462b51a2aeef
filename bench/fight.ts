/** A gate of the snow dungeon on its own screen, where heroes that hardly fall show all that they can. */
import { onFramePage, timeFrames } from './support/framePage';

const BATTLE = `
  await begin(true);
  for (const row of Object.values(cfgMgr.getData('Heroes'))) row.OriAttri.HP *= 1000;
  const gateNum = Object.keys(cfgMgr.getData('snowDungeon')).length - 1;
  stage.scene.getComponent('GameScene').intoBattle({ battleType: 2, randomSeed: 4711, gateNum });
  await pass(8);`;

/** What is loaded meanwhile comes between them. */
const FRAMES = `
  const times = [];
  for (let i = 0; i < 20; i++) {
    times.push(...advance(20));
    await new Promise((resolve) => setTimeout(resolve, 5));
  }
  return times;`;

await onFramePage('lists.ts', async (page) => {
  const run = (code: string) => page.evaluate<number[]>(`(async () => { ${code} })()`);
  await run(BATTLE);
  await run(FRAMES);
  console.log(await timeFrames(page, () => run(FRAMES), 8));
});
