import { beforeAll, it } from 'vitest';
import { runeMgr } from '../../src/core/models/runeMgr';
import { loadTables } from '../support/tables';
beforeAll(loadTables);
it('x', () => {
  const odd = new Set<string>(); let n = 0;
  for (const [d, attris] of Object.entries(runeMgr.runePosCfg)) for (const [key, v] of Object.entries(attris as any)) for (let s = 1; s <= 5; s++) for (let l = 0; l <= 15; l++) {
    const { ori, add } = v as any; if (!add) continue; const value = ori[s - 1] + add[s - 1] * l; n++;
    if (`${value}`.length > 6 || !Number.isInteger(value)) odd.add(`${d} ${key} ${s} ${l} ${value}`);
  }
  console.log(n, odd.size, [...odd].slice(0, 10));
});
