import { expect, it } from 'vitest';
import { all, close, enter, open } from '../../../tests/support/playing';
import { Label } from '../../engine';

it('shows a rule from its first line to its last, and tears none', async () => {
  await enter();
  const lines = Array.from({ length: 40 }, (_, i) => `第${i + 1}条规则写在这里`);
  await open('panel_rule', { content: lines.join('\r\n') });
  const [layout] = all('panel_rule/layout');
  expect(layout!.height).toBeGreaterThan(40 * 40);
  const labels = layout!.children.map((cell) => cell.children[0]!);
  for (const label of labels) expect(label.parent!.height).toBeCloseTo(label.height);
  const shown = labels.flatMap((label) => label.getComponent(Label)!.text.split('\n'));
  expect([labels.length, shown.map((line) => line.trim())]).toEqual([2, lines]);

  await close('panel_rule');
  await open('panel_rule', { content: '长'.repeat(900), isAtuo: false });
  expect(layout!.children.map((cell) => cell.children[0]!.getComponent(Label)!.text.length)).toEqual([431, 431, 38]);
});
