/*
 * Runs the handbook page, with a tab each for heroes, rune sets and talents. Showing the page
 * forgets the last tab and chooses the first; choosing a tab switches the leaf and fills it from
 * config and store. Rewards claimed through this page take one path: the request goes out, and its
 * reply redraws the place, opens the reward dialog and updates the dots. Talent rows claim their
 * own and report back by the RefreshDot event. Apart from that, onWindow fits the book to the
 * window.
 */
import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { HANDBOOK_STATES } from '../../core/constants';
import { EventType } from '../../core/eventMgr';
import { type Asked, noticeType, type Reply } from '../../core/managers';
import { qualities } from '../../core/models/heroRows';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { Mask, type Node, prefab, type ScrollView, type Sprite, stage, stopTweens, tween } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { guideMgr } from '../../shell/guideMgr';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { page } from '../../widgets/page';
import { isWide } from '../../widgets/place';
import { GridView, GridViewAdapter, RecycledList } from '../../widgets/recycledViews';
import { LEAST_HEIGHT } from '../../widgets/tallColumn';
import { AtlasHero } from './AtlasHero';
import { type atlasHead, HeroQuality } from './HeroQuality';
import { item_telentAtlas } from './item_telentAtlas';
import { PointBar } from './PointBar';
import { RuneSet } from './RuneSet';

/**
 * The position counts: it is the index of the bookmark, its dot and its leaf, and the tab number
 * in btnChooseToggle. The part of the text key after the point becomes the bookmark's node name.
 */
const tabs = [
  { text: 'page_atlas.hero', icon: 'prop/9912' },
  { text: 'page_atlas.rune', icon: 'prop/822' },
  { text: 'page_atlas.telent', icon: 'prop/9342' },
] as const;
/**
 * In the order of the lists in chooseTalentType; the index is handed over as the section to
 * unfold.
 */
const titles = ['page_atlas.proTilttle', 'page_atlas.specialTelent', 'page_atlas.proTalent'] as const;

/** A page of the book, the cover around it, and the fold between two pages */
const PAGE = 692;
const COVER = 22;
const FOLD = 10;
/** Windows from this width on show two columns on each page. */
const WIDEST = 2000;
/** Between the book and the window's edges */
const AIR = 7;
/** Of the chosen bookmark's slide, which is so much longer */
const HANGING = 10;
/** A section of the talents, folded and open */
const FOLDED = 64;
/**
 * The list inside starts 68 below the section's top, under the ribbon and a gap of 4, and is 1082
 * - 64 - 4 = 1014 high.
 */
const OPEN = 1082;
const UNFOLDING = 0.2;

/**
 * A function, so the table is looked up when a method needs it and not when the module loads.
 */
const settings = () => cfgMgr.getData('HandbookSettings');

/** The handbook: all heroes, rune sets and talents that there are, those that the player has met, and what he gets for it. */
export class page_atlas extends page {
  table!: Node;
  book!: Node;
  fold!: Node;
  /** Drawn where four columns leave the foot of the pages free */
  land!: Node;
  /**
   * This and the other arrays of nodes are filled in the order in which the prefab lists them, and
   * are used by index.
   */
  bookmarks: Sprite[] = [];
  dots: Node[] = [];
  leaves: Node[] = [];
  heroView!: ScrollView;
  heroes!: Node;
  runeView!: ScrollView;
  runes!: Node;
  runeBar!: PointBar;
  sections: Node[] = [];
  lists: GridView[] = [];
  talentBar!: PointBar;
  heroDes!: AtlasHero;

  /**
   * Null means that no tab is drawn yet. onShow sets it back, or choosing tab 0 again would count
   * as no change and leave the page unfilled.
   */
  private tab: number | null = null;
  /**
   * Not reset by onShow, so the talents open at the section that was unfolded last.
   */
  private section = 0;

  override onLoad(): void {
    super.onLoad();
    // Sent by a talent's row after its reward was taken, since that request doesn't pass through
    // claim below.
    this.addEvent(EventType.RefreshDot, 'atlas', () => this.refreshTittleDot());
    // The bars hold just a callback for the claim. The page sets it once, as each bar keeps its
    // purpose.
    this.runeBar.claim = () => this.gainRuneProgressAward();
    this.talentBar.claim = () => this.gainTalentProgressAward();
  }

