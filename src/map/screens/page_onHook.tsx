import { showOrgBuffs } from '../../castle/screens/item_orgBuff';
import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { Constant, CURRENCY_ID } from '../../core/constants';
import { EventType, eventMgr } from '../../core/eventMgr';
import { type DropShares, dropsOfWave, sumOf } from '../../core/idleDrops';
import { heroMgr } from '../../core/models/heroMgr';
import type { IdleAreaRow } from '../../core/models/heroRows';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { CatchNetSet, CaughtHero } from '../../core/store/playerData';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, type Touch, tween } from '../../engine';
import type { LabelKey } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { item_storeHouse } from '../../items/screens/item_storeHouse';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { isPassed } from '../../shell/scene/mapProgress';
import { BackButton } from '../../widgets/backButton';
import { fill } from '../../widgets/cells';
import { ChoiceList, type listView } from '../../widgets/choiceList';
import { colors } from '../../widgets/colors';
import { Paragraph } from '../../widgets/message';
import { page } from '../../widgets/page';
import { Parchment } from '../../widgets/parchment';
import { Shade } from '../../widgets/shade';
import { TallColumn } from '../../widgets/tallColumn';
import { ClickSound, TextButton, WoodButton } from '../../widgets/textButton';
import { OnHook } from '../OnHook';
import type { IdleRegionRow, RegionRoom } from '../regionRows';
import { IdleRoom, OPENING_TIME } from './IdleRoom';
import { isCaught, isNet, item_offlineheroUI, tiersOf } from './item_offlineheroUI';
import { Climb, Wriggle } from './netMoves';
import { Roads } from './Roads';

/** Where a region waits beside the one that shows */
const BESIDE = 2500;
const SLOP = 12;
const TABLE_IN = -85;
const TABLE_OUT = 100;
/** Seconds of a wave, where none was ever timed, and at least */
const UNTIMED = 180;
const FASTEST = 30;
const HEADS_WIDTH = 690;
const HEAD_WIDTH = 138;
const HEAD_SCALE = 0.6;

const qualities = ['N', 'R', 'SR', 'SSR', 'UR'];

const heroesOf = ({ Heroes }: IdleAreaRow): string[] => Object.values(Heroes).flatMap(({ heroes }) => heroes);

/** Where the player's team explores: regions, their areas, and what there is to find. */
export class page_onHook extends page {
  touchNode!: Node;
  moveNode!: Node;
  land!: Sprite;
  roads!: Roads;
  roomParent!: Node;
  regionParent!: Node;
  areaNameLabel!: Label;
  nets!: Node;

  mainTittleLabel!: Label;
  mainAreaIcon!: Sprite;
  mainIntroLabel!: Label;
  passTime!: Label;
  basePropList: Label[] = [];
  mainAreaHeroParent!: Node;
  mainAreaPropParent!: Node;
  buffParent2!: Node;
  label_AreaName!: Label;

  rewardDetailNode!: Node;
  shares: Label[] = [];

  panel_detail!: Node;
  tittleLabel!: Label;
  detailIcon!: Sprite;
  introLabel!: Label;
  areaHeroList!: listView;
  areaPropList!: listView;
  detailBtn!: Node;

  tips!: Node;
  tipsParent!: Node;

  readonly onhookAreaCfg = cfgMgr.getData('IdleArea');
  readonly onhookRegionCfg = cfgMgr.getData('IdleRegion');
  readonly regionList = Object.keys(this.onhookRegionCfg);
  regionIndex = 0;
  roomsMap: Record<string, RegionRoom> = {};
  readonly roomItemData = new Map<string, IdleRoom>();
  /** The area last looked at */
  chooseAreaID = 0;
  /** The room that the map comes back to */
  nowChooseRoomId = 0;
  isShowBase = false;

  override onLoad(): void {
    super.onLoad();
    // A finger that moves draws the map along, also when it came down on a room.
    let isDrawn = false;
    const start = () => {
      isDrawn = false;
    };
    this.touchNode.onTouch({
      first: true,
      start,
      move: (touch) => {
        if (!isDrawn && Math.hypot(touch.x - touch.startX, touch.y - touch.startY) < SLOP) return;
        if (!isDrawn) touch.take();
        isDrawn = true;
        this.touchMove(touch);
      },
    });
  }

