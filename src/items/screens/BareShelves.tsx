import { Component, prefab, type Sprite } from '../../engine';
import { listView } from '../../widgets/choiceList';

/** How high the boards of a shelf stand over each other: for props, and for runes and equipment */
const heights = { 'UI/shelf': 204, 'UI/shelfLow': 176 };

/**
 * Where nothing stands the shelves go on, as far as one can see, and move with the things. They lie right behind their list,
 * in the same place:
 *
 *     <prefab is={BareShelves} pin={{ top: 10, bottom: 10, left: 12, right: 12 }} />
 *     <ChoiceList bind="list" pin={{ top: 10, bottom: 10, left: 12, right: 12 }} />
 */
export class BareShelves extends Component {
  boards!: Sprite;
  private list!: listView<unknown>;
  private frame: keyof typeof heights = 'UI/shelfLow';

  override start(): void {
    const { parent, siblingIndex } = this.node;
    this.list = parent!.children[siblingIndex + 1]!.getComponent<listView<unknown>>(listView)!;
    this.update();
  }

  /** For things of another kind */
  show(frame: keyof typeof heights): void {
    this.boards.frame = this.frame = frame;
  }

  override update(): void {
    const { node, parentNode } = this.list;
    const top = node.height / 2;
    this.boards.node.y = top + ((parentNode.y - top) % heights[this.frame]);
  }
}

prefab(
  BareShelves,
  <mask>
    <sprite bind="boards" frame="UI/shelfLow" tiled height={2000} anchorY={1} pin={{ left: 0, right: 0 }} />
  </mask>,
);
