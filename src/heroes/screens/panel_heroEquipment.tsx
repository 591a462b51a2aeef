import { EventType } from '../../core/eventMgr';
import { noticeType } from '../../core/managers';
import { heroMgr } from '../../core/models/heroMgr';
import type { EquipRecord, Maybe } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { type Label, type Node, prefab, Sprite, stage } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { equipRow, equipTypes, ownEquips } from '../../items/equips';
import { BareShelves } from '../../items/screens/BareShelves';
import { item_equipment } from '../../items/screens/item_equipment';
import { serverMgr } from '../../net/serverMgr';
import { BackButton } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { ChoiceList, type listView } from '../../widgets/choiceList';
import { colors } from '../../widgets/colors';
import { closeMenusBeside, FilterMenu } from '../../widgets/filterMenu';
import { FullPanel } from '../../widgets/panel';
import { isWide, place, whenWide } from '../../widgets/place';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { Token } from '../../widgets/token';
import type { HeroSlot } from './item_heroEquipment';
import { WornEquip } from './WornEquip';

/** Heights of the sheet: an empty slot leaves more room to the cabinet. */
const SHEET = { worn: 640, empty: 280 };
const GAP = 12;
const CONTROLS = 84;
const PIECE = 142;

/** What a hero wears in one of its slots, and all that it could wear there instead. */
export class panel_heroEquipment extends FullPanel {
  sheet!: Node;
  equipNode!: Node;
  emptyNode!: Node;
  view!: WornEquip;
  figure!: Sprite;
  bag!: Node;
  types!: FilterMenu;
  sorts!: FilterMenu;
  arrow!: Node;
  shownLabel!: Label;
  btnShown!: Node;
  list!: listView<EquipRecord>;

  data!: HeroSlot;
  equip: Maybe<EquipRecord> = null;
  /** All of the player's pieces, and those of them that are listed */
  equipmentsData: EquipRecord[] = [];
  equipments: EquipRecord[] = [];
  /** 0 for all */
  euqipType = 0;
  /** From the highest charge down */
  isReverse = false;
  /** Pieces that heroes wear are listed too */
  sortEquipped = false;

  override onLoad(): void {
    super.onLoad();
    this.types.init(equipTypes(), (key) => this.euqipTypeSpinnerSelect(key));
    this.sorts.init([{ key: '0', text: labelKit.text('panel_hero.chargeLevel') }], () =>
      this.euqipTypeSortSpinnerSelect(),
    );
    closeMenusBeside(this.node, [this.types, this.sorts]);
    this.addEvent(EventType.ClickReceive, 'slectEquip', ({ equip }) => {
      if (this.node.active)
        this.openPanel('panel_equipCompare', { hero: this.data, equip1: this.equip, equip2: equip });
    });
  }

  override onShow({ hero, equip }: { hero: HeroSlot; equip: Maybe<EquipRecord> }): void {
    super.onShow();
    this.data = hero;
    this.equip = equip;
    this.figure.frame = resMgr.getHeroSpriteFrame(`hero${heroMgr.getHeroRow(hero.heroData).GSID}`);
    this.showAll();
  }

  private get heroPos(): number {
    return heroMgr.getHeroBagPos(this.data.heroData);
  }

  /** Reads again what the hero wears. */
  refresh(): void {
    const { heroData, index } = this.data;
    heroData.e = dataMgr.heroBag.heroes[this.heroPos]?.e;
    const slot = heroData.e?.[index];
    this.equip = (typeof slot === 'number' && ownEquips()[slot]) || null;
    this.showAll();
  }

  private showAll(): void {
    const { equip } = this;
    this.place();
    this.equipNode.active = !!equip;
    this.emptyNode.active = !equip;
    if (equip) this.view.show(equip, this.data.heroData);
    this.equipmentsData = ownEquips().filter((piece): piece is EquipRecord => !!piece && !!equipRow(piece));
    this.sort(false);
  }

  // The list

  private sort(fromTop = true): void {
    const listed = this.equipmentsData.filter((piece) => {
      const isWorn = typeof piece.hPos === 'number';
      return (this.sortEquipped || !isWorn) && (!this.euqipType || Number(equipRow(piece)!.Type) === this.euqipType);
    });
    listed.sort((a, b) => (a.pow ?? 0) - (b.pow ?? 0));
    this.equipments = this.isReverse ? listed.reverse() : listed;
    this.list.initList({
      prafab: item_equipment,
      listData: this.equipments,
      isRefresh: !fromTop,
      isAni: false,
      state: 'panel_heroEquipment',
    });
  }

