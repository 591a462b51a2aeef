import { adMgr, ScenarioID } from '../../core/adMgr';
import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { Constant, CURRENCY_ID, DIAMONDS, PropState } from '../../core/constants';
import { EventType } from '../../core/eventMgr';
import { noticeType } from '../../core/managers';
import { extended } from '../../core/methods';
import type { PropChange } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { assets, type Children, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import type { item_prop } from '../../items/screens/item_prop';
import { serverMgr } from '../../net/serverMgr';
import { WayBack } from '../../widgets/backButton';
import { onButton, onPicture, onSheet, onWood } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { Footer } from '../../widgets/footer';
import { showOrgBuffs } from '../../widgets/item_orgBuff';
import { page } from '../../widgets/page';
import { whenWide } from '../../widgets/place';
import { Purse } from '../../widgets/purse';
import { Sparks } from '../../widgets/Sparks';
import { showTab } from '../../widgets/showTab';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { lottery } from '../lottery';
import { rise, words } from '../stall';
import { BuyPanel } from './BuyPanel';
import { Cabinet } from './Cabinet';
import { Stall } from './places';
import { Shopkeeper } from './Shopkeeper';

const WIDTH = 750;
const SLIDE = 0.2;
/** A finger moves the tabs so much farther than itself. */
const SWIPE = 1.5;
const SLOP = 12;
/** A failed request for a new day is not repeated before that. */
const RETRY = Constant.A_MIN_TIME;

type Daily = 'shopStoreResetDaily' | 'refreshDrawTimes';

/** The goblins' shop: what they sell today, and a lottery beside it. */
export class page_shop extends extended(page, lottery) {
  keeper!: Shopkeeper;
  orgBuffs!: Node;
  tabs: Sprite[] = [];
  drawDot!: Node;
  swipeArea!: Node;
  strip!: Node;

  // The store
  storeCells!: Cabinet;
  tips!: Label;
  storeTools!: Node;
  storeTime!: Label;
  refreshPrice!: Label;
  refreshIcon!: Node;
  buyPanel!: BuyPanel;

  // The lottery
  drawCells!: Cabinet;
  drawTools!: Node;
  drawTime!: Label;
  drawCount!: Label;
  ladder!: Node;
  prizeCounts: Label[] = [];
  sparks!: Sparks;

  /** The store's tab is the one that shows. */
  isShop = false;
  /** When the lottery was last refreshed */
  drawPressed = Number.NEGATIVE_INFINITY;
  private isFirstEntry = false;
  private storePressed = Number.NEGATIVE_INFINITY;
  private time = 0;
  /** When a new day may be asked for again */
  private readonly retryAt: Record<Daily, number> = { shopStoreResetDaily: 0, refreshDrawTimes: 0 };

  override onLoad(): void {
    super.onLoad();
    // A new day's goods come only once the page is open: the sheets with runes and props are brought together with it.
    assets.unpackPictures(['runes/runenull', `prop/${CURRENCY_ID.HERO_EXP}`]);
    this.keeper.portrait.frame = 'force/10011';
    this.keeper.welcome = () => words()[this.isShop ? 'shopStore' : 'drawcard'];
    this.buyPanel.buy = () => this.sureBuyPanel();
    this.addEvent(EventType.ClickProp, 'storeGoods', (cell) => this.clickStoreGoods(cell));
    this.addEvent(EventType.ClickProp, 'drawGoods', (cell) => this.clickDrawGoods(cell));
    this.showGrowth();
    this.hearSwipes();
  }

  override onShow(): void {
    super.onShow();
    this.isFirstEntry = true;
    audioMgr.playOneShot('SE028');
    showOrgBuffs(this.orgBuffs, 'shop');
    this.keeper.tweenShowTalk('welcome');
    this.isShop = false;
    this.retryAt.shopStoreResetDaily = this.retryAt.refreshDrawTimes = 0;
    this.drawDot.active = false;
    this.btnChooseShop('1');
    this.closeBuyPanel();
    this.after(0.5, () => this.refreshDot());
    this.after(0.1, () => audioMgr.play('B018', true));
    this.isFirstEntry = false;
  }

  /** What another screen has changed may change what can be paid here. */
  override onReturn(): void {
    this.refreshGoods(false);
  }

  override closeClick(): void {
    super.closeClick();
    this.closeAllPage();
  }

  override update(seconds: number): void {
    this.time += seconds;
    if (this.time < 1) return;
    this.time -= 1;
    this.showTime();
  }

  // Tabs

  clickTab(_button: Node, tab: '1' | '2'): void {
    this.btnChooseShop(tab);
  }

  btnChooseShop(tab: '1' | '2', slides = true): void {
    const isShop = tab === '1';
    if (isShop === this.isShop) return;
    this.isShop = isShop;
    if (slides) this.slide(isShop);
    this.tabs.forEach((each, i) => {
      showTab(each, (i === 0) === isShop);
    });
    this.storeTools.active = isShop;
    this.drawTools.active = this.ladder.active = !isShop;
    rise(isShop ? this.storeTools : this.drawTools);
    if (isShop) {
      this.refreshGoods(true);
      this.refreshStoreBtnPrice();
    } else this.refreshPrize(true);
    this.time = 0;
    this.showTime();
  }

  private slide(isShop: boolean): void {
    stopTweens(this.strip);
    tween(this.strip)
      .to(SLIDE, { x: isShop ? 0 : -WIDTH }, 'smooth')
      .start();
  }

  private hearSwipes(): void {
    let isSwiping = false;
    const lift = () => {
      if (!isSwiping) return;
      isSwiping = false;
      const isShop = this.strip.x >= -WIDTH / 2;
      this.slide(isShop);
      this.btnChooseShop(isShop ? '1' : '2', false);
    };
    this.swipeArea.onTouch({
      first: true,
      move: (touch) => {
        if (!isSwiping && Math.abs(touch.x - touch.startX) < SLOP) return;
        if (!isSwiping) touch.take();
        isSwiping = true;
        stopTweens(this.strip);
        this.moveStrip(SWIPE * touch.deltaX);
      },
      end: lift,
      cancel: lift,
    });
  }

  private moveStrip(step: number): void {
    const { strip } = this;
    if (strip.x + 2 * step > 0) strip.x = 0;
    else if (strip.x + 2 * step < -WIDTH) strip.x = -WIDTH;
    else strip.x += step;
  }

  // Store

  /** Shows the ad offer and today's goods, one after another or all at once. */
  refreshGoods(isAnimated: boolean): void {
    const { goods, goodsStock = [] } = dataMgr.getGoblinShopStore();
    if (!goods || (!this.isFirstEntry && !this.clickEnable)) return;
    [undefined, ...goods].forEach((good, place) => {
      if (good === null) return;
      const cell = this.storeCells.at(place);
      if (good) cell.init(PropState.GOODS, 'goods', good);
      else cell.init(PropState.GOODS, 'ad');
      cell.saled(good ? (goodsStock[place - 1] ?? 0) : 1);
    });
    this.showCells(this.storeCells, isAnimated);
  }

  /** Until the last cell stands taps do nothing. */
  showCells(cabinet: Cabinet, isAnimated: boolean): void {
    cabinet.show(isAnimated);
    this.clickEnable = !isAnimated;
    if (isAnimated) this.after(0.4, () => this.setClickEnable(true));
  }

  refreshStoreBtnPrice(): void {
    const price = dataMgr.getStoreRefreshPrice();
    this.refreshIcon.active = price > 0;
    this.refreshPrice.text = price > 0 ? `${price}` : languageMgr.getManyStateInfo('total', 'free');
  }

  refreshStore(): void {
    audioMgr.playOneShot('SE036');
    if (toolMgr.since(this.storePressed) < 1000) {
      this.notice('刷新冷却1秒', noticeType.LOG);
      return;
    }
    this.storePressed = Date.now();
    if (!this.clickEnable) this.notice('等一下', noticeType.LOG);
    else if (dataMgr.getDiamondNum() < dataMgr.getStoreRefreshPrice()) this.notice('钻石不足');
    else {
      this.ask(
        (...answer) => serverMgr.refreshShopStroe(...answer),
        () => {
          this.refreshStoreBtnPrice();
          this.refreshGoods(true);
        },
      );
    }
  }

  clickStoreGoods(cell: item_prop): void {
    audioMgr.playOneShot('SE033');
    if (cell.itemType === 'ad') this.watchDiamondAd();
    else this.buyPanel.show(cell.data);
  }

  private showGrowth(): void {
    const { addDiamond } = cfgMgr.getShopSettingCfg().WatchAdAwards.Settings;
    this.tips.text = `${watchWords()[0]} ${addDiamond} ${languageMgr.getManyStateInfo('total', 'diamond')}`;
  }

  private watchDiamondAd(): void {
    const message = this.nextAdMessage();
    this.showGrowth();
    adMgr.watch(this, ScenarioID.GETDIAMON, () => {
      this.clickEnable = true;
      this.ask(
        (...answer) => serverMgr.watchDiamondAd(...answer),
        ({ upProps }) => {
          this.refreshGoods(false);
          this.openPanel('panel_award', { award: upProps ?? [] });
          if (message) this.notice(message);
        },
      );
    });
  }

  /** What the player is told after an ad about the next one */
  private nextAdMessage(): string {
    const { addDiamond, maxAddDiamond } = cfgMgr.getShopSettingCfg().WatchAdAwards.Settings;
    const { award, growth, left } = dataMgr.getAdAward();
    const [, , next, most] = watchWords();
    if (growth >= maxAddDiamond) return most!;
    const diamonds = languageMgr.getManyStateInfo('total', 'diamond');
    return left > 1 ? `${next} [${award + growth + addDiamond}] ${diamonds}` : '';
  }

  closeBuyPanel(): void {
    this.buyPanel.close();
  }

  sureBuyPanel(): void {
    const { good } = this.buyPanel;
    audioMgr.playOneShot('SE029');
    if (!this.hasRuneRoom() || !this.clickEnable) return;
    const held = [DIAMONDS, CURRENCY_ID.GOLD].includes(good.currency) ? dataMgr.getPropNumById(good.currency) : 0;
    if (held < good.price) {
      this.notice('道具不足');
      return;
    }
    const place = dataMgr.getGoblinShopStore().goods?.indexOf(good) ?? -1;
    if (place < 0) {
      console.error('!!');
      return;
    }
    this.ask(
      (...answer) => serverMgr.buyStoreGood(place, ...answer),
      ({ report }) => {
        this.keeper.tweenShowTalk('buyGoods', words().buyGoods, true);
        this.closeBuyPanel();
        this.refreshGoods(false);
        const props = ((report.upProps ?? []) as PropChange[]).filter(({ propID }) => !Constant.NoShowProp[propID]);
        const award = report.addRune ? [...props, report.addRune] : props;
        if (award.length > 0) this.openPanel('panel_award', { award });
      },
      () => {
        this.notice('购买失败,建议重启游戏!');
        this.closeBuyPanel();
      },
    );
  }

  /** Asked before everything that is bought, since runes may be among it */
  hasRuneRoom(): boolean {
    const hasRoom = dataMgr.getRuneTotalNum() + 1 <= dataMgr.getRuneBagMax();
    if (!hasRoom) this.notice('符文已满,请清理符文');
    return hasRoom;
  }

  // The day

  /** Counts down to the next day of the tab that shows, and asks for it when it has come. */
  private showTime(mayAsk = true): void {
    const until = this.isShop
      ? dataMgr.getGoblinShopStore().storeNextResetTime
      : dataMgr.getGoblinShopDraws().drawNextResetTime;
    const left = (until ?? 0) - dataMgr.getTime();
    if (left >= 0) (this.isShop ? this.storeTime : this.drawTime).text = toolMgr.countDown(left);
    else if (mayAsk) this.beginDay(this.isShop ? 'shopStoreResetDaily' : 'refreshDrawTimes');
  }

  private beginDay(request: Daily): void {
    const now = Date.now();
    if (now < this.retryAt[request]) return;
    this.retryAt[request] = now + RETRY;
    serverMgr[request](() => {
      this.retryAt[request] = 0;
      if (!this.isValid || !this.node.active) return;
      this.clickEnable = true;
      if (request === 'refreshDrawTimes') this.refreshPrize(true);
      else {
        // What the player is asked about is no longer there.
        this.closeBuyPanel();
        this.refreshGoods(true);
        this.refreshStoreBtnPrice();
      }
      // Where the server's clock is behind, the old day goes on for a moment.
      this.showTime(false);
    });
  }
}

const watchWords = (): string[] => languageMgr.getManyStateInfo('page_shop', 'watch');

interface TabAttributes {
  icon: string;
  text: 'page_shop.store' | 'page_shop.pump';
  tab: '1' | '2';
  x: number;
  children?: Children;
}

const Tab = ({ icon, text, tab, x, children }: TabAttributes) => (
  <button name={`tab${tab}`} width={236} height={86} pin={{ left: x, top: 0 }} onClick="clickTab" data={tab}>
    <sprite bind="tabs" frame="UI/tab" width={236} height={86}>
      <sprite frame={icon} width={56} height={56} x={-62} />
      <label name="text" size={31} bold x={30} with={localized(text)} />
    </sprite>
    {children}
  </button>
);

const Tools = ({ bind, children }: { bind: string; children: Children }) => (
  <node bind={bind} width={532} height={104} pin={{ right: 26, centerY: 0 }}>
    {children}
  </node>
);

const Clock = ({ bind, caption }: { bind: string; caption?: boolean }) => (
  <sprite frame="UI/plate" width={240} height={76} pin={{ left: 0, centerY: 0 }}>
    <sprite frame="UI/time" width={40} height={40} pin={{ left: 12, centerY: 0 }} />
    {caption ? (
      <label
        {...onWood.small}
        color={colors.gold}
        with={localized('page_shop.timeBgName')}
        width={172}
        height={28}
        align="left"
        overflow="shrink"
        pin={{ left: 62, top: 6 }}
      />
    ) : null}
    <label bind={bind} {...onWood.name} pin={{ left: 62, centerY: caption ? -16 : 0 }} />
  </sprite>
);

const RefreshButton = ({ onClick, children }: { onClick: string; children: Children }) => (
  <button name={onClick} frame="UI/button" width={268} height={84} pin={{ right: 0, centerY: 0 }} onClick={onClick}>
    <row gap={10} y={3}>
      <label {...onButton} size={30} with={localized('page_shop.fresh')} />
      {children}
    </row>
  </button>
);

const prizeNames = ['reward1', 'reward2', 'reward3', 'reward4', 'reward5'] as const;

prefab(
  page_shop,
  <node pin="fill" block>
    <Stall room="stall" />
    <Showpiece name="panel">
      <prefab
        is={Shopkeeper}
        bind="keeper"
        pin={{ top: 110, left: 130 }}
        with={whenWide({ top: 630, left: 70, scale: 1.6 })}
      />
      <row name="purses" gap={14} pin={{ right: 24, top: 31 }} with={whenWide({ top: 120 })}>
        <Purse prop={CURRENCY_ID.GOLD} width={168} />
        <Purse prop={DIAMONDS} width={168} />
      </row>
      <Footer>
        <WayBack />
        <Tools bind="storeTools">
          <Clock bind="storeTime" caption />
          <RefreshButton onClick="refreshStore">
            <sprite bindNode="refreshIcon" frame={`prop/${DIAMONDS}`} width={40} height={40} />
            <label bind="refreshPrice" {...onButton} size={32} />
          </RefreshButton>
        </Tools>
        <Tools bind="drawTools">
          <Clock bind="drawTime" />
          <RefreshButton onClick="refreshDraw">
            <sprite frame="UI/ad" width={44} height={44} />
          </RefreshButton>
        </Tools>
      </Footer>
    </Showpiece>
    <Beside tall={1040}>
      <node name="cabinet" width={750} height={1020} pin={{ top: 500, centerX: 0 }} with={whenWide({ top: 14 })}>
        <row bind="orgBuffs" pin={{ left: 30, top: 12 }} />
        <Tab icon="UI/shop" text="page_shop.store" tab="1" x={130} />
        <Tab icon="UI/lottery" text="page_shop.pump" tab="2" x={380}>
          <sprite bindNode="drawDot" frame="UI/redDot" x={104} y={30} />
        </Tab>
        <sprite frame="UI/well" width={734} height={916} pin={{ top: 84, centerX: 0 }} />
        <mask bind="swipeArea" width={726} height={908} pin={{ top: 88, centerX: 0 }}>
          <node bind="strip">
            <prefab is={Cabinet} bind="storeCells" name="wares" y={18} />
            <label
              bind="tips"
              {...onWood.small}
              color={colors.gold}
              width={690}
              height={32}
              overflow="shrink"
              y={-430}
            />
            <prefab is={Cabinet} bind="drawCells" name="lots" x={WIDTH} y={18} />
            <sprite bindNode="ladder" frame="UI/sheet" width={216} height={262} x={WIDTH} y={18}>
              <column gap={6}>
                {prizeNames.map((name, i) => (
                  <row gap={14}>
                    <sprite frame={`UI/prize${i + 1}`} width={132} height={40}>
                      <label
                        {...onPicture.count}
                        size={22}
                        with={localized(`page_shop.${name}`)}
                        width={106}
                        height={34}
                        overflow="shrink"
                      />
                    </sprite>
                    <label bind="prizeCounts" {...onSheet.name} width={24} height={36} />
                  </row>
                ))}
              </column>
            </sprite>
            <row gap={8} x={WIDTH} y={-430}>
              <label {...onWood.text} color={colors.gold} with={localized('page_shop.label_drawTimes')} />
              <label bind="drawCount" {...onWood.text} color={colors.gold} />
            </row>
          </node>
        </mask>
      </node>
    </Beside>
    <prefab is={Sparks} bind="sparks" />
    <prefab is={BuyPanel} bind="buyPanel" pin="fill" />
  </node>,
);
