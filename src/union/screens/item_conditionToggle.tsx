import { Component, type Label, prefab, type Sprite, type Toggle } from '../../engine';
import { onSheet } from '../../widgets/captions';

/** What a commission asks, and whether the chosen heroes have it. */
export class item_conditionToggle extends Component {
  toggle!: Toggle;
  background!: Sprite;
  label!: Label;
  /** The text when the condition is met, and when it isn't */
  colors = { met: '#3A6A1C', open: '#8A7A5E' };
  outlines = { met: '#DDF0B8', open: '#DCC597' };

  init({ info, checked } = { info: '', checked: false }): void {
    if (info) this.label.text = info;
    this.isChecked(checked);
  }

  isChecked(checked: boolean): void {
    this.toggle.setQuietly(checked);
    this.background.frame = checked ? 'UI/condition' : 'UI/inset';
    const state = checked ? 'met' : 'open';
    this.label.node.color = this.colors[state];
    this.label.outline = this.outlines[state];
  }
}

prefab(
  item_conditionToggle,
  <node width={676} height={74}>
    <sprite bind="background" frame="UI/condition" pin="fill" />
    <toggle bind="toggle" frame="UI/checkbox" mark="UI/tick" width={44} height={44} pin={{ left: 18, centerY: 0 }} />
    <node pin="fill" block />
    <label
      bind="label"
      {...onSheet.name}
      size={28}
      align="left"
      width={570}
      height={44}
      overflow="shrink"
      pin={{ left: 80, centerY: 0 }}
    />
  </node>,
);
