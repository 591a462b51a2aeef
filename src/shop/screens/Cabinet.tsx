import { Component, prefab } from '../../engine';
import { item_prop } from '../../items/screens/item_prop';
import { takeCell } from '../../widgets/cells';

/** Between the middles of neighbours */
const GAP = { x: 232, y: 286 };
const COLUMNS = 3;

/** Nine places for wares and lots, three in a row. */
export class Cabinet extends Component {
  private readonly cells: (item_prop | undefined)[] = [];

  /** What stands at a place, from the upper left on */
  at(place: number): item_prop {
    const cell = (this.cells[place] ??= takeCell(item_prop, this.node));
    cell.node.position = { x: ((place % COLUMNS) - 1) * GAP.x, y: (1 - Math.floor(place / COLUMNS)) * GAP.y };
    return cell;
  }

  /** Lets all pop up in turn, or shows them at once. */
  show(isAnimated: boolean): void {
    this.cells.forEach((cell, place) => {
      if (isAnimated) this.after(0.05 * place, () => cell?.shopInShow());
      else cell?.shopInShow(false);
    });
  }
}

prefab(Cabinet, <node width={GAP.x * COLUMNS} height={GAP.y * COLUMNS} />);
