import { expect, test } from 'vitest';
import Towers from './tables/Towers';

test.each(Object.entries(Towers))('layer %s can be walked from its entrance to every room', (layer, row) => {
  const rooms: Record<string, Record<string, Record<string, string>>> = JSON.parse(row.Rooms);
  const ids = Object.keys(rooms);
  expect(ids).toEqual(ids.map((_, index) => String(Number(layer) * 100 + index)));

  const reached = new Set(row.Enter.map(String));
  for (const id of reached) {
    for (const exit of ['0', '1', '2', '3']) {
      for (const [next, back] of Object.entries(rooms[id][exit])) {
        expect(rooms[next][back]).toHaveProperty(id, exit);
        reached.add(next);
      }
    }
  }
  expect(reached.size).toBe(ids.length);
});
