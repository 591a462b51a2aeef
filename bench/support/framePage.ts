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
  const executablePath = findChromium();
  if (!executablePath) {
    console.log('not measured: no Chromium on the PATH or in CHROMIUM');
    return;
  }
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
  await page.addScriptTag({ type: 'module', content: await pageScript(`bench/page/${script}`) });
  await measure(page);
  await browser.close();
}

/** Tells of the milliseconds that frames took. */
export function tellFrames(times: number[]): string {
  const sorted = [...times].sort((a, b) => a - b);
  const at = (part: number) => sorted[Math.floor(sorted.length * part)]!.toFixed(2);
  return `${at(0.5)} ms for a frame at the median, ${at(0.99)} ms at the 99th percentile`;
}
