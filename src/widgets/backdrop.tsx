import { type NodeAttributes, Widget } from '../engine';

/** Lets a picture cover its parent, however large the window is, and keep its shape. */
class Covering extends Widget {
  override align(): void {
    const { node } = this;
    const { width, height } = node.parent ?? {};
    if (width && height && node.width > 0) node.scale = Math.max(width / node.width, height / node.height);
  }
}

/** Behind a page whose pictures fill the window only together: so the camp rests undrawn. */
export const PlainGround = ({ color }: { color: string }) => (
  <sprite opaque frame="UI/light" color={color} pin="fill" />
);

/** The opaque picture behind a whole scene or page. */
export const Backdrop = (attributes: NodeAttributes & { frame?: string }) => (
  <sprite with={Covering} opaque {...attributes} />
);
