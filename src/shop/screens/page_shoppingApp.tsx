import { cfgMgr } from '../../core/cfgMgr';
import { DARK_GOLD } from '../../core/constants';
import { EventType } from '../../core/eventMgr';
import type { Maybe } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import {
  type Children,
  type Label,
  type Node,
  prefab,
  type ScrollView,
  type Sprite,
  stopTweens,
  tween,
} from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { gameScene } from '../../shell/gameScene';
import { WayBack } from '../../widgets/backButton';
import { onPicture } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { PageTitle } from '../../widgets/pageTitle';
import { isWide, whenWide } from '../../widgets/place';
import { Purse } from '../../widgets/purse';
import { showTab } from '../../widgets/showTab';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { ClickSound } from '../../widgets/textButton';
import { getSlotBundles, getSpring, isWithin, slotTimes, ZONE } from '../mall';
import {
  evaluateMarks,
  getNewBundles,
  hasNewPoints,
  isPeriodNew,
  noteClosing,
  noteOpening,
  notePoints,
  noteTab,
  type Period,
  showsMarks,
} from '../mallMarks';
import { type BundleRow, BundleType } from '../mallRows';
import { Bulbs } from './Bulbs';
import type { item_shopBig } from './item_shopBig';
import { getCut, item_shopHeroBundle } from './item_shopHeroBundle';
import { item_shopSmall } from './item_shopSmall';
import { MallStage } from './MallStage';
import type { panel_shopReward } from './panel_shopReward';
import { Theatre } from './places';

export const dotIndex = { hero: 0, resident: 1, proof: 2 };

type Part = 'special' | 'resident' | 'proof' | 'newSpring';
const partNames: Part[] = ['special', 'resident', 'proof', 'newSpring'];
/** Of the tabs above: chosen, and the other */
const signs = [
  { color: '#FFFFFF', width: 147, height: 83, y: 590 },
  { color: '#796161', width: 160, height: 72, y: 580 },
];
/** Of a zone's discount: its plate and the letters on it, by how many bundles are bought */
const steps = [
  ['#719902', '#D6ED55'],
  ['#E9FE61', '#000000'],
  ['#FFEE62', '#000000'],
] as const;

/** The mall: bundles for dark gold on a stage and in a cabinet, and heroes in the boxes of three zones. */
export class page_shoppingApp extends page {
  signs: Sprite[] = [];
  signTexts: Label[] = [];
  darkPot!: Node;
  dots: Node[] = [];

  stage!: MallStage;

  // The cabinet
  giftPanel!: Node;
  partTabs: Sprite[] = [];
  scroll!: ScrollView;
  cards!: Node;

  // The boxes
  heroPanel!: Node;
  zones: Node[] = [];
  zonePlates: Sprite[] = [];
  zoneDiscounts: Label[] = [];

  clickPanel: 'gift' | 'hero' = 'gift';
  clickPart: Part = 'special';
  specialBundlesID: number[] = [];
  residentBundlesID: number[] = [];
  proofBundlesID: number[] = [];
  newSpringBundlesID: number[] = [];
  clickData: item_shopSmall | item_shopBig | null = null;
  clickHeroData: item_shopHeroBundle | null = null;
  /** The server's time at the last frame */
  nowTime = 0;
  canCloseNewSpring = true;
  canOpenOften = false;
  /** What the player had when the mall was built: whatever changes it was a purchase. */
  private built: unknown[] = [];
  private askedDay = 0;
  /** The six places of the special offers as they were last built */
  private slots: Maybe<number>[] = [];

  override onLoad(): void {
    super.onLoad();
    this.addEvent(EventType.ClickProp, 'page_shoppingApp', (card) => this.openShopReward((this.clickData = card)));
    this.addEvent(EventType.ClickProp, 'page_shoppingApp1', (card) => {
      if (!this.stage.isMove) this.openShopReward((this.clickData = card));
    });
    this.addEvent(EventType.ClickProp, 'page_shoppingHero', (card) => this.openShopReward((this.clickHeroData = card)));
  }

  override onShow(): void {
    super.onShow();
    this.clickPanel = 'gift';
    this.clickPart = this.nowTime && isWithin(getSpring(), this.nowTime) ? 'newSpring' : 'special';
    this.init();
    if (showsMarks()) this.refreshDot();
    this.refreshAcunmPoint();
    if (noteOpening(dataMgr.getTime())) this.setSpecialNew(() => false);
  }

  override onWindow(): void {
    this.showPanels();
  }

  /** Something was bought in a dialog. */
  override onReturn(): void {
    if (this.possessions().some((each, i) => each !== this.built[i])) this.init();
  }

