/** Life around the nets: whoever is caught wriggles now and then, and the spider climbs its thread. */
import { Component, tween } from '../../engine';

export class Wriggle extends Component {
  override onLoad(): void {
    this.every(4, () => {
      if (!this.node.activeInHierarchy) return;
      tween(this.node)
        .to(0.08, { angle: 3 })
        .to(0.16, { angle: -3 })
        .to(0.16, { angle: 3 })
        .to(0.08, { angle: 0 })
        .start();
    });
  }
}

export class Climb extends Component {
  override onLoad(): void {
    const { y } = this.node;
    this.every(6, () => {
      if (!this.node.activeInHierarchy) return;
      tween(this.node)
        .to(1, { y: y + 20 }, 'smooth')
        .delay(1)
        .to(1, { y }, 'smooth')
        .start();
    });
  }
}
