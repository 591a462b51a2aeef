import { cfgMgr } from '../../core/cfgMgr';
import { EventType, eventMgr } from '../../core/eventMgr';
import { assets, Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { onPicture } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { ClickSound } from '../../widgets/textButton';
import { contentPicture } from '../bundlePicture';
import { countdownText, windowLeft } from '../bundleTime';
import type { BundleRow } from '../mallRows';
import { BundlePrice, showPrice } from './BundlePrice';
import { type CardState, pictureOf } from './item_shopSmall';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickProp.page_shoppingApp1': item_shopBig;
  }
}

/** Of the light behind it, by the kind of bundle */
const lights = ['#6ab0ff', '#8fdc6a', '#c48aff', '#ffd27a'];
/** How much larger a thing is than its picture; a rune nobody knows yet; and a hero */
const sizes = { prop: 2.5, rune: 1.7, hero: 3.6 };

/** A bundle that plays on the mall's stage, 666 × 340. */
export class item_shopBig extends Component {
  background!: Sprite;
  bundleName!: Label;
  heroDisc!: Node;
  plate!: Sprite;
  picture!: Sprite;
  discountNode!: Node;
  discountLabel!: Label;
  timeNode!: Node;
  time!: Label;
  prices!: BundlePrice;

  state: CardState = 'none';
  data!: BundleRow;
  dataCfg?: BundleRow;
  bundleID: number | string = 0;
  id: number | string = 0;
  bundleType = 0;
  originalPrice = 0;
  price = 0;
  newPrice = 0;
  discount = 0;
  newDiscount = 0;
  currencyType = '';
  sellLimit = 0;
  /** Only small cards are there for a day, a week or a month. */
  readonly timeType = undefined;
  /** Its time on the stage has ended, or not begun. */
  isTimeOver = false;

  init(state: CardState, row: BundleRow, id: number | string): void {
    Object.assign(this, { state, data: row, bundleID: id, id, dataCfg: cfgMgr.getData('Bundles')[id] });
    this.bundleType = Number(row.BundleType);
    this.originalPrice = Number(row.OriginalPrice);
    this.price = this.newPrice = Number(row.Price);
    this.discount = this.newDiscount = Math.floor(100 * (row.Discount ?? 0));
    this.currencyType = row.Currencies;
    this.sellLimit = row.SellLimit ?? 0;
    this.isTimeOver = false;
    this.bundleName.text = row.Name;
    this.background.node.color = lights[pictureOf(this.bundleType) - 1]!;
    this.timeNode.active = false;
    this.showPicture();
    showPrice(this);
  }

  getIsTimeOver(): boolean {
    return this.isTimeOver;
  }

  refreshTime(now: Date): void {
    const { limitTime } = this.data;
    if (!limitTime) return;
    const left = windowLeft(limitTime, now);
    this.timeNode.active = true;
    this.time.text = countdownText(left);
    if (left <= 0) this.isTimeOver = true;
  }

  buyShop(): void {
    eventMgr.dispatchEvent(EventType.ClickProp, 'page_shoppingApp1', this);
  }

  private showPicture(): void {
    const { frame, kind, plate } = contentPicture(this.data.Content[0]!, true);
    this.heroDisc.active = kind === 'hero';
    this.plate.frame = plate ?? null;
    this.picture.frame = frame;
    this.picture.node.scale = sizes[kind];
    // The card may wait beside the stage: what it shows is there before it slides in.
    if (frame) assets.unpackPictures([frame]);
  }
}

prefab(
  item_shopBig,
  <button width={666} height={340} pressedScale={0.98} onClick="buyShop" with={ClickSound}>
    <sprite bind="background" frame="UI/glow" width={460} height={400} />
    <sprite bindNode="heroDisc" frame="UI/diban1" width={250} height={250} y={14} />
    <sprite bind="plate" width={170} height={170} y={14} />
    <sprite bind="picture" width={72} height={72} y={14} />
    <sprite frame="UI/ribbonBlue" width={380} height={68} y={172}>
      <label bind="bundleName" {...onPicture.title} size={32} width={300} height={46} overflow="shrink" y={6} />
    </sprite>
    <sprite bindNode="discountNode" frame="UI/discount" width={112} height={50} x={140} y={72}>
      <label bind="discountLabel" size={30} bold color={colors.cream} x={8} />
    </sprite>
    <row gap={16} y={-134}>
      <sprite bindNode="timeNode" frame="UI/purse" width={234} height={46}>
        <label bind="time" {...onPicture.text} width={210} height={32} overflow="shrink" />
      </sprite>
      <prefab is={BundlePrice} bind="prices" width={230} />
    </row>
  </button>,
);
