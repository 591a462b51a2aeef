/** What the endless run pays. */
import { cfgMgr } from '../core/cfgMgr';
import type { RewardEntry } from '../core/records';
import type { EndlessRecord } from '../core/store/playerData';
import { STAGES } from './chapters';
import { BOTH_PICKED, ENDLESS_ROOM_TYPES, isPicked } from './endLessMgr';
import { floorOf } from './endlessRooms';

/** What the endless run brings most of: it pays for techniques, and for the wares of the run's merchant */
export const DUST = 9932;

const [CAMP_ROW, BOSS_ROW] = [8, 9];

const { ELITE, BOSS } = ENDLESS_ROOM_TYPES;

/** All that a run has earned so far: for its rooms, and what a player gets but once and hasn't been paid yet. */
export function calEndlessDAwards({ awardRecords, once }: EndlessRecord): RewardEntry[] {
  if (awardRecords.length === 0) return [];
  const settings = cfgMgr.getData('EndlessSettings');
  const rooms = awardRecords.flatMap((kind, position) => {
    const common = { [ELITE]: settings.EliteCommondAwards, [BOSS]: settings.BOSSCommondAwards }[kind];
    return common?.Settings[floorOf(position)] ?? [];
  });
  const firsts = Object.keys(once).flatMap((key) => {
    const layer = Number(key);
    if (once[layer] >= BOTH_PICKED) return [];
    const { RestNoceAwards_1, RestNoceAwards_2, BOSSNoceAwards_1, BOSSNoceAwards_2 } = settings;
    const parts = {
      [CAMP_ROW]: [RestNoceAwards_1, RestNoceAwards_2],
      [BOSS_ROW]: [BOSSNoceAwards_1, BOSSNoceAwards_2],
    };
    const [first, second] = parts[layer % STAGES] ?? [];
    const floor = Math.ceil(layer / STAGES);
    return [
      ...((!isPicked(once[layer], 1) && first?.Settings[floor]) || []),
      ...((!isPicked(once[layer], 10) && second?.Settings[floor]) || []),
    ];
  });
  return [...rooms, ...firsts];
}
