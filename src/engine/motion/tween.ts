import { clock, INSTANT } from '../clock';
import { faults } from '../faults';
import { type Color, toColor } from '../geometry';
import { type Easing, easings } from './easing';

/** Numbers of the target to reach, or to add. */
type Goal<T> = { [K in keyof T as T[K] extends number ? K : never]?: K extends 'color' ? Color : number };

interface Manner<T> {
  easing?: Easing;
  /** Called on each frame with the part of the time that has passed, 0 to 1. */
  onUpdate?(target: T, progress: number): void;
}

/** One turn of a tween. */
interface Step {
  begin(): void;
  /** Moves on. Gives back the seconds it had no use for once it is done, −1 until then. */
  advance(seconds: number): number;
  stop?(): void;
}

/**
 * Moves numbers of a node, or of any object, over time:
 *
 *     tween(node).to(0.1, { scale: 1.04 }, 'circOut').to(0.1, { scale: 1 }, 'smooth').call(done).start();
 *
 * It ends early when its target is destroyed.
 */
export function tween<T extends object>(target: T): Tween<T> {
  return new Tween(target);
}

/** Stops everything that moves a target. */
export function stopTweens(target: object): void {
  for (const running of tweens) if (running.target === target) running.stop();
}

export class Tween<T extends object = object> implements Step {
  running = false;
  private steps: Step[] = [];
  private rounds = 1;
  private at = 0;
  private round = 0;
  private seen = 0;
  private isCalm = false;

  constructor(readonly target: T) {}

  /** Moves to these values from where the target then is. */
  to(seconds: number, goal: Goal<T>, manner: Easing | Manner<T> = {}): this {
    return this.add(new Move(this.target, seconds, goal, false, manner));
  }

  /** Moves by these amounts. */
  by(seconds: number, goal: Goal<T>, manner: Easing | Manner<T> = {}): this {
    return this.add(new Move(this.target, seconds, goal, true, manner));
  }

  set(values: Partial<T>): this {
    return this.call(() => Object.assign(this.target, values));
  }

  delay(seconds: number): this {
    return this.add(new Wait(seconds));
  }

  call(call: () => void): this {
    return this.add(new Wait(0, call));
  }

  /** Runs other tweens, of any targets, at the same time and goes on when all are done. */
  parallel(...tweens: Tween<any>[]): this {
    return this.add(new Together(tweens));
  }

  /** Runs another tween next. */
  next(next: Tween<any>): this {
    return this.add(next);
  }

  /** Runs all steps so far that many times. */
  repeat(times: number): this {
    const rounds = new Tween(this.target);
    rounds.steps = this.steps;
    rounds.rounds = times;
    this.steps = [rounds];
    return this;
  }

  forever(): this {
    return this.repeat(Number.POSITIVE_INFINITY);
  }

  /** Moves in fewer steps, where nobody looks closely: a window in which nothing else happens rests between them. */
  calm(): this {
    this.isCalm = true;
    return this;
  }

  start(): this {
    if (this.running) return this;
    this.begin();
    this.seen = this.now;
    if (!tweens.includes(this)) tweens.push(this);
    return this;
  }

  stop(): void {
    this.running = false;
    this.steps[this.at]?.stop?.();
  }

  begin(): void {
    this.running = true;
    this.at = 0;
    this.round = 0;
    this.steps[0]?.begin();
  }

  advance(seconds: number): number {
    let left = seconds;
    let atRoundStart = -1;
    while (this.at < this.steps.length) {
      left = this.steps[this.at]!.advance(left);
      if (left < 0 || !this.running) return -1;
      this.at++;
      const again = this.at === this.steps.length && ++this.round < this.rounds;
      if (again) this.at = 0;
      this.steps[this.at]?.begin();
      // Rounds that take no time would go on within this frame for good.
      if (again && left === atRoundStart) return -1;
      if (again) atRoundStart = left;
    }
    this.running = false;
    return left;
  }

  /** Brings a started tween up to the clock. */
  catchUp(): void {
    if ((this.target as { isValid?: boolean }).isValid === false) this.stop();
    if (!this.running) return;
    const { now } = this;
    const passed = now - this.seen;
    this.seen = now;
    this.advance(passed);
  }

  private get now(): number {
    return this.isCalm ? clock.calm : clock.now;
  }

  private add(step: Step): this {
    this.steps.push(step);
    return this;
  }
}

const tweens: Tween<any>[] = [];

/** Brings all tweens up to the clock. */
export function runTweens(): void {
  const count = tweens.length;
  for (let i = 0; i < count; i++) {
    try {
      tweens[i]!.catchUp();
    } catch (error) {
      tweens[i]!.stop();
      faults.report(error);
    }
  }
  let kept = 0;
  for (const running of tweens) if (running.running) tweens[kept++] = running;
  tweens.length = kept;
}

class Move<T extends object> implements Step {
  private readonly names: string[];
  private readonly goals: number[];
  private readonly from: number[];
  private readonly ease: (t: number) => number;
  private readonly onUpdate: Manner<T>['onUpdate'];
  private passed = 0;

  constructor(
    private readonly target: T,
    private readonly seconds: number,
    goal: Goal<T>,
    private readonly relative: boolean,
    manner: Easing | Manner<T>,
  ) {
    const { easing = 'linear', onUpdate } = typeof manner === 'string' ? { easing: manner } : manner;
    this.names = Object.keys(goal);
    this.goals = this.names.map((name) => toColor((goal as Record<string, Color>)[name]!));
    this.from = this.goals.slice();
    this.ease = easings[easing];
    this.onUpdate = onUpdate;
  }

  begin(): void {
    this.passed = 0;
    const values = this.target as Record<string, number>;
    for (let i = 0; i < this.names.length; i++) this.from[i] = values[this.names[i]!]!;
  }

  advance(seconds: number): number {
    this.passed += seconds;
    const done = this.passed > this.seconds - INSTANT;
    const progress = done ? 1 : this.passed / this.seconds;
    const covered = this.ease(progress);
    const values = this.target as Record<string, number>;
    for (let i = 0; i < this.names.length; i++) {
      const name = this.names[i]!;
      const from = this.from[i]!;
      const goal = this.relative ? from + this.goals[i]! : this.goals[i]!;
      if (name === 'color') values[name] = mix(from, goal, covered);
      else values[name] = done ? goal : from + (goal - from) * covered;
    }
    this.onUpdate?.(this.target, progress);
    return done ? Math.max(0, this.passed - this.seconds) : -1;
  }
}

function mix(from: number, to: number, part: number): number {
  let color = 0;
  for (const shift of [16, 8, 0]) {
    const a = (from >> shift) & 255;
    const b = (to >> shift) & 255;
    color |= Math.round(a + (b - a) * part) << shift;
  }
  return color;
}

class Wait implements Step {
  private passed = 0;

  constructor(
    private readonly seconds: number,
    private readonly call?: () => void,
  ) {}

  begin(): void {
    this.passed = 0;
  }

  advance(seconds: number): number {
    this.passed += seconds;
    if (this.passed < this.seconds - INSTANT) return -1;
    this.call?.();
    return Math.max(0, this.passed - this.seconds);
  }
}

class Together implements Step {
  constructor(private readonly tweens: Tween<any>[]) {}

  begin(): void {
    for (const each of this.tweens) each.begin();
  }

  advance(seconds: number): number {
    let left = seconds;
    for (const each of this.tweens) if (each.running) left = Math.min(left, each.advance(seconds));
    return this.tweens.some((each) => each.running) ? -1 : Math.max(0, left);
  }

  stop(): void {
    for (const each of this.tweens) each.stop();
  }
}
