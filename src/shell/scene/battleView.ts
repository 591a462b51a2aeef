/** Into a battle that fills the screen, and back to the world map or to whatever the battle belonged to. */
import type { battleMgr } from '../../battle/battleMgr';
import type { BattleEntry } from '../../battle/host';
import { BATTLETYPE } from '../../core/battleKinds';
import { managers } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import { dataMgr } from '../../core/store/dataMgr';
import { placeOf, reachedMaps } from '../../core/store/mapProgress';
import { tween } from '../../engine';
import type { gameBattle } from '../../fights/screens/gameBattle';
import type { GameScene } from '../gameScene';
import { LAND } from './views';

const WAVE_HEIGHT = 2200;
const WAVE_STEP = 1300;

const questions: Partial<Record<BATTLETYPE, string>> = {
  [BATTLETYPE.TOWER_BATTLE]: '逃跑后将获得胆怯效果，场上英雄造成伤害降低25％，可叠加',
  [BATTLETYPE.GATE_BATTLE]: '是否放弃挑战',
  [BATTLETYPE.FORGE_BATTLE]: '是否放弃挑战',
  [BATTLETYPE.PLAYERS_BATTLE]: '是否退出竞技场',
  [BATTLETYPE.TREE_BATTLE]: '是否中途退出世界树挑战,体力将不会返还!',
  [BATTLETYPE.VEIN_BATTLE]: '是否退出矿脉挑战,进度将不会保存!',
  [BATTLETYPE.SNOW_BATTLE]: '是否退出雪域挑战,体力将不会返还!',
  [BATTLETYPE.STROY_BATTLE]: '是否退出挑战,上阵的所有英雄当前血量减半!',
  [BATTLETYPE.ENDLESS_BATTLE]: '是否退出挑战,上阵的所有英雄当前血量减少30%!',
  [BATTLETYPE.ACTIVE_BATTLE]: '是否退出挑战!',
  [BATTLETYPE.LOOP_BATTLE]: '是否退出挑战!',
};

interface Lost {
  battleIsWin: false;
  escape: true;
  battleMgrObj: battleMgr;
}

/** These lead back to where they began, however they end. */
export const backToStart: Partial<Record<BATTLETYPE, () => void>> = {
  [BATTLETYPE.FORGE_BATTLE]: () => managers.gameScene.openPage('page_forge', { isRefresh: true }),
  [BATTLETYPE.TREE_BATTLE]: () => managers.gameScene.openPage('page_treeDungeon'),
  [BATTLETYPE.VEIN_BATTLE]: () => managers.gameScene.openPage('page_vein'),
  [BATTLETYPE.SNOW_BATTLE]: () => managers.gameScene.openPage('page_snow'),
  [BATTLETYPE.LOOP_BATTLE]: () =>
    managers.gameScene.openPage('page_adventurersUnion', {}, () =>
      managers.gameScene.openPanel('panel_adventurersUnionBoss'),
    ),
};

const toArena = (scene: GameScene) => scene.openPage('page_mainArena');
const toCamp = (scene: GameScene) => scene.clickBtn(undefined, 'main', false);

/** Where the player finds himself. Where several screens open, each opens the next. */
const afterGivingUp: Partial<Record<BATTLETYPE, (scene: GameScene, lost: Lost) => void>> = {
  ...backToStart,
  [BATTLETYPE.TOWER_BATTLE]: (scene, lost) => scene.openPage('page_challengeLayer', { isRefresh: false, ...lost }),
  [BATTLETYPE.GATE_BATTLE]: (scene) => scene.openPage('page_mapGate', { mapIDNum: scene.mapID }),
  [BATTLETYPE.CONTRACT_BATTLE]: toArena,
  [BATTLETYPE.PLAYERS_BATTLE]: toArena,
  [BATTLETYPE.GATE_TEST]: toCamp,
  // The event waits for another day, but not what waited for it.
  [BATTLETYPE.ORGANIZE_BATTLE](scene) {
    toCamp(scene);
    scene.loginStepCallBack();
  },
  [BATTLETYPE.STROY_BATTLE](scene, lost) {
    const chapter = Math.floor((dataMgr.getStoryData()?.todayPass ?? 0) / 100);
    const openTroop = () => scene.openPage('page_stroyHeroTroop', { state: 'story', ...lost });
    scene.openPage('page_storyDungeons', {}, () => scene.openPage('page_storyPageReward', { chapter }, openTroop));
  },
  [BATTLETYPE.ENDLESS_BATTLE]: (scene) => scene.openPage('page_stroyHeroTroop', { state: 'endless', escape: true }),
  [BATTLETYPE.ACTIVE_BATTLE](scene) {
    toCamp(scene);
    managers.ActivitysMgr.overBattle(false, '');
  },
};

export const battleView = methodsOf<GameScene>()({
  intoBattle(entry: BattleEntry): void {
    this.mapID = Number(entry.mapID) || reachedMaps().at(-1)!;
    this.showView('battle');
    this.pauseIdleBattle();
    this.initBattleFloorPos();
    this.refreshMainCamera([], { x: 0, y: 0 }, 1 / 0.88, 'battle');
    this.releaseAllPages();
    this.getGameBattle().init(entry);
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

  // Giving up

  askToGiveUp(): void {
    const battle = this.getGameBattle().getBattleMgrObj();
    if (!battle) return;
    this.openPanel('panel_tip', {
      content: questions[battle.getBattleType()] ?? '',
      sureCallBack: () => this.giveUp(battle),
      cancelCallBack: () => {},
    });
  },

  giveUp(battle: battleMgr): void {
    this.closeResultToMap();
    const open = afterGivingUp[battle.getBattleType()];
    if (open) open(this, { battleIsWin: false, escape: true, battleMgrObj: battle });
    else this.showCamp([500, -500, 2000, -200]);
    this.recoverGame();
    this.chooseBgm();
  },
});
