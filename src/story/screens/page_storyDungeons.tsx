import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { localStorageMgr } from '../../core/localStorageMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Children, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onPicture, onSheet, onWood } from '../../widgets/captions';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { isWide, whenWide } from '../../widgets/place';
import { Purse } from '../../widgets/purse';
import { TallColumn } from '../../widgets/tallColumn';
import { ClickSound, TextButton, WoodButton } from '../../widgets/textButton';
import { type Words, wordsOf } from '../../widgets/words';
import { bestPass, lastChapter, readCapped, readPass, STAGES } from '../chapters';
import { endLessMgr, RUNS_A_WEEK } from '../endLessMgr';
import { DUST } from '../endlessAwards';
import { claimChapters, settleEndless, showEndlessRewards, showStoryRewards } from '../runRewards';
import { stroyMgr } from '../stroyMgr';
import { ChapterLeaf } from './ChapterLeaf';

/** The run whose card lies in front */
type Card = 'parr' | 'endless';

const ALL_USED = '本周出征次数已用尽';

/** Seconds of each of the two steps in which the cards change places, and of opening and closing the book */
const STEP = 0.2;
const OPENING = 0.5;
const CLOSING = 1;
/** The card behind, askew: its head shows over the one in front. Open books are broad, and need less of a shift. */
const behindPlace = () => ({ ...(isWide() ? { x: 0, y: 26 } : { x: 88, y: 88 }), angle: 8 });
const IN_FRONT = { x: 0, y: 0, angle: 0 };

const settings = () => cfgMgr.getData('EndlessSettings').endlessDungeon.Settings;

/** The two runs as books on the table: one lies open in front, the other waits beneath. */
export class page_storyDungeons extends page {
  cards!: Node;
  storyCard!: Node;
  endlessCard!: Node;
  storyLeaf!: Node;
  endlessLeaf!: Node;
  chapter!: ChapterLeaf;
  stops: Sprite[] = [];
  counters: Label[] = [];
  lockMask!: Node;
  settleButton!: Node;
  shopButton!: Node;

  chapterIndex = 1;
  clickState: Card = 'parr';
  /** The endless card has come to the front. */
  clickStory = false;

  override onShow(_record: object = {}): void {
    super.onShow();
    this.clickState = localStorageMgr.getParrClickState() === 'endless' && this.isEndlessOpen() ? 'endless' : 'parr';
    localStorageMgr.setParrClickState(this.clickState);
    this.clickStory = this.clickState === 'endless';
    this.showOpenAni();
    this.initPage();
    this.initEndlessPage();
    this.refreshEndlessLabel();
  }

  override onReturn(): void {
    this.refreshEndlessLabel();
    this.showStops();
  }

  /** A window of another size has laid both books flush. */
  override onWindow(): void {
    const { front, behind } = this;
    for (const card of [front, behind]) stopTweens(card);
    Object.assign(front, { ...IN_FRONT, scale: 1 });
    Object.assign(behind, behindPlace());
    this.open(front);
  }

  // The story

  private initPage(): void {
    this.chapterIndex = readCapped(dataMgr.getStoryData().todayPass).chapter;
    this.chapter.show(this.chapterIndex);
    this.showStops();
    this.clickEnable = false;
    const goOn = () => {
      this.clickEnable = true;
    };
    stroyMgr.intoStroy(
      (reply) => {
        goOn();
        this.showStops();
        showStoryRewards(this, reply, 0, () => claimChapters(this));
      },
      () => {
        goOn();
        this.notice('行纪暂时消失!,请退出重试');
      },
      goOn,
    );
  }

  /** Another chapter is chosen, or was read meanwhile. */
  refreshPage(chapter: number): void {
    if (!this.isValid) return;
    this.chapterIndex = chapter;
    this.chapter.show(chapter, true);
    this.showStops();
  }

  /** The gates of the chapter that the player has won so far */
  private showStops(): void {
    const best = readPass(bestPass(dataMgr.getStoryData()));
    const won = this.chapterIndex < best.chapter ? STAGES : this.chapterIndex === best.chapter ? best.won : 0;
    this.stops.forEach((stop, i) => {
      stop.frame = i < won ? 'UI/stopWon' : 'UI/stopAhead';
    });
  }

  tapLeaf(_leaf: Node, card: Card): void {
    this.clickCenterToPage(card);
  }

  clickCenterToPage(card: Card): void {
    if (!this.clickEnable || card !== this.clickState) return;
    if (card === 'endless') this.openPage('page_endlessTech');
    else {
      this.openPage('page_storyPage', {
        chapterIndex: this.chapterIndex,
        closeCb: (chapter: number) => this.refreshPage(chapter),
      });
    }
  }

