import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { DIAMONDS } from '../../core/constants';
import { EventType } from '../../core/eventMgr';
import type { Reply } from '../../core/managers';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { type Label, type Node, type Point, prefab, type Sprite, stopTweens, type Touch, tween } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onPicture, onSheet, onWood } from '../../widgets/captions';
import { takeCell } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Footer } from '../../widgets/footer';
import { panel } from '../../widgets/panel';
import { isWide, place, whenWide } from '../../widgets/place';
import { Purse } from '../../widgets/purse';
import { Ribbon } from '../../widgets/ribbon';
import { TallColumn } from '../../widgets/tallColumn';
import { ClickSound } from '../../widgets/textButton';
import { chapterRow, readPass } from '../chapters';
import { endLessMgr } from '../endLessMgr';
import { describeGift, describeTopic, topicOf } from '../runTexts';
import { isInForce, item_stroyBuff, qualityOf, typeText } from './item_stroyBuff';

const SLOTS = [0, 1, 2];
const STEP = 240;
/** The technique that allows more refreshes */
const MORE_REFRESHES = 3029;
/** Seconds until the next offer comes, and until the panel closes after a choice */
const BURNT = 0.6;
const CHOSEN = 1;
const HELD = { scale: 1.12, angle: -3 };

type Answer = [success: Reply, failure: Reply];

/** What differs between the runs: the price of each refresh, and what the server is asked. */
const runs = {
  story: {
    costs: () => cfgMgr.getData('dungeonSettings').storyDungeon.Settings.costDiamond,
    refresh: (...answer: Answer) => serverMgr.refreshStoryDunBuff(...answer),
    take: (slot: number, ...answer: Answer) => serverMgr.getStoryDunBuff(slot, ...answer),
  },
  page_endlessMap: {
    costs: () => cfgMgr.getData('EndlessSettings').endlessDBuff.Settings.refreshBuffCost,
    refresh: (...answer: Answer) => serverMgr.refreshEndlessDBuffs(...answer),
    take: (slot: number, ...answer: Answer) => serverMgr.pickAEndlessDBuff(slot, ...answer),
  },
};

const texts = (): string[] => languageMgr.getManyStateInfo('panel_stroyBuff', 'downLabel');

/** Where the player takes one of three buffs: by drawing its card over the red line. */
export class panel_stroyBuff extends panel {
  chapterLabel!: Label;
  info!: Node;
  topicName!: Label;
  topicText!: Label;
  owned!: Node;
  ownedIcons: Sprite[] = [];
  ownedTexts: Label[] = [];
  noBuff!: Node;
  /** Cards, and what is known of the chapter */
  table!: Node;
  places!: Node;
  cards!: Node;
  downNode!: Node;
  line!: Node;
  downLabel!: Label;
  goal!: Node;
  refreshNode!: Node;
  leftLabel!: Label;
  freeLabel!: Node;
  costNode!: Node;
  costLabel!: Label;

  state: keyof typeof runs = 'story';
  buffs: string[] = [];
  isHaveNewBuffs = false;
  costDiamond: number[] = [];
  /** Of the card that a finger holds */
  sellectIndex: number | null = null;
  movebuffs: Node | null = null;
  touchPos: Point = { x: 0, y: 0 };

  override onLoad(): void {
    super.onLoad();
    this.addEvent(EventType.ClickProp, 'sellect', (card) => this.pickUp(card));
    const drop = (touch: Touch) => this.drop(touch);
    this.node.onTouch({
      first: true,
      start: (touch) => this.note(touch),
      move: (touch) => this.follow(touch),
      end: drop,
      cancel: drop,
    });
  }

  override onShow({ state = 'story' }: { state?: keyof typeof runs } = {}): void {
    super.onShow();
    this.state = state;
    this.movebuffs = this.sellectIndex = null;
    this.init();
  }

