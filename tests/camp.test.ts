import { beforeEach, expect, it, vi } from 'vitest';
import { GOLD } from '../server/bags';
import { dataMgr } from '../src/core/store/dataMgr';
import { all, enter, pass, tap, until } from './support/playing';
import { silence } from './support/silence';

beforeEach(silence);

it('a new player forms two teams; the explorers fight wave after wave, and fill the chest', async () => {
  const player = await enter();
  await pass(1);
  await tap(all('item_noviceTroop')[0]!);
  await pass(1.2);
  await tap('open3Panel');
  await pass(0.3);
  for (let i = 0; i < 3; i++) await tap(all('item_heroHeadUI')[0]!);
  await tap('enterGame');
  await until(() => all('page_noviceLineup').length === 0);

  const { idle } = player.player.playerData;
  for (let second = 0; second < 600 && idle.doIdleWaves < 3; second++) {
    vi.setSystemTime(Date.now() + 1000);
    await pass(1);
  }
  expect(idle.doIdleWaves).toBe(3);

  const before = player.count(GOLD);
  await tap('flyToBox');
  await until(() => idle.doIdleWaves === 0);
  expect(player.count(GOLD)).toBeGreaterThan(before);
  expect(dataMgr.getGoldNum()).toBe(player.count(GOLD));
});
