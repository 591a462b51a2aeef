import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { CURRENCY_ID, DIAMONDS } from '../../core/constants';
import { EventType } from '../../core/eventMgr';
import type { TalentQuality } from '../../core/models/heroRows';
import type { PropRow } from '../../core/models/propRows';
import { runeMgr } from '../../core/models/runeMgr';
import type { EquipRecord, RuneRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import type { PropEntry } from '../../core/store/bags';
import { dataMgr } from '../../core/store/dataMgr';
import { type Label, type Node, prefab, type Sprite, stage, stopTweens, tween } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onWood } from '../../widgets/captions';
import { takeCell } from '../../widgets/cells';
import { ChoiceList, ChooseType, type ListRecord, type listView } from '../../widgets/choiceList';
import { closeMenusBeside, FilterMenu } from '../../widgets/filterMenu';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { Panorama } from '../../widgets/panorama';
import { isWide, place, whenWide } from '../../widgets/place';
import { Purses } from '../../widgets/purse';
import { Shade } from '../../widgets/shade';
import { showTab } from '../../widgets/showTab';
import { Beside, Showpiece, setCell } from '../../widgets/sideBySide';
import { TextButton } from '../../widgets/textButton';
import { equipRow, equipTypes, ownEquips, visit } from '../equips';
import { talentChoices } from '../talentText';
import { BareShelves } from './BareShelves';
import { BARREL_HEIGHT, Barrel } from './Barrel';
import { item_equipment } from './item_equipment';
import { ALONE, item_equipmentInfo } from './item_equipmentInfo';
import { item_rune } from './item_rune';
import { item_runeInfo } from './item_runeInfo';
import { item_storeHouse } from './item_storeHouse';
import { RuneFilter } from './RuneFilter';

const PROPS_MAX = 500;
/** Props that aren't used here, but where they work */
const usedElsewhere = ['pickAllTalents', 'talent2Flower'];
const LIMIT = { plenty: '#D1E6EA', scarce: '#FF5F5F' };
const exchanges = () => [
  { key: 'All', text: labelKit.text('page_storehouse.allTalents') },
  { key: 'Revise', text: labelKit.text('page_storehouse.tradable') },
];

type Tab = 'props' | 'runes' | 'talents' | 'equips';
const tabs: Tab[] = ['props', 'runes', 'talents', 'equips'];

/** Where the cabinet's tabs stand: under the thing that is shown, under the sums and filters alone, or beside both */
const LOW = BARREL_HEIGHT;
const HIGH = 360;
const BESIDE = 20;
/** The width of a thing on its shelf */
const THING = 178;
const SMALL = 142;
/** From this width on the filters stand beside the tabs. */
const ROOMY = 1100;
const TABS = 600;
const TAB = 78;
const FILTERS = 80;
const SECONDS = 0.25;

type Stored = PropEntry | RuneRecord | EquipRecord;

/** All that the player has: props, runes, talents and equipment, each on shelves of their own. */
export class page_storehouse extends page {
  barrel!: Barrel;
  /** On its way to the barrel */
  flying!: Sprite;
  sums!: Node;
  sum1!: Label;
  sum2!: Label;
  beside!: Node;
  cabinet!: Node;
  shelves!: Node;
  tabButtons: Sprite[] = [];
  labelCount!: Label;
  labelLimit!: Label;
  bare!: BareShelves;
  list!: listView<Stored>;
  runeFilter!: RuneFilter;
  equipFilter!: FilterMenu;
  talentFilters!: Node;
  talentMenu!: FilterMenu;
  exchangeMenu!: FilterMenu;
  useButton!: Node;
  useLabel!: Label;
  runeDetail!: Node;
  cardHost!: Node;

  tab: Tab = 'props';
  sortTalentType: TalentQuality | 'ALL' = 'ALL';
  sortTalentFlowerType = 'All';
  /** 0 for all */
  euqipType = 0;
  /** The prop that the player has tapped */
  chooseId: number | null = null;
  talent2FlowerList: number[] = [];

  override onShow(): void {
    super.onShow();
    this.talent2FlowerList = cfgMgr.getShopSettingCfg().talent2Flower.Settings.talent;
    this.closeRuneDetial();
    this.btnChooseToggle(this.node, 0);
    audioMgr.playOneShot('SE024');
  }