  private init(): void {
    const isStory = this.state === 'story';
    const { newBuffs, buffs, todayPass } = dataMgr.getStoryData();
    this.buffs = isStory ? buffs : [];
    this.isHaveNewBuffs = isStory && newBuffs.length > 0;
    const isChoosing = this.isChoosing;
    this.info.active = this.chapterLabel.node.active = isStory;
    this.downNode.active = isChoosing;
    this.noBuff.active = isStory && !isChoosing && buffs.length === 0;
    this.places.active = !this.noBuff.active;
    this.onWindow();
    this.downLabel.text = texts()[1]!;
    this.line.opacity = 0;
    if (isStory) {
      const { chapter } = readPass(todayPass);
      this.chapterLabel.text = chapterRow(chapter)!.Chapter;
      this.topicName.text = topicOf(chapter)?.Name ?? '';
      this.topicText.text = describeTopic(chapter);
    }
    this.costDiamond = runs[this.state].costs();
    this.refreshLabelBuffs();
    this.refreshGetbuffBtn();
    this.refreshItemBuffs(true);
  }

  /** There is something to choose. */
  private get isChoosing(): boolean {
    return this.isHaveNewBuffs || this.state === 'page_endlessMap';
  }

  /** In wide windows the cards make room for the leaf to which one of them goes, and rise where nothing lies above them. */
  override onWindow(): void {
    const rise = isWide() && !this.info.active ? 190 : 0;
    place(this.table, { centerX: isWide() && this.isChoosing ? -386 : 0, top: -rise, bottom: rise });
  }

  // The cards

  refreshItemBuffs(isEntering: boolean): void {
    const { newBuffs } = dataMgr.getStoryData();
    const [shown, state] =
      this.state === 'page_endlessMap'
        ? ([dataMgr.getEndlessData()?.pickBuffs ?? [], 'page_endlessMap'] as const)
        : this.isHaveNewBuffs
          ? ([newBuffs, 'sellect'] as const)
          : ([this.buffs, 'self'] as const);
    resMgr.recoverNodeChildern(this.cards);
    for (const slot of SLOTS) {
      const buff = shown[slot];
      if (buff === undefined) continue;
      const card = takeCell(item_stroyBuff, this.cards);
      card.node.position = { x: STEP * (slot - 1), y: 0 };
      card.init(state, buff, slot, isEntering);
    }
  }

  private get shownCards(): item_stroyBuff[] {
    return this.cards.children.map((node) => node.getComponent(item_stroyBuff)!);
  }

  /** What the player has already, while he chooses more */
  private refreshLabelBuffs(): void {
    const working = this.buffs.filter((buff, i) => isInForce(buff, i));
    this.owned.active = this.isHaveNewBuffs && this.buffs.length > 0;
    SLOTS.forEach((slot) => {
      const buff = working[slot];
      const row = buff && cfgMgr.getData('playerBuffs')[buff];
      this.ownedTexts[slot]!.node.parent!.active = !!row;
      if (!row) return;
      this.ownedIcons[slot]!.frame = `buffIcon/${row.Icon}`;
      this.ownedTexts[slot]!.text = `${row.Name} (${qualityOf(buff)} ★): ${describeGift(row)}  (${typeText(row.Fun)})`;
    });
  }

  // Another offer

  /** How many refreshes are paid for already, and how many more the player has at the first price */
  private countRefreshes(): { paid: number; more: number } {
    if (this.state === 'story') return { paid: dataMgr.getStoryData().reBuffTimes, more: 0 };
    const paid = (dataMgr.getEndlessData()?.reBuffTimes ?? 0) - endLessMgr.getTechBonus(MORE_REFRESHES, 'Refresh');
    return { paid: Math.max(0, paid), more: Math.max(0, -paid) };
  }

  refreshGetbuffBtn(): void {
    const { paid, more } = this.countRefreshes();
    const left = this.costDiamond.length - paid;
    const cost = this.costDiamond[paid] ?? 0;
    const isFree = this.state === 'story' ? paid === 0 : cost === 0;
    this.refreshNode.active = this.isChoosing && left !== 0;
    this.leftLabel.node.parent!.active = this.refreshNode.active;
    this.leftLabel.text = `${left + more}`;
    this.freeLabel.active = isFree;
    this.costNode.active = !isFree;
    this.costLabel.text = `${cost}`;
  }

  refreshbuff(): void {
    const { paid } = this.countRefreshes();
    if (paid > this.costDiamond.length - 1) this.notice('刷新超过上限');
    else if (this.costDiamond[paid]! > dataMgr.getDiamondNum()) this.notice('钻石不足!!');
    else {
      this.ask<unknown>(
        (...answer) => runs[this.state].refresh(...answer),
        () => {
          this.clickEnable = false;
          for (const card of this.shownCards) card.showChoose(false);
          this.refreshGetbuffBtn();
          this.after(BURNT, () => {
            this.refreshItemBuffs(true);
            this.clickEnable = true;
          });
        },
      );
    }
  }

