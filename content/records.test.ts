/*
 * Checks that joined merges tables with different ids and throws when two tables share one.
 */
import { expect, it } from 'vitest';
import { joined } from './records';

it('lets no row of a table silently replace another', () => {
  expect(joined({ 2101: 'bleeding' }, { 2109: 'healing' })).toEqual({ 2101: 'bleeding', 2109: 'healing' });
  // A string given to toThrow has to occur in the message, so the error must name the id.
  expect(() => joined({ 2101: 'bleeding' }, { 2101: 'healing' })).toThrow('2101');
});
