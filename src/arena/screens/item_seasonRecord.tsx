/*
 * Shows the card of one season, with captions for its score and rankings and the shield of a
 * division. init empties the four value labels and picks the shield from the level it is given.
 */
import { Component, type Label, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { shieldOf } from '../division';

/** What a season came to. */
export class item_seasonRecord extends Component {
  season!: Label;
  score!: Label;
  highestRanking!: Label;
  finalRanking!: Label;
  levelIcon!: Sprite;

  /**
   * The level may come as a number or as a string, and Number makes 3 and '3' lead to the same
   * shield.
   */
  init({ level }: { level: number | string }): void {
    for (const label of [this.season, this.score, this.highestRanking, this.finalRanking]) label.text = '';
    this.levelIcon.frame = shieldOf(Number(level));
  }
}

/**
 * A caption with its value beside it. bind is typed as a plain string, so the compiler won't
 * notice when it no longer matches a field of item_seasonRecord.
 */
const Value = ({ bind, text }: { bind: string; text: 'name1' | 'name2' | 'name3' }) => (
  <row gap={8}>
    <label {...onSheet.note} with={localized(`item_seasonRecord.${text}`)} />
    <label bind={bind} {...onSheet.name} />
  </row>
);

prefab(
  item_seasonRecord,
  <node width={650} height={150}>
    <sprite frame="UI/sheet" pin="fill" />
    <row gap={8} pin={{ left: 24, top: 14 }}>
      <label {...onSheet.heading} with={localized('item_seasonRecord.season')} />
      <label bind="season" {...onSheet.name} />
    </row>
    <column gap={2} align="start" pin={{ left: 190, centerY: 0 }}>
      <Value bind="score" text="name1" />
      <Value bind="highestRanking" text="name2" />
      <Value bind="finalRanking" text="name3" />
    </column>
    <label {...onSheet.small} with={localized('item_seasonRecord.highest')} pin={{ right: 26, top: 10 }} />
    <sprite bind="levelIcon" width={104} height={95} pin={{ right: 20, bottom: 10 }} />
  </node>,
);
