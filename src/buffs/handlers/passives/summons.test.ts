import { beforeAll, expect, test } from 'vitest';
import { fight, type HeroSketch, hero } from '../../../../tests/support/battle';
import { silence } from '../../../../tests/support/silence';
import { loadTables } from '../../../../tests/support/tables';
import type { heroObject } from '../../../battle/heroObject';

beforeAll(silence);
beforeAll(loadTables);

/** A battle that has just begun. */
function begin(id: string, more: Partial<HeroSketch> = {}) {
  const scene = fight({ ours: [hero(id, { skills: [1, 1, 6], x: 6, ...more })], theirs: [hero('10101')] }).run(1);
  const [mother] = scene.ours;
  /** What she has called, and how far from her it stands */
  const called = () => scene.ours.slice(1).map((one) => [one.getHeroId(), ...way(mother!, one)]);
  return { scene, mother: mother!, called };
}

const way = (from: heroObject, to: heroObject) => [
  to.getOriData().x - from.getHeroPos().x,
  to.getOriData().y - from.getHeroPos().y,
];

function pass(one: heroObject, frames: number): void {
  for (let frame = 3; frame <= frames; frame += 3) one.calEvent('onTimeGoes', {});
}

test('an old friend of stone joins at the start', () => {
  const { scene, mother, called } = begin('10643');
  expect(called()).toEqual([['10731', 0, 2]]);
  expect(scene.ours[1]!.getMother()).toBe(mother);
});

test('a mother hatches worms before and behind her, and more for her own life until there are enough', () => {
  const { scene, mother, called } = begin('10851');
  expect(called()).toEqual([
    ['10833', 0, 4],
    ['10833', 2, 4],
    ['10833', 2, -2],
  ]);
  const before = mother.battleAttris.curHP;
  const energy = mother.battleAttris.EV;
  // Her first update is over.
  pass(mother, 474);
  expect(scene.ours).toHaveLength(4);
  pass(mother, 3);
  expect([scene.ours.length, mother.battleAttris.curHP]).toEqual([5, before - Math.ceil((before * 50) / 1000)]);
  pass(mother, 960);
  const rich = mother.battleAttris.curHP;
  expect([scene.ours.length, mother.battleAttris.EV]).toEqual([7, energy]);
  pass(mother, 480);
  expect([scene.ours.length, mother.battleAttris.EV, mother.battleAttris.curHP]).toEqual([7, energy + 6000, rich]);
});

test('from her body comes a young queen, ready to strike, who withers', () => {
  const { scene, mother } = begin('10851');
  mother.dieLogic();
  mother.beCollected();
  const queen = scene.ours.at(-1)!;
  // She leaves one cell free on each side of the body that she comes from.
  expect([queen.getHeroId(), ...way(mother, queen)]).toEqual(['10951', 1, 1]);
  expect([mother.getHeroSize(), queen.getHeroSize()]).toEqual([4, 2]);
  expect(queen.judgeEV()).toBe(true);
  const { HP, curHP } = queen.battleAttris;
  expect(curHP).toBe(HP);
  pass(queen, 63);
  expect(queen.battleAttris.curHP).toBe(HP - Math.floor(HP * 0.02));
});

test('a mirror calls copies as hurt as the hero; they call none', () => {
  const { scene, mother } = begin('11042');
  const cast = (one: heroObject) => {
    one.curSkill = one.getESkill();
    one.calEvent('onDoSkill', { heroObject: one, targets: [] });
  };
  mother.battleAttris.curHP = mother.battleAttris.HP / 2;
  cast(mother);
  const copy = scene.ours[1]!;
  expect([copy.getHeroId(), copy.getHeroHPRate()]).toEqual(['11042', 50]);
  cast(copy);
  expect(scene.ours).toHaveLength(2);
});
