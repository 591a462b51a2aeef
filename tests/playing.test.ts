import { beforeEach, expect, it, vi } from 'vitest';
import { families } from '../server/handlers';
import { refuse } from '../server/refusal';
import { heroMgr } from '../src/core/models/heroMgr';
import { dataMgr } from '../src/core/store/dataMgr';
import { serverMgr } from '../src/net/serverMgr';
import { enter, open, pass, tap, until } from './support/playing';
import type { Served } from './support/serving';
import { silence } from './support/silence';

let player: Served;
const heard = vi.fn();
const lock = () => serverMgr.makeHeroLocked(0, 1, () => heard('locked'), heard);
const isLocked = (hero = dataMgr.heroBag.heroes[0]!) => hero.b[heroMgr.getDataDes().isLocked] === 1;
const isLockedThere = () => isLocked(player.player.heroBag.heroes[0]!);

beforeEach(async () => {
  silence();
  heard.mockClear();
  player = await enter({ advanced: true });
});

it('a screen asks the server, which keeps its own record of the player', async () => {
  await open('panel_tip', { content: '锁定？', sureCallBack: lock });
  await tap('panel_tip/onSure');
  expect(heard.mock.calls).toEqual([['locked']]);
  expect([isLocked(), isLockedThere()]).toEqual([true, true]);
  expect(dataMgr.heroBag.heroes[0]).not.toBe(player.player.heroBag.heroes[0]);
});

it('a reply can be late, refused or lost with its line, which mends itself', async () => {
  const arrive = player.hold('heroCultivate.makeHeroLocked');
  lock();
  await pass(1);
  expect([isLocked(), isLockedThere()]).toEqual([false, true]);
  arrive();
  await pass();
  expect(isLocked()).toBe(true);

  player.refuse('heroCultivate.makeHeroLocked', 1201);
  lock();
  await pass();
  expect(heard).toHaveBeenLastCalledWith(expect.objectContaining({ code: 1201 }));

  player.drop('heroCultivate.makeHeroLocked');
  lock();
  await until(() => heard.mock.calls.length === 3);
  expect(heard).toHaveBeenLastCalledWith('locked');
});

it('nothing is left of what a handler did before it refused', async () => {
  vi.spyOn(families.heroCultivate, 'makeHeroLocked').mockImplementationOnce(({ playerData }, _request, { push }) => {
    playerData.PropsBag[9902] = 0;
    push('upVigour', { 9904: 1 });
    refuse(1201);
  });
  const [coins, vigour] = [player.count(9902), dataMgr.getPropNumById(9904)];
  lock();
  await until(() => heard.mock.calls.length > 0);
  await pass();
  expect(heard).toHaveBeenLastCalledWith(expect.objectContaining({ code: 1201 }));
  expect([player.count(9902), dataMgr.getPropNumById(9904)]).toEqual([coins, vigour]);
});

it('routes of the arena can be refused too', async () => {
  player.refuse('arenaMasterHandler.getLastSeasonRank', 1201);
  serverMgr.arena_getLastSeasonRank('p1', undefined, heard);
  await pass();
  expect(heard).toHaveBeenLastCalledWith(expect.objectContaining({ code: 1201 }));
});
