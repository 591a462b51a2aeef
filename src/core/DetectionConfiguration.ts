/**
 * For developers: looks for mistakes in the configuration tables and tells them on the console. It loads only with the test
 * switch, and changes nothing. What a table lacks is told, and the rest goes on.
 */

import { BATTLETYPE } from './battleKinds';
import { cfgMgr } from './cfgMgr';
import type { EnemyRecord, GateData } from './gateData';
import { notice } from './managers';

type Operation = 'add' | 'count' | 'rate' | 'repeat';
type Row = Record<string, any>;

/** Where in a table something stands, and how the console calls it */
interface Place {
  table: string;
  row: string;
  column: string;
  innerColumn: string;
  quality?: string;
  listKey: string;
  weightKey: string;
  listLabel: string;
  sumLabel: string;
}

interface AchievementProp {
  propId: string;
  num: number;
}

const RED = 'color: red';
const ACHIEVEMENTS = ['Achive_main', 'Achive_adventure'];

class ConfigurationDetection {
  /** What achievements give, each prop once */
  AchiveArrProp: AchievementProp[] = [];
  listObj: Row = {};

  /**
   * Checks the cells of a column, each a map of qualities. Without a row these are lists with weights, in every row; those of
   * one row are the ids themselves, with their weights.
   */
  qyeryInfo(
    operation: Operation,
    table: string,
    row: string,
    column: string,
    qualityTable: string,
    listKey: string,
    weightKey: string,
    target: number,
    listLabel: string,
    sumLabel: string,
    innerColumn: string,
  ): void {
    const rows = this.rowsOf(table);
    const place = { table, column, innerColumn, listKey, weightKey, listLabel, sumLabel };
    if (row) {
      const cell = rows[row]?.[column]?.[innerColumn];
      if (!cell) console.log(`配置表:${table}中第${row}行  第${column}列里面的${innerColumn}属性不存在`);
      else if (operation === 'add') this.addOperate(cell, target, { ...place, row });
      else if (operation === 'rate') this.rateOperate(cell, qualityTable, { ...place, row });
      return;
    }
    for (const [key, each] of Object.entries(rows)) {
      for (const [quality, cell] of Object.entries<Row>(each?.[innerColumn] ?? {})) {
        const here = { ...place, row: key, quality };
        const list = cell?.[listKey] ?? [];
        const weights = cell?.[weightKey] ?? [];
        if (operation === 'add') this.addOperate(weights, target, here);
        else if (operation === 'count') this.countOperate(list, weights, here);
        else if (operation === 'rate') this.rateOperate(list, qualityTable, here);
        else this.repeatOperate(list, here);
      }
    }
  }

  /** A list's weights must come to the target; so must those of each entry of a map. */
  addOperate(weights: number[] | Record<string, Record<string, number>>, target: number, place: Place): void {
    if (Array.isArray(weights) && weights.length === 0) return;
    const { innerColumn, listLabel, sumLabel } = place;
    const parts = Array.isArray(weights) ? [[place.quality, weights] as const] : Object.entries(weights);
    for (const [quality, each] of parts) {
      const sum = addUp(each);
      if (sum === target) continue;
      const start = `${startOf(place)}里面的${innerColumn}属性中    评级为${quality}的`;
      console.log(`${start}${listLabel}相加不为 ${target},  ${sumLabel}为：${sum}`);
    }
  }

  countOperate(list: object | number, weights: object | number, place: Place): void {
    if (sizeOf(list) === sizeOf(weights)) return;
    const { quality, listKey, weightKey } = place;
    console.log(`${startOf(place)}${quality}里面的    ${listKey}个数和${weightKey}个数不一致`);
  }

  /** Whoever stands under a quality must be of it. */
  rateOperate(ids: string[] | Record<string, object>, qualityTable: string, place: Place): void {
    const rows = this.rowsOf(qualityTable);
    const { innerColumn, listKey } = place;
    if (Array.isArray(ids)) {
      const start = `${startOf(place)}里面的${listKey}属性中    `;
      for (const id of ids) {
        if (!rows[id]) console.log(`${start}${id}的ID没有找到评级`);
        else if (rows[id].Quality !== place.quality) console.log(`${start}ID为${id}的评级Quality不等于对应的Quality`);
      }
      return;
    }
    for (const [quality, held] of Object.entries(ids)) {
      const start = `${startOf(place)}里面的${innerColumn}属性中    评级为${quality}属性的`;
      for (const id of Array.isArray(held) ? held : Object.keys(held)) {
        if (!rows[id]) console.log(`${start}${id}的ID没有找到评级`);
        else if (rows[id].Quality !== quality) console.log(`${start}${id}的评级Quality不等于${quality}`);
      }
    }
  }

