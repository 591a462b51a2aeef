/** The overlay of the main scene that takes all touches while an answer of the server is awaited. */
import { type Node, stage } from '../engine';

const IN_FRONT = 999;

class LoadingNetwork {
  private node: Node | null = null;

  /** Forgets the overlay of a main scene that is gone. */
  init(): void {
    this.node = null;
  }

  show(): void {
    if (stage.scene.name !== 'Game') return;
    this.node = stage.find('Canvas/panel_network');
    if (!this.node) return;
    this.node.siblingIndex = IN_FRONT;
    this.node.active = true;
  }

  hide(): void {
    if (this.node) this.node.active = false;
  }
}

export const loadingNetwork = new LoadingNetwork();