  openTypes(): void {
    this.sorts.close();
    this.types.open();
  }

  openSorts(): void {
    this.types.close();
    this.sorts.open();
  }

  euqipTypeSpinnerSelect(type: string): void {
    this.types.close();
    this.types.show(type);
    this.euqipType = Number(type);
    this.sort();
  }

  /** There is only one order. */
  euqipTypeSortSpinnerSelect(): void {
    this.sorts.close();
    this.sort();
  }

  reverseEquipments(): void {
    this.isReverse = !this.isReverse;
    this.arrow.scaleY = this.isReverse ? 1.5 : -1.5;
    this.sort();
  }

  switchShowEquipped(): void {
    this.sortEquipped = !this.sortEquipped;
    this.shownLabel.text = labelKit.text(this.sortEquipped ? 'panel_hero.hideWorn' : 'panel_hero.showWorn');
    this.btnShown.getComponent(Sprite)!.frame = this.sortEquipped ? 'UI/button' : 'UI/buttonBrown';
    this.sort();
  }

  // What the hero wears

  showEnergyEquipPanel(): void {
    if (this.clickEnable && this.equip) this.openPanel('panel_energyEquipment', this.equip);
  }

  unEquip(): void {
    const { heroPos, data } = this;
    this.ask(
      (...answer) => serverMgr.heroOffEquip({ heroPos, usePos: data.index }, ...answer),
      () => this.refresh(),
      () => this.notice('卸下失败', noticeType.WARNING),
    );
  }

  /** On a phone the cabinet stands under the sheet, in wide windows beside it. */
  private place(): void {
    this.sheet.height = this.equip ? SHEET.worn : SHEET.empty;
    place(this.bag, { top: isWide() ? GAP : this.sheet.height + 2 * GAP });
  }

  override onWindow(): void {
    this.place();
  }

  override onReturn(): void {
    this.refresh();
  }
}

prefab(
  panel_heroEquipment,
  <node pin="fill" block>
    <Backdrop frame="UI/table" />
    <Showpiece least={stage.design.height}>
      <sprite bindNode="sheet" frame="UI/panel" width={730} height={SHEET.worn} pin={{ top: GAP, centerX: 0 }}>
        <node bind="equipNode" pin="fill">
          <prefab is={WornEquip} bind="view" height={484} pin={{ top: 26, centerX: 0 }} />
          <row gap={30} pin={{ bottom: 26, centerX: 0 }}>
            <WoodButton text={localized('panel_hero.takeOff')} width={220} height={84} onClick="unEquip" />
            <TextButton text={localized('panel_hero.charge')} width={280} height={84} onClick="showEnergyEquipPanel" />
          </row>
        </node>
        <node bind="emptyNode" pin="fill">
          <sprite frame="UI/slot" width={144} height={144} y={40} />
          <label with={localized('panel_hero.nothingWorn')} size={34} bold color={colors.faded} y={-76} />
        </node>
      </sprite>
      <node active={false} pin={{ top: 930, centerX: 0 }} with={whenWide({ active: true })}>
        <Token bind="figure" size={480} />
      </node>
      <BackButton width={200} height={80} pin={{ centerX: -250, bottom: 18 }} />
    </Showpiece>
    <Beside cell={PIECE} least={stage.design.height}>
      <node bind="bag" pin={{ top: 0, bottom: 112, left: 8, right: 8 }} with={whenWide({ bottom: 0 })}>
        <sprite frame="UI/well" pin={{ top: CONTROLS, bottom: 0, left: 0, right: 0 }}>
          <prefab is={BareShelves} pin={{ top: 10, bottom: 10, left: 12, right: 12 }} />
          <ChoiceList
            bind="list"
            empty={localized('panel_hero.noEquip')}
            pin={{ top: 10, bottom: 10, left: 12, right: 12 }}
          />
        </sprite>
        <row gap={10} pin={{ top: 0, centerX: 0 }} with={whenWide({ centerX: null, left: 0 })}>
          <prefab is={FilterMenu} bind="types" name="types" onClick="openTypes" />
          <prefab is={FilterMenu} bind="sorts" name="sorts" onClick="openSorts" />
          <sprite frame="UI/round" scale={0.74} onClick="reverseEquipments">
            <sprite bindNode="arrow" frame="UI/arrowDown" scaleX={1.5} scaleY={-1.5} />
          </sprite>
          <WoodButton
            bindNode="btnShown"
            bindLabel="shownLabel"
            text={localized('panel_hero.showWorn')}
            width={210}
            height={64}
            size={25}
            onClick="switchShowEquipped"
          />
        </row>
      </node>
    </Beside>
  </node>,
);
