/** The browser's entry: opens the stage on the page and shows the cover, which loads the rest. */
import { stage } from './engine';
import { openBrowser } from './engine/web/browser';
import './screens';
import './shell/startCover';

await openBrowser();
await stage.load('startCover');
