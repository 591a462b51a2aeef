import { beforeEach, expect, it, vi } from 'vitest';
import { all, enter, pass, read, see, show, tap } from '../../tests/support/playing';
import { silence } from '../../tests/support/silence';
import { cfgMgr } from '../core/cfgMgr';
import { SEEDTYPE } from '../core/constants';
import { dataMgr } from '../core/store/dataMgr';
import { toolMgr } from '../core/toolMgr';
import { instantiate, prefabs } from '../engine';
import { TeamTabs } from './screens/TeamTabs';
import { TowerTalk } from './screens/TowerTalk';
import { countHealth, getRGBColor } from './teamHealth';
import { describeRoomBuff, nextEscapeBuff } from './towerRules';

beforeEach(silence);

const team = (...rates: number[]) => rates.map((hp, pos) => ({ pos, x: 1, y: 1, hp }));

it.each([
  [team(100, 50, 0), 50, 0.5, '#ffff00'],
  [team(100, 100), 100, 1, '#00ff00'],
  [team(1, 0), 0, 0, '#757575'],
  [team(0, 0), 0, 0, '#757575'],
  [team(30, 20), 25, 0.3, '#ff8000'],
  [team(80, 70), 75, 0.8, '#80ff00'],
  [team(), -1, 0, undefined],
])('%o shows how hurt it is', (slots, percent, share, color) => {
  expect([countHealth(slots), getRGBColor(percent)]).toEqual([{ percent, share }, color]);
});

it('whoever flees again is more ashamed, until he can be no more', async () => {
  await enter({ advanced: true });
  const buffs = (dataMgr.towerData.towerLineUps[1].buffs = {} as Record<string, number>);
  const shame = ['B1005', 'B1006', 'B1007', undefined].map((buff) => {
    const next = nextEscapeBuff();
    if (buff) buffs[buff] = 999;
    return next;
  });
  expect(shame).toEqual(['B1005', 'B1006', 'B1007', undefined]);
  expect(describeRoomBuff('B1004')).toBe('物理防御提高50，魔法防御提高50。');
});

it('a talk is written letter by letter, and leads by answers and chance to its result', async () => {
  await enter({ advanced: true });
  await prefabs.load('page_challengeLayer');
  const talk = show(instantiate(prefabs.get('TowerTalk')!)).getComponent(TowerTalk)!;
  const [speaker, { Name }] = Object.entries(cfgMgr.getData('NPC'))[0]!;
  cfgMgr.getData('Talk')[99] = {
    GSID: 99,
    Stages: [
      [1, '天黑了。', 1],
      [2, Number(speaker), '谁在那里？', 2],
      [3, 1, 2],
      [5, '30*4', '70*5'],
      [4, 0],
      [4, 1],
    ],
    Choices: { 1: ['是我。', 3], 2: ['没有人。', 4] },
    Awards: { 0: {}, 1: {} },
  };
  const results: number[] = [];
  talk.over = (_, result) => void results.push(result);
  for (const [draw, result] of [
    [0.25, 0],
    [0.3, 1],
    [0.5, 1],
  ] as const) {
    const draws = vi.spyOn(toolMgr, 'seededRandom').mockReturnValue(draw);
    talk.play(99);
    await pass(0.12);
    expect(read('label_asideTalk')).toBe('天黑');
    await tap(talk.node);
    await pass(0.12);
    expect([read('talkName'), talk.label_asideTalk.text, read('told')]).toEqual([Name, '', '天黑了。']);
    await pass(0.5);
    await tap(all('AnswerButton')[0]!);
    // Meanwhile the camp may draw its next wave, from slots of its own.
    expect(draws.mock.calls.filter(([slot]) => slot === SEEDTYPE.defult)).toHaveLength(1);
    await tap('clickResult');
    expect(results.at(-1)).toBe(result);
    draws.mockRestore();
  }
  expect(see('talkHead').active).toBe(true);
});

it('a run may lack a team', async () => {
  await enter({ advanced: true });
  await prefabs.load('page_challengeLayer');
  const tabs = show(instantiate(prefabs.get('TeamTabs')!)).getComponent(TeamTabs)!;
  tabs.showHealth([team(100), team(50, 0), team()]);
  expect(tabs.states.map(({ text }) => text)).toEqual(['100%', '25%', '空']);
});
