/** What the beaten lose: coins that fall onto the shelf and go into the chest, and rewards that fly to where they belong. */
import { audioMgr } from '../../core/audioMgr';
import { Constant, CURRENCY_ID, DIAMONDS } from '../../core/constants';
import { methodsOf } from '../../core/methods';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { Body, clock, Label, type Node, type Point, stopTweens, tween } from '../../engine';
import { takeCell } from '../../widgets/cells';
import { swell } from '../../widgets/popIn';
import type { GameScene } from '../gameScene';
import { flyItem } from '../screens/flyItem';
import { FIELD_HEIGHT } from './views';

/** Of drops that wait: so many make themselves heard when the shelf moves */
const MANY_DROPS = 20;
/** Waves in the chest for each level of its shine */
const WAVES_A_LEVEL = 300;
/** Degrees a second */
const RAYS_PACE = 9;
/** What lies higher above the shelf doesn't jump when it comes up. */
const PUSH_REACH = 150;
const SHELF_DOWN = -365;
/** Where the chest stands: a shelf that goes down has it make room in the camp. */
const CHEST_UP = 66;
const CHEST_DOWN = 195;
/** The board of events: where it hangs on the table, and from which width of the window on beside the camp */
const UNDER_SHELF = 268;
const BOARD = { width: 774, height: 400, middle: 40 };
/** Half of what the window's foot needs for its buttons */
const BUTTONS = 400;
const WIDE = 2000;
/** So much lower lies the camp there, for the mountains behind it to show */
const BENEATH_SKY = 70;
/** Where the camp's field ends, from the middle of the view */
const FIELD_FOOT = -335;
/** Above it lies what is beyond the camp, at best at this height of the view. */
const FIELD_HEAD = 292;
const VILLAGE = 350;

const between = (from: number, to: number): number => Math.floor(from + Math.random() * (to - from + 1));

