import { Change } from '../changes';
import { Part } from '../component';

/** Clips its node and what lies beneath it to the node's area. What is clipped can't be touched either. */
export class Mask extends Part {
  /** Clips to the ellipse within the area. */
  round = false;

  override onLoad(): void {
    this.node.mask = this;
    this.node.mark(Change.Look);
  }

  override onDestroy(): void {
    this.node.mask = null;
    this.node.mark(Change.Look);
  }
}
