import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { CURRENCY_ID } from '../../core/constants';
import { EventType } from '../../core/eventMgr';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { clamp, type Label, type Node, prefab, stage, type Tags, tween } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { WayBack } from '../../widgets/backButton';
import { onSheet } from '../../widgets/captions';
import { takeCell } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { page } from '../../widgets/page';
import { isWide } from '../../widgets/place';
import { TallColumn } from '../../widgets/tallColumn';
import { ClickSound } from '../../widgets/textButton';
import { Beam, Counter } from '../../widgets/wood';
import { item_theme } from './item_theme';

const STEP = 640;
/** How much of the land lies outside the window */
const ABOVE = 200;
/** There are never more cards than this: the one in sight and its neighbours. */
const CARDS = 3;

/** The gate to the mirror world: its lands, and how far the player has come in each. */
export class page_tower extends page {
  land!: Node;
  themeParent!: Node;
  showDetail!: Node;
  offlineEffNum!: Label;
  btnLeft!: Node;
  btnRight!: Node;

  readonly towerTheme = cfgMgr.getData('TowerTheme');
  nowIndex = 0;

  override onLoad(): void {
    super.onLoad();
    this.addEvent(EventType.ClickGate, 'tower', (gateNum) =>
      this.openPanel('panel_challenge', { intoPage: 'tower', gateNum }),
    );
  }

  override onShow(): void {
    super.onShow();
    this.showDetail.active = false;
    resMgr.recoverNodeChildern(this.themeParent);
    this.turnTo(0);
    audioMgr.play('B004');
    this.offlineEffNum.text = `${dataMgr.getPropNumById(CURRENCY_ID.MIRROR_PROGRESS)}`;
  }

  override onWindow(): void {
    const half = stage.size.height / 2 + ABOVE;
    Object.assign(this.land, { y: -half, height: half });
    if (this.themeParent.children.length > 0) this.turnTo(this.nowIndex);
  }

  /** Shows a land at once, or the next one to it that can lie in the middle. */
  private turnTo(index: number): void {
    this.nowIndex = clamp(index, this.first, this.last);
    this.showArrows(this.nowIndex);
    this.showTheme();
  }

  /** Puts a card for each land in sight where it belongs. A card that comes from elsewhere shows another land. */
  private showTheme(): void {
    const { themeParent, nowIndex } = this;
    themeParent.x = -STEP * nowIndex;
    Object.values(this.towerTheme).forEach((theme, n) => {
      if (Math.abs(nowIndex - n) >= 2) return;
      const known = themeParent.children[n % CARDS]?.getComponent(item_theme);
      const card = known ?? takeCell(item_theme, themeParent);
      if (!known || card.node.x !== STEP * n) card.init(theme);
      card.node.x = STEP * n;
    });
  }

  private showArrows(index: number): void {
    this.btnLeft.active = index > this.first;
    this.btnRight.active = index < this.last;
  }

  /** The land that comes to the middle first. Wide windows show its neighbours whole. */
  private get first(): number {
    return isWide() && Object.keys(this.towerTheme).length >= CARDS ? 1 : 0;
  }

  private get last(): number {
    return Object.keys(this.towerTheme).length - 1 - this.first;
  }

  left(): void {
    this.slide(-1);
  }

  right(): void {
    this.slide(1);
  }

  private slide(by: number): void {
    const index = this.nowIndex + by;
    if (!this.clickEnable || index < this.first || index > this.last) return;
    this.clickEnable = false;
    this.showArrows(index);
    tween(this.themeParent)
      .by(0.3, { x: -STEP * by }, 'smooth')
      .call(() => {
        this.nowIndex = index;
        this.clickEnable = true;
        this.showTheme();
      })
      .start();
  }

  switchDetail(): void {
    this.showDetail.active = !this.showDetail.active;
  }
}

const Arrow = ({ bind, onClick, side }: { bind: string; onClick: string; side: number }) => (
  <button
    bindNode={bind}
    name={onClick}
    frame="UI/roundGold"
    onClick={onClick}
    with={ClickSound}
    reach={10}
    x={side * 325}
  >
    <sprite frame="UI/arrow" scaleX={side} />
  </button>
);

const Night = (more: Tags['sprite']) => (
  <sprite frame="background/towerTown" tiled width={6000} x={-375} anchorY={1} {...more} />
);

prefab(
  page_tower,
  <node pin="fill" block>
    <Night opaque height={1934} pin={{ top: -ABOVE }} />
    {/* Above hangs what the glass shows of the land that stands below. */}
    <Night bindNode="land" scaleY={-1} />
    <TallColumn name="panel" half={{ height: 1450 }}>
      <node bind="themeParent" />
      <Arrow bind="btnLeft" onClick="left" side={-1} />
      <Arrow bind="btnRight" onClick="right" side={1} />
    </TallColumn>
    <Beam height={118}>
      <node width={750} pin={{ top: 0, bottom: 0, centerX: 0 }}>
        <label with={localized('game.tower')} size={42} bold color={colors.cream} pin={{ left: 30, centerY: 0 }} />
        <sprite frame="UI/question" name="switchDetail" pin={{ right: 26, centerY: 0 }} onClick="switchDetail" />
      </node>
    </Beam>
    <sprite bindNode="showDetail" frame="UI/sheet" width={440} height={124} pin={{ top: 132, centerX: 130 }}>
      <row gap={8} pin={{ left: 26, top: 18 }}>
        <label with={localized('page_challengeLayer.idleBonus')} {...onSheet.name} />
        <label bind="offlineEffNum" {...onSheet.name} color={colors.red} />
      </row>
      <label
        with={localized('page_challengeLayer.idleRule')}
        {...onSheet.note}
        align="left"
        width={392}
        height={34}
        overflow="shrink"
        pin={{ left: 26, top: 68 }}
      />
    </sprite>
    <Counter height={106}>
      <node width={750} pin={{ top: 0, bottom: 0, centerX: 0 }}>
        <WayBack />
      </node>
    </Counter>
  </node>,
);
