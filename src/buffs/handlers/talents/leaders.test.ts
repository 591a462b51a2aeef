import { beforeEach, expect, test, vi } from 'vitest';
import Talents from '../../../../content/tables/Talents';
import { BuffField, holds } from '../../../../tests/support/buffs';
import { silence } from '../../../../tests/support/silence';
import type { heroObject } from '../../../battle/heroObject';

let field: BuffField;
let leader: heroObject;
let mate: heroObject;
let fallen: heroObject;

beforeEach(silence);
beforeEach(() => {
  field = new BuffField();
  leader = field.hero('ours', 5, 18, { MATT: 55 });
  mate = field.hero('ours', 7, 18, { HP: 5555, curHP: 5000 });
  fallen = field.hero('ours', 9, 18);
  fallen.dieLogic(false);
  vi.spyOn(leader.getTeam()!, 'getTeamLeader').mockReturnValue(leader);
});

type Look = (hero: heroObject) => number;
const attri =
  (name: 'PATT' | 'MATT' | 'HP' | 'SPD' | 'EV' | 'stealHP'): Look =>
  (hero) =>
    hero.getBattleAttris()[name];
const shield: Look = (hero) => hero.getBuffMaster().getAllShield();

test.each<[id: number, what: string, look: Look, seen: [leader: number, mate: number, fallen: number]]>([
  [10, 'might', attri('PATT'), [115, 115, 100]],
  [11, 'magic', attri('MATT'), [64, 115, 100]],
  [12, 'life', attri('HP'), [11500, 6389, 10000]],
  [13, 'speed', attri('SPD'), [115, 115, 100]],
  [14, 'shields', shield, [1500, 834, 0]],
  [15, 'energy', attri('EV'), [900, 900, 0]],
  [18, 'life steal', attri('stealHP'), [150, 150, 0]],
])('the leader with talent %i gives %s to the living', (id, _what, look, seen) => {
  for (const hero of [mate, leader]) field.endow(hero, Talents[id], { certainProb: 150 });
  field.tell(mate, 'startBattle');
  expect(Object.keys(mate.getBuffMaster().getAllBuff())).toEqual([`${id}`]);
  field.tell(leader, 'startBattle');
  expect([leader, mate, fallen].map(look)).toEqual(seen);
});

test('a lonely leader grows in everything', () => {
  Object.assign(leader.basicAttris, { PDEF: 99, MDEF: 9, pCTR: 150 });
  field.endow(leader, Talents[16], { certainProb: 250 });
  field.tell(leader, 'startBattle');
  const gains = { HP: 2500, PATT: 25, MATT: 13, PDEF: 24, MDEF: 2, SPD: 25, pCTR: 37, LUCK: 50 };
  expect(leader.getBuffMaster().getTotleAttris()).toEqual(gains);
  expect(mate.getBuffMaster().getTotleAttris()).toEqual({});
});

test('every kill of the leader gives energy', () => {
  field.endow(leader, Talents[17], { certainProb: 80 });
  for (let i = 0; i < 2; i++) field.strike(leader, field.hero('theirs', 5, 20 + i), { calPDa: 99999 });
  expect([leader, mate, fallen].map(attri('EV'))).toEqual([960, 960, 0]);
  leader.dieLogic(false);
  leader.calEvent('onKillHero', {});
  expect(mate.battleAttris.EV).toBe(960);
});

test('a leader makes its team invincible after a while, once', () => {
  for (const hero of [mate, leader]) {
    field.endow(hero, Talents[19], { time: 60, totalTime: 30 });
    field.tell(hero, 'startBattle');
  }
  const isInvincible = () => holds(mate, 2113);
  expect(field.pass(mate, 120, isInvincible)).toEqual([]);
  expect(field.pass(leader, 60, isInvincible)).toEqual([[60, true]]);
  expect(field.pass(mate, 60, isInvincible)).toEqual([[33, false]]);
  expect([holds(fallen, 2113), holds(leader, 19)]).toEqual([false, false]);
});
