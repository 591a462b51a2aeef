import { beforeEach, describe, expect, test, vi } from 'vitest';
import { lost } from '../../tests/support/buffs';
import { Field, skill } from '../../tests/support/field';
import { silence } from '../../tests/support/silence';
import type { BuffEventArgs, RoutedEvent } from '../buffs/events';
import { handlers } from '../buffs/handlers';
import { calBuffObject } from './calBuffObject';
import { calObject, type HitRecord } from './calObject';
import type { HeroAttris } from './hero/attributes';
import type { heroObject } from './heroObject';
import type { ExtraRecord } from './hitExtras';
import type { SkillData } from './skillRows';
import type { Cell } from './vocabulary';

let field: Field;
beforeEach(silence);
beforeEach(() => {
  field = new Field();
});

/** One hit of a skill at once. */
function hit(
  owner: heroObject,
  target: heroObject | Cell,
  record: HitRecord,
  more: Partial<SkillData> = {},
  share?: number,
) {
  const strike = field.send(owner, skill({}, {}, {}, more), 'attack', { aimsHero: [], aimsIndex: 0 });
  calObject.getCalObject().initCal(strike, target, record, share);
}

/** Gives a hero a buff that reacts to one event. */
function react<E extends RoutedEvent>(hero: heroObject, event: E, reaction: (args: BuffEventArgs[E]) => void): void {
  const id = `react ${event}`;
  handlers[id] = { [event]: (_buff: unknown, args: BuffEventArgs[E]) => reaction(args) };
  // A hero that has the buff already would keep its handler.
  hero.getBuffMaster().getBuff(id)?.delSelf();
  hero.getBuffMaster().addBuff(hero, { GSID: id, Name: id, Handle: id, OnEvent: [event] });
}

describe('what a hit takes', () => {
  test.each<[string, Partial<HeroAttris>, Partial<HeroAttris>, HitRecord['damage'], number, number?]>([
    ['defence, less what the owner ignores', { PDEFB: 100 }, { PDEF: 500 }, { calPDa: 1000 }, 715],
    ['no defence, if the owner breaks it all', { PDEFBR: 1 }, { PDEF: 500 }, { calPDa: 1000 }, 1000],
    ['magic is withstood by its own defence', {}, { PDEF: 9000, MDEF: 1000 }, { calMFDa: 1000 }, 500],
    ['true damage by none', {}, { PDEF: 500, MDEF: 500 }, { calRPDa: 1000 }, 1000],
    ['rates of both heroes', { atkRa: 1500 }, { redRa: 500 }, { calPDa: 1000 }, 750],
    ['nobody takes less than 300 per mille', {}, { redRa: 100 }, { calPDa: 1000 }, 300],
    ['a share of the blow', {}, {}, { calPDa: 1000 }, 334, 1000 / 3],
    ['several kinds', {}, {}, { calPDa: 1000, calMDa: 10.5 }, 1011],
    ['an amount that is not a number is 1', {}, {}, { calPDa: Number.NaN }, 1],
    ['voided amounts', {}, {}, { calPDa: 'Invincible', calMDa: 5 }, 5],
  ])('%s', (_name, own, aim, damage, taken, share) => {
    const target = field.hero('theirs', 5, 20, aim);
    hit(field.hero('ours', 5, 18, own), target, { damage }, {}, share);
    expect(lost(target)).toBe(taken);
  });

  test('a part of the defence that a buff breaks for this hit', () => {
    const owner = field.hero('ours', 5, 18, { PDEFB: 100 });
    const target = field.hero('theirs', 5, 20, { PDEF: 500 });
    react(owner, 'onBeforeCal', ({ calObject }) => calObject.setPDEFBreak(200));
    hit(owner, target, { damage: { calPDa: 1000 } });
    expect(lost(target)).toBe(758);
    expect([owner.getHeroStatistics()!.PDa, target.getHeroStatistics()!.PDaGet]).toEqual([758, 758]);
  });

  test('a resistance above 1000 heals, to the credit of the target', () => {
    const owner = field.hero('ours', 5, 18);
    const target = field.hero('theirs', 5, 20, { HP: 2000 });
    target.battleAttris.curHP = 1000;
    target.heroAttriResist.FAR = 1200;
    hit(owner, target, { damage: { calMFDa: 1000 } });
    expect(target.battleAttris.curHP).toBe(1200);
    expect([owner.getHeroStatistics()!.MDa, target.getHeroStatistics()!.Cure]).toEqual([0, 200]);
  });
});