  // Choosing

  private pickUp({ sellectIndex, movebuffs }: { sellectIndex: number; movebuffs: Node }): void {
    if (!this.clickEnable) {
      movebuffs.getComponent(item_stroyBuff)!.rays.active = false;
      return;
    }
    audioMgr.playOneShot('PESE01');
    Object.assign(this, { sellectIndex, movebuffs });
    movebuffs.siblingIndex = this.cards.children.length;
    movebuffs.position = this.touchPos;
    tween(movebuffs).to(0.1, HELD).start();
    this.showOver();
  }

  private note(touch: Touch): void {
    this.touchPos = touch.at(this.cards);
  }

  private follow(touch: Touch): void {
    this.note(touch);
    if (!this.movebuffs) return;
    touch.take();
    this.movebuffs.position = this.touchPos;
    this.showOver();
  }

  /** The card lies beyond the red line: below it, and in wide windows beside it. */
  private get isOver(): boolean {
    const [card, line] = [this.movebuffs!.worldPosition, this.line.worldPosition];
    return isWide() ? card.x > line.x : line.y > card.y;
  }

  private showOver(): void {
    const { isOver, line } = this;
    const text = texts()[isOver ? 0 : 1]!;
    if (this.downLabel.text === text && line.opacity === (isOver ? 255 : 0)) return;
    this.downLabel.text = text;
    this.fadeLine(isOver);
  }

  private fadeLine(isShown: boolean): void {
    stopTweens(this.line);
    tween(this.line)
      .to(0.1, { opacity: isShown ? 255 : 0 })
      .start();
  }

  private drop(touch: Touch): void {
    const { movebuffs, sellectIndex } = this;
    if (!movebuffs) return;
    touch.take();
    const { isOver } = this;
    this.fadeLine(false);
    this.downLabel.text = texts()[1]!;
    this.movebuffs = this.sellectIndex = null;
    if (isOver) this.chooseBuff(sellectIndex!, movebuffs);
    else this.refreshItemBuffs(false);
  }

  private chooseBuff(slot: number, card: Node): void {
    this.ask<unknown>(
      (...answer) => runs[this.state].take(slot, ...answer),
      () => {
        // Until the panel has closed, the next offer must not be touched unseen.
        this.clickEnable = false;
        for (const shown of this.shownCards) shown.showChoose(shown.node === card);
        const { x, y } = this.cards.toLocal(this.goal.worldPosition);
        tween(card).to(0.25, { x, y, scale: 1, angle: 0 }, 'quadOut').start();
        this.refreshNode.active = this.leftLabel.node.parent!.active = false;
        this.after(CHOSEN, () => this.closeClick());
      },
    );
  }

  bgClose(): void {
    if (!this.isChoosing) this.closeClick();
  }

  override closeClick(): void {
    // The player may be faster than what is about to come.
    this.cancelCalls();
    super.closeClick();
    const map = gameScene.getNowPage();
    if (map?.name !== 'page_endlessMap') return;
    map.getComponent<panel & { refreshLevel?(): void }>(map.name)?.refreshLevel?.();
  }
}

const OwnedBuff = () => (
  <row gap={16}>
    <sprite frame="UI/PEXJBG_R" width={54} height={54}>
      <sprite bind="ownedIcons" width={40} height={40} />
    </sprite>
    <label bind="ownedTexts" {...onSheet.text} align="left" width={560} height={60} overflow="shrink" />
  </row>
);

/** The chapter's law, and what the player has already */
const Info = () => (
  <node bind="info" width={694} height={10} pin={{ top: 130, centerX: 0 }} with={whenWide({ top: 100 })}>
    <column frame="UI/panel" width={694} padding={[30, 56, 30, 30]} gap={10} pin={{ top: 0, centerX: 0 }}>
      <label bind="topicText" {...onSheet.text} width={630} height={70} overflow="shrink" />
      <column bind="owned" gap={8} cross="start">
        <label {...onSheet.heading} with={localized('panel_stroyBuff.labelbuff')} />
        {SLOTS.map(() => (
          <OwnedBuff />
        ))}
      </column>
    </column>
    <Ribbon text="" bindLabel="topicName" width={310} pin={{ top: -26, centerX: 0 }} />
  </node>
);

