import { audioMgr } from '../../core/audioMgr';
import { CURRENCY_ID, DIAMONDS } from '../../core/constants';
import { EventType, guideClick } from '../../core/eventMgr';
import { wash } from '../../core/helpTexts';
import { extended } from '../../core/methods';
import { heroMgr } from '../../core/models/heroMgr';
import type { TalentQuality } from '../../core/models/heroRows';
import type { HeroRecord } from '../../core/records';
import type { PropEntry } from '../../core/store/bags';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, prefab, type Sprite } from '../../engine';
import { HERO_STEP } from '../../heroes/screens/HeroBox';
import { HeroDetail } from '../../heroes/screens/HeroDetail';
import { allHeroes, HeroPicker } from '../../heroes/screens/HeroPicker';
import { helpBlocks } from '../../i18n/helpBlocks';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { item_storeHouse } from '../../items/screens/item_storeHouse';
import { talentChoices } from '../../items/talentText';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { guideMgr } from '../../shell/guideMgr';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onSheet, onWood } from '../../widgets/captions';
import { ChoiceList, ChooseType, type listView } from '../../widgets/choiceList';
import { closeMenusBeside, FilterMenu } from '../../widgets/filterMenu';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { Panorama } from '../../widgets/panorama';
import { place, whenWide } from '../../widgets/place';
import { Ribbon } from '../../widgets/ribbon';
import { showTab } from '../../widgets/showTab';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { ClickSound } from '../../widgets/textButton';
import { implants } from '../wash/implants';
import { getPropRange, qualityOf, refuseImplants, refuseReplacements, WashTab } from '../wash/rules';
import { takingBack } from '../wash/takingBack';
import { Bath } from './Bath';
import { item_scroll } from './item_scroll';
import { WashAttris } from './WashAttris';
import { Discount, WashCosts } from './WashCosts';
import { WashTalents } from './WashTalents';
import { WithdrawBox } from './WithdrawBox';
import { ClearButton, WorkButton } from './workshop';

const NAME = 'page_washAttribute';
const GUIDE = 'G08';
const { GOLD } = CURRENCY_ID;

/** Scrolls wash one attribute, tomes all. */
const props: Record<string, number[]> = {
  [WashTab.single]: [9301, 9302, 9303, 9304, 9305],
  [WashTab.all]: [9306, 9307, 9308, 9309, 9310],
};

/** A hero is chosen, then a prop; then it is used, again and again. */
type Step = 'hero' | 'prop' | 'ready' | 'running' | 'result';

const texts = (key: string): string[] => languageMgr.getManyStateInfo(NAME, key);

/** Where heroes are made perfect, with luck: their attributes are washed, their talents implanted and replaced. */
export class page_washAttribute extends extended(page, implants, takingBack) {
  bath!: Bath;
  detail!: HeroDetail;
  picker!: HeroPicker;
  ribbon!: Node;
  heroName!: Label;
  btnClearHero!: Node;
  propStep!: Node;
  tabButtons: Sprite[] = [];
  scrollSheet!: Node;
  scrolls!: listView<number>;
  bookSheet!: Node;
  books!: listView<PropEntry>;
  talentMenu!: FilterMenu;
  washStep!: Node;
  washTitle!: Label;
  bookQuality!: Sprite;
  attris!: WashAttris;
  talents!: WashTalents;
  weithdrawCostBg!: Node;
  withdrawLabel!: Label;
  withDrawTip!: Node;
  costs!: WashCosts;
  btnBack!: Node;
  btnConfirm!: Node;
  btnStart!: Node;
  btnContinue!: Node;
  continueLabel!: Label;
  btnWithDraw!: Node;
  withdrawIcon!: Sprite;
  withdrawPrice!: Label;
  withDrawTips!: WithdrawBox;

