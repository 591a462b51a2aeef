import { resMgr } from '../../core/resMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { onPicture, onWood } from '../../widgets/captions';

/** What a thing bears that is for sale or to be drawn: its price, a discount, a prize's ribbon. */
export class PropWare extends Component {
  shopLight!: Node;
  /** Price or ads left, with their sign */
  goods!: Node;
  goodsPlate!: Sprite;
  priceType!: Sprite;
  priceLabel!: Label;
  discountNode!: Node;
  disCountLabel!: Label;
  saledLabel!: Label;
  prizeBg!: Sprite;
  prizeLabel!: Label;

  clear(): void {
    this.node.scaleX = 1;
    for (const node of [this.shopLight, this.goods, this.discountNode, this.prizeBg.node]) node.active = false;
    this.saledLabel.text = '';
  }

  showPrice(price: number, currency: number): void {
    this.showPlate('UI/purse', resMgr.getPropSpriteFrame(currency), String(Math.ceil(price)));
  }

  /** With how many ads are left, where they are counted */
  showAd(left = ''): void {
    this.showPlate('UI/fillGreen', 'UI/ad', left);
  }

  private showPlate(frame: string, icon: string | undefined, text: string): void {
    this.goods.active = true;
    this.goodsPlate.frame = frame;
    this.priceType.frame = icon;
    this.priceLabel.text = text;
  }

  showDiscount(discount: number): void {
    this.discountNode.active = discount !== 100;
    this.disCountLabel.text = `-${100 - discount}%`;
  }

  showPrize(quality: number, name: string): void {
    this.prizeBg.node.active = true;
    this.prizeBg.frame = `UI/prize${quality}`;
    this.prizeLabel.text = name;
  }
}

const price = { ...onPicture.text, size: 28, bold: true } as const;

prefab(
  PropWare,
  <node>
    <sprite bindNode="shopLight" frame="UI/chosen" width={240} height={294} />
    <node bind="goods" y={-108}>
      <sprite bind="goodsPlate" width={196} height={46} />
      <row gap={8}>
        <sprite bind="priceType" width={38} height={38} />
        <label bind="priceLabel" {...price} />
      </row>
    </node>
    <label bind="saledLabel" {...price} y={-106} />
    <sprite bindNode="discountNode" frame="UI/discount" x={74} y={78}>
      <label bind="disCountLabel" {...onWood.text} x={6} />
    </sprite>
    <sprite bind="prizeBg" y={100}>
      <label bind="prizeLabel" {...price} size={24} />
    </sprite>
  </node>,
);
