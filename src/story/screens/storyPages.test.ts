import { beforeEach, expect, it, test, vi } from 'vitest';
import type { Player } from '../../../server/player';
import { hearNotices } from '../../../tests/support/notices';
import { all, enter, open, opened, pass, read, see, tap } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { cfgMgr } from '../../core/cfgMgr';
import { localStorageMgr } from '../../core/localStorageMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { StoryRecord } from '../../core/store/playerData';
import { stage } from '../../engine';
import { item_troopHero } from '../../troops/screens/item_troopHero';
import { endLessMgr } from '../endLessMgr';
import { item_storyPage } from './item_storyPage';
import { isInForce } from './item_stroyBuff';
import { page_storyPageReward } from './page_storyPageReward';
import { page_storyRank } from './page_storyRank';
import { page_stroyHeroTroop } from './page_stroyHeroTroop';

const notices = hearNotices();
let player: Served;

beforeEach(silence);

/** A player whose story stands so today. */
async function enterAt(record: Partial<StoryRecord>, change: (player: Player) => void = () => {}): Promise<void> {
  player = await enter({
    advanced: true,
    change(player) {
      const { storyDungeon } = player.playerData;
      Object.assign(storyDungeon, { lastEnterTime: Date.now(), lastAwardTime: 0, heroes: { 0: 100 } }, record);
      change(player);
    },
  });
}

async function close(dialog: string): Promise<void> {
  await pass(1);
  await tap(`${dialog}/closeClick`);
  await pass(0.6);
}

test('the book pays all finished chapters, also when the last of them is paid already', async () => {
  const chapterAwards = [0, ...Array(17).fill(1), 0, 1];
  await enterAt({ todayPass: 2010, topPass: 2010, chapterAwards, lastEnterTime: 1 }, ({ heroBag }) => {
    heroBag.maxNum += 9;
  });
  await open('page_storyDungeons');
  await opened('panel_result');
  await close('panel_result');
  for (const chapter of ['第一章', '第十九章']) {
    await opened('panel_result');
    expect(read('panel_result')).toContain(`${chapter}首通奖励`);
    await close('panel_result');
  }
  expect(player.player.playerData.storyDungeon.chapterAwards).toEqual(Array(20).fill(1));
});

test('the endless run opens with the story, and lies in front again when it did last', async () => {
  localStorageMgr.setParrClickState('endless');
  await enterAt({ todayPass: 100, topPass: 100, chapterAwards: [0] });
  const [least, locked] = cfgMgr.getData('EndlessSettings').endlessDungeon.Settings.topPass;
  await open('page_storyDungeons');
  await pass(1);
  await tap('padlock');
  expect([notices.splice(0), localStorageMgr.getParrClickState()]).toEqual([[locked], 'parr']);
  await tap('page_storyDungeons/closeClick');
  await pass(1.5);
  dataMgr.getStoryData().topPass = least;
  await open('page_storyDungeons');
  await pass(1);
  await tap('toEndless');
  await pass(0.6);
  expect([localStorageMgr.getParrClickState(), all('openBattle_endless').length]).toEqual(['endless', 1]);
});

test('a book that has been closed lies there as before when it opens again', async () => {
  await enterAt({ todayPass: 305, topPass: 305, chapterAwards: [1, 1, 0] });
  stage.resize(1920, 1080);
  const look = async () => {
    await open('page_storyDungeons');
    await pass(1);
    return ['storyCard', 'storyLeaf', 'shopButton'].map((name) => {
      const { x, y, width, height, scale } = see(name);
      return { x, y, width, height, scale };
    });
  };
  const first = await look();
  await tap('page_storyDungeons/closeClick');
  await pass(1.5);
  expect(await look()).toEqual(first);
});

test('chapters can be chosen up to the one that was reached', async () => {
  await enterAt({ todayPass: 305, topPass: 305, chapterAwards: [1, 1, 0] });
  await open('page_storyDungeons');
  await pass(1);
  await tap('center_parr');
  await opened('page_storyPage');
  const cards = all('item_storyPage').map((node) => node.getComponent(item_storyPage)!);
  expect(cards.map(({ pass, mask }) => `${pass.text}${mask.active ? ' locked' : ''}`)).toEqual([
    '10',
    '10',
    '6',
    '1 locked',
  ]);
  await tap(cards[3]!.node);
  expect(notices.splice(0)).toEqual(['通关前一章解锁']);
  await tap(cards[1]!.node);
  await pass(0.6);
  expect([all('page_storyPage').length, read('storyLeaf/nameLabel')]).toEqual([0, '不请自来的旁白']);
});

