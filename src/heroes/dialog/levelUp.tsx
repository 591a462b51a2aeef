/** Raises a hero: one level for a tap, level after level while the button is held. Some are only left by a breach. */
import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { BREACH_STONES, CURRENCY_ID, LabelColor } from '../../core/constants';
import { methodsOf } from '../../core/methods';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Label, stopTweens, tween } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { serverMgr } from '../../net/serverMgr';
import { Bar } from '../../widgets/bar';
import { onButton, onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { swell } from '../../widgets/popIn';
import type { panel_hero } from '../screens/panel_hero';

const SEEDS = CURRENCY_ID.HERO_EXP;
/** Seconds until a press raises level after level */
const HOLD_TIME = 0.5;
const LEVELS_PER_SECOND = 10;
/** Of the bar above the costs */
const PROGRESS_Y = 58;
/** Scale of the costs where there are two */
const SMALL = 0.74;

/** What it takes to leave a hero's level, and how much of that the hero has learnt. */
function levelCost(hero: HeroRecord) {
  const { level, nowExp } = heroMgr.getDataDes();
  const { UpExp, BreachUp } = cfgMgr.getData('HeroLevels')[hero.b[level] - 1]!;
  const space = heroMgr.getHeroSpace(hero);
  const whole = space * UpExp;
  return { exp: Math.max(0, whole - hero.b[nowExp]), breach: space * BreachUp, part: whole && hero.b[nowExp] / whole };
}

/** A finger on the button. */
export interface Press {
  seconds: number;
  /** Of the next level */
  cost: ReturnType<typeof levelCost>;
  hasStarted: boolean;
  /** What it has brought so far, and how the hero was before it */
  upNum: number;
  addExp: number;
  before: HeroRecord['b'];
}

const own = (prop: number): number => dataMgr.getPropNumById(prop);

function showCost(need: Label, stock: Label, count: number, prop: number): void {
  const isEnough = count <= own(prop);
  need.text = toolMgr.fixNum(count);
  stock.text = toolMgr.fixNum(own(prop));
  stock.node.color = isEnough ? LabelColor.enough : LabelColor.notEnough;
}

export const levelUp = methodsOf<panel_hero>()({
  isHighest(): boolean {
    return this.heroObserver.heroData.b[heroMgr.getDataDes().level] >= dataMgr.getHeroMaxLevel();
  },

  refreshUpLevel(): void {
    const { heroData } = this.heroObserver;
    const { exp, breach, part } = levelCost(heroData);
    this.showLevelCosts(exp, breach);
    this.levelNow.text = `${heroData.b[heroMgr.getDataDes().level]}`;
    this.levelMost.text = `/${dataMgr.getHeroMaxLevel()}`;
    this.levelUpLabel.text = labelKit.text(breach > 0 ? 'panel_hero.breach' : 'panel_hero.levelUp');
    // At the top nothing is left to pay for, and the bar has all the room.
    const isHighest = this.isHighest();
    this.levelProgress.y = isHighest ? 0 : PROGRESS_Y;
    this.levelCosts.active = this.btnLevelUp.active = this.levelUpHalo.active = !isHighest;
    stopTweens(this.levelBar);
    this.showLevelBar(isHighest ? 1 : Math.min(1, part));
  },

  /** Two lines are smaller than one. */
  showLevelCosts(exp: number, breach: number): void {
    showCost(this.exp, this.ownExp, exp, SEEDS);
    showCost(this.breach, this.ownBreach, breach, BREACH_STONES);
    this.breachLine.active = breach > 0;
    this.expLine.scale = breach > 0 ? SMALL : 1;
    this.expLine.y = breach > 0 ? 23 : 0;
  },

  showLevelBar(part: number): void {
    this.levelBar.value = part;
    this.levelRate.text = this.isHighest() ? 'Max' : `${Math.floor(this.levelBar.value * 100)}%`;
  },

  clickSeeds(): void {
    this.clickPropFrom(SEEDS);
  },

  clickBreachStones(): void {
    this.clickPropFrom(BREACH_STONES);
  },

  // The button

  clickLevelUp(): void {
    stopTweens(this.btnLevelUp);
    tween(this.btnLevelUp).to(0.1, { scale: 0.9 }).start();
    if (!this.clickEnable) return;
    this.setClickEnable(false);
    const { heroData } = this.heroObserver;
    this.press = {
      seconds: 0,
      cost: levelCost(heroData),
      hasStarted: false,
      upNum: 0,
      addExp: 0,
      before: [...heroData.b],
    };
  },

  clickLevelUpEnd(): void {
    const { press } = this;
    this.clickLevelUpCancel();
    if (press && !press.hasStarted) this.raiseOnce(press);
  },

  clickLevelUpCancel(): void {
    tween(this.btnLevelUp).delay(0.1).to(0.1, { scale: 1 }).start();
    this.endPress();
  },

  /** What is lacking stands there in red; nothing more is said. */
  raiseOnce({ cost: { exp, breach } }: Press): void {
    if (this.isHighest() || own(SEEDS) < exp || own(BREACH_STONES) < breach) return;
    audioMgr.playOneShot(breach ? 'SE009' : 'SE008');
    const { pos } = this;
    this.change(
      (...answer) =>
        breach ? serverMgr.makeHeroBreachUp(pos, ...answer) : serverMgr.makeHeroLevelUp(pos, 1, exp, ...answer),
      ({ heroData }) => heroData,
      () => {
        const { value } = this.levelBar;
        this.showGrowth();
        this.refreshHero();
        const rest = this.levelBar.value;
        this.levelBar.value = value;
        tween(this.levelBar)
          .to(0.15, { value: 1 })
          .call(() => this.showLevelBar(rest))
          .start();
      },
    );
  },

  /** The hero himself swells with each level, and its number leaps out. */
  showGrowth(): void {
    swell(this.figure);
    const { node } = this.levelNow;
    node.squeeze = 1.7;
    tween(node).to(0.25, { squeeze: 1 }, 'quintOut').start();
  },

  /** Counts the time of a press, which becomes a hold. */
  keepPressing(seconds: number): void {
    const { press } = this;
    if (!press) return;
    press.seconds += seconds;
    if (press.seconds <= HOLD_TIME) return;
    const { exp, breach } = press.cost;
    if (own(SEEDS) < exp || breach > 0 || this.isHighest()) {
      this.endPress();
      return;
    }
    press.hasStarted = true;
    this.showLevelBar(this.levelBar.value + LEVELS_PER_SECOND * seconds);
    if (this.levelBar.value >= 1) this.takeLevel(press);
  },

  /** Raises the hero at once; the server hears of it when the hold ends. */
  takeLevel(press: Press): void {
    const { level, nowExp } = heroMgr.getDataDes();
    const { heroData } = this.heroObserver;
    const { exp } = press.cost;
    audioMgr.playOneShot('SE008');
    heroData.b[level]++;
    heroData.b[nowExp] = 0;
    press.upNum++;
    press.addExp += exp;
    dataMgr.refreshProps({ [SEEDS]: own(SEEDS) - exp });
    this.showGrowth();
    this.refreshHero();
    press.cost = levelCost(heroData);
  },

  /** Ends a press, and tells the server of the levels that a hold has brought. */
  endPress(): void {
    const { press, pos } = this;
    if (!press) return;
    this.press = null;
    this.setClickEnable(true);
    const { upNum, addExp, before } = press;
    if (upNum === 0) {
      if (press.hasStarted) this.refreshUpLevel();
      return;
    }
    const { heroData } = this.heroObserver;
    this.change(
      (success, failure) =>
        serverMgr.makeHeroLevelUp(pos, upNum, addExp, success, () => {
          Object.assign(heroData.b, before);
          dataMgr.refreshProps({ [SEEDS]: own(SEEDS) + addExp });
          failure();
        }),
      (reply) => reply.heroData,
      () => this.refreshHero(),
      () => this.refreshHero(),
    );
  },
});

const number = { bold: true, size: 34 } as const;

const Cost = ({ prop, bind, bindOwn, onClick }: { prop: number; bind: string; bindOwn: string; onClick: string }) => (
  <row gap={8} pin={{ left: 16, centerY: 0 }} onClick={onClick}>
    <sprite frame={`prop/${prop}`} width={62} height={62} />
    <label bind={bind} {...number} color={colors.ink} />
    <label text="/" {...onSheet.note} />
    <label bind={bindOwn} {...number} outline={colors.rim} outlineWidth={3} />
  </row>
);

export const LevelUp = () => (
  <node bind="levelView" width={686} height={180} pin={{ bottom: 22, centerX: 0 }}>
    <node bind="levelProgress" width={686} height={50}>
      <row pin={{ left: 0, centerY: 0 }} cross="end">
        <label bind="levelNow" {...onSheet.title} />
        <label bind="levelMost" {...onSheet.note} lineHeight={40} />
      </row>
      <Bar bind="levelBar" bindText="levelRate" bar="UI/fillGold" width={580} pin={{ right: 0, centerY: 0 }} />
    </node>
    <sprite bindNode="levelCosts" frame="UI/inset" width={366} height={96} pin={{ left: 0, bottom: 12 }}>
      <node bind="expLine" width={340} height={62} anchorX={0} x={-175}>
        <Cost prop={SEEDS} bind="exp" bindOwn="ownExp" onClick="clickSeeds" />
      </node>
      <node bind="breachLine" width={340} height={62} anchorX={0} x={-175} y={-23} scale={SMALL}>
        <Cost prop={BREACH_STONES} bind="breach" bindOwn="ownBreach" onClick="clickBreachStones" />
      </node>
    </sprite>
    <sprite bindNode="levelUpHalo" frame="UI/halo" width={372} height={176} x={192} y={-32} opacity={255} />
    <sprite
      bindNode="btnLevelUp"
      name="btn_levelUp"
      frame="UI/button"
      width={302}
      height={108}
      pin={{ right: 0, bottom: 6 }}
    >
      <label
        bind="levelUpLabel"
        {...onButton}
        size={44}
        outlineWidth={5}
        width={260}
        height={70}
        overflow="shrink"
        y={3}
      />
    </sprite>
  </node>
);
