/** Judges heroes against what a commission asks, and keeps which boss is fought, and how many times over. */
import { cfgMgr } from '../core/cfgMgr';
import { managers } from '../core/managers';
import { heroMgr } from '../core/models/heroMgr';
import type { HeroRow } from '../core/models/heroRows';
import type { HeroRecord } from '../core/records';
import type { ConditionRow } from './unionRows';

/** One condition of a commission, and how many heroes meet it. */
interface ConditionResult {
  id: number;
  name: string;
  value: string | number;
  maxNum: number;
  Intro: string;
  nowNum: number;
  result: boolean;
  type: number;
}

interface Test {
  type: number;
  passes(hero: HeroRecord, row: HeroRow, value: any): boolean;
}

const { ID, level, star } = heroMgr.getDataDes();

/** By the key that a condition names */
const tests: Record<string, Test> = {
  level: { type: 4, passes: ({ b }, _, value) => b[level] >= value },
  tags: { type: 3, passes: (_, { Tags }, value) => Object.hasOwn(Tags, value) },
  Quality: { type: 2, passes: (_, { Quality }, value) => Quality === value },
  star: { type: 1, passes: ({ b }, _, value) => b[star] >= value },
};

class AdUnionMgr {
  /** `LoopGates` id of the boss that is fought, the last digit of which is its level */
  nowBossID!: number;
  /** How many entries this fight is paid, and rewarded, as */
  changeTimes!: number;

  init(): void {}

  /** In the order in which the conditions are named; one that is named twice counts once. Equipment changes nothing. */
  getHeroSatisfyConditions(heroes: readonly HeroRecord[], conditions: readonly number[]): ConditionResult[] {
    const rows = cfgMgr.getData('QuestGlossary');
    const results = [...new Set(conditions.map(Number))].flatMap((id) => judgedBy(id, rows[id]) ?? []);
    for (const hero of heroes) {
      const row = cfgMgr.getHeroesInofById(hero.b[ID]);
      for (const result of results) if (tests[result.name]!.passes(hero, row, result.value)) result.nowNum++;
    }
    for (const result of results) result.result = result.nowNum >= result.maxNum;
    return results;
  }

  setBowBossID(id: number): void {
    this.nowBossID = id;
  }

  getNowBossID(): number {
    return this.nowBossID;
  }

  setChangeTimes(times: number): void {
    this.changeTimes = times;
  }
}

/** The first test that a condition names decides. */
function judgedBy(id: number, row?: ConditionRow): ConditionResult | null {
  const name = Object.keys(row?.Quest ?? {}).find((key) => Object.hasOwn(tests, key));
  if (!row || !name) return null;
  const { Quest, Intro } = row;
  const { type } = tests[name]!;
  return { id, name, value: Quest[name]!, maxNum: Quest.num, Intro, nowNum: 0, result: false, type };
}

export const adUnionMgr = new AdUnionMgr();
managers.adUnionMgr = adUnionMgr;
