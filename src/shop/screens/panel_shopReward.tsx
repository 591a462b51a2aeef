import { DARK_GOLD } from '../../core/constants';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { item_prop } from '../../items/screens/item_prop';
import { serverMgr } from '../../net/serverMgr';
import { onButton, onPicture, onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { panel } from '../../widgets/panel';
import { Parchment } from '../../widgets/parchment';
import { Purse } from '../../widgets/purse';
import { Shade } from '../../widgets/shade';
import { ClickSound } from '../../widgets/textButton';
import { countdownText, timeLeft, windowLeft } from '../bundleTime';
import { countLeft } from '../mall';
import { type BundleRow, BundleType } from '../mallRows';
import { showContent } from '../showContent';
import type { CardState } from './item_shopSmall';
import { OldPrice } from './OldPrice';

interface BundleShown {
  state: CardState;
  data: Pick<BundleRow, 'Name' | 'Currencies' | 'Content'> & Partial<BundleRow>;
  bundleID: number | string;
  timeType?: 'day' | 'week' | 'month' | 'newSpring' | 'hero' | 'dark';
  /** Place in the hero zones, and among the special offers from 1 on */
  heroPos?: number;
  specialPos?: number;
}

/** Shows all that is in a bundle, and sells it for dark gold. */
export class panel_shopReward extends panel {
  sheet!: Node;
  bundleName!: Label;
  notDobleNode!: Node;
  contents!: Node;
  intro!: Label;
  heroHint!: Node;
  timeNode!: Node;
  time!: Label;
  discountNode!: Node;
  discountLabel!: Label;
  buyButton!: Node;
  newPrice!: Label;
  oldPrice!: OldPrice;

  shown!: Required<BundleShown>;
  costPrice = 0;

  override onLoad(): void {
    super.onLoad();
    const { line, label } = this.oldPrice;
    line.color = colors.cream;
    Object.assign(label, { outline: onButton.outline, outlineWidth: 3 });
  }

  override onShow({ timeType = 'day', heroPos = 0, specialPos = 0, ...more }: BundleShown): void {
    super.onShow();
    this.shown = { ...more, timeType, heroPos, specialPos };
    const { data } = more;
    const type = Number(data.BundleType);
    const isHeroes = type === BundleType.heroes;
    this.notDobleNode.active = timeType === 'dark';
    this.heroHint.active = isHeroes;
    this.intro.text = isHeroes || type === BundleType.pass ? (data.Intro ?? '') : '';
    this.sheet.height = this.intro.text ? 720 : 590;
    const content = isHeroes ? data.Content.filter((entry) => entry.type === 'certainHero') : data.Content;
    fill(this.contents, item_prop, content, showContent);
    this.time.text = '';
    this.timeNode.active = this.discountNode.active = this.buyButton.active = false;
    this.showPrice();
    this.bundleName.text = data.Name;
    this.refreshTime(new Date(dataMgr.getTime()));
  }

  override update(): void {
    this.refreshTime(new Date(dataMgr.getTime()));
  }

  private showPrice(): void {
    const { state, data } = this.shown;
    const type = Number(data.BundleType);
    const isReduced = state === 'reduce';
    this.costPrice = Number(isReduced ? data.Price : data.OriginalPrice) || 0;
    // Real money buys nothing here, and what has no price isn't for sale.
    if (data.Currencies !== 'dg' || !this.costPrice) return;
    this.buyButton.active = true;
    this.newPrice.node.active = isReduced;
    this.oldPrice.show(data.OriginalPrice!, isReduced);
    if (!isReduced) return;
    this.newPrice.text = `${data.Price}`;
    this.timeNode.active = type !== BundleType.once;
    this.discountNode.active = true;
    const discount = Number(data.Discount);
    this.discountLabel.text = `${type === BundleType.heroes ? discount : Math.floor(100 * discount)}%`;
  }

  refreshTime(now: Date): void {
    const { timeType, data } = this.shown;
    const isCounted = timeType !== 'newSpring' && timeType !== 'dark';
    if (isCounted) this.time.text = countdownText(timeLeft(timeType === 'hero' ? 'day' : timeType, now), 'date');
    if (!data.limitTime) return;
    this.timeNode.active = true;
    this.time.text = countdownText(windowLeft(data.limitTime, now), 'date');
  }

  btnClick(): void {
    if (!this.clickEnable) return;
    const { bundleID, heroPos, specialPos, data } = this.shown;
    const type = Number(data.BundleType);
    // The mall's stage shows also what the player can't buy again yet.
    if (countLeft(bundleID, data) === 0) this.notice('已售空');
    else if (dataMgr.getPropNumById(DARK_GOLD) < this.costPrice) this.notice('黑金不足');
    else if (!toolMgr.juageCanBuyAnnexsNum(data.Content)) this.notice('当前背包中符文或英雄数量已满，无法购买');
    else {
      this.ask(
        (...answer) => {
          if (type >= BundleType.day && type <= BundleType.month) {
            return serverMgr.darkShopBuyVPack(specialPos, bundleID, ...answer);
          }
          if (type === BundleType.heroes && !data.limitTime) {
            return serverMgr.darkShopBuyHeroPack(heroPos, bundleID, ...answer);
          }
          return serverMgr.darkShopBuyCommonPack(bundleID, ...answer);
        },
        (report) => {
          this.closeClick();
          toolMgr.showReward(report, false, 'shopping');
        },
      );
    }
  }
}

const WIDTH = 690;

prefab(
  panel_shopReward,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <Purse prop={DARK_GOLD} width={214} y={430} />
    <Parchment title="" bindTitle="bundleName" bindNode="sheet" width={WIDTH} height={720} onClose="closeClick">
      <row bind="timeNode" gap={4} pin={{ top: 114, centerX: 0 }}>
        <label {...onSheet.note} with={localized('other.time')} />
        <label bind="time" {...onSheet.text} color={colors.red} />
      </row>
      <label
        bindNode="notDobleNode"
        {...onSheet.note}
        color={colors.red}
        with={localized('panel_shopReward.tittle')}
        pin={{ top: 114, centerX: 0 }}
      />
      <grid
        bind="contents"
        width={520}
        columns={4}
        gap={24}
        lineGap={76}
        align="center"
        scale={1.2}
        pin={{ top: 180, centerX: 0 }}
      />
      <label
        bind="intro"
        {...onSheet.text}
        lineHeight={34}
        width={600}
        height={110}
        overflow="shrink"
        pin={{ top: 410, centerX: 0 }}
      />
      <label
        bindNode="heroHint"
        with={localized('panel_shopReward.heroes')}
        {...onSheet.small}
        pin={{ top: 524, centerX: 0 }}
      />
      <button
        bindNode="buyButton"
        name="btnClick"
        frame="UI/button"
        width={400}
        height={92}
        pin={{ bottom: 44, centerX: 0 }}
        with={ClickSound}
        onClick="btnClick"
      >
        <row gap={12} y={3}>
          <sprite frame={`prop/${DARK_GOLD}`} width={48} height={48} />
          <label bind="newPrice" {...onPicture.title} size={38} />
          <prefab is={OldPrice} bind="oldPrice" />
        </row>
        <sprite bindNode="discountNode" frame="UI/discount" x={190} y={30}>
          <label bind="discountLabel" size={24} color={colors.cream} x={6} />
        </sprite>
      </button>
    </Parchment>
    <label {...onPicture.text} with={localized('panel_shopReward.info')} y={-410} />
  </node>,
);
