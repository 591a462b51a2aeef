/** Opens a screen with a sample player and takes its picture on three devices: `npm run look panel_tip`. */
import { spawn } from 'node:child_process';
import { existsSync, mkdirSync, openSync, readFileSync, rmSync, statSync } from 'node:fs';
import { setTimeout as sleep } from 'node:timers/promises';
import { findChromium } from '../tests/browser/chromium';
import { devices, HOST, type Look } from './look/look';

const HELP = `npm run look panel_tip record="{ content: '再见' }" tap=panel_tip/onSure

Pictures go to .cache/look/<name>-<device>.png. A screen, a scene or a list cell may be followed by
  record=…   what its onShow or init gets: an expression, or a file that holds one
  player=new one who has just begun, instead of one who has everything
  language=ge  one of the eight that the game speaks; the pictures bear it in their names
  tap=PATH   taps a node; do="await type('box', '鹅')" runs any code. Both as often and in the order you like
  wait=1     seconds of the game that pass after the opening and after each step
  frames=5 every=0.2    several pictures over time
  on=phone,1366x768      only some of ${Object.keys(devices)}, and windows of any size
Expressions know dataMgr, cfgMgr, languageMgr, managers, serverMgr, stage, the server's side of the player
(player.count(9902)), and what tests play with (tests/support/headless.ts).`;

const [name, ...more] = process.argv.slice(3);
const look = name ? readLook(name, more) : null;
if (!look) console.log(HELP);
else if (findChromium('No picture can be taken')) console.log(await ask(look));
else process.exitCode = 1;

function readLook(name: string, more: string[]): Look | null {
  const look: Look = {
    name,
    record: '{}',
    isNew: false,
    language: 'zn',
    steps: [],
    wait: 1,
    frames: 1,
    every: 0.2,
    on: Object.keys(devices),
  };
  const readers: Record<string, (value: string) => unknown> = {
    record: (value) => (look.record = existsSync(value) ? readFileSync(value, 'utf8') : value),
    language: (value) => (look.language = value),
    player: (value) => (look.isNew = value === 'new'),
    tap: (value) => look.steps.push(`await tap(${JSON.stringify(value)})`),
    do: (value) => look.steps.push(value),
    wait: (value) => (look.wait = Number(value)),
    frames: (value) => (look.frames = Number(value)),
    every: (value) => (look.every = Number(value)),
    on: (value) => (look.on = value.split(',')),
  };
  for (const option of more) {
    const [key, ...value] = option.split('=');
    if (!readers[key!]) return null;
    readers[key!]!(value.join('='));
  }
  return look;
}

/** Has the host take the pictures, which starts with the first look. */
async function ask(look: Look): Promise<string> {
  const body = JSON.stringify(look);
  if (!isUpToDate()) await startHost();
  const send = async () => (await fetch(readFileSync(HOST, 'utf8'), { method: 'POST', body })).text();
  return send().catch(async () => {
    await startHost();
    return send();
  });
}

/** Whether a host was started since its own sources last changed. */
function isUpToDate(): boolean {
  const sources = ['scripts/look/host.ts', 'scripts/look/look.ts', 'vite.config.ts'];
  return existsSync(HOST) && sources.every((file) => statSync(file).mtimeMs < statSync(HOST).mtimeMs);
}

async function startHost(): Promise<void> {
  rmSync(HOST, { force: true });
  mkdirSync('.cache', { recursive: true });
  const log = openSync('.cache/look.log', 'w');
  const host = spawn(process.execPath, ['scripts/run.js', 'look/host'], {
    detached: true,
    stdio: ['ignore', log, log],
  });
  host.unref();
  while (!existsSync(HOST)) {
    if (host.exitCode !== null) throw new Error(readFileSync('.cache/look.log', 'utf8'));
    await sleep(50);
  }
}
