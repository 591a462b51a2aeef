import {
  Component,
  type Label,
  type Node,
  type ProgressBar,
  prefab,
  type Sprite,
  stopTweens,
  tween,
} from '../../engine';
import { ResultSheet } from '../../fights/screens/ResultSheet';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { lightStars } from '../../widgets/lightStars';
import { TextButton } from '../../widgets/textButton';

/** Seconds in which the world tree must be climbed for a star, and the bar that stands for them */
const LONGEST = 120;
const BAR = 588;
const RUN = 0.3;

/** How much time the teams have left in the world tree, and the stars that this is worth. */
export class TimeSheet extends Component {
  bar!: ProgressBar;
  marker!: Node;
  moveTime!: Label;
  stars: Sprite[] = [];
  next!: Node;
  private goOn: (() => void) | null = null;

  /** @param next lets the next team climb on, if it may */
  show(seconds: number, stars: number, next: (() => void) | null): void {
    this.goOn = next;
    this.next.active = !!next;
    const left = Math.max(0, LONGEST - seconds) / LONGEST;
    this.moveTime.text = `${seconds}`;
    lightStars(this.stars, stars);
    for (const moving of [this.bar, this.marker]) stopTweens(moving);
    this.bar.value = 1;
    this.marker.x = BAR / 2;
    tween(this.bar).to(RUN, { value: left }, 'smooth').start();
    tween(this.marker)
      .to(RUN, { x: BAR * left - BAR / 2 }, 'smooth')
      .start();
  }

  nextTreeBattle(): void {
    this.goOn?.();
  }
}

prefab(
  TimeSheet,
  <column gap={18}>
    <ResultSheet title={localized('page_battleResult.TimeNodeDes')} height={224}>
      <node y={-2}>
        <progress bind="bar" frame="UI/track" bar="UI/fillGold" width={BAR} height={30} />
        {(['time1', 'time2', 'time3'] as const).map((key, i) => (
          <node x={(BAR * i) / 4 - BAR / 2 + 30}>
            <label {...onSheet.text} y={60} with={localized(`page_battleResult.${key}`)} />
            <sprite bind="stars" frame="UI/starUnLight" y={28} scale={0.7} />
          </node>
        ))}
        <node bind="marker" x={BAR / 2} y={-41}>
          <sprite frame="UI/arrow" angle={90} scale={0.8} y={12} />
          <row y={-22} gap={2}>
            <label bind="moveTime" {...onSheet.name} />
            <label {...onSheet.text} with={localized('page_battleResult.moveTime')} />
          </row>
        </node>
      </node>
    </ResultSheet>
    <node bind="next" width={300} height={96}>
      <TextButton onClick="nextTreeBattle" text={localized('page_battleResult.nextBattle')} width={300} />
    </node>
  </column>,
);
