/**
 * Takes the pictures of `npm run look`. It stays, with its browser, so that the next look needs only what has changed, and
 * ends when nobody has looked for a while or another host has taken its place.
 */
import { createReadStream, existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { text } from 'node:stream/consumers';
import { type ConsoleMessage, chromium } from 'playwright-core';
import { findChromium } from '../../tests/browser/chromium';
import { command } from '../command';
import { pageScript } from '../pageScript';
import { devices, HOST, type Look } from './look';

const A_MINUTE = 60_000;
const PATIENCE = 20;
const PAGE = `<!doctype html><meta charset="utf-8"><link rel="icon" href="data:,">
  <style>body { margin: 0 } canvas { display: none }</style><script type="module" src="look.js"></script>`;

let lastLook = Date.now();
let built = 0;
let script = Promise.resolve('');

const browser = await chromium.launch({ executablePath: findChromium(), args: ['--disable-gpu-rasterization'] });
const server = createServer(async (request, response) => {
  const { pathname } = new URL(request.url!, 'http://localhost');
  const file = join('.cache/public', pathname);
  if (request.method === 'POST') response.end(await take(JSON.parse(await text(request))));
  else if (pathname === '/') response.setHeader('Content-Type', 'text/html').end(PAGE);
  else if (pathname === '/look.js') response.setHeader('Content-Type', 'text/javascript').end(await script);
  else if (existsSync(file)) createReadStream(file).pipe(response);
  else response.writeHead(404).end();
});
await new Promise<void>((done) => server.listen(0, '127.0.0.1', done));
const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;
writeFileSync(HOST, address);

setInterval(async () => {
  const isAlone = existsSync(HOST) && readFileSync(HOST, 'utf8') === address;
  if (isAlone && Date.now() < lastLook + PATIENCE * A_MINUTE) return;
  await browser.close();
  process.exit();
}, A_MINUTE);

/** Takes the pictures, and tells the names of their files and what the game complained of. */
async function take({ name, record, isNew, language, steps, wait, frames, every, on }: Look): Promise<string> {
  lastLook = Date.now();
  const lines: string[] = [];
  const page = await browser.newPage();
  page.on('pageerror', (error) => lines.push(error.stack ?? error.message));
  const hear = (message: ConsoleMessage) => {
    const isOurs = ['error', 'warning'].includes(message.type()) && !message.text().includes('GL Driver Message');
    if (isOurs) lines.push(message.text());
  };
  const run = (code: string): Promise<any> => page.evaluate(`(async () => { ${code} })()`);
  try {
    await prepare();
    await page.goto(address);
    await run(`await begin(${!isNew}, '${language}')`);
    page.on('console', hear);
    await run(`resize(${sizeOf(on[0]!)})`);
    await run(`await open('${name}', ${record})`);
    for (const step of ['', ...steps]) await run(`${step}\n await pass(${wait})`);
    mkdirSync('.cache/look', { recursive: true });
    for (let frame = 1; frame <= frames; frame++) {
      if (frame > 1) await run(`await pass(${every})`);
      for (const device of on) {
        const variant = `${language === 'zn' ? '' : `-${language}`}${frames > 1 ? `-${frame}` : ''}`;
        const file = `.cache/look/${name}-${device}${variant}.png`;
        await run(`resize(${sizeOf(device)})`);
        // What lays itself out anew may have to slide to its place.
        if (frames === 1 && device !== on[0]) await run('await pass(1)');
        writeFileSync(file, Buffer.from(await run('return picture()'), 'base64'));
        lines.push(file);
      }
    }
  } catch (error) {
    lines.push((error as Error).message);
  }
  await page.close();
  return lines.join('\n');
}

/** Of a device, or of a window that goes by its size. */
function sizeOf(device: string): string {
  return ((devices as Record<string, string>)[device] ?? device).replace('x', ', ');
}

/** Has the newest content and sources ready. */
async function prepare(): Promise<void> {
  const index = '.cache/public/data/index.json';
  if (!existsSync(index) || newest('content') > statSync(index).mtimeMs) {
    const { ok, output } = await command('tsx', 'content/build.ts');
    if (!ok) throw new Error(output);
  }
  const changed = Math.max(...['src', 'server', 'tests/support', 'scripts/look'].map(newest));
  if (changed > built) script = pageScript('scripts/look/page.ts');
  await script;
  built = Math.max(built, changed);
}

/** When anything in a folder last changed. */
function newest(folder: string): number {
  const entries = ['', ...(readdirSync(folder, { recursive: true }) as string[])];
  return Math.max(...entries.map((entry) => statSync(join(folder, entry)).mtimeMs));
}
