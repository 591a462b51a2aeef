import type { BossBuffRow } from '../../battle/effectRows';
import { Component, type Label, prefab, type Sprite } from '../../engine';
import { onSheet } from '../../widgets/captions';
import { describeGift } from '../runTexts';

/** What strengthens a floor's boss, in words. */
export class BossBuff extends Component {
  buffIcon!: Sprite;
  desLabel!: Label;

  show({ Icon, Intro = '', Attri, Skill }: BossBuffRow): void {
    this.buffIcon.frame = `buffIcon/${Icon}`;
    this.desLabel.text = describeGift({ Description: Intro, Attri, Skill });
  }
}

prefab(
  BossBuff,
  <node width={220} height={78}>
    <sprite frame="UI/gateChosen" width={68} height={68} x={-74}>
      <sprite bind="buffIcon" width={52} height={52} />
    </sprite>
    <label
      bind="desLabel"
      {...onSheet.small}
      align="left"
      lineHeight={25}
      width={138}
      height={76}
      overflow="shrink"
      x={38}
    />
  </node>,
);
