import { cfgMgr } from '../../core/cfgMgr';
import { Constant, PropState } from '../../core/constants';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { PropCounts } from '../../core/store/playerData';
import type { GivenHero } from '../../core/store/rows';
import { getLatestReset } from '../../core/store/runs';
import { toolMgr } from '../../core/toolMgr';
import {
  type Children,
  Component,
  grey,
  type Label,
  type Node,
  prefab,
  type ScrollView,
  type Sprite,
} from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { item_prop } from '../../items/screens/item_prop';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onPicture, onSheet, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { Parchment } from '../../widgets/parchment';
import { whenWide } from '../../widgets/place';
import { Shade } from '../../widgets/shade';
import { TallColumn } from '../../widgets/tallColumn';
import { ClickSound, TextButton, WoodButton } from '../../widgets/textButton';
import { bestPass, chapterRow, lastChapter, readCapped, readPass, STAGES, settledGates } from '../chapters';
import { claimChapters, countUnpaid, hasRoomFor, showStoryRewards } from '../runRewards';
import { isAnybodyLeft } from '../runs';
import { ChapterLeaf } from './ChapterLeaf';

/** From one gate to the next, and by how much the strip is drawn smaller */
const STEP = 156.16;
const STRIP = 0.9;
const SCROLL = 0.5;
/** Of the road, gates that are in sight before the one that matters */
const BEFORE = 3;
const RULE = { chunk: 1117, splits: /[\r\n()]+/ };
type Prop = [id: string, count: number];

const QUESTION = '结算后今日本模式不可再战斗，是否继续结算奖励';

/** A chapter of the story run: its ten gates with what each pays, how far the day has led, and the day's settlement. */
export class page_storyPageReward extends page {
  leaf!: ChapterLeaf;
  view!: ScrollView;
  bar!: Node;
  gates!: Node;
  firstRewards!: Node;
  mainLabel!: Label;
  timeLabel!: Label;
  bag!: Node;
  bagList!: Node;
  bagEmpty!: Node;
  bagView!: ScrollView;
  rule!: Node;
  ruleList!: Node;
  ruleView!: ScrollView;

  chapterIndex = 0;
  currentIndex = 1;
  /** Since the last second that was counted */
  count = 0;
  private openedAt = 0;

  override onShow({ chapter }: { chapter: number }): void {
    super.onShow();
    this.openedAt = Date.now();
    this.chapterIndex = Math.min(chapter, lastChapter()) || 1;
    this.closeRule();
    this.refreshPage();
    this.refreshStoryTime();
  }

  override onReturn(): void {
    this.showButton();
    this.refreshProgress();
    this.firstPassReward();
  }

  refreshPage(): void {
    this.closeBag();
    this.init();
    this.refreshProgress();
    this.firstPassReward();
  }

  /** Where today's run stands */
  private get today() {
    return readPass(dataMgr.getStoryData().todayPass);
  }

  /** The farthest chapter, as the button goes by it */
  private get topChapter(): number {
    const { topPass, todayPass } = dataMgr.getStoryData();
    return readCapped(topPass ?? todayPass).chapter;
  }

  private get isSettled(): boolean {
    return dataMgr.getStoryEnterTime() === dataMgr.getLastRewardTime();
  }

  // The chapter

  private init(): void {
    this.leaf.show(this.chapterIndex);
    this.showButton();
    this.moveToLatestProgress();
  }

  private showButton(): void {
    this.mainLabel.text = this.leadsOn
      ? labelKit.text('page_storyPageReward.nextChapter')
      : labelKit.text('page_storyPageReward.reward');
  }

  /** The chapter was read already: the button turns the page. */
  private get leadsOn(): boolean {
    const { chapterIndex } = this;
    const { chapter, won } = readCapped(dataMgr.getStoryData().todayPass);
    const isRead = chapterIndex === chapter && won === STAGES && chapterIndex < this.topChapter;
    return chapterIndex < chapter || isRead;
  }

  private moveToLatestProgress(): void {
    const { chapterIndex } = this;
    const { chapter, won } = this.today;
    this.currentIndex = chapterIndex === chapter ? won : chapterIndex < chapter ? STAGES : 1;
    this.view.scrollToStart();
    if (this.currentIndex < 4) this.view.scrollToStart(SCROLL);
    else if (this.currentIndex > 7) this.view.scrollToEnd(SCROLL);
    else this.view.scrollTo({ x: STRIP * STEP * (this.currentIndex - BEFORE) }, SCROLL);
  }