describe('luck', () => {
  test.each<[string, Partial<HeroAttris>, Partial<HeroAttris>, Record<string, number>, string, number, string[]]>([
    ['a blow', {}, {}, {}, 'calPDa', 100, ['命中', '闪避', '暴击']],
    ['a failed hit draws no more', { pHit: 400 }, {}, {}, 'calPDa', 0, ['命中']],
    ['the limit itself hits', { pHit: 500 }, {}, {}, 'calPDa', 100, ['命中', '闪避', '暴击']],
    ['dodged', {}, { pDoge: 300 }, { 闪避: 0.29 }, 'calPDa', 0, ['命中', '闪避']],
    ['not dodged', {}, { pDoge: 300 }, { 闪避: 0.31 }, 'calPDa', 100, ['命中', '闪避', '暴击']],
    [
      'a sure hand lowers the dodge',
      { pHit: 1200 },
      { pDoge: 300 },
      { 闪避: 0.11 },
      'calPDa',
      100,
      ['命中', '闪避', '暴击'],
    ],
    ['critical', { pCTR: 500, pCTD: 2000 }, {}, {}, 'calPDa', 200, ['命中', '闪避', '暴击']],
    ['a heal never misses but may be critical', { pHit: 0, pCTR: 500 }, {}, {}, 'calMCu', -150, ['命中', '暴击']],
  ])('%s', (_name, own, aim, draws, kind, taken, labels) => {
    const target = field.hero('theirs', 5, 20, aim);
    target.battleAttris.curHP = 5000;
    field.draws = draws;
    hit(field.hero('ours', 5, 18, own), target, { damage: { [kind]: 100 } });
    expect(5000 - target.battleAttris.curHP).toBe(taken);
    expect(field.drawn).toEqual(labels);
  });
});

test('buffs of both heroes speak in a fixed order, and may change the hit as it goes', () => {
  const owner = field.hero('ours', 5, 18, { pCTR: 1000, pCTD: 3000 });
  const target = field.hero('theirs', 5, 20);
  const order: string[] = [];
  react(owner, 'onBeforeCal', ({ calObject }) => {
    order.push('onBeforeCal');
    calObject.getDamageValue().calPDa = 200;
  });
  react(target, 'onBeHurt', () => order.push('onBeHurt'));
  react(target, 'onbeCritical', ({ calObject }) => {
    order.push('onbeCritical');
    calObject.setCtd(2000);
  });
  react(owner, 'onCalFixValue', ({ tempCalDamage }) => {
    order.push(`onCalFixValue ${tempCalDamage.calPDa}`);
    tempCalDamage.calPDa += 1;
  });
  react(target, 'onBeHurting', ({ damage: [kind, change], calObject }) => {
    order.push(`onBeHurting ${change}`);
    calObject.setfixValue(kind, -50);
  });
  react(target, 'onAfterHurt', ({ value }) => order.push(`onAfterHurt ${value}`));
  react(owner, 'onAfterCal', ({ calObject }) => order.push(`onAfterCal ${calObject.getFinalyDamage().calPDa}`));
  hit(owner, target, { damage: { calPDa: 1 } });
  expect(order).toEqual([
    'onBeforeCal',
    'onBeHurt',
    'onbeCritical',
    'onCalFixValue 400',
    'onBeHurting -401',
    'onAfterHurt -50',
    'onAfterCal 50',
  ]);
});

test('the kind that kills is the last one, and life is stolen by the whole blow, shields or not', () => {
  const owner = field.hero('ours', 5, 18, { stealHP: 5000 });
  owner.battleAttris.curHP = 1000;
  const target = field.hero('theirs', 5, 20, { HP: 100, curHP: 100 });
  target.addShield(target, 300);
  const killed = vi.fn();
  react(owner, 'onKillHero', killed);
  hit(owner, target, { damage: { calPDa: 250, calMDa: 400, calMFDa: 999 } });
  expect(target.getIsDead()).toBe(true);
  expect(killed).toHaveBeenCalledExactlyOnceWith({ heroObject: target });
  expect(owner.battleAttris.curHP).toBe(1000 + 250 + 400);
  hit(owner, target, { damage: { calPDa: 1 } });
  expect(killed).toHaveBeenCalledTimes(1);
});

