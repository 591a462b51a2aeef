/*
 * Draws one place for a flower, with the amount needed and the amount held, and turns touches on
 * it into events. Filling and emptying the place both set propID, which the press handlers read to
 * tell whether there is a flower. A tap chooses the place; a longer press shows a note until the
 * finger leaves. Both end in the same extractChoosePeel event.
 */
import { cfgMgr } from '../../core/cfgMgr';
import { EventType, eventMgr } from '../../core/eventMgr';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Label, prefab, type Sprite, tween } from '../../engine';
import { colors } from '../../widgets/colors';
import { onPress } from '../../widgets/press';
import { TalentPlace } from './TalentPlace';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickProp.extractChoosePeel': item_extractChooseContainer;
  }
}

const HOLD_TIME = 0.3;
const SHRINKING = 0.1;
/** From the flower's middle up to the note on what it is */
const DETAIL_RISE = 100;

/** A flower that the player has for the ritual, or an empty place. A finger that rests on it learns more. */
export class item_extractChooseContainer extends TalentPlace {
  icon!: Sprite;
  badge!: Sprite;
  count!: Label;

  private isHeld = false;

  override onLoad(): void {
    onPress(this, {
      holdTime: HOLD_TIME,
      // An empty place can't be held, because showDetail looks propID up without checking for
      // null.
      canHold: () => this.propID !== null,
      hold: () => this.showDetail(),
      tap: () => {
        // A tap on an empty place chooses nothing but is still told of, with propID null.
        if (this.propID !== null) this.chooseAlone();
        this.tellRelease();
      },
      shrink: (isPressed) => {
        tween(this.node)
          .to(SHRINKING, { scale: isPressed ? 0.9 : 1 })
          .start();
        // Presses that never became a hold end here, since showDetail alone sets isHeld. After a
        // hold this closes the note and sends the event.
        if (!this.isHeld) return;
        this.isHeld = false;
        toolMgr.closeDetail();
        this.tellRelease();
      },
    });
  }

  init(flower: number, index: number, needed: number): void {
    const { Icon, Quality } = cfgMgr.getData('Props')[flower]!;
    const held = dataMgr.getPropNumById(flower);
    this.propID = flower;
    this.index = index;
    this.icon.frame = resMgr.getPropSpriteFrame(Icon);
    this.badge.frame = `UI/quality${Quality}`;
    this.count.text = `${needed}/${toolMgr.fixNum(held)}`;
    // With 5 needed, 3 held gives red and exactly 5 gives cream. The raw amount is compared, not
    // the text from fixNum.
    this.count.node.color = held < needed ? colors.red : colors.cream;
    this.unChoose();
  }

  hide(index: number): void {
    this.propID = null;
    this.index = index;
    this.icon.frame = this.badge.frame = null;
    this.count.text = '';
    this.unChoose();
  }

  private tellRelease(): void {
    eventMgr.dispatchEvent(EventType.ClickProp, 'extractChoosePeel', this);
  }

  private showDetail(): void {
    const { Name, Intro } = cfgMgr.getData('Props')[this.propID!]!;
    const { x, y } = this.node.worldPosition;
    this.isHeld = true;
    toolMgr.showDetail({ x, y: y + DETAIL_RISE }, Name, Intro);
  }
}

prefab(
  item_extractChooseContainer,
  <sprite frame="UI/slot" width={112} height={112}>
    <sprite bind="icon" width={80} height={80} y={6} />
    <sprite bind="badge" scale={0.7} x={-28} y={40} />
    <label bind="count" size={22} bold outline={colors.rim} outlineWidth={4} y={-40} />
    <sprite bindNode="nodeKuang" frame="UI/chosen" width={124} height={124} active={false} />
  </sprite>,
);
