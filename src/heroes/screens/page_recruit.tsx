import { audioMgr } from '../../core/audioMgr';
import { CURRENCY_ID, DIAMONDS, LETTER } from '../../core/constants';
import { EventType, guideClick } from '../../core/eventMgr';
import { extended } from '../../core/methods';
import type { UpPool } from '../../core/models/heroRows';
import type { HeroRecord, Maybe } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { HireOffer } from '../../core/store/recruiting';
import {
  Animation,
  assets,
  type Label,
  type Node,
  prefab,
  type Sprite,
  stopTweens,
  type Toggle,
  tween,
  use,
} from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { guideMgr } from '../../shell/guideMgr';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onWood } from '../../widgets/captions';
import { Footer } from '../../widgets/footer';
import { showOrgBuffs } from '../../widgets/item_orgBuff';
import { page } from '../../widgets/page';
import { PageTitle } from '../../widgets/pageTitle';
import { Panorama } from '../../widgets/panorama';
import { whenWide } from '../../widgets/place';
import { Purses } from '../../widgets/purse';
import { showTab } from '../../widgets/showTab';
import { TallColumn } from '../../widgets/tallColumn';
import { ClickSound, WoodButton } from '../../widgets/textButton';
import { type Words, wordsOf } from '../../widgets/words';
import { openHeroSale } from '../heroSale';
import { clips, drawShow } from '../recruit/drawShow';
import { DrawBlock, type DrawPrice, draws } from '../recruit/draws';
import { HireRefresh, hires } from '../recruit/hires';
import { ANY_POOL, PoolCard, PoolDetail, pools } from '../recruit/pools';
import type { item_card } from './item_card';
// The first rare card must not wait for it.
import './panel_recruitHero';

/** Main progress up to which only plain heroes offer themselves */
const BEGINNER = 5;
const OUTSIDE = 1500;
/** In wide windows offers lie left, and what is done with them right. */
const HALF = { height: 1000 };

/** Where new heroes are drawn from pools, and others hired. */
export class page_recruit extends extended(page, pools, draws, drawShow, hires) {
  animation!: Animation;
  background!: Sprite;
  strip!: Node;
  tabButtons: Sprite[] = [];
  summonBlock!: Node;
  hireBlock!: Node;
  chosenPool!: Node;
  rateButton!: Node;

  // Pools
  poolCards: PoolCard[] = [];
  poolArrows!: Node;
  curPool!: Label;
  poolDetail!: Node;
  detailTitle!: Label;
  detailHeroes!: Node;
  detailRule!: Label;
  pools: UpPool[] = [];
  /** How far the carousel has been turned */
  choosePoolIndex = 0;
  choosePoolType = ANY_POOL.choosePoolType;
  choosePoolID = ANY_POOL.choosePoolID;

  // Draws
  drawBlock!: Node;
  drawButtons!: Node;
  drawOne!: DrawPrice;
  drawTen!: DrawPrice;
  letterSwitch!: Toggle;
  letterCount!: Label;
  guarantee!: Label;
  freeTime!: Label;
  ladder!: Node;
  milestones!: Node;
  progressBar!: Node;
  isUseLetter = false;
  /** From when the time to the next free draw counts */
  drawFreeTime = 0;

  // The draw itself
  veil!: Node;
  /** Keeps taps from the table while cards turn */
  shield!: Node;
  rays!: Node;
  showCardParent!: Node;
  /** Of the last draw, and the copy that is shown */
  addHeroes: HeroRecord[] = [];
  tenHeroData: HeroRecord[] = [];
  cards: item_card[] = [];
  isInDrawCard = false;
  /** The card that turns next, or −1 */
  cardIndex = -1;

  // Hires
  offers!: Node;
  refreshBlock!: Node;
  refreshButton!: Node;
  refreshLabel!: Label;
  adIcon!: Node;
  coolMark!: Node;
  propIcon!: Node;
  propPrice!: Label;
  propChoice!: Node;
  propSwitch!: Toggle;
  propCount!: Label;
  adCount!: Label;
  dayTime!: Label;
  hireDot!: Node;
  beginnerTip!: Label;
  hireHeroData: Maybe<HireOffer>[] = [];
  /** The hire tab is the one that shows. */
  isShowAdPanel = false;
  /** Until when no ad can be watched */
  adCool = 0;

