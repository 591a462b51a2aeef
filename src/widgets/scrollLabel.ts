import { Component, Label } from '../engine';

const STEPS = 10;
const STEP_TIME = 0.05;

/** Rolls the number on its label to another, in half a second at the most. */
export class scrollLabel extends Component {
  nowNum = 0;
  targetNum = 0;
  private scrollList: number[] = [];
  private time = 0;

  init(target = 0): void {
    this.scrollList = [];
    this.time = 0;
    this.targetNum = target;
    const difference = target - this.nowNum;
    let step = Math.ceil(Math.abs(difference) / STEPS);
    if (step < 10) step += 5;
    for (let i = 1; i <= STEPS && difference !== 0; i++) {
      const isThere = step * i >= Math.abs(difference);
      this.scrollList.push(isThere ? target : this.nowNum + Math.sign(difference) * step * i);
      if (isThere) break;
    }
  }

  /** Shows 0 at once. */
  reset(): void {
    this.scrollList = [];
    this.targetNum = 0;
    this.show(0);
  }

  override update(seconds: number): void {
    if (this.scrollList.length === 0) return;
    this.time += seconds;
    if (this.time <= STEP_TIME) return;
    this.time -= STEP_TIME;
    this.show(this.scrollList.shift()!);
  }

  private show(value: number): void {
    this.nowNum = value;
    this.getComponent(Label)!.text = `${value}`;
  }
}
