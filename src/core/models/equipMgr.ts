/** Equipment: its rows and settings, how strongly a piece works on a hero, and who may wear it. */
import { cfgMgr } from '../cfgMgr';
import { Constant } from '../constants';
import type { EquipRecord, HeroRecord, Maybe } from '../records';
import { toolMgr } from '../toolMgr';
import type { EquipRow, EquipSettings, WearLimit } from './equipRows';
import { heroMgr } from './heroMgr';
import type { HeroRow } from './heroRows';

/** A working copy of a piece, which carries its row along. */
export interface EquipCopy extends EquipRecord {
  equipmentInfo: Maybe<EquipRow>;
}

const { tScore, pRange, ...attriType } = Constant.attriType;
/** Display names of the attributes that equipment can carry. */
const attriNames: Record<string, string> = {
  ...attriType,
  pPATT: '武力',
  pSPD: '攻速',
  patkRa: '造成伤害',
  predRa: '受到伤害',
};

/** Attributes whose values are shares. */
const ratioAttris = ['pSPD', 'patkRa', 'PDEFBR', 'FAR', 'PAR', 'LAR', 'DAR', 'WAR', 'SAR', 'TAR', 'IAR'];

class EquipMgr {
  settings!: EquipSettings;

  /** Takes the tables; runs at every start, once they are loaded. */
  init(): void {
    this.settings = cfgMgr.getData('equipSettings');
  }

  /** The row itself, which all share: a caller that changes it takes a copy. */
  findEquipmentById(id: number): EquipRow | undefined {
    return cfgMgr.getData('equips')[id];
  }

  getEquipInfoById(id: number): Maybe<EquipRow> {
    return toolMgr.clone(this.findEquipmentById(id) ?? null);
  }

  getchargeMaxLevel(): number {
    return orFallback(this.settings.equipCharge?.Settings.chargeMaxLevel, 50, 'getchargeMaxLevel');
  }

  getCostPropValueOneLv(): number {
    return orFallback(this.settings.equipCharge?.Settings.costPropValue, 10, 'getCostPropValueOneLv');
  }

  getUpEquipCostGold(): number {
    return orFallback(this.settings.equipCharge?.Settings.upEquipCostGold, 20, 'getUpEquipCostGold');
  }

  getCutEquipCostGold(): number {
    return orFallback(this.settings.equipCharge?.Settings.cutEquipCostGold, 5, 'getCutEquipCostGold');
  }

  /** The prop that charges pieces of a class. */
  getCostProp(equipClass: number): number {
    return orFallback(this.settings.chargeCostProp?.Settings[equipClass], 9328, 'getCostProp');
  }

  /** The charge at which a piece does all that it can: its wearer's space, or the highest when nobody wears it. */
  getFullCharge(hero?: Maybe<HeroRecord>): number {
    return hero ? heroMgr.getHeroSpace(hero) || 8 : this.getchargeMaxLevel();
  }

  /** How far a piece is charged. */
  judgeEquipRatio(equip: EquipRecord, hero?: Maybe<HeroRecord>): number {
    return Math.min(1, (equip.pow ?? 0) / this.getFullCharge(hero));
  }

  /** Whether a hero may wear a piece; `msg` says what the piece asks for. With `baseRow` its own row counts. */
  canUpEquip(
    slot: { heroData: HeroRecord; heroInof: HeroRow },
    equip: EquipCopy,
    baseRow = false,
  ): { result: boolean; msg: string } {
    const hero = baseRow ? heroMgr.heroes[slot.heroData.b[heroMgr.getDataDes().ID]] : slot.heroInof;
    const { Limit, LimitDescri } = equip.equipmentInfo!;
    return { result: !Limit || isAllowed(Limit, hero), msg: String(LimitDescri ?? '') };
  }

  /** Copies the record's own fields, into `target` when there is one. */
  copyEquipData(equip: Maybe<EquipRecord> | undefined, target?: EquipCopy): Maybe<EquipCopy> {
    if (!equip) return null;
    const { bPos, hPos, id, locked, pow } = equip;
    return Object.assign(target ?? { equipmentInfo: null }, { bPos, hPos, id, locked, pow });
  }

  /** The name of an `Attris` key, whose first letter is a prefix. */
  getAttributeTranslate(key: string): string {
    return attriNames[key.slice(1)] ?? '未配置翻译的属性';
  }

  getAttributeIsRatio(key: string): boolean {
    return ratioAttris.includes(key.slice(1));
  }
}

function orFallback(setting: number | undefined, fallback: number, operation: string): number {
  if (setting) return setting;
  console.error(`配置读取失败,${operation}`);
  return fallback;
}

function isAllowed({ noTags, Tags, space, size }: WearLimit, hero: HeroRow): boolean {
  const hasOneOf = (group: string) => group.split('|').some((tag) => tag in hero.Tags);
  if (noTags?.some(hasOneOf)) return false;
  if (Tags && !Tags.every(hasOneOf)) return false;
  if (space && !(space[0] < hero.Space && hero.Space < space[1])) return false;
  return !size || size.includes(hero.Size);
}

export const equipMgr = new EquipMgr();
