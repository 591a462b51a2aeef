import type { Contact, World } from 'planck';
import { INSTANT } from '../clock';
import { attempt } from '../faults';
import type { Body } from './body';

/** Pixels for a metre: the simulation works best with things of about a metre. */
export const METRE = 32;
const STEP = 1 / 60;
/** A long frame is caught up with in at most this many steps. */
const MOST_STEPS = 5;

export interface Opened {
  planck: typeof import('planck');
  world: World;
}

/** The one world of all bodies. Its library loads when the first body shows. */
class Physics {
  /** In metres a second, each second. */
  readonly gravity = { x: 0, y: -10 };
  readonly bodies = new Set<Body>();
  private opening: Promise<Opened> | null = null;
  private world: World | null = null;
  private pending = 0;
  private readonly ended: [Body, Body][] = [];

  /** Whether somebody has opened the world */
  get isNeeded(): boolean {
    return this.opening !== null;
  }

  open(): Promise<Opened> {
    this.opening ??= import('planck').then((planck) => {
      const world = new planck.World({ gravity: this.gravity, allowSleep: true });
      world.on('end-contact', (contact) => this.noteEnd(contact));
      this.world = world;
      const opened = { planck, world };
      // What falls already needs the ground, which would have waited longer.
      for (const body of this.bodies) body.enter(opened);
      return opened;
    });
    this.opening.catch(() => {
      this.opening = null;
    });
    return this.opening;
  }

  advance(seconds: number): void {
    if (!this.world || this.bodies.size === 0) return;
    this.pending = Math.min(this.pending + seconds, MOST_STEPS * STEP);
    for (; this.pending >= STEP - INSTANT; this.pending -= STEP) this.world.step(STEP);
    for (const body of this.bodies) body.follow();
    for (const [one, other] of this.ended.splice(0)) {
      tell(one, other);
      tell(other, one);
    }
  }

  /** Contacts also end when a body is switched off; only what happens in motion counts. */
  private noteEnd(contact: Contact): void {
    if (!this.world!.isLocked()) return;
    const bodies = [contact.getFixtureA(), contact.getFixtureB()].map((part) => part.getBody().getUserData() as Body);
    this.ended.push([bodies[0]!, bodies[1]!]);
  }
}

export const physics = new Physics();

function tell(body: Body, other: Body): void {
  if (body.running) attempt(() => body.onContactEnd.call(other.node));
}
