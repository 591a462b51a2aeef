/** Drawing heroes: what a draw costs, when it is free, and what many draws earn. */

import { audioMgr } from '../../core/audioMgr';
import { Constant, DIAMONDS, LETTER } from '../../core/constants';
import { guideClick } from '../../core/eventMgr';
import { methodsOf } from '../../core/methods';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { DRAW_CYCLE } from '../../core/store/recruiting';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, prefab, type Sprite, tween } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { onButton, onPicture, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { whenWide } from '../../widgets/place';
import { Price } from '../../widgets/price';
import { type Words, wordsOf } from '../../widgets/words';
import type { page_recruit } from '../screens/page_recruit';

const MANY = 5;

/** How wide the milestones of a cycle lie side by side */
const LADDER = 1200;
/** So much of them is in sight, and where they begin: either half shows all of its milestones, and never half of one. */
const WINDOW = 750;
const START = -320;
/** From this milestone on the ladder shows its second half. */
const SECOND_HALF = 50;
/** Milestones from the fifth on may bring a hero. */
const FIRST_HERO = 4;

const priceOf = (draws: 'aDrawCost' | 'tenDrawCost'): number =>
  heroMgr.settings.HotelDrawHeroes.Settings[draws][DIAMONDS]!;

/** What the next single draw costs in diamonds: the first is free, the second costs half. Letters are never halved. */
function nextDraw(isUseLetter: boolean): { isFree: boolean; isHalf: boolean; price: number } {
  const { currentDrawTimes } = dataMgr.getHotelDrawHeroes();
  const isFree = currentDrawTimes === 0;
  const isHalf = currentDrawTimes === 1 && !isUseLetter;
  return { isFree, isHalf, price: isFree ? 0 : priceOf('aDrawCost') / (isHalf ? 2 : 1) };
}

export const draws = methodsOf<page_recruit>()({
  switchDrawHeroCardsItem(): void {
    this.isUseLetter = this.letterSwitch.checked;
    this.refreshDrawBtn();
  },

  refreshDrawBtn(): void {
    const { isUseLetter } = this;
    const { baodiSR, baodiSSR } = dataMgr.getHotelDrawHeroes();
    const { isFree, isHalf, price } = nextDraw(isUseLetter);
    const currency = isUseLetter ? LETTER : DIAMONDS;
    const [free] = languageMgr.getManyStateInfo('page_recruit', 'label');
    this.letterCount.text = `1/${dataMgr.getPropNumById(LETTER)}`;
    this.drawTen.show(isUseLetter ? MANY : priceOf('tenDrawCost'), currency);
    this.drawOne.show(isFree ? free! : isUseLetter ? 1 : price, isFree ? null : currency, isHalf);
    this.drawOne.dot.active = isFree;
    const [sr, ssr] = languageMgr.getManyStateInfo('page_recruit', 'draw');
    this.guarantee.text = `${baodiSR} ${sr}  ${baodiSSR} ${ssr}`;
  },

  drawHeroCardsOnce(): void {
    audioMgr.playOneShot('SE037');
    if (!this.clickEnable) return;
    const { isFree, isHalf, price } = nextDraw(this.isUseLetter);
    if (!this.canDraw(1, price, '您当前还没有艾丽卡的介绍信呢！')) return;
    if (isFree || isHalf) {
      this.ask(
        (...answer) => serverMgr.drawFreeHero(this.choosePoolType, this.choosePoolID, ...answer),
        ({ addHero }) => this.showDrawn([addHero]),
      );
    } else this.askForHeroes(1);
    guideClick();
  },

  drawHeroCardsTen(): void {
    audioMgr.playOneShot('SE037');
    if (!this.clickEnable) return;
    if (this.canDraw(MANY, priceOf('tenDrawCost'), '您的艾丽卡的介绍信似乎还不够！')) this.askForHeroes(MANY);
  },

  /** Tells the player what keeps him from drawing. */
  canDraw(count: number, price: number, noLetters: string): boolean {
    const isShort = this.isUseLetter
      ? dataMgr.getPropNumById(LETTER) < count
      : dataMgr.getPropNumById(DIAMONDS) < price;
    if (dataMgr.getAllHeroNum() + count > dataMgr.getMaxHeroNum()) this.notice('英雄仓库容量不足,请清理英雄!');
    else if (isShort) this.notice(this.isUseLetter ? noLetters : '钻石不够');
    else return true;
    return false;
  },

  askForHeroes(count: number): void {
    const prop = this.isUseLetter ? LETTER : DIAMONDS;
    this.ask(
      (...answer) => serverMgr.drawHeroCards(count, prop, this.choosePoolType, this.choosePoolID, ...answer),
      ({ addHeroes }) => this.showDrawn(addHeroes),
    );
  },

  /** Until all cards have turned the page takes no taps. */
  showDrawn(heroes: HeroRecord[]): void {
    this.clickEnable = false;
    this.addHeroes = heroes;
    this.tenHeroData = toolMgr.clone(heroes);
    this.drawFreeTime = dataMgr.getHotelDrawHeroes().lastFreeTime;
    this.refreshDrawBtn();
    this.refreshProgress();
    this.showDrawAni();
  },

  /** Counts down to the next free draw, and asks for it when it is due. */
  showFreeDrawTime(): void {
    const gap = heroMgr.settings.NewDrawHeroes.Settings.FreeDrawGapHour * Constant.A_HOUR_TIME;
    const left = gap - (dataMgr.getTime() - this.drawFreeTime);
    const isDrawn = dataMgr.getHotelDrawHeroes().currentDrawTimes !== 0;
    const [later] = languageMgr.getManyStateInfo('page_recruit', 'freeDrawTime');
    this.freeTime.text = isDrawn && left >= 0 ? `${toolMgr.countDown(left)} ${later}` : '';
    if (!isDrawn || left >= 0) return;
    this.askAside('resetFreeDrawHero', () => {
      this.drawFreeTime = dataMgr.getHotelDrawHeroes().lastFreeTime;
      this.refreshDrawBtn();
    });
  },

  // Milestones

  refreshProgress(): void {
    const { drawProgress, awards } = heroMgr.settings.NewDrawHeroes.Settings.extraAward;
    const { claimed, drawn } = countProgress();
    fill(this.milestones, Milestone, drawProgress, (cell, draws, i) => {
      cell.node.x = (draws / DRAW_CYCLE) * LADDER;
      cell.show(draws, awards[i]!, claimed, drawn);
      cell.onClaim = () => this.clickProgressReward(draws);
    });
    this.progressBar.width = Math.min(LADDER, (drawn / drawProgress.at(-1)!) * LADDER);
    const x = claimed >= SECOND_HALF ? -LADDER / 2 : 0;
    tween(this.ladder).to(0.5, { x }, 'smooth').start();
  },

  clickProgressReward(draws: number): void {
    const { claimed, drawn } = countProgress();
    if (!this.clickEnable || draws <= claimed || draws > drawn) return;
    const { drawProgress } = heroMgr.settings.NewDrawHeroes.Settings.extraAward;
    const index = drawProgress.indexOf(draws);
    // Those before it that still wait are claimed with it.
    const heroes = drawProgress.slice(FIRST_HERO, index + 1).filter((each) => each > claimed).length;
    if (heroes > 0 && dataMgr.getAllHeroNum() + heroes > dataMgr.getMaxHeroNum()) {
      this.notice('英雄仓库已满无法领取英雄,请先清理英雄仓库!');
      return;
    }
    this.ask(
      (...answer) => serverMgr.hotelGetExtraAward(index, ...answer),
      (reply) => {
        toolMgr.showReward(reply, true, undefined, true);
        this.refreshProgress();
        // Some earn letters.
        this.refreshDrawBtn();
      },
    );
  },
});

/** Milestone claimed last, and draws made, in the present cycle */
function countProgress(): { claimed: number; drawn: number } {
  const { drawAwardProgress, drawTimes } = dataMgr.getHotelDrawHeroes();
  const claimed = drawAwardProgress % DRAW_CYCLE;
  return { claimed, drawn: drawTimes - (drawAwardProgress - claimed) };
}

/** A number of draws, and what it earns. */
class Milestone extends Component {
  chest!: Sprite;
  prop!: Sprite;
  num!: Label;
  draws!: Label;
  received!: Node;
  canReceive!: Node;
  onClaim = (): void => {};

  show(draws: number, { ID, num }: { ID: number; num: number }, claimed: number, drawn: number): void {
    this.draws.text = String(draws);
    this.prop.frame = resMgr.getPropSpriteFrame(ID);
    this.num.text = `×${num}`;
    this.received.active = claimed >= draws;
    this.canReceive.active = claimed < draws && draws <= drawn;
    this.chest.frame = draws <= drawn ? 'UI/runeProGet' : 'UI/runeProUnGet';
  }
}

prefab(
  Milestone,
  <node width={110} height={150} onClick="onClaim">
    <sprite bindNode="canReceive" frame="UI/glow" scale={1.2} />
    <sprite bind="chest" width={64} height={64} />
    <sprite bindNode="received" frame="UI/tick" width={34} height={34} x={28} y={-16} />
    <row gap={4} y={62}>
      <sprite bind="prop" width={36} height={36} />
      <label bind="num" {...onPicture.text} size={24} />
    </row>
    <label bind="draws" {...onPicture.text} size={25} bold y={-52} />
  </node>,
);

/** What a draw costs, on its button. */
export class DrawPrice extends Component {
  price!: Price;
  half!: Label;
  halfMark!: Node;
  dot!: Node;

  show(price: string | number, prop: number | null, isHalf = false): void {
    this.price.show(price, prop);
    this.half.text = languageMgr.getManyStateInfo('total', 'halfPrice');
    this.halfMark.active = isHalf;
  }
}

prefab(
  DrawPrice,
  <node width={338} height={110}>
    <prefab is={Price} bind="price" y={-22} />
    <sprite bindNode="halfMark" frame="UI/discount" pin={{ right: 4, top: -28 }}>
      <label bind="half" {...onWood.text} bold width={64} height={36} overflow="shrink" x={8} />
    </sprite>
    <sprite bindNode="dot" frame="UI/redDot" pin={{ right: 2, top: -4 }} active={false} />
  </node>,
);

const DrawButton = ({ text, bind, onClick }: { text: Words; bind: string; onClick: string }) => (
  <button name={onClick} frame="UI/button" width={338} height={110} onClick={onClick}>
    <label {...wordsOf(text)} {...onButton} size={40} width={300} height={50} overflow="shrink" y={22} />
    <prefab is={DrawPrice} bind={bind} />
  </button>
);

/** All that belongs to drawing, below the table's middle */
export const DrawBlock = () => (
  <node bind="drawBlock" width={750} height={530} pin={{ bottom: 104, centerX: 0 }}>
    <sprite
      frame="UI/plaque"
      width={WINDOW - 10}
      height={176}
      pin={{ top: -3, centerX: 0 }}
      active={false}
      with={whenWide({ active: true })}
    />
    <mask width={WINDOW} height={170} pin={{ top: 0, centerX: 0 }} with={whenWide({ width: WINDOW - 18 })}>
      <node bind="ladder">
        <sprite frame="UI/track" width={LADDER + 16} height={20} x={START - 8} anchorX={0} />
        <sprite bindNode="progressBar" frame="UI/fillGold" height={12} x={START} anchorX={0} />
        <node bind="milestones" x={START} />
      </node>
    </mask>
    <label bind="guarantee" {...onPicture.text} size={27} color={colors.gold} pin={{ top: 186, centerX: 0 }} />
    <label
      bind="freeTime"
      {...onWood.text}
      color={colors.gold}
      align="left"
      width={228}
      height={36}
      overflow="shrink"
      pin={{ left: 60, top: 262 }}
    />
    <node width={250} height={80} pin={{ right: 30, top: 240 }}>
      <toggle
        bind="letterSwitch"
        name="letterSwitch"
        frame="UI/checkbox"
        mark="UI/checkboxOn"
        reach={24}
        x={-95}
        onChange="switchDrawHeroCardsItem"
      />
      <label
        with={localized('page_recruit.letter')}
        {...onPicture.text}
        size={24}
        color={colors.gold}
        anchorX={1}
        x={-126}
      />
      <sprite frame={`prop/${LETTER}`} width={44} height={44} x={-20} />
      <label bind="letterCount" {...onPicture.text} size={28} bold x={60} />
    </node>
    <row bind="drawButtons" gap={20} pin={{ bottom: 22, centerX: 0 }}>
      <DrawButton text={localized('page_recruit.recruitBtnOne')} bind="drawOne" onClick="drawHeroCardsOnce" />
      <DrawButton text={localized('page_recruit.recruitBtn')} bind="drawTen" onClick="drawHeroCardsTen" />
    </row>
  </node>
);
