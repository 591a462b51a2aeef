import { type Node, tween } from '../engine';

/** How a dialog's sheet shows itself. */
export function popIn(sheet: Node): void {
  sheet.scale = 0.98;
  tween(sheet).to(0.1, { scale: 1.04 }, 'circOut').to(0.1, { scale: 1 }, 'smooth').start();
  sheet.opacity = 60;
  tween(sheet).to(0.1, { opacity: 255 }, 'quadOut').start();
}

/** How a page shows itself, and a dialog that fills the window like one. */
export function fadeIn(node: Node, seconds = 0.2): void {
  node.opacity = 120;
  tween(node).to(seconds, { opacity: 255 }).start();
}

/** How something shows that it has grown, or that something fell in: a little too large, then right. */
export function swell(node: Node, size = 1.07): void {
  tween(node).to(0.08, { squeeze: size }, 'quadOut').to(0.14, { squeeze: 1 }, 'smooth').start();
}
