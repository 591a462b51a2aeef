/*
 * Shows what the next level costs and turns presses of the button into level-ups. A short tap asks
 * the server for one level or one breach. A longer press fills the bar in update and raises the
 * hero locally, level by level; endHold then reports the sum in one request, or takes everything
 * back if that fails. The cost, the counters and the copy of the hero's data belong to one press
 * and are set anew when it starts.
 */
import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { LabelColor } from '../../core/constants';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, type ProgressBar, prefab, stopTweens, tween } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { serverMgr } from '../../net/serverMgr';
import { Bar } from '../../widgets/bar';
import { colors } from '../../widgets/colors';
import { rims } from './HeroAttris';
import type { panel_hero } from './panel_hero';

/**
 * Ids of the two props that are spent: exp is paid with the first, a breach with the second.
 */
export const SEEDS = 9119;
const BREACH_STONES = 9120;
/** Milliseconds until a press raises level after level */
const HOLD_TIME = 500;
/**
 * Counts full bars: a frame of 0.02 seconds adds 0.2, so an empty bar takes five frames.
 */
const LEVELS_PER_SECOND = 10;
/** Of the bar above the costs */
const PROGRESS_Y = 58;

/** What it takes to leave a hero's level. */
function levelCost(hero: HeroRecord) {
  const { level, nowExp } = heroMgr.getDataDes();
  // Rows are stored from level 1 at index 0. The top level needs a row too, because the cost is
  // read before anyone asks whether the hero is at the top.
  const { UpExp, BreachUp } = cfgMgr.getData('HeroLevels')[hero.b[level] - 1]!;
  const space = heroMgr.getHeroSpace(hero);
  const whole = space * UpExp;
  // With space 2, UpExp 100 and 50 exp already in the hero, whole is 200, exp 150 and part 0.25. A
  // whole of 0 gives part 0 instead of a division by zero.
  return { exp: Math.max(0, whole - hero.b[nowExp]), breach: space * BreachUp, part: whole && hero.b[nowExp] / whole };
}

const own = (prop: number): number => dataMgr.getPropNumById(prop);

/**
 * Raises the hero: one level for a tap, level after level while the button is held. Some levels are only left by a breach,
 * which takes a tap of its own.
 */
export class HeroLevelUp extends Component {
  progress!: Node;
  level!: Label;
  maxLevel!: Label;
  bar!: ProgressBar;
  rate!: Label;
  exp!: Label;
  ownExp!: Label;
  expLine!: Node;
  breachLine!: Node;
  breach!: Label;
  ownBreach!: Label;
  costs!: Node;
  button!: Node;
  buttonLabel!: Label;
  halo!: Node;

  dialog!: panel_hero;
  private isHeld = false;
  /** Milliseconds */
  private holdTime = 0;
  /**
   * Whether the hold may take the next level: enough seeds, no breach due, and not at the top.
   */
  private isAllowed = false;
  /**
   * Set once the hold has begun to move the bar; from then on the release is no tap.
   */
  private hasStarted = false;
  private cost = { exp: 0, breach: 0 };
  /** What the hold has brought so far, and how the hero was before it */
  private upNum = 0;
  private addExp = 0;
  private before: HeroRecord['b'] = [];

  private get hero(): HeroRecord {
    return this.dialog.heroObserver.heroData;
  }

  private isHighest(): boolean {
    return this.hero.b[heroMgr.getDataDes().level] >= dataMgr.getHeroMaxLevel();
  }

  override onLoad(): void {
    this.button.onTouch({
      cursor: 'pointer',
      start: () => this.clickLevelUp(),
      end: () => this.clickLevelUpEnd(),
      cancel: () => this.clickLevelUpCancel(),
    });
  }

  /** The dialog closes, or shows another tab. */
  override onDisable(): void {
    // Levels already raised locally would otherwise never reach the server.
    this.endHold();
  }

