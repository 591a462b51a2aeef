/** The whole game without a browser: the real client, which talks to the real local server. */
import { stage } from '../../src/engine';
import { serverMgr } from '../../src/net/serverMgr';
import { netSettings } from '../../src/net/settings';
import '../../src/screens';
import { openContent } from './content';
import { all, appears, pass, tap, type, until } from './headless';
import type { TestServer } from './server';
import './webSocket';

export const password = 'goose1234';

/** Opens the game as a player does. What the device has kept is still there. */
export async function startGame({ host, port }: TestServer): Promise<void> {
  Object.assign(netSettings, { accountHost: host, accountPort: port });
  serverMgr.setForce(false);
  await openContent();
  await stage.load('NewLogin');
}

/** Waits until something shows, has come to its place and is no longer covered by a request that takes its time; and taps it. */
export async function tapSoon(path: string): Promise<void> {
  await appears(path);
  await pass(0.3);
  await until(() => all('panel_network').length === 0);
  await tap(path);
}

/** Makes an account, from the login panel to the panel that shows it. */
export async function register(server: TestServer, phone: string): Promise<void> {
  await tapSoon('LoginPanel/register');
  await type('registerAccount', phone);
  await tap('registerPanel/ButtonCode');
  await fillRegistration(phone, await server.codeFor(phone));
}

export async function fillRegistration(phone: string, code: string): Promise<void> {
  await type('registerAccount', phone);
  await type('registerPassword', password);
  await type('registerPassword1', password);
  await type('registercode', code);
  await tap('btnRegister');
}

/** Takes a new account into the game: its holder is of age and picks the first server. */
export async function enterAnew(holder: string): Promise<void> {
  await tapSoon('accountSavePanel/login');
  await appears('realNamePanel');
  await type('realNameEditBox', holder);
  await type('idCardEditBox', '11010119900307123X');
  await tap('bindIdCard');
  await tapSoon('subarea/item_server');
  await enter();
}

export async function enter(): Promise<void> {
  await tapSoon('intoGameScene');
  await appears('gameUICamp');
  // The clouds part.
  await pass(0.7);
}
