import { cfgMgr } from '../../core/cfgMgr';
import { EventType, eventMgr } from '../../core/eventMgr';
import { notice } from '../../core/managers';
import { resMgr } from '../../core/resMgr';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { onPicture } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { ClickSound } from '../../widgets/textButton';
import { getZoneFactor } from '../mall';
import type { BundleRow } from '../mallRows';
import { BundlePrice } from './BundlePrice';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickProp.page_shoppingHero': item_shopHeroBundle;
  }
}

const MIDDLE = 1;
/** Which of the three seats are taken, by how many heroes come */
const seats = [[], [MIDDLE], [0, 2], [0, MIDDLE, 2]];
const ALONE = 1.2;
const FALL = 0.4;

/** Heroes who can be had together, in a box of the theatre: 226 × 346. Each box of its zone costs less than the one before. */
export class item_shopHeroBundle extends Component {
  /** Down before those who have been bought */
  curtain!: Sprite;
  heads: Sprite[] = [];
  bundleName!: Label;
  prices!: BundlePrice;
  discountLabel!: Label;
  soldOut!: Node;

  id: number | string = 0;
  dataCfg?: BundleRow;
  bundleType = 0;
  originalPrice = 1;
  /** The part of the price that is paid */
  discount = 1;
  newPrice = 0;
  /** The same as a signed change in percent */
  newDiscount = 0;
  /** Above 0 once it is bought: its place among the bundles bought in the zone */
  isBuy = 0;

  init(_currency: string, id: number | string, record: number[], place: number): void {
    const row = cfgMgr.getData('Bundles')[id];
    if (!row) return;
    const wasFree = this.id === id && this.isBuy === 0;
    this.id = id;
    this.dataCfg = row;
    this.bundleType = Number(row.BundleType);
    this.originalPrice = Number(row.Price) || 1;
    this.isBuy = record[place] ?? 0;
    this.discount = this.isBuy > 0 ? getStepFactor(this.isBuy - 1) : getZoneFactor(record);
    const cut = getCut(this.discount);
    this.newDiscount = cut && -cut;
    this.newPrice = Math.floor(this.originalPrice * this.discount);
    this.discountLabel.text = `-${cut}%`;
    if (this.discount === 1) this.prices.plain(this.newPrice);
    else this.prices.reduced(this.newPrice, this.originalPrice);
    this.bundleName.text = row.Name || labelKit.text('item_prop.prop');
    this.soldOut.active = this.isBuy !== 0;
    this.showHeroes(row);
    this.showCurtain(wasFree);
  }

  /** It falls before the player's eyes. */
  private showCurtain(wasFree: boolean): void {
    const { curtain, isBuy } = this;
    stopTweens(curtain);
    curtain.node.active = isBuy !== 0;
    curtain.amount = 1;
    if (!isBuy) return;
    const leave = () => {
      for (const { node } of this.heads) node.active = false;
    };
    if (!wasFree) {
      leave();
      return;
    }
    curtain.amount = 0;
    tween(curtain).to(FALL, { amount: 1 }, 'quadIn').call(leave).start();
  }

  btnBundle(): void {
    if (this.isBuy) notice('已售空');
    else eventMgr.dispatchEvent(EventType.ClickProp, 'page_shoppingHero', this);
  }

  private showHeroes({ Content }: BundleRow): void {
    const heroes = Content.filter(({ type }) => type === 'certainHero').slice(0, 3);
    const taken = seats[heroes.length]!;
    this.heads.forEach((head, seat) => {
      const hero = heroes[taken.indexOf(seat)];
      head.node.active = !!hero;
      if (hero) head.frame = resMgr.getHeroSpriteFrame(`hero${hero.data.GSID}`);
    });
    this.heads[MIDDLE]!.node.scale = heroes.length === 1 ? ALONE : 1;
  }
}

const getStepFactor = (step: number): number => cfgMgr.getData('MallSettings').herobundles.Settings.discount[step] ?? 1;

/** How many whole percent a factor takes off the price. */
export const getCut = (factor: number): number => Math.floor(100 * (1 - factor));

prefab(
  item_shopHeroBundle,
  <button width={226} height={346} onClick="btnBundle" with={ClickSound}>
    <sprite frame="UI/box" />
    <sprite bind="heads" width={170} height={170} x={-46} y={-34} />
    <sprite bind="heads" width={176} height={176} y={-16} />
    <sprite bind="heads" width={170} height={170} x={46} y={-34} />
    <sprite bind="curtain" frame="UI/boxShut" fill="down" active={false} />
    <sprite frame="UI/boxRail" y={-117}>
      <label bind="bundleName" {...onPicture.count} size={25} width={196} height={34} overflow="shrink" y={22} />
      <prefab is={BundlePrice} bind="prices" y={-18} />
    </sprite>
    <label bindNode="soldOut" with={localized('item_prop.soldOut')} {...onPicture.title} size={36} y={40} />
    <sprite frame="UI/discount" x={74} y={146}>
      <label bind="discountLabel" size={23} color={colors.cream} x={6} />
    </sprite>
  </button>,
);
