import { audioMgr } from '../../core/audioMgr';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, prefab, type Sprite, stopTweens, tween, use } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { ButtonListener } from '../../widgets/ButtonListener';
import { onButton, onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { panel } from '../../widgets/panel';
import { Parchment } from '../../widgets/parchment';
import { Shade } from '../../widgets/shade';
import { ClickSound, WoodButton } from '../../widgets/textButton';

const MOST = 99;
/** The price when the player can pay it, and when he can't */
const paying = { color: '#FFF8ED', outline: '#A6563C' };
const short = { color: '#F51818', outline: '#501C0B' };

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
export class panel_accelerateDialog extends panel {
  sheet!: Node;
  timeLabel!: Label;
  numLabel!: Label;
  moneyIcon!: Sprite;
  price!: Label;

  data!: AccelerateRequest;
  num = 1;
  /** What the player has of the currency */
  money = 0;
  timeNow = 0;
  /** Units that the time left takes */
  nowNum = 0;
  timeOver = false;
  private time = 0;

  override onShow(request: AccelerateRequest): void {
    this.data = request;
    this.timeNow = request.timeNow;
    super.onShow();
    this.num = 1;
    this.time = 0;
    this.init();
  }

  protected override playShow(): void {
    stopTweens(this.sheet);
    this.sheet.scaleY = 0;
    tween(this.sheet).to(0.1, { scaleY: 1 }).start();
  }

  init(): void {
    const { moneyId } = this.data;
    this.moneyIcon.frame = resMgr.getPropSpriteFrame(moneyId) ?? null;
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
    this.timeNow = Math.max(0, this.timeNow - 1);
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
    this.num = Math.min(Math.max(this.num, 1), MOST);
    if (this.num > this.nowNum) {
      this.num = this.nowNum;
      this.notice('已到最大加速时间！');
    }
    const { color, outline } = Math.floor(this.money / unitPrice) >= this.num ? paying : short;
    this.price.node.color = color;
    this.price.outline = outline;
    this.numLabel.text = toolMgr.getTimeString(accelerateTimeOne * this.num);
    this.price.text = `${unitPrice * this.num}/${toolMgr.fixNum(this.money)}`;
  }

  onClickTouchAdd(): void {
    if (this.num >= MOST) return;
    audioMgr.playOneShot('SE006');
    this.num++;
    this.setEditNum();
  }

  onLongTouchAdd(): void {
    this.onClickTouchAdd();
  }

  onClickTouchSub(): void {
    if (this.num <= 1) return;
    audioMgr.playOneShot('SE006');
    this.num--;
    this.init();
  }

  onLongTouchSub(): void {
    if (this.num <= 1) return;
    audioMgr.playOneShot('SE006');
    this.num--;
    this.setEditNum();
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

  btnCloseClick(): void {
    if (!this.clickEnable) return;
    this.clickEnable = false;
    tween(this.sheet)
      .to(0.05, { scaleY: 0 })
      .call(() => {
        this.clickEnable = true;
        this.closeClick();
      })
      .start();
  }
}

/** Seconds until a finger that rests on plus or minus counts on, and between the counts */
const counting = { longClcikTime: 0.4, callbackInterval: 0.08 };

prefab(
  panel_accelerateDialog,
  <node pin="fill">
    <Shade onClick="btnCloseClick" />
    <Parchment title="加速" bindNode="sheet" name="sheet" width={600} height={520} onClose="btnCloseClick">
      <row gap={14} pin={{ top: 124, centerX: 0 }}>
        <sprite frame="UI/time" width={44} height={44} />
        <label bind="timeLabel" {...onSheet.title} size={44} />
      </row>
      <row gap={14} pin={{ top: 214, centerX: 0 }}>
        <WoodButton text={localized('panel_useProp.min')} width={104} onClick="down" sound="" />
        <sprite
          name="sub"
          frame="UI/minus"
          width={56}
          height={56}
          reach={10}
          with={use(ButtonListener, { ...counting, onClick: 'onClickTouchSub', onLongClick: 'onLongTouchSub' })}
        />
        <sprite frame="UI/edit" width={160} height={70}>
          <label bind="numLabel" {...onSheet.name} color={colors.ink} />
        </sprite>
        <sprite
          name="add"
          frame="UI/plus"
          width={56}
          height={56}
          reach={10}
          with={use(ButtonListener, { ...counting, onClick: 'onClickTouchAdd', onLongClick: 'onLongTouchAdd' })}
        />
        <WoodButton text={localized('panel_useProp.max')} width={104} onClick="top" sound="" />
      </row>
      <button
        name="sureBuy"
        frame="UI/button"
        width={400}
        height={92}
        pin={{ bottom: 44, centerX: 0 }}
        with={ClickSound}
        onClick="sureBuy"
      >
        <row gap={12} y={3}>
          <label {...onButton} size={32} with={localized('other.sure')} />
          <sprite bind="moneyIcon" width={44} height={44} />
          <label bind="price" bold size={32} outlineWidth={3} />
        </row>
      </button>
    </Parchment>
  </node>,
);
