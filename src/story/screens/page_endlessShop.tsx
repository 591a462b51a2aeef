import { cfgMgr } from '../../core/cfgMgr';
import { type Node, prefab } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { type PurchaseGoods, sellGoods } from '../../shop/purchaseGoods';
import { item_goodsShelf_shop } from '../../shop/screens/item_goodsShelf_shop';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { fill } from '../../widgets/cells';
import { Footer } from '../../widgets/footer';
import { HelpButton } from '../../widgets/helpButton';
import { page } from '../../widgets/page';
import { Panorama } from '../../widgets/panorama';
import { whenWide } from '../../widgets/place';
import { Purse } from '../../widgets/purse';
import { Ribbon } from '../../widgets/ribbon';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { DUST } from '../endlessAwards';

const HELP = 90303;

/** The endless run's merchant, who takes nothing but dust. */
export class page_endlessShop extends page {
  goodsParents!: Node;
  goods: PurchaseGoods[] = [];

  override onShow(): void {
    super.onShow();
    this.init();
  }

  private init(): void {
    const rows = Object.values(cfgMgr.getData('EndlessExchange')).filter(({ GSID }) => GSID);
    this.goods = rows.map((row) => ({ ...row, serverData: { nowSell: 1 } }));
    fill(this.goodsParents, item_goodsShelf_shop, this.goods, (cell, goods, i) =>
      cell.init(goods, () => this.itemClick(i)),
    );
  }

  private itemClick(index: number): void {
    sellGoods(this, this.goods[index]!, (goods) => this.buy(goods));
  }

  private buy({ GSID, buyInfo }: PurchaseGoods): void {
    this.ask(
      (...answer) => serverMgr.endlessDBuy({ goodID: GSID, buyTimes: buyInfo!.buyTimes }, ...answer),
      () => this.init(),
      (reply) => console.log('购买失败', reply),
    );
  }

  showHelpPanel(): void {
    if (!this.clickEnable) return;
    const text = cfgMgr.getData('EndlessDungeon')[HELP]?.txt;
    this.openPanel('panel_help', { contexts: [{ title: labelKit.text('page_storyDungeons.merchant'), text }] });
  }
}

prefab(
  page_endlessShop,
  <node pin="fill" block>
    <Panorama room="source">
      <Backdrop frame="UI/table" />
    </Panorama>
    <Showpiece name="panel">
      <node width={750} height={1160} pin={{ top: -60, centerX: 0 }} with={whenWide({ top: 140 })}>
        <sprite frame="UI/yuan" with={whenWide({ active: false })} />
        <sprite frame="UI/stranger" y={-60} />
      </node>
      <Ribbon
        text={localized('page_storyDungeons.merchant')}
        pin={{ top: 40, centerX: 0 }}
        with={whenWide({ top: 110 })}
      />
      <Footer>
        <WayBack />
        <Purse prop={DUST} width={200} pin={{ centerX: 20, centerY: 0 }} />
        <HelpButton />
      </Footer>
    </Showpiece>
    <Beside cell={238}>
      <sprite
        frame="UI/tray"
        pin={{ left: -8, right: -8, top: 700, bottom: 104 }}
        with={whenWide({ top: 20, bottom: -20 })}
        block
      >
        <scroll pin={{ left: 34, right: 14, top: 22, bottom: 20 }}>
          <grid bind="goodsParents" gap={14} lineGap={16} padding={[0, 6, 0, 30]} pin={{ left: 0, right: 0 }} />
        </scroll>
      </sprite>
    </Beside>
  </node>,
);
