import { beforeEach, expect, test } from 'vitest';
import { enter, open, see } from '../../../tests/support/playing';
import { silence } from '../../../tests/support/silence';
import { SEEDTYPE } from '../../core/constants';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { ENDLESS_ROOM_TYPES } from '../endLessMgr';
import { page_endlessMap } from './page_endlessMap';

const { NORMAL, ABAND_CAMP, BOSS } = ENDLESS_ROOM_TYPES;
const SEED = 4711;

beforeEach(silence);

/** The draws of a run, as its seed gives them. */
function* drawsOf(seed: number): Generator<number, never> {
  for (let state = seed; ; ) {
    state = (9301 * state + 49297) % 233280;
    yield state / 233280;
  }
}

test('a run always sees the same map, whatever was drawn before', async () => {
  const sizes = [6, 1, 3, 2, 2, 2, 2, 2, 1, 1];
  const rows = sizes.flatMap((size, l) => Array.from({ length: size }, (_, i) => ({ l, i, size })));
  const types: Record<number, ENDLESS_ROOM_TYPES> = { 8: ABAND_CAMP, 9: BOSS };
  const firstOf = (row: number) => rows.findIndex(({ l }) => l === row);
  const towerMap = rows.map(({ l }) => ({ l, t: types[l] ?? NORMAL, ...(l < 9 && { n: [firstOf(l + 1)] }) }));
  await enter({ advanced: true });
  dataMgr.setEndlessData({ ...dataMgr.getEndlessData()!, towerMap, towerSeed: SEED, nowLayer: 0, heroes: { 0: 100 } });
  toolMgr.seededRandom(SEEDTYPE.ENDLESSD_SEED);
  await open('page_endlessMap');
  const { floor } = see('page_endlessMap').getComponent(page_endlessMap)!;

  const draws = drawsOf(SEED);
  const draw = () => draws.next().value;
  const places = rows.map(({ l, i, size }) => {
    const y = 80 + 250 * l + 95 * draw();
    const x = -250 + i * (600 / size) + (600 / size - 100) * draw();
    return l === 8 ? { x: 0, y: 2100 } : l === 9 ? { x: 0, y: 2334 } : { x, y };
  });
  floor.towerGate.forEach(({ node }, i) => {
    expect(node.x).toBeCloseTo(places[i]!.x);
    expect(node.y).toBeCloseTo(places[i]!.y);
  });

  const [from, to] = [places[0]!, places[6]!];
  const way = { x: to.x - from.x, y: to.y - from.y };
  const length = Math.hypot(way.x, way.y);
  const count = Math.floor((length - 50) / 40);
  const marks = floor.towerRode[0]![6]!;
  expect(marks).toHaveLength(count);
  marks.forEach(({ node }, k) => {
    const far = (25 + ((length - 50) / (count + 1)) * (k + 1)) / length;
    expect(node.x).toBeCloseTo(from.x + way.x * far + 10 - 20 * draw());
    expect(node.y).toBeCloseTo(from.y + way.y * far + 10 - 20 * draw());
  });
});
