/*
 * Shows a price beside what the player owns of the same prop, and runs a callback once this is
 * confirmed. Calling open fills the labels and shows the node; both buttons hide it, and the
 * confirming one then calls onSure, which does nothing until an owner sets it.
 */
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { Message } from '../../widgets/message';
import { Parchment } from '../../widgets/parchment';
import { popIn } from '../../widgets/popIn';
import { Shade } from '../../widgets/shade';
import { TextButton, WoodButton } from '../../widgets/textButton';

/** Asks whether the last result is to be taken back, for a price. */
export class WithdrawBox extends Component {
  icon!: Sprite;
  price!: Label;
  own!: Label;
  onSure = (): void => {};

  open(cost: number, money: number): void {
    this.icon.frame = `prop/${money}`;
    this.price.text = `${cost}`;
    // The slash makes the row read as price/owned. The two numbers are just shown, not compared:
    // confirming calls onSure whatever they are.
    this.own.text = `/${toolMgr.fixNum(dataMgr.getPropNumById(money))}`;
    this.node.active = true;
    popIn(this.node.find('panel')!);
  }

  /**
   * Hides the dialog before calling onSure, so a callback that opens it again isn't undone by the
   * hiding.
   */
  clickWithDrawTipsSure(): void {
    this.node.active = false;
    this.onSure();
  }

  clickWithDrawTipsCanel(): void {
    this.node.active = false;
  }
}

prefab(
  WithdrawBox,
  <node pin="fill">
    <Shade />
    <Parchment title={localized('page_washAttribute.tip')} width={600} height={420}>
      <Message size={32} width={500} height={60} y={36} with={localized('page_washAttribute.content')} />
      <row gap={8} y={-28}>
        <sprite bind="icon" width={44} height={44} />
        <label bind="price" {...onSheet.title} />
        <label bind="own" {...onSheet.note} />
      </row>
      <row gap={30} y={-134}>
        <WoodButton text={localized('other.cancel')} width={200} height={80} onClick="clickWithDrawTipsCanel" />
        <TextButton text={localized('page_washAttribute.confirm')} width={230} onClick="clickWithDrawTipsSure" />
      </row>
    </Parchment>
  </node>,
);
