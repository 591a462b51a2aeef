import { Component, type Tags, tween } from '../engine';

/** Lets what it darkens grow dark, each time anew. */
class Dusk extends Component {
  private depth = 0;

  override onLoad(): void {
    this.depth = this.node.opacity;
  }

  override onEnable(): void {
    this.node.opacity = 0;
    tween(this.node).to(0.15, { opacity: this.depth }, 'quadOut').start();
  }
}

/** Darkens what lies behind a dialog and keeps touches from it. With `onClick` a tap beside the dialog does something. */
export const Shade = (attributes: Tags['sprite']) => (
  <sprite name="shade" frame="UI/shade" opacity={170} pin="fill" block with={Dusk} {...attributes} />
);
