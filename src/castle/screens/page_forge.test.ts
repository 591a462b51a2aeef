import { beforeEach, expect, it } from 'vitest';
import { hearNotices } from '../../../tests/support/notices';
import { all, close, enter, open, opened, pass, read, readEach, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { localStorageMgr } from '../../core/localStorageMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { RuneDungeonRecord } from '../../core/store/playerData';
import { stage, touches } from '../../engine';
import { gameScene } from '../../shell/gameScene';
import type { page_forge } from './page_forge';

const notices = hearNotices();
let player: Served;

async function visit(record: RuneDungeonRecord, props: Record<number, number> = {}): Promise<page_forge> {
  player = await enter({
    advanced: true,
    change({ playerData }) {
      playerData.runeDungeon = record;
      Object.assign(playerData.PropsBag, props);
    },
  });
  await open('page_forge', { isRefresh: true });
  await pass(0.6);
  return see('page_forge').getComponent<page_forge>('page_forge')!;
}

beforeEach(silence);

it('draws three rooms by the seed and the layer', async () => {
  const page = await visit({ nowLayer: 2, layerPass: 2 });
  expect(page.roomIDList).toEqual([203, 202, 204]);
  page.clickLayer(null, '1');
  expect(page.roomIDList).toEqual([103, 101, 104]);
  await pass(0.6);
  expect([read('chooseLayerLabel'), read('nextNumLabel')]).toEqual(['第一层', '2/5']);
  await tap('clickIntoNextLayer');
  expect([page.nowLayer, dataMgr.getRuneDungeon().nowLayer]).toEqual([2, 2]);
  await tap('clickIntoNextLayer');
  page.clickLayer(null, '3');
  expect(notices).toEqual(['请完成对应关卡数量!', '请先解锁前关卡']);
});

it('leads on once enough rooms are passed, and not beyond the last layer', async () => {
  const page = await visit({ nowLayer: 4, layerPass: 5 });
  expect(all('nextLabel').length).toBe(1);
  await tap('clickIntoNextLayer');
  expect([page.nowLayer, read('nextNumLabel')]).toEqual([5, '0/5']);
  await tap('clickIntoNextLayer');
  expect(notices).toEqual(['已到达最大层']);
});

it('keeps the stake on the device, as long as the table has it', async () => {
  localStorageMgr.setItem('costPowerIndex', 9);
  const page = await visit({ nowLayer: 1, layerPass: 0 }, { 9904: 25 });
  expect([read('challengePowerLabel'), localStorageMgr.getItem('costPowerIndex')]).toEqual(['-10', '0']);
  await tap('refreshPowerList');
  await tap(all('parentPower/ForgeChoice')[1]!);
  expect([read('challengePowerLabel'), read('choosePowerLabel')]).toEqual(['-20', 'x2']);
  page.clickPower(null, '2');
  expect([notices, localStorageMgr.getItem('costPowerIndex')]).toEqual([['当前体力不足!'], '1']);
});

it('an open list closes at a touch beside it', async () => {
  await visit({ nowLayer: 1, layerPass: 0 });
  for (const [button, list] of Object.entries({ refreshLayerList: 'parentLayer', refreshPowerList: 'parentPower' })) {
    await tap(button);
    expect(all(list).length).toBe(1);
    // The king's face
    touches.start(0, stage.window.width / 2, stage.window.height / 4);
    expect(all(list)).toEqual([]);
    touches.cancel(0);
  }
});

it('a room is chosen before the fight; its ledge tells what it hides', async () => {
  const page = await visit({ nowLayer: 1, layerPass: 0 });
  await tap('intoBattle');
  expect(notices).toEqual(['请先选择上方房间!']);
  await tap(all('ForgeRoom/clickRoomDetail')[0]!);
  expect([readEach('RuneRate/labelCent'), all('RuneEffect').length]).toEqual([['70%', '25%', '5%', '0%', '0%'], 3]);
  page.closePanelRoomDetail();
  await tap(all('ForgeRoom/clickRoom')[0]!);
  expect([page.chooseId, page.chooseState]).toEqual([103, [true, false, false]]);
  dataMgr.runeBag.maxNum = Math.ceil(dataMgr.getRuneTotalNum() / 0.85);
  await tap('intoBattle');
  await opened('panel_challenge');
  expect(notices.slice(1)).toEqual(
    dataMgr.getRuneTotalNum() * 100 >= 85 * dataMgr.getRuneBagMax()
      ? ['建议整理背包中符文数量以免无法获得符文奖励']
      : [],
  );
});

it('rooms that were paid for as the page closed are there when it opens again', async () => {
  const page = await visit({ nowLayer: 1, layerPass: 0, roomSeed: 1 });
  const before = page.roomIDList;
  const answer = player.hold('runeDungeonHandle.refreshRuneRoomSeed');
  await tap('clickRefresh');
  await close('page_forge');
  await open('page_forge');
  expect(page.roomIDList).toEqual(before);
  answer();
  await until(() => dataMgr.getRuneDungeon().roomSeed !== 1);
  await pass(0.6);
  const shown = page.roomIDList;
  page.refreshRoom();
  expect(shown).toEqual(page.roomIDList);
});

it('draws other rooms for diamonds', async () => {
  const page = await visit({ nowLayer: 1, layerPass: 0 }, { 9902: 39 });
  const before = page.roomIDList;
  await tap('clickRefresh');
  await pass(1);
  expect([dataMgr.getDiamondNum(), dataMgr.getRuneDungeon().roomSeed]).toEqual([19, expect.any(Number)]);
  expect(page.roomIDList).not.toBe(before);
  await tap('clickRefresh');
  expect([notices, gameScene.getNowPanel()]).toEqual([['钻石不足!'], undefined]);
});
