import { audioMgr } from '../../core/audioMgr';
import { CURRENCY_ID } from '../../core/constants';
import { EventType, guideClick } from '../../core/eventMgr';
import { compose } from '../../core/helpTexts';
import { extended } from '../../core/methods';
import type { Quality } from '../../core/models/heroRows';
import type { RuneRecord } from '../../core/records';
import type { PropEntry } from '../../core/store/bags';
import { type Button, type Label, type Node, prefab, type Sprite } from '../../engine';
import { helpBlocks } from '../../i18n/helpBlocks';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { BareShelves } from '../../items/screens/BareShelves';
import { talentChoices } from '../../items/talentText';
import { gameScene } from '../../shell/gameScene';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onButton, onPicture, onSheet, onWood } from '../../widgets/captions';
import { ChoiceList, ChooseType, type listView } from '../../widgets/choiceList';
import { closeMenusBeside, FilterMenu } from '../../widgets/filterMenu';
import { Footer } from '../../widgets/footer';
import { showOrgBuffs } from '../../widgets/item_orgBuff';
import { FullPanel } from '../../widgets/panel';
import { isWide, place, whenWide } from '../../widgets/place';
import { Shade } from '../../widgets/shade';
import { showTab } from '../../widgets/showTab';
import { Beside, Showpiece, setCell } from '../../widgets/sideBySide';
import { TallColumn } from '../../widgets/tallColumn';
import { ClickSound, WoodButton } from '../../widgets/textButton';
import { awards } from '../awards';
import { creation } from '../creation';
import { type Merge, merges, merging } from '../merging';
import { MOST_FODDER } from '../recipes';
import { strengthening } from '../strengthening';
import { talents } from '../talents';
import { Counter } from './Counter';
import { Circle } from './circle';
import { FodderFilter } from './FodderFilter';
import { MakeTable } from './MakeTable';
import { MergeTable } from './MergeTable';
import { RatePanel } from './RatePanel';
import { RuneTable } from './RuneTable';

type AlchemyRecord = { type: 'strengthen'; runeData: RuneRecord } | { type: 'compose' };

/** What is made: runes, books, talents, flowers */
enum ComposeTab {
  runes = '0',
  books = '1',
  talents = '2',
  flowers = '3',
}

const works = {
  [ComposeTab.runes]: 'createRunes',
  [ComposeTab.books]: 'mixAttriJZ',
  [ComposeTab.talents]: 'mixTalentJZ',
  [ComposeTab.flowers]: 'mixFlowerJZ',
} as const;

/** Where the shelves begin, under what chooses from them: on a phone, and in wide windows */
const TOPS = { runes: [1010, 96], things: [910, 20] } as const;
const FOOT = 127;
const RUNE = 142;
const THING = 178;
/** Three shelves, on which all books or flowers stand */
const FEW = 650;

/** The alchemist's table: a rune is strengthened with others, or three things become one. */
export class panel_alchemy extends extended(FullPanel, strengthening, creation, merging, talents, awards) {
  /** What shows only while a rune is strengthened, and what only while something is made */
  strengthenParts: Node[] = [];
  composeParts: Node[] = [];
  tittle!: Label;
  buffs!: Node;
  runeTable!: RuneTable;
  tabButtons: Sprite[] = [];
  makeTable!: MakeTable;
  mergeTable!: MergeTable;
  counter!: Counter;
  rates!: RatePanel;
  beside!: Node;
  runeFilter!: FodderFilter;
  chosenLabel!: Label;
  talentFilter!: Node;
  talentMenu!: FilterMenu;
  listBox!: Node;
  shelves!: BareShelves;
  list!: listView<RuneRecord | PropEntry | { id: number; num: number }>;
  goldLabel!: Label;
  composeBtn!: Button;
  composeLabel!: Label;
  award!: Node;
  awardArea!: Node;

  private tops: (typeof TOPS)[keyof typeof TOPS] = TOPS.runes;

  // Strengthening
  runeData!: RuneRecord;
  /** Places in the rune bag of those that will be eaten */
  costList: number[] = [];
  strengthenGold = 0;
  addAttriNum = 0;
  isEnoughExp = false;

  // Composing
  chooseType = ComposeTab.runes;
  /** Of each fragment, and the one that plus and minus count */
  composeCostList = [0, 0, 0];
  chooseIndex = 0;
  merge: Merge = merges.books;
  mergeID: number | null = null;
  mergeNum = 0;
  useTalentProp: (number | null)[] = [null, null, null];
  sortTalentType: Quality | 'ALL' = 'ALL';

  // What was made is being shown
  isInShowNorReward = false;
  isInShowExtrReward = false;
  isSkip = false;

