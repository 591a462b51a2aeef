/** What heroes of the drill can carry, and what each mode adds: fixed numbers for whole battles with full builds. */
import { vi } from 'vitest';
import { cfgMgr } from '../../src/core/cfgMgr';
import type { GateData } from '../../src/core/gateData';
import { managers } from '../../src/core/managers';
import { enemies, type HeroSketch, hero } from './battle';
import { build } from './builds';
import { bow, gate, giant, grow, lamp, staff, sword } from './drill';

/** A sword with a passive of its own. */
const veteran = '90051';

const fighter = {
  talents: [16, 1151, 1171, 1191, 1401, 1421],
  sets: [4001, 4003] as [number, number],
  pieces: [61001, 61002],
};
const caster = {
  talents: [1011, 1161, 1231, 1331, 1341, 1461],
  sets: [4004, 4004] as [number, number],
  pieces: [61001, 61003],
};

/** Five heroes with all that they can carry; their banners bind them together. */
export const equipped = (): HeroSketch[] =>
  [veteran, lamp, bow, staff, sword].map((id, i) => hero(id, { level: 20, ...build(i % 2 ? caster : fighter) }));

/** The union's boss, alone. */
export const unionBoss = (): GateData => ({
  waveNum: 1,
  GCV: 0,
  WCVs: [],
  enemies: { 1: enemies([hero(giant, { level: 1, boss: true })]) },
});

const byId = (rows: { GSID: number | string; [more: string]: any }[]) =>
  Object.fromEntries(rows.map((row) => [row.GSID, { Name: String(row.GSID), ...row }]));

/** Skills that talents and bonds send off. */
const bolt = (GSID: string, kind: string, handle: string) => ({
  GSID,
  Type: 'call',
  Value: { Range: grow(20), [kind]: grow(1) },
  Aim: { func: 'some', seek: 'enemy', method: 'random', num: 1 },
  Handle: { [handle]: { delay: 0, do: 3, endTime: 15, speed: 18 } },
  Cal: { damage: [kind] },
  SkillBehavior: { end: 24 },
  HeroBehavior: [],
});

