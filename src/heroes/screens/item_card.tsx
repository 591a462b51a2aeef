import { Constant } from '../../core/constants';
import { EventType, eventMgr } from '../../core/eventMgr';
import { notice } from '../../core/managers';
import { heroMgr } from '../../core/models/heroMgr';
import { type HeroRow, qualities } from '../../core/models/heroRows';
import type { HeroRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { Component, type Node, prefab, Skeleton, type Sprite, stopTweens, tween, use } from '../../engine';
import { showTalentPips } from '../../items/screens/item_talentPip';
import { serverMgr } from '../../net/serverMgr';
import { Token } from '../../widgets/token';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickProp.recruitHero': HeroRecord;
  }
}

/** The light of a turning card, by the hero's quality */
const bursts = ['lv1', 'lv1', 'lv2', 'lv3', 'lv3'];
const TURN = 0.2;
/** Light covers a rare hero before he shows, and then everybody looks at him. */
const SUSPENSE = 0.2;
const WONDER = 0.9;
const GROWN = 1.38;
const TILT = -3;

/** Whoever turns the cards one after another. */
interface CardTurner {
  showCard(): void;
  /** A rare card shows whom it hides. */
  celebrate(card: item_card): void;
  introduce(card: item_card): void;
}

/** A drawn hero on a card, face down at first. */
export class item_card extends Component {
  /** What turns */
  content!: Node;
  heroHead!: Node;
  portrait!: Sprite;
  qualityIcon!: Sprite;
  cardIcon!: Sprite;
  ssrLight!: Node;
  /** Light over the face, out of the turning card, and behind it from then on */
  gaiEffect!: Skeleton;
  openEffect!: Skeleton;
  bottomEffect!: Skeleton;
  talents!: Node;

  heroData!: HeroRecord;
  heroInfo!: HeroRow;
  qualityIndex = 0;
  parentCom!: CardTurner;
  /** Face up, and to be tapped */
  isShow = false;

  override onLoad(): void {
    this.node.onTouch({ start: () => this.click() });
  }

  get isRare(): boolean {
    return this.qualityIndex >= Constant.QualityAnimIndex;
  }

  initCard({ heroData, parentCom }: { heroData: HeroRecord; parentCom: CardTurner }): void {
    this.heroData = heroData;
    this.parentCom = parentCom;
    this.heroInfo = heroMgr.getHeroRow(heroData);
    this.qualityIndex = qualities.indexOf(this.heroInfo.Quality);
    this.isShow = false;
    this.node.active = true;
    for (const node of [this.heroHead, this.qualityIcon.node, this.ssrLight, this.talents]) node.active = false;
    for (const effect of [this.gaiEffect, this.openEffect, this.bottomEffect]) effect.clear();
    this.gaiEffect.node.opacity = this.bottomEffect.node.opacity = 0;
    stopTweens(this.content);
    Object.assign(this.content, { x: 0, y: 0, angle: 0, scaleX: -1, scaleY: 1 });
    this.cardIcon.frame = 'UI/cardBack';
    this.cardIcon.node.scaleX = -1;
    this.qualityIcon.frame = `UI/quality${this.heroInfo.Quality}`;
    this.portrait.frame = resMgr.getHeroSpriteFrame(`hero${this.heroInfo.GSID}`);
    resMgr.bringHeroes([this.heroInfo.GSID]);
    if (this.isRare) this.addEffect(this.gaiEffect, 'drawCard', `mask_${bursts[this.qualityIndex]}`);
  }

  /** Turns the card. From the third quality on it announces itself, and waits until the hero has been introduced. */
  showCard(): void {
    this.addEffect(this.openEffect, 'drawCard', bursts[this.qualityIndex]!);
    tween(this.content)
      .to(TURN, { scaleX: 0, scaleY: 1.08 }, 'quadIn')
      .call(() => this.showFace())
      .to(TURN, { scaleX: 1, scaleY: 1 }, 'quadOut')
      .call(() => (this.isRare ? this.showGai() : this.openNext()))
      .start();
  }

  private showFace(): void {
    this.cardIcon.frame = `UI/card${this.heroInfo.Quality}`;
    this.cardIcon.node.scaleX = 1;
    this.isShow = true;
    if (!this.isRare) this.showHeroUI();
  }

  private showHeroUI(): void {
    this.heroHead.active = this.qualityIcon.node.active = true;
  }

  private showGai(): void {
    tween(this.gaiEffect.node).to(0.1, { opacity: 255 }).start();
    this.after(SUSPENSE, () => {
      this.showHeroUI();
      this.shine();
      this.scaleOpen();
      this.parentCom.celebrate(this);
      this.after(WONDER, () => this.parentCom.introduce(this));
    });
  }

  private shine(): void {
    this.bottomEffect.node.opacity = 255;
    this.ssrLight.active = this.qualityIndex > Constant.QualityAnimIndex;
    this.addEffect(this.bottomEffect, 'drawCard', `${bursts[this.qualityIndex]}_b`, true);
  }

  /** The card leaps at the player, and away from the sides of the screen. */
  private scaleOpen(): void {
    tween(this.content)
      .to(
        0.14,
        { scaleX: 1.06 * GROWN, scaleY: 1.06 * GROWN, angle: 1.3 * TILT, x: -0.14 * this.node.x, y: 40 },
        'quadOut',
      )
      .to(0.06, { scaleX: GROWN, scaleY: GROWN, angle: TILT }, 'smooth')
      .start();
  }

  /** The next card's turn. */
  openNext(): void {
    this.settle();
    this.parentCom.showCard();
  }

  /** Lies face up, whether it has been turned or not. */
  settle(): void {
    if (!this.isShow) {
      this.showFace();
      this.content.scaleX = 1;
    }
    this.showHeroUI();
    if (this.isRare) this.shine();
    this.gaiEffect.node.opacity = 0;
    tween(this.content).to(0.2, { scaleX: 1, scaleY: 1, angle: 0, x: 0, y: 0 }, 'smooth').start();
    this.showTalent();
  }

  private showTalent(): void {
    this.talents.active = true;
    const { t } = this.heroData;
    showTalentPips(this.talents, t, 3);
    const isLeader = heroMgr.getTalentRows(t).some(({ Quality }) => Quality === 'T');
    if (isLeader && serverMgr.getIsTest()) notice('团长天赋出现');
  }

  addEffect(skeleton: Skeleton, effect: string, animation: string, loop = false): void {
    const { heroData } = this;
    const play = (data: Skeleton['data']) => {
      if (this.heroData !== heroData) return;
      skeleton.data = data;
      skeleton.play(animation, loop);
    };
    resMgr.getEffect('uiEffect', effect, play, () => (this.node.active = false));
  }

  click(): void {
    if (this.isShow) eventMgr.dispatchEvent(EventType.ClickProp, 'recruitHero', this.heroData);
  }
}

prefab(
  item_card,
  <node width={208} height={224}>
    <node with={use(Skeleton, { bind: 'bottomEffect' })} />
    <sprite bindNode="ssrLight" frame="UI/halo" width={330} height={346} />
    <node bind="content" width={208} height={224}>
      <sprite bind="cardIcon" />
      <node bind="heroHead" y={8}>
        <Token bind="portrait" size={192} />
      </node>
      <sprite bind="qualityIcon" y={-78} scale={1.15} />
      <column bind="talents" gap={2} anchorY={1} x={-76} y={90} />
    </node>
    <node with={use(Skeleton, { bind: 'gaiEffect' })} />
    <node with={use(Skeleton, { bind: 'openEffect' })} />
  </node>,
);
