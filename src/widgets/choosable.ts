import { Component, type Node } from '../engine';

/** One of several things that the player can choose. */
export abstract class Choosable extends Component {
  /** Frames the chosen one */
  nodeKuang!: Node;

  choose(): void {
    this.nodeKuang.active = true;
  }

  unChoose(): void {
    this.nodeKuang.active = false;
  }
}
