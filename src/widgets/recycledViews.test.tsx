import { beforeEach, expect, it, vi } from 'vitest';
import { all, drag, pass, read, show, tap } from '../../tests/support/headless';
import { audioMgr } from '../core/audioMgr';
import { Component, instantiate, type Label, prefab, prefabs } from '../engine';
import { GridView, GridViewAdapter, ListView, ListViewAdapter, RecycledList } from './recycledViews';
import { Spinner } from './spinner';

class item_line extends Component {
  text!: Label;
}
prefab(
  item_line,
  <node width={100} height={50}>
    <label bind="text" />
  </node>,
);

class Holder extends Component {
  rows!: ListView;
  grid!: GridView;
}
const holder = prefab(
  Holder,
  <node>
    <RecycledList bind="rows" of={ListView} cell={item_line} width={100} height={200} x={-200} />
    <RecycledList bind="grid" of={GridView} cell={item_line} width={300} height={200} list={{ colCount: 3 }} />
  </node>,
);

let views: Holder;
const fills = vi.fn();
const fill = (cell: { getComponent: any }, index: number, datum: number) => {
  cell.getComponent(item_line).text.text = `${datum}`;
  fills(index);
};
const numbers = (count: number) => Array.from({ length: count }, (_, i) => i);
const cells = (name: string) => all(`${name}/item_line`);

beforeEach(() => {
  fills.mockClear();
  views = show(instantiate(holder)).getComponent(Holder)!;
});

it('keeps cells for what is in sight, and gives them other records as it scrolls', async () => {
  const adapter = new ListViewAdapter<number>(fill);
  adapter.setDataSet(numbers(1000));
  views.rows.setAdapter(adapter);
  await pass();
  expect([cells('rows').length, views.rows.content.height]).toEqual([6, 51001]);
  expect(
    cells('rows')
      .map(({ y }) => y)
      .slice(0, 2),
  ).toEqual([-26, -77]);
  views.rows.scrollToBottom();
  await pass();
  expect(read('rows')).toContain('999');
  expect(fills.mock.calls.length).toBeLessThan(14);
  // A shorter list has nothing so far down.
  adapter.setDataSet([7]);
  views.rows.notifyUpdate();
  await pass();
  expect(read('rows')).toBe('7');
});

it('tells once of each pull past the top, and of the end', async () => {
  const [top, end] = [vi.fn(), vi.fn()];
  views.rows.pullDown(top);
  views.rows.pullUp(end);
  const adapter = new ListViewAdapter<number>(fill);
  views.rows.setAdapter(adapter);
  await drag('rows', { y: -300 });
  expect(top).not.toHaveBeenCalled();
  adapter.setDataSet(numbers(10));
  views.rows.notifyUpdate();
  await pass(1);
  await drag('rows', { y: -300 });
  await pass(1);
  await drag('rows', { y: -40 });
  expect([top.mock.calls.length, end.mock.calls.length]).toEqual([2, 0]);
  await pass(1);
  views.rows.scrollToBottom();
  await pass();
  expect(end).toHaveBeenCalledOnce();
});

it('a grid is spaced by what its handlers make of the cells', async () => {
  views.grid.updatePrefabHandler.push((_, cell) => {
    cell.scale = 0.8;
  });
  const adapter = new GridViewAdapter<number>(fill);
  adapter.setDataSet(numbers(100));
  views.grid.setAdapter(adapter);
  await pass();
  expect(
    cells('grid')
      .slice(0, 4)
      .map(({ x, y }) => [x, y]),
  ).toEqual([
    [-110, -21],
    [-29, -21],
    [52, -21],
    [-110, -62],
  ]);
});

it('a spinner opens its list, and shows what was chosen', async () => {
  const sound = vi.spyOn(audioMgr, 'playOneShot').mockImplementation(() => {});
  const spinner = show(instantiate(prefabs.get('Spinner')!)).getComponent(Spinner)!;
  const chosen = vi.fn();
  spinner.itemClickEvents.add(({ index, entry }) => chosen(index, entry.index));
  spinner.setDatas(['品质', '等级', '星级']);
  await pass();
  await tap(spinner.item.node);
  await pass();
  expect(spinner.item.pow.scaleY).toBeLessThan(0);
  await tap(all('listView/SpinnerItem')[1]!);
  expect([read('Spinner'), chosen.mock.calls, spinner.selectItem]).toEqual(['等级', [[1, 1]], 1]);
  expect([spinner.item.pow.scaleY > 0, sound.mock.calls.length]).toEqual([true, 2]);
});
