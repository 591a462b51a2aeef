import type { TagRow } from '../../core/models/heroRows';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { BackButton } from '../../widgets/backButton';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Message, Paragraph } from '../../widgets/message';
import { panel } from '../../widgets/panel';
import { Parchment } from '../../widgets/parchment';
import { Shade } from '../../widgets/shade';
import { describeLayer } from '../tagTexts';

/** What a bond is, and what it does for a team by how many of its heroes share it. */
export class panel_heroTagIntro extends panel {
  icon!: Sprite;
  nameLabel!: Label;
  layers!: Label;
  base!: Label;
  effects!: Node;
  sheet!: Node;

  override onShow({ tagInof }: { tagInof: TagRow }): void {
    super.onShow();
    const { GSID, Name, Layer = [], Intro } = tagInof;
    this.icon.frame = `tag/${GSID}`;
    this.nameLabel.text = Name;
    this.layers.text = Layer.length > 0 ? `(${Layer.join('/')})` : '';
    this.base.text = Intro.Base!;
    fill(this.effects, tagLayer, Layer, ({ text }, count) => {
      text.text = `(${count})${describeLayer(tagInof, count)}`;
    });
    this.sheet.height = 440 + this.effects.height;
  }
}

const WIDTH = 600;

/** What the bond does from a count on. */
class tagLayer extends Component {
  text!: Label;
}

prefab(
  tagLayer,
  <column frame="UI/inset" width={WIDTH} padding={[20, 12, 20, 12]} cross="start">
    <label bind="text" {...onSheet.text} lineHeight={36} align="left" width={WIDTH - 40} overflow="wrap" />
  </column>,
);

prefab(
  panel_heroTagIntro,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <Parchment bindNode="sheet" title={localized('panel_heroTagIntro.title')} width={690} height={860}>
      <sprite frame="UI/slot" width={104} height={104} pin={{ left: 46, top: 122 }}>
        <sprite bind="icon" width={84} height={84} />
      </sprite>
      <row gap={12} pin={{ left: 170, top: 118 }}>
        <label bind="nameLabel" {...onSheet.title} />
        <label bind="layers" size={30} color={colors.faded} />
      </row>
      <Paragraph bind="base" size={25} lineHeight={34} width={470} height={72} pin={{ left: 170, top: 168 }} />
      <column bind="effects" gap={10} pin={{ top: 262, centerX: 0 }} />
      <Message
        size={22}
        lineHeight={30}
        width={WIDTH}
        height={64}
        color={colors.faded}
        with={localized('panel_heroTagIntro.tip')}
        pin={{ bottom: 118, centerX: 0 }}
      />
      <BackButton pin={{ bottom: 38, centerX: 0 }} />
    </Parchment>
  </node>,
);
