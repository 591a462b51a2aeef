/** A scene of 2,000 shown nodes of which 400 move: the script's time and memory for a frame, drawing included. */
import { chromium } from 'playwright-core';
import { pageScript } from '../scripts/pageScript';
import { findChromium } from '../tests/browser/chromium';

const DOT = 'iVBORw0KGgoAAAANSUhEUgAAAAgAAAAICAAAAADhZOFXAAAADklEQVR4nGP4DwUMlDEA98A/wbI0QbsAAAAASUVORK5CYII=';

const executablePath = findChromium('not measured');
if (executablePath) await measure(executablePath);

async function measure(executablePath: string): Promise<void> {
  const browser = await chromium.launch({ executablePath, args: ['--enable-precise-memory-info'] });
  const page = await browser.newPage({ viewport: { width: 375, height: 667 } });
  await page.route('**/*', (route) =>
    route.request().url().endsWith('dot.png')
      ? route.fulfill({ contentType: 'image/png', body: Buffer.from(DOT, 'base64') })
      : route.fulfill({ contentType: 'text/html', body: '<!doctype html>' }),
  );
  await page.goto('http://scene.test/');
  await page.addScriptTag({ type: 'module', content: await pageScript('bench/page/scene.ts') });
  const { milliseconds, bytes } = await page.evaluate<{ milliseconds: number; bytes: number }>('measure()');
  console.log(`${milliseconds.toFixed(2)} ms and ${(bytes / 1024).toFixed(1)} KB of new memory for a frame`);
  await browser.close();
}
