import { expect, it } from 'vitest';
import { toolMgr } from '../toolMgr';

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
