import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, prefab, type ScrollView } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { panel } from '../../widgets/panel';
import { Parchment } from '../../widgets/parchment';
import { Shade } from '../../widgets/shade';

interface RuleData {
  content: string;
  tittle?: string;
  /** Indents each line. */
  isAtuo?: boolean;
}

/** As many characters as one label takes; it ends with a line where it can. */
const CHUNK = /(.{1,431})(?:\n|$)|.{431}/gs;

/** Shows a rule, however long. */
export class panel_rule extends panel {
  tittle!: Label;
  view!: ScrollView;
  layout!: Node;

  override onShow({ content, tittle, isAtuo = true }: RuleData): void {
    super.onShow();
    this.tittle.text = tittle || labelKit.text('page_mainArena.rule');
    const text = isAtuo ? toolMgr.testIndent(content) : content;
    const chunks = [...text.matchAll(CHUNK)].map(([all, lines]) => lines ?? all);
    fill(this.layout, item_ruleText, chunks, ({ label }, chunk) => {
      label.text = chunk;
    });
    this.view.scrollToStart();
  }
}

class item_ruleText extends Component {
  label!: Label;
}

prefab(
  item_ruleText,
  <column width={560}>
    <label bind="label" {...onSheet.text} lineHeight={42} align="left" width={560} overflow="wrap" />
  </column>,
);

prefab(
  panel_rule,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <Parchment
      title={localized('page_mainArena.rule')}
      bindTitle="tittle"
      width={660}
      height={900}
      onClose="closeClick"
    >
      <scroll bind="view" width={580} height={740} pin={{ top: 120, centerX: 0 }} bar="UI/scrollbar">
        <column bind="layout" width={560} />
      </scroll>
    </Parchment>
  </node>,
);
