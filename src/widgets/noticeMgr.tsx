/** Tells the player something short: a line that goes away by itself, or a message that runs across the screen. */
import { managers, noticeType } from '../core/managers';
import {
  Component,
  instantiate,
  type Label,
  Node,
  prefab,
  type Sprite,
  stage,
  stopTweens,
  type Tween,
  tween,
  Widget,
} from '../engine';
import { languageMgr } from '../i18n/languageMgr';
import { takeCell } from './cells';
import { msgNode } from './msgNode';

type ToastType = noticeType.LOG | noticeType.NOTICE | noticeType.WARNING;

interface ToastLook {
  color: string;
  outline: string;
  plate: string;
  /** Height of the first one above the middle, in parts of the window's */
  anchor: number;
  /** How its plate comes and goes */
  play(plate: Node): Tween;
}

const looks: Record<ToastType, ToastLook> = {
  [noticeType.LOG]: {
    color: '#FFFFFF',
    outline: '#858585',
    plate: 'UI/toast',
    anchor: 0.3,
    play: (plate) => tween(plate).delay(2.5).to(1, { y: 200, opacity: 0 }),
  },
  [noticeType.WARNING]: {
    color: '#FFFFFE',
    outline: '#F80C0C',
    plate: 'UI/toast',
    anchor: 0.2,
    play: (plate) => tween(plate).delay(1).to(0.1, { scale: 1.1 }).to(0.1, { scale: 0.9 }).delay(3),
  },
  [noticeType.NOTICE]: {
    color: '#000000',
    outline: '#FFFFFF',
    plate: 'UI/toastLight',
    anchor: 0,
    play: (plate) => tween(plate).to(0.1, { scale: 1.1 }).to(0.1, { scale: 0.9 }).delay(3.3).to(1, { opacity: 0 }),
  },
};

/** From one line to the next, within a toast and from toast to toast. */
const STEP = 40;
/** A longer text is written smaller, so that its plate keeps a margin. */
const oneLine = { size: 36, lineHeight: STEP };
const moreLines = { size: 32, lineHeight: 36 };
/** Between the text and the ends of its plate, both together */
const MARGIN = 80;

/** A toast: the node keeps its place in the stack, its plate moves and fades. */
class item_notice extends Component {
  plate!: Sprite;
  label!: Label;
  lines = 1;

  init(text: string, { color, outline, plate }: ToastLook): void {
    const { label } = this;
    stopTweens(this.node);
    Object.assign(label, { text, outline, ...oneLine });
    if (this.countLines() > 1) Object.assign(label, moreLines);
    label.node.color = color;
    this.plate.frame = plate;
    Object.assign(this.plate.node, { opacity: 255, scale: 1, y: 0 });
    this.lines = this.countLines();
    this.plate.node.width = Math.min(stage.size.width, label.block.width + MARGIN);
    this.plate.node.height = STEP * this.lines + (this.lines > 1 ? 10 : 4);
  }

  private countLines(): number {
    const { block, lineHeight } = this.label;
    return Math.max(1, Math.round(block.height / lineHeight));
  }
}

const toast = prefab(
  item_notice,
  <node width={400} height={40}>
    <sprite bind="plate" frame="UI/toast">
      <label bind="label" {...oneLine} outline="#000000" width={700} height={100} overflow="shrink" />
    </sprite>
  </node>,
);

export class NoticeMgr {
  private initedTag = false;
  private readonly container = new Node('noticeContainer');
  private readonly pool: item_notice[] = [];
  /** On the screen now, oldest first */
  private readonly shown: Record<ToastType, item_notice[]> = {
    [noticeType.LOG]: [],
    [noticeType.NOTICE]: [],
    [noticeType.WARNING]: [],
  };
  /** The first one is running. */
  private readonly messages: { type: noticeType; text: string }[] = [];
  private strip: msgNode | null = null;

  /** Prepares the place above all scenes where notices show; once for the whole run. */
  init(): void {
    if (this.initedTag) return;
    console.log('NoticeMgr 正在进行初始化');
    this.initedTag = true;
    this.container.addComponent(Widget, { left: 0, right: 0, top: 0, bottom: 0 });
    this.container.parent = stage.root;
  }

  show(type: noticeType, text: string): void {
    if (!this.initedTag) {
      console.warn(' noticeMgr 尚未完成初始化,建议在游戏首场景完成初始化');
    } else if (type === noticeType.MSG || type === noticeType.FORCEMSG) {
      this.messages.push({ type, text });
      if (!this.strip) this.run();
    } else if (looks[type]) {
      this.showToast(type, languageMgr.translate(text));
    } else {
      console.warn(`unknow type of noticeType : ${type}`);
    }
  }

  /** The running message is done: the next one begins on the same strip. */
  msgOver(): void {
    this.messages.shift();
    if (this.messages.length > 0) {
      this.run();
      return;
    }
    this.strip?.recoverSelf();
    this.strip = null;
  }

  private run(): void {
    this.strip ??= takeCell(msgNode, this.container);
    const [{ type, text }] = this.messages;
    this.strip.show(type, text, () => this.msgOver());
  }

  private showToast(type: ToastType, text: string): void {
    const notice = this.pool.pop() ?? instantiate(toast).getComponent(item_notice)!;
    notice.node.parent = this.container;
    notice.init(text, looks[type]);
    this.shown[type].push(notice);
    notice.node.y = this.placeOf(type, notice);
    if (type === noticeType.LOG) this.arrange(type, 0.2);
    looks[type]
      .play(notice.plate.node)
      .call(() => this.recycle(type))
      .start();
  }

  /** All toasts of a type last equally long, so the one whose time is up is the oldest. */
  private recycle(type: ToastType): void {
    const notice = this.shown[type].shift()!;
    notice.node.parent = null;
    this.pool.push(notice);
    if (type !== noticeType.LOG) this.arrange(type, 0.1);
  }

  private arrange(type: ToastType, seconds: number): void {
    for (const notice of this.shown[type]) {
      tween(notice.node)
        .to(seconds, { y: this.placeOf(type, notice) })
        .start();
    }
  }

  /** New ones push the logs up, and queue below the others. */
  private placeOf(type: ToastType, notice: item_notice): number {
    const shown = this.shown[type];
    const order = shown.indexOf(notice);
    const isLog = type === noticeType.LOG;
    const between = isLog ? shown.slice(order + 1) : shown.slice(0, order);
    // Of several lines the one next to the anchor stands where a single one would.
    const lines = between.reduce((sum, each) => sum + each.lines, (notice.lines - 1) / 2);
    return looks[type].anchor * this.container.height + (isLog ? STEP : -STEP) * lines;
  }
}

export const noticeMgr = new NoticeMgr();
managers.noticeMgr = noticeMgr;
