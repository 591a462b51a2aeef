import { beforeAll, expect, test } from 'vitest';
import { BATTLETYPE } from '../src/core/battleKinds';
import { cfgMgr } from '../src/core/cfgMgr';
import { heroMgr } from '../src/core/models/heroMgr';
import { runeMgr } from '../src/core/models/runeMgr';
import { dataMgr } from '../src/core/store/dataMgr';
import type { GridPiece } from '../src/core/store/placement';
import type { EntryReply } from '../src/core/store/playerData';
import { loadTables } from '../tests/support/tables';
import { advancedPlayer } from './advancedPlayer';

const now = Date.UTC(2026, 4, 1);
let reply: EntryReply;

beforeAll(async () => {
  await loadTables();
  reply = advancedPlayer('p1', '羽毛笔', now);
  dataMgr.setServerData(structuredClone(reply));
});

test('the same time gives the same player', () => {
  expect(advancedPlayer('p1', '羽毛笔', now)).toEqual(reply);
});

test('bags are full, and what is worn and who wears it agree', () => {
  const { heroBag, runeBag, equipBag } = reply.player;
  const heroDes = heroMgr.getDataDes();
  const runeDes = runeMgr.getDataDes();
  expect([dataMgr.getAllHeroNum(), dataMgr.getRuneTotalNum()]).toEqual([1000, 2000]);
  expect(heroBag.heroes.every((hero, pos) => hero!.b[heroDes.bagPos] === pos)).toBe(true);
  runeBag.runes.forEach((rune, pos) => {
    const wearer = rune!.b[runeDes.heroPos];
    if (wearer !== null) expect(heroBag.heroes[wearer]!.r[rune!.b[runeDes.direc] - 1]).toBe(pos);
  });
  for (const equip of equipBag.equips) expect(heroBag.heroes[equip!.hPos!]!.e).toContain(equip!.bPos);
});

test('every team stands on the grid within its space', () => {
  const { GATE_BATTLE, IDLE_BATTLE } = BATTLETYPE;
  const teams = Object.entries(dataMgr.groups).flatMap(([group, { teams }]) =>
    teams.map(({ index }) => [GATE_BATTLE, Number(group), index!]),
  );
  expect(teams).toHaveLength(20);
  for (const [kind, group, index] of [...teams, [IDLE_BATTLE, 1, 1]]) {
    dataMgr.initLinupMap();
    dataMgr.setEditTeamsNum(kind, group);
    const { heroes } = dataMgr.getLineUp(kind, group, index)!;
    expect(heroes.length).toBeGreaterThan(2);
    for (const { pos, x, y } of heroes) {
      const size = cfgMgr.getHeroesInofById(reply.player.heroBag.heroes[pos]!.b[0]).Size;
      const piece = { getSize: () => size, getStartPos: () => ({ x, y }) } as GridPiece;
      expect(dataMgr.checkCanPutHero(piece, { x, y }, kind === IDLE_BATTLE)).toBe(true);
      dataMgr.setHeroToMap(piece);
    }
    expect(dataMgr.getLineUpSpace(kind, index)).toBeLessThanOrEqual(100);
  }
});
