import { Change } from '../changes';
import { Part } from '../component';

/** A component that draws at its node. A node has at most one. */
export abstract class Display extends Part {
  override onLoad(): void {
    this.node.display = this;
    this.changed();
  }

  override onDestroy(): void {
    this.node.display = null;
    this.node.mark(Change.Look);
  }

  /** Called when a field changes; until the component is loaded nobody looks at it yet. */
  changed(): void {
    if (this.loaded) this.node.mark(Change.Look);
  }

  /** Called when the node's size changes. */
  resized(): void {}
}
