import { describe, expect, it, vi } from 'vitest';
import { Constant, SEEDTYPE } from './constants';
import { toolMgr } from './toolMgr';

describe('constants', () => {
  it('hides props in lists, and all but diamonds, gold and four cards in rewards', () => {
    const { NoShowProp, NoShowAwardProp } = Constant;
    expect(Object.keys(NoShowProp)).toHaveLength(216);
    expect(Object.keys(NoShowProp).filter((id) => !(id in NoShowAwardProp))).toEqual([
      '9902',
      '9903',
      '9919',
      '9920',
      '9921',
      '9922',
    ]);
  });

  it('marks the block of the exploration team on both grids', () => {
    const marked = (grid: number[]) => grid.flatMap((cell, i) => (cell ? [i] : []));
    expect(marked(Constant.IDLETROOPAREA)).toHaveLength(48);
    expect(marked(Constant.IDLETROOPAREA)[0]).toBe(17);
    expect(marked(Constant.IDLEAREA)).toHaveLength(48);
    expect(marked(Constant.IDLEAREA)[0]).toBe(4 * 14 + 3);
  });
});

describe('seeded generator', () => {
  it('starts the first ten slots at 1 to 10 and any other at 4117', () => {
    expect(toolMgr.seededRandom(3)).toBe(86501 / 233280);
    const first = toolMgr.seededRandom('new slot');
    toolMgr.setSeed('new slot', 4117);
    expect(toolMgr.seededRandom('new slot')).toBe(first);
  });

  it('counts a maximum of 0 as 1 and refuses a reversed range without a draw', () => {
    const error = vi.spyOn(console, 'error').mockImplementation(() => {});
    toolMgr.setSeed(SEEDTYPE.hero, 5);
    expect(toolMgr.seededRandom(SEEDTYPE.hero, 5, 3)).toBeUndefined();
    expect(error).toHaveBeenCalledWith('Wrong Method Use! max: %d, min: %d', 3, 5);
    expect(toolMgr.seededRandom(SEEDTYPE.hero, 0, 0)).toBe(((9301 * 5 + 49297) % 233280) / 233280);
    error.mockRestore();
  });

  it('keeps fractions of a seed, takes seeds as text and steps the high draw alike', () => {
    toolMgr.setSeed(SEEDTYPE.rune, '0.5');
    expect(toolMgr.seededRandom(SEEDTYPE.rune)).toBe((9301 * 0.5 + 49297) / 233280);
    toolMgr.setSeed(SEEDTYPE.rune, 4);
    expect(toolMgr.highSeededRandom(SEEDTYPE.rune)).toBe(Math.round((1e8 * 86501) / 233280));
  });

  it('curves a flight the same way for the same seed, from start to end', () => {
    const [from, to] = [
      { x: 0, y: 0 },
      { x: 100, y: 50 },
    ];
    expect(toolMgr.bezier(0, from, to, 7)).toEqual(from);
    expect(toolMgr.bezier(1, from, to, 7)).toEqual(to);
    const middle = toolMgr.bezier(0.5, from, to, 7);
    toolMgr.seededRandom(SEEDTYPE.defult);
    expect(toolMgr.bezier(0.5, from, to, 7)).toEqual(middle);
    expect(toolMgr.bezier(0.5, from, to, 8)).not.toEqual(middle);
  });
});

describe('data and lists', () => {
  it('copies plain data deeply and shares functions', () => {
    const f = () => 1;
    const original = { list: [1, undefined, { a: [true, false] }], f, none: null };
    const copy = toolMgr.clone(original);
    expect(copy).toEqual({ list: [1, null, { a: [true, false] }], f, none: null });
    expect(copy.list[2]).not.toBe(original.list[2]);
    expect(toolMgr.clone(undefined)).toBeNull();
  });

  it('keeps a stored text that is not JSON', () => {
    const log = vi.spyOn(console, 'log').mockImplementation(() => {});
    expect(toolMgr.fixToObj('{"a":[1]}')).toEqual({ a: [1] });
    expect(toolMgr.fixToObj('parr')).toBe('parr');
    expect(log).toHaveBeenCalledWith('catch : ', expect.any(SyntaxError));
    log.mockRestore();
  });

  it.each([
    [false, [0.5, 0.3], 1],
    [true, [0.3, 0.5, 0.8], 3],
    [true, [0.3, 0.3], 1],
    [true, [0.5, 0.3], 1],
  ])('draws again for 2, and at first for 1 (%s): %j', (alsoOne, randoms, drawn) => {
    const random = vi.spyOn(Math, 'random');
    for (const value of randoms) random.mockReturnValueOnce(value);
    expect(toolMgr.getRandomNoSame(1, 2, 0, 4, alsoOne)).toBe(drawn);
    expect(random).toHaveBeenCalledTimes(randoms.length);
    random.mockRestore();
  });

  it('draws whole numbers from a range that is too small as well', () => {
    expect(toolMgr.getRandomNoSame(-1, 5, 5, 6)).toBe(5);
    expect(toolMgr.getRandomNoSameAndNum(9, 2, 5).sort()).toEqual([2, 3, 4]);
    expect(toolMgr.getRandomNoSameAndNum(2, 3, 3)).toEqual([]);
  });
});

