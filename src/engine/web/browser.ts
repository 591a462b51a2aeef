/** The engine's browser half: gives the platform the browser's parts and keeps the frames coming. */
import { type Platform, platform } from '../platform';
import { stage } from '../stage';
import { bundle } from './bundle';
import { speaker } from './clips';
import { Pace } from './pace';
import { listenToPointers } from './pointers';
import { Renderer, within } from './renderer';
import { textEntry } from './textEntry';
import { measureCharacter, useLetters } from './type';
import { WebSecrets } from './webSecrets';
import { WebSound } from './webSound';
import { webStorage } from './webStorage';

/** Shows the scene tree on the page. */
export async function openBrowser(): Promise<void> {
  usePlatform();
  const renderer = new Renderer();
  const canvas = await renderer.open();
  document.body.append(canvas);
  platform.hold = (seconds, until) => void renderer.hold(within(seconds, until));
  listenToPointers(canvas, () => renderer.followTap());
  for (const event of ['pointerdown', 'pointerup']) addEventListener(event, () => speaker.resume());
  document.addEventListener('visibilitychange', () => (document.hidden ? leave() : comeBack()));
  // Some browsers forget the picture of a page in the background.
  document.addEventListener('visibilitychange', () => renderer.renew());

  let isResized = true;
  addEventListener('resize', () => {
    isResized = true;
  });
  // A press begins when the finger comes: after a long frame a tap would else count as held.
  let pressed = 0;
  canvas.addEventListener('pointerdown', () => {
    pressed = performance.now();
  });
  let last = performance.now();
  const pace = new Pace(last);
  const frame = (now: number) => {
    requestAnimationFrame(frame);
    // What is about to show begins when it can be seen.
    if (renderer.isHeld) {
      last = now;
      return;
    }
    // Where time stands still, for a picture, a frame changes nothing.
    const frames = now > last ? pace.framesAt(now) : 1;
    if (frames === 0) return;
    if (isResized) renderer.resize(Math.max(1, innerWidth), Math.max(1, innerHeight));
    isResized = false;
    const passed = Math.max(0, now - Math.max(last, pressed));
    for (let i = 0; i < frames; i++) stage.frame(passed / frames / 1000);
    last = now;
    textEntry.follow();
    renderer.draw();
  };
  frame(last);
}

/** Nothing sounds while the game can't be seen, not even what begins meanwhile. */
function leave(): void {
  stage.hide();
  speaker.suspend();
}

function comeBack(): void {
  speaker.resume();
  stage.show();
}

function usePlatform(): void {
  const browser: Partial<Platform> = {
    system: systemOf(navigator.userAgent),
    touchScreen: matchMedia('(pointer: coarse)').matches,
    measureCharacter,
    useLetters,
    openEntry: (box) => textEntry.open(box),
    closeEntry: (box) => textEntry.close(box),
    newSoundSource: () => new WebSound(),
    assets: bundle,
    storage: webStorage,
    secrets: new WebSecrets(),
    copyText: async (text) => navigator.clipboard.writeText(text),
    restart: () => location.reload(),
    exit: quit,
  };
  Object.assign(platform, browser);
}

/** A page may close its own window only; in another one the game gives way to a page that says farewell. */
function quit(): void {
  window.close();
  location.replace('left.html');
}

function systemOf(agent: string): Platform['system'] {
  if (/Android/.test(agent)) return 'android';
  // An iPad says that it is a Mac, but no Mac has a touch screen.
  if (/iPhone|iPad/.test(agent) || (/Mac/.test(agent) && navigator.maxTouchPoints > 1)) return 'ios';
  if (/Windows/.test(agent)) return 'windows';
  if (/Mac/.test(agent)) return 'mac';
  return /Linux/.test(agent) ? 'linux' : 'other';
}
