import { beforeEach, expect, it, vi } from 'vitest';
import type { Player } from '../../../server/player';
import { hearNotices } from '../../../tests/support/notices';
import { heroAt } from '../../../tests/support/player';
import { all, drag, enter, hold, open, opened, pass, read, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { BATTLETYPE, TEAMNAME } from '../../core/battleKinds';
import { EventType, eventMgr } from '../../core/eventMgr';
import type { LineUpSlot } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { type Node, type Point, stage, touches } from '../../engine';
import { item_heroHeadUI } from '../../heroes/screens/item_heroHeadUI';
import { panel_hero } from '../../heroes/screens/panel_hero';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { type EditorType, page_heroTroop } from './page_heroTroop';

/** By their places in the bag. All but the dragon are two cells wide. */
const [LEON, MOREL, KIKI, LONE, KNIGHT, DRAGON] = [0, 1, 2, 3, 4, 5];
const heroes = [10101, 10102, 10103, 10104, 10105, 10841, 10202, 10233];

let player: Served;
let page: page_heroTroop;
const notices = hearNotices();

beforeEach(silence);
beforeEach(async () => {
  player = await enter({ change: prepare });
});

function prepare({ heroBag, playerData }: Player): void {
  heroBag.heroes = heroes.map((id, pos) => heroAt(pos, id));
  playerData.NEW_PLAYER = false;
  Object.assign(playerData.PropsBag, { 9911: 30, 9119: 1000 });
  playerData.groups[1]!.teams[0]!.heroes = [slot(LEON, 1, 1), slot(MOREL, 4, 1), slot(KIKI, 7, 1)];
  playerData.exploreLineUp.heroes = [slot(LEON, 4, 2)];
}

const slot = (pos: number, x: number, y: number): LineUpSlot => ({ pos, x, y });

async function edit(type: EditorType, cb?: () => void): Promise<void> {
  await open('page_heroTroop', { type, cb });
  page = see('page_heroTroop').getComponent(page_heroTroop)!;
  await pass(0.5);
}

async function close(): Promise<void> {
  await tap('page_heroTroop/closeClick');
  await pass(0.3);
}

const texts = (slots: LineUpSlot[]) => slots.map(({ pos, x, y }) => `${pos}: ${x} ${y}`);
const shown = () => texts(page.board.pieces.map((piece) => piece.getLineUp()));
const stored = (group = 1, team = 1) => texts(player.player.playerData.groups[group]!.teams[team - 1]!.heroes);
const listed = () => page.heroes.showListdata.map((hero) => heroes.indexOf(Number(hero.b[0])));
const piece = (pos: number) => page.board.pieces.find((each) => each.getHeroBagPos() === pos)!.node;
const cell = (pos: number) =>
  all('item_heroHeadUI').find(
    (node) => node.getComponent(item_heroHeadUI)!.getHeroData() === dataMgr.heroBag.heroes[pos],
  )!;

/** Holds a piece or a cell, and lets go where the middle of a piece of two cells that begins there would be. */
async function carry(node: Node, x: number, y: number, seconds = 0.4): Promise<void> {
  const from = stage.toWindow(node.toScreen(node.middle));
  const to = stage.toWindow(page.board.grid.toScreen({ x: 50 * x, y: 50 * y }));
  expect(touches.start(0, from.x, from.y)).not.toEqual([]);
  await pass(0.3);
  touches.move(0, to.x, to.y);
  await pass(0.1);
  touches.end(0, to.x, to.y);
  await pass(seconds);
}

it('heroes are dragged in, moved and dragged out; who has no room goes back where he was', async () => {
  await edit('single');
  expect([read('item_team'), listed()]).toEqual(['1 14/30', [5, 4, 7, 3, 6]]);

  await carry(cell(LONE), 10, 3);
  expect([shown(), listed()]).toEqual([
    ['0: 1 1', '1: 4 1', '2: 7 1', '3: 10 3'],
    [5, 4, 7, 6],
  ]);
  expect(read('item_team')).toBe('1 22/30');
  await carry(piece(LEON), 1, 5);
  await carry(piece(MOREL), 7, 2);
  await carry(piece(MOREL), 14, 8);
  expect(notices.splice(0)).toEqual(['错误的位置', '错误的位置']);
  expect(shown()).toEqual(['0: 1 5', '2: 7 1', '3: 10 3', '1: 4 1']);

  await carry(cell(KNIGHT), 12, 6);
  await carry(cell(6), 7, 2);
  expect(notices.splice(0)).toEqual(['阵容人口不足', '错误的位置']);
  expect([shown().length, listed()]).toEqual([4, [5, 4, 7, 6]]);

  await carry(piece(LEON), 7, -8);
  expect([shown(), listed()]).toEqual([
    ['2: 7 1', '3: 10 3', '1: 4 1'],
    [5, 4, 7, 6, 0],
  ]);
  expect(page.getCapCom()!.nodeCap.active).toBe(true);
  await close();
  expect(stored()).toEqual(['2: 7 1', '3: 10 3', '1: 4 1']);
});

it('a team that comes to the board quickly keeps its places and its captain', async () => {
  player.player.playerData.groups[6]!.teams[0]!.heroes = [LEON, MOREL, KIKI].map((pos, i) => slot(pos, 1 + 3 * i, 1));
  await player.enter();
  await edit('single');
  // Who has just been set down still glides to his cells.
  await carry(piece(LEON), 3, 6, 0.02);
  await tap('three');
  await pass(0.5);
  expect(page.board.pieces.map(({ node }) => node.position)).toEqual([50, 200, 350].map((x) => ({ x, y: 50 })));

  // The others still drop in.
  await tap('single');
  await tap('three');
  const from = stage.toWindow(cell(LONE).toScreen(cell(LONE).middle));
  const to = stage.toWindow(page.board.grid.toScreen({ x: 500, y: 150 }));
  touches.start(0, from.x, from.y);
  touches.move(0, from.x + 60, from.y);
  touches.move(0, to.x, to.y);
  touches.end(0, to.x, to.y);
  await pass(0.5);
  expect(shown()).toEqual(['0: 1 1', '1: 4 1', '2: 7 1', '3: 10 3']);
});

it('a piece follows the finger that took it, whatever others do', async () => {
  await edit('single');
  const at = (node: Node) => stage.toWindow(node.toScreen(node.middle));
  const [from, tab, list] = [piece(MOREL), see('three'), see('nodeHeroList')].map(at) as [Point, Point, Point];
  touches.start(0, from.x, from.y);
  await pass(0.1);
  touches.start(1, list.x, list.y);
  await pass(0.15);
  touches.end(1, list.x, list.y);
  touches.start(1, tab.x, tab.y);
  touches.end(1, tab.x, tab.y);
  const to = stage.toWindow(page.board.grid.toScreen({ x: 150, y: 300 }));
  touches.move(0, to.x, to.y);
  touches.end(0, to.x, to.y);
  await pass(0.3);
  expect([page.editorType, shown()]).toEqual(['single', ['0: 1 1', '2: 7 1', '1: 3 6']]);

  // A card that is no longer one of three can't be dragged.
  await tap('three');
  await pass(0.5);
  const card = at(all('item_team')[1]!);
  const single = at(see('single'));
  touches.start(0, card.x, card.y);
  touches.start(1, single.x, single.y);
  touches.end(1, single.x, single.y);
  await pass(0.3);
  touches.end(0, card.x, card.y);
  await pass(0.3);
  expect(dataMgr.groups[1]!.order).toEqual([1]);
});

it('what is being arranged stays while a lost line is mended, and is saved then', async () => {
  await edit('single');
  await carry(piece(LEON), 1, 5);
  player.drop('settingHandle.resetPlayerName');
  let isMended = false;
  serverMgr.resetPlayerName('沼泽里的鹅', () => {
    isMended = true;
  });
  await until(() => isMended);
  await close();
  expect(stored()).toEqual(['0: 1 5', '1: 4 1', '2: 7 1']);
});

it('bonds and power follow each move', async () => {
  await edit('single');
  const works = () => page.bonds.workTagParent.children.length;
  const power = page.fightLabel.text;
  expect([read('workTagParent'), works()]).toEqual([expect.stringContaining('人类'), 1]);
  await carry(piece(KIKI), 7, -8);
  expect([works(), read('tagParent')]).toEqual([0, expect.stringContaining('人类 <color=#9a9292>2/3')]);
  expect(page.fightLabel.text).not.toBe(power);
});

it.each([
  ['before', false],
  ['after', true],
])('a hero who is raised strengthens the team, if the answer comes %s his dialog closes', async (_when, isLate) => {
  await edit('single');
  await pass(1);
  const power = () => Number(page.fightLabel.text);
  const before = power();
  await tap(piece(MOREL));
  await opened('panel_hero');
  const release = player.hold('heroCultivate.makeHeroLevelUp');
  await tap('panel_hero/btn_levelUp');
  if (!isLate) release();
  await pass(0.1);
  see('panel_hero').getComponent(panel_hero)!.closeClick();
  release();
  await until(() => power() > before);
});

it('each preset keeps its team, and an opener hears when the editor closes', async () => {
  const cb = vi.fn();
  await edit('single', cb);
  await carry(piece(LEON), 1, 5);
  await tap('presetMenu');
  await tap(all('presetMenu/menuEntry')[2]!);
  await pass(0.5);
  expect([read('presetMenu/text'), shown(), stored()]).toEqual(['小队预设3', [], ['0: 1 5', '1: 4 1', '2: 7 1']]);
  expect(listed()).toHaveLength(8);
  await carry(cell(DRAGON), 4.1, 4.1);
  await tap('three');
  await pass(0.5);
  expect([read('presetMenu/text'), stored(3)]).toEqual(['军团预设1', ['5: 3 3']]);
  await tap('idle');
  await tap('single');
  await pass(0.5);
  expect([read('presetMenu/text'), shown()]).toEqual(['小队预设1', ['0: 1 5', '1: 4 1', '2: 7 1']]);
  const send = vi.spyOn(serverMgr, 'requestServer');
  await close();
  expect([send.mock.calls.length, cb.mock.calls.length, all('page_heroTroop')]).toEqual([0, 1, []]);
});

it('three teams share no hero, and change places', async () => {
  await edit('three');
  await carry(cell(LEON), 1, 1);
  await tap(all('item_team')[1]!);
  await pass(0.5);
  expect([shown(), listed()]).toEqual([[], [5, 4, 7, 3, 6, 1, 2]]);
  await carry(cell(MOREL), 3, 3);
  const [first] = page.teams.teamChooseParent.children;
  await drag(first!, { x: 440 }, 0.6);
  await pass(0.3);
  expect([page.teams.getOrder(), page.teams.clickTeamNum, shown()]).toEqual([[2, 3, 1], 3, ['0: 1 1']]);
  const byPlace = [...page.teams.teamChooseParent.children].sort((a, b) => a.x - b.x);
  expect(byPlace.map((card) => card.search('label_teamIndex')!.display)).toMatchObject(
    [1, 2, 3].map((n) => ({ text: `${n}` })),
  );
  // Another preset comes to the board, and the order isn't forgotten.
  await tap('presetMenu');
  await tap(all('presetMenu/menuEntry')[1]!);
  await pass(0.5);
  expect(player.player.playerData.groups[6]!.order).toEqual([2, 3, 1]);
  expect([stored(6, 1), stored(6, 2)]).toEqual([['0: 1 1'], ['1: 3 3']]);
});

it('three teams are still on the board after a look at a gate, which a single one fights', async () => {
  await edit('three');
  page.clickSortTeamType('2');
  await open('panel_challenge', { intoPage: 'snow', gateNum: 0 });
  await tap('panel_challenge/closeClick');
  await pass(0.3);
  expect([dataMgr.getEditTeamsNum(BATTLETYPE.GATE_BATTLE), read('presetMenu/text')]).toEqual([7, '军团预设2']);
});

it('explorers keep to their block, and to themselves', async () => {
  await edit('idle');
  expect([shown(), listed()]).toEqual([['0: 4 2'], [5, 4, 7, 3, 6, 1, 2]]);
  await carry(cell(DRAGON), 8.1, 4.1);
  await carry(piece(LEON), 3, 2);
  await carry(cell(KNIGHT), 4, 6);
  expect([notices.splice(0), shown()]).toEqual([['错误的位置'], ['0: 4 2', '5: 7 3', '4: 4 6']]);
  await close();
  expect(texts(player.player.playerData.exploreLineUp.heroes)).toEqual(['0: 4 2', '5: 7 3', '4: 4 6']);
  expect(stored()).toHaveLength(3);
});

it('another captain is appointed, unless the player thinks better of it', async () => {
  await edit('single');
  await tap('switchAppointmentCap');
  expect(all('item_heroHeadUI')).toEqual([]);
  expect(read('CaptainDetail')).toContain('民兵里昂');
  await hold(piece(KIKI), 0.4);
  expect(read('CaptainDetail')).toContain('学徒琪琪');
  await tap('closeAppointmentCap');
  expect(shown()[0]).toBe('0: 1 1');

  await tap('switchAppointmentCap');
  await tap(piece(KIKI));
  await tap('switchAppointmentCap');
  await pass(0.3);
  expect([shown(), stored()]).toEqual([
    ['2: 7 1', '1: 4 1', '0: 1 1'],
    ['2: 7 1', '1: 4 1', '0: 1 1'],
  ]);

  // A new board shows its own captain, and nobody chosen before is appointed.
  await tap('switchAppointmentCap');
  await tap(piece(MOREL));
  page.refreshTroopBattle(false);
  expect(read('CaptainDetail')).toContain('学徒琪琪');
  await tap('switchAppointmentCap');
  expect(shown()[0]).toBe('2: 7 1');
});

it('the list is narrowed by tags and put in order', async () => {
  await edit('single');
  const chips = () => all('item_fliterHero/fliterTagList/tagChip');
  await tap('switchFliter');
  await tap(chips().find((chip) => textOf(chip) === '骑士')!);
  expect([listed(), page.filter.sheet.active]).toEqual([[KNIGHT], false]);
  await tap('switchFliter');
  expect(chips().map(textOf)).toEqual(['人类', '普通体型']);
  await tap('switchFliter');
  await tap(all('deteleTagList/tagChip')[0]!);
  expect(listed()).toHaveLength(5);
  await tap('clickSort');
  expect(listed()).toEqual([6, 3, 7, 4, 5]);
  // Whoever is dragged out finds the board uncovered.
  await tap('switchFliter');
  await carry(cell(LONE), 10, 3);
  expect([shown().length, page.filter.sheet.active]).toEqual([4, false]);
  // Tags are chosen for one visit.
  await tap('switchFliter');
  await tap(chips()[0]!);
  await close();
  await edit('single');
  expect([listed().length, all('deteleTagList/tagChip')]).toEqual([4, []]);
});

const textOf = (chip: Node) => (chip.find('nameLabel')!.display as unknown as { text: string }).text;

it('who leaves the bag leaves the teams', async () => {
  await edit('single');
  dataMgr.delHeroes([MOREL]);
  eventMgr.dispatchEvent(EventType.DelHeroes, 'troopHero');
  page.updateHeroFight();
  await tap('clearTroop');
  await pass(0.2);
  expect([shown(), stored(), dataMgr.groups[1]!.teams[0]!.heroes]).toEqual([[], [], []]);
});

it('all stands after a reload as it was left, and the next battle begins so', async () => {
  await edit('single');
  await carry(cell(LONE), 10, 3);
  await carry(piece(MOREL), 2, 7);
  await tap('switchAppointmentCap');
  await tap(piece(LONE));
  await tap('switchAppointmentCap');
  await close();

  await player.enter();
  await stage.load('Game');
  await pass(1);
  await until(() => gameScene.clickEnable);
  await edit('single');
  const left = ['3: 10 3', '2: 7 1', '1: 2 7', '0: 1 1'];
  expect([...shown()].sort()).toEqual([...left].sort());
  expect(shown()[0]).toBe(left[0]);
  await close();

  await open('panel_challenge', { intoPage: 'dialog', gateNum: 7 });
  await tap('btn_start');
  await until(() => gameScene.getGameBattle()?.getBattleMgrObj()?.getTeamByName(TEAMNAME.PLAYER));
  const fighters = gameScene.getGameBattle().getBattleMgrObj()!.getTeamByName(TEAMNAME.PLAYER)!.getTeamHeroes();
  const [leader] = fighters;
  const places = fighters.map((fighter) => {
    const { x, y } = fighter.oriData;
    return slot(heroes.indexOf(Number(fighter.getHeroId())), x, y - leader!.oriData.y + 3);
  });
  expect(texts(places)).toEqual(stored());
});