describe('texts', () => {
  it.each([
    [9999, '9999', '9999'],
    [12345, '12.3K', '12345'],
    [1234567, '1.23M', '123万'],
    [12000000, '12M', '1200万'],
    [99999999, '99.99M', '9999万'],
    [100000000, '1B', '1亿'],
  ])('shortens %i', (n, count, power) => {
    expect(toolMgr.fixNum(n)).toBe(count);
    expect(toolMgr.fixFightNum(n)).toBe(power);
  });

  it.each([
    [0, ''],
    [10, '十'],
    [12, '十二'],
    [20, '二十'],
    [105, '一百零五'],
    [110, '一百一十'],
    [10203, '一万零二百零三'],
  ])('writes %i in Chinese numerals', (n, text) => {
    expect(toolMgr.toChineseNumber(n)).toBe(text);
  });

  it('tags a player by four characters', () => {
    expect(toolMgr.nameAndIdTo4String('', 0)).toBe('cccc');
    expect(toolMgr.nameAndIdTo4String('Wren', '1042')).toMatch(/^[0-9a-z]{4}$/);
    expect(toolMgr.nameAndIdTo4String('x'.repeat(25), '1')).toBe('');
  });

  it('indents the paragraphs of a letter', () => {
    expect(toolMgr.testIndent('a\r\n\nb')).toBe('        a\n        b');
  });
});

describe('times', () => {
  it('writes dates and durations', () => {
    const time = new Date(2024, 1, 5, 7, 8, 9).getTime();
    expect(toolMgr.dateFormat(time, 'Y年m月d日 H时i分')).toBe('2024年02月05日 07时08分');
    expect(toolMgr.fixTime(time, '.')).toBe('2024.2.5');
    expect(toolMgr.fixTime(time, '-', 'min')).toBe('2024-2-5-7-8');
    expect(toolMgr.countDown(3600000 - 500)).toBe('01:00:00');
    expect(toolMgr.countDown(360000000)).toBe('100:00:00');
  });

  it('finds the starts of week and month, with Sunday as the last or the first day', () => {
    vi.useFakeTimers({ now: new Date(2024, 4, 12, 15) });
    expect(toolMgr.getMondayTime()).toBe(new Date(2024, 4, 6).getTime());
    expect(toolMgr.getWeekZeroTime()).toBe(new Date(2024, 4, 12).getTime());
    expect(toolMgr.getMonthZeroTimen()).toBe(new Date(2024, 4, 1).getTime());
    vi.useRealTimers();
  });

  it('knows the length of February', () => {
    const days = (year: number) => toolMgr.getDaysOfMonth(new Date(year, 1, 3).getTime());
    expect([1900, 2000, 2023, 2024].map(days)).toEqual([28, 29, 28, 29]);
  });
});

describe('account inputs', () => {
  it.each([
    ['matchAccount', 'a12345', false],
    ['matchAccount', 'a123456', true],
    ['matchAccount', 'a123456 ?', true],
    ['matchAccount', '1abcdefg', false],
    ['matchAccount', `a${'1'.repeat(24)}`, false],
    ['matchPassword', 'abc 123', false],
    ['matchPassword', '~!a1B2', true],
    ['matchCode', '0123', true],
    ['matchCode', '0123\n', false],
    ['matchPhone', '13800000000', true],
    ['matchPhone', '15400000000', false],
    ['matchPhone', '1380000000', false],
  ] as const)('%s of %j is %s', (check, input, result) => {
    expect(toolMgr[check](input)).toBe(result);
  });

  it('keeps only allowed characters in a text input', () => {
    const input = { text: 'Wren 鸟！\t~、😀' };
    toolMgr.detectSpecialSymbols(input);
    expect(input.text).toBe('Wren！~、');
  });
});

it.each([
  [0, 1, 0],
  [1, 0, -90],
  [-1, 0, 90],
  [1, 1, -45],
  [0, -1, 180],
])('turns a picture that points up towards (%i, %i)', (x, y, degrees) => {
  expect(toolMgr.getRotation(x, y)).toBeCloseTo(degrees);
});
