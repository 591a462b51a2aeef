/** What a hero's equipment changes of its row and of its energy skill. */
import type { BATTLETYPE } from '../battleKinds';
import { cfgMgr } from '../cfgMgr';
import { methodsOf } from '../methods';
import { equipMgr } from '../models/equipMgr';
import type { EquipChanges, EquipRow } from '../models/equipRows';
import type { HeroRow } from '../models/heroRows';
import type { HeroRecord } from '../records';
import { toolMgr } from '../toolMgr';
import type { DataMgr } from './dataMgr';

/** The part of a skill that equipment can raise. */
interface RaisedSkill {
  Type?: string;
  Value?: Record<string, number>;
}

interface WornEquip {
  row: EquipRow;
  /** Charge, 0 to 1 */
  ratio: number;
}

type Change<Value = any> = (row: HeroRow, value: Value) => void;

const addSpace: Change<number> = (row, space) => {
  row.Space += space;
};

/** Effects of a fully charged piece. */
const specials: Record<string, Change> = {
  changeSize: (row, size) => {
    row.Size = Math.max(2, row.Size + size);
  },
  spacePlus: (row, factor) => {
    row.Space = Math.floor(row.Space * factor);
  },
  spaceAdd: addSpace,
  mainAttriPlus: ({ OriAttri }, percent) => {
    for (const key of ['HP', 'MATT', 'PATT'] as const) OriAttri[key] += Math.floor((OriAttri[key] * percent) / 100);
  },
  eSkillCostPlus: ({ OriAttri }, factor) => {
    OriAttri.ESCost *= factor;
  },
  addTag: (row, tags: Record<string, number>) => {
    row.Tags ??= {};
    for (const [tag, count] of Object.entries(tags)) row.Tags[tag] = (row.Tags[tag] ?? 0) + count;
  },
};

/** Effects that a piece has whatever its charge. */
const curses: Record<string, Change> = {
  spaceAdd: addSpace,
  eSkillCostPlus: ({ OriAttri }, factor) => {
    OriAttri.ESCost = Math.round(OriAttri.ESCost * factor);
  },
};

function applyAll(effects: Record<string, Change>, row: HeroRow, values: EquipChanges = {}): void {
  for (const [key, value] of Object.entries(values)) effects[key]?.(row, value);
}

export const equipEffects = methodsOf<DataMgr>()({
  /** A copy of the hero's row as its equipment makes it. */
  getEquipHeroInfo(
    hero: HeroRecord,
    id: string | number,
    kind: BATTLETYPE,
    side?: string | null,
    replay?: boolean,
  ): HeroRow {
    const row = toolMgr.clone(cfgMgr.getHeroesInofById(id));
    for (const { row: equip, ratio } of this.getWornEquips(hero, kind, side, replay)) {
      if (ratio === 1) applyAll(specials, row, equip.Special);
      applyAll(curses, row, equip.Curse);
    }
    return row;
  },

  /** Raises damage and healing of an energy skill, in place. */
  getEquipSkillInfo<Skill extends RaisedSkill>(
    hero: HeroRecord,
    skill: Skill,
    kind: BATTLETYPE,
    side?: string | null,
    replay?: boolean,
  ): Skill {
    if (skill.Type !== 'energy') return skill;
    for (const { row, ratio } of this.getWornEquips(hero, kind, side, replay)) {
      for (const [key, value] of Object.entries(row.Attris ?? {})) {
        if (key.slice(1) === 'EskillDamagePlus') raise(skill.Value ?? {}, 1 + value * (key[0] === 'X' ? ratio : 1));
      }
    }
    return skill;
  },

  getWornEquips(hero: HeroRecord, kind: BATTLETYPE, side?: string | null, replay?: boolean): WornEquip[] {
    const worn: WornEquip[] = [];
    for (const slot of hero.e ?? []) {
      const equip = typeof slot === 'number' ? this.getEquipBag(kind, side, replay)[slot] : slot;
      const row = equip && equipMgr.findEquipmentById(equip.id);
      if (row) worn.push({ row, ratio: equipMgr.judgeEquipRatio(equip, hero) });
    }
    return worn;
  },
});

/** A value without letters to go by ends the scan. */
function raise(values: Record<string, number>, factor: number): void {
  for (const key of Object.keys(values)) {
    const letters = toolMgr.getTypeString(key) ?? '';
    if (letters.length < 2) return;
    if (letters.endsWith('Da') || letters.endsWith('Cu')) values[key] *= factor;
  }
}
