import { table } from '../../src/core/tables';
import EndlessGates from './EndlessGates';

/** Last digit of the room in which a floor's boss waits */
const BOSS_ROOM = 9;
/** What strengthens the boss of every floor, in turn: at first only attributes */
const strengths = [6101, 6104, 6105, 6102, 6106, 6103, 6107];

const ids = Object.keys(EndlessGates).map(Number);
const floors = [...new Set(ids.map((id) => Math.floor(id / 100)))];

/** The first row of a floor reads the rooms of the floor before, that of the first floor those under 0. */
const row = (key: number, floor = key) => {
  const rooms = ids.filter((id) => Math.floor(id / 100) === floor);
  const isBoss = (id: number) => id % 10 === BOSS_ROOM;
  return [key, { Normal: rooms.filter((id) => !isBoss(id)), BOSS: rooms.filter(isBoss) }];
};

export default table(
  'EndlessRoom',
  Object.fromEntries([
    row(0, 1),
    ...floors.map((floor) => row(floor)),
    ...floors.map((floor) => [1000 + floor, { BOSSStaticBuffs: [strengths[(floor - 1) % strengths.length]] }]),
  ]),
);
