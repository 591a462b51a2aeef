import { Component, Layout, type Node, Sprite, stage, type Use, use, Widget } from '../engine';

/** Wide windows show side by side what phones have above and below. */
export const isWide = (): boolean => stage.size.width >= 1500;

/** Moves a node that is pinned to its parent. */
export function place(
  node: Node,
  alignment: Partial<Pick<Widget, 'top' | 'bottom' | 'left' | 'right' | 'centerX'>>,
): void {
  Object.assign(node.widget!, alignment);
  node.widget!.align();
}

/**
 * What can be told of a node, and where it is kept. Pins go first: they would undo another width. Another picture would
 * change the width that is kept.
 */
const kept = {
  pin: ['left', 'right', 'top', 'bottom', 'centerX', 'centerY'],
  node: ['active', 'x', 'y', 'width', 'height', 'scale', 'scaleX', 'anchorX', 'anchorY', 'opacity'],
  picture: ['frame', 'tiled'],
  cells: ['columns', 'gap', 'lineGap', 'cross', 'padding'],
} as const;

type Kept<Owner, Fields extends readonly (keyof Owner)[]> = Partial<Pick<Owner, Fields[number]>>;
export type Look = Kept<Node, typeof kept.node> &
  Kept<Widget, typeof kept.pin> &
  Kept<Sprite, typeof kept.picture> &
  Kept<Layout, typeof kept.cells>;

/** Has a node stand elsewhere, or look otherwise, while the window is wide. */
class WidePlace extends Component {
  wide: Look = {};
  /** What the layout says for phones, kept while the window is wide */
  private phone: Look | null = null;

  override onWindow(): void {
    if (isWide() === !!this.phone) return;
    const { node, wide, phone } = this;
    const owners = {
      node,
      pin: node.getComponent(Widget),
      picture: node.getComponent(Sprite),
      cells: node.getComponent(Layout),
    };
    const before: Record<string, unknown> = {};
    for (const [part, fields] of Object.entries(kept)) {
      const owner = owners[part as keyof typeof owners] as Record<string, any> | null;
      for (const field of fields) {
        if (!(field in wide)) continue;
        before[field] = owner![field];
        owner![field] = (phone ?? wide)[field];
      }
    }
    this.phone = phone ? null : before;
    if (wide.scale) node.enlarged = node.scale;
    node.widget?.align();
  }
}

/** `<sprite frame="UI/beam" pin={{ left: 0, right: 0 }} with={whenWide({ right: null, width: 780 })}>` */
export const whenWide = (wide: Look): Use => use(WidePlace, { wide });
