import { Component, type Node } from '../../engine';
import { gameScene } from '../gameScene';

/** Seconds from one look at the field to the next */
const PAUSE = 0.2;
const SOLID = 255;
const FAINT = 150;
/** How much fainter in a second */
const PACE = 700;
/** From the middle of a fighter to what of him must not be hidden */
const FACE = 30;

/** For what stands or hangs before the camp's field: it grows faint while somebody fights behind it. */
export class SeeThrough extends Component {
  private goal = SOLID;

  override start(): void {
    this.every(PAUSE, () => {
      const fighters = gameScene.idleHost.view.layerHero.children.filter(({ active }) => active);
      const isHidden = (fighter: Node) =>
        this.node.covers(this.node.fromScreen(fighter.toScreen({ x: 0, y: 0 })), FACE);
      this.goal = fighters.some(isHidden) ? FAINT : SOLID;
    });
  }

  override update(seconds: number): void {
    const { node, goal } = this;
    const step = PACE * seconds;
    node.opacity = Math.max(node.opacity - step, Math.min(node.opacity + step, goal));
  }
}
