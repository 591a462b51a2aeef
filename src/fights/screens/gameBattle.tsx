import { battleMgr } from '../../battle/battleMgr';
import { nextSpeed, readSpeedIndex, sceneOf, speedAt } from '../../battle/display';
import { type BattleEntry, gateDataOf, setUpBattle, setUpNextWave } from '../../battle/host';
import { endRound } from '../../battle/outcome';
import { BATTLE_ROW, BATTLE_SPEED, BATTLESTATES, BATTLETYPE } from '../../battle/vocabulary';
import { audioMgr } from '../../core/audioMgr';
import type { GateData } from '../../core/gateData';
import { localStorageMgr } from '../../core/localStorageMgr';
import { managers, notice, warn } from '../../core/managers';
import { resMgr } from '../../core/resMgr';
import { prefab, tween } from '../../engine';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import type { Ground } from '../../widgets/ground';
import { askToGiveUp } from '../leaving';
import { BattleStage } from './BattleStage';
import type { battleFace } from './battleFace';
import { battleField, Cells } from './battleField';

/** Where the camera waits before it comes down to the field */
const CAMERA_START = { x: 0, y: -1100 };
/** Seconds from the set-up until a wave is announced, and from its first effects to its first blow */
const DROP_TIME = 1;
const START_TIME = 0.5;
/** Seconds until a duel may be given up */
const DUEL_TIME = 1.5;
/** Seconds until a result that didn't load is asked for again */
const RESULT_RETRY = 5;

/** A battle that fills the screen: from its entry through all waves to its result. */
export class gameBattle extends BattleStage {
  floorBoard!: Ground;
  face!: battleFace;
  entry!: BattleEntry;
  /** In the cycle of speeds */
  speedIndex = 0;
  /** Something lies over the battle. One that hasn't begun yet waits for it with its first blow. */
  private isHeld = false;
  /** The result shows: there is nothing to give up any more. */
  private isOver = false;

  init(entry: BattleEntry): void {
    this.view.host = this.face.host = this;
    // The arena keeps the rounds that were fought.
    this.battleMgrObj = null;
    this.recoverGame();
    this.battleId++;
    this.entry = entry;
    this.isHandlePause = this.isHeld = this.isOver = false;
    const battle = new battleMgr();
    battle.initBattle(this, this.battleId, entry.battleType);
    const enemies = gateDataOf(entry, false);
    if (!setUpBattle(battle, entry, enemies)) {
      warn('敌方阵容数据有误');
      gameScene.closeResultToMap();
      return;
    }
    if (serverMgr.getIsTest()) checkLevels(entry, enemies);
    this.battleMgrObj = battle;
    this.face.begin(sceneOf(entry), battle);
    this.showFloor(sceneOf(entry).floor, battle.battleWaveCount);
    this.chooseSpeed(battle);
    this.showWave(battle);
    this.openField(battle);
    this.bringResult();
  }

  /** Loads the result while the battle is fought: it must come, even if the line is lost for a while. */
  private bringResult(): void {
    const again = this.forThisBattle(() => this.bringResult());
    resMgr.getPage(
      'page_battleResult',
      () => {},
      () => this.after(RESULT_RETRY, again),
    );
  }

  private showFloor(name: string | undefined, waves: number): void {
    gameScene.setBattleFloorHerght(waves);
    this.floorBoard.land = name ?? null;
    this.floorBoard.node.opacity = 0;
    tween(this.floorBoard.node).to(0.1, { opacity: 255 }, 'smooth').start();
  }

  /** Brings the heroes of a wave onto the field. */
  private showWave(battle: battleMgr): void {
    const wave = battle.getBattleWaveCount();
    this.face.announceWave(battle);
    battle.showHeroToBatle(wave);
    this.face.showTags(battle);
  }

  private openField(battle: battleMgr): void {
    const kind = battle.getBattleType();
    if (kind === BATTLETYPE.STROY_BATTLE || kind === BATTLETYPE.ENDLESS_BATTLE) {
      gameScene.onlySetCanmera();
      this.face.showQuitBtn();
    } else {
      gameScene.setCameraPosition(CAMERA_START);
      this.comeDown(battle);
      if (battle.isDuel()) this.later(DUEL_TIME, () => this.face.showQuitBtn());
    }
    this.announce();
  }

  private announce(): void {
    const start = this.forThisBattle(() => this.battleStart());
    this.later(DROP_TIME, () => this.face.showBattleStart(start));
  }

  /** The camera comes down to the field; then the battle can be given up. */
  private comeDown(battle: battleMgr): void {
    gameScene.tweenMoveCanmera(
      this.forThisBattle(() => {
        if (!battle.isDuel()) this.face.showQuitBtn();
      }),
    );
  }

  battleStart(): void {
    const battle = this.battleMgrObj;
    if (!battle) return;
    audioMgr.playOneShot('SE022');
    battle.beforeBattleEvent();
    this.later(START_TIME, () => {
      battle.startBattle();
      battle.setBattleMgrState(this.isHeld ? BATTLESTATES.PAUSE : BATTLESTATES.WORKING);
    });
  }

