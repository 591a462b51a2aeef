/** The main scene "Game": camp, world map and battle, the screens above them, and what its buttons do. */

import { ActivitysMgr } from '../activities/ActivitysMgr';
import { arenaMgr } from '../arena/arenaMgr';
import { replayHost } from '../battle/replayHost';
import { treeMgr } from '../castle/treeMgr';
import { cfgMgr } from '../core/cfgMgr';
import { Constant } from '../core/constants';
import { EventType, listen } from '../core/eventMgr';
import { localStorageMgr, SEEN_CAMP } from '../core/localStorageMgr';
import { managers } from '../core/managers';
import { extended } from '../core/methods';
import { dataMgr } from '../core/store/dataMgr';
import { forgetFuture } from '../core/store/future';
import type { UnlockRow } from '../core/store/rows';
import { toolMgr } from '../core/toolMgr';
import {
  burn,
  Component,
  type Label,
  type Node,
  type Point,
  type ProgressBar,
  type Sprite,
  type Tween,
  tween,
} from '../engine';
import type { random_event } from '../events/screens/random_event';
import { OnHook } from '../exploration/OnHook';
import type { gameBattle } from '../fights/screens/gameBattle';
import type { mainBattle } from '../fights/screens/mainBattle';
import { languageMgr } from '../i18n/languageMgr';
import { pomelo } from '../net/pomelo';
import { serverMgr, serverState } from '../net/serverMgr';
import { loginSettings } from '../net/settings';
import { endLessMgr } from '../story/endLessMgr';
import { stroyMgr } from '../story/stroyMgr';
import type { Clouds } from '../widgets/Clouds';
import type { Ground } from '../widgets/ground';
import { showWhereAllowed } from './clientConfig';
import { guideMgr } from './guideMgr';
import '../widgets/noticeMgr';
import '../castle/veinMgr';
import type { Limits, MainCameraControl } from './mainCameraControl';
import { banners } from './scene/banners';
import { battleView } from './scene/battleView';
import { cheating } from './scene/cheating';
import { drops } from './scene/drops';
import { loginSteps } from './scene/loginSteps';
import { mainButtons } from './scene/mainButtons';
import { mapFog } from './scene/mapFog';
import { noDots, redDots } from './scene/redDots';
import { screenStack } from './scene/screenStack';
import { tableChecks } from './scene/tableChecks';
import { transitions } from './scene/transitions';
import { views } from './scene/views';
import { worldMap } from './scene/worldMap';

/** The main scene's component, from the first login on. */
export let gameScene: GameScene;

/** Seconds after which developers have the tables checked */
const CHECK_TIME = 3;
/** So much time without a second that was counted means that the game was out of sight. */
const ABSENCE = 10 * Constant.A_SEC_TIME;