  /** The road of the chapter's gates: lit as far as the player has ever come, with today's settlement beneath. */
  refreshProgress(): void {
    const { chapterIndex: chapter, isSettled } = this;
    const { topPass, chapterAwards } = dataMgr.getStoryData();
    const today = this.today;
    const top = readPass(topPass);
    const award = chapterAwards[chapter - 1];
    const lastLit = chapter === top.chapter ? Math.max(top.won, today.won) : today.won;
    const isLit = (gate: number) => award === 1 || (award === 0 && (chapter < today.chapter || gate <= lastLit));
    const isPaid = (gate: number) =>
      chapter === today.chapter ? gate < today.won : chapter === today.chapter - 1 && gate >= today.won;
    fill(this.gates, storyGate, chapterRow(chapter)!.passGateRewards, (cell, rewards, gate) => {
      const isNext = chapter === today.chapter && gate === today.won;
      const isGrey = award === undefined || isSettled || !isPaid(gate);
      const isTicked = award !== undefined && isSettled && isPaid(gate);
      cell.init(gate + 1, isLit(gate) ? (isNext ? 'Next' : 'Won') : 'Ahead', rewards, isGrey, isTicked);
    });
    const walked =
      chapter < today.chapter ? STAGES - 1 : chapter === today.chapter ? Math.min(STAGES - 1, today.won) : 0;
    this.bar.width = STEP * walked;
  }

  firstPassReward(): void {
    const { chapterAwards } = dataMgr.getStoryData();
    const picked = chapterAwards[this.chapterIndex - 1] === 1;
    const { props, heroes } = chapterRow(this.chapterIndex)!.passRewards;
    this.showRewards(this.firstRewards, Object.entries(props), heroes, picked);
  }

  private showRewards(list: Node, props: Prop[], heroes: { data: GivenHero }[], picked = false): void {
    const shown = [...props, ...heroes.map(({ data }) => makeHero(data))];
    fill(list, item_prop, shown, (cell, reward) => {
      if (Array.isArray(reward)) cell.init(PropState.REWARD, 'prop', { propID: reward[0], num: reward[1], picked });
      else cell.init(PropState.REWARD, 'hero', { ...reward, picked });
      if (list !== this.firstRewards) return;
      cell.nameLabel.text = '';
      cell.node.scale = 0.7;
    });
  }

  // The way on

  continueBattle(): void {
    if (!this.clickEnable) return;
    if (this.leadsOn) this.nextPage(this.topChapter);
    else this.enterBattle();
  }

  private nextPage(top: number): void {
    if (this.chapterIndex > top) return;
    this.chapterIndex = Math.min(this.chapterIndex + 1, lastChapter());
    this.refreshPage();
  }

  private enterBattle(): void {
    const { heroes, enemyInfo } = dataMgr.getStoryData();
    // A new day has begun while the page was open: the next run begins where this one did.
    if (this.openedAt < getLatestReset() && dataMgr.getNewEnterStory()) this.closeClick();
    else if (this.isSettled) this.notice('今日不可再进入');
    else if (!isAnybodyLeft(heroes)) this.notice('全部英雄精力耗尽');
    else if (this.chapterIndex === lastChapter() && this.today.won === STAGES) this.notice('已通关所有章节');
    else if (!enemyInfo) this.notice('战场信息丢失');
    else this.openPage('page_stroyHeroTroop', { state: 'story' });
  }

  // The settlement

  sureResult(): void {
    if (!this.clickEnable) return;
    if (this.isSettled) {
      this.notice('今日奖励已领取');
      return;
    }
    const { won } = readPass(bestPass(dataMgr.getStoryData()));
    if (!hasRoomFor(countUnpaid() + (won === STAGES ? 1 : 0))) {
      this.notice('英雄仓库容量不足,无法领取奖励!');
      return;
    }
    const entered = dataMgr.getStoryEnterTime();
    const settle = () =>
      this.ask(
        (...answer) => serverMgr.closeStoryAndAward(...answer),
        (reply) => {
          dataMgr.setLastRewardTime(entered);
          this.refreshPage();
          showStoryRewards(this, reply, 0, () => claimChapters(this, () => this.refreshPage()));
        },
      );
    this.showTips(QUESTION, settle, () => this.setClickEnable(true));
  }

  /** What a settlement would pay now */
  clickBag(): void {
    this.bag.active = true;
    const { props, heroes } = this.isSettled ? { props: [], heroes: [] } : this.storeData();
    this.showRewards(this.bagList, props, heroes);
    this.bagEmpty.active = props.length + heroes.length === 0;
    this.bagView.scrollToStart();
  }

  closeBag(): void {
    this.bag.active = false;
  }

