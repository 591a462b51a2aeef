/** How a hero's body moves. It only shows, in real time: nothing here answers back into the battle. */

import type { Point } from '../../battle/view';
import { HEROSTATE, RANGED_E_RIFT, RANGED_N_RIFT } from '../../battle/vocabulary';
import { summonedType } from '../../core/constants';
import { managers, warn } from '../../core/managers';
import { methodsOf } from '../../core/methods';
import { JUMPTYPE } from '../../core/models/heroMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Easing, type Node, type Tween, tween } from '../../engine';
import type { item_hero } from './item_hero';

/** At this scale a portrait fits its token. */
const PORTRAIT = 0.32;
const FLOOR_MOVE = -1300;

/** Where the body is after so many seconds, and how large */
type Step = [seconds: number, place: Point, scale: number, easing?: Easing];

/** A point on the way from another */
const past = (from: Point, way: Point, pixels: number): Point => ({
  x: from.x + way.x * pixels,
  y: from.y + way.y * pixels,
});

const aside = (...offsets: number[]): Point[] => offsets.map((x) => ({ x, y: 0 }));

const tumble: Point[] = [
  { x: -15, y: 15 },
  { x: 15, y: 7 },
  { x: -12, y: -7 },
  { x: 19, y: 14 },
  { x: -7, y: -5 },
  { x: 0, y: 0 },
];

