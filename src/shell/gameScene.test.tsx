import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { openContent } from '../../tests/support/content';
import { all, pass, read, tap, until } from '../../tests/support/headless';
import { enterAs } from '../../tests/support/player';
import { delay } from '../../tests/support/playing';
import { silence } from '../../tests/support/silence';
import { loadTables } from '../../tests/support/tables';
import { eventMgr } from '../core/eventMgr';
import { type ComponentType, prefab, prefabs, stage } from '../engine';
import '../screens';
import { serverMgr } from '../net/serverMgr';
import { page } from '../widgets/page';
import { panel } from '../widgets/panel';
import { gameScene } from './gameScene';

/** The screens that heard that they lie in front again */
const returns: string[] = [];

class page_a extends page {
  override onReturn(): void {
    returns.push('page_a');
  }
}
class page_b extends page {}
class panel_d extends panel {
  override onReturn(): void {
    returns.push('panel_d');
  }
}
class panel_e extends panel {
  /** Closes before it has come to its first frame. */
  override onShow(): void {
    super.onShow();
    this.closeClick();
  }
}
for (const type of [page_a, page_b, panel_d, panel_e] as ComponentType[]) {
  prefab(
    type,
    <node pin="fill">
      <sprite name="panel" />
    </node>,
  );
}

beforeAll(silence);

beforeAll(async () => {
  await Promise.all([loadTables(), openContent()]);
  enterAs(({ playerData }) => {
    playerData.NEW_PLAYER = false;
    playerData.sevenDay.fill(1);
  });
  vi.spyOn(serverMgr, 'requestServer').mockImplementation(() => {});
});

beforeEach(async () => {
  eventMgr.init();
  returns.length = 0;
  await stage.load('Game');
  await pass(0.7);
});

/** Opens a screen by any name: those of this test are in no list. */
async function open(name: string, record?: object): Promise<void> {
  gameScene.open(name.startsWith('page') ? 'page' : 'panel', name, record);
  await until(() => gameScene.clickEnable);
  await pass(0.3);
}

const close = (name: string) => all(name)[0]!.getComponent<page>(name)!.closeClick();
/** The open screens, and which layer is in front */
const shown = () => [
  all('screens')[0]!.children.flatMap(({ children }) =>
    children.filter(({ active }) => active).map(({ name }) => name),
  ),
  gameScene.pageTypeList,
];

it('keeps the newest screen in front, of whichever kind it is', async () => {
  await open('page_a');
  await open('panel_d');
  await open('page_b');
  expect(shown()).toEqual([
    ['panel_d', 'page_a', 'page_b'],
    [2, 1, 2],
  ]);
  close('page_b');
  expect(shown()).toEqual([
    ['page_a', 'panel_d'],
    [2, 1],
  ]);
  close('panel_d');
  expect(shown()).toEqual([['page_a'], [2]]);
  expect(gameScene.getNowPage()!.name).toBe('page_a');
  close('page_a');
  expect(shown()).toEqual([[], []]);
});

const isPaused = () => gameScene.campMoveNode.x !== 0;

it('goes on with the camp when a page has closed beneath the last dialog, but not for a dialog alone', async () => {
  gameScene.pauseIdleBattle();
  await open('panel_d');
  close('panel_d');
  expect(isPaused()).toBe(true);
  await open('page_a');
  await open('panel_d');
  close('page_a');
  expect([isPaused(), shown()[0]]).toEqual([true, ['panel_d']]);
  close('panel_d');
  expect([isPaused(), shown()]).toEqual([false, [[], []]]);
});

it('counts a page that was opened twice once more after it has closed, until another opens', async () => {
  await open('page_a');
  gameScene.pauseIdleBattle();
  await open('page_a');
  expect(shown()).toEqual([['page_a'], [2, 2]]);
  close('page_a');
  expect([isPaused(), shown()]).toEqual([true, [[], [2]]]);
  await open('page_b');
  close('page_b');
  expect([isPaused(), shown()]).toEqual([false, [[], []]]);
});

it('tells a screen that it lies in front again, unless only a sign of waiting lay over it', async () => {
  await open('page_a');
  await open('panel_d');
  await open('panel_loading', { nockBack: (end: () => void) => end() });
  await pass(1);
  expect(all('panel_loading')).toEqual([]);
  await open('page_b');
  expect(returns).toEqual([]);
  close('page_b');
  close('panel_d');
  expect(returns).toEqual(['panel_d', 'page_a']);
  await open('panel_d');
  gameScene.closeAllPagePanel();
  expect(returns).toHaveLength(2);
});

