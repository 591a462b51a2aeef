import { beforeEach, describe, expect, it, vi } from 'vitest';
import { answer } from '../../server/handlers';
import { all, comeBack, enter, pass, tap, until } from '../../tests/support/playing';
import { silence } from '../../tests/support/silence';
import { cfgMgr } from '../core/cfgMgr';
import { MAP_GATE_STATES } from '../core/constants';
import { EventType, eventMgr } from '../core/eventMgr';
import { loginSettings } from '../net/settings';
import { gameScene } from './gameScene';
import { guideMgr } from './guideMgr';
import type { StepRow } from './guideRows';

beforeEach(silence);

beforeEach(() => {
  loginSettings.isGuide = true;
});

const context = { now: Date.now(), random: () => 0.5, push() {}, replay() {} };

/** Enters with the first troop, when a tutorial is due and all before it are done. */
const enterFor = (id: string) =>
  enter({
    change(player) {
      const pickHeroes = { swordsman: { x: 4, y: 6 }, archer: { x: 4, y: 2 }, mage: { x: 10, y: 2 } };
      answer(player, 'gameLogic.settingHandle.initOriTroop', { oriTroopName: 'human', pickHeroes }, context);
      const { playerData } = player;
      const passed = cfgMgr.getData('Guide')[id]!.OnEvent?.[5010] ?? 0;
      playerData.mapRecords[5010]!.fill(MAP_GATE_STATES.STAR_1, 0, passed);
      playerData.NPCaEvents.staticEvents = Object.keys(cfgMgr.getData('StaticEvents'));
      for (const done of Object.keys(cfgMgr.getData('Guide'))) {
        if (done === id) break;
        playerData.newPlayerGuiding[done] = 1;
      }
    },
  });

/** Waits until a step shows and lets touches through, and gives its row. */
async function awaitStep(id: string): Promise<StepRow> {
  const row = cfgMgr.getData('Step')[id]!;
  const shown = () => all('panel_guide')[0]?.getComponent<any>('panel_guide');
  await until(() => shown()?.stepData === row && !gameScene.clickBlock.active, 5);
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
  await until(() => done.mock.calls.length > 0, 5);
  await pass(1);
  eventMgr.removeEvent(EventType.GuideClick, 'click', done);
  return done.mock.calls.length;
}

describe.each(['G01', 'G02', 'G03', 'G04'])('the tutorial %s', (id) => {
  it('begins again after any of its steps', async () => {
    const player = await enterFor(id);
    const steps = cfgMgr.getData('Guide')[id]!.Step;
    for (let last = 0; last < steps.length; last++) {
      for (const step of steps.slice(0, last + 1)) {
        const row = await awaitStep(step);
        if (step === steps[last]) break;
        await follow(row);
      }
      await comeBack(player);
    }
    await awaitStep(steps[0]!);
  });

  it('goes on', async () => {
    const player = await enterFor(id);
    const steps = cfgMgr.getData('Guide')[id]!.Step;
    for (const step of steps) {
      const row = await awaitStep(step);
      expect([step, await follow(row)]).toEqual([step, 1]);
    }
    await until(() => player.player.playerData.newPlayerGuiding[id], 5);
    expect([guideMgr.getIsInGuiding(), all('panel_guide')]).toEqual([false, []]);
  });
});
