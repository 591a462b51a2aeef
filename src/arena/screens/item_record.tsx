/*
 * Lays out the card of one fight, with the time at the left, the opponent's name and the result in
 * the middle and a button at the right.
 */
import { Component, type Label, type Node, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { WoodButton } from '../../widgets/textButton';

/** A fight in short: when and against whom it was, and how it ended. */
export class item_record extends Component {
  /**
   * Bound through bindNode, so this is the node that carries the label, while the two fields below
   * are the Label components themselves.
   */
  timeNode!: Node;
  nameLabel!: Label;
  resultLabel!: Label;
}

prefab(
  item_record,
  <node width={650} height={96}>
    <sprite frame="UI/sheet" pin="fill" />
    <label bindNode="timeNode" {...onSheet.small} pin={{ left: 24, centerY: 0 }} />
    <label bind="nameLabel" {...onSheet.name} />
    <label bind="resultLabel" {...onSheet.heading} x={130} />
    <WoodButton text={localized('item_record.des')} width={130} height={64} pin={{ right: 20, centerY: 0 }} />
  </node>,
);