  tapSetOut(_button: Node, card: 'parrStory' | 'endless'): void {
    this.openBattle(card);
  }

  openBattle(card: 'parrStory' | 'endless'): void {
    if (!this.clickEnable) return;
    if (card === 'endless') {
      this.refreshEndlessLabel();
      if (endLessMgr.isUnderWay()) this.openPage('page_endlessMap');
      else if (countLeft() > 0) this.openPage('page_stroySelectHero', { state: 'endless' });
      else this.notice(ALL_USED);
      return;
    }
    const chapter = Math.min(this.chapterIndex, lastChapter());
    if (dataMgr.getNewEnterStory()) this.openPage('page_stroySelectHero', { state: 'story', chapter });
    else this.openPage('page_storyPageReward', { chapter });
  }

  openRank(): void {
    if (this.clickEnable) this.openPage('page_storyRank');
  }

  // The endless run

  private isEndlessOpen(): boolean {
    const { topPass } = dataMgr.getStoryData();
    return !!topPass && topPass >= settings().topPass[0];
  }

  private initEndlessPage(): void {
    const { weekTime = 0 } = dataMgr.getEndlessData() ?? {};
    if (toolMgr.getWeekZeroTime() <= weekTime) return;
    serverMgr.weekRefreshEndlessD(() => this.isValid && this.refreshEndlessLabel());
  }

  refreshEndlessLabel(): void {
    const left = Math.max(0, countLeft());
    for (const counter of this.counters) counter.text = `（${left}/${RUNS_A_WEEK}）`;
    this.settleButton.active = endLessMgr.isUnderWay() && left > 0;
  }

  /** Takes what a run would bring, without going. */
  sweep(): void {
    const [tech, missing] = settings().lock;
    if (!dataMgr.getEndLessTech()[tech]) this.notice(missing);
    else if (countLeft() <= 0) this.notice(ALL_USED);
    else {
      this.ask(
        (...answer) => serverMgr.mopUpEndlessD(...answer),
        ({ report }) => {
          showEndlessRewards(this, report);
          this.refreshEndlessLabel();
        },
        (reply) => console.log('扫荡失败', reply),
      );
    }
  }

  /** Ends the run that is under way, and pays for it. */
  gainEndlessD(): void {
    this.refreshEndlessLabel();
    if (this.settleButton.active) settleEndless(this);
  }

  exchange(): void {
    if (this.clickEnable) this.openPage('page_endlessShop');
  }

  // The cards

  /** A tap on the card behind */
  clickTabStory(): void {
    if (this.clickEnable) this.tabCardAni();
  }

  clickMaskEndless(): void {
    if (!this.isEndlessOpen()) this.notice(settings().topPass[1]);
  }

  private tabCardAni(): void {
    if (!this.isEndlessOpen()) {
      this.clickMaskEndless();
      return;
    }
    this.clickState = this.clickState === 'parr' ? 'endless' : 'parr';
    this.clickStory = this.clickState === 'endless';
    localStorageMgr.setParrClickState(this.clickState);
    this.shopButton.active = true;
    audioMgr.playOneShot('SE023');
    const { front, behind } = this;
    const aside = (card: Node) => {
      const side = card === this.storyCard ? -1 : 1;
      return { x: side * 420, angle: -side * 30 };
    };
    for (const card of [front, behind]) stopTweens(card);
    tween(behind)
      .to(STEP, aside(behind), 'smooth')
      .call(() => this.open(front))
      .to(STEP, behindPlace(), 'smooth')
      .start();
    tween(front).to(STEP, aside(front), 'smooth').to(STEP, IN_FRONT, 'smooth').start();
  }

  private get front(): Node {
    return this.clickState === 'parr' ? this.storyCard : this.endlessCard;
  }

  private get behind(): Node {
    return this.clickState === 'parr' ? this.endlessCard : this.storyCard;
  }

  /** Lies on top from now on, and shows its pages. */
  private open(card: Node): void {
    card.siblingIndex = this.cards.children.length;
    this.storyLeaf.active = card === this.storyCard;
    this.endlessLeaf.active = card === this.endlessCard;
  }

