import { beforeAll, expect, test } from 'vitest';
import { cfgMgr } from '../src/core/cfgMgr';
import { dataMgr } from '../src/core/store/dataMgr';
import type { GridPiece } from '../src/core/store/placement';
import type { PlacedHero } from '../src/core/store/rows';
import { enterAs } from '../tests/support/player';
import { loadTables } from '../tests/support/tables';

beforeAll(async () => {
  await loadTables();
  enterAs();
});

test('a new player has five groups with one team and five with three', () => {
  const teams = Object.values(dataMgr.groups).map((group) => group.teams.map(({ index }) => index));
  expect(teams).toEqual([...Array(5).fill([1]), ...Array(5).fill([1, 2, 3])]);
});

test('the first troops stand on the grid, within the space that a new player has', () => {
  const { initOriTroop, initHeroes, initExploreHeroes } = cfgMgr.getData('NewPlayerInit');
  const explorers = [...initHeroes.Settings.heroes, ...Object.values(initExploreHeroes.Settings)];
  const troops: [PlacedHero[], boolean][] = [
    ...Object.values(initOriTroop.Settings).map((troop): [PlacedHero[], boolean] => [troop, false]),
    [explorers, true],
  ];
  for (const [troop, exploring] of troops) {
    dataMgr.initLinupMap();
    const rows = troop.map(({ GSID }) => cfgMgr.getHeroesInofById(GSID));
    troop.forEach((hero, i) => {
      const piece = { getSize: () => rows[i].Size, getStartPos: () => hero } as unknown as GridPiece;
      expect(dataMgr.checkCanPutHero(piece, hero, exploring), rows[i].Name).toBe(true);
      dataMgr.setHeroToMap(piece);
    });
    const space = rows.reduce((sum, { Space }) => sum + Space, 0);
    if (!exploring) expect(space).toBeLessThanOrEqual(dataMgr.getTeamSpace()[0]);
  }
});
