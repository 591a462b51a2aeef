import type { battleMgr } from '../../battle/battleMgr';
import type { RoomRow } from '../../battle/gateRows';
import { audioMgr } from '../../core/audioMgr';
import { BATTLETYPE } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { TOWERROOMSTATE } from '../../core/constants';
import { EventType } from '../../core/eventMgr';
import { extended } from '../../core/methods';
import { heroMgr } from '../../core/models/heroMgr';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { WorkTag } from '../../core/store/heroPower';
import type { TowerLayer } from '../../core/store/playerData';
import type { TowerLayerRow } from '../../core/store/rows';
import { getLatestReset } from '../../core/store/runs';
import {
  clamp,
  instantiate,
  type Label,
  type Node,
  type Point,
  type ProgressBar,
  prefab,
  prefabs,
  type Sprite,
  stopTweens,
  tween,
} from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { gameScene } from '../../shell/gameScene';
import { TroopBoard } from '../../troops/screens/TroopBoard';
import { getTeam } from '../../troops/team';
import { onSheet, onWood } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { page } from '../../widgets/page';
import { whenWide } from '../../widgets/place';
import { fadeIn } from '../../widgets/popIn';
import { Shade } from '../../widgets/shade';
import { Scene, Sidebar } from '../../widgets/sideBySide';
import { TallColumn } from '../../widgets/tallColumn';
import { ClickSound, WoodButton } from '../../widgets/textButton';
import { Beam } from '../../widgets/wood';
import { towerFights } from '../towerFights';
import { describeRoomBuff, EXITS, isDoor, leadsTo, roomsOf, type TowerRooms } from '../towerRules';
import { towerRun } from '../towerRun';
import { STATE, towerTroops } from '../towerTroops';
import { BuffBanner } from './buffSigns';
import { item_mapSign, tintOf } from './item_mapSign';
import { item_room } from './item_room';
import { TeamTabs } from './TeamTabs';
import { type Drawing, TowerMap } from './TowerMap';
import { TowerTalk } from './TowerTalk';

const { noSeek, oncePass, todayPass } = TOWERROOMSTATE;
/** The picture of the night begins at a phone's left edge, and so far above the upper one. */
const NIGHT = { x: -375, y: 200 };
/** How much of a finger's way the night behind the rooms goes along */
const FAR = 0.1;
const ZOOM = { step: 0.1, least: 0.5, most: 1.5 };

type Opening =
  | { layerNum: number; isRefresh?: true }
  | { isRefresh: false; battleIsWin?: boolean; escape?: boolean; battleMgrObj?: battleMgr };

const slabs = { strip: 'UI/slab', step: 24, joint: (connect: number) => `UI/road_${connect}` };
const lines = { strip: 'UI/light', width: 22, joint: () => null, color: '#F4E4BC' };

/** A layer of the tower: three teams go from room to room, and take their wounds along. */
export class page_challengeLayer extends extended(page, towerRun, towerFights, towerTroops) {
  // The layer
  touchNode!: Node;
  background!: Sprite;
  moon!: Node;
  nowMap!: TowerMap;
  smallMap!: TowerMap;
  bigMap!: TowerMap;
  /** Whoever leads the chosen team stands in its room */
  token!: Node;
  tokenHero!: Sprite;
  themeNames: Label[] = [];
  layerLabel!: Label;
  progressLabel!: Label;
  bigMapPanel!: Node;
  bigMapTouch!: Node;
  bigMapZoom!: Node;
  bigLayer!: Label;
  bigProgress!: Label;

  // What happens
  talkPanel!: TowerTalk;
  banners!: Node;

  // The teams
  tabs!: TeamTabs;
  smallBoard!: TroopBoard;
  totalBar!: ProgressBar;
  totalLabel!: Label;
  tagRows: Node[] = [];
  bigTroop!: Node;
  bigTabs!: TeamTabs;
  board!: TroopBoard;
  /** Keeps taps from the map while the large board is open */
  showBg!: Node;
  btnRetract!: Node;
  btnPlace!: Node;

