import { BATTLETYPE, TEAMNAME } from '../../core/battleKinds';
import { EventType } from '../../core/eventMgr';
import { heroMgr } from '../../core/models/heroMgr';
import { runeMgr } from '../../core/models/runeMgr';
import type { HeroRecord, Maybe, RuneRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { type Label, type Node, prefab, Sprite, stage } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { BackButton } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onSheet } from '../../widgets/captions';
import { fill, takeCell } from '../../widgets/cells';
import { ChoiceList, type listView } from '../../widgets/choiceList';
import { closeMenusBeside } from '../../widgets/filterMenu';
import { Paragraph } from '../../widgets/message';
import { FullPanel } from '../../widgets/panel';
import { isWide, place, whenWide } from '../../widgets/place';
import { Shade } from '../../widgets/shade';
import { showTab } from '../../widgets/showTab';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { BareShelves } from './BareShelves';
import { item_rune } from './item_rune';
import { item_runeInfo } from './item_runeInfo';
import { RuneFilter } from './RuneFilter';
import { runeSlot, runeSum, setEffects } from './runeSlots';

interface RuneBagData {
  /** The slot to begin with, 1 to 4 */
  direc: number;
  heroData: HeroRecord;
}

const DIRECTIONS = [1, 2, 3, 4];
/** Of the sheet above the list, with the sums of all attributes and without */
const HEIGHTS = { sums: 480, bare: 330 };
/** From the sheet's foot to the list */
const CONTROLS = 158;
const RUNE = 142;
const FOOT = 112;
/** What wide windows have for the cards, between the sheet and the way back */
const CARDS = stage.design.height - HEIGHTS.sums - 30 - FOOT;
/** The width from which on all controls stand in one line */
const ROOMY = 1370;

/** Where the player gives a hero his runes: the hero's four stones with what they add up to, and the runes of the bag. */
export class panel_runeBackpack extends FullPanel {
  sheet!: Node;
  slots!: Node;
  effects: Label[] = [];
  sums!: Node;
  arrow!: Node;
  posButtons: Sprite[] = [];
  beside!: Node;
  bag!: Node;
  filters!: Node;
  filter!: RuneFilter;
  sortSprite!: Sprite;
  showPosBtn!: Node;
  showPosLabel!: Label;
  cabinet!: Node;
  list!: listView<RuneRecord>;
  runeDetail!: Node;
  cards!: Node;

  heroData!: HeroRecord;
  heroPos = 0;
  direc = 1;
  /** From the highest down */
  sort = true;
  isShowAttri = true;
  /** Runes that heroes wear are listed too */
  isShowPos = false;

  override start(): void {
    closeMenusBeside(this.node, [this.filter.sets, this.filter.orders]);
    this.addEvent(EventType.ClickPackRune, 'panel_runeBackpack', (rune) => {
      if (this.node.active) this.openEquipRune(rune);
    });
  }

  override onShow({ direc, heroData }: RuneBagData): void {
    super.onShow();
    this.heroData = heroData;
    this.heroPos = heroMgr.getHeroBagPos(heroData);
    this.sort = true;
    this.filter.onChange = () => this.refreshRuneList(true);
    this.filter.reset();
    this.showSort();
    this.showPosButton();
    this.placeSheet();
    this.closeRuneDetial();
    this.btnChoosePos(this.node, direc);
    this.refreshRune();
  }

  /** The list of the slot that was chosen, from its top or as it stands. */
  refreshRuneList(fromTop: boolean): void {
    const runes = dataMgr.getFliterRuneBag(this.filter.sortID, this.direc, 'all', null, true, this.isShowPos);
    this.list.initList({
      prafab: item_rune,
      listData: this.filter.sort(runes, this.sort),
      isRefresh: !fromTop,
      isAni: false,
      state: 'panel_runeBackpack',
    });
  }

  btnChoosePos(_button: Node, direction: number | string): void {
    this.direc = Number(direction);
    this.posButtons.forEach((button, i) => showTab(button, i + 1 === this.direc));
    this.refreshRuneList(true);
    this.closeAllList();
    this.closeRuneDetial();
    this.showWorn();
  }

  /** Wide windows have room for the card of what lies in the slot. */
  private showWorn(): void {
    const worn = this.wornRunes()[this.direc - 1];
    if (isWide() && worn) this.showCards([worn], worn);
  }

