import { beforeEach, expect, it, vi } from 'vitest';
import { hearNotices } from '../../../tests/support/notices';
import { all, enter, open, opened, pass, see, tap } from '../../../tests/support/playing';
import { silence } from '../../../tests/support/silence';
import { cfgMgr } from '../../core/cfgMgr';
import type { TowerLayer } from '../../core/store/playerData';
import { Sprite, stage } from '../../engine';
import type { item_theme } from './item_theme';

const notices = hearNotices();

beforeEach(silence);

const showLands = (count: number) => {
  const [theme] = Object.values(cfgMgr.getData('TowerTheme'));
  const lands = Array.from({ length: count }, (_, i) => [i + 1, { ...theme!, Name: `${i + 1}` }] as const);
  const getData = cfgMgr.getData.bind(cfgMgr) as (name: string) => unknown;
  const answer = (name: string) => (name === 'TowerTheme' ? Object.fromEntries(lands) : getData(name));
  vi.spyOn(cfgMgr, 'getData').mockImplementation(answer as never);
};

it('lands slide by on three cards, which show other lands as they go', async () => {
  await enter();
  showLands(5);
  await open('page_tower');
  expect([all('item_theme').length, all('page_tower/left'), all('page_tower/right').length]).toEqual([2, [], 1]);
  for (let i = 0; i < 4; i++) {
    await tap('page_tower/right');
    // In a hurry: nothing happens until the row has come to rest.
    if (i < 3) await tap('page_tower/right');
    await pass(0.4);
  }
  expect([see('themeParent').x, all('page_tower/left').length, all('page_tower/right')]).toEqual([-2560, 1, []]);
  const shown = all('item_theme').map((card) => [
    card.x / 640,
    card.getComponent<item_theme>('item_theme')!.themeNameLabel.text,
  ]);
  expect(shown.sort()).toEqual([
    [2, '3'],
    [3, '4'],
    [4, '5'],
  ]);
  vi.restoreAllMocks();
});

it('wide windows show three lands at once, also one that has just become so', async () => {
  await enter();
  await open('page_tower');
  stage.resize(1366, 768);
  await pass();
  expect([all('item_theme').length, see('themeParent').x, all('page_tower/left'), all('page_tower/right')]).toEqual([
    3,
    -640,
    [],
    [],
  ]);
});

it.each([
  [2, 781, -45],
  [6, 781, -45],
  [7, 963, -55],
  [12, 1145, -65],
])('the card of a land with %i layers is %i high', async (layers, height, y) => {
  await enter();
  await open('page_tower');
  const card = all('item_theme')[0]!.getComponent<item_theme>('item_theme')!;
  card.refreshPanel(Array(layers).fill(1));
  expect([card.node.height, card.node_move.y, card.themeNameLabel.node.y]).toEqual([height, height / 2, y]);
});

it.each<[string, TowerLayer | undefined, string | null]>([
  ['all rooms are passed', [2, 2, 3, 2, 2, 2, 2, 3], 'UI/PT_011'],
  ['it is passed as a whole', 1, 'UI/PT_011'],
  ['the way up is found', [2, 2, 1, 2, 2, 1, 2, 2], 'UI/PT_010'],
  ['it has only been entered', [2, 2, 1, 1, 1, 1, 1, 1], null],
  ['nobody has been there', undefined, null],
])('a layer tells whether %s', async (_, rooms, badge) => {
  await enter({
    change: ({ playerData: { tower } }) => {
      tower.layers = rooms ? { 1: rooms } : {};
    },
  });
  await open('page_tower');
  const [layer] = all('item_layer');
  expect(layer!.search('over')!.getComponent(Sprite)!.frame).toBe(badge);
  expect(layer!.search('nodeLock')!.active).toBe(!rooms);
  await tap(layer!);
  if (rooms) await opened('panel_challenge');
  else expect(notices).toEqual(['此层未解锁']);
});
