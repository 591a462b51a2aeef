import { beforeEach, describe, expect, test, vi } from 'vitest';
import { silence } from '../../tests/support/silence';
import type { heroObject } from '../battle/heroObject';
import { buffMaster } from './buffMaster';
import type { buffObject } from './buffObject';
import { type BuffApplication, type BuffRow, providerType } from './buffRow';
import type { RoutedEvent } from './events';
import type { BuffHandler } from './handler';
import { handlers } from './handlers';
import { passInterval, passTime, standardTotal, startIntervals, startTimer } from './timers';

/** As much of a hero as its buffs ask for. */
function wearer(): heroObject {
  const master = buffMaster.getBuffMasterObj();
  const hero = {
    getBattleMgr: () => null,
    getItemCom: () => null,
    getBuffMaster: () => master,
    getBattleAttris: vi.fn(() => ({ PATT: 200, MATT: 100 })),
    countBattleResist: vi.fn(),
  } as unknown as heroObject;
  master.initBuffMater(hero);
  return hero;
}

/** Handlers of the test, for as long as it runs. */
function handle(own: Record<string, BuffHandler>): void {
  Object.assign(handlers, own);
}

const row = (GSID: number | string, Handle = 'Note', more: Partial<BuffRow> = {}): BuffRow => ({
  GSID,
  Name: String(GSID),
  Handle,
  OnEvent: ['onTimeGoes'],
  ...more,
});

let hero: heroObject;
let master: buffMaster;
/** What the handler "Note" was called for */
let notes: string[];
const pass = (event: RoutedEvent = 'onTimeGoes') => {
  notes = [];
  master.calBuffOnEvent(event, {} as never);
  return notes;
};

beforeEach(silence);
beforeEach(() => {
  hero = wearer();
  master = hero.getBuffMaster();
  notes = [];
  const note = (buff: buffObject) => notes.push(String(buff.getID()));
  handle({ Note: { initBuff: (buff) => notes.push(`+${buff.getID()}`), onTimeGoes: note, onDead: note } });
});

describe('the order of buffs at an event', () => {
  test('whole numbers rise, texts follow as they came, and one that comes back is last', () => {
    for (const id of ['P10201', 2114, 'Assassin', '1351']) master.addBuff(hero, row(id));
    expect(pass()).toEqual(['1351', '2114', 'P10201', 'Assassin']);
    master.addBuff(hero, row('P10201'));
    expect(pass()).toEqual(['1351', '2114', 'P10201', 'Assassin']);
    master.getBuff('P10201')!.delSelf();
    master.addBuff(hero, row('P10201'));
    expect(pass()).toEqual(['1351', '2114', 'Assassin', 'P10201']);
  });

  test('in a pass, deleted buffs are passed over and new ones wait for the next', () => {
    handle({
      Swap: {
        onTimeGoes() {
          master.getBuff('B')?.delSelf();
          master.addBuff(hero, row('C'));
        },
      },
    });
    master.addBuff(hero, row('A', 'Swap'));
    master.addBuff(hero, row('B'));
    expect(pass()).toEqual(['+C']);
    expect(console.log).toHaveBeenCalledWith('缺少buffId: B');
    expect(pass()).toEqual(['+C', 'C']);
  });

  test('only listed events arrive, and a misspelt one is reported', () => {
    master.addBuff(hero, row('A', 'Note', { OnEvent: ['onDead', 'onDaed' as 'onDead'] }));
    expect(pass('onTimeGoes')).toEqual([]);
    expect(pass('onDead')).toEqual(['A']);
    expect(console.error).toHaveBeenCalled();
  });

  test('a buff that deletes itself at once is never held', () => {
    handle({ Refused: { initBuff: (buff) => buff.delSelf() } });
    master.addBuff(hero, row('A', 'Refused'));
    expect(master.isHaveBuff('A')).toBe(false);
    expect(pass()).toEqual([]);
  });
});

test('a buff deleted while its handler runs keeps its fields, and is used again only after the outermost event', () => {
  let during: unknown[] = [];
  handle({
    Vanish: {
      onTimeGoes(buff) {
        buff.delSelf();
        buff.delSelf();
        master.addBuff(hero, row('New'));
        buff.setBuffAttri('PATT', 5);
        buff.sendBuffAttri(providerType.SKILL);
        during = [buff.getFrom(), buff.getData().GSID, buff.selfHero === hero, master.getBuff('New') === buff];
      },
    },
  });
  master.addBuff(hero, row('A', 'Vanish'));
  const gone = master.getBuff('A');
  pass();
  expect(during).toEqual([null, 'A', true, false]);
  expect(master.getTotleAttris()).toEqual({});
  master.addBuff(hero, row('B'));
  master.addBuff(hero, row('C'));
  expect([master.getBuff('B') === gone, master.getBuff('C') === gone]).toEqual([true, false]);
});

