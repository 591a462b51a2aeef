/*
 * Plays the washing of a hero's attributes: frames flash in search, numbers jump at random, then
 * the new value appears with a strip comparing old and new. WashAttris plans the whole run ahead
 * as delayed calls, and each washAttri only draws what it is told. The random numbers are mere
 * show, since the result is already in Wash.rolls when an animation starts. refreshAttriPanel ends
 * a run and puts the cells back to rest.
 */
import { heroDataDes, heroMgr } from '../../core/models/heroMgr';
import type { RolledAttri } from '../../core/models/heroRows';
import type { HeroRecord } from '../../core/records';
import { sum } from '../../core/sum';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { attriText, showGrade } from '../../heroes/attriTexts';
import { attriName } from '../../i18n/languageMgr';
import { onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { FLASHES, STEP, searchFor } from '../wash/search';

const COUNT = heroDataDes.a.length;
/** From the last jump of a number until its change shows */
const PAUSE = 0.5;
/**
 * From worst to best, because praise compares positions in this list.
 */
const grades = ['D', 'C', 'B', 'A', 'S', 'SS', 'SSS'];
const WELL_DONE = grades.indexOf('S');

export interface Wash {
  before: HeroRecord;
  /** The new rolls */
  rolls: number[];
  /** Between which rolls the numbers jump */
  range: [low: number, high: number];
}

/**
 * A roll without a grade becomes an empty text, which is not in the list: its position −1 lies
 * below WELL_DONE, so it is never praised.
 */
const gradeOf = (roll: number): string => heroMgr.countQuality(roll) ?? '';

/** The eight attributes of a hero who is washed, and how they change. */
export class WashAttris extends Component {
  rays!: Node;
  cells: washAttri[] = [];
  /** An attribute is found. */
  onFound = (_attribute: number): void => {};

  /** Shows what the hero has. */
  refreshAttriPanel(hero: HeroRecord): void {
    // Comes first, or jumps still pending would write over the values shown below.
    this.stop();
    this.rays.active = false;
    for (const cell of this.cells) cell.calm();
    this.showNow(hero);
  }

  showNow(hero: HeroRecord): void {
    this.cells.forEach((_, i) => this.showRoll(i, hero, hero.a));
  }

  stop(): void {
    this.cancelCalls();
    // The calls that would have switched these frames off were just cancelled, so it is done here.
    for (const { frame } of this.cells) frame.active = false;
  }

  private showRoll(attribute: number, hero: HeroRecord, rolls: number[]): void {
    this.cells[attribute]!.show(heroDataDes.a[attribute]!, valueBy(attribute, hero, rolls));
  }

  private at(seconds: number, call: () => void): void {
    // A delay of zero runs at once instead of through the timer, so the first jump shows
    // immediately.
    if (seconds > 0) this.after(seconds, call);
    else call();
  }

  private flash(attribute: number, seconds: number): void {
    const { frame } = this.cells[attribute]!;
    frame.active = true;
    this.after(seconds, () => (frame.active = false));
  }

  /** Looks for the attribute that was washed, and lets its number jump. None was if all rolls are as before. */
  showAttriRandom(wash: Wash, done: () => void): void {
    // Gives −1 when nothing changed. The search still runs and done is still called, but no number
    // jumps and nothing is praised.
    const washed = wash.rolls.findIndex((roll, i) => roll !== wash.before.a[i]);
    searchFor(washed, COUNT, this, (place) => this.flash(place, STEP));
    const found = STEP * (FLASHES - 1);
    const jumps = 6;
    if (washed >= 0) {
      this.after(found, () => {
        this.cells[washed]!.frame.active = true;
        this.onFound(washed);
      });
      this.after(found + 0.7, () => this.attriNumJump(wash, washed, jumps));
    }
    // Counted so that it falls together with the change shown by attriNumJump: search, 0.7 of
    // rest, six jumps, then PAUSE. The order of the two does not matter, because showChange and
    // shine touch different nodes.
    this.after(found + 0.7 + STEP * jumps + PAUSE, () => {
      if (washed >= 0) this.praise(wash, [washed]);
      done();
    });
  }

  /** All numbers jump, and settle one after another. */
  allAttriNumJump(wash: Wash, done: () => void): void {
    // Each attribute jumps three times more than the one before it, which makes them settle in
    // order.
    const jumpsOf = (attribute: number) => FLASHES + 3 * attribute;
    for (let round = 0; round < jumpsOf(COUNT - 1); round++) {
      // How many attributes have stopped by this round: none before FLASHES, one at FLASHES, two
      // at FLASHES + 3. This must agree with jumpsOf, or settled cells would go on flashing.
      const settled = round < FLASHES ? 0 : Math.floor((round - FLASHES) / 3) + 1;
      this.at(STEP * round, () => {
        const free = this.cells.map((_, place) => place).slice(settled);
        // Flashes half of the unsettled cells, rounded down: 4 of 8, 3 of 7, none when one is
        // left. Splicing takes each out of the list, so none is drawn twice in a round. The 0.01
        // switches a frame off before the next round may light it again.
        for (let i = Math.floor(free.length / 2); i > 0; i--) {
          this.flash(free.splice(Math.floor(free.length * Math.random()), 1)[0]!, STEP - 0.01);
        }
      });
    }
    this.cells.forEach((cell, i) => {
      this.attriNumJump(wash, i, jumpsOf(i));
      this.after(STEP * jumpsOf(i) + PAUSE, () => {
        this.flash(i, STEP);
        cell.blink(STEP);
        this.onFound(i);
      });
    });
    this.after(STEP * jumpsOf(COUNT - 1) + PAUSE, () => {
      this.praise(wash, [...this.cells.keys()]);
      done();
    });
  }

  private attriNumJump(wash: Wash, attribute: number, times: number): void {
    // A copy, so the hero's record keeps its rolls. Each attribute has its own, and its jumps
    // leave the others at their old rolls.
    const rolls = [...wash.before.a];
    const [low, high] = wash.range;
    for (let i = 0; i < times; i++) {
      this.at(STEP * i, () => {
        // Low can come up, high cannot: between 10 and 20 a random 0.37 gives 13.
        rolls[attribute] = Math.floor(low + (high - low) * Math.random());
        this.showRoll(attribute, wash.before, rolls);
      });
    }
    this.after(STEP * times + PAUSE, () => this.showAttriChange(wash, attribute));
  }

  private showAttriChange({ before, rolls }: Wash, attribute: number): void {
    // Both amounts are counted from the same earlier record, so the difference comes from the
    // rolls alone.
    this.cells[attribute]!.showChange(valueBy(attribute, before, before.a), valueBy(attribute, before, rolls));
  }

  /** The best result shines, if it is good and no loss. */
  private praise({ before, rolls }: Wash, washed: number[]): void {
    // Picks the highest new roll, not the greatest gain, and the earlier one on a tie. The list
    // must not be empty. If that roll is below S or lower than before, nothing shines, even if
    // another attribute improved.
    const best = washed.reduce((a, b) => (rolls[b]! > rolls[a]! ? b : a));
    if (grades.indexOf(gradeOf(rolls[best]!)) < WELL_DONE || rolls[best]! < before.a[best]!) return;
    this.rays.active = true;
    this.cells[best]!.shine();
  }
}

interface Value {
  amount: number;
  roll: number;
}

function valueBy(attribute: number, hero: HeroRecord, rolls: number[]): Value {
  // Amounts depend on the hero as well as on the roll, so they are counted anew for the rolls
  // given.
  const attris = heroMgr.countAttris(hero, heroMgr.getHeroRow(hero), rolls);
  return { amount: attris[heroDataDes.a[attribute]!], roll: rolls[attribute]! };
}

/** On dark wood grades are lighter. */
const lightGrades: Record<string, string> = {
  D: '#B9BEC4',
  C: '#7FD97B',
  B: '#86B4FF',
  A: '#E58CF5',
  S: '#F0CE5A',
  SS: '#F5A45C',
  SSS: '#FF7F73',
};
const STRIP = { shown: -38, hidden: -10 };
const RAISED = 24;

/** One attribute; under it stands for a while how it has changed. */
class washAttri extends Component {
  plate!: Sprite;
  icon!: Sprite;
  texts!: Node;
  text!: Label;
  value!: Label;
  grade!: Label;
  frame!: Node;
  strip!: Node;
  change!: Node;
  oldValue!: Label;
  oldGrade!: Label;
  arrow!: Sprite;
  newValue!: Label;
  newGrade!: Label;
  /**
   * Remembered by show, which therefore has to run before showChange.
   */
  private key: RolledAttri = 'HP';

  show(key: RolledAttri, { amount, roll }: Value): void {
    this.key = key;
    this.icon.frame = `shuxin/${key}`;
    this.text.text = attriName(key);
    this.value.text = attriText(key, amount);
    showGrade(this.grade, roll);
  }

  /** No change shows any more. */
  calm(): void {
    stopTweens(this.node);
    this.node.scale = 1;
    this.plate.frame = 'UI/inset';
    this.plate.node.opacity = 130;
    this.texts.y = 0;
    this.texts.active = true;
    this.strip.active = this.frame.active = false;
  }

  showChange(old: Value, next: Value): void {
    // The cell itself already takes the new value; the old one remains only in the strip.
    this.show(this.key, next);
    this.oldValue.text = attriText(this.key, old.amount);
    this.newValue.text = attriText(this.key, next.amount);
    showGrade(this.oldGrade, old.roll, lightGrades);
    showGrade(this.newGrade, next.roll, lightGrades);
    // An equal roll counts as better and gets the green arrow.
    const isBetter = next.roll >= old.roll;
    this.arrow.node.angle = isBetter ? 0 : 180;
    this.arrow.node.color = isBetter ? '#7BE04A' : '#FF6A5A';
    const { strip, change } = this;
    stopTweens(strip);
    strip.active = true;
    // Shrinks the row when its parts are wider than 310, which leaves 10 at each side of the
    // strip: a total of 400 gives 0.775. It is measured after the texts are set and never
    // enlarges.
    change.scale = Math.min(1, 310 / sum(change.children.map(({ width }) => width)));
    strip.y = STRIP.hidden;
    strip.opacity = 0;
    // Two tweens run side by side: the strip slides for 0.3 while it fades in from 0.1 on, and
    // both end together.
    tween(strip).to(0.3, { y: STRIP.shown }, 'smooth').start();
    tween(strip).delay(0.1).to(0.2, { opacity: 255 }).start();
    tween(this.texts).to(0.3, { y: RAISED }, 'smooth').start();
  }

  blink(seconds: number): void {
    this.texts.active = false;
    this.after(seconds, () => (this.texts.active = true));
  }

  shine(): void {
    this.plate.frame = 'UI/washed';
    this.plate.node.opacity = 255;
    this.frame.active = false;
    // The rays' mask is child 0 and the cells follow, so COUNT is the last index. The enlarged
    // cell is then drawn above its neighbours.
    this.node.siblingIndex = COUNT;
    tween(this.node).to(0.12, { scale: 1.1 }, 'quadOut').to(0.12, { scale: 1.04 }).start();
  }
}

const small = { size: 24, bold: true, height: 32 } as const;

prefab(
  washAttri,
  <node width={342} height={138}>
    <sprite bind="plate" frame="UI/inset" pin="fill" />
    <node bind="texts" width={342} height={138}>
      <sprite bind="icon" width={62} height={62} x={-126} />
      <label bind="text" {...onSheet.note} align="left" width={140} height={32} overflow="shrink" x={-8} y={24} />
      <label
        bind="value"
        size={42}
        bold
        color={colors.ink}
        align="left"
        width={140}
        height={50}
        overflow="shrink"
        x={-8}
        y={-16}
      />
      <label bind="grade" size={36} bold width={118} height={50} overflow="shrink" x={110} />
    </node>
    <sprite bindNode="strip" frame="UI/track" width={330} height={44} active={false}>
      <row bind="change" gap={2}>
        <label bind="oldValue" {...small} bold={false} color="#E8DCC4" />
        <label bind="oldGrade" {...small} />
        <sprite bind="arrow" frame="UI/trend" scale={0.8} />
        <label bind="newValue" {...small} size={28} color="#FFFFFF" />
        <label bind="newGrade" {...small} />
      </row>
    </sprite>
    <sprite bindNode="frame" frame="UI/chosen" pin={{ left: -4, right: -4, top: -4, bottom: -4 }} active={false} />
  </node>,
);

// Cells are bound in the order of heroDataDes.a, so one index serves for both. They stand in two
// columns: index 0 at (-176, 225), index 7 at (176, -225).
prefab(
  WashAttris,
  <node width={700} height={610}>
    <mask width={702} height={690} y={38}>
      <sprite bindNode="rays" frame="effect/rays" color="#FFC23A" scale={2.6} opacity={110} active={false} />
    </mask>
    {heroDataDes.a.map((_, i) => (
      <prefab is={washAttri} bind="cells" x={((i % 2) - 0.5) * 352} y={(1.5 - Math.floor(i / 2)) * 150} />
    ))}
  </node>,
);
