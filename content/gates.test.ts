import { beforeAll, describe, expect, it, vi } from 'vitest';
import { fight } from '../src/battle/fight';
import type { BattleInfo } from '../src/battle/replay';
import { BATTLETYPE } from '../src/core/battleKinds';
import { cfgMgr } from '../src/core/cfgMgr';
import { type GateData, zipTool } from '../src/core/gateData';
import { managers } from '../src/core/managers';
import { sum } from '../src/core/sum';
import { battleInfo, hero } from '../tests/support/battle';
import { loadTables } from '../tests/support/tables';

const unpack = (text?: string): GateData => zipTool.fixGateData(text)!;
const campaign = (map: number) => cfgMgr.getData(`Gates${map}`).map(({ Enemies }) => unpack(Enemies));

let MAPS: number[];

beforeAll(async () => {
  await loadTables();
  MAPS = Object.keys(cfgMgr.getData('Maps')).map(Number);
  for (const level of ['log', 'debug', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
});

it('places all enemies of the game on the field, none on top of another', () => {
  const { Room, RuneGates, snowDungeon, treeDungeon, Vein, LoopGates, storyGates, EndlessGates, ...others } =
    cfgMgr.jsonData;
  const tables = { Room, RuneGates, snowDungeon, treeDungeon, Vein, LoopGates, storyGates, EndlessGates };
  const { towerEquipBattles, springBattles, OrganizeBattles } = others;
  const texts = Object.entries({ ...tables, towerEquipBattles, springBattles, OrganizeBattles }).flatMap(
    ([table, rows]) =>
      Object.entries<any>(rows).flatMap(([id, row]) =>
        ['Enemy', 'Enemies', 'Enemies1', 'Enemies2', 'Enemies3'].flatMap((field) =>
          row[field] ? [[`${table} ${id}`, unpack(row[field])] as const] : [],
        ),
      ),
  );
  const gates = MAPS.flatMap((map) => campaign(map).map((gate, i) => [`${map} ${i + 1}`, gate] as const));
  const wrong = [...texts, ...gates].filter(([, gate]) => !Object.values(gate.enemies).every(isPlaced));
  expect(wrong.map(([name]) => name)).toEqual([]);
});

function isPlaced(wave: GateData['enemies'][string]): boolean {
  const taken = new Set<string>();
  for (const { ID, x, y } of wave) {
    const { Size } = cfgMgr.getHeroesInofById(ID);
    if (x < 1 || x + Size > 15 || y < 19 || y + Size > 39) return false;
    for (let i = 0; i < Size ** 2; i++) {
      const cell = `${x + (i % Size)},${y + Math.floor(i / Size)}`;
      if (taken.has(cell)) return false;
      taken.add(cell);
    }
  }
  return wave.length > 0;
}

it('asks more of players from gate to gate', () => {
  for (const map of MAPS) {
    const powers = campaign(map).map(({ GCV }) => GCV!);
    expect(powers.slice(3).filter((power, i) => power <= powers[i])).toEqual([]);
  }
});

it('tells no two gates by the same line', () => {
  const lines = MAPS.flatMap((map) => cfgMgr.getData(`Gates${map}`).map(({ Intro }) => Intro));
  expect(lines.filter((line, i) => !line || lines.indexOf(line) < i)).toEqual([]);
});

it('has an armed leader wait at every sixth gate of the long road, and at the end of each map', () => {
  for (const map of MAPS.filter((each) => each > 5060)) {
    const gates = campaign(map);
    const unled = gates.map(({ enemies }, i) => {
      const leader = Object.values(enemies).flatMap((wave) => wave.find(({ isBOSS }) => isBOSS) ?? [])[0];
      return leader?.talents.length && leader.runes.rune4 ? 0 : i + 1;
    });
    expect(unled.filter((gate) => gate && (gate % 6 === 0 || gate === gates.length))).toEqual([]);
  }
});

describe('a first troop', () => {
  const troops = ['human', 'elf', 'wild', 'goblin'];
  const winsMost = (troop: string, gateID: string, level: number) => {
    const heroes = cfgMgr.getData('NewPlayerInit').initOriTroop.Settings[troop];
    const team = heroes.map(({ GSID, x, y, talents }) => hero(GSID, { star: 0, level, talents, x, y }));
    const won = [1, 2, 3, 4, 5].filter((battleID) => {
      const info = battleInfo({ battleType: BATTLETYPE.GATE_BATTLE, battleID, gateID }, team);
      info.selfTeam.teamHeroBag.forEach((hero, i) => (hero!.a = Object.values(heroes[i].attris)));
      return fight(info)!.isWin;
    });
    return won.length > 2;
  };

  it.each(troops)(
    'of the kind %s comes to the last gate of its first map by what it earns, and past it after some training',
    (troop) => {
      expect(winsMost(troop, '5010|5', 3)).toBe(true);
      expect(winsMost(troop, '5010|6', 4)).toBe(true);
      expect(winsMost(troop, '5010|7', 3)).toBe(false);
      expect(winsMost(troop, '5010|7', 7)).toBe(true);
    },
  );

  it.each(troops)('of the kind %s finds on its first map what the first breach of its captain costs', (troop) => {
    const [{ GSID }] = cfgMgr.getData('NewPlayerInit').initOriTroop.Settings[troop];
    const { BreachUp } = cfgMgr.getData('HeroLevels').find((level) => level.BreachUp)!;
    const found = cfgMgr.getData('Gates5010').map(({ FirstPass }) => FirstPass[1][9120] ?? 0);
    expect(sum(found)).toBeGreaterThanOrEqual(BreachUp * cfgMgr.getHeroesInofById(GSID).Space);
  });
});

describe('every kind of battle', () => {
  const kinds: [name: string, info: Partial<BattleInfo> & { battleType: BATTLETYPE }, enemies?: () => string][] = [
    ['a snow layer', { battleType: BATTLETYPE.SNOW_BATTLE, gateID: 0 }],
    ['a rune gate', { battleType: BATTLETYPE.FORGE_BATTLE, gateID: 101 }],
    ['a faction battle', { battleType: BATTLETYPE.ORGANIZE_BATTLE, gateID: 1 }],
    ['a tower room', { battleType: BATTLETYPE.TOWER_BATTLE, gateID: 101 }],
    ['the world tree', { battleType: BATTLETYPE.TREE_BATTLE, gateID: 0 }],
    ['a story gate', { battleType: BATTLETYPE.STROY_BATTLE, gateID: 100, arenaEnemy: { roomID: 101 } }],
    ['an endless room', { battleType: BATTLETYPE.ENDLESS_BATTLE, arenaEnemy: { roomID: 101 } }],
    ['a vein', { battleType: BATTLETYPE.VEIN_BATTLE }, () => cfgMgr.getData('Vein')[10].Enemy],
    ['an activity', { battleType: BATTLETYPE.ACTIVE_BATTLE }, () => cfgMgr.getData('springBattles')[101].Enemies],
    ['the boss of the union', { battleType: BATTLETYPE.LOOP_BATTLE }, () => cfgMgr.getData('LoopGates')[1011].Enemy],
    ['a test battle', { battleType: BATTLETYPE.GATE_TEST }],
  ];
  it.each(kinds)('can be fought: %s', (_, info, enemies) => {
    vi.spyOn(managers.adUnionMgr, 'getNowBossID').mockReturnValue(1011);
    const team = ['10632', '10101', '10132', '10622'].map((id) => hero(id, { level: 30 }));
    const fought = fight(battleInfo({ battleID: 5, ...info }, team), enemies && unpack(enemies()))!;
    expect(fought.heroes.some(({ team, statistics }) => team !== 'player' && statistics.PDaGet > 0)).toBe(true);
  });
});
