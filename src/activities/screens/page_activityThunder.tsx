/*
 * Shows the trial's current stage as a row of cards with one chosen in the middle. onShow stores
 * the server's result and init builds the cards from it; after that curIndex is the shared state,
 * changed one card at a time by a timer that drags, the wheel and taps start. Each step goes
 * through scroll, which moves all cards and lets the bolt fall on the chosen one. Tapping the
 * chosen card runs the checks before a battle, and the other buttons hand the same result to the
 * summon and shop pages.
 */
import { cfgMgr } from '../../core/cfgMgr';
import { noticeType } from '../../core/managers';
import type { Gains } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Call, type Children, clamp, type Node, prefab, stopTweens, type Touch, tween } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import type { ActivityBase } from '../../net/routes/activities';
import { WayBack } from '../../widgets/backButton';
import { onPicture } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import type { FallingNodeAnimation } from '../../widgets/FallingNodeAnimation';
import { Footer } from '../../widgets/footer';
import { HelpButton } from '../../widgets/helpButton';
import { PageTitle } from '../../widgets/pageTitle';
import { whenWide } from '../../widgets/place';
import { Purses } from '../../widgets/purse';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { ClickSound } from '../../widgets/textButton';
import { type Words, wordsOf } from '../../widgets/words';
import { ActivitysMgr } from '../ActivitysMgr';
import { isInRange } from '../activityTime';
import { type Challenge, getStage, readChallenges } from '../trial';
import { ActivityPage } from './ActivityPage';
import { CARD_WIDTH, item_activityChallenge } from './item_activityChallenge';
import { CURRENCIES, Storm, Streaks } from './Storm';

const HELP = 91301;
/** Cards beside the chosen one come so much closer to it. */
const CLOSER = 80;
/** A finger that moves less far doesn't turn the row; one card for so many pixels. */
const STEP = 3;
/** Seconds between two cards that pass, under a finger and after a tap */
const PACE = { drag: 0.3, tap: 0.5 };

/** The trial of thunder: who is next, and the ways to the jar of souls and the vault. */
export class page_activityThunder extends ActivityPage {
  cards!: Node;
  judge!: Node;
  bolt!: Node;
  streaks!: FallingNodeAnimation;

  /**
   * Must be set before init, which reads the battle record from it.
   */
  serverData!: { result: ActivityBase };
  challenges: Challenge[] = [];
  /**
   * Runs parallel to challenges: cells[i] shows challenges[i].
   */
  cells: item_activityChallenge[] = [];
  /** Place of the chosen card */
  curIndex = 0;
  /**
   * The timer of the current turn. It is cancelled before another is started, so two turns never
   * pull curIndex in different directions.
   */
  private stepping: Call | null = null;

  override start(): void {
    // The listener sits on the parent of the cards, so the row can be turned from anywhere on that
    // node.
    this.cards.parent!.onTouch({
      first: true,
      move: (touch) => this.drag(touch),
      // Only the wheel's direction counts: a positive amount goes one card back, however large it
      // is.
      wheel: ({ amount }) => this.turn(-Math.sign(amount)),
    });
    this.tremble();
  }

  override onShow(info: { result: ActivityBase }): void {
    this.serverData = info;
    super.onShow();
    this.init();
    this.streaks.init();
    this.streaks.play();
  }

  /** Lays out the cards of the stage that the player is at. */
  init(): void {
    const { battle } = this.serverData.result;
    this.challenges = getStage(readChallenges(cfgMgr.getData('towerEquipBattles'), battle, dataMgr.getTime()));
    // A turn still under way would otherwise go on moving through the new cards.
    this.stepping?.cancel();
    this.cells = fill(this.cards, item_activityChallenge, this.challenges, (card, challenge, i) =>
      card.init(challenge, () => this.itemClick(`${i}`)),
    );
    this.curIndex = 0;
    // Zero seconds puts the cards in place at once, without a tween.
    this.scroll(0, 0);
  }

