import { cfgMgr } from '../../core/cfgMgr';
import { EventType, eventMgr, type KeyOf } from '../../core/eventMgr';
import type { PropRow } from '../../core/models/propRows';
import { resMgr } from '../../core/resMgr';
import type { PropEntry } from '../../core/store/bags';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, prefab, type Sprite, tween } from '../../engine';
import { onSheet, onWood } from '../../widgets/captions';
import { Choosable } from '../../widgets/choosable';
import { giveWay } from '../giveWay';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickProp.page_storehouse': PropRow;
    /** Its id */
    'ClickProp.page_washAttribute': number;
    'ClickProp.panel_alchemy_attri': number;
    'ClickProp.panel_alchemy_talent': number;
    'ClickProp.panel_alchemy_flower': number;
  }
}

const SHELF = 'UI/shelf';
const WIDTH = 178;
/** How far the label on the shelf, its name and the middle of the quality keep from both edges, or from the left one */
const RIM = { label: 4, name: 16, quality: 33 };

type Tell = (row: PropRow) => void;

const tellRow: Tell = (row) => eventMgr.dispatchEvent(EventType.ClickProp, 'page_storehouse', row);
const tellId =
  (key: KeyOf<EventType.ClickProp, number>): Tell =>
  ({ GSID }) =>
    eventMgr.dispatchEvent(EventType.ClickProp, key, GSID);

/**
 * Where the cell stands: whom a tap tells, whether the quality shows, what lies behind it in place of the shelf, and how wide it
 * may be there.
 */
const places: Record<string, { tell?: Tell; showsQuality?: boolean; ground?: string; width?: number }> = {
  storeHouse: { tell: tellRow },
  storeHouseTalent: { tell: tellRow, showsQuality: true },
  talentBook: { tell: tellId('page_washAttribute'), showsQuality: true },
  panel_alchemy_attri: { tell: tellId('panel_alchemy_attri') },
  panel_alchemy_talent: { tell: tellId('panel_alchemy_talent'), showsQuality: true },
  panel_alchemy_flower: { tell: tellId('panel_alchemy_flower') },
  showReward: { showsQuality: true, ground: 'UI/panelDark', width: 126 },
  onhookReward: { ground: 'UI/inset' },
};

/** A prop on its piece of shelf, 178 × 204: pieces side by side are the whole shelf. */
export class item_storeHouse extends Choosable {
  shelf!: Sprite;
  spriteicon!: Sprite;
  labelNum!: Label;
  numBg!: Node;
  labelName!: Label;
  nameBg!: Node;
  quality!: Sprite;

  data: { id: number | string; num: number } = { id: '', num: 0 };
  isSelect = '';
  propInof: PropRow | undefined;

  override onLoad(): void {
    giveWay(this.node);
  }

  /** Lists go by the width of those that wait for their next use. */
  override onDisable(): void {
    this.node.width = WIDTH;
  }

  init(record: PropEntry | { id: number; num: number }, place = ''): void {
    this.data = record;
    this.isSelect = place;
    this.propInof = cfgMgr.getData('Props')[record.id];
    this.shelf.frame = this.ground;
    const width = places[place]?.width ?? WIDTH;
    this.node.width = width;
    this.nameBg.width = width - 2 * RIM.label;
    this.labelName.node.width = width - 2 * RIM.name;
    this.quality.node.x = RIM.quality - width / 2;
    this.quality.node.active = false;
    this.spriteicon.node.active = this.nameBg.active = true;
    this.spriteicon.frame = null;
    this.labelNum.text = this.labelName.text = '';
    const row = this.propInof;
    if (!row) return;
    // The sheet of an area tells no count.
    this.numBg.active = place !== 'onhookReward';
    this.labelNum.text = this.numBg.active ? toolMgr.fixNum(record.num) : '';
    this.quality.node.active = !!places[place]?.showsQuality;
    this.quality.frame = `UI/quality${row.Quality}`;
    this.spriteicon.frame = resMgr.getPropSpriteFrame(row.Icon);
    this.showName(row.Name);
  }

  private get ground(): string {
    return places[this.isSelect]?.ground ?? SHELF;
  }

  /** A long name breaks where it tells which of a kind the thing is. */
  private showName(name: string): void {
    const isLong = name.length > 6;
    this.labelName.text = isLong ? name.replace(/·(?=..)/, '·\n') : name;
    this.labelName.size = isLong ? 21 : 24;
  }

  click(): void {
    if (this.propInof) places[this.isSelect]?.tell?.(this.propInof);
  }

  // Things that were made turn up one by one.

  hideUI(): void {
    for (const child of this.node.children) child.active = false;
    this.shelf.frame = null;
  }

  showHeroUI(): void {
    this.shelf.frame = this.ground;
    for (const node of [this.spriteicon.node, this.numBg, this.nameBg]) node.active = true;
    this.quality.node.active = !!places[this.isSelect]?.showsQuality;
    this.showName(this.propInof?.Name ?? '');
    this.scaleOpen();
  }

  showCard(): void {
    tween(this.node)
      .to(0.1, { scaleX: 0 })
      .call(() => this.showHeroUI())
      .start();
  }

  scaleOpen(): void {
    tween(this.node).to(0.2, { scale: 1 }).start();
  }
}

prefab(
  item_storeHouse,
  <sprite bind="shelf" frame={SHELF} width={WIDTH} height={204}>
    <sprite bindNode="nodeKuang" frame="UI/chosen" width={184} height={136} y={37} active={false} />
    <sprite bind="spriteicon" width={104} height={104} y={31} />
    <sprite bind="quality" y={84} />
    <row bind="numBg" frame="UI/track" padding={[14, 0, 14, 0]} y={-27}>
      <label bind="labelNum" {...onWood.text} bold height={30} />
    </row>
    <sprite bindNode="nameBg" frame="UI/shelfLabel" y={-70}>
      <label bind="labelName" {...onSheet.text} lineHeight={24} height={50} overflow="shrink" />
    </sprite>
  </sprite>,
);
