import { Component, type Label, type Node, prefab } from '../../engine';
import { item_goodsShelf } from '../../items/screens/item_goodsShelf';
import { onPicture } from '../../widgets/captions';
import type { PoolElement } from '../pool';

/** A place of the pool, with how many of its things are still in it */
export class item_poolLot extends Component {
  goods!: item_goodsShelf;
  residue!: Label;
  over!: Node;

  tapped = (): void => {};

  init(group: PoolElement[], tapped: () => void): void {
    this.tapped = tapped;
    const left = group.filter(({ over }) => !over).length;
    const { reward } = group[0]!;
    this.goods.init(reward);
    // Names of heroes are long; a finger that rests here learns them.
    if (reward.type === 'certainHero') this.goods.goodsNameLabel.text = '';
    this.goods.node.opacity = left === 0 ? 110 : 255;
    this.residue.text = `${left} / ${group.length}`;
    this.over.active = left === 0;
  }
}

prefab(
  item_poolLot,
  <sprite frame="festival/lot" width={160} height={196} onClick="tapped">
    <prefab is={item_goodsShelf} bind="goods" scale={1.15} y={26} />
    <sprite bindNode="over" name="over" frame="UI/tick" width={64} height={64} y={26} />
    <label bind="residue" name="residue" {...onPicture.text} bold y={-68} />
  </sprite>,
);
