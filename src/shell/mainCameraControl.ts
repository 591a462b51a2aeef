import { Camera, Component, type Node, type Point, stage, type Touch, touches, tween } from '../engine';

/** Which of the main screen's views the camera looks at. */
export type CameraMode = 'map' | 'battle' | 'main';
/** Right, left, top and bottom: how far from its view's node the camera may see. */
export type Limits = [right: number, left: number, top: number, bottom: number];

/** Half the height that is seen at scale 1. */
const BASE_HEIGHT = 667;
const MINHEIGHT = 200 / BASE_HEIGHT;
/** Of a pinch or a turn of the wheel, for a change of the scale by 1. */
const MAPSCALE = 3500;
/** Wide windows have no table under a field, and see it from nearer; from which width of the window on */
const NEAR: Record<CameraMode, [near: number, width: number]> = {
  map: [1.15, 1500],
  battle: [1.2, 1500],
  main: [1.3, 2000],
};
/** The scale at which each of them opens, or for a battle the one to which the camera comes down */
const OPENING: Record<CameraMode, number> = { map: 0.88, battle: 1.2, main: 1.2 };
const nearOf = (mode: CameraMode): number => (stage.size.width >= NEAR[mode][1] ? NEAR[mode][0] : 1);

/** Lets the player look around: one finger drags, two fingers or the wheel zoom. */
export class MainCameraControl extends Component {
  mapNode!: Node;
  campNode!: Node;
  battleNode!: Node;

  type: CameraMode = 'main';
  limitList: Limits = [0, 0, 0, 0];
  /** Where the view's node stands, from which the limits count */
  nodePos: Point = { x: 0, y: 0 };
  oriCameraPos: Point = { x: 0, y: 0 };
  oriCameraScale = 1;
  /** Half the view's height: the camera drags the faster, the lower the view is. */
  MAPHEIGHT = 0;
  /** The largest scale, at which the window just fits into the limits */
  MAXHEIGHT = 1;
  /** Half the height that is seen now */
  viewHeight = BASE_HEIGHT;
  /** Unset once the window has turned out higher than the limits */
  isCanMoveY = true;
  clickEnable = false;
  private stopListening = (): void => {};

  override onEnable(): void {
    this.stopListening = touches.onScreen({
      move: (touch) => this.drag(touch),
      wheel: ({ amount }) => this.gesture(() => this.zoomBy(-amount / MAPSCALE)),
    });
  }

  override update(): void {
    this.camera.near = nearOf(this.type);
    if (stage.size.width <= stage.design.width) return;
    // Land that a wide window is wider than stays in its middle.
    const [right, left] = this.limitList;
    const { y } = this.node.worldPosition;
    if (this.type === 'map' && 2 * this.viewWidth > right - left - 1) {
      this.node.worldPosition = { x: this.nodePos.x + (right + left) / 2, y };
    }
  }

  override onDisable(): void {
    this.stopListening();
  }

  get camera(): Camera {
    return this.getComponent(Camera)!;
  }

  drag(touch: Touch): void {
    this.gesture(() => this.follow(touch));
  }

  /** Looks at a view. Without limits the view's own size is the limit. */
  init(limits: Limits | [], origin: Point, scale: number, mode: CameraMode): void {
    this.clickEnable = true;
    this.oriCameraPos = origin;
    this.oriCameraScale = scale;
    this.type = mode;
    this.camera.near = nearOf(mode);
    this.setHeight();
    const view = { map: this.mapNode, battle: this.battleNode, main: this.campNode }[mode];
    this.nodePos = view.worldPosition;
    const isMap = mode === 'map';
    this.node.worldPosition = isMap ? { x: origin.x + this.nodePos.x, y: origin.y + this.nodePos.y } : this.nodePos;
    this.MAPHEIGHT = view.height / 2;
    this.isCanMoveY = true;
    this.limitList = asWideAsWindow(limits.length === 0 ? edgesOf(view, mode) : limits, mode);
    const [right, left, top, bottom] = this.limitList;
    const fitting = Math.min((top - bottom) / 2 / BASE_HEIGHT, (right - left) / 2 / (BASE_HEIGHT * shape()));
    this.MAXHEIGHT = fitting * nearOf(mode);
  }

