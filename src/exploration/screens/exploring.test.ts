import { beforeEach, expect, it, vi } from 'vitest';
import { exploreAlone } from '../../../server/handlers/idleHandle';
import type { Player } from '../../../server/player';
import { hearNotices } from '../../../tests/support/notices';
import { passAllMaps } from '../../../tests/support/player';
import { all, appears, drag, enter, open, pass, read, see, tap, until } from '../../../tests/support/playing';
import { silence } from '../../../tests/support/silence';
import { cfgMgr } from '../../core/cfgMgr';
import { Constant, CURRENCY_ID } from '../../core/constants';
import { dropsOfWave } from '../../core/idleDrops';
import { isCaught } from '../../core/store/catchSlots';
import { dataMgr } from '../../core/store/dataMgr';
import type { IdleRecord } from '../../core/store/playerData';
import { Sprite } from '../../engine';
import { pomelo } from '../../net/pomelo';
import { gameScene } from '../../shell/gameScene';
import { OnHook } from '../OnHook';
import { growthOf } from './itemOffLineHero';
import type { page_onHook } from './page_onHook';
import type { panel_offLineReward } from './panel_offLineReward';

const { GOLD, CATCH_HERO_COST: NETS } = CURRENCY_ID;
const notices = hearNotices();

beforeEach(silence);

/** Enters as an advanced player whose exploration stands so. */
async function explore(idle: Partial<IdleRecord>, change?: (player: Player) => void) {
  return enter({
    advanced: true,
    change: (player) => {
      passAllMaps(player);
      Object.assign(player.playerData.idle, idle);
      change?.(player);
    },
  });
}

const roomOf = (area: number) => {
  const { roomItemData } = see('page_onHook').getComponent<page_onHook>('page_onHook')!;
  return roomItemData.get(`${area}`)?.node;
};
const shownRooms = () => Object.keys(cfgMgr.getData('IdleArea')).filter((area) => roomOf(Number(area)));

it.each(['in time', 'after the line has dropped'])(
  'an area is revealed and explored; the answers come %s',
  async (way) => {
    const player = await explore({ idleArea: 101, unlockedIdleArea: { 101: 20 }, doIdleWaves: 40 });
    await open('page_onHook', {});
    expect([shownRooms(), read('passTime')]).toEqual([['101', '102'], '30秒']);

    if (way !== 'in time') player.drop('idleHandle.unlockIdleArea');
    await tap(roomOf(102)!);
    await tap(roomOf(102)!);
    await until(() => roomOf(104));
    expect(shownRooms()).toEqual(['101', '102', '103', '104']);
    expect(player.player.playerData.idle.unlockedIdleArea).toEqual({ 101: 20, 102: 30 });

    await pass(0.5);
    await tap(roomOf(101)!);
    expect(all('chooseArea')).toEqual([]);
    await tap('closeDetail');
    await tap(roomOf(102)!);
    const gold = player.count(GOLD);
    if (way !== 'in time') player.drop('idleHandle.chooseIdleArea');
    await tap('chooseArea');
    await appears('panel_offLineReward');
    expect([all('page_onHook'), player.player.playerData.idle.idleArea, gameScene.mianFloor.land]).toEqual([
      [],
      102,
      'grass',
    ]);
    expect([read('areaName'), read('waves')]).toEqual(['鹅毛镇郊外', '40']);
    expect(player.count(GOLD)).toBeGreaterThan(gold);
    expect(dataMgr.getPropNumById(GOLD)).toBe(player.count(GOLD));
  },
);

it('an area whose gates lie ahead stays hidden; a refused one stays locked', async () => {
  const player = await explore({ idleArea: 101, unlockedIdleArea: { 101: 45 } }, ({ playerData }) => {
    playerData.mapRecords[5020] = [];
  });
  await open('page_onHook', {});
  await tap(roomOf(102)!);
  expect(notices).toEqual(['未解锁']);
  dataMgr.getMapeRecord()[5020] = Array(24).fill(5);
  await tap(roomOf(102)!);
  await pass(1);
  expect([shownRooms(), read('passTime')]).toEqual([['101', '102'], '45秒']);
  expect(player.player.playerData.idle.unlockedIdleArea).toEqual({ 101: 45 });
});

it('regions slide by; the way back leads to the room of the team', async () => {
  await explore({ idleArea: 101 });
  await open('page_onHook', { openHelp: true });
  expect(read('tips')).toMatch(/探索队伍.*获取角色.*强度说明.*探索奖励.*奖励获取/);
  await tap('tips/close');
  await pass(0.5);
  const map = see('moveNode');
  const home = map.position;
  expect(home).toEqual({ x: -roomOf(101)!.x, y: -roomOf(101)!.y });
  await tap(all('RegionTab')[2]!);
  await pass(1.5);
  expect([map.position, read('areaNameLabel'), shownRooms()]).toEqual([
    { x: 0, y: 0 },
    '长夜雪原',
    ['108', '109', '110'],
  ]);
  await tap(all('RegionTab')[0]!);
  await pass(1.5);
  expect(map.position).toEqual(home);
});

