/*
 * Checks strikes on a simulated field, in two groups. The first sends a strike and lets frames
 * pass, watching when heroes lose health and when nothing is left in flight. The second calls
 * `cal()` on the strike at once and compares what its operations did to health, attributes, buffs
 * and further skills. Both work on `field` and `owner`, made anew for each test; random draws are
 * set by name in `field.draws` and read back in `field.drawn`.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { lost } from '../../tests/support/buffs';
import { Field, skill } from '../../tests/support/field';
import { silence } from '../../tests/support/silence';
import { cfgMgr } from '../core/cfgMgr';
import type { heroObject } from './heroObject';
import type { HandleRow, SkillData } from './skillRows';
import { Vector2D } from './vocabulary';

let field: Field;
let owner: heroObject;
beforeEach(silence);
beforeEach(() => {
  field = new Field();
  owner = field.hero('ours', 5, 18);
});

/**
 * The operation names an entry of `Value` instead of holding a number: the 1 of `calPDa1` costs a
 * target 100 health in these tests.
 */
const blow = { damage: ['calPDa1'] };
const Value = { calPDa1: 1, count: 2 };

describe('how skills fly', () => {
  /** Frames at which heroes are hurt, and the one after which the skill is gone. */
  function fly(handleName: string, handle: Partial<HandleRow>, targets: heroObject[], more: Partial<SkillData> = {}) {
    const data = skill(blow, Value, handle, more);
    field.send(owner, data, handleName, { aimsHero: targets, aimsIndex: 0 });
    const hits: number[] = [];
    let gone: number | undefined;
    const taken = () => [...field.battle.getAllHeroes()].reduce((sum, hero) => sum + lost(hero), 0);
    let before = taken();
    // Each frame is compared with the one before, so heroes hurt in the same frame give one entry.
    // What still flies after 400 frames leaves `gone` undefined.
    field.run(400, (frame) => {
      if (taken() > before) hits.push(frame);
      before = taken();
      if (field.flying() === 0) gone ??= frame;
    });
    return { hits, gone };
  }

  // After the title come the kind of strike, its row, the frames with a hit and the frame at which
  // it is gone. The expected frames are multiples of 3: a `do` of 10 hits at 9 and, with an
  // `endTime` of 20, is gone at 30. With a `do` of 0 it neither hits nor leaves.
  test.each<[string, string, Partial<HandleRow>, number[], number | undefined]>([
    ['a blow lands at its moment', 'attack', { do: 3 }, [0], 6],
    ['later', 'attack', { do: 10, endTime: 20 }, [9], 30],
    ['never at moment 0', 'attack', { do: 0 }, [], undefined],
    ['a shot when it arrives', 'fly', { speed: 10 }, [9], 12],
    ['on a curve, however far it is', 'bezier', { speed: 10 }, [39], 42],
    ['a link some time after', 'linking', { speed: 10, do: 6 }, [15], 18],
    ['a handle may carry digits', 'attack2', { do: 3 }, [0], 6],
    ['awayls strikes nobody', 'awayls', { do: 3 }, [], 6],
  ])('%s: %s', (_name, handleName, handle, hits, gone) => {
    const target = field.hero('theirs', 5, 20);
    const data = skill(blow, Value, handle);
    // One row under both keys, so the case with digits differs from the first case by name alone
    // and must give the same frames.
    data.Handle.attack2 = data.Handle.attack;
    expect(fly(handleName, handle, [target], { Handle: data.Handle })).toEqual({ hits, gone });
  });

  test('one that is said to be made later stays for longer', () => {
    const aims = { aimsHero: [field.hero('theirs', 5, 20)], aimsIndex: 0 };
    // Without `creatTime` this strike is gone at frame 6, the seventh. The 30 puts that off by as
    // many frames, so it still flies after 30 and has left after 37.
    field.send(owner, skill(blow, Value, { do: 3 }), 'attack', { ...aims, creatTime: 30 });
    field.run(30);
    expect(field.flying()).toBe(1);
    field.run(7);
    expect(field.flying()).toBe(0);
  });

  test('a handle that nobody knows is reported and given back', () => {
    const data = skill(blow);
    expect(fly('spin', {}, [], { Handle: { spin: data.Handle.attack } })).toEqual({ hits: [], gone: 0 });
    expect(console.error).toHaveBeenCalledWith('init : handle类型错误N1');
  });

  test('a shot follows a single target, but flies where the first of several stood', () => {
    const [target, other] = [field.hero('theirs', 5, 20), field.hero('theirs', 7, 20)];
    // Puts the target back at row 20 first, since the call before left it at row 30. It moves
    // again only after the shot is sent, so the result tells whether the aim moved along.
    const arrival = (targets: heroObject[]) => {
      target.setPos({ x: 5, y: 20 });
      target.setHeroCanterVec();
      const shot = field.send(owner, skill(blow, Value), 'fly', { aimsHero: targets, aimsIndex: 0 });
      target.setPos({ x: 5, y: 30 });
      field.run(120);
      return shot.getTargetPos().y;
    };
    expect(arrival([target])).toBe(29.5 * 50);
    expect(arrival([target, other])).toBe(19.5 * 50);
  });

  test('a shot through heroes strikes as many as it may, each once, and not its own side', () => {
    // This hero of the owner's side stands first in the path. If it used up one of the two strikes
    // that `count` allows, the enemy at row 23 would stay unhurt.
    field.hero('ours', 5, 20);
    const enemies = [21, 23, 25].map((y) => field.hero('theirs', 5, y, {}, 1));
    fly('flyLine', { continue: 'count' }, [enemies[0]]);
    expect(enemies.map(lost)).toEqual([100, 100, 0]);
    // Begun without a count it is never stopped, until it leaves the field.
    const { gone } = fly('flyLine', { continue: 'none' }, [enemies[0]], { Value: { ...Value, none: 0 } });
    expect(enemies.map(lost)).toEqual([200, 200, 100]);
    expect(gone).toBeGreaterThan(0);
  });

  test('beams strike all heroes on their way, flashes those between two points', () => {
    const enemies = [20, 22, 30].map((y) => field.hero('theirs', 5, y));
    const aside = field.hero('theirs', 8, 22);
    fly('line', { width: 1 }, [enemies[0]]);
    expect([...enemies, aside].map(lost)).toEqual([100, 100, 100, 0]);
    // `oriVes` puts one end of the flash on the hero at row 22. Rows 20 and 22 are struck a second
    // time, while row 30 lies beyond that end and stays at 100.
    fly('flashAttack', {}, [enemies[0]], { oriVes: new Vector2D(enemies[1].heroVec.x, enemies[1].heroVec.y) });
    expect([...enemies, aside].map(lost)).toEqual([200, 200, 100, 0]);
  });

  test('a scattered start draws twice, before the curve does', () => {
    const target = field.hero('theirs', 5, 20);
    const condition = [{ type: 'randomStartPos' as const }];
    field.draws.type = 0.25;
    const shot = field.send(owner, skill(blow, Value, { condition }), 'bezier', { aimsHero: [target] });
    // Names are recorded in the order of drawing, so a draw that is added, dropped or moved fails
    // here even if the shot still flies well.
    expect(field.drawn).toEqual(['type', 'type', 'skill BEZIER']);
    expect([shot.startPos.x - owner.heroVec.x, shot.startPos.y - owner.heroVec.y]).toEqual([-13, -13]);
  });

  test('a handle may run only some of the operations', () => {
    const target = field.hero('theirs', 5, 20);
    // Both operations together would cost 200; the 100 below shows that `damage1` ran alone.
    field.send(owner, skill({ ...blow, damage1: ['calPDa1'] }, Value, { cal: ['damage1'] }), 'attack', {
      aimsHero: [target],
      aimsIndex: 0,
    });
    field.run(1);
    expect(lost(target)).toBe(100);
  });
});

