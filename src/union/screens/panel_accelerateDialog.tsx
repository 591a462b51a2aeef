import { audioMgr } from '../../core/audioMgr';
import { MOST_UNITS } from '../../core/constants';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { clamp, type Label, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { Parchment } from '../../widgets/parchment';
import { BuyButton, LessButton, MoreButton, QuantityPanel } from '../../widgets/quantityPanel';
import { Shade } from '../../widgets/shade';
import { WoodButton } from '../../widgets/textButton';

/** What is hurried, and what that costs. */
export interface AccelerateRequest {
  /** Seconds that are left */
  timeNow: number;
  /** The currency */
  moneyId: number | string;
  /** Seconds that one unit saves, and its price */
  accelerateTimeOne: number;
  unitPrice: number;
  /** Hears what was decided, in `buyInfo`, and buys it. The dialog closes by itself. */
  callback: (request: AccelerateRequest) => void;
  buyInfo?: { buyTimes: number };
}

/** Sells time in units. Its opener buys them. */
export class panel_accelerateDialog extends QuantityPanel {
  timeLabel!: Label;
  numLabel!: Label;

  data!: AccelerateRequest;
  timeNow = 0;
  /** Units that the time left takes */
  nowNum = 0;
  timeOver = false;
  private time = 0;
  private endTime = 0;

  override onShow(request: AccelerateRequest): void {
    this.data = request;
    this.timeNow = request.timeNow;
    this.endTime = dataMgr.getTime() + 1000 * request.timeNow;
    super.onShow();
    this.num = 1;
    this.time = 0;
    this.init();
  }

  init(): void {
    const { moneyId } = this.data;
    this.currency.frame = resMgr.getPropSpriteFrame(moneyId);
    this.money = dataMgr.getPropNumById(Number(moneyId));
    this.countNeeded();
    this.setEditNum();
    this.refreshTimeNow();
  }

  private countNeeded(): void {
    this.nowNum = Math.ceil(this.timeNow / this.data.accelerateTimeOne);
  }

  override update(seconds: number): void {
    this.time += seconds;
    if (this.time <= 1) return;
    this.time -= 1;
    // While the game is out of sight no frame counts the seconds.
    const left = Math.ceil((this.endTime - dataMgr.getTime()) / 1000);
    this.timeNow = Math.max(0, Math.min(this.timeNow - 1, left));
    this.refreshTimeNow();
  }

  refreshTimeNow(): void {
    this.timeLabel.text = toolMgr.getTimeString(this.timeNow);
    this.timeOver = this.timeNow <= 0;
    if (this.timeOver) this.notice('已结束！');
    else this.countNeeded();
  }

  /** Keeps the units within their bounds, and shows the time that they save and what they cost. */
  setEditNum(): void {
    const { accelerateTimeOne, unitPrice } = this.data;
    this.num = clamp(this.num, 1, MOST_UNITS);
    if (this.num > this.nowNum) {
      this.num = this.nowNum;
      this.notice('已到最大加速时间！');
    }
    this.numLabel.text = toolMgr.getTimeString(accelerateTimeOne * this.num);
    const cost = unitPrice * this.num;
    this.showPrice(`${cost}/${toolMgr.fixNum(this.money)}`, cost <= this.money);
  }

  /** As much as the player can pay, and as is needed */
  top(): void {
    audioMgr.playOneShot('SE006');
    if (!this.clickEnable) return;
    this.num = Math.min(Math.floor(this.money / this.data.unitPrice), this.nowNum);
    this.setEditNum();
  }

  down(): void {
    audioMgr.playOneShot('SE006');
    if (!this.clickEnable) return;
    this.num = 1;
    this.setEditNum();
  }

  sureBuy(): void {
    if (!this.clickEnable) return;
    if (this.num * this.data.unitPrice > this.money) {
      this.notice('货币不足！');
      return;
    }
    if (this.timeOver) this.notice('已结束！');
    else {
      this.data.buyInfo = { buyTimes: this.num };
      this.data.callback(this.data);
    }
    this.btnCloseClick();
  }
}

prefab(
  panel_accelerateDialog,
  <node pin="fill">
    <Shade onClick="btnCloseClick" />
    <Parchment
      title={localized('page_battlePass.hurry')}
      bindNode="sheet"
      name="sheet"
      width={600}
      height={520}
      onClose="btnCloseClick"
    >
      <row gap={14} pin={{ top: 124, centerX: 0 }}>
        <sprite frame="UI/time" width={44} height={44} />
        <label bind="timeLabel" {...onSheet.title} size={44} />
      </row>
      <row gap={14} pin={{ top: 214, centerX: 0 }}>
        <WoodButton text={localized('panel_useProp.min')} width={104} onClick="down" sound="" />
        <LessButton />
        <sprite frame="UI/edit" width={160} height={70}>
          <label bind="numLabel" {...onSheet.name} color={colors.ink} />
        </sprite>
        <MoreButton />
        <WoodButton text={localized('panel_useProp.max')} width={104} onClick="top" sound="" />
      </row>
      <BuyButton />
    </Parchment>
  </node>,
);
