import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { Constant } from '../../core/constants';
import { guideClick } from '../../core/eventMgr';
import { extended } from '../../core/methods';
import { isTaken } from '../../core/store/catchSlots';
import { dataMgr } from '../../core/store/dataMgr';
import { isPassed } from '../../core/store/mapProgress';
import {
  assets,
  Component,
  type Label,
  type Node,
  prefab,
  type Sprite,
  stopTweens,
  type Touch,
  tween,
} from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { BackButton } from '../../widgets/backButton';
import { onPicture, onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import type { listView } from '../../widgets/choiceList';
import { colors } from '../../widgets/colors';
import { showOrgBuffs } from '../../widgets/item_orgBuff';
import { page } from '../../widgets/page';
import { Parchment } from '../../widgets/parchment';
import { whenWide } from '../../widgets/place';
import { Shade } from '../../widgets/shade';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { TallColumn } from '../../widgets/tallColumn';
import { ClickSound, WoodButton } from '../../widgets/textButton';
import { Stiles } from '../../widgets/wood';
import type { IdleRegionRow, RegionRoom } from '../regionRows';
import { AreaDetail, AreaSheet, areas, Sources } from './areas';
import { IdleRoom, OPENING_TIME } from './IdleRoom';
import { RoadNet } from './RoadNet';
import { Roads } from './Roads';

/** Where a region waits beside the one that shows */
const BESIDE = 2500;

/** Where the player's team explores: regions, their areas, and what there is to find. */
export class page_onHook extends extended(page, areas) {
  // The map
  touchNode!: Node;
  moveNode!: Node;
  land!: Sprite;
  roads!: Roads;
  roomParent!: Node;
  regionParent!: Node;
  areaNameLabel!: Label;
  nets!: Node;

  // What the explored area brings
  mainTittleLabel!: Label;
  mainAreaIcon!: Sprite;
  mainIntroLabel!: Label;
  passTime!: Label;
  basePropList: Label[] = [];
  mainAreaHeroParent!: Node;
  mainAreaPropParent!: Node;
  buffParent2!: Node;
  label_AreaName!: Label;
  /** The table of sources */
  rewardDetailNode!: Node;
  shares: Label[] = [];

  // What a tapped area would bring
  panel_detail!: Node;
  tittleLabel!: Label;
  detailIcon!: Sprite;
  introLabel!: Label;
  areaHeroList!: listView<{ heroID: string }>;
  areaPropList!: listView<{ id: number; num: number }>;
  detailBtn!: Node;

  // Help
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
  /** Another region is on its way in: until it is there nothing else moves the map. */
  private isSliding = false;

  override onLoad(): void {
    super.onLoad();
    this.touchNode.onTouch({ first: true, move: (touch) => touch.draws() && this.touchMove(touch) });
  }

  override onShow({ openHelp = false }: { openHelp?: boolean } = {}): void {
    super.onShow();
    this.after(0.1, () => audioMgr.play('B016', true));
    this.chooseAreaID = this.nowChooseRoomId = this.current;
    this.regionIndex = Math.max(
      0,
      this.regionList.findLastIndex((id) => `${this.current}` in roomsOf(this.onhookRegionCfg[id]!)),
    );
    this.isSliding = false;
    stopTweens(this.moveNode);
    this.moveNode.position = { x: 0, y: 0 };
    this.closePanelDetail();
    this.refreshMainIcon();
    this.showMainAreaDetail();
    this.refreshBaseProp();
    showOrgBuffs(this.buffParent2, 'onHook');
    this.refreshRegion();
    this.refreshArea();
    // The other regions have their ground when they slide in.
    assets.unpackPictures(Object.values(this.onhookRegionCfg).map(landOf));
    this.refreshNets();
    if (openHelp) this.openTip();
    else this.closeTips();
    this.hideBaseDetail();
  }

  /** The area that is explored now; 0 is none. */
  get current(): number {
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
    this.isSliding = true;
    this.refreshRegion();
    stopTweens(this.moveNode);
    tween(this.moveNode)
      .to(0.2, { x: away, y: 0 })
      .call(() => {
        this.moveNode.position = { x: -away, y: 0 };
        this.refreshArea(false);
      })
      .to(0.5, { x: 0, y: 0 })
      .call(() => {
        this.isSliding = false;
        this.goback();
      })
      .start();
  }

  /** Centres the map on the chosen room, where it shows. */
  goback(): void {
    const room = this.roomItemData.get(`${this.nowChooseRoomId}`);
    if (!room || this.isSliding) return;
    const { x, y } = room.node;
    stopTweens(this.moveNode);
    tween(this.moveNode).to(0.3, { x: -x, y: -y }, 'smooth').start();
  }

  touchMove({ deltaX, deltaY }: Touch): void {
    const { moveNode } = this;
    if (this.isSliding) return;
    stopTweens(moveNode);
    const { scale } = moveNode.parent!.parent!;
    moveNode.position = { x: moveNode.x + deltaX / scale, y: moveNode.y + deltaY / scale };
  }

  /** Draws the region that is chosen. */
  refreshArea(isCentred = true): void {
    const region = this.onhookRegionCfg[this.regionList[this.regionIndex]!]!;
    this.roomsMap = roomsOf(region);
    this.areaNameLabel.text = region.Name;
    this.land.frame = landOf(region);
    this.spwanRoom(region.OriginArea);
    this.roads.clear();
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
    guideClick();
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

  /** Meanwhile the player may have gone on to another region. */
  private unlockBlock(id: string): void {
    this.clickEnable = false;
    this.roomItemData.get(id)?.unlock();
    this.after(OPENING_TIME, () => {
      this.clickEnable = true;
      this.refreshArea();
    });
  }

  // Nets

  /** They stand by the road. */
  private refreshNets(): void {
    const taken = dataMgr.getIdleData().catchHeroes!.filter(isTaken);
    fill(this.nets, RoadNet, taken, (net, slot) => net.init(slot));
  }

  // Help

  openTip(): void {
    this.tips.active = true;
    const lines = Constant.idleDes.flatMap(({ tittle, content }) => [
      { text: tittle, isTitle: true },
      ...content.map((text) => ({ text, isTitle: false })),
    ]);
    fill(this.tipsParent, HelpLine, lines, (cell, { text, isTitle }) => {
      Object.assign(cell.label, { text: languageMgr.translate(text), bold: isTitle, size: isTitle ? 32 : 27 });
      cell.label.node.color = isTitle ? colors.faded : colors.ink;
    });
  }

  closeTips(): void {
    this.tips.active = false;
  }
}

const landOf = ({ Icon }: IdleRegionRow): string => `UI/${Icon}Land`;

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
}

class HelpLine extends Component {
  label!: Label;
}

prefab(
  RegionTab,
  <node width={226} height={82} onClick="tapped" with={ClickSound}>
    <sprite bind="icon" />
    <sprite bindNode="chosen" frame="UI/chosen" width={242} height={98} />
    <label bind="nameLabel" {...onPicture.title} size={29} width={206} height={40} overflow="shrink" y={-14} />
  </node>,
);

prefab(HelpLine, <label bind="label" align="left" width={560} overflow="wrap" />);

const Help = () => (
  <node bind="tips" pin="fill" active={false}>
    <Shade onClick="closeTips" />
    <TallColumn>
      <Parchment title={localized('page_onHook.help')} width={660} height={1100} onClose="closeTips">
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
    <sprite opaque frame="UI/light" color="#86B35A" pin="fill" />
    <node bind="touchNode" pin="fill" block>
      <Beside>
        <node pin={{ left: 0, right: 0, top: 157, bottom: 656 }} with={whenWide({ top: 400, bottom: 0 })}>
          <node bind="moveNode">
            <sprite bind="land" tiled width={9750} height={8000} />
            <prefab is={Roads} bind="roads" />
            <node bind="roomParent" />
          </node>
        </node>
      </Beside>
    </node>
    <Beside>
      <sprite
        frame="UI/beam"
        tiled
        width={9750}
        height={136}
        scaleY={157 / 136}
        pin={{ top: 0, centerX: 0 }}
        with={whenWide({ frame: 'UI/board', tiled: false, width: 790 })}
        block
      />
      <row bind="regionParent" gap={12} pin={{ top: 52, centerX: 0 }} with={whenWide({ top: 32 })} />
      <sprite
        frame="UI/ribbonPaper"
        width={240}
        height={64}
        pin={{ top: 180, right: 14 }}
        with={whenWide({ top: 142, right: null, centerX: 0 })}
      >
        <label bind="areaNameLabel" {...onSheet.name} y={5} />
      </sprite>
    </Beside>
    <Showpiece>
      <row bind="nets" gap={-8} pin={{ bottom: 664, right: 10 }} />
      <Sources />
      <sprite
        frame="UI/counter"
        tiled
        width={750}
        height={652}
        pin={{ bottom: 0, centerX: 0 }}
        with={whenWide({ frame: 'UI/tray', tiled: false, width: 790 })}
        block
      />
      <sprite frame="UI/rail" pin={{ bottom: 610, centerX: 0 }} with={whenWide({ active: false })} />
      <Stiles height={662} pin={{ bottom: 0, centerX: 0 }} with={whenWide({ active: false })} />
      <AreaSheet />
      <row gap={29} pin={{ bottom: 18, centerX: 0 }}>
        <BackButton width={154} />
        <node width={330} height={72}>
          <WoodButton text="" bindLabel="label_AreaName" width={330} onClick="goback" />
          <sprite frame="UI/place" x={-130} y={3} />
        </node>
        <WoodButton text={localized('page_onHook.help')} width={154} onClick="openTip" />
      </row>
      <AreaDetail />
    </Showpiece>
    <Help />
  </node>,
);
