/** Finds, reads and taps what the game shows in a page. */
import type { Page } from 'playwright-core';
import type { clock as Clock, Node, Point, stage as Stage } from '../../src/engine';

/**
 * Waits until a player can tap what the game shows at a path of names, some of which may be left out: it has been at rest
 * for a moment, and its screen has heard taps all the while. Gives its middle.
 */
export const find = (page: Page, path: string): Promise<Point> => reach(page, { path });

export async function tap(page: Page, path: string): Promise<void> {
  const { x, y } = await reach(page, { path, until: 'pointerup' });
  await page.touchscreen.tap(x, y);
}

interface Sought {
  path: string;
  /** What of a finger the game's time waits for once the node is found */
  until?: 'pointerdown' | 'pointerup';
}

async function reach(page: Page, sought: Sought): Promise<Point> {
  const place = await page.waitForFunction(restingPlaceOf, sought);
  return (await place.jsonValue())!;
}

/** The text of a label at a path of names. */
export const read = (page: Page, path: string): Promise<string> =>
  page.evaluate((path) => {
    const { stage } = globalThis as any;
    return path.split('/').reduce((node, name) => node.search(name), stage.root).display.text;
  }, path);

/** Waits for so many seconds of the game's own time, which stands still while pictures are awaited, and lags on busy machines. */
export async function pass(page: Page, seconds: number): Promise<void> {
  const end = (await page.evaluate<number>('clock.now')) + seconds;
  await page.waitForFunction(`clock.now >= ${end}`);
}

type Touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Point[]) => Promise<unknown>;

async function finger(page: Page): Promise<Touch> {
  const client = await page.context().newCDPSession(page);
  return (type, ...touchPoints) => client.send('Input.dispatchTouchEvent', { type, touchPoints });
}

/** Rests a finger on a node until something has happened. */
export async function press(page: Page, path: string, happens: () => Promise<unknown>): Promise<void> {
  const touch = await finger(page);
  await touch('touchStart', await reach(page, { path, until: 'pointerdown' }));
  await happens();
  await touch('touchEnd');
}

/** Rests a finger on a node until what lies there is picked up, and carries it to a point of the window. */
export async function carry(page: Page, path: string, to: Point): Promise<void> {
  const touch = await finger(page);
  const { x, y } = await reach(page, { path, until: 'pointerdown' });
  await touch('touchStart', { x, y });
  await pass(page, 0.5);
  await touch('touchMove', { x: (x + to.x) / 2, y: (y + to.y) / 2 });
  await touch('touchMove', to);
  await pass(page, 0.1);
  await touch('touchEnd');
}

/** Runs in the page on every frame: the game has put its stage there, and this the place that it found last. */
function restingPlaceOf({ path, until }: Sought): Point | null {
  const MOMENT = 0.5;
  const page = globalThis as unknown as {
    stage?: typeof Stage;
    clock: typeof Clock;
    resting?: Point & { since: number };
  };
  const { stage, clock, resting } = page;
  page.resting = undefined;
  if (!stage) return null;
  const look = (node: Node, names: string[]): Node | null => {
    if (!node.activeInHierarchy) return null;
    const rest = node.name === names[0] ? names.slice(1) : names;
    if (rest.length === 0) return node;
    for (const child of node.children) {
      const found = look(child, rest);
      if (found) return found;
    }
    return null;
  };
  const isWaiting = (node: Node): boolean =>
    node.components.some((screen) => 'clickEnable' in screen && !screen.clickEnable) ||
    (!!node.parent && isWaiting(node.parent));

  const isCovered =
    document.querySelector('canvas')?.style.pointerEvents === 'none' ||
    ['cloudCover', 'clickBlock'].some((cover) => stage.root.search(cover)?.activeInHierarchy);
  const node = look(stage.root, path.split('/'));
  if (isCovered || !node || isWaiting(node)) return null;
  const { x, y } = stage.toWindow(node.toScreen(node.middle));
  // While pictures are awaited no time passes for the game, and what is to move has yet to begin.
  page.resting = x === resting?.x && y === resting.y ? resting : { x, y, since: clock.now };
  if (clock.now < page.resting.since + MOMENT) return null;
  page.resting = undefined;
  if (until) {
    // On a busy machine a finger takes a while: meanwhile nothing moves, and no tap becomes a long press.
    stage.frame = () => {};
    addEventListener(until, () => Reflect.deleteProperty(stage, 'frame'), { once: true });
  }
  return { x, y };
}
