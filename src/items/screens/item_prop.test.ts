import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { enterAs, heroAt } from '../../../tests/support/player';
import { enter, hold, pass, read, show, tap } from '../../../tests/support/playing';
import { PropState, propType } from '../../core/constants';
import { EventType, eventMgr } from '../../core/eventMgr';
import { runeMgr } from '../../core/models/runeMgr';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { Sprite } from '../../engine';
import { gameScene } from '../../shell/gameScene';
import type { Shown } from '../prop/shown';
import { item_prop } from './item_prop';

beforeAll(async () => {
  await enter({ advanced: true });
  await new Promise<void>((ready) => resMgr.init(ready));
});

let cell: item_prop;

beforeEach(() => {
  enterAs();
  cell = show(resMgr.getItemByName('item_prop')).getComponent(item_prop)!;
});

/** The pictures that show, by name. */
function pictures(node = cell.node): string[] {
  if (!node.active) return [];
  const frames = node.components.flatMap((part) => (part instanceof Sprite && part.frame ? [part.frame] : []));
  return [...frames, ...node.children.flatMap((child) => pictures(child))];
}

const { REWARD, GOODS, DRAWS, ACHIEVEMENT, Mail, SHOPPING } = PropState;
const good = { propID: 9106, num: 10, price: 99.5, discount: 100, currency: 9903 };
const annex = { num: 1, ID: 4001 };

it.each<[shown: Shown, text: string, pictures: string[]]>([
  [[REWARD, 'prop', { propID: 9106, num: 2 }], 'x2 骑士心得', ['UI/shopNone']],
  [[REWARD, 'prop', { propID: 9106, num: 0 }], '0 骑士心得', []],
  [[REWARD, 'prop', { propID: 9106, num: '?' }], '? 骑士心得', []],
  [[REWARD, 'prop', { propID: 9106, num: 1, probData: { des: '30%', color: '#FF0000' } }], '30% x1 骑士心得', []],
  [[REWARD, 'prop', { propID: 123456, num: 1 }], '', []],
  [[REWARD, 'equip', { id: 123456 }], '', ['UI/fight']],
  [[GOODS, 'goods', good], 'x10 骑士心得 100', ['UI/purse']],
  [[GOODS, 'goods', { ...good, discount: 70, up: 1 }], 'x10 骑士心得 100 -30%', ['UI/chosen', 'UI/discount']],
  [[DRAWS, 'draw', { propID: 9106, num: 3, quality: 2 }], 'x3 骑士心得 二等奖', ['UI/prize2']],
  [[DRAWS, 'draw', { index: 1, state: 1, name: '免费', price: 0, currency: 9902 }], '免费', ['UI/lotBack']],
  [[DRAWS, 'draw', { index: 1, state: 1, name: '', price: 19.2, currency: 9902 }], '20', ['UI/lotBack']],
  [[ACHIEVEMENT, 'prop', { propID: 9106, num: 4 }], 'x4', []],
  [[Mail, 'runeSuit', { ...annex, type: 'runeSuit', star: 3 }], 'x1 随机符文套装', ['UI/shopSR', 'UI/randomSuit']],
  [[Mail, 'rune', { ...annex, type: 'rune', star: 5, direc: 'random' }], '', ['UI/shopUR', 'runes/4001']],
  [[Mail, 'rune', { ...annex, type: 'rune', star: 'random', direc: 2 }], '', ['runes/runeKuang_2_0', 'runes/4001_2']],
  [[Mail, 'hero', { ...annex, type: 'hero', ID: 'random', quality: 'SR' }], '', ['UI/qualitySR', 'UI/random']],
  [[SHOPPING, 'prop', { num: 2, quality: 'SSR', type: propType.randomShopRune }], 'x2 随机符文', ['UI/shopSSR']],
  [[SHOPPING, 'prop', { num: 1, quality: 'R', type: propType.runeSuit }], 'x1 随机符文套装', ['UI/randomSuit']],
])('shows %j as "%s"', (shown, text, expected) => {
  cell.init(REWARD, 'hero', heroAt(0, 10101));
  cell.init(...shown);
  cell.node.scale = 1;
  expect(read('item_prop')).toBe(text);
  expect(pictures()).toEqual(expect.arrayContaining(expected));
});

it('counts a prop without a number as one', () => {
  cell.init(REWARD, 'prop', { propID: 9106, num: '?' });
  expect([cell.getPropID(), cell.getNum()]).toEqual([9106, 1]);
  cell.showReward(runeMgr.getRune(4002, 3, 2, 0, 7));
  expect([cell.getPropID(), cell.getNum(), cell.getPropType()]).toEqual([4002, 1, propType.rune]);
});

it('offers diamonds for ads, twice as many with the card for that, until the day has no more', () => {
  const shop = { adTodayWatch: 1 } as any;
  dataMgr.setGoblinShopStore(shop);
  const offer = () => {
    cell.init(GOODS, 'ad');
    cell.node.scale = 1;
    return read('item_prop');
  };
  const [, count, left] = offer().match(/x(\d+) 钻石 (\d\/\d)/)!;
  expect(left).toBe('4/5');
  dataMgr.refreshProps({ 9922: 1 });
  expect(offer()).toContain(`x${2 * Number(count)} `);
  shop.adTodayWatch = 5;
  expect(offer()).toBe('今日已售罄');
});

it('is bought by a tap while there is stock, and tells more to a finger that rests', async () => {
  const bought = vi.fn();
  eventMgr.addEvent(EventType.ClickProp, 'storeGoods', bought);
  const detail = vi.spyOn(toolMgr, 'showDetail').mockImplementation(() => {});
  cell.init(GOODS, 'goods', good);
  cell.node.scale = 1;
  cell.saled(0);
  expect(read('item_prop')).toContain('已购买');
  await tap(cell.node);
  expect(bought).not.toHaveBeenCalled();
  cell.init(GOODS, 'goods', good);
  cell.node.scale = 1;
  cell.saled(1);
  await hold(cell.node, 0.4);
  expect(detail).toHaveBeenCalledExactlyOnceWith(expect.anything(), '骑士心得', '提升骑士的技能等级。');
  expect(bought).not.toHaveBeenCalled();
  await pass(0.3);
  await tap(cell.node);
  expect(bought).toHaveBeenCalledExactlyOnceWith(cell);
  detail.mockRestore();
});

it('draws a covered lot however long it is held, and shows the card of a hero', async () => {
  const drawn = vi.fn();
  eventMgr.addEvent(EventType.ClickProp, 'drawGoods', drawn);
  cell.init(DRAWS, 'draw', { index: 1, state: 1, name: '免费', price: 0, currency: 9902 });
  await hold(cell.node, 0.6);
  expect(drawn).toHaveBeenCalledOnce();

  const open = vi.spyOn(gameScene, 'openPanel').mockImplementation(() => {});
  const heroData = heroAt(0, 10101);
  cell.init(REWARD, 'hero', heroData);
  await hold(cell.node, 0.6);
  const record = { type: 'show', heroData, showAnimation: false };
  expect(open).toHaveBeenCalledExactlyOnceWith('panel_recruitHero', record);
  open.mockRestore();
});
