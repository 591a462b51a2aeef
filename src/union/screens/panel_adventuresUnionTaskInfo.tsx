import { audioMgr } from '../../core/audioMgr';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import {
  type Call,
  clamp,
  type Label,
  type Node,
  type ProgressBar,
  prefab,
  type Sprite,
  stopTweens,
  tween,
} from '../../engine';
import { sortData } from '../../heroes/heroOrder';
import { item_fliterHero } from '../../heroes/screens/item_fliterHero';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onSheet } from '../../widgets/captions';
import { closeMenusBeside, FilterMenu } from '../../widgets/filterMenu';
import { Footer } from '../../widgets/footer';
import { FullPanel } from '../../widgets/panel';
import { Panorama } from '../../widgets/panorama';
import { whenWide } from '../../widgets/place';
import { GridView, GridViewAdapter, RecycledList } from '../../widgets/recycledViews';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { SortSign } from '../../widgets/sortSign';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { adUnionMgr } from '../adUnionMgr';
import { awardEntries, type CommissionEntry, sealOf } from '../commissions';
import { item_addIconButton } from './item_addIconButton';
import { item_conditionToggle } from './item_conditionToggle';
import { type HeroState, IN_GRID, item_heroHeadOnBag } from './item_heroHeadOnBag';
import { item_progressRaward } from './item_progressRaward';

interface HeroChoice {
  heroData: HeroRecord;
  stateData: HeroState;
}

/** The middles of the squad's places on the road, in the order in which its heroes are chosen */
const places = [
  [130, 520],
  [346, 536],
  [560, 508],
  [572, 328],
  [356, 346],
  [140, 322],
] as const;
const ROAD = { width: 702, height: 640 };
/** Where the road ends */
const GOAL = { x: 109, y: 158 };
/** Seconds on their way, in so many hops, and until the seal has struck the paper */
const WAY = 0.6;
const HOPS = 3;
const STAMP = 0.15;

/** The bar's length, and how far so many met conditions fill it */
const BAR = 450;
const stops = [0, 100, 250, BAR];
const MOST = 99;
const sortTypes = ['quality', 'level', 'star'] as const;
const posOf = ({ heroData }: HeroChoice): number => heroMgr.getHeroBagPos(heroData);

/** A squad is chosen and sent on a commission. */
export class panel_adventuresUnionTaskInfo extends FullPanel {
  seal!: Sprite;
  nameLabel!: Label;
  introLabel!: Label;
  goal!: Sprite;
  slots: item_addIconButton[] = [];
  countLabel!: Label;
  conditions: item_conditionToggle[] = [];
  bar!: ProgressBar;
  awards: item_progressRaward[] = [];
  timeLabel!: Label;
  timesLabel!: Label;
  missionNode!: Node;
  heroNode!: Node;
  heroGrid!: GridView;
  filter!: item_fliterHero;
  filterButton!: Sprite;
  sortMenu!: FilterMenu;
  sortSign!: Node;

  data!: CommissionEntry;
  listHeros: HeroChoice[] = [];
  selectHeros: HeroChoice[] = [];
  satisfyConditionsNum = 0;
  timePlus = 1;
  limitCount = 1;
  sortType: (typeof sortTypes)[number] = 'quality';
  /** The best come first. */
  sort = true;
  private leaving?: Call;

  override onLoad(): void {
    super.onLoad();
    this.heroGrid.updatePrefabHandler.push((grid, cell) => this.onUpdateGridViewItemPrefab(grid, cell));
    this.sortMenu.dress('UI/sheet', onSheet.text);
    const choices = [
      labelKit.text('page_battlePass.quality'),
      labelKit.text('other.level'),
      labelKit.text('page_heroTroop.starDes'),
    ].map((text, i) => ({ key: `${i}`, text }));
    this.sortMenu.init(choices, (key) => this.selectSortType(null, Number(key)));
    closeMenusBeside(this.node, [this.sortMenu]);
    this.filter.sheet.active = false;
  }

  override onShow(entry: CommissionEntry): void {
    this.data = entry;
    super.onShow();
    this.selectHeros = [];
    this.timePlus = this.limitCount = 1;
    this.init();
  }

