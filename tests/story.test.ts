/** Days of the story run, from the list of heroes to the settlement. */
import { beforeEach, expect, it, vi } from 'vitest';
import type { Player } from '../server/player';
import { dataMgr } from '../src/core/store/dataMgr';
import type { StoryRecord } from '../src/core/store/playerData';
import { platform } from '../src/engine';
import type { page_stroyHeroTroop } from '../src/story/screens/page_stroyHeroTroop';
import { stroyMgr } from '../src/story/stroyMgr';
import { hearNotices } from './support/notices';
import { heroAt } from './support/player';
import {
  agree,
  all,
  appears,
  comeBack,
  delay,
  enter,
  hold,
  open,
  opened,
  pass,
  read,
  see,
  tap,
  until,
} from './support/playing';
import { carry, fight, giveUp, placeTeam, startBattle, troopPage } from './support/runs';
import type { Served } from './support/serving';
import { silence } from './support/silence';

const [DIAMONDS, GOLD] = [9902, 9903];
const notices = hearNotices();
let player: Served;
const run = (): StoryRecord => player.player.playerData.storyDungeon;

beforeEach(silence);
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 4, 10, 12) });
  // Devices keep the teams of earlier players.
  platform.storage.remove('羽毛笔preLineUpData');
});

/** A player whose run of today has come so far, with his first eight heroes. */
async function beginAt(todayPass: number, change: (player: Player) => void = () => {}): Promise<void> {
  player = await enter({
    advanced: true,
    change(player) {
      const chapter = Math.floor(todayPass / 100);
      Object.assign(player.playerData.storyDungeon, {
        todayPass,
        topPass: todayPass,
        heroes: Object.fromEntries([0, 1, 2, 3, 4, 5, 6, 7].map((pos) => [pos, 100])),
        chapterAwards: [...Array(chapter - 1).fill(1), 0],
        enemyInfo: { roomID: 100 * chapter + 1, info: { hpList: [] } },
        lastEnterTime: Date.now(),
      });
      change(player);
    },
  });
}

async function openTroop(): Promise<page_stroyHeroTroop> {
  if (all('page_storyPageReward').length === 0) {
    await open('page_storyPageReward', { chapter: Math.floor(run().todayPass! / 100) });
  }
  if (all('page_stroyHeroTroop').length === 0) await tap('continueBattle');
  await opened('page_stroyHeroTroop');
  await pass(1);
  return troopPage();
}

/** Sends heroes of the list to cells of the board. */
async function place(...cells: [x: number, y: number][]): Promise<void> {
  await openTroop();
  await placeTeam(...cells);
}

it('begins with a list that the chapter limits, and leads over a won gate to the next', async () => {
  player = await enter({ advanced: true });
  await open('page_storyDungeons');
  await pass(0.6);
  await tap('openBattle_parrStory');
  await opened('page_stroySelectHero');
  await tap('bookmark/close');
  const first = () => all('HeroPicker/item_heroHeadUI')[0]!;
  while (notices.length === 0) {
    await hold(first(), 0.4);
    await pass(0.4);
  }
  expect(notices.splice(0)).toEqual(['名单人口已超出']);
  const space = () => Number(read('spaceLabel').split('/')[0]);
  const full = space();
  expect([full > 100, full <= 125]).toEqual([true, true]);
  await hold(all('expedition/item_heroHeadUI')[0]!, 0.4);
  await pass(0.4);
  expect(space()).toBeLessThan(full - 10);
  await tap('sureBtn');
  await agree();
  await opened('page_storyPageReward');
  const listed = Object.keys(run().heroes!).length;
  expect(run()).toMatchObject({ todayPass: 600, chapterAwards: [1, 1, 1, 1, 1, 0] });

  await place([2, 4], [6, 4], [10, 4]);
  await fight(player);
  expect(run().todayPass).toBe(601);
  await opened('page_stroyHeroTroop');
  expect(Object.keys(run().heroes!)).toHaveLength(listed);
});

it('keeps a team as a preset, and offers that only where it differs', async () => {
  await beginAt(305);
  await place([2, 4], [6, 4]);
  const { board } = await openTroop();
  const shown = () => board.pieces.map((piece) => piece.getLineUp()).map(({ pos, x, y }) => `${pos}: ${x} ${y}`);
  const team = shown();
  await tap('upShowBattlePanel');
  await pass(0.5);
  await tap('sevePreset');
  expect(all('sevePreset')).toEqual([]);
  await tap('clearTroop');
  expect([shown(), all('sevePreset').length]).toEqual([[], 1]);
  await comeBack(player);
  await openTroop();
  expect(troopPage().board.pieces).toHaveLength(team.length);
  expect(all('sevePreset')).toEqual([]);
});

