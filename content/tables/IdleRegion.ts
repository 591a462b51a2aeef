import { table } from '../../src/core/tables';
import type { IdleRegionRow, RegionRoom } from '../../src/map/regionRows';

enum Side {
  left,
  up,
  right,
  down,
}
type SideName = keyof typeof Side;

interface Region {
  name: string;
  /** The first always shows */
  areas: Record<number, [x: number, y: number]>;
  /** A road leaves one area at a side and reaches another at a side. */
  roads: [from: number, side: SideName, to: number, side: SideName][];
}

const regions: Record<number, Region> = {
  1: {
    name: '鹅毛平原',
    areas: { 101: [0, 0], 102: [320, 180], 103: [-320, 240], 104: [0, 460] },
    roads: [
      [101, 'right', 102, 'down'],
      [101, 'left', 103, 'down'],
      [102, 'up', 104, 'right'],
      [103, 'up', 104, 'left'],
    ],
  },
  2: {
    name: '南方荒境',
    areas: { 105: [0, 0], 106: [-300, 280], 107: [300, 280] },
    roads: [
      [105, 'left', 106, 'down'],
      [105, 'right', 107, 'down'],
      [106, 'right', 107, 'left'],
    ],
  },
  3: {
    name: '北境群山',
    areas: { 109: [0, 0], 108: [-300, 260], 110: [300, 420] },
    roads: [
      [109, 'left', 108, 'down'],
      [109, 'right', 110, 'down'],
      [108, 'up', 110, 'left'],
    ],
  },
};

function row({ name, areas, roads }: Region, id: string): IdleRegionRow {
  const rooms: Record<string, RegionRoom> = {};
  for (const [area, [x, y]] of Object.entries(areas)) rooms[area] = { x, y, 0: {}, 1: {}, 2: {}, 3: {} };
  for (const [from, leaving, to, reaching] of roads) {
    rooms[from][Side[leaving]][to] = Side[reaching];
    rooms[to][Side[reaching]][from] = Side[leaving];
  }
  return {
    Name: name,
    Icon: `idleRegion${id}`,
    OriginArea: Number(Object.keys(areas)[0]),
    RegionalMap: JSON.stringify(rooms),
  };
}

export default table(
  'IdleRegion',
  Object.fromEntries(Object.entries(regions).map(([id, region]) => [id, row(region, id)])),
);
