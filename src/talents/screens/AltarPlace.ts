import { Choosable } from '../../widgets/choosable';

/** A place for a talent or a flower, of which the player can choose one. */
export abstract class AltarPlace extends Choosable {
  /** What lies there */
  propID: number | null = null;
  index = 0;

  getID(): number | null {
    return this.propID;
  }

  getIndex(): number {
    return this.index;
  }

  setIndex(index: number): void {
    this.index = index;
  }

  /** Chooses this place, and none beside it. */
  protected chooseAlone(): void {
    for (const { components } of this.node.parent!.children) {
      for (const place of components) if (place instanceof AltarPlace) place.unChoose();
    }
    this.choose();
  }
}
