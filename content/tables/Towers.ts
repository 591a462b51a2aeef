import type { TowerLayerRow } from '../../src/core/store/rows';
import { table } from '../../src/core/tables';

/**
 * A layer as it looks from above: each sign from 0 to z is a room, lines are the ways between them. One enters at room 0,
 * and the last room leads on to the next layer.
 */
const layers = [
  `0-1-2
     |
   4-3-5
   |
   6-7`,
  `0-1-2-3
   |   |
   4   5-6
   |   |
   7-8-9`,
  `  2-3-4
     |   |
   0-1   5-6
     |   |
     7-8-9-a`,
  `4-3-2-1-0
   |   |
   5   6-7-8
   |       |
   9-a-b-c-d`,
  `0   5-6-7
   |   |   |
   1-2-3   8
   |       |
   4   b-a-9-c`,
  `    3-4-5
       |   |
   0-1-2   6-7
       |   |
   a-9-8   b-c-d-e`,
];

const STEP = { x: 150, y: 130 };
/** Exits by number: left, up, right, down; across from each lies the one two further on. */
const exits = [
  { col: -1, line: 0, way: '-' },
  { col: 0, line: -1, way: '|' },
  { col: 1, line: 0, way: '-' },
  { col: 0, line: 1, way: '|' },
];

function row(drawing: string, index: number): TowerLayerRow {
  const layer = index + 1;
  const idOf = (sign: string) => String(layer * 100 + Number.parseInt(sign, 36));
  const lines = drawing.split('\n').map((line, i) => (i === 0 ? line : line.slice(3)));
  const rooms: Record<string, Record<string, unknown>> = {};
  lines.forEach((line, y) => {
    Array.from(line).forEach((sign, x) => {
      if (!/\w/.test(sign)) return;
      const room: Record<string, unknown> = { x: (x / 2) * STEP.x, y: (-y / 2) * STEP.y };
      exits.forEach(({ col, line: down, way }, exit) => {
        const open = lines[y + down]?.[x + col] === way;
        room[exit] = open ? { [idOf(lines[y + 2 * down][x + 2 * col])]: String((exit + 2) % 4) } : {};
      });
      rooms[idOf(sign)] = room;
    });
  });
  const last = Math.max(...Object.keys(rooms).map(Number));
  return {
    Rooms: JSON.stringify(rooms),
    Enter: [Number(idOf('0'))],
    NextLayer: layer < layers.length ? { [last]: layer + 1 } : {},
  };
}

export default table('Towers', Object.fromEntries(layers.map((drawing, index) => [index + 1, row(drawing, index)])));
