import { cfgMgr } from '../../core/cfgMgr';
import { EventType, eventMgr } from '../../core/eventMgr';
import { managers } from '../../core/managers';
import type { TalentQuality, TalentRow } from '../../core/models/heroRows';
import { Component, type Node, prefab, type Sprite, tween } from '../../engine';
import { talentFrame } from './item_talent';

/** Seconds after which a press opens the talent's card instead of choosing it */
const LONG = 0.5;
const SHRINKING = 0.1;

/** One of a hero's six places for talents. A tap chooses the talent there, a long press tells what it does. */
export class item_chooseTalent extends Component {
  badge!: Sprite;
  frame!: Sprite;
  icon!: Sprite;
  /** The talent is chosen */
  nodeKuang!: Node;

  /** The screen that the place stands on; on "fallBack" nothing can be chosen. */
  nodeParentName = '';
  propID: number | null = null;
  talentInof: TalentRow | null = null;
  rate: TalentQuality | null = null;
  index = 0;
  talentPos = 0;
  /** The touch that is being told of has chosen the talent */
  chooseTalent = false;
  private isPressed = false;
  private heldFor = 0;

  override onLoad(): void {
    this.node.onTouch({
      start: () => this.press(),
      end: () => this.release(),
      cancel: () => this.lift(),
    });
  }

  init(talent: number | null, index: number, screen = ''): void {
    this.nodeParentName = screen || 'page_extractTalent';
    this.propID = talent;
    this.index = index;
    this.showChange(talent, index);
  }

  showChange(talent: number | null, index: number): void {
    if (talent === null) return;
    const row = cfgMgr.getTelentByID(talent);
    this.talentPos = index;
    this.propID = talent;
    this.talentInof = row;
    this.rate = row.Quality;
    this.badge.frame = `UI/quality${row.Quality}`;
    this.frame.frame = talentFrame(`${row.Quality}Q`);
    this.icon.frame = talentFrame(row.IconName);
    this.unChoose();
  }

  /** Leaves the place empty. */
  hide(index: number): void {
    this.propID = null;
    this.index = index;
    this.badge.frame = this.frame.frame = this.icon.frame = null;
    this.unChoose();
  }

  choose(): void {
    this.nodeKuang.active = true;
  }

  unChoose(): void {
    this.nodeKuang.active = false;
  }

  getID(): number | null {
    return this.propID;
  }

  getIndex(): number {
    return this.index;
  }

  setIndex(index: number): void {
    this.index = index;
  }

  override update(seconds: number): void {
    if (this.isPressed) this.heldFor += seconds;
  }

  private press(): void {
    this.isPressed = true;
    this.heldFor = 0;
    if (this.propID !== null) this.scaleTo(0.9);
  }

  private release(): void {
    const isTap = this.heldFor <= LONG;
    this.lift();
    this.chooseTalent = false;
    if (this.propID !== null) {
      if (this.nodeParentName === 'fallBack' || !isTap) {
        managers.gameScene.openPanel('panel_heroTalentIntro', { talentInof: this.talentInof! });
      } else this.chooseAlone();
    }
    eventMgr.dispatchEvent(EventType.ClickProp, 'extractChooseTalent', this);
  }

  private chooseAlone(): void {
    for (const { components } of this.node.parent!.children) {
      for (const cell of components) if (cell instanceof item_chooseTalent) cell.unChoose();
    }
    this.choose();
    this.chooseTalent = true;
  }

  private lift(): void {
    this.isPressed = false;
    this.scaleTo(1);
  }

  private scaleTo(scale: number): void {
    tween(this.node).to(SHRINKING, { scale }).start();
  }
}

prefab(
  item_chooseTalent,
  <sprite frame="UI/slot" width={112} height={112}>
    <sprite bind="frame" width={88} height={88} />
    <sprite bind="icon" width={58} height={58} />
    <sprite bind="badge" scale={0.8} x={-26} y={40} />
    <sprite bindNode="nodeKuang" frame="UI/chosen" width={124} height={124} active={false} />
  </sprite>,
);
