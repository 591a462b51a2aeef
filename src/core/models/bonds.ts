import { cfgMgr } from '../cfgMgr';
import type { WorkTag } from '../store/heroPower';

/** Adds up the tags of a team's heroes and measures them against each bond's layers. */
export function countBonds(heroes: Record<string, number>[]): WorkTag[] {
  const points = new Map<string, number>();
  for (const tags of heroes) {
    for (const [tag, count] of Object.entries(tags)) points.set(tag, (points.get(tag) ?? 0) + count);
  }
  return [...points].flatMap(([GSID, count]) => {
    const layers = cfgMgr.getTagDataByName(GSID)?.Layer;
    return layers ? [{ GSID, count, workCount: layers.filter((threshold) => count >= threshold).length }] : [];
  });
}