  private possessions(): unknown[] {
    return [dataMgr.getPropNumById(DARK_GOLD), dataMgr.getDarkShopData()];
  }

  init(): void {
    this.built = this.possessions();
    this.btnClick(this.clickPanel);
  }

  override closeClick(): void {
    super.closeClick();
    noteClosing();
  }

  override update(): void {
    const now = new Date((this.nowTime = dataMgr.getTime()));
    for (const node of this.cards.children) node.getComponent(item_shopSmall)!.refreshTime(now);
    this.refreshNewPart();
    this.followDay();
  }

  /** At midnight other bundles wait, and limits begin anew. The one that lies open can't be bought any more. */
  private followDay(): void {
    const today = toolMgr.dayStart(this.nowTime);
    if (dataMgr.getDarkShopData()?.day === today || this.askedDay === today) return;
    this.askedDay = today;
    dataMgr.judgeRefreshDark(() => {
      if (!this.isValid || !this.node.active) return;
      this.init();
      // Somebody out of it may introduce himself over it.
      const bundle = gameScene.panleParent.find('panel_shopReward');
      if (bundle?.active) bundle.getComponent<panel_shopReward>(bundle.name)!.closeClick();
    });
  }

  // Tabs

  clickSign(_button: Node, tab: 'gift' | 'hero'): void {
    this.btnClick(tab);
  }

  btnClick(tab: 'gift' | 'hero'): void {
    this.clickPanel = tab;
    this.showPanels();
    (['gift', 'hero'] as const).forEach((each, i) => this.showSign(i, each === tab));
    if (tab === 'gift') {
      this.stage.initCarousel();
      this.btnChoosePart(this.clickPart);
    } else {
      noteTab('hero');
      this.dots[dotIndex.hero]!.active = false;
      this.initHeroPanel();
    }
  }

  /** In wide windows the stage stays in sight beside the boxes. */
  private showPanels(): void {
    const isGift = this.clickPanel === 'gift';
    this.giftPanel.active = isGift;
    this.heroPanel.active = !isGift;
    this.stage.node.active = isGift || isWide();
  }

  private showSign(index: number, isChosen: boolean): void {
    const { y, color, width, height } = signs[isChosen ? 0 : 1]!;
    const { node } = this.signs[index]!;
    Object.assign(node, { color, width, height });
    this.signTexts[index]!.node.color = isChosen ? colors.ink : colors.cream;
    stopTweens(node);
    tween(node).to(0.2, { y }, 'quadOut').start();
  }

  clickPartTab(_button: Node, part: Part): void {
    this.btnChoosePart(part);
  }

  btnChoosePart(part: Part): void {
    this.clickPart = part;
    const isSpring = isWithin(getSpring(), dataMgr.getTime());
    this.partTabs.forEach((tab, i) => {
      const isChosen = partNames[i] === part;
      const [width, height] = isChosen ? [211, 78] : [isSpring ? 160 : 200, 60];
      showTab(tab, isChosen);
      Object.assign(tab.node, { width, height, active: isSpring || partNames[i] !== 'newSpring' });
    });
    this.scroll.scrollToStart();
    this.buildPart(part);
    if (part !== 'resident' && part !== 'proof') return;
    noteTab(part);
    this.dots[dotIndex[part]]!.active = false;
  }

  private buildPart(part: Part): void {
    const { materialbundle, passes, newSpring } = cfgMgr.getData('MallSettings').bundles.Settings;
    if (part === 'special') this.initSpecialPart();
    else if (part === 'resident') this.showCards((this.residentBundlesID = materialbundle), getNewBundles('resident'));
    else if (part === 'proof') this.showCards((this.proofBundlesID = passes), getNewBundles('proof'));
    else {
      this.newSpringBundlesID = newSpring;
      this.fillCards(newSpring, (card, id, row) => card.init('reduce', row, id, false, 'newSpring'));
    }
  }

  private initSpecialPart(): void {
    this.slots = getSlotBundles();
    const slots = this.slots.flatMap((id, i) => (id === null ? [] : { id, time: slotTimes[i]! }));
    this.specialBundlesID = slots.map(({ id }) => id);
    this.fillCards(this.specialBundlesID, (card, id, row, i) => {
      const { time } = slots[i]!;
      card.init('reduce', row, id, isPeriodNew(time), time);
    });
  }

  private showCards(ids: number[], fresh: number[]): void {
    this.fillCards(ids, (card, id, row) => card.init('none', row, id, fresh.includes(id)));
  }

