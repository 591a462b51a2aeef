import { sampleTables } from '../../content/load';
import { cfgMgr } from '../../src/core/cfgMgr';
import { equipMgr } from '../../src/core/models/equipMgr';
import { heroMgr } from '../../src/core/models/heroMgr';
import { runeMgr } from '../../src/core/models/runeMgr';

/** Puts the sample game's tables in place, as the start-up does. A test may change its copy. */
export async function loadTables(): Promise<void> {
  cfgMgr.takeTables(Object.entries(structuredClone(await sampleTables())));
  heroMgr.init();
  runeMgr.init();
  equipMgr.init();
}
