import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { battleInfo, hero as sketch } from '../../../tests/support/battle';
import { openContent } from '../../../tests/support/content';
import { all, pass, show, tap } from '../../../tests/support/headless';
import { silence } from '../../../tests/support/silence';
import { loadTables } from '../../../tests/support/tables';
import { battleMgr } from '../../battle/battleMgr';
import { fight } from '../../battle/fight';
import { gateDataOf, setUpBattle, setUpNextWave } from '../../battle/host';
import type { BattleInfo } from '../../battle/replay';
import type { DamageLabelData } from '../../battle/view';
import { BATTLESTATES, BATTLETYPE, CALTYPE } from '../../battle/vocabulary';
import { managers } from '../../core/managers';
import { heroMgr } from '../../core/models/heroMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { instantiate, prefabs } from '../../engine';
import { item_dLabel } from './item_dLabel';
import { item_hero } from './item_hero';
import { mainBattle } from './mainBattle';

const [sword, lamp, panda] = ['10101', '10102', '10743'];
let camp: mainBattle;

beforeAll(async () => {
  await Promise.all([loadTables(), openContent()]);
});

beforeEach(silence);
beforeEach(() => {
  own(battleInfo({ battleType: 1, battleID: 1 }, [sketch(sword, { level: 60 }), sketch(lamp)]));
  vi.spyOn(Math, 'random').mockReturnValue(0.2);
  camp = show(instantiate(prefabs.get('mainBattle')!)).getComponent(mainBattle)!;
});

/** The player has this team. */
function own({ selfTeam }: BattleInfo): void {
  vi.spyOn(dataMgr, 'getLineUp').mockReturnValue(selfTeam.teams[0]);
  vi.spyOn(dataMgr, 'getOriHeroBag').mockReturnValue(selfTeam.teamHeroBag);
  vi.spyOn(dataMgr, 'getRuneBag').mockReturnValue([]);
  vi.spyOn(dataMgr, 'getEquipBag').mockReturnValue([]);
}

/** One wild hero comes. */
function wave(id = panda): void {
  const first = [{ heroData: heroMgr.getRawHeroData(id, 1, 1), x: 5, y: 14 }];
  const data = { first, total: [] } as never;
  camp.init({ data, enemiesData: { interTime: 5, interNum: 1 } as never, battleType: BATTLETYPE.IDLE_BATTLE });
}

const bodies = () => all('layerHero/item_hero').map((node) => node.getComponent(item_hero)!);
const [state, frames] = [() => camp.battleMgrObj!.battleMgrState, () => camp.battleMgrObj!.getTotleCalTimes()];

describe('a wave of the camp', () => {
  it('drops in, fights two and a half seconds later, and leaves nothing behind', async () => {
    wave();
    expect(bodies()).toHaveLength(0);
    await pass(2.4);
    expect(bodies()).toHaveLength(3);
    expect(frames()).toBe(0);
    await pass(1);
    expect(frames()).toBeGreaterThan(40);
    camp.recoverGame();
    expect(camp.view.layerHero.children).toHaveLength(0);
    expect(camp.battleMgrObj).toBeNull();
  });

  it('that ends while it still drops in takes its names along', async () => {
    wave();
    await pass(1);
    const names = camp.view.layerName.children;
    expect(names).not.toHaveLength(0);
    camp.recoverGame();
    expect(names).toHaveLength(0);
  });

  it('that is paused and resumed before it starts still waits for its start', async () => {
    wave();
    await pass(1);
    camp.setGamePause();
    camp.setGameResume();
    await pass(1);
    expect([state(), frames()]).toEqual([BATTLESTATES.STOP, 0]);
    camp.setGamePause();
    await pass(1);
    expect([state(), frames()]).toEqual([BATTLESTATES.PAUSE, 0]);
    camp.setGameResume();
    await pass(0.1);
    expect(frames()).toBeGreaterThan(0);
  });

  it('that has ended stays so, whatever opens and closes', async () => {
    wave();
    await pass(3);
    camp.battleMgrObj!.battleOver(camp.battleMgrObj!.teamsArray[1]!);
    camp.setGamePause();
    camp.setGameResume();
    expect(state()).toBe(BATTLESTATES.STOP);
  });
});

describe('a tap on a hero', () => {
  it('pauses the battle only if the dialog opens', async () => {
    const openPanel = vi.spyOn(managers.gameScene, 'openPanel').mockImplementation(() => {});
    wave();
    await pass(3);
    await tap(bodies()[0]!.node);
    expect(openPanel.mock.lastCall![0]).toBe('panel_hero');
    expect(state()).toBe(BATTLESTATES.WORKING);
    openPanel.mockImplementation((...opening) => opening[2]?.());
    await tap(bodies().find((body) => body.heroObj!.getHeroId() === panda)!.node);
    expect(openPanel.mock.lastCall![0]).toBe('panel_recruitHero');
    expect(state()).toBe(BATTLESTATES.PAUSE);
    const { closeCb } = openPanel.mock.lastCall![1] as { closeCb(): void };
    closeCb();
    expect(state()).toBe(BATTLESTATES.WORKING);
  });
});

it.each<[string, (body: item_hero) => void]>([
  ['is knocked back', (body) => body.beSmashing({ x: 0, y: 0 })],
  ['blinks away', (body) => body.jumpPosition(0.1, 'blink', body.place)],
])('a hero that %s in the middle of a leap gets its size back', async (_what, interrupt) => {
  wave();
  await pass(1.2);
  const [body] = bodies();
  body!.smashing();
  await pass(0.2);
  expect(body!.node.scale).toBeGreaterThan(1.2);
  interrupt(body!);
  await pass(0.5);
  expect(body!.node.scale).toBe(1);
});

