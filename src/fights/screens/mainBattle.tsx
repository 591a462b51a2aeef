import { battleMgr } from '../../battle/battleMgr';
import { BATTLE_SPEED, BATTLESTATES, BATTLETYPE } from '../../battle/vocabulary';
import { audioMgr } from '../../core/audioMgr';
import type { IdleWave } from '../../core/managers';
import type { IdleAreaRow } from '../../core/models/heroRows';
import { prefab } from '../../engine';
import { BattleStage } from './BattleStage';
import { battleField, Cells } from './battleField';

/** Every wave's generator starts from here. */
const SEED = 45000;
/** Seconds for which a new wave drops in, and from its first effects to its first blow */
const DROP_TIME = 2;
const START_TIME = 0.5;

interface Opening {
  data: IdleWave;
  enemiesData: IdleAreaRow['Enemies'];
  battleType: BATTLETYPE;
}

/** The idle battle of the camp: fights the waves that exploration sends, one after another. */
export class mainBattle extends BattleStage {
  private isStarted = false;
  private isOver = false;

  override onLoad(): void {
    this.view.host = this;
  }

  init({ data, enemiesData, battleType }: Opening): void {
    this.recoverGame();
    const id = ++this.battleId;
    this.isStarted = false;
    this.isOver = false;
    const battle = new battleMgr();
    this.battleMgrObj = battle;
    battle.initBattle(this, id, battleType);
    if (battleType !== BATTLETYPE.IDLE_BATTLE) return;
    battle.initIdleBattle(data, enemiesData, SEED);
    this.setSpeed(BATTLE_SPEED.ONE_LEVEL);
    battle.showHeroToBatle(1);
    this.after(DROP_TIME, () => {
      if (id === this.battleId) this.battleStart();
    });
  }

  /** A wave that a screen pauses meanwhile gets its start events, but waits with its first blow. */
  battleStart(): void {
    const battle = this.battleMgrObj;
    battle?.beforeBattleEvent();
    this.after(START_TIME, () => {
      if (!battle || battle !== this.battleMgrObj) return;
      this.isStarted = true;
      if (!battle.isPauseState()) {
        audioMgr.playOneShot('SE022');
        battle.setBattleMgrState(BATTLESTATES.WORKING);
      }
      battle.startBattle();
    });
  }

  override update(): void {
    if (this.battleMgrObj?.isWorkIngState()) this.battleMgrObj.loop();
  }

  setSpeed(speed: BATTLE_SPEED): void {
    this.view.speed = speed;
    this.battleMgrObj?.setSpeed(speed);
  }

  // Pause

  setGamePause(): void {
    if (!this.isOver) this.battleMgrObj?.setBattleMgrState(BATTLESTATES.PAUSE);
  }

  setGameResume(): void {
    if (!this.battleMgrObj?.isPauseState()) return;
    this.battleMgrObj.setBattleMgrState(this.isStarted ? BATTLESTATES.WORKING : BATTLESTATES.STOP);
  }

  pauseGame(): void {
    this.setGamePause();
  }

  resumeGame(): void {
    if (!this.isHandlePause) this.setGameResume();
  }

  // What the battle asks for

  showResult(): void {
    console.log('!!!!!一场挂机结算');
    this.isOver = true;
  }

  /** An idle battle has one wave. */
  nextWave(): void {}

  setWhiteHot(): void {}
}

prefab(
  mainBattle,
  <node>
    <Cells rows={14} y={-321} />
    <prefab is={battleField} bind="view" name="node_battleFaild" x={-350} y={-321} />
  </node>,
);
