/** The way into a battle and back to the map, and the floor that it is fought on. */
import type { BattleEntry } from '../../battle/host';
import { methodsOf } from '../../core/methods';
import { placeOf, reachedMaps } from '../../core/store/mapProgress';
import { tween } from '../../engine';
import type { gameBattle } from '../../fights/screens/gameBattle';
import type { GameScene } from '../gameScene';
import { LAND } from './views';

const WAVE_HEIGHT = 2200;
const WAVE_STEP = 1300;

export const battleView = methodsOf<GameScene>()({
  intoBattle(entry: BattleEntry): void {
    this.mapID = Number(entry.mapID) || reachedMaps().at(-1)!;
    this.showView('battle');
    this.pauseIdleBattle();
    this.initBattleFloorPos();
    this.refreshMainCamera([], { x: 0, y: 0 }, 1 / 0.88, 'battle');
    this.releaseAllPages();
    this.getGameBattle().init(entry);
    this.holdForPictures(this.gameBattle);
    this.chooseBgm();
  },

  getGameBattle(): gameBattle {
    return this.battleHost;
  },

  recoverGame(): void {
    this.getGameBattle().recoverGame();
  },

  closeResultToMap(): void {
    this.showGateBtn();
    this.showView('map');
    // The limits with which the map opens: within narrower ones the first touch would throw the camera to the land's middle.
    this.refreshMainCamera(LAND, placeOf(this.mapID), 0.88, 'map');
  },

  // The floor, which is as long as the way through all waves

  setBattleFloorHerght(waves: number): void {
    this.battleFloor.height = WAVE_HEIGHT * (waves + 1);
  },

  initBattleFloorPos(): void {
    this.battleFloor.position = { x: 0, y: -WAVE_HEIGHT };
  },

  tweenMoveFloor(): void {
    tween(this.battleFloor).by(1, { y: -WAVE_STEP }, 'smooth').start();
  },
});
