/** The world map: a button for each map that the player has reached, how hard he wants it, and the ways into every mode. */

import { cfgMgr } from '../../core/cfgMgr';
import { Constant, MAP_DIFFCULTY_STATES } from '../../core/constants';
import { guideClick } from '../../core/eventMgr';
import { localStorageMgr } from '../../core/localStorageMgr';
import { notice } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import { dataMgr } from '../../core/store/dataMgr';
import { isChapterDone, isInSight, isOpen, placeOf, reachedMaps } from '../../core/store/mapProgress';
import { getLatestReset } from '../../core/store/runs';
import { toolMgr } from '../../core/toolMgr';
import { type Color, grey, Label, type Node, Sprite, stopTweens, type Touch, tween } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { serverMgr } from '../../net/serverMgr';
import { fill } from '../../widgets/cells';
import type { GameScene } from '../gameScene';
import { itemBtnGate } from '../screens/itemBtnGate';
import { BUTTON_STEP, hang, roll } from './banners';
import { modes, workshops } from './MapInterface';
import { LAND } from './views';

const { EASY, ADVANCED, HELL } = MAP_DIFFCULTY_STATES;
type Difficulty = `${MAP_DIFFCULTY_STATES}`;
type Look = 'choose' | 'unChoose' | 'unlock';

/** Whoever has passed this map may choose how hard the others are. */
const DIFFICULTY_MAP = 5030;
/** The land ends behind it: the camera stays where it is. */
const LAST_MAP = 5064;
const MAP_SCALE = 0.88;
const FULL_SPACE = 100;
/** Where the hint waits, left of the window */
const HINT_AWAY = -300;
/** From the map that opens the forge to the place where it stands */
const TO_FORGE = { x: -202, y: 55 };