  override onLoad(): void {
    super.onLoad();
    this.addEvent(EventType.ClickPackRune, 'panel_alchemy', (rune) => this.addRune(rune));
    this.addEvent(EventType.ClickProp, 'panel_alchemy_attri', (id) => this.clickProp(id));
    this.addEvent(EventType.ClickProp, 'panel_alchemy_flower', (id) => this.clickProp(id));
    this.addEvent(EventType.ClickProp, 'panel_alchemy_talent', (id) => this.clickProp(id));
    this.runeFilter.onChange = (keepsPlace) => this.refreshRuneList(keepsPlace);
    this.talentMenu.init(
      talentChoices.filter(({ key }) => key !== 'T'),
      (key) => this.clickSortTalentQuality(key as Quality | 'ALL'),
    );
    closeMenusBeside(this.node, [...this.runeFilter.menus, this.talentMenu]);
    this.makeTable.onChoose = (_material, slot) => {
      this.chooseProp(slot);
      guideClick();
    };
    this.mergeTable.onSlot = (_source, slot) => {
      if (this.chooseType === ComposeTab.talents) this.cliclDelTalent(slot);
    };
  }

  override onShow(record: AlchemyRecord): void {
    super.onShow();
    const isStrengthening = record.type === 'strengthen';
    this.isInShowNorReward = this.isInShowExtrReward = false;
    this.closeRuneAward();
    this.counter.forget();
    for (const node of this.strengthenParts) node.active = isStrengthening;
    for (const node of this.composeParts) node.active = !isStrengthening;
    if (record.type === 'strengthen') {
      this.tittle.text = languageMgr.getManyStateInfo('panel_alchemy', 'labelTittle')[0];
      showOrgBuffs(this.buffs, 'Strengthen');
      this.showList('runes');
      this.openStrengthen(record.runeData);
    } else this.btnChooseToggle(ComposeTab.runes, true);
  }

  /** Runes and things take different room, and fragments need no list. */
  private showList(shown: 'runes' | 'things' | 'fewThings' | null): void {
    this.listBox.active = shown !== null;
    this.rates.node.active = shown === null;
    const isRunes = shown === 'runes';
    this.list.chooseType = isRunes ? ChooseType.multiple : ChooseType.single;
    this.tops = isRunes ? TOPS.runes : TOPS.things;
    setCell(this.beside, isRunes ? RUNE : THING, shown === 'fewThings' ? FEW : 0);
    this.shelves.show(isRunes ? 'UI/shelfLow' : 'UI/shelf');
    this.placeList();
  }

  private placeList(): void {
    const [top, wideTop] = this.tops;
    place(this.listBox, isWide() ? { top: wideTop, bottom: 24 } : { top, bottom: FOOT });
  }

  override onWindow(): void {
    this.placeList();
  }

  clickTab(_button: Node, tab: string): void {
    this.btnChooseToggle(tab);
  }

  btnChooseToggle(tab: string, isSilent = false): void {
    if (!isSilent) audioMgr.playOneShot('SE027');
    this.talentMenu.close();
    this.chooseType = tab as ComposeTab;
    this.tabButtons.forEach((button, i) => showTab(button, `${i}` === tab));
    const isMaking = tab === ComposeTab.runes;
    const isTalents = tab === ComposeTab.talents;
    this.makeTable.node.active = isMaking;
    this.mergeTable.node.active = !isMaking;
    this.counter.node.active = !isTalents;
    this.talentFilter.active = isTalents;
    this.showTalentWork('');
    this.showList(isMaking ? null : isTalents ? 'things' : 'fewThings');
    if (isMaking) this.openCreation();
    else if (isTalents) this.openTalents();
    else this.openMerge(tab === ComposeTab.books ? merges.books : merges.flowers);
  }

  private clickProp(id: number): void {
    audioMgr.playOneShot('SE006');
    if (this.chooseType === ComposeTab.talents) this.clickAddTalentProp(id);
    else this.chooseMerge(id);
  }

  /** What the golden button does under each tab */
  clickCompose(): void {
    this[works[this.chooseType]]();
  }

  closeAllStrengthRuneList(): void {
    this.runeFilter.closeAll();
    this.talentMenu.close();
  }

  openTip(): void {
    this.talentMenu.close();
    this.openPanel('panel_help', { contexts: helpBlocks([compose[Number(this.chooseType)]!]) });
  }

  /** First puts away what was made. */
  override closeClick(): void {
    if (this.award.active && !gameScene.isClosingAll) {
      this.closeRuneAward();
      return;
    }
    this.cancelCalls();
    this.isInShowNorReward = this.isInShowExtrReward = false;
    this.list.recoverChildren();
    super.closeClick();
  }
}

const tabs = ['heroBase', 'heroSkill', 'heroRune', 'heroFlower'] as const;

const ComposeSheet = () => (
  <node bind="composeParts" pin="fill">
    <sprite frame="UI/panel" width={712} height={150} pin={{ top: 750, centerX: 0 }} />
    <row gap={6} pin={{ top: 690, centerX: 0 }}>
      {tabs.map((key, i) => (
        <sprite bind="tabButtons" name={`tab${i}`} width={172} height={66} onClick="clickTab" data={`${i}`}>
          <label
            name="text"
            size={28}
            bold
            width={156}
            height={44}
            overflow="shrink"
            with={localized(`panel_alchemy.${key}`)}
          />
        </sprite>
      ))}
    </row>
    <prefab is={Counter} bind="counter" pin={{ top: 816, centerX: 0 }} />
    <prefab is={MakeTable} bind="makeTable" pin={{ top: 0, centerX: 0 }} />
    <prefab is={MergeTable} bind="mergeTable" pin={{ top: 0, centerX: 0 }} />
  </node>
);

