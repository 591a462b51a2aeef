import type { Node } from '../node';
import { stage } from '../stage';
import type { NodeView } from './nodeView';

/** Pixels that may be missing at an edge, from rounding */
const SLACK = 0.5;

/**
 * Finds the foremost opaque picture that fills the window. What lies behind it, such as the camp under an open page, is not
 * drawn, and what changes there causes no drawing.
 */
class Covers {
  /** Everything opaque that has a view */
  readonly known = new Set<NodeView>();
  private front: Node | null = null;
  private behind = new Set<NodeView>();

  /** Looks anew, after something has changed. True when another picture fills the window now, as on a page that opens. */
  settle(): boolean {
    let front: Node | null = null;
    for (const view of this.known) {
      if (fillsWindow(view) && (!front || isBefore(view.node, front))) front = view.node;
    }
    const behind = new Set<NodeView>();
    for (let node = front; node?.parent; node = node.parent) {
      for (const sibling of node.parent.children) {
        if (sibling === node) break;
        if (sibling.view) behind.add(sibling.view as NodeView);
      }
    }
    for (const view of this.behind) if (!behind.has(view)) view.cover(false);
    for (const view of behind) view.cover(true);
    this.behind = behind;
    const isOther = front !== this.front;
    this.front = front;
    return isOther;
  }

  hide(node: Node): boolean {
    if (this.behind.size === 0) return false;
    for (let above: Node | null = node; above; above = above.parent) {
      if (this.behind.has(above.view as NodeView)) return true;
    }
    return false;
  }
}

export const covers = new Covers();

function fillsWindow({ node, isDrawn }: NodeView): boolean {
  if (!isDrawn || !node.activeInHierarchy) return false;
  for (let above: Node | null = node; above; above = above.parent) if (above.opacity < 255 || above.mask) return false;
  const { middle, width, height } = node;
  const from = node.toScreen({ x: middle.x - width / 2, y: middle.y - height / 2 });
  const to = node.toScreen({ x: middle.x + width / 2, y: middle.y + height / 2 });
  const [right, top] = [stage.size.width / 2 - SLACK, stage.size.height / 2 - SLACK];
  return (
    Math.min(from.x, to.x) <= -right &&
    Math.max(from.x, to.x) >= right &&
    Math.min(from.y, to.y) <= -top &&
    Math.max(from.y, to.y) >= top
  );
}

/** Whether one is drawn later than the other, and so lies before it. */
function isBefore(node: Node, other: Node): boolean {
  const [ways, others] = [wayTo(node), wayTo(other)];
  const fork = ways.findIndex((each, i) => each !== others[i]);
  return fork < 0 ? false : !others[fork] || ways[fork]!.siblingIndex > others[fork]!.siblingIndex;
}

const wayTo = (node: Node): Node[] => (node.parent ? [...wayTo(node.parent), node] : [node]);
