import type { Fixture, Body as RigidBody } from 'planck';
import { Callbacks } from '../callbacks';
import { Part } from '../component';
import { type Point, RADIANS } from '../geometry';
import { line } from '../line';
import type { Node } from '../node';
import { METRE, type Opened, physics } from './physics';

/**
 * Makes its node a rigid thing that falls, bounces and comes to rest, or, `fixed`, something to land on. It is a circle
 * when it has a radius, otherwise a box of the node's size. While it sleeps the game may move the node as it likes;
 * woken, it goes on from there. Velocities and forces count in metres of 32 pixels.
 */
export class Body extends Part {
  /** Called with the other's node when the two part again. */
  readonly onContactEnd = new Callbacks<Node>();
  fixed = false;
  radius = 0;
  density = 1;
  friction = 0.2;
  gravityScale = 1;
  linearDamping = 0;
  angularDamping = 0;
  private bounce = 0;
  private speed: Point = { x: 0, y: 0 };
  private resting = false;
  private body: RigidBody | null = null;
  private fixture: Fixture | null = null;

  /** How much of its speed it keeps when it bounces, 0 to 1. */
  get restitution(): number {
    return this.bounce;
  }

  set restitution(restitution: number) {
    this.bounce = restitution;
    this.fixture?.setRestitution(restitution);
  }

  get velocity(): Point {
    return this.body?.getLinearVelocity() ?? this.speed;
  }

  set velocity(velocity: Point) {
    this.speed = velocity;
    this.body?.setLinearVelocity(velocity);
  }

  get awake(): boolean {
    return this.body ? this.body.isAwake() : !this.resting;
  }

  sleep(): void {
    this.resting = true;
    this.body?.setAwake(false);
  }

  /** Goes on from where the node stands now. */
  wake(): void {
    this.resting = false;
    this.place();
    this.body?.setAwake(true);
  }

  push(force: Point): void {
    this.body?.applyForceToCenter(force, true);
  }

  override onEnable(): void {
    physics.bodies.add(this);
    if (this.body) {
      this.body.setActive(true);
      this.place();
    } else {
      // The ground can wait for what falls onto it.
      const opening = this.fixed && !physics.isNeeded ? line.free().then(() => physics.open()) : physics.open();
      opening.then((opened) => this.enter(opened));
    }
  }

  override onDisable(): void {
    physics.bodies.delete(this);
    this.body?.setActive(false);
  }

  override onDestroy(): void {
    this.body?.getWorld().destroyBody(this.body);
  }

  /** Moves the node to where the simulation has taken it; a fixed body moves with its node instead. */
  follow(): void {
    if (this.fixed) this.place();
    if (this.fixed || !this.body?.isAwake()) return;
    const { x, y } = this.body.getPosition();
    this.node.worldPosition = { x: x * METRE, y: y * METRE };
    this.node.angle = this.body.getAngle() / RADIANS;
  }

  enter(opened: Opened): void {
    if (this.running && !this.body) this.build(opened);
  }

  private build({ planck, world }: Opened): void {
    const { node, density, friction, restitution } = this;
    this.body = world.createBody({
      type: this.fixed ? 'static' : 'dynamic',
      gravityScale: this.gravityScale,
      linearDamping: this.linearDamping,
      angularDamping: this.angularDamping,
      userData: this,
    });
    const { x, y } = node.middle;
    const shape = this.radius
      ? new planck.Circle(this.radius / METRE)
      : new planck.Box(node.width / 2 / METRE, node.height / 2 / METRE, { x: x / METRE, y: y / METRE });
    this.fixture = this.body.createFixture({ shape, density, friction, restitution });
    this.place();
    this.velocity = this.speed;
    if (this.resting) this.sleep();
  }

  private place(): void {
    if (!this.body) return;
    const { x, y } = this.node.worldPosition;
    this.body.setTransform({ x: x / METRE, y: y / METRE }, this.node.angle * RADIANS);
  }
}
