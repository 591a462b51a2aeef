import { audioMgr } from '../core/audioMgr';
import { Callbacks, Component, type ComponentType, type Label, type Node, prefab, Sprite } from '../engine';
import { onWood } from './captions';
import { AbsAdapter, ListView, RecycledList } from './recycledViews';

/** A row to choose, or the head that shows what is chosen */
export class SpinnerItem extends Component {
  context!: Label;
  /** The arrow, on the head only */
  pow!: Node;
  data?: SpinnerEntry;
  itemClick?: (item: SpinnerItem) => void;

  init(data: SpinnerEntry): void {
    this.data = data;
  }

  click(): void {
    this.itemClick?.(this);
  }
}

interface SpinnerEntry {
  index: number;
  context: string;
}

/** What handlers of a choice hear. */
interface SpinnerChoice {
  row: Node;
  index: number;
  entry: SpinnerEntry;
}

type Fill = (row: Node, index: number, entry: SpinnerEntry) => void;

class SpinnerAdapter extends AbsAdapter<SpinnerEntry> {
  callback?: Fill;

  initUI(callback: Fill): void {
    this.callback = callback;
  }

  updateView(row: Node, index: number): void {
    if (row.getComponent(SpinnerItem)) this.callback?.(row, index, this.getItem(index));
  }
}

/** Shows what is chosen, and beneath it, when tapped, a list of all that can be. The list may be longer than its window. */
export class Spinner extends Component {
  item!: SpinnerItem;
  listView!: ListView;
  /** Where the open list lies, if it is to cover other parts of the screen */
  listViewParents: Node | null = null;
  itemTemplate: ComponentType = SpinnerItem;
  scrollViewHeight = 200;
  textDatas: string[] = [];
  readonly itemClickEvents = new Callbacks<SpinnerChoice>();

  datas: SpinnerEntry[] = [];
  selectItem = 0;
  callback: Fill = (row, index, entry) => this.fill(row, index, entry);
  private readonly adapter = new SpinnerAdapter();

  override onLoad(): void {
    const { listView, item } = this;
    const { node } = listView;
    listView.itemTemplate = this.itemTemplate;
    node.height = this.scrollViewHeight;
    node.y = -(item.node.height + this.scrollViewHeight) / 2;
    if (this.listViewParents) {
      const { worldPosition } = node;
      node.parent = this.listViewParents;
      node.worldPosition = worldPosition;
    }
    listView.init();
    listView.setItemSize(item.node.height, item.node.width);
    item.itemClick = () => this.click();
  }

  override start(): void {
    this.datas = this.textDatas.map((context, index) => ({ index, context }));
    this.adapter.setDataSet(this.datas);
    this.listView.node.active = false;
    this.adapter.initUI(this.callback);
    this.listView.setAdapter(this.adapter);
    this.listView.scrollToTop();
  }

  /** Both are for the time before it starts. */
  setDatas(texts: string[]): void {
    this.textDatas = texts;
  }

  setCallback(callback: Fill): void {
    this.callback = callback;
  }

  click(): void {
    audioMgr.playOneShot('SE047');
    if (this.listView.node.active) this.closeList();
    else {
      this.listView.node.active = true;
      this.listView.notifyUpdate();
    }
    this.turnArrow();
  }

  showList(): void {
    this.listView.node.active = true;
    for (const row of this.listView.content.children) row.active = true;
    this.listView.notifyUpdate();
    this.turnArrow();
  }

  closeList(): void {
    this.listView.node.active = false;
    this.listView.notifyUpdate();
  }

  private turnArrow(): void {
    this.item.pow.scaleY *= -1;
  }

  /** A row looks like the head. */
  private fill(row: Node, index: number, entry: SpinnerEntry): void {
    const { item } = this;
    const cell = row.getComponent(SpinnerItem)!;
    const { context, pow } = cell;
    row.getComponent(Sprite)!.frame = item.getComponent(Sprite)!.frame;
    row.width = item.node.width;
    row.height = item.node.height;
    context.node.color = item.context.node.color;
    context.size = item.context.size;
    context.text = entry.context;
    pow.active = false;
    cell.init(entry);
    cell.itemClick = () => {
      item.context.text = entry.context;
      this.selectItem = entry.index;
      this.click();
      this.itemClickEvents.call({ row, index, entry });
    };
  }
}

prefab(
  SpinnerItem,
  <button frame="UI/plaque" width={180} height={64} onClick="click">
    <label bind="context" {...onWood.text} height={44} overflow="shrink" pin={{ left: 10, right: 38 }} />
    <sprite bindNode="pow" frame="UI/arrowDown" scale={0.8} pin={{ right: 10, centerY: 0 }} />
  </button>,
);

prefab(
  Spinner,
  <node width={180} height={64}>
    <prefab is={SpinnerItem} bind="item" />
    <RecycledList bind="listView" of={ListView} cell={SpinnerItem} width={180} height={200} />
  </node>,
);
