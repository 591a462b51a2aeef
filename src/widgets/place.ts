import { type Node, stage, type Widget } from '../engine';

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
