import { type Browser, chromium, type Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, beforeEach, expect, inject } from 'vitest';
import type { Node, Point, stage as Stage } from '../../src/engine';
import { findChromium } from './chromium';

/** A phone's window, of the size that the screens are designed for. */
const viewport = { width: 375, height: 667 };

interface Opened {
  page: Page;
  /** What the page complained of. A test that expects some takes them out. */
  errors: string[];
}

/** Gives each test of a file the freshly opened game, and fails it when the page logs an error. */
export function openGame(): Opened {
  return openPages((page) => page.goto(inject('address')));
}

/** The same for any other page. */
export function openPages(open: (page: Page) => Promise<unknown>): Opened {
  const opened = { errors: [] as string[] } as Opened;
  let browser: Browser;

  beforeAll(async () => {
    browser = await chromium.launch({
      executablePath: findChromium(),
      args: ['--disable-quic', '--disable-background-networking', '--disable-component-update', '--disable-sync'],
    });
  });
  afterAll(() => browser?.close());

  beforeEach(async () => {
    const page = await browser.newPage({ viewport, hasTouch: true });
    opened.page = page;
    opened.errors = [];
    page.on('console', (message) => message.type() === 'error' && opened.errors.push(message.text()));
    page.on('pageerror', (error) => opened.errors.push(error.message));
    await open(page);
  });
  afterEach(async () => {
    await opened.page.close();
    expect(opened.errors).toEqual([]);
  });
  return opened;
}

/** Waits until the game shows a node at a path of names, some of which may be left out, and gives its middle. */
export async function find(page: Page, path: string): Promise<Point> {
  const place = await page.waitForFunction(placeOf, path);
  return (await place.jsonValue())!;
}

export async function tap(page: Page, path: string): Promise<void> {
  const { x, y } = await find(page, path);
  await page.touchscreen.tap(x, y);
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
