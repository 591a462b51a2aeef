/** List cells: they come from the pool of their kind and go back to it. */
import { resMgr } from '../core/resMgr';
import type { Component, ComponentType, Node } from '../engine';

/**
 * Fills a list with one cell for each record. Cells that stand there already stay and show something else.
 *
 *     fill(this.list, item_server, servers, (cell, server, index) => cell.init(server));
 */
export function fill<Cell extends Component, Datum>(
  list: Node,
  type: ComponentType<Cell>,
  data: readonly Datum[],
  show: (cell: Cell, datum: Datum, index: number) => void,
): Cell[] {
  for (const surplus of list.children.slice(data.length)) resMgr.putItem(surplus);
  return data.map((datum, index) => {
    const cell = list.children[index]?.getComponent(type) ?? takeCell(type, list);
    show(cell, datum, index);
    return cell;
  });
}

/** A single cell, for places that aren't lists. `resMgr.putItem(cell.node)` gives it back. */
export function takeCell<Cell extends Component>(type: ComponentType<Cell>, parent?: Node): Cell {
  return resMgr.getItemByName(type.name, parent).getComponent(type)!;
}
