/** What the goblins sell, and what their lottery holds. */
import { CURRENCY_ID, DIAMONDS } from '../src/core/constants';
import Props from './tables/Props';

export interface Ware {
  propID: number;
  num: number;
  /** Of all of them together */
  price: number;
  currency: number;
}

export interface Prize {
  propID: number;
  num: number;
}

const ids = new Map(Object.values(Props).map(({ Name, GSID }) => [Name, GSID]));

function idOf(name: string): number {
  const id = ids.get(name);
  if (!id) throw new Error(`The goblins have no ${name}`);
  return id;
}

type Sketch = [name: string, num: number, price: number];

const wares = (currency: number, sketches: Sketch[]): Ware[] =>
  sketches.map(([name, num, price]) => ({ propID: idOf(name), num, price, currency }));

/** What the store is filled from: half of it sells for gold. Runes come on top. */
export const forGold = wares(CURRENCY_ID.GOLD, [
  ['知识种子', 5000, 6000],
  ['突破石', 20, 8000],
  ['战士心得', 10, 8000],
  ['射手心得', 10, 8000],
  ['法师心得', 10, 8000],
  ['护卫心得', 10, 8000],
  ['刺客心得', 10, 8000],
  ['骑士心得', 10, 8000],
  ['辅助心得', 10, 8000],
  ['粗糙符文碎片', 10, 5000],
  ['荧光矿晶', 10, 6000],
  ['单属性洗练卷轴·旧', 2, 12000],
  ['N级英雄灵魂', 1, 10000],
]);

export const forDiamonds = wares(DIAMONDS, [
  ['艾丽卡的介绍信', 1, 180],
  ['星辉石', 3, 90],
  ['普攻秘卷', 5, 50],
  ['能量秘卷', 5, 80],
  ['被动秘卷', 5, 80],
  ['酒馆水牌', 2, 40],
  ['蛛网', 3, 60],
  ['竞技场入场券', 2, 40],
  ['单属性洗练卷轴·新', 2, 80],
  ['全属性洗练书卷·残', 3, 50],
  ['全属性洗练书卷·旧', 2, 80],
  ['炽热矿晶', 5, 60],
  ['深渊矿晶', 3, 100],
  ['R级英雄灵魂', 1, 40],
  ['SR级英雄灵魂', 1, 120],
  ['金雪荆花', 1, 180],
  ['和解书', 1, 100],
  ['金币袋', 3, 40],
]);

/** A rune's price by its stars */
export const runePrices: Record<number, number> = { 3: 80, 4: 160, 5: 400 };

/** Percent that are paid: most things cost what they cost */
export const discounts = [100, 100, 100, 100, 90, 80, 70];

/** By prize, the best first. The first two are what nobody sells for anything but real money. */
export const prizes: Prize[][] = (
  [
    { 黑金: 200, 进度点数: 200 },
    { 黑金: 60, 进度点数: 80, 艾丽卡的介绍信: 1 },
    { 星辉石: 5, 突破石: 50, 单属性洗练卷轴·新: 2, 蛛网: 3 },
    { 知识种子: 5000, 能量秘卷: 3, 被动秘卷: 3, 酒馆水牌: 1, 精致符文碎片: 5 },
    { 金币: 5000, 知识种子: 2000, 骑士心得: 5, 法师心得: 5, 战士心得: 5, 粗糙符文碎片: 5 },
  ] as Record<string, number>[]
).map((prize) => Object.entries(prize).map(([name, num]) => ({ propID: idOf(name), num })));