  private showOpenAni(): void {
    audioMgr.playOneShot('SE024');
    const { front, behind } = this;
    // The closing has left them small, and what is small is laid out otherwise.
    for (const part of [front, behind, this.storyLeaf, this.endlessLeaf, this.shopButton]) {
      stopTweens(part);
      part.scale = 1;
      part.widget!.align();
    }
    Object.assign(behind, { x: 0, y: 0, angle: 0 });
    tween(behind).to(STEP, behindPlace(), 'smooth').start();
    Object.assign(front, this.landing);
    tween(front)
      .to(STEP, { ...IN_FRONT, scale: 1 }, 'smooth')
      .start();
    this.open(front);
    const leaf = this.clickState === 'parr' ? this.storyLeaf : this.endlessLeaf;
    leaf.scaleX = 0.2;
    tween(leaf).to(OPENING, { scaleX: 1 }, 'quintOut').start();
    this.onlockAni('open');
    this.shopButton.scale = 0;
    tween(this.shopButton).delay(OPENING).to(0.25, { scale: 1 }, 'quintOut').start();
  }

  /** Where the card lies that has grown out of the main screen's button, and shrinks back into it */
  private get landing() {
    const { scale } = this.cards.parent!;
    return { x: (this.clickStory ? -40 : -110) / scale, y: -150 / scale, scale: 1 / scale };
  }

  private recoverGame(): void {
    const leaf = this.clickState === 'parr' ? this.storyLeaf : this.endlessLeaf;
    tween(leaf)
      .to(OPENING, { scaleX: 0.2 }, 'quadIn')
      .call(() => {
        leaf.active = false;
      })
      .start();
    tween(this.behind).delay(OPENING).to(STEP, IN_FRONT, 'smooth').start();
    tween(this.front)
      .delay(OPENING + STEP)
      .to(CLOSING - OPENING - STEP, this.landing, 'smooth')
      .start();
    tween(this.shopButton).to(STEP, { scale: 0 }).start();
    this.onlockAni('close');
  }

  private onlockAni(when: 'open' | 'close'): void {
    const { lockMask } = this;
    lockMask.active = !this.isEndlessOpen();
    stopTweens(lockMask);
    lockMask.opacity = when === 'open' ? 0 : 255;
    tween(lockMask)
      .to(STEP, { opacity: when === 'open' ? 255 : 0 })
      .start();
  }

  override closeClick(): void {
    if (gameScene.isClosingAll) {
      super.closeClick();
      return;
    }
    if (!this.clickEnable) return;
    this.clickEnable = false;
    this.recoverGame();
    this.after(CLOSING, () => {
      this.clickEnable = true;
      super.closeClick();
      gameScene.changeStoryNull();
    });
  }
}

const countLeft = (): number => RUNS_A_WEEK - (dataMgr.getEndlessData()?.openTimes ?? 0);

/** A closed book, which shows when it lies beneath the other. Wide windows lay both open. */
const Cover = ({ frame, wide }: { frame: string; wide: string }) => (
  <sprite frame={frame} pin="fill" onClick="clickTabStory" with={whenWide({ frame: wide })} />
);

/** What shows of the book beneath */
const Head = ({ name, children }: { name: string; children: Children }) => (
  <node
    name={name}
    height={84}
    pin={{ left: 0, right: 0, top: 0 }}
    with={whenWide({ left: 900 })}
    onClick="clickTabStory"
  >
    <row pin={{ right: 110, top: 28 }} with={whenWide({ right: 190, top: 14 })}>
      {children}
    </row>
  </node>
);

/** An open book, and on its upper half where a tap leads on */
const Leaf = ({ bind, book, children }: { bind: string; book: string; children: Children }) => (
  <node bind={bind} pin="fill" active={false} block>
    <sprite frame={book} pin="fill" />
    <sprite frame="UI/leaf" pin={{ left: 17, right: 17, top: 15, bottom: 20 }} />
    <sprite
      frame="UI/sketches"
      pin={{ bottom: 176, centerX: 0 }}
      with={whenWide({ centerX: 372, bottom: 100, opacity: 120 })}
    />
    {children}
  </node>
);

const Rank = () => (
  <node width={700} height={120} pin={{ top: 22, centerX: 0 }} with={whenWide({ top: 34, centerX: -376 })}>
    <button name="openRank" width={96} height={110} onClick="openRank" with={ClickSound} pin={{ right: 14, top: 0 }}>
      <sprite frame="UI/round" y={14} />
      <sprite frame="UI/trophy" width={54} height={54} y={16} />
      <label
        {...onPicture.text}
        bold
        width={110}
        height={34}
        overflow="shrink"
        with={localized('page_storyDungeons.btnRank')}
        y={-44}
      />
    </button>
  </node>
);