it.each([
  ['drawn', () => drag('touchNode', { x: 60 }, 0.05)],
  ['centred', () => tap('goback')],
])('a region that slides in comes also when the map is %s meanwhile', async (_, touch) => {
  await explore({ idleArea: 101 });
  await open('page_onHook', {});
  await tap(all('RegionTab')[2]!);
  await pass(0.05);
  await touch();
  await pass(1.5);
  expect(shownRooms()).toEqual(['108', '109', '110']);
  expect(Math.abs(see('moveNode').x)).toBeLessThan(100);
});

it('an area is revealed while the player looks at another region, whose locks stay shut', async () => {
  await explore({ idleArea: 101, unlockedIdleArea: { 101: 20, 108: 20 } });
  await open('page_onHook', {});
  await tap(roomOf(102)!);
  await tap(all('RegionTab')[2]!);
  await pass(2);
  expect(dataMgr.getUnlockedIdleArea()).toHaveProperty('102');
  const lock = roomOf(109)!.search('lock')!;
  expect([lock.activeInHierarchy, lock.opacity, lock.scale]).toEqual([true, 255, 1]);
  await tap(all('RegionTab')[0]!);
  await pass(2);
  await tap(roomOf(102)!);
  expect(read('tittleLabel')).toBe('风车集市');
});

it('without an area the page says so, and stays empty', async () => {
  await explore({ idleArea: 0 });
  await open('page_onHook', {});
  expect([read('mainTittleLabel'), read('mainIntroLabel'), notices.splice(0)]).toEqual(['', '', ['请先选择挂机区域']]);
  await tap('page_onHook/area');
  expect(notices).toEqual(['请先选择挂机地区']);
});

it('tells what brings how much', () => {
  const { Settings } = cfgMgr.getData('IdleSetting').IdleBaseDrop;
  const team = [0, 100, 200].map((power) => dropsOfWave(Settings, { power, main: 0, mirror: 0 }).gold.team);
  expect(team).toEqual([4, 12, 27].map((strength) => strength * Settings.idleGold.teamPower));
});

it('the table of sources tells of each drop what has no part in it', async () => {
  await explore({ idleArea: 101 });
  await open('page_onHook', {});
  await tap('swatchBaseDetail');
  const sources = ['mainLabel', 'towerLabel', 'teamLabel'];
  const idle = ['Know', 'Gold', 'Com', 'Spec'].map((drop) =>
    sources.filter((source) => read(source + drop) === '无关'),
  );
  expect(idle).toEqual([[], ['towerLabel'], ['mainLabel', 'teamLabel'], ['mainLabel']]);
});

it.each([false, true])('a night away is paid for once, also when the line drops: %s', async (isDropped) => {
  const night = 8 * Constant.A_HOUR_TIME;
  const player = await explore({ doIdleWaves: 0, unlockedIdleArea: { 101: 30 }, idleArea: 101 }, (player) => {
    player.notes.waveTime = Date.now() - night;
    exploreAlone(player, Date.now());
  });
  const gold = player.count(GOLD);
  if (isDropped) player.drop('idleHandle.gainIdleProfit');
  gameScene.clickBtn(undefined, 'offLineReward');
  gameScene.clickBtn(undefined, 'offLineReward');
  await appears('panel_offLineReward');
  await pass(0.3);
  const won = player.count(GOLD) - gold;
  expect([read('waves'), won > 0, dataMgr.getPropNumById(GOLD) - gold]).toEqual(['960', true, won]);
  const flights = vi.spyOn(gameScene, 'flyTo').mockImplementation(() => {});
  await tap('panel_offLineReward/closeClick');
  expect(flights.mock.calls.filter(([, prop]) => `${prop}` === `${GOLD}`)).toHaveLength(10);

  gameScene.clickBtn(undefined, 'offLineReward');
  await appears('panel_offLineReward');
  await pass(0.3);
  expect([read('waves'), read('panel_offLineReward/closeClick'), all('item_prop'), player.count(GOLD) - gold]).toEqual([
    '0',
    '关闭界面',
    [],
    won,
  ]);
});

const openNets = () => open('panel_offLineReward', { doIdleWaves: 0, idleArea: 101 });
const slot = (index: number) => all('item_offlineheroUI')[index]!;