const CORNERS = [
  [-1, 1],
  [1, 1],
  [-1, -1],
  [1, -1],
] as const;

/** Beyond the red line lies the leaf on which the chosen card is kept. */
const Goal = () => (
  <node bind="downNode" pin="fill">
    <sprite
      frame="UI/bookStory"
      pin={{ left: 16, right: 16, top: 1000, bottom: 60 }}
      with={whenWide({ left: null, right: null, centerX: 420, width: 640, top: 100, bottom: 130 })}
    >
      <sprite frame="UI/leaf" pin={{ left: 16, right: 16, top: 16, bottom: 18 }} />
      <sprite
        frame="UI/sketches"
        pin={{ centerX: 0, top: 130 }}
        with={whenWide({ top: null, bottom: 18, scale: 0.86 })}
      />
      <node bind="goal" width={260} height={388} pin={{ centerX: 0, top: 24 }} with={whenWide({ top: 130 })}>
        {CORNERS.map(([x, y]) => (
          <sprite frame="UI/photoCorner" x={x * 110} y={y * 162} scaleX={-x} scaleY={y} />
        ))}
      </node>
      <label
        bind="downLabel"
        {...onPicture.title}
        size={34}
        outline="#7A2A1C"
        pin={{ top: 442, centerX: 0 }}
        with={whenWide({ top: 550 })}
      />
    </sprite>
    <node bind="line" width={750} height={60} pin={{ top: 938, centerX: 0 }} with={whenWide({ top: 420, centerX: 50 })}>
      <sprite frame="UI/redLine" with={whenWide({ active: false })} />
      <sprite frame="UI/redLine" angle={90} active={false} with={whenWide({ active: true })} />
    </node>
  </node>
);

const Refresh = () => (
  <button
    bindNode="refreshNode"
    name="refreshbuff"
    frame="UI/buttonBrown"
    width={270}
    height={76}
    onClick="refreshbuff"
    with={ClickSound}
    pin={{ right: 24, centerY: 0 }}
  >
    <sprite frame="UI/refresh" width={42} height={42} x={-98} y={2} />
    <label bindNode="freeLabel" {...onWood.name} with={localized('other.freeRefresh')} x={20} y={3} />
    <row bind="costNode" gap={8} x={24} y={3}>
      <label {...onWood.name} with={localized('other.refresh')} />
      <sprite frame={`prop/${DIAMONDS}`} width={38} height={38} />
      <label bind="costLabel" {...onWood.name} />
    </row>
  </button>
);

prefab(
  panel_stroyBuff,
  <node pin="fill" block>
    <Backdrop frame="UI/table" />
    <node name="background" pin="fill" onClick="bgClose" />
    <TallColumn half={{ height: 1000 }}>
      <label
        bind="chapterLabel"
        {...onWood.heading}
        size={32}
        pin={{ left: 26, top: 60 }}
        with={whenWide({ left: -370, top: 30 })}
      />
      <node width={200} height={46} pin={{ right: 0, top: 56 }} with={whenWide({ right: -370, top: 26 })}>
        <Purse prop={DIAMONDS} />
      </node>
      <Goal />
      <node bind="table" width={750} pin={{ top: 0, bottom: 0, centerX: 0 }}>
        <Info />
        <label
          bindNode="noBuff"
          {...onWood.heading}
          with={localized('panel_stroyBuff.noBuff')}
          pin={{ top: 660, centerX: 0 }}
        />
        <node bind="places" pin={{ top: 684, centerX: 0 }} with={whenWide({ top: 680 })}>
          {SLOTS.map((slot) => (
            <sprite frame="UI/boonPlace" x={STEP * (slot - 1)} />
          ))}
        </node>
        <node bind="cards" pin={{ top: 684, centerX: 0 }} with={whenWide({ top: 680 })} />
      </node>
    </TallColumn>
    <TallColumn>
      <Footer>
        <WayBack />
        <row gap={6} pin={{ left: 212, centerY: 0 }}>
          <label {...onWood.text} color={colors.gold} with={localized('other.remaining')} />
          <label bind="leftLabel" {...onWood.name} />
          <label {...onWood.text} color={colors.gold} with={localized('other.times')} />
        </row>
        <Refresh />
      </Footer>
    </TallColumn>
  </node>,
);
