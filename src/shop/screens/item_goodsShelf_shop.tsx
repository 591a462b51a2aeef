import { cfgMgr } from '../../core/cfgMgr';
import type { RewardEntry } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { Component, type Label, type Node, pictures, prefab, type Sprite, use } from '../../engine';
import { type LabelKey, labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { onPicture, onSheet } from '../../widgets/captions';
import { Marquee } from '../../widgets/Marquee';
import { ClickSound } from '../../widgets/textButton';
import type { PurchaseGoods } from '../purchaseGoods';

/** By the kind of limit */
const limits: Record<string, LabelKey> = {
  1: 'item_shopSmall.inAll',
  2: 'item_shopSmall.perDay',
  3: 'item_shopSmall.perWeek',
  4: 'item_shopSmall.perMonth',
};

/**
 * One thing that an exchange shop sells, as a card of 222 × 292.
 *
 *     fill(this.shelf, item_goodsShelf_shop, goods, (cell, each, i) => cell.init(each, () => this.itemClick(i)));
 */
export class item_goodsShelf_shop extends Component {
  goodsName!: Label;
  marquee!: Marquee;
  nameNode!: Node;
  nameWindow!: Node;
  limit!: Node;
  limitLabel!: Label;
  cost!: Label;
  costIcon!: Sprite;
  goodsIcon!: Sprite;
  sellOut!: Node;
  goods!: PurchaseGoods;
  click = (): void => {};

  override onLoad(): void {
    this.marquee.textNode = this.nameNode;
    this.marquee.parentsNode = this.nameWindow;
  }

  init(goods: PurchaseGoods, click?: () => void): void {
    this.goods = goods;
    if (click) this.click = click;
    if (goods.Content[0]) this.showContent(goods.Content[0]);
    this.showLimit();
    this.sellOut.active = goods.serverData.nowSell === 0;
    for (const [prop, price] of Object.entries(goods.Price)) {
      this.cost.text = `${price}`;
      this.costIcon.frame = resMgr.getPropSpriteFrame(prop);
    }
    this.after(0, () => this.marquee.stratMarquee());
  }

  private showContent({ type, ID, num, data }: RewardEntry): void {
    const { Name } = this.goods;
    // Pictures of heroes have room for ears and horns around them.
    Object.assign(this.goodsIcon.node, type === 'certainHero' ? { scale: 1.45, y: -9 } : { scale: 1, y: 4 });
    if (type === 'prop') {
      const row = cfgMgr.getData('Props')[ID];
      if (row) this.show(`${Name}×${num}`, resMgr.getPropSpriteFrame(row.Icon));
      else console.log('propInof is null');
    } else if (type === 'certainHero') {
      const row = cfgMgr.getHeroesInofById(data.GSID);
      if (row) this.show(Name, resMgr.getHeroSpriteFrame(`hero${row.GSID}`));
      else console.log('heroInof is null');
    } else if (type === 'equip') {
      const row = cfgMgr.getData('equips')[ID];
      const picture = `equips/${row?.Icon}`;
      if (row) this.show(`${Name}×${num}`, pictures.find(picture) ? picture : null);
      else console.log('equipInof is null');
    } else if (type !== 'hero') {
      console.error(`Goods of an unknown type: ${type}`);
      this.show(labelKit.text('page_castle.unknown'));
    }
  }

  private show(name: string, picture: string | null = null): void {
    this.goodsName.text = name;
    this.goodsIcon.frame = picture ?? 'UI/randomD';
  }

  private showLimit(): void {
    const { isLimit, BundleType, SellLimit, serverData } = this.goods;
    this.limit.active = !!isLimit;
    if (!isLimit) return;
    const caption = limits[BundleType];
    if (caption) this.limitLabel.text = `${labelKit.text(caption)}${serverData.nowSell}/${SellLimit}`;
    else console.log('未知的限购类型：', BundleType);
  }
}

prefab(
  item_goodsShelf_shop,
  <button frame="UI/sheet" width={222} height={292} onClick="click" with={ClickSound}>
    <mask
      bindNode="nameWindow"
      width={212}
      height={36}
      pin={{ top: 12, centerX: 0 }}
      with={use(Marquee, { bind: 'marquee' })}
    >
      {/* Half as large as it is written, which is how the marquee measures it. */}
      <label bind="goodsName" bindNode="nameNode" {...onSheet.name} size={44} lineHeight={60} scale={0.5} anchorX={0} />
    </mask>
    <sprite frame="UI/shopNone" width={130} height={130} y={24}>
      <sprite bind="goodsIcon" width={100} height={100} />
    </sprite>
    <node bind="limit" width={206} height={32} y={-62}>
      <label bind="limitLabel" {...onSheet.small} width={206} height={30} overflow="shrink" />
    </node>
    <sprite frame="UI/purse" width={196} height={46} y={-110}>
      <row gap={8}>
        <sprite bind="costIcon" width={38} height={38} />
        <label bind="cost" {...onPicture.text} size={28} bold />
      </row>
    </sprite>
    <sprite bindNode="sellOut" frame="UI/gate" pin="fill" opacity={200} active={false}>
      <label with={localized('item_prop.soldOut')} {...onPicture.title} size={34} y={24} />
    </sprite>
  </button>,
);
