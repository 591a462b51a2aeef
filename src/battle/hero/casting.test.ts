import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Field, skill } from '../../../tests/support/field';
import type { heroObject } from '../heroObject';
import type { CastCondition, HandleRow, SkillData } from '../skillRows';
import { ACTIONMAX, ControlType, HEROSTATE, Vector2D } from '../vocabulary';

const damage = { damage: ['calPDa'] };
const normal = skill(damage, { Range: 1, calPDa: 1 }, {}, { GSID: 'N1', SkillBehavior: { end: 30 } });
const energy = skill(damage, { Range: 3, calPDa: 2 }, {}, { GSID: 'E1', SkillBehavior: { end: 30 } });

const handle = (more: Partial<HandleRow> = {}): HandleRow => ({ delay: 10, do: 3, endTime: 3, ...more });
const withHandles = (Handle: Record<string, HandleRow>, more: Partial<SkillData> = {}): SkillData => ({
  ...energy,
  Handle,
  ...more,
});

let field: Field;
let hero: heroObject;
let near: heroObject;

beforeEach(() => {
  field = new Field();
  hero = field.hero('ours', 5, 5, { EV: 6000, actionValue: ACTIONMAX, SPD: 0 });
  near = field.hero('theirs', 5, 6);
  Object.assign(hero, { NSkill: { ...normal }, ESkill: { ...energy }, skillFace: new Vector2D(0, 1) });
  hero.curSkill = hero.ESkill;
});

const frames = () => hero.prepareHandle.map(({ frame }) => frame);

describe('which skill starts', () => {
  const events = () => {
    const heard: string[] = [];
    vi.spyOn(hero.buffMaster, 'calBuffOnEvent').mockImplementation((event) => {
      heard.push(event);
    });
    return heard;
  };

  it('the energy skill first, the normal attack once it is done', () => {
    const heard = events();
    hero.doHeroUpdate(0);
    expect(hero.getIsInESkill()).toBe(true);
    expect(heard).toEqual(['onTimeGoes', 'onBeforeSkill', 'onDoSkill']);
    expect(hero.battleAttris).toMatchObject({ EV: 0, actionValue: ACTIONMAX });
    for (let frame = 3; frame <= 33; frame += 3) hero.doHeroUpdate(frame);
    expect(hero.heroState).toBe(HEROSTATE.RELEX);
    hero.doHeroUpdate(36);
    expect(hero.curSkill).toBe(hero.NSkill);
    expect(hero.battleAttris.actionValue).toBe(0);
  });

  it('the normal attack when the energy skill finds nobody, at the price of a second look', () => {
    hero.ESkill = { ...energy, Aim: { func: 'some', seek: 'cureMate' } };
    const heard = events();
    hero.doHeroUpdate(0);
    expect(hero.curSkill).toBe(hero.NSkill);
    expect(heard).toEqual(['onTimeGoes', 'onBeforeSkill', 'onBeforeSkill', 'onDoSkill']);
  });

  it.each([
    { what: 'silenced', control: ControlType.silent, casts: 'N1' },
    { what: 'barred from attacking', control: ControlType.canAttack, casts: 'E1' },
  ])('$what: $casts', ({ control, casts }) => {
    hero.setControlled(control, null, true);
    hero.doHeroUpdate(0);
    expect(hero.curSkill.GSID).toBe(casts);
  });

  it('the attack that a buff puts in place of the normal one', () => {
    hero.battleAttris.EV = 0;
    const loaded = { ...normal, GSID: 'B1' };
    vi.spyOn(hero.buffMaster, 'calBuffOnEvent').mockImplementation((event) => {
      if (event === 'onBeforeSkill') hero.setNSkill(loaded);
    });
    hero.doHeroUpdate(0);
    expect(hero.prepareHandle[0].skillData.GSID).toBe('B1');
  });

  it('none when barred from attacking without energy', () => {
    hero.setControlled(ControlType.canAttack, null, true);
    hero.battleAttris.EV = 0;
    hero.doHeroUpdate(0);
    expect([hero.heroState, hero.countFrame]).toEqual([HEROSTATE.RELEX, 0]);
  });
});