it('a net is set, taken back, set again, and catches a hero who can be hired', async () => {
  const player = await explore({ idleArea: 101, catchHeroes: [null, null, null, null, null] }, ({ heroBag }) => {
    heroBag.maxNum++;
  });
  const nets = player.count(NETS);
  const { catchAim } = cfgMgr.getData('IdleSetting').CatchHero.Settings;
  await openNets();
  await tap(slot(1));
  await pass(0.3);
  await tap(all('heroTiles')[1]!);
  await tap(all('talentTiles')[2]!);
  expect(read('cost')).toBe(`${catchAim[23]!.cost}`);
  const dialog = see('panel_offLineReward').getComponent<panel_offLineReward>('panel_offLineReward')!;
  dialog.nets.addCatchSet();
  dialog.nets.addCatchSet();
  await until(() => all('NetDrawer').length === 0);
  expect([player.count(NETS), read('saveNum')]).toEqual([nets - catchAim[23]!.cost, '1/5']);

  await tap(slot(1));
  await pass(0.3);
  const frames = [...all('heroTiles'), ...all('talentTiles')].map((tile) => tile.getComponent(Sprite)!.frame);
  expect(frames.flatMap((frame, i) => (frame === 'UI/gateChosen' ? [i] : []))).toEqual([1, 5]);
  await tap('canCelCatch');
  await appears('addCatchSet');
  expect([player.count(NETS), read('saveNum')]).toEqual([nets, '0/5']);

  await tap(all('heroTiles')[0]!);
  await tap(all('talentTiles')[0]!);
  await tap('addCatchSet');
  await until(() => all('NetDrawer').length === 0);
  OnHook.addHeroes2Panel(OnHook.spwanOneHero(0, 101, 1));
  await until(() => slot(1).search('ropes')?.active);
  await tap(slot(1));
  await appears('panel_recruitHero');
  await pass(0.3);
  const heroes = dataMgr.getAllHeroNum();
  await tap('buyHireHero');
  await until(() => all('panel_recruitHero').length === 0 || all('panel_award').length > 0);
  expect([dataMgr.getAllHeroNum(), read('saveNum')]).toEqual([heroes + 1, '0/5']);
});

it('two nets that catch somebody while the line is down both keep him', async () => {
  const net = { type: 11, time: 1 };
  await explore({ idleArea: 101, catchHeroes: [net, net, null, null, null] });
  pomelo.socket!.close();
  for (const seeds of [0, 3]) OnHook.addHeroes2Panel(OnHook.spwanOneHero(seeds, 101, 2));
  await until(() => dataMgr.getIdleData().catchHeroes!.filter(isCaught).length === 2);
});

it('a place shows what is in it; one that is not yet earned says how to earn it', async () => {
  const net = (type: number) => ({ type, time: 1 });
  await explore({ catchHeroes: [net(11), net(23), net(34), null, null] }, ({ playerData }) => {
    playerData.PropsBag[Constant.MAIN_PROGRESS] = 60;
  });
  await openNets();
  const marks = [0, 1, 2].map((i) => {
    const flag = slot(i).search('catchTalent')!;
    return [slot(i).search('quilityIcon')!.getComponent(Sprite)!.frame, flag.active && flag.color];
  });
  expect(marks).toEqual([
    [null, false],
    ['UI/shopSR', expect.anything()],
    ['UI/shopSSR', expect.anything()],
  ]);
  await tap(slot(4));
  expect(notices).toEqual(['请继续推进您的冒险进度以解锁更多捕捉栏位', '【所有主线章节进度均视作有效冒险进度】']);
  await tap(slot(3));
  expect(all('NetDrawer')).toHaveLength(1);
});

const levels = [100, 200, 400].map((UpExp, i) => ({ Promote: 0, UpExp, BreachUp: i === 2 ? 5 : 0 }));

it.each([
  ['stays in its level', [1, 100, 300], [0.1, 0.4, 0]],
  ['crosses one', [1, 500, 1500], [0.5, 0.5, 1]],
  ['ends at a breach', [2, 0, 99999], [0, 1, 1]],
])('a hero who has grown %s', (_, [oldL, oriExp, addExp], [startRate, endRate, addLevel]) => {
  const exp = { pos: 0, oldL: oldL!, oriExp: oriExp!, addExp: addExp! };
  expect(growthOf(exp, 10, levels)).toEqual({ startRate, endRate, addLevel });
});

it('who has grown meanwhile is shown at the login, and then exploration begins', async () => {
  const ready = vi.spyOn(OnHook, 'setOnHookState');
  await explore({ heroLevelExps: [0, 1].map((pos) => ({ pos, oldL: 3, oriExp: 10, addExp: 500 })) });
  await until(() => all('itemOffLineHero').length === 2);
  expect([read('panel_offLineTeamExp'), ready.mock.calls.flat()]).toEqual([expect.stringContaining('+500'), [2]]);
  await pass(1.5);
  await tap('panel_offLineTeamExp/closeClick');
  expect(ready.mock.calls.flat()).toEqual([2, 0, 3]);
});
