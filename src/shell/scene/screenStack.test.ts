import { beforeEach, expect, it, vi } from 'vitest';
import { hearNotices } from '../../../tests/support/notices';
import { all, appears, enter, pass } from '../../../tests/support/playing';
import { silence } from '../../../tests/support/silence';
import { prefabs } from '../../engine';
import { gameScene } from '../gameScene';

beforeEach(silence);
const notices = hearNotices();

it.each([
  ['the game itself opens comes when the line is back', 'panel_openShow', true],
  ['the player opens can be tapped again', 'panel_setting', false],
] as const)('a screen that fails to load, and that %s', async (_, name, comes) => {
  await enter();
  vi.spyOn(prefabs, 'load').mockRejectedValueOnce(new Error('The line is lost'));
  const record = { paramList: [{ type: 'arena', newkeyG3: 'are' }] };
  gameScene.openPanel(name as 'panel_openShow', record as never);
  await pass(0.1);
  expect([notices, gameScene.clickEnable, all(name)]).toEqual([['界面加载失败'], !comes, []]);
  if (!comes) gameScene.openPanel('panel_setting');
  await appears(name);
  expect(gameScene.clickEnable).toBe(true);
});