  private later(seconds: number, then: () => void): void {
    this.after(seconds, this.forThisBattle(then));
  }

  /** What waits for a battle never comes to the next one. */
  private forThisBattle(then: () => void): () => void {
    const id = this.battleId;
    return () => {
      if (id === this.battleId && this.battleMgrObj) then();
    };
  }

  override update(seconds: number): void {
    const battle = this.battleMgrObj;
    if (!battle?.isWorkIngState()) return;
    this.face.follow(battle, seconds);
    battle.loop();
  }

  // Speed and pause

  private chooseSpeed(battle: battleMgr): void {
    const stored = localStorageMgr.getItem('battleSpeedIndex');
    if (stored === null) localStorageMgr.setItem('battleSpeedIndex', '0');
    this.speedIndex = readSpeedIndex(stored);
    this.setSpeed(battle.isDuel() ? BATTLE_SPEED.ONE_LEVEL : speedAt(this.speedIndex));
  }

  changeSpeed(): void {
    if (!this.battleMgrObj) return;
    const { index, notice: text } = nextSpeed(this.speedIndex);
    if (text) notice(text);
    this.speedIndex = index;
    localStorageMgr.setItem('battleSpeedIndex', String(index));
    this.setSpeed(speedAt(index));
  }

  setSpeed(speed: BATTLE_SPEED): void {
    this.battleMgrObj!.setSpeed(speed);
    this.view.speed = speed;
    this.face.showSpeed(speed);
  }

  pauseGame(): void {
    this.isHeld = true;
    this.face.showPause(true);
    if (this.battleMgrObj?.isWorkIngState()) this.battleMgrObj.setBattleMgrState(BATTLESTATES.PAUSE);
  }

  /** A dialog that paused the battle doesn't resume one that the player has paused. */
  resumeGame(): void {
    if (this.isHandlePause) return;
    this.isHeld = false;
    this.face.showPause(false);
    if (this.battleMgrObj?.isPauseState()) this.battleMgrObj.setBattleMgrState(BATTLESTATES.WORKING);
  }

  showStatistice(): void {
    const battle = this.battleMgrObj;
    if (!battle?.isWorkIngState() || !gameScene.clickEnable) return;
    this.pauseGame();
    battle.getBattleStatistic().gameOverCount();
    gameScene.openPanel('panel_comcatDataStatistics', {
      battleMgrlist: [battle],
      callBack: () => this.resumeGame(),
    });
  }

  // What the battle asks for

  nextWave(): void {
    const battle = this.battleMgrObj;
    if (!battle) return;
    this.face.begin(sceneOf(this.entry), battle);
    setUpNextWave(battle);
    this.face.announceWave(battle);
    this.face.showTags(battle);
    gameScene.setMoveLimit();
    gameScene.tweenMoveFloor();
    this.comeDown(battle);
    this.announce();
  }

  showResult(): void {
    // No screen opens while another loads, such as the question whether the player gives up: that one must come first.
    if (!gameScene.clickEnable) {
      this.later(0, () => this.showResult());
      return;
    }
    const battle = this.battleMgrObj!;
    const { mapID, gateNum, battleType } = this.entry;
    gameScene.closeAllPagePanel();
    this.isOver = true;
    if (!battle.isDuel()) {
      gameScene.openPage('page_battleResult', { battleMgrObj: battle, mapID, gateNum });
      return;
    }
    const { arenaMgr } = managers;
    arenaMgr.addRoundList(battle);
    endRound(battle, arenaMgr);
    if (arenaMgr.isOver()) gameScene.openPage('page_battleResult', { battleMgrObj: battle });
    else gameScene.intoBattle({ randomSeed: battle.getBattleSeed(), battleType });
  }

  askToGiveUp(): void {
    // A finger that came down on the button may rise when the result lies over it.
    if (this.battleMgrObj && !this.isOver) askToGiveUp(this.battleMgrObj);
  }

  setWhiteHot(on: boolean): void {
    this.face.setWhiteHot(on);
  }
}

/** For developers: tells of enemies in campaign and tower that nobody has given a level. */
function checkLevels({ battleType }: BattleEntry, gate: GateData | null | undefined): void {
  const isTower = battleType === BATTLETYPE.TOWER_BATTLE;
  if (!gate || !(isTower || battleType === BATTLETYPE.GATE_BATTLE)) return;
  import('../../core/DetectionConfiguration').then(
    ({ DetectionConfiguration }) => DetectionConfiguration.checkOneLevel(isTower ? gate : gate.enemies, battleType),
    console.error,
  );
}

prefab(
  gameBattle,
  <node>
    <Cells rows={BATTLE_ROW} y={-820} />
    <prefab is={battleField} bind="view" name="node_battleFaild" x={-350} y={-820} />
  </node>,
);
