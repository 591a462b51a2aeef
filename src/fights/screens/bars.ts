/** The bars under a hero, and the gauges of the two that keep count of something. Their trails move with each frame. */
import { methodsOf } from '../../core/methods';
import { clamp } from '../../engine';
import type { item_hero } from './item_hero';

/** Pixels of a full bar */
const FULL = 150;
/** By which a trail gets faster with each frame, in pixels */
const HURRY = 0.1;
/** Pixels of a gauge a second */
const GAUGE_SPEED = 100;

/** By hero: the parts that show a gauge, the height of a full one, and the buff with the count that it shows. */
const gauges = {
  10842: { node: 'wneduji', bar: 'wnedujiBar', full: 160, buff: 'P10842', count: 'beAttack' },
  10951: { node: 'nuqizhi', bar: 'nuqizhiBar', full: 158, buff: 'P10951', count: 'nuqi' },
} as const;

export const bars = methodsOf<item_hero>()({
  /** Fractions of the most hit points. What is lost or won trails behind. */
  setBlood(hpRate: number, shieldRate: number): void {
    if (hpRate > 1) console.error('血量比例错误');
    const width = this.sizeBars(hpRate, hpRate > 0 ? shieldRate : 0);
    if (width > this.blood.width) {
      this.bloodAddBlood.width = width;
      this.bloodBg.width = width;
      this.isAddBlood = true;
      this.curBloodSpeed1 = 0;
    } else {
      this.blood.width = width;
      this.bloodAddBlood.width = width;
      this.isDueBlood = true;
      this.curBloodSpeed2 = 0;
    }
  },

  setBloodNoProcess(hpRate: number, shieldRate = 0): void {
    const width = this.sizeBars(hpRate, shieldRate);
    for (const bar of [this.blood, this.bloodAddBlood, this.bloodBg]) bar.width = width;
  },

  /** Sizes the shield, which shows beyond the hit points, and gives the width for these. */
  sizeBars(hpRate: number, shieldRate: number): number {
    const hp = clamp(hpRate, 0, 1);
    const all = Math.max(1, hp + shieldRate);
    this.shield.width = shieldRate ? (FULL * (hp + shieldRate)) / all : 0;
    return (FULL * hp) / all;
  },

  setEnergy(rate: number): void {
    this.energy.width = FULL * Math.min(1, rate);
  },

  moveTrails(): void {
    const { blood, bloodAddBlood, bloodBg } = this;
    if (this.isAddBlood) {
      blood.width = Math.min(bloodAddBlood.width, blood.width + this.curBloodSpeed1);
      this.curBloodSpeed1 += HURRY;
      this.isAddBlood = blood.width < bloodAddBlood.width;
    }
    if (this.isDueBlood) {
      bloodBg.width = Math.max(blood.width, bloodBg.width - this.curBloodSpeed2);
      this.curBloodSpeed2 += HURRY;
      this.isDueBlood = bloodBg.width > blood.width;
    }
  },

  /** Shows the gauge of a hero that has one, empty. */
  specialHeroHandle(): void {
    const id = this.heroObj?.getHeroId();
    for (const [owner, { node, bar }] of Object.entries(gauges)) {
      this[node].active = owner === id;
      this[bar].height = 0;
    }
    this.wendu = 0;
  },

  wendujiHandle(seconds: number): void {
    const gauge = gauges[this.heroObj?.getHeroId() as '10842'];
    const buff = gauge && this.heroObj!.getBuffMaster()?.getBuff(gauge.buff);
    if (!buff) return;
    const target = gauge.full * Math.min(1, buff.getParam()[gauge.count] / buff.rowValue.calValue!);
    const step = GAUGE_SPEED * seconds;
    this.wendu = clamp(target, this.wendu - step, this.wendu + step);
    this[gauge.bar].height = this.wendu;
  },
});
