/** Measures what the script does for a frame, on a page that holds the game's data and one script of bench/page/. */
import { execFileSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { chromium, type Page } from 'playwright-core';
import { pageScript } from '../../scripts/pageScript';
import { findChromium } from '../../tests/browser/chromium';

export async function onFramePage(
  script: string,
  measure: (page: Page) => Promise<void>,
  args: string[] = [],
): Promise<void> {
  const executablePath = findChromium('not measured');
  if (!executablePath) return;
  execFileSync(process.execPath, ['--import', 'tsx', 'content/build.ts']);
  const browser = await chromium.launch({ executablePath, args });
  const page = await browser.newPage({ viewport: { width: 375, height: 812 } });
  await page.route('http://localhost/**', (route) => {
    const { pathname } = new URL(route.request().url());
    return pathname.startsWith('/data/')
      ? route.fulfill({ body: readFileSync(`.cache/public${pathname}`) })
      : route.fulfill({ contentType: 'text/html', body: '<!doctype html>' });
  });
  await page.goto('http://localhost/');
  const code = await pageScript(`bench/page/${script}`);
  await page.addScriptTag({ type: 'module', content: `${code}\nglobalThis.hasRun = true;` });
  // A busy machine runs it later.
  await page.waitForFunction('globalThis.hasRun');
  await measure(page);
  await browser.close();
}

/**
 * Times frames, and in between a fixed piece of work. How many of these a frame is worth can be compared between machines,
 * and with what the same machine took when it was less busy.
 * @param frames makes some frames, and gives the milliseconds that each took
 */
export async function timeFrames(page: Page, frames: () => Promise<number[]>, rounds = 1): Promise<string> {
  const times: number[] = [];
  const units: number[] = [];
  for (let i = 0; i < rounds; i++) {
    units.push(...(await page.evaluate(fixedWork)));
    times.push(...(await frames()));
  }
  units.push(...(await page.evaluate(fixedWork)));
  const at = (values: number[], part: number) => values.toSorted((a, b) => a - b)[Math.floor(values.length * part)]!;
  const unit = at(units, 0.5);
  const tell = (time: number) => `${time.toFixed(2)} ms (${(time / unit).toFixed(2)} units)`;
  const mean = times.reduce((sum, time) => sum + time, 0) / times.length;
  return `${tell(mean)} for a frame on average, ${tell(at(times, 0.99))} at the 99th percentile`;
}

/** Sorts and writes some numbers, as often as it takes to time it. */
function fixedWork(): number[] {
  return Array.from({ length: 25 }, () => {
    const begun = performance.now();
    let seed = 1;
    const numbers = Array.from({ length: 3000 }, () => (seed = (seed * 16807) % 2147483647));
    JSON.parse(JSON.stringify(numbers.sort((a, b) => a - b)));
    return performance.now() - begun;
  });
}
