/**
 * A known player on a phone (10 Mbit/s, a quarter of this machine's speed) with an empty cache: how long until he may
 * enter, from his tap a moment later to the main scene, and how much is drawn while nothing moves.
 */
import { type Browser, chromium, type Page } from 'playwright-core';
import { build, preview } from 'vite';
import type { stage as Stage } from '../src/engine';
import { findChromium } from '../tests/browser/chromium';
import { find, tap } from '../tests/browser/taps';
import { TestServer } from '../tests/support/server';

const LINE = { offline: false, latency: 20, downloadThroughput: 1_250_000, uploadThroughput: 1_250_000 };
const SLOWDOWN = 4;
/** Nobody taps in the instant in which a button appears; the game uses that moment. */
const MOMENT = 1500;
const outDir = '.cache/bench';

const executablePath = findChromium();
if (executablePath) await chromium.launch({ executablePath }).then(play);
else console.log('not measured: no Chromium on the PATH or in CHROMIUM');

async function play(browser: Browser): Promise<void> {
  const server = await new TestServer().start();
  Object.assign(process.env, { VITE_ACCOUNT_PORT: server.port, VITE_TEST: 'on' });
  await build({ logLevel: 'error', build: { outDir } });
  const site = await preview({ logLevel: 'error', build: { outDir }, preview: { host: '127.0.0.1', port: 5370 } });
  try {
    const page = await browser.newPage({ viewport: { width: 375, height: 667 }, hasTouch: true });
    // What tsx writes into functions calls this.
    await page.addInitScript('globalThis.__name = (value) => value');
    page.setDefaultTimeout(120_000);
    await page.goto(site.resolvedUrls!.local[0]);
    await register(page);
    await measure(page);
  } finally {
    await browser.close();
    await site.close();
    await server.stop();
  }
}

async function register(page: Page): Promise<void> {
  await find(page, 'LoginPanel');
  await watch(page);
  await tap(page, 'showTestPanel');
  await tap(page, 'testRegister/testRegister');
  await tap(page, 'subarea/item_server');
  await tap(page, 'intoGameScene');
  await find(page, 'gameUICamp');
}

async function measure(page: Page): Promise<void> {
  const phone = await page.context().newCDPSession(page);
  await phone.send('Network.enable');
  await phone.send('Network.clearBrowserCache');
  await phone.send('Network.emulateNetworkConditions', LINE);
  await phone.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  const begun = performance.now();
  await page.reload();
  await find(page, 'intoGameScene');
  const there = performance.now();
  await page.waitForTimeout(MOMENT);
  const entering = page.evaluate(timeEntry);
  await tap(page, 'intoGameScene');
  const seconds = (time: number) => `${(time / 1000).toFixed(1)} s`;
  console.log(`${seconds(there - begun)} to the login, ${seconds(await entering)} from its tap to the main scene`);
}

/** Runs in the page, whose answers to questions from outside would come late: from the tap until the main scene is drawn. */
async function timeEntry(): Promise<number> {
  const { stage } = globalThis as unknown as { stage: typeof Stage };
  const tapped = new Promise<number>((resolve) => {
    addEventListener('pointerdown', ({ timeStamp }) => resolve(timeStamp), { once: true, capture: true });
  });
  while (stage.scene.name !== 'Game') await new Promise(requestAnimationFrame);
  await new Promise(requestAnimationFrame);
  return performance.now() - (await tapped);
}

/** Frames in which the login is drawn although nothing happens, out of all. */
async function watch(page: Page): Promise<void> {
  const [drawn, all] = await page.evaluate(async () => {
    const counts = [0, 0] as [drawn: number, all: number];
    let last = 0;
    const { drawElements } = WebGL2RenderingContext.prototype;
    WebGL2RenderingContext.prototype.drawElements = function (...call) {
      if (last !== counts[1]) counts[0]++;
      last = counts[1];
      drawElements.apply(this, call);
    };
    for (const end = performance.now() + 5000; performance.now() < end; counts[1]++) {
      await new Promise(requestAnimationFrame);
    }
    return counts;
  });
  console.log(`${drawn} of ${all} frames drawn while the player reads the login`);
}
