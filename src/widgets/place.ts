import { Component, type Node, Sprite, stage, type Use, use, type Widget } from '../engine';

/** Wide windows show what phones have above and below side by side. */
export const isWide = (): boolean => stage.size.width >= 1500;

/** Moves a node that is pinned to its parent. */
export function place(
  node: Node,
  alignment: Partial<Pick<Widget, 'top' | 'bottom' | 'left' | 'right' | 'centerX'>>,
): void {
  Object.assign(node.widget!, alignment);
  node.widget!.align();
}

type Look = Partial<Pick<Widget, keyof typeof pins>> &
  Partial<Pick<Node, 'x' | 'y' | 'width' | 'height' | 'scale' | 'scaleX' | 'opacity'>> & {
    frame?: string;
    tiled?: boolean;
  };

/** Has a node stand elsewhere, or look otherwise, while the window is wide. */
class WidePlace extends Component {
  wide: Look = {};
  private phone: Look = {};
  private isWide = false;

  override update(): void {
    if (isWide() === this.isWide) return;
    this.isWide = !this.isWide;
    const { node, wide, phone } = this;
    const sprite = node.getComponent(Sprite);
    for (const key of Object.keys(wide) as (keyof Look)[]) {
      const holder: any = key === 'frame' || key === 'tiled' ? sprite : key in pins ? node.widget : node;
      if (this.isWide) (phone as any)[key] = holder[key];
      holder[key] = (this.isWide ? wide : phone)[key];
    }
    node.widget?.align();
  }
}

const pins = { left: 0, right: 0, top: 0, bottom: 0, centerX: 0, centerY: 0 };

/** `<sprite frame="UI/beam" pin={{ left: 0, right: 0 }} with={whenWide({ right: null, width: 780 })}>` */
export const whenWide = (wide: Look): Use => use(WidePlace, { wide });
