import { expect, it } from 'vitest';
import { toolMgr } from '../toolMgr';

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
