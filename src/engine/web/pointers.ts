import { touches } from '../touches';

/** Pixels of one line of a mouse wheel that counts in lines. */
const LINE = 40;

/** Hands the fingers, the mouse and its wheel on the canvas to the engine. */
export function listenToPointers(canvas: HTMLCanvasElement, onTap: () => void): void {
  canvas.style.touchAction = 'none';
  canvas.addEventListener('pointerdown', (event) => {
    if (event.button !== 0) return;
    // Whoever taps the game has done with typing.
    (document.activeElement as HTMLElement | null)?.blur();
    canvas.setPointerCapture(event.pointerId);
    touches.start(event.pointerId, event.clientX, event.clientY);
  });
  canvas.addEventListener('pointermove', (event) => {
    touches.move(event.pointerId, event.clientX, event.clientY);
    if (event.pointerType === 'mouse') canvas.style.cursor = touches.cursorAt(event.clientX, event.clientY);
  });
  canvas.addEventListener('pointerup', (event) => {
    if (touches.end(event.pointerId, event.clientX, event.clientY)) onTap();
  });
  canvas.addEventListener('pointercancel', (event) => touches.cancel(event.pointerId));
  canvas.addEventListener(
    'wheel',
    (event) => {
      event.preventDefault();
      const step = event.deltaMode === WheelEvent.DOM_DELTA_LINE ? LINE : 1;
      touches.wheel(event.clientX, event.clientY, -event.deltaY * step);
    },
    { passive: false },
  );
  // The browser would take the focus from a text entry, or open its menu on a long press.
  for (const name of ['mousedown', 'contextmenu']) canvas.addEventListener(name, (event) => event.preventDefault());
}
