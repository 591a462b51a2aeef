import { beforeAll, beforeEach, expect, it } from 'vitest';
import { all, pass, read, show, tap } from '../../../tests/support/headless';
import { silence } from '../../../tests/support/silence';
import { loadTables } from '../../../tests/support/tables';
import { Node } from '../../engine';
import { takeCell } from '../../widgets/cells';
import { item_fliterHero } from './item_fliterHero';

let filter: item_fliterHero;

beforeAll(loadTables);
beforeEach(async () => {
  silence();
  filter = takeCell(item_fliterHero, show(new Node('screen')));
  await pass();
});

it('offers the tags that its screen names, and hands it those that are chosen', async () => {
  expect(read('fliterTagList')).toBe('种族 职业 体型 其他');
  const { fliterList } = filter;
  filter.onRefreshFliter((each) => {
    const left = { Human: 3, Warrior: 2, Elf: 0 };
    each.showfliterTagList = Object.fromEntries(Object.entries(left).filter(([tag]) => !fliterList.includes(tag)));
  });
  filter.refreshFliter();
  await pass();
  expect(read('fliterTagList')).toBe('种族 人类 职业 战士 体型 其他');
  await tap(all('fliterTagList/tagChip')[0]!);
  await tap(all('fliterTagList/tagChip')[0]!);
  expect([read('deteleTagList'), fliterList]).toEqual(['人类 战士', ['Human', 'Warrior']]);
  await tap(all('deteleTagList/tagChip')[0]!);
  expect(fliterList).toEqual(['Warrior']);
  await tap('clearFliterTags');
  expect([fliterList, all('deteleTagList/tagChip')]).toEqual([[], []]);
});
