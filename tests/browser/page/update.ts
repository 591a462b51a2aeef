/** The page of update.test.ts: an installed game that brings a new version from the test. */
import { assets, clock, platform, stage } from '../../../src/engine';
import { openBrowser } from '../../../src/engine/web/browser';
import '../../../src/login/screens/hotUpdate';
import { StandInUpdates } from '../../support/updates';

/** Browsers have no MD5, so the test lends its own. */
declare const md5: (bytes: number[]) => Promise<string>;

await Promise.all([openBrowser(), assets.open()]);
platform.updates = new StandInUpdates((bytes) => md5([...bytes]), 'update');
await stage.load('hotUpdate');
Object.assign(globalThis, { stage, clock });