  repeatOperate(list: unknown[], place: Place): void {
    if (new Set(list).size === list.length) return;
    console.log(`${startOf(place)}里面的${place.listKey}属性中    ${list}中有重复项`);
  }

  /** Which gates give a prop when they are first passed on the easiest difficulty. */
  outPut(id: number): void {
    const prop = this.rowsOf('Props')[id];
    if (!prop?.GSID) {
      console.log('该物品不是道具，暂时不能输出关卡中对应的掉落数量');
      return;
    }
    for (const { GSID } of Object.values(this.rowsOf('Maps'))) {
      for (const [key, gate] of Object.entries(gatesOf(GSID) ?? {})) {
        const count = gate?.FirstPass?.[1]?.[id];
        if (count) console.log(`${id}: 【表格： Gates${GSID}  第${Number(key) + 1}关】掉落${count}个`);
      }
    }
  }

  /** Tells of enemies that nobody has given a level. A campaign gate hands over its waves, a room of the tower all that it has. */
  checkOneLevel(data: GateData | GateData['enemies'], kind: BATTLETYPE): void {
    if (kind !== BATTLETYPE.GATE_BATTLE && kind !== BATTLETYPE.TOWER_BATTLE) return;
    const waves = kind === BATTLETYPE.TOWER_BATTLE ? (data as GateData).enemies : (data as GateData['enemies']);
    for (const { ID, level } of Object.values<EnemyRecord[]>(waves ?? {}).flat()) {
      if (level >= 2) continue;
      const text = `ID：${ID}是个${level}级的怪！！！！！！！`;
      console.log(text);
      notice(text);
    }
  }

  /** What each favour of a faction says of its events. */
  checkOrganize(): void {
    const events = this.rowsOf('EventGather');
    for (const [row, { Favo }] of Object.entries(this.rowsOf('Organize'))) {
      for (const [entry, favour] of Object.entries<Row>(Favo ?? {})) {
        const { eventGather = [], eventGatherProb = [] } = favour ?? {};
        const start = `配置表:Organize@Favo表中第${row}行  第${entry}列的`;
        const sum = addUp(eventGatherProb);
        if (sum !== 10000) console.log(`${start}eventGatherProb值相加不为10000当前值为：${sum}`);
        for (const id of Object.values<string>(eventGather)) {
          if (!events[id]) console.log(`${start}eventGather数组id：${id}不存在`);
        }
        if (sizeOf(eventGather) !== sizeOf(eventGatherProb)) {
          console.log(`${start}eventGatherProb与eventGather数组数量不一致`);
        }
      }
    }
  }

  checkAchive(): void {
    const rows = ACHIEVEMENTS.flatMap((table) => Object.entries(this.rowsOf(table)));
    const props = this.rowsOf('Props');
    this.checkLen(rows);
    this.achiveArrPropTotal(rows);
    for (const { propId } of this.AchiveArrProp) {
      if (!props[propId]) console.log(`%c成就配置表中道具${propId}在道具表中不存在`, RED);
    }
  }

  /** Each demand has its award. */
  private checkLen(rows: [key: string, row: Row][]): void {
    const unequal: string[] = [];
    for (const [key, { Demand, Award }] of rows) {
      if (!Demand) console.log('成就配置表存在空Demand');
      if (!Award) console.log('成就配置表存在空Award');
      if (Demand && Award && Demand.length !== Award.length) {
        unequal.push(`${key}行的【Demand】与【Award】列的长度不相等`);
      }
    }
    if (unequal.length > 0) console.log('%c成就配置表中道具长度不相等:', RED, unequal);
  }

  /** How much of each prop all achievements give together. */
  private achiveArrPropTotal(rows: [key: string, row: Row][]): void {
    const given: AchievementProp[] = rows
      .flatMap(([, { Award }]) => Award ?? [])
      .flatMap((award: Row) => Object.entries(award ?? {}).map(([propId, num]) => ({ propId, num })));
    this.AchiveArrProp = this.ArrSet(given, 'propId');
    const totals = this.AchiveArrProp.map(({ propId }) => ({
      name: this.rowsOf('Props')[propId]?.Name ?? '道具名称不存在！！！！',
      propId,
      num: addUp(given.filter((each) => each.propId === propId).map(({ num }) => num)),
    }));
    console.log('成就最后数组：', totals);
  }

