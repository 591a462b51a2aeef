import { type Browser, chromium, type Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, beforeEach, expect, inject } from 'vitest';
import { findChromium } from './chromium';

/** A phone's window, of the size that the screens are designed for. */
const viewport = { width: 375, height: 667 };

/** Gives each test of a file the freshly opened game, and fails it when the page logs an error. */
export function openGame(): { page: Page } {
  const game = {} as { page: Page };
  const errors: string[] = [];
  let browser: Browser;

  beforeAll(async () => {
    browser = await chromium.launch({
      executablePath: findChromium(),
      args: ['--disable-quic', '--disable-background-networking', '--disable-component-update', '--disable-sync'],
    });
  });
  afterAll(() => browser?.close());

  beforeEach(async () => {
    errors.length = 0;
    game.page = await browser.newPage({ viewport, deviceScaleFactor: 2, hasTouch: true });
    game.page.on('console', (message) => message.type() === 'error' && errors.push(message.text()));
    game.page.on('pageerror', (error) => errors.push(error.message));
    await game.page.goto(inject('address'));
  });
  afterEach(async () => {
    await game.page.close();
    expect(errors).toEqual([]);
  });
  return game;
}
