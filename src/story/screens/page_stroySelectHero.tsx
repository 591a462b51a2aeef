import { audioMgr } from '../../core/audioMgr';
import { BATTLETYPE } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { EventType, guideClick } from '../../core/eventMgr';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { sum } from '../../core/sum';
import { type Label, type Node, prefab, tween } from '../../engine';
import { HERO_STEP } from '../../heroes/screens/HeroBox';
import { HeroPicker } from '../../heroes/screens/HeroPicker';
import { item_heroHeadUI } from '../../heroes/screens/item_heroHeadUI';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onSheet, onWood } from '../../widgets/captions';
import { takeCell } from '../../widgets/cells';
import { ChoiceList, ChooseType, type listView } from '../../widgets/choiceList';
import { colors } from '../../widgets/colors';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { Panorama } from '../../widgets/panorama';
import { Parchment } from '../../widgets/parchment';
import { whenWide } from '../../widgets/place';
import { Ribbon } from '../../widgets/ribbon';
import { Shade } from '../../widgets/shade';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { chapterRow } from '../chapters';
import { endLessMgr } from '../endLessMgr';
import { describeTopic } from '../runTexts';

const NAME = 'page_stroySelectHero';
const LIST = 'expedition';
/** Heroes that the list shows at once, and how many of them stand in a row */
const IN_SIGHT = 20;
const COLUMNS = 5;
const FLIGHT = 0.2;
/** After a long press, until the list scrolls again */
const REST = 0.1;
const TOO_MANY = '名单人口已超出';
const QUESTION = '              是否确定出征名单\n    (确认后本次出征名单不可修改)';

export type Run = 'story' | 'endless';

interface Opening {
  state?: Run;
  /** Of the story run */
  chapter?: number;
  cb?: () => void;
}

/** Where the player names the heroes who go on a run. */
export class page_stroySelectHero extends page {
  picker!: HeroPicker;
  expedition!: listView<HeroRecord>;
  spaceLabel!: Label;
  topicButton!: Node;
  topic!: Node;
  topicText!: Label;
  limits: Label[] = [];

  state: Run = 'story';
  chapter = 1;
  cb?: () => void;
  teamMax = 0;
  /** Bag positions, in the order chosen */
  expeditionList: number[] = [];

  override onLoad(): void {
    super.onLoad();
    this.expedition.chooseType = ChooseType.keepTouch;
    this.addEvent(EventType.AddMoveHero, NAME, (cell) => this.add(cell));
    this.addEvent(EventType.AddMoveHero, LIST, (cell) => this.remove(cell));
    this.addEvent(EventType.ClickTroopHero, NAME, (cell) => this.openHero(cell));
    this.addEvent(EventType.ClickTroopHero, LIST, (cell) => this.openHero(cell));
  }

  override onShow({ state = 'story', chapter = 1, cb }: Opening = {}): void {
    super.onShow();
    Object.assign(this, { state, chapter, cb });
    this.teamMax = state === 'story' ? getStoryLimit(chapter) : endLessMgr.getExpeditionSpace();
    this.topicButton.active = state === 'story';
    this.closeTopic();
    if (state === 'story') this.openTopic();
    this.after(0.05, () => audioMgr.playOneShot('SE033'));
    this.initExpeditionList();
    this.picker.init({
      state: NAME,
      sortKeys: ['quality', 'level', 'star'],
      list: (tags) => dataMgr.getFliterHeroBag(tags, false, true, false, false, this.expeditionList),
      canKeepTouch: true,
    });
    this.picker.refreshHeroList(false);
    this.refreshExpedition(false);
    this.refreshExpeditionLabel();
  }

  /** Those of the last run, as far as they are still there. */
  private initExpeditionList(): void {
    const { heroes = {} } = (this.state === 'story' ? dataMgr.getStoryData() : dataMgr.getEndlessData()) ?? {};
    const bag = this.bag;
    this.expeditionList = Object.keys(heroes)
      .map(Number)
      .filter((pos) => bag[pos]);
  }

  private get bag() {
    return dataMgr.getOriHeroBag(BATTLETYPE.GATE_BATTLE);
  }

  private get listed(): HeroRecord[] {
    const { bag } = this;
    return this.expeditionList.flatMap((pos) => bag[pos] ?? []);
  }

