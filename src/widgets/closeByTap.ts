import type { Node, Touch } from '../engine';

/** A tap on the node closes what lies before it, and is for whatever is there too: so one leads to the other at once. */
export function closeByTap(node: Node, close: () => void): void {
  const pass = (touch: Touch) => touch.pass();
  node.onTouch({
    start: pass,
    end: (touch) => {
      pass(touch);
      close();
    },
    cancel: pass,
  });
}
