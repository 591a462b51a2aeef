/** The entry: opens the stage on the page and shows the login scene, which loads the rest. */
import { assets, clock, platform, stage } from './engine';
import { openBrowser } from './engine/web/browser';
// With the entry, so that the page asks for all of it at once
import './login/screens/NewLogin';
import { loginSceneName } from './net/settings';
import './screens';

// Until the graphics memory is back the canvas is clear. The notice beneath it waits anew before it shows.
addEventListener('webglcontextlost', () => document.body.prepend(document.querySelector('p')!), true);

try {
  // Without the list of assets the login scene says that the game can't be loaded.
  await Promise.all([openBrowser(), assets.open().catch(console.error)]);
  // An installed game looks for a newer version first.
  await stage.load(platform.updates ? 'hotUpdate' : loginSceneName());
} catch (error) {
  console.error(error);
  document.body.className = 'failed';
}
// For the browser's console, and for tests that play in a browser
Object.assign(globalThis, { stage, clock });