/** What the thumb reaches */
const Foot = ({ card, children }: { card: 'parrStory' | 'endless'; children?: Children }) => (
  <node width={700} height={280} pin={{ bottom: 40, centerX: 0 }} with={whenWide({ centerX: 372 })}>
    {children}
    <TextButton
      name={`openBattle_${card}`}
      text={localized('page_storyDungeons.btnBattle')}
      width={400}
      height={108}
      size={42}
      onClick="tapSetOut"
      data={card}
      pin={{ bottom: 16, centerX: 0 }}
    />
  </node>
);

/** Where a tap on the page leads on, and what it leads to */
const Middle = ({ card, text }: { card: Card; text: Words }) => (
  <node
    name={`center_${card}`}
    width={700}
    height={640}
    onClick="tapLeaf"
    data={card}
    pin={{ top: 10, centerX: 0 }}
    with={[ClickSound, whenWide({ centerX: -372 })]}
  >
    <row frame="UI/plaque" padding={[24, 8, 16, 8]} gap={10} pin={{ top: 414, centerX: 0 }}>
      <label {...onWood.name} {...wordsOf(text)} />
      <sprite frame="UI/arrow" width={30} height={30} />
    </row>
  </node>
);

const GATE = 58;

prefab(
  page_storyDungeons,
  <node pin="fill" block>
    <Backdrop frame="UI/table" />
    <TallColumn name="panel" half={{ height: 900 }}>
      <node
        bind="cards"
        width={734}
        height={1284}
        pin={{ top: 186, centerX: 0 }}
        with={whenWide({ width: 1490, height: 600, top: 190 })}
      >
        <node bind="endlessCard" pin="fill">
          <Cover frame="UI/PEXJ_52" wide="UI/coverEndless" />
          <Head name="toEndless">
            <sprite frame="UI/infinity" width={60} height={60} />
            <label bind="counters" {...onPicture.text} size={30} bold />
          </Head>
          <sprite bindNode="lockMask" frame="UI/PEXJ_52" color="#6A6478" pin="fill" onClick="clickMaskEndless">
            <sprite name="padlock" frame="UI/lock" pin={{ right: 150, top: 26 }} />
          </sprite>
          <Leaf bind="endlessLeaf" book="UI/bookEndless">
            <sprite
              frame="UI/endlessScene"
              pin={{ top: 10, centerX: 0 }}
              with={whenWide({ top: 24, centerX: -374, scale: 0.98 })}
            />
            <Middle card="endless" text={localized('page_storyDungeons.arcane')} />
            <Rank />
            <row pin={{ top: 510, centerX: 0 }} with={whenWide({ top: 498, centerX: -372 })}>
              <sprite frame="UI/infinity" width={72} height={72} />
              <label bind="counters" {...onSheet.title} />
              <Purse prop={DUST} />
            </row>
            <Foot card="endless">
              <row gap={30} pin={{ top: 40, centerX: 0 }}>
                <WoodButton text={localized('panel_challenge.sweep')} width={200} onClick="sweep" />
                <WoodButton
                  bindNode="settleButton"
                  text={localized('page_battleResult.result')}
                  width={200}
                  onClick="gainEndlessD"
                />
              </row>
            </Foot>
          </Leaf>
        </node>
        <node bind="storyCard" pin="fill">
          <Cover frame="UI/WJMS_24" wide="UI/coverStory" />
          <Head name="toStory">
            <sprite frame="UI/PEXJ_49" width={60} height={60} />
          </Head>
          <Leaf bind="storyLeaf" book="UI/bookStory">
            <prefab is={ChapterLeaf} bind="chapter" pin={{ top: 10, centerX: 0 }} />
            <row pin={{ top: 668, centerX: 0 }} with={whenWide({ top: 505, centerX: -372 })}>
              {Array.from({ length: STAGES }, () => (
                <sprite bind="stops" width={GATE} height={GATE} />
              ))}
            </row>
            <Middle card="parr" text={localized('page_storyPage.nodeTittle')} />
            <Rank />
            <Foot card="parrStory" />
          </Leaf>
        </node>
      </node>
      <label
        {...onWood.heading}
        size={34}
        pin={{ left: 26, top: 74 }}
        with={[localized('page_storyDungeons.tittle'), whenWide({ left: -344 })]}
      />
      <button
        bindNode="shopButton"
        frame="UI/round"
        onClick="exchange"
        pin={{ right: 22, top: 72 }}
        with={[ClickSound, whenWide({ right: -344 })]}
      >
        <sprite frame="UI/shop" width={56} height={56} />
      </button>
    </TallColumn>
    <TallColumn>
      <Footer>
        <WayBack text={localized('page_storyDungeons.return')} width={220} />
      </Footer>
    </TallColumn>
  </node>,
);