  override onShow(): void {
    super.onShow();
    this.tab = null;
    guideMgr.startGuideById('G11');
    this.closeHeroDes();
    // Silent, because the player didn't press a bookmark.
    this.btnChooseToggle(null, 0, true);
    this.refreshTittleDot();
    this.after(0.05, () => audioMgr.playOneShot('SE026'));
  }

  /** In wide windows the book lies open, and its pages are as wide as there is room. */
  override onWindow(): void {
    const { width: window, height } = stage.size;
    const columns = window >= WIDEST ? 4 : isWide() ? 2 : 1;
    // Two columns make 2 × 692 + 10 = 1394, and the cover brings the book to 1438.
    const width = columns * PAGE + (columns - 1) * FOLD;
    this.book.width = width + 2 * COVER;
    // The book is shrunk to fit the height and the width with air on both sides, but never
    // enlarged. Two columns need 1452, so a window 1280 wide would give about 0.88. The table's
    // height is divided by the scale so that it fills the window again once scaled.
    const scale = Math.min(1, height / LEAST_HEIGHT, window / (this.book.width + 2 * AIR));
    Object.assign(this.table, { scale, height: height / scale });
    this.fold.active = columns > 1;
    this.land.active = columns === 4;
    for (const list of [this.heroes, this.runes]) {
      list.width = width;
      list.layout!.columns = columns;
    }
    for (const section of this.sections) section.width = width;
    for (const list of this.lists) {
      list.colCount = columns;
      // A list gets its adapter when the talents are first shown. Until then there are no rows to
      // lay out again.
      if (list.adapter) list.notifyUpdate();
    }
  }

  /**
   * Switches to a tab. The index can come as text and is made a number before it is compared.
   * Pressing the current bookmark plays the sound but redraws nothing.
   */
  btnChooseToggle(_bookmark: Node | null, index: number | string, isSilent = false): void {
    const tab = Number(index);
    if (!isSilent) audioMgr.playOneShot('SE027');
    if (tab === this.tab) return;
    this.tab = tab;
    this.closeHeroDes();
    this.bookmarks.forEach((bookmark, i) => {
      const isChosen = i === tab;
      bookmark.frame = isChosen ? 'UI/bookmarkChosen' : 'UI/bookmark';
      // A slide still running would go on moving the bookmark after its place is set here.
      stopTweens(bookmark.node);
      bookmark.node.y = isChosen ? HANGING : 0;
      // The chosen bookmark starts at 10 and slides down to -10; the others rest at 0.
      if (isChosen) tween(bookmark.node).to(0.1, { y: -HANGING }, 'smooth').start();
      this.leaves[i]!.active = isChosen;
    });
    // The leaf is filled at each change of tab, so it shows the store's present state.
    if (tab === 0) this.showHeroPart();
    else if (tab === 1) this.showRune();
    else this.chooseTalentType(null, this.section);
  }

  refreshTittleDot(): void {
    // In the order of the tabs, since each dot takes its answer by index.
    const waiting = [dataMgr.getHeroBookHookGain(), dataMgr.getRuneBookHookGain(), dataMgr.getTalentBookHookGain()];
    this.dots.forEach((dot, i) => (dot.active = waiting[i]!));
  }

  /** Takes a reward and shows what it brought. */
  private claim(request: (success: Reply, failure: Reply) => Asked<object>, draw: () => void): void {
    this.ask(request, (reply) => {
      // Draws first, so the claimed reward is already gone from the page behind the dialog.
      draw();
      toolMgr.showReward(reply, true, undefined, true);
      this.refreshTittleDot();
    });
  }

  // Heroes

  private showHeroPart(): void {
    const { Qualities } = settings().HeroHandbook.Settings;
    // Keeps the order of the shared list of qualities and leaves out those for which the handbook
    // lists no heroes.
    const listed = qualities.filter((quality) => Qualities[quality]);
    fill(this.heroes, HeroQuality, listed, (block, quality) => {
      block.init(quality, Qualities[quality]!, (head) => this.clickHeroHead(head));
      block.claim = () => this.gainHeroProgressAward(block);
    });
    this.heroView.scrollToStart();
  }

