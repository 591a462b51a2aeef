import { beforeAll, expect, test } from 'vitest';
import BossBuff from '../../../content/tables/BossBuff';
import storyTopics from '../../../content/tables/storyTopics';
import { fight, hero } from '../../../tests/support/battle';
import { silence } from '../../../tests/support/silence';
import { loadTables } from '../../../tests/support/tables';
import type { heroObject } from '../../battle/heroObject';
import type { BuffRow } from '../buffRow';

beforeAll(silence);
beforeAll(loadTables);

const numbers = { calTime: 1 };
const scribe = { ...storyTopics.st20, Value: numbers } as BuffRow;
const mirror = { ...BossBuff[6002], Skill: numbers } as BuffRow;

function begin(row: BuffRow, todayPass = 2008) {
  const scene = fight({ ours: [hero('10101', { x: 6 })], theirs: [hero('10101')] }).run(1);
  scene.battle.getTodayPass = () => todayPass;
  const [first] = scene.ours as [heroObject];
  first.getBuffMaster().addBuff(first, row);
  return { scene, first };
}

function pass(one: heroObject, frames: number): void {
  for (let frame = 3; frame <= frames; frame += 3) one.calEvent('onTimeGoes', {});
}

test.each([
  ['story', scribe],
  ['boss', mirror],
])('a copy of the %s comes once, as hurt as its hero, and has none itself', (_whose, row) => {
  const { scene, first } = begin(row);
  first.battleAttris.curHP = first.battleAttris.HP / 2;
  pass(first, 60);
  expect(scene.ours).toHaveLength(1);
  pass(first, 120);
  const [, copy, ...more] = scene.ours as [heroObject, heroObject];
  expect([copy.getHeroId(), copy.getHeroHPRate(), copy.getMother(), more]).toEqual(['10101', 50, first, []]);
  copy.getBuffMaster().addBuff(copy, row);
  pass(copy, 120);
  expect(scene.ours).toHaveLength(2);
});

test('whoever rises when the time has come is copied when it stands', () => {
  const { scene, first } = begin(scribe);
  first.dieLogic(false);
  first.updateAttri('curHP', 100);
  first.setHeroRise();
  pass(first, 120);
  expect(scene.ours).toHaveLength(1);
  while (!first.getIsAlive()) first.doHeroUpdate(0);
  pass(first, 3);
  expect(scene.ours).toHaveLength(2);
});

test("the last gate of the story has no room for copies, but a boss's own", () => {
  const count = (row: BuffRow) => {
    const { scene, first } = begin(row, 2009);
    pass(first, 120);
    return scene.ours.length;
  };
  expect([count(scribe), count(mirror)]).toEqual([1, 2]);
});
