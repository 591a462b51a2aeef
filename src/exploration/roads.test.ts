import { beforeEach, expect, it, vi } from 'vitest';
import type { RegionRoom } from './regionRows';
import { countPoints, countRouteList, type RoadPiece, spanwOneRoad } from './roads';

beforeEach(() => void vi.spyOn(console, 'log').mockImplementation(() => {}));

const [LEFT, UP, RIGHT, DOWN] = [0, 1, 2, 3];

type End = [x: number, y: number];

/** The points of a road's pieces, one after another */
const pointsOf = (pieces: RoadPiece[]): End[][] =>
  pieces.map(({ direc, num, point }) => point.map((place): End => (direc ? [place, num] : [num, place])));

it.each<[string, number, End, number, End[][], string?]>([
  [
    'straight',
    RIGHT,
    [300, 0],
    LEFT,
    [
      [
        [70, 0],
        [230, 0],
      ],
    ],
  ],
  [
    'shifted',
    RIGHT,
    [300, 100],
    LEFT,
    [
      [
        [70, 0],
        [140, 0],
      ],
      [
        [140, 0],
        [140, 100],
      ],
      [
        [140, 100],
        [230, 100],
      ],
    ],
  ],
  [
    'shifted downwards',
    DOWN,
    [100, -400],
    UP,
    [
      [
        [0, -70],
        [0, -140],
      ],
      [
        [0, -140],
        [100, -140],
      ],
      [
        [100, -140],
        [100, -330],
      ],
    ],
  ],
  [
    'back over both rooms',
    UP,
    [200, 100],
    UP,
    [
      [
        [0, 70],
        [0, 240],
      ],
      [
        [0, 240],
        [200, 240],
      ],
      [
        [200, 240],
        [200, 170],
      ],
    ],
  ],
  [
    'back to the left',
    LEFT,
    [-50, 200],
    LEFT,
    [
      [
        [-70, 0],
        [-190, 0],
      ],
      [
        [-190, 0],
        [-190, 200],
      ],
      [
        [-190, 200],
        [-120, 200],
      ],
    ],
  ],
  [
    'round one corner',
    RIGHT,
    [200, 200],
    DOWN,
    [
      [
        [70, 0],
        [200, 0],
      ],
      [
        [200, 0],
        [200, 130],
      ],
    ],
  ],
  ['too narrow to turn back', UP, [40, 100], UP, [], '地图错误'],
  ['away from its goal', LEFT, [300, 0], RIGHT, [], '反向不合理,拐弯次数过多'],
  ['hardly shifted', RIGHT, [300, 4], LEFT, [], '道路间隔太小'],
  ['round too many corners', RIGHT, [200, 200], UP, [], '直角不合理,拐弯次数过多'],
])('a road runs %s', (_, side, [x, y], arrival, points, reason) => {
  expect(pointsOf(spanwOneRoad({ x: 0, y: 0 }, side, { x, y }, arrival))).toEqual(points);
  if (reason) expect(console.log).toHaveBeenCalledWith(reason);
});

it('gaps may be asked to be wider', () => {
  const gaps = { turn: 70, shift: 35 };
  const way = (side: number, [x, y]: End, arrival: number) =>
    spanwOneRoad({ x: 0, y: 0 }, side, { x, y }, arrival, '', gaps).length;
  expect([way(UP, [70, 0], UP), way(UP, [100, 0], UP)]).toEqual([0, 3]);
  expect([way(RIGHT, [300, 30], LEFT), way(RIGHT, [300, 40], LEFT)]).toEqual([0, 3]);
});

const piece = (...[[x, y], [toX, toY]]: End[]): RoadPiece => ({
  ...(y === toY ? { direc: true, num: y, point: [x, toX] } : { direc: false, num: x, point: [y, toY] }),
  roomID: '',
  crossover: new Map(),
});
const level = piece([-100, 0], [100, 0]);

it.each<[string, RoadPiece[], [connect: number, rotation: number]]>([
  ['a crossing', [level, piece([0, -100], [0, 100])], [4, 0]],
  ['a stem from below', [level, piece([0, -100], [0, 0])], [3, 180]],
  ['a stem from above', [level, piece([0, 100], [0, 0])], [3, 0]],
  ['a stem to the right', [piece([0, -100], [0, 100]), piece([0, 0], [100, 0])], [3, 90]],
  ['a stem to the left', [piece([0, -100], [0, 100]), piece([0, 0], [-100, 0])], [3, -90]],
  ['right and up', [piece([0, 0], [100, 0]), piece([0, 0], [0, 100])], [2, 0]],
  ['right and down', [piece([0, 0], [100, 0]), piece([0, 0], [0, -100])], [2, 90]],
  ['left and down', [piece([0, 0], [-100, 0]), piece([0, 0], [0, -100])], [2, 180]],
  ['left and up', [piece([0, 0], [-100, 0]), piece([0, 0], [0, 100])], [2, -90]],
])('%s meet, whichever piece comes first', (_, pieces, [connect, rotation]) => {
  for (const routeList of [pieces, pieces.toReversed()]) {
    for (const { crossover } of routeList) crossover.clear();
    expect(countPoints(routeList)).toEqual([{ x: 0, y: 0, connect, rotation }]);
  }
});

it('lays one road between two unlocked rooms, and one to each locked neighbour', () => {
  const none = { 0: {}, 1: {}, 2: {}, 3: {} };
  const rooms: Record<string, RegionRoom> = {
    // Side 0 is a side, not "nowhere".
    101: { x: 0, y: 0, ...none, 1: { 104: 'null' as any }, 2: { 102: LEFT } },
    102: { x: 300, y: 0, ...none, 0: { 101: RIGHT }, 2: { 103: LEFT } },
    103: { x: 600, y: 0, ...none, 0: { 102: RIGHT }, 1: { 104: DOWN } },
    104: { x: 600, y: 300, ...none, 3: { 103: UP, 101: null as any } },
  };
  const before = structuredClone(rooms);
  const routeList = countRouteList(rooms, (room) => ['101', '102'].includes(room));
  expect(routeList.map(({ roomID, point }) => [roomID, point])).toEqual([
    ['101', [70, 230]],
    ['102', [370, 530]],
  ]);
  expect(rooms).toEqual(before);
});
