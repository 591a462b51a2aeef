import { audioMgr } from '../core/audioMgr';
import { MOST_UNITS } from '../core/constants';
import { type Label, type Node, type Sprite, stopTweens, tween, use } from '../engine';
import { localized } from '../i18n/localizedLabel';
import { ButtonListener } from './ButtonListener';
import { onButton } from './captions';
import { panel } from './panel';
import { ClickSound } from './textButton';

/** The price when the player can pay it, and when he can't */
const paying = { color: '#FFF8ED', outline: '#A6563C' };
const short = { color: '#F51818', outline: '#501C0B' };

/** A dialog in which the player decides how many units he buys. Its layout has a `LessButton`, a `MoreButton` and a `BuyButton`. */
export abstract class QuantityPanel extends panel {
  sheet!: Node;
  currency!: Sprite;
  price!: Label;
  num = 1;
  /** What the player has of the currency */
  money = 0;

  /** Draws all anew, and ends with `setEditNum`. */
  abstract init(): void;
  /** Keeps the quantity within its bounds, and shows what it costs. */
  abstract setEditNum(): void;
  abstract sureBuy(): void;

  protected override playShow(): void {
    stopTweens(this.sheet);
    this.sheet.scaleY = 0;
    tween(this.sheet).to(0.1, { scaleY: 1 }).start();
  }

  protected showPrice(text: string, isPayable: boolean): void {
    const { color, outline } = isPayable ? paying : short;
    this.price.node.color = color;
    this.price.outline = outline;
    this.price.text = text;
  }

  onClickTouchAdd(): void {
    if (this.num >= MOST_UNITS) return;
    this.count(1);
    this.setEditNum();
  }

  onLongTouchAdd(): void {
    this.onClickTouchAdd();
  }

  onClickTouchSub(): void {
    if (this.num <= 1) return;
    this.count(-1);
    this.init();
  }

  onLongTouchSub(): void {
    if (this.num <= 1) return;
    this.count(-1);
    this.setEditNum();
  }

  private count(step: number): void {
    audioMgr.playOneShot('SE006');
    this.num += step;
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

export const LessButton = () => (
  <sprite
    name="sub"
    frame="UI/minus"
    width={56}
    height={56}
    reach={14}
    with={use(ButtonListener, { ...counting, onClick: 'onClickTouchSub', onLongClick: 'onLongTouchSub' })}
  />
);

export const MoreButton = () => (
  <sprite
    name="add"
    frame="UI/plus"
    width={56}
    height={56}
    reach={14}
    with={use(ButtonListener, { ...counting, onClick: 'onClickTouchAdd', onLongClick: 'onLongTouchAdd' })}
  />
);

/** Tells what the tap costs. */
export const BuyButton = () => (
  <button
    name="sureBuy"
    frame="UI/button"
    width={380}
    height={90}
    pin={{ bottom: 42, centerX: 0 }}
    with={ClickSound}
    onClick="sureBuy"
  >
    <row gap={12} y={3}>
      <label {...onButton} size={32} with={localized('other.sure')} />
      <sprite bind="currency" width={44} height={44} />
      <label bind="price" bold size={33} outlineWidth={3} />
    </row>
  </button>
);