const Foot = () => (
  <Footer height={FOOT}>
    <WayBack />
    <WoodButton
      bindNode="strengthenParts"
      text={localized('panel_alchemy.chooseFull')}
      onClick="chooseFull"
      width={180}
      height={76}
      pin={{ left: 190, centerY: 0 }}
    />
    <button
      bindNode="strengthenParts"
      name="strengthRune"
      frame="UI/button"
      width={332}
      height={92}
      onClick="strengthRune"
      pin={{ right: 26, centerY: 0 }}
    >
      <label
        {...onButton}
        size={44}
        width={170}
        height={60}
        overflow="shrink"
        with={localized('panel_alchemy.Strengthen')}
        x={-72}
        y={3}
      />
      <label {...onButton} size={24} with={localized('panel_alchemy.costDes')} x={62} y={22} />
      <row gap={6} x={84} y={-14}>
        <sprite frame={`prop/${CURRENCY_ID.GOLD}`} width={36} height={36} />
        <label bind="goldLabel" {...onButton} size={30} />
      </row>
    </button>
    <button
      bind="composeBtn"
      bindNode="composeParts"
      name="clickCompose"
      frame="UI/button"
      width={332}
      height={92}
      onClick="clickCompose"
      pin={{ right: 26, centerY: 0 }}
    >
      <label bind="composeLabel" {...onButton} size={44} width={290} height={60} overflow="shrink" y={3} />
    </button>
  </Footer>
);

prefab(
  panel_alchemy,
  <node pin="fill" block>
    <Backdrop frame="UI/table" />
    <Showpiece>
      <node height={930} pin={{ top: 0, left: 0, right: 0 }} with={whenWide({ top: 130 })}>
        <node pin={{ top: 392, centerX: 0 }}>
          <Circle />
        </node>
        <prefab is={RuneTable} bind="runeTable" bindNode="strengthenParts" pin={{ top: 0, centerX: 0 }} />
        <ComposeSheet />
      </node>
      <label bind="tittle" bindNode="strengthenParts" {...onPicture.title} pin={{ left: 26, top: 36 }} />
      <button
        bindNode="composeParts"
        name="openTip"
        frame="UI/question"
        onClick="openTip"
        with={ClickSound}
        reach={12}
        pin={{ right: 26, top: 34 }}
      />
      <row bind="buffs" bindNode="strengthenParts" gap={12} scale={1.2} pin={{ right: 26, top: 26 }} />
      <Foot />
    </Showpiece>
    <Beside bind="beside" cell={RUNE}>
      <sprite bindNode="listBox" frame="UI/well" pin={{ left: 6, right: 6 }}>
        <prefab is={BareShelves} bind="shelves" pin={{ top: 8, bottom: 8, left: 10, right: 10 }} />
        <ChoiceList
          bind="list"
          empty={localized('panel_alchemy.noProp')}
          list={{ choiceMaxNum: MOST_FODDER }}
          pin={{ top: 8, bottom: 8, left: 10, right: 10 }}
        />
      </sprite>
      <prefab
        is={FodderFilter}
        bind="runeFilter"
        bindNode="strengthenParts"
        pin={{ left: 16, top: 932 }}
        with={whenWide({ top: 20 })}
      />
      <label
        name="chosenLabel"
        bind="chosenLabel"
        bindNode="strengthenParts"
        {...onWood.heading}
        align="right"
        width={186}
        height={40}
        overflow="shrink"
        pin={{ right: 22, top: 946 }}
        with={whenWide({ top: 34 })}
      />
    </Beside>
    {/* On phones its menu opens over the shelves. */}
    <Showpiece bindNode="composeParts">
      <row bind="talentFilter" gap={16} pin={{ top: 790, centerX: 0 }} with={whenWide({ top: 910 })}>
        <label {...onSheet.heading} with={localized('panel_alchemy.talentXiala')} />
        <prefab is={FilterMenu} bind="talentMenu" name="talentMenu" width={190} onClick="switchSortTalentType" />
      </row>
    </Showpiece>
    <Beside tall={745}>
      <prefab is={RatePanel} bind="rates" pin={{ top: 910, centerX: 0 }} with={whenWide({ top: 96 })} />
    </Beside>
    <node bind="award" pin="fill" active={false}>
      <Shade opacity={215} onClick="closeRuneAward" />
      <TallColumn>
        <sprite frame="effect/rays" glow color="#FFC864" opacity={120} y={250} />
        <node bind="awardArea" y={250} />
      </TallColumn>
    </node>
  </node>,
);
