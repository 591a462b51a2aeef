import { expect, it, vi } from 'vitest';
import { enter, pass, tap } from '../../../tests/support/playing';
import { gameScene } from '../gameScene';

it('what the beaten lose lies on the shelf, rides up and down with it, and ends in the chest', async () => {
  await enter({ advanced: true });
  // The camp's own battle, whether it has begun or not, drops nothing more.
  vi.spyOn(gameScene, 'initIdleBattle').mockImplementation(() => {});
  gameScene.pauseIdleBattle();
  for (let fallen = 0; fallen < 8; fallen++) gameScene.idleFallReward({ x: 60 * fallen - 210, y: 100 }, { x: 1, y: 0 });
  const count = gameScene.drops().length;
  const lie = () => {
    const top = gameScene.eventBg.worldPosition.y + gameScene.eventBg.height;
    return gameScene
      .drops()
      .filter(({ node: { worldPosition } }) => worldPosition.y > top && worldPosition.y < top + 120);
  };
  await pass(5);
  expect(lie()).toHaveLength(count);
  for (const chest of [195, 66]) {
    await tap(gameScene.btnPowerDown);
    await pass(5);
    expect([lie().length, gameScene.flyToBox.x]).toEqual([count, chest]);
  }
  gameScene.allFlyToBox();
  await pass(2);
  expect(gameScene.drops()).toEqual([]);
});
