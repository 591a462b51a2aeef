import { Constant } from '../core/constants';
import { notice } from '../core/managers';
import { resMgr } from '../core/resMgr';
import {
  Component,
  type ComponentType,
  clamp,
  type Node,
  stopTweens,
  type Tags,
  type Touch,
  tween,
  use,
} from '../engine';
import { onWood } from './captions';
import { isWide } from './place';
import { type Words, wordsOf } from './words';

/** How a tap chooses. */
export enum ChooseType {
  none,
  /** One record at a time */
  single,
  /** Several, up to `choiceMaxNum` */
  multiple,
  /** None, but a finger that rests on a cell holds it */
  keepTouch,
}

/** What a cell of a list is asked to do. */
interface ListCell<Datum = any, State = any> extends Component {
  init: (datum: Datum, state?: State) => void;
  choose?(): void;
  unChoose?(): void;
  /** A tap */
  click?(): void;
  /** A long press */
  keepTouch?(): void;
}

export interface ListRecord<Datum, State extends string = string> {
  prafab: ComponentType<ListCell<Datum, State>>;
  listData: Datum[];
  /** Keeps the scroll distance; otherwise the list goes to `chooseIndex`. */
  isRefresh: boolean;
  /** Cells may be held. */
  canKeepTouch?: boolean;
  isClearChoose?: boolean;
  /** What cells hear about where they are */
  state?: State;
  chooseIndex?: number;
  /** Seconds until a press is long */
  keepTime?: number;
  isAni?: boolean;
}

/** Movements up to this many pixels are none. */
const STILL = 3;
const PACE = 1.3;
/** A cell that was drawn so far sideways is held at once. */
const PULLED = 24;

/**
 * A list or grid of any length in which cells can be chosen. It shows as many cells as fit, and one row more, and gives
 * them other records as it scrolls.
 */
export class listView<Datum> extends Component {
  chooseType = ChooseType.none;
  choiceMaxNum = 10;
  paddingLeft = 0;
  paddingTop = 0;
  spacingingX = 0;
  spacingingY = 0;
  /** The most that one movement scrolls */
  slidingSpeed = 500;

  /** Holds the cells and moves; the list's own node is the window that it is seen through. */
  parentNode!: Node;
  /** Says that there is nothing */
  private emptyNode?: Node;
  item!: ComponentType<ListCell>;
  listData: Datum[] = [];
  state: string | undefined;
  slideDis = 0;
  passNum = 0;
  prePassNum = 0;
  viewLineNum = 1;
  viewRowNum = 1;
  viewNum = 0;
  maxDis = 0;
  chooseIndex: number | null = null;
  private chooseItem: ListCell | null = null;
  private multipleChoiceList: Datum[] = [];
  private stepX = 1;
  private stepY = 1;
  private leftBorder = 0;
  private cellHeight = 0;
  private measured = { width: 0, height: 0 };

  private isEnable = true;
  /** The finger has taken a cell: where it goes on from there, the list stays. */
  private hasTaken = false;
  private isMove = false;
  private isKeepTouch = false;
  private touchTime = 0;
  private canKeepTouch = false;
  private keepTime: number = Constant.TouchTime;

  override onLoad(): void {
    [this.parentNode, this.emptyNode] = this.node.children as [Node, Node?];
    this.node.onTouch({
      start: (touch) => this.touchStart(touch),
      move: (touch) => {
        if (this.isPulledAside(touch)) this.keepTouch();
        else if (!this.hasTaken && !this.isUndecided(touch)) this.move(touch.deltaY * PACE, Math.abs(touch.deltaY));
      },
      end: (touch) => this.touchEnd(touch),
      cancel: () => {
        this.isKeepTouch = false;
      },
      wheel: ({ amount }) => this.move(-amount, Math.abs(amount)),
    });
  }