  private time = 0;
  /** What the page has asked by itself, and not heard of yet */
  private readonly asked = new Set<string>();

  override onLoad(): void {
    super.onLoad();
    this.addEvent(EventType.ClickProp, 'recruitHero', (hero) => this.onCard(hero));
  }

  override onShow(): void {
    super.onShow();
    // Its sheet holds the faces of all cards: they are here before anybody draws.
    assets.unpackPictures(['UI/cardBack']);
    audioMgr.playOneShot('SE030');
    this.asked.clear();
    showOrgBuffs(this.strip, 'recruit');
    this.drawFreeTime = dataMgr.getHotelDrawHeroes().lastFreeTime;
    this.isUseLetter = false;
    this.adCool = 0;
    this.letterSwitch.setQuietly(false);
    this.propSwitch.setQuietly(false);
    this.time = 0;
    this.closePoolDetail();
    this.isInDrawCard = false;
    this.endTurning();
    this.clearCard();
    this.showTime();
    this.showFreeDrawTime();
    this.refreshDrawBtn();
    this.refreshProgress();
    this.initDrawPool1();
    // It opens with the draws, whatever it showed last.
    this.isShowAdPanel = true;
    this.showPump();
    this.refreshAdBtn();
    this.after(0.1, () => audioMgr.play('BGMusicR', true));
  }

  /** What lies outside stays there when the window grows. */
  override onWindow(): void {
    const { isShowAdPanel, summonBlock, hireBlock, outside } = this;
    const hidden = isShowAdPanel ? summonBlock : hireBlock;
    stopTweens(hidden);
    hidden.x = isShowAdPanel ? -outside : outside;
  }

  override update(seconds: number): void {
    this.time += seconds;
    if (this.time < 1) return;
    this.time -= 1;
    if (this.isShowAdPanel) this.refreshAd();
    this.showTime();
    this.showFreeDrawTime();
  }

  /** During a draw it only ends the show. */
  override closeClick(): void {
    if (this.isInDrawCard) this.closeDrawAni();
    else if (this.clickEnable) {
      super.closeClick();
      this.closeAllPage();
    }
  }

  /** Asks for what has become due: once at a time, and on a later tick again if it fails. */
  askAside(request: 'resetFreeDrawHero' | 'resetHotelAdTimes', done: () => void): void {
    if (this.asked.has(request)) return;
    this.asked.add(request);
    const heard = () => this.asked.delete(request);
    serverMgr[request](() => {
      heard();
      if (this.isValid && this.node.active) done();
    }, heard);
  }

  // Tabs

  showPump(): void {
    if (!this.isShowAdPanel || !this.clickEnable) return;
    this.isShowAdPanel = false;
    this.slide(this.summonBlock, this.hireBlock, this.outside);
    this.refreshPanel();
    pop(this.drawButtons);
  }

  showRecruit(): void {
    if (this.isShowAdPanel || !this.clickEnable) return;
    this.isShowAdPanel = true;
    this.slide(this.hireBlock, this.summonBlock, -this.outside);
    this.refreshPanel();
    pop(this.refreshButton);
    this.refreshHireHeros();
    this.refreshAdBtn();
    guideClick();
  }

  /** So far from its place nothing shows, in wide windows either. */
  get outside(): number {
    return Math.max(OUTSIDE, this.node.width);
  }

  private slide(coming: Node, leaving: Node, x: number): void {
    audioMgr.playOneShot('SE006');
    stopTweens(coming);
    stopTweens(leaving);
    tween(coming).to(0.2, { x: 0 }, 'smooth').start();
    tween(leaving).to(0.1, { x }, 'smooth').start();
  }

  refreshPanel(): void {
    const { isShowAdPanel } = this;
    this.drawBlock.active = this.chosenPool.active = this.rateButton.active = !isShowAdPanel;
    this.refreshBlock.active = isShowAdPanel;
    this.beginnerTip.node.active = dataMgr.getPropNumById(CURRENCY_ID.MAIN_PROGRESS) <= BEGINNER;
    const [draws, hires] = this.tabButtons;
    showTab(draws!, !isShowAdPanel);
    showTab(hires!, isShowAdPanel);
  }

