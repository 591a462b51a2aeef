import { beforeEach, expect, it } from 'vitest';
import type { Player } from '../../../server/player';
import { hearNotices } from '../../../tests/support/notices';
import {
  all,
  close,
  drag,
  enter,
  open,
  opened,
  pass,
  read,
  see,
  tap,
  type,
  until,
} from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { CURRENCY_ID } from '../../core/constants';
import { runeMgr } from '../../core/models/runeMgr';
import type { EquipRecord, RuneRecord } from '../../core/records';
import type { PropEntry } from '../../core/store/bags';
import { dataMgr } from '../../core/store/dataMgr';
import type { Text } from '../../engine';
import { gameScene } from '../../shell/gameScene';
import { item_rune } from './item_rune';
import { item_storeHouse } from './item_storeHouse';
import { page_storehouse } from './page_storehouse';
import { panel_useProp } from './panel_useProp';

const { level, isLocked } = runeMgr.getDataDes();
const GOLD_BAG = 835;
const RUNE_CHEST = 833;

let player: Served;
const notices = hearNotices();

async function openBag(change?: (player: Player) => void): Promise<page_storehouse> {
  player = await enter({ advanced: true, change });
  await open('page_storehouse');
  return see('page_storehouse').getComponent(page_storehouse)!;
}

beforeEach(() => silence());

const cells = () => all('page_storehouse/list/item_storeHouse').map((node) => node.getComponent(item_storeHouse)!);
const texts = (path: string) => all(path).map(({ display }) => (display as Text).text);

/** Scrolls until a prop is in sight, and taps it. */
async function tapProp(id: number): Promise<void> {
  const list = see('page_storehouse/list');
  const isInSight = (cell: item_storeHouse) =>
    Math.abs(cell.node.worldPosition.y - list.worldPosition.y) < list.height / 2;
  const find = () => cells().find((cell) => Number(cell.data.id) === id && isInSight(cell));
  for (let pulls = 0; !find() && pulls < 40; pulls++) await drag('page_storehouse/list', { y: 150 }, 0.05);
  await tap(find()!.node);
}

async function useChosen(): Promise<void> {
  await tap('page_storehouse/openUseProp');
  await opened('panel_useProp');
}

it('holds 2,000 runes in order, of one set or all, and each can be locked', async () => {
  const page = await openBag();
  await tap('page_storehouse/runes');
  await pass(0.3);
  const listed = () => page.list.listData as RuneRecord[];
  const runes = () => listed().map(({ b }) => b[level]);
  expect(runes()).toHaveLength(2000);
  expect(runes()).toEqual([...runes()].sort((a, b) => b - a));
  expect(read('page_storehouse')).toContain('装备符文: 400 背包符文:1600');
  await tap('page_storehouse/sets');
  await tap(all('page_storehouse/sets/menuEntry')[3]!);
  expect(new Set(listed().map(({ b }) => b[0]))).toEqual(new Set([4003]));
  const rune = all('page_storehouse/item_rune')[0]!.getComponent(item_rune)!.runeData;
  await tap('page_storehouse/item_rune');
  expect(all('item_runeInfo/strengthen')).toEqual([]);
  await tap('item_runeInfo/setRuneLock');
  await until(() => rune.b[isLocked]);
  expect(player.player.runeBag.runes[rune.b[1]]!.b[isLocked]).toBe(1);
  // The card stays open, and tells what a dialog over it has made of the rune.
  dataMgr.addRunes([{ ...rune, b: rune.b.with(level, 14) }]);
  gameScene.refreshFront();
  expect(read('item_runeInfo')).toMatch(/\+14.*强/);
});

it('charges a piece of equipment from its card', async () => {
  const page = await openBag();
  await tap('page_storehouse/equips');
  await pass(0.3);
  await tap('page_storehouse/equipFilter');
  await tap(all('page_storehouse/equipFilter/menuEntry')[2]!);
  expect(page.list.listData.length).toBeLessThan(200);
  const { bPos } = page.list.listData[0] as EquipRecord;
  await tap('page_storehouse/item_equipment');
  await opened('panel_equipInfo');
  await tap('panel_equipInfo/clickCharge');
  await opened('panel_energyEquipment');
  await tap('panel_energyEquipment/delLv');
  await tap('panel_energyEquipment/energyBtn');
  await until(() => dataMgr.equipBag.equips[bPos!]!.pow === 49);
  expect(player.player.equipBag.equips[bPos!]!.pow).toBe(49);
});

