/** Runs in a browser: a list of an advanced player, through which a finger is thrown on a clock that is moved by hand. */
import '../../scripts/look/page';
import { type Node, stage, touches } from '../../src/engine';

/** The game's frames, which the page doesn't make by itself */
let frame: FrameRequestCallback = () => {};
let now = 0;
/** The game has begun by the real clock, and makes no frames for a time that is over. */
const catchUp = () => {
  now = Math.max(now, performance.now());
};
globalThis.requestAnimationFrame = (next) => {
  frame = next;
  return 0;
};
WebGL2RenderingContext.prototype.drawElements = () => {};

/** Design pixels from one frame to the next, and frames until the finger is set down anew */
const PACE = 110;
const STROKE = 8;

/** Throws a list up and down, and gives the milliseconds of script that each frame took. */
function fling(list: Node, frames: number): number[] {
  const middle = stage.toWindow(list.toScreen(list.middle));
  const scale = stage.window.width / stage.size.width;
  catchUp();
  return Array.from({ length: frames }, (_, i) => {
    const way = i < frames / 2 ? -1 : 1;
    const y = middle.y + way * PACE * scale * ((i % STROKE) - STROKE / 2);
    now += 1000 / 60;
    const begun = performance.now();
    if (i % STROKE === 0) touches.start(0, middle.x, y);
    else touches.move(0, middle.x, y);
    if (i % STROKE === STROKE - 1) touches.end(0, middle.x, y);
    frame(now);
    return performance.now() - begun;
  });
}

/** Lets frames pass, and gives the milliseconds of script that each took. */
function advance(frames: number): number[] {
  catchUp();
  return Array.from({ length: frames }, () => {
    now += 1000 / 60;
    const begun = performance.now();
    frame(now);
    return performance.now() - begun;
  });
}

Object.assign(globalThis, { advance, fling });