  override onLoad(): void {
    super.onLoad();
    this.runeFilter.onChange = () => this.refreshRuneList(true);
    this.equipFilter.init(equipTypes(), (key) => this.switchEquipType(Number(key)));
    this.talentMenu.init(
      talentChoices,
      (key) => this.clickSortTalentQuality(key as TalentQuality),
      labelKit.text('page_storehouse.talentXiala'),
    );
    this.exchangeMenu.init(exchanges(), (key) => this.clickSortTalentFlower(key));
    closeMenusBeside(this.node, this.menus());
    this.addEvent(EventType.ClickProp, 'page_storehouse', (row) => {
      this.chooseId = Number(row.GSID);
      this.refreshPropDes(row);
      this.flyToBarrel(row);
    });
    this.addEvent(EventType.ClickPackRune, 'page_storehouse', (rune) => {
      if (this.node.active) this.openEquipRune(rune);
    });
    this.addEvent(EventType.ClickPackEquip, 'page_storehouse', ({ equip }) => this.openEquip(equip));
  }

  private menus(): FilterMenu[] {
    return [this.runeFilter.sets, this.runeFilter.orders, this.equipFilter, this.talentMenu, this.exchangeMenu];
  }

  /** Props and talents are looked at above the shelves; runes and equipment have cards. */
  private get canChoose(): boolean {
    return this.tab === 'props' || this.tab === 'talents';
  }

  // Tabs

  btnChooseToggle(_button: Node, index: number | string): void {
    const tab = tabs[Number(index)]!;
    this.tab = tab;
    for (const menu of this.menus()) menu.close();
    this.tabButtons.forEach((button, i) => showTab(button, tabs[i] === tab));
    this.useButton.active = false;
    this.sums.active = !this.canChoose;
    this.runeFilter.node.active = tab === 'runes';
    this.equipFilter.node.active = tab === 'equips';
    this.talentFilters.active = tab === 'talents';
    this.closeRuneDetial();
    this.placeCabinet(true);
    this.refreshPropDes();
    if (tab === 'props') this.refreshPropList(false);
    else if (tab === 'runes') this.showRunes();
    else if (tab === 'talents') this.refreshTalentList();
    else this.showEquips();
    this.showFirst();
  }

  /** Wide windows always show something beside the shelves. */
  private showFirst(): void {
    const [first] = this.list.listData;
    if (!isWide() || !first || this.tab === 'props') return;
    if ('b' in first) this.openEquipRune(first);
    else if (this.tab === 'equips') this.openEquip(first as EquipRecord);
    else this.refreshPropDes(cfgMgr.getData('Props')[first.id]);
  }

  /** On a phone the cabinet rises where there is nothing to show above it. */
  private placeCabinet(isSeen: boolean): void {
    const { cabinet, beside, tab, canChoose } = this;
    const before = cabinet.widget!.top!;
    const top = isWide() ? BESIDE : canChoose ? LOW : HIGH;
    this.barrel.node.active = canChoose || isWide();
    setCell(beside, canChoose ? THING : SMALL);
    place(cabinet, { top, bottom: isWide() ? 0 : FOOT });
    const isRoomy = isWide() && beside.width > ROOMY;
    const inCabinet = isRoomy ? { left: TABS, top: BESIDE + 6 } : { left: 20, top: top + TAB + 10 };
    const onWall = { left: 20, top: HIGH - 84 };
    place(this.talentFilters, inCabinet);
    for (const { node } of [this.runeFilter, this.equipFilter]) place(node, isWide() ? inCabinet : onWall);
    const isLower = !isRoomy && (tab === 'talents' || (isWide() && tab !== 'props'));
    place(this.shelves, { top: TAB + (isLower ? FILTERS : 0) });
    if (!isSeen || top === before || isWide()) return;
    const { y } = cabinet;
    cabinet.y = y + top - before;
    tween(cabinet).to(SECONDS, { y }, 'quadOut').start();
  }

  override onWindow(): void {
    stopTweens(this.cabinet);
    this.placeCabinet(false);
    if (this.canChoose) return;
    this.closeRuneDetial();
    this.showFirst();
  }