  /** Cells of one kind at a time: a list may show things of several kinds in turn. */
  initList<Shown extends Datum, State extends string>({
    isClearChoose = true,
    canKeepTouch = false,
    chooseIndex = 0,
    isAni = true,
    ...record
  }: ListRecord<Shown, State>): void {
    const isNew = !this.item;
    this.recoverChildren();
    if (isClearChoose) this.multipleChoiceList = [];
    this.state = record.state;
    this.canKeepTouch = canKeepTouch;
    this.chooseIndex = chooseIndex;
    this.keepTime = record.keepTime ?? Constant.TouchTime;
    this.chooseItem = null;
    this.isEnable = true;
    // Who rests a finger on a cell means what it showed.
    this.isKeepTouch = false;
    this.listData = record.listData;
    this.item = record.prafab;
    if (this.emptyNode) this.emptyNode.active = this.listData.length === 0;
    this.measure();
    if (record.isRefresh) this.refreshList();
    else this.moveToItem(chooseIndex, true, isAni && !isNew);
  }

  refreshList(): void {
    if (!this.item) return;
    // The list may have become shorter than it was scrolled.
    const most = Math.max(0, this.maxDis);
    if (this.slideDis > most) this.slideDis = most;
    this.place(false);
    this.passNum = this.prePassNum = Math.trunc(this.slideDis / this.stepY);
    this.fillRows();
  }

  /** Fills the rows in sight; with `move` those from the record's row on. */
  moveToItem(index: number, move: boolean, animate: boolean): void {
    if (index > this.listData.length) return;
    if (move) this.slideDis = Math.trunc(index / this.viewLineNum) * this.stepY;
    this.slideDis = clamp(this.slideDis, 0, Math.max(0, this.maxDis));
    this.passNum = this.prePassNum = Math.trunc(this.slideDis / this.stepY);
    if (move) this.place(animate);
    this.fillRows();
  }

  // Choice

  /** Completes a choice of several: up to a count, or to all that are allowed. */
  chooseFull(count?: number, refresh = true): Datum[] {
    const chosen = this.multipleChoiceList;
    const target = count !== undefined && count < this.choiceMaxNum ? count : this.choiceMaxNum;
    if (count !== undefined) chosen.length = Math.min(chosen.length, target);
    else if (chosen.length >= target) return [];
    for (const datum of this.listData) {
      if (chosen.length >= target) break;
      if (!chosen.includes(datum)) chosen.push(datum);
    }
    if (refresh) this.refreshList();
    return chosen;
  }

  getMultipleChoiceList(): Datum[] {
    return this.multipleChoiceList;
  }

  setMultipleChoiceList(list: Datum[]): void {
    this.multipleChoiceList = list;
  }

  clearMultipleChoiceList(): void {
    this.multipleChoiceList = [];
  }

  delMultipleChoiceList(position: number): void {
    if (position in this.multipleChoiceList) this.multipleChoiceList.splice(position, 1);
  }

  /** Destroys the cell that was chosen last, and closes the gap. */
  deleteItem(): void {
    this.chooseItem?.node.destroy();
    this.chooseItem = null;
    this.recoverChildren();
    this.refreshList();
  }

  setChooseItem(cell: ListCell | null): void {
    this.chooseItem = cell;
  }

  /** A held cell stops the list; the screen lets it go on when the cell's journey has ended. */
  moveEnable(): void {
    this.isEnable = true;
    this.hasTaken = false;
  }

  moveUnEnable(): void {
    this.isEnable = false;
  }

  recoverChildren(): void {
    for (const cell of this.parentNode.children) cell.getComponent(this.item)!.unChoose?.();
    resMgr.recoverNodeChildern(this.parentNode);
  }

  override update(seconds: number): void {
    this.followWindow();
    if (!this.isKeepTouch || !this.canKeepTouch) return;
    this.touchTime += seconds;
    if (this.touchTime <= this.keepTime) return;
    this.touchTime = 0;
    this.keepTouch();
  }

  /** The list doesn't scroll sideways: who draws a cell that way wants to take it out, and need not wait. */
  private isPulledAside(touch: Touch): boolean {
    const [aside, along] = [Math.abs(touch.x - touch.startX), Math.abs(touch.y - touch.startY)];
    if (!this.canKeepTouch || this.isMove || this.isUndecided(touch)) return false;
    return isWide() ? aside > along : aside > PULLED && aside > 2 * along;
  }

