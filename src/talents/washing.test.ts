import { beforeAll, expect, it } from 'vitest';
import { loadTables } from '../../tests/support/tables';
import type { Maybe } from '../core/records';
import { judgeWashTalentState, TalentWashState } from './washing';

beforeAll(loadTables);

const { addCap, changeCap, addNor, changeNor } = TalentWashState;
const five = [1015, 1025, 1035, 1045, 1055];
const six = [...five, 1065];

it.each<[string, number, Maybe<number>[], Maybe<number>[], TalentWashState, number, number[]]>([
  ['comes to three others', 1075, five.slice(0, 3), [...five.slice(0, 3), 1075], addNor, 3, [3, 4, 5]],
  ['fills the last place', 1075, five, [...five, 1075], addNor, 5, [5]],
  ['takes a place', 1075, six, [1015, 1075, ...six.slice(2)], changeNor, 1, [1]],
  ['rises in its place', 1015, [1012, 1025, 1035], [1025, 1035, 1015], changeNor, 2, [3, 4, 5]],
  ['rises and pushes another out', 1015, [1012, ...six.slice(1)], [1015, ...six.slice(2)], changeNor, 0, [1]],
  ['leads from now on', 12, five, [...five, 12], addCap, 5, [5]],
  ['leads in place of another', 12, [1015, 13, 1025], [1015, 12, 1025], changeCap, 1, [1]],
])('shows where a talent stands that %s', (_what, book, before, after, state, addIndex, places) => {
  const wash = judgeWashTalentState(book, before, after);
  expect(wash).toMatchObject({ state, addIndex });
  expect(places).toContain(wash.randomIndex);
});