const tables: Record<string, Record<string, object>> = {
  PSkill: byId([
    {
      GSID: 'P90051',
      Value: {
        certainProb: grow(100),
        certainProb1: grow(300),
        certainProb2: grow(60),
        calTime: grow(300),
        calValue: grow(5),
      },
      Handle: 'P10103',
      OnEvent: ['initHero', 'onTimeGoes'],
    },
  ]),
  BSkill: byId([
    bolt('B00002', 'calMDa', 'linking'),
    bolt('B00003', 'calMFDa', 'fly'),
    bolt('B00004', 'calMTDa', 'attack'),
  ]),
  Talents: byId([
    { GSID: 16, Skill: { certainProb: 100 }, Handle: 'T16', OnEvent: ['startBattle'] },
    { GSID: 1011, Attri: { pPATT: 0.1 } },
    { GSID: 1151, Skill: { pConvert: 150 }, Handle: 'T1151' },
    { GSID: 1161, Skill: { calMFDa: 0.8, certainProb: 200 }, Handle: 'T1161', OnEvent: ['onBeforeCal'] },
    { GSID: 1171, Skill: { calMTDa: 0.8, certainProb: 200 }, Handle: 'T1171', OnEvent: ['onBeforeCal'] },
    {
      GSID: 1191,
      Skill: { Time: 1, Time1: 8, certainProb: 300 },
      Handle: 'T1191',
      OnEvent: ['onAfterCal', 'onTimeGoes'],
    },
    { GSID: 1231, Skill: { certainProb: 200, calMDa: 0.4 }, Handle: 'T1231', OnEvent: ['onBeHurt'] },
    { GSID: 1331, Skill: { calMDa: 0.15 }, Handle: 'T1331', OnEvent: ['onTimeGoes'] },
    { GSID: 1341, Skill: { pPATT: 0.1, pMATT: 0.1 }, Handle: 'T1341', OnEvent: ['onKillHero'] },
    { GSID: 1401, Skill: { certainProb: 40 }, Handle: 'T1401', OnEvent: ['onAfterHurt'] },
    { GSID: 1421, Skill: { certainProb: 500, certainProb1: 300 }, Handle: 'T1421', OnEvent: ['onDead'] },
    { GSID: 1461, Skill: { certainProb: 300, calTime: 4 }, Handle: 'T1461', OnEvent: ['onBeforeCal'] },
  ]),
  Runes: byId([
    { GSID: 4001, Effect2: { certainProb: 150 }, Effect4: { calValue: 120 }, Handle: 'Rune4001' },
    {
      GSID: 4003,
      Effect2: { certainProb: 150 },
      Effect4: { calValue: 0.1, certainProb: 50 },
      Handle: 'Rune4003',
      OnEvent: ['onBeforeCal'],
    },
    {
      GSID: 4004,
      Effect2: { certainProb: 150 },
      Effect4: { calValue: 0.7, certainProb: 300 },
      Handle: 'Rune4004',
      OnEvent: ['onAfterHurt'],
    },
  ]),
  equips: byId([
    { GSID: 61001, Attris: { XpPATT: 0.1 }, Special: { addTag: { Warrior: 1, MaTech: 1 } }, Curse: { pSPD: -0.05 } },
    { GSID: 61002, Skill: { certainProb: 300 }, Handle: 'E61018', OnEvent: ['onbeCritical'] },
    {
      GSID: 61003,
      Skill: { calTime: 600, certainProb: 200 },
      Handle: 'E61032',
      OnEvent: ['onTimeGoes', 'onBeHurting'],
    },
  ]),
  Tags: byId([
    {
      GSID: 'Warrior',
      Layer: [2, 4],
      Effect: { 2: { certainProb: 80 }, 4: { certainProb: 160 } },
      Handle: 'TagWarrior',
      OnEvent: ['beforeBattle'],
    },
    { GSID: 'MaTech', Layer: [2], Effect: { 2: { calMDa: 1.5 } }, Handle: 'TagMaTech', OnEvent: ['startBattle'] },
  ]),
  Buff: byId([
    {
      GSID: 2101,
      Type: 'BAD',
      AddType: 'UPDATE',
      Value: { intervalTime: 60, time: 300 },
      Handle: 'Buff2101',
      OnEvent: ['onTimeGoes'],
    },
    { GSID: 2107, Type: 'BAD', AddType: 'REFRESH', Value: { time: 60 }, Handle: 'Buff2107', OnEvent: ['onTimeGoes'] },
    { GSID: 2155, Type: 'BAD', AddType: 'REFRESH', Value: { time: 300 }, Handle: 'Buff2155', OnEvent: ['onTimeGoes'] },
  ]),
  storyChapter: {
    2: { BasicG: 4000, limit: { star: 1, level: 15, runeLimit: 50 }, topic: { topicID: 'st4', buff: 's002' } },
  },
  storyTopics: byId([
    { GSID: 'st4', Trigger: 0, Scope: 2, Value: { calPDa: 0.15, calTime: 3 }, Handle: 'st4', OnEvent: ['onAfterCal'] },
  ]),
  storyBuffs: byId([
    {
      GSID: 's002',
      Value: { certainProb: [100, 200, 300, 400, 500], certainProb1: 500 },
      Handle: 's002',
      OnEvent: ['onAfterHurt'],
    },
  ]),
  playerBuffs: byId([
    { GSID: 's1301', Fun: 1, Skill: { certainProb: 240 }, Handle: 's1301', OnEvent: ['onDead'] },
    { GSID: 's2501', Fun: 0, Skill: { certainProb: 35 }, Handle: 's2501', OnEvent: ['onAfterHurt'] },
    { GSID: 's101', Fun: 0, Attri: { pHP: 0.1 } },
  ]),
  EndlessTech: byId([
    {
      GSID: 3036,
      Attri: {},
      Skill: { certainProb: [0, 20, 40, 70, 100] },
      Handle: 'Tech3036',
      OnEvent: ['afterBattleWin'],
    },
  ]),
  EndlessBuff: byId([
    { GSID: 3101, Attri: { atkRa: 50 } },
    { GSID: 3201, Skill: { pConvert: 250 }, Handle: 's1000', OnEvent: ['beforeBattle'] },
  ]),
  EndlessEvent: byId([{ GSID: 4023, Skill: { certainProb: 80 }, Handle: 'ElessEvBuff4023', OnEvent: ['onAfterCal'] }]),
  BossBuff: byId([
    { GSID: 6003, Fun: 2, Skill: { pPATT: 0.12, pMATT: 0.12 }, Handle: 'boss6003', OnEvent: ['onKillHero'] },
    { GSID: 6009, Fun: 1, Skill: { certainProb: 150 }, Handle: 'boss6009', OnEvent: ['onAfterCal'] },
  ]),
  RoomBuff: byId([
    { GSID: 'B1003', SustainType: true, Value: { certainProb: 100 }, Handle: 'B1003' },
    { GSID: 'B1012', SustainType: true, Value: { certainProb: 100 }, Handle: 'B1012' },
  ]),
  loopBossBuff: byId([
    {
      GSID: 6010,
      Attri: { size: 5, addTag: { Warrior: 2 }, pHP: 0.2 },
      Skill: { calTime: 4, calPDa: 0.2 },
      Handle: 'boss6010',
      OnEvent: ['onAfterCal'],
    },
    {
      GSID: 6014,
      Attri: { redRa: -50 },
      Skill: { calTime: 5, certainProb: 50 },
      Handle: 'boss6014',
      OnEvent: ['onTimeGoes'],
    },
  ]),
  LoopGates: { 0: { buffList: [6010, 6014] } },
};

/** Adds them to the drill. */
export function loadBuilds(): void {
  const Heroes = cfgMgr.getData('Heroes');
  Heroes[veteran] = { ...Heroes[sword]!, GSID: veteran, Pskill: 'P90051' };
  const talents = [1161, 1191, 1331, 1421];
  const rivals = [sword, staff, lamp, bow].map((id) => hero(id, { talents }));
  const Enemy = gate(rivals.slice(1), rivals);
  cfgMgr.takeTables([
    ['Maps', { ...cfgMgr.getData('Maps'), 5020: { GSID: '5020', GateNum: 1 } }],
    ['Gates5020', [{ Enemies: Enemy }]],
    ['Room', { ...cfgMgr.getData('Room'), 102: { GSID: '102', Enemy } }],
  ]);
  for (const [name, rows] of Object.entries(tables)) cfgMgr.takeTables([[name, { ...cfgMgr.getData(name), ...rows }]]);
  vi.spyOn(managers.endLessMgr, 'coutNowBuff').mockReturnValue([6003, 6009]);
}