  /** Wide windows have the board beside the list, mostly aslant: only the first steps tell where a finger goes. */
  private isUndecided({ way }: Touch): boolean {
    return isWide() && this.canKeepTouch && !this.isMove && way <= PULLED;
  }

  /** A long press: its end is no tap. */
  keepTouch(): void {
    this.isKeepTouch = false;
    this.isMove = true;
    const held = this.chooseItem;
    if (!held) return;
    this.chooseItem = null;
    this.isEnable = false;
    this.hasTaken = true;
    held.keepTouch?.();
  }

  /** A turned phone or another window shows another number of cells. */
  followWindow(): void {
    const { width, height } = this.node;
    if (!this.item || (width === this.measured.width && height === this.measured.height)) return;
    this.recoverChildren();
    this.measure();
    this.refreshList();
  }

  private measure(): void {
    const { width, height } = this.node;
    this.measured = { width, height };
    const cell = resMgr.getItemByName(this.item.name);
    this.cellHeight = cell.height;
    this.stepX = cell.width + this.spacingingX;
    this.stepY = cell.height + this.spacingingY;
    this.leftBorder = -width / 2 + this.paddingLeft + cell.width / 2;
    resMgr.putItem(cell);
    this.viewLineNum = Math.max(1, Math.trunc((width - this.paddingLeft + this.spacingingX) / this.stepX));
    this.viewRowNum = Math.ceil((height - this.paddingTop + this.spacingingY) / this.stepY) + 1;
    this.viewNum = Math.min(this.viewLineNum * this.viewRowNum, this.listData.length);
    const rows = Math.ceil(this.listData.length / this.viewLineNum);
    // The last row can come up to the top.
    this.maxDis = this.paddingTop + rows * this.stepY - this.spacingingY - this.stepY;
  }

  private place(animate: boolean): void {
    const y = this.slideDis + this.node.height / 2;
    stopTweens(this.parentNode);
    this.parentNode.x = 0;
    if (!animate) {
      this.parentNode.y = y;
      return;
    }
    // Rows from further away aren't drawn on the way.
    const { height } = this.node;
    this.parentNode.y = clamp(this.parentNode.y, y - height, y + height);
    tween(this.parentNode).to(0.5, { y }, 'smooth').start();
  }

  private fillRows(): void {
    const first = this.passNum * this.viewLineNum;
    const end = Math.min(first + this.viewNum, this.listData.length);
    for (let index = first; index < end; index++) {
      const datum = this.listData[index];
      if (datum === undefined) break;
      const cell = this.cellAt(this.ringPosition(index));
      const { node } = cell;
      node.active = true;
      node.x = this.leftBorder + (index % this.viewLineNum) * this.stepX;
      node.y = -(this.paddingTop + Math.trunc(index / this.viewLineNum) * this.stepY + this.cellHeight / 2);
      cell.init(datum, this.state);
      this.showChoice(cell, datum);
    }
  }

  /** Cells stand in a ring: the row that leaves above comes in again below. */
  private ringPosition(index: number): number {
    const row = Math.trunc(index / this.viewLineNum) % this.viewRowNum;
    return row * this.viewLineNum + (index % this.viewLineNum);
  }

  private cellAt(position: number): ListCell {
    while (this.parentNode.children.length <= position) {
      resMgr.getItemByName(this.item.name, this.parentNode).active = false;
    }
    return this.parentNode.children[position]!.getComponent(this.item)!;
  }

  private showChoice(cell: ListCell, datum: Datum): void {
    const { chooseType } = this;
    const isChosen =
      chooseType === ChooseType.single
        ? this.chooseIndex !== null && datum === this.listData[this.chooseIndex]
        : chooseType === ChooseType.multiple && this.multipleChoiceList.includes(datum);
    if (chooseType === ChooseType.single && isChosen) this.chooseOnly(cell);
    else if (isChosen) cell.choose?.();
    else cell.unChoose?.();
    if (chooseType === ChooseType.keepTouch) this.chooseItem = cell;
  }