  refreshUpLevel(): void {
    const { exp, breach, part } = levelCost(this.hero);
    const show = (need: Label, stock: Label, count: number, prop: number) => {
      need.text = toolMgr.fixNum(count);
      stock.text = toolMgr.fixNum(own(prop));
      const isEnough = count <= own(prop);
      stock.node.color = isEnough ? LabelColor.enough : LabelColor.notEnough;
      stock.outline = isEnough ? rims.more : rims.less;
    };
    show(this.exp, this.ownExp, exp, SEEDS);
    show(this.breach, this.ownBreach, breach, BREACH_STONES);
    this.breachLine.active = breach !== 0;
    // Two lines are smaller than one.
    this.expLine.scale = breach === 0 ? 1 : 0.74;
    this.expLine.y = breach === 0 ? 0 : 23;
    this.level.text = `${this.hero.b[heroMgr.getDataDes().level]}`;
    this.maxLevel.text = `/${dataMgr.getHeroMaxLevel()}`;
    this.buttonLabel.text = labelKit.text(breach === 0 ? 'panel_hero.levelUp' : 'panel_hero.breach');
    // At the top nothing is left to pay for, and the bar has all the room.
    this.progress.y = this.isHighest() ? 0 : PROGRESS_Y;
    this.costs.active = this.button.active = this.halo.active = !this.isHighest();
    // A fill still running from raiseOnce would overwrite the value set next.
    stopTweens(this.bar);
    this.showBar(this.isHighest() ? 1 : Math.min(1, part));
  }

  private showBar(part: number): void {
    this.bar.value = part;
    this.rate.text = this.isHighest() ? 'Max' : `${Math.floor(this.bar.value * 100)}%`;
  }

  clickSeeds(): void {
    this.dialog.clickPropFrom(SEEDS);
  }

  clickBreachStones(): void {
    this.dialog.clickPropFrom(BREACH_STONES);
  }

  // The button

  clickLevelUp(): void {
    stopTweens(this.button);
    tween(this.button).to(0.1, { scale: 0.9 }).start();
    // The button shrinks even while the dialog takes no clicks, but isHeld stays false, so the
    // release does nothing.
    if (!this.dialog.clickEnable) return;
    this.dialog.setClickEnable(false);
    this.isHeld = true;
    this.hasStarted = false;
    this.holdTime = this.upNum = this.addExp = 0;
    // A copy, because takeLevel changes the hero's array in place.
    this.before = [...this.hero.b];
    this.takeCost();
  }

  private takeCost(): void {
    this.cost = levelCost(this.hero);
    // Checked again after each level, so a hold stops at a level that needs a breach, and seeds
    // can't fall below zero.
    this.isAllowed = own(SEEDS) >= this.cost.exp && this.cost.breach === 0 && !this.isHighest();
  }

  clickLevelUpEnd(): void {
    // Read before the cancel, which clears isHeld. A hold that update has ended already, for
    // example at a breach, isn't a tap either.
    const isTap = this.isHeld && !this.hasStarted;
    this.clickLevelUpCancel();
    if (isTap) this.raiseOnce();
  }

  clickLevelUpCancel(): void {
    tween(this.button).delay(0.1).to(0.1, { scale: 1 }).start();
    this.endHold();
  }

  private raiseOnce(): void {
    const { exp, breach } = this.cost;
    if (this.isHighest() || own(SEEDS) < exp || own(BREACH_STONES) < breach) return;
    audioMgr.playOneShot(breach ? 'SE009' : 'SE008');
    const { heroPos } = this.dialog;
    this.dialog.change(
      (...answer) =>
        breach ? serverMgr.makeHeroBreachUp(heroPos, ...answer) : serverMgr.makeHeroLevelUp(heroPos, 1, exp, ...answer),
      (hero, { heroData }) => (hero.b = heroData.b),
      () => {
        // refreshHero sets the bar to the new level's part. The old value is put back so that the
        // bar first fills up to 1 and then drops to that rest.
        const { value } = this.bar;
        this.dialog.refreshHero();
        const rest = this.bar.value;
        this.bar.value = value;
        tween(this.bar)
          .to(0.15, { value: 1 })
          .call(() => this.showBar(rest))
          .start();
      },
    );
  }

  override update(seconds: number): void {
    if (!this.isHeld) return;
    this.holdTime += seconds * 1000;
    if (this.holdTime <= HOLD_TIME) return;
    // The release that follows finds isHeld false, so a long press never pays for a breach.
    if (!this.isAllowed) {
      this.endHold();
      return;
    }
    this.hasStarted = true;
    this.showBar(this.bar.value + LEVELS_PER_SECOND * seconds);
    if (this.bar.value >= 1) this.takeLevel();
  }

