import { type Node, tween } from '../engine';

/** How a dialog's sheet shows itself. */
export function popIn(sheet: Node): void {
  sheet.scale = 0.98;
  tween(sheet).to(0.1, { scale: 1.04 }, 'circOut').to(0.1, { scale: 1 }, 'smooth').start();
}
