/** A new player's way through the first battle: troop, explorers, world map, gate, line-up, result, and on. */
import { beforeEach, expect, it } from 'vitest';
import { MAP_GATE_STATES } from '../src/core/constants';
import { gameScene } from '../src/shell/gameScene';
import { all, drag, enter, pass, read, tap, until } from './support/playing';
import { silence } from './support/silence';

beforeEach(silence);

const shows = (path: string) => until(() => all(path).length > 0);

it('a new player goes to the first map, places his heroes, wins, and goes on', async () => {
  const { player, replayed } = await enter();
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
  await drag(hero!, { y: -81 }, 0.6);
  await pass(0.3);
  await tap('btn_start');
  await until(() => gameScene.gameBattle.active);
  const after = player.playerData.groups[1]!.teams[0]!.heroes;
  expect(after).toHaveLength(before.length);
  expect([after[0]!.pos, after[0]!.y]).toEqual([before[0]!.pos, before[0]!.y - 2]);
  expect([all('page_mapGate'), all('panel_challenge')]).toEqual([[], []]);

  const host = gameScene.getGameBattle();
  await until(() => host.getBattleMgrObj()!.isWorkIngState());
  host.setSpeed(64 as never);
  await shows('page_battleResult');
  await until(() => player.playerData.mapRecords[5010]![0]! >= MAP_GATE_STATES.PASS);
  await pass(2);
  expect(replayed).toEqual([true]);
  await tap('page_battleResult');
  await shows('item_gate');
  await pass(0.5);
  expect(read('gateLabel')).toBe('第二关');
});
