import { EventType, eventMgr } from '../../core/eventMgr';
import { notice } from '../../core/managers';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { onPicture, onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { ClickSound } from '../../widgets/textButton';
import { contentPicture } from '../bundlePicture';
import { countdownText, timeLeft, windowLeft } from '../bundleTime';
import { countLeft } from '../mall';
import { type BundleRow, BundleType } from '../mallRows';
import { BundlePrice, showPrice } from './BundlePrice';
import { SoldOut } from './places';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickProp.page_shoppingApp': item_shopSmall;
  }
}

export type CardState = 'reduce' | 'none';
type CardTime = 'day' | 'week' | 'month' | 'newSpring';

const SPRING_PICTURE = 5;

const limitName = (time: CardTime): string => labelKit.text(`item_shopSmall.${time === 'newSpring' ? 'limit' : time}`);

/** The card's picture by the kind of bundle */
export const pictureOf = (type: number): number =>
  type >= BundleType.day && type <= BundleType.month ? type : type === BundleType.pass ? 3 : 4;

/** A bundle of the mall on a card of 222 × 354: what it costs, how many are left, and for how long. */
export class item_shopSmall extends Component {
  background!: Sprite;
  bundleName!: Label;
  plate!: Sprite;
  picture!: Sprite;
  discountNode!: Node;
  discountLabel!: Label;
  limitNode!: Node;
  limitName!: Label;
  limitCount!: Label;
  time!: Label;
  prices!: BundlePrice;
  newMark!: Node;
  soldMask!: Node;

  state: CardState = 'none';
  data!: BundleRow;
  bundleID: number | string = 0;
  bundleType = 0;
  timeType?: CardTime;
  originalPrice = 0;
  price = 0;
  /** Percent that are paid */
  discount = 0;
  currencyType = '';
  sellLimit = 0;
  isSell = false;
  /** On sale; only a countdown that has ended changes it. */
  canShop = true;

  init(state: CardState, row: BundleRow, id: number | string, isNew: boolean, timeType?: CardTime): void {
    Object.assign(this, { state, data: row, bundleID: id, timeType });
    this.bundleType = Number(row.BundleType);
    this.originalPrice = Number(row.OriginalPrice);
    this.price = Number(row.Price);
    this.discount = Math.floor(100 * (row.Discount ?? 0));
    this.currencyType = row.Currencies;
    this.sellLimit = row.SellLimit ?? 0;
    this.canShop = true;
    this.newMark.active = isNew;
    this.bundleName.text = row.Name;
    this.background.frame = `UI/bundle${timeType === 'newSpring' ? SPRING_PICTURE : pictureOf(this.bundleType)}`;
    this.refreshLimit();
    this.showPicture();
    showPrice(this);
    this.time.text = '';
  }

  getTimeType(): CardTime | undefined {
    return this.timeType;
  }

  /** Counts what the player has bought of it. */
  refreshLimit(): void {
    const left = countLeft(this.bundleID, this.data);
    this.isSell = left === 0;
    this.limitNode.active = left !== null;
    this.limitName.text = this.timeType ? limitName(this.timeType) : '';
    this.limitCount.text = `${left}/${this.sellLimit}`;
    this.soldMask.active = this.isSell;
  }

  refreshTime(now: Date): void {
    const { timeType, data } = this;
    if (!timeType) return;
    const isSpring = timeType === 'newSpring';
    if (isSpring && !data.limitTime) return;
    const left = isSpring ? windowLeft(data.limitTime!, now) : timeLeft(timeType, now);
    if (left <= 0) this.canShop = !isSpring;
    this.time.text = this.isSell ? '' : countdownText(left);
  }

  buy(): void {
    if (this.isSell) notice('已售空');
    else if (this.canShop) eventMgr.dispatchEvent(EventType.ClickProp, 'page_shoppingApp', this);
    else notice('活动时间已过，不可购买');
  }

  private showPicture(): void {
    const { frame, kind, plate = 'UI/shopNone' } = contentPicture(this.data.Content[0]!);
    this.plate.frame = plate;
    this.picture.frame = frame;
    const size = kind === 'hero' ? 160 : kind === 'rune' ? 90 : 100;
    this.picture.node.width = this.picture.node.height = size;
    // It takes the room of what isn't told.
    const isAlone = !this.timeType && !this.limitNode.active;
    Object.assign(this.plate.node, isAlone ? { scale: 1.4, y: 14 } : { scale: 1, y: 46 });
  }
}

prefab(
  item_shopSmall,
  <button width={222} height={354} onClick="buy" with={ClickSound}>
    <sprite bind="background" pin="fill" />
    <label bind="bundleName" {...onPicture.count} size={26} width={200} height={36} overflow="shrink" y={150} />
    <sprite bind="plate" width={136} height={136} y={46}>
      <sprite bind="picture" y={3} />
    </sprite>
    <sprite bindNode="discountNode" frame="UI/discount" x={74} y={100}>
      <label bind="discountLabel" size={24} color={colors.cream} x={6} />
    </sprite>
    <row bind="limitNode" gap={8} y={-50}>
      <label bind="limitName" {...onSheet.text} size={23} bold />
      <label bind="limitCount" {...onSheet.text} size={23} bold />
    </row>
    <label
      bind="time"
      {...onSheet.small}
      size={21}
      color={colors.red}
      width={188}
      height={30}
      overflow="shrink"
      y={-82}
    />
    <prefab is={BundlePrice} bind="prices" width={188} y={-131} />
    <SoldOut bindNode="soldMask" height={346} />
    <sprite bindNode="newMark" name="new" frame="UI/fresh" x={-84} y={168} />
  </button>,
);
