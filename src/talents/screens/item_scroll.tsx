/*
 * Draws one prop as a row with its icon, texts and owned count, and reports clicks on it. The
 * click handler sends the propID that init stored last to the washing page, then tells the guide.
 * What the choice leads to is up to the event's listeners; nothing here changes the row on a
 * click.
 */
import { cfgMgr } from '../../core/cfgMgr';
import { EventType, eventMgr, guideClick } from '../../core/eventMgr';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { type Label, prefab, type Sprite } from '../../engine';
import { onSheet } from '../../widgets/captions';
import { Choosable } from '../../widgets/choosable';
import { colors } from '../../widgets/colors';

/** A scroll or tome that heroes are washed with, and how many of it the player has. */
export class item_scroll extends Choosable {
  icon!: Sprite;
  quality!: Sprite;
  nameLabel!: Label;
  intro!: Label;
  count!: Label;
  /**
   * Stays 0 until init has run, and click sends it as it is.
   */
  propID = 0;

  init(prop: number): void {
    const { Icon, Name, Intro, Quality } = cfgMgr.getData('Props')[prop]!;
    const count = dataMgr.getPropNumById(prop);
    this.propID = prop;
    this.icon.frame = resMgr.getPropSpriteFrame(Icon);
    this.quality.frame = `UI/quality${Quality}`;
    this.nameLabel.text = Name;
    this.intro.text = Intro;
    this.count.text = `${count}`;
    // A prop that the player has run out of stays in the list, with a red 0 and a dimmed icon. The
    // handler below doesn't look at the count, so such a row still reports its prop when clicked.
    this.count.node.color = count > 0 ? colors.ink : colors.red;
    this.icon.node.opacity = count > 0 ? 255 : 120;
  }

  click(): void {
    eventMgr.dispatchEvent(EventType.ClickProp, 'page_washAttribute', this.propID);
    guideClick();
  }
}

prefab(
  item_scroll,
  <sprite frame="UI/inset" width={686} height={114}>
    <sprite bind="icon" width={92} height={92} x={-284} />
    <sprite bind="quality" scale={0.8} x={-306} y={38} />
    <label bind="nameLabel" {...onSheet.name} align="left" width={400} height={40} overflow="shrink" x={-20} y={24} />
    <label
      bind="intro"
      {...onSheet.small}
      lineHeight={28}
      align="left"
      width={400}
      height={58}
      overflow="shrink"
      x={-20}
      y={-24}
    />
    <label bind="count" size={38} bold align="right" width={110} height={50} overflow="shrink" x={266} />
    <sprite bindNode="nodeKuang" frame="UI/chosen" pin={{ left: -3, right: -3, top: -3, bottom: -3 }} active={false} />
  </sprite>,
);
