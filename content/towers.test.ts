import { beforeEach, expect, test, vi } from 'vitest';
import { TOWER_GAPS } from '../src/castle/towerRules';
import { ROOMTYPE } from '../src/core/constants';
import { countRouteList, type RoadPiece } from '../src/exploration/roads';
import Room from './tables/Room';
import Towers from './tables/Towers';

beforeEach(() => void vi.spyOn(console, 'log').mockImplementation(() => {}));

/** Half a room's width */
const WALL = 64;

const layers = Object.entries(Towers).map(([layer, row]) => ({ layer, ...row, rooms: JSON.parse(row.Rooms) }));

test.each(layers)('layer $layer can be walked from its doors to every room', ({ layer, rooms, Enter }) => {
  const ids = Object.keys(rooms);
  expect(ids).toEqual(ids.map((_, index) => String(Number(layer) * 100 + index)));
  const reached = new Set(Enter.map(String));
  for (const id of reached) {
    for (const exit of ['0', '1', '2', '3']) {
      for (const [next, back] of Object.entries<string>(rooms[id][exit])) {
        expect(rooms[next][back]).toHaveProperty(id, exit);
        reached.add(next);
      }
    }
  }
  expect(reached.size).toBe(ids.length);
});

test.each(layers)('every way of layer $layer has its road, and none runs through a room', ({ rooms }) => {
  const roads = countRouteList(rooms, () => true, TOWER_GAPS);
  expect(console.log).not.toHaveBeenCalled();
  const crosses = ({ direc, num, point }: RoadPiece, { x, y }: { x: number; y: number }) => {
    const [along, across] = direc ? [x, y] : [y, x];
    return Math.abs(num - across) < WALL && Math.min(...point) < along + WALL && Math.max(...point) > along - WALL;
  };
  expect(roads.filter((road) => Object.values<any>(rooms).some((room) => crosses(road, room)))).toEqual([]);
});

test.each(layers)('who leaves layer $layer has beaten the guards of its portal', ({ rooms, NextLayer }) => {
  for (const portal of Object.keys(NextLayer)) {
    expect(Room[portal].Type).toEqual([ROOMTYPE.clearance]);
    const before = ['0', '1', '2', '3'].flatMap((exit) => Object.keys(rooms[portal][exit]));
    expect(before.every((id) => Room[id].Type.includes(ROOMTYPE.battle))).toBe(true);
  }
});
