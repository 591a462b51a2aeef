/*
 * Checks the rules for implants and replacements against small lists of talent numbers. One table
 * follows a list before and after a book to the place where the change shows; the others put
 * talents on a made-up hero and expect the exact refusal, or undefined where the book may be used.
 * The last test moves the clock to reach the days with looser rules.
 */
import { beforeAll, expect, it, vi } from 'vitest';
import { loadTables } from '../../../tests/support/tables';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord, Maybe } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { judgeWashTalentState, refuseImplant, refuseReplacement, refuseReplacements, TalentWashState } from './rules';

beforeAll(loadTables);

const { addCap, changeCap, addNor, changeNor } = TalentWashState;
/**
 * Each belongs to another family, 1010 to 1050, so none of them stands in another's way.
 */
const five = [1015, 1025, 1035, 1045, 1055];
const six = [...five, 1065];

// The last column lists the places that may be drawn. Three talents leave 3, 4 and 5 free; a full
// list has no draw, and the place of the vanished talent is expected.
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

/**
 * A raw hero whose talents alone are replaced, so quality stays the same in all cases.
 */
const bearer = (t: number[]): HeroRecord => ({ ...heroMgr.getRawHeroData('10105', 0, 1), t });

// In a family the last digit decides: 1013 may follow 1012, but not the reverse. Leaders 12 and 13
// are separate families, so neither blocks the other.
it.each([
  ['a humble heart in a great hero', 2011, [], '超凡之心不可给R级以上英雄使用!!'],
  ['a weaker talent of the family', 1012, [1013], '相同或低级天赋不可洗练'],
  ['the leader that he is', 12, [12], '无法使用相同或低级天赋进行植入'],
  ['a stronger talent of the family', 1013, [1012], undefined],
  ['another way to lead', 12, [13], undefined],
])('an implant of %s', (_what, book, talents, refusal) => {
  expect(refuseImplant(bearer(talents), book)).toBe(refusal);
});

// The checks run in order: a chosen place, the score, then clashes. 1015 is refused even in the
// place of 1015 itself, whereas a leader may go if it is the one replaced.
it.each([
  ['nobody', 1075, six, null, '请选择需要被置换的天赋!'],
  ['one of a plain hero', 1075, [1011], 0, '仅修改的天赋可以置换!'],
  ['its own like', 1015, six, 0, '存在同类天赋无法置换!'],
  ['one beside another leader', 12, [13, ...five], 1, '存在团长天赋无法置换!'],
  ['a leader by another', 12, [13, ...five], 0, undefined],
])('replacing %s', (_what, book, talents, place, refusal) => {
  expect(refuseReplacement(bearer(talents), book, place)).toBe(refusal);
});

it('some days open replacements to plain heroes with certain talents', () => {
  const { replaceFavorableTime, talentrollback } = heroMgr.settings.HeroRollback.Settings;
  const plain = bearer([talentrollback[0]!]);
  // Time 0 lies outside the favourable days, so the low score counts and both rules must refuse.
  const time = vi.spyOn(dataMgr, 'getTime').mockReturnValue(0);
  expect([refuseReplacements(plain), refuseReplacement(plain, 1075, 0)]).not.toContain(undefined);
  // The closing date itself is used, which also proves that the last day is included.
  time.mockReturnValue(Date.parse(replaceFavorableTime[1]));
  expect([refuseReplacements(plain), refuseReplacement(plain, 1075, 0)]).toEqual([undefined, undefined]);
});