  // Buffs
  pennantView!: Node;
  pennants!: Node;
  buffTeam!: Label;
  greenArrows!: Node;
  redArrows!: Node;
  buffPanel!: Node;
  buffName!: Label;
  buffDes!: Label;

  layerNum = 0;
  layerInof!: TowerLayerRow;
  roomsMap: TowerRooms = {};
  /** How far the teams have come in each room */
  roomsState: TowerLayer | undefined;
  themeIndex = '';
  chooseRoomData!: RoomRow;
  /** The next of the things that the chosen room holds */
  chooseRoomEventIndex = 0;
  nowChooseRoomId = '';
  /** Where the teams were before */
  lastChooseRoomId = '';
  lineUpNum = 1;
  workTags: WorkTag[] = [];
  /** Seconds since the last look at the clock */
  private count = 0;

  override onLoad(): void {
    super.onLoad();
    this.addEvent(EventType.GetMoveHero, STATE, (node) => this.getMoveHero(node));
    this.addEvent(EventType.ClickTroopHero, STATE, (node) => this.clickHero(node));
    this.token.parent = this.nowMap.layer;
    this.smallMap.layer.scale = SMALL;
    this.bigMap.layer.scale = BIG;
    this.board.listen(this.bigTroop, (landing) => this.land(landing));
    this.talkPanel.over = (talk, result) => this.endTalk(talk, result);
    for (const tabs of [this.tabs, this.bigTabs]) tabs.choose = (_, team) => this.btnChooseTeam(team);
    this.touchNode.onTouch({
      first: true,
      start: () => this.closeBuffDes(),
      move: (touch) => touch.draws() && this.drawMaps({ x: touch.deltaX, y: touch.deltaY }),
    });
    this.bigMapTouch.onTouch({
      move: ({ deltaX, deltaY }) => {
        const { layer } = this.bigMap;
        stopTweens(layer);
        const { scale } = this.bigMapZoom;
        layer.position = { x: layer.x + deltaX / scale, y: layer.y + deltaY / scale };
      },
      wheel: ({ amount }) => this.zoomBigMap(amount),
    });
  }

  override onShow(opening: Opening): void {
    super.onShow();
    this.count = 0;
    audioMgr.play('B020', true);
    if (opening.isRefresh === false) this.comeBack(opening);
    else this.enterLayer(opening.layerNum);
    this.refreshTroops();
    this.refreshRetractBtn();
    this.closeBigMap();
  }

  private comeBack({ battleIsWin = false, ...lost }: Exclude<Opening, { layerNum: number }>): void {
    this.backFromBattle(battleIsWin);
    if (lost.escape) this.escape(lost.battleMgrObj!);
    this.goback();
  }

  private enterLayer(layer: number): void {
    this.layerNum = layer;
    this.layerInof = cfgMgr.getData('Towers')[layer]!;
    this.roomsMap = roomsOf(layer);
    this.nowChooseRoomId = this.lastChooseRoomId = '';
    this.chooseRoomEventIndex = 0;
    for (const node of [this.bigTroop, this.talkPanel.node, this.buffPanel]) node.active = false;
    for (const map of this.maps) map.clear();
    this.background.node.position = { ...NIGHT };

    const [index, theme] = Object.entries(cfgMgr.getData('TowerTheme')).find(([, { Layer }]) => Layer.includes(layer))!;
    this.themeIndex = index;
    for (const label of this.themeNames) label.text = theme.Name;
    this.background.frame = `background/${theme.map}`;
    this.layerLabel.text = `${languageMgr.getManyStateInfo('panel_challenge', 'layer')[0]}${layer}`;
    this.refreshLayer();
    this.setNowRoomID(Object.keys(this.roomsMap).find((id) => isDoor(layer, id))!);
    this.goback();

    const battleRoom = dataMgr.getBattleRoom();
    if (battleRoom) this.resumeBattle(battleRoom);
    else this.btnChooseTeam('1', true, true);
  }