  override onShow({ openHelp = false }: { openHelp?: boolean } = {}): void {
    super.onShow();
    this.after(0.1, () => audioMgr.play('B016', true));
    this.chooseAreaID = this.nowChooseRoomId = this.current;
    this.regionIndex = Math.max(
      0,
      this.regionList.findLastIndex((id) => `${this.current}` in roomsOf(this.onhookRegionCfg[id]!)),
    );
    this.closePanelDetail();
    this.refreshMainIcon();
    this.showMainAreaDetail();
    this.refreshBaseProp();
    showOrgBuffs(this.buffParent2, 'onHook');
    this.refreshRegion();
    this.refreshArea();
    this.refreshNets();
    if (openHelp) this.openTip();
    else this.closeTips();
    stopTweens(this.rewardDetailNode);
    this.rewardDetailNode.y = TABLE_IN;
    this.rewardDetailNode.active = this.isShowBase = false;
  }

  /** The area that is explored now; 0 is none. */
  private get current(): number {
    return dataMgr.getIdleData().idleArea || 0;
  }

  // Regions

  private refreshRegion(): void {
    fill(this.regionParent, RegionTab, this.regionList, (tab, id, index) => {
      tab.init(this.onhookRegionCfg[id]!, index === this.regionIndex);
      tab.tapped = () => this.onClickReGion(`${index}`);
    });
  }

  /** The other region comes in from its side. */
  onClickReGion(data: string): void {
    const index = Number(data);
    if (index === this.regionIndex) return;
    const away = index > this.regionIndex ? -BESIDE : BESIDE;
    this.regionIndex = index;
    this.refreshRegion();
    stopTweens(this.moveNode);
    tween(this.moveNode)
      .to(0.2, { x: away, y: 0 })
      .call(() => {
        this.moveNode.position = { x: -away, y: 0 };
        this.refreshArea(false);
      })
      .to(0.5, { x: 0, y: 0 })
      .call(() => this.goback())
      .start();
  }

  /** Centres the map on the chosen room, where it shows. */
  goback(): void {
    const room = this.roomItemData.get(`${this.nowChooseRoomId}`);
    if (!room) return;
    const { x, y } = room.node;
    stopTweens(this.moveNode);
    tween(this.moveNode).to(0.3, { x: -x, y: -y }, 'smooth').start();
  }

  touchMove({ deltaX, deltaY }: Touch): void {
    const { moveNode } = this;
    stopTweens(moveNode);
    const { scale } = moveNode.parent!.parent!;
    moveNode.position = { x: moveNode.x + deltaX / scale, y: moveNode.y + deltaY / scale };
  }

  /** Draws the region that is chosen. */
  refreshArea(isCentred = true): void {
    const region = this.onhookRegionCfg[this.regionList[this.regionIndex]!]!;
    this.roomsMap = roomsOf(region);
    this.areaNameLabel.text = region.Name;
    this.land.frame = `UI/${region.Icon}Land`;
    this.spwanRoom(region.OriginArea);
    this.roads.show(this.roomsMap, (id) => id in dataMgr.getUnlockedIdleArea());
    if (isCentred) this.goback();
  }

  /** Shows the first area, and those next to where the player may explore. */
  private spwanRoom(origin: number): void {
    const isReached = (id: string) => this.canUnlock(id) && id in dataMgr.getUnlockedIdleArea();
    const isShown = (id: string, room: RegionRoom) =>
      id === `${origin}` || [0, 1, 2, 3].some((side) => Object.keys(room[side] ?? {}).some(isReached));
    const shown = Object.entries(this.roomsMap).filter(([id, room]) => id in this.onhookAreaCfg && isShown(id, room));
    this.roomItemData.clear();
    fill(this.roomParent, IdleRoom, shown, (room, [id, { x, y }]) => {
      room.node.position = { x, y };
      room.tapped = () => this.clickRoom(id);
      room.init(this.onhookAreaCfg[id]!, {
        isCurrent: id === `${this.current}`,
        isLocked: !(id in dataMgr.getUnlockedIdleArea()),
        canUnlock: this.canUnlock(id),
      });
      this.roomItemData.set(id, room);
    });
    this.nowChooseRoomId ||= origin;
  }

  /** All gates that the area asks for are passed. */
  private canUnlock(id: string): boolean {
    const area = this.onhookAreaCfg[id];
    return !!area && Object.entries(area.Lock).every(([map, gate]) => isPassed(Number(map), gate));
  }

  // Areas