  showReward(gains: Gains): void {
    toolMgr.showReward(gains, false, 'shopping');
  }

  // The row of cards

  scroll(target: number, seconds = 0.5): void {
    for (const [i, card] of this.cells.entries()) {
      const away = i - target;
      // The chosen card stands 50 higher. The card two places to the right lies at 2 * CARD_WIDTH
      // - 80, the one to the left at -CARD_WIDTH + 80, so only the gaps next to the chosen card
      // are narrower.
      const place = away === 0 ? { x: 0, y: 50 } : { x: away * CARD_WIDTH - CLOSER * Math.sign(away), y: 0 };
      const { node } = card;
      card.select(away === 0);
      // An earlier tween may still be heading for the card's old place and would fight the new
      // one.
      stopTweens(node);
      if (seconds > 0) tween(node).to(seconds, place, 'cubicOut').start();
      else node.position = place;
    }
    const chosen = this.cells[target];
    // Moved behind its siblings in order, the chosen card is drawn over the neighbours that have
    // come closer.
    if (chosen) chosen.node.siblingIndex = this.cells.length;
    // The bolt waits as long as the cards move, so it falls once the chosen one has arrived.
    this.strike(seconds);
  }

  private drag(touch: Touch): void {
    const { deltaX } = touch;
    if (Math.abs(deltaX) <= STEP) return;
    // Whoever turns the row doesn't tap the card from which he began.
    touch.take();
    // Dragging right leads to earlier cards: 7 pixels give floor(2.33) = 2, so two steps back. At
    // -7 floor gives -3, so three steps forward.
    this.turn(-Math.floor(deltaX / STEP));
  }

  private turn(steps: number): void {
    const goal = clamp(this.curIndex + steps, 0, this.challenges.length - 1);
    this.stepping?.cancel();
    // The number of steps isn't cut to the clamped distance; stepTo stops by itself at the end of
    // the row.
    if (goal !== this.curIndex) this.stepTo(goal, Math.abs(steps), PACE.drag);
  }

  private stepTo(goal: number, times: number, pace: number): void {
    const way = Math.sign(goal - this.curIndex);
    this.stepping?.cancel();
    // The first step comes almost at once, the others one pace apart, which is also how long each
    // scroll takes. Callers never pass the current place as goal, since way would be 0 and the row
    // would stay where it is.
    this.stepping = this.every(
      pace,
      () => {
        const next = this.curIndex + way;
        // From card 1 with five steps back, the first tick reaches 0 and the second would reach
        // -1, so the timer ends there.
        if (next < 0 || next >= this.challenges.length) {
          this.stepping?.cancel();
          return;
        }
        this.curIndex = next;
        this.scroll(next, pace);
      },
      { times, first: 0.01 },
    );
  }

  /** A tap on a card beside the chosen one only brings it to the middle. */
  itemClick(position: string): void {
    const place = Number(position);
    // From card 1 a tap on card 4 makes three steps, through 2 and 3, half a second apart.
    if (place === this.curIndex) this.clickChallengeBtn();
    else this.stepTo(place, Math.abs(place - this.curIndex), PACE.tap);
  }

  clickChallengeBtn(): void {
    if (!this.clickEnable) return;
    const { isEnd, lock, over, Rewards, GSID } = this.challenges[this.curIndex]!;
    // The first reason that applies is the one the player is told, so the order of these checks
    // decides the notice.
    if (isEnd) this.notice('雷光试炼活动已结束！');
    else if (lock) this.notice('挑战未开启！');
    else if (over) this.notice('已挑战！');
    else if (!isInRange(cfgMgr.getData('activeSettings').towerEquip.Settings.battleTimeRange!)) {
      // isEnd was worked out when init read the challenges. The time range is checked again at the
      // tap, so a page left open past the end is caught here and closed.
      this.notice('雷光试炼活动已结束!', noticeType.WARNING);
      ActivitysMgr.closeActivityPage();
    } else if (!toolMgr.juageCanBuyAnnexsNum(Rewards)) this.notice('当前背包物品预留空间不足！');
    else ActivitysMgr.showChallengePanel('towerEquip', GSID);
  }