  /** After an addition the last row comes into sight. */
  private refreshExpedition(keepsScroll: boolean): void {
    const { listed } = this;
    this.expedition.initList({
      prafab: item_heroHeadUI,
      listData: listed,
      isRefresh: keepsScroll,
      canKeepTouch: true,
      state: LIST,
      chooseIndex: COLUMNS * Math.max(0, Math.ceil((listed.length - IN_SIGHT) / COLUMNS)),
      isAni: false,
    });
  }

  countExpeditionCapacity(): number {
    return sum(this.listed.map((hero) => heroMgr.getHeroRow(hero).Space));
  }

  refreshExpeditionLabel(): void {
    const space = this.countExpeditionCapacity();
    this.spaceLabel.text = `${space}/${this.teamMax}`;
    this.spaceLabel.node.color = space > this.teamMax ? '#FF8A70' : colors.cream;
  }

  // The list

  private add(cell: item_heroHeadUI): void {
    this.after(REST, () => this.picker.heroes.nodeHeroList.moveEnable());
    if (this.countExpeditionCapacity() + cell.getSpace() > this.teamMax) {
      this.notice(TOO_MANY);
      return;
    }
    const flying = this.copy(cell);
    this.expeditionList.push(posOf(cell));
    this.picker.refreshHeroList(true);
    this.refreshExpedition(false);
    this.refreshExpeditionLabel();
    const { x, y } = this.node.toLocal(this.findLast().worldPosition);
    tween(flying)
      .to(FLIGHT, { x, y, opacity: 0 })
      .call(() => flying.destroy())
      .start();
  }

  private remove(cell: item_heroHeadUI): void {
    this.after(REST, () => this.expedition.moveEnable());
    const falling = this.copy(cell);
    const pos = posOf(cell);
    this.expeditionList = this.expeditionList.filter((each) => each !== pos);
    this.refreshExpedition(true);
    this.refreshExpeditionLabel();
    const bringBack = () => {
      falling.destroy();
      this.picker.refreshHeroList(true);
    };
    tween(falling).by(FLIGHT, { y: -100, opacity: -255 }).call(bringBack).start();
  }

  private findLast(): Node {
    const last = this.listed.at(-1);
    const cells = this.expedition.parentNode.children;
    return (
      cells.find((node) => node.active && node.getComponent(item_heroHeadUI)!.getHeroData() === last) ??
      this.expedition.node
    );
  }

  /** The same cell over all others, where it stands now */
  private copy(cell: item_heroHeadUI): Node {
    const { node } = takeCell(item_heroHeadUI, this.node);
    node.getComponent(item_heroHeadUI)!.init(cell.getHeroData());
    node.worldPosition = cell.node.worldPosition;
    return node;
  }

  private openHero(cell: item_heroHeadUI): void {
    const { showListdata } = this.picker.heroes;
    this.openPanel('panel_hero', {
      type: 'troop',
      showtags: [],
      heroData: cell.getHeroData(),
      itemHeroCom: cell,
      listIndex: Math.max(0, showListdata.indexOf(cell.getHeroData())),
      showListdata,
      teamName: null,
      battleType: BATTLETYPE.GATE_BATTLE,
    });
  }

  override onReturn(): void {
    this.picker.refreshHeroList(true);
    this.refreshExpedition(true);
    this.refreshExpeditionLabel();
  }

  // Setting out

  sureBtn(): void {
    if (this.countExpeditionCapacity() > this.teamMax) this.notice(TOO_MANY);
    else {
      this.showTips(
        QUESTION,
        () => this.setOut(),
        () => this.setClickEnable(true),
      );
    }
  }

  private setOut(): void {
    const heroes = Object.fromEntries(this.listed.map((hero) => [heroMgr.getHeroBagPos(hero), 1 as const]));
    const { state, chapter } = this;
    this.ask<unknown>(
      (...answer) =>
        state === 'story'
          ? serverMgr.enterStoryDungeon(chapter, heroes, ...answer)
          : serverMgr.enterEndlessD(heroes, ...answer),
      () => {
        this.closeClick();
        if (state === 'story') this.openPage('page_storyPageReward', { chapter });
        else this.openPage('page_endlessMap');
      },
      // Nobody would go.
      () => this.listed.length === 0 && this.notice('请选择你的出征名单'),
    );
  }

