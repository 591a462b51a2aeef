import { cfgMgr } from '../../core/cfgMgr';
import { MOST_UNITS } from '../../core/constants';
import { equipMgr } from '../../core/models/equipMgr';
import { heroMgr } from '../../core/models/heroMgr';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { clamp, type EditBox, type Label, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { item_goodsShelf } from '../../items/screens/item_goodsShelf';
import { onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { Parchment } from '../../widgets/parchment';
import { BuyButton, LessButton, MoreButton, QuantityPanel } from '../../widgets/quantityPanel';
import { Shade } from '../../widgets/shade';
import { WoodButton } from '../../widgets/textButton';
import type { PurchaseGoods } from '../purchaseGoods';

interface Purchase {
  data: PurchaseGoods;
  /** Hears what was decided, in `buyInfo`, and buys it. The dialog closes by itself. */
  callback: (goods: PurchaseGoods) => void;
  parents?: unknown;
}

/** Asks how many units of something the player wants, and whether he can pay and carry them. Its opener buys them. */
export class panel_confirmPurchaseDialog extends QuantityPanel {
  tittle!: Label;
  goods!: item_goodsShelf;
  describe!: Label;
  editBox!: EditBox;

  data!: PurchaseGoods;
  callback: Purchase['callback'] = () => {};
  unitPrice = 0;
  /** -1 without a limit */
  limitCount = -1;
  /** How many units are left */
  nowNum = 0;

  override onShow({ data, callback }: Purchase): void {
    super.onShow();
    this.data = data;
    this.callback = callback;
    this.num = 1;
    this.money = this.unitPrice = 0;
    this.init();
  }

  init(): void {
    const { Name, Content, Price, isLimit, SellLimit, serverData } = this.data;
    this.tittle.text = Name;
    this.goods.init(Content[0]);
    this.describe.text = `    ${this.goods.propInof?.Intro ?? ''}`;
    this.currency.node.active = false;
    const [priced] = Object.entries(Price);
    if (priced) {
      const [prop, price] = priced;
      const icon = cfgMgr.getData('Props')[prop]?.Icon;
      this.unitPrice = Number(price);
      this.money = dataMgr.getPropNumById(Number(prop));
      this.currency.node.active = icon !== undefined;
      this.currency.frame = (icon && resMgr.getPropSpriteFrame(icon)) || null;
    }
    this.limitCount = isLimit ? Number(SellLimit) : -1;
    this.nowNum = isLimit ? serverData.nowSell : 0;
    this.setEditNum();
  }

  /** How many units the player can pay, as many as may be for what is free */
  private get affordable(): number {
    return this.unitPrice > 0 ? Math.floor(this.money / this.unitPrice) : MOST_UNITS;
  }

  private get isLimited(): boolean {
    return this.limitCount > -1;
  }

  /** Keeps the quantity within its bounds, and shows what it costs. */
  setEditNum(): void {
    this.num = clamp(this.num, 1, MOST_UNITS);
    if (this.isLimited && this.num > this.nowNum) {
      this.num = this.nowNum;
      this.notice('已到购买上限！');
    }
    this.editBox.text = `${this.num}`;
    const cost = this.unitPrice * this.num;
    this.showPrice(Object.keys(this.data.Price).length > 0 ? `${cost}` : '', cost <= this.money);
  }

  /** As many as the player can pay and may buy */
  top(): void {
    if (!this.clickEnable) return;
    this.num = this.isLimited ? Math.min(this.affordable, this.nowNum) : this.affordable;
    this.setEditNum();
  }

  onEditEnd(): void {
    if (this.editBox.text) this.num = Number(this.editBox.text);
    this.setEditNum();
  }

  goodClick(): void {
    const [entry] = this.data.Content;
    if (entry?.type === 'equip') {
      const equipmentInfo = equipMgr.getEquipInfoById(Number(entry.ID));
      if (equipmentInfo) this.openPanel('panel_noneEquipInfo', { equip: { id: Number(entry.ID), equipmentInfo } });
    } else if (entry?.type === 'hero' && entry.ID !== 'random') this.openPanel('panel_heroDetail', entry);
    else if (entry?.type === 'certainHero') {
      const heroData = heroMgr.getGivenHero(entry.data);
      this.openPanel('panel_recruitHero', { type: 'show', heroData, showAnimation: false });
    }
  }

  sureBuy(): void {
    if (!this.clickEnable) return;
    const { data, num } = this;
    const content = data.Content.map((entry) => (entry.num ? { ...entry, num: entry.num * num } : entry));
    if (num * this.unitPrice > this.money) this.notice('货币不足！');
    else if (!toolMgr.juageCanBuyAnnexsNum(content)) this.notice('当前背包物品预留空间不足！');
    else {
      data.buyInfo = { buyTimes: num };
      this.callback(data);
      this.btnCloseClick();
    }
  }
}

prefab(
  panel_confirmPurchaseDialog,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <Parchment title="" bindTitle="tittle" bindNode="sheet" name="sheet" width={620} height={690} onClose="closeClick">
      <node name="goodClick" width={150} height={150} pin={{ top: 122, centerX: 0 }} onClick="goodClick">
        <prefab is={item_goodsShelf} bind="goods" scale={1.5} />
      </node>
      <label
        bind="describe"
        {...onSheet.text}
        align="left"
        valign="top"
        lineHeight={32}
        width={510}
        height={128}
        overflow="shrink"
        pin={{ top: 292, centerX: 0 }}
      />
      <row gap={14} pin={{ top: 440, centerX: 0 }}>
        <LessButton />
        <edit
          bind="editBox"
          name="editBox"
          frame="UI/edit"
          focusFrame="UI/editFocus"
          width={130}
          height={72}
          size={32}
          ink={colors.ink}
          keyboard="number"
          allowed={/[0-9]/}
          maxLength={3}
          onEnd="onEditEnd"
        />
        <MoreButton />
        <WoodButton text={localized('panel_useProp.max')} width={120} onClick="top" />
      </row>
      <BuyButton />
    </Parchment>
  </node>,
);
