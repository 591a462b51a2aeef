import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { CURRENCY_ID } from '../../core/constants';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import {
  Component,
  type EditBox,
  type Label,
  type Node,
  type ProgressBar,
  prefab,
  type Slider,
  type Sprite,
  stopTweens,
  tween,
} from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { onPicture, onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Dialog } from '../../widgets/dialog';
import { panel } from '../../widgets/panel';
import { TextButton } from '../../widgets/textButton';

/** What gives experience with runes, in the order in which it is offered */
const props = [9905, 9124, 9125, 9126];
/** Seconds between two steps while a button is held */
const REPEAT = 0.15;
const PALE = 120;
const GOLD = { enough: '#431B0A', notEnough: '#DF1929' };

const percent = (share: number): string => `${Math.floor(100 * share)}%`;

/** Teaches a hero to make more of its runes. */
export class panel_proficiency extends panel {
  cells!: Node;
  bonus!: Label;
  bonusMore!: Label;
  barNow!: ProgressBar;
  barNext!: ProgressBar;
  progress!: Label;
  exp!: Label;
  expMore!: Label;
  slider!: Slider;
  editBox!: EditBox;
  /** Keeps touches from the count while there is nothing to count */
  cover!: Node;
  btnAdd!: Node;
  btnDel!: Node;
  ownGold!: Label;
  costGold!: Label;

  heroData!: HeroRecord;
  /** Of the props; −1 before any was chosen */
  chooseIndex = -1;
  chooseNum = 0;
  maxExp = 0;
  /** The button that is held: 1 counts up, −1 down */
  private held: 1 | -1 | 0 = 0;
  private heldFor = 0;
  private hasRepeated = false;

  override onLoad(): void {
    super.onLoad();
    this.btnAdd.onTouch({
      cursor: 'pointer',
      start: () => this.clickAddUp(),
      end: () => this.clickAddUpEnd(),
      cancel: () => this.clickAddUpCancel(),
    });
    this.btnDel.onTouch({
      cursor: 'pointer',
      start: () => this.clickDelUp(),
      end: () => this.clickDelUpEnd(),
      cancel: () => this.clickDelUpCancel(),
    });
  }

  override onShow({ heroData }: { heroData: HeroRecord }): void {
    super.onShow();
    this.heroData = heroData;
    this.chooseIndex = -1;
    this.chooseNum = this.held = 0;
    this.maxExp = heroMgr.getHeroRuneMaxExp(heroData);
    this.showProp();
    this.chooseProp(this.judgeFirstChoose());
  }

  // What the hero knows, and what the chosen props would add

  private get now(): number {
    return this.heroData.b[heroMgr.getDataDes().runeFix];
  }

  /** Experience from one of the chosen props */
  private get each(): number {
    return heroMgr.getHeroRuneFix().propExp[props[this.chooseIndex]!] ?? 0;
  }

  private get owned(): number {
    return this.chooseIndex < 0 ? 0 : dataMgr.getPropNumById(props[this.chooseIndex]!);
  }

  /** The last prop may bring more than the hero can learn. */
  private get limit(): number {
    return this.each ? Math.min(this.owned, Math.ceil((this.maxExp - this.now) / this.each)) : 0;
  }

  private get preview(): number {
    return this.now + this.cost;
  }

  /** One gold for each point */
  private get cost(): number {
    return this.chooseNum * this.each;
  }

  // The props

  private showProp(): void {
    fill(this.cells, expProp, props, (cell, prop, i) => cell.init(prop, () => this.chooseProp(i)));
  }

  /** Stays with the chosen prop while there is any of it left. */
  private judgeFirstChoose(): number {
    if (this.owned > 0) return this.chooseIndex;
    return props.findIndex((prop) => dataMgr.getPropNumById(prop) > 0);
  }

  chooseProp(index: number): void {
    audioMgr.playOneShot('SE006');
    if (index >= 0 && dataMgr.getPropNumById(props[index]!) <= 0) return;
    this.cells.children.forEach((node, i) => {
      node.getComponent(expProp)!.mark.active = i === index;
    });
    if (index === this.chooseIndex && this.chooseNum > 0) return;
    if (index >= 0) this.chooseIndex = index;
    this.setChooseNum(index < 0 ? 0 : 1);
    this.slider.value = this.chooseNum / (this.owned || 1);
  }