  clickRoom(id?: string): void {
    if (!this.clickEnable) return;
    eventMgr.dispatchEvent(EventType.GuideClick, 'click');
    if (id === undefined) this.showCurrent();
    else if (!this.onhookAreaCfg[id]) return;
    else if (id in dataMgr.getUnlockedIdleArea()) {
      this.chooseAreaID = Number(id);
      this.showDetail(this.chooseAreaID !== this.current);
    } else if (this.canUnlock(id)) {
      this.ask(
        (...answer) => serverMgr.unlockIdleArea(id, ...answer),
        () => this.unlockBlock(id),
      );
    } else this.notice('未解锁');
  }

  clickCurrent(): void {
    this.clickRoom();
  }

  private showCurrent(): void {
    if (this.current) this.showDetail(false);
    else this.notice('请先选择挂机地区');
  }

  private showDetail(canExplore: boolean): void {
    const area = this.onhookAreaCfg[this.chooseAreaID]!;
    this.panel_detail.active = true;
    this.tittleLabel.text = area.Name;
    this.detailIcon.frame = `UI/${area.Icon}`;
    this.introLabel.text = area.Intro;
    this.detailBtn.active = canExplore;
    const heroes = heroesOf(area).map((heroID) => ({ heroID }));
    this.areaHeroList.initList({ prafab: item_offlineheroUI, listData: heroes, isRefresh: true, state: 'areaHero' });
    const props = Object.entries(area.Props).map(([id, num]) => ({ id: Number(id), num }));
    this.areaPropList.initList({ prafab: item_storeHouse, listData: props, isRefresh: true, state: 'onhookReward' });
  }

  closePanelDetail(): void {
    this.panel_detail.active = false;
  }

  /** Meanwhile the player may have gone on to another region. */
  private unlockBlock(id: string): void {
    this.clickEnable = false;
    this.roomItemData.get(id)?.unlock();
    this.after(OPENING_TIME, () => {
      this.clickEnable = true;
      this.refreshArea();
    });
  }

  /** The team moves on; what it has found so far is handed over. */
  chooseArea(): void {
    const { chooseAreaID, current, clickEnable } = this;
    if (chooseAreaID === current || !clickEnable) return;
    const { doIdleWaves } = dataMgr.getIdleData();
    this.clickEnable = false;
    // The team has moved even if this page was closed before the answer came.
    serverMgr.chooseIdleArea(
      chooseAreaID,
      ({ upProps }) => {
        OnHook.resetSaveSeedList();
        gameScene.changeMainFloor(this.onhookAreaCfg[chooseAreaID]!.Floor);
        gameScene.closeAllPagePanel();
        gameScene.openPanel('panel_offLineReward', { upProps, doIdleWaves, idleArea: current });
      },
      () => {
        this.clickEnable = true;
      },
    );
  }

  // What the current area brings

  refreshBaseProp(): void {
    const { teamPower, unlockedIdleArea } = dataMgr.getIdleData();
    this.passTime.text = `${Math.max(FASTEST, unlockedIdleArea[this.current] ?? UNTIMED)}秒`;
    const drops = dropsOfWave(cfgMgr.getData('IdleSetting').IdleBaseDrop.Settings, {
      power: teamPower ?? 0,
      main: dataMgr.getPropNumById(Constant.MAIN_PROGRESS),
      mirror: dataMgr.getPropNumById(CURRENCY_ID.MIRROR_PROGRESS),
    });
    [drops.exp, drops.gold].forEach((shares, i) => {
      this.basePropList[i]!.text = `+${Math.floor(sumOf(shares))}`;
    });
    this.refreshBaseDetail([drops.exp, drops.gold, drops.common, drops.special]);
  }

  private refreshBaseDetail(drops: DropShares[]): void {
    const shares = drops.flatMap(({ main, mirror, team }) => [main, mirror, team]);
    shares.forEach((share, i) => {
      this.shares[i]!.text = share === undefined ? '无关' : `+${Math.floor(share)}`;
      this.shares[i]!.node.color = share === undefined ? colors.faded : colors.ink;
    });
  }

  /** Slides the table of sources out over the map, or back. */
  swatchBaseDetail(): void {
    const { rewardDetailNode } = this;
    this.isShowBase = !this.isShowBase;
    stopTweens(rewardDetailNode);
    if (this.isShowBase) rewardDetailNode.active = true;
    tween(rewardDetailNode)
      .to(0.2, { y: this.isShowBase ? TABLE_OUT : TABLE_IN }, 'smooth')
      .call(() => {
        rewardDetailNode.active = this.isShowBase;
      })
      .start();
  }