export const motions = methodsOf<item_hero>()({
  // Coming and going

  heroShow(delay: number): void {
    this.stopMove();
    this.heroObj?.refreshBlood();
    this.after(delay, () => this.dropIn());
  },

  heroOnlyShow(): void {
    this.heroObj?.refreshBlood();
    this.stand(this.place);
    this.node.scale = 1;
    this.arrive();
  },

  goBackWithFloor(): void {
    tween(this.node).by(1, { y: FLOOR_MOVE }, 'smooth').start();
  },

  summoned(kind: summonedType, from: Point): void {
    this.stopMove();
    this.setBlood(1, 0);
    if (kind === summonedType.worm) {
      this.stand(this.place);
      this.node.scale = 0;
      this.appear(tween(this.node).to(0.2, { scale: 1 }));
    } else if (kind === summonedType.copy) {
      this.stand(from);
      this.node.scale = 1;
      this.node.opacity = 0;
      this.effectParent.active = true;
      this.appear(tween(this.node).to(0.2, { opacity: 255 }));
      const { x, y } = this.place;
      this.tween = tween(this.node).to(0.3, { x, y }, 'smooth').start();
    } else this.dropIn();
  },

  dropIn(): void {
    this.stand(this.place);
    this.node.scale = 2;
    this.node.opacity = 0;
    const fade = tween(this.node).to(0.2, { opacity: 255 });
    this.appear(tween(this.node).parallel(fade, tween(this.node).to(0.3, { scale: 1 })));
    this.showName();
  },

  /** Shows the hero at a place, in front of all others. */
  stand(place: Point): void {
    this.setHeroActive(true);
    this.node.position = place;
    this.node.opacity = 255;
    this.comeToFront();
  },

  appear(coming: Tween): void {
    this.appearing = coming.call(() => this.arrive()).start();
  },

  /** From now on effects can be seen on the hero. */
  arrive(): void {
    this.appearing?.stop();
    this.appearing = null;
    this.node.opacity = 255;
    this.node.scale = 1;
    this.effectParent.active = true;
  },

  // On the way

  /** One step of a walk. It begins while a hero still drops in. */
  movePosition(seconds: number, point?: Point): void {
    if (!point) return;
    this.walking?.stop();
    this.walking = tween(this.node).to(seconds, { x: point.x, y: point.y }, 'quadOut').start();
  },

  jumpPosition(seconds: number, kind: string, { x, y }: Point): void {
    this.stopMove();
    this.setHeroActive(true);
    this.comeToFront();
    const body = () => tween(this.node);
    if (kind === JUMPTYPE.blink || kind === JUMPTYPE.flicker) Object.assign(this.node, { x, y, scale: 1 });
    else if (kind === JUMPTYPE.flash) {
      const dash = body().parallel(body().to(seconds, { scale: 1 }), body().to(seconds, { x, y }, 'quintOut'));
      this.move(
        body()
          .to(0.1 / this.speed, { scale: 1.1 })
          .next(dash),
      );
    } else {
      const leap = body()
        .to(seconds / 2, { scale: 1.1 })
        .to(seconds / 2, { scale: 1 });
      this.move(body().parallel(body().to(seconds, { x, y }, 'quadOut'), leap));
    }
  },

  // What it does

  casting(): void {
    if (!this.canAct) return;
    this.comeToFront();
    this.swelling?.stop();
    this.swelling = tween(this.node).to(0.2, { scale: 1.1 }, 'quadOut').to(0.3, { scale: 1 }, 'quadIn').start();
  },

  normalAttack(point: Point): void {
    this.strike(point, past(this.place, this.wayTo(point), -100), 1.1, 0.02);
  },

  sweepAttack(point: Point): void {
    const { x, y } = this.wayTo(point);
    this.strike(point, past(this.place, { x: y, y: -x }, -100), 1.1, 0.02);
  },

  thump(point: Point): void {
    this.strike(point, past(this.place, this.wayTo(point), -20), 1.2, 0.05);
  },

  /** Draws back, hits and returns. */
  strike(point: Point, windUp: Point, scale: number, seconds: number): void {
    this.act([
      [0.1, windUp, scale, 'quadOut'],
      [seconds, point, scale, 'quadOut'],
      [0.05, this.place, 1, 'quadIn'],
    ]);
  },

  fastContinuousAttack(point: Point, direction: Point, times = 3): void {
    const dash: Step[] = [
      [0.05, point, 1, 'quadOut'],
      [0.01, point, 1],
    ];
    const again: Step[] = [[0.1, past(point, direction, -25), 1, 'quadIn'], ...dash];
    const more = Array.from({ length: times - 1 }, () => again).flat();
    this.act([...dash, ...more, [0.05, this.place, 1, 'quadIn']]);
  },

  multipleAttack(points: Point[]): void {
    const dashes = points.flatMap((point): Step[] => [
      [0.08, point, 1, 'quadOut'],
      [0.02, point, 1],
    ]);
    this.act([...dashes, [0.1, points.at(-1) ?? this.place, 1], [0.08, this.place, 1, 'quadIn']]);
  },

  smashing(): void {
    const { place, speed } = this;
    const leap: Step[] = [
      [0.17 / speed, past(place, { x: 1, y: 0 }, -10), 1.25],
      [0.2 / speed, past(place, { x: 1, y: 0 }, 15), 1.3],
      [0.02 / speed, place, 1, 'quadIn'],
    ];
    this.act(leap, () => {
      this.shake(this.heroSprite.node, aside(5, -5, 5, -5, 0), 0.05 / speed);
      managers.camp.shakeCamera();
    });
  },

  rangedAttack(point: Point): void {
    const { x, y } = this.wayTo(point);
    this.recoil(point, RANGED_N_RIFT, squeezed(Math.abs(y)), squeezed(Math.abs(x)));
  },

  rangedCasting(point: Point): void {
    this.recoil(point, RANGED_N_RIFT, 0.9, 0.9);
  },

  rangedEnegyCasting(point: Point): void {
    this.recoil(point, RANGED_E_RIFT, 1.2, 1.2, () =>
      this.shake(this.heroSprite.node, aside(10, -10, 10, -10, 0), 0.04),
    );
  },

  recoil(point: Point, pixels: number, scaleX: number, scaleY: number, then = () => {}): void {
    if (!this.canAct) return;
    const { place } = this;
    const back = past(place, this.wayTo(point), -pixels);
    this.stopMove();
    this.comeToFront();
    this.move(
      tween(this.node)
        .to(0.08, { ...back, scaleX, scaleY }, 'quadOut')
        .call(then)
        .to(0.08, { x: place.x, y: place.y, scaleX: 1, scaleY: 1 }, 'quadIn'),
    );
  },

  act(steps: Step[], then = () => {}): void {
    if (!this.canAct) return;
    this.stopMove();
    this.comeToFront();
    const motion = tween(this.node);
    for (const [seconds, { x, y }, scale, easing] of steps) motion.to(seconds, { x, y, scale }, easing);
    this.move(motion.call(then));
  },

  // What is done to it

  beNormalAttack(): void {
    this.shake(this.scaleNode, aside(10, -10, 10, -10, 0), 0.04);
  },

  beThump(): void {
    this.shake(this.scaleNode, tumble, 0.04);
  },

  beSmashing(from: Point): void {
    this.shake(this.heroSprite.node, aside(10, -10, 10, -10, 0), 0.02);
    if (!this.heroObj) return;
    const { place } = this;
    const { x, y } = past(place, this.wayTo(from), -30);
    this.stopMove();
    const back = { x: place.x, y: place.y, scale: 1 };
    this.move(tween(this.node).to(0.08, { x, y }, 'quadOut').to(0.08, back, 'quadIn'));
  },

  beRangedAttack(): void {
    this.flinch(this.squeeze(0.27));
  },

  beRangedCasting(): void {
    const body = shaking(this.scaleNode, aside(10, -10, 10, -10, 0), 0.04);
    this.flinch(tween(this.node).parallel(body, this.squeeze(0.24)));
  },

  squeeze(scale: number): Tween {
    return tween(this.heroSprite.node).to(0.05, { scale }).to(0.05, { scale: PORTRAIT });
  },

  shake(part: Node, places: Point[], seconds: number): void {
    this.flinch(shaking(part, places, seconds));
  },

  /** Each flinch takes the place of the one before. */
  flinch(flinching: Tween): void {
    this.restBody();
    this.heroHeadTween = flinching.start();
  },

  restBody(): void {
    this.heroHeadTween?.stop();
    this.scaleNode.position = { x: 0, y: 0 };
    this.heroSprite.node.position = { x: 0, y: 0 };
    this.heroSprite.node.scale = PORTRAIT;
  },

  // Death and after

  heroDead(): void {
    this.stopMove();
    this.isInDead = true;
    this.hideBooldBar();
    this.setIsGray(true);
    this.afterlife(0.5 / this.speed, () => {
      if (this.heroObj?.heroState === HEROSTATE.DEAD) this.vanish();
    });
  },

  vanish(): void {
    const { speed } = this;
    const body = () => tween(this.node);
    this.shake(this.scaleNode, aside(30, -30, 30, -30, 0), 0.04);
    const swell = body()
      .to(0.15 / speed, { scale: 0.25 })
      .to(0.3 / speed, { scale: 1.2 });
    const fade = body()
      .delay(0.15 / speed)
      .to(0.3 / speed, { opacity: 0 });
    this.move(
      body()
        .parallel(swell, fade)
        .call(() => this.setHeroActive(false)),
    );
  },

  /** Lies grey for a while, then stands again. */
  setHeroRise(): void {
    if (!this.canAct) {
      warn('复活失败');
      return;
    }
    this.hideBooldBar();
    this.stopMove();
    this.node.opacity = 255;
    this.node.scale = 1;
    this.setIsGray(true);
    this.afterlife(1.5 / this.speed, () => {
      this.isInDead = false;
      this.openCrack(0);
      this.showBooldBar();
      this.setIsGray(false);
    });
    this.showOnce('rise', 'hit', 2);
  },

  /** A hero may die and rise again before it has vanished or stood up. */
  afterlife(seconds: number, then: () => void): void {
    this.afterlifeCall?.cancel();
    this.afterlifeCall = this.after(seconds, then);
  },

  // The body's own motion

  move(motion: Tween): void {
    this.tween = motion.start();
  },

  /** A hero that still drops in is there at once. */
  stopMove(): void {
    if (this.appearing) this.arrive();
    this.tween?.stop();
    this.walking?.stop();
    this.swelling?.stop();
  },

  comeToFront(): void {
    this.node.siblingIndex = Number.POSITIVE_INFINITY;
  },

  wayTo(point: Point): Point {
    const { x, y } = this.place;
    return toolMgr.normalize({ x: point.x - x, y: point.y - y });
  },
});

/** A body is squeezed along the way of its shot. */
function squeezed(part: number): number {
  if (part === 0) return 1;
  return part < 0.7 ? 0.7 : 1.2 * part;
}

function shaking(part: Node, places: Point[], seconds: number): Tween {
  const shaking = tween(part);
  for (const { x, y } of places) shaking.to(seconds, { x, y });
  return shaking;
}