  /** Gates where nobody waits, and maps that have no gates yet. */
  checkMapNull(): void {
    const missing: string[] = [];
    for (const [map, { GSID }] of Object.entries(this.rowsOf('Maps'))) {
      const gates = gatesOf(GSID);
      if (!gates) missing.push(map);
      else if (Object.values(gates).some((gate) => !gate?.Enemies)) {
        console.log(` ！！！！！！！！地图${map}有NULL的数据，快来看看！！！！！！！！！！！！！`);
      }
    }
    if (missing.length > 0) console.log(`地图没有关卡表: ${missing.join()}`);
  }

  /** Where in exploration each hero can be met, and under which quality. */
  checkAllHeroAtArea(): void {
    const met: Row[] = [];
    const unmet: Row[] = [];
    for (const { GSID, Name, Quality } of Object.values(this.rowsOf('Heroes'))) {
      const places: Row[] = [];
      for (const [area, { Name: areaName, Heroes }] of Object.entries(this.rowsOf('IdleArea'))) {
        for (const [quality, cell] of Object.entries<Row>(Heroes ?? {})) {
          if (!cell?.heroes?.some((id: unknown) => String(id) === String(GSID))) continue;
          if (quality !== Quality) {
            const start = `%c在${area}行Heroes列的单元格中，品阶为：${quality}的对象中，英雄=${GSID}${Name}`;
            console.log(`${start}品阶错误，不是${quality}品阶其品阶为：${Quality}`, RED);
          }
          places.push({ 英雄: Name, 出现的探索地区为: areaName });
        }
      }
      if (places.length > 0) met.push({ 英雄为: Name, 出现在: '', ...places });
      else unmet.push({ 英雄ID: GSID, 英雄为: Name, 在任何探索地区: '没有出现' });
    }
    console.log('检测所有英雄在探索中会出现的地区：', met);
    console.log('%c检测在探索中会出现的地区中没有出现的英雄：', RED, unmet);
  }

  /** Cells that hold nothing at all. An empty text or list is a value. */
  checkAllConfig(): void {
    const empty = cfgMgr.getAllJsonName().flatMap((table) =>
      Object.entries(this.rowsOf(table)).flatMap(([row, cells]) =>
        Object.entries(cells !== null && typeof cells === 'object' ? cells : {})
          .filter(([, value]) => value === null)
          .map(([column]) => this.arrayObject1(`表${table}中第${row}行第${column}列存在null`)),
      ),
    );
    console.log('json表中存在null的数据', empty);
  }

  /** The list without entries that repeat an earlier one's value. */
  ArrSet<Entry>(list: Entry[], key: keyof Entry): Entry[] {
    const seen = new Set<unknown>();
    return list.filter((entry) => !seen.has(entry[key]) && seen.add(entry[key]));
  }

  /** Reads "a=1&b=2". */
  arrayObject1(text: string): Record<string, string | undefined> {
    return Object.fromEntries(text.split('&').map((part) => part.split('=') as [string, string?]));
  }

  /** How much of a prop an achievement gives in all */
  addJia(table: string, map: Record<string, number>, achievement: string, propId: string): Row {
    const prop = Object.values(this.rowsOf('Props')).find(({ GSID }) => String(GSID) === String(propId));
    return { 配置表: table, 成就名称: achievement, 道具名称: prop?.Name, 数量: addUp(map) };
  }

  private rowsOf(table: string): Record<string, Row> {
    const rows = cfgMgr.jsonData[table];
    if (!rows) console.log(`配置表:${table}不存在`);
    return rows ?? {};
  }
}

export const DetectionConfiguration = new ConfigurationDetection();

const gatesOf = (map: string): Record<string, Row> | undefined => cfgMgr.jsonData[`Gates${map}`];

const startOf = ({ table, row, column }: Place): string => `配置表:${table}中第${row}行  第${column}列`;

const addUp = (numbers: object): number => Object.values(numbers).reduce((sum: number, each) => sum + Number(each), 0);

/** A number counts as itself. */
const sizeOf = (content: object | number): number =>
  typeof content === 'number' ? content : Object.keys(content ?? {}).length;
