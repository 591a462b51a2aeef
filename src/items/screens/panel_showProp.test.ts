import { beforeAll, expect, it } from 'vitest';
import { all, enter, open, tap } from '../../../tests/support/playing';
import { cfgMgr } from '../../core/cfgMgr';

beforeAll(() => enter());

it.each([
  [9314, '长夜将尽，复刻将至。', 'desLabel'],
  [9314, '一二三四五六七八九十一二复刻', 'labelDiscribe'],
  [9106, '复刻', 'labelDiscribe'],
])('prop %i that says "%s" is described in the %s', async (propID, Intro, label) => {
  const props = cfgMgr.getData('Props');
  props[propID] = { ...props[9106]!, Intro };
  await open('panel_showProp', { propID });
  const shown = ['desLabel', 'labelDiscribe'].filter((name) => all(`panel_showProp/${name}`).length > 0);
  expect(shown).toEqual([label]);
  await tap('panel_showProp/close');
});
