/** What surrounds a battle within the talk of an event, which goes on after it. */
import { BATTLETYPE } from '../core/battleKinds';
import type { Fight } from '../fights/fight';
import { gameScene } from '../shell/gameScene';

const SEED = 4500;

const toCamp = () => gameScene.clickBtn(undefined, 'main', false);

export const eventBattle: Fight = {
  challenge: {
    intoPage: 'dialog',
    teams: 'single',
    enter: ({ gateNum }) => ({ battleType: BATTLETYPE.ORGANIZE_BATTLE, randomSeed: SEED, gateNum }),
  },
  // The event waits for another day, but not what waited for it.
  flee() {
    toCamp();
    gameScene.loginStepCallBack();
  },
  leave(_, battleIsWin) {
    toCamp();
    gameScene.openPage('page_dialog', { battleBack: true, battleIsWin });
  },
};
