import { Component, type Label, type Node, prefab } from '../../engine';
import { onSheet } from '../../widgets/captions';

/** A layer of the trial, or how many times over a battle pays. */
export class ForgeChoice extends Component {
  label_layerNum!: Label;
  mark!: Node;
  onTap = (): void => {};

  init(text: string, isChosen: boolean, isOpen: boolean): void {
    this.label_layerNum.text = text;
    this.label_layerNum.node.opacity = isOpen ? 255 : 120;
    this.mark.active = isChosen;
  }
}

prefab(
  ForgeChoice,
  <button width={206} height={66} onClick="onTap">
    <sprite bindNode="mark" frame="UI/inset" pin={{ left: 2, right: 2, top: 3, bottom: 3 }} />
    <label bind="label_layerNum" {...onSheet.name} width={180} height={44} overflow="shrink" />
  </button>,
);
