import { beforeEach, expect, it, vi } from 'vitest';
import { drag, hold, pass, show, tap } from '../../tests/support/headless';
import { managers } from '../core/managers';
import { Component, instantiate, type Label, type Node, prefab, stage } from '../engine';
import { ChoiceList, ChooseType, type ListRecord, type listView } from './choiceList';

const log: string[] = [];

class item_number extends Component {
  text!: Label;
  init(number: { n: number }): void {
    this.text.text = `${number.n}`;
  }
  choose(): void {
    this.node.opacity = 100;
  }
  unChoose(): void {
    this.node.opacity = 255;
  }
  click(): void {
    log.push(`tap ${this.text.text}`);
  }
  keepTouch(): void {
    log.push(`hold ${this.text.text}`);
  }
}
prefab(
  item_number,
  <node width={100} height={100}>
    <label bind="text" />
  </node>,
);

class Holder extends Component {
  list!: listView<{ n: number }>;
}
const holder = prefab(
  Holder,
  <node>
    <ChoiceList bind="list" empty="nothing" width={500} height={300} />
  </node>,
);

let list: listView<{ n: number }>;

beforeEach(() => {
  log.length = 0;
  const node = show(instantiate(holder));
  list = node.getComponent(Holder)!.list;
});

function open(count: number, record: Partial<ListRecord<{ n: number }>> = {}): void {
  const listData = Array.from({ length: count }, (_, n) => ({ n }));
  list.initList({ prafab: item_number, listData, isRefresh: true, ...record });
}

const cells = (): Node[] => list.parentNode.children.filter(({ active }) => active);
const numbers = () => cells().map((cell) => Number(cell.getComponent(item_number)!.text.text));
const cell = (n: number) => cells().find((each) => each.getComponent(item_number)!.text.text === `${n}`)!;
const chosen = () => cells().filter(({ opacity }) => opacity < 255).length;

it.each([
  [0, 0],
  [12, 12],
  [100, 20],
])('shows of %i records %i cells', (count, shown) => {
  open(50);
  open(count);
  expect(cells()).toHaveLength(shown);
});

it('says so while it is empty', () => {
  const words = () => list.node.find('empty')!.active;
  open(0);
  expect(words()).toBe(true);
  open(1);
  expect(words()).toBe(false);
});

it('gives its cells other records as it scrolls, up to the last row at its top', async () => {
  open(100);
  await drag(list.node, { y: 200 });
  expect(Math.min(...numbers())).toBe(10);
  await drag(list.node, { y: 5000 }, 1);
  expect(list.slideDis).toBe(1900);
  expect(numbers().slice(0, 20)).toContain(99);
  await drag(list.node, { y: -9000 }, 1);
  expect([list.slideDis, Math.min(...numbers())]).toEqual([0, 0]);
});

it('stands where its rows are when it has become short', async () => {
  open(100, { isRefresh: false, chooseIndex: 90, isAni: false });
  open(7);
  expect([list.slideDis, numbers()]).toEqual([100, [5, 6]]);
  open(3);
  expect([list.slideDis, numbers()]).toEqual([0, [0, 1, 2]]);
});

it('fills a window that has grown', async () => {
  open(100);
  list.node.height = 620;
  await pass();
  expect(cells()).toHaveLength(40);
  expect(list.parentNode.y).toBe(310);
});

it('tells a cell of a tap or of a long press, never of both', async () => {
  list.chooseType = ChooseType.keepTouch;
  open(10, { canKeepTouch: true });
  await tap(cell(3));
  await hold(cell(4), 0.4);
  expect(log).toEqual(['tap 3', 'hold 4']);
  // It rests until the screen is done with what is held.
  await drag(list.node, { y: 100 });
  expect(list.slideDis).toBe(0);
  // Nobody needs to wait who draws a cell aside.
  log.length = 0;
  open(10, { canKeepTouch: true });
  await drag(cell(6), { x: 20, y: 100 });
  await drag(cell(5), { x: 100 });
  expect(log).toEqual(['hold 5']);
  // Beside the board of a wide window the way to it is aslant.
  log.length = 0;
  stage.resize(1600, 900);
  open(10, { canKeepTouch: true });
  await drag(cell(6), { x: -120, y: -80 });
  expect(log).toEqual(['hold 6']);
});

it('stays while the finger that has taken a cell goes on, unless its screen lets it go', async () => {
  list.chooseType = ChooseType.keepTouch;
  open(50, { canKeepTouch: true });
  const taken = vi.spyOn(cell(5).getComponent(item_number)!, 'keepTouch');
  // The screen fills the list anew, without the one that was taken.
  taken.mockImplementation(() => open(49, { canKeepTouch: true }));
  await drag(cell(5), { x: 200, y: 90 }, 0.04);
  expect([list.listData.length, list.slideDis]).toEqual([49, 0]);
  taken.mockImplementation(() => list.moveEnable());
  await drag(cell(5), { x: 200, y: 90 }, 0.04);
  expect(list.slideDis).toBeGreaterThan(0);
});

it('chooses one, or several up to a limit', async () => {
  const show = vi.spyOn(managers.noticeMgr, 'show').mockImplementation(() => {});
  list.chooseType = ChooseType.single;
  open(10);
  await tap(cell(3));
  expect([chosen(), cell(3).opacity]).toEqual([1, 100]);
  // Whoever taps beside all cells and then another one has still chosen but one.
  open(7);
  await tap(cell(3));
  await tap(list.node);
  await tap(cell(5));
  expect([chosen(), cell(5).opacity]).toEqual([1, 100]);

  list.chooseType = ChooseType.multiple;
  list.choiceMaxNum = 3;
  open(10);
  for (const n of [1, 2, 1, 5, 6, 7]) await tap(cell(n));
  expect(list.getMultipleChoiceList().map(({ n }) => n)).toEqual([2, 5, 6]);
  expect(show).toHaveBeenCalledWith(2, '最多选择3个');
  expect(list.chooseFull()).toEqual([]);
  expect(list.chooseFull(1).map(({ n }) => n)).toEqual([2]);
  expect(list.chooseFull().map(({ n }) => n)).toEqual([2, 0, 1]);
  await pass();
  expect(chosen()).toBe(3);
  show.mockRestore();
});