  /** The day ends at ten: whoever is still here then must begin anew. */
  override update(seconds: number): void {
    this.count += seconds;
    if (this.count <= 1) return;
    this.count -= 1;
    if (dataMgr.getTowerEntimeTime() >= getLatestReset()) return;
    this.closeClick();
    this.notice('镜世界已刷新，请重新进入镜世界');
  }

  override onReturn(): void {
    this.refreshLayer();
  }

  /** Leaves for the world map, also when the gate to the layers lies beneath. */
  override closeClick(): void {
    if (this.bigTroop.active) dataMgr.juageLineUpData(BATTLETYPE.TOWER_BATTLE);
    this.recoverNode();
    super.closeClick();
    const front = gameScene.getNowPage();
    if (dataMgr.getTowerEntimeTime() > getLatestReset() && front?.name === 'page_tower') {
      front.getComponent<page>('page_tower')?.closeClick();
    }
    gameScene.showTowerTime();
  }

  // Maps

  private get maps(): TowerMap[] {
    return [this.nowMap, this.smallMap, this.bigMap];
  }

  /** Shows how far the teams have come. */
  refreshLayer(): void {
    this.setRoomState();
    this.refreshProgress();
    this.showRoom();
  }

  setRoomState(): void {
    this.roomsState = dataMgr.getLayerRooms(this.layerNum);
  }

  refreshProgress(): void {
    const { roomsState: rooms } = this;
    const states = Array.isArray(rooms) ? rooms : Object.keys(this.roomsMap).map(() => oncePass);
    const progress = `${states.filter((state) => state >= oncePass).length} / ${states.length}`;
    this.progressLabel.text = `${languageMgr.getManyStateInfo('panel_challenge', 'layer')[1]}${progress}`;
    this.bigLayer.text = `${this.layerNum}`;
    this.bigProgress.text = progress;
  }

  showRoom(): void {
    const { layerNum, roomsMap } = this;
    const stateOf = (id: string) => dataMgr.getRoomStateByID(layerNum, id);
    this.nowMap.show(layerNum, roomsMap, {
      cell: item_room,
      paving: slabs,
      least: todayPass,
      enter: (cell, id) => {
        cell.furnish();
        cell.tapped = () => this.clickRoom(id);
      },
      show: (cell, room, id) => {
        const isOpen = stateOf(id) === todayPass;
        const steps = EXITS.map((exit) => leadsTo(layerNum, roomsMap[id]!, exit, isOpen ? noSeek : todayPass));
        cell.init(room, stateOf(id), (exit) => steps[exit]!);
      },
    });
    const signs: Drawing<item_mapSign> = {
      cell: item_mapSign,
      paving: lines,
      least: oncePass,
      show: (cell, room, id) => cell.init(room, stateOf(id)),
    };
    for (const map of [this.smallMap, this.bigMap]) map.show(layerNum, roomsMap, signs);
    this.refreshClickIcon();
  }

  setNowRoomID(id: string): void {
    this.lastChooseRoomId = this.nowChooseRoomId || id;
    this.nowChooseRoomId = id;
    this.refreshClickIcon();
  }

  /** Marks where the teams are. */
  refreshClickIcon(): void {
    for (const map of [this.smallMap, this.bigMap]) {
      for (const [id, sign] of map.roomItemData) (sign as item_mapSign).kuang.active = id === this.nowChooseRoomId;
    }
  }

  /** Brings the chosen room to the middle of all maps, and the leader there. */
  goback(): void {
    for (const map of this.maps) map.goback(this.nowChooseRoomId);
    const { x, y } = this.roomsMap[this.nowChooseRoomId]!;
    const { token } = this;
    const goal = { x: x + TOKEN.right, y: y - TOKEN.below };
    const isNear = Math.hypot(goal.x - token.x, goal.y - token.y) < 1;
    stopTweens(token);
    if (isNear) return;
    stopTweens(this.moon);
    tween(this.moon).to(1.5, { opacity: 170 }, 'smooth').to(1.5, { opacity: 255 }, 'smooth').start();
    const hop = { onUpdate: (node: Node, part: number) => (node.scale = 1 + 0.3 * Math.sin(Math.PI * part)) };
    tween(token).to(0.4, goal, hop).start();
  }

