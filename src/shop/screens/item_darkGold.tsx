import { cfgMgr } from '../../core/cfgMgr';
import { DARK_GOLD } from '../../core/constants';
import { EventType, eventMgr } from '../../core/eventMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onPicture, onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { ClickSound } from '../../widgets/textButton';
import { POINTS } from '../mall';
import type { PackRow } from '../mallRows';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickProp.page_shoppingDark': item_darkGold;
  }
}

/** A pack of dark gold, on a card of 222 × 420. */
export class item_darkGold extends Component {
  picture!: Sprite;
  doubleMark!: Node;
  amount!: Label;
  bonusNode!: Node;
  bonus!: Label;
  points!: Label;
  priceNode!: Node;
  price!: Label;

  /** All that it gives, added up */
  content: { type: 'prop'; ID: number; num: number }[] = [];
  row!: PackRow;

  init(place: number, key: string): void {
    const row = cfgMgr.getData('ecash')[key]!;
    const { Contents, Comp, Currencies, Price, DoubleTime } = row;
    const bought = dataMgr.getDarkShopDouble()?.[key];
    const isDouble = !bought || bought <= DoubleTime;
    this.row = row;
    this.content = addUp([...Contents, ...(isDouble ? Contents : []), ...Comp]);
    this.doubleMark.active = isDouble;
    const bonus = countIn(Comp, DARK_GOLD);
    this.bonusNode.active = bonus !== undefined;
    this.bonus.text = `${bonus})`;
    this.points.text = `${countIn(Comp, POINTS) ?? 0}`;
    this.amount.text = `${countIn(Contents, DARK_GOLD) ?? 0}`;
    this.price.text = `${Price}`;
    this.priceNode.active = Currencies !== 'R';
    this.picture.frame = `UI/darkGold${place + 1}`;
  }

  click(): void {
    eventMgr.dispatchEvent(EventType.ClickProp, 'page_shoppingDark', this);
  }
}

type Count = PackRow['Comp'][number];

const countIn = (list: Count[], prop: number): number | undefined => list.find(({ ID }) => ID === prop)?.num;

/** In the order of their ids */
function addUp(list: Count[]): item_darkGold['content'] {
  const total: Record<number, number> = {};
  for (const { ID, num } of list) total[ID] = (total[ID] ?? 0) + num;
  return Object.entries(total).map(([ID, num]) => ({ type: 'prop', ID: Number(ID), num }));
}

prefab(
  item_darkGold,
  <button width={222} height={420} onClick="click" with={ClickSound}>
    <sprite frame="UI/bundle4" pin="fill" />
    <row gap={6} y={184}>
      <label bind="amount" {...onPicture.count} size={28} />
      <label {...onPicture.count} size={25} with={localized('item_darkGold.name')} />
    </row>
    <sprite bind="picture" scale={1.25} y={40} />
    <row bind="bonusNode" gap={5} y={-76}>
      <row>
        <label {...onSheet.text} size={24} text="(" />
        <label {...onSheet.text} size={24} with={localized('item_darkGold.numName')} />
      </row>
      <label bind="bonus" {...onSheet.text} size={24} bold />
    </row>
    <row gap={6} y={-112}>
      <label {...onSheet.small} with={localized('page_shopingDarkGold.point')} />
      <label bind="points" {...onSheet.small} bold />
    </row>
    <sprite bindNode="priceNode" frame="UI/purse" width={186} height={46} y={-164}>
      <label bind="price" {...onPicture.text} bold />
    </sprite>
    <sprite bindNode="doubleMark" frame="UI/discount" width={96} height={46} x={66} y={138}>
      <label text="×2" size={28} bold color={colors.cream} x={6} />
    </sprite>
  </button>,
);
