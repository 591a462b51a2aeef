import { beforeEach, expect, it } from 'vitest';
import { battleInfo, enemies, Scene, hero as sketch } from '../../../tests/support/battle';
import { hearNotices } from '../../../tests/support/notices';
import { agree, all, appears, enter, open, opened, pass, read, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { BATTLETYPE } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { CURRENCY_ID, DIAMONDS } from '../../core/constants';
import { heroDataDes, heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { RouteName } from '../../net/routes/route';
import { gameScene } from '../../shell/gameScene';
import { page_washAttribute } from './page_washAttribute';

const { GOLD } = CURRENCY_ID;
const { bagPos } = heroMgr.getDataDes();
const SCROLL = 9301;
const TOME = 9306;
/** UR talents of six families, and a book of a seventh */
const talents = [1015, 1025, 1035, 1045, 1055, 1065];
const BOOK = 1075;

let player: Served;
let page: page_washAttribute;
const notices = hearNotices();

beforeEach(() => silence());

/** All heroes are alike; the first of the list comes to the tub, and the prop is chosen. */
async function bathe(tab: 0 | 1 | 2 | 3, prop: number, known: number[] = []): Promise<void> {
  player = await enter({
    advanced: true,
    change: ({ heroBag }) => {
      for (const hero of heroBag.heroes) if (hero) Object.assign(hero, { a: Array(8).fill(100), t: [...known] });
    },
  });
  await open('page_washAttribute');
  page = see('page_washAttribute').getComponent(page_washAttribute)!;
  await tap(all('item_heroHeadUI')[0]!);
  await tap('btnSure');
  await tap(`tab${tab}`);
  page.clickPropID = prop;
  await tap('btnSure');
}

const served = (): HeroRecord => player.player.heroBag.heroes[page.showHeroData!.b[bagPos]]!;

async function wash(): Promise<void> {
  await tap('resetHeroAttris');
  await appears('sureWash');
  await pass(0.6);
}

async function takeBack(): Promise<void> {
  await tap('clickWithDraw');
  await tap('clickWithDrawTipsSure');
  await until(() => page.clickEnable);
  await pass(0.3);
}

/** What the player and the server count, since the page opened with so much */
function paid(...wares: number[]): number[] {
  const counts = wares.map((ware) => player.count(ware));
  expect(wares.map((ware) => dataMgr.getPropNumById(ware))).toEqual(counts);
  return counts;
}

/** The eight values on the screen, beside those with which the hero enters a battle */
function expectAsInBattle(): void {
  const shown = page.attris.cells.map(({ value }) => value.text);
  const record = battleInfo({ battleType: BATTLETYPE.GATE_BATTLE, battleID: 1 }, [sketch('10101')]);
  record.selfTeam.teamHeroBag[0] = { ...structuredClone(served()), r: [], e: [] };
  record.selfTeam.teamHeroBag[0].b[bagPos] = 0;
  const attris = new Scene(record, enemies([sketch('10101')])).ours[0]!.getBasicAttris();
  expect(shown).toEqual(
    heroDataDes.a.map((key) => (key === 'pCTR' ? `${Math.round(attris[key] / 10)}%` : `${attris[key]}`)),
  );
}

it.each([
  ['one attribute', 0, SCROLL, 10000],
  ['all attributes', 1, TOME, 50000],
] as const)('washes %s and takes the result back', async (_what, tab, prop, price) => {
  await bathe(tab, prop);
  const before = paid(prop, GOLD);
  const { costGold } = heroMgr.settings.HeroRandAttri.Settings;
  await wash();
  expect(paid(prop, GOLD)).toEqual([before[0]! - 1, before[1]! - costGold]);
  const changed = served().a.filter((roll) => roll !== 100).length;
  expect(changed).toBeLessThanOrEqual(tab === 0 ? 1 : 8);
  expect(page.showHeroData!.a).toEqual(served().a);
  expectAsInBattle();

  await takeBack();
  expect(served().a).toEqual(Array(8).fill(100));
  expect(paid(prop, GOLD)).toEqual([before[0]! - 1, before[1]! - costGold - price]);
  expectAsInBattle();
  expect(all('resetHeroAttris')).toHaveLength(1);
});

const shownTalents = () =>
  [...page.talents.cells].sort((a, b) => a.getIndex() - b.getIndex()).flatMap((cell) => cell.getID() ?? []);

it.each([5, 6])('implants a talent beside %i others, and gives the book back', async (count) => {
  await bathe(2, BOOK, talents.slice(0, count));
  const before = paid(BOOK, GOLD, DIAMONDS);
  const price = Number(page.withdrawLabel.text.split('/')[0]);
  await wash();
  expect(served().t).toContain(BOOK);
  expect(paid(BOOK, GOLD, DIAMONDS)).toEqual([before[0]! - 1, before[1]! - 2000, before[2]]);

  await takeBack();
  expect(served().t).toEqual(talents.slice(0, count));
  expect(shownTalents()).toEqual(served().t);
  expect(paid(BOOK, GOLD, DIAMONDS)).toEqual([before[0], before[1]! - 2000, before[2]! - price]);
});

it('a better talent takes the place of its like only if the player agrees', async () => {
  await bathe(2, 1015, [1012, ...talents.slice(1)]);
  await tap('resetHeroAttris');
  await opened('panel_tip');
  await tap('panel_tip/closeClick');
  await pass(0.3);
  expect(served().t[0]).toBe(1012);
  await tap('resetHeroAttris');
  await agree();
  await appears('sureWash');
  expect(served().t).toContain(1015);
  expect(served().t).not.toContain(1012);
});

it('replaces the talent that the player chooses', async () => {
  await bathe(3, BOOK, [...talents.slice(0, 5), 1061]);
  const before = paid(BOOK, DIAMONDS);
  const price = Number(page.costs.moneyNeed.text);
  await tap('resetHeroAttris');
  await opened('panel_tip');
  expect(read('panel_tip')).toContain('请选择需要被置换的天赋!');
  await pass(0.3);
  await tap('panel_tip/onSure');
  await pass(0.3);
  await tap('talent5');
  expect(notices).toEqual(['必须要选择同评级天赋']);
  await tap('talent2');
  await tap('resetHeroAttris');
  await until(() => served().t[2] === BOOK && page.clickEnable);
  await pass(0.6);
  expect(paid(BOOK, DIAMONDS)).toEqual([before[0]! - 1, before[1]! - price]);
  expect(shownTalents()).toEqual(served().t);
  const [old, next] = [talents[2]!, BOOK].map((talent) => cfgMgr.getTelentByID(talent).Name);
  expect(page.talents.cells[2]!.changeLabel.text).toMatch(new RegExp(`^${old}.*→ ${next}`));
  expect(all('resetHeroAttris')).toHaveLength(1);
});

it.each<[RouteName, 0 | 1 | 2 | 3, number]>([
  ['heroCultivate.resetHeroSingleAttri', 0, SCROLL],
  ['heroCultivate.resetHeroAllAttris', 1, TOME],
  ['heroCultivate.giveHeroNewTalent', 2, BOOK],
  ['heroCultivate.replaceHeroTalent', 3, BOOK],
])('pays once for %s when the line drops, and can start again after a refusal', async (route, tab, prop) => {
  await bathe(tab, prop, talents);
  const before = player.count(prop);
  if (tab === 3) await tap('talent2');
  player.refuse(route);
  await tap('resetHeroAttris');
  await appears('resetHeroAttris');
  expect([paid(prop)[0], all('closeClick').length]).toEqual([before, 1]);
  expect(page.talents.cells.findIndex(({ nodeKuang }) => nodeKuang.active)).toBe(tab === 3 ? 2 : -1);

  player.drop(route);
  await tap('resetHeroAttris');
  await until(() => player.count(prop) === before - 1 && page.clickEnable && all('closeClick').length > 0);
  await pass(0.6);
  expect(paid(prop, GOLD, DIAMONDS)[0]).toBe(before - 1);
  expect([page.showHeroData!.a, page.showHeroData!.t]).toEqual([served().a, served().t]);
  expect(dataMgr.heroBag.heroes[served().b[bagPos]]).toMatchObject({ a: served().a, t: served().t });
});

it.each<[RouteName, 0 | 2, number, number]>([
  ['heroCultivate.rebackHeroAttris', 0, SCROLL, GOLD],
  ['heroCultivate.rebackHeroTalent', 2, BOOK, DIAMONDS],
])('takes back once when the line drops at %s', async (route, tab, prop, money) => {
  await bathe(tab, prop, talents);
  await wash();
  const before = player.count(money);
  const price = Number(page.withdrawPrice.text.split('/')[0]);
  player.drop(route);
  await takeBack();
  expect(paid(money, prop)[0]).toBe(before - price);
  expect([served().a, served().t]).toEqual([Array(8).fill(100), talents]);
  expect([page.showHeroData!.a, page.showHeroData!.t]).toEqual([served().a, served().t]);
});

it('a late return belongs to the hero who was washed', async () => {
  await bathe(0, SCROLL);
  await wash();
  const [washed, { a }] = [page.showHeroData!, served()];
  const arrive = player.hold('heroCultivate.rebackHeroAttris');
  await tap('clickWithDraw');
  await tap('clickWithDrawTipsSure');
  page.clearSetHero();
  const other = page.picker.heroes.showListdata[1]!;
  page.clickHero(other);
  page.btnSure();
  const rolls = (other.a = a.map((roll) => roll + 1));
  arrive();
  await until(() => page.clickEnable);
  expect([washed.a, other.a]).toEqual([Array(8).fill(100), rolls]);
});

it('a hero whom a late answer takes from the player leaves the tub', async () => {
  await bathe(0, SCROLL);
  const { b } = page.showHeroData!;
  dataMgr.delHeroes([b[bagPos]]);
  gameScene.refreshFront();
  expect([page.showHeroData, page.step]).toEqual([null, 'hero']);
  expect(page.picker.heroes.showListdata.some((hero) => hero.b === b)).toBe(false);
});

it('closes in the middle of the work when all screens close', async () => {
  await bathe(0, SCROLL);
  const arrive = player.hold('heroCultivate.resetHeroSingleAttri');
  await tap('resetHeroAttris');
  gameScene.closeAllPagePanel();
  arrive();
  await pass(0.3);
  expect(all('page_washAttribute')).toEqual([]);
  await open('page_washAttribute');
  expect([page.step, page.clickEnable]).toEqual(['hero', true]);
});

it('a step back ends the show, and the player can wash again', async () => {
  await bathe(1, TOME);
  const arrive = player.hold('heroCultivate.resetHeroAllAttris');
  await tap('resetHeroAttris');
  page.closeClick();
  arrive();
  await until(() => page.clickEnable);
  await pass(1);
  page.closeClick();
  await tap('btnSure');
  await wash();
  expect(page.showHeroData!.a).toEqual(served().a);
});

it('begins anew at each opening, one step back at a time', async () => {
  await bathe(2, BOOK);
  await tap('closeClick');
  expect(all('btnSure')).toHaveLength(1);
  await tap('closeClick');
  expect(read('page_washAttribute')).toContain('请选择英雄');
  await tap('btnSure');
  expect(notices).toEqual(['请先选择英雄']);
  await tap('switchFliter');
  await tap(all('fliterTagList/tagChip')[0]!);
  expect(all('deteleTagList/tagChip')).toHaveLength(1);
  await tap(all('item_heroHeadUI')[0]!);
  await tap('closeClick');
  await pass(0.3);
  expect(all('page_washAttribute')).toEqual([]);
  await open('page_washAttribute');
  expect(all('deteleTagList/tagChip')).toEqual([]);
  expect(page.detail.sheet.active).toBe(false);
  await tap(all('item_heroHeadUI')[0]!);
  await tap('btnSure');
  expect(all('item_scroll').length).toBeGreaterThan(4);
  await tap('tab3');
  expect(notices.at(-1)).toBe('当前天赋得分:0 ,不足50分无法置换天赋');
  expect(page.chooseToogle).toBe('0');
});
