/**
 * The game as `npm run look` shows it: a player enters without the login, on a server within the page, and one screen opens.
 * Time passes only when it is told to, so that a slow machine takes the same pictures, and nothing is drawn but for them.
 *
 * The page at the address in `.cache/look.address` opens in other browsers too: by WebDriver, `await begin(true, 'zn')`,
 * `await open('page_task', {})` and `picture()` draw there what Chromium draws. Debian has `firefox-esr`, which `puppeteer-core`
 * drives with `headless: false`, and, with Safari's engine, `webkit2gtk-driver`; both need `xvfb` for their graphics.
 */
import { cfgMgr } from '../../src/core/cfgMgr';
import { managers } from '../../src/core/managers';
import { dataMgr } from '../../src/core/store/dataMgr';
import { assets, type Component, instantiate, platform, prefabs, stage, touches } from '../../src/engine';
import { openBrowser } from '../../src/engine/web/browser';
import type { LanguageCode } from '../../src/i18n/labelKit';
import '../../src/i18n/labels/translations';
import { languageMgr } from '../../src/i18n/languageMgr';
import { boot, isLoaded } from '../../src/login/screens/boot';
import { serverMgr } from '../../src/net/serverMgr';
import { gameScene } from '../../src/shell/gameScene';
import { Screen } from '../../src/widgets/screen';
import '../../src/screens';
import * as hands from '../../tests/support/headless';
import { enter, type Served } from '../../tests/support/serving';

const { pass, until } = hands;

// Also list cells and other parts, which the game knows only by the screens that they are in
const files = import.meta.glob(['../../src/*/**/*.tsx', '!../../src/engine/**', '!../../src/**/*.test.tsx']);
prefabs.addFiles(
  Object.fromEntries(Object.entries(files).map(([file, load]) => [file.replace(/.*\/|\.tsx/g, ''), load])),
);

/** Files that are on their way, and pictures that are being unpacked */
let awaited = 0;
let arrived = 0;
const count = <T>(promise: Promise<T>): Promise<T> => {
  awaited++;
  return promise.finally(() => {
    awaited--;
    arrived++;
  });
};
const { fetch, createImageBitmap } = globalThis;
const { blob } = Response.prototype;
Response.prototype.blob = function () {
  return count(blob.call(this));
};
globalThis.fetch = (...request) => count(fetch(...request));
globalThis.createImageBitmap = (...picture: any) => count((createImageBitmap as any)(...picture));

// Safari forgets what was drawn before the picture is taken.
const { getContext } = HTMLCanvasElement.prototype as any;
HTMLCanvasElement.prototype.getContext = function (this: HTMLCanvasElement, kind: string, options?: object) {
  return getContext.call(this, kind, { ...options, preserveDrawingBuffer: true });
};

let turn: FrameRequestCallback;
globalThis.requestAnimationFrame = (next) => {
  turn = next;
  return 0;
};

// The hands wait for it between frames.
const turns = new MessageChannel();
const waiting: (() => void)[] = [];
turns.port1.onmessage = () => waiting.shift()!();
globalThis.setImmediate = ((call: () => void) => {
  waiting.push(call);
  turns.port2.postMessage(0);
}) as any;

/** Opens the game, and the main scene for its player. */
async function begin(advanced: boolean, language: LanguageCode = 'zn'): Promise<void> {
  await Promise.all([openBrowser(), assets.open()]);
  // What shows loads by itself, and nobody listens.
  platform.assets.prepare = async () => {};
  await boot(() => console.error('the game could not be loaded'));
  await until(isLoaded);
  // The server within the page reads them all.
  await cfgMgr.bring('');
  languageMgr.setLanguage(language);
  const player: Served = await enter({ advanced });
  Object.assign(globalThis, { player });
  await stage.load('Game');
  // The clouds part.
  await pass(1);
}

/** Opens a screen or a scene as the game does; anything else comes into the middle of an empty window. */
async function open(name: string, record?: object): Promise<void> {
  const prefab = await prefabs.load(name);
  if (prefab.type.prototype instanceof Screen) {
    if (name.startsWith('page')) gameScene.openPage(name as any, record);
    else gameScene.openPanel(name as any, record);
  } else if (['Game', 'NewLogin', 'loginScene'].includes(name)) {
    if (stage.scene.name !== name) await stage.load(name);
  } else {
    const component = hands.show(instantiate(prefab)).getComponent(prefab.type) as Component & Record<string, any>;
    (component.init ?? component.onShow)?.call(component, record);
  }
  await settle();
}

/** Lets everything arrive that is on its way. */
async function settle(): Promise<void> {
  for (let calm = 0; calm < 5; calm++) {
    await until(() => awaited === 0);
    await pass();
  }
}

/** Waits until something shows, and taps it. */
async function tap(path: string): Promise<void> {
  await until(() => hands.all(path).length > 0, 5);
  await hands.tap(path);
  await settle();
}

function resize(width: number, height: number): void {
  Object.assign(globalThis, { innerWidth: width, innerHeight: height });
  dispatchEvent(new Event('resize'));
  // Screens notice the new window in one frame, and their lists in the next.
  for (let frames = 0; frames < 3; frames++) turn(0);
}

/** What shows now, with all its pictures, as a PNG file in base 64. */
async function picture(): Promise<string> {
  let came: number;
  do {
    turn(0);
    came = arrived;
    while (awaited > 0) await new Promise((resolve) => setTimeout(resolve, 1));
  } while (arrived > came);
  const canvas = document.querySelector('canvas')!;
  return canvas.toDataURL().split(',')[1]!;
}

Object.assign(globalThis, {
  ...hands,
  cfgMgr,
  dataMgr,
  managers,
  languageMgr,
  serverMgr,
  stage,
  touches,
  begin,
  open,
  tap,
  resize,
  picture,
});
