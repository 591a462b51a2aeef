import type { TowerLayerRow } from '../../src/core/store/rows';
import { table } from '../../src/core/tables';

interface Layer {
  /** As it looks from above: each sign from 0 to z is a room, lines are the ways between neighbours. */
  plan: string;
  /** Ways that turn, cross others or go far, each from a side of a room to that of another: left, up, right or down */
  ways?: string;
  /** Where the teams may begin, if not at room 0 */
  doors?: string;
}

/** The last room of a layer leads on to the next, or holds what the whole mirror world was guarding. */
const layers: Layer[] = [
  {
    plan: `
      0-1-2
        |
      4-3-5
      |
      6-7`,
  },
  {
    plan: `
      0-1-2

        4   3

        5 6 7

          8-9`,
    ways: '1d-4u 2r-3u 3d-7u 4d-5u 5l-8l 6r-7l',
  },
  {
    plan: `
      0-1   3-4
          2
        5   6-7
          8
            9-a`,
    ways: '1r-2l 2r-3l 2d-8u 4d-7u 5r-8l 6l-8r 8d-9l',
  },
  {
    plan: `
      0-1-2 3

      4     5

        6-7 8

      9-a b-c

          d`,
    ways: '0d-4u 1d-6u 2u-3u 4r-5l 5l-7u 5d-8u 6d-au 8d-cu cd-dr',
  },
  {
    plan: `
      0-1-2

      5-4-3

      6-7-8

      b-a-9

      c`,
    ways: '1d-4u 2r-3r 5l-6l 7d-au 8r-9r bl-cl',
    doors: '04',
  },
  {
    plan: `
      0-1-2-3

      4 c-d 5

      6   e 7

      8-9 a-b`,
    ways: '0d-4u 1d-cu 3d-5u 4l-8l 6r-9u 5r-br 6d-8u 7d-bu dd-eu 9d-ad',
  },
];

const STEP = { x: 248, y: 240 };
/** Exits by number; across from each lies the one two further on. */
const exits = [
  { side: 'l', col: -1, line: 0, way: '-' },
  { side: 'u', col: 0, line: -1, way: '|' },
  { side: 'r', col: 1, line: 0, way: '-' },
  { side: 'd', col: 0, line: 1, way: '|' },
];
const exitAt = (side: string): number => exits.findIndex((exit) => exit.side === side);

function row({ plan, ways = '', doors = '0' }: Layer, index: number): TowerLayerRow {
  const layer = index + 1;
  const idOf = (sign: string) => String(layer * 100 + Number.parseInt(sign, 36));
  const lines = plan.split('\n').map((line) => line.slice(6));
  const rooms: Record<string, Record<string, any>> = {};
  lines.forEach((line, y) => {
    Array.from(line).forEach((sign, x) => {
      if (!/\w/.test(sign)) return;
      const room: Record<string, unknown> = { x: (x / 2) * STEP.x, y: ((1 - y) / 2) * STEP.y };
      exits.forEach(({ col, line: down, way }, exit) => {
        const isOpen = lines[y + down]?.[x + col] === way;
        room[exit] = isOpen ? { [idOf(lines[y + 2 * down][x + 2 * col])]: String((exit + 2) % 4) } : {};
      });
      rooms[idOf(sign)] = room;
    });
  });
  for (const [, from, out, to, arrival] of ways.matchAll(/(\w)(\w)-(\w)(\w)/g)) {
    rooms[idOf(from)][exitAt(out)][idOf(to)] = String(exitAt(arrival));
    rooms[idOf(to)][exitAt(arrival)][idOf(from)] = String(exitAt(out));
  }
  const last = Math.max(...Object.keys(rooms).map(Number));
  return {
    Rooms: JSON.stringify(rooms),
    Enter: Array.from(doors, (sign) => Number(idOf(sign))),
    NextLayer: layer < layers.length ? { [last]: layer + 1 } : {},
  };
}

export default table('Towers', Object.fromEntries(layers.map((layer, index) => [index + 1, row(layer, index)])));
