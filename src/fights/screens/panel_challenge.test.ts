import { beforeEach, describe, expect, it, vi } from 'vitest';
import { hearNotices } from '../../../tests/support/notices';
import { all, appears, drag, enter, open, pass, read, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { veinMgr } from '../../castle/veinMgr';
import { BATTLETYPE } from '../../core/battleKinds';
import { MAP_DIFFCULTY_STATES } from '../../core/constants';
import { EventType, eventMgr } from '../../core/eventMgr';
import { localStorageMgr } from '../../core/localStorageMgr';
import type { LineUpGroup } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { stage, touches } from '../../engine';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import type { item_teamTroop } from '../../troops/screens/item_teamTroop';
import type { Challenge } from '../fight';
import type { panel_challenge } from './panel_challenge';

const KIND = BATTLETYPE.GATE_BATTLE;
const SEED = 4711;
const notices = hearNotices();
let player: Served;
let intoBattle: ReturnType<typeof vi.fn>;

beforeEach(silence);

beforeEach(async () => {
  player = await enter({ advanced: true });
  localStorageMgr.saveLocal_mapDiffcultState(MAP_DIFFCULTY_STATES.EASY);
  intoBattle = vi.spyOn(gameScene, 'intoBattle').mockImplementation(() => {}) as any;
  veinMgr.setChallengeLayer(0);
  veinMgr.setBattleType('gold');
});

const panel = () => see('panel_challenge').getComponent<panel_challenge>('panel_challenge')!;
const start = () => tap('panel_challenge/btn_start');
const group = (number = dataMgr.getEditTeamsNum(KIND)): LineUpGroup => dataMgr.getTeam(KIND, number);
const stored = (number: number): LineUpGroup => player.player.playerData.groups[number]!;

describe('each kind of battle begins', () => {
  const { EASY, ADVANCED } = MAP_DIFFCULTY_STATES;
  const enemiesInof = { waveNum: 1, enemies: {} };
  const { GATE_BATTLE, ORGANIZE_BATTLE, SNOW_BATTLE, FORGE_BATTLE, TREE_BATTLE, VEIN_BATTLE, ACTIVE_BATTLE } =
    BATTLETYPE;

  /** What opens the dialog, what the server is asked, and what the battle gets */
  const kinds: [challenge: Challenge, method: string | null, asked: unknown[], entry: object, difficulty?: number][] = [
    [
      { intoPage: 'gate', gateNum: 3, mapIDNum: 5020, enemiesInof },
      'startChallengeGate',
      [1, 5020, 12],
      { battleType: GATE_BATTLE, randomSeed: SEED, mapID: 5020, gateNum: 2, gateConfig: enemiesInof, diff: ADVANCED },
      ADVANCED,
    ],
    [{ intoPage: 'dialog', gateNum: 7 }, null, [], { battleType: ORGANIZE_BATTLE, randomSeed: 4500, gateNum: 7 }],
    [
      { intoPage: 'snow', gateNum: 99 },
      'snowChallenge',
      [1, 99],
      { battleType: SNOW_BATTLE, randomSeed: SEED, gateNum: 99 },
    ],
    [
      { intoPage: 'forge', gateNum: 101 },
      'starChallengeRuneGate',
      [1, 101],
      { battleType: FORGE_BATTLE, randomSeed: SEED, gateNum: 101 },
    ],
    [{ intoPage: 'tree' }, 'treeDungeonStartBattle', [0, 6], { battleType: TREE_BATTLE, randomSeed: SEED }],
    [{ intoPage: 'vein' }, null, [], { battleType: VEIN_BATTLE }],
    [
      { intoPage: 'active_single', gateNum: 2 },
      null,
      [],
      { battleType: ACTIVE_BATTLE, gateNum: 2, gateConfig: null, randomSeed: expect.any(Number) },
    ],
  ];

  it.each(kinds)('%j', async (challenge, method, asked, entry, difficulty = EASY) => {
    dataMgr.getVeinDungeon().goldLayer = 0;
    localStorageMgr.saveLocal_mapDiffcultState(difficulty);
    const answers: ((reply: object) => void)[] = [];
    const ask = vi.fn((...request: any[]) => answers.push(request.at(-2)));
    if (method) vi.spyOn(serverMgr, method as any).mockImplementation(ask as any);
    await open('panel_challenge', challenge);
    await start();
    if (method) {
      // The battle waits for the server, which is asked once.
      await start();
      expect(ask.mock.calls.map((request) => request.slice(0, -2))).toEqual([asked]);
      expect(intoBattle).not.toHaveBeenCalled();
      answers[0]!({ battleID: SEED });
    }
    expect(intoBattle.mock.calls).toEqual([[entry]]);
    expect(all('panel_challenge')).toEqual([]);
  });
});

it.each([1500, 1668, 2371, 3160])('lies within a wide window of %i, with all that can be tapped', async (width) => {
  stage.resize(width, 1334);
  await open('panel_challenge', { intoPage: 'tree' });
  const { tray } = panel();
  expect(tray.node.worldPosition.x + (tray.node.width / 2) * tray.node.parent!.scale).toBeLessThanOrEqual(width + 1);
  stage.resize(750, 1334);
  expect(tray.node.width).toBe(750);
});

describe('no battle begins', () => {
  it.each<[string, Challenge, () => void, string]>([
    ['without heroes', { intoPage: 'dialog', gateNum: 1 }, () => (group(1).teams[0]!.heroes = []), '请配置阵容'],
    [
      'when the server refuses',
      { intoPage: 'gate', gateNum: 1, mapIDNum: 5010 },
      refuse,
      '关卡怪物异常消失，请退出后重试！',
    ],
    [
      'when the server knows that the gate is locked',
      { intoPage: 'gate', gateNum: 2, mapIDNum: 5010 },
      () => {
        delete dataMgr.getMapeRecord()[5010];
        refuse();
      },
      '关卡怪物异常消失，请退出后重试！',
    ],
    [
      'with one of three teams empty',
      { intoPage: 'tree' },
      () => (group(6).teams[1]!.heroes = []),
      '请确认三个阵容上都有英雄',
    ],
    ['without vigour', { intoPage: 'tree' }, () => (dataMgr.playerData.PropsBag[9904] = 19), '体力不足!'],
    [
      'in a vein where nobody can stand',
      { intoPage: 'vein' },
      () => {
        for (const team of group(6).teams) for (const hero of team!.heroes) hero.hp = 0;
      },
      '请配置阵容!!',
    ],
  ])('%s', async (_, challenge, change, notice) => {
    dataMgr.getVeinDungeon().goldLayer = 0;
    vi.spyOn(dataMgr, 'juageLineUpOrder').mockImplementation((_kind, _saved, _failed, unchanged) => unchanged?.());
    change();
    await open('panel_challenge', challenge);
    await start();
    await until(() => notices.length > 0);
    expect([notices, intoBattle.mock.calls]).toEqual([[notice], []]);
    expect(all('panel_challenge')).toHaveLength(1);
  });

  function refuse(): void {
    player.refuse('mapGatesHandler.startChallengeGate');
  }

  it('with a team that takes more room than there is', async () => {
    const space = dataMgr.getLineUpSpace(KIND, 1);
    vi.spyOn(dataMgr, 'getTeamSpace').mockReturnValue([space - 1]);
    await open('panel_challenge', { intoPage: 'dialog', gateNum: 1 });
    await start();
    await appears('panel_help');
    await pass(0.5);
    expect(read('panel_help')).toContain('队伍人口超过上限');
    await tap('panel_help/press');
    vi.mocked(dataMgr.getTeamSpace).mockReturnValue([space]);
    await start();
    await pass(0.1);
    expect(intoBattle).toHaveBeenCalledOnce();
  });
});

describe('one team', () => {
  const pieces = () => panel().board.pieces;
  const cells = () => pieces().map((piece) => ({ ...piece.getStartPos() }));

  /** Carries a piece by whole cells. */
  async function carry(index: number, x: number, y: number): Promise<void> {
    const { node } = pieces()[index]!;
    const cell = 50 * 0.94 * see('panel_challenge/panel').scale;
    // Nobody hits the very middle.
    await drag(node, { x: x * cell + 1, y: y * cell + 1 }, 0.7);
    await pass(0.2);
  }

  beforeEach(async () => {
    const heroes = group(1).teams[0]!.heroes.slice(0, 2);
    heroes.forEach((hero, i) => Object.assign(hero, { x: 1 + 6 * i, y: 1 }));
    group(1).teams[0]!.heroes = heroes;
    await open('panel_challenge', { intoPage: 'dialog', gateNum: 1 });
  });

  it('is placed on the board, and saved before it fights', async () => {
    const leader = pieces()[0]!.getHeroBagPos();
    await carry(0, 0, 3);
    expect(cells()).toEqual([
      { x: 1, y: 4 },
      { x: 7, y: 1 },
    ]);
    expect(pieces()[0]!.getHeroBagPos()).toBe(leader);
    await start();
    await pass(0.2);
    expect(intoBattle).toHaveBeenCalledOnce();
    expect(stored(1).teams[0]!.heroes.map(({ x, y }) => [x, y])).toEqual([
      [1, 4],
      [7, 1],
    ]);
  });

  it.each([
    ['beside the board', 0, -6],
    ['on another hero', 6, 0],
  ])('a hero let go %s goes back', async (_, x, y) => {
    const before = cells();
    await carry(0, x, y);
    expect([cells(), notices]).toEqual([before, ['错误的位置']]);
  });

  it('a hero taken up by an event follows the finger that is down', async () => {
    // Nobody hits the very edge between two cells.
    const cell = (x: number, y: number) =>
      stage.toWindow(panel().board.grid.toScreen({ x: 50 * x + 5, y: 50 * y + 5 }));
    const [from, to] = [cell(4, 4), cell(7, 5)];
    touches.start(0, from.x, from.y);
    eventMgr.dispatchEvent(EventType.GetMoveHero, 'chanllengeHero', pieces()[1]!.node);
    touches.move(0, to.x, to.y);
    touches.end(0, to.x, to.y);
    await pass(0.2);
    // A large hero reaches from there to the left and down.
    const { x, y } = cells()[1]!;
    expect([7 - x, 5 - y].every((reach) => reach === 0 || reach === 1)).toBe(true);
  });

  it('changes to another line-up, and keeps what was changed in the first', async () => {
    await carry(1, 0, 2);
    await tap('panel_challenge/presetMenu');
    await tap(all('panel_challenge/menuEntry')[2]!);
    await pass(0.1);
    expect([read('panel_challenge/presetMenu/text'), dataMgr.getEditTeamsNum(KIND)]).toEqual(['小队预设3', 3]);
    expect(stored(1).teams[0]!.heroes[1]!.y).toBe(3);
  });
});

describe('three teams', () => {
  const rows = () =>
    see('panel_challenge/threeView').children.map((row) => row.getComponent<item_teamTroop>('item_teamTroop')!);
  const orders = () => [...rows()].sort((a, b) => a.getIndex() - b.getIndex()).map((row) => row.getOrderIndex());

  it('fight in the order in which they were dragged, which is saved when the dialog closes', async () => {
    await open('panel_challenge', { intoPage: 'tree' });
    expect(orders()).toEqual([1, 2, 3]);
    const last = rows().find((row) => row.getIndex() === 3)!;
    await drag(last.node, { y: 400 * see('panel_challenge/panel').scale }, 0.8);
    await pass(0.3);
    expect([orders(), group(6).order]).toEqual([
      [3, 1, 2],
      [3, 1, 2],
    ]);
    await tap('panel_challenge/tray/closeClick');
    await pass(0.1);
    expect(stored(6).order).toEqual([3, 1, 2]);
  });

  it('a vein goes on with the first that can still fight', async () => {
    dataMgr.getVeinDungeon().goldLayer = 0;
    for (const hero of group(6).teams[0]!.heroes) hero.hp = 0;
    await open('panel_challenge', { intoPage: 'vein' });
    await start();
    expect([veinMgr.getBatleTeamIndex(), dataMgr.getOrderNum(), intoBattle.mock.calls.length]).toEqual([1, 2, 1]);
  });

  it('enter the tower once the player has agreed', async () => {
    const enterTower = vi.spyOn(serverMgr, 'enterTower').mockImplementation((_layer, _group, success) => success?.());
    await open('panel_challenge', { intoPage: 'tower', gateNum: 4 });
    await start();
    await appears('panel_tip');
    await pass(0.3);
    expect(enterTower).not.toHaveBeenCalled();
    await tap('panel_tip/onSure');
    expect(enterTower.mock.calls[0]!.slice(0, 2)).toEqual([4, 6]);
    expect(all('panel_challenge')).toEqual([]);
  });
});

describe('a sweep', () => {
  it('is offered below the best layer, and can be had again and again', async () => {
    const showReward = vi.spyOn(toolMgr, 'showReward').mockImplementation(() => {});
    const sweep = vi
      .spyOn(serverMgr, 'mopUpSnowGate')
      .mockImplementation(((_layer: number, success: any) => success({})) as any);
    Object.assign(dataMgr.getSnowDungeon(), { nowLayer: 4, todayChallenge: 0 });
    await open('panel_challenge', { intoPage: 'snow', gateNum: 3 });
    expect(read('panel_challenge/btn_start')).toBe('扫荡作战');
    await start();
    await start();
    expect([sweep.mock.calls.length, showReward.mock.calls.length]).toEqual([2, 2]);
    dataMgr.getSnowDungeon().todayChallenge = 5;
    await start();
    expect([sweep.mock.calls.length, notices]).toEqual([2, ['已超过最大挑战次数']]);
    await tap('panel_challenge/mopUpClick');
    expect(read('panel_challenge/btn_start')).toBe('挑战关卡');
  });

  it('of a vein costs what all its layers cost', async () => {
    const mopUpVein = vi.spyOn(veinMgr, 'mopUpVein').mockImplementation(() => {});
    dataMgr.getVeinDungeon().goldLayer = 2;
    dataMgr.playerData.PropsBag[9904] = 6;
    await open('panel_challenge', { intoPage: 'vein' });
    await start();
    expect([mopUpVein.mock.calls.length, notices]).toEqual([0, ['体力不足!']]);
    dataMgr.playerData.PropsBag[9904] = 7;
    await start();
    expect(mopUpVein).toHaveBeenCalledOnce();
    veinMgr.setBattleType('diamond');
    dataMgr.getVeinDungeon().diamonds = 0;
    await start();
    expect([mopUpVein.mock.calls.length, notices.at(-1)]).toEqual([1, '余量不足']);
  });
});
