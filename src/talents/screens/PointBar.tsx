/*
 * Shows points on a bar with a mark at each milestone, and a chest for the first milestone not yet
 * rewarded. Calling show redraws all of it from its arguments; the only state kept for later is
 * the chest's grey effect, which decides whether a tap calls claim.
 */
import { Component, grey, type Label, type Node, type ProgressBar, prefab, type Sprite } from '../../engine';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';

const LENGTH = 512;

/** How far a collection has come, and the reward that waits at its next milestone. */
export class PointBar extends Component {
  bar!: ProgressBar;
  marks!: Node;
  reward!: Node;
  chest!: Sprite;
  glow!: Node;
  /** The player takes the reward. */
  claim = (): void => {};

  /** `claimed` is the place of the milestone that was rewarded last, −1 before the first. */
  show(milestones: number[], points: number, claimed: number): void {
    // The list must not be empty, as its last milestone is the scale. With milestones 10, 20, 40
    // and 25 points the bar stands at 0.625 and the marks at 128, 256 and 512.
    const last = milestones.at(-1)!;
    this.bar.value = points / last;
    fill(this.marks, pointMark, milestones, (mark, milestone) => {
      mark.node.x = (milestone / last) * LENGTH;
      mark.init(milestone, milestone <= points);
    });
    // With claimed at −1 this is the first milestone; after the last one it is undefined and the
    // chest disappears.
    const next = milestones[claimed + 1];
    this.reward.active = next !== undefined;
    this.light(next !== undefined && points >= next);
  }

  get isLit(): boolean {
    // Read back from the picture, so whatever changes the chest's effect also changes whether it
    // can be tapped.
    return !this.chest.effect;
  }

  /** Whether there is something to take */
  light(isLit: boolean): void {
    this.chest.effect = isLit ? null : grey;
    this.glow.active = isLit;
  }

  click(): void {
    if (this.isLit) this.claim();
  }
}

class pointMark extends Component {
  picture!: Sprite;
  text!: Label;

  init(milestone: number, isReached: boolean): void {
    this.picture.frame = isReached ? 'UI/runeProGet' : 'UI/runeProUnGet';
    this.text.text = `${milestone}`;
  }
}

prefab(
  pointMark,
  <node width={48} height={110}>
    <sprite bind="picture" width={46} height={46} y={38} />
    <label bind="text" {...onSheet.text} bold y={-34} />
  </node>,
);

prefab(
  PointBar,
  <node width={692} height={124}>
    <sprite frame="UI/divider" width={660} pin={{ top: 0, centerX: 0 }} />
    <node x={-324} y={-6}>
      <progress bind="bar" frame="UI/track" bar="UI/fillGold" width={LENGTH} height={28} x={LENGTH / 2} />
      <node bind="marks" />
    </node>
    <node bind="reward" width={110} height={110} x={274} onClick="click">
      <sprite bindNode="glow" frame="effect/rays" color="#FFB040" width={170} height={170} />
      <sprite bind="chest" frame="UI/chest" width={112} height={112} />
    </node>
  </node>,
);
