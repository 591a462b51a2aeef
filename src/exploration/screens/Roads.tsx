import { Constant } from '../../core/constants';
import { Component, Node, prefab, Sprite, tween } from '../../engine';
import type { RegionRoom } from '../regionRows';
import { countPoints, countRouteList, type Junction, type RoadPiece } from '../roads';

/** The roads of a map, under its rooms: `<prefab is={Roads} bind="roads" />`, then `this.roads.show(rooms, isUnlocked)`. */
export class Roads extends Component {
  roadParent!: Node;
  pointParent!: Node;

  routeList: RoadPiece[] = [];
  pointList: Junction[] = [];

  show(rooms: Record<string, RegionRoom>, isUnlocked: (room: string) => boolean): void {
    this.roadParent.destroyChildren();
    this.pointParent.destroyChildren();
    this.routeList = countRouteList(rooms, isUnlocked);
    this.pointList = countPoints(this.routeList);
    for (const piece of this.routeList) this.spwanRoadItem(piece);
    for (const point of this.pointList) this.spwanPointItem(point);
  }

  private spwanRoadItem({ direc, num, point: [from, to] }: RoadPiece): void {
    const middle = (from + to) / 2;
    const node = this.lay('UI/road', this.roadParent, direc ? { x: middle, y: num } : { x: num, y: middle });
    node.height = Math.abs(from - to);
    node.angle = direc ? 90 : 0;
  }

  private spwanPointItem({ x, y, connect, rotation }: Junction): void {
    this.lay(`UI/road_${connect}`, this.pointParent, { x, y }).angle = -rotation;
  }

  private lay(frame: string, parent: Node, position: { x: number; y: number }): Node {
    const node = new Node('road');
    node.addComponent(Sprite, { frame, tiled: true });
    Object.assign(node, { parent, position, opacity: 0 });
    tween(node).to(Constant.SHOWROOMTIME, { opacity: 255 }).start();
    return node;
  }
}

prefab(
  Roads,
  <node>
    <node bind="roadParent" />
    <node bind="pointParent" />
  </node>,
);
