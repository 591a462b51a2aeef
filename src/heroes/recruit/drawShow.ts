/** The draw itself: cards lie face down and turn one after another; a rare one announces itself. */
import { audioMgr } from '../../core/audioMgr';
import { methodsOf } from '../../core/methods';
import type { HeroRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { type Clip, stopTweens, type Track, tween } from '../../engine';
import { gameScene } from '../../shell/gameScene';
import { takeCell } from '../../widgets/cells';
import { item_card } from '../screens/item_card';
import type { page_recruit } from '../screens/page_recruit';

const places = [
  { x: -170, y: 190 },
  { x: 170, y: 190 },
  { x: -250, y: -50 },
  { x: 0, y: -50 },
  { x: 250, y: -50 },
];
const SINGLE = places[3]!;
/** Of the place for all cards. A single one has it to itself, and fills it. */
const TABLE = { y: 0, scale: 1 };
const TABLE_OF_ONE = { y: 280, scale: 1.8 };
const VEIL = 120;
/** Scale of the rays, which reach the sides of wider windows too */
const RAYS = 2.8;
/** Seconds until the table is laid again */
const CLOSING = 1;
const rayColors = { SR: '#C98AFF', SSR: '#FFC83A', UR: '#FF8A5A' };

export const drawShow = methodsOf<page_recruit>()({
  /** The first draw clears the table, whose clip then has the cards appear. Further ones come from within the show. */
  showDrawAni(): void {
    if (!this.isInDrawCard) {
      this.isInDrawCard = true;
      this.clearCard();
      this.animation.play('drawCard');
    } else if (this.cardIndex === -1) this.appearCard();
  },

  appearCard(): void {
    this.clearCard();
    this.cardIndex = 0;
    this.drawVeil(true);
    const heroes = this.tenHeroData;
    Object.assign(this.showCardParent, heroes.length > 1 ? TABLE : TABLE_OF_ONE);
    this.cards = heroes.map((heroData, i) => {
      const card = takeCell(item_card, this.showCardParent);
      card.node.position = heroes.length > 1 ? places[i]! : SINGLE;
      card.initCard({ heroData, parentCom: this });
      const { node, content } = card;
      Object.assign(content, { x: -node.x, y: -700 - node.y, squeeze: 0.6, angle: 20 });
      tween(content)
        .delay(0.04 * i)
        .to(0.28, { x: 0, y: 0, squeeze: 1, angle: 0 }, 'quintOut')
        .start();
      return card;
    });
    this.after(0.05, () => this.showCard());
  },

  /** Turns the next card. After the last one the page is free again. */
  showCard(): void {
    const card = this.cards[this.cardIndex];
    this.hideRays();
    if (!card) {
      this.endTurning();
      return;
    }
    this.cardIndex++;
    audioMgr.playOneShot('SE023');
    card.showCard();
  },

  endTurning(): void {
    this.cardIndex = -1;
    this.clickEnable = true;
    this.hideRays();
    this.drawVeil(false);
  },

  /** All light falls on a rare card. */
  celebrate({ node, heroInfo }: item_card): void {
    node.siblingIndex = 99;
    stopTweens(this.rays);
    this.rays.worldPosition = node.worldPosition;
    this.rays.color = rayColors[heroInfo.Quality as 'SR'];
    Object.assign(this.rays, { active: true, opacity: 0, scale: 1 });
    const { width, scale, x } = this.rays.parent!;
    const reach = Math.max(RAYS, (1.2 * this.node.width + 2 * Math.abs(x)) / (width * scale));
    tween(this.rays).to(0.25, { opacity: 165, scaleX: reach, scaleY: reach }, 'quadOut').start();
    tween(this.rays).by(60, { angle: 360 }).calm().forever().start();
  },

  /** The hero behind a rare card is shown at full length; then the next card turns. While some are left they can be skipped. */
  introduce(card: item_card): void {
    const hasMore = this.cardIndex < this.cards.length;
    gameScene.whenFree(() => {
      if (!this.isValid) return;
      this.openPanel('panel_recruitHero', {
        type: 'show',
        heroData: card.heroData,
        showAnimation: true,
        closeCb: () => card.openNext(),
        passCb: hasMore ? () => this.skipShow() : undefined,
      });
    });
  },

  /** Turns all that is left at once, and lists who has come. */
  skipShow(): void {
    for (const card of this.cards) card.settle();
    this.endTurning();
    this.openPanel('panel_award', { award: this.getTenHeroData(), hasMetHeroes: true });
  },

  getTenHeroData(): HeroRecord[] {
    return this.tenHeroData;
  },

  clearCard(): void {
    this.cards = [];
    this.cardIndex = -1;
    this.hideRays();
    resMgr.recoverNodeChildern(this.showCardParent);
  },

  /** Takes the cards off the table. */
  closeDrawAni(): void {
    if (!this.clickEnable) return;
    this.clickEnable = false;
    this.isInDrawCard = false;
    this.clearCard();
    this.animation.play('drawCardClose');
    this.after(CLOSING, () => {
      this.clickEnable = true;
    });
  },

  hideRays(): void {
    stopTweens(this.rays);
    this.rays.active = false;
  },

  /** While cards turn everything else lies in the dark, and takes no taps. */
  drawVeil(isDrawn: boolean): void {
    stopTweens(this.veil);
    this.shield.active = isDrawn;
    if (isDrawn) this.veil.active = true;
    const fade = tween(this.veil).to(0.3, { opacity: isDrawn ? VEIL : 0 });
    if (!isDrawn) fade.call(() => (this.veil.active = false));
    fade.start();
  },

  onCard(heroData: HeroRecord): void {
    if (this.cardIndex === -1) this.openPanel('panel_recruitHero', { type: 'show', heroData, showAnimation: false });
  },
});

/** What makes room for the cards */
const cleared = ['panel/tabs', 'desk/strip', 'board/summonBlock'];

const everywhere = (track: Track): Record<string, Track> => Object.fromEntries(cleared.map((path) => [path, track]));

export const clips: Record<string, Clip> = {
  drawCard: {
    seconds: 0.4,
    tracks: everywhere({
      opacity: [
        [0, 255],
        [0.3, 0],
      ],
      active: [
        [0, true],
        [0.3, false],
      ],
    }),
    marks: [{ at: 0.4, call: 'appearCard' }],
  },
  drawCardClose: {
    seconds: 0.4,
    tracks: everywhere({
      active: [[0, true]],
      opacity: [
        [0, 0],
        [0.4, 255],
      ],
    }),
  },
};