  refreshMainIcon(): void {
    const area = this.onhookAreaCfg[this.chooseAreaID];
    this.mainTittleLabel.text = area?.Name ?? '';
    this.mainIntroLabel.text = area?.Intro ?? '';
    this.mainAreaIcon.frame = area ? `UI/${area.Icon}` : null;
  }

  showMainAreaDetail(): void {
    this.label_AreaName.text = this.onhookAreaCfg[this.chooseAreaID]?.Name || '选择地区';
    const area = this.onhookAreaCfg[this.current];
    if (!area) this.notice('请先选择挂机区域');
    const heroes = area ? heroesOf(area) : [];
    this.mainAreaHeroParent.scale = Math.min(HEAD_SCALE, HEADS_WIDTH / (HEAD_WIDTH * heroes.length));
    fill(this.mainAreaHeroParent, item_offlineheroUI, heroes, (cell, heroID) => cell.init({ heroID }, 'areaHero'));
    fill(this.mainAreaPropParent, Speciality, area ? Object.keys(area.Props) : [], (cell, id) => {
      cell.icon.frame = resMgr.getPropSpriteFrame(id) ?? null;
      cell.tapped = () => this.clickDetail(id);
    });
  }

  clickDetail(prop: string): void {
    const content = cfgMgr.getData('Props')[prop]?.Intro ?? '';
    this.openPanel('panel_tip', { tittle: '详情', content, sureCallBack: () => {} });
  }

  /** The player's nets stand by the road. */
  private refreshNets(): void {
    const taken = dataMgr.getIdleData().catchHeroes!.filter((slot) => isNet(slot) || isCaught(slot));
    fill(this.nets, RoadNet, taken, (net, slot) => net.init(slot as CatchNetSet | CaughtHero));
  }

  // Help

  openTip(): void {
    this.tips.active = true;
    const lines = Constant.idleDes.flatMap(({ tittle, content }) => [
      { text: tittle, isTitle: true },
      ...content.map((text) => ({ text, isTitle: false })),
    ]);
    fill(this.tipsParent, HelpLine, lines, (cell, { text, isTitle }) => {
      Object.assign(cell.label, { text, bold: isTitle, size: isTitle ? 32 : 27 });
      cell.label.node.color = isTitle ? colors.faded : colors.ink;
    });
  }

  closeTips(): void {
    this.tips.active = false;
  }
}

const roomsOf = ({ RegionalMap }: IdleRegionRow): Record<string, RegionRoom> => JSON.parse(RegionalMap);

class RegionTab extends Component {
  icon!: Sprite;
  nameLabel!: Label;
  chosen!: Node;
  tapped = (): void => {};

  init({ Icon, Name }: IdleRegionRow, isChosen: boolean): void {
    this.icon.frame = `UI/${Icon}`;
    this.icon.node.color = isChosen ? '#FFFFFF' : '#A8A0A8';
    this.nameLabel.text = Name;
    this.chosen.active = isChosen;
  }

  tap(): void {
    this.tapped();
  }
}

class Speciality extends Component {
  icon!: Sprite;
  tapped = (): void => {};

  tap(): void {
    this.tapped();
  }
}

class RoadNet extends Component {
  hero!: Sprite;
  spider!: Node;
  flag!: Node;

  init(slot: CatchNetSet | CaughtHero): void {
    const row = isCaught(slot) ? cfgMgr.getHeroesInofById(slot.heroData.b[heroMgr.getDataDes().ID]) : null;
    this.hero.frame = row && (resMgr.getHeroSpriteFrame(`hero${row.GSID}`) ?? null);
    this.spider.active = !row;
    // Nets that are not choosy fly no flag.
    const tier = row ? qualities.indexOf(row.Quality) : tiersOf(slot as CatchNetSet)[1];
    this.flag.active = !!row || tier > 1;
    this.flag.color = Constant.talentColor[tier]!;
  }
}

class HelpLine extends Component {
  label!: Label;
}

prefab(
  RegionTab,
  <node width={226} height={82} onClick="tap" with={ClickSound}>
    <sprite bind="icon" />
    <sprite bindNode="chosen" frame="UI/chosen" width={242} height={98} />
    <label
      bind="nameLabel"
      size={29}
      bold
      color={colors.cream}
      outline={colors.rim}
      outlineWidth={5}
      width={206}
      height={40}
      overflow="shrink"
      y={-14}
    />
  </node>,
);