test('a cell stands for the hero on it, if the skill strikes its side', () => {
  const owner = field.hero('ours', 5, 18);
  const mate = field.hero('ours', 7, 18);
  const enemy = field.hero('theirs', 5, 20);
  const struck = (seek: SkillData['Aim']['seek']) => {
    const before = [owner, mate, enemy].map(lost);
    for (const hero of [owner, mate, enemy]) {
      hit(owner, hero.getHeroPos(), { damage: { calPDa: 1 } }, { Aim: { func: 'area', seek } });
    }
    return [owner, mate, enemy].map((hero, i) => lost(hero) - before[i]);
  };
  expect(struck('enemy')).toEqual([0, 0, 1]);
  expect(struck('enemySelf')).toEqual([1, 0, 1]);
  expect(struck('onlyMate')).toEqual([1, 1, 0]);
  expect(struck('all')).toEqual([1, 1, 1]);
  owner.isConfusion = true;
  expect(struck('enemy')).toEqual([1, 1, 1]);
  const draws = field.drawn.length;
  hit(owner, { x: 1, y: 1 }, { damage: { calPDa: 1 } });
  expect(field.drawn).toHaveLength(draws);
});

describe('hits of buffs', () => {
  function buffHit(damage: Record<string, number>, own: Partial<HeroAttris> | null, aim: Partial<HeroAttris> = {}) {
    field.buff('2000');
    const target = field.hero('theirs', 5, 20, aim);
    const owner = own && field.hero('ours', 5, 18, own);
    if (owner) target.addHeroBuff(owner, '2000');
    const buff = target.getBuffMaster().getBuff('2000') ?? null;
    return { owner, target, result: calBuffObject.getCalBuffObject().initCalBuff(buff, target, { damage }) };
  }

  test.each<[string, Record<string, number>, Partial<HeroAttris> | null, Partial<HeroAttris>, number]>([
    ['defence, of which nothing is ignored', { calPDa: 1000 }, { PDEFB: 100, PDEFBR: 1 }, { PDEF: 500 }, 667],
    ['the rate of the hero that gave the buff', { calMPDa: 1000 }, { atkRa: 2000 }, {}, 2000],
    ['without a buff behind it, the plain rate', { calMPDa: 1000 }, null, {}, 1000],
    ['a kind that nobody knows', { calRDa: 1000 }, {}, { PDEF: 500 }, 1000],
  ])('%s', (_name, damage, own, aim, taken) => {
    const { owner, target, result } = buffHit(damage, own, aim);
    expect([lost(target), Object.values(result)]).toEqual([taken, [taken]]);
    expect(field.drawn).toEqual([]);
    if (owner) expect(owner.getHeroStatistics()).toMatchObject(taken === 667 ? { PDa: 667 } : {});
  });

  test('an enemy killed by it counts for the hero that gave the buff, as long as the buff is there', () => {
    const { owner, target } = buffHit({ calMPDa: 1 }, {});
    const killed = vi.fn();
    react(owner!, 'onKillHero', killed);
    const buff = target.getBuffMaster().getBuff('2000')!;
    react(target, 'onBeHurting', () => buff.delSelf());
    calBuffObject.getCalBuffObject().initCalBuff(buff, target, { damage: { calMPDa: 99999 } });
    expect(target.getIsDead()).toBe(true);
    expect(killed).not.toHaveBeenCalled();
  });
});