it('has a captain whom the player appoints, and no more heroes than there is room for', async () => {
  await beginAt(305);
  await place([2, 2], [7, 2]);
  const { board, capacityLabel } = await openTroop();
  const team = () => board.pieces.map((piece) => piece.getHeroBagPos());
  const [first, second] = team();
  await tap('switchAppointmentCap');
  await pass(0.5);
  await hold(board.pieces[1]!.node, 0.4);
  expect([read('capLabel'), team()]).toEqual(['确认任命', [first, second]]);
  await tap('page_stroyHeroTroop/closeClick');
  await pass(0.5);
  expect([read('capLabel'), team()]).toEqual(['更换队长', [second, first]]);

  notices.length = 0;
  vi.spyOn(stroyMgr, 'getTeamSpace').mockReturnValue([Number(capacityLabel.text.split('/')[0])]);
  await carry(all('heroes/item_heroHeadUI')[0]!, board.grid, 600, 200);
  expect([notices.splice(0), team()]).toEqual([['阵容人口不足'], [second, first]]);
  // Off the board a hero leaves the team.
  await carry(board.pieces[0]!.node, board.grid, 300, -300);
  expect(team()).toEqual([first]);
});

it('carries the wounds of a lost battle on, on both sides, and halves the life of who gives up', async () => {
  await beginAt(1904, ({ heroBag }) => {
    for (const pos of [0, 1, 2, 3, 4, 5, 6, 7]) heroBag.heroes[pos] = heroAt(pos, 10101);
  });
  await place([2, 4], [6, 4]);
  await fight(player);
  const { heroes, enemyInfo } = run();
  const fallen = Object.keys(heroes!).filter((pos) => heroes![pos] === 0);
  expect([run().todayPass, fallen.length]).toEqual([1904, 2]);
  expect(enemyInfo!.info!.hpList.length).toBeGreaterThan(0);
  const page = await openTroop();
  expect(page.board.pieces).toHaveLength(0);
  expect(page.enemyList.map(({ hp }) => hp)).toEqual(enemyInfo!.info!.hpList);
  await tap('intoBattle');
  expect(notices.splice(0)).toEqual(['请先配置队伍']);

  await place([2, 4]);
  const { pos } = page.board.pieces[0]!.getLineUp();
  const before = run().heroes![pos]!;
  await startBattle();
  await giveUp();
  expect(run().heroes![pos]).toBe(Math.ceil(before / 2));
  expect((await openTroop()).board.pieces[0]!.getLineUp().hp).toBe(Math.ceil(before / 2));
});

it.each([
  ['won', 600, () => {}],
  [
    'lost',
    1904,
    ({ heroBag }: Player) => {
      for (let pos = 0; pos < 8; pos++) heroBag.heroes[pos] = heroAt(pos, 10101);
    },
  ],
])('is where it was once the server has refused a battle that was %s', async (_, todayPass, change) => {
  await beginAt(todayPass, change);
  await place([2, 4], [6, 4], [10, 4]);
  player.refuse('storyDungeonHandler.reportStoryBattle');
  await fight();
  await opened('page_stroyHeroTroop');
  const { enemyList } = troopPage();
  expect([run().todayPass, enemyList.every(({ hp }) => hp === 100)]).toEqual([todayPass, true]);
});

it('gives a buff for the card that is drawn over the red line, and another offer for diamonds', async () => {
  await beginAt(303, ({ playerData }) => {
    Object.assign(playerData.storyDungeon, { newBuffs: ['s101', 's201', 's401'], reBuffTimes: 1 });
  });
  await openTroop();
  await opened('panel_stroyBuff');
  await pass(0.5);
  const diamonds = player.count(DIAMONDS);
  await tap('refreshbuff');
  await pass(1.2);
  expect(diamonds - player.count(DIAMONDS)).toBe(20);
  const [, chosen] = run().newBuffs;
  const card = () => all('item_stroyBuff')[1]!;
  const line = see('panel_stroyBuff/line');
  await carry(card(), line, 0, 20);
  expect(run().buffs).toEqual([]);
  await carry(card(), line, 0, -60);
  await until(() => run().buffs.length > 0);
  // Nothing can be chosen unseen until the panel has closed.
  await carry(card(), line, 0, -60);
  await until(() => all('panel_stroyBuff').length === 0);
  expect(run()).toMatchObject({ buffs: [chosen], newBuffs: [] });
});