  private showList<Datum extends Stored>(
    prafab: ListRecord<Datum>['prafab'],
    listData: Datum[],
    state: string,
    inPlace: boolean,
  ): void {
    const { canChoose } = this;
    this.list.chooseType = canChoose ? ChooseType.single : ChooseType.none;
    this.bare.show(canChoose ? 'UI/shelf' : 'UI/shelfLow');
    // Nothing is chosen until the player taps it.
    const chosen = canChoose ? listData.findIndex((datum) => 'id' in datum && Number(datum.id) === this.chooseId) : -1;
    this.list.initList({
      prafab,
      listData,
      state,
      isRefresh: inPlace,
      chooseIndex: inPlace ? chosen : 0,
      isAni: false,
    });
    if (canChoose && !inPlace) {
      this.list.chooseIndex = chosen < 0 ? null : chosen;
      this.list.refreshList();
    }
    if (!inPlace) this.list.parentNode.children.forEach(hop);
  }

  private showCount(count: number, limit: number): void {
    this.labelCount.text = `${count}`;
    this.labelLimit.text = `${limit}`;
    this.labelLimit.node.color = count >= 0.8 * limit ? LIMIT.scarce : LIMIT.plenty;
  }

  // Props and talents

  refreshPropList(inPlace: boolean): void {
    const props = dataMgr.getStoreHouseShowProp().sort((a, b) => Number(a.id) - Number(b.id));
    // Who has used a thing stays with it while there is more.
    const chosen = inPlace && props.find(({ id }) => Number(id) === this.chooseId);
    const shown = chosen || props[0];
    this.refreshPropDes(shown && cfgMgr.getData('Props')[shown.id]);
    this.showList(item_storeHouse, props, 'storeHouse', inPlace);
    this.showCount(props.length, PROPS_MAX);
  }

  refreshTalentList(inPlace = false): void {
    const talents = dataMgr.getTalentBook(this.sortTalentType, 'wash', [], this.sortTalentFlowerType);
    this.showList(item_storeHouse, talents, 'storeHouseTalent', inPlace);
    this.showCount(talents.length, PROPS_MAX);
  }

  /** Shows a prop on the barrel, or nothing. What the player chose before doesn't count any more. */
  refreshPropDes(row?: PropRow): void {
    const id = Number(row?.GSID);
    if (id !== this.chooseId) this.chooseId = null;
    this.barrel.showProp(row);
    const canExchange = this.talent2FlowerList.includes(id);
    this.useButton.active = !!row?.UseProp && (canExchange || !usedElsewhere.includes(row.UseProp));
    const isExchange = this.chooseId !== null && canExchange;
    this.useLabel.text = labelKit.text(isExchange ? 'page_storehouse.exchange' : 'page_storehouse.useProp');
  }

  /** What was tapped comes over from its shelf. */
  private flyToBarrel(row: PropRow): void {
    const cell = this.list.parentNode.children.find(
      (each) => each.getComponent(item_storeHouse)?.propInof?.GSID === row.GSID,
    );
    if (!cell) return;
    const { flying, barrel } = this;
    const { thing } = barrel;
    const { node } = flying;
    flying.frame = thing.frame;
    node.worldPosition = thing.node.worldPosition;
    const { x, y } = node;
    stopTweens(node);
    Object.assign(node, { active: true, scale: 0.6, worldPosition: cell.worldPosition });
    thing.node.opacity = 0;
    const land = () => {
      thing.node.opacity = 255;
      node.active = false;
    };
    tween(node).to(0.2, { x, y, scale: 1 }, 'quadOut').call(land).start();
  }

  switchSortTalentType(): void {
    this.exchangeMenu.close();
    this.talentMenu.toggle();
  }

  switchSortTalentFlowerType(): void {
    this.talentMenu.close();
    this.exchangeMenu.toggle();
  }

  clickSortTalentQuality(quality: TalentQuality | 'ALL'): void {
    this.sortTalentType = quality;
    this.talentMenu.show(quality);
    this.refreshTalentList();
  }

  clickSortTalentFlower(kind: string): void {
    this.sortTalentFlowerType = kind;
    this.exchangeMenu.show(kind);
    this.refreshTalentList();
  }

  openUseProp(): void {
    const { chooseId } = this;
    if (chooseId === null) {
      this.notice('未选择道具！');
      return;
    }
    this.openPanel('panel_useProp', { propId: chooseId, callBack: () => this.onReturn() });
  }

  // Runes