describe('a cast', () => {
  it('strikes at the first turn after each strike is due', () => {
    const sent = vi.spyOn(field.battle, 'addSkillObject');
    hero.ESkill = withHandles({ attack: handle(), attack2: handle({ delay: 12 }), attack3: handle({ delay: 13 }) });
    const sentBy = [0, 3, 6, 9, 12, 15].map((frame) => {
      hero.doHeroUpdate(frame);
      return sent.mock.calls.length;
    });
    expect(sentBy).toEqual([0, 0, 0, 0, 2, 3]);
  });

  it('repeats a series for as long as it lasts', () => {
    hero.curSkill = withHandles({ seriesAttack: handle({ stayTime: 100, interval: 30 }) });
    hero.addPrepareHandle(6, [near]);
    expect(frames()).toEqual([16, 46, 76]);
    expect(hero.doSkillEndTime).toBe(6 + 30 + 90);
  });

  it('repeats a series as often as its value says', () => {
    const series = handle({ stayTime: 0, interval: 9, times: 'calValue' });
    hero.curSkill = withHandles({ seriesAttack: series }, { Value: { calValue: 2 } });
    hero.addPrepareHandle(0, [near]);
    expect(frames()).toEqual([10, 19]);
    expect(hero.doSkillEndTime).toBe(48);
  });

  it('keeps the numbers with which it was prepared', () => {
    hero.addPrepareHandle(0, [near]);
    hero.ESkill.Value.calPDa = 99;
    expect(hero.prepareHandle[0].skillData.Value.calPDa).toBe(2);
  });

  it('breaks off when one of its targets has died, after those before it', () => {
    const other = field.hero('theirs', 6, 6);
    const sent = vi.spyOn(field.battle, 'addSkillObject');
    hero.curSkill = withHandles({ attack: handle(), attack2: handle({ delay: 99 }) });
    hero.addPrepareHandle(0, [near, other]);
    hero.setHeroState(HEROSTATE.DOSKILL);
    other.dieLogic();
    hero.doHeroUpdate(12);
    expect(sent).toHaveBeenCalledTimes(1);
    hero.doHeroUpdate(15);
    expect([hero.heroState, hero.prepareHandle]).toEqual([HEROSTATE.RELEX, []]);
  });
});

describe('conditions', () => {
  const prepare = (type: CastCondition, Value: Record<string, number>) => {
    hero.ESkill = withHandles({ fly: handle({ condition: [{ type }] }) }, { Value: { Range: 3, ...Value } });
    hero.curSkill = hero.ESkill;
    hero.addPrepareHandle(0, [near]);
  };

  it.each([
    { what: 'drops the strike at a healthier target, without a draw', hp: 5000, draw: 0, strikes: 0, draws: 0 },
    { what: 'keeps it by chance', hp: 10000, draw: 0.5, strikes: 1, draws: 1 },
    { what: 'drops it by chance', hp: 10000, draw: 0.6, strikes: 0, draws: 1 },
  ])('compareHpHeight $what', ({ hp, draw, strikes, draws }) => {
    hero.battleAttris.curHP = hp;
    field.draws.说明没打出第三次攻击 = draw;
    prepare('compareHpHeight', { calProb: 500 });
    expect([hero.prepareHandle.length, field.drawn.length]).toEqual([strikes, draws]);
  });

  it('randomNum strikes on for as long as it is lucky, at most fifty times', () => {
    prepare('randomNum', { calProb: 1000 });
    expect(hero.prepareHandle).toHaveLength(51);
    expect(field.drawn).toHaveLength(51);
    expect(frames().slice(0, 2)).toEqual([25, 40]);
    expect(hero.doSkillEndTime).toBe(30 + 50 * 15);
  });

  it('randomNum stops at the first unlucky draw', () => {
    prepare('randomNum', { calProb: 499 });
    expect([frames(), field.drawn]).toEqual([[10], ['randomNum']]);
  });

  /** The hero's buffs, with a record of their own. */
  const carry = (id: string, param: object) => {
    field.buff(id);
    hero.addHeroBuff(hero, id);
    Object.assign(hero.buffMaster.getBuff(id)!.getParam(), param);
  };

  it('accumulation strikes once more for every charge', () => {
    carry('P10641', { times: 3 });
    prepare('accumulation', {});
    expect(frames()).toEqual([17.5, 25, 10]);
    expect(hero.doSkillEndTime).toBe(45);
  });

  it('accumulation2 lets the stored fireworks fly', () => {
    carry('P10143', { lastTimes: 1, skillData: withHandles({ fly: handle({ delay: 6 }) }, { GSID: 'B1' }) });
    prepare('accumulation2', { calValue: 2 });
    expect(hero.prepareHandle.map(({ skillData, frame }) => [skillData.GSID, frame])).toEqual([
      ['B1', 9],
      ['B1', 12],
      ['E1', 10],
    ]);
    expect(hero.doSkillEndTime).toBe(30 + 9);
  });

  it('accumulation2 gives the energy back when the fireworks find nobody', () => {
    carry('P10143', { lastTimes: 1, skillData: withHandles({}, { Aim: { func: 'some', seek: 'cureMate' } }) });
    hero.battleAttris.EV = 0;
    prepare('accumulation2', { calValue: 2 });
    expect([hero.battleAttris.EV, hero.param.accumulation2]).toEqual([6000, true]);
  });
});
