import { beforeAll, expect, it } from 'vitest';
import { loadTables } from '../../tests/support/tables';
import { cfgMgr } from '../core/cfgMgr';
import { describeSkill, luckFactor, skillOf, skillPositions, skillValue } from './skillTexts';

beforeAll(loadTables);

it.each([
  ['calPDa1', 0.316, '31.60%'],
  ['certainProb', 155, '15.50%'],
  ['calProb', 200 * luckFactor(100), '10.00%'],
  ['calProb', 200 * luckFactor(-50), '0.00%'],
  ['calTime', 90, '1.50'],
  ['Range', 3, 3],
])('a value %s of %d is written as %s', (key, value, text) => expect(skillValue(key, value)).toBe(text));

it('every hero has three skills whose descriptions hold numbers for all their keys', () => {
  const heroes = Object.values(cfgMgr.getData('Heroes'));
  const texts = heroes.flatMap((hero) => skillPositions.map((position) => describeSkill(skillOf(hero, position), 6)));
  expect(texts).toHaveLength(3 * heroes.length);
  expect(texts.filter((text) => !text || /[a-zA-Z]{3}|undefined|NaN/.test(text))).toEqual([]);
});
