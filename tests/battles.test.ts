import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it, vi } from 'vitest';
import { type Fought, fight as fightRecord } from '../src/battle/fight';
import type { BattleInfo } from '../src/battle/replay';
import { BATTLETYPE } from '../src/core/battleKinds';
import { managers } from '../src/core/managers';
import { battleInfo, fight, hero } from './support/battle';
import { bow, giant, lamp, loadDrill, staff, sword } from './support/drill';
import { equipped, loadBuilds, unionBoss } from './support/drillBuilds';

await loadDrill();
loadBuilds();
// No boss is chosen, whoever was fought before.
vi.spyOn(managers.adUnionMgr, 'getNowBossID').mockReturnValue(0);

type Sketch = Parameters<typeof battleInfo>[0];
const five = () => [sword, lamp, bow, staff, sword].map((id) => hero(id, { level: 10 }));
const two = () => [hero(sword), hero(lamp)];
const record = (info: Partial<Sketch> & { battleType: BATTLETYPE }, ...teams: ReturnType<typeof five>[]) =>
  battleInfo({ battleID: 1700000000123, ...info }, ...(teams.length ? teams : [five()]));

/** Each kind of battle that a record describes. */
const battles: Record<string, () => BattleInfo> = {
  'a gate': () => record({ battleType: BATTLETYPE.GATE_BATTLE, gateID: '5010|0' }),
  'a gate of two waves': () => record({ battleType: BATTLETYPE.GATE_BATTLE, gateID: '5010|9' }),
  'a gate too strong': () => record({ battleType: BATTLETYPE.GATE_BATTLE, gateID: '5010|29' }, two()),
  'a snow gate': () => record({ battleType: BATTLETYPE.SNOW_BATTLE, gateID: 0 }),
  'a rune gate': () => record({ battleType: BATTLETYPE.FORGE_BATTLE, gateID: 101 }),
  'a faction battle': () => record({ battleType: BATTLETYPE.ORGANIZE_BATTLE, gateID: 1 }),
  "a tower's second wave": () =>
    record({ battleType: BATTLETYPE.TOWER_BATTLE, gateID: '101', arenaEnemy: { 101: { wave: 2, hpList: [30] } } }),
  'the world tree': () => record({ battleType: BATTLETYPE.TREE_BATTLE, gateID: 0 }, five(), two(), two()),
  'a story gate': () =>
    record({
      battleType: BATTLETYPE.STROY_BATTLE,
      gateID: 103,
      arenaEnemy: { roomID: 101, info: { hpList: [50, 0] } },
    }),
  'a mirror fight': () => record({ battleType: BATTLETYPE.STROY_BATTLE, gateID: 109, arenaEnemy: { roomID: 2013 } }),
  'an endless room': () => record({ battleType: BATTLETYPE.ENDLESS_BATTLE, arenaEnemy: { roomID: 101 } }),
  'an arena round': () => {
    const info = record({ battleType: BATTLETYPE.PLAYERS_BATTLE }, five(), two(), two());
    info.arenaEnemy = battleInfo({ battleType: 7, battleID: 0 }, [hero(giant), hero(lamp)], two(), two()).selfTeam;
    return info;
  },

  'a gate with full builds': () => record({ battleType: BATTLETYPE.GATE_BATTLE, gateID: '5020|0' }, equipped()),
  'a story chapter with its law': () => {
    const selfTeam = { buffs: ['s1301', 's2501', 's101'] };
    return record({ battleType: BATTLETYPE.STROY_BATTLE, gateID: 203, arenaEnemy: {}, selfTeam }, equipped());
  },
  'the boss of an endless run': () => {
    const selfTeam = { tech: { 3036: 2 }, buffs: { 3101: 2, 3201: 1 }, eventBuffs: { 4023: 1 }, nowLayer: 9 };
    return record({ battleType: BATTLETYPE.ENDLESS_BATTLE, selfTeam }, equipped());
  },
  'the tower with what its rooms gave': () => {
    const info = record({ battleType: BATTLETYPE.TOWER_BATTLE, gateID: '102' }, equipped());
    Object.assign(info.selfTeam.teams[0]!, { buffs: { B1003: 1, B1012: 1 } });
    return info;
  },
  "the union's boss": () => record({ battleType: BATTLETYPE.LOOP_BATTLE }, equipped()),
};

it.each(Object.keys(battles))('fights %s as ever', (name) => {
  expect(line(refight(name))).toMatchSnapshot();
});

it('reckons nothing that engines round each in its own way', () => {
  const files = ['src/battle', 'src/buffs'].flatMap((room) =>
    readdirSync(room, { recursive: true, encoding: 'utf8' }).map((file) => join(room, file)),
  );
  const simulation = files.filter((file) => file.endsWith('.ts') && !/\.test\.|battle.view/.test(file));
  const inexact = / \*\* |Math\.(pow|a?(sin|cos|tan)h?|atan2|expm?1?|log\w*|cbrt|hypot)\b/;
  expect(simulation.length).toBeGreaterThan(50);
  expect(simulation.filter((file) => inexact.test(readFileSync(file, 'utf8')))).toEqual([]);
});

/** Only the union's boss stands in no record. */
const refight = (name: string): Fought =>
  fightRecord(battles[name]!(), name === "the union's boss" ? unionBoss() : undefined)!;

/** The numbers that other clients must come to as well. */
function line({ isWin, stars, bEndSeed, frames, heroes }: Fought): string[] {
  const result = `${isWin ? 'won' : 'lost'}, stars ${stars.join('')}, seed ${bEndSeed}, ${frames} frames`;
  return [
    result,
    ...heroes.map(({ team, id, hp, statistics }) => {
      const { PDa, MDa, PDaGet, MDaGet, Cure } = statistics;
      return `${team} ${id}: ${hp} %, dealt ${PDa + MDa}, took ${PDaGet + MDaGet}, healed ${Cure}`;
    }),
  ];
}

it('comes to the same after a hundred others, and in the middle of another battle', () => {
  const scene = () => fight({ ours: five(), theirs: [hero(giant), ...two()], seed: 5 });
  const alone = scene().run().battle.getBattleSeed();
  const first = Object.keys(battles).map(refight);
  const halfWay = scene().run(200);
  for (let i = 0; i < 100; i++) fightRecord({ ...battles['a gate']!(), battleID: i });
  expect(Object.keys(battles).map(refight)).toEqual(first);
  expect(halfWay.run().battle.getBattleSeed()).toBe(alone);
});
