import { DIAMONDS } from '../../core/constants';
import { EventType, eventMgr } from '../../core/eventMgr';
import { Component, type Label, type Node, prefab, type Sprite, tween } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { onPicture, onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { ClickSound } from '../../widgets/textButton';
import type { RechargeRow } from '../mallRows';
import { inYuan, isFirst, limitText, packName, packsLeft } from '../recharge';
import { SoldOut } from './places';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickProp.shoppingDiamond': item_shoppingGood;
    'ClickProp.shoppingGood': item_shoppingGood;
  }
}

/** Something for real money, on a card of 222 × 330. */
export class item_shoppingGood extends Component {
  /** Pops up within its place, which stays. */
  body!: Node;
  goodName!: Label;
  price!: Label;
  icon!: Sprite;
  limitTip!: Node;
  limitLabel!: Label;
  soldOut!: Node;
  firstMark!: Node;

  itemType: 'diamond' | 'good' = 'diamond';
  data!: RechargeRow;
  /** How many may still be bought */
  saled = 1;
  /** What it gives: props with their counts */
  propList: [prop: string, count: number][] = [];

  init(kind: 'diamond' | 'good', row: RechargeRow): void {
    const isDiamond = kind === 'diamond';
    this.itemType = kind;
    this.data = row;
    this.saled = isDiamond ? 1 : packsLeft(row);
    this.propList = Object.entries(row.Props);
    this.goodName.text = isDiamond
      ? `${row.Props[DIAMONDS]}${labelKit.text('page_shoppingApp.ofDiamonds')}`
      : packName(row);
    this.price.text = inYuan(row);
    this.icon.frame = `shoppingUI/${row.Icon}`;
    this.firstMark.active = isDiamond && isFirst(row);
    this.soldOut.active = this.saled <= 0;
    this.limitTip.active = !isDiamond && this.saled > 0;
    this.limitLabel.text = isDiamond ? '' : limitText(this.saled);
  }

  shopInShow(): void {
    tween(this.body).to(0.1, { scale: 1.2 }, 'smooth').to(0.1, { scale: 1 }, 'smooth').start();
  }

  click(): void {
    eventMgr.dispatchEvent(EventType.ClickProp, this.itemType === 'diamond' ? 'shoppingDiamond' : 'shoppingGood', this);
  }
}

prefab(
  item_shoppingGood,
  <button width={222} height={330} pressedScale={0.9} onClick="click" with={ClickSound}>
    <node bind="body">
      <sprite frame="UI/bundle1" width={222} height={330} />
      <label bind="goodName" {...onPicture.count} size={26} width={196} height={36} overflow="shrink" y={138} />
      <sprite bind="icon" y={20} />
      <sprite bindNode="limitTip" frame="UI/ribbonPaper" width={150} height={50} y={-76}>
        <label bind="limitLabel" {...onSheet.small} width={92} height={32} overflow="shrink" y={5} />
      </sprite>
      <sprite frame="UI/purse" width={186} height={46} y={-124}>
        <label bind="price" {...onPicture.text} size={28} bold />
      </sprite>
      <sprite bindNode="firstMark" frame="UI/discount" width={136} height={44} x={48} y={88}>
        <label
          with={localized('page_shoppingApp.double')}
          size={23}
          bold
          color={colors.cream}
          width={114}
          height={34}
          overflow="shrink"
          x={6}
        />
      </sprite>
      <SoldOut bindNode="soldOut" height={322} />
    </node>
  </button>,
);
