/** The regions that are explored: the land under their rooms, which is tiled, and the tabs that choose them. */
import type { Point } from '../../src/engine';
import type { IdleRegionRow, RegionRoom } from '../../src/exploration/regionRows';
import { countRouteList, type RoadPiece } from '../../src/exploration/roads';
import { type Picture, palette, picture, random, rect, seedOf } from './draw';
import { grounds, openLand, scenery } from './ground';
import type { Landmark } from './landmarks';
import { themeOf } from './scenes';

const WIDTH = 750;
const HEIGHT = 1600;
const TAB = { width: 226, height: 82 };
/** How far what stands there keeps off rooms with their names, and off roads */
const ROOM_SPACE = 130;
const ROAD_SPACE = 58;

export function regions(rows: Record<string, IdleRegionRow>): Record<string, Picture> {
  return Object.fromEntries(
    Object.values(rows).flatMap(({ Name, Icon, RegionalMap }): [string, Picture][] => {
      const theme = themeOf(Name, Name);
      const land = openLand(grounds[theme], things(JSON.parse(RegionalMap), grounds[theme].edge, seedOf(Name)));
      return [
        [`${Icon}Land`, picture(WIDTH, HEIGHT, land, { density: 1 })],
        [Icon, tab(scenery(TAB.width, TAB.height, theme, seedOf(Name)))],
      ];
    }),
  );
}

function tab(view: string): Picture {
  const { width, height } = TAB;
  const shape = (style: string) => rect(3, 3, width - 6, height - 6, 14, style);
  return picture(
    width,
    height,
    `<clipPath id="tab">${shape('')}</clipPath><g clip-path="url(#tab)">${view}</g>
    ${shape(`fill="none" stroke="${palette.ink}" stroke-width="6"`)}${shape(`fill="none" stroke="#a87440" stroke-width="3"`)}`,
  );
}

/** Trees and rocks where nothing else is. The middle of the land is the middle of the region's map. */
function things(
  rooms: Record<string, RegionRoom>,
  kinds: Landmark[],
  seed: number,
): [Landmark, number, number, number][] {
  const draw = random(seed);
  const roads = countRouteList(rooms, () => true);
  const found: [Landmark, number, number, number][] = [];
  for (let tries = 0; tries < 400 && found.length < 44; tries++) {
    const [x, y] = [50 + draw() * (WIDTH - 100), draw() * HEIGHT];
    const size = 54 + draw() * 44;
    // It stands on its foot and covers what lies above.
    const at = { x: x - WIDTH / 2, y: HEIGHT / 2 - y + size / 2 };
    const isFree =
      Object.values(rooms).every((room) => apart(room, at) > ROOM_SPACE) &&
      roads.every((piece) => apart(nearest(piece, at), at) > ROAD_SPACE + size / 4) &&
      found.every(([, otherX, otherY]) => Math.abs(otherX - x) > 44 || Math.abs(otherY - y) > 38);
    if (isFree) found.push([kinds[found.length % kinds.length], x, y, size]);
  }
  return found;
}

const apart = (a: Point, b: Point): number => Math.hypot(a.x - b.x, a.y - b.y);

function nearest({ direc, num, point }: RoadPiece, { x, y }: Point): Point {
  const along = Math.min(Math.max(direc ? x : y, Math.min(...point)), Math.max(...point));
  return direc ? { x: along, y: num } : { x: num, y: along };
}
