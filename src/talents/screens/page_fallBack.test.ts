import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { dayBegins } from '../../../content/season';
import { hearNotices } from '../../../tests/support/notices';
import { agree, all, enter, open, opened, pass, read, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { heroMgr } from '../../core/models/heroMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { item_heroHeadUI } from '../../heroes/screens/item_heroHeadUI';
import { page_fallBack } from './page_fallBack';

/** Of quality UR, three times, and of leaders: worth 100 points */
const FINE = [1005, 1105, 1015, 10];
const { ID, bagPos } = heroMgr.getDataDes();

let player: Served;
const page = () => see('page_fallBack').getComponent(page_fallBack)!;
const notices = hearNotices();
const listed = () => page().picker.heroes.showListdata;
const sure = () => tap('page_fallBack/btnSure');

beforeEach(async () => {
  silence();
  vi.useFakeTimers({ toFake: ['Date'], now: dayBegins(5) });
  player = await enter({
    advanced: true,
    change: ({ heroBag, playerData }) => {
      heroBag.heroes.forEach((hero, i) => (hero!.t = i % 2 ? [1001] : [...FINE]));
      for (const talent of FINE) playerData.PropsBag[talent] = 0;
    },
  });
  await open('page_fallBack');
});

afterEach(() => {
  vi.useRealTimers();
});

/** Taps the first hero of the list that is so. */
async function pick(isWanted: (pos: number) => boolean = () => true): Promise<number> {
  await pass(0.3);
  const cells = all('page_fallBack/item_heroHeadUI').map((node) => node.getComponent(item_heroHeadUI)!);
  const cell = cells.find(({ heroData }) => isWanted(heroData.b[bagPos]))!;
  await tap(cell.node);
  await pass(0.3);
  return cell.heroData.b[bagPos];
}

async function confirm(): Promise<void> {
  await agree();
}

it('turns the talents of a hero who is taken back into books, once even if the line drops', async () => {
  await sure();
  expect(notices.at(-1)).toBe('请先选择英雄');
  await tap(page().slots[0]!.node);
  const { heroRollbackPlayer } = heroMgr.settings.HeroRollback.Settings;
  expect(new Set(listed().map(({ b }) => String(b[ID])))).toEqual(new Set(heroRollbackPlayer));
  const pos = await pick();
  await sure();
  expect(read('page_fallBack')).toContain('当前得分: 100');
  expect(all('panel_tip')).toEqual([]);

  await sure();
  player.drop('heroCultivate.turnBackHeroAllTalents');
  await confirm();
  await opened('panel_award');
  expect(FINE.map((talent) => player.count(talent))).toEqual([1, 1, 1, 1]);
  expect([player.player, dataMgr].map(({ heroBag }) => heroBag.heroes[pos]!.t)).toEqual([[], []]);
  expect([page().heroes.fallBack, page().picker.node.active]).toEqual([null, true]);
});

it('resets nobody whose talents are too plain', async () => {
  await tap(page().slots[0]!.node);
  await tap('page_fallBack/clickSort');
  await pick((pos) => pos % 2 === 1);
  await sure();
  await sure();
  expect(notices.at(-1)).toBe('天赋得分不足,无法重置天赋');
  expect(all('panel_tip')).toEqual([]);
});

it('hands attributes from one hero to another, and shows the other', async () => {
  await tap('page_fallBack/transferHero');
  const old = await pick();
  await sure();
  await sure();
  expect(notices.at(-1)).toBe('请先选择英雄');
  await tap(page().slots[2]!.node);
  expect(listed().some(({ b }) => b[bagPos] === old)).toBe(false);
  const next = await pick();
  await sure();
  expect(all('panel_tip')).toEqual([]);

  const rolls = () => [old, next].map((pos) => [...player.player.heroBag.heroes[pos]!.a]);
  const before = rolls();
  await sure();
  player.drop('heroCultivate.transferHeroAttris');
  await confirm();
  await opened('panel_recruitHero');
  expect(rolls()).toEqual(before.toReversed());
  expect([old, next].map((pos) => dataMgr.heroBag.heroes[pos]!.a)).toEqual(rolls());
  await pass(0.3);
  await tap('panel_recruitHero/closeClick');
  await pass(0.3);
  expect(page().heroes).toEqual({ fallBack: null, old: null, new: null });
  expect(page().chooseTransferPart).toBe('old');
});

it('keeps a hero who was chosen but not confirmed in his place', async () => {
  await tap('page_fallBack/transferHero');
  await pick();
  // The filter takes the sheet about him away.
  await tap('page_fallBack/switchFliter');
  await tap('page_fallBack/switchFliter');
  await tap(page().slots[2]!.node);
  const names = () => page().slots.map(({ nameLabel }) => nameLabel.text !== '');
  expect(names()).toEqual([false, true, false]);
  await pick();
  await sure();
  expect(names()).toEqual([false, true, true]);
});

it('a filter that was left open hides neither the rules nor the next list', async () => {
  await tap(page().slots[0]!.node);
  await pick();
  await tap('page_fallBack/switchFliter');
  expect(all('page_fallBack/openRule')).toEqual([]);
  await sure();
  expect(all('page_fallBack/openRule')).toHaveLength(1);
  await tap(page().slots[0]!.node);
  await pick();
});

it('is free again after a refusal', async () => {
  await tap(page().slots[0]!.node);
  await pick();
  await sure();
  await sure();
  player.refuse('heroCultivate.turnBackHeroAllTalents');
  await confirm();
  await until(() => page().clickEnable);
  expect(page().heroes.fallBack).not.toBeNull();
  expect(FINE.map((talent) => player.count(talent))).toEqual([0, 0, 0, 0]);
});
