import { table } from '../../src/core/tables';
import type { IdleRegionRow, RegionRoom } from '../../src/exploration/regionRows';
import { mapValues } from '../records';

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
    name: '中部平原',
    areas: { 101: [-240, -250], 102: [0, 0], 103: [-240, 150], 104: [240, 150], 105: [0, 310] },
    roads: [
      [101, 'up', 102, 'left'],
      [102, 'up', 103, 'right'],
      [102, 'right', 104, 'down'],
      [103, 'up', 105, 'left'],
    ],
  },
  2: {
    name: '河海交汇处',
    areas: { 106: [-200, -120], 107: [200, 140] },
    roads: [[106, 'up', 107, 'left']],
  },
  3: {
    name: '长夜雪原',
    areas: { 108: [0, -180], 109: [-230, 60], 110: [230, 220] },
    roads: [
      [108, 'left', 109, 'down'],
      [108, 'right', 110, 'down'],
      [109, 'up', 110, 'left'],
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

export default table('IdleRegion', mapValues(regions, row));