export class GameScene extends extended(
  Component,
  screenStack,
  views,
  loginSteps,
  cheating,
  mainButtons,
  banners,
  redDots,
  drops,
  transitions,
  worldMap,
  mapFog,
  battleView,
  tableChecks,
) {
  // Views, each with its interface
  campMoveNode!: Node;
  gameUICamp!: Node;
  mapMoveNode!: Node;
  gameUIMap!: Node;
  gameBattle!: Node;
  gameUIBattle!: Node;
  battleFloor!: Node;
  battleHost!: gameBattle;
  idleHost!: mainBattle;
  /** The camp's battle has ended for a changed team, whose first wave is still to come. */
  isNewTeamAwaited = false;
  mianFloor!: Ground;
  horizon!: Ground;

  // Screens
  pageParent!: Node;
  panleParent!: Node;
  clickBlock!: Node;
  /** Takes all touches while a screen loads, and tells who waits long that the line is slow */
  screenWait!: Node;

  /** Holds the three views, which the camera shows */
  world!: Node;
  mainCamera!: Node;
  mainCameraControl!: MainCameraControl;
  /** What the camera may see of its view; without them as much as the view's node is large */
  cameraLimits: Limits | [] = [];

  // Who plays, and what he owns
  campGoldLabel!: Label;
  campDiamondLabel!: Label;
  campPowerLabel!: Label;
  campDarkLabel!: Label;
  headSprite!: Sprite;
  headKuang!: Sprite;
  playerName!: Label;
  versionLabel!: Label;
  /** What the camp's battle waits for */
  mianBattleLabel!: Label;

  // Buttons
  onHookBtn!: Sprite;
  /** For developers */
  testButtons!: Node;
  node_signIn!: Node;
  node_invite!: Node;
  node_activitys: Node[] = [];
  btnStoryIcon!: Node;
  leftBanner!: Node;
  /** What the left banner hangs on */
  leftNail!: Node;
  rightBanner!: Node;
  leftRetractBtn!: Node;
  rightRetractBtn!: Node;
  dotList = { ...noDots };

  // The shelf with the event board, and what lies on it
  eventNode!: random_event;
  eventBg!: Node;
  eventPanel!: Node;
  rigidEventPanel!: Node;
  btnPowerDown!: Node;
  fallToBoard!: Node;
  onShelf!: Node;
  mainFlyToParent!: Node;
  flyToParent!: Node;
  flyToDiamond!: Node;
  flyToGold!: Node;
  flyToPower!: Node;
  flyToTroop!: Node;
  flyToBag!: Node;
  flyToBox!: Node;
  offLineRewardSpineBg!: Node;
  offLineRewardBoxSpineNode!: Node;
  offLineRewardBoxNode!: Node;
  lightSpine!: Node;

  // World map
  /** One sprite of paper for each area */
  newFogNode!: Node;
  embers!: Node;
  gateBtnParent!: Node;
  /** The forge has a place on the land itself. */
  btn_forge!: Node;
  node_layoutDifficulty!: Node;
  difficultyButtons: Node[] = [];
  worldRightBanner!: Node;
  worldRightRetractBtn!: Node;
  troopHint!: Node;
  nodeTowerProgress!: Node;
  nodeTowerLight!: Node;
  towerProgressBar!: ProgressBar;
  labelTower!: Label;
  labelTowerRefresh!: Label;

  // What covers one view while another comes, and what is done meanwhile
  nodeChangePanel!: Node;
  clouds!: Clouds;
  storySprite!: Sprite;
  changeCallBack: (() => void) | null = null;
  /** Clouds gather: what opened now would be lost behind them. */
  isLeaving = false;

  /** The open screens, newest first, and their kinds, newest last: 1 is a dialog, 2 a page */
  nowPage: Node[] = [];
  nowPanel: Node[] = [];
  pageTypeList: number[] = [];
  pageIndex = 99;
  /** The open screens give way to another view. */
  isClosingAll = false;
  /** Unset while a screen loads or the main screen waits for the server: nothing can be opened meanwhile. */
  clickEnable = true;
  loginStep = -1;
  /** The next of them waits for the player to come back to the camp. */
  isLoginWaiting = false;
  /** Of the battle, and where the way back leads */
  mapID = 0;
  /** When the mails were last fetched */
  _lastTime = 0;
  /** Whether the next move of a banner rolls it out */
  left = true;
  right = false;
  /** The shelf is up. */
  clickDown = true;
  /** The event board hangs beside the camp rather than beneath the shelf. */
  isBoardAside = false;
  limitY = 0;
  isPushPanel = false;
  /** Drops made, and those that lie on the shelf */
  flyItemIndex = 0;
  flyItemTotal = 0;
  /** Whether the next move of the world map's banner, or of its hint, brings it in */
  worldLeft = true;
  troopTip = true;
  /** The difficulty that was pressed last */
  clickDiffNum = 0;
  /** Worn by all paper that burns, with how far the fire has come */
  burnMir = burn('effect/noise');
  yuzhiLimit = 0;
  isBurnPaper = false;
  /** Areas are being revealed one after another. */
  isShowBurnArea = false;
  isShowLockArea = false;
  mainCameraTween: Tween | null = null;
  cameraShakeTween: Tween | null = null;
  shakenFrom: Point = { x: 0, y: 0 };
  /** Since the last second that was counted */
  time = 0;
  /** What the server's clock said then */
  clockTime = 0;
  /** When the game was opened, by the device's clock: another time once that has been set */
  private clockStart = Date.now() - performance.now();

  private stopListening: (() => void)[] = [];

  get cfgNewPlayerInit(): Record<string, UnlockRow> {
    return cfgMgr.getData('NewPlayerInit').chapterUnlock.Settings;
  }

  override onLoad(): void {
    gameScene = this;
    managers.gameScene = this;
    managers.camp = this;
    guideMgr.scene = this;
    managers.OnHook = OnHook;
    this.mainCameraControl.camera.shows = this.world;
    this.mapMoveNode.onTouch({ first: true, move: (touch) => this.dragMap(touch) });
  }

  /** How large the left banner may be depends on the window. Whoever has rolled it up finds it so. */
  override onWindow(): void {
    if (!this.started) return;
    this.placeLeft(!this.left, true);
    this.limitCamera();
  }

  override start(): void {
    this.versionLabel.text = toolMgr.getVersion();
    this.hideSignIn();
    showWhereAllowed(this.node_invite, 'inviteNode', () => this.judgeBanner());
    this.testButtons.active = serverMgr.getIsTest();
    this.initDifficulty();
    this.layFog();
    this.refreshUserInfo();
    this.refreshAssets();
    this.backToCamp(undefined, false);
    this.clouds.cover();
    this.startManagers();
    this.stopListening = [
      listen(EventType.Asserts, 'refreshAsserts', () => this.refreshAssets()),
      listen(EventType.Asserts, 'refreshMainBattleLabel', (text) => this.showBattleText(text)),
      listen(EventType.youCheating, 'youCheating', () => this.stopCheater()),
      listen(EventType.StaticEvent, 'StaticEvent', (event) => this.showStaticEvent(event)),
    ];
    this.welcome();
    console.log('startGameScene');
    this.askOpenMap();
    // The tables that only the checks read come after what the player waits for.
    if (serverMgr.getIsTest()) this.after(CHECK_TIME, () => this.checkTab());
  }

  override update(seconds: number): void {
    this.advanceFog(seconds);
    OnHook.update(seconds);
    this.placeEventBoard();
    this.enliveBox(seconds);
    this.time += seconds;
    if (this.time <= 1) return;
    this.time -= 1;
    this.followClock();
    dataMgr.loop();
    ActivitysMgr.update(1);
    this.showTowerTime();
    this.followIdleTeam();
    this.resumeLogin();
  }

  override onDestroy(): void {
    for (const stop of this.stopListening) stop();
  }

  private startManagers(): void {
    guideMgr.init(loginSettings.isGuide, loginSettings.isIndexGuide, loginSettings.guideIndex);
    serverMgr.setGameServerState(serverState.InGame);
    replayHost.start();
    endLessMgr.init();
    stroyMgr.init();
    treeMgr.init();
    arenaMgr.init();
    // Whoever left the game in the middle of a challenge may begin another.
    ActivitysMgr.challengeingName = '';
    OnHook.init(() => this.refreshBox());
    OnHook.bringTeam();
  }

  /** The login went behind clouds, which part when there is something to see: a new player has no camp yet. */
  private welcome(): void {
    if (dataMgr.getNewPlayer()) {
      const closeCb = () => this.loginStepCallBack();
      this.openPage('page_noviceLineup', { type: 'show', closeCb }, () => this.change());
    } else {
      localStorageMgr.setItem(SEEN_CAMP, 1);
      this.change();
      this.loginStepCallBack();
    }
  }

  /** When the clock is put back, what waits for a time goes on from now. */
  private followClock(): void {
    const start = Date.now() - performance.now();
    // Whoever enters again hears the server's time.
    if (Math.abs(start - this.clockStart) > Constant.A_MIN_TIME) pomelo.socket?.close();
    this.clockStart = start;
    const now = dataMgr.getTime();
    const before = this.clockTime || now;
    if (now < before) {
      forgetFuture(dataMgr.playerData, now);
      this.eventNode.initEvent();
    }
    // While the game was out of sight no frame counted the activities' buttons down: they begin anew.
    if (now - before > ABSENCE) this.judgeBanner();
    this.clockTime = now;
  }

  /** What the camp's battle is doing: shows for a second. */
  showBattleText(text: string): void {
    const { node } = this.mianBattleLabel;
    this.mianBattleLabel.text = languageMgr.translate(text);
    node.opacity = 255;
    tween(node).to(1, { opacity: 0 }).start();
  }

  changeMainFloor(floor: string, changed?: () => void): void {
    this.mianFloor.land = this.horizon.land = floor;
    changed?.();
  }
}