describe('adding a row again', () => {
  const ally = wearer();
  const add = (
    AddType: BuffRow['AddType'],
    param?: BuffApplication,
    from = hero,
    Value?: BuffRow['Value'],
  ): buffObject => {
    master.addBuff(from, row('A', 'Note', { AddType, param, Value }));
    return master.getBuff('A')!;
  };
  const given = (buff: buffObject) => buff.getBuffVilues().map(({ param }) => param);

  test('VALUE adds to what the same source gave, in the kinds it gave', () => {
    add('VALUE', { damage: { calPDa: 10 }, attri: { SPD: 1 } });
    const buff = add('VALUE', { damage: { calPDa: 5, calMDa: 7 }, attri: { SPD: 2, HP: 3 } });
    expect(given(buff)).toEqual([{ damage: { calPDa: 15 }, attri: { SPD: 3 } }]);
    add('VALUE', { damage: { calPDa: 1 } }, ally);
    expect(given(buff).map(({ damage }) => damage)).toEqual([{ calPDa: 15 }, { calPDa: 1 }]);
    expect(notes).toEqual(['+A', '+A', '+A']);
  });

  test('UPDATE replaces it, and starts its time anew', () => {
    const buff = add('UPDATE', { damage: { calPDa: 10 }, attri: { SPD: 1 }, totalTime: 90 });
    buff.timer.buffDuringTime = 60;
    add('UPDATE', { damage: { calPDa: 5 }, attri: { HP: 3 }, totalTime: 300 });
    expect(given(buff)).toEqual([{ damage: { calPDa: 5 }, attri: { HP: 3 }, totalTime: 90 }]);
    expect([buff.timer.buffDuringTime, buff.timer.buffTotalTimes]).toEqual([0, 90]);
  });

  test.each([
    [{ maxLayer: 3 }, undefined, [1, 2, 3, 3]],
    [{ maxLayer: 9 }, { buffData: { layer: 4 } }, [4, 8, 9, 9]],
    [undefined, undefined, [1, 2, 3, 4, 5, 6, 6]],
  ])('LAYER stacks up to a limit: %o, %o', (Value, param, layers) => {
    expect(layers.map(() => add('LAYER', param, hero, Value).getLayer())).toEqual(layers);
  });

  test('REFRESH takes the new row and source, NONE nothing, and no rule only the record', () => {
    add('REFRESH', { totalTime: 60 });
    const buff = add('REFRESH', { totalTime: 12 }, ally);
    expect([buff.getFrom(), buff.setTotalTime]).toEqual([ally, 12]);
    buff.delSelf();
    add('NONE', { totalTime: 60 });
    expect(add('NONE', { totalTime: 90 }, ally).getData().param).toEqual({ totalTime: 60 });
    master.getBuff('A')!.delSelf();
    const first = row('A');
    master.addBuff(hero, first);
    expect(add(undefined, { totalTime: 90 }).getData().param).toEqual({ totalTime: 90 });
    expect(first).not.toHaveProperty('param');
  });
});

describe('time', () => {
  /** Frames at which a buff acts or is deleted. */
  function live(
    handler: BuffHandler,
    Value: BuffRow['Value'],
    param?: BuffApplication,
  ): { acts: number[]; end: number } {
    handle({ Timed: handler });
    master.addBuff(hero, row('A', 'Timed', { Value, param }));
    const acts: number[] = [];
    for (let frame = 3; frame < 1000; frame += 3) {
      if (pass().length > 0) acts.push(frame);
      if (!master.isHaveBuff('A')) return { acts, end: frame };
    }
    throw new Error('it never ended');
  }
  const timer: BuffHandler = { initBuff: (buff) => startTimer(buff, standardTotal(buff)), onTimeGoes: passTime };
  const ticks: BuffHandler = {
    initBuff: (buff) => startIntervals(buff, buff.rowValue.intervalTime, standardTotal(buff)),
    onTimeGoes(buff) {
      if (passInterval(buff)) notes.push('tick');
    },
  };

  test.each([
    ['the row says how long', { time: 30 }, undefined, 33],
    ['its applier says how long', { time: 30 }, { totalTime: 60 }, 63],
    ['half a second is the least', { time: 90 }, { totalTime: 12 }, 33],
    ['0 is no time of its own', { time: 90 }, { totalTime: 0 }, 93],
  ])('%s', (_name, Value, param, end) => {
    expect(live(timer, Value, param).end).toBe(end);
  });

  test.each([
    [{ intervalTime: 60, time: 300 }, [60, 120, 180, 240, 300], 360],
    [{ intervalTime: 50, time: 200 }, [51, 102, 150], 201],
  ])('intervals keep their remainder, and the end waits for one: %o', (Value, acts, end) => {
    expect(live(ticks, Value)).toEqual({ acts, end });
  });
});

