import { beforeEach, expect, it, vi } from 'vitest';
import { all, enter, open, pass, read, tap } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import type { Notice } from '../../core/store/dataMgr';
import { guideMgr } from '../guideMgr';

const grown: Notice = { type: 'troop', open: false, teamNum: 1, old: 60, new: 65 };
const arena: Notice = { type: 'arena', newkeyG3: 'are' };
const next = () => tap('panel_openShow/shade');
let player: Served;

beforeEach(silence);
beforeEach(async () => {
  player = await enter({
    advanced: true,
    change: ({ playerData }) => {
      playerData.newPlayerGuiding = {};
    },
  });
  vi.spyOn(guideMgr, 'judgeStartGuide').mockReturnValue(true);
});

it('announces what was won one after another, and then lets a tutorial begin', async () => {
  await open('panel_openShow', { paramList: [grown, arena] });
  expect(read('panel_openShow')).toMatch(/阵容.*队伍 1 容量上升.*60.*65/);
  expect(player.player.playerData.newPlayerGuiding).toEqual({ are: 1 });
  // A tap while it still unfolds shows it from the beginning.
  await next();
  expect(read('tittle')).toBe('阵容');
  await pass(1);
  await next();
  expect([read('tittle'), all('item_teamSpace')]).toEqual(['开启竞技场', []]);
  await next();
  expect(all('panel_openShow')).toHaveLength(1);

  await open('panel_openShow', { paramList: [{ type: 'troop', open: true, teamNum: 2 }] });
  expect(read('tittle')).toBe('开启竞技场');
  await pass(1);
  await next();
  expect([read('tittle'), read('des'), all('panel_openShow/up').length]).toEqual(['阵容', '开启队伍', 1]);
  await pass(1);
  expect(guideMgr.judgeStartGuide).not.toHaveBeenCalled();
  await next();
  expect(all('panel_openShow')).toEqual([]);
  expect(guideMgr.judgeStartGuide).toHaveBeenCalledOnce();
});

it('remembers a feature that has nothing to show, and goes on', async () => {
  await open('panel_openShow', { paramList: [{ type: 'talent', newkeyG3: 'tal' }] });
  await pass(0.1);
  expect([all('panel_openShow'), player.player.playerData.newPlayerGuiding]).toEqual([[], { tal: 1 }]);
  expect(guideMgr.judgeStartGuide).toHaveBeenCalledOnce();
});
