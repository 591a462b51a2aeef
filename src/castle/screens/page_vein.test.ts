import { beforeEach, expect, it, vi } from 'vitest';
import { hearNotices } from '../../../tests/support/notices';
import { all, enter, open, opened, readEach, tap } from '../../../tests/support/playing';
import { silence } from '../../../tests/support/silence';
import { cfgMgr } from '../../core/cfgMgr';
import { Constant } from '../../core/constants';
import { dataMgr } from '../../core/store/dataMgr';
import type { VeinRecord } from '../../core/store/playerData';
import { toolMgr } from '../../core/toolMgr';
import { gameScene } from '../../shell/gameScene';
import { veinMgr } from '../veinMgr';

const notices = hearNotices();
/** Of all ten layers */
const COST = 40;

async function visit(record: Partial<VeinRecord> = {}, vigour = 100): Promise<void> {
  const week0Time = toolMgr.getMondayTime();
  await enter({
    advanced: true,
    change({ playerData }) {
      Object.assign(playerData.veinDungeon, { week0Time, goldLayer: 5, diamondLayer: -1, diamonds: 180 }, record);
      playerData.PropsBag[9904] = vigour;
    },
  });
  await open('page_vein');
}

const card = (place: number) => all('item_vein')[place]!;
const into = (place: number) => tap(card(place).search('into')!);

beforeEach(silence);

it('shows what is left, and how far the player has come this week', async () => {
  await visit();
  expect(readEach('item_vein/tittleLabel')).toEqual(['金币矿脉地层', '钻石矿脉地层', '待开放地层']);
  expect(readEach('item_vein/productionLabel')).toEqual(['无限', '本周余量:180/300']);
  expect(readEach('item_vein/maxLayerLabel')).toEqual(['第六波']);
  expect(all('item_vein/into').length).toBe(2);
  await tap('clickRule');
  expect(readEach('veinRule/label_wave')).toHaveLength(10);
  expect(readEach('veinRule/label_cost').at(-1)).toBe(`${COST}`);
});

it('begins a new week before it shows the mines', async () => {
  await visit({ week0Time: 0 });
  expect(dataMgr.getVeinDungeon()).toMatchObject({ week0Time: toolMgr.getMondayTime(), goldLayer: -1, diamonds: 300 });
  expect(all('maxLayerLabel').length).toBe(0);
});

it('a week that begins while the page is open brings its diamonds too', async () => {
  await visit({ diamonds: 0 });
  vi.setSystemTime(Date.now() + 7 * Constant.A_DAAY_TIME);
  await into(1);
  await opened('panel_challenge');
  expect([notices, dataMgr.getVeinDungeon().diamonds]).toEqual([[], 300]);
  vi.useRealTimers();
});

it.each([
  [0, COST, 180, '体力不足'],
  [1, COST + 1, 0, '余量不足'],
  [0, COST + 1, 0, null],
  [1, COST + 1, 1, null],
])('mine %s with %s vigour and %s diamonds left', async (place, vigour, diamonds, refusal) => {
  await visit({ diamonds }, vigour);
  veinMgr.setChallengeLayer(7);
  await into(place);
  if (refusal) expect([notices, gameScene.getNowPanel()]).toEqual([[refusal], undefined]);
  else {
    await opened('panel_challenge');
    expect([veinMgr.getBattleType(), veinMgr.getChallengeLayer()]).toEqual([['gold', 'diamond'][place], 0]);
  }
});

it('a new run finds its enemies unhurt', async () => {
  await visit();
  vi.spyOn(gameScene, 'intoBattle').mockImplementation(() => {});
  veinMgr.setHpList({ hpList: [0, 30] });
  await into(0);
  await opened('panel_challenge');
  await tap('panel_challenge/mopUpClick');
  await tap('panel_challenge/btn_start');
  expect(veinMgr.getHpList()).toBeUndefined();
  expect(cfgMgr.getData('Vein')[veinMgr.getLayerPassId()]).toBeDefined();
});
