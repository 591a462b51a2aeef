import { Component, type NodeAttributes, stopTweens, tween } from '../engine';

/** Turns its node over again and again. */
class Turning extends Component {
  override onEnable(): void {
    stopTweens(this.node);
    this.node.angle = 0;
    tween(this.node).delay(0.6).by(0.7, { angle: -180 }, 'smooth').forever().start();
  }
}

/** Asks for patience. */
export const Hourglass = (place: NodeAttributes) => <sprite frame="UI/time" with={Turning} {...place} />;