  init(): void {
    this.initData();
    const { info, ID, costT, limitCount } = this.data;
    this.nameLabel.text = info.Name;
    this.introLabel.text = info.Intro;
    this.seal.frame = sealOf(this.data);
    this.goal.frame = `quest/${ID}`;
    this.timeLabel.text = toolMgr.getTimeString(costT);
    this.timesLabel.text = 'x1';
    this.limitCount = limitCount;
    this.initAwards();
    this.heroGrid.scrollToTop();
    this.slots.forEach((slot, i) => {
      stopTweens(slot.node);
      Object.assign(slot.node, { ...slotPlace(i), scale: 1, opacity: 255 });
      slot.click = () => this.clickHasSelectHeros(null, i);
    });
    this.refreshLimitConditions();
    this.overSelectHeros();
    this.initUI();
  }

  /** Whoever is chosen stays chosen, also while the filter hides him. */
  initData(): void {
    const away = new Set(dataMgr.getLoopDMissionsByHero());
    const { list, leftTag } = dataMgr.getFliterHeroBag(this.filter.fliterList, false, true, false);
    const chosen = new Map(this.selectHeros.map((choice, i) => [posOf(choice), i]));
    this.listHeros = sortData(list, this.sortType, this.sort).map((heroData) => {
      const pos = heroMgr.getHeroBagPos(heroData);
      const place = chosen.get(pos);
      const choice = { heroData, stateData: { over: place !== undefined, overMission: away.has(pos) } };
      if (place !== undefined) this.selectHeros[place] = choice;
      return choice;
    });
    this.filter.showfliterTagList = leftTag;
    this.filter.onRefreshFliter(() => {
      this.initData();
      this.initUI();
    });
  }

  initUI(): void {
    this.refreshGrid();
    this.refreshSelectHeros();
    const isFiltering = this.filter.sheet.active || this.filter.fliterList.length > 0;
    this.filterButton.frame = isFiltering ? 'UI/ZRYH_07' : 'UI/sheet';
  }

  private refreshGrid(): void {
    const adapter = new GridViewAdapter<HeroChoice>((cell, _index, choice) => this.showHero(cell, choice));
    adapter.setDataSet(this.listHeros);
    this.heroGrid.setAdapter(adapter);
  }

  onUpdateGridViewItemPrefab(_grid: Node, cell: Node): void {
    cell.scale = IN_GRID;
  }

  initAwards(): void {
    const entries = awardEntries(this.data, this.timePlus);
    this.awards.forEach((marker, i) => {
      marker.node.active = i < entries.length;
      if (entries[i]) marker.init({ index: i + 1, goodsData: entries[i], over: false, openLightAni: false });
    });
  }

  refreshLimitConditions(): void {
    const chosen = this.selectHeros.map(({ heroData }) => heroData);
    const results = adUnionMgr.getHeroSatisfyConditions(chosen, this.data.ASK);
    this.conditions.forEach((row, i) => {
      const judged = results[i];
      row.node.active = !!judged;
      if (judged) row.init({ info: judged.Intro, checked: judged.result });
    });
    this.satisfyConditionsNum = results.filter(({ result }) => result).length;
    this.bar.value = stops[Math.min(this.satisfyConditionsNum, stops.length - 1)]! / BAR;
  }

  refreshSelectHeros(): void {
    this.refreshLimitConditions();
    this.slots.forEach((slot, i) => {
      const choice = this.selectHeros[i];
      const id = choice?.heroData.b[heroMgr.getDataDes().ID];
      slot.icon.frame = (choice && resMgr.getHeroSpriteFrame(`hero${id}`)) ?? null;
      slot.init();
    });
    this.countLabel.text = `${labelKit.text('page_battlePass.chosen')}${this.selectHeros.length} / ${this.slots.length}`;
  }

  // Choosing heroes

  /** Does something unless the dialog waits for an answer. */
  private guarded(act: () => void): void {
    if (this.clickEnable) act();
  }

  private showHero(node: Node, choice: HeroChoice): void {
    const cell = node.getComponent(item_heroHeadOnBag)!;
    cell.init(choice.heroData, choice.stateData);
    cell.setCallback(() => {
      audioMgr.playOneShot('SE006');
      this.guarded(() => this.toggleHero(choice, cell));
    });
  }