  chooseToogle: WashTab = WashTab.single;
  clickPropID: number | null = null;
  choosePropID: number | null = null;
  showHeroData: HeroRecord | null = null;
  sortTalentType: TalentQuality | 'ALL' = 'ALL';
  /** The talent that is to be replaced */
  chooseIndex: number | null = null;
  /** Where the last new talent came to stand */
  addIndex = -1;
  step: Step = 'hero';
  private cb?: () => void;

  override onLoad(): void {
    super.onLoad();
    this.addEvent(EventType.AddMoveHero, NAME, (hero) => this.clickHero(hero));
    this.addEvent(EventType.ClickProp, NAME, (prop) => (this.clickPropID = Number(prop)));
    this.talentMenu.init(talentChoices, (key) => this.clickSortTalentQuality(key as TalentQuality));
    closeMenusBeside(this.node, [this.talentMenu]);
    this.attris.onFound = (attribute) => this.bath.burst(attribute);
    this.talents.onTap = (index) => this.chooseChangeTalent(index);
    this.costs.onClear = () => this.clearProp();
    this.withDrawTips.onSure = () => this.clickWithDrawTipsSure();
  }

  override onShow({ cb }: { cb?: () => void } = {}): void {
    super.onShow();
    this.cb = cb;
    guideMgr.startGuideById(GUIDE);
    audioMgr.playOneShot('SE033');
    this.chooseToogle = WashTab.single;
    this.sortTalentType = 'ALL';
    this.talentMenu.show('ALL');
    this.continueLabel.text = texts('desSure')[0]!;
    this.withDrawTips.node.active = false;
    this.picker.init({ ...allHeroes(NAME, ['quality', 'level', 'star', 'tScore']), isAni: false });
    this.clearSetHero();
  }

  private get isTalentTab(): boolean {
    return this.chooseToogle === WashTab.implant || this.chooseToogle === WashTab.replace;
  }

  goTo(step: Step): void {
    const { chooseToogle } = this;
    this.step = step;
    const isWashing = step === 'ready' || step === 'running' || step === 'result';
    this.picker.node.active = step === 'hero';
    this.detail.backInfo();
    this.propStep.active = step === 'prop';
    this.washStep.active = isWashing;
    this.attris.node.active = !this.isTalentTab;
    this.talents.node.active = this.isTalentTab;
    this.weithdrawCostBg.active = chooseToogle === WashTab.implant && isWashing && step !== 'result';
    this.costs.node.active = step !== 'hero';
    this.btnConfirm.active = step === 'hero' || step === 'prop';
    this.btnStart.active = step === 'ready';
    this.btnContinue.active = this.btnWithDraw.active = step === 'result';
    this.btnBack.active = step !== 'running';
    this.btnClearHero.active = step === 'prop' || step === 'ready';
    this.costs.btnClear.active = step === 'ready';
    place(this.ribbon, { top: isWashing ? RIBBON.low : RIBBON.high });
  }

  // The hero

  clickHero(hero: HeroRecord): void {
    this.picker.heroes.sortMenu.close();
    this.showHeroData = hero;
    this.detail.clickHero(hero);
  }

  private btnSetHero(): void {
    const { showHeroData } = this;
    if (!showHeroData) {
      this.notice('请先选择英雄');
      return;
    }
    this.bath.show(showHeroData);
    this.heroName.text = heroMgr.getHeroRow(showHeroData).Name;
    this.showChooseProp();
    guideClick();
  }

  clearSetHero(): void {
    this.showHeroData = this.choosePropID = null;
    this.heroName.text = texts('nameLabel')[0]!;
    this.bath.show(null);
    this.goTo('hero');
    this.picker.refreshHeroList(false);
    this.refreshPropIcon();
  }

  // The prop

  private showChooseProp(): void {
    this.goTo('prop');
    this.btnChooseToggle(null, this.chooseToogle);
  }

