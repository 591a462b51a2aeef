import { Component, Label, Node, pictures, Sprite, stage, tween } from '../../src/engine';

class Mover extends Component {
  override update(seconds: number): void {
    this.node.angle += 90 * seconds;
    this.node.x += Math.cos(this.node.angle / 57) * 30 * seconds;
  }
}

/** Puts 2,000 nodes on the stage, of which 400 move for good: half of them by a component, half by tweens. */
export function fillStage(): void {
  const picture = { atlas: 'dot.png', at: [0, 0, 8, 8] as [number, number, number, number], width: 8, height: 8 };
  pictures.add({ ...picture, name: 'dot' });
  pictures.add({ ...picture, name: 'plate', border: [2, 2, 2, 2] });
  stage.scene.parent = stage.root;
  for (let i = 0; i < 2000; i++) {
    const node = new Node(`node${i}`);
    node.position = { x: (i % 50) * 15 - 375, y: Math.floor(i / 50) * 30 - 600 };
    if (i % 20 === 1) node.addComponent(Label, { text: `${i}`, size: 12 });
    else node.addComponent(Sprite, { frame: i % 4 === 2 ? 'plate' : 'dot' });
    if (i % 10 === 0) node.addComponent(Mover);
    if (i % 10 === 5) tween(node).by(0.5, { x: 100 }, 'smooth').by(0.5, { x: -100 }, 'smooth').forever().start();
    node.parent = stage.scene;
  }
}