  private storeData(): { props: Prop[]; heroes: { data: GivenHero }[] } {
    const { todayPass, chapterAwards } = dataMgr.getStoryData();
    const { chapter, won } = readCapped(todayPass);
    const finished = Array.from({ length: chapter }, (_, i) => i + 1).filter(
      (each) => chapterAwards[each - 1] !== 1 && (each < chapter || won === STAGES),
    );
    const first = finished.map((each) => chapterRow(each)!.passRewards);
    const props = new Map<string, number>();
    for (const [id, count] of [...settledGates(todayPass), ...first.map((each) => each.props)].flatMap(
      Object.entries,
    )) {
      props.set(id, (props.get(id) ?? 0) + count);
    }
    return { props: [...props], heroes: first.flatMap(({ heroes }) => heroes) };
  }

  // The rules, and the time

  openRules(): void {
    this.rule.active = true;
    this.showRulePanel();
  }

  private showRulePanel(): void {
    const text = cfgMgr.getData('rule').storyDungeon!.Rule.split(RULE.splits).join('\n');
    const chunks = text.match(new RegExp(`[^]{1,${RULE.chunk}}`, 'g')) ?? [];
    fill(this.ruleList, storyRule, chunks, ({ label }, chunk) => {
      label.text = chunk;
    });
    this.ruleView.scrollToStart();
  }

  closeRule(): void {
    this.rule.active = false;
  }

  override update(seconds: number): void {
    this.count += seconds;
    if (this.count < 1) return;
    this.count -= 1;
    this.refreshStoryTime();
  }

  /** Until the story begins anew */
  private refreshStoryTime(): void {
    this.timeLabel.text = toolMgr.countDown(Constant.A_DAAY_TIME - (Date.now() - getLatestReset()));
  }

  override closeClick(): void {
    super.closeClick();
    if (gameScene.isClosingAll) return;
    const below = gameScene.getNowPage();
    if (below?.name !== 'page_storyDungeons') return;
    below.getComponent<page & { refreshPage(chapter: number): void }>(below.name)!.refreshPage(this.chapterIndex);
  }
}

const makeHero = (data: GivenHero): HeroRecord => heroMgr.getGivenHero(data);

/** A gate on the road, and what it pays */
class storyGate extends Component {
  stop!: Sprite;
  number!: Label;
  rewards!: Node;

  init(number: number, look: 'Won' | 'Next' | 'Ahead', rewards: PropCounts, isGrey: boolean, isTicked: boolean): void {
    this.stop.frame = `UI/stop${look}`;
    this.stop.node.scale = look === 'Next' ? 1 : 0.84;
    this.number.text = `${number}`;
    this.number.node.color = look === 'Ahead' ? '#8A7450' : '#FFFFFF';
    fill(this.rewards, item_prop, Object.entries(rewards), (cell, [propID, num]) => {
      cell.init(PropState.REWARD, 'prop', { propID, num, picked: isTicked });
      cell.nameLabel.text = '';
      cell.node.scale = 0.58;
      // Legible on so small a plate, too
      Object.assign(cell.numLabel.node, { scale: 1.4, width: 73 });
      cell.node.opacity = isGrey ? 130 : 255;
      if (isGrey) cell.propIcon.effect = grey;
    });
  }
}

class storyRule extends Component {
  label!: Label;
}

prefab(
  storyGate,
  <node width={STRIP * STEP} height={190}>
    <sprite bind="stop" pin={{ top: 0, centerX: 0 }}>
      <label bind="number" {...onPicture.count} size={34} y={2} />
    </sprite>
    <row bind="rewards" gap={4} pin={{ top: 104, centerX: 0 }} />
  </node>,
);

prefab(
  storyRule,
  <column width={560}>
    <label bind="label" {...onSheet.text} lineHeight={43} align="left" width={560} overflow="wrap" />
  </column>,
);

const Road = () => (
  <scroll
    bind="view"
    horizontal
    vertical={false}
    width={700}
    height={206}
    pin={{ top: 630, centerX: 0 }}
    with={whenWide({ top: 158, centerX: 372 })}
  >
    <node width={STRIP * STEP * STAGES} height={206}>
      <sprite
        frame="UI/roadAhead"
        tiled
        width={STRIP * STEP * (STAGES - 1)}
        height={10}
        pin={{ left: (STRIP * STEP) / 2, top: 40 }}
      />
      <sprite
        bindNode="bar"
        frame="UI/roadWon"
        height={26}
        width={0}
        anchorX={0}
        scaleX={STRIP}
        pin={{ left: (STRIP * STEP) / 2, top: 32 }}
      />
      <row bind="gates" pin={{ left: 0, top: 4 }} />
    </node>
  </scroll>
);