prefab(
  Speciality,
  <sprite frame="UI/inset" width={88} height={88} onClick="tap">
    <sprite bind="icon" width={66} height={66} />
  </sprite>,
);

prefab(
  RoadNet,
  <sprite frame="UI/net">
    <sprite bind="hero" scale={0.15} y={-4} with={Wriggle} />
    <sprite bindNode="spider" frame="UI/spider" scale={0.5} y={-14} with={Climb} />
    <sprite bindNode="flag" frame="UI/netFlag" y={42} />
  </sprite>,
);

prefab(HelpLine, <label bind="label" align="left" width={560} overflow="wrap" />);

const heading = (key: LabelKey, x: number, top: number) => (
  <label with={localized(key)} size={26} bold color={colors.faded} align="left" pin={{ left: x, top }} />
);

const Drop = ({ prop }: { prop: number }) => (
  <sprite frame="UI/panelDark" width={262} height={74}>
    <sprite name="icon_add" frame={`prop/${prop}`} width={50} height={50} x={-96} />
    <row gap={6} anchorX={1} x={112}>
      <label bind="basePropList" size={34} bold color={colors.gold} />
      <label text="/波" size={26} color={colors.cream} />
    </row>
  </sprite>
);

/** The current area, and all that comes from there */
const Sheet = () => (
  <sprite frame="UI/panel" width={738} height={524} pin={{ bottom: 106, centerX: 0 }} block>
    <node name="area" width={700} height={150} pin={{ top: 10, centerX: 0 }} onClick="clickCurrent" with={ClickSound}>
      <sprite bind="mainAreaIcon" scale={0.76} x={-250} y={2} />
      <label
        bind="mainTittleLabel"
        size={38}
        bold
        color={colors.ink}
        align="left"
        width={420}
        height={50}
        overflow="shrink"
        pin={{ left: 196, top: 8 }}
      />
      <label
        bind="mainIntroLabel"
        size={26}
        color={colors.ink}
        align="left"
        width={440}
        height={40}
        overflow="shrink"
        pin={{ left: 196, top: 58 }}
      />
      <row gap={10} pin={{ left: 196, top: 100 }}>
        <sprite frame="UI/time" width={32} height={32} />
        <label with={localized('page_onHook.goldDes')} size={27} color={colors.faded} />
        <label bind="passTime" size={30} bold color={colors.ink} />
      </row>
      <sprite frame="UI/arrow" pin={{ right: 4, centerY: 0 }} />
    </node>
    <row gap={12} pin={{ top: 162, centerX: 0 }}>
      <Drop prop={CURRENCY_ID.HERO_EXP} />
      <Drop prop={CURRENCY_ID.GOLD} />
      <WoodButton text={localized('page_onHook.getLabel')} width={152} height={80} onClick="swatchBaseDetail" />
    </row>
    <row bind="mainAreaHeroParent" gap={6} y={-34} />
    {heading('page_onHook.specLabel', 26, 354)}
    <row bind="mainAreaPropParent" gap={8} pin={{ left: 24, top: 394 }} />
    <label text="势力加成" size={26} bold color={colors.faded} pin={{ left: 250, top: 354 }} />
    <node scale={1.32} x={-122} y={-176}>
      <row bind="buffParent2" gap={7} anchorX={0} />
    </node>
  </sprite>
);

/** A tapped area covers the sheet. */
const Detail = () => (
  <sprite bindNode="panel_detail" frame="UI/panel" width={738} height={640} pin={{ bottom: 6, centerX: 0 }} block>
    <sprite bind="detailIcon" scale={0.8} x={-272} y={216} />
    <label
      bind="tittleLabel"
      size={38}
      bold
      color={colors.ink}
      align="left"
      width={400}
      height={50}
      overflow="shrink"
      pin={{ left: 196, top: 26 }}
    />
    {heading('page_onHook.introLabel', 196, 80)}
    <Paragraph bind="introLabel" size={27} lineHeight={34} width={500} height={74} pin={{ left: 196, top: 116 }} />
    {heading('page_onHook.rewardBg2', 26, 200)}
    <node scale={0.62} y={-12}>
      <ChoiceList bind="areaHeroList" width={1112} height={310} list={{ spacingingX: 7, spacingingY: 7 }} />
    </node>
    {heading('page_onHook.rewardBg3', 26, 440)}
    <node scale={0.7} x={-200} y={-228}>
      <ChoiceList bind="areaPropList" width={420} height={206} list={{ spacingingX: 10 }} />
    </node>
    <TextButton
      bindNode="detailBtn"
      text="探索"
      size={38}
      width={330}
      height={96}
      onClick="chooseArea"
      pin={{ right: 30, bottom: 50 }}
    />
    <sprite
      name="closeDetail"
      frame="UI/close"
      reach={20}
      pin={{ right: -2, top: -8 }}
      onClick="closePanelDetail"
      with={ClickSound}
    />
  </sprite>
);