  btnBack(): void {
    this.goback();
  }

  private drawMaps(way: Point): void {
    for (const map of this.maps) map.draw(way);
    const { node } = this.background;
    node.position = { x: node.x + FAR * way.x, y: node.y + FAR * way.y };
  }

  openBigMap(): void {
    this.bigMapPanel.active = true;
    fadeIn(this.bigMapPanel);
    this.refreshProgress();
    const { bigMapTouch, bigMapZoom } = this;
    this.bigMap.fill(bigMapTouch.width / bigMapZoom.scale, bigMapTouch.height / bigMapZoom.scale);
  }

  closeBigMap(): void {
    this.bigMapPanel.active = false;
  }

  private zoomBigMap(amount: number): void {
    const scale = this.bigMapZoom.scale + Math.sign(amount) * ZOOM.step;
    this.bigMapZoom.scale = clamp(scale, ZOOM.least, ZOOM.most);
  }

  // Teams and buffs

  /** Shows the leader, or whoever stands in for him. */
  refreshToken(): void {
    const team = getTeam(BATTLETYPE.TOWER_BATTLE, dataMgr.getOrderNum(false));
    const first = team.find(({ slot }) => slot.hp! > 0) ?? team[0];
    this.token.active = !!first;
    if (first) this.tokenHero.frame = resMgr.getHeroSpriteFrame(`hero${heroMgr.getHeroRow(first.hero).GSID}`);
  }

  showBuffDes(buff: string): void {
    this.buffPanel.active = true;
    this.buffName.text = cfgMgr.getData('RoomBuff')[buff]!.Name;
    this.buffDes.text = describeRoomBuff(buff);
  }

  closeBuffDes(): void {
    this.buffPanel.active = false;
  }

  /** Tells of the first buff of a gift that the chosen team has just got, or all of them. */
  showBuff(buffs: Record<string, number>, isForAll = false): void {
    const [buff] = Object.keys(buffs);
    if (!buff || !cfgMgr.getData('RoomBuff')[buff]) return;
    const banner = instantiate(prefabs.get('BuffBanner')!);
    banner.parent = this.banners;
    banner.getComponent(BuffBanner)!.show(buff, isForAll ? 'all' : dataMgr.getOrderNum(false));
  }
}

const SMALL = 0.23;
const BIG = 0.5;
const TOKEN = { right: 34, below: 34 };
/** On a tall phone: the beam, the mirror below it, the tabs, the sheet and the foot */
const HEAD = 122;
const FOOT = 106;
const SHEET = 250;
const LOWER = FOOT + SHEET + 130;

const legend: [sign: string, key: Parameters<typeof localized>[0]][] = [
  ['PT_026', 'page_challengeLayer.sign1'],
  ['PT_028', 'page_challengeLayer.sign2'],
  ['PT_030', 'page_challengeLayer.sign3'],
  ['PT_027', 'page_challengeLayer.sign4'],
  ['PT_031', 'page_challengeLayer.sign5'],
  ['PT_029', 'page_challengeLayer.sign6'],
  ['PT_032', 'page_challengeLayer.sign7'],
];

const Head = () => (
  <node height={HEAD} pin={{ left: 0, right: 0, top: 0 }} with={whenWide({ left: -20, right: -20 })}>
    <Beam height={HEAD} pin={{ left: -2000, right: -2000, top: 0 }} />
    <label bind="themeNames" size={38} bold color={colors.cream} pin={{ left: 24, top: 10 }} />
    <row gap={34} pin={{ left: 24, top: 64 }}>
      <label bind="layerLabel" {...onWood.heading} size={26} />
      <label bind="progressLabel" {...onWood.heading} size={26} />
    </row>
  </node>
);

const SmallMap = () => (
  <node width={200} height={162} pin={{ top: 96, right: 16 }}>
    <sprite frame="UI/mapFrame" width={200} height={162} onClick="openBigMap" with={ClickSound} />
    <mask width={178} height={140}>
      <prefab is={TowerMap} bind="smallMap" />
    </mask>
    <sprite frame="UI/round" width={66} height={66} x={76} y={-70}>
      <sprite frame="UI/magnifier" width={42} height={42} y={2} />
    </sprite>
  </node>
);

