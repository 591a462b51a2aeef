import { cfgMgr } from '../src/core/cfgMgr';
import { equipMgr } from '../src/core/models/equipMgr';
import { heroMgr } from '../src/core/models/heroMgr';
import { runeMgr } from '../src/core/models/runeMgr';

/** Has the game's models compute with these tables. */
export function takeTables(tables: Record<string, unknown>): void {
  cfgMgr.takeTables(Object.entries(tables));
  for (const model of [heroMgr, runeMgr, equipMgr]) model.init();
}
