import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { hold, pass, read, show, tap } from '../../../tests/support/headless';
import { enterAs, heroAt } from '../../../tests/support/player';
import { loadTables } from '../../../tests/support/tables';
import { BATTLETYPE } from '../../core/battleKinds';
import { EventType, eventMgr } from '../../core/eventMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { Node } from '../../engine';
import { takeCell } from '../../widgets/cells';
import { countTag } from '../team';
import { ChooseState } from '../teamCell';
import { item_team } from './item_team';
import { item_teamTag } from './item_teamTag';
import { item_teamTroop } from './item_teamTroop';

const { Choose, Normal } = ChooseState;
const THREE_TEAMS = 6;

let list: Node;
let told: string[];

beforeAll(loadTables);
beforeEach(() => {
  eventMgr.init();
  enterAs(({ heroBag }) => {
    heroBag.heroes = [heroAt(0, 10101), heroAt(1, 10105), null, heroAt(3, 10103)];
  });
  dataMgr.setEditTeamsNum(BATTLETYPE.GATE_BATTLE, THREE_TEAMS);
  dataMgr.groups[THREE_TEAMS]!.teams[1]!.heroes = [
    { pos: 1, x: 1, y: 1 },
    { pos: 2, x: 5, y: 1 },
    // Where the first stands already
    { pos: 0, x: 2, y: 1 },
    { pos: 3, x: 7, y: 1 },
  ];
  list = show(new Node('list'));
  told = [];
  vi.spyOn(console, 'error').mockImplementation(() => {});
  for (const key of ['clickTeam', 'keepTouchTeam', 'clickTeamTroop', 'keepTouchTeamTroop'] as const) {
    eventMgr.addEvent(EventType.ClickTeam, key, (cell) => told.push(`${key} ${cell.getOrderIndex()}`));
  }
});

it('sets the teams side by side; two make way for the chosen one', async () => {
  const places = async (chosen: number) => {
    const tabs = [1, 2, 3].map((i) => {
      const tab = takeCell(item_team, list);
      tab.init('three', i === chosen ? Choose : Normal, i, i, chosen);
      return tab;
    });
    await pass(0.3);
    return tabs.map(({ node }) => node.x);
  };
  expect([await places(1), await places(2), await places(3)]).toEqual([
    [-220, 25, 244],
    [-245, 0, 244],
    [-245, -25, 220],
  ]);
});

it.each([
  ['three', '22/30', ['clickTeam 2', 'keepTouchTeam 2']],
  ['single', '22/30', []],
  ['idle', '', []],
] as const)('shows the space of a team, and hears of fingers only among three: %s', async (mode, space, heard) => {
  dataMgr.playerData.PropsBag[9911] = 30;
  const tab = takeCell(item_team, list);
  tab.init(mode, Normal, 2, 2);
  await pass(0.3);
  await tap(tab.node);
  await hold(tab.node, 0.15);
  expect([read('item_team'), told, tab.clickEnable]).toEqual([space, heard, mode === 'three']);
});

it('draws the heroes of a team that are there and have room', async () => {
  const row = takeCell(item_teamTroop, list);
  row.init('three', Choose, 2, 3);
  expect(row.battleNdoe.children).toHaveLength(2);
  expect(row.fightLabel.text).not.toBe('0');
  expect(row.workTags.slice(0, 2)).toEqual([
    { GSID: 'Human', count: 3, workCount: 1 },
    { GSID: 'Knight', count: 1, workCount: 0 },
  ]);
  await pass(0.3);
  expect(row.node.y).toBe(-198);
  await tap(row.node);
  await hold(row.node, 0.3);
  expect(told.splice(0)).toEqual(['clickTeamTroop 2', 'keepTouchTeamTroop 2']);

  row.init('loop', Normal, 1, 1);
  await pass(0.3);
  await hold(row.node, 0.3);
  expect([row.battleNdoe.children.length, row.fightLabel.text, row.workTags]).toEqual([0, '0', []]);
  expect([row.node.y, told]).toEqual([0, ['clickTeamTroop 1']]);
});

it('a team that is tapped on its way to its place is as large there as the others', async () => {
  const row = takeCell(item_teamTroop, list);
  row.init('three', Choose, 2, 3);
  await pass(0.13);
  await tap(row.node);
  await pass(0.3);
  expect([row.node.y, row.node.scale]).toEqual([-198, 1]);
});

it('orders bonds by their points, and leaves out tags that are none', () => {
  const team = [{ Elf: 1, Human: 2 }, { Magic: 1, Elf: 3, Nothing: 9 }, { Human: 1 }];
  const pieces = team.map((Tags) => ({ getHeroInof: () => ({ Tags }) }));
  expect(countTag(pieces as any).map(({ GSID, count, workCount }) => `${GSID} ${count} ${workCount}`)).toEqual([
    'Elf 4 2',
    'Human 3 1',
    'Magic 1 0',
  ]);
});

it.each([
  [0, 2, '人类 <color=#9a9292>2/3</color>'],
  [2, 7, /^人类 .*3.*#240303>6<.*9.* 7$/],
])('tells how far a bond has come: %d layers', (workCount, count, text) => {
  takeCell(item_teamTag, list).init({ GSID: 'Human', workCount, count });
  if (typeof text === 'string') expect(read('item_teamTag')).toBe(text);
  else expect(read('item_teamTag')).toMatch(text);
});
