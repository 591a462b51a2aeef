import { SEEDTYPE } from '../../core/constants';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { EndlessRoomNode } from '../../core/store/playerData';
import { toolMgr } from '../../core/toolMgr';
import { Component, clamp, type Node, type Point, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { fill } from '../../widgets/cells';
import { whenWide } from '../../widgets/place';
import { avatarOf } from '../../widgets/playerHead';
import { Token } from '../../widgets/token';
import { STAGES } from '../chapters';
import { isOpen, juageState, type RoomState } from '../endlessRooms';
import { FloorRoom, tones } from './FloorRoom';
import { RoadMark } from './RoadMark';

const ROW_HEIGHT = 250;
const BASE = 80;
const JITTER = 95;
const ROW_WIDTH = 600;
const MARGIN = 100;
/** Camp and boss stand in the middle. */
const fixed: Record<number, Point> = { 8: { x: 0, y: 2100 }, 9: { x: 0, y: 2334 } };
const SCROLL = -1334;

/** A road keeps off its rooms, and has a mark every so often. */
const ROOM = 50;
const MARK = 40;

/** The paper reaches so far below the rooms that can be chosen. */
const PAPER = 150;
/** How high its torn edge is, and how much of that lies over the sheet */
const TORN = 130;
const SEAM = 52;
const LAND = { bottom: -2600, top: 3700 };
/** Seven pictures side by side, one in the middle; or three wide ones */
const WIDEST = 5250;
const WIDE = 9000;

const SLOT = SEEDTYPE.ENDLESSD_SEED;

/**
 * The rooms and roads of a floor, as the run's seed places them, on a map that scrolls upwards. Paper covers what lies
 * ahead, and burns away behind the player's piece.
 */
export class FloorMap extends Component {
  moveNode!: Node;
  mapNode!: Node;
  roadNode!: Node;
  paper!: Node;
  paperLand!: Node;
  piece!: Node;
  pieceFace!: Sprite;
  /** Of the page: keeps all taps away while the map moves */
  block!: Node;

  /** Room index → what is drawn for it; roads by where they lead */
  towerGate: FloorRoom[] = [];
  towerRode: Record<number, RoadMark[]>[] = [];
  /** Row → its rooms */
  layerData: EndlessRoomNode[][] = [];
  towerGateState: RoomState[] = [];
  clickGate = (_index: number): void => {};
  private wasDrawn = false;

  /** The same run always looks the same: the draws come in this order, whether or not they are used. */
  initTowerMap(): void {
    const map = dataMgr.getEndlessMap().filter(({ l }) => l < STAGES);
    this.layerData = Array.from({ length: STAGES }, (_, row) => map.filter(({ l }) => l === row));
    this.towerGateState = map.map((_, index) => juageState(map, index));
    toolMgr.setSeed(SLOT, dataMgr.getEndlessSeed());
    const places = this.layerData.flatMap((rooms, row) => rooms.map((_, i) => placeOf(row, i, rooms.length)));
    this.towerGate = fill(this.mapNode, FloorRoom, map, (room, { t }, index) => {
      room.node.position = places[index]!;
      room.setGateType(t, this.towerGateState[index]!);
      room.click = () => this.clickGate(index);
    });
    this.layRoads(map, places);
    this.movePiece(map, places);
    this.wasDrawn = true;
  }

  private layRoads(map: EndlessRoomNode[], places: Point[]): void {
    const last = map.findIndex(({ n }) => !n);
    const roads = map
      .slice(0, last < 0 ? map.length : last)
      .flatMap(({ n = [] }, from) =>
        n.flatMap((to) =>
          places[to] ? marksBetween(places[from]!, places[to]).map((mark) => ({ ...mark, from, to })) : [],
        ),
      );
    this.towerRode = map.map(() => ({}));
    fill(this.roadNode, RoadMark, roads, (mark, { from, to, place, angle }) => {
      Object.assign(mark.node, place, { angle, color: this.juageRoadColor(from, to) });
      (this.towerRode[from]![to] ??= []).push(mark);
    });
  }

  private juageRoadColor(from: number, to: number): string {
    const [start, end] = [this.towerGateState[from]!, this.towerGateState[to]!];
    if (start.isPass && start.isCantouch && isOpen(end)) return tones.now;
    return start.isPass && end.isPass ? tones.passEd : tones.noPass;
  }

  /** The player's piece stands on the room that was passed last, and the paper ends before the next ones. */
  private movePiece(map: EndlessRoomNode[], places: Point[]): void {
    this.pieceFace.frame = resMgr.getHeroSpriteFrame(`hero${avatarOf()}`);
    const last = map.findLastIndex(({ r }) => r);
    const { x, y } = places[last] ?? { x: 0, y: -40 };
    const next = places.filter((_, i) => isOpen(this.towerGateState[i]!)).map((place) => place.y);
    const edge = Math.min(...next, LAND.top) - PAPER;
    for (const moving of [this.piece, this.paper]) stopTweens(moving);
    // A new floor begins anew.
    if (!this.wasDrawn || edge < this.paper.y) {
      this.piece.position = { x, y };
      this.paper.y = edge;
      this.update();
      return;
    }
    tween(this.piece).to(0.4, { x, y }, 'quadInOut').start();
    tween(this.paper).to(0.8, { y: edge }, 'smooth').start();
  }

  /** What is painted on the paper stays where it is. */
  override update(): void {
    this.paperLand.y = -this.paper.y - TORN + SEAM;
  }

  /** Another opening of the page shows the map at once. */
  reset(): void {
    this.wasDrawn = false;
  }

  mark(index: number | null): void {
    this.towerGate.forEach((room, i) => {
      room.mark.active = i === index;
    });
  }

  // Scrolling

  private get row(): number {
    return dataMgr.getEndlessNowLayer() % STAGES;
  }

  goToNowLayer(): void {
    this.moveNode.y = onMap(-(this.row - 1) * ROW_HEIGHT);
    this.moveTo(0.2, -this.row * ROW_HEIGHT);
  }

  /** The player comes up from the floor below. */
  showNewLayer(): void {
    this.moveNode.y = 1800;
    this.moveTo(1, -this.row * ROW_HEIGHT);
  }

  moveTo(seconds: number, y: number): void {
    this.block.active = true;
    stopTweens(this.moveNode);
    tween(this.moveNode)
      .to(seconds, { y: onMap(y) }, 'smooth')
      .call(() => {
        this.block.active = false;
      })
      .start();
  }

  touchMove(deltaY: number): void {
    this.moveNode.y = onMap(this.moveNode.y + 2 * deltaY);
  }

  /** Plays that a room is chosen. */
  aniCtr(index: number, chosen: () => void): void {
    this.block.active = true;
    this.towerGate[index]!.choose(() => {
      chosen();
      this.block.active = false;
    });
  }
}

const onMap = (y: number): number => clamp(y, SCROLL, 0);

function placeOf(row: number, i: number, rooms: number): Point {
  const y = BASE + row * ROW_HEIGHT + JITTER * toolMgr.seededRandom(SLOT);
  const slot = ROW_WIDTH / rooms;
  const left = i * slot - 250;
  // Among more than six a room has no room to move, and there is no draw.
  const x = slot >= MARGIN ? toolMgr.seededRandom(SLOT, left, left + slot - MARGIN) : left;
  return fixed[row] ?? { x, y };
}

function marksBetween(from: Point, to: Point): { place: Point; angle: number }[] {
  const way = { x: to.x - from.x, y: to.y - from.y };
  const length = Math.hypot(way.x, way.y);
  const free = length - ROOM;
  const count = Math.max(1, Math.floor(free / MARK));
  const angle = toolMgr.getRotation(way.x, way.y);
  return Array.from({ length: count }, (_, k) => {
    const far = (ROOM / 2 + (free / (count + 1)) * (k + 1)) / length;
    const x = from.x + way.x * far + 10 - 20 * toolMgr.seededRandom(SLOT);
    const y = from.y + way.y * far + 10 - 20 * toolMgr.seededRandom(SLOT);
    return { place: { x, y }, angle };
  });
}

const HEIGHT = LAND.top - LAND.bottom;

/** Repeats a picture over the whole land, in any window. */
const Tiled = ({ picture }: { picture: string }) => (
  <sprite
    frame={`UI/${picture}`}
    tiled
    width={WIDEST}
    height={HEIGHT}
    anchorY={0}
    y={LAND.bottom}
    with={whenWide({ frame: `room/${picture}`, width: WIDE })}
  />
);

prefab(
  FloorMap,
  <node>
    <node bind="moveNode">
      <Tiled picture="floorLand" />
      <node bind="paper">
        <mask width={WIDEST} height={HEIGHT} anchorY={0} y={TORN - SEAM}>
          <node bind="paperLand">
            <Tiled picture="floorPaper" />
          </node>
        </mask>
        <sprite frame="UI/floorBurnt" tiled width={WIDEST} height={TORN} anchorY={0} />
      </node>
      <sprite frame="effect/rays" width={1500} height={1500} y={fixed[9]!.y} color="#E0523C" opacity={90} />
      <node bind="roadNode" />
      <node bind="mapNode" />
      <node bind="piece" width={120} height={120} y={34}>
        <Token bind="pieceFace" size={120} />
      </node>
    </node>
  </node>,
);
