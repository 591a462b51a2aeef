import { beforeEach, expect, it, vi } from 'vitest';
import { hearNotices } from '../../../tests/support/notices';
import { all, close, enter, open, opened, read, see, tap } from '../../../tests/support/playing';
import { silence } from '../../../tests/support/silence';
import { cfgMgr } from '../../core/cfgMgr';
import { Constant } from '../../core/constants';
import { dataMgr } from '../../core/store/dataMgr';
import type { SnowRecord } from '../../core/store/playerData';
import { toolMgr } from '../../core/toolMgr';
import { serverMgr } from '../../net/serverMgr';
import type { page_snow } from './page_snow';

const notices = hearNotices();

async function visit(record: Partial<SnowRecord>, vigour = 100): Promise<page_snow> {
  const today0Time = toolMgr.dayStart(Date.now());
  await enter({
    advanced: true,
    change({ playerData }) {
      Object.assign(playerData.snowDungeon, { today0Time, nowLayer: 0, todayChallenge: 0 }, record);
      playerData.PropsBag[9904] = vigour;
    },
  });
  await open('page_snow');
  return see('page_snow').getComponent<page_snow>('page_snow')!;
}

beforeEach(silence);

it('opens on the next layer, with what may be found there', async () => {
  const page = await visit({ nowLayer: 6, todayChallenge: 3 });
  expect([page.choooseLayer, read('page_snow/costLabel'), read('challengeLbel')]).toEqual([6, '14', '2/5']);
  expect(all('parentReward/item_prop').length).toBe(4);
  expect(all('item_gate/nodeLock').length).toBe(8);
  await tap(all('item_gate')[0]!);
  expect([page.choooseLayer, read('page_snow/costLabel')]).toEqual([0, '10']);
});

it('a new day brings all challenges back, also in the layer on show', async () => {
  const page = await visit({ today0Time: 1, nowLayer: 15, todayChallenge: 5 });
  expect([page.choooseLayer, read('challengeLbel')]).toEqual([14, '5/5']);
});

it('a day that begins while the page is open brings its challenges too', async () => {
  await visit({ todayChallenge: 5 });
  vi.setSystemTime(Date.now() + Constant.A_DAAY_TIME);
  await tap('clickChallageGate');
  await opened('panel_challenge');
  expect([notices, read('challengeLbel')]).toEqual([[], '5/5']);
  vi.useRealTimers();
});

it('whoever sweeps until his vigour is gone hears so', async () => {
  const page = await visit({ nowLayer: 1 }, 19);
  page.refreshOneGate(0);
  await tap('clickChallageGate');
  await opened('panel_challenge');
  await tap('panel_challenge/btn_start');
  await opened('panel_award');
  await close('panel_award');
  await tap('panel_challenge/btn_start');
  await tap('panel_challenge/mopUpClick');
  await tap('panel_challenge/btn_start');
  expect(notices).toEqual(['体力补给不足!', '在雪山迷失了方向']);
});

it.each([
  ['all challenges used up', { todayChallenge: 5 }, 0, 100, '已超过最大挑战次数'],
  ['a locked layer', {}, 1, 100, '关卡未解锁'],
  ['too little vigour', {}, 0, 9, '体力补给不足!'],
  ['just enough vigour', {}, 0, 10, null],
])('%s', async (_, record, layer, vigour, refusal) => {
  const page = await visit(record, vigour);
  page.refreshOneGate(layer);
  await tap('clickChallageGate');
  if (refusal) expect(notices).toEqual([refusal]);
  else await opened('panel_challenge');
});

it('test servers let a player into any layer', async () => {
  const page = await visit({}, 0);
  vi.spyOn(serverMgr, 'getIsTest').mockReturnValue(true);
  page.refreshOneGate(3);
  await tap('clickChallageGate');
  await opened('panel_challenge');
  expect(notices).toEqual(['测试不限制挑战']);
});

it.each([
  [5000, '3'],
  [999, '1'],
  [50, ''],
])('a likelihood of %s has the word "%s"', async (odds, word) => {
  const page = await visit({});
  const settings = cfgMgr.getData('dungeonSettings');
  vi.spyOn(cfgMgr, 'getData').mockReturnValue({
    ...settings,
    snowDungeon: { Settings: { ...settings.snowDungeon.Settings, layerAward: [{ 9311: odds }] } },
    talentProbDes: {
      Settings: { prop: [0, 100, 1000, 5000], des: ['0', '1', '2', '3'], color: Array(4).fill('#ffffff') },
    },
    9311: { Name: '', Type: 9, Icon: 9311 },
  } as any);
  page.refreshReward(null, 0);
  const [cell] = all('parentReward/item_prop');
  expect((cell!.getComponent('item_prop') as any).data.probData?.des ?? '').toBe(word);
  expect(dataMgr.getPowerNum()).toBe(100);
});
