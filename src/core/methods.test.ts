/*
 * Checks that methods laid over a base class may replace the base's own, while a name brought by
 * two of the added objects throws.
 */
import { expect, it } from 'vitest';
import { extended } from './methods';

class Base {
  tell(): string {
    return 'base';
  }
}
const first = { tell: () => 'first', ask: () => 'asked' };

it('takes methods from several files, but none from two', () => {
  const both = new (extended(Base, first, { answer: () => 'answered' }))();
  expect([both.tell(), both.ask(), both.answer()]).toEqual(['first', 'asked', 'answered']);
  expect(() => extended(Base, first, { ask: () => 'again' })).toThrow('"ask"');
});