  private fillCards(
    ids: number[],
    show: (card: item_shopSmall, id: number, row: BundleRow, index: number) => void,
  ): void {
    fill(this.cards, item_shopSmall, ids, (card, id, i) => show(card, id, bundleAt(id), i));
  }

  /** The new year's part opens once by itself, and closes once. */
  private refreshNewPart(): void {
    const { startTime, endTime } = getSpring();
    if (this.clickPanel !== 'gift') return;
    if (isWithin({ startTime, endTime }, this.nowTime)) {
      if (!this.canCloseNewSpring) return;
      this.canCloseNewSpring = this.canOpenOften = false;
      this.btnChoosePart('newSpring');
    } else if ((this.nowTime < startTime || this.nowTime > endTime) && !this.canOpenOften) {
      this.btnChoosePart('special');
      this.canOpenOften = true;
    }
  }

  // Heroes

  private initHeroPanel(): void {
    const { heroBuy = [], heroBuyRecord = [] } = dataMgr.getDarkShopData() ?? {};
    const [cut, none] = languageMgr.getManyStateInfo('page_shoppingApp', 'discount');
    this.zones.forEach((boxes, zone) => {
      const within = <T,>(list: T[]) => list.slice(zone * ZONE, (zone + 1) * ZONE);
      const record = within(heroBuyRecord);
      const places = within(heroBuy).flatMap((id, place) => (cfgMgr.getData('Bundles')[id] ? { id, place } : []));
      fill(boxes, item_shopHeroBundle, places, (card, { id, place }) => card.init('DG', id, record, place));
      const bought = Math.min(2, record.filter((step) => step > 0).length);
      const factor = cfgMgr.getData('MallSettings').herobundles.Settings.discount[bought] ?? 1;
      const [plate, letters] = steps[bought]!;
      this.zoneDiscounts[zone]!.text = factor === 1 ? none! : `${cut}${getCut(factor)}%)`;
      this.zonePlates[zone]!.node.color = plate;
      this.zoneDiscounts[zone]!.node.color = letters;
    });
  }

  // Doors

  openShopReward(card: item_shopSmall | item_shopBig | item_shopHeroBundle): void {
    if ('newPrice' in card && card.bundleType === BundleType.heroes) {
      const { discount, newDiscount, newPrice, originalPrice, dataCfg, id } = card;
      this.openPanel('panel_shopReward', {
        state: discount === 1 ? 'none' : 'reduce',
        data: { ...dataCfg!, OriginalPrice: originalPrice, Price: newPrice, Discount: newDiscount },
        bundleID: id,
        timeType: 'hero',
        heroPos: dataMgr.getDarkShopData()?.heroBuy.findIndex((each) => Number(each) === Number(id)) ?? -1,
      });
    } else if ('bundleID' in card) {
      const { bundleType, state, data, bundleID, timeType } = card;
      const isLimited = bundleType >= BundleType.day && bundleType <= BundleType.month;
      const specialPos = isLimited ? 1 + this.slots.indexOf(Number(bundleID)) : 0;
      this.openPanel('panel_shopReward', { state, data, bundleID, timeType, specialPos });
    }
  }

  openDarkGoldPanel(): void {
    this.clickPoint();
    this.openPage('page_shopingDarkGold');
  }

  // Marks

  /** Shows what is new at this opening. */
  refreshDot(): void {
    for (const [tab, isNew] of Object.entries(evaluateMarks(dataMgr.getTime()))) {
      this.dots[dotIndex[tab as keyof typeof dotIndex]]!.active = isNew;
    }
    this.setSpecialNew(isPeriodNew);
  }

  private setSpecialNew(isNew: (time: Period) => boolean): void {
    for (const node of this.cards.children) {
      const { timeType, newMark } = node.getComponent(item_shopSmall)!;
      if (timeType && timeType !== 'newSpring') newMark.active = isNew(timeType);
    }
  }

  refreshAcunmPoint(): void {
    this.darkPot.active = hasNewPoints();
  }

  clickPoint(): void {
    this.darkPot.active = false;
    notePoints();
  }
}

const bundleAt = (id: number): BundleRow => cfgMgr.getData('Bundles')[id]!;

interface SignAttributes {
  tab: 'gift' | 'hero';
  text: 'btnGift' | 'btnHero';
  x: number;
  children?: Children;
}

/** Hangs from the awning by two cords. */
const Sign = ({ tab, text, x, children }: SignAttributes) => (
  <node x={x}>
    {[-46, 46].map((at) => (
      <sprite frame="UI/cord" x={at} y={656} />
    ))}
    <sprite bind="signs" name={tab} frame="UI/shopSign" reach={10} onClick="clickSign" data={tab} with={ClickSound}>
      <label
        bind="signTexts"
        size={29}
        bold
        width={122}
        height={42}
        overflow="shrink"
        with={localized(`page_shoppingApp.${text}`)}
      />
    </sprite>
    {children}
  </node>
);

