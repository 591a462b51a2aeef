import { expect, it, vi } from 'vitest';
import { appears, enter, pass, tap } from '../../../tests/support/playing';
import { stage } from '../../engine';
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

it('leaves the banners as the player has rolled them when the window changes', async () => {
  await enter({ advanced: true });
  for (const dot of Object.values(gameScene.dotList)) dot.active = false;
  gameScene.judgeBanner();
  await pass(0.5);
  await tap(gameScene.leftRetractBtn);
  await tap(gameScene.rightRetractBtn);
  await pass(0.6);
  const places = () => [gameScene.leftBanner.y, gameScene.rightBanner.y];
  expect(places()).toEqual([185, -304]);
  const { width, height } = stage.size;
  stage.resize(width, height + 100);
  await pass(0.5);
  expect(places()).toEqual([185, -304]);
  stage.resize(width, height);
});

it('leaves the pull of a full banner free on a short phone that was just turned', async () => {
  await enter({ advanced: true });
  for (const button of gameScene.leftBanner.children) button.active = true;
  vi.spyOn(gameScene, 'hideActivityNode').mockReturnValue();
  const { width, height } = stage.size;
  stage.resize(2 * width, height);
  gameScene.judgeBanner();
  await pass(0.5);
  stage.resize(width, height);
  await pass(0.5);
  await tap(gameScene.leftRetractBtn);
  await pass(0.6);
  await tap(gameScene.leftRetractBtn);
});
