/** A scene of 2,000 shown nodes of which 400 move: the script's time and memory for a frame, without drawing. */
import { Change, Component, changes, Node, Sprite, stage, tween } from '../src/engine';

const FRAMES = 600;

class Mover extends Component {
  override update(seconds: number): void {
    this.node.x += 60 * seconds;
    this.node.angle += 90 * seconds;
  }
}

function fill(): void {
  for (let i = 0; i < 2000; i++) {
    const node = new Node(`node${i}`);
    node.addComponent(Sprite, { frame: 'star' });
    node.parent = stage.scene;
    node.view = { x: 0, y: 0, rotation: 0 };
    if (i % 10 === 0) node.addComponent(Mover);
    if (i % 10 === 5) tween(node).by(0.5, { x: 100 }, 'smooth').by(0.5, { x: -100 }, 'smooth').forever().start();
  }
}

/** What a renderer does at least: it takes over where things are. */
function draw(): number {
  let moved = 0;
  changes.drain((node, change) => {
    if (!(change & Change.Place)) return;
    const view = node.view as { x: number; y: number; rotation: number };
    view.x = node.x;
    view.y = -node.y;
    view.rotation = -node.angle;
    moved++;
  });
  return moved;
}

function run(frames: number): number {
  let moved = 0;
  for (let i = 0; i < frames; i++) {
    stage.frame(1 / 60);
    moved = draw();
  }
  return moved;
}

stage.scene.parent = stage.root;
fill();
run(FRAMES);
const memory = process.memoryUsage().heapUsed;
const begun = performance.now();
const moved = run(FRAMES);
const took = (performance.now() - begun) / FRAMES;
const grown = (process.memoryUsage().heapUsed - memory) / FRAMES / 1024;
console.log(`2,000 nodes, ${moved} of them moving: ${took.toFixed(3)} ms and ${grown.toFixed(1)} KB a frame`);
