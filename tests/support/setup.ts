/** Runs before each test file: files share the game's modules, and none shall find there what another has left. */
import { afterEach, vi } from 'vitest';
import { WebSocket } from 'ws';
// The sample game's festivals are reckoned from today, not from the day on which some test first needs its tables.
import '../../content/season';
import { ActivitysMgr } from '../../src/activities/ActivitysMgr';
import { arenaMgr } from '../../src/arena/arenaMgr';
import { handlers } from '../../src/buffs/handlers';
import { treeMgr } from '../../src/castle/treeMgr';
import { veinMgr } from '../../src/castle/veinMgr';
import { cfgMgr } from '../../src/core/cfgMgr';
import { eventMgr } from '../../src/core/eventMgr';
import { localStorageMgr } from '../../src/core/localStorageMgr';
import { managers } from '../../src/core/managers';
import { dataMgr } from '../../src/core/store/dataMgr';
import { toolMgr } from '../../src/core/toolMgr';
import { Line, line, pictures, platform, stage } from '../../src/engine';
import { MemorySecrets, MemoryStorage } from '../../src/engine/storage';
import { OnHook } from '../../src/exploration/OnHook';
import { languageMgr } from '../../src/i18n/languageMgr';
import { pomelo } from '../../src/net/pomelo';
import { serverMgr } from '../../src/net/serverMgr';
import { loginSettings, netSettings } from '../../src/net/settings';
import { guideMgr } from '../../src/shell/guideMgr';
import { endLessMgr } from '../../src/story/endLessMgr';
import { stroyMgr } from '../../src/story/stroyMgr';
import { adUnionMgr } from '../../src/union/adUnionMgr';
import { noticeMgr } from '../../src/widgets/noticeMgr';
import { clearStage } from './headless';
import { silence } from './silence';
import { untouched } from './untouched';

vi.useRealTimers();
vi.restoreAllMocks();
vi.unstubAllGlobals();
// Nobody needs to read how the last game ends.
const speakAgain = silence();

// Node.js has a WebSocket of its own only from version 22 on.
globalThis.WebSocket = WebSocket as any;

pomelo.disconnect();
// Each file has the server listened to anew, once.
Object.assign(pomelo, { listeners: new Map() });
serverMgr.forgetConnection();
Object.assign(loginSettings, untouched.loginSettings);
Object.assign(netSettings, untouched.netSettings);
// A player who was on his way into the game holds up nobody's loading.
clearStage();
refill(line, new Line());
// Screens may store something as they go.
Object.assign(platform, untouched.platform, { storage: new MemoryStorage(), secrets: new MemorySecrets() });
Object.assign(managers, untouched.scene);
pictures.missing.clear();

eventMgr.init();
guideMgr.init(false);
localStorageMgr.init();
languageMgr.setLanguage('zn');
cfgMgr.jsonData = {} as typeof cfgMgr.jsonData;
const modes = [arenaMgr, treeMgr, veinMgr, stroyMgr, endLessMgr, ActivitysMgr, adUnionMgr, OnHook];
for (const manager of [serverMgr, dataMgr, noticeMgr, ...modes]) {
  refill(manager, new (manager.constructor as new () => object)());
}
refill(handlers, untouched.handlers);
for (let slot = 0; slot < 10; slot++) toolMgr.setSeed(slot, slot + 1);
speakAgain();

// Nor shall a test find a window that another has resized.
afterEach(() => stage.resize(stage.design.width, stage.design.height));

function refill(record: object, content: object): void {
  for (const key of Object.keys(record)) delete (record as Record<string, unknown>)[key];
  Object.assign(record, content);
}