  private chooseOnly(cell: ListCell): void {
    if (this.chooseItem?.node.active) this.chooseItem.unChoose?.();
    cell.choose?.();
    this.chooseItem = cell;
  }

  // Touch

  private touchStart(touch: Touch): void {
    this.isKeepTouch = true;
    this.touchTime = 0;
    this.isMove = this.hasTaken = false;
    const cell = this.cellUnder(this.indexUnder(touch));
    if (this.chooseType === ChooseType.keepTouch) this.chooseItem = cell;
    if (cell && (this.chooseType === ChooseType.none || this.chooseType === ChooseType.keepTouch)) cell.unChoose?.();
  }

  private move(distance: number, movement: number): void {
    if (movement <= STILL) return;
    this.isKeepTouch = false;
    if (!this.isEnable) return;
    this.isMove = true;
    const limit = Math.max(0, this.maxDis);
    this.slideDis = clamp(this.slideDis + clamp(distance, -this.slidingSpeed, this.slidingSpeed), 0, limit);
    this.passNum = Math.trunc(this.slideDis / this.stepY);
    if (this.passNum === this.prePassNum) this.place(false);
    else this.refreshList();
  }

  private touchEnd(touch: Touch): void {
    this.isKeepTouch = false;
    if (this.isMove) return;
    const index = this.indexUnder(touch);
    const cell = this.cellUnder(index);
    this.chooseIndex = cell ? index : null;
    if (!cell) return;
    this.tapCell(cell, this.listData[index]);
    cell.click?.();
  }

  private tapCell(cell: ListCell, datum: Datum): void {
    const chosen = this.multipleChoiceList;
    if (this.chooseType === ChooseType.single) this.chooseOnly(cell);
    else if (this.chooseType !== ChooseType.multiple) {
      cell.unChoose?.();
      if (this.chooseType === ChooseType.keepTouch) this.chooseItem = cell;
    } else if (chosen.includes(datum)) {
      chosen.splice(chosen.indexOf(datum), 1);
      cell.unChoose?.();
    } else if (chosen.length < this.choiceMaxNum) {
      chosen.push(datum);
      cell.choose?.();
    } else notice(`最多选择${this.choiceMaxNum}个`);
  }

  /** −1 beside the cells. A gap belongs to the cell before it. */
  private indexUnder(touch: Touch): number {
    const { x, y } = touch.at(this.parentNode);
    const row = Math.floor((-y - this.paddingTop) / this.stepY);
    const column = Math.ceil((this.node.width / 2 + x - this.paddingLeft) / this.stepX) - 1;
    return row < 0 || column < 0 || column >= this.viewLineNum ? -1 : row * this.viewLineNum + column;
  }

  private cellUnder(index: number): ListCell | null {
    if (index < 0 || index >= this.listData.length) return null;
    return this.parentNode.children[this.ringPosition(index)]?.getComponent(this.item) ?? null;
  }
}

type Settings = Partial<
  Pick<
    listView<unknown>,
    'chooseType' | 'choiceMaxNum' | 'paddingLeft' | 'paddingTop' | 'spacingingX' | 'spacingingY' | 'slidingSpeed'
  >
>;

interface Attributes extends Omit<Tags['mask'], 'children'> {
  list?: Settings;
  /** What stands there while the list has no cells */
  empty?: Words;
  /** How that looks where the list doesn't lie on wood */
  emptyLook?: Tags['label'];
}

/** The window of such a list; `bind` hands over its `listView`. */
export const ChoiceList = ({
  bind,
  list = {},
  empty,
  emptyLook = onWood.text,
  with: more = [],
  ...window
}: Attributes) => (
  <mask name={bind} with={[use(listView, { bind, ...list }), ...[more].flat()]} {...window}>
    <node name="content" />
    {empty !== undefined && (
      <label name="empty" {...wordsOf(empty)} {...emptyLook} opacity={210} active={false}>
        <sprite frame="UI/answerQuill" width={96} height={96} y={84} />
      </label>
    )}
  </mask>
);