  private showRunes(fromTop = true): void {
    this.refreshRuneList(fromTop);
    const free = dataMgr.getFliterRuneBag(null, 'all', 'all', null, true, false).length;
    this.sum1.text = `${languageMgr.withBlank(labelKit.text('page_storehouse.heroName'))}${dataMgr.getRuneTotalNum() - free}`;
    this.sum2.text = `${languageMgr.withBlank(labelKit.text('page_storehouse.bagName'))}${free}`;
  }

  refreshRuneList(fromTop: boolean): void {
    const runes = dataMgr.getFliterRuneBag(this.runeFilter.sortID, 'all', 'all', null, true, true);
    this.showList(item_rune, this.runeFilter.sort(runes), 'page_storehouse', !fromTop);
    this.showCount(runes.length, dataMgr.getRuneBagMax());
  }

  openEquipRune(rune: RuneRecord): void {
    resMgr.recoverNodeChildern(this.cardHost);
    takeCell(item_runeInfo, this.cardHost).init(null, null, rune, true);
    this.barrel.put(`runes/${rune.b[runeMgr.getDataDes().ID]}`);
    this.runeDetail.active = true;
  }

  closeRuneDetial(): void {
    resMgr.recoverNodeChildern(this.cardHost);
    this.runeDetail.active = false;
  }

  // Equipment

  /** Its card lies beside the shelves, where there is room. */
  private openEquip(equip: EquipRecord): void {
    if (!isWide()) {
      this.openPanel('panel_equipInfo', equip);
      return;
    }
    resMgr.recoverNodeChildern(this.cardHost);
    const card = takeCell(item_equipmentInfo, this.cardHost);
    card.onCharge = () => this.openPanel('panel_energyEquipment', equip);
    card.onVisit = () => card.data && visit(card.data);
    card.init({ equip, showFull: typeof equip.hPos !== 'number' });
    this.barrel.put(`equips/${equipRow(equip)?.Icon}`);
    this.runeDetail.active = true;
  }

  private showEquips(): void {
    this.refreshEquipList(true);
    this.sum1.text = `${labelKit.text('page_storehouse.heroEquips')}${ownEquips().length}`;
    this.sum2.text = `${labelKit.text('page_storehouse.equipLimit')}${dataMgr.getEquipBagMax()}`;
  }

  switchEquipType(type: number): void {
    this.euqipType = type;
    this.equipFilter.show(String(type));
    this.equipFilter.close();
    this.refreshEquipList(true);
  }

  openEquipTypes(): void {
    this.equipFilter.open();
  }

  refreshEquipList(fromTop: boolean): void {
    const equips = ownEquips().filter((equip): equip is EquipRecord => {
      const row = equip && equipRow(equip);
      return !!row && (!this.euqipType || Number(row.Type) === this.euqipType);
    });
    this.showList(item_equipment, equips, 'page_storehouse', !fromTop);
    this.showCount(equips.length, dataMgr.getEquipBagMax());
  }

  override onReturn(): void {
    if (this.tab === 'props') this.refreshPropList(true);
    if (this.tab === 'talents') {
      const isUsedUp = this.chooseId !== null && dataMgr.getPropNumById(this.chooseId) <= 0;
      if (isUsedUp) this.refreshPropDes();
      this.refreshTalentList(true);
      if (isUsedUp) this.showFirst();
    }
    if (this.tab === 'equips') {
      this.refreshEquipList(false);
      const shown = this.cardHost.children[0]?.getComponent(item_equipmentInfo);
      if (shown) this.openEquip(shown.equip);
    }
    if (this.tab !== 'runes') return;
    this.showRunes(false);
    const card = this.cardHost.children[0]?.getComponent(item_runeInfo);
    if (card) this.openEquipRune(card.runeData);
  }

  override closeClick(): void {
    this.list.recoverChildren();
    super.closeClick();
    this.closeAllPage();
  }
}

/** Things come onto the shelf one after another. */
function hop(cell: Node, i: number): void {
  cell.scale = 0.9;
  tween(cell)
    .delay(0.02 * i)
    .to(0.15, { scale: 1 }, 'circOut')
    .start();
}