describe('extra keys', () => {
  const Value = {
    calProb: 500,
    calProb1: 1000,
    certainProb: 300,
    certainProb1: 500,
    calValue: 2,
    calPDa1: 3,
    calMCu: 4,
    calMCu1: 5,
    Time: 90,
    none: 0,
  };
  let owner: heroObject;
  let target: heroObject;

  beforeEach(() => {
    for (const id of ['2101', '2103', '2104', '2107', '2128', '2133', '2155', 'P10121']) field.buff(id);
    field.buff('2105', { AddType: 'LAYER', Value: { maxLayer: 9 } });
    field.buff('2103', { AddType: 'VALUE' });
    owner = field.hero('ours', 5, 18, { HP: 10000, curHP: 5000, EV: 3000, ESCost: 6000, pCTD: 2000 });
    target = field.hero('theirs', 8, 20, { HP: 100000, curHP: 50000, MATT: 2000 });
  });

  /** Strikes for 1000 physical and 100 magic damage; answers the amounts that were resolved. */
  function strike(extra: ExtraRecord, at: heroObject | Cell = target): Record<string, unknown> {
    let amounts = {};
    react(target, 'onBeHurt', ({ calObject }) => {
      amounts = { ...calObject.getDamageValue() };
    });
    const strike = field.send(owner, skill({}, Value), 'attack', { aimsHero: [target], aimsIndex: 0 });
    calObject.getCalObject().initCal(strike, at, { damage: { calPDa: 1000, calMDa: 100 }, extra: [extra] });
    return amounts;
  }
  const give = (hero: heroObject, id: string, times = 1, damage = {}) => {
    for (let i = 0; i < times; i++) hero.addHeroBuff(owner, id, { damage });
  };

  test.each<[ExtraRecord, Record<string, number>]>([
    [{ unknown: 1 }, { calPDa: 1000, calMDa: 100 }],
    [{ byAimMatt: ['calProb', 'calProb1'] }, { calPDa: 1000, calMDa: 1000 }],
    [{ byAimMatt: ['calProb1', 'none'] }, { calPDa: 1000, calMDa: 0 }],
    [{ byDis: [900, 2] }, { calPDa: 900, calMDa: 90 }],
    [{ byEnergy: 0.5 }, { calPDa: 1250, calMDa: 125 }],
    [{ byDamage: 'calProb1' }, { calPDa: 1001, calMDa: 101 }],
    [{ byLostHp: ['calProb', 'certainProb'] }, { calPDa: 1300, calMDa: 130 }],
    [{ selfLostHp: ['certainProb', 'certainProb'] }, { calPDa: 1500, calMDa: 150 }],
    [{ byMaxHp: 'certainProb' }, { calPDa: 4000, calMDa: 100 }],
    [{ maxHpByMSDa: 'calProb' }, { calPDa: 1000, calMDa: 100, calMSDa: 5000 }],
    [{ rateHit: ['calProb', 'calProb'] }, { calPDa: 1000, calMDa: 100, calRPDa: 5000 }],
    [{ firstHit: 1 }, { calPDa: 1500, calMDa: 150 }],
    [
      { byDis: [900, 2], rateHit: ['calProb', 'calProb'], byEnergy: 1 },
      { calPDa: 1350, calMDa: 135, calRPDa: 5000 },
    ],
  ])('%o', (extra, amounts) => {
    expect(strike(extra)).toEqual(amounts);
  });

  test('some count what the target carries, or how often they struck', () => {
    expect(strike({ byMDDa: 'calProb' }).calPDa).toBe(1000);
    give(target, '2105', 3);
    expect(strike({ byMDDa: 'calProb' }).calPDa).toBe(2500);
    expect([1, 2, 3, 4].map(() => strike({ acc: ['calValue', 'calPDa1'] }).calPDa)).toEqual([1000, 1300, 1000, 1300]);
    expect([1, 2].map(() => strike({ firstHit: 1 }).calPDa)).toEqual([1500, 1000]);
    // A record that left with its summon comes back as somebody else.
    target.uID = field.battle.getHeroUID();
    expect(strike({ firstHit: 1 }).calPDa).toBe(1500);
  });

  test('critical hits and broken defences', () => {
    const taken = (extra: ExtraRecord) => {
      target.battleAttris.curHP = 50000;
      strike(extra);
      return 50000 - target.battleAttris.curHP;
    };
    expect(taken({ doCTR: 1 })).toBe(2200);
    expect(taken({ addCTR: 'certainProb' })).toBe(1100);
    expect(taken({ addCTR: 'certainProb1', addCTD: 'calProb1' })).toBe(3300);
    Object.assign(target.basicAttris, { PDEF: 1000, MDEF: 1000 });
    expect(taken({})).toBe(550);
    expect(taken({ armorBreak: ['calProb'] })).toBe(667 + 67);
    expect(taken({ armorBreak: ['certainProb'] })).toBe(589 + 59);
    expect(taken({ MDFEBreak: 'calProb1' })).toBe(500 + 100);
  });

  test('poison feeds further damage, heals and cuts', () => {
    strike({ costPoisonlayer: ['calProb'], toxin: ['calValue', 'Time', 'calProb'] });
    expect([lost(target), field.given(target, '2155')]).toEqual([51100, undefined]);
    give(target, '2103', 2, { calMPDa: 400 });
    strike({ costPoisonlayer: ['calProb'], toxin: ['calValue', 'Time', 'calProb'] });
    expect(lost(target)).toBe(51100 + 400 + 1100);
    expect(owner.battleAttris.curHP).toBe(5200);
    expect(field.given(target, '2155')).toMatchObject({ attri: { pHPReduction: 500 }, totalTime: 90 });
  });

  test('a heal that comes before the blow tells nothing of earlier blows', () => {
    strike({});
    const told: object[] = [];
    react(owner, 'onAfterHurt', ({ calObject }) => told.push({ ...calObject!.getFinalyDamage() }));
    strike({ recoverByLostHp: ['certainProb'] });
    expect(told).toEqual([{}]);
  });

  test('the middle of an area is struck harder', () => {
    const cell = target.getHeroPos();
    expect(strike({ canter: { area: 2, prob: 'certainProb' } }, cell).calPDa).toBe(300);
    expect(strike({ canter: { area: 2, prob: 'certainProb' } }).calPDa).toBe(1000);
  });

  test('the stance decides between a stun and a bleeding', () => {
    strike({ qie: 1 });
    expect(field.drawn).not.toContain('isNoDUN');
    give(owner, 'P10121');
    strike({ qie: 1 });
    expect(field.given(target, '2101')).toMatchObject({ damage: { calPDa: 300 } });
    owner.getBuffMaster().getBuff('P10121')!.getParam().dun = 1;
    strike({ qie: 1 });
    expect([field.drawn.includes('isDUN'), field.given(target, '2107')]).toEqual([true, undefined]);
    field.draws.isDUN = 0.4;
    strike({ qie: 1 });
    expect(field.given(target, '2107')).toMatchObject({ calProb: 500 });
  });

  test.each<[ExtraRecord, { healed?: number; shield?: number; taken?: number; actionValue?: number }]>([
    [{ recoverByLostHp: ['certainProb'] }, { healed: 1500 }],
    [{ byDaAddShield: ['calProb'] }, { shield: 550 }],
    [{ xixue: 'certainProb' }, { healed: 330 }],
    [{ extraDa: ['certainProb', 'calProb'] }, { taken: 1150 }],
    [{ recover: ['calProb', 'calMCu1'] }, { healed: 400, taken: 1100 + 0.5 }],
    [{ recover: ['none', 'calMCu2'] }, { healed: 0, taken: 1100 }],
    [{ recover: ['certainProb', 'calMCu2'] }, { healed: 0, taken: 1100 + 30000 }],
    [{ recoverSpd: ['calProb', 'calValue'] }, { actionValue: 2 }],
    [{ recoverSpd: ['certainProb', 'calValue'] }, { actionValue: 0 }],
  ])('%o', (extra, { healed = 0, shield = 0, taken = 1100, actionValue = 0 }) => {
    strike(extra);
    expect({
      healed: owner.battleAttris.curHP - 5000,
      shield: owner.getBuffMaster().getAllShield(),
      taken: 50000 - target.battleAttris.curHP,
      actionValue: owner.battleAttris.actionValue,
    }).toEqual({ healed, shield, taken: Math.ceil(taken), actionValue });
  });

  test('neighbours are struck too, each by a hit of its own', () => {
    const near = field.hero('theirs', 9, 20);
    const far = field.hero('theirs', 10, 20);
    strike({ around: ['calPDa1'] });
    expect([lost(near), lost(far), lost(target)]).toEqual([300, 0, 51100]);
  });

  test('a weak target is beheaded, and its death may strengthen the owner', () => {
    const died = vi.fn();
    react(target, 'onDead', died);
    strike({ beheaded: 'certainProb', isDieAddHp: 'calProb', isDieAddCRD: 'certainProb' });
    expect([target.getIsDead(), field.given(owner, '2128')]).toEqual([false, undefined]);
    // Not yet weak enough before the damage, but after it.
    target.battleAttris.curHP = 31000;
    strike({ beheaded: 'certainProb', isDieAddHp: 'calProb', isDieAddCRD: 'certainProb' });
    expect(died).toHaveBeenCalledExactlyOnceWith({ heroObject: owner });
    expect(field.given(owner, '2128')).toMatchObject({ attri: { HP: 5000 } });
    expect(field.given(owner, '2133')).toMatchObject({ attri: { pCTD: 300 } });
  });

  test('a shining target is stunned', () => {
    strike({ isShine: 'Time' });
    expect(field.given(target, '2107')).toBeUndefined();
    give(target, '2104');
    strike({ isShine: 'Time' });
    expect(field.given(target, '2107')).toMatchObject({ totalTime: 90 });
  });
});
