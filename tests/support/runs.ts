/** What players do in the story run and in the endless run alike: they place a team, and fight. */
import { expect } from 'vitest';
import { BATTLETYPE, TEAMNAME } from '../../src/core/battleKinds';
import { dataMgr } from '../../src/core/store/dataMgr';
import { type Node, stage, touches } from '../../src/engine';
import { gameScene } from '../../src/shell/gameScene';
import { page_stroyHeroTroop } from '../../src/story/screens/page_stroyHeroTroop';
import { agree, all, battleBegins, opened, pass, see, tap, until, watchBattle } from './playing';
import type { Served } from './serving';

export const troopPage = (): page_stroyHeroTroop => see('page_stroyHeroTroop').getComponent(page_stroyHeroTroop)!;

/** Takes a finger from a node to a point of another, which it leaves there. */
export async function carry(node: Node, to: Node, x: number, y: number): Promise<void> {
  const from = stage.toWindow(node.toScreen(node.middle));
  const goal = stage.toWindow(to.toScreen({ x, y }));
  expect(touches.start(0, from.x, from.y)).not.toEqual([]);
  await pass(0.5);
  touches.move(0, goal.x, goal.y);
  await pass(0.1);
  touches.end(0, goal.x, goal.y);
  await pass(0.4);
}

/** Sends heroes of the list to cells of the board. */
export async function placeTeam(...cells: [x: number, y: number][]): Promise<void> {
  const { board } = troopPage();
  await tap('upShowBattlePanel');
  await pass(0.5);
  for (const [x, y] of cells) await carry(all('heroes/item_heroHeadUI')[0]!, board.grid, 50 * x, 50 * y);
  await tap('page_stroyHeroTroop/closeClick');
  await pass(0.5);
}

export async function startBattle(): Promise<void> {
  await tap('intoBattle');
  await battleBegins();
}

/** Gives the battle up, and is back at the team. */
export async function giveUp(): Promise<void> {
  await tap('giveUp');
  await agree();
  await opened('page_stroyHeroTroop');
  await pass(1);
}

/** Fights, sees to it for a player that the battle comes out the same again, and goes on to where the result leads. */
export async function fight(player?: Served): Promise<void> {
  await tap('intoBattle');
  await watchBattle(player);
  if (player) compareWounds(player);
  await tap('page_battleResult');
  await pass(1);
  await until(() => gameScene.clickEnable);
}

/** The server has found everybody as hurt as the player has seen them. */
function compareWounds({ player }: Served): void {
  const battle = gameScene.getGameBattle().getBattleMgrObj()!;
  const { storyDungeon, endlessDungeon } = player.playerData;
  const isStory = battle.getBattleType() === BATTLETYPE.STROY_BATTLE;
  const { heroes, enemyInfo } = isStory ? storyDungeon : endlessDungeon!;
  const rates = { ...heroes, ...(!isStory && endlessDungeon!.eventGetHeroes) };
  const team = dataMgr.getLineUp(battle.getBattleType(), 1)!.heroes;
  expect(team.map(({ pos }) => rates[pos])).toEqual(battle.countHpList(TEAMNAME.PLAYER));
  if (!battle.getIsWin()) {
    expect(enemyInfo!.info!.hpList).toEqual(battle.countHpList(battle.getEnemyTeamName(), 1));
  }
}
