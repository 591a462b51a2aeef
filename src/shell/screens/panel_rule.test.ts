import { expect, it } from 'vitest';
import { all, enter, open } from '../../../tests/support/playing';

it('shows a rule from its first line to its last', async () => {
  await enter();
  const lines = Array.from({ length: 40 }, (_, i) => `第${i + 1}条规则写在这里`);
  await open('panel_rule', { content: lines.join('\r\n') });
  const [layout] = all('panel_rule/layout');
  expect(layout!.height).toBeGreaterThan(40 * 40);
  const labels = layout!.children.map((cell) => cell.children[0]!);
  for (const label of labels) expect(label.parent!.height).toBeCloseTo(label.height);
});
