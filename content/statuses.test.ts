import { afterEach, expect, test, vi } from 'vitest';
import type { heroObject } from '../src/battle/heroObject';
import { cfgMgr } from '../src/core/cfgMgr';
import { sayAll } from '../tests/support/buffs';
import { Field, skill } from '../tests/support/field';
import Buff from './tables/Buff';

afterEach(() => vi.restoreAllMocks());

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
  const given = sayAll(hero);
  hero.ESkill = skill({}, given.Value!);
  hero.correctSkillData = () => skill({}) as never;
  hero.addHeroBuff(hero, id, given);
  expect(told(hero, id), Name).not.toMatch(/[A-Za-z]/);
  for (let i = 0; i < 200; i++) hero.calEvent('onTimeGoes', {});
  expect(error).not.toHaveBeenCalled();
});
