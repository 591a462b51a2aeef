import { beforeEach, expect, it, vi } from 'vitest';
import { GOLD } from '../server/bags';
import { dataMgr } from '../src/core/store/dataMgr';
import { chooseFirstTroop, enter, pass, tap, until } from './support/playing';
import { silence } from './support/silence';

beforeEach(silence);

it('a new player forms two teams; the explorers fight wave after wave, and fill the chest', async () => {
  const player = await enter();
  await chooseFirstTroop();
  const { idle } = player.player.playerData;
  // The first finds wait for him already.
  const filled = idle.doIdleWaves + 3;
  for (let second = 0; second < 600 && idle.doIdleWaves < filled; second++) {
    vi.setSystemTime(Date.now() + 1000);
    await pass(1);
  }
  expect(idle.doIdleWaves).toBeGreaterThanOrEqual(filled);

  const before = player.count(GOLD);
  await tap('flyToBox');
  await until(() => idle.doIdleWaves === 0);
  expect(player.count(GOLD)).toBeGreaterThan(before);
  expect(dataMgr.getGoldNum()).toBe(player.count(GOLD));
});
