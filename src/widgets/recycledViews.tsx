/**
 * `ListView` and `GridView` show any number of records in a scroll view with the few cells that are in sight. For cells
 * that are chosen or held there is the `ChoiceList`.
 *
 *     <RecycledList bind="tasks" of={ListView} cell={item_task} width={700} height={800} />
 *
 *     const adapter = new ListViewAdapter<Task>((node, index, task) => node.getComponent(item_task)!.init(task));
 *     adapter.setDataSet(tasks);
 *     this.tasks.setAdapter(adapter);
 */
import {
  Component,
  type ComponentType,
  instantiate,
  type Node,
  type Point,
  prefabs,
  ScrollView,
  type Tags,
  use,
} from '../engine';

/** Hands a view its records, and fills cells with them. Who changes the records tells the view by `notifyUpdate`. */
export abstract class AbsAdapter<Datum = any> {
  dataSet: Datum[] = [];

  abstract updateView(cell: Node, index: number): void;

  setDataSet(dataSet: Datum[]): void {
    this.dataSet = dataSet;
  }

  getCount(): number {
    return this.dataSet.length;
  }

  getItem(index: number): Datum {
    return this.dataSet[index]!;
  }

  _getView(cell: Node, index: number): Node {
    this.updateView(cell, index);
    return cell;
  }
}

export class ListViewAdapter<Datum = any> extends AbsAdapter<Datum> {
  constructor(readonly updatelistViewItemFuction?: (cell: Node, index: number, datum: Datum) => void) {
    super();
  }

  updateView(cell: Node, index: number): void {
    this.updatelistViewItemFuction?.(cell, index, this.getItem(index));
  }
}

export class GridViewAdapter<Datum = any> extends ListViewAdapter<Datum> {}

/** Cells that measure nothing count as this large until one is filled. */
const LEAST_SIZE = 10;
const SPARE = 2;
const SCROLL_TIME = 1;

abstract class RecycledView extends Component {
  itemTemplate!: ComponentType;
  scrollView!: ScrollView;
  spacing = 1;
  /** Lines kept beyond those in sight */
  spawnCount = SPARE;
  /** Air below the last cell */
  bottomOffset = 0;

  horizontal = false;
  content!: Node;
  adapter: AbsAdapter | null = null;
  initialize = false;
  lastStartIndex = -1;
  protected _itemHeight = 1;
  protected _itemWidth = 1;
  private _itemsVisible = 0;
  private readonly _items: Node[] = [];
  /** Live cells by the index of their record */
  private readonly _filledIds = new Map<number, Node>();
  private scrollTopNotifyed = false;
  private scrollBottomNotifyed = false;
  private pullDownCallback?: () => void;
  private pullUpCallback?: () => void;

  /** Cells side by side */
  protected abstract get perLine(): number;
  protected abstract placeOf(cell: Node, index: number): Point;
  protected filled(_cell: Node): void {}

  override onLoad(): void {
    this.init();
  }

  override onDestroy(): void {
    for (const cell of this._items) cell.destroy();
  }

  init(): void {
    if (this.initialize || !this.itemTemplate) return;
    this.initialize = true;
    this.scrollView ??= this.getComponent(ScrollView)!;
    this.horizontal = this.scrollView.horizontal;
    this.content = this.scrollView.content;
    const sample = this.takeCell();
    this.filled(sample);
    this.measure(sample);
    this._items.push(sample);
    const release = () => {
      this.scrollTopNotifyed = this.scrollBottomNotifyed = false;
    };
    this.node.onTouch({ first: true, end: release, cancel: release });
  }

  setAdapter(adapter: AbsAdapter): void {
    if (!adapter) console.error('adapter 为空.');
    else if (!this.itemTemplate) console.error('Listview 未设置待显示的Item模板.');
    this.adapter = adapter;
    this.notifyUpdate();
  }

  /** The records have changed: the next frame fills the view anew. */
  notifyUpdate(): void {
    if (!this.adapter || !this.initialize) {
      console.log('The list has no records yet, or is not set up');
      return;
    }
    for (const index of this._filledIds.keys()) this.recycle(index);
    this.lastStartIndex = -1;
    const lines = Math.ceil(this.adapter.getCount() / this.perLine);
    const length = lines * this.step + this.spacing;
    const { offset } = this.scrollView;
    if (this.horizontal) this.content.width = length + (this.perLine > 1 ? this.bottomOffset : 0);
    else this.content.height = length + this.bottomOffset;
    this.scrollView.scrollTo(offset);
  }

  setBottomOffset(pixels: number): void {
    this.bottomOffset = pixels;
  }

  scrollToTop(animate = false): void {
    this.scrollView.scrollToStart(animate ? SCROLL_TIME : 0);
  }

  scrollToBottom(animate = false): void {
    this.scrollView.scrollToEnd(animate ? SCROLL_TIME : 0);
  }

  scrollToLeft(animate = false): void {
    this.scrollToTop(animate);
  }

  scrollToRight(animate = false): void {
    this.scrollToBottom(animate);
  }

  /** Called once each time the list is pulled past its top. */
  pullDown(callback: () => void, target?: object): void {
    this.pullDownCallback = callback.bind(target);
  }