export const drops = methodsOf<GameScene>()({
  /** A beaten wild hero throws one to three coins the way he was struck. `start` lies in the camp. */
  idleFallReward(start: Point, direction: Point): void {
    audioMgr.playOneShot('SE046');
    const length = Math.hypot(direction.x, direction.y) || 1;
    for (let left = between(1, 3); left > 0; left--) this.dropOne(start, direction.x / length);
  },

  /** A drop falls onto the shelf; one that begins beneath its edge appears there. */
  dropOne(start: Point, directionX: number): void {
    const layer = this.mainFlyToParent;
    const screen = { ...start };
    this.mainCameraControl.camera.toScreen(screen);
    const from = layer.fromScreen(screen);
    const boardY = layer.toLocal(this.fallToBoard.worldPosition).y;
    const drop = this.makeDrop();
    const body = drop.makeBody();
    drop.node.position = from;
    if (from.y < boardY) {
      body.sleep();
      drop.node.position = { x: from.x + 120 * directionX + between(-50, 50), y: boardY };
      drop.icon.opacity = 0;
      tween(drop.icon).to(0.2, { opacity: 255 }, 'smooth').start();
      return;
    }
    Object.assign(body, { restitution: 0.7, velocity: { x: between(-20, 20), y: between(5, 40) }, linearDamping: 1 });
    body.wake();
  },

  makeDrop(): flyItem {
    this.flyItemIndex++;
    this.flyItemTotal++;
    const [gold, diamonds] = Constant.fallPropProb.prop;
    const drop = takeCell(flyItem, this.mainFlyToParent);
    drop.init('fall', this.flyItemIndex);
    drop.setPropID(10000 * Math.random() < Constant.fallPropProb.prob[0] ? gold : diamonds);
    drop.setcolliderNum(0);
    drop.icon.scale = 0.5;
    drop.onLeave = () => this.soundPush();
    return drop;
  },

  /** A wave is won: one drop after another flies into the chest. */
  allFlyToBox(): void {
    audioMgr.playOneShot('SE052', false, 0.6);
    const goal = this.mainFlyToParent.toLocal(this.flyToBox.worldPosition);
    this.mainFlyToParent.children.forEach((node, k) => {
      const drop = fallen(node);
      if (!drop) return;
      drop.after(0.02 * k, () => {
        if (fallen(node) !== drop) return;
        this.restDrop(drop);
        tween(node)
          .to(0.8, { x: goal.x + between(-20, 20), y: goal.y + between(-20, 20) }, 'quadInOut')
          .call(() => {
            drop.recover();
            swell(this.flyToBox);
          })
          .start();
      });
    });
  },

  /** A wave is lost, and with it what has fallen. */
  allFlyToDisPear(): void {
    for (const node of [...this.mainFlyToParent.children]) {
      const drop = fallen(node);
      if (!drop) continue;
      this.restDrop(drop);
      tween(node).to(0.6, { opacity: 0 }, 'quadInOut').start();
      tween(node)
        .by(0.6, { y: 100 }, 'smooth')
        .call(() => drop.recover())
        .start();
    }
  },

  restDrop(drop: flyItem): void {
    drop.makeBody().sleep();
    drop.setcolliderNum(0);
    this.flyItemTotal = 0;
  },

  /** Flies a picture of a prop, or a given node, from a point of the screen to the counter or button that holds such things. */
  flyTo(start: Point, prop: number | string, isOnDropLayer = true, given?: Node): void {
    const id = Number(prop);
    const layer = isOnDropLayer ? this.mainFlyToParent : this.flyToParent;
    layer.siblingIndex = 200;
    const counter = {
      [DIAMONDS]: this.flyToDiamond,
      [CURRENCY_ID.GOLD]: this.flyToGold,
      [CURRENCY_ID.VIGOUR]: this.flyToPower,
    }[id];
    const target = counter ?? (id > 10000 && id < 20000 ? this.flyToTroop : this.flyToBag);
    const seconds = 2 + 0.5 * Math.random();
    const node = given && !counter ? shrink(given, seconds) : takePicture(layer, id, !counter, seconds);
    toolMgr.flyTo(start, node, layer, seconds + 0.5, target, () => {
      tween(target).to(0.1, { scale: 1.2 }, 'smooth').to(0.1, { scale: 1 }, 'smooth').start();
      resMgr.putItem(node);
    });
  },

  /** The full chest breathes, and its rays turn, while the camp is in sight. */
  enliveBox(seconds: number): void {
    const box = this.offLineRewardBoxSpineNode;
    if (!box.active || this.campMoveNode.x !== 0) return;
    this.offLineRewardSpineBg.angle += RAYS_PACE * seconds;
    box.scaleY = box.scaleX * (1 + 0.015 * (1 - Math.cos(Math.PI * clock.now)));
  },

  /** The chest shines the more, the more waves lie in it. */
  refreshBox(): void {
    const waves = dataMgr.getIdleData().doIdleWaves;
    const level = Math.min(4, Math.floor(waves / WAVES_A_LEVEL));
    this.offLineRewardSpineBg.scale = 1.6 + 0.3 * level;
    this.after(0.1, () => {
      this.lightSpine.active = this.offLineRewardBoxSpineNode.active = waves > 0;
      this.offLineRewardSpineBg.active = level > 0;
      this.offLineRewardBoxNode.active = waves === 0;
    });
  },

  // The shelf that the drops lie on, with the event board beneath it

  initEventNode(): void {
    this.time = 0;
    this.eventNode.initEventNode();
  },

  /** In wide windows the board hangs beside the camp. */
  placeEventBoard(): void {
    const { width, height } = this.gameUICamp;
    const isAside = width >= WIDE;
    if (isAside !== this.isBoardAside) this.moveBoardAside(isAside);
    const scale = isAside ? Math.min(1, (width / 2 - BUTTONS) / BOARD.width) : 1;
    this.eventNode.node.scale = scale;
    this.eventNode.node.position = isAside
      ? { x: width / 2 - (scale * BOARD.width) / 2, y: scale * (BOARD.height / 2 - BOARD.middle) }
      : { x: 0, y: UNDER_SHELF + this.eventPanel.y };
    // Whoever fights at the foot of the field must not vanish behind the shelf.
    const shelfTop = (this.eventBg.height / height - 0.5) * 2 * FIELD_HEIGHT;
    this.campMoveNode.y = isAside ? -BENEATH_SKY : Math.max(0, shelfTop - FIELD_FOOT);
    // The village stands beneath the beam, but never on the field.
    this.horizon.node.y = isAside ? VILLAGE : Math.max(VILLAGE - this.campMoveNode.y, FIELD_HEAD);
  },

  /** While the board hangs aside the shelf stays down, with all that stands on it. */
  moveBoardAside(isAside: boolean): void {
    this.isBoardAside = isAside;
    this.clickDown = !isAside;
    this.btnPowerDown.active = !isAside;
    this.eventNode.backing.active = isAside;
    for (const node of [this.eventPanel, this.rigidEventPanel, this.onShelf]) {
      stopTweens(node);
      node.y = isAside ? SHELF_DOWN : 0;
    }
    this.flyToBox.x = isAside ? CHEST_DOWN : CHEST_UP;
    for (const drop of this.drops()) {
      drop.node.y += isAside ? SHELF_DOWN : -SHELF_DOWN;
      drop.makeBody().wake();
    }
  },

  clickEventPanelBtn(): void {
    this.clickDown = !this.clickDown;
    const isUp = this.clickDown;
    Object.assign(this.btnPowerDown, isUp ? { y: 436, scaleY: -2 } : { y: 553, scaleY: 2 });
    for (const drop of this.drops()) drop.setcolliderNum(0);
    this.refreshProp();
    if (this.flyItemTotal >= MANY_DROPS) audioMgr.playOneShot('SE051', false, 0.6);
    for (const panel of [this.eventPanel, this.rigidEventPanel, this.onShelf]) {
      tween(panel)
        .to(0.5, { y: isUp ? 0 : SHELF_DOWN }, 'smooth')
        .start();
    }
    tween(this.flyToBox)
      .to(0.2, { x: isUp ? CHEST_UP : CHEST_DOWN }, 'smooth')
      .start();
  },

  /** Wakes the drops; a shelf that comes up throws those that lie on it into the air. */
  refreshProp(): void {
    const { eventBg } = this;
    this.limitY = eventBg.worldPosition.y + eventBg.height + PUSH_REACH;
    for (const drop of this.drops()) {
      drop.makeBody().wake();
      if (!this.clickDown || drop.node.worldPosition.y > this.limitY) continue;
      this.isPushPanel = true;
      this.launchChildren(drop.node);
    }
  },

  launchChildren(drop: Node): void {
    const body = drop.getComponent(Body)!;
    body.wake();
    Object.assign(body, { velocity: { x: between(-10, 10), y: between(5, 20) }, linearDamping: 1, gravityScale: 7 });
    body.push({ x: 0, y: 2500 });
  },

  /** The drops of one push leave the shelf with a single sound. */
  soundPush(): void {
    if (!this.getIsPushPanel()) return;
    audioMgr.playOneShot('SE049', false, 0.7);
    this.setIsPushPanel(false);
  },

  getIsPushPanel(): boolean {
    return this.isPushPanel;
  },

  setIsPushPanel(isPushed: boolean): void {
    this.isPushPanel = isPushed;
  },

  drops(): flyItem[] {
    return this.mainFlyToParent.children.flatMap((node) =>
      node.getComponent(Body) ? [node.getComponent(flyItem)!] : [],
    );
  },
});

function fallen(node: Node): flyItem | null {
  const drop = node.isValid && node.activeInHierarchy ? node.getComponent(flyItem) : null;
  return drop?.getType() === 'fall' ? drop : null;
}

/** A picture of a prop, on a plate or without one, that gets smaller on its way. */
function takePicture(layer: Node, prop: number, hasPlate: boolean, seconds: number): Node {
  const item = takeCell(flyItem, layer);
  item.init('flyTo');
  item.setPropID(prop);
  item.bg.active = hasPlate;
  for (const part of [item.icon, item.bg]) {
    part.scale = 0.8;
    tween(part).to(seconds, { scale: 0.5 }, 'smooth').start();
  }
  return item.node;
}

/** A cell that flies off itself shows no count. */
function shrink(cell: Node, seconds: number): Node {
  const count = cell.search('numLabel');
  if (count) count.getComponent(Label)!.text = '';
  tween(cell).to(seconds, { scale: 0.5 }, 'smooth').start();
  return cell;
}
