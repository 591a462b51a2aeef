/*
 * Checks how talents are told to the player: the numbers put into a description, the intro panel,
 * and the cells from which a talent is chosen. The first test calls the text function directly,
 * while the others build real cells in the entered game and look at the nodes and events that
 * follow.
 */
import { beforeEach, expect, it } from 'vitest';
import { all, enter, hold, open, opened, read, tap } from '../../../tests/support/playing';
import { silence } from '../../../tests/support/silence';
import { cfgMgr } from '../../core/cfgMgr';
import { EventType, eventMgr } from '../../core/eventMgr';
import type { TalentRow } from '../../core/models/heroRows';
import { Node, stage } from '../../engine';
import { item_talent } from '../../heroes/screens/item_talent';
import { describeTalent } from '../../items/talentText';
import { gameScene } from '../../shell/gameScene';
import { takeCell } from '../../widgets/cells';
import { item_chooseTalent } from './item_chooseTalent';

// The returned `restore` is run by vitest after each test, so the silence lasts for one test only.
beforeEach(async () => {
  const restore = silence();
  await enter({ advanced: true });
  return restore;
});

// Keys in the text give way to values, each in its own format: 0.4 becomes 40%, 125 of
// `certainProb` becomes 12.50%, and 110 of `fixQuality` becomes the grade A. Only the first `pHP`
// is replaced, and a value whose key is not in the text changes nothing.
it.each([
  [{ Attri: { pHP: 0.4 } }, 'pHP，pHP', '40%，pHP'],
  [{ Attri: { fixQuality: 110 } }, '至少fixQuality', '至少A'],
  [{ Skill: { certainProb: 125, Time: 1.5 } }, '有certainProb，Time秒', '有12.50%，1.50秒'],
  [{ Attri: { FAR: 125 } }, '不变', '不变'],
])('%o in "%s" reads "%s"', (values, Description, text) => {
  expect(describeTalent({ ...values, Description } as unknown as TalentRow)).toBe(text);
});

it('the talent of a leader shines on its card alone', async () => {
  const leader = Object.values(cfgMgr.getData('Talents')).find(({ Quality }) => Quality === 'T')!;
  const cell = takeCell(item_talent, stage.scene);
  cell.init(leader.GSID);
  // The small cell leaves a leader undecorated, though the panel opened next decorates the same
  // talent.
  expect(cell.decoration.node.active).toBe(false);
  await open('panel_heroTalentIntro', { talentInof: leader });
  expect(all('panel_heroTalentIntro/decoration')).toHaveLength(1);
  expect(read('panel_heroTalentIntro')).toContain(leader.Name);
});

it('a tap chooses one of a hero’s talents, a long press only tells what it does', async () => {
  const row = new Node('row');
  row.parent = gameScene.node;
  const told: [number | null, boolean][] = [];
  const hear = ({ propID, chooseTalent }: item_chooseTalent) => told.push([propID, chooseTalent]);
  eventMgr.addEvent(EventType.ClickProp, 'extractChooseTalent', hear);
  // The cells stand at x −150, 0 and 150, so that each tap meets just one. The last has no talent
  // and is hidden as an empty place.
  const cells = [1011, 1024, null].map((talent, i) => {
    const cell = takeCell(item_chooseTalent, row);
    cell.node.x = (i - 1) * 150;
    cell.init(talent, i);
    if (talent === null) cell.hide(i);
    return cell;
  });
  const chosen = () => cells.map(({ nodeKuang }) => nodeKuang.active);
  await tap(cells[0]!.node);
  await tap(cells[1]!.node);
  await tap(cells[2]!.node);
  // The second tap moved the choice away from the first cell, and the tap on the empty one left it
  // there.
  expect(chosen()).toEqual([false, true, false]);
  await hold(cells[0]!.node, 0.7);
  await opened('panel_heroTalentIntro');
  expect(chosen()).toEqual([false, true, false]);
  // Every press is reported, but the flag is true only for a tap on a real talent; the empty cell
  // and the long press send false.
  expect(told).toEqual([
    [1011, true],
    [1024, true],
    [null, false],
    [1011, false],
  ]);
  eventMgr.removeEvent(EventType.ClickProp, 'extractChooseTalent', hear);
});