  clickSort(): void {
    this.closeAllList();
    this.sort = !this.sort;
    this.showSort();
    this.refreshRuneList(true);
  }

  private showSort(): void {
    this.sortSprite.node.scaleY = this.sort ? 1 : -1;
  }

  switchIsShowPos(): void {
    this.isShowPos = !this.isShowPos;
    this.showPosButton();
    this.refreshRuneList(false);
    this.closeAllList();
  }

  private showPosButton(): void {
    const [shown, hidden]: string[] = languageMgr.getManyStateInfo('panel_runeBackpack', 'showPosBtnLabel');
    this.showPosLabel.text = this.isShowPos ? shown! : hidden!;
    this.showPosBtn.getComponent(Sprite)!.frame = this.isShowPos ? 'UI/button' : 'UI/buttonBrown';
  }

  closeAllList(): void {
    this.filter.close();
  }

  // The hero's runes

  private wornRunes(): Maybe<RuneRecord>[] {
    const bag = dataMgr.getRuneBag(BATTLETYPE.GATE_BATTLE, TEAMNAME.PLAYER);
    return DIRECTIONS.map((direction) => {
      const slot = this.heroData.r[direction - 1];
      return (typeof slot === 'number' && bag[slot]) || null;
    });
  }

  /** Draws the four slots with the sets and attributes that they come to. */
  refreshRune(): void {
    const worn = this.wornRunes();
    fill(this.slots, runeSlot, worn, (slot, rune, i) => {
      slot.show(rune, i + 1);
      slot.choose = () => this.clickEquipedRune(i + 1);
    });
    const effects = setEffects(worn);
    this.effects.forEach((label, i) => {
      label.text = effects[i] ?? '';
    });
    const sums = Object.entries(runeMgr.countRuneTotalAttri(worn));
    fill(this.sums, runeSum, sums, (cell, [key, value]) => cell.init(key, value));
  }

  clickEquipedRune(direction: number): void {
    this.btnChoosePos(this.node, direction);
    const rune = this.wornRunes()[direction - 1];
    if (rune) this.showCards([rune], rune);
  }

  /** Lays the rune beside the one that it would replace. */
  openEquipRune(rune: RuneRecord): void {
    this.closeAllList();
    const worn = this.wornRunes()[rune.b[runeMgr.getDataDes().direc] - 1] ?? null;
    this.showCards(worn && worn !== rune ? [worn, rune] : [rune], worn);
  }

  private showCards(runes: RuneRecord[], worn: Maybe<RuneRecord>): void {
    resMgr.recoverNodeChildern(this.cards);
    for (const rune of runes) {
      const card = takeCell(item_runeInfo, this.cards);
      card.init(this.heroPos, this.heroData, rune, true, !!worn && rune !== worn, true);
      card.onWorn = () => this.closeRuneDetial();
    }
    this.cards.scale = isWide() ? Math.min(1, CARDS / this.cards.height) : 1;
    this.cards.widget!.align();
    this.runeDetail.active = true;
  }

  closeRuneDetial(): void {
    resMgr.recoverNodeChildern(this.cards);
    this.runeDetail.active = false;
  }

  /** The sums make room for the list. */
  clickSwitchAttri(): void {
    this.closeAllList();
    this.isShowAttri = !this.isShowAttri;
    this.placeSheet();
    this.refreshRuneList(false);
  }

  private placeSheet(): void {
    const height = this.isShowAttri ? HEIGHTS.sums : HEIGHTS.bare;
    this.sums.active = this.isShowAttri;
    this.arrow.scaleY = this.isShowAttri ? 1 : -1;
    this.sheet.height = height;
    place(this.bag, { top: isWide() ? 16 : height + 32 });
    const isRoomy = this.beside.width > ROOMY;
    place(this.filters, isRoomy ? { left: 752, top: 0 } : { left: 0, top: 76 });
    place(this.cabinet, { top: isRoomy ? CONTROLS - 76 : CONTROLS });
  }

  override onWindow(): void {
    this.placeSheet();
    if (!this.heroData) return;
    this.closeRuneDetial();
    this.showWorn();
  }

