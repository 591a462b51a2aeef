import type { Node, Touch } from '../engine';

/**
 * A tap on the node closes what lies before it. Where it `leads`, it is for whatever is there too: so one leads to the other at
 * once.
 */
export function closeByTap(node: Node, close: () => void, leads = () => true): void {
  const pass = (touch: Touch) => {
    if (leads()) touch.pass();
  };
  node.onTouch({
    start: pass,
    end: (touch) => {
      pass(touch);
      close();
    },
    cancel: pass,
  });
}
