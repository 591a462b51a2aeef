/** Lists of an advanced player while a finger throws them up and down: what the script does for a frame. */
import { execFileSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { chromium } from 'playwright-core';
import { pageScript } from '../scripts/pageScript';
import { findChromium } from '../tests/browser/chromium';

/** What is measured, where it is, and the steps to it */
const lists: [name: string, path: string, ...steps: string[]][] = [
  ['2,000 runes', 'page_storehouse/list', "await open('page_storehouse')", "await tap('page_storehouse/runes')"],
  ['1,000 heroes', 'page_heroTroop/nodeHeroList', "await open('page_heroTroop', { type: 'single' })"],
];
/** Few enough that the list never comes to its end */
const FRAMES = 1000;

const executablePath = findChromium();
if (executablePath) await measure(executablePath);
else console.log('not measured: no Chromium on the PATH or in CHROMIUM');

async function measure(executablePath: string): Promise<void> {
  execFileSync(process.execPath, ['--import', 'tsx', 'content/build.ts']);
  const browser = await chromium.launch({ executablePath });
  const page = await browser.newPage({ viewport: { width: 375, height: 812 } });
  await page.route('http://localhost/**', (route) => {
    const { pathname } = new URL(route.request().url());
    return pathname.startsWith('/data/')
      ? route.fulfill({ body: readFileSync(`.cache/public${pathname}`) })
      : route.fulfill({ contentType: 'text/html', body: '<!doctype html>' });
  });
  await page.goto('http://localhost/');
  await page.addScriptTag({ type: 'module', content: await pageScript('bench/page/lists.ts') });
  const run = (code: string) => page.evaluate<number[]>(`(async () => { ${code} })()`);
  await run('await begin(true)');
  for (const [name, path, ...steps] of lists) {
    await run(`${steps.join(';')}; await pass(1)`);
    const list = `fling(see('${path}'), ${FRAMES})`;
    // The first throw makes the cells and draws their letters.
    await run(`return ${list}`);
    const times = (await run(`return ${list}`)).sort((a, b) => a - b);
    const at = (part: number) => times[Math.floor(times.length * part)]!.toFixed(2);
    console.log(`${name}: ${at(0.5)} ms for a frame at the median, ${at(0.99)} ms at the 99th percentile`);
  }
  await browser.close();
}