  // Elsewhere

  showSummonPanel(): void {
    if (this.clickEnable) this.openPage('page_activityThunderSummon', this.serverData.result);
  }

  showShopPanel(): void {
    if (this.clickEnable) this.openPage('page_activityThunderShop', this.serverData.result);
  }

  showHelpPanel(): void {
    if (!this.clickEnable) return;
    // If the row is missing, the panel opens with its title and an undefined text.
    const text = cfgMgr.getData('Endlessactive')[HELP]?.txt;
    this.openPanel('panel_help', { contexts: [{ title: labelKit.text('page_battlePass.thunder'), text }] });
  }

  // The judge

  private tremble(): void {
    // Each call adds an endless tween and a timer that strikes every 3 seconds, so this is called
    // from start alone and not from onShow.
    tween(this.judge).to(0.05, { x: 2 }).to(0.05, { x: -2 }).calm().forever().start();
    this.every(3, () => this.strike());
  }

  /** His bolt falls on the chosen card. */
  private strike(wait = 0): void {
    // The timer and scroll can both strike while a bolt is still fading. The old one is stopped
    // and hidden first, or it would stay half lit during the wait.
    stopTweens(this.bolt);
    this.bolt.opacity = 0;
    tween(this.bolt)
      .delay(wait)
      .to(0.06, { opacity: 255 })
      .to(0.08, { opacity: 90 })
      .to(0.06, { opacity: 255 })
      .delay(0.5)
      .to(0.5, { opacity: 0 })
      .start();
  }
}

/** A place that a board names */
const Place = ({ text, onClick, x, children }: { text: Words; onClick: string; x: number; children: Children }) => (
  <node name={onClick} width={280} height={280} x={x} onClick={onClick} with={ClickSound}>
    {children}
    <sprite frame="festival/board" y={-98}>
      <label {...wordsOf(text)} {...onPicture.title} size={32} y={6} />
    </sprite>
  </node>
);

// Place uses its onClick both as the node's name and as the method to call, so the two names given
// here must match methods of the page. The bolt comes after the cards under the same parent and is
// centred like the chosen card, so it falls in front of it.
prefab(
  page_activityThunder,
  <node pin="fill" block>
    <Storm />
    <Showpiece name="panel">
      <node
        width={800}
        height={560}
        scale={0.8}
        pin={{ top: 84, centerX: 0 }}
        with={whenWide({ top: 250, scale: 0.95 })}
      >
        <sprite bindNode="judge" frame="festival/thunder" />
      </node>
      <PageTitle text={localized('page_battlePass.thunder')} />
      <node height={280} pin={{ left: 0, right: 0, bottom: 106 }}>
        <Place text={localized('page_battlePass.thunderDraw')} onClick="showSummonPanel" x={-192}>
          <sprite frame="festival/jar" scale={0.42} y={24} />
          <sprite frame="festival/jarLid" scale={0.42} y={96} />
        </Place>
        <Place text={localized('page_battlePass.thunderShop')} onClick="showShopPanel" x={192}>
          <sprite frame="festival/vault" scale={0.9} y={20} />
        </Place>
      </node>
      <Footer>
        <WayBack />
        <HelpButton />
      </Footer>
    </Showpiece>
    <Beside tall={860}>
      <node width={750} height={660} pin={{ top: 562, centerX: 0 }} with={whenWide({ top: 170 })}>
        <node bind="cards" />
        <node bind="bolt" y={380}>
          <sprite frame="festival/strike" y={30} scale={0.8} />
          <sprite frame="festival/impact" y={-62} scale={0.8} />
        </node>
      </node>
      <Purses props={CURRENCIES} pin={{ right: 16, top: 31 }} />
      <Streaks />
    </Beside>
  </node>,
);