/** By chapter shown: the button, the gates that are lit, those that would be paid now, and how far the road is walked. */
test.each([
  [3, '进入战场', '111111', '11111', 5],
  [2, '下一章', '1111111111', '0000011111', 9],
  [4, '进入战场', '', '', 0],
])('chapter %i on the fifth gate of the third: %s', async (chapter, button, lit, paid, walked) => {
  await enterAt({ todayPass: 305, topPass: 305, chapterAwards: [1, 0, 0], enemyInfo: { roomID: 301 } });
  await open('page_storyPageReward', { chapter });
  const page = see('page_storyPageReward').getComponent(page_storyPageReward)!;
  const gates = page.gates.children.map((node) => node.getComponent<any>('storyGate')!);
  const marks = (test: (gate: any) => boolean) =>
    gates
      .map((gate) => Number(test(gate)))
      .join('')
      .replace(/0+$/, '');
  expect(page.mainLabel.text).toBe(button);
  expect(marks((gate) => !gate.stop.frame.endsWith('Ahead'))).toBe(lit);
  expect(marks((gate) => gate.rewards.children[0].opacity === 255)).toBe(paid);
  expect(page.bar.width).toBeCloseTo(walked * 156.16);
  if (chapter !== 2) return;
  await tap('continueBattle');
  expect(page.mainLabel.text).toBe('进入战场');
});

it('previews what a settlement pays, and ranks the player', async () => {
  await enterAt({ todayPass: 301, topPass: 301, chapterAwards: [1, 0, 0], myRank: { ranking: 0, useHeroes: [] } });
  await open('page_storyPageReward', { chapter: 3 });
  await tap('clickBag');
  expect(read('bagList')).toContain('星辉石');
  await tap('page_storyPageReward/sheet/close');
  await tap('openRules');
  expect(read('ruleList')).toMatch(/^1\.行纪每天上午10点/);

  await open('page_storyRank');
  const page = see('page_storyRank').getComponent(page_storyRank)!;
  const { rankLabel, chapterLabel, gateLabel } = page.self;
  expect([rankLabel, chapterLabel, gateLabel].map(({ text }) => text)).toEqual(['1', '第三章', '第一关']);
  expect([read('pageLabel'), all('list/item_storyRank').length]).toEqual(['1', 10]);
  const medals = () => all('list/item_storyRank/medal').length;
  const before = medals();
  await tap(all('list/item_storyRank/clickOftenHero')[0]!);
  await pass(0.3);
  expect(medals()).toBe(before - 1);
  page.clickSelfOftenUse();
  expect(page.self.isOpen).toBe(true);
  await tap('page_storyRank/lastPage');
  await pass(0.1);
  expect(medals()).toBe(before);
  for (const page of ['2', '3', '4', '4']) {
    await tap('page_storyRank/nextPage');
    await pass(0.1);
    expect(read('pageLabel')).toBe(page);
  }
});

test('a run that comes farther than it has pictures sees them again', async () => {
  await enterAt({});
  const pictures = endLessMgr.countChapterList().length;
  await open('page_storyTabPage', { chapter: pictures, type: 'endless' });
  expect(all('item_storyPage')).toHaveLength(4);
  expect(read('page_storyTabPage')).toContain(`第${pictures + 1}层`);
  await pass(2);
  expect(all('page_storyTabPage')).toEqual([]);
});

it.each([
  ['s3601', 1, 306, true],
  ['s3601', 1, 305, false],
  ['s3601', 0, 303, true],
  ['s101', 0, 309, true],
])('buff %s at place %i works at %i: %s', async (buff, place, todayPass, works) => {
  await enterAt({ todayPass });
  expect(isInForce(buff, place)).toBe(works);
});

test('enemies come as hurt as they are, those nearest to the middle first', async () => {
  await enterAt({ todayPass: 300, enemyInfo: { roomID: 301, info: { hpList: [0, 55] } } });
  await open('page_stroyHeroTroop', { state: 'story' });
  const page = see('page_stroyHeroTroop').getComponent(page_stroyHeroTroop)!;
  expect(page.enemyList.map(({ hp }) => hp)).toEqual([0, 55, 100, 100, 100]);
  expect(page.enemyLayer.children.map(({ active }) => active)).toEqual([false, true, true, true, true]);
  // The knight who has fallen strengthens nobody.
  expect(page.enemyTags.Knight).toBe(2);
  const rows = [20, 25, 23, 10, 12];
  page.enemyList.forEach((enemy, i) => {
    enemy.y = rows[i]!;
  });
  const coming = vi.spyOn(page, 'moveEnemyAni');
  page.spwanEnemy();
  expect(coming.mock.calls.map(([, { y }, rank, from]) => `${from} ${rank}: ${y}`)).toEqual([
    'up 0: 20',
    'up 1: 23',
    'up 2: 25',
    'down 0: 12',
    'down 1: 10',
  ]);
  await pass(2);
  const pieces = page.enemyLayer.children.map((node) => node.getComponent(item_troopHero)!);
  for (const piece of pieces) expect(piece.node.position).toEqual(piece.getPlace());
});
