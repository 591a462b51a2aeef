import { beforeAll, beforeEach, expect, it } from 'vitest';
import { all, pass, read, see, tap } from '../../tests/support/headless';
import { silence } from '../../tests/support/silence';
import { noticeType } from '../core/managers';
import { stage } from '../engine';
import { noticeMgr } from './noticeMgr';

const { LOG, NOTICE, WARNING, MSG, FORCEMSG } = noticeType;

beforeAll(silence);

beforeAll(() => {
  noticeMgr.show(NOTICE, 'too early');
  noticeMgr.init();
});

// All that is left goes by itself.
beforeEach(() => pass(5));

const heights = () => all('item_notice').map(({ y }) => Math.round(y));

it('sets notices beneath each other, and moves them up when the oldest has faded', async () => {
  for (const text of ['a', 'b', 'c']) {
    noticeMgr.show(NOTICE, text);
    await pass(0.3);
  }
  expect(read('noticeContainer')).toBe('a b c');
  expect(heights()).toEqual([0, -40, -80]);
  await pass(3.5);
  expect(read('noticeContainer')).toBe('a b c');
  await pass(0.25);
  expect(read('noticeContainer')).toBe('b c');
  expect(heights()).toEqual([0, -40]);
});

it('makes room for a notice of two lines', async () => {
  for (const text of ['a', '长'.repeat(25), 'c']) noticeMgr.show(NOTICE, text);
  await pass(0.3);
  expect(heights()).toEqual([0, -60, -120]);
});

it('lets warnings vanish at once, and logs rise above newer ones', async () => {
  const { height } = stage.size;
  noticeMgr.show(WARNING, 'w');
  noticeMgr.show(LOG, 'x');
  noticeMgr.show(LOG, 'y');
  await pass(0.3);
  expect(heights()).toEqual([0.2 * height, 0.3 * height + 40, 0.3 * height].map(Math.round));
  await pass(3.3);
  expect(read('noticeContainer')).toBe('w');
  await pass(0.5);
  expect(read('noticeContainer')).toBe('w');
  await pass(0.2);
  expect(all('item_notice')).toEqual([]);
});

it('runs a message twice, and one that matters until the player closes it', async () => {
  noticeMgr.show(MSG, 'goose');
  noticeMgr.show(FORCEMSG, '鹅'.repeat(65));
  const turn = (characters: number, chunks = 1) =>
    (stage.size.width + 33 * characters + 990 * (chunks - 1)) / 200 + 0.05;
  await pass(2 * turn(5) - 0.3);
  expect(read('msgNode')).toBe('goose');
  await pass(0.4);
  expect(
    read('msgNode')
      .split(' ')
      .map(({ length }) => length),
  ).toEqual([30, 30, 5]);
  expect(see('msgNode/parentNode').children.map(({ x }) => x)).toEqual([0, 990, 1980]);
  expect(all('msgNode/close')).toEqual([]);
  await pass(3 * turn(5, 3));
  await tap('msgNode/close');
  expect(all('msgNode')).toEqual([]);
});

it('runs a message in narrow letters without a gap', async () => {
  noticeMgr.show(FORCEMSG, 'i'.repeat(31));
  await pass();
  const [first, second] = see('msgNode/parentNode').children;
  expect([first!.width < 990, second!.x]).toEqual([true, 990]);
  expect(second!.x - second!.anchorX * second!.width).toBeCloseTo(first!.width);
  await pass((2 * (stage.size.width + 33 + second!.x)) / 200);
  await tap('msgNode/close');
});
