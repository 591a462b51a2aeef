/** Days of the story run, from the list of heroes to the settlement. */
import { beforeEach, expect, it } from 'vitest';
import type { Player } from '../server/player';
import type { StoryRecord } from '../src/core/store/playerData';
import { type Node, stage, touches } from '../src/engine';
import { gameScene } from '../src/shell/gameScene';
import { page_stroyHeroTroop } from '../src/story/screens/page_stroyHeroTroop';
import { all, appears, enter, hold, open, opened, pass, see, tap, until } from './support/playing';
import type { Served } from './support/serving';
import { silence } from './support/silence';

let player: Served;
const run = (): StoryRecord => player.player.playerData.storyDungeon;

beforeEach(silence);

async function begin(change?: (player: Player) => void): Promise<void> {
  player = await enter({ advanced: true, change });
}

/** Opens the book, and names the first heroes of the list. */
async function setOut(heroes: number): Promise<void> {
  await open('page_storyDungeons');
  await pass(0.6);
  await tap('openBattle_parrStory');
  await opened('page_stroySelectHero');
  await tap('bookmark/close');
  for (let i = 0; i < heroes; i++) {
    await hold(all('HeroPicker/item_heroHeadUI')[0]!, 0.4);
    await pass(0.4);
  }
  await tap('sureBtn');
  await opened('panel_tip');
  await tap('panel_tip/onSure');
  await opened('page_storyPageReward');
}

async function goToBattle(): Promise<page_stroyHeroTroop> {
  await tap('continueBattle');
  await opened('page_stroyHeroTroop');
  await pass(1);
  return see('page_stroyHeroTroop').getComponent(page_stroyHeroTroop)!;
}

/** Fights, and goes on to where the result leads. */
async function fight(): Promise<void> {
  const battles = player.replayed.length + 1;
  await tap('intoBattle');
  await until(() => gameScene.gameBattle.active);
  const host = gameScene.getGameBattle();
  await until(() => host.getBattleMgrObj()!.isWorkIngState());
  host.setSpeed(64 as never);
  await appears('page_battleResult');
  await until(() => player.replayed.length === battles);
  expect(player.replayed.at(-1)).toBe(true);
  await pass(2);
  await tap('page_battleResult');
  await pass(1);
  await until(() => gameScene.clickEnable);
}

it('leads from the list of heroes over a won gate to the next', async () => {
  await begin();
  await setOut(3);
  const page = await goToBattle();
  await tap('upShowBattlePanel');
  await pass(0.5);
  for (const x of [2, 6, 10]) await carry(page, all('heroes/item_heroHeadUI')[0]!, x, 4);
  await tap('page_stroyHeroTroop/closeClick');
  await pass(0.5);
  await fight();
  expect(run().todayPass).toBe(601);
});

/** Holds a piece or a cell, and lets go where the middle of a piece of two cells that begins there would be. */
async function carry(page: page_stroyHeroTroop, node: Node, x: number, y: number): Promise<void> {
  const from = stage.toWindow(node.toScreen(node.middle));
  const to = stage.toWindow(page.board.grid.toScreen({ x: 50 * x, y: 50 * y }));
  expect(touches.start(0, from.x, from.y)).not.toEqual([]);
  await pass(0.3);
  touches.move(0, to.x, to.y);
  await pass(0.1);
  touches.end(0, to.x, to.y);
  await pass(0.4);
}
