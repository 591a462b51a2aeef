import { beforeEach, expect, it } from 'vitest';
import { answer } from '../../server/handlers';
import { all, pass, read, tap, until } from '../../tests/support/headless';
import { enter } from '../../tests/support/playing';
import { dataMgr } from '../core/store/dataMgr';
import { loginSettings } from '../net/settings';
import { guideMgr } from './guideMgr';

beforeEach(() => {
  loginSettings.isGuide = true;
});

/** Enters with the first troop. */
const begin = () =>
  enter({
    change(player) {
      const pickHeroes = { swordsman: { x: 4, y: 6 }, archer: { x: 4, y: 2 }, mage: { x: 10, y: 2 } };
      answer(player, 'gameLogic.settingHandle.initOriTroop', { oriTroopName: 'human', pickHeroes }, context);
    },
  });

const context = { now: Date.now(), random: () => 0.5, push() {}, replay() {} };

/** Waits until all is said, and tells what. */
async function hear(): Promise<string> {
  await until(() => all('panel_guide').length > 0);
  await pass(5);
  return read('panel_guide');
}

/** Hears somebody out, and taps to go on. */
async function listen(): Promise<string> {
  const words = await hear();
  await tap(all('panel_guide/block')[0]!);
  return words;
}

/** Does what somebody says. */
async function follow(path: string): Promise<void> {
  const words = await hear();
  await tap(path);
  await until(() => all('panel_guide').length === 0 || read('panel_guide') !== words);
}

it('leads a new player to his first battle, and again when he was interrupted', async () => {
  for (const isLast of [false, true]) {
    const player = await begin();
    expect(await listen()).toContain('欢迎来到鹅毛镇');
    await follow('btn_world');
    await follow('itemBtnGate');
    if (!isLast) continue;
    await listen();
    await follow('btn_challenge');
    expect(guideMgr.getIsInGuiding()).toBe(true);
    await follow('btn_start');
    await until(() => !guideMgr.getIsInGuiding());
    expect(all('panel_guide')).toEqual([]);
    await until(() => dataMgr.getNewPlayerGuiding().G01);
    expect(player.player.playerData.newPlayerGuiding.G01).toBe(1);
  }
});

it('lets nothing else be touched', async () => {
  await begin();
  await listen();
  await hear();
  await expect(tap('gameUICamp/recruit')).rejects.toThrow('covered');
  expect(read('panel_guide')).toContain('打开世界地图');
});
