import { Component, Sprite, stage } from '../engine';
import { isWide } from './place';

/** A land of which phones see 750 in the width, and wide windows all that lies beside: the floor of a field, or its horizon. */
export class Ground extends Component {
  part: 'Floor' | 'Horizon' = 'Floor';
  private name: string | null = null;

  get land(): string | null {
    return this.name;
  }

  /** The floor that names it, or who or what is there: a hero, a place on the map */
  set land(land: string | null) {
    this.name = land;
    if (this.loaded) this.onWindow();
  }

  override onWindow(): void {
    const { part, land, node } = this;
    // The floor is tiled, and what lies beyond stretches a little in the widest windows.
    const wide = part === 'Floor' ? 3 * 2400 : Math.max(2400, stage.size.width);
    node.width = isWide() ? wide : 750;
    node.getComponent(Sprite)!.frame = land && `${isWide() ? `wide${part}` : part.toLowerCase()}/${land}`;
  }
}
