/** How roads run between the rooms of a map: along its axes, out of a room's side and into another's, and where they meet. */
import { toolMgr } from '../core/toolMgr';
import type { Point } from '../engine';
import type { RegionRoom } from './regionRows';

/** A straight piece of road. */
export interface RoadPiece {
  /** It runs sideways. */
  direc: boolean;
  /** The room that the road was led from */
  roomID: string;
  /** The coordinate that stays the same along the piece, and the other one at its two ends */
  num: number;
  point: [number, number];
  /** Where along the piece others cross its way, and how many */
  crossover: Map<number, number>;
}

/** Where pieces meet: 4 arms cross, 3 make a T, 2 a corner. Its picture is turned clockwise by `rotation`. */
export interface Junction extends Point {
  connect: 2 | 3 | 4;
  rotation: number;
}

/** From a room's middle to where its roads begin; a road that must turn first runs on as far again. */
const STUB = 70;

/** How far apart the two ends of a road must lie, so that it has room to turn back, or to be shifted. */
export interface Gaps {
  turn: number;
  shift: number;
}

const REGION_GAPS: Gaps = { turn: 50, shift: 5 };

/** Left, up, right and down */
const SIDES = [0, 1, 2, 3];
const isSideways = (side: number) => side % 2 === 0;
const signOf = (side: number) => (side === 1 || side === 2 ? 1 : -1);

/** The roads from all unlocked rooms, also to neighbours that are still locked. */
export function countRouteList(
  map: Record<string, RegionRoom>,
  isUnlocked: (room: string) => boolean,
  gaps?: Gaps,
): RoadPiece[] {
  const rooms: Record<string, RegionRoom> = toolMgr.clone(map);
  return Object.keys(rooms)
    .filter(isUnlocked)
    .flatMap((id) =>
      SIDES.flatMap((side) =>
        Object.entries(rooms[id]![side] ?? {}).flatMap(([neighbour, arrival]: [string, unknown]) => {
          if (arrival === null || arrival === undefined || arrival === '' || arrival === 'null') return [];
          const reached = Number(arrival);
          const back = rooms[neighbour]![reached] as Record<string, number | null> | undefined;
          if (back) back[id] = null;
          return spanwOneRoad(rooms[id]!, side, rooms[neighbour]!, reached, id, gaps);
        }),
      ),
    );
}

/** The pieces of the road from one room's side to another's; none where it would have to turn too often. */
export function spanwOneRoad(
  from: Point,
  a: number,
  to: Point,
  b: number,
  roomID = '',
  gaps = REGION_GAPS,
): RoadPiece[] {
  const way = wayBetween(fixPos(from, a), a, fixPos(to, b), b, gaps);
  return way.slice(1).map((end, i) => {
    const start = way[i]!;
    const direc = start.y === end.y;
    const [num, point]: [number, [number, number]] = direc ? [start.y, [start.x, end.x]] : [start.x, [start.y, end.y]];
    return { direc, roomID, num, point, crossover: new Map() };
  });
}

function fixPos({ x, y }: Point, side: number): Point {
  const out = STUB * signOf(side);
  return isSideways(side) ? { x: x + out, y } : { x, y: y + out };
}

/** The points at which the road begins, turns and ends. */
function wayBetween(from: Point, a: number, to: Point, b: number, { turn, shift }: Gaps): Point[] {
  const [along, across] = isSideways(a) ? (['x', 'y'] as const) : (['y', 'x'] as const);
  const sign = signOf(a);
  const bend = (place: number, beside: Point) => ({ ...beside, [along]: place });
  /** Out to a line, along it, and back to the goal */
  const detour = (place: number) => [from, bend(place, from), bend(place, to), to];

  if (a === b) {
    if (Math.abs(from[across] - to[across]) <= turn) return noWay('地图错误');
    return detour(sign * (Math.max(sign * from[along], sign * to[along]) + STUB));
  }
  const isFacing = faces(a, from, to);
  if (isSideways(a) !== isSideways(b)) {
    return isFacing && faces(b, to, from) ? [from, bend(to[along], from), to] : noWay('直角不合理,拐弯次数过多');
  }
  if (!isFacing) return noWay('反向不合理,拐弯次数过多');
  const [dx, dy] = [Math.abs(from.x - to.x), Math.abs(from.y - to.y)];
  if (dx === 0 || dy === 0) return [from, to];
  return dx > shift && dy > shift ? detour(from[along] + sign * STUB) : noWay('道路间隔太小');
}

function faces(side: number, from: Point, to: Point): boolean {
  const axis = isSideways(side) ? 'x' : 'y';
  return signOf(side) * (to[axis] - from[axis]) > 0;
}

function noWay(reason: string): Point[] {
  console.log(reason);
  return [];
}

/** Marks where pieces meet, and tells what joins them there. */
export function countPoints(routeList: RoadPiece[]): Junction[] {
  routeList.forEach((piece, i) => {
    for (const other of routeList.slice(i + 1)) {
      if (piece.direc === other.direc || !spans(piece, other.num) || !spans(other, piece.num)) continue;
      piece.crossover.set(other.num, (piece.crossover.get(other.num) ?? 0) + 1);
      other.crossover.set(piece.num, (other.crossover.get(piece.num) ?? 0) + 1);
    }
  });
  const pointList: Junction[] = [];
  for (const piece of routeList) {
    for (const place of piece.crossover.keys()) {
      const { x, y } = piece.direc ? { x: place, y: piece.num } : { x: piece.num, y: place };
      if (!pointList.some((known) => known.x === x && known.y === y))
        pointList.push({ x, y, ...joint(routeList, piece, place) });
    }
  }
  return pointList;
}

function spans({ point }: RoadPiece, place: number): boolean {
  return Math.min(...point) <= place && place <= Math.max(...point);
}

function joint(routeList: RoadPiece[], piece: RoadPiece, place: number): Pick<Junction, 'connect' | 'rotation'> {
  const isEnd = piece.point.includes(place);
  const ending = routeList.find(
    ({ direc, num, crossover, point }) =>
      direc !== piece.direc && num === place && crossover.has(piece.num) && point.includes(piece.num),
  );
  if (isEnd && ending) {
    const [level, upright] = piece.direc ? [piece, ending] : [ending, piece];
    const isRight = leadsOn(level, upright.num);
    const isUp = leadsOn(upright, level.num);
    return { connect: 2, rotation: isRight ? (isUp ? 0 : 90) : isUp ? -90 : 180 };
  }
  const stem = isEnd ? piece : ending;
  if (!stem) return { connect: 4, rotation: 0 };
  const isOn = leadsOn(stem, isEnd ? place : piece.num);
  return { connect: 3, rotation: stem.direc ? (isOn ? 90 : -90) : isOn ? 0 : 180 };
}

/** Whether a piece leads right, or up, from its end at this place. */
const leadsOn = ({ point }: RoadPiece, end: number): boolean => Math.max(...point) > end;
