/**
 * Five plain heroes and the gates that they meet, for tests that fix the numbers of whole battles: the sample game may
 * grow and be balanced anew without changing them.
 */
import type { HandleRow, SkillRow } from '../../src/battle/skillRows';
import { handlers } from '../../src/buffs/handlers';
import { cfgMgr } from '../../src/core/cfgMgr';
import { zipTool } from '../../src/core/gateData';
import type { HeroRow, OriAttri } from '../../src/core/models/heroRows';
import { enemies, type HeroSketch, hero } from './battle';
import { loadTables } from './tables';

export const sword = '90001';
export const bow = '90011';
export const staff = '90021';
export const lamp = '90031';
export const giant = '90041';

const rates = { SPD: 500, LUCK: 200, pCTR: 150, pCTD: 1500, ER: 100, ESCost: 500, PDEF: 200, MDEF: 200 };
const row = (GSID: string, Space: number, Size: number, attris: Partial<OriAttri>, Tags = {}): Partial<HeroRow> => ({
  GSID,
  Name: GSID,
  Space,
  Size,
  Tags,
  OriAttri: { HP: 1000, PATT: 100, MATT: 100, ...rates, ...attris },
  Nskill: `N${GSID}`,
  Eskill: `E${GSID}`,
  Pskill: 'P0',
});

const heroes = [
  row(sword, 8, 2, { HP: 1200, SPD: 620 }, { Drill: 1 }),
  row(bow, 8, 2, { SPD: 560, pCTR: 300 }, { Drill: 1 }),
  row(staff, 8, 2, { HP: 800, MATT: 120 }, { Lore: 3 }),
  row(lamp, 8, 2, { HP: 900, SPD: 440 }),
  row(giant, 20, 4, { HP: 3000, PATT: 180, SPD: 400, PDEF: 400 }, { Assassin: 1 }),
];

/** The same at all six skill levels */
export const grow = (value: number): number[] => Array(6).fill(value);

const blow = (): HandleRow => ({ delay: 3, do: 9, endTime: 12 });
const shot = (more: Partial<HandleRow> = {}): HandleRow => ({ delay: 6, do: 3, endTime: 12, speed: 12, ...more });

type Drilled = Pick<SkillRow, 'Value' | 'Aim' | 'Handle' | 'Cal'>;

const skills = (drilled: Record<string, Drilled>): Record<string, SkillRow> =>
  Object.fromEntries(
    Object.entries(drilled).map(([GSID, skill]) => [
      GSID,
      {
        GSID,
        Name: '',
        Intro: '',
        Type: GSID.startsWith('E') ? 'energy' : 'normal',
        SkillBehavior: { end: 30 },
        HeroBehavior: [],
        ...skill,
      },
    ]),
  );

const foe = { func: 'some', seek: 'enemy', method: 'ever', num: 1 } as const;

const rows = skills({
  [`N${sword}`]: {
    Value: { Range: grow(1), calPDa: grow(1) },
    Aim: foe,
    Handle: { attack: blow() },
    Cal: { damage: ['calPDa'] },
  },
  [`E${sword}`]: {
    Value: { Range: grow(2), calPDa: grow(2) },
    Aim: { func: 'around', seek: 'enemy', num: 99, method: 'random' },
    Handle: { attack: blow() },
    Cal: { damage: ['calPDa'] },
  },
  [`N${bow}`]: {
    Value: { Range: grow(8), calPDa: grow(1) },
    Aim: { ...foe, method: 'random' },
    Handle: { fly: shot() },
    Cal: { damage: ['calPDa'] },
  },
  [`E${bow}`]: {
    Value: { Range: grow(8), calPDa: grow(2), count: grow(3) },
    Aim: foe,
    Handle: { flyLine: shot({ continue: 'count' }) },
    Cal: { damage: ['calPDa'] },
  },
  [`N${staff}`]: {
    Value: { Range: grow(6), calMFDa: grow(1) },
    Aim: foe,
    Handle: { bezier: shot({ speed: 20, condition: [{ type: 'randomStartPos' }] }) },
    Cal: { damage: ['calMFDa'] },
  },
  [`E${staff}`]: {
    Value: { Range: grow(7), calMFDa: grow(0.8) },
    Aim: { func: 'area', seek: 'enemy', size: 4 },
    Handle: { fly: shot() },
    Cal: { damage: ['calMFDa'] },
  },
  [`N${lamp}`]: {
    Value: { Range: grow(6), calMLDa: grow(0.8) },
    Aim: foe,
    Handle: { fly: shot() },
    Cal: { damage: ['calMLDa'] },
  },
  [`E${lamp}`]: {
    Value: { Range: grow(9), calMCu: grow(3) },
    Aim: { func: 'some', seek: 'cureMate', method: 'lessHP', num: 1 },
    Handle: { fly: shot() },
    Cal: { cure: ['calMCu', 'calMCu'] },
  },
  [`N${giant}`]: {
    Value: { Range: grow(2), calPDa: grow(1) },
    Aim: { func: 'frontObj', seek: 'enemy' },
    Handle: { attack: blow() },
    Cal: { damage: ['calPDa'] },
  },
  [`E${giant}`]: {
    Value: { Range: grow(5), calPDa: grow(0.6) },
    Aim: { func: 'arcArea', seek: 'enemy' },
    Handle: { attack: blow() },
    Cal: { damage: ['calPDa'] },
  },
});