  private toggleHero(choice: HeroChoice, cell: item_heroHeadOnBag): void {
    const { stateData } = choice;
    if (stateData.overMission) {
      this.notice('英雄正在完成委托！');
      return;
    }
    const place = this.selectHeros.findIndex((other) => posOf(other) === posOf(choice));
    if (place >= 0) {
      this.selectHeros.splice(place, 1);
      stateData.over = false;
    } else if (this.selectHeros.length < this.slots.length) {
      stateData.over = true;
      this.selectHeros.push(choice);
      this.refreshLimitConditions();
    } else this.notice('人数已达到最大限制！');
    cell.showOver(stateData);
    this.refreshSelectHeros();
  }

  clickHasSelectHeros(_event: unknown, slot: number): void {
    this.guarded(() => {
      const [left] = this.selectHeros.splice(slot, 1);
      if (left) {
        audioMgr.playOneShot('SE006');
        left.stateData.over = false;
      } else {
        audioMgr.playOneShot('SE036');
        this.showSelectHeros();
      }
      this.refreshSelectHeros();
      this.heroGrid.notifyUpdate();
    });
  }

  /** For one condition after the other the first heroes of the list that have what it asks. Each counts for all that he meets. */
  autoSelectHeros(): void {
    audioMgr.playOneShot('SE036');
    this.guarded(() => {
      const picks = new Set<HeroChoice>();
      let met = 0;
      for (const id of this.data.ASK) {
        let found = 0;
        for (const choice of this.listHeros) {
          if (choice.stateData.overMission) continue;
          const [judged] = adUnionMgr.getHeroSatisfyConditions([choice.heroData], [id]);
          if (!judged?.nowNum) continue;
          picks.add(choice);
          if (++found < judged.maxNum) continue;
          met++;
          break;
        }
      }
      this.selectHeros = met > 0 ? [...picks].slice(0, this.slots.length) : [];
      if (met === 0) this.notice('你的英雄一个条件都满足不了呐！');
      else if (picks.size > this.slots.length) console.log('限制条件异常：', this.data.ASK);
      this.initData();
      this.initUI();
    });
  }

  // Order and tags

  selectSortType(_event: unknown, value: number): void {
    this.guarded(() => {
      this.sortType = sortTypes[value] ?? 'quality';
      this.sortMenu.show(`${sortTypes.indexOf(this.sortType)}`);
      this.sortMenu.close();
      this.initData();
      this.initUI();
    });
  }

  switchSortMenu(): void {
    this.sortMenu.toggle();
  }

  reversedSortType(): void {
    audioMgr.playOneShot('SE036');
    this.guarded(() => {
      this.sort = !this.sort;
      this.sortSign.scaleX *= -1;
      this.sortSign.scaleY *= -1;
      this.initData();
      this.initUI();
    });
  }

  showSelectTag(): void {
    audioMgr.playOneShot('SE036');
    this.guarded(() => {
      this.filter.sheet.active = !this.filter.sheet.active;
      this.filter.refreshFliter();
    });
  }

  // The two parts

  showSelectHeros(): void {
    this.missionNode.active = false;
    this.heroNode.active = true;
    stopTweens(this.heroNode);
    this.heroNode.opacity = 80;
    tween(this.heroNode).to(0.15, { opacity: 255 }).start();
  }

  overSelectHeros(): void {
    audioMgr.playOneShot('SE036');
    this.guarded(() => this.showMission());
  }

  private showMission(): void {
    this.filter.sheet.active = false;
    this.sortMenu.close();
    this.heroNode.active = false;
    this.missionNode.active = true;
  }

  // The multiple

  add(): void {
    audioMgr.playOneShot('SE006');
    this.timePlus++;
    this.setEditNum();
  }

  sub(): void {
    audioMgr.playOneShot('SE006');
    this.timePlus--;
    this.setEditNum();
  }

  top(): void {
    audioMgr.playOneShot('SE006');
    this.guarded(() => {
      this.timePlus = this.limitCount;
      this.setEditNum();
    });
  }

