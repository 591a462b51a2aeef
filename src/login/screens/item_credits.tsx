import { Component, type Label, prefab } from '../../engine';
import { onSheet } from '../../widgets/captions';

const LINE = 52;
const MARGIN = 10;

/** One role in the list of those who made the game, with their names. */
export class item_credits extends Component {
  role!: Label;
  names!: Label;

  init(role: string, names: readonly string[]): void {
    this.role.text = role;
    this.names.text = names.join('\n');
    this.node.height = LINE * names.length + MARGIN;
  }
}

prefab(
  item_credits,
  <node width={560}>
    <label bind="role" {...onSheet.heading} lineHeight={LINE} pin={{ left: 10, top: 0 }} />
    <label bind="names" {...onSheet.text} lineHeight={LINE} align="left" pin={{ left: 170, top: 0 }} />
    <sprite frame="UI/divider" pin={{ left: 0, right: 0, bottom: 0 }} />
  </node>,
);
