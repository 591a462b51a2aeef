import { Button, Component, Sprite, type Tags, tween } from '../engine';

/** The second tap of a hasty finger comes within so many seconds. */
const HASTE = 0.25;

/** Lets what it darkens grow dark, each time anew. A double tap doesn't close at once what it opens. */
class Dusk extends Component {
  private depth = 0;

  override onLoad(): void {
    this.depth = this.node.opacity;
  }

  override onEnable(): void {
    this.node.opacity = 0;
    tween(this.node).to(0.15, { opacity: this.depth }, 'quadOut').start();
    const button = this.getComponent(Button);
    if (!button) return;
    button.disabled = true;
    // It doesn't turn grey for that: another look at each opening costs time.
    this.getComponent(Sprite)!.effect = null;
    this.after(HASTE, () => {
      button.disabled = false;
    });
  }
}

/** Darkens what lies behind a dialog and keeps touches from it. With `onClick` a tap beside the dialog does something. */
export const Shade = (attributes: Tags['sprite']) => (
  <sprite name="shade" frame="UI/shade" opacity={170} pin="fill" block with={Dusk} {...attributes} />
);
