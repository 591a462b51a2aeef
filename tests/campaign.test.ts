/** A new player's way through the first map: troop, explorers, gates, battles and what they bring. */
import { beforeEach, expect, it } from 'vitest';
import { cfgMgr } from '../src/core/cfgMgr';
import { MAP_GATE_STATES } from '../src/core/constants';
import { gameScene } from '../src/shell/gameScene';
import { all, appears, chooseFirstTroop, drag, enter, pass, read, tap, until } from './support/playing';
import type { Served } from './support/serving';
import { silence } from './support/silence';

const MAP = 5010;

let server: Served;

beforeEach(silence);

async function openMap(): Promise<void> {
  await tap('btn_world');
  await appears('itemBtnGate');
  await pass(3);
  await tap('itemBtnGate');
  await appears('item_gate');
  await pass(0.5);
}

/** Moves the leader by so many cells, and fights the gate that the page has chosen. */
async function fightGate(cells: number): Promise<void> {
  const battles = server.replayed.length + 1;
  await tap('btn_challenge');
  await appears('btn_start');
  await pass(0.5);
  const { y } = leader();
  await drag(all('item_troopHero')[0]!, { y: 38 * cells }, 0.6);
  await pass(0.3);
  await tap('btn_start');
  await until(() => gameScene.gameBattle.active);
  expect(leader().y).toBe(y + cells);

  const host = gameScene.getGameBattle();
  await until(() => host.getBattleMgrObj()!.isWorkIngState());
  host.setSpeed(64 as never);
  await appears('page_battleResult');
  // The server has every battle fought again.
  await until(() => server.replayed.length === battles);
  expect(server.replayed.at(-1)).toBe(true);
  await pass(2);
  await tap('page_battleResult');
  await appears('item_gate');
  await until(() => gameScene.clickEnable);
}

/** Between the gates the story goes on, to which the player gives the first answer, and what has opened is announced. */
async function goOn(): Promise<void> {
  const waiting = () =>
    ['panel_openShow/shade', 'newNpc', 'confirm', 'clickResult', 'AnswerButton'].find((path) => all(path)[0]);
  for (await pass(1); all('page_dialog').length > 0 || waiting(); await pass(1)) {
    const path = waiting();
    if (path) await tap(all(path)[0]!);
  }
}

const leader = () => server.player.playerData.groups[1]!.teams[0]!.heroes[0]!;

/** What the first victory at a gate brings, with so many stars. */
function rewardsOf(gate: number, stars: number): Record<string, number> {
  const { FirstPass, Star1, Star2, Star3 } = cfgMgr.getData(`Gates${MAP}`)[gate - 1]!;
  const rewards: Record<string, number> = {};
  for (const reward of [FirstPass, Star1, Star2, Star3].slice(0, stars + 1)) {
    for (const [prop, num] of Object.entries(reward[1]!)) rewards[prop] = (rewards[prop] ?? 0) + num;
  }
  return rewards;
}

it('a new player fights from gate to gate until he loses, and gets what his stars bring', async () => {
  server = await enter();
  await chooseFirstTroop();
  await openMap();
  for (let gate = 1; gate <= cfgMgr.getData('Maps')[MAP]!.GateNum; gate++) {
    expect(read('gateLabel')).toBe(`第${'一二三四五六七八'[gate - 1]}关`);
    const before = { ...server.player.playerData.PropsBag };
    await fightGate(gate % 2 ? -2 : 2);
    const state = server.player.playerData.mapRecords[MAP]![gate - 1]!;
    const gained = Object.entries(server.player.playerData.PropsBag)
      .map(([prop, num]) => [prop, num - (before[prop] ?? 0)] as const)
      .filter(([, num]) => num !== 0);
    const isLost = state === MAP_GATE_STATES.CHALLENGE;
    expect(Object.fromEntries(gained)).toEqual(isLost ? {} : rewardsOf(gate, state - MAP_GATE_STATES.PASS));
    if (isLost) {
      expect(gate).toBeGreaterThan(1);
      return;
    }
    await goOn();
  }
});
