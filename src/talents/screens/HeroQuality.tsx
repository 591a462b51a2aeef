/*
 * Draws one quality's section of the handbook: a percentage and a bar above a grid with five heads
 * to a row. HeroQuality.init reads the counts from dataMgr, sets the bar and the award, then fills
 * the grid with the heroes followed by sketches until the last row is full. A head looks up its
 * own state in refresh, so it can be redrawn alone once that state has changed. A tap on a hero's
 * head reaches the callback given to init, and the award's button calls claim.
 */
import { HANDBOOK_STATES } from '../../core/constants';
import type { Quality } from '../../core/models/heroRows';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import {
  Component,
  type Label,
  type Node,
  type ProgressBar,
  prefab,
  type Sprite,
  silhouette,
  stopTweens,
  tween,
} from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { TextButton } from '../../widgets/textButton';

const COLUMNS = 5;
/** Of the bar, and what it leaves to a reward */
const BAR = 554;
const REWARD = 262;
const GLOWING = 1.6;
const shadow = silhouette('#5C4026');
const fillings: Record<Quality, string> = {
  N: 'UI/fillGreen',
  R: 'UI/fillBlue',
  SR: 'UI/fillPurple',
  SSR: 'UI/fillGold',
  UR: 'UI/fillRed',
};

/** The handbook's heroes of one quality, and how many of them the player has met. */
export class HeroQuality extends Component {
  symbol!: Sprite;
  progress!: Label;
  bar!: ProgressBar;
  filling!: Sprite;
  award!: Node;
  heads!: Node;
  quality!: Quality;
  /** The player takes the reward for all of them. */
  claim = (): void => {};

  init(quality: Quality, heroes: string[], choose: (head: atlasHead) => void): void {
    this.quality = quality;
    const collected = dataMgr.getHeroBookHookByQuality(quality);
    const { length } = heroes;
    const [title] = languageMgr.getManyStateInfo('page_atlas', 'proName');
    this.symbol.frame = `UI/PEXJ_${quality}`;
    this.progress.text = `${title} ${Math.floor((100 * collected) / length)}%`;
    this.filling.frame = fillings[quality];
    // Complete is not enough: the count must also exceed the progress stored for this quality, so
    // the award stays hidden once that progress has caught up.
    this.showAward(collected === length && collected > dataMgr.getHeroBookHookProgressByQuality(quality));
    this.bar.value = collected / length;
    // Nulls that complete the last row: 7 heroes leave (5 - 2) % 5 = 3 free places, and 10 leave
    // (5 - 0) % 5 = 0, where the outer remainder prevents a whole extra row.
    const free = Array.from({ length: (COLUMNS - (length % COLUMNS)) % COLUMNS }, () => null);
    fill(this.heads, atlasHead, [...heroes, ...free], (head, hero, i) => {
      // Sketches are numbered from 1 after the last hero: with 7 heroes, i = 7 gives sketch1 and i
      // = 9 gives sketch3. More than four are never needed.
      if (hero) head.init(hero);
      else head.sketch(i - length + 1);
      head.choose = () => choose(head);
    });
  }

  /** The bar makes room for it. */
  showAward(isShown: boolean): void {
    this.award.active = isShown;
    // The bar is anchored at its left end, so it gives way on the right: 554 - 262 = 292 with the
    // award shown, which ends it about where the chest begins.
    this.bar.node.width = BAR - (isShown ? REWARD : 0);
    this.bar.value = Math.min(1, this.bar.value);
  }
}

/** One hero of the handbook: his token, or his shadow as long as nobody has met him. */
export class atlasHead extends Component {
  glow!: Node;
  disc!: Sprite;
  landmark!: Sprite;
  figure!: Sprite;
  dot!: Node;
  hero = '';
  state = HANDBOOK_STATES.LOCKED;
  choose = (): void => {};

  init(hero: string): void {
    this.hero = hero;
    this.figure.frame = resMgr.getHeroSpriteFrame(`hero${hero}`);
    // Needs the hero set above, because refresh looks the state up by it.
    this.refresh();
  }

  refresh(): void {
    this.state = dataMgr.getHeroBookHookByID(this.hero);
    const isMet = this.state > HANDBOOK_STATES.LOCKED;
    this.disc.frame = isMet ? 'UI/diban1' : 'UI/hollow';
    this.disc.node.width = this.disc.node.height = isMet ? TOKEN : PLACE;
    // Clears what sketch may have left here, in case the head showed a free place before.
    this.landmark.frame = null;
    this.figure.effect = isMet ? null : shadow;
    this.figure.node.opacity = isMet ? 255 : 200;
    this.showNew(this.state === HANDBOOK_STATES.OWN);
  }

  /** Fills a place that no hero has. */
  sketch(landmark: number): void {
    this.hero = '';
    this.landmark.frame = `UI/sketch${landmark}`;
    this.disc.frame = this.figure.frame = null;
    this.showNew(false);
  }

  private showNew(isNew: boolean): void {
    // Dot and glow go together. The return below leaves a hidden glow alone; otherwise a running
    // fade is stopped first, so that two tweens never drive the same opacity.
    this.dot.active = this.glow.active = isNew;
    if (!isNew) return;
    stopTweens(this.glow);
    this.glow.opacity = 0;
    tween(this.glow).to(GLOWING, { opacity: 255 }, 'smooth').start();
  }

  click(): void {
    // A sketch has an empty hero, so tapping it does nothing although choose is set for it too.
    if (this.hero) this.choose();
  }
}

/** A hero's place, and his picture with the air around it */
const PLACE = 106;
/**
 * Larger than the place: a met hero's disc reaches (134 - 106) / 2 = 14 beyond it on each side,
 * while the grid still counts 106.
 */
const TOKEN = 134;

prefab(
  atlasHead,
  <node width={PLACE} height={PLACE} onClick="click">
    <sprite bindNode="glow" frame="UI/glow" width={170} height={170} />
    <sprite bind="landmark" scale={0.76} />
    <sprite bind="disc" />
    <sprite bind="figure" width={TOKEN} height={TOKEN} />
    <sprite bindNode="dot" frame="UI/redDot" scale={1.2} x={44} y={46} />
  </node>,
);

prefab(
  HeroQuality,
  <column width={692} cross="start">
    <node width={692} height={110}>
      <sprite bind="symbol" width={84} height={84} x={-289} />
      <label bind="progress" {...onSheet.name} pin={{ left: 116, top: 18 }} />
      <progress bind="bar" frame="UI/track" width={BAR} height={32} anchorX={0} x={-232} y={-22}>
        <sprite name="bar" bind="filling" height={26} />
      </progress>
      <node bind="award">
        <sprite frame="effect/rays" color="#FFC850" opacity={150} width={260} height={260} x={116} />
        <sprite frame="UI/chest" width={116} height={116} x={116} y={2} />
        <TextButton text={localized('page_atlas.claim')} width={142} height={82} size={36} x={252} onClick="claim" />
      </node>
    </node>
    <grid bind="heads" width={692} columns={COLUMNS} gap={25} lineGap={21} padding={[29, 11, 0, 15]} />
  </column>,
);