describe('bars', () => {
  it.each([
    ['a shield lies beyond the hit points', 0.5, 0.2, [75, 105]],
    ['together they never stick out', 0.8, 0.4, [100, 150]],
    ['the dead have neither', 0, 0.4, [0, 0]],
    ['more than all is all', 1.2, 0, [150, 0]],
  ])('%s', (_what, hp, shield, widths) => {
    wave();
    const [body] = camp.view.layerHero.children.map((node) => node.getComponent(item_hero)!);
    body!.setBlood(hp, shield);
    expect([body!.bloodAddBlood.width, body!.shield.width].map(Math.round)).toEqual(widths);
  });

  it('follow a hit slowly, and a heal too', async () => {
    wave();
    await pass(2.4);
    const [body] = bodies();
    body!.setBlood(0.5, 0);
    await pass(0.1);
    expect([body!.blood.width, body!.bloodBg.width > 140]).toEqual([75, true]);
    await pass(1);
    expect(body!.bloodBg.width).toBe(75);
    body!.setBlood(1, 0);
    await pass(0.1);
    expect([body!.blood.width < 90, body!.bloodBg.width]).toEqual([true, 150]);
    await pass(1);
    expect(body!.blood.width).toBe(150);
  });
});

describe('numbers', () => {
  const label = (body: item_hero, more: Partial<DamageLabelData> = {}): DamageLabelData => {
    const common = { num: 5, damageType: CALTYPE.calPDa, decorate: '', critical: false, isLeft: null };
    return { ...common, fromHero: body.heroObj!, ...more };
  };
  const numbers = () => all('layerLabel/item_dLabel').map((node) => node.getComponent(item_dLabel)!);

  it('are no more than ten at a time over one hero, and give their place back', async () => {
    wave();
    await pass(2.4);
    const [body] = bodies();
    for (let i = 0; i < 11; i++) body!.receiveLabelData(label(body!));
    expect(numbers()).toHaveLength(10);
    expect(numbers()[9]!.node.y - numbers()[0]!.node.y).toBe(180);
    await pass(0.5);
    expect(numbers()).toHaveLength(0);
    body!.receiveLabelData(label(body!));
    expect(numbers()).toHaveLength(1);
  });

  it('that come at once stand one above the other', async () => {
    wave();
    await pass(2.4);
    const [body] = bodies();
    for (const damageType of [CALTYPE.calPCu, CALTYPE.calMCu, CALTYPE.calPDa]) {
      body!.receiveLabelData(label(body!, { damageType }));
    }
    const heights = numbers().map(({ node, label }) => node.y + label.node.y);
    expect([heights[1]! - heights[0]!, heights[2]! - heights[1]!].map(Math.round)).toEqual([54, 54]);
  });

  it('show only over heroes who have dropped in', async () => {
    wave();
    const body = camp.view.layerHero.children[0]!.getComponent(item_hero)!;
    body.receiveLabelData(label(body, { damageType: 'shield' }));
    expect(all('item_dLabel/label')).toHaveLength(0);
    await pass(2.4);
    body.receiveLabelData(label(body, { damageType: 'shield' }));
    expect(all('item_dLabel/label')).toHaveLength(1);
  });

  it('grow with the share of hit points that they stand for', async () => {
    wave();
    await pass(2.4);
    const [body] = bodies();
    const most = body!.heroObj!.getBattleAttris().HP;
    for (const part of [0.19, 1.2, 9]) body!.receiveLabelData(label(body!, { num: Math.floor(part * most) }));
    body!.receiveLabelData(label(body!, { num: 0, decorate: 'Miss' }));
    expect(numbers().map((number) => number.label.size)).toEqual([60, 90, 95, 100]);
    expect(numbers()[3]!.label.text).toBe('D');
  });

  it('leave the attributes of their heroes as the battle last gathered them', async () => {
    wave();
    await pass(2.4);
    const [body] = bodies();
    const attris = body!.heroObj!.battleAttris;
    attris.PDEF += 7;
    const gathered = { ...attris };
    body!.receiveLabelData(label(body!));
    expect(attris).toEqual(gathered);
  });
});

it('a battle ends alike whether somebody watches or not', async () => {
  vi.restoreAllMocks();
  silence();
  const team = ['10101', '10112', '10103', panda, '10132', '10201'].map((id) => sketch(id));
  const info = battleInfo({ battleType: BATTLETYPE.SNOW_BATTLE, battleID: 77, gateID: 3 }, team);
  const unseen = fight(info)!;
  own(info);
  const battle = new battleMgr();
  let isOver = false;
  const start = () => {
    battle.beforeBattleEvent();
    battle.startBattle();
    battle.setBattleMgrState(BATTLESTATES.WORKING);
  };
  const nextWave = () => {
    setUpNextWave(battle);
    start();
  };
  const showResult = () => (isOver = true);
  battle.initBattle({ view: camp.view, delay: (_, then) => then(), nextWave, showResult }, 1, info.battleType);
  const entry = { battleType: info.battleType, randomSeed: 77, gateNum: 3 };
  setUpBattle(battle, entry, gateDataOf(entry, false));
  battle.showHeroToBatle(1);
  start();
  while (!isOver) {
    for (let i = 0; i < 60 && !isOver; i++) battle.loop();
    await pass();
  }
  expect([battle.getIsWin(), battle.getBattleSeed()]).toEqual([unseen.isWin, unseen.bEndSeed]);
});
