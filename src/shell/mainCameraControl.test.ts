import { beforeEach, expect, it } from 'vitest';
import { all, drag, enter, pass } from '../../tests/support/playing';
import { placeOf, reachedMaps } from '../core/store/mapProgress';
import { type Point, stage, touches } from '../engine';
import { gameScene } from './gameScene';

beforeEach(async () => {
  await enter({ advanced: true });
});

const newestPlace = () => placeOf(reachedMaps().at(-1)!);

/** Draws a finger over free land, and tells how far the camera goes. */
function pull(by: Point): Point {
  const { x, y } = gameScene.mainCamera.position;
  const { width, height } = stage.window;
  touches.start(0, width * 0.04, height * 0.4);
  touches.move(0, width * 0.04 + by.x, height * 0.4 + by.y);
  touches.cancel(0);
  const { mainCamera } = gameScene;
  return { x: mainCamera.x - x, y: mainCamera.y - y };
}

it('moves the land with the finger, wherever the player stands', async () => {
  gameScene.clickBtn(undefined, 'world', false);
  await pass(1);
  expect(gameScene.mainCamera.y).toBe(newestPlace().y);
  const moved = pull({ x: 10, y: -50 });
  const pixel = (2 * gameScene.mainCameraControl.camera.height) / stage.window.height;
  for (const share of [moved.x / pixel / -10, moved.y / pixel / -50]) {
    expect(share).toBeGreaterThan(0.7);
    expect(share).toBeLessThan(1.3);
  }
});

it('lies still in the middle of a window wider than the land, also when the phone was turned', async () => {
  gameScene.clickBtn(undefined, 'world', false);
  await pass(1);
  stage.resize(1920, 1080);
  await pass();
  expect(pull({ x: 40, y: 0 }).x).toBe(0);
});

it('never comes nearer when the wheel turns towards the player, also in a wide window', async () => {
  stage.resize(1920, 1080);
  gameScene.clickBtn(undefined, 'world', false);
  await pass(1);
  const { camera } = gameScene.mainCameraControl;
  const { zoom } = camera;
  touches.wheel(960, 400, -100);
  await pass();
  expect(camera.zoom).toBeLessThanOrEqual(zoom + 1e-9);
});

it('keeps on a phone to limits that are narrower than the window', async () => {
  gameScene.clickBtn(undefined, 'world', false);
  await pass(1);
  const { mainCameraControl: control, mainCamera } = gameScene;
  control.setMoveLimit([100, -100, 600, -600]);
  pull({ x: 10, y: 0 });
  await pass();
  const half = (control.viewHeight * 750) / 1334;
  expect(mainCamera.worldPosition.x).toBeCloseTo(control.nodePos.x - 100 + half);
});

it('keeps to limits that take the place of the first', async () => {
  const { mainCameraControl: control } = gameScene;
  control.setMoveLimit([600, -600, 900, -900]);
  await pass();
  expect(control.limitList).toEqual([600, -600, 900, -900]);
});

it('finds the whole field of a battle again in a wide window, where it lay', async () => {
  stage.resize(1920, 1080);
  gameScene.refreshMainCamera([], { x: 0, y: 0 }, 1 / 0.88, 'battle');
  gameScene.tweenMoveCanmera();
  await pass(2.2);
  const { height } = gameScene.mainCameraControl.camera;
  for (const turn of [900, -2000]) touches.wheel(960, 400, turn);
  expect(gameScene.mainCameraControl.camera.height).toBeCloseTo(height);
  expect(gameScene.mainCamera.x).toBeCloseTo(0);
});

it('moves the land under a finger that came down on a gate, and opens nothing', async () => {
  gameScene.clickBtn(undefined, 'world', false);
  await pass(1);
  const { y } = gameScene.mainCamera;
  await drag(all('itemBtnGate').at(-1)!, { y: 60 });
  expect(gameScene.mainCamera.y).toBeLessThan(y - 20);
  expect(gameScene.clickEnable && gameScene.getNowPage()).toBeUndefined();
});

it.each([
  [750, 1334],
  [1600, 900],
])('sees both teams whole in a window of %i × %i', async (width, height) => {
  stage.resize(width, height);
  gameScene.refreshMainCamera([], { x: 0, y: 0 }, 1, 'main');
  await pass();
  gameScene.refreshMainCamera([], { x: 0, y: 0 }, 1, 'battle');
  const { camera } = gameScene.mainCameraControl;
  const top = () => gameScene.mainCamera.y + camera.height / camera.near;
  gameScene.tweenMoveCanmera();
  await pass(2.2);
  expect(top()).toBeGreaterThan(850);
  // Land above the enemies would hide who stands at the window's foot.
  expect(top()).toBeLessThan(920);
  // Runs begin without a way down.
  gameScene.onlySetCanmera();
  expect(top()).toBeGreaterThan(750);
});

it('stands where it stood after blow upon blow, and shakes no other view', async () => {
  const { mainCamera } = gameScene;
  await pass(3);
  const { x, y } = mainCamera.position;
  for (let blow = 0; blow < 9; blow++) {
    gameScene.shakeCamera();
    await pass(0.04);
  }
  await pass(0.3);
  expect(mainCamera.position).toEqual({ x, y });
  gameScene.shakeCamera();
  gameScene.clickBtn(undefined, 'world', false);
  await pass(1);
  expect(mainCamera.y).toBe(newestPlace().y);
});