  btnChooseToggle(_button: Node | null, tab: WashTab): void {
    audioMgr.playOneShot('SE027');
    const hero = this.showHeroData;
    const refusal =
      hero &&
      ((tab === WashTab.implant && refuseImplants(hero)) || (tab === WashTab.replace && refuseReplacements(hero)));
    if (refusal) {
      this.btnChooseToggle(null, WashTab.single);
      this.notice(refusal);
      return;
    }
    this.chooseToogle = tab;
    this.tabButtons.forEach((button, i) => showTab(button, String(i) === tab));
    this.talentMenu.close();
    this.scrollSheet.active = !this.isTalentTab;
    this.bookSheet.active = this.isTalentTab;
    if (this.isTalentTab) this.refreshWashTalentScroll();
    else {
      const listData = props[tab]!;
      this.scrolls.initList({ prafab: item_scroll, listData, isRefresh: false, isAni: false });
      this.clickPropID = listData[0]!;
    }
    this.refreshPropIcon();
  }

  refreshWashTalentScroll(): void {
    const listData = dataMgr.getTalentBook(this.sortTalentType);
    this.books.initList({ prafab: item_storeHouse, listData, state: 'talentBook', isRefresh: false, isAni: false });
    this.clickPropID = listData.length > 0 ? Number(listData[0]!.id) : null;
  }

  switchSortTalentType(): void {
    this.talentMenu.toggle();
  }

  clickSortTalentQuality(quality: TalentQuality | 'ALL'): void {
    this.sortTalentType = quality;
    this.talentMenu.show(quality);
    this.talentMenu.close();
    this.refreshWashTalentScroll();
  }

  private btnSetProp(): void {
    const { clickPropID } = this;
    if (clickPropID === null || dataMgr.getPropNumById(clickPropID) <= 0) {
      this.notice('道具不足!!');
      return;
    }
    this.choosePropID = clickPropID;
    this.chooseIndex = null;
    this.goTo('ready');
    this.washTitle.text = texts('washTittle')[this.isTalentTab ? 1 : 0]!;
    this.bookQuality.frame = this.isTalentTab ? `UI/quality${qualityOf(clickPropID)}` : null;
    this.refreshPanel();
    this.refreshPropIcon();
  }

  clearProp(): void {
    this.choosePropID = null;
    this.showChooseProp();
  }

  /** The hero may have left the player meanwhile, when an answer comes late. */
  override onReturn(): void {
    if (!this.clickEnable) return;
    if (this.showHeroData && !dataMgr.hasHero(this.showHeroData)) this.clearSetHero();
    else if (this.step === 'hero') this.picker.refreshHeroList(true);
    this.refreshPropIcon();
  }

  btnSure(): void {
    if (this.step === 'hero') this.btnSetHero();
    else this.btnSetProp();
  }

  refreshPropIcon(): void {
    this.costs.refresh(this.choosePropID, this.chooseToogle === WashTab.replace);
    this.bath.showRemedy(this.choosePropID);
    this.setWithDraw();
  }

  // Washing

  /** Shows the hero as it is. */
  refreshPanel(): void {
    if (this.isTalentTab) this.talents.refreshTalentPanel(this.showHeroData!);
    else this.attris.refreshAttriPanel(this.showHeroData!);
  }

  resetHeroAttris(): void {
    const { showHeroData: hero, choosePropID: prop, chooseToogle } = this;
    if (dataMgr.getPropNumById(GOLD) < heroMgr.settings.HeroRandAttri.Settings.costGold) this.notice('金币不足');
    else if (!hero) this.notice('请先选择英雄!');
    else if (prop === null || dataMgr.getPropNumById(prop) <= 0) this.notice('请选择道具!');
    else if (chooseToogle === WashTab.implant) this.implant(hero, prop);
    else if (chooseToogle === WashTab.replace) this.replace(hero, prop);
    else this.wash(hero, prop);
  }

  /** Until the server has answered the player can do nothing else; after a refusal he can start again. */
  startWash<Answer>(
    request: Parameters<typeof this.ask<Answer>>[0],
    success: Parameters<typeof this.ask<Answer>>[1],
  ): void {
    if (!this.clickEnable || this.step === 'running') return;
    this.refreshPanel();
    this.goTo('running');
    this.ask(request, success, () => {
      this.goTo('ready');
      if (this.chooseIndex !== null) this.talents.choose(this.chooseIndex);
    });
  }