  setEditNum(): void {
    this.timePlus = clamp(this.timePlus, 1, MOST);
    if (this.timePlus > this.limitCount) {
      this.timePlus = this.limitCount;
      this.notice('已到上限！');
    }
    this.timeLabel.text = toolMgr.getTimeString(this.data.costT * this.timePlus);
    this.timesLabel.text = `x${this.timePlus}`;
    this.initAwards();
  }

  // Off they go

  btnStartTask(): void {
    if (!this.clickEnable) return;
    if (this.satisfyConditionsNum < 1) {
      this.notice('请满足一个条件!');
      return;
    }
    const request = {
      missionIndex: this.data.index,
      missionID: this.data.ID,
      heroes: this.selectHeros.map(posOf),
      doLevel: this.satisfyConditionsNum,
      timePlus: this.timePlus,
    };
    this.ask(
      (...answer) => serverMgr.startLoopMission(request, ...answer),
      () => {
        this.notice('开始委派！');
        this.leave();
      },
      '委派异常！',
    );
  }

  /** The squad hops down the road and out of sight. Then the commission is sealed. */
  private leave(): void {
    this.clickEnable = false;
    this.slots.forEach(({ node }, i) => {
      if (this.selectHeros[i])
        tween(node)
          .to(WAY, { ...GOAL, scale: 0.3, opacity: 0 }, { easing: 'quadIn', onUpdate: hop })
          .start();
    });
    tween(this.seal.node)
      .delay(WAY)
      .set({ scale: 2 })
      .to(STAMP, { scale: 1 }, 'quadIn')
      .call(() => audioMgr.playOneShot('SE049'))
      .start();
    this.leaving = this.after(WAY + 2 * STAMP, () => this.btnCloseClick());
  }

  override closeClick(): void {
    this.leaving?.cancel();
    stopTweens(this.seal.node);
    this.seal.node.scale = 1;
    super.closeClick();
  }

  btnCloseClick(): void {
    this.closeClick();
  }
}

function hop(node: Node, way: number): void {
  node.y += 26 * Math.abs(Math.sin(HOPS * Math.PI * way));
}

function slotPlace(i: number): { x: number; y: number } {
  const [x, y] = places[i]!;
  return { x: x - ROAD.width / 2, y: ROAD.height / 2 - y };
}

/** What the commission asks, pays and takes */
const Mission = () => (
  <node bind="missionNode" pin="fill">
    <label bind="countLabel" {...onSheet.name} pin={{ left: 36, top: 30 }} />
    <WoodButton
      name="chooseHeros"
      text={localized('page_battlePass.pickHeroes')}
      sign="UI/people"
      width={196}
      onClick="showSelectHeros"
      sound="SE036"
      pin={{ right: 34, top: 14 }}
    />
    <column gap={7} pin={{ top: 96, centerX: 0 }}>
      {[0, 1, 2].map(() => (
        <prefab is={item_conditionToggle} bind="conditions" />
      ))}
    </column>
    <sprite frame="UI/well" width={676} height={142} pin={{ top: 348, centerX: 0 }}>
      <progress bind="bar" frame="UI/track" bar="UI/fillGold" width={BAR + 40} height={30} y={18} />
      {stops.slice(1).map((stop) => (
        <prefab is={item_progressRaward} bind="awards" scale={0.6} x={stop - BAR / 2} y={18} />
      ))}
    </sprite>
    <sprite frame="UI/time" width={52} height={52} pin={{ left: 40, top: 520 }} />
    <label bind="timeLabel" {...onSheet.title} align="left" pin={{ left: 102, top: 522 }} />
    <row gap={12} pin={{ right: 34, top: 506 }}>
      <sprite name="sub" frame="UI/minus" width={64} height={64} reach={8} onClick="sub" />
      <sprite frame="UI/edit" width={96} height={64}>
        <label bind="timesLabel" {...onSheet.name} />
      </sprite>
      <sprite name="add" frame="UI/plus" width={64} height={64} reach={8} onClick="add" />
      <WoodButton text={localized('panel_useProp.max')} width={106} onClick="top" sound="" />
    </row>
  </node>
);

