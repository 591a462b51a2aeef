/** The configuration tables, by name. They are read-only once loaded. */
import { assets } from '../engine';
import type { GradeRow, HeroRow, HeroSettings, TagRow, TalentRow } from './models/heroRows';
import { dataMgr } from './store/dataMgr';
import type { TableName, Tables } from './tables';
import { decodeTable } from './tools/tableDecoder';

/** Who made the game, by role. */
export const AboutUs: Record<string, string[]> = {
  producer: ['Quillmoor 制作组'],
  programmer: ['Quillmoor 制作组'],
  planner: ['Quillmoor 制作组'],
};

export class CfgMgr {
  jsonData = {} as Tables & Record<string, any>;

  private attriQualities: GradeRow[] = [];
  private heroSkillsCfg!: HeroSettings['HeroSkills']['Settings'];

  /** Loads all tables, or those of a folder; `failed` comes when the data bundle can't be read or a table in it is damaged. */
  async init(loaded: () => void, failed?: () => void, folder = ''): Promise<void> {
    try {
      this.takeTables(Object.entries(await assets.loadFolder('json', folder, 'json')));
    } catch (error) {
      console.error(error);
      failed?.();
      return;
    }
    loaded();
  }

  /** Loads those tables of a folder that aren't there yet. */
  async bring(folder: string): Promise<void> {
    if (this.isHere(folder)) return;
    const tables = Object.entries(await assets.loadFolder('json', folder, 'json'));
    this.takeTables(tables.filter(([name]) => !(name in this.jsonData)));
  }

  /** Whether all tables of a folder are there. */
  isHere(folder: string): boolean {
    return Object.keys(assets.names('json', folder)).every((name) => name in this.jsonData);
  }

  /** Stores tables as the data bundle holds them, plain or encoded, and keeps a few settings at hand. */
  takeTables(assets: Iterable<readonly [name: string, json: unknown]>): void {
    for (const [name, json] of assets) this.jsonData[name as string] = isEncoded(json) ? decodeTable(json.data) : json;
    const { HeroAttriQuality, HeroSkills } = this.getData('HeroSettings');
    this.attriQualities = HeroAttriQuality.Settings.AttriQualities;
    this.heroSkillsCfg = HeroSkills.Settings;
    dataMgr.setHeroMaxLevel(Object.keys(this.getData('HeroLevels')).length);
  }

  /** The table itself, or nothing when there is none of that name. */
  getData<N extends TableName>(name: N): Tables[N];
  getData(name: string): any;
  getData(name: string): any {
    const table = this.jsonData[name];
    if (table === undefined && this.has(name)) throw new Error(`Nobody has waited for the table "${name}" (bring)`);
    return table;
  }

  /** Whether there is such a table, loaded or not. */
  has(name: string): boolean {
    return name in this.jsonData || name in assets.names('json', '');
  }

  /** The names of all tables in loading order. */
  getAllJsonName(): string[] {
    return Object.keys(this.jsonData);
  }

  /** The hero's row; an id without one stands for the hero ten further on. */
  getHeroesInofById(id: string | number): HeroRow {
    const heroes = this.getData('Heroes');
    return heroes[id] ?? heroes[Number(id) + 10];
  }

  getTelentByID(id: string | number): TalentRow {
    return this.getData('Talents')[id];
  }

  getTagDataByName(name: string): TagRow {
    return this.getData('Tags')[name];
  }

  getEventsDataByName(name: string) {
    return this.getData('NewEvent')[name];
  }

  /** The same: events of both kinds stand in one table. */
  getNewEventsDataByName(name: string) {
    return this.getEventsDataByName(name);
  }

  getAttriQualities(): GradeRow[] {
    return this.attriQualities;
  }

  getRuneSetting() {
    return this.getData('RuneSettings');
  }

  getShopSettingCfg() {
    return this.getData('ShopSettings');
  }

  /** What raising a hero's skills costs. */
  getSkillsUpCfg(): HeroSettings['HeroSkills']['Settings'] {
    return this.heroSkillsCfg;
  }
}

export const cfgMgr = new CfgMgr();

function isEncoded(json: unknown): json is { data: string } {
  return typeof (json as { data?: unknown } | null)?.data === 'string';
}
