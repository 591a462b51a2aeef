/** Finds and taps what the game shows in a page. */
import type { Page } from 'playwright-core';
import type { Node, Point, stage as Stage } from '../../src/engine';

/** Waits until the game shows a node at a path of names, some of which may be left out, and gives its middle. */
export async function find(page: Page, path: string): Promise<Point> {
  const place = await page.waitForFunction(placeOf, path);
  return (await place.jsonValue())!;
}

export async function tap(page: Page, path: string): Promise<void> {
  const { x, y } = await find(page, path);
  await page.touchscreen.tap(x, y);
}

type Touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Point[]) => Promise<unknown>;

async function finger(page: Page): Promise<Touch> {
  const client = await page.context().newCDPSession(page);
  return (type, ...touchPoints) => client.send('Input.dispatchTouchEvent', { type, touchPoints });
}

/** Rests a finger on a node until something has happened. */
export async function press(page: Page, path: string, happens: () => Promise<unknown>): Promise<void> {
  const touch = await finger(page);
  await touch('touchStart', await find(page, path));
  await happens();
  await touch('touchEnd');
}

/** Rests a finger on a node until what lies there is picked up, and carries it to a point of the window. */
export async function carry(page: Page, path: string, to: Point): Promise<void> {
  const { x, y } = await find(page, path);
  const touch = await finger(page);
  await touch('touchStart', { x, y });
  await page.waitForTimeout(500);
  await touch('touchMove', { x: (x + to.x) / 2, y: (y + to.y) / 2 });
  await touch('touchMove', to);
  await page.waitForTimeout(100);
  await touch('touchEnd');
}

/** Runs in the page, where the game has put its stage. */
function placeOf(path: string): Point | null {
  const { stage } = globalThis as unknown as { stage: typeof Stage };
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
  const node = stage && look(stage.root, path.split('/'));
  if (!node) return null;
  return stage.toWindow(node.toScreen(node.middle));
}