describe('what skills do', () => {
  const values = {
    calPDa1: 2,
    calPDa2: 1,
    calMCu: 3,
    calProb: 300,
    certainProb: 400,
    calValue: 7,
    totalTime: 90,
    Range: 2,
    layers: 4,
    two: 2,
    always: 1000,
  };
  let targets: heroObject[];

  beforeEach(() => {
    // Operations give buffs by fixed ids, so the rows must exist before a strike: `2000` carries
    // stolen `SPD`, `2103` the poison, `2126` and `P10242` what strengthens the owner.
    for (const id of ['2000', '2103', '2126', '900', 'Text']) field.buff(id, id === '2000' ? { AddType: 'VALUE' } : {});
    Object.assign(cfgMgr.jsonData.PSkill, { P10242: { GSID: 'P10242', Handle: 'Mark' } });
    targets = [20, 22, 24].map((y) => field.hero('theirs', 5, y, { EV: 6000, actionValue: 500 }));
  });

  /** Strikes once, all targets or one. */
  function strike(Cal: SkillData['Cal'], more: Partial<SkillData> = {}, aims = targets, handle = 'attack'): void {
    const data = skill(Cal, values, {}, { Aim: { func: 'around', seek: 'enemy' }, ...more });
    const cells = more.Aim?.func === 'area' ? aims.map((hero) => hero.getHeroPos()) : undefined;
    // Calling `cal()` directly applies the operations at once, without waiting for the moment of
    // the hit.
    field.send(owner, data, handle, cells ? { aimsPos: cells } : { aimsHero: aims }).cal();
  }

  // In the first case 2 and 1 add up to 300, which `doCTR` raises to 450. `totalDamage` splits 100
  // among three targets and rounds 33.3 up to 34. `calPDa9` is not in `values`.
  test.each<[string, SkillData['Cal'], number[]]>([
    ['values of one kind add up', { damage: ['calPDa1', 'calPDa2', { doCTR: 1 }] }, [450, 450, 450]],
    ['only heroes', { effectDamage: ['calPDa2'] }, [100, 100, 100]],
    ['shared by all', { totalDamage: ['calPDa2'] }, [34, 34, 34]],
    ['in the order of the row', { damage: ['calPDa1'], damage1: ['calPDa2'] }, [300, 300, 300]],
    ['a missing value is 1', { damage: ['calPDa9'] }, [1, 1, 1]],
  ])('damage: %s', (_name, Cal, taken) => {
    strike(Cal);
    expect(targets.map(lost)).toEqual(taken);
  });

  test('areas strike a hero on each cell that it covers, and share one blow among the cells', () => {
    const large = field.hero('theirs', 8, 20, {}, 2);
    // The hero of size 2 covers all four cells and is met once on each: 4 * 100 for `damage`, 4 *
    // 25 for `totalDamage`.
    const aimsPos = [8, 9].flatMap((x) => [20, 21].map((y) => ({ x, y })));
    const area = (Cal: SkillData['Cal'], seek: SkillData['Aim']['seek'] = 'enemy') => {
      const before = lost(large);
      field.send(owner, skill(Cal, values, {}, { Aim: { func: 'area', seek } }), 'attack', { aimsPos }).cal();
      return lost(large) - before;
    };
    expect(area({ damage: ['calPDa2'] })).toBe(400);
    expect(area({ effectDamage: ['calPDa2'] })).toBe(0);
    expect(area({ totalDamage: ['calPDa2'] })).toBe(100);
    expect([area({ totalDamage: ['calPDa2'] }, 'mate'), area({ totalDamage: ['calPDa2'] }, 'allNoSelf')]).toEqual([
      0, 100,
    ]);
  });

  test('a cure skips its first entry, and toSelf turns to the owner', () => {
    // Lowered to leave room for the cure. `calMCu` adds 3 * 100 and gives 5300; with the skipped
    // `calPDa1` it would be 5500.
    targets[0].battleAttris.curHP = 5000;
    strike({ cure: ['calPDa1', 'calMCu'], toSelf: { damage: ['calPDa2'], cure: ['', 'calMCu'] } }, {}, [targets[0]]);
    expect([targets[0].battleAttris.curHP, lost(owner)]).toEqual([5300, 100]);
  });

  test('buffs: numbers first, a roll for every target, and all that the skill says about them', () => {
    const spec = { prob: 'calProb', effectV: 'calPDa1', attri: { SPD: 'calProb', HP: 'calValue' }, layer: 'layers' };
    field.draws.addBuff = 0.3;
    // JavaScript walks whole-number keys first, so 900 comes before `Text` although it is written
    // second. Two buffs on two targets make four draws: even a chance of 0 is rolled.
    strike({ addBuff: { Text: { prob: 0 }, 900: spec } }, {}, targets.slice(0, 2));
    expect(field.drawn).toEqual(['addBuff', 'addBuff', 'addBuff', 'addBuff']);
    // `effectV` turns 2 into 200 damage and `layer` is replaced by its number. `SPD` is read in
    // tenths, 300 as 30, while `HP` keeps its 7.
    expect(field.given(targets[1], '900')).toEqual({
      damage: { calPDa: 200 },
      Value: values,
      buffData: { ...spec, layer: 4 },
      totalTime: 90,
      attri: { SPD: 30, HP: 7 },
    });
    expect(field.given(targets[1], 'Text')).toBeUndefined();
    field.draws.addBuff = 0;
    strike({ addBuff: { Text: { prob: 999 } } });
    expect(field.given(targets[0], 'Text')).toBeUndefined();
    strike({ addBuff: { Text: { prob: 1000 } } });
    expect(field.given(targets[0], 'Text')).toMatchObject({ damage: {}, attri: {} });
  });

  // A theft lists the attribute, the chance in thousandths, what the target loses and what the
  // owner gains; the last two columns are what each then has. For `actionValue` both amounts are 7
  // * 60 = 420, leaving 80 of 500. A loss of 4.2 `SPD` is rounded up to 5.
  test.each<[any[], (hero: heroObject) => number, number, number]>([
    [['Shield', 1000, 'calPDa2', 'calPDa1'], (hero) => hero.getBuffMaster().getAllShield(), 200, 100],
    [['EV', 1000, 'calProb', 3], (hero) => hero.battleAttris.EV, 180, 6000 - 30 * 60],
    [['actionValue', 1000, 'calValue', 'calValue'], (hero) => hero.battleAttris.actionValue, 420, 80],
    [['SPD', 1000, 4.2, 6], (hero) => field.given(hero, '2000')?.attri?.SPD ?? 0, 6, -5],
    [['HP', 1000, 5, 'calPDa2'], (hero) => hero.battleAttris.curHP, 1100, 10000],
    [['SPD', 'calProb', 5, 5], (hero) => field.given(hero, '2000')?.attri?.SPD ?? 0, 0, 0],
  ])('theft of %o', (steal, read, owned, left) => {
    owner.battleAttris.curHP = 1000;
    strike({ steal }, {}, [targets[0]]);
    expect([read(owner), read(targets[0])]).toEqual([owned, left]);
  });

  test('a failed theft ends it for all that are left', () => {
    strike({ steal: ['SPD', 'calProb', 1, 1] });
    // One draw for three targets: after the first failure the other two are not even rolled for.
    expect(field.drawn).toEqual(['steal']);
  });

  test('poison is not renewed; some skills only strengthen their owner', () => {
    strike({ poison: ['calPDa1'], armedMight: 1, holyGuard: 1 }, {}, [targets[0]]);
    expect(field.given(targets[0], '2103')).toMatchObject({ damage: { calPDa1: 2 }, Value: values });
    expect(field.given(owner, '2126')).toMatchObject({ Value: { calProb: 300, calProb1: undefined } });
    expect(field.given(owner, 'P10242')).toMatchObject({ isOnSkill: true });
    // Blanking `param` marks the buff that is already there. A second poisoning that renewed it
    // would fill `param` again, so the `null` below shows that it was left alone.
    targets[0].getBuffMaster().getBuff('2103')!.getData().param = null;
    strike({ poison: ['calPDa1'] }, {}, [targets[0]]);
    expect(field.given(targets[0], '2103')).toBeNull();
  });

  test('lightning jumps on to heroes not yet struck, as often as it may', () => {
    const Cal = { damage: ['calPDa2'], lightning: ['always', 'two'] };
    const far = field.hero('theirs', 13, 22);
    const data = skill(Cal, { ...values, two: 2 }, {}, { Aim: { func: 'some', seek: 'enemy' } });
    data.Cal.lightning[0] = 1000;
    field.send(owner, data, 'attack', { aimsHero: [targets[0]], aimsIndex: 0 });
    field.run(200);
    // The strike hurts the first hero and two jumps reach the next two. That uses up `two`, so the
    // fourth is spared.
    expect([...targets, far].map(lost)).toEqual([100, 100, 100, 0]);
    expect([data.curlink, field.flying()]).toEqual([2, 0]);
    field.draws.lightning = 0.5;
    strike({ lightning: ['certainProb', 'two'] }, {}, [targets[0]]);
    // The draw of 0.5 is above the chance of 400 in 1000, so no link is added and only the strike
    // itself is in flight.
    expect(field.flying()).toBe(1);
  });

  test('summons stand beside their mother, and her buffs see them first', () => {
    Object.assign(cfgMgr.jsonData, { Heroes: { 10701: { Size: 1 }, 10702: { Size: 2 } } });
    owner.heroFace = 'north';
    owner.getSummonHeroData = (id) => ({ ID: id }) as never;
    // The spy takes over the spawning, so no hero joins the team and only the data passed in is
    // compared.
    const spwanHero = vi.spyOn(owner.getTeam()!, 'spwanHero').mockReturnValue(owner);
    field.draws.summoning = 0.3;
    strike({ summoning: ['two', '10701', 'none', '10702'] });
    strike({ summoning: ['calPDa2', '10701', 'calProb', '10702'] });
    const spawned = spwanHero.mock.calls.map(([{ heroData }]) => heroData);
    // `two` brings two heroes and `calPDa2` one, which the draw of 0.3 against the 300 of
    // `calProb` turns into 10702. Each stands beside the owner's column 5 by its own size: 5 - 1 =
    // 4, or 5 - 2 = 3.
    expect(spawned).toEqual([
      { ID: '10701', x: 4, y: 18 },
      { ID: '10701', x: 4, y: 18 },
      { ID: '10702', x: 3, y: 18 },
    ]);
  });
});
