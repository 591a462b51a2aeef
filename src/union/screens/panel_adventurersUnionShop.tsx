import { cfgMgr } from '../../core/cfgMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, prefab } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { type PurchaseGoods, sellGoods } from '../../shop/purchaseGoods';
import { item_goodsShelf_shop } from '../../shop/screens/item_goodsShelf_shop';
import { onSheet, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { UNLIMITED } from '../unionRows';
import { HallPanel, HallSheet } from './HallSheet';

const BADGE = 9537;
const GREETING = 90413;
/** Limits in the order in which the shop lists them: for good, by the month, by the week, by the day, and none */
const order = [1, 4, 3, 2, UNLIMITED];

/** Where the union's badges are spent. */
export class panel_adventurersUnionShop extends HallPanel {
  money!: Label;
  greeting!: Label;
  shelf!: Node;
  goods: PurchaseGoods[] = [];

  override onShow(): void {
    super.onShow();
    this.init();
  }

  override onReturn(): void {
    this.init();
  }

  init(): void {
    this.goods = listGoods();
    fill(this.shelf, item_goodsShelf_shop, this.goods, (cell, goods, i) =>
      cell.init(goods, () => this.itemClick(null, i)),
    );
    this.money.text = toolMgr.fixNum(dataMgr.getPropNumById(BADGE));
    const words = cfgMgr.getData('loopDungeon')[GREETING]?.txt;
    if (words) this.greeting.text = words;
  }

  itemClick(_event: unknown, index: number): void {
    sellGoods(this, this.goods[index]!, (goods) => this.buy(goods));
  }

  buy({ GSID, buyInfo }: PurchaseGoods): void {
    this.ask(
      (...answer) => serverMgr.loopDShopBuy({ goodID: GSID, buyNum: buyInfo!.buyTimes }, ...answer),
      () => this.init(),
      (reply) => {
        this.notice('购买异常！');
        console.log(reply);
      },
    );
  }

  showHelpPanel(): void {
    const [title, text] = [labelKit.text('page_battlePass.unionShop'), labelKit.text('page_battlePass.shopRules')];
    this.openPanel('panel_help', { contexts: [{ title, text }] });
  }

  btnCloseClick(): void {
    this.closeClick();
  }
}

function listGoods(): PurchaseGoods[] {
  const bought = new Map(dataMgr.getLoopshopRecord().map(({ id, now }) => [id, now]));
  return Object.values(cfgMgr.getData('loopExchange'))
    .filter(({ GSID }) => GSID)
    .map((row) => {
      const isLimit = row.BundleType !== UNLIMITED;
      const nowSell = isLimit ? Number(row.SellLimit) - (bought.get(`${row.GSID}`) ?? 0) : -1;
      return { ...row, isLimit, serverData: { nowSell } };
    })
    .sort((a, b) => order.indexOf(a.BundleType) - order.indexOf(b.BundleType));
}

prefab(
  panel_adventurersUnionShop,
  <HallSheet>
    <sprite frame="UI/bubble" width={496} height={84} pin={{ left: 26, top: 18 }}>
      <label bind="greeting" {...onSheet.text} size={24} lineHeight={30} width={466} height={66} overflow="shrink" />
    </sprite>
    <sprite frame="UI/purse" width={190} height={50} pin={{ left: 30, top: 116 }}>
      <sprite frame={`prop/${BADGE}`} width={40} height={40} pin={{ left: 10, centerY: 0 }} />
      <label bind="money" {...onWood.name} width={124} height={40} overflow="shrink" pin={{ left: 54, centerY: 0 }} />
    </sprite>
    <label
      with={localized('page_battlePass.weekNote')}
      {...onWood.small}
      color={colors.gold}
      align="right"
      width={470}
      height={32}
      overflow="shrink"
      pin={{ right: 34, top: 126 }}
    />
    <sprite frame="UI/well" pin={{ left: 14, right: 14, top: 178, bottom: 26 }} />
    <scroll pin={{ left: 22, right: 22, top: 186, bottom: 34 }}>
      <grid bind="shelf" columns={3} gap={12} lineGap={14} padding={[12, 8, 0, 24]} pin={{ left: 0, right: 0 }} />
    </scroll>
  </HallSheet>,
);
