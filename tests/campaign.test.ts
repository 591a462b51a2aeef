/** A new player's way to the first battle: troop, explorers, world map, gate, line-up. */
import { beforeEach, expect, it, vi } from 'vitest';
import { gameScene } from '../src/shell/gameScene';
import { all, drag, enter, pass, read, see, tap, until } from './support/playing';
import { silence } from './support/silence';

beforeEach(silence);

const shows = (path: string) => until(() => all(path).length > 0);

it('a new player goes to the first map, places his heroes, and fights', async () => {
  const { player } = await enter();
  await shows('item_noviceTroop');
  await pass(2);
  await tap(all('item_noviceTroop')[0]!);
  await pass(1.2);
  await tap('open3Panel');
  await pass(0.5);
  for (let i = 0; i < 3; i++) await tap(all('item_heroHeadUI')[0]!);
  await tap('enterGame');
  await until(() => all('page_noviceLineup').length === 0);
  await pass(1);

  await tap('btn_world');
  await shows('itemBtnGate');
  await pass(3);
  await tap('itemBtnGate');
  await shows('item_gate');
  await pass(0.5);
  expect(read('gateLabel')).toBe('第一关');
  await tap('btn_challenge');
  await shows('btn_start');
  await pass(0.5);

  const [hero] = all('item_troopHero');
  const before = structuredClone(player.playerData.groups[1]!.teams[0]!.heroes);
  const init = vi.fn();
  vi.spyOn(gameScene, 'getGameBattle').mockReturnValue({ init } as any);
  await drag(hero!, { y: -81 }, 0.6);
  await pass(0.3);
  await tap('btn_start');
  await until(() => init.mock.calls.length > 0);
  const after = player.playerData.groups[1]!.teams[0]!.heroes;
  expect(after).toHaveLength(before.length);
  expect([after[0]!.pos, after[0]!.y]).toEqual([before[0]!.pos, before[0]!.y - 2]);
  expect(player.notes.battle).toMatchObject({
    battleID: init.mock.calls[0]![0].randomSeed,
    gateID: '5010|0',
    groupID: 1,
  });
  expect([all('page_mapGate'), all('panel_challenge'), see('gameUIBattle').active]).toEqual([[], [], true]);
});
