/**
 * For tests of screens: a player in the main scene, whose requests the server's real handlers answer in the same process.
 *
 *     const player = await enter({ advanced: true });
 *     await open('panel_tip', { content: '再见' });
 *     await tap('panel_tip/onSure');
 *     expect(player.count(9902)).toBe(1000000);
 */
import { expect, vi } from 'vitest';
import { prefabs, stage } from '../../src/engine';
import type { PageName, PageOpening, PanelName, PanelOpening } from '../../src/screens';
import '../../src/screens';
import { gameScene } from '../../src/shell/gameScene';
import type { Screen } from '../../src/widgets/screen';
import { openContent } from './content';
import { all, appears, pass, see, tap, until } from './headless';
import { type Sample, Served } from './serving';
import { loadTables } from './tables';

export * from './headless';

export async function enter(sample?: Sample): Promise<Served> {
  await loadTables();
  await openContent();
  return comeBack(new Served(sample));
}

/** The player loads the game anew. */
export async function comeBack(player: Served): Promise<Served> {
  await player.enter();
  await stage.load('Game');
  // The clouds part, and what the main scene asks at its start is answered.
  await pass(1);
  await until(() => gameScene.clickEnable);
  return player;
}

/** A new player takes the first troop that he is offered, sends three heroes exploring, and leaves the first day's gift for later. */
export async function chooseFirstTroop(): Promise<void> {
  await appears('item_noviceTroop');
  await pass(2);
  await tap(all('item_noviceTroop')[0]!);
  await pass(1.2);
  await tap('open3Panel');
  await pass(0.5);
  for (let i = 0; i < 3; i++) await tap(all('item_heroHeadUI')[0]!);
  await tap('enterGame');
  await until(() => all('page_noviceLineup').length === 0);
  await opened('panel_signIn');
  await tap('panel_signIn/close');
  await pass(1);
}

/** Opens a screen as another screen would, and waits until it has come to its place. */
export async function open(...opening: PageOpening | PanelOpening): Promise<void> {
  if (opening[0].startsWith('page')) gameScene.openPage(...(opening as PageOpening));
  else gameScene.openPanel(...(opening as PanelOpening));
  await until(() => gameScene.clickEnable);
  await pass(0.3);
}

/** Waits until a screen that the player's last tap opens has come to its place. */
export async function opened(name: PageName | PanelName): Promise<void> {
  await appears(name);
  await pass(0.3);
}

/** The next screen that loads is this one, and late: it waits for the call of what this gives. */
export async function delay(name: PageName | PanelName): Promise<() => void> {
  const screen = await prefabs.load(name);
  let arrive = (): void => {};
  vi.spyOn(prefabs, 'load').mockReturnValueOnce(new Promise((done) => (arrive = () => done(screen))));
  return arrive;
}

/** Says yes to what the game asks after the player's last tap. */
export async function agree(): Promise<void> {
  await opened('panel_tip');
  await tap('panel_tip/onSure');
}

/** Closes a screen, and waits until it is gone. */
export async function close(name: PageName | PanelName): Promise<void> {
  see(name).getComponent<Screen>(name)!.closeClick();
  await pass(0.5);
}

/** Waits until the heroes on the battle's field go at each other. */
export const battleBegins = (): Promise<void> =>
  until(() => gameScene.gameBattle.active && gameScene.getGameBattle().getBattleMgrObj()?.isWorkIngState());

/** Watches a battle, quickly, up to its result; the server must come to the same as its player. */
export async function watchBattle(player?: Served): Promise<void> {
  const battles = player ? player.replayed.length + 1 : 0;
  await battleBegins();
  gameScene.getGameBattle().setSpeed(64 as never);
  await appears('page_battleResult');
  if (player) {
    await until(() => player.replayed.length === battles);
    expect(player.replayed.at(-1)).toBe(true);
  }
  await pass(2);
}