const partTexts = ['btnSpecial', 'btnResource', 'btnProof', 'newSpring'] as const;

const PartTab = ({ index }: { index: number }) => (
  <sprite bind="partTabs" name={partNames[index]} onClick="clickPartTab" data={partNames[index]} with={ClickSound}>
    <label name="text" size={28} bold with={localized(`page_shoppingApp.${partTexts[index]!}`)} />
    {partNames[index]! in dotIndex ? (
      <sprite bindNode="dots" frame="UI/redDot" pin={{ right: -2, top: -4 }} active={false} />
    ) : null}
  </sprite>
);

const zoneTexts = ['aPartName1', 'aPartName2', 'aPartName3'] as const;
const ZONE_HEIGHT = 414;
/** In wide windows the boxes hang beneath it. */
const AWNING = 122;

prefab(
  page_shoppingApp,
  <node pin="fill" block>
    <Theatre />
    <Showpiece name="panel">
      <node width={750} height={1624} pin={{ top: 0, centerX: 0 }}>
        <prefab is={Bulbs} x={-265} y={612} />
        <prefab is={Bulbs} scaleX={-1} x={265} y={612} />
        <Sign tab="gift" text="btnGift" x={-90} />
        <Sign tab="hero" text="btnHero" x={90}>
          <sprite bindNode="dots" frame="UI/redDot" x={76} y={612} active={false} />
        </Sign>
        <PageTitle text={localized('game.shopping')} />
        <button
          name="openDarkGoldPanel"
          width={214}
          height={60}
          x={244}
          y={758}
          with={ClickSound}
          onClick="openDarkGoldPanel"
        >
          <Purse prop={DARK_GOLD} width={214} />
          <sprite frame="UI/plus" x={84} />
          <sprite bindNode="darkPot" frame="UI/redDot" x={104} y={22} />
        </button>
        <prefab is={MallStage} bind="stage" y={342} with={whenWide({ y: 60 })} />
      </node>
      <Footer>
        <WayBack />
      </Footer>
    </Showpiece>
    <Beside tall={840}>
      <node
        bind="giftPanel"
        width={750}
        pin={{ top: 694, bottom: 104, centerX: 0 }}
        with={whenWide({ top: 10, bottom: 6 })}
      >
        <row gap={6} cross="end" pin={{ left: 24, top: 0 }}>
          {partNames.map((_name, i) => (
            <PartTab index={i} />
          ))}
        </row>
        <sprite frame="UI/well" pin={{ left: 6, right: 6, top: 76, bottom: 4 }} />
        <scroll bind="scroll" width={720} bar="UI/scrollbar" pin={{ top: 84, bottom: 10, centerX: 0 }}>
          <grid bind="cards" width={720} columns={3} gap={10} padding={[17, 4, 17, 10]} />
        </scroll>
      </node>
    </Beside>
    <Beside tall={3 * ZONE_HEIGHT + AWNING + 6}>
      <node
        bind="heroPanel"
        width={750}
        height={3 * ZONE_HEIGHT}
        pin={{ top: 276, centerX: 0 }}
        with={whenWide({ top: AWNING })}
      >
        <sprite frame="UI/well" pin="fill" active={false} with={whenWide({ active: true })} />
        {zoneTexts.map((text, zone) => (
          <node width={750} height={ZONE_HEIGHT} pin={{ top: zone * ZONE_HEIGHT, centerX: 0 }}>
            <row bind="zones" gap={14} pin={{ top: 64, centerX: 0 }} />
            <sprite frame="UI/cornice" width={750} height={64} pin={{ top: 0 }}>
              <label
                {...onPicture.title}
                size={32}
                pin={{ left: 30, top: 8 }}
                with={localized(`page_shoppingApp.${text}`)}
              />
              <sprite bind="zonePlates" frame="UI/step" width={310} height={48} pin={{ right: 20, top: 4 }} />
              <node width={310} height={48} pin={{ right: 20, top: 4 }}>
                <label bind="zoneDiscounts" size={25} bold y={1} />
              </node>
            </sprite>
          </node>
        ))}
        <sprite
          frame="UI/frameThin"
          pin={{ left: -9, right: -9, top: -6, bottom: -6 }}
          active={false}
          with={whenWide({ active: true })}
        />
      </node>
    </Beside>
  </node>,
);
