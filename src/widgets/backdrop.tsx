import { type NodeAttributes, Widget } from '../engine';

/** Lets a picture cover its parent, however large the window is, and keep its shape. */
class Covering extends Widget {
  override align(): void {
    const { node } = this;
    const { width, height } = node.parent ?? {};
    if (width && height && node.width > 0) node.scale = Math.max(width / node.width, height / node.height);
  }
}

/** The opaque picture behind a whole scene or page. */
export const Backdrop = (attributes: NodeAttributes & { frame?: string }) => (
  <sprite with={Covering} opaque {...attributes} />
);
