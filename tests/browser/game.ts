import { type Browser, chromium, type Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, beforeEach, expect, inject } from 'vitest';
import { Constant } from '../../src/core/constants';
import type { TestServer } from '../support/server';
import { findChromium } from './chromium';
import { find, tap } from './taps';

/** Milliseconds in which a busy machine shows what a step waits for */
export const PATIENCE = 120_000;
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
    page.setDefaultTimeout(PATIENCE);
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

/** The page asks for accounts wherever its build was told to; here that is a test's own server. */
export async function leadAccountsTo(server: TestServer, page: Page): Promise<void> {
  await page.route(/^http:\/\/127\.0\.0\.1(:\d+)?\/\w+$/, async (route) => {
    const request = route.request();
    const { pathname } = new URL(request.url());
    const body = request.postData();
    const answer = await fetch(`http://${server.host}:${server.port}${pathname}`, { method: 'POST', body });
    const headers = {
      'Access-Control-Allow-Origin': (await request.headerValue('origin'))!,
      'Access-Control-Allow-Credentials': 'true',
    };
    await route.fulfill({ status: answer.status, body: await answer.text(), headers });
  });
}

/** Enters as a player who has everything. */
export const enterWithAll = (server: TestServer, page: Page, account: string): Promise<void> =>
  enterAs(server, page, account, '2');

/** Enters with a test account of a type: 1 a new player's, 2 one that has everything. */
export async function enterAs(server: TestServer, page: Page, account: string, type: '1' | '2'): Promise<void> {
  await leadAccountsTo(server, page);
  const body = JSON.stringify({ account, type, game_version: Constant.GAME_VERSION });
  const made = await fetch(`http://${server.host}:${server.port}/test_account_register`, { method: 'POST', body });
  const { pass } = (await made.json()) as { pass: string };

  await tap(page, 'LoginPanel/switchLoginType');
  for (const [box, text] of Object.entries({ accountEditBox: account, passwordEditBox: pass })) {
    await tap(page, box);
    await page.keyboard.type(text);
  }
  await page.keyboard.press('Enter');
  await tap(page, 'subarea/item_server');
  await enterWorld(page);
}

/** From the list of servers to the camp */
export async function enterWorld(page: Page): Promise<void> {
  await tap(page, 'intoGameScene');
  await find(page, 'gameUICamp');
}

/** Opens a page of the game as another screen would. */
export const openPage = (page: Page, ...opening: [name: string, record?: object]): Promise<void> =>
  page.evaluate((opening) => {
    setTimeout(() => (globalThis as any).stage.scene.getComponent('GameScene').openPage(...opening));
  }, opening);