  override onReturn(): void {
    this.refreshRune();
    this.refreshRuneList(false);
    // Of two that were compared, one may have been fed to the other.
    const bag = dataMgr.getRuneBag(BATTLETYPE.GATE_BATTLE, TEAMNAME.PLAYER);
    const shown = this.cards.children.map((card) => card.getComponent(item_runeInfo)!.runeData);
    const rune = shown.findLast((each) => bag.includes(each));
    if (rune) this.openEquipRune(rune);
    else this.showWorn();
  }

  override closeClick(): void {
    this.list.recoverChildren();
    super.closeClick();
  }
}

prefab(
  panel_runeBackpack,
  <node pin="fill" block>
    <Backdrop frame="UI/table" />
    <Showpiece least={stage.design.height}>
      <sprite bindNode="sheet" frame="UI/panel" width={730} height={HEIGHTS.sums} pin={{ top: 12, centerX: 0 }}>
        <label {...onSheet.heading} with={localized('panel_runeBackpack.runes')} pin={{ left: 118, top: 24 }} />
        <grid bind="slots" width={240} columns={2} gap={2} pin={{ left: 34, top: 66 }} />
        <column gap={12} pin={{ left: 300, top: 24 }}>
          <label {...onSheet.heading} with={localized('panel_runeBackpack.runesEffectTitle')} />
          {[0, 1].map(() => (
            <Paragraph bind="effects" size={23} lineHeight={32} width={396} height={70} />
          ))}
          <WoodButton
            text={localized('panel_runeBackpack.switchAttri')}
            width={200}
            height={60}
            size={24}
            onClick="clickSwitchAttri"
          ></WoodButton>
        </column>
        <node width={40} height={40} reach={20} pin={{ left: 604, top: 239 }} onClick="clickSwitchAttri">
          <sprite bindNode="arrow" frame="UI/arrowDown" />
        </node>
        <grid bind="sums" width={666} columns={3} gap={9} lineGap={8} pin={{ left: 34, top: 318 }} />
      </sprite>
      <BackButton width={200} height={80} pin={{ centerX: -250, bottom: 18 }} />
    </Showpiece>
    <Beside bind="beside" cell={RUNE} least={stage.design.height}>
      <node bind="bag" pin={{ top: 0, bottom: FOOT, left: 8, right: 8 }} with={whenWide({ bottom: 0 })}>
        <sprite bindNode="cabinet" frame="UI/well" pin={{ top: CONTROLS, bottom: 0, left: 0, right: 0 }}>
          <prefab is={BareShelves} pin={{ top: 10, bottom: 10, left: 12, right: 12 }} />
          <ChoiceList
            bind="list"
            empty={localized('panel_runeBackpack.none')}
            pin={{ top: 10, bottom: 10, left: 12, right: 12 }}
          />
        </sprite>
        <row gap={8} pin={{ top: 0, left: 0 }}>
          {DIRECTIONS.map((direction) => (
            <sprite bind="posButtons" width={176} height={64} onClick="btnChoosePos" data={direction}>
              <label
                name="text"
                size={26}
                bold
                with={localized(`panel_runeBackpack.runePos${direction}` as 'panel_runeBackpack.runePos1')}
              />
            </sprite>
          ))}
        </row>
        <row bind="filters" gap={8} pin={{ top: 76, left: 0 }}>
          <prefab is={RuneFilter} bind="filter" name="filter" />
          <sprite frame="UI/round" scale={0.74} onClick="clickSort">
            <sprite bind="sortSprite" frame="UI/arrowDown" scale={1.5} />
          </sprite>
          <TextButton
            bindNode="showPosBtn"
            bindLabel="showPosLabel"
            text=""
            width={190}
            height={64}
            size={24}
            onClick="switchIsShowPos"
          />
        </row>
      </node>
    </Beside>
    <node bind="runeDetail" pin="fill" active={false}>
      <node pin="fill" with={whenWide({ active: false })}>
        <Shade onClick="closeRuneDetial" />
      </node>
      <Showpiece least={stage.design.height}>
        <row
          bind="cards"
          gap={14}
          cross="start"
          pin={{ centerX: 0, centerY: 0 }}
          with={whenWide({ centerY: null, top: HEIGHTS.sums + 30 })}
        />
      </Showpiece>
    </node>
  </node>,
);
