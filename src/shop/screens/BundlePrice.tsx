import { DARK_GOLD } from '../../core/constants';
import { Component, type Label, type Node, prefab } from '../../engine';
import { onPicture } from '../../widgets/captions';
import { OldPrice } from './OldPrice';

/** A bundle's price in dark gold, on a dark plate. */
export class BundlePrice extends Component {
  row!: Node;
  icon!: Node;
  newPrice!: Label;
  oldPrice!: OldPrice;

  /** Nothing, for what only real money would buy */
  clear(): void {
    this.row.active = false;
  }

  reduced(price: number | string, before: number | string): void {
    this.row.active = true;
    this.newPrice.node.active = true;
    this.newPrice.text = `${price}`;
    this.oldPrice.show(before, true);
  }

  plain(price: number | string): void {
    this.row.active = true;
    this.newPrice.node.active = false;
    this.newPrice.text = '';
    this.oldPrice.show(price, false);
  }
}

interface PricedCard {
  state: 'reduce' | 'none';
  currencyType: string;
  price: number;
  originalPrice: number;
  /** Percent that are paid */
  discount: number;
  discountNode: Node;
  discountLabel: Label;
  prices: BundlePrice;
}

/** On a card of the mall. Nothing tells what real money costs. */
export function showPrice(card: PricedCard): void {
  const { prices, price, originalPrice } = card;
  const isReduced = card.state === 'reduce';
  const isForGold = card.currencyType === 'dg';
  card.discountNode.active = isReduced;
  card.discountLabel.text = isReduced && isForGold ? `${card.discount}%` : '';
  if (!isForGold) prices.clear();
  else if (isReduced) prices.reduced(price, originalPrice);
  else prices.plain(originalPrice);
}

prefab(
  BundlePrice,
  <sprite frame="UI/purse" width={196} height={46}>
    <row bind="row" gap={8}>
      <sprite bindNode="icon" frame={`prop/${DARK_GOLD}`} width={38} height={38} />
      <label bind="newPrice" {...onPicture.text} size={28} bold />
      <prefab is={OldPrice} bind="oldPrice" />
    </row>
  </sprite>,
);
