import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { describePlayer } from '../../../server/player';
import { AskingPlayer } from '../../../tests/support/asking';
import { all, drag, hold, pass, read, show, tap } from '../../../tests/support/headless';
import { loadTables } from '../../../tests/support/tables';
import { EventType, eventMgr } from '../../core/eventMgr';
import { managers } from '../../core/managers';
import { dataMgr } from '../../core/store/dataMgr';
import { instantiate, Node, prefabs, stage } from '../../engine';
import { serverMgr } from '../../net/serverMgr';
import { page_noviceLineup } from './page_noviceLineup';

let me: AskingPlayer;
let page: page_noviceLineup;
const closeCb = vi.fn();
let notices: string[];
/** Requests that the server has not answered yet */
let requests: { record: any; answer: (works: boolean) => void }[];

beforeAll(async () => {
  await loadTables();
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.spyOn(managers.noticeMgr, 'show').mockImplementation((_, text) => notices.push(text));
  vi.spyOn(serverMgr, 'requestServer').mockImplementation(({ route, paramentData: record, success, fail }) => {
    const method = route.replace('gameLogic.', '');
    const answer = (works: boolean) =>
      works ? success?.(structuredClone(me.askAnything(method, record))) : fail?.({ code: 1000 });
    requests.push({ record, answer });
  });
});

beforeEach(async () => {
  me = new AskingPlayer();
  dataMgr.setServerData(structuredClone(describePlayer(me.player, Date.now())));
  [notices, requests] = [[], []];
  closeCb.mockClear();
  const screens = new Node('screens');
  Object.assign(screens, stage.size);
  show(screens);
  const node = instantiate(prefabs.get('page_noviceLineup')!);
  node.parent = screens;
  page = node.getComponent(page_noviceLineup)!;
  page.onShow({ type: 'show', closeCb });
  await pass(1);
});

afterEach(() => page.destroyPage());

async function chooseTroop(index: number): Promise<void> {
  await tap(all('item_noviceTroop')[index]!);
  await pass(1.1);
}

async function goExploring(): Promise<void> {
  await chooseTroop(0);
  await tap('open3Panel');
  await pass(0.3);
}

const offered = () => all('item_heroHeadUI').length;
const team = () => page.smallNdoe.pieces.map((piece) => piece.getStartPos());

it('begins with a troop, and tells what its bond does', async () => {
  expect(all('item_noviceTroop')).toHaveLength(4);
  await chooseTroop(1);
  expect(read()).toContain('确认您的初始阵容');
  expect(read('infoPanel')).toContain('月林巡行者');
  expect(read('bonds')).toBe('(2)攻速与能量回复提升6%。 (4)攻速与能量回复提升12%。 (6)攻速与能量回复提升20%。');
  expect(page.battleNode.pieces).toHaveLength(5);
  await hold(page.battleNode.pieces[1]!.node, 0.3);
  expect(notices).toEqual(['英雄不可移动']);
  await tap('close2Panel');
  await pass(1);
  expect(all('item_noviceTroop')).toHaveLength(4);
});

it('makes the heroes with which the player begins, once', async () => {
  await goExploring();
  await tap('enterGame');
  expect(notices.splice(0)).toEqual(['您必须在下列五位英雄中选择三位编入探索小队']);
  for (let i = 0; i < 3; i++) await tap(all('item_heroHeadUI')[0]!);
  expect([offered(), team().slice(2)]).toEqual([
    2,
    [
      { x: 4, y: 2 },
      { x: 4, y: 4 },
      { x: 6, y: 4 },
    ],
  ]);

  await tap('enterGame');
  await tap('enterGame');
  expect(requests).toHaveLength(1);
  requests[0]!.answer(false);
  expect(page.node.active).toBe(true);
  await tap('enterGame');
  expect(requests[1]!.record).toEqual({
    oriTroopName: 'human',
    pickHeroes: { swordsman: { x: 4, y: 2 }, archer: { x: 4, y: 4 }, mage: { x: 6, y: 4 } },
  });
  requests[1]!.answer(true);
  expect([dataMgr.getAllHeroNum(), dataMgr.exploreLineUp.heroes.length]).toEqual([10, 5]);
  expect([page.node.active, closeCb.mock.calls.length, requests.length]).toEqual([false, 1, 2]);
});

it('lets heroes be dragged to their places, around, and back', async () => {
  const guide = vi.fn();
  eventMgr.addEvent(EventType.GuideClick, 'click', guide);
  await goExploring();
  const { grid } = page.smallNdoe;
  const cell = (x: number, y: number) => grid.toScreen({ x: 50 * x, y: 50 * y });
  const dragTo = async (node: Node, x: number, y: number) => {
    const [from, to] = [node.toScreen(node.middle), cell(x, y)];
    await drag(node, { x: to.x - from.x, y: to.y - from.y }, 0.6);
    await pass(0.2);
  };
  await dragTo(all('item_heroHeadUI')[4]!, 10, 3);
  expect([offered(), team()[2], guide.mock.calls.length]).toEqual([4, { x: 10, y: 3 }, 1]);
  const wolf = page.smallNdoe.pieces[2]!;
  await dragTo(wolf.node, 4, 5);
  expect(team()[2]).toEqual({ x: 4, y: 5 });
  // Somebody stands there, and beyond the third row from the top explorers don't go.
  await dragTo(wolf.node, 7, 6);
  await dragTo(wolf.node, 1, 1);
  expect([team()[2], notices.splice(0)]).toEqual([{ x: 4, y: 5 }, ['错误的位置', '错误的位置']]);
  await dragTo(wolf.node, 7, -4);
  expect([offered(), team().length, guide.mock.calls.length]).toEqual([5, 2, 1]);
  expect(all('item_heroHeadUI')[4]!.getComponent('item_heroHeadUI')).toMatchObject({ heroData: wolf.getHeroData() });
  eventMgr.removeEvent(EventType.GuideClick, 'click', guide);
});

it('takes a slow tap for a tap, and nobody beyond the fifth', async () => {
  await goExploring();
  for (let i = 0; i < 3; i++) await hold(all('item_heroHeadUI')[0]!, 0.3);
  expect([offered(), team().length]).toEqual([2, 5]);
  await tap('node_mask');
  expect(notices).toEqual(['探索小队已编入三位英雄']);
  await tap('close3Panel');
  await pass(0.3);
  await tap('open3Panel');
  await pass(0.3);
  expect([offered(), team().length]).toEqual([5, 2]);
});