  // The count

  setChooseNum(count: number): void {
    const { heroData, maxExp, now } = this;
    this.chooseNum = count;
    if (now >= maxExp) {
      this.closeClick();
      return;
    }
    const target = Math.min(this.preview, maxExp);
    const bonus = heroMgr.getHeroRuneAdd({ heroData });
    const more = heroMgr.getHeroRuneAdd({ heroData, nowExp: target }) - bonus;
    this.editBox.text = `${count}`;
    this.progress.text = percent(now / maxExp);
    this.barNow.value = now / maxExp;
    this.barNext.value = target / maxExp;
    this.bonus.text = percent(bonus);
    this.bonusMore.text = count > 0 ? `+${percent(more)}` : '';
    this.exp.text = `${now}/${maxExp}`;
    this.expMore.text = count > 0 ? `+${target - now}` : '';
    this.btnAdd.opacity = count < this.limit && this.preview < maxExp ? 255 : PALE;
    this.btnDel.opacity = count > 1 ? 255 : PALE;
    this.cover.active = this.owned <= 0;
    this.showGold();
  }

  private showGold(): void {
    const gold = dataMgr.getGoldNum();
    const hasProp = this.chooseIndex >= 0;
    this.ownGold.text = hasProp ? toolMgr.fixNum(gold) : '';
    this.costGold.text = hasProp ? `/${toolMgr.fixNum(this.cost)}` : '';
    this.ownGold.node.color = gold >= this.cost ? GOLD.enough : GOLD.notEnough;
  }

  clickSlider(position: number): void {
    this.setChooseNum(Math.max(1, Math.floor(this.limit * position)));
  }

  onEditDidEnded(): void {
    if (this.owned <= 0) {
      this.editBox.text = '0';
      return;
    }
    const typed = Math.floor(Number(this.editBox.text || Number.NaN));
    const count = Number.isNaN(typed) ? 1 : typed;
    this.setChooseNum(Math.min(Math.max(1, count), this.limit));
    this.slider.value = count < 1 ? 0.01 : count / this.limit;
  }

  // The two buttons

  clickAddUp(): void {
    if (this.owned > this.chooseNum || this.preview <= this.maxExp) this.press(this.btnAdd, 1);
  }

  clickAddUpEnd(): void {
    this.release(this.btnAdd, 1);
  }

  clickAddUpCancel(): void {
    this.lift(this.btnAdd);
  }

  clickDelUp(): void {
    if (this.chooseNum >= 1) this.press(this.btnDel, -1);
  }

  clickDelUpEnd(): void {
    this.release(this.btnDel, -1);
  }

  clickDelUpCancel(): void {
    this.lift(this.btnDel);
  }

  private step(by: 1 | -1): void {
    const canStep = by > 0 ? this.chooseNum < this.limit && this.preview < this.maxExp : this.chooseNum > 1;
    if (canStep) this.setChooseNum(this.chooseNum + by);
    this.slider.value = this.chooseNum / (this.limit || 1);
  }

  private press(button: Node, step: 1 | -1): void {
    stopTweens(button);
    tween(button).to(0.1, { scale: 0.9 }).start();
    this.held = step;
    this.heldFor = 0;
    this.hasRepeated = false;
  }

  private release(button: Node, step: 1 | -1): void {
    audioMgr.playOneShot('SE006');
    const isTap = this.held === step && !this.hasRepeated;
    this.lift(button);
    if (isTap) this.step(step);
  }

  private lift(button: Node): void {
    this.held = 0;
    tween(button).delay(0.1).to(0.1, { scale: 1 }).start();
  }

  override update(seconds: number): void {
    if (this.held === 0) return;
    this.heldFor += seconds;
    if (this.heldFor <= REPEAT) return;
    this.heldFor -= REPEAT;
    this.hasRepeated = true;
    this.step(this.held);
  }

  addHeroRuneFix(): void {
    const { heroData, chooseNum } = this;
    if (chooseNum <= 0) return;
    if (dataMgr.getGoldNum() < this.cost) {
      this.notice('金币不足');
      return;
    }
    const heroPos = heroMgr.getHeroBagPos(heroData);
    this.ask(
      (...answer) => serverMgr.addHeroRuneFix(heroPos, props[this.chooseIndex]!, chooseNum, ...answer),
      (raised) => {
        Object.assign(heroData, raised);
        this.chooseNum = 0;
        this.showProp();
        this.chooseProp(this.judgeFirstChoose());
      },
    );
  }
}

