/*
 * Shows one division of the arena: its shield, name and required score, and beside them three rows
 * of rewards. init takes the division's index, fills the left side and then calls refreshList,
 * which reads the reward tables and fills the rows. The rewards list ties both halves together,
 * since the prefab draws one row for each entry and refreshList finds that row by the same
 * position.
 */
import { cfgMgr } from '../../core/cfgMgr';
import type { PropCounts } from '../../core/store/playerData';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { divisionName, shieldOf } from '../division';
import { item_arenaProp } from './item_arenaProp';

/**
 * The order here is the order of the rows on the card, and rewardRows is indexed by it. table is a
 * key of the ArenaSetting config, and caption completes the text key, as in item_rule.week.
 */
const rewards = [
  { table: 'weekDuanReward', caption: 'week' },
  { table: 'seasonDuanReward', caption: 'season' },
  { table: 'historyDuanRewards', caption: 'career' },
] as const;

/** A division: what it asks for, and what it is worth. */
export class item_rule extends Component {
  icon!: Sprite;
  nameLabel!: Label;
  scoreLabel!: Label;
  rewardRows: Node[] = [];
  /**
   * Kept as the string it arrives as, and turned into a number wherever a table is read.
   */
  private index = '';

  /**
   * The index has to be stored before refreshList runs, because that method reads it from the
   * field.
   */
  init({ index }: { index: string }): void {
    this.index = index;
    const score = cfgMgr.getData('ArenaSetting').arenaRanking.Settings[Number(index)]?.[0];
    this.icon.frame = shieldOf(Number(index));
    this.nameLabel.text = divisionName(Number(index));
    // A division without an entry in Settings gets an empty label. The test is for undefined, so a
    // score of 0 is still written out.
    this.scoreLabel.text = score === undefined ? '' : `${score} ${languageMgr.getManyStateInfo('total', 'score')}`;
    this.refreshList();
  }

  refreshList(): void {
    const settings = cfgMgr.getData('ArenaSetting');
    rewards.forEach(({ table }, i) => {
      // A missing table or a division without rewards gives an empty object, so fill receives no
      // entries for that row instead of the lookup throwing.
      const props: PropCounts = settings[table]?.Settings[Number(this.index)] ?? {};
      // Object.entries makes the prop ids strings: { 3: 50 } becomes ['3', 50], and the cell is
      // given propID '3' and num 50.
      fill(this.rewardRows[i]!, item_arenaProp, Object.entries(props), (cell, [propID, num]) =>
        cell.init('prop', { propID, num }),
      );
    });
  }
}

// The reward rows are 142 high and start at 10 + 142 * i, that is at 10, 152 and 294. The third
// ends at 436, just inside the card's 446, so a fourth entry in rewards would need a taller card.
prefab(
  item_rule,
  <node width={640} height={446}>
    <sprite frame="UI/sheet" pin="fill" />
    <sprite bind="icon" width={150} height={138} pin={{ left: 14, top: 84 }} />
    <label bind="nameLabel" {...onSheet.name} width={166} height={42} overflow="shrink" pin={{ left: 6, top: 238 }} />
    <label
      bind="scoreLabel"
      {...onSheet.heading}
      width={166}
      height={40}
      overflow="shrink"
      pin={{ left: 6, top: 282 }}
    />
    <sprite frame="UI/divider" width={400} angle={90} x={-142} />
    {rewards.map(({ caption }, i) => (
      <node width={440} height={142} pin={{ right: 8, top: 10 + 142 * i }}>
        <label
          {...onSheet.note}
          size={24}
          width={104}
          height={40}
          overflow="shrink"
          with={localized(`item_rule.${caption}`)}
          pin={{ left: 0, centerY: 0 }}
        />
        <row bind="rewardRows" gap={18} scale={0.82} anchorX={0} x={-112} y={12} />
      </node>
    ))}
  </node>,
);
