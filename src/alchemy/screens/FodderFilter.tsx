import { audioMgr } from '../../core/audioMgr';
import type { RuneRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, type Node, prefab } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { runeSets, sortRunes } from '../../items/runeLists';
import { onSheet } from '../../widgets/captions';
import { FilterMenu } from '../../widgets/filterMenu';
import { SortSign } from '../../widgets/sortSign';

const ALL = 'all';
const texts = (key: string): string[] => languageMgr.getManyStateInfo('panel_alchemy', key);
/** The first text stands for all, the others for numbers from 1 on. */
const numbered = (key: string) => texts(key).map((text, i) => ({ key: i ? `${i}` : ALL, text }));

/** Which runes the alchemist offers as food: by their set, direction and stars, from the highest level or the lowest. */
export class FodderFilter extends Component {
  sets!: FilterMenu;
  directions!: FilterMenu;
  stars!: FilterMenu;
  sortSprite!: Node;

  /** A set's id, or nothing for all */
  sortID: string | null = null;
  direc = ALL;
  sortLevel = ALL;
  /** From the highest down */
  sort = true;
  /** The list is to be drawn anew, where it stands or from its top. */
  onChange = (_keepsPlace: boolean): void => {};

  override onLoad(): void {
    for (const menu of this.menus) menu.dress('UI/sheet', onSheet.text);
  }

  get menus(): FilterMenu[] {
    return [this.sets, this.directions, this.stars];
  }

  reset(): void {
    this.sortID = null;
    this.direc = this.sortLevel = ALL;
    this.sort = true;
    this.sortSprite.scaleY = 1;
    const sets = runeSets().map(([key, { Name }]) => ({ key, text: Name }));
    this.sets.init([{ key: ALL, text: texts('runeName')[0]! }, ...sets], (key) => this.clickFliterRuneName(key));
    this.directions.init(numbered('direcType'), (key) => this.clickDirecRuneType(key));
    this.stars.init(numbered('levelType'), (key) => this.clickLevelRuneType(key));
    this.closeAll();
  }

  /** Without the rune itself */
  getRunes(rune: RuneRecord): RuneRecord[] {
    const runes = dataMgr.getFliterRuneBag(this.sortID, this.direc, this.sortLevel, rune, false, false);
    return sortRunes(runes, 'level', this.sort);
  }

  closeAll(): void {
    for (const menu of this.menus) menu.close();
  }

  openFliterName(): void {
    this.toggle(this.sets);
  }

  openDirecType(): void {
    this.toggle(this.directions);
  }

  openSortType(): void {
    this.toggle(this.stars);
  }

  private toggle(menu: FilterMenu): void {
    for (const other of this.menus) if (other !== menu) other.close();
    menu.toggle();
  }

  clickFliterRuneName(key: string): void {
    this.sortID = key === ALL ? null : key;
    this.choose(this.sets, key);
  }

  clickDirecRuneType(key: string): void {
    this.direc = key;
    this.choose(this.directions, key);
  }

  clickLevelRuneType(key: string): void {
    this.sortLevel = key;
    this.choose(this.stars, key);
  }

  private choose(menu: FilterMenu, key: string): void {
    menu.close();
    menu.show(key);
    this.onChange(false);
  }

  clickSort(): void {
    audioMgr.playOneShot('SE006');
    this.sort = !this.sort;
    this.sortSprite.scaleY = this.sort ? 1 : -1;
    this.closeAll();
    this.onChange(true);
  }
}

prefab(
  FodderFilter,
  <row gap={8}>
    <prefab is={FilterMenu} bind="sets" name="sets" width={168} onClick="openFliterName" />
    <prefab is={FilterMenu} bind="directions" name="directions" width={136} onClick="openDirecType" />
    <prefab is={FilterMenu} bind="stars" name="stars" width={124} onClick="openSortType" />
    <button name="clickSort" frame="UI/sheet" width={72} height={64} onClick="clickSort">
      <SortSign bind="sortSprite" />
    </button>
  </row>,
);
