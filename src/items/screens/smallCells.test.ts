import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { openContent } from '../../../tests/support/content';
import { hold, read, show } from '../../../tests/support/headless';
import { enterAs } from '../../../tests/support/player';
import { loadTables } from '../../../tests/support/tables';
import { cfgMgr } from '../../core/cfgMgr';
import { EventType, eventMgr } from '../../core/eventMgr';
import { resMgr } from '../../core/resMgr';
import { toolMgr } from '../../core/toolMgr';
import { item_goodsShelf } from './item_goodsShelf';
import { item_storeHouse } from './item_storeHouse';

beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  await Promise.all([loadTables(), openContent()]);
  await new Promise<void>((ready) => resMgr.init(ready));
});

beforeEach(() => enterAs());

it.each([
  [{ type: 'prop', ID: 9106, num: 5 }, '5', '骑士心得'],
  [{ type: 'hero', ID: 'random', quality: 'SR', num: 2 }, '2', cfgName(813)],
  [{ type: 'certainHero', ID: 0, num: 1, data: { GSID: 10101 } }, /./, undefined],
  [{ type: 'runeSuit', ID: 4001, num: 1 }, '', null],
])('a small plate shows %j', async (entry, text, name) => {
  const cell = show(resMgr.getItemByName('item_goodsShelf')).getComponent(item_goodsShelf)!;
  cell.init(entry as any);
  expect(read('item_goodsShelf')).toMatch(text);
  const detail = vi.spyOn(toolMgr, 'showDetail').mockImplementation(() => {});
  await hold(cell.node, 0.4);
  expect(detail).not.toHaveBeenCalled();
  await hold(cell.node, 1.2);
  if (name === null) expect(detail).not.toHaveBeenCalled();
  else
    expect(detail).toHaveBeenCalledExactlyOnceWith(expect.anything(), name ?? cell.propInof!.Name, expect.any(String));
  detail.mockRestore();
});

function cfgName(prop: number): unknown {
  return { asymmetricMatch: (name: string) => name === cfgMgr.getData('Props')[prop]!.Name };
}

it.each([
  ['storeHouse', '12.3K 骑士心得', 'page_storehouse', expect.objectContaining({ GSID: 9106 })],
  ['talentBook', '12.3K 骑士心得', 'page_washAttribute', 9106],
  ['panel_alchemy_flower', '12.3K 骑士心得', 'panel_alchemy_flower', 9106],
  ['onhookReward', '骑士心得', 'page_storehouse', null],
] as const)('a thing on the shelf in "%s" shows "%s" and tells %s', (place, text, key, told) => {
  const cell = show(resMgr.getItemByName('item_storeHouse')).getComponent(item_storeHouse)!;
  cell.init({ id: 9106, num: 12345 }, place);
  expect(read('item_storeHouse')).toBe(text);
  const heard = vi.fn();
  eventMgr.addEvent(EventType.ClickProp, key, heard);
  cell.click();
  eventMgr.removeEvent(EventType.ClickProp, key, heard);
  if (told === null) expect(heard).not.toHaveBeenCalled();
  else expect(heard).toHaveBeenCalledExactlyOnceWith(told);
});

it('a thing that was put away before it turned up leaves its shelf to the next', () => {
  const cell = show(resMgr.getItemByName('item_storeHouse')).getComponent(item_storeHouse)!;
  cell.init({ id: 9106, num: 1 }, 'showReward');
  cell.hideUI();
  cell.init({ id: 9301, num: 1 }, 'storeHouse');
  expect([cell.spriteicon.node.activeInHierarchy, cell.shelf.frame]).toEqual([true, 'UI/shelf']);
});

it('a thing that was made is as wide as its shelf again when a list takes its measure', () => {
  const cell = show(resMgr.getItemByName('item_storeHouse')).getComponent(item_storeHouse)!;
  const { width } = cell.node;
  cell.init({ id: 9106, num: 1 }, 'showReward');
  resMgr.putItem(cell.node);
  expect(resMgr.getItemByName('item_storeHouse').width).toBe(width);
});
