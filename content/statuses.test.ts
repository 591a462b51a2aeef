import { afterEach, expect, test, vi } from 'vitest';
import type { heroObject } from '../src/battle/heroObject';
import { cfgMgr } from '../src/core/cfgMgr';
import { Field, skill } from '../tests/support/field';
import Buff from './tables/Buff';

afterEach(() => vi.restoreAllMocks());

/** All that anybody says when he gives a status. */
const Value = Object.fromEntries([
  ...['calTime', 'calTime1', 'totalTime'].map((name) => [name, 60]),
  ...['calValue', 'calValue1', 'calProb', 'calProb1', 'calProb2', 'certainProb', 'certainProb1'].map((name) => [
    name,
    100,
  ]),
  ...['Range', 'Range1', 'calPDa', 'calMIDa', 'calMSDa', 'calMCu', 'add', 'prob'].map((name) => [name, 2]),
]);
const damage = { calPDa: 10, calRMDa: 10, calMPDa: 10, calMFDa: 10, calMDa: 10 };
const attri = {
  HP: 10,
  PATT: 10,
  MATT: 10,
  PDEF: 10,
  MDEF: 10,
  SPD: 10,
  LUCK: 10,
  pCTR: 10,
  redRa: 10,
  pHPReduction: 10,
};
const buffData = { time: 'calTime', param: { HP: 'certainProb', frezze: 'calProb' } };

/** A status as its dialog tells it, numbers put in for names. */
function told(hero: heroObject, id: string): string {
  let text = Buff[id].Intro!;
  const numbers = { ...Buff[id].Value, ...hero.getBuffMaster().getBuff(id)?.getParam() };
  for (const [name, number] of Object.entries(numbers)) text = text.replace(name, String(number));
  return text;
}

test.each(Object.entries(Buff))('status %s can be borne, and tells all its numbers', (id, { Name }) => {
  const error = vi.spyOn(console, 'error');
  vi.spyOn(console, 'log').mockImplementation(() => {});
  const field = new Field();
  cfgMgr.jsonData.Buff = Buff;
  const hero = field.hero('ours', 5, 18, { PDEF: 100, MDEF: 100 });
  hero.heroData = { s: [1, 1, 1] } as never;
  hero.ESkill = skill({}, Value);
  hero.correctSkillData = () => skill({}) as never;
  hero.addHeroBuff(hero, id, { damage, attri, Value, buffData, priorTarget: hero });
  expect(told(hero, id), Name).not.toMatch(/[A-Za-z]/);
  for (let i = 0; i < 200; i++) hero.calEvent('onTimeGoes', {});
  expect(error).not.toHaveBeenCalled();
});