  /** Raises the hero at once; the server hears of it when the hold ends. */
  private takeLevel(): void {
    const { level, nowExp } = heroMgr.getDataDes();
    const { exp } = this.cost;
    audioMgr.playOneShot('SE008');
    this.hero.b[level]++;
    // The cost was only what the hero still lacked, so the exp it held is used up with it.
    this.hero.b[nowExp] = 0;
    this.upNum++;
    this.addExp += exp;
    dataMgr.refreshProps({ [SEEDS]: own(SEEDS) - exp });
    this.dialog.refreshHero();
    this.takeCost();
  }

  /** Ends a hold, and tells the server of the levels that it has brought. */
  endHold(): void {
    // Release, cancel, update and onDisable can all end the same hold; only the first gets past
    // here, so the levels are sent once.
    if (!this.isHeld) return;
    this.isHeld = false;
    this.dialog.setClickEnable(true);
    const { upNum, addExp, before, hero } = this;
    if (upNum === 0) {
      // The bar has moved without completing a level and must go back to the hero's real part.
      if (this.hasStarted) this.refreshUpLevel();
      return;
    }
    const { heroPos } = this.dialog;
    this.dialog.change(
      (success, failure) =>
        serverMgr.makeHeroLevelUp(heroPos, upNum, addExp, success, () => {
          // Written into the hero captured when the hold ended, since the dialog may show another
          // by now. The seeds are added to the present stock: levels for 150 and 200 give back
          // 350.
          Object.assign(hero.b, before);
          dataMgr.refreshProps({ [SEEDS]: own(SEEDS) + addExp });
          failure();
        }),
      (raised, { heroData }) => (raised.b = heroData.b),
      () => this.dialog.refreshHero(),
      () => this.dialog.refreshHero(),
    );
  }
}

const number = { bold: true, size: 34 } as const;

const Cost = ({ prop, bind, bindOwn, onClick }: { prop: number; bind: string; bindOwn: string; onClick: string }) => (
  <row gap={8} pin={{ left: 16, centerY: 0 }} onClick={onClick}>
    <sprite frame={`prop/${prop}`} width={62} height={62} />
    <label bind={bind} {...number} color={colors.ink} />
    <label text="/" size={28} color={colors.faded} />
    <label bind={bindOwn} {...number} outlineWidth={4} />
  </row>
);

prefab(
  HeroLevelUp,
  <node width={686} height={180}>
    <node bind="progress" width={686} height={50}>
      <row pin={{ left: 0, centerY: 0 }} cross="end">
        <label bind="level" size={38} bold color={colors.ink} />
        <label bind="maxLevel" size={26} color={colors.faded} />
      </row>
      <Bar bind="bar" bindText="rate" bar="UI/fillGold" width={580} pin={{ right: 0, centerY: 0 }} />
    </node>
    <sprite bindNode="costs" frame="UI/inset" width={366} height={96} pin={{ left: 0, bottom: 12 }}>
      <node bind="expLine" width={340} height={62} anchorX={0} x={-175}>
        <Cost prop={SEEDS} bind="exp" bindOwn="ownExp" onClick="clickSeeds" />
      </node>
      <node bind="breachLine" width={340} height={62} anchorX={0} x={-175} y={-23} scale={0.74}>
        <Cost prop={BREACH_STONES} bind="breach" bindOwn="ownBreach" onClick="clickBreachStones" />
      </node>
    </sprite>
    <sprite bindNode="halo" frame="UI/halo" width={372} height={176} x={192} y={-32} opacity={255} />
    <sprite
      bindNode="button"
      name="btn_levelUp"
      frame="UI/button"
      width={302}
      height={108}
      pin={{ right: 0, bottom: 6 }}
    >
      <label
        bind="buttonLabel"
        size={44}
        bold
        color={colors.cream}
        outline="#8F4D12"
        outlineWidth={5}
        width={260}
        height={70}
        overflow="shrink"
        y={3}
      />
    </sprite>
  </node>,
);
