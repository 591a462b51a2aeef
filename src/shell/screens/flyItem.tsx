import { colliderCount } from '../../core/constants';
import { resMgr } from '../../core/resMgr';
import { Body, Component, type Node, prefab, type Sprite } from '../../engine';

/** "fall" is a drop of the camp's battle, "flyTo" a reward on its way to its counter. */
type Kind = 'fall' | 'flyTo';

/** Seconds between two looks at where it is, and how far away it may get */
const CHECK_TIME = 5;
const FAR = 3000;

/** A coin or another prop that falls or flies. */
export class flyItem extends Component {
  bg!: Node;
  icon!: Node;
  iconSprite!: Sprite;
  index = 0;
  num = 1;
  /** It leaves the shelf. */
  onLeave = (): void => {};
  private type: Kind = 'fall';
  private propID = 0;
  private colliderNum = 0;
  private downTime = 0;

  init(type: Kind, index = 0): void {
    this.type = type;
    this.index = index;
    this.downTime = 0;
    this.node.opacity = this.icon.opacity = 255;
    this.node.scale = 1;
    this.node.angle = 0;
    this.bg.active = false;
    if (type === 'flyTo') this.getComponent(Body)?.sleep();
  }

  getType(): Kind {
    return this.type;
  }

  getPropID(): number {
    return this.propID;
  }

  setPropID(id: number): void {
    this.propID = id;
    this.iconSprite.frame = `prop/${id}`;
  }

  getNum(): number {
    return Number(this.num) || 1;
  }

  getcolliderNum(): number {
    return this.colliderNum;
  }

  setcolliderNum(count: number): void {
    this.colliderNum = count;
  }

  /** What makes it fall and bounce; it keeps it for its next use. */
  makeBody(): Body {
    const known = this.getComponent(Body);
    if (known) return known;
    const body = this.node.addComponent(Body, {
      radius: 16,
      gravityScale: 7,
      density: 1,
      friction: 0.2,
      restitution: 0.7,
    });
    body.onContactEnd.add((other) => {
      if (other.name === 'plane') this.leaveShelf(body);
    });
    return body;
  }

  override update(seconds: number): void {
    this.downTime += seconds;
    if (this.downTime < CHECK_TIME) return;
    this.downTime = 0;
    const { x, y } = this.node.worldPosition;
    if (Math.abs(x) > FAR || Math.abs(y) > FAR) this.recover();
  }

  recover(): void {
    this.icon.position = { x: 0, y: 0 };
    resMgr.putItem(this.node);
  }

  private leaveShelf(body: Body): void {
    this.onLeave();
    if (++this.colliderNum >= colliderCount) body.sleep();
  }
}

prefab(
  flyItem,
  <node width={60} height={60}>
    <sprite bindNode="bg" frame="UI/shopNone" width={110} height={110} />
    <sprite bindNode="icon" bind="iconSprite" frame="prop/9903" width={100} height={100} />
  </node>,
);
