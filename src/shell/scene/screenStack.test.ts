import { beforeEach, expect, it, vi } from 'vitest';
import { hearNotices } from '../../../tests/support/notices';
import { all, appears, close, delay, enter, open, opened, pass, see, tap } from '../../../tests/support/playing';
import { silence } from '../../../tests/support/silence';
import { cfgMgr } from '../../core/cfgMgr';
import { pictures, platform, prefabs } from '../../engine';
import { offerNewVersion } from '../../widgets/newVersion';
import { gameScene } from '../gameScene';

beforeEach(silence);
const notices = hearNotices();

it('tells who plays on through an update to load the game anew', async () => {
  await enter();
  const restart = vi.spyOn(platform, 'restart');
  // The browser's half tells of files that are gone.
  const gone = vi.spyOn(prefabs, 'load').mockImplementation(async () => {
    offerNewVersion();
    throw new Error('404');
  });
  gameScene.openPanel('panel_openShow', { paramList: [] });
  await pass(5);
  expect([notices, all('newVersion').length]).toEqual([['界面加载失败'], 1]);
  await tap('newVersion/close');
  expect(all('newVersion')).toEqual([]);
  await appears('newVersion');
  await tap('newVersion/restart');
  expect(restart).toHaveBeenCalledOnce();
  gone.mockRestore();
});

it.each([
  ['the game itself opens comes when the line is back', 'panel_openShow', true],
  ['the player opens can be tapped again', 'panel_setting', false],
] as const)('a screen that fails to load, and that %s', async (_, name, comes) => {
  await enter();
  vi.spyOn(prefabs, 'load').mockRejectedValueOnce(new Error('The line is lost'));
  const record = { paramList: [{ type: 'arena', newkeyG3: 'are' }] };
  gameScene.openPanel(name as 'panel_openShow', record as never);
  await pass(0.1);
  const waits = all('screenWait').length > 0;
  expect([notices, gameScene.clickEnable, waits, all(name)]).toEqual([['界面加载失败'], !comes, comes, []]);
  if (!comes) gameScene.openPanel('panel_setting');
  await appears(name);
  expect(gameScene.clickEnable).toBe(true);
});

it('a screen that is long in coming keeps touches away, and the player is told to wait', async () => {
  await enter({ advanced: true });
  const arrive = await delay('panel_setting');
  gameScene.openPanel('panel_setting');
  await expect(tap('Canvas/heroTroop')).rejects.toThrow('covered');
  await pass(3.1);
  expect(see('screenWait/contextNode').opacity).toBe(255);
  arrive();
  await appears('panel_setting');
  expect(all('screenWait')).toEqual([]);
});

it("the camp's battle rests behind the storehouse, and goes on behind letters and deeds", async () => {
  await enter({ advanced: true });
  const isResting = () => gameScene.campMoveNode.x !== 0;
  for (const [button, name, rests] of [
    ['storehouse', 'page_storehouse', true],
    ['mail', 'panel_mail', false],
    ['achievement', 'page_achievement', false],
  ] as const) {
    gameScene.clickBtn(undefined, button);
    await opened(name);
    expect(isResting()).toBe(rests);
    await close(name);
    expect(isResting()).toBe(false);
  }
});

it('a screen comes with its pictures, and without those that take too long', async () => {
  await enter({ advanced: true });
  let arrive = (): void => {};
  const unpack = vi.spyOn(platform.assets, 'unpack');
  unpack.mockReturnValue(new Promise((done) => (arrive = done)));
  gameScene.openPanel('panel_setting');
  await pass(1);
  expect([all('panel_setting'), all('screenWait').length]).toEqual([[], 1]);
  arrive();
  await pass(0.1);
  expect(all('panel_setting')).toHaveLength(1);
  unpack.mockReturnValue(new Promise(() => {}));
  gameScene.openPanel('panel_tip', { content: '再见' });
  await pass(2);
  expect(all('panel_tip')).toHaveLength(1);
});

it('a screen comes with what it chooses as it opens, each time', async () => {
  await enter({ advanced: true });
  const hold = vi.spyOn(platform, 'hold');
  const unpack = vi.spyOn(platform.assets, 'unpack');
  for (const eventBg of ['event_forest', 'event_snow']) {
    const eventInof = { ...cfgMgr.getData('NewEvent')[1010]!, eventBg };
    await open('page_dialog', { eventID: 1010, eventIndex: 0, eventInof, eventState: 'common' });
    expect(unpack).toHaveBeenCalledWith(pictures.find(`UI/${eventBg}`)!.atlas);
    expect(hold).toHaveBeenCalled();
    await close('page_dialog');
    hold.mockClear();
  }
});
