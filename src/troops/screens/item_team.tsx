/*
 * Draws one team as a small plate with its number and the space it uses out of the most it may
 * use. Presses do nothing here but go out as ClickTeam events that carry the cell itself. The text
 * comes from draw, while look sets pictures, sizes and colours by whether the team is chosen or
 * held. Motion in the row is sideways only, and y stays 0.
 */
import { BATTLETYPE } from '../../core/battleKinds';
import { EventType, eventMgr } from '../../core/eventMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { type Color, type Label, type Point, prefab, type Sprite, tween } from '../../engine';
import { colors } from '../../widgets/colors';
import { ChooseState, TeamCell } from '../teamCell';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickTeam.clickTeam': item_team;
    'ClickTeam.keepTouchTeam': item_team;
  }
}

/** Above the board of the troop editor: a team with the space that it takes, and may take. */
export class item_team extends TeamCell {
  number!: Sprite;
  space!: Sprite;
  labelCapacityNum!: Label;
  label_teamIndex!: Label;

  protected readonly touch = {
    holdTime: 0.1,
    hold: () => eventMgr.dispatchEvent(EventType.ClickTeam, 'keepTouchTeam', this),
    tap: () => eventMgr.dispatchEvent(EventType.ClickTeam, 'clickTeam', this),
  };

  protected draw(): void {
    this.clickEnable = this.state === 'three';
    this.refreshCapicity();
  }

  refreshCapicity(): void {
    const space = dataMgr.getLineUpSpace(BATTLETYPE.GATE_BATTLE, this.orderIndex);
    const most = dataMgr.getTeamSpace()[0]!;
    this.setlabelCapacityNum(this.state === 'idle' ? '' : `${space}/${most}`);
    // Only more than the limit counts as too much: 10/10 keeps the usual ink, 12/10 turns red.
    this.labelCapacityNum.node.color = space > most ? colors.red : this.ink;
  }

  setlabelCapacityNum(text: string): void {
    this.labelCapacityNum.text = text;
  }

  protected look(chooseState: ChooseState, isHeld: boolean): void {
    const isChosen = chooseState === ChooseState.Choose;
    this.bg.frame = isChosen ? 'UI/ZRYH_07' : 'UI/ZRYH_06';
    // Width tells of the choice and height of the hold, each by itself, so a team both chosen and
    // held grows to 269 by 92.
    tween(this.bg.node)
      .to(0.2, { width: isChosen ? 269 : 218, height: isHeld ? 92 : 80 })
      .start();
    const isIdle = this.state === 'idle';
    this.number.frame = isIdle ? 'UI/onhook' : isChosen ? 'UI/number' : 'UI/numberGrey';
    // Both cases set x and scale, so a cell that was idle before gets its old layout back.
    Object.assign(this.number.node, isIdle ? { x: 0, scale: 0.8 } : { x: -68, scale: 1 });
    this.space.node.active = !isIdle;
    this.label_teamIndex.node.color = isChosen ? '#FFFFFF' : '#D8CCB4';
    for (const { node } of [this.labelCapacityNum, this.space]) node.color = this.ink;
  }

  private get ink(): Color {
    return this.chooseState === ChooseState.Choose ? colors.ink : '#5F4F3C';
  }

  /** 1 is left, 2 in the middle, 3 right. The chosen team is wider, and the others make way. */
  moveToIndex(index: number, chosenIndex?: number): void {
    // Index counts from 1, the array from 0. With team 1 chosen, its right edge lies at -220 +
    // 134.5 = -85.5, so the middle one moves to 25, where its left edge is at -84. With team 3
    // chosen, or no chosenIndex given, it stands at -25 instead.
    const isChosen = this.chooseState === ChooseState.Choose;
    const middle = chosenIndex === 1 ? 25 : -25;
    const x = (isChosen ? [-220, 0, 220] : [-245, middle, 244])[index - 1]!;
    tween(this.node).to(0.2, { x, y: 0 }, 'smooth').start();
  }

  /** Follows the finger sideways. */
  moveNode({ x }: Point): void {
    this.node.position = { x, y: 0 };
  }
}

prefab(
  item_team,
  <node width={218} height={80}>
    <sprite bind="bg" width={218} height={80} />
    <sprite bind="number" x={-68}>
      <label bind="label_teamIndex" size={28} bold />
    </sprite>
    <sprite bind="space" frame="UI/space" x={-24} />
    <label bind="labelCapacityNum" size={27} bold x={42} width={106} height={40} overflow="shrink" />
  </node>,
);
