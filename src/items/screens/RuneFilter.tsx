import type { RuneRecord } from '../../core/records';
import { Component, prefab } from '../../engine';
import { attriName, languageMgr } from '../../i18n/languageMgr';
import { FilterMenu } from '../../widgets/filterMenu';
import { runeOrders, runeSets, sortRunes } from '../runeLists';

const ALL = '0';

/** Chooses which runes a list shows, by their set, and in which order. */
export class RuneFilter extends Component {
  sets!: FilterMenu;
  orders!: FilterMenu;

  /** A set's id, or nothing for all */
  sortID: string | null = null;
  sortType = 'level';
  /** The list is to be drawn anew. */
  onChange = (): void => {};

  override start(): void {
    this.refresh();
  }

  /** All sets, by level */
  reset(): void {
    this.sortID = null;
    this.sortType = 'level';
    this.refresh();
  }

  private refresh(): void {
    const all = { key: ALL, text: languageMgr.getManyStateInfo('total', 'all').trim() };
    const sets = runeSets().map(([key, { Name }]) => ({ key, text: Name }));
    this.sets.init([all, ...sets], (key) => this.clickFliterRuneName(key));
    const orders = ['level', ...runeOrders].map((key) => ({ key, text: attriName(key).trim() }));
    this.orders.init(orders, (key) => this.clickSortRuneType(key));
    this.sets.show(this.sortID ?? ALL);
    this.orders.show(this.sortType);
  }

  close(): void {
    this.sets.close();
    this.orders.close();
  }

  openFliterName(): void {
    this.orders.close();
    this.sets.open();
  }

  openSortType(): void {
    this.sets.close();
    this.orders.open();
  }

  clickFliterRuneName(key: string): void {
    this.sets.close();
    this.sortID = key === ALL ? null : key;
    this.sets.show(key);
    this.onChange();
  }

  clickSortRuneType(key: string): void {
    this.orders.close();
    this.sortType = key;
    this.orders.show(key);
    this.onChange();
  }

  sort(runes: RuneRecord[], descending = true): RuneRecord[] {
    return sortRunes(runes, this.sortType, descending);
  }
}

prefab(
  RuneFilter,
  <row gap={12}>
    <prefab is={FilterMenu} bind="sets" name="sets" onClick="openFliterName" />
    <prefab is={FilterMenu} bind="orders" name="orders" onClick="openSortType" />
  </row>,
);