describe('attributes', () => {
  test('the total sums all providers; a deleted buff takes back what it gave after its own end ran', () => {
    handle({
      Strong: {
        initBuff(buff) {
          buff.setBuffAttri('PATT', -12.5);
          buff.sendBuffAttri(providerType.SKILL);
          buff.setBuffAttriResist('FAR', 50);
          buff.sendBuffAttriResist(providerType.TAG);
          buff.delCallBack = () => notes.push(`end with ${master.getTotleAttris().PATT}`);
        },
      },
    });
    master.setBuffsAttris(providerType.RUNE, 'static', { PATT: 20, HP: 5 });
    master.setBuffsAttrisResist(providerType.RUNE, 'static', { FAR: 9 });
    master.addBuff(hero, row('A', 'Strong'));
    expect(master.getBuff('A')!.getParam().PATT).toBe(13);
    expect([master.getTotleAttris(), master.getTotleAttrisResist()]).toEqual([{ PATT: 7.5, HP: 5 }, { FAR: 50 }]);
    expect([master.getTotleAttrisByType('RUNE'), master.getTotleAttrisByType('TAG')]).toEqual([
      { PATT: 20, HP: 5 },
      { FAR: 50 },
    ]);
    expect(hero.getBattleAttris).toHaveBeenCalledTimes(2);
    master.getBuff('A')!.delSelf();
    expect(notes).toEqual(['end with 7.5']);
    expect([master.getTotleAttris(), master.getTotleAttrisResist()]).toEqual([{ PATT: 20, HP: 5 }, {}]);
  });

  test('a value that is not a number counts nothing, a missing one spoils its total', () => {
    master.setBuffsAttris(providerType.SKILL, 'a', { HP: Number.NaN, SPD: 1 });
    master.setBuffsAttris(providerType.SKILL, 'b', { HP: 5, SPD: undefined as unknown as number });
    const last = { HP: 1, SPD: 3 };
    master.setBuffsAttris(providerType.TAG, 'c', last);
    expect(master.getTotleAttris()).toEqual({ HP: 6, SPD: Number.NaN });
    expect(last).toEqual({ HP: 1, SPD: 0 });
  });

  test('purifying takes the bad buffs only; a returned container forgets all without their ends', () => {
    const end = vi.fn();
    handle({ Ends: { initBuff: (buff) => void (buff.delCallBack = end) } });
    master.addBuff(hero, row('Bad', 'Ends', { Type: 'BAD' }));
    master.addBuff(hero, row('Good', 'Ends', { Type: 'GOOD' }));
    master.addBuff(hero, row('Plain', 'Ends'));
    master.purify();
    expect(Object.keys(master.getAllBuff())).toEqual(['Good', 'Plain']);
    expect(end).toHaveBeenCalledTimes(1);
    master.recoverSelf();
    expect(end).toHaveBeenCalledTimes(1);
    expect(buffMaster.getBuffMasterObj()).toBe(master);
    expect(master.getAllBuff()).toEqual({});
  });
});

describe('shields take damage, newest first', () => {
  const [a, b, c] = [wearer(), wearer(), wearer()];
  test.each<[string, [heroObject, number][], number, number, number]>([
    [
      'the shield after a spent one is passed over',
      [
        [a, 10],
        [b, 20],
      ],
      25,
      15,
      20,
    ],
    [
      'and the one after that is not',
      [
        [a, 10],
        [b, 20],
        [c, 5],
      ],
      25,
      10,
      20,
    ],
    [
      'a neighbour of the same provider stays',
      [
        [a, 5],
        [a, 10],
      ],
      8,
      3,
      10,
    ],
    [
      'of the same provider, one farther off goes as well',
      [
        [a, 5],
        [b, 9],
        [a, 10],
      ],
      8,
      3,
      9,
    ],
    [
      'a strong shield takes it all',
      [
        [a, 30],
        [b, 20],
      ],
      25,
      0,
      25,
    ],
    ['a single weak one is used up', [[a, 10]], 25, 15, 0],
    ['without shields nothing is taken', [], 25, 25, 0],
  ])('%s', (_name, shields, damage, rest, left) => {
    for (const [provider, value] of [...shields].reverse()) master.addShield(provider, value);
    expect(master.deductionShield(damage)).toBe(rest);
    expect(master.getAllShield()).toBe(left);
  });
});
