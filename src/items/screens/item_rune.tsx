import { EventType, eventMgr } from '../../core/eventMgr';
import { runeMgr } from '../../core/models/runeMgr';
import type { RuneRecord } from '../../core/records';
import { grey, type Label, type Node, prefab, type Sprite, tween } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onPicture } from '../../widgets/captions';
import { Choosable } from '../../widgets/choosable';
import { colors } from '../../widgets/colors';
import { StarRow, showStars } from '../../widgets/starRow';
import { giveWay } from '../giveWay';
import { showRuneCard } from './item_runeInfo';
import { RuneStone } from './RuneStone';

declare module '../../core/eventMgr' {
  interface Events {
    /** Under the name of the screen that the rune lies on */
    [state: `ClickPackRune.${string}`]: RuneRecord;
  }
}

const HOLD_TIME = 0.3;
/** Where the card of a rune that is held in the alchemist's list lies */
const BELOW = -500;

/** Runes that were just made lie face down at first. */
const revealed = ['alchemy_nor', 'alchemy_extr'];

/** A rune on its piece of shelf, 142 × 176. `state` names the screen that it lies on. */
export class item_rune extends Choosable {
  shelf!: Sprite;
  stone!: RuneStone;
  level!: Label;
  stars!: Node;
  extr!: Node;

  runeData!: RuneRecord;
  state = '';
  /** Its card has come up under the finger, which chooses nothing then. */
  private isRead = false;

  override onLoad(): void {
    const isRevealed = () => revealed.includes(this.state);
    giveWay(this.node, {
      hold: () => {
        if (this.state !== 'panel_alchemy') return;
        this.isRead = true;
        this.showInof(BELOW);
      },
      holdTime: HOLD_TIME,
      lift: () => {
        this.isRead = false;
        if (isRevealed()) this.showInof(0);
      },
      keeps: () => isRevealed() || this.isRead,
    });
  }

  init(rune: RuneRecord, state = ''): void {
    const { ID, direc, star, level, heroPos } = runeMgr.getDataDes();
    const { b } = rune;
    this.runeData = rune;
    this.state = state;
    this.stone.show(b[ID], b[direc], b[star]);
    const isWorn = state === 'panel_runeBackpack' && typeof b[heroPos] === 'number';
    this.stone.icon.effect = this.stone.frame.effect = isWorn ? grey : null;
    this.level.text = state ? `+${b[level]}` : '';
    showStars(this.stars, b[star]);
    this.extr.active = false;
    const isHidden = revealed.includes(state);
    this.shelf.frame = isHidden ? null : 'UI/shelfLow';
    this.stone.node.active = this.level.node.active = this.stars.active = !isHidden;
  }

  click(): void {
    eventMgr.dispatchEvent(EventType.ClickPackRune, this.state, this.runeData);
  }

  /** Turns up a rune that was just made. */
  showCard(): void {
    tween(this.node)
      .to(0.1, { scaleX: 0 })
      .call(() => {
        this.stone.node.active = this.stars.active = true;
        this.extr.active = this.state === 'alchemy_extr';
      })
      .to(0.2, { scale: 1 })
      .start();
  }

  /** Shows all about the rune, so far from the middle. */
  showInof(y: number): void {
    showRuneCard(this.runeData, y);
  }
}

prefab(
  item_rune,
  <sprite bind="shelf" width={142} height={176}>
    <sprite bindNode="nodeKuang" frame="UI/chosen" width={148} height={148} y={16} active={false} />
    <prefab is={RuneStone} bind="stone" scale={1.12} y={14} />
    <label bind="level" {...onPicture.count} align="left" width={90} height={30} x={-12} y={-26} />
    <StarRow bindNode="stars" scale={0.46} y={-66} />
    <label
      bindNode="extr"
      size={24}
      bold
      color={colors.gold}
      outline={colors.rim}
      outlineWidth={5}
      y={84}
      with={localized('item_rune.extr')}
    />
  </sprite>,
);
