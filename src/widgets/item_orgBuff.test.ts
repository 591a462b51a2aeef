import { beforeEach, expect, it, vi } from 'vitest';
import { all, enter, hold, open, tap } from '../../tests/support/playing';
import { silence } from '../../tests/support/silence';
import { cfgMgr } from '../core/cfgMgr';
import { managers } from '../core/managers';
import { toolMgr } from '../core/toolMgr';

beforeEach(silence);

it('the buffs that factions grant come first and tell of themselves while they are held', async () => {
  await enter({
    change({ playerData: { NPCaEvents } }) {
      NPCaEvents.knownedNPC = ['theocracy'];
      NPCaEvents.buffs = { theocracy: { OB120: 1 }, adventurers: { OB117: 1 } };
    },
  });
  const notice = vi.spyOn(managers.noticeMgr, 'show').mockImplementation(() => {});
  await open('page_recruit');
  const cells = all('page_recruit/item_orgBuff');
  expect(cells.map((cell) => cell.getComponent<any>('item_orgBuff').buffData?.Icon)).toEqual([
    'OB120',
    ...Array(4).fill(undefined),
  ]);
  const detail = vi.spyOn(toolMgr, 'showDetail').mockImplementation(() => {});
  await hold(cells[0]!, 0.25);
  expect(detail).not.toHaveBeenCalled();
  await hold(cells[0]!, 0.4);
  expect(detail.mock.calls[0]!.slice(1)).toEqual(['圣光教会', cfgMgr.getData('OrganizeBuff').OB120!.Intro]);
  expect(notice).not.toHaveBeenCalled();
  await tap(cells[4]!);
  expect(notice.mock.lastCall![1]).toBe('未获得buff');
});