/** A sheet over the page */
const Overlay = ({
  bind,
  close,
  title,
  view,
  height,
  children,
}: Record<'bind' | 'close' | 'view', string> & {
  title: 'result' | 'labelDes';
  height: number;
  children: Children;
}) => (
  <node bind={bind} pin="fill" active={false}>
    <Shade onClick={close} />
    <Parchment
      name="sheet"
      title={localized(`page_storyPageReward.${title}`)}
      width={680}
      height={height}
      onClose={close}
    >
      <scroll bind={view} width={600} height={height - 160} pin={{ top: 118, centerX: 0 }} bar="UI/scrollbar">
        {children}
      </scroll>
    </Parchment>
  </node>
);

prefab(
  page_storyPageReward,
  <node pin="fill" block>
    <Backdrop frame="UI/table" />
    <TallColumn name="panel" half={{ height: 960 }}>
      <sprite
        frame="UI/PEXJ_52"
        width={734}
        height={1284}
        angle={8}
        pin={{ top: 98, centerX: 88 }}
        with={whenWide({ active: false })}
      />
      <label
        {...onWood.heading}
        size={34}
        with={[localized('page_storyDungeons.tittle'), whenWide({ active: false })]}
        pin={{ left: 26, top: 74 }}
      />
      <sprite
        frame="UI/bookStory"
        width={734}
        height={1284}
        pin={{ top: 186, centerX: 0 }}
        with={whenWide({ width: 1490, height: 700, top: 100 })}
      >
        <sprite frame="UI/leaf" pin={{ left: 17, right: 17, top: 15, bottom: 20 }} />
        <prefab is={ChapterLeaf} bind="leaf" pin={{ top: 10, centerX: 0 }} />
        <Road />
        <sprite frame="UI/divider" width={660} pin={{ top: 856, centerX: 0 }} with={whenWide({ active: false })} />
        <node width={700} height={130} pin={{ top: 880, centerX: 0 }} with={whenWide({ top: 520, centerX: -372 })}>
          <label
            {...onSheet.heading}
            width={112}
            height={84}
            overflow="shrink"
            with={localized('page_storyPageReward.name')}
            pin={{ left: 22, centerY: 0 }}
          />
          <row bind="firstRewards" gap={10} pin={{ left: 144, centerY: 0 }} />
        </node>
        <node width={700} height={80} pin={{ top: 905, centerX: 0 }} with={whenWide({ top: 404, centerX: 372 })}>
          <row gap={10} pin={{ right: 16, top: 0 }} with={whenWide({ right: 190 })}>
            <button frame="UI/buttonBrown" width={84} height={80} onClick="clickBag" with={ClickSound}>
              <sprite frame="UI/chest" width={60} height={60} />
            </button>
            <WoodButton text={localized('page_storyPageReward.result')} width={182} height={80} onClick="sureResult" />
          </row>
        </node>
        <sprite frame="UI/sketches" pin={{ bottom: 34, centerX: 0 }} with={whenWide({ active: false })} />
        <node width={700} height={124} pin={{ bottom: 40, centerX: 0 }} with={whenWide({ centerX: 372 })}>
          <TextButton
            text=""
            bindLabel="mainLabel"
            width={400}
            height={108}
            size={42}
            onClick="continueBattle"
            pin={{ bottom: 16, centerX: 0 }}
          />
        </node>
      </sprite>
    </TallColumn>
    <TallColumn>
      <Footer>
        <WayBack />
        <row gap={6} pin={{ centerX: 0, centerY: 0 }}>
          <label {...onWood.text} color={colors.gold} with={localized('page_storyPageReward.centerLabel')} />
          <label bind="timeLabel" {...onWood.name} />
        </row>
        <WoodButton
          text={localized('page_storyPageReward.labelDes')}
          width={170}
          onClick="openRules"
          pin={{ right: 20, centerY: 0 }}
        />
      </Footer>
    </TallColumn>
    <Overlay bind="bag" close="closeBag" title="result" view="bagView" height={560}>
      <column width={600}>
        <grid bind="bagList" width={600} columns={4} gap={30} lineGap={74} padding={[30, 16, 30, 70]} />
        <label bindNode="bagEmpty" {...onSheet.note} with={localized('page_storyPageReward.none')} />
      </column>
    </Overlay>
    <Overlay bind="rule" close="closeRule" title="labelDes" view="ruleView" height={820}>
      <column bind="ruleList" width={580} />
    </Overlay>
  </node>,
);
