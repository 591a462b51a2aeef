import { beforeEach, describe, expect, it, vi } from 'vitest';
import { answer } from '../../server/handlers';
import { judge } from '../../server/judges';
import type { Context } from '../../server/player';
import { firstTroop } from '../../tests/support/player';
import { all, appears, comeBack, enter, hold, pass, read, tap, until } from '../../tests/support/playing';
import type { Served } from '../../tests/support/serving';
import { silence } from '../../tests/support/silence';
import { cfgMgr } from '../core/cfgMgr';
import { MAP_GATE_STATES } from '../core/constants';
import { EventType, eventMgr } from '../core/eventMgr';
import { onHookState } from '../core/managers';
import { dataMgr } from '../core/store/dataMgr';
import { stage } from '../engine';
import { OnHook } from '../exploration/OnHook';
import { giveUp } from '../fights/leaving';
import { pomelo } from '../net/pomelo';
import { loginSettings } from '../net/settings';
import { gameScene } from './gameScene';
import { guideMgr } from './guideMgr';
import type { StepRow } from './guideRows';

beforeEach(silence);

beforeEach(() => {
  loginSettings.isGuide = true;
});

/** They follow the campaign; the others are started by screens. */
const campaign = ['G01', 'G02', 'G03', 'G04'];
const context: Context = {
  now: Date.now(),
  random: () => 0.5,
  push() {},
  tell() {},
  hasPlayer: () => false,
  share: (_name, begin) => begin(),
  list: () => [],
  replay() {},
  judge,
};

/** Enters with the first troop, when a tutorial is due and all before it are done; for "G99" none is left. */
const enterFor = (id: string) =>
  enter({
    change(player) {
      answer(player, 'gameLogic.settingHandle.initOriTroop', firstTroop, context);
      const { playerData } = player;
      const passed = cfgMgr.getData('Guide')[id]?.OnEvent?.[5010] ?? 0;
      playerData.mapRecords[5010]!.fill(MAP_GATE_STATES.STAR_1, 0, passed);
      playerData.NPCaEvents.staticEvents = Object.keys(cfgMgr.getData('StaticEvents'));
      for (const done of campaign) if (done < id) playerData.newPlayerGuiding[done] = 1;
    },
  });

/** Waits until a step shows and lets touches through, and gives its row. */
async function awaitStep(id: string): Promise<StepRow> {
  const row = cfgMgr.getData('Step')[id]!;
  const shown = () => all('panel_guide')[0]?.getComponent<any>('panel_guide');
  await until(() => shown()?.stepData === row && !gameScene.clickBlock.active);
  while (shown().inTalk) {
    await tap(all('panel_guide/block')[0]!);
    await pass(0.1);
  }
  return row;
}

/** Does what a step asks for, and tells how often it was told that it was done. */
async function follow({ Path, StepType }: StepRow): Promise<number> {
  const done = vi.fn();
  eventMgr.addEvent(EventType.GuideClick, 'click', done);
  if (Path) expect([Path, all(Path).length > 0]).toEqual([Path, true]);
  await tap(StepType ? all(Path)[0]! : all('panel_guide/block')[0]!);
  await until(() => done.mock.calls.length > 0);
  await pass(1);
  eventMgr.removeEvent(EventType.GuideClick, 'click', done);
  return done.mock.calls.length;
}

/** Follows a tutorial from its first step to its last, and checks that every step is done once. */
async function followAll(player: Served, id: string, before = () => {}): Promise<void> {
  for (const step of cfgMgr.getData('Guide')[id]!.Step) {
    const row = await awaitStep(step);
    before();
    expect([step, await follow(row)]).toEqual([step, 1]);
  }
  await until(() => player.player.playerData.newPlayerGuiding[id]);
  expect([guideMgr.getIsInGuiding(), all('panel_guide')]).toEqual([false, []]);
}

describe.each(campaign)('the tutorial %s', (id) => {
  it('begins again after any of its steps', async () => {
    const player = await enterFor(id);
    const steps = cfgMgr.getData('Guide')[id]!.Step;
    for (let last = 0; last < steps.length; last++) {
      for (const step of steps.slice(0, last)) await follow(await awaitStep(step));
      await awaitStep(steps[last]!);
      await comeBack(player);
    }
    await followAll(player, id);
  });

  it('goes on when the line drops at each step', async () => {
    const player = await enterFor(id);
    player.drop('newPlayerGuiding.recordPlayerGuiding');
    await followAll(player, id, () => pomelo.socket?.close());
    await until(() => dataMgr.getNewPlayerGuiding()[id]);
  });
});

it('leads to the first battle in a wide window, too', async () => {
  stage.resize(1920, 1080);
  await followAll(await enterFor('G01'), 'G01');
});

it('lets the player go who has nobody to send into the first battle', async () => {
  const player = await enterFor('G01');
  for (const team of dataMgr.groups[1]!.teams) team!.heroes = [];
  await followAll(player, 'G01');
  await tap('panel_challenge/btnChooseTeam');
  await appears('page_heroTroop');
});

it('shows what else waits at the login when the player is back from his first battle', async () => {
  const player = await enterFor('G01');
  const setState = vi.spyOn(OnHook, 'setOnHookState');
  await followAll(player, 'G01');
  await until(() => gameScene.getGameBattle().getBattleMgrObj()?.isWorkIngState());
  expect(setState).not.toHaveBeenCalledWith(onHookState.READY);
  giveUp(gameScene.getGameBattle().getBattleMgrObj()!);
  await appears('page_mapGate');
  gameScene.clickBtn(undefined, 'main', false);
  // A player who is off again at once loses nothing of it, neither behind the clouds nor under his finger.
  for (const seconds of [0, 0.15]) {
    await until(() => all('panel_network').length === 0);
    gameScene.time = 0.9;
    await hold('gameUICamp/btn_world', seconds);
    await until(() => gameScene.gameUIMap.active && gameScene.changeCallBack === null);
    gameScene.clickBtn(undefined, 'main', false);
  }
  await appears('panel_signIn');
  await pass(0.3);
  expect(setState).not.toHaveBeenCalledWith(onHookState.READY);
  await tap('panel_signIn/close');
  await pass(1.1);
  expect(setState).toHaveBeenCalledWith(onHookState.READY);
});

const heroOfTeam = 'page_heroTroop/item_heroHeadUI';

it.each<[string, () => Promise<void>]>([
  ['G08', async () => gameScene.openPage('page_washAttribute')],
  [
    'G09',
    async () => {
      if (all(heroOfTeam).length === 0) gameScene.clickBtn(undefined, 'heroTroop');
      await appears(heroOfTeam);
      await pass(0.5);
      await tap(all(heroOfTeam)[0]!);
    },
  ],
  ['G11', async () => gameScene.clickBtn(undefined, 'altas')],
])('a screen explains itself once, with %s', async (id, openScreen) => {
  const player = await enterFor('G99');
  await openScreen();
  await followAll(player, id);
  gameScene.closeAllPagePanel();
  await pass(0.5);
  await openScreen();
  await pass(1);
  expect(guideMgr.getIsInGuiding()).toBe(false);
});

it('lets nothing else be touched', async () => {
  await enterFor('G01');
  await follow(await awaitStep('G01_1'));
  await awaitStep('G01_2');
  await expect(tap('gameUICamp/recruit')).rejects.toThrow('covered');
  expect(read('panel_guide')).toContain('打开世界地图');
});
