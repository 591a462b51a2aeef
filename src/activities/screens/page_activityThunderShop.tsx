import { cfgMgr } from '../../core/cfgMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { type Label, type Node, prefab } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import type { ActivityBase } from '../../net/routes/activities';
import { serverMgr } from '../../net/serverMgr';
import { type PurchaseGoods, sellGoods } from '../../shop/purchaseGoods';
import { item_goodsShelf_shop } from '../../shop/screens/item_goodsShelf_shop';
import { WayBack } from '../../widgets/backButton';
import { onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { Footer } from '../../widgets/footer';
import { HelpButton } from '../../widgets/helpButton';
import { PageTitle } from '../../widgets/pageTitle';
import { whenWide } from '../../widgets/place';
import { Purses } from '../../widgets/purse';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { ActivitysMgr, CountDownLabel } from '../ActivitysMgr';
import { isInRange, rangeOf } from '../activityTime';
import { endActivity } from '../ending';
import { ActivityPage } from './ActivityPage';
import { Storm } from './Storm';

const HELP = 91303;
/** Chests, which also pay for what is in them, and coins */
const CURRENCIES = [9935, 9934];

/** The vault of the thunder trial, which closes with it. */
export class page_activityThunderShop extends ActivityPage {
  goodsParents!: Node;
  countdownLabel!: Label;

  /** Shared with the judge's page and the jar's */
  serverData!: ActivityBase;
  goods: PurchaseGoods[] = [];
  countdown?: CountDownLabel;
  private endTime = 0;
  private time = 0;
  private isEndTold = false;

  override onShow(info: ActivityBase): void {
    super.onShow();
    this.serverData = info;
    this.init();
    this.isEndTold = false;
  }

  init(): void {
    const range = cfgMgr.getData('activeSettings').towerEquip.Settings.activeTimeRange!;
    const now = dataMgr.getTime();
    this.endTime = rangeOf(range).end;
    if (isInRange(range, now)) {
      if (this.countdown) this.countdown.label = this.countdownLabel;
      else {
        this.countdown = new CountDownLabel(this.endTime - now, this.countdownLabel);
        this.countdown.setLableString(labelKit.text('page_battlePass.timeLeft'));
      }
    }
    const { exchange = {} } = this.serverData;
    const rows = Object.values(cfgMgr.getData('activeExchange')).filter(({ GSID }) => GSID);
    this.goods = rows.map((row) => ({
      ...row,
      isLimit: true,
      serverData: { nowSell: Number(row.SellLimit) - Number(exchange[row.GSID] ?? 0) },
    }));
    fill(this.goodsParents, item_goodsShelf_shop, this.goods, (cell, goods, i) =>
      cell.init(goods, () => this.itemClick(`${i}`)),
    );
  }

  itemClick(position: string): void {
    sellGoods(this, this.goods[Number(position)]!, (goods) => this.buy(goods));
  }

  buy({ GSID, buyInfo }: PurchaseGoods): void {
    this.ask(
      (...answer) =>
        serverMgr.getExchangeRewards({ activity: 'towerEquip', goodID: GSID, buyTimes: buyInfo!.buyTimes }, ...answer),
      ({ result }) => {
        this.serverData.exchange = result.exchange;
        this.init();
      },
      (reply) => console.log('getExchangeRewards', reply),
    );
  }

  /** Counts down. At the end everything closes, once. */
  override update(seconds: number): void {
    this.time += seconds;
    if (this.time <= 1) return;
    const left = this.endTime - dataMgr.getTime();
    if (left >= 0) {
      this.countdown?.setIntervalTime(left, labelKit.text('page_battlePass.timeLeft'));
      this.time -= 1;
    } else if (!this.isEndTold) {
      this.isEndTold = true;
      endActivity();
      ActivitysMgr.closeActivityPage();
    }
  }

  showHelpPanel(): void {
    if (!this.clickEnable) return;
    const text = cfgMgr.getData('Endlessactive')[HELP]?.txt;
    this.openPanel('panel_help', { contexts: [{ title: labelKit.text('page_battlePass.thunderShop'), text }] });
  }

  btnCloseClick(): void {
    if (this.clickEnable) this.closeClick();
  }
}

prefab(
  page_activityThunderShop,
  <node pin="fill" block>
    <Storm />
    <Showpiece name="panel">
      <PageTitle text={localized('page_battlePass.thunderShop')} />
      <sprite
        frame="festival/vault"
        scale={1.5}
        pin={{ top: 110, centerX: 0 }}
        with={whenWide({ top: 620, scale: 2.6 })}
      />
      <Footer>
        <WayBack onClick="btnCloseClick" />
        <HelpButton />
      </Footer>
    </Showpiece>
    <Beside cell={238}>
      <Purses props={CURRENCIES} pin={{ right: 16, top: 31 }} />
      <sprite
        frame="UI/plate"
        width={480}
        height={48}
        pin={{ top: 398, centerX: 0 }}
        with={whenWide({ top: 20, centerX: -120 })}
      >
        <label bind="countdownLabel" {...onWood.text} />
      </sprite>
      <sprite
        frame="festival/pool"
        pin={{ left: 0, right: 0, top: 460, bottom: 110 }}
        with={whenWide({ top: 84, bottom: 10 })}
        block
      >
        <scroll pin={{ left: 26, right: 14, top: 22, bottom: 22 }}>
          <grid bind="goodsParents" gap={14} lineGap={16} padding={[0, 4, 0, 20]} pin={{ left: 0, right: 0 }} />
        </scroll>
      </sprite>
    </Beside>
  </node>,
);