it('shows a closed screen again as it was, until all are released', async () => {
  await open('panel_d');
  const node = gameScene.getNowPanel();
  gameScene.closeAllPagePanel();
  await open('panel_d');
  expect(gameScene.getNowPanel()).toBe(node);
  gameScene.releaseAllPages();
  expect(node!.isValid).toBe(false);
});

it('closes with all others a screen that still loaded when they last closed', async () => {
  gameScene.openPanel('panel_help', { contexts: [] });
  gameScene.closeAllPagePanel();
  await until(() => all('panel_help').length > 0);
  gameScene.closeAllPagePanel();
  expect(all('panel_help')).toEqual([]);
});

it('lets a screen close while it opens', async () => {
  await open('panel_e');
  expect(shown()).toEqual([[], []]);
});

it('opens nothing while another screen loads, and goes on when one can not be loaded', async () => {
  vi.spyOn(prefabs, 'load').mockRejectedValueOnce(new Error('offline'));
  gameScene.open('panel', 'panel_lost');
  gameScene.open('page', 'page_a');
  await until(() => gameScene.clickEnable);
  await open('panel_d');
  expect(shown()).toEqual([['panel_d'], [1]]);
});

it('waits over other screens until its opener has what he needs', async () => {
  await open('page_a');
  let isThere = false;
  await open('panel_loading', {
    nockBack(close: () => void) {
      if (isThere) close();
    },
  });
  await pass(2);
  expect([read('panel_loading'), gameScene.pageTypeList]).toEqual(['请稍后', [2]]);
  isThere = true;
  await pass(0.6);
  expect(shown()).toEqual([['page_a'], [2]]);
});

it('asks the player, and tells his answer once the dialog has closed', async () => {
  const answers: string[] = [];
  const askPlayer = () =>
    open('panel_tip', {
      content: '现在离开？',
      sureCallBack: () => answers.push(`yes ${all('panel_tip').length}`),
      cancelCallBack: () => answers.push(`no ${all('panel_tip').length}`),
    });
  await askPlayer();
  expect(read('panel_tip')).toBe('提示 现在离开？ 取消 确认');
  await tap('panel_tip/onSure');
  await askPlayer();
  await tap('panel_tip/closeClick');
  expect(answers).toEqual(['yes 0', 'no 0']);
  await open('panel_tip', { content: '到了。' });
  expect(read('panel_tip')).toBe('提示 到了。 确认');
});

it('changes the language of what shows, and keeps it when none is chosen', async () => {
  await open('panel_tabLanguage');
  await tap('clickSure');
  await open('panel_tabLanguage');
  expect(read('panel_tabLanguage')).toContain('返回');
  await tap(all('panel_tabLanguage/item_language')[2]);
  await tap('clickSure');

  await open('panel_tabLanguage');
  expect(read('panel_tabLanguage')).toMatch(/^Choose a language Simplified Chinese .* German Deutsch Return OK$/);
  await tap(all('panel_tabLanguage/item_language')[0]);
  await tap('clickSure');
});

it('has closed screens speak the new language when they open again', async () => {
  const menu = async () => {
    await open('page_storehouse');
    await tap('page_storehouse/equips');
    const choice = read('equipFilter');
    gameScene.closeAllPagePanel();
    return choice;
  };
  const choose = async (place: number) => {
    await open('panel_tabLanguage');
    await tap(all('panel_tabLanguage/item_language')[place]!);
    await tap('clickSure');
  };
  expect(await menu()).toBe('全部');
  await choose(2);
  expect(await menu()).toBe('All');
  await choose(0);
});

it('keeps touches away while an answer is awaited, and tells the player after three seconds', async () => {
  const overlay = stage.find('Canvas/panel_network')!;
  overlay.active = true;
  await expect(tap('Canvas/heroTroop')).rejects.toThrow('covered');
  const message = overlay.children[0]!;
  await pass(2.9);
  expect(message.opacity).toBe(0);
  await pass(0.2);
  expect(message.opacity).toBe(255);
});

it('clouds hide the camp of a new player until he can choose his first troop', async () => {
  enterAs();
  await stage.load('Game');
  const arrive = await delay('page_noviceLineup');
  await pass(2);
  expect(all('Clouds/cloudCover')).toHaveLength(1);
  arrive();
  await until(() => all('page_noviceLineup').length > 0);
  await pass(0.7);
  expect(all('Clouds')).toEqual([]);
});
