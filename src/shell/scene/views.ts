/** The main screen's three views, camp, world map and battle, and the camera that looks at them. */
import { audioMgr } from '../../core/audioMgr';
import { BATTLETYPE } from '../../core/battleKinds';
import { EventType, eventMgr, guideClick } from '../../core/eventMgr';
import { type IdleWave, notice, onHookState } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import type { IdleAreaRow } from '../../core/models/heroRows';
import { type Node, type Point, tween } from '../../engine';
import { OnHook } from '../../exploration/OnHook';
import type { GameScene } from '../gameScene';
import type { CameraMode, Limits } from '../mainCameraControl';

const ORIGIN: Readonly<Point> = { x: 0, y: 0 };
/** Where the camp waits while another view shows */
const AWAY = 3000;
/** Half the height that the camera sees of a field */
export const FIELD_HEIGHT = 800.4;
const BATTLE_LIMITS: Limits = [500, -500, 4400, 1100];
const CAMP_LIMITS: Limits = [500, -500, 2000, 0];
/** The painted land */
export const LAND: Limits = [430, -430, 2370, -2370];
/** Seconds until the first wave of a changed team */
const NEW_TEAM_WAIT = 6;

export const views = methodsOf<GameScene>()({
  /** Shows one of the views with its interface, and hides the others. */
  showView(view: CameraMode): void {
    this.gameUICamp.active = view === 'main';
    this.gameUIMap.active = this.mapMoveNode.active = view === 'map';
    this.gameUIBattle.active = this.gameBattle.active = view === 'battle';
  },

  /** Shows the camp, at once. */
  showCamp(limits: Limits = CAMP_LIMITS): void {
    this.showView('main');
    this.refreshMainCamera(limits, ORIGIN, 1.2, 'main');
  },

  /** Back from wherever the player is; behind clouds when he pressed a button for it. */
  backToCamp(button?: Node, animate = true): void {
    const change = () => {
      if (button) this.leaveScreens();
      this.refreshBox();
      this.showOnHookBtn();
      this.showCamp();
      this.closeAllPagePanel();
      this.chooseBgm();
      this.showAchiveDot();
      this.refreshDot();
      this.setClickEnable(true);
    };
    if (!animate) change();
    else if (this.clickEnable) this.changeStart(button, change);
    else notice('请稍后！');
  },

  openWorld(button?: Node, animate = true): void {
    audioMgr.play('B005', true);
    this.setCameraCanMove(false);
    const change = () => {
      this.setClickEnable(true);
      if (button) this.leaveScreens();
      this.setCameraCanMove(true);
      this.openMap();
      guideClick();
      this.clickWorldBanner(undefined, 1);
    };
    if (animate) this.changeStart(button, change);
    else change();
  },

  // The idle battle of the camp

  pauseIdleBattle(): void {
    this.idleHost.setGamePause();
    this.showIdleField(false);
  },

  /** What moves on a hidden field costs no frames. */
  showIdleField(isShown: boolean): void {
    this.campMoveNode.x = isShown ? 0 : AWAY;
    // A wide window would still see a corner of its land.
    this.campMoveNode.opacity = isShown ? 255 : 0;
    this.idleHost.view.node.active = isShown;
  },

  /** Goes on unless another view shows. A team that was changed meanwhile begins anew. */
  resumeIdleBattle(): void {
    if (this.mapMoveNode.active || this.gameBattle.active) return;
    if (OnHook.getIsIdleLinUpChange()) this.restartIdleBattle();
    else this.idleHost.setGameResume();
    this.showIdleField(true);
  },

  restartIdleBattle(): void {
    this.idleHost.setGamePause();
    this.idleHost.recoverGame();
    this.isNewTeamAwaited = true;
    OnHook.battleFailSetTime(NEW_TEAM_WAIT);
    this.allFlyToDisPear();
    OnHook.setIsIdleLinUpChange(false);
    OnHook.updateRandHeroSeeds();
    this.after(0.5, () => OnHook.setOnHookState(onHookState.BATTLEEND));
    notice('更换挂机队伍,战斗刷新');
  },

  /** The server has taken a changed team over after the last screen had closed. The next wave meets it as it is then. */
  followIdleTeam(): void {
    if (!OnHook.getIsIdleLinUpChange() || this.pageTypeList.length > 0) return;
    if (this.isNewTeamAwaited) OnHook.setIsIdleLinUpChange(false);
    else this.resumeIdleBattle();
  },

  /** A wave that comes while the player is elsewhere waits for him. */
  initIdleBattle(data: IdleWave, enemiesData: IdleAreaRow['Enemies']): void {
    eventMgr.dispatchEvent(EventType.Asserts, 'refreshMainBattleLabel', '战斗开始!');
    this.isNewTeamAwaited = false;
    this.idleHost.init({ data, enemiesData, battleType: BATTLETYPE.IDLE_BATTLE });
    if (this.campMoveNode.x === AWAY) this.idleHost.setGamePause();
  },

  /** Hides the camp and ends its battle, before the player leaves the main scene. */
  leaveCamp(): void {
    this.idleHost.recoverGame();
    this.campMoveNode.active = false;
  },

  // Camera

  getMainCamera(): Node {
    return this.mainCamera;
  },

  refreshMainCamera(limits: Limits | [], origin: Point, scale: number, mode: CameraMode): void {
    this.mainCameraTween?.stop();
    this.endShake();
    this.cameraLimits = limits;
    this.mainCameraControl.init(limits, origin, scale, mode);
    if (mode === 'main') this.setCameraPosition(ORIGIN);
  },

  setMoveLimit(): void {
    this.limitCamera(BATTLE_LIMITS);
  },

  setMainBattleMoveLimit(): void {
    this.limitCamera(CAMP_LIMITS);
  },

  /** Holds the limits wide enough while the window changes. */
  limitCamera(limits?: Limits): void {
    this.cameraLimits = limits ?? this.cameraLimits;
    if (this.cameraLimits.length !== 0) this.mainCameraControl.setMoveLimit(this.cameraLimits);
  },

  setCameraPosition(position: Point): void {
    this.mainCamera.position = position;
  },

  setCameraCanMove(canMove: boolean): void {
    this.mainCameraControl.setClickEnable(canMove);
  },

  onlySetCanmera(): void {
    this.setCameraPosition(this.overField(0));
    this.setCameraCanMove(true);
    this.setMoveLimit();
  },

  /** What wide windows see from nearer is cut off below the field: above, the enemies' last row stands. */
  overField(y: number): Point {
    return { x: 0, y: y + FIELD_HEIGHT * (1 - 1 / this.mainCameraControl.camera.near) };
  },

  /** A battle begins: the camera comes down to the field. */
  tweenMoveCanmera(arrived?: () => void): void {
    console.log('初始化战场 移动镜头');
    this.moveCamera(0.5, this.overField(100), () => {
      this.setMoveLimit();
      arrived?.();
    });
  },

  tweenIdleMoveCanmera(arrived?: () => void): void {
    console.log('挂机初始化战场 移动镜头');
    if (!this.mapMoveNode.active) this.moveCamera(0.3, ORIGIN, arrived);
  },

  moveCamera(zoomTime: number, goal: Point, arrived?: () => void): void {
    this.endShake();
    this.setCameraCanMove(false);
    tween(this.mainCameraControl.camera).to(zoomTime, { height: FIELD_HEIGHT }, 'smooth').start();
    this.mainCameraTween = tween(this.mainCamera)
      .to(2, { x: goal.x, y: goal.y }, 'smooth')
      .call(() => {
        this.setCameraCanMove(true);
        arrived?.();
      })
      .start();
  },

  /** A heavy hit has landed. */
  shakeCamera(): void {
    this.endShake();
    const { x, y } = this.mainCamera;
    this.shakenFrom = { x, y };
    this.cameraShakeTween = tween(this.mainCamera)
      .to(0.05, { x: x + 5, y: y + 5 })
      .to(0.05, { x: x - 5, y: y - 5 })
      .to(0.05, { x, y })
      .call(() => {
        this.cameraShakeTween = null;
      })
      .start();
  },

  /** Brings the camera back to where it stood: blow upon blow would carry it away. */
  endShake(): void {
    if (!this.cameraShakeTween) return;
    this.cameraShakeTween.stop();
    this.cameraShakeTween = null;
    this.setCameraPosition(this.shakenFrom);
  },
});