  clickHeroHead(head: atlasHead): void {
    audioMgr.playOneShot('SE006');
    // A hero not met yet has no description to open, just a notice.
    if (head.state === HANDBOOK_STATES.LOCKED) {
      this.notice('英雄未解锁', noticeType.LOG);
      return;
    }
    this.heroDes.showHeroDes(head.hero, head.state);
    // Set at each opening, so that the claim refreshes the very head that was clicked.
    this.heroDes.claim = () => this.gainHeroAward(head);
  }

  closeHeroDes(): void {
    this.heroDes.closeHeroDes();
  }

  gainHeroAward(head: atlasHead): void {
    // Read before the request goes out, so it names the hero whose description is open at the
    // click.
    const { GSID, Quality } = this.heroDes.heroInof;
    this.claim(
      (...answer) => serverMgr.gainHeroAward(GSID, Quality, ...answer),
      () => {
        head.refresh();
        this.heroDes.reward.active = false;
      },
    );
  }

  gainHeroProgressAward(block: HeroQuality): void {
    this.claim(
      (...answer) => serverMgr.gainHeroProgressAward(block.quality, ...answer),
      () => block.showAward(false),
    );
  }

  // Runes

  private showRune(): void {
    const rows = cfgMgr.getData('Runes');
    const { Runes } = settings().RuneHandbook.Settings;
    // Rune sets are drawn up to the first one without a row in the config. If the third of five
    // were missing, two would be drawn, the bar hidden and the id logged. With none missing,
    // findIndex gives -1 and the whole list is used.
    const unknown = Runes.findIndex((set) => !rows[set]);
    const known = unknown < 0 ? Runes : Runes.slice(0, unknown);
    fill(this.runes, RuneSet, known, (block, set) => {
      block.init(rows[set]!);
      block.claim = () => this.gainRuneAward(block, set);
    });
    this.runeView.scrollToStart();
    this.runeBar.node.active = unknown < 0;
    if (unknown < 0) this.refreshRuneProgress();
    else console.error(`The handbook lists a rune set that doesn't exist: ${Runes[unknown]}`);
  }

  private refreshRuneProgress(): void {
    const { PointArray } = settings().RuneHandbook.Settings;
    this.runeBar.show(PointArray, dataMgr.getRuneBookHookPoint(), dataMgr.getRuneBookHookProgress());
  }

  gainRuneAward(block: RuneSet, set: number): void {
    this.claim(
      (...answer) => serverMgr.gainRuneAward(set, ...answer),
      () => (block.award.active = false),
    );
  }

  gainRuneProgressAward(): void {
    // Redrawing the bar is enough here: it then offers the next milestone at once, unlike the bar
    // of the talents.
    this.claim(
      (...answer) => serverMgr.gainRuneProgressAward(...answer),
      () => this.refreshRuneProgress(),
    );
  }

  // Talents

  /** Unfolds one of the three sections and folds the others. */
  chooseTalentType(_title: Node | null, index: number): void {
    this.section = index;
    const { Talents, Specail, LeaderTalents } = settings().TalentsShow.Settings;
    [Talents, Specail, LeaderTalents].forEach((talents, i) => {
      // Each section gets a new adapter and starts from the top, the folded ones too. A row is
      // filled by init whenever the list hands it a talent.
      const adapter = new GridViewAdapter<number>((cell, _index, talent) =>
        cell.getComponent(item_telentAtlas)!.init(talent),
      );
      adapter.setDataSet(talents);
      this.lists[i]!.setAdapter(adapter);
      this.lists[i]!.scrollToTop();
      const section = this.sections[i]!;
      // Ends an unfolding still under way, so that quick clicks on two ribbons don't leave two
      // tweens pulling at one height.
      stopTweens(section);
      tween(section)
        .to(UNFOLDING, { height: i === index ? OPEN : FOLDED }, 'smooth')
        .start();
    });
    this.refreshTalentProgress();
  }

  private refreshTalentProgress(): void {
    const { PointArray } = settings().TalentHandbook.Settings;
    this.talentBar.show(PointArray, dataMgr.getTalentBookHookPoint(), dataMgr.getTalentBookHookProgress());
  }

  /** The next reward is offered when the bar is drawn again. */
  gainTalentProgressAward(): void {
    this.claim(
      (...answer) => serverMgr.gainTalentProgressAward(...answer),
      () => {
        this.refreshTalentProgress();
        // Has to come after the refresh, which would light the bar again.
        this.talentBar.light(false);
      },
    );
  }