  // Doors

  showRate(): void {
    this.openPanel('panel_showRate');
  }

  sellHero(): void {
    openHeroSale();
  }
}

function pop(node: Node): void {
  if (guideMgr.getIsInGuiding()) return;
  stopTweens(node);
  node.scale = 0.7;
  tween(node).to(0.1, { scaleX: 1.1, scaleY: 1.1 }, 'smooth').to(0.1, { scaleX: 1, scaleY: 1 }, 'smooth').start();
}

const Tab = ({ text, onClick, dot = false }: { text: Words; onClick: string; dot?: boolean }) => (
  <button name={onClick} width={250} height={72} onClick={onClick}>
    <sprite bind="tabButtons" frame="UI/tab" width={250} height={72}>
      <label name="text" {...wordsOf(text)} size={31} bold />
    </sprite>
    {dot ? <sprite bindNode="hireDot" frame="UI/redDot" x={112} y={26} /> : null}
  </button>
);

prefab(
  page_recruit,
  <node pin="fill" block with={use(Animation, { bind: 'animation', clips })}>
    <Panorama room="tavern" isCentred>
      <Backdrop bind="background" frame="UI/table" />
    </Panorama>
    <TallColumn name="panel" side={-1} half={HALF}>
      <PageTitle text={localized('page_recruit.poolName')} room={216} />
      <node name="tabs" width={750} height={72} pin={{ centerX: 0, top: 214 }}>
        <row gap={10}>
          <Tab text={localized('game.recruit')} onClick="showPump" />
          <Tab text={localized('page_recruit.hire')} onClick="showRecruit" dot />
        </row>
        <sprite frame="UI/rail" tiled width={2250} pin={{ top: 70, centerX: 0 }} with={whenWide({ width: 670 })} />
      </node>
    </TallColumn>
    <TallColumn name="board" side={-1} half={{ ...HALF, y: -266 }}>
      <node bind="summonBlock" y={192}>
        <node name="posters">
          {[0, 1, 2].map(() => (
            <prefab is={PoolCard} bind="poolCards" />
          ))}
        </node>
        <node bind="poolArrows">
          <button name="leftPool" frame="UI/round" x={-328} onClick="leftPool" with={ClickSound}>
            <sprite frame="UI/arrow" scaleX={-1} />
          </button>
          <button name="rightPool" frame="UI/round" x={328} onClick="rightPool" with={ClickSound}>
            <sprite frame="UI/arrow" />
          </button>
        </node>
        <row bind="chosenPool" gap={8} y={-286}>
          <label {...onWood.text} with={localized('page_recruit.chooseDes')} />
          <label bind="curPool" {...onWood.heading} />
        </row>
      </node>
      <node bind="hireBlock" y={180}>
        <node bind="offers" />
      </node>
    </TallColumn>
    <TallColumn name="desk" side={1} half={HALF}>
      <Purses name="purses" props={[CURRENCY_ID.GOLD, DIAMONDS, LETTER]} />
      <row name="strip" gap={12} pin={{ left: 26, top: 126 }}>
        <label {...onWood.text} with={localized('page_recruit.tipDes')} />
        <row bind="strip" gap={12} />
      </row>
      <DrawBlock />
      <HireRefresh />
      <Footer>
        <WayBack />
        <row gap={20} pin={{ right: 27, centerY: 0 }}>
          <WoodButton text={localized('other.sellHero')} width={166} onClick="sellHero" />
          <WoodButton bindNode="rateButton" text={localized('page_recruit.showRate')} width={166} onClick="showRate" />
        </row>
      </Footer>
    </TallColumn>
    <sprite bindNode="veil" frame="UI/light" color="#0A0500" pin="fill" active={false} />
    <node bind="shield" pin="fill" active={false} block />
    <TallColumn name="cards" side={-1} half={{ ...HALF, y: -130 }}>
      <sprite bindNode="rays" frame="effect/rays" glow active={false} />
      <node bind="showCardParent" />
    </TallColumn>
    <PoolDetail />
  </node>,
);
