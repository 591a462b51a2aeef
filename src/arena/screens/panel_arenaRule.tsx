import { cfgMgr } from '../../core/cfgMgr';
import { type Label, type Node, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { panel } from '../../widgets/panel';
import { Parchment } from '../../widgets/parchment';
import { Shade } from '../../widgets/shade';
import { TallColumn } from '../../widgets/tallColumn';
import { item_rule } from './item_rule';

/** What each division asks for and is worth, and how the arena works. */
export class panel_arenaRule extends panel {
  list!: Node;
  divisions!: Node;
  ruleLabel!: Label;

  override onShow(): void {
    super.onShow();
    this.refreshRuleList();
  }

  refreshRuleList(): void {
    const divisions = Object.keys(cfgMgr.getData('ArenaSetting').arenaDuanName.Settings);
    const ascending = divisions.sort((a, b) => Number(a) - Number(b)).map((index) => ({ index }));
    fill(this.divisions, item_rule, ascending, (cell, division) => cell.init(division));
    this.ruleLabel.text = `\n${cfgMgr.getData('rule').ArenaSetting.Rule}`;
  }
}

prefab(
  panel_arenaRule,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <TallColumn name="column" least={1400}>
      <Parchment title={localized('panel_arenaRule.labelDes')} width={716} height={1300} onClose="closeClick">
        <scroll width={690} height={1160} bar="UI/scrollbar" pin={{ top: 112, centerX: 0 }}>
          <column bind="list" width={680} gap={12} padding={[0, 0, 0, 40]}>
            <column bind="divisions" gap={12} />
            <label bind="ruleLabel" {...onSheet.text} lineHeight={40} align="left" width={620} overflow="wrap" />
          </column>
        </scroll>
      </Parchment>
    </TallColumn>
  </node>,
);
