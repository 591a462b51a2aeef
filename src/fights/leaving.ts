/** How the player leaves a battle that fills the screen: by its result, or by giving up. */
import type { battleMgr } from '../battle/battleMgr';
import { fightOf } from '../battles';
import { gameScene } from '../shell/gameScene';
import type { EndedBattle } from './fight';

/** Opens what follows, once the result has closed. */
export function leaveBattle(ended: EndedBattle, isWin: boolean): void {
  fightOf(ended.battleMgrObj.getBattleType()).leave?.(ended, isWin);
}

export function askToGiveUp(battle: battleMgr): void {
  const { question = '' } = fightOf(battle.getBattleType());
  gameScene.openPanel('panel_tip', {
    content: typeof question === 'string' ? question : question(),
    sureCallBack: () => giveUp(battle),
    cancelCallBack: () => {},
  });
}

export function giveUp(battleMgrObj: battleMgr): void {
  gameScene.closeResultToMap();
  // Where the player goes there may be other music.
  gameScene.chooseBgm();
  const { flee, leave } = fightOf(battleMgrObj.getBattleType());
  if (flee) flee({ battleIsWin: false, escape: true, battleMgrObj });
  else if (leave) leave({ battleMgrObj }, false);
  else gameScene.showCamp([500, -500, 2000, -200]);
  gameScene.recoverGame();
}
