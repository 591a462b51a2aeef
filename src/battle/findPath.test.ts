/*
 * Checks the ways that the search returns, written as the first letters of the steps, such as
 * RRUU. Each test puts stub heroes into a new battle and asks for the way of one of them. The grid
 * decides where it can step and the team lists decide whom it aims at, so `place` fills both.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { battleMgr } from './battleMgr';
import { findPath } from './findPath';
import type { heroObject } from './heroObject';
import type { SkillData } from './skillRows';
import type { teamObject } from './teamObject';
import { DIRECTION, WAKL_STATE } from './vocabulary';

let battle: battleMgr;
let ours: heroObject[];
let theirs: heroObject[];

beforeEach(() => {
  battle = new battleMgr();
  ours = [];
  theirs = [];
  for (const heroes of [ours, theirs]) battle.addTeam({ getTeamHeroes: () => heroes } as unknown as teamObject);
});

/** Puts a hero of a team on the field that reaches as many cells as its skill says. */
function place(team: heroObject[], x: number, y: number, size = 1, isAlive = true): heroObject {
  const hero = {
    getHeroPos: () => ({ x, y }),
    getHeroSize: () => size,
    getTeam: () => battle.teamsArray[team === ours ? 0 : 1],
    getIsAlive: () => isAlive,
    isSelectable: () => true,
    // Half of the extra range gives the same value here, so narrow skills reach as far as wide
    // ones.
    getHeroAttackRange: (range: number) => range,
  } as unknown as heroObject;
  battle.setHeroToMap(hero);
  team.push(hero);
  return hero;
}

const skill = (Range: number, func = 'some', seek = 'enemy') =>
  ({ Value: { Range }, Aim: { func, seek } }) as unknown as SkillData;

/** The steps in walking order. */
const walk = (hero: heroObject, use: SkillData, limit = WAKL_STATE.common) =>
  findPath
    .findHeroPath(battle, hero, use, limit)
    .reverse()
    .map((step) => DIRECTION[step][0])
    .join('');

// With sizes of 1 and a range of 1 a target is struck at distances below 2, so the one at y 6 is
// reached from y 5, four steps up. Tracing back looks below a cell before left of it, which puts
// the upward steps last.
it.each([
  ['up to the first cell in reach', [5, 1], [5, 6], 1, 'UUUU'],
  ['nowhere when somebody is in reach', [5, 1], [5, 2], 1, ''],
  ['sideways before upwards on a slanted way', [5, 5], [8, 8], 1, 'RRUU'],
  ['towards what is too far, as far as it looked', [5, 1], [5, 20], 1, 'UUUUUUUUU'],
])('walks %s', (_, from, to, range, steps) => {
  const hero = place(ours, from[0]!, from[1]!);
  place(theirs, to[0]!, to[1]!);
  expect(walk(hero, skill(range))).toBe(steps);
});

// The start is depth 1, so a limit of n allows n − 1 steps; reaching y 14 takes 13.
it('looks further after it has found nothing', () => {
  const hero = place(ours, 5, 1);
  place(theirs, 5, 15);
  expect(walk(hero, skill(1))).toHaveLength(9);
  expect(walk(hero, skill(1), WAKL_STATE.cool)).toHaveLength(13);
});

// The mate at (3, 3) blocks the way up, and one step left would still cover column 3.
it('goes round what a large hero can not pass', () => {
  const hero = place(ours, 3, 1, 2);
  place(ours, 3, 3);
  place(theirs, 3, 7);
  expect(walk(hero, skill(1))).toBe('RUUUU');
});

it('has nowhere to go when everybody is dead', () => {
  const hero = place(ours, 5, 1);
  place(theirs, 5, 9, 1, false);
  expect(walk(hero, skill(1))).toBe('');
});

// From (5, 2) the gaps are 1 and 2, where an arc needs 2 × 1 + 2 = 4; from (6, 2) they are 0 and
// 2, which is enough.
it('needs an arc to open wide enough for what stands beside it', () => {
  const hero = place(ours, 5, 1);
  place(theirs, 7, 5);
  expect(walk(hero, skill(3, 'around'))).toBe('U');
  expect(walk(hero, skill(3, 'arcArea'))).toBe('RU');
});

it('names a rule that it does not know', () => {
  const error = vi.spyOn(console, 'error').mockReturnValue();
  const hero = place(ours, 5, 1);
  place(theirs, 5, 9);
  expect(walk(hero, skill(1, 'some', 'nobody'))).toBe('');
  expect(error).toHaveBeenCalledWith('unknow type of skillAim.seek : nobody');
});
