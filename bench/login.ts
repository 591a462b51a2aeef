/**
 * Players on a phone (1.6 Mbit/s, a quarter of this machine's speed) who come back, with an empty cache and with a full one:
 * how long until something shows, until they may enter, and from their tap a moment later until what they then see lacks no
 * picture. And how much is drawn while nothing moves.
 */
import { type Browser, type CDPSession, chromium, type Page } from 'playwright-core';
import { build, preview } from 'vite';
import type { Node, stage as Stage } from '../src/engine';
import type { NodeView } from '../src/engine/web/nodeView';
import { findChromium } from '../tests/browser/chromium';
import { find, tap } from '../tests/browser/taps';
import { TestServer } from '../tests/support/server';

const LINE = { latency: 150, downloadThroughput: 200_000, uploadThroughput: 200_000 };
/** What comes over a socket is counted unpacked, eight times as large as it travels. */
const SOCKET = { ...LINE, urlPattern: 'ws://*:*/*', downloadThroughput: 8 * LINE.downloadThroughput };
const LINES = { offline: false, matchedNetworkConditions: [SOCKET, { ...LINE, urlPattern: '' }] };
const SLOWDOWN = 4;
/** Nobody taps in the instant in which a button appears; the game uses that moment. */
const MOMENT = 1500;
const outDir = '.cache/bench';

/** What the game's test switch makes a player by, and what he sees one after another */
interface Player {
  id: string;
  sights: Record<string, string>;
}

const players: Record<string, Player> = {
  'a new player': { id: '1', sights: { 'his first troops': 'item_noviceTroop' } },
  'a player who has everything': { id: '2', sights: { 'his camp': 'gameUICamp', 'the heroes there': 'item_hero' } },
};

const executablePath = findChromium('not measured');
if (executablePath) {
  for (const [name, player] of Object.entries(players)) {
    console.log(`${name}:`);
    await play(await chromium.launch({ executablePath }), player);
  }
}

async function play(browser: Browser, { id, sights }: Player): Promise<void> {
  const server = await new TestServer().start();
  Object.assign(process.env, { VITE_ACCOUNT_PORT: server.port, VITE_TEST: 'on', VITE_TEST_REGISTER_ID: id });
  await build({ logLevel: 'error', build: { outDir } });
  const site = await preview({ logLevel: 'error', build: { outDir }, preview: { host: '127.0.0.1', port: 5370 } });
  try {
    const page = await browser.newPage({ viewport: { width: 375, height: 667 }, hasTouch: true });
    // What tsx writes into functions calls this.
    await page.addInitScript('globalThis.__name = (value) => value');
    await page.addInitScript(takeTimes, Object.values(sights));
    page.setDefaultTimeout(120_000);
    await page.goto(site.resolvedUrls!.local[0]);
    await register(page, Object.values(sights)[0]!);
    const phone = await page.context().newCDPSession(page);
    await phone.send('Network.enable');
    await phone.send('Network.emulateNetworkConditionsByRule', LINES);
    await phone.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
    await phone.send('Network.clearBrowserCache');
    const line = countBytes(phone);
    for (const visit of ['first visit', 'next visit']) {
      console.log(`  ${visit}:`);
      await measure(page, Object.keys(sights), line);
    }
  } finally {
    await browser.close();
    await site.close();
    await server.stop();
  }
}

async function register(page: Page, sight: string): Promise<void> {
  await find(page, 'LoginPanel');
  await watch(page);
  await tap(page, 'showTestPanel');
  await tap(page, 'testRegister/testRegister');
  await tap(page, 'subarea/item_server');
  await tap(page, 'intoGameScene');
  await find(page, sight);
}

/** Tells the bytes that have come by a time of the newest page, in milliseconds. */
type BytesBy = (time: number) => number;

function countBytes(phone: CDPSession): BytesBy {
  let begun = 0;
  let came: { at: number; bytes: number }[] = [];
  phone.on('Network.requestWillBeSent', ({ type, timestamp }) => {
    if (type === 'Document') [begun, came] = [timestamp, []];
  });
  phone.on('Network.dataReceived', ({ timestamp, encodedDataLength }) => {
    came.push({ at: 1000 * (timestamp - begun), bytes: encodedDataLength });
  });
  return (time) => came.reduce((sum, { at, bytes }) => (at <= time ? sum + bytes : sum), 0);
}

async function measure(page: Page, sights: string[], bytesBy: BytesBy): Promise<void> {
  await page.reload({ waitUntil: 'commit' });
  await page.waitForFunction(() => times.entry);
  await page.waitForTimeout(MOMENT);
  await tap(page, 'intoGameScene');
  await page.waitForFunction((all) => times.complete.length === all, sights.length);
  const { picture, entry, tapped, complete } = await page.evaluate(() => times);
  // Of each step, also how many times as long it takes as the line alone would for what it brings
  const tell = (from: number, to: number, what: string) => {
    const bytes = bytesBy(to) - bytesBy(from);
    const alone = LINE.latency + (1000 * bytes) / LINE.downloadThroughput;
    const ratio = ((to - from) / alone).toFixed(1);
    console.log(
      `    ${((to - from) / 1000).toFixed(1)} s ${what} (${Math.round(bytes / 1000)} KB, ${ratio} times the line's own)`,
    );
  };
  tell(0, picture, 'to the first picture');
  tell(0, entry, 'to the button');
  sights.forEach((sight, i) => tell(tapped, complete[i]!, `from its tap to ${sight}`));
}

declare const times: Record<'picture' | 'entry' | 'tapped', number> & { complete: number[] };

/** Runs in the page from its beginning, since answers to questions from outside would come late. */
function takeTimes(sights: string[]): void {
  const times = { picture: 0, entry: 0, tapped: 0, complete: [] as number[] };
  Object.assign(globalThis, { times });
  const { drawElements } = WebGL2RenderingContext.prototype;
  WebGL2RenderingContext.prototype.drawElements = function (...call) {
    times.picture ||= performance.now();
    drawElements.apply(this, call);
  };
  addEventListener('pointerdown', ({ timeStamp }) => (times.tapped = timeStamp), { capture: true });
  // What is hidden, or lies behind an opaque page, is not awaited.
  const isComplete = ({ active, display, view, children }: Node): boolean => {
    const { visible, isDrawn } = (view ?? {}) as Partial<NodeView>;
    if (!active || visible === false) return true;
    return (!(display && 'frame' in display && display.frame) || !!isDrawn) && children.every(isComplete);
  };
  const look = () => {
    requestAnimationFrame(look);
    const { stage } = globalThis as unknown as { stage?: typeof Stage };
    if (stage?.root.search('intoGameScene')?.activeInHierarchy) times.entry ||= performance.now();
    const next = sights[times.complete.length];
    const isThere = next && stage?.root.search(next)?.activeInHierarchy && isComplete(stage.root);
    if (isThere) times.complete.push(performance.now());
  };
  look();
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
  console.log(`  ${drawn} of ${all} frames drawn while he reads the login`);
}
