import { Choosable } from '../../widgets/choosable';

/** A place for a talent, or for a flower that draws one out. The player can choose what lies there. */
export abstract class TalentPlace extends Choosable {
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
      for (const place of components) if (place instanceof TalentPlace) place.unChoose();
    }
    this.choose();
  }
}