const BigMap = () => (
  <node bind="bigMapPanel" pin="fill" active={false}>
    <sprite
      frame="UI/shade"
      opacity={180}
      pin={{ left: -2000, right: -2000, top: -200, bottom: -200 }}
      onClick="closeBigMap"
    />
    <sprite frame="UI/mapFrame" width={710} height={1010} pin={{ top: 170, centerX: 0 }} block>
      <row gap={30} pin={{ top: 34, centerX: 0 }}>
        <label bind="themeNames" {...onWood.name} size={32} color={colors.gold} />
        <label with={localized('page_challengeLayer.layerNumName')} {...onWood.text} />
        <label bind="bigLayer" {...onWood.name} />
        <label with={localized('page_challengeLayer.layerProgresName')} {...onWood.text} />
        <label bind="bigProgress" {...onWood.name} />
      </row>
      <mask bind="bigMapTouch" width={676} height={760} pin={{ top: 90, centerX: 0 }} block>
        <node bind="bigMapZoom">
          <prefab is={TowerMap} bind="bigMap" />
        </node>
      </mask>
      <grid columns={3} gap={20} lineGap={6} width={664} align="center" pin={{ bottom: 24, centerX: 0 }}>
        {legend.map(([sign, key]) => (
          <row gap={8}>
            <sprite frame={`UI/${sign}`} width={40} height={40} color={tintOf(sign)} />
            <label with={localized(key)} {...onWood.small} align="left" width={160} height={34} overflow="shrink" />
          </row>
        ))}
      </grid>
    </sprite>
    <label
      name="exit"
      with={[localized('page_challengeLayer.btnLabel'), whenWide({ top: 1210 })]}
      {...onWood.text}
      pin={{ top: 128, centerX: 0 }}
    />
  </node>
);

const TotalHealth = () => (
  <node width={344} height={66}>
    <label
      with={localized('page_challengeLayer.relation')}
      {...onSheet.text}
      bold
      align="left"
      width={262}
      height={32}
      overflow="shrink"
      pin={{ left: 0, top: 0 }}
    />
    <label bind="totalLabel" {...onSheet.name} size={27} pin={{ right: 0, top: -1 }} />
    <progress
      bind="totalBar"
      frame="UI/track"
      bar="UI/healthFill"
      width={344}
      height={30}
      pin={{ left: 0, bottom: 0 }}
    />
  </node>
);

const SmallTroop = () => (
  <sprite frame="UI/panel" height={SHEET + 24} pin={{ left: -8, right: -8, bottom: FOOT - 12 }} block>
    <node scale={0.46} x={-188} y={0}>
      <prefab is={TroopBoard} bind="smallBoard" />
      <node name="openBigTroop" width={752} height={452} onClick="openBigTroop" />
    </node>
    <column gap={14} cross="start" pin={{ right: 32, top: 28 }}>
      <TotalHealth />
      <row bind="tagRows" gap={8} height={44} />
      <sprite frame="UI/sheet" width={344} height={54}>
        <label bind="buffTeam" {...onSheet.text} bold pin={{ left: 18, centerY: 0 }} />
        <row gap={14} pin={{ right: 14, centerY: 0 }}>
          <row bind="greenArrows" gap={2} />
          <row bind="redArrows" gap={2} />
        </row>
      </sprite>
    </column>
  </sprite>
);

const BigTroop = () => (
  <node height={730} pin={{ left: 0, right: 0, bottom: 0 }}>
    <node bind="bigTroop" width={750} height={730} active={false}>
      <prefab is={TeamTabs} bind="bigTabs" pin={{ top: 0, centerX: 0 }} />
      <sprite frame="UI/panel" pin={{ left: -8, right: -8, top: 108, bottom: FOOT - 12 }} block>
        <row bind="tagRows" gap={8} height={44} pin={{ top: 22, left: 36 }} />
        <prefab is={TroopBoard} bind="board" y={-30} scale={0.96} />
      </sprite>
    </node>
  </node>
);

