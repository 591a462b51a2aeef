/** Runs in a browser: what script does for each frame of the scene, its drawing included. */
import { stage } from '../../src/engine';
import { Renderer } from '../../src/engine/web/renderer';
import { fillStage } from './nodes';

const FRAMES = 200;

declare global {
  interface Performance {
    /** Only Chromium has it. */
    memory: { usedJSHeapSize: number };
  }
}

const nextFrame = () => new Promise(requestAnimationFrame);
const middle = (values: number[]) => values.sort((a, b) => a - b)[values.length >> 1]!;

async function measure(): Promise<{ milliseconds: number; bytes: number }> {
  const renderer = new Renderer();
  document.body.append(await renderer.open());
  renderer.resize(innerWidth, innerHeight);
  fillStage();
  const times: number[] = [];
  const sizes: number[] = [];
  for (let i = 0; i < 2 * FRAMES; i++) {
    await nextFrame();
    const memory = performance.memory.usedJSHeapSize;
    const begun = performance.now();
    stage.frame(1 / 60);
    renderer.draw();
    if (i < FRAMES) continue;
    times.push(performance.now() - begun);
    sizes.push(performance.memory.usedJSHeapSize - memory);
  }
  return { milliseconds: middle(times), bytes: middle(sizes) };
}

Object.assign(globalThis, { measure });
