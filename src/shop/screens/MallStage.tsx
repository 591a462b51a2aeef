import { cfgMgr } from '../../core/cfgMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, type Node, prefab, stopTweens, type Touch, tween } from '../../engine';
import { fill } from '../../widgets/cells';
import { ClickSound } from '../../widgets/textButton';
import { getRecommended } from '../mall';
import { item_shopBig } from './item_shopBig';
import { StageLamp } from './StageLamp';

/** Width of a card */
const CARD = 666;
const SLIDE = 0.3;
/** Seconds after which the next one comes by itself */
const PATIENCE = 3.5;
/** A finger that moves less far only taps. */
const SWIPE = 15;

/** The mall's stage: recommended bundles play there one after another, and go round. */
export class MallStage extends Component {
  touchArea!: Node;
  row!: Node;
  clickNode!: Node;
  /** The curtains are shut once nothing plays any more. */
  showEndingNode!: Node;
  lamps!: Node;

  recozoneData: number[] = [];
  /** Which card plays */
  playing = 0;
  /** The last touch was a swipe, no tap. */
  isMove = false;
  /** Since the last touch or slide */
  private touchTime = 0;
  private isScorllOver = false;

  override onLoad(): void {
    this.touchArea.onTouch({
      first: true,
      start: () => {
        this.isMove = false;
        this.touchTime = 0;
      },
      move: (touch) => {
        this.touchTime = 0;
        if (stepOf(touch)) touch.take();
        if (touch.taker) this.row.x += touch.deltaX;
        this.lay();
      },
      end: (touch) => this.release(stepOf(touch)),
      // Whoever leaves the stage with his finger turns it the other way.
      cancel: (touch) => this.release(-stepOf(touch)),
    });
  }

  /** Begins anew with what is recommended now. */
  initCarousel(): void {
    stopTweens(this.row);
    this.row.x = this.playing = 0;
    this.isScorllOver = true;
    this.recozoneData = getRecommended();
    const rows = cfgMgr.getData('Bundles');
    fill(this.row, item_shopBig, this.recozoneData, (card, id) => {
      const row = rows[id]!;
      card.init(row.Discount ? 'reduce' : 'none', row, id);
    });
    this.expire();
    this.settle();
  }

  override update(seconds: number): void {
    this.expire();
    if (!this.isScorllOver) return;
    this.touchTime += seconds;
    if (this.touchTime > PATIENCE) this.clickRight1();
  }

  private get cards(): item_shopBig[] {
    return this.row.children.map((node) => node.getComponent(item_shopBig)!);
  }

  /** Counts down, and lets go of what has had its time. */
  private expire(): void {
    const now = new Date(dataMgr.getTime());
    const { cards } = this;
    for (const card of cards) card.refreshTime(now);
    const over = cards.filter((card) => card.getIsTimeOver());
    if (over.length === 0) return;
    for (const card of over) {
      const place = this.recozoneData.indexOf(Number(card.bundleID));
      this.recozoneData.splice(place, 1);
      if (place < this.playing) this.playing--;
      card.node.destroy();
    }
    this.settle();
  }

  private settle(): void {
    const count = this.recozoneData.length;
    this.playing = count ? this.playing % count : 0;
    this.clickNode.active = count > 1;
    this.showEndingNode.active = count === 0;
    this.showLamps();
    this.lay();
  }

  private showLamps(): void {
    fill(this.lamps, StageLamp, this.recozoneData, ({ node }, _id, i) => {
      node.color = i === this.playing ? '#FFFFFF' : '#AAAAAA';
    });
  }

  /** One stands on the stage; its neighbours wait in the wings. */
  private lay(): void {
    const { cards, row, playing } = this;
    cards.forEach(({ node }, i) => {
      const turn = (i - playing + cards.length) % cards.length;
      const isNext = turn === 1 && (cards.length > 2 || row.x <= 0);
      node.active = turn === 0 || (row.x !== 0 && (turn === 1 || turn === cards.length - 1));
      node.x = turn === 0 ? 0 : isNext ? CARD : -CARD;
    });
  }

  clickRight1(): void {
    this.touchTime = 0;
    this.slide(1);
  }

  clickLeft1(): void {
    this.touchTime = 0;
    this.slide(-1);
  }

  private slide(step: number): void {
    const count = this.recozoneData.length;
    stopTweens(this.row);
    if (count <= 1) {
      tween(this.row).to(SLIDE, { x: 0 }, 'smooth').start();
      return;
    }
    this.isScorllOver = false;
    this.playing = (this.playing + step + count) % count;
    // It goes on from where the finger has drawn it.
    this.row.x += step * CARD;
    this.lay();
    this.showLamps();
    tween(this.row)
      .to(SLIDE, { x: 0 }, 'smooth')
      .call(() => {
        this.isScorllOver = true;
        this.lay();
      })
      .start();
  }

  /** After a mere tap nothing plays by itself until somebody slides on. */
  private release(step: number): void {
    this.touchTime = 0;
    this.isMove = step !== 0;
    if (step) {
      this.slide(step);
      return;
    }
    this.isScorllOver = false;
    if (this.row.x === 0) return;
    tween(this.row)
      .to(0.15, { x: 0 }, 'smooth')
      .call(() => this.lay())
      .start();
  }
}

/** Cards that a finger has moved the stage on by: 1, −1, or 0 for a tap */
const stepOf = ({ startX, x }: Touch): number => (Math.abs(startX - x) > SWIPE ? Math.sign(startX - x) : 0);

const Arrow = ({ onClick, x, side }: { onClick: string; x: number; side: number }) => (
  <button name={onClick} frame="UI/round" width={70} height={70} x={x} reach={10} with={ClickSound} onClick={onClick}>
    <sprite frame="UI/arrow" scaleX={side} />
  </button>
);

prefab(
  MallStage,
  <node>
    <sprite frame="UI/stage" />
    <sprite frame="UI/curtains" />
    <mask bind="touchArea" width={CARD} height={420}>
      <node bind="row" y={-4} />
    </mask>
    <sprite bindNode="showEndingNode" frame="UI/curtainsShut" />
    <node bind="clickNode">
      <Arrow onClick="clickLeft1" x={-312} side={-1} />
      <Arrow onClick="clickRight1" x={312} side={1} />
    </node>
    <row bind="lamps" gap={18} y={-194} />
  </node>,
);
