import { beforeEach, expect, it, vi } from 'vitest';
import { hearNotices } from '../../tests/support/notices';
import { all, enter, open, opened, pass, read, see, show, tap, type, until } from '../../tests/support/playing';
import { silence } from '../../tests/support/silence';
import { DIAMONDS } from '../core/constants';
import { resMgr } from '../core/resMgr';
import { dataMgr } from '../core/store/dataMgr';
import { EditBox, Label } from '../engine';
import type { PurchaseGoods } from './purchaseGoods';
import { item_goodsShelf_shop } from './screens/item_goodsShelf_shop';

const books = [{ type: 'prop', ID: 9106, num: 5 }];
const ware = (more: Partial<PurchaseGoods> = {}): PurchaseGoods => ({
  GSID: 1,
  Name: '心得',
  Content: books,
  Price: { [DIAMONDS]: 30 },
  BundleType: 2,
  SellLimit: 5,
  serverData: { nowSell: -1 },
  ...more,
});
const limited = (nowSell: number) => ({ isLimit: true, serverData: { nowSell } });

const dialog = 'panel_confirmPurchaseDialog';
const notices = hearNotices();
const bought = vi.fn<(goods: PurchaseGoods) => void>();
const quantity = () => see(`${dialog}/editBox`).getComponent(EditBox)!.text;
const price = () => see(`${dialog}/sureBuy`).children[0]!.children[2]!.getComponent(Label)!;

async function offer(goods: PurchaseGoods, diamonds = 100): Promise<void> {
  await enter({
    advanced: true,
    change: ({ playerData }) => Object.assign(playerData.PropsBag, { [DIAMONDS]: diamonds }),
  });
  await open(dialog, { data: goods, callback: bought });
}

beforeEach(() => {
  silence();
  bought.mockClear();
});

it('counts up to what the player can pay and may buy, and tells when he is short', async () => {
  await offer(ware());
  await tap(`${dialog}/top`);
  expect([quantity(), price().text, price().node.color]).toEqual(['3', '90', 0xfff8ed]);
  await tap(`${dialog}/add`);
  expect([quantity(), price().text, price().node.color]).toEqual(['4', '120', 0xf51818]);
  await tap(`${dialog}/sureBuy`);
  expect(notices).toEqual(['货币不足！']);
  await type(`${dialog}/editBox`, '150');
  expect(quantity()).toBe('99');
  await type(`${dialog}/editBox`, '');
  expect(quantity()).toBe('99');
  await type(`${dialog}/editBox`, '0');
  expect(quantity()).toBe('1');
  await tap(`${dialog}/sub`);
  expect(quantity()).toBe('1');
  await tap(`${dialog}/sureBuy`);
  await until(() => all(dialog).length === 0);
  expect(bought.mock.calls).toEqual([[expect.objectContaining({ GSID: 1, buyInfo: { buyTimes: 1 } })]]);
});

it.each([
  ['never less than one', ware(), 10, '1'],
  ['no more than are left', ware(limited(3)), 1000, '3'],
  ['99 of what costs nothing', ware({ Price: { [DIAMONDS]: 0 } }), 0, '99'],
  ['those left of what costs nothing', ware({ Price: { [DIAMONDS]: 0 }, ...limited(2) }), 0, '2'],
])('the most is %s', async (_name, goods, diamonds, most) => {
  await offer(goods, diamonds);
  await tap(`${dialog}/top`);
  expect(quantity()).toBe(most);
  expect(notices).toEqual([]);
});

it('stays at the limit, and says so', async () => {
  await offer(ware(limited(1)));
  await tap(`${dialog}/add`);
  expect([quantity(), notices]).toEqual(['1', ['已到购买上限！']]);
});

it('asks for room for all that is bought', async () => {
  await offer(ware({ Content: [{ type: 'equip', ID: 1, num: 1 }], Price: {} }));
  vi.spyOn(dataMgr, 'getEquipBagMax').mockReturnValue(dataMgr.getEquipTotalNum());
  await tap(`${dialog}/sureBuy`);
  expect([notices, bought.mock.calls]).toEqual([['当前背包物品预留空间不足！'], []]);
  vi.restoreAllMocks();
});

it.each([
  [
    { type: 'certainHero', ID: 0, num: 1, data: { GSID: '10101', star: 2, level: 9, talents: [], attris: { HP: 99 } } },
    'panel_recruitHero',
  ],
  [{ type: 'hero', ID: 10101, num: 1 }, 'panel_heroDetail'],
] as const)('tells more about %j', async (entry, told) => {
  await offer(ware({ Content: [entry] }));
  await tap(`${dialog}/goodClick`);
  await opened(told);
});

it.each([
  [ware({ ...limited(0) }), '心得×5 日限购：0/5 30 已售空'],
  [ware({ ...limited(2), BundleType: 4, SellLimit: '3' }), '心得×5 月限购：2/3 30'],
  [ware(), '心得×5 30'],
  [ware({ Content: [{ type: 'certainHero', ID: 0, num: 1, data: { GSID: 10101 } }] }), '心得 30'],
])('a card on the shelf shows %#', async (goods, text) => {
  await enter({ advanced: true });
  const card = show(resMgr.getItemByName('item_goodsShelf_shop')).getComponent(item_goodsShelf_shop)!;
  const chosen = vi.fn();
  card.init(goods, chosen);
  await pass(0.1);
  expect(read('item_goodsShelf_shop')).toBe(text);
  await tap(card.node);
  expect(chosen).toHaveBeenCalledOnce();
});
