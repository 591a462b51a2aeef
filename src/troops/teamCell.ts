import { Component, type Sprite, tween } from '../engine';
import { onPress } from '../widgets/press';

export enum ChooseState {
  /** The team that is edited */
  Choose,
  Normal,
}

/** How many teams a screen edits: one, three in an order, the explorers, or the one that the union sends. */
export type TeamMode = 'single' | 'three' | 'idle' | 'loop';

/** One team among its fellows. It tells of taps, and of long presses after which it can be dragged to another place. */
export abstract class TeamCell extends Component {
  bg!: Sprite;

  state: TeamMode = 'three';
  chooseState = ChooseState.Normal;
  /** Its place, and the team that it stands for, both from 1 */
  index = 0;
  orderIndex = 0;
  clickEnable = true;
  isCanTouch = true;
  isCanClick = true;

  /** Seconds of a long press, how the cell tells of it and of taps, and how small a finger makes it */
  protected abstract readonly touch: { holdTime: number; hold(): void; tap(): void; pressed?: number };
  protected abstract look(chooseState: ChooseState, isHeld: boolean): void;
  /** Draws the team anew. */
  protected abstract draw(): void;
  /** Slides to a place among the three. With `isLast` the cell rests there. */
  abstract moveToIndex(index: number, chosenIndex?: number, isLast?: boolean): void;

  override onLoad(): void {
    const { holdTime, tap, pressed = 0.9 } = this.touch;
    onPress(this, {
      // The heroes on a team's small board are only to be looked at.
      first: true,
      holdTime,
      canHold: () => this.clickEnable && this.isCanTouch,
      hold: () => this.keepTouch(),
      tap: () => {
        if (this.clickEnable && this.isCanClick) tap();
      },
      shrink: (isPressed) =>
        tween(this.node)
          .to(0.1, { scale: isPressed ? pressed : 1 })
          .start(),
    });
  }

  /** After a long press the cell can be dragged, above its fellows. */
  keepTouch(): void {
    this.touch.hold();
    this.node.siblingIndex = this.node.parent!.children.length;
  }

  /** One alone has the middle place. */
  init(state: TeamMode, chooseState: ChooseState, orderIndex: number, index: number, chosenIndex?: number): void {
    Object.assign(this, { state, orderIndex, clickEnable: true });
    this.choose(chooseState, false);
    this.isCanTouch = state === 'three';
    this.isCanClick = state === 'three' || state === 'loop';
    this.moveToIndex(state === 'three' ? index : 2, chosenIndex, true);
    this.index = index;
    this.draw();
  }

  setClickChoose(): void {
    this.choose(ChooseState.Choose, false);
  }

  setClickNormal(): void {
    this.choose(ChooseState.Normal, false);
  }

  /** While a team is dragged it looks chosen, and the others don't. */
  setKeepTouchChoose(): void {
    this.choose(ChooseState.Choose, true);
  }

  setKeepTouchNormal(): void {
    this.choose(ChooseState.Normal, true);
  }

  protected choose(chooseState: ChooseState, isHeld: boolean): void {
    this.chooseState = chooseState;
    this.look(chooseState, isHeld);
  }

  getOrderIndex(): number {
    return this.orderIndex;
  }

  getIndex(): number {
    return this.index;
  }

  setIndex(index: number): void {
    this.index = index;
  }

  setIsCanClick(isCanClick: boolean): void {
    this.isCanClick = isCanClick;
  }

  setIsCanTouch(isCanTouch: boolean): void {
    this.isCanTouch = isCanTouch;
  }

  setChooseState(chooseState: ChooseState): void {
    this.chooseState = chooseState;
  }
}
