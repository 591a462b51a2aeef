/** The mall's stage: recommended bundles play there one after another, and go round. */
import { cfgMgr } from '../core/cfgMgr';
import { methodsOf } from '../core/methods';
import { dataMgr } from '../core/store/dataMgr';
import { stopTweens, type Touch, tween } from '../engine';
import { fill } from '../widgets/cells';
import { getRecommended } from './mall';
import { item_shopBig } from './screens/item_shopBig';
import type { page_shoppingApp } from './screens/page_shoppingApp';
import { StageLamp } from './screens/StageLamp';

/** Width of a card */
export const STAGE = 666;
const SLIDE = 0.3;
/** Seconds after which the next one comes by itself */
const PATIENCE = 3.5;
/** A finger that moves less far only taps. */
const SWIPE = 15;

export const carousel = methodsOf<page_shoppingApp>()({
  initCarousel(): void {
    stopTweens(this.row);
    this.row.x = this.stageIndex = 0;
    this.isScorllOver = true;
    this.recozoneData = getRecommended();
    const rows = cfgMgr.getData('Bundles');
    fill(this.row, item_shopBig, this.recozoneData, (card, id) => {
      const row = rows[id]!;
      card.init(row.Discount ? 'reduce' : 'none', row, id);
    });
    this.expire(new Date(dataMgr.getTime()));
    this.settleStage();
  },

  bigCards(): item_shopBig[] {
    return this.row.children.map((node) => node.getComponent(item_shopBig)!);
  },

  /** Counts down, and lets go of what has had its time. */
  expire(now: Date): void {
    const cards = this.bigCards();
    for (const card of cards) card.refreshTime(now);
    const over = cards.filter((card) => card.getIsTimeOver());
    if (over.length === 0) return;
    for (const card of over) {
      const place = this.recozoneData.indexOf(Number(card.bundleID));
      this.recozoneData.splice(place, 1);
      if (place < this.stageIndex) this.stageIndex--;
      card.node.destroy();
    }
    this.settleStage();
  },

  settleStage(): void {
    const count = this.recozoneData.length;
    this.stageIndex = count ? this.stageIndex % count : 0;
    this.clickNode.active = count > 1;
    this.showEndingNode.active = count === 0;
    this.showLamps();
    this.layStage();
  },

  showLamps(): void {
    fill(this.lamps, StageLamp, this.recozoneData, ({ node }, _id, i) => {
      node.color = i === this.stageIndex ? '#FFFFFF' : '#AAAAAA';
    });
  },

  /** One stands on the stage; its neighbours wait in the wings. */
  layStage(): void {
    const cards = this.bigCards();
    cards.forEach(({ node }, i) => {
      const turn = (i - this.stageIndex + cards.length) % cards.length;
      const isNext = turn === 1 && (cards.length > 2 || this.row.x <= 0);
      node.active = turn === 0 || (this.row.x !== 0 && (turn === 1 || turn === cards.length - 1));
      node.x = turn === 0 ? 0 : isNext ? STAGE : -STAGE;
    });
  },

  clickRight1(): void {
    this.touchTime = 0;
    this.slideStage(1);
  },

  clickLeft1(): void {
    this.touchTime = 0;
    this.slideStage(-1);
  },

  slideStage(step: number): void {
    const count = this.recozoneData.length;
    stopTweens(this.row);
    if (count <= 1) {
      tween(this.row).to(SLIDE, { x: 0 }, 'smooth').start();
      return;
    }
    this.isScorllOver = false;
    this.stageIndex = (this.stageIndex + step + count) % count;
    // It goes on from where the finger has drawn it.
    this.row.x += step * STAGE;
    this.layStage();
    this.showLamps();
    tween(this.row)
      .to(SLIDE, { x: 0 }, 'smooth')
      .call(() => {
        this.isScorllOver = true;
        this.layStage();
      })
      .start();
  },

  hearStage(): void {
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
        this.layStage();
      },
      end: (touch) => this.leaveStage(stepOf(touch)),
      // Whoever leaves the stage with his finger turns it the other way.
      cancel: (touch) => this.leaveStage(-stepOf(touch)),
    });
  },

  /** After a mere tap nothing plays by itself until somebody slides on. */
  leaveStage(step: number): void {
    this.touchTime = 0;
    this.isMove = step !== 0;
    if (step) {
      this.slideStage(step);
      return;
    }
    this.isScorllOver = false;
    if (this.row.x === 0) return;
    tween(this.row)
      .to(0.15, { x: 0 }, 'smooth')
      .call(() => this.layStage())
      .start();
  },

  playStage(seconds: number): void {
    if (!this.isScorllOver) return;
    this.touchTime += seconds;
    if (this.touchTime > PATIENCE) this.clickRight1();
  },
});

/** Cards that a finger has moved the stage on by: 1, −1, or 0 for a tap */
const stepOf = ({ startX, x }: Touch): number => (Math.abs(startX - x) > SWIPE ? Math.sign(startX - x) : 0);
