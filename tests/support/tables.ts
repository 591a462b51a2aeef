import { sampleTables } from '../../content/load';
import { takeTables } from '../../server/tables';

/** Puts the sample game's tables in place, as the start-up does. A test may change its copy. */
export async function loadTables(): Promise<void> {
  takeTables(structuredClone(await sampleTables()));
}
