import { beforeEach, expect, it } from 'vitest';
import { hearNotices } from '../../tests/support/notices';
import { all, enter, open, opened, pass, read, see, tap, until } from '../../tests/support/playing';
import { silence } from '../../tests/support/silence';
import { FavoType } from '../core/constants';
import { dataMgr } from '../core/store/dataMgr';
import type { FactionRecord } from '../core/store/playerData';
import { gameScene } from '../shell/gameScene';
import { getOrganizeFavoType, tellBuffs } from './heldBuffs';
import type { FavourRope } from './screens/FavourRope';

const notices = hearNotices();

beforeEach(silence);

const heads = () => all('FactionBox').map((box) => box.search('heads')!.children.length);

/** Enters with a faction that stands so to the player. */
async function stand(favour: number, flags: Partial<FactionRecord['relationsFlag'][string]> = {}): Promise<void> {
  await enter({
    change: ({ playerData: { NPCaEvents } }) => {
      NPCaEvents.knownedNPC = ['undead'];
      NPCaEvents.relations = { undead: favour };
      NPCaEvents.relationsFlag = { undead: { active: false, native: false, ...flags } };
      NPCaEvents.buffs = { undead: {} };
    },
  });
}

it('nobody thinks anything of a new player yet', async () => {
  await enter({ change: ({ playerData }) => Object.assign(playerData.NPCaEvents, { knownedNPC: [], NPCLetters: [] }) });
  await open('page_castle_new');
  expect(heads()).toEqual([0, 0, 0]);
  expect(all('FactionBox').map((box) => read(box.path.split('/').at(-1)))[0]).toBe('敌对势力');
  expect(read('noneNode')).toBe('暂无任何加成');
  expect([all('notic'), all('dot')]).toEqual([[], []]);
  await tap('showMail');
  expect(notices).toEqual(['没有信封']);
  await tap('closeClick');
  expect(all('page_castle_new')).toEqual([]);
});

it('letters are opened one after another, and what lies in each of them counts', async () => {
  const letters = [
    { ID: '9', level: 1 },
    { ID: '1', level: 2 },
    { ID: '3', level: 3 },
  ];
  const player = await enter({
    advanced: true,
    change: ({ playerData: { NPCaEvents } }) => {
      NPCaEvents.NPCLetters = letters;
      NPCaEvents.knownedNPC = NPCaEvents.knownedNPC.filter((faction) => faction !== 'demons');
      for (const id of Object.keys(NPCaEvents.letterTimes!)) NPCaEvents.letterTimes![id] = Date.now();
    },
  });
  await open('page_castle_new');
  expect([heads(), all('BuffBlock').length, read('dot')]).toEqual([[0, 0, 8], 8, '3']);
  const before = player.count(9903);
  await tap('notic');
  await until(() => all('FactionLetter').length > 0);
  await pass(1);
  expect(read('FactionLetter')).toMatch(/^未知 .*羽毛笔/);
  for (const left of ['1', '']) {
    await tap('nextLetter');
    await pass(1);
    expect(all('dot').length > 0 ? read('dot') : '').toBe(left);
  }
  expect(all('nextLetter')).toEqual([]);
  expect([player.count(9903) - before, dataMgr.getPropNumById(9903)]).toEqual([12000, player.count(9903)]);
  expect(read('FactionLetter')).toContain('x6000');
  await tap('letterView');
  expect(all('FactionLetter')).toEqual([]);
});

it('what lies in a letter counts, even if this game cannot read it yet', async () => {
  await enter({
    change: ({ playerData: { NPCaEvents } }) => {
      NPCaEvents.NPCLetters = [{ ID: 'newer', level: 1 }];
    },
  });
  await open('page_castle_new');
  await tap('notic');
  await until(() => all('FactionLetter').length > 0);
  await pass(1);
  expect([read('FactionLetter'), all('dot')]).toEqual([expect.stringMatching(/^未知 .*x2000/), []]);
});

it.each([
  [-1200, {}, FavoType.bad, '敌对', 0],
  [-500, {}, FavoType.bad, '敌对', 121],
  [-499, {}, FavoType.nor, '中立', 121],
  [250, {}, FavoType.nor, '中立', 302.5],
  [500, {}, FavoType.good, '友好', 363],
  [1500, {}, FavoType.good, '友好', 484],
  [-260, { native: true }, FavoType.bad, '敌对', 179],
  [-500, { native: true }, FavoType.bad, '战争', 121],
  [500, { active: true }, FavoType.good, '结盟', 363],
])('a favour of %i with %o', async (favour, flags, type, state, place) => {
  await stand(favour, flags);
  expect(getOrganizeFavoType('undead')).toBe(type);
  await open('panel_castlePeople', { ID: 'undead' });
  expect(read('infoCard')).toContain(`${favour} ${state}`);
  expect(Math.round(see('cursor').x + 242)).toBe(Math.round(place));
});

it('what waits on the way to an alliance is told on the rope', async () => {
  await stand(620, { native: true });
  await open('panel_castlePeople', { ID: 'undead' });
  const rope = see('FavourRope').getComponent<FavourRope>('FavourRope')!;
  expect(rope.pointsData.map(({ x, favoValue, over }) => [x, favoValue, over])).toEqual([
    [0, -1000, true],
    [363, 500, false],
    [484, 1000, false],
  ]);
  const [first, second] = all('FavourPoint');
  await tap(first!);
  await pass(0.1);
  await tap(second!);
  await pass(0.5);
  expect([read('content/relation'), first!.active, second!.active]).toEqual(['关系：-1000', false, true]);
  await tap(second!);
  await pass(0.6);
  expect([read('content/relation'), first!.active, second!.active]).toEqual(['关系：500', true, false]);
  await pass(0.2);
  await tap(first!);
  await pass(0.6);
  await tap('gift');
  await opened('panel_noneEquipInfo');
});

it('the story lies on the other card, and stays on top for the next faction', async () => {
  await stand(0);
  await open('panel_castlePeople', { ID: 'undead' });
  await tap('tabPage');
  expect(all('closeClick').filter((node) => node.path.includes('castlePeople'))).toEqual([]);
  await pass(0.7);
  await tap('panel_castlePeople/closeClick');
  await open('panel_castlePeople', { ID: 'elves' });
  expect(read('storyCard')).toContain('王庭议事');
  expect(see('storyCard').siblingIndex).toBeGreaterThan(see('infoCard').siblingIndex);
  expect(gameScene.nowPanel.length).toBe(1);
});

it('buffs are told with their numbers; those that nobody knows are left out', () => {
  const [first, ...more] = tellBuffs({ OB131: 2, OB999: 1, OB104: 1 });
  expect([first!.text, first!.up]).toEqual(['探索获得的知识种子提高10%。', 1]);
  expect(more.map(({ text, up }) => [text, up])).toEqual([['雇佣英雄的价格降低5%。', -1]]);
});