prefab(
  page_challengeLayer,
  <node pin="fill" block>
    <node bind="touchNode" pin="fill" block>
      <sprite opaque frame="UI/light" color="#1C2C5C" pin="fill" />
      <Scene>
        <node pin={{ top: 0, centerX: 0 }}>
          <sprite opaque bind="background" tiled width={6000} height={1934} anchorY={1} {...NIGHT}>
            <sprite bindNode="moon" frame="UI/moon" x={620} y={-1136} />
          </sprite>
        </node>
        <node pin={{ left: 0, right: 0, top: HEAD, bottom: LOWER }}>
          <node y={-70}>
            <prefab is={TowerMap} bind="nowMap" />
            <node bind="token">
              <sprite frame="UI/glow" scale={2} opacity={150} />
              <sprite frame="UI/diban1" scale={0.62}>
                <sprite bind="tokenHero" scale={0.32} />
              </sprite>
            </node>
          </node>
        </node>
      </Scene>
    </node>
    <Scene>
      <scroll bindNode="pennantView" horizontal vertical={false} height={126} pin={{ left: 20, top: HEAD - 4 }}>
        <row bind="pennants" gap={14} />
      </scroll>
      <Head />
      <SmallMap />
      <sprite
        bindNode="buffPanel"
        frame="UI/sheet"
        width={420}
        height={120}
        pin={{ left: 20, top: 262 }}
        onClick="closeBuffDes"
        active={false}
      >
        <label bind="buffName" {...onSheet.name} color={colors.red} pin={{ left: 22, top: 14 }} />
        <label
          bind="buffDes"
          {...onSheet.text}
          align="left"
          width={380}
          height={44}
          overflow="shrink"
          pin={{ left: 22, top: 58 }}
        />
      </sprite>
      {/* Above the room where the teams are */}
      <node bind="banners" y={245} />
    </Scene>
    <Sidebar>
      <sprite
        frame="UI/counter"
        tiled
        height={LOWER}
        pin={{ left: -2000, right: -2000, bottom: 0 }}
        with={whenWide({ frame: 'UI/tray', tiled: false, height: LOWER + 14, left: -20, right: -20 })}
        block
      >
        <sprite frame="UI/rail" tiled pin={{ left: 0, right: 0, top: -6 }} with={whenWide({ active: false })} />
      </sprite>
      <prefab is={TeamTabs} bind="tabs" pin={{ bottom: FOOT + SHEET - 4, centerX: 0 }} />
      <SmallTroop />
      <Shade bindNode="showBg" opacity={120} pin={{ left: -2000, right: -2000, top: -200, bottom: 0 }} />
      <BigTroop />
      <node height={FOOT} pin={{ left: 0, right: 0, bottom: 0 }} block>
        <sprite
          frame="UI/footer"
          height={FOOT}
          pin={{ left: -2000, right: -2000 }}
          with={whenWide({ active: false })}
        />
        <WoodButton
          text={localized('page_challengeLayer.label_name')}
          sign="UI/leave"
          width={164}
          onClick="closeClick"
          pin={{ left: 26, centerY: 0 }}
        />
        <button
          bindNode="btnPlace"
          name="btnBack"
          frame="UI/buttonBrown"
          width={84}
          height={72}
          onClick="btnBack"
          with={ClickSound}
          pin={{ right: 26, centerY: 0 }}
        >
          <sprite frame="UI/place" y={3} />
        </button>
        <WoodButton
          bindNode="btnRetract"
          text={localized('page_challengeLayer.retract')}
          width={164}
          onClick="closeBigTroop"
          pin={{ right: 26, centerY: 0 }}
        />
      </node>
    </Sidebar>
    <Scene>
      <prefab
        is={TowerTalk}
        bind="talkPanel"
        pin={{ top: HEAD, bottom: FOOT, left: 0, right: 0 }}
        with={whenWide({ bottom: 0 })}
        active={false}
      />
    </Scene>
    <TallColumn>
      <BigMap />
    </TallColumn>
  </node>,
);