it('opens a stack of gold bags, once the player has tapped one', async () => {
  const page = await openBag(({ playerData }) => Object.assign(playerData.PropsBag, { 811: 0, 812: 0, 813: 0 }));
  page.refreshPropDes({ GSID: GOLD_BAG, UseProp: 'Normal' } as any);
  await tap('page_storehouse/openUseProp');
  expect(notices.at(-1)).toBe('未选择道具！');
  await tapProp(GOLD_BAG);
  expect(texts('page_storehouse/labelName')[0]).toBe('金币袋');
  const gold = player.count(CURRENCY_ID.GOLD);
  await useChosen();
  await type('panel_useProp/editorBox', '12');
  await tap('panel_useProp/useProp');
  await opened('panel_award');
  expect([player.count(GOLD_BAG), player.count(CURRENCY_ID.GOLD) - gold]).toEqual([87, 120000]);
  expect([dataMgr.getPropNumById(GOLD_BAG), dataMgr.getGoldNum()]).toEqual([87, gold + 120000]);
  expect(texts('panel_useProp/label_propNum')).toEqual(['87']);
  await close('panel_award');

  // An answer that comes late still counts on the shelf, where the player stays with the bags until the last is gone.
  const release = player.hold('playerHandler.useBagProp');
  await tap('panel_useProp/useProp');
  await close('panel_useProp');
  release();
  await until(() => dataMgr.getPropNumById(GOLD_BAG) === 75);
  const shown = () => [page.chooseId, texts('page_storehouse/labelName')[0]];
  expect(cells().find(({ data }) => Number(data.id) === GOLD_BAG)!.labelNum.text).toBe('75');
  expect(shown()).toEqual([GOLD_BAG, '金币袋']);
  await useChosen();
  await tap('panel_useProp/useAll');
  await tap('panel_useProp/useProp');
  await opened('panel_award');
  expect([player.count(GOLD_BAG), page.chooseId]).toEqual([0, null]);
});

it('exchanges the book of a talent for a flower when the player agrees', async () => {
  const page = await openBag();
  await tap('page_storehouse/talents');
  await tap('page_storehouse/exchangeMenu');
  await tap(all('page_storehouse/exchangeMenu/menuEntry')[1]!);
  expect((page.list.listData as PropEntry[]).every(({ id }) => page.talent2FlowerList.includes(Number(id)))).toBe(true);
  await tap('page_storehouse/exchangeMenu');
  await tap(cells()[0]!.node);
  const book = page.chooseId!;
  expect(read('page_storehouse/openUseProp')).toBe('兑换道具');
  await useChosen();
  for (const [answer, left] of [
    ['closeClick', 99],
    ['onSure', 98],
  ] as const) {
    await tap('panel_useProp/useProp');
    await opened('panel_tip');
    await tap(`panel_tip/${answer}`);
    await pass(0.5);
    expect([player.count(book), dataMgr.getPropNumById(book)]).toEqual([left, left]);
  }
});

it.each([
  ['full', 1997, '符文已满,请清理符文', 99],
  ['half empty', 1000, '未选择符文！！', 98],
])('a bag that is %s takes a chest with a set of runes or leaves it', async (_state, runes, notice, left) => {
  await openBag(({ runeBag }) => {
    runeBag.maxNum = 2000;
    for (let pos = runes; pos < runeBag.runes.length; pos++) runeBag.runes[pos] = null;
  });
  await tapProp(RUNE_CHEST);
  await useChosen();
  await tap('panel_useProp/exchangeRune');
  await tap(all('panel_useProp/useRune')[4]!);
  await tap('panel_useProp/exchangeRune');
  await pass(0.5);
  expect(notices.at(-1)).toBe(notice);
  expect([player.count(RUNE_CHEST), dataMgr.getPropNumById(RUNE_CHEST)]).toEqual([left, left]);
  expect(dataMgr.getRuneTotalNum()).toBe(runes + 4 * (99 - left));
});

it('a chest with one rune stays shut while the bag is full', async () => {
  await openBag(({ runeBag }) => {
    runeBag.maxNum = 2000;
  });
  await open('panel_useProp', { propId: 832, callBack() {} });
  await tap('panel_useProp/useProp');
  await pass(0.3);
  expect(notices.at(-1)).toBe('符文已满,请清理符文');
  expect([player.count(832), dataMgr.getRuneTotalNum()]).toEqual([99, 2000]);
});

it.each([
  ['0', 1],
  ['2.7', 2],
  ['-5', 1],
  ['4000', 99],
  ['', 1],
])('a typed count of "%s" means %i', async (typed, count) => {
  await openBag();
  await open('panel_useProp', { propId: GOLD_BAG, callBack() {} });
  await type('panel_useProp/editorBox', typed);
  expect(see('panel_useProp').getComponent(panel_useProp)!.userNum).toBe(count);
});

it('a faction forgets, unless there is nothing to forget', async () => {
  await openBag(({ playerData: { NPCaEvents } }) => {
    NPCaEvents.relations[NPCaEvents.knownedNPC[1]!] = 0;
  });
  const [first, second] = dataMgr.getKnownedNPC();
  await open('panel_useProp', { propId: 834, callBack() {} });
  await tap(all('panel_useProp/useFaction')[1]!);
  await tap('panel_useProp/clearForce');
  expect(notices).toEqual(['好感度已为 0 ！', '好感度已为 0 ！']);
  await tap(all('panel_useProp/useFaction')[0]!);
  await tap('panel_useProp/clearForce');
  await until(() => player.count(834) === 98);
  expect([dataMgr.getRelations(first), dataMgr.getRelations(second)]).toEqual([0, 0]);
});
