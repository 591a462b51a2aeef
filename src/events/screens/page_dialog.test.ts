import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { hearNotices } from '../../../tests/support/notices';
import { passAllMaps } from '../../../tests/support/player';
import { all, appears, enter, hold, open, pass, read, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { cfgMgr } from '../../core/cfgMgr';
import { CURRENCY_ID } from '../../core/constants';
import { onHookState } from '../../core/managers';
import type { Stage } from '../../core/store/factionRows';
import { toolMgr } from '../../core/toolMgr';
import { stage } from '../../engine';
import { OnHook } from '../../exploration/OnHook';
import type { panel_recruitHero } from '../../heroes/screens/panel_recruitHero';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { BATTLE, CHANCE, CHOICE, type PlayedEvent, RESULT } from '../eventPaths';
import type { page_dialog } from './page_dialog';

const notices = hearNotices();
let player: Served;

beforeEach(silence);

const page = () => gameScene.pageParent.find('page_dialog')!.getComponent<page_dialog>('page_dialog')!;
const factions = () => player.player.playerData.NPCaEvents;

describe('every event', () => {
  /** At each turn the way that is taken, and at the end the result */
  interface Way {
    turns: number[];
    award: number;
  }

  /** All ways through an event's steps. */
  function waysFrom({ Stages, Choices, Event }: PlayedEvent, step = 0, turns: number[] = []): Way[] {
    const way = Stages[step] as Stage;
    const follow = (steps: number[]) =>
      steps.flatMap((next, turn) => waysFrom({ Stages, Choices, Event } as PlayedEvent, next, [...turns, turn]));
    if (way[0] === RESULT) return [{ turns, award: way[1] }];
    if (way[0] === CHOICE) return follow((way.slice(1) as number[]).map((answer) => Choices[answer]![1]));
    if (way[0] === CHANCE) return follow((way.slice(1) as string[]).map((entry) => Number(entry.split('*')[1])));
    if (way[0] === BATTLE) return follow([Event[way[2]]!, Event[way[3]]!]);
    return waysFrom({ Stages, Choices, Event } as PlayedEvent, way.at(-1) as number, turns);
  }

  beforeAll(async () => {
    silence();
    player = await enter({
      advanced: true,
      change: (player) => {
        passAllMaps(player);
        player.heroBag.maxNum = player.equipBag.maxNum = 9999;
      },
    });
    gameScene.leaveCamp();
    vi.spyOn(OnHook, 'update').mockImplementation(() => {});
  });

  const waits = ['AnswerButton', 'clickIntoBattle', 'clickResult'];

  /** Lets long frames pass, so that hundreds of talks come to their ends, until the page waits for the player. */
  async function listen(): Promise<string> {
    for (let frames = 0; frames < 1000; frames++) {
      stage.frame(0.25);
      const waiting = page().clickEnable && waits.find((path) => all(path).length > 0);
      if (waiting) return waiting;
    }
    throw new Error(`The talk has stopped: ${page().eventID} ${notices} ${read()}`);
  }

  async function take(turns: number[]): Promise<void> {
    const left = [...turns];
    // The camp draws from the same slot.
    const isChance = () => (page() as unknown as { stage: Stage }).stage?.[0] === CHANCE;
    const draw = vi
      .spyOn(toolMgr, 'seededRandom')
      .mockImplementation(() => (isChance() && left.shift() !== 0 ? 0.999 : 0));
    for (let waiting = await listen(); waiting !== 'clickResult'; waiting = await listen()) {
      const turn = left.shift()!;
      if (waiting === 'AnswerButton') await tap(all('AnswerButton')[turn]!);
      else {
        gameScene.closeAllPagePanel();
        await open('page_dialog', { battleBack: true, battleIsWin: turn === 0 });
      }
    }
    draw.mockRestore();
    expect(left).toEqual([]);
  }

  it.each(['NewEvent', 'StaticEvents'] as const)('of %s is played along every branch', async (table) => {
    const eventState = table === 'NewEvent' ? 'common' : 'static';
    for (const [eventID, eventInof] of Object.entries(cfgMgr.getData(table))) {
      for (const way of waysFrom(eventInof)) {
        player.player.playerData.PropsBag[CURRENCY_ID.VIGOUR] = 300;
        Object.assign(factions(), { events: [eventID, null, null], staticEvents: [] });
        notices.length = 0;
        await open('page_dialog', { eventID, eventIndex: 0, eventInof, eventState });
        await take(way.turns);
        await tap('clickResult');
        await until(() => all('resultPanel').length > 0 || !page().node.active);
        expect([eventID, way, notices.filter((text) => !text.startsWith('大事件'))]).toEqual([eventID, way, []]);
        if (Object.keys(eventInof.Awards).length > 0) await close();
        expect(all('page_dialog')).toEqual([]);
      }
    }
  });
});

/** Taps the result away, and a faction that shows itself before. */
async function close(): Promise<void> {
  if (all('newNpc').length > 0) {
    await tap('newNpc');
    expect(all('newNpc')).toHaveLength(1);
    await pass(1);
    await tap('newNpc');
  }
  await pass(0.3);
  // Heroes show themselves one after another.
  for (await until(() => gameScene.clickEnable); all('panel_recruitHero').length > 0; await pass(0.3)) {
    gameScene.getNowPanel()!.getComponent<panel_recruitHero>('panel_recruitHero')!.closeClick(undefined, true);
  }
  await tap('resultPanel/confirm');
}

describe('an event', () => {
  const callBack = vi.fn();

  beforeEach(async () => {
    callBack.mockClear();
    player = await enter({ advanced: true });
  });

  async function play(id: number | string): Promise<void> {
    factions().events = [String(id), null, null];
    const eventInof = cfgMgr.getData('NewEvent')[id]!;
    await open('page_dialog', { eventID: id, eventIndex: 0, eventInof, eventState: 'common', callBack });
  }

  it('leads into a battle and out of it, and its end comes once', async () => {
    await play(1010);
    await waitFor('AnswerButton');
    expect(read('upBg')).toContain('冒险家工会');
    await tap(all('AnswerButton')[0]!);
    await waitFor('clickIntoBattle');
    await tap('clickIntoBattle');
    await appears('btn_start');
    await pass(0.5);
    await tap('btn_start');
    const host = gameScene.getGameBattle();
    await until(() => host.getBattleMgrObj()?.isWorkIngState());
    expect([all('page_dialog'), callBack.mock.calls]).toEqual([[], []]);
    host.setSpeed(64 as never);
    await appears('page_battleResult');
    await pass(2);
    await tap('page_battleResult');

    await waitFor('clickResult');
    const told = read('talks');
    expect(told).toContain('告示板上贴着你的画像');
    expect(told).toMatch(/你把画像带走了|他们放你走了/);
    expect(callBack).not.toHaveBeenCalled();
    await tap('clickResult');
    await appears('resultPanel');
    expect(factions().events[0]).not.toBe('1010');
    await close();
    expect(callBack).toHaveBeenCalledOnce();
  });

  it('that the server refuses to settle closes with a notice, and still ends', async () => {
    await play(1001);
    await waitFor('AnswerButton');
    await tap(all('AnswerButton')[0]!);
    await waitFor('clickResult');
    player.refuse('organizeEventHandle.doEvent');
    await tap('clickResult');
    await until(() => all('page_dialog').length === 0);
    expect([notices, callBack.mock.calls.length, factions().events[0]]).toEqual([['事件结算失败'], 1, '1001']);
  });

  it('is settled once, however impatient the player is', async () => {
    await play(1001);
    await waitFor('AnswerButton');
    await tap(all('AnswerButton')[0]!);
    await waitFor('clickResult');
    const arrive = player.hold('organizeEventHandle.doEvent');
    await tap('clickResult');
    // Another answer takes the sign of waiting away.
    serverMgr.getAllMailsInfo();
    await until(() => all('panel_network').length === 0);
    const held = hold('clickResult', 0.2);
    arrive();
    await held;
    await appears('resultPanel');
    expect(notices).toEqual([]);
  });

  it.each<[string, Stage]>([
    ['a missing step', [1, '……', 9]],
    ['chances without weight', [5, '0*0']],
  ])('with %s closes', async (_, stage) => {
    const eventInof = { ...cfgMgr.getData('NewEvent')[1001]!, Stages: [stage] };
    await open('page_dialog', { eventID: 1001, eventIndex: 0, eventInof, eventState: 'common', callBack });
    await until(() => all('page_dialog').length === 0);
    expect([notices, callBack.mock.calls.length]).toEqual([['对话出错'], 1]);
  });

  it('lets the player read again what was said', async () => {
    await play(1001);
    await waitFor('AnswerButton');
    await pass(0.1);
    const height = () => see('parentCharacter').height;
    const before = height();
    await tap('pull');
    await pass(0.1);
    expect(height()).toBe(before + 444);
    await tap('pull');
    await pass(0.1);
    expect(height()).toBe(before);
  });

  it('hurries when it is tapped, also while somebody is still coming', async () => {
    await play(1001);
    await until(() => see('Speaker/portrait').opacity > 0);
    expect(all('bubble')).toEqual([]);
    await tap('parentCharacter');
    expect(read('bubble')).toContain('又是它！它只认得去酒馆的路。');

    await play(1001);
    await appears('bubble');
    await pass(0.4);
    expect(read('Speaker')).not.toContain('又是它！它只认得去酒馆的路。');
    await tap('bubble');
    expect(read('Speaker')).toContain('又是它！它只认得去酒馆的路。');
  });
});

/** Until the shelf is up and the player may tap. */
const waitFor = (path: string) => until(() => all(path).length > 0 && page().clickEnable);

it('exploration begins once the story that waited at the login is told', async () => {
  const setState = vi.spyOn(OnHook, 'setOnHookState');
  player = await enter({
    advanced: true,
    change: ({ playerData }) => {
      playerData.NPCaEvents.staticEvents = Object.keys(cfgMgr.getData('StaticEvents')).filter((id) => id !== '7001');
    },
  });
  await waitFor('AnswerButton');
  expect(setState).not.toHaveBeenCalledWith(onHookState.READY);
  await tap(all('AnswerButton')[0]!);
  await waitFor('clickResult');
  await tap('clickResult');
  await appears('resultPanel');
  await close();
  expect(all('page_dialog')).toEqual([]);
  expect(setState).toHaveBeenCalledWith(onHookState.READY);
  expect(factions().staticEvents).toContain('7001');
});
