import { audioMgr } from '../../core/audioMgr';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { attriName } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { ChoiceList, ChooseType, type listView } from '../../widgets/choiceList';
import { colors } from '../../widgets/colors';
import { FilterMenu } from '../../widgets/filterMenu';
import { SortSign } from '../../widgets/sortSign';
import { sortData } from '../heroOrder';
import type { item_fliterHero } from './item_fliterHero';
import { item_heroHeadUI } from './item_heroHeadUI';

/** What a screen offers in its box. */
export interface HeroOffer {
  /** Under this name the cells tell of taps. */
  state: string;
  /** The first is the one to begin with. */
  sortKeys: readonly string[];
  list(tags: string[]): { list: HeroRecord[]; leftTag: Record<string, number> };
  /** Heroes can be dragged out. */
  canKeepTouch?: boolean;
  /** Unset where the list is at its first row at once, instead of gliding there. */
  isAni?: boolean;
  /** The number that shows, and the one that warns when it nears the bag's size; both are all heroes held, if not told. */
  count?(listed: number): [shown: number, warning: number];
}

/** From one hero of the list to the next */
export const HERO_STEP = 141;
const NEARLY_FULL = 0.8;
const counts = { plenty: '#414B52', scarce: '#F51A46' };

/** A box of heroes to choose from: ordered by a key, and narrowed by tags. Its screen says who lies in it. */
export class HeroBox extends Component {
  heroNum!: Label;
  heroTotalNum!: Label;
  sortMenu!: FilterMenu;
  btnSort!: Node;
  spritefliterBtn!: Sprite;
  nodeHeroList!: listView<HeroRecord>;
  /** Stands over the board; its screen hands it over */
  filter!: item_fliterHero;
  /** The filter opened or closed, or other tags are chosen. */
  onFilter = (): void => {};
  /** The player has chosen another order. */
  onSort = (): void => {};
  private offer!: HeroOffer;

  sortType = 'quality';
  /** From high to low */
  sort = true;
  showListdata: HeroRecord[] = [];
  /** The tags by which the list is narrowed */
  private shownTags = '';

  override onLoad(): void {
    this.sortMenu.dress('UI/sheet', onSheet.text);
  }

  setOffer(offer: HeroOffer): void {
    this.offer = offer;
    const choices = offer.sortKeys.map((key) => ({
      key,
      text: key === 'talent' || key === 'tScore' ? labelKit.text('page_heroTroop.talentScore') : attriName(key).trim(),
    }));
    this.sortMenu.init(choices, (key) => this.clickSortHeroType(key));
    this.sortType = offer.sortKeys[0]!;
  }

  /** Begins anew with all heroes, from high to low. */
  reset(filter: item_fliterHero): void {
    this.filter = filter;
    filter.fliterList.length = 0;
    this.sortFromHigh();
    this.closeFilter();
    this.shownTags = '';
    filter.onRefreshFliter(() => this.refreshByTags());
    filter.refreshFliter();
  }

  sortFromHigh(): void {
    this.sort = true;
    this.btnSort.scaleY = 1;
    this.sortMenu.close();
  }

  refreshHeroList(keepsScroll: boolean): void {
    this.fillList(keepsScroll);
    if (this.filter.sheet.active) this.filter.refreshFliter();
  }

  private fillList(keepsScroll: boolean): void {
    const { state, canKeepTouch, isAni, count } = this.offer;
    const { list, leftTag } = this.offer.list(this.filter.fliterList);
    this.showListdata = sortData(list, this.sortType, this.sort);
    this.filter.showfliterTagList = leftTag;
    const [held, most] = [dataMgr.getAllHeroNum(), dataMgr.getMaxHeroNum()];
    const [shown, warning] = count?.(list.length) ?? [held, held];
    this.heroNum.text = `${shown}`;
    this.heroNum.node.color = warning >= NEARLY_FULL * most ? counts.scarce : counts.plenty;
    this.heroTotalNum.text = `/${most}`;
    this.nodeHeroList.initList({
      prafab: item_heroHeadUI,
      listData: this.showListdata,
      isRefresh: keepsScroll,
      canKeepTouch,
      state,
      isAni,
    });
  }

  recoverList(): void {
    this.nodeHeroList.recoverChildren();
  }

  // Order

  switchSortType(): void {
    this.sortMenu.toggle();
  }

  /** The menu stays open, to try another key. */
  clickSortHeroType(key: string): void {
    this.showSortType(key);
    this.refreshHeroList(false);
    this.onSort();
  }

  showSortType(key: string): void {
    this.sortType = key;
    this.sortMenu.show(key);
  }

  clickSort(): void {
    audioMgr.playOneShot('SE006');
    this.sort = !this.sort;
    this.btnSort.scaleY = this.sort ? 1 : -1;
    this.refreshHeroList(false);
    this.onSort();
  }

  // Tags

  switchFliter(): void {
    audioMgr.playOneShot('SE006');
    if (this.filter.sheet.active) this.closeFilter();
    else {
      this.filter.sheet.active = true;
      this.filter.refreshFliter();
    }
  }

  /** A new choice of tags closes the sheet, so that the player sees who is left. */
  private refreshByTags(): void {
    const chosen = this.filter.fliterList.join();
    if (chosen !== this.shownTags) {
      if (chosen.length > this.shownTags.length) this.closeFilter();
      this.shownTags = chosen;
      this.fillList(false);
    }
    this.showFilter();
  }

  closeFilter(): void {
    this.filter.sheet.active = false;
    this.showFilter();
  }

  private showFilter(): void {
    const isActive = this.filter.sheet.active || this.filter.fliterList.length > 0;
    this.spritefliterBtn.frame = isActive ? 'UI/ZRYH_07' : 'UI/sheet';
    this.onFilter();
  }
}

prefab(
  HeroBox,
  <node pin="fill">
    <sprite frame="UI/well" pin={{ left: 8, right: 8, top: 100, bottom: 0 }} />
    <ChoiceList
      bind="nodeHeroList"
      empty={localized('page_heroTroop.noHero')}
      list={{
        chooseType: ChooseType.keepTouch,
        paddingLeft: 10,
        paddingTop: 4,
        spacingingX: 9,
        spacingingY: 9,
      }}
      pin={{ left: 17, right: 17, top: 108, bottom: 4 }}
    />
    <row frame="UI/sheet" gap={4} padding={[14, 8, 14, 8]} pin={{ left: 16, top: 26 }}>
      <label {...onSheet.small} color={colors.ink} with={localized('page_heroTroop.capacity')} />
      <label bind="heroNum" {...onSheet.name} />
      <label bind="heroTotalNum" {...onSheet.small} color={colors.ink} />
    </row>
    <button name="clickSort" frame="UI/sheet" width={78} height={74} onClick="clickSort" pin={{ right: 196, top: 16 }}>
      <SortSign bind="btnSort" />
    </button>
    <button name="switchFliter" width={172} height={74} onClick="switchFliter" pin={{ right: 14, top: 16 }}>
      <sprite bind="spritefliterBtn" frame="UI/sheet" pin="fill" />
      <sprite frame="UI/filter" width={46} height={46} x={-46} />
      <label
        {...onSheet.name}
        with={localized('page_heroTroop.filter')}
        width={100}
        height={44}
        overflow="shrink"
        x={29}
      />
    </button>
    <prefab
      is={FilterMenu}
      bind="sortMenu"
      name="sortMenu"
      width={156}
      height={74}
      onClick="switchSortType"
      pin={{ right: 284, top: 16 }}
    />
  </node>,
);
