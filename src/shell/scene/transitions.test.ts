import { beforeEach, expect, it } from 'vitest';
import { appears, enter, pass, tap, until } from '../../../tests/support/playing';
import { silence } from '../../../tests/support/silence';
import { gameScene } from '../gameScene';

beforeEach(silence);

it('clouds keep taps away from what is about to change, and none from what they uncover', async () => {
  await enter({ advanced: true });
  let isChanged = false;
  gameScene.changeStart(undefined, () => (isChanged = true));
  await pass();
  await expect(tap('gameUICamp/setting')).rejects.toThrow('covered');
  await until(() => isChanged);
  expect(gameScene.clouds.node.active).toBe(true);
  await tap('gameUICamp/setting');
  await appears('panel_setting');
});
