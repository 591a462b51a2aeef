import { beforeEach, describe, expect, it, vi } from 'vitest';
import { heroAt } from '../../../tests/support/player';
import { all, appears, enter, open, pass, read, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { DIAMONDS } from '../../core/constants';
import { managers } from '../../core/managers';
import { heroMgr } from '../../core/models/heroMgr';
import type { Quality } from '../../core/models/heroRows';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { HireRecord, RecruitRecord } from '../../core/store/playerData';
import { type Node, stage } from '../../engine';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import type { HireCard } from '../recruit/hires';
import type { page_recruit } from './page_recruit';
import type { panel_recruitHero } from './panel_recruitHero';

const LETTER = 9214;
/** How wide the posters of all pools lie */
const POSTERS = 800;
const FULL = '英雄仓库容量不足,请清理英雄!';

let player: Served;
const told = vi.fn();

beforeEach(() => {
  told.mockClear();
  vi.spyOn(managers.noticeMgr, 'show').mockImplementation((_kind, text) => told(text));
  return silence();
});

const page = () => see('page_recruit').getComponent<page_recruit>('page_recruit')!;
const heroes = () => dataMgr.getAllHeroNum();

/** Enters the inn as somebody whose recruiting has come so far. */
async function visit(record: Partial<RecruitRecord> = {}, props: Record<number, number> = {}, places = 50) {
  player = await enter({
    change({ playerData, heroBag }) {
      Object.assign(playerData.hotelDrawHeroes, { lastFreeTime: Date.now(), ...record });
      Object.assign(playerData.PropsBag, { [DIAMONDS]: 1000, [LETTER]: 0, ...props });
      heroBag.maxNum = heroBag.heroes.filter(Boolean).length + places;
    },
  });
  await open('page_recruit');
}

/** Closes the card of every rare hero until all have turned. */
async function seeAll(): Promise<void> {
  await until(() => page().isInDrawCard);
  for (let seconds = 0; seconds < 60 && !page().clickEnable; seconds++) {
    await pass(0.5);
    while (all('panel_recruitHero/closeClick').length > 0) await tap('panel_recruitHero/closeClick');
  }
  expect(page().cardIndex).toBe(-1);
}

it.each<[what: string, Partial<RecruitRecord>, letter: boolean, button: string, paid: Record<number, number>]>([
  ['free', { currentDrawTimes: 0 }, false, 'drawHeroCardsOnce', {}],
  ['free, not for a letter', { currentDrawTimes: 0 }, true, 'drawHeroCardsOnce', {}],
  ['for half', { currentDrawTimes: 1 }, false, 'drawHeroCardsOnce', { [DIAMONDS]: 100 }],
  ['for a letter', { currentDrawTimes: 1 }, true, 'drawHeroCardsOnce', { [LETTER]: 1 }],
  ['for the full price', { currentDrawTimes: 2 }, false, 'drawHeroCardsOnce', { [DIAMONDS]: 200 }],
  ['five at once', { currentDrawTimes: 2 }, false, 'drawHeroCardsTen', { [DIAMONDS]: 900 }],
  ['five for letters', { currentDrawTimes: 2 }, true, 'drawHeroCardsTen', { [LETTER]: 5 }],
])('draws %s', async (_what, record, withLetter, button, paid) => {
  await visit(record, { [LETTER]: 9 });
  if (withLetter) await tap('letterSwitch');
  const before = heroes();
  await tap(button);
  await seeAll();
  const drawn = button === 'drawHeroCardsTen' ? 5 : 1;
  expect(heroes() - before).toBe(drawn);
  expect(all('item_card')).toHaveLength(drawn);
  expect([player.count(DIAMONDS), player.count(LETTER)]).toEqual([
    1000 - (paid[DIAMONDS] ?? 0),
    9 - (paid[LETTER] ?? 0),
  ]);
  expect(dataMgr.getPropNumById(DIAMONDS)).toBe(player.count(DIAMONDS));

  await tap('page_recruit/closeClick');
  expect(all('item_card')).toEqual([]);
  await pass(1);
  await tap('page_recruit/closeClick');
  expect(all('page_recruit')).toEqual([]);
});

it.each([
  ['too few diamonds', { currentDrawTimes: 2 }, { [DIAMONDS]: 199 }, 50, 'drawHeroCardsOnce', '钻石不够'],
  ['less than half the price', { currentDrawTimes: 1 }, { [DIAMONDS]: 99 }, 50, 'drawHeroCardsOnce', '钻石不够'],
  ['too few for five', { currentDrawTimes: 0 }, { [DIAMONDS]: 899 }, 50, 'drawHeroCardsTen', '钻石不够'],
  ['a full bag', { currentDrawTimes: 0 }, {}, 0, 'drawHeroCardsOnce', FULL],
  ['four free places', { currentDrawTimes: 0 }, {}, 4, 'drawHeroCardsTen', FULL],
])('refuses a draw for %s', async (_what, record, props, places, button, notice) => {
  await visit(record, props, places);
  const before = heroes();
  await tap(button);
  expect(told).toHaveBeenCalledExactlyOnceWith(notice);
  expect([heroes(), page().isInDrawCard, page().clickEnable]).toEqual([before, false, true]);
});

it('pays for no heroes that a lost line keeps back', async () => {
  await visit({ currentDrawTimes: 2 });
  const before = heroes();
  player.drop('callHeroesHotel.drawHeroCards');
  await tap('drawHeroCardsTen');
  await seeAll();
  expect([heroes() - before, player.count(DIAMONDS), dataMgr.getPropNumById(DIAMONDS)]).toEqual([5, 100, 100]);
});

it('is free again after a refusal', async () => {
  await visit({ currentDrawTimes: 2 });
  player.refuse('callHeroesHotel.drawHeroCards');
  await tap('drawHeroCardsOnce');
  await until(() => page().clickEnable);
  expect(page().isInDrawCard).toBe(false);
});

/** Shows a draw that brought heroes of these qualities. */
async function show(...qualities: Quality[]): Promise<HeroRecord[]> {
  await visit();
  const drawn = qualities.map((quality) => heroAt(0, heroMgr.settings.NewDrawHeroes.Settings[quality].heroes[0]!));
  page().showDrawn(drawn);
  await appears('item_card');
  return drawn;
}

const turned = () => page().cards.map(({ isShow }) => isShow);

it('cards turn by themselves up to a rare one, which waits until its hero has been seen', async () => {
  const drawn = await show('N', 'R', 'SSR', 'R', 'N');
  expect(turned()).toEqual([false, false, false, false, false]);
  await appears('panel_recruitHero');
  await pass(5);
  expect(turned()).toEqual([true, true, true, false, false]);
  expect(read('panel_recruitHero')).toContain(heroMgr.getHeroRow(drawn[2]!).Name);

  await tap('panel_recruitHero/closeClick');
  page().closeClick();
  expect(page().isInDrawCard).toBe(true);
  await until(() => page().clickEnable);
  expect([turned(), all('panel_recruitHero')]).toEqual([[true, true, true, true, true], []]);

  await tap(page().cards[3]!.node);
  await appears('panel_recruitHero');
  expect(see('panel_recruitHero').getComponent<panel_recruitHero>('panel_recruitHero')!.isBurnPaper).toBe(false);
  expect(read('panel_recruitHero')).not.toContain('跳过');
});

it('a rare hero waits for a screen that is still on its way', async () => {
  await show('SSR');
  gameScene.setClickEnable(false);
  await pass(3);
  expect(all('panel_recruitHero')).toEqual([]);
  gameScene.setClickEnable(true);
  await appears('panel_recruitHero');
});

it('what a rare card is followed by can be skipped at once', async () => {
  await show('SR', 'SSR', 'UR', 'N', 'N');
  await appears('panel_recruitHero');
  await pass(0.1);
  await tap('panel_recruitHero/passClick');
  await appears('panel_award');
  expect([turned(), page().clickEnable, page().cardIndex]).toEqual([[true, true, true, true, true], true, -1]);
  await pass(2);
  expect([all('panel_award/item_prop').length, all('panel_recruitHero').length]).toEqual([5, 0]);
  await tap('panel_award/closeClick');
  await tap('drawHeroCardsOnce');
  await seeAll();
  expect(all('item_card')).toHaveLength(1);
});

it('a reveal ends with the first tap, and the dialog closes with the second', async () => {
  await show('SSR');
  await appears('panel_recruitHero');
  const card = see('panel_recruitHero').getComponent<panel_recruitHero>('panel_recruitHero')!;
  await pass(1);
  expect([card.isBurnPaper, all('panel_recruitHero/passClick').length]).toEqual([true, 0]);
  await tap('panel_recruitHero/closeClick');
  expect([card.isBurnPaper, card.portrait.x, all('panel_recruitHero').length]).toEqual([false, 0, 1]);
  await tap('panel_recruitHero/closeClick');
  expect(all('panel_recruitHero')).toEqual([]);
});

it('who is to be revealed waits outside, however wide the window', async () => {
  await show('SSR');
  stage.resize(2560, 1080);
  await appears('panel_recruitHero');
  const { node, portrait } = see('panel_recruitHero').getComponent<panel_recruitHero>('panel_recruitHero')!;
  const { x } = node.toLocal(portrait.worldPosition);
  expect(x - portrait.width * portrait.parent!.scale).toBeGreaterThan(node.width / 2);
});

it('milestones are claimed once they are reached, and lie in cycles of a hundred draws', async () => {
  await visit({ drawTimes: 265, drawAwardProgress: 230 });
  const marks = (mark: string) => page().milestones.children.map((node) => node.search(mark)!.active);
  expect(marks('received')).toEqual([true, true, true, false, false, false]);
  expect(marks('canReceive')).toEqual([false, false, false, true, false, false]);
  expect(page().progressBar.width).toBe(780);
  const claim = (place: number) => tap(page().milestones.children[place]!);
  await claim(2);
  expect(page().clickEnable).toBe(true);
  await claim(3);
  await appears('panel_award');
  expect([player.count(DIAMONDS), marks('received')[3]]).toEqual([1300, true]);
  await pass(0.5);
  expect(page().ladder.x).toBe(-600);
});

it('a letter that a milestone earns is there for the next draw at once', async () => {
  await visit({ drawTimes: 10 });
  await tap(page().milestones.children[0]!);
  await appears('panel_award');
  expect(page().letterCount.text).toBe('1/1');
});

it('two milestones with a hero each wait for room for both', async () => {
  await visit({ drawTimes: 100, drawAwardProgress: 50 }, {}, 1);
  await pass(0.6);
  const claim = (place: number) => tap(page().milestones.children[place]!);
  await claim(5);
  expect(told).toHaveBeenLastCalledWith('英雄仓库已满无法领取英雄,请先清理英雄仓库!');
  await claim(4);
  await appears('panel_award');
});

it('pools take turns in the middle, and draws are asked from the one that stands there', async () => {
  await visit({ currentDrawTimes: 2 });
  expect(page().poolCards.map(({ node }) => node.x)).toEqual([0, -90, 90]);
  const chosen = () => [page().choosePoolType, page().choosePoolID, page().curPool.text];
  const [normal, first, second] = page().pools.map(({ type, name, upHeroes }) => [type, upHeroes.join(''), name]);
  expect(chosen()).toEqual(normal);
  const seen = [];
  for (const arrow of ['leftPool', 'leftPool', 'leftPool', 'rightPool']) {
    await tap(arrow);
    await pass(0.4);
    seen.push(chosen());
  }
  expect(seen).toEqual([first, second, normal, second]);
  const draw = vi.spyOn(serverMgr, 'drawHeroCards');
  await tap('drawHeroCardsOnce');
  expect(draw.mock.lastCall!.slice(0, 4)).toEqual([1, DIAMONDS, second![0], second![1]]);
  draw.mockRestore();
});

describe('for hire', () => {
  const offers = () => page().offers.children.map((node) => node.getComponent<HireCard>('HireCard')!);

  async function visitGuests(hires: Partial<HireRecord> = {}, props: Record<number, number> = {}) {
    await visit({}, { 9903: 1e6, [DIAMONDS]: 1e5, ...props });
    const record = { ...player.player.playerData.drawHeroCards, nextRefreshTime: Date.now() + 1e7, ...hires };
    Object.assign(player.player.playerData.drawHeroCards, record);
    dataMgr.freshDrawHeroCards(structuredClone(record));
    await tap('showRecruit');
    await pass(0.5);
  }

  it('a hired hero pays the price that his card shows, and leaves the board', async () => {
    await visitGuests();
    const [, , third] = offers();
    const { currency, heroPrice, heroData } = third!.offer;
    const before = player.count(currency);
    await tap(third!.node);
    await appears('panel_recruitHero');
    await tap('panel_recruitHero/buyHireHero');
    await until(() => all('panel_recruitHero').length === 0);
    expect(before - player.count(currency)).toBe(heroPrice);
    expect(dataMgr.heroBag.heroes.at(-1)?.a ?? []).toEqual(heroData.a);
    expect(offers().map(({ offer }) => offer.order)).toEqual([0, 1, 3, 4, 5]);
    await pass(2.1);
    expect(third!.node.isValid).toBe(false);
  });

  it('a tap while another screen loads leaves the board free', async () => {
    await visitGuests();
    gameScene.setClickEnable(false);
    await tap(offers()[0]!.node);
    gameScene.setClickEnable(true);
    await tap(offers()[1]!.node);
    await appears('panel_recruitHero');
  });

  it('others come for free, then after a while for an ad, or at once for a sign', async () => {
    await visitGuests({ todayFreeTimes: 1, todayAdTimes: 1 }, { 9213: 1 });
    const seeds = () => JSON.stringify(dataMgr.getHireHeros());
    const refresh = async () => {
      const before = seeds();
      await tap('refreshHires');
      await pass(0.6);
      return seeds() !== before;
    };
    expect(read('refreshHires')).toBe('免费刷新');
    expect(await refresh()).toBe(true);
    expect(read('refreshHires')).toMatch(/^冷却 \d+S$/);
    expect(await refresh()).toBe(false);
    expect(told).toHaveBeenLastCalledWith(expect.stringMatching(/^正在冷却中,冷却时间： \d+S$/));
    await tap('propSwitch');
    expect(read('refreshHires')).toBe('刷新 1/1');
    expect(await refresh()).toBe(true);
    expect([player.count(9213), all('propSwitch')]).toEqual([0, []]);
    page().adCool = 0;
    expect(await refresh()).toBe(true);
    page().adCool = 0;
    expect([await refresh(), read('refreshBlock')]).toEqual([false, expect.stringContaining('今日无剩余刷新次数')]);
  });

  it('the board takes no taps until the new heroes are there, or the server refuses', async () => {
    await visitGuests({ todayFreeTimes: 2 });
    const arrive = player.hold('callHeroesHotel.refreshHires');
    await tap('refreshHires');
    await pass(0.5);
    expect(page().clickEnable).toBe(false);
    arrive();
    await until(() => page().clickEnable);
    player.refuse('callHeroesHotel.refreshHires');
    await tap('refreshHires');
    await until(() => page().clickEnable);
  });

  it('who is on the way out can not be hired any more', async () => {
    await visitGuests({ todayFreeTimes: 1 });
    const [leaving] = offers();
    await tap('refreshHires');
    await until(() => page().clickEnable);
    await tap(leaving!.node);
    await pass(0.5);
    expect(all('panel_recruitHero')).toEqual([]);
    await tap(offers()[0]!.node);
    await appears('panel_recruitHero');
  });

  it('a new day brings new heroes, and takes away whose card lies open', async () => {
    await visitGuests({ todayFreeTimes: 0 });
    const before = offers().map(({ offer }) => offer.heroData.a);
    await tap(offers()[0]!.node);
    await appears('panel_recruitHero');
    player.player.playerData.drawHeroCards.nextRefreshTime = 1;
    dataMgr.playerData.drawHeroCards.nextRefreshTime = 1;
    await pass(2);
    expect(read('refreshHires')).toBe('免费刷新');
    expect(offers().map(({ offer }) => offer.heroData.a)).not.toEqual(before);
    expect([all('panel_recruitHero'), page().clickEnable]).toEqual([[], true]);
  });
});

it('leaves nothing of the other tab in sight, however wide the window', async () => {
  await visit();
  await pass(0.5);
  stage.resize(2560, 1080);
  const { node, summonBlock, hireBlock } = page();
  const isOutside = (block: Node) => {
    const { scale } = block.parent!;
    return Math.abs(node.toLocal(block.worldPosition).x) - (POSTERS / 2) * scale > node.width / 2;
  };
  const seen = () => [summonBlock, hireBlock].map((block) => !isOutside(block));
  expect(seen()).toEqual([true, false]);
  await tap('showRecruit');
  await pass(0.5);
  expect(seen()).toEqual([false, true]);
  await tap('showPump');
  await pass(0.5);
  expect(seen()).toEqual([true, false]);
});

it('five cards lie at their places before the first one turns', async () => {
  await visit();
  page().tenHeroData = Array.from({ length: 5 }, (_, i) => heroAt(i, 10101));
  page().appearCard();
  expect(all('item_card').map(({ x, y }) => [x, y])).toEqual([
    [-170, 190],
    [170, 190],
    [-250, -50],
    [0, -50],
    [250, -50],
  ]);
});