  /** Called when the last records come into sight. */
  pullUp(callback: () => void, target?: object): void {
    this.pullUpCallback = callback.bind(target);
  }

  getItemIndex(offset: number): number {
    return Math.trunc(Math.abs(offset) / (this._itemHeight + this.spacing));
  }

  getPositionInView(cell: Node): Point {
    return this.scrollView.node.toLocal(cell.worldPosition);
  }

  /** From one line to the next */
  private get step(): number {
    return (this.horizontal ? this._itemWidth : this._itemHeight) + this.spacing;
  }

  override update(): void {
    if (!this.adapter || !this.initialize) return;
    const { offset, node } = this.scrollView;
    const line = Math.floor(Math.round(this.horizontal ? offset.x : offset.y) / this.step);
    if (line < 0 && !this.scrollTopNotifyed) {
      if (this.adapter.getCount() > 0) this.pullDownCallback?.();
      this.scrollTopNotifyed = true;
      return;
    }
    if (line > 0) this.scrollTopNotifyed = false;
    const start = line * this.perLine;
    const length = this.horizontal ? node.width : node.height;
    const visible = Math.ceil(length / (this.step - this.spacing)) * this.perLine;
    if (start === this.lastStartIndex && visible === this._itemsVisible) return;
    this.lastStartIndex = start;
    this._itemsVisible = visible;
    if (start >= 0) this.fillFrom(start);
  }

  private fillFrom(start: number): void {
    const count = this.adapter!.getCount();
    if (start >= count) return;
    const spare = (this.spawnCount || SPARE) * this.perLine;
    let end = start + this._itemsVisible + spare;
    if (end <= count) this.scrollBottomNotifyed = false;
    else {
      end = count;
      if (start > 0 && !this.scrollBottomNotifyed) {
        this.pullUpCallback?.();
        this.scrollBottomNotifyed = true;
      }
    }
    for (const index of this._filledIds.keys()) if (index < start - spare || index > end) this.recycle(index);
    for (let index = start; index < end; index++) if (!this._filledIds.has(index)) this.show(index);
  }

  private show(index: number): void {
    const cell = this.adapter!._getView(this.takeCell(), index);
    this.filled(cell);
    this.measure(cell);
    cell.parent = this.content;
    cell.position = this.placeOf(cell, index);
    this._filledIds.set(index, cell);
  }

  private takeCell(): Node {
    return this._items.pop() ?? instantiate(prefabs.get(this.itemTemplate.name)!);
  }

  private recycle(index: number): void {
    const cell = this._filledIds.get(index)!;
    this._filledIds.delete(index);
    cell.parent = null;
    this._items.push(cell);
  }

  private measure(cell: Node): void {
    const { width, height } = sizeOf(cell);
    this._itemWidth = width || LEAST_SIZE;
    this._itemHeight = height || LEAST_SIZE;
  }
}

const sizeOf = ({ width, height, scaleX, scaleY }: Node) => ({ width: width * scaleX, height: height * scaleY });

/** One cell in each row, or in each column where it scrolls sideways */
export class ListView extends RecycledView {
  protected get perLine(): number {
    return 1;
  }

  setItemSize(height: number, width: number): void {
    this._itemHeight = height;
    this._itemWidth = width;
  }

  protected placeOf(cell: Node, index: number): Point {
    const { width, height } = sizeOf(cell);
    const { spacing } = this;
    return this.horizontal
      ? { x: width * (cell.anchorX + index) + spacing * index, y: 0 }
      : { x: 0, y: -height * (0.5 + index) - spacing * (index + 1) };
  }
}

/** Several cells in each row */
export class GridView extends RecycledView {
  colCount = 2;
  /** May change a cell that was filled, before it is measured */
  updatePrefabHandler: ((grid: Node, cell: Node) => void)[] = [];

  protected get perLine(): number {
    return this.colCount;
  }

  protected override filled(cell: Node): void {
    for (const handle of this.updatePrefabHandler) handle(this.node, cell);
  }

  protected placeOf(cell: Node, index: number): Point {
    const { width, height } = sizeOf(cell);
    const { spacing, colCount } = this;
    const [line, place] = [Math.trunc(index / colCount), index % colCount];
    const [column, row] = this.horizontal ? [line, place] : [place, line];
    const left = this.horizontal ? 0 : -this.scrollView.node.anchorX * this.scrollView.node.width;
    return {
      x: left + width * (cell.anchorX + column) + spacing * column,
      y: -height * (cell.anchorY + row) - spacing * (row + 1) + (this.horizontal ? this.scrollView.node.height / 2 : 0),
    };
  }
}

type Attributes = Tags['scroll'] & {
  of: ComponentType<ListView> | ComponentType<GridView>;
  cell: ComponentType;
  list?: Partial<Pick<GridView, 'spacing' | 'spawnCount' | 'bottomOffset' | 'colCount'>>;
};

/** The scroll view of such a list; `bind` hands over its view. */
export const RecycledList = ({ of, cell, list, bind, ...window }: Attributes) => (
  <scroll name={bind} with={use(of as ComponentType<GridView>, { bind, itemTemplate: cell, ...list })} {...window}>
    <node name="content" />
  </scroll>
);