  override closeClick(): void {
    this.picker.heroes.recoverList();
    this.expedition.recoverChildren();
    super.closeClick();
    this.cb?.();
    guideClick();
  }

  // The chapter's bookmark

  openTopic(): void {
    const { limit } = chapterRow(this.chapter)!;
    this.topic.active = true;
    this.topicText.text = describeTopic(this.chapter);
    const shown = [limit.star, limit.level, `${limit.runeLimit}%`];
    shown.forEach((value, i) => {
      this.limits[i]!.text = `${value}`;
    });
  }

  closeTopic(): void {
    this.topic.active = false;
  }
}

const posOf = (cell: item_heroHeadUI): number => heroMgr.getHeroBagPos(cell.getHeroData());

const getStoryLimit = (chapter: number): number =>
  cfgMgr.getData('dungeonSettings').storyDungeon.Settings.heroSpaceLimit[chapter - 1]!;

const Limit = ({ text }: { text: 'starlimitDes' | 'levellimitDes' | 'runelimitDes' }) => (
  <row gap={8}>
    <label {...onSheet.note} with={localized(`page_stroySelectHero.${text}`)} />
    <label bind="limits" {...onSheet.name} />
  </row>
);

/** The law of the chapter, and how much of the heroes it lets count */
const Topic = () => (
  <node bind="topic" pin="fill" active={false}>
    <Shade onClick="closeTopic" />
    <Parchment
      name="bookmark"
      title={localized('page_stroySelectHero.tittle')}
      width={640}
      height={540}
      onClose="closeTopic"
    >
      <label {...onSheet.heading} with={localized('page_stroySelectHero.tittle1')} pin={{ left: 54, top: 122 }} />
      <label
        bind="topicText"
        {...onSheet.text}
        align="left"
        valign="top"
        width={532}
        height={130}
        overflow="shrink"
        pin={{ left: 54, top: 166 }}
      />
      <sprite frame="UI/divider" pin={{ left: 54, right: 54, top: 310 }} />
      <label {...onSheet.heading} with={localized('page_stroySelectHero.tittle2')} pin={{ left: 54, top: 334 }} />
      <column gap={4} cross="start" pin={{ left: 54, top: 378 }}>
        <Limit text="starlimitDes" />
        <Limit text="levellimitDes" />
        <Limit text="runelimitDes" />
      </column>
    </Parchment>
  </node>
);

prefab(
  page_stroySelectHero,
  <node pin="fill" block>
    <Panorama land="forest">
      <Backdrop frame="UI/table" />
    </Panorama>
    <Showpiece name="panel">
      <sprite frame="UI/panelDark" pin={{ left: 12, right: 12, top: 84, bottom: 722 }} with={whenWide({ bottom: 124 })}>
        <row gap={4} pin={{ left: 30, top: 54 }}>
          <label {...onWood.text} with={localized('page_stroySelectHero.chuzhen')} />
          <label bind="spaceLabel" {...onWood.name} size={32} />
        </row>
        <WoodButton
          bindNode="topicButton"
          text={localized('page_stroySelectHero.chapterTopicBtn')}
          width={190}
          height={68}
          onClick="openTopic"
          pin={{ right: 22, top: 42 }}
        />
        <sprite frame="UI/well" pin={{ left: 8, right: 8, top: 122, bottom: 10 }} />
        <ChoiceList
          bind="expedition"
          empty={localized('page_stroySelectHero.hold')}
          list={{ paddingLeft: 4, paddingTop: 8, spacingingX: 8, spacingingY: 8 }}
          pin={{ left: 12, right: 8, top: 124, bottom: 14 }}
        />
      </sprite>
      <Ribbon text={localized('page_stroySelectHero.up')} width={470} pin={{ top: 46, centerX: 0 }} />
      <Footer>
        <WayBack />
        <TextButton
          text={localized('other.sure')}
          width={260}
          height={84}
          onClick="sureBtn"
          pin={{ right: 24, centerY: 0 }}
        />
      </Footer>
    </Showpiece>
    <Beside cell={HERO_STEP}>
      <prefab
        is={HeroPicker}
        bind="picker"
        pin={{ top: 910, bottom: 104, left: 0, right: 0 }}
        with={whenWide({ top: 24, bottom: 0 })}
      />
    </Beside>
    <Topic />
  </node>,
);
