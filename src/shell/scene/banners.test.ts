import { expect, it, vi } from 'vitest';
import { appears, enter, pass, tap } from '../../../tests/support/playing';
import { prefabs } from '../../engine';
import { gameScene } from '../gameScene';

it('leaves the pulls of the rolled-up banners where a finger finds them', async () => {
  await enter({ advanced: true });
  for (const dot of Object.values(gameScene.dotList)) dot.active = false;
  gameScene.judgeBanner();
  await pass(0.5);
  await tap(gameScene.rightRetractBtn);
  await pass(0.6);
  await tap(gameScene.flyToBag);
  await appears('page_storehouse');
  gameScene.closeAllPagePanel();
  await pass(0.5);
  await tap(gameScene.leftRetractBtn);
  await pass(0.6);
  await tap(gameScene.leftRetractBtn);
});

it('neither calls to a screen that is still to come nor asks the server for it', async () => {
  await enter({ advanced: true });
  const error = vi.spyOn(console, 'error');
  vi.spyOn(prefabs, 'has').mockReturnValue(false);
  const said = vi.spyOn(gameScene, 'sayComing');
  gameScene.showDot('mail', true);
  expect(gameScene.dotList.mail.active).toBe(false);
  for (const key of ['shopping', 'story', 'arena']) gameScene.clickBtn(undefined, key);
  await pass(1);
  expect(said).toHaveBeenCalledTimes(3);
  expect(error).not.toHaveBeenCalled();
});