it('reads a chapter to its end, settles the day once though the line drops, and pays the chapter when there is room', async () => {
  await beginAt(309);
  await place([2, 4], [7, 4], [12, 4]);
  notices.length = 0;
  await fight(player);
  await appears('page_storyTabPage');
  await until(() => all('page_storyTabPage').length === 0);
  await opened('page_storyPageReward');
  expect([run().todayPass, read('page_storyPageReward/nameLabel')]).toEqual([400, '三个谎与一匹马']);

  const settle = async () => {
    await tap('sureResult');
    await pass(0.3);
  };
  const { heroBag } = player.player;
  const most = heroBag.maxNum;
  dataMgr.heroBag.maxNum = dataMgr.getAllHeroNum();
  await settle();
  expect(notices.splice(0)).toEqual(['英雄仓库容量不足,无法领取奖励!']);
  dataMgr.heroBag.maxNum = heroBag.maxNum = most + 1;

  const gold = player.count(GOLD);
  player.drop('storyDungeonHandler.closeStoryAndAward');
  await settle();
  await tap('panel_tip/onSure');
  await opened('panel_result');
  const paid = player.count(GOLD) - gold;
  expect(paid).toBe(10 * 3 * 300 + 45 * 3 * 30);
  await pass(1);
  await tap('panel_result/closeClick');
  await pass(0.5);
  await opened('panel_result');
  expect(read('panel_result')).toContain('第三章首通奖励');
  expect(run().chapterAwards).toEqual([1, 1, 1, 0]);
  await pass(1);
  await tap('panel_result/closeClick');
  await pass(0.5);
  await settle();
  await tap('continueBattle');
  expect(notices.splice(0)).toEqual(['今日奖励已领取', '今日不可再进入']);
  expect(player.count(GOLD) - gold).toBe(paid);

  vi.setSystemTime(new Date(2026, 4, 11, 10, 1));
  await tap('continueBattle');
  await pass(0.5);
  await tap('openBattle_parrStory');
  await opened('page_stroySelectHero');
});

it('closes a run by itself once the next day has begun', async () => {
  await beginAt(305);
  vi.setSystemTime(new Date(2026, 4, 11, 10, 1));
  const gold = player.count(GOLD);
  await open('page_storyDungeons');
  await opened('panel_result');
  expect(player.count(GOLD)).toBeGreaterThan(gold);
  await pass(1);
  await tap('panel_result/closeClick');
  await pass(0.5);
  await tap('openBattle_parrStory');
  await opened('page_stroySelectHero');
});

it('shows what that has paid, though the player is on his way to the next', async () => {
  await beginAt(305);
  vi.setSystemTime(new Date(2026, 4, 11, 10, 1));
  const answer = player.hold('storyDungeonHandler.newStoryDungeon');
  await open('page_storyDungeons');
  await pass(0.6);
  const arrive = await delay('page_stroySelectHero');
  answer();
  await pass(0.1);
  await tap('openBattle_parrStory');
  await pass(0.5);
  arrive();
  await opened('panel_result');
});

it.each([
  [1, true],
  [1, false],
  [3, false],
])('closes a run in whose battle %i days begin; the player gives up: %s', async (days, givesUp) => {
  await beginAt(305);
  await place([2, 4], [7, 4], [12, 4]);
  const later = new Date(2026, 4, 10 + days, 10, 1);
  if (givesUp) {
    await startBattle();
    vi.setSystemTime(later);
    await tap('giveUp');
    await agree();
  } else {
    vi.setSystemTime(later);
    await fight(player);
  }
  await opened('panel_result');
  await pass(1);
  await tap('panel_result/closeClick');
  await pass(0.5);
  expect(all('page_stroyHeroTroop')).toEqual([]);
  await tap('openBattle_parrStory');
  await opened('page_stroySelectHero');
});

it('ends with a mirror, which follows the team and shows no wounds', async () => {
  await beginAt(2009, ({ playerData }) => {
    playerData.storyDungeon.enemyInfo = { roomID: 2013, info: { hpList: [] } };
    playerData.storyDungeon.heroes = { 0: 30, 1: 100 };
  });
  await place([2, 4], [6, 4]);
  const { enemyList, board } = await openTroop();
  const [own] = board.pieces.map((piece) => piece.getLineUp());
  expect(read('enemyFight')).toBe('--');
  expect(enemyList.map(({ hp }) => hp)).toEqual([100, 100]);
  expect([enemyList[0]!.x, enemyList[0]!.y]).toEqual([14 - own!.x, 30 - own!.y]);
  await fight(player);
});