const tabLooks = [
  { text: 'page_storehouse.base', icon: 'prop/835' },
  { text: 'page_storehouse.base1', icon: 'UI/randomD' },
  { text: 'page_storehouse.base2', icon: 'prop/831' },
  { text: 'panel_hero.heroEquip', icon: 'UI/fight' },
] as const;

const FOOT = 108;

prefab(
  page_storehouse,
  <node pin="fill" block>
    <Panorama room="storeroom">
      <Backdrop frame="UI/table" />
      <sprite frame="view/storeroom" tiled width={5 * 750} height={720} pin={{ top: 0, centerX: 0 }} />
    </Panorama>
    <Showpiece name="panel" least={stage.design.height}>
      <Purses props={[CURRENCY_ID.GOLD, DIAMONDS]} with={whenWide({ top: 36, right: 30 })} />

      <prefab is={Barrel} bind="barrel" pin={{ top: 0, centerX: 0 }} with={whenWide({ top: 352, scale: 1.1 })} />

      <Footer height={FOOT}>
        <WayBack />
        <TextButton
          bindNode="useButton"
          bindLabel="useLabel"
          text={localized('page_storehouse.useProp')}
          size={36}
          width={330}
          height={86}
          pin={{ right: 22, bottom: 12 }}
          onClick="openUseProp"
        />
      </Footer>
      <row bind="sums" gap={10} pin={{ top: 286, right: 20 }} with={whenWide({ top: null, bottom: 40 })}>
        {['sum1', 'sum2'].map((sum) => (
          <row frame="UI/plate" padding={[10, 8, 10, 8]}>
            <label bind={sum} {...onWood.small} />
          </row>
        ))}
      </row>
    </Showpiece>
    <Beside bind="beside" cell={THING} least={stage.design.height}>
      <node bind="cabinet" pin={{ top: LOW, bottom: FOOT, left: 7, right: 7 }}>
        <sprite frame="UI/well" pin={{ left: 0, right: 0, top: TAB - 4, bottom: 0 }} />
        <row gap={4} pin={{ left: 10, top: 4 }}>
          {tabLooks.map(({ text, icon }, i) => (
            <sprite bind="tabButtons" name={tabs[i]} width={140} height={74} onClick="btnChooseToggle" data={i}>
              <sprite frame={icon} width={40} height={40} x={-45} />
              <label
                name="text"
                size={28}
                bold
                width={88}
                height={44}
                overflow="shrink"
                x={20}
                with={localized(text)}
              />
            </sprite>
          ))}
        </row>
        <row frame="UI/plate" padding={[10, 8, 10, 8]} pin={{ right: 8, top: 16 }}>
          <label bind="labelCount" size={24} bold color={LIMIT.plenty} />
          <label text="/" size={24} color={LIMIT.plenty} />
          <label bind="labelLimit" size={24} />
        </row>
        <node bind="shelves" pin={{ top: TAB, bottom: 0, left: 0, right: 0 }}>
          <prefab is={BareShelves} bind="bare" pin={{ top: 8, bottom: 8, left: 12, right: 12 }} />
          <ChoiceList
            bind="list"
            empty={localized('page_storehouse.none')}
            pin={{ top: 8, bottom: 8, left: 12, right: 12 }}
          />
        </node>
      </node>
      <row bind="talentFilters" gap={12} pin={{ left: 20, top: 0 }}>
        <prefab is={FilterMenu} bind="talentMenu" name="talentMenu" onClick="switchSortTalentType" />
        <prefab is={FilterMenu} bind="exchangeMenu" name="exchangeMenu" onClick="switchSortTalentFlowerType" />
      </row>
      <prefab is={RuneFilter} bind="runeFilter" name="runeFilter" pin={{ left: 20, top: 276 }} />
      <prefab
        is={FilterMenu}
        bind="equipFilter"
        name="equipFilter"
        onClick="openEquipTypes"
        pin={{ left: 20, top: 276 }}
      />
    </Beside>
    <sprite bind="flying" width={184} height={184} active={false} />
    <node bind="runeDetail" pin="fill" active={false}>
      <node pin="fill" with={whenWide({ active: false })}>
        <Shade onClick="closeRuneDetial" />
      </node>
      <node
        bind="cardHost"
        scale={ALONE}
        pin={{ centerX: 0, centerY: 0 }}
        with={whenWide({ scale: 1.1, centerX: null, left: 570, centerY: -120 })}
      />
    </node>
  </node>,
);
