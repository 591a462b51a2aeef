import { Component, type Node, prefab, type Sprite } from '../../engine';

/** A place of the squad on its road: a hero, or room for one */
export class item_addIconButton extends Component {
  icon!: Sprite;
  frame!: Sprite;
  hint!: Node;
  /** The frames of a place that is taken, and of one that isn't */
  activeFrame = 'UI/diban1';
  defaultFrame = 'UI/squadPlace';
  click = (): void => {};

  /** Draws the place by whether its icon shows anybody, and tells that. */
  init(_record: object = {}): boolean {
    const hasIcon = !!this.icon.frame;
    this.hint.active = !hasIcon;
    this.frame.frame = hasIcon ? this.activeFrame : this.defaultFrame;
    return hasIcon;
  }
}

prefab(
  item_addIconButton,
  <button width={132} height={132} onClick="click">
    <sprite bind="frame" frame="UI/squadPlace" width={132} height={132} />
    <sprite bind="icon" width={132} height={132} />
    <sprite bindNode="hint" frame="UI/squadPlus" width={56} height={56} />
  </button>,
);