const sources: LabelKey[] = ['page_onHook.mainLabel', 'page_onHook.towerLabel', 'page_onHook.teamLabel'];
const drops: [key: string, name: LabelKey][] = [
  ['Know', 'page_onHook.knowLabel'],
  ['Gold', 'page_onHook.goldLabel'],
  ['Com', 'page_onHook.comLabel'],
  ['Spec', 'page_onHook.specLabel'],
];
const cell = { size: 26, width: 164, height: 34, overflow: 'shrink' } as const;

/** What comes from where: it slides out from behind the sheet. */
const Sources = () => (
  <node width={700} height={0} pin={{ bottom: 687, centerX: 0 }}>
    <sprite bindNode="rewardDetailNode" frame="UI/panel" width={700} height={250} onClick="swatchBaseDetail">
      <label with={localized('page_onHook.getLabel')} {...cell} bold color={colors.faded} x={-250} y={88} />
      {sources.map((source, column) => (
        <label with={localized(source)} {...cell} bold color={colors.faded} x={170 * column - 80} y={88} />
      ))}
      {drops.map(([key, name], row) => [
        <label with={localized(name)} {...cell} bold color={colors.ink} x={-250} y={46 - 42 * row} />,
        ...['mainLabel', 'towerLabel', 'teamLabel'].map((source, column) => (
          <label name={source + key} bind="shares" {...cell} x={170 * column - 80} y={46 - 42 * row} />
        )),
      ])}
    </sprite>
  </node>
);

const Help = () => (
  <node bind="tips" pin="fill" active={false}>
    <Shade onClick="closeTips" />
    <TallColumn>
      <Parchment title="帮助" width={660} height={1100} onClose="closeTips">
        <scroll width={600} height={940} y={-50} bar="UI/scrollbar">
          <column bind="tipsParent" gap={14} padding={[0, 6, 0, 20]} />
        </scroll>
      </Parchment>
    </TallColumn>
  </node>
);

prefab(
  page_onHook,
  <node pin="fill" block>
    <sprite frame="UI/light" color="#86B35A" pin="fill" />
    <node bind="touchNode" pin="fill" block>
      <TallColumn side={-1}>
        <node pin={{ left: 0, right: 0, top: 157, bottom: 656 }}>
          <node bind="moveNode">
            <sprite bind="land" tiled width={9750} height={8000} />
            <prefab is={Roads} bind="roads" />
            <node bind="roomParent" />
          </node>
        </node>
      </TallColumn>
    </node>
    <TallColumn side={-1}>
      <sprite frame="UI/beam" tiled width={9750} height={136} scaleY={157 / 136} pin={{ top: 0, centerX: 0 }} block />
      <row bind="regionParent" gap={12} pin={{ top: 52, centerX: 0 }} />
      <sprite frame="UI/ribbonPaper" width={240} height={64} pin={{ top: 180, right: 14 }}>
        <label bind="areaNameLabel" size={30} bold color={colors.ink} y={5} />
      </sprite>
    </TallColumn>
    <TallColumn side={1}>
      <row bind="nets" gap={-8} pin={{ bottom: 664, right: 10 }} />
      <Sources />
      <sprite frame="UI/counter" tiled width={750} height={652} pin={{ bottom: 0, centerX: 0 }} block />
      <sprite frame="UI/rail" pin={{ bottom: 610, centerX: 0 }} />
      <Sheet />
      <row gap={20} pin={{ bottom: 18, centerX: 0 }}>
        <BackButton width={170} />
        <node width={330} height={72}>
          <WoodButton text="" bindLabel="label_AreaName" width={330} onClick="goback" />
          <sprite frame="UI/place" x={-130} y={3} />
        </node>
        <WoodButton text="帮助" width={170} onClick="openTip" />
      </row>
      <Detail />
    </TallColumn>
    <Help />
  </node>,
);
