import { expect, it, vi } from 'vitest';
import { hearNotices } from '../../../tests/support/notices';
import { all, close, enter, opened, pass, tap } from '../../../tests/support/playing';
import { BATTLETYPE } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { Constant } from '../../core/constants';
import { localStorageMgr } from '../../core/localStorageMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../gameScene';
import type { itemBtnGate } from '../screens/itemBtnGate';

const notices = hearNotices();

/** Gates of the easy, the advanced and the cruel chapter */
const record = (map: number, ...states: number[]): number[] =>
  states.flatMap((state) => Array.from({ length: gameScene.getChapterLen(map) }, () => state));

it("shows the first team's captain where the player stands, whichever team of three was edited last", async () => {
  await enter({ advanced: true });
  dataMgr.setEditOrderNum(BATTLETYPE.GATE_BATTLE, 3);
  gameScene.clickBtn(undefined, 'world', false);
  await pass(1);
  const { face } = all('itemBtnGate').at(-1)!.getComponent<itemBtnGate>('itemBtnGate')!;
  expect(face.frame).toContain('hero/hero');
});

it('lets a player choose how hard the maps are once he has passed easier ones', async () => {
  await enter({ advanced: true });
  dataMgr.playerData.mapRecords = {
    5010: record(5010, 5, 1, 0),
    5020: record(5020, 2, 1, 0),
    5030: record(5030, 2, 1, 0),
    5040: record(5040, 1, 0, 0),
  };
  gameScene.clickBtn(undefined, 'world', false);
  await pass(1);
  expect(all('itemBtnGate')).toHaveLength(4);

  gameScene.clickDifficulty(undefined, '2');
  expect(notices).toEqual(['未解锁，请先通关任意精英章节']);
  expect(localStorageMgr.getLocal_mapDiffcultState()).toBe(0);

  await tap(all('difficultyButtons')[1]!);
  await pass(0.5);
  expect(localStorageMgr.getLocal_mapDiffcultState()).toBe(1);
  expect(all('itemBtnGate').map((node) => node.search('lock')!.active)).toEqual([false, false, false, true]);
  gameScene.btnGate(undefined, 5040);
  expect(notices.at(-1)).toBe('请先通关简单章节');

  // What was passed in the advanced chapters alone counts, too.
  dataMgr.playerData.mapRecords = { 5010: record(5010, 1, 2, 1) };
  gameScene.clickDifficulty(undefined, '2');
  expect([localStorageMgr.getLocal_mapDiffcultState(), notices.length]).toEqual([2, 2]);
});

it('opens the gates of a map at once where they are known, and otherwise when they have come', async () => {
  await enter({ advanced: true });
  gameScene.clickBtn(undefined, 'world', false);
  await pass(0.1);
  const open = vi.spyOn(gameScene, 'openPage').mockImplementation(() => {});
  const call = ['page_mapGate', { mapIDNum: 5010 }, expect.any(Function)];
  await cfgMgr.bring('Gates5010');
  gameScene.btnGate(undefined, 5010);
  expect(open.mock.calls).toEqual([call]);

  vi.spyOn(cfgMgr, 'isHere').mockReturnValueOnce(false);
  gameScene.btnGate(undefined, 5010);
  expect([open.mock.calls.length, gameScene.clickEnable]).toEqual([1, false]);
  await pass(0.1);
  expect([open.mock.calls.length, gameScene.clickEnable]).toEqual([2, true]);
  open.mockRestore();
});

it('shows the mails that it knows while they can not be fetched, and asks again after five minutes', async () => {
  await enter();
  const fetch = vi.spyOn(serverMgr, 'getAllMailsInfo').mockImplementation((_success, failure) => failure!({} as never));
  gameScene.clickBtn(undefined, 'mail');
  expect([fetch.mock.calls.length, notices]).toEqual([1, ['打开邮件失败']]);
  gameScene.clickBtn(undefined, 'mail');
  await opened('panel_mail');
  expect(all('item_mail').length).toBeGreaterThan(0);
  expect(fetch).toHaveBeenCalledTimes(1);
  await close('panel_mail');
  fetch.mockClear();
  vi.setSystemTime(Date.now() + 5 * Constant.A_MIN_TIME);
  gameScene.clickBtn(undefined, 'mail');
  expect([fetch.mock.calls.length, notices.length]).toEqual([1, 2]);
});
