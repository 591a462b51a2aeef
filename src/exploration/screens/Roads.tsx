import { Constant } from '../../core/constants';
import { type Color, Component, Node, type Point, prefab, Sprite, tween } from '../../engine';
import type { RegionRoom } from '../regionRows';
import { countPoints, countRouteList, type Gaps, type Junction, type RoadPiece } from '../roads';

/** What roads are laid of. */
export interface Paving {
  /** Tiled upwards, `step` after `step` where no piece of it may be cut; with a `width` it is stretched, and has no seams. */
  strip: string;
  step?: number;
  width?: number;
  /** By how many ways meet: a corner with arms right and up, a T with its stem up, a crossing */
  joint(connect: Junction['connect']): string | null;
  color?: Color;
}

const trodden: Paving = { strip: 'UI/track_1', joint: (connect) => `UI/track_${connect}` };

/** The roads of a map, under its rooms: `<prefab is={Roads} bind="roads" />`, then `this.roads.show(rooms, isUnlocked)`. */
export class Roads extends Component {
  roadParent!: Node;
  pointParent!: Node;

  paving = trodden;
  routeList: RoadPiece[] = [];
  pointList: Junction[] = [];
  private roadItemData = new Map<string, Node>();
  private pointItemData = new Map<string, Node>();

  /** Pieces that lie there already stay, new ones fade in. */
  show(rooms: Record<string, RegionRoom>, isUnlocked: (room: string) => boolean, gaps?: Gaps): void {
    this.routeList = countRouteList(rooms, isUnlocked, gaps);
    this.pointList = countPoints(this.routeList);
    this.roadItemData = layOut(
      this.roadItemData,
      this.routeList,
      ({ roomID }, i) => `${roomID}${i}`,
      (piece, node) => this.spwanRoadItem(piece, node ?? this.lay(this.paving.strip, this.roadParent)),
    );
    this.pointItemData = layOut(
      this.pointItemData,
      this.pointList,
      (_, i) => `${i}`,
      (point, node) => this.spwanPointItem(point, node ?? this.lay(null, this.pointParent)),
    );
  }

  clear(): void {
    this.show({}, () => false);
  }

  private spwanRoadItem({ direc, num, point: [from, to] }: RoadPiece, node: Node): Node {
    const { step = 0, width } = this.paving;
    const middle = (from + to) / 2;
    const length = Math.abs(from - to);
    const whole = step ? step * Math.max(1, Math.round(length / step)) : length;
    node.position = direc ? { x: middle, y: num } : { x: num, y: middle };
    node.angle = direc ? 90 : 0;
    node.height = whole;
    node.scaleY = length / whole;
    if (width) node.width = width;
    return node;
  }

  private spwanPointItem({ x, y, connect, rotation }: Junction, node: Node): Node {
    node.getComponent(Sprite)!.frame = this.paving.joint(connect);
    node.position = { x, y };
    node.angle = -rotation;
    return node;
  }

  private lay(frame: string | null, parent: Node): Node {
    const node = new Node('road');
    node.addComponent(Sprite, { frame, tiled: !this.paving.width });
    Object.assign(node, { parent, opacity: 0, color: this.paving.color ?? '#FFFFFF' });
    tween(node).to(Constant.SHOWROOMTIME, { opacity: 255 }).start();
    return node;
  }
}

/** Shows all pieces by their keys, and takes away those that are no longer listed. */
function layOut<Piece extends Point | RoadPiece>(
  known: Map<string, Node>,
  pieces: Piece[],
  keyOf: (piece: Piece, index: number) => string,
  show: (piece: Piece, node?: Node) => Node,
): Map<string, Node> {
  const shown = new Map(
    pieces.map((piece, i) => {
      const key = keyOf(piece, i);
      return [key, show(piece, known.get(key))];
    }),
  );
  for (const [key, node] of known) if (!shown.has(key)) node.destroy();
  return shown;
}

prefab(
  Roads,
  <node>
    <node bind="roadParent" />
    <node bind="pointParent" />
  </node>,
);
