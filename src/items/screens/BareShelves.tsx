import { Component, prefab, type Sprite } from '../../engine';
import type { listView } from '../../widgets/choiceList';

/** How high the boards of a shelf stand over each other: for props, and for runes and equipment */
const heights = { 'UI/shelf': 204, 'UI/shelfLow': 176 };

/**
 * Lies behind a list of things, in the same place: where nothing stands the shelves go on, as far as one can see, and move
 * with the things.
 */
export class BareShelves extends Component {
  boards!: Sprite;
  private frame: keyof typeof heights = 'UI/shelf';
  private list?: listView<any>;

  follow(list: listView<any>, frame: keyof typeof heights): void {
    this.list = list;
    this.boards.frame = this.frame = frame;
    this.update();
  }

  override update(): void {
    if (!this.list) return;
    const { node, parentNode } = this.list;
    const top = node.height / 2;
    this.boards.node.y = top + ((parentNode.y - top) % heights[this.frame]);
  }
}

prefab(
  BareShelves,
  <mask>
    <sprite bind="boards" tiled height={2000} anchorY={1} pin={{ left: 0, right: 0 }} />
  </mask>,
);