  override closeClick(): void {
    // Hands the blocks of heroes and rune sets back to resMgr before the page closes. The next
    // onShow forgets the tab and so fills them again.
    for (const list of [this.heroes, this.runes]) resMgr.recoverNodeChildern(list);
    super.closeClick();
    this.closeAllPage();
  }
}

/**
 * Keeps the leaves inside the cover.
 */
const inner = { left: COVER, right: COVER, top: COVER, bottom: COVER };

// The three leaves stand in the order of the tabs, and moving one would show the wrong page for a
// bookmark. The mask on a section hides its list while the section is just as high as its ribbon.
// The four corners are one picture, mirrored by the signs of x and y.
prefab(
  page_atlas,
  <node pin="fill" block>
    <Backdrop frame="UI/table" />
    <node bindNode="table" name="panel" width={750}>
      {tabs.map(({ text, icon }, i) => (
        <node x={-77 + 172 * i} pin={{ bottom: 96 }}>
          <sprite bind="bookmarks" name={text.split('.')[1]} onClick="btnChooseToggle" data={i}>
            <sprite frame={icon} width={46} height={46} y={22} />
            <label
              size={30}
              bold
              color={colors.cream}
              outline={colors.rim}
              outlineWidth={4}
              width={130}
              height={40}
              overflow="shrink"
              with={localized(text)}
              y={-18}
            />
            <sprite bindNode="dots" frame="UI/redDot" scale={1.2} x={60} y={36} />
          </sprite>
        </node>
      ))}
      <sprite bindNode="book" frame="UI/book" width={PAGE + 2 * COVER} pin={{ top: 52, bottom: 150, centerX: 0 }}>
        <sprite bindNode="land" frame="room/explored" active={false} pin={{ bottom: COVER, centerX: 0 }} />
        <sprite bindNode="fold" frame="UI/fold" active={false} pin={{ top: COVER, bottom: COVER, centerX: 0 }} />
        <node bind="leaves" pin={inner}>
          <scroll bind="heroView" pin="fill">
            <grid bind="heroes" width={PAGE} columns={1} gap={FOLD} lineGap={0} cross="start" />
          </scroll>
        </node>
        <node bind="leaves" pin={inner}>
          <scroll bind="runeView" pin={{ left: 0, right: 0, top: 0, bottom: 126 }}>
            <grid bind="runes" width={PAGE} columns={1} gap={FOLD} lineGap={0} />
          </scroll>
          <prefab is={PointBar} bind="runeBar" pin={{ bottom: 0, right: 0 }} />
        </node>
        <node bind="leaves" pin={inner}>
          <column gap={8} pin={{ top: 8, centerX: 0 }}>
            {titles.map((title, i) => (
              <node bind="sections" width={PAGE} height={FOLDED} with={Mask}>
                <button
                  name={title.split('.')[1]}
                  frame="UI/ribbonBlue"
                  height={FOLDED}
                  pin={{ left: 10, right: 10, top: 0 }}
                  onClick="chooseTalentType"
                  data={i}
                >
                  <label {...onWood.name} with={localized(title)} y={4} />
                </button>
                <RecycledList
                  bind="lists"
                  of={GridView}
                  cell={item_telentAtlas}
                  list={{ colCount: 1, spacing: 0 }}
                  height={OPEN - FOLDED - 4}
                  pin={{ left: 0, right: 0, top: FOLDED + 4 }}
                />
              </node>
            ))}
          </column>
          <prefab is={PointBar} bind="talentBar" pin={{ bottom: 0, right: 0 }} />
        </node>
        <prefab is={AtlasHero} bind="heroDes" pin={{ right: COVER, top: COVER, bottom: COVER }} />
        {[-1, 1].flatMap((x) =>
          [-1, 1].map((y) => (
            <node pin={{ [x < 0 ? 'left' : 'right']: 26, [y < 0 ? 'bottom' : 'top']: 26 }}>
              <sprite frame="UI/boardCorner" scaleX={-x} scaleY={y} />
            </node>
          )),
        )}
      </sprite>
      <WayBack pin={{ left: 26, bottom: 16 }} />
    </node>
  </node>,
);