/** One kind of prop, with how many the player has. */
class expProp extends Component {
  frame!: Sprite;
  icon!: Sprite;
  nameLabel!: Label;
  count!: Label;
  mark!: Node;
  choose = (): void => {};

  init(prop: number, choose: () => void): void {
    const { Icon, Name, Quality } = cfgMgr.getData('Props')[prop]!;
    const own = dataMgr.getPropNumById(prop);
    this.frame.frame = `UI/shop${Quality}`;
    this.icon.frame = resMgr.getPropSpriteFrame(Icon);
    this.nameLabel.text = Name;
    this.count.text = toolMgr.fixNum(own);
    this.node.opacity = own > 0 ? 255 : PALE;
    this.mark.active = false;
    this.choose = choose;
  }
}

prefab(
  expProp,
  <node width={146} height={184} onClick="choose">
    <sprite bind="frame" width={136} height={136} y={20}>
      <sprite bind="icon" width={92} height={92} y={4} />
      <label bind="count" {...onPicture.count} align="right" width={120} height={32} y={-48} />
    </sprite>
    <label bind="nameLabel" {...onSheet.small} color={colors.ink} width={144} height={32} overflow="shrink" y={-70} />
    <sprite bindNode="mark" frame="UI/chosen" width={150} height={150} y={20} active={false} />
  </node>,
);

const WIDTH = 600;
const more = { size: 28, bold: true, color: '#3F8A2C' } as const;

prefab(
  panel_proficiency,
  <Dialog title={localized('panel_proficiency.tittle')} width={700} height={860} onClose="closeClick">
    <row bind="cells" gap={8} pin={{ top: 116, centerX: 0 }} />
    <sprite frame="UI/inset" width={WIDTH + 20} height={176} pin={{ top: 318, centerX: 0 }}>
      <row gap={12} pin={{ left: 20, top: 18 }}>
        <label {...onSheet.text} with={localized('panel_proficiency.effectDes')} />
        <label bind="bonus" {...onSheet.name} />
        <label bind="bonusMore" {...more} />
      </row>
      <progress
        bind="barNext"
        frame="UI/track"
        bar="UI/fillGreen"
        width={WIDTH - 20}
        height={36}
        pin={{ top: 74, centerX: 0 }}
      />
      <progress bind="barNow" bar="UI/fillBlue" width={WIDTH - 20} height={36} pin={{ top: 74, centerX: 0 }}>
        <label bind="progress" {...onPicture.count} />
      </progress>
      <row gap={12} pin={{ left: 20, top: 122 }}>
        <label bind="exp" {...onSheet.note} />
        <label bind="expMore" {...more} size={25} />
      </row>
    </sprite>
    <node width={WIDTH} height={80} pin={{ top: 520, centerX: 0 }}>
      <sprite bindNode="btnDel" frame="UI/minus" width={64} height={64} x={-264} />
      <slider
        bind="slider"
        frame="UI/track"
        bar="UI/fillGold"
        handle="UI/knob"
        width={250}
        height={30}
        x={-84}
        onChange="clickSlider"
      />
      <sprite bindNode="btnAdd" frame="UI/plus" width={64} height={64} x={96} />
      <edit
        bind="editBox"
        frame="UI/edit"
        width={140}
        height={68}
        size={30}
        ink={colors.ink}
        keyboard="number"
        allowed={/[0-9]/}
        maxLength={7}
        x={226}
        onEnd="onEditDidEnded"
      />
      <node bind="cover" pin="fill" block />
    </node>
    <row gap={10} pin={{ top: 630, centerX: 0 }}>
      <label {...onSheet.note} with={localized('panel_proficiency.costDes')} />
      <sprite frame={`prop/${CURRENCY_ID.GOLD}`} width={44} height={44} />
      <row>
        <label bind="ownGold" size={29} bold />
        <label bind="costGold" size={29} color={colors.ink} />
      </row>
    </row>
    <TextButton
      text={localized('panel_proficiency.tittle')}
      width={300}
      height={96}
      size={38}
      pin={{ bottom: 44, centerX: 0 }}
      onClick="addHeroRuneFix"
    />
  </Dialog>,
);
