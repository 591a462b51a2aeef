import { beforeEach, expect, it, vi } from 'vitest';
import { GOLD } from '../server/bags';
import { BATTLESTATES } from '../src/battle/vocabulary';
import { onHookState } from '../src/core/managers';
import { dataMgr } from '../src/core/store/dataMgr';
import { Node } from '../src/engine';
import { OnHook } from '../src/exploration/OnHook';
import { gameScene } from '../src/shell/gameScene';
import { chooseFirstTroop, enter, open, pass, see, tap, until } from './support/playing';
import { silence } from './support/silence';

beforeEach(silence);

/** Seconds pass, also on the clock by which waves come. */
async function live(seconds: number): Promise<void> {
  for (let second = 0; second < seconds; second++) {
    vi.setSystemTime(Date.now() + 1000);
    await pass(1);
  }
}

const camp = () => gameScene.idleHost.battleMgrObj;

it('a new player forms two teams; the explorers fight wave after wave, and fill the chest', async () => {
  const player = await enter();
  await chooseFirstTroop();
  const { idle } = player.player.playerData;
  // The first finds wait for him already.
  const filled = idle.doIdleWaves + 3;
  for (let second = 0; second < 600 && idle.doIdleWaves < filled; second++) await live(1);
  expect(idle.doIdleWaves).toBeGreaterThanOrEqual(filled);

  const before = player.count(GOLD);
  await tap('flyToBox');
  await until(() => dataMgr.getIdleData().doIdleWaves === 0);
  expect(player.count(GOLD)).toBeGreaterThan(before);
  expect(dataMgr.getGoldNum()).toBe(player.count(GOLD));
});

it('a wave that comes while the player looks at his bag waits for him', async () => {
  await enter({ advanced: true });
  await live(10);
  expect(camp()!.battleMgrState).toBe(BATTLESTATES.WORKING);
  gameScene.clickBtn(undefined, 'storehouse');
  await until(() => gameScene.clickEnable);
  OnHook.startNewWave();
  await live(5);
  expect([camp()!.battleMgrState, camp()!.getTotleCalTimes()]).toEqual([BATTLESTATES.PAUSE, 0]);
  gameScene.closeAllPagePanel();
  await live(1);
  expect(camp()!.battleMgrState).toBe(BATTLESTATES.WORKING);
});

it('a changed team of explorers sets out at once, however late the server hears of it', async () => {
  const player = await enter({ advanced: true });
  await live(10);
  const before = camp();
  await open('page_heroTroop', { type: 'idle' });
  const release = player.hold('GroupsHandler.setExploreTeams');
  // One explorer goes on alone: there may have been no other.
  const [first] = dataMgr.exploreLineUp.heroes;
  dataMgr.exploreLineUp.heroes = [{ ...first!, x: first!.x + 1 }];
  await tap('page_heroTroop/closeClick');
  await live(2);
  expect(camp()).toBe(before);
  release();
  await until(() => !camp());
  while (!camp()) await live(1);
  const next = camp();
  await open('page_heroTroop', { type: 'idle' });
  await tap('page_heroTroop/closeClick');
  await live(1);
  expect(camp()).toBe(next);
});

it('explorers who were changed twice on one visit set out once', async () => {
  const player = await enter({ advanced: true });
  await live(10);
  const start = vi.spyOn(gameScene, 'restartIdleBattle');
  await open('page_heroTroop', { type: 'idle' });
  const { heroes } = dataMgr.exploreLineUp;
  await tap('page_heroTroop/clearTroop');
  await until(() => OnHook.getIsIdleLinUpChange());
  const release = player.hold('GroupsHandler.setExploreTeams');
  dataMgr.exploreLineUp.heroes = heroes;
  await tap('page_heroTroop/closeClick');
  await live(1);
  release();
  while (!camp()) await live(1);
  expect(start).toHaveBeenCalledTimes(1);
  expect(player.player.playerData.exploreLineUp.heroes).toEqual(heroes);
});

it('the server tells the time anew once the clock of the device has been set', async () => {
  await enter({ advanced: true });
  await live(2);
  // What was known of the server's clock is wrong by as much as the device's has changed.
  dataMgr.serverDelTime = 3600_000;
  vi.setSystemTime(Date.now() + 3600_000);
  await until(() => Math.abs(dataMgr.serverDelTime) < 60_000);
});

it('what stands before the field lets a fighter behind it be seen', async () => {
  await enter({ advanced: true });
  const sign = see('onHookBtn');
  OnHook.setOnHookState(onHookState.PAUSE);
  gameScene.idleHost.recoverGame();
  await live(1);
  expect(sign.opacity).toBe(255);
  const fighter = new Node('fighter');
  fighter.parent = gameScene.idleHost.view.layerHero;
  fighter.position = fighter.parent.fromScreen(sign.toScreen(sign.middle));
  await live(1);
  expect(sign.opacity).toBeLessThan(200);
  fighter.x += 300;
  await live(1);
  expect(sign.opacity).toBe(255);
});