  /** Glides to a place of the world map. */
  moveTo({ x, y }: Point, arrived?: () => void): void {
    this.nodePos = this.mapNode.worldPosition;
    const { parent } = this.node;
    const goal = parent!.toLocal({ x: x + this.nodePos.x, y: y + this.nodePos.y });
    tween(this.node)
      .to(0.2, { x: goal.x, y: goal.y }, 'smooth')
      .call(() => arrived?.())
      .start();
  }

  setMoveLimit(limits: Limits): void {
    this.limitList = asWideAsWindow(limits, this.type);
  }

  setClickEnable(clickEnable: boolean): void {
    this.clickEnable = clickEnable;
  }

  private get viewWidth(): number {
    return (this.viewHeight * shape()) / this.camera.near;
  }

  private gesture(handle: () => void): void {
    if (!this.clickEnable) return;
    handle();
    this.checkArea();
  }

  private follow(touch: Touch): void {
    const { down } = touches;
    if (down.length === 1) this.setCameraMove(touch);
    else if (down.length === 2) this.setCameraOrthoHeight(touch, down.find((other) => other !== touch)!);
  }

  private setCameraMove({ deltaX, deltaY }: Touch): void {
    const pace = (2 * this.camera.height) / this.MAPHEIGHT;
    this.node.x -= deltaX * pace;
    if (this.isCanMoveY) this.node.y -= deltaY * pace;
  }

  /** The other finger has not moved in this event. */
  private setCameraOrthoHeight(moved: Touch, other: Touch): void {
    const before = Math.hypot(moved.startX - other.startX, moved.startY - other.startY);
    const after = Math.hypot(moved.startX + moved.deltaX - other.startX, moved.startY + moved.deltaY - other.startY);
    const change = Math.hypot(moved.deltaX, moved.deltaY) / MAPSCALE;
    this.zoomBy(before <= after ? -change : change);
  }

  /** Farther away for positive changes. */
  private zoomBy(change: number): void {
    const scale = this.oriCameraScale + change;
    this.oriCameraScale = change < 0 ? Math.max(scale, MINHEIGHT) : Math.min(scale, this.MAXHEIGHT);
    this.setHeight();
  }

  private setHeight(): void {
    this.viewHeight = BASE_HEIGHT * this.oriCameraScale;
    this.camera.height = this.viewHeight;
  }

  /** Brings the camera back into its area. */
  private checkArea(): void {
    const [right, left, top, bottom] = this.limitList;
    const { x, y } = this.node.worldPosition;
    const place = { x, y };
    const maxX = right + this.nodePos.x - this.viewWidth;
    const minX = left + this.nodePos.x + this.viewWidth;
    if (x > maxX) place.x = maxX;
    if (x < minX) place.x = minX;
    const half = this.viewHeight / this.camera.near;
    const maxY = top + this.nodePos.y - half;
    const minY = bottom + this.nodePos.y + half;
    if (y > maxY && y < minY) this.isCanMoveY = false;
    if (this.isCanMoveY) {
      if (y > maxY) place.y = maxY;
      if (y < minY) place.y = minY;
    }
    this.node.worldPosition = place;
  }
}

/** The battlefield can be seen from farther up than it reaches. */
function edgesOf({ width, height }: Node, mode: CameraMode): Limits {
  const [x, y] = [width / 2, height / 2];
  return mode === 'battle' ? [x, -x, y + 300, 100 - y] : [x, -x, y, -y];
}

/**
 * Limits, which are made for phones, at least as wide as a wider window sees when the view opens: otherwise the first touch
 * would throw the camera aside, and turning away from the field would bring it nearer.
 */
function asWideAsWindow(limits: Limits, mode: CameraMode): Limits {
  if (stage.size.width <= stage.design.width) return limits;
  const [right, left, top, bottom] = limits;
  const half = (BASE_HEIGHT * OPENING[mode] * shape()) / nearOf(mode);
  return [Math.max(right, half), Math.min(left, -half), top, bottom];
}

const shape = (): number => stage.size.width / stage.size.height;
