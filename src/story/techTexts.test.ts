import { beforeAll, expect, it } from 'vitest';
import { loadTables } from '../../tests/support/tables';
import { cfgMgr } from '../core/cfgMgr';
import { describeTech, getSkilNumFix } from './techTexts';

beforeAll(loadTables);

const more = (value: string, gap: string, added: string) =>
  `<color=#D6C19C>${value}${gap}(</color><color=#3FD632>${added}▲</color><color=#D6C19C>)</color>`;

it.each([
  ['pHP', 0.08, 0.13, more('8.00%', ' ', '5.00%')],
  ['pHP', 0.2, undefined, '20.00%'],
  ['redRaLarge', -20, -40, more('2.00%', ' ', '2.00%')],
  ['calTime', 90, 120, more('1.50', ' ', '0.50')],
  ['Refresh', 1, 2, more('1', '', '1.00')],
  ['nobodyKnows', 7, 7, '7'],
])('%s of %d, then %d', (kind, now, next, text) => {
  expect(getSkilNumFix(kind, now, next)).toBe(text);
});

it('a technique tells its level and what the next one adds, a buff its plain values', () => {
  const [tech, buff] = [cfgMgr.getData('EndlessTech')[3024]!, cfgMgr.getData('EndlessBuff')[3101]!];
  expect(describeTech(tech, 0)).toContain(more('0.00%', ' ', '4.00%'));
  expect(describeTech(tech, 4)).toContain('20.00%');
  expect(describeTech(buff, 4)).toContain('12.00%');
  expect(describeTech({ ...buff, Description: '' }, 4)).toBe('');
});