/** Who can be sent */
const Heroes = () => (
  <sprite
    bindNode="heroNode"
    frame="UI/tray"
    pin={{ left: 0, right: 0, top: -14, bottom: -134 }}
    active={false}
    with={whenWide({ top: -50, bottom: -76 })}
    block
  >
    <sprite frame="UI/well" pin={{ left: 10, right: 10, top: 100, bottom: 118 }} />
    <RecycledList
      bind="heroGrid"
      of={GridView}
      cell={item_heroHeadOnBag}
      list={{ colCount: 5, spacing: 9, bottomOffset: 20 }}
      width={695}
      pin={{ top: 106, bottom: 124, centerX: 3 }}
    />
    <button
      name="reversedSortType"
      frame="UI/sheet"
      width={78}
      height={70}
      onClick="reversedSortType"
      pin={{ left: 188, top: 20 }}
    >
      <SortSign bind="sortSign" />
    </button>
    <button name="showSelectTag" width={170} height={70} onClick="showSelectTag" pin={{ left: 276, top: 20 }}>
      <sprite bind="filterButton" frame="UI/sheet" pin="fill" />
      <sprite frame="UI/filter" width={44} height={44} x={-46} />
      <label
        {...onSheet.name}
        with={localized('page_heroTroop.filter')}
        width={102}
        height={44}
        overflow="shrink"
        x={26}
      />
    </button>
    <TextButton
      text={localized('page_empireSell.chooseAll')}
      frame="UI/buttonGreen"
      rim="#33591C"
      width={250}
      height={84}
      onClick="autoSelectHeros"
      sound=""
      pin={{ left: 28, bottom: 22 }}
    />
    <TextButton
      text={localized('other.sure')}
      width={250}
      height={84}
      onClick="overSelectHeros"
      sound=""
      pin={{ right: 28, bottom: 22 }}
    />
    <prefab
      is={FilterMenu}
      bind="sortMenu"
      name="sortMenu"
      width={160}
      height={70}
      onClick="switchSortMenu"
      pin={{ left: 18, top: 20 }}
    />
    <prefab is={item_fliterHero} bind="filter" pin={{ top: 96, bottom: 60, centerX: 0 }} />
  </sprite>
);

prefab(
  panel_adventuresUnionTaskInfo,
  <node pin="fill" block>
    <Panorama room="guild">
      <Backdrop frame="UI/table" />
    </Panorama>
    <Showpiece name="column">
      <sprite
        frame="UI/panel"
        pin={{ left: 6, right: 6, top: 40, bottom: 110 }}
        with={whenWide({ top: 150, bottom: 280 })}
      />
      <node pin={{ left: 24, right: 24, top: 60 }} height={800} with={whenWide({ top: 180 })}>
        <sprite bind="seal" width={116} height={116} pin={{ left: 22, top: 14 }} />
        <label
          bind="nameLabel"
          {...onSheet.title}
          align="left"
          width={520}
          height={50}
          overflow="shrink"
          pin={{ left: 160, top: 8 }}
        />
        <label
          bind="introLabel"
          {...onSheet.note}
          size={25}
          lineHeight={34}
          align="left"
          valign="top"
          width={524}
          height={76}
          overflow="shrink"
          pin={{ left: 160, top: 64 }}
        />
        <sprite frame="UI/journey" {...ROAD} pin={{ top: 152, centerX: 0 }}>
          <sprite bind="goal" width={140} height={140} {...GOAL} />
          {places.map((_, i) => (
            <prefab is={item_addIconButton} bind="slots" {...slotPlace(i)} />
          ))}
        </sprite>
      </node>
      <Footer>
        <WayBack onClick="btnCloseClick" />
        <TextButton
          text={localized('page_onHook.btnLabel')}
          size={42}
          width={300}
          height={88}
          onClick="btnStartTask"
          pin={{ right: 26, centerY: 0 }}
        />
      </Footer>
    </Showpiece>
    <Beside name="choice" tall={740} stands>
      <node pin={{ left: 0, right: 0, top: 862, bottom: 120 }} with={whenWide({ top: 60, bottom: 60 })}>
        <sprite
          frame="UI/panel"
          pin={{ left: 6, right: 6, top: -20, bottom: -20 }}
          active={false}
          with={whenWide({ active: true })}
        />
        <Mission />
        <Heroes />
      </node>
    </Beside>
  </node>,
);