export const worldMap = methodsOf<GameScene>()({
  openMap(): void {
    this.burnFog();
    this.refreshLowBtn();
    this.showGateBtn();
    this.showView('map');
    this.pauseIdleBattle();
    this.showWorldTroopLabel();
    this.clickCloseTroopTip(undefined, 1);
    this.after(0.05, () => {
      const newest = reachedMaps().at(-1)!;
      // Most likely the player goes on there.
      cfgMgr.bring(gatesOf(newest)).catch(console.error);
      if (newest !== LAST_MAP) this.refreshMainCamera(LAND, placeOf(newest), MAP_SCALE, 'map');
    });
    this.refreshDifficulty();
  },

  /** Lays out the buttons of all reached maps. */
  showGateBtn(): void {
    this.after(0.1, () => {
      const maps = reachedMaps().filter((id) => cfgMgr.getData('Maps')[id]);
      const newest = maps.at(-1);
      fill(this.gateBtnParent, itemBtnGate, maps, (cell, id) => {
        cell.init(id, id === newest);
        cell.choose = () => this.btnGate(cell.node, id);
      });
    });
  },

  /** The land follows a finger that came down on one of its buttons, too. */
  dragMap(touch: Touch): void {
    if (touch.draws()) this.mainCameraControl.drag(touch);
  },

  btnGate(_button: Node | undefined, map: number): void {
    const difficulty = localStorageMgr.getLocal_mapDiffcultState();
    if (difficulty !== EASY && !isChapterDone(map, difficulty - 1)) {
      notice(difficulty === ADVANCED ? '请先通关简单章节' : '请先通关进阶章节');
    } else if (dataMgr.getMapeRecord()[map]) {
      const open = () => this.openPage('page_mapGate', { mapIDNum: map }, guideClick);
      if (cfgMgr.isHere(gatesOf(map))) open();
      else this.waitFor((...answer) => cfgMgr.bring(gatesOf(map)).then(...answer), open, '界面加载失败');
    }
  },

  getChapterLen(map: number | string): number {
    return cfgMgr.getData('Maps')[map]!.GateNum;
  },

  // How hard the maps are

  /** A player who may not choose yet fights the easy chapters. */
  initDifficulty(): void {
    const mayChoose = isChapterDone(DIFFICULTY_MAP, EASY);
    if (!mayChoose) localStorageMgr.saveLocal_mapDiffcultState(EASY);
    this.node_layoutDifficulty.active = mayChoose;
  },

  refreshDifficulty(): void {
    if (!isChapterDone(DIFFICULTY_MAP, EASY)) return;
    this.node_layoutDifficulty.active = true;
    this.clickDifficulty(undefined, `${localStorageMgr.getLocal_mapDiffcultState()}`);
  },

  /** Each difficulty opens with the first chapter that is passed in the one before. */
  clickDifficulty(_button: Node | undefined, difficulty: Difficulty): void {
    this.clickDiffNum = Number(difficulty);
    const [isAdvancedOpen, isHellOpen] = [EASY, ADVANCED].map((chapter) =>
      reachedMaps().some((map) => isChapterDone(map, chapter)),
    );
    const showHell = () => this.refreshHell(isHellOpen ? 'unChoose' : 'unlock');
    if (this.clickDiffNum === EASY) {
      this.refreshEasy('choose');
      this.refreshAdvanced(isAdvancedOpen ? 'unChoose' : 'unlock');
      this.chooseDifficulty(EASY);
      if (isAdvancedOpen) showHell();
    } else if (this.clickDiffNum === ADVANCED) {
      if (isAdvancedOpen) {
        this.refreshEasy('unChoose');
        this.refreshAdvanced('choose');
        this.chooseDifficulty(ADVANCED);
        showHell();
      } else this.refreshAdvanced('unlock');
    } else if (isHellOpen) {
      this.refreshEasy('unChoose');
      this.refreshAdvanced('unChoose');
      this.refreshHell('choose');
      this.chooseDifficulty(HELL);
    } else this.refreshHell('unlock');
    this.showGateBtn();
  },

  chooseDifficulty(difficulty: MAP_DIFFCULTY_STATES): void {
    this.difficultyButtons.forEach((button, each) => {
      if (each === difficulty) tween(button).to(0.1, { scale: 1 }, 'smooth').start();
      else button.scale = 0.8;
    });
    localStorageMgr.saveLocal_mapDiffcultState(difficulty);
    this.burnFog(-0.01);
  },

  refreshEasy(look: Look): void {
    paint(this.difficultyButtons[EASY]!, look);
  },

  refreshAdvanced(look: Look): void {
    const button = this.difficultyButtons[ADVANCED]!;
    paint(button, look);
    button.find('bg')!.getComponent(Sprite)!.frame = look === 'unlock' ? 'UI/tip_red' : 'UI/tip_yellow';
    if (look === 'choose') this.refreshHell('unChoose');
    if (look !== 'unlock') return;
    if (this.clickDiffNum === ADVANCED) notice('未解锁，请先通关任意简单章节');
    this.refreshHell('unlock');
  },

  refreshHell(look: Look): void {
    paint(this.difficultyButtons[HELL]!, look);
    if (look === 'unlock' && this.clickDiffNum === HELL) notice('未解锁，请先通关任意精英章节');
  },

  // The side banner and the workshops

  /** Rolls the banner out or in, and the next time the other way; for a `forceOpen` of 1 out at once. */
  clickWorldBanner(_button?: Node, forceOpen = 0): void {
    const { worldRightBanner: banner, worldRightRetractBtn: arrow } = this;
    const mask = banner.find('Mask')!;
    for (const { name, opens } of modes) {
      const isTested = opens === 'arena' && serverMgr.getIsTest();
      mask.find(name)!.active = isInSight(this.cfgNewPlayerInit[opens]!) || isTested || opens === 'story';
    }
    const shown = hang(mask.children, 25, -BUTTON_STEP);
    banner.active = shown > 0;

    const isForced = forceOpen === 1;
    const isDown = isForced || this.worldLeft;
    this.worldLeft = !isDown;
    arrow.scaleY = isDown ? -1 : 1;
    banner.getComponent(Sprite)!.frame = isDown ? 'UI/ZJM_21' : 'UI/ZJM_22';
    roll(banner, { height: isDown ? 94 * shown + 100 : 115 }, isForced);
    roll(mask, { height: isDown ? 94 * shown + 20 : 0 }, isForced);
    roll(banner.find('pow')!, { x: 0, y: isDown ? -45 - 94 * shown : -66 }, isForced);
  },

  /** What isn't open yet is grey; what can't even be seen from here doesn't show. */
  refreshLowBtn(): void {
    for (const { name, opens } of workshops) {
      this.gameUIMap.search(name)!.active = opens === 'washAttribute' || isInSight(this.cfgNewPlayerInit[opens]!);
    }
    for (const { name, opens } of [...modes, ...workshops]) {
      const icon = this.gameUIMap.search(name)!.find('iocn')!.getComponent(Sprite)!;
      icon.effect = isOpen(this.cfgNewPlayerInit[opens]!) ? null : grey;
    }
    const forge = this.cfgNewPlayerInit.forge!;
    const { x, y } = placeOf(forge[0]);
    this.btn_forge.active = isOpen(forge);
    this.btn_forge.position = { x: x + TO_FORGE.x, y: y + TO_FORGE.y };
  },

  // What more room in the team would allow

  showWorldTroopLabel(): void {
    this.refreshTroopInfo(0, this.troopHint);
    this.troopHint.active = isRoomLeft();
    this.troopHint.x = 0;
  },

  refreshTroopInfo(index: number, hint: Node): void {
    const texts = cfgMgr.getData('NewPlayerInit').TeamNotice.Settings[index + 1]!;
    const space = dataMgr.getTeamSpace()[index]!;
    const label = hint.search('label_troop')!.getComponent(Label)!;
    if (space === 0) label.text = languageMgr.translate(texts[0]!);
    else {
      const next = Object.keys(texts)
        .map(Number)
        .find((threshold) => threshold >= space);
      if (next !== undefined)
        label.text = `${languageMgr.getManyStateInfo('page_stroyHeroTroop', 'presets')[0]}${languageMgr.translate(texts[next]!)}`;
    }
  },

  /** Slides the hint in or out, and the next time the other way; for a `forceOpen` of 1 in. */
  clickCloseTroopTip(_button?: Node, forceOpen = 0): void {
    if (!this.mapMoveNode.active) return;
    const isIn = forceOpen === 1 || this.troopTip;
    this.troopTip = !isIn;
    const hint = this.troopHint;
    this.refreshTroopInfo(0, hint);
    if (isIn) {
      hint.active = isRoomLeft();
      hint.x = HINT_AWAY;
    }
    stopTweens(hint);
    tween(hint)
      .to(0.3, { x: isIn ? 0 : HINT_AWAY }, 'smooth')
      .start();
  },

  /** How long today's tower still stands, once the player has been in it. */
  showTowerTime(): void {
    if (!this.gameUIMap.active) return;
    const start = getLatestReset();
    const left = Constant.A_DAAY_TIME - (Date.now() - start);
    const isTowerOpen = isOpen(this.cfgNewPlayerInit.tower!);
    const isEntered = dataMgr.getTowerEntimeTime() > start;
    this.nodeTowerProgress.active = isEntered;
    this.labelTower.text = isEntered && isTowerOpen ? labelKit.text('page_challengeLayer.open') : '';
    if (isEntered) {
      this.towerProgressBar.value = left / Constant.A_DAAY_TIME;
      this.labelTowerRefresh.text = toolMgr.countDown(left);
    }
    this.nodeTowerLight.active = isTowerOpen;
  },
});

/** The table of a map's gates, and the folder that it lies in */
const gatesOf = (map: number) => `Gates${map}`;

const isRoomLeft = (): boolean => dataMgr.getTeamSpace()[0]! < FULL_SPACE;

const plates: Record<Look, Color> = { choose: '#FFFFFF', unChoose: '#A0A0A0', unlock: '#8C8C94' };

function paint(button: Node, look: Look): void {
  const isLocked = look === 'unlock';
  const plate = button.find('bg')!;
  plate.color = plates[look];
  plate.getComponent(Sprite)!.effect = isLocked ? grey : null;
  const label = button.find('label_troop')!;
  label.active = !isLocked;
  label.getComponent(Label)!.outline = plates[look];
  button.find('lock')!.active = isLocked;
}