/** A gate's packed text, wave by wave. */
export const gate = (...waves: HeroSketch[][]): string =>
  zipTool.packGateData({
    waveNum: waves.length,
    GCV: 1000,
    WCVs: [],
    enemies: Object.fromEntries(waves.map((wave, i) => [i + 1, enemies(wave)])),
  });

/** Gates of every kind: a small one, and one with a giant in its second wave. */
function gates(): Record<string, unknown> {
  const weak = { level: 1, star: 0 };
  const guards = [hero(sword, weak), hero(bow, weak)];
  const pass = gate(guards);
  const twoWaves = gate(guards, [hero(giant, { ...weak, boss: true })]);
  return {
    Maps: { 5010: { GSID: '5010', GateNum: 10 } },
    Gates5010: Array.from({ length: 10 }, (_, i) => ({ Enemies: i === 9 ? twoWaves : pass })),
    RuneGates: { 101: { Enemies: twoWaves } },
    snowDungeon: [{ Enemy: pass }, { Enemy: '' }],
    OrganizeBattles: { 1: { Enemy: pass } },
    Room: { 101: { GSID: '101', Enemy: twoWaves } },
    treeDungeon: [{ Enemies1: pass, Enemies2: pass, Enemies3: twoWaves }],
    storyGates: { 101: { Enemy: pass }, 102: { Enemy: 'damaged' } },
    EndlessGates: { 101: { Enemy: twoWaves } },
    storyChapter: {
      1: { BasicG: 1000, limit: { star: 1, level: 10, runeLimit: 100 }, topic: { topicID: 0, buff: 1 } },
    },
    storyTopics: {},
    storyBuffs: { 1: { GSID: 'topic', Value: {}, Handle: 'none' } },
    dungeonSettings: {
      storyDungeon: { Settings: { cpCoe: 1.1, bossCoe: 1.5 } },
      treeDungeon: { Settings: { starLevel: [60, 90, 120] } },
    },
    EndlessSettings: {
      endlessDungeon: { Settings: { star: 2, level: 30 } },
      CombatPower: { Settings: { runeLimit: [100] } },
    },
    LoopGates: { 1: { buffList: [] } },
  };
}

/** A bond that does nothing but show its level. */
const bond = (GSID: string, ...Layer: number[]) => ({
  GSID,
  Layer,
  Effect: Object.fromEntries([0, ...Layer].map((threshold) => [threshold, { threshold }])),
  Handle: 'none',
});

/** Puts the drill's heroes and gates in place of the sample game's. */
export async function loadDrill(): Promise<void> {
  for (const level of ['log', 'debug'] as const) console[level] = () => {};
  handlers.none = {};
  await loadTables();
  cfgMgr.takeTables(
    Object.entries({
      Heroes: Object.fromEntries(heroes.map((row) => [row.GSID, row])),
      NESkill: rows,
      PSkill: { P0: { GSID: 'P0', Name: '', Intro: '', Handle: 'none', Value: {} } },
      Tags: { Drill: bond('Drill', 2, 4), Lore: bond('Lore', 1, 2, 4), Assassin: bond('Assassin', 2) },
      Buff: { 2161: { GSID: 2161, Name: '', Handle: 'none' } },
      RoomBuff: {},
    }),
  );
  cfgMgr.takeTables(Object.entries(gates()));
}
