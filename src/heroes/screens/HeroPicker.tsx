import { dataMgr } from '../../core/store/dataMgr';
import { Component, type Node, prefab } from '../../engine';
import { closeMenusBeside } from '../../widgets/filterMenu';
import { place } from '../../widgets/place';
import { HeroBox, type HeroOffer } from './HeroBox';
import { item_fliterHero } from './item_fliterHero';

/** Room for the chosen tags under the list */
const CHIPS = 56;

/** The drawer in which the player looks for a hero. What a tap brings shows in a `HeroDetail`. */
export class HeroPicker extends Component {
  body!: Node;
  heroes!: HeroBox;
  filter!: item_fliterHero;
  /** The filter opened or closed, or other tags are chosen. */
  onFilter = (): void => {};

  override onLoad(): void {
    closeMenusBeside(this.node, [this.heroes.sortMenu]);
    this.heroes.onFilter = () => {
      place(this.body, { bottom: this.filter.fliterList.length > 0 ? CHIPS : 0 });
      this.onFilter();
    };
  }

  /** Begins anew with an offer: no tags, from high to low by its first key. Draws nothing yet. */
  init(offer: HeroOffer): void {
    this.heroes.setOffer(offer);
    this.heroes.reset(this.filter);
  }

  /** Whoever comes back finds the list, and nothing that lay over it. */
  override onDisable(): void {
    this.heroes.sortMenu.close();
    if (this.heroes.filter && this.isFiltering) this.heroes.closeFilter();
  }

  get isFiltering(): boolean {
    return this.filter.sheet.active;
  }

  refreshHeroList(keepsScroll: boolean): void {
    this.heroes.refreshHeroList(keepsScroll);
  }
}

/** Offers all heroes that the player has. */
export const allHeroes = (state: string, sortKeys: readonly string[]): HeroOffer => ({
  state,
  sortKeys,
  list: (tags) => dataMgr.getFliterHeroBag(tags, false, true),
  count: (listed) => [dataMgr.getAllHeroNum(), listed],
});

prefab(
  HeroPicker,
  <sprite frame="UI/tray" width={750} height={860} block>
    <node bind="body" pin="fill">
      <prefab is={HeroBox} bind="heroes" pin="fill" />
    </node>
    <prefab is={item_fliterHero} bind="filter" pin={{ top: 96, bottom: 4, centerX: 0 }} />
  </sprite>,
);