  private wash(hero: HeroRecord, prop: number): void {
    const isSingle = this.chooseToogle === WashTab.single;
    const route = isSingle ? 'resetHeroSingleAttri' : 'resetHeroAllAttris';
    const before = toolMgr.clone(hero);
    this.startWash(
      (...answer) => serverMgr[route](heroMgr.getHeroBagPos(hero), prop, ...answer),
      ({ heroData }) => {
        Object.assign(hero, heroData);
        this.refreshPropIcon();
        const wash = { before, rolls: hero.a, range: getPropRange(prop) };
        // The player watches, and can then take the result or take it back.
        const done = () => this.goTo('result');
        if (isSingle) this.attris.showAttriRandom(wash, done);
        else this.attris.allAttriNumJump(wash, done);
      },
    );
  }

  /** Leaves the result, to wash again. */
  sureWash(): void {
    this.goTo('ready');
  }

  openTip(): void {
    this.openPanel('panel_help', { contexts: helpBlocks(wash) });
  }

  /** One step back, once the server has answered; all the way when all screens close */
  override closeClick(): void {
    const { isClosingAll } = gameScene;
    if (this.step === 'running' && !this.clickEnable && !isClosingAll) return;
    this.attris.stop();
    this.talents.cancelCalls();
    if (this.step === 'hero' || isClosingAll) {
      this.picker.heroes.recoverList();
      super.closeClick();
      this.cb?.();
    } else if (this.step === 'prop') this.clearSetHero();
    else this.clearProp();
  }
}

/** On a tall phone, from its upper edge */
const SHEET = 643;
const RIBBON = { low: 40, high: 0 };
const FOOT = 121;
const BOOK = 0.97 * 178;

const tabTexts = [
  { with: localized('page_washAttribute.btnChoose1') },
  { with: localized('page_washAttribute.btnChoose2') },
  { with: localized('page_washAttribute.btnChoose3') },
  { with: localized('page_washAttribute.replace') },
];

const Foot = () => (
  <Footer height={FOOT}>
    <WayBack bindNode="btnBack" />
    <button
      bindNode="btnWithDraw"
      name="clickWithDraw"
      frame="UI/buttonBrown"
      width={214}
      height={88}
      onClick="clickWithDraw"
      with={ClickSound}
      pin={{ left: 200, centerY: 0 }}
    >
      <label
        {...onWood.name}
        width={190}
        height={36}
        overflow="shrink"
        y={18}
        with={localized('page_washAttribute.btnWithDraw')}
      />
      <row gap={6} y={-18}>
        <sprite bind="withdrawIcon" width={28} height={28} />
        <label bind="withdrawPrice" {...onWood.small} />
      </row>
    </button>
    <WorkButton bindNode="btnConfirm" text={localized('page_washAttribute.sure')} onClick="btnSure" />
    <WorkButton bindNode="btnStart" text={localized('page_washAttribute.start')} onClick="resetHeroAttris" />
    <WorkButton bindNode="btnContinue" text="" bindLabel="continueLabel" onClick="sureWash" />
  </Footer>
);

