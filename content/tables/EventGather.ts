import { table } from '../../src/core/tables';
import { dailyEvents } from '../events/daily';

/** Events of a faction that come to the same people: "elves_friends". */
const gathers: Record<string, { Events: string[] }> = {};
for (const { id, faction, circle } of dailyEvents)
  (gathers[`${faction}_${circle}`] ??= { Events: [] }).Events.push(String(id));

export default table('EventGather', gathers);
