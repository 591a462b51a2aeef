/**
 * The camp's battle for ten minutes, on a moved clock: ten heroes fight ten others in waves. What the script does for a
 * frame is measured without the graphics card's part, which a machine without one would add to it.
 */
import { execFileSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { chromium } from 'playwright-core';
import { pageScript } from '../scripts/pageScript';
import { findChromium } from '../tests/browser/chromium';

const ids = ['10101', '10102', '10103', '10104', '10123', '10132', '10143', '10233', '10303', '10341'];
const WAVES = 20;
const FRAMES = 1800;

const executablePath = findChromium();
if (executablePath) await measure(executablePath);
else console.log('not measured: no Chromium on the PATH or in CHROMIUM');

async function measure(executablePath: string): Promise<void> {
  execFileSync(process.execPath, ['--import', 'tsx', 'content/build.ts']);
  const args = ['--enable-precise-memory-info', '--js-flags=--expose-gc'];
  const browser = await chromium.launch({ executablePath, args });
  const page = await browser.newPage({ viewport: { width: 375, height: 812 } });
  await page.route('http://camp.test/**', (route) => {
    const { pathname } = new URL(route.request().url());
    return pathname.startsWith('/data/')
      ? route.fulfill({ body: readFileSync(`.cache/public${pathname}`) })
      : route.fulfill({ contentType: 'text/html', body: '<!doctype html>' });
  });
  await page.goto('http://camp.test/');
  await page.addScriptTag({ type: 'module', content: await pageScript('bench/page/field.tsx') });
  await page.evaluate('drawNothing(); open()');
  const times: number[] = [];
  const heaps: number[] = [];
  for (let i = 0; i < WAVES; i++) {
    await page.evaluate(`wave({ ids: ${JSON.stringify(ids)} }, { ids: ${JSON.stringify(ids)} })`);
    times.push(...(await page.evaluate<number[]>(`advance(${FRAMES})`)));
    heaps.push(await page.evaluate<number>('gc(), performance.memory.usedJSHeapSize'));
  }
  await browser.close();
  // The first wave loads what all others use.
  const sorted = times.slice(FRAMES).sort((a, b) => a - b);
  const at = (part: number) => sorted[Math.floor(sorted.length * part)]!.toFixed(2);
  const growth = Math.round((heaps.at(-1)! - heaps[WAVES / 2]!) / 1024);
  console.log(`${at(0.5)} ms for a frame at the median, ${at(0.99)} ms at the 99th percentile`);
  console.log(`${growth} KB more heap after the second half of ${WAVES} waves`);
}