prefab(
  page_washAttribute,
  <node pin="fill" block>
    <Panorama room="bath">
      <Backdrop frame="UI/table" />
    </Panorama>
    <Showpiece name="panel">
      <prefab is={Bath} bind="bath" pin={{ top: 0, centerX: 0 }} with={whenWide({ top: 250, scale: 1.2 })} />
      <sprite name="openTip" frame="UI/question" pin={{ right: 26, top: 58 }} onClick="openTip" with={ClickSound} />
      <prefab is={WashCosts} bind="costs" pin={{ bottom: 140, centerX: 0 }} />
      <Foot />
    </Showpiece>
    <Beside cell={HERO_STEP}>
      <prefab
        is={HeroPicker}
        bind="picker"
        pin={{ top: SHEET - 23, bottom: FOOT, left: 0, right: 0 }}
        with={whenWide({ top: 24, bottom: 0 })}
      />
    </Beside>
    <Beside cell={BOOK}>
      <node
        bind="propStep"
        pin={{ top: SHEET, bottom: 271, left: 10, right: 10 }}
        with={whenWide({ top: 24, bottom: 0 })}
      >
        <row gap={6} pin={{ top: 0, centerX: 0 }}>
          {tabTexts.map((words, i) => (
            <sprite bind="tabButtons" name={`tab${i}`} width={170} height={70} onClick="btnChooseToggle" data={`${i}`}>
              <label name="text" size={29} bold width={152} height={44} overflow="shrink" {...words} />
            </sprite>
          ))}
        </row>
        <sprite
          bindNode="scrollSheet"
          frame="UI/panel"
          pin={{ left: 0, right: 0, top: 64, bottom: 0 }}
          with={whenWide({ left: null, right: null, centerX: 0, bottom: null, width: 730, height: 650 })}
        >
          <ChoiceList
            bind="scrolls"
            list={{ chooseType: ChooseType.single, paddingLeft: 17, paddingTop: 4, spacingingY: 8 }}
            scale={0.97}
            pin={{ top: 24, bottom: 16, left: 16, right: 16 }}
          />
        </sprite>
        <sprite bindNode="bookSheet" frame="UI/panel" pin={{ left: 0, right: 0, top: 64, bottom: 0 }}>
          <sprite frame="UI/well" pin={{ top: 104, bottom: 12, left: 12, right: 12 }} />
          <ChoiceList
            bind="books"
            list={{ chooseType: ChooseType.single, paddingLeft: 4, paddingTop: 10 }}
            scale={0.97}
            empty={localized('page_storehouse.none')}
            pin={{ top: 104, bottom: 16, left: 16, right: 16 }}
          />
          <prefab
            is={FilterMenu}
            bind="talentMenu"
            name="talentMenu"
            onClick="switchSortTalentType"
            pin={{ left: 24, top: 26 }}
          />
        </sprite>
      </node>
    </Beside>
    <Beside tall={900}>
      <sprite
        bindNode="washStep"
        frame="UI/panel"
        width={730}
        pin={{ top: SHEET, bottom: 271, centerX: 0 }}
        with={whenWide({ top: 80, bottom: 80 })}
      >
        <row gap={14} pin={{ top: 36, centerX: 0 }}>
          <sprite frame="UI/divider" width={240} />
          <sprite bind="bookQuality" />
          <label bind="washTitle" {...onSheet.heading} />
          <sprite frame="UI/divider" width={240} />
        </row>
        <prefab is={WashAttris} bind="attris" pin={{ top: 84, centerX: 0 }} />
        <prefab is={WashTalents} bind="talents" pin={{ top: 92, centerX: 0 }} />
        <row bind="weithdrawCostBg" gap={12} pin={{ bottom: 26, centerX: 0 }}>
          <label {...onSheet.note} with={localized('page_washAttribute.talentTittle')} />
          <sprite frame={`prop/${DIAMONDS}`} width={34} height={34} />
          <label bind="withdrawLabel" {...onSheet.name} />
          <Discount bind="withDrawTip" />
        </row>
      </sprite>
    </Beside>
    <Showpiece>
      <node width={750} height={74} pin={{ top: 560, centerX: 0 }} with={whenWide({ top: 40 })}>
        <Ribbon
          bindNode="ribbon"
          text=""
          bindLabel="heroName"
          width={450}
          height={74}
          pin={{ top: RIBBON.high, centerX: 0 }}
        >
          <ClearButton bindNode="btnClearHero" name="clearSetHero" onClick="clearSetHero" />
        </Ribbon>
      </node>
      <prefab is={HeroDetail} bind="detail" pin={{ top: 12, centerX: 0 }} with={whenWide({ top: 150 })} />
    </Showpiece>
    <prefab is={WithdrawBox} bind="withDrawTips" pin="fill" active={false} />
  </node>,
);
