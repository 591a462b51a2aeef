import type { PassiveRow, SkillRow } from '../../battle/skillRows';
import { type Label, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { Message } from '../../widgets/message';
import { panel } from '../../widgets/panel';
import { Parchment } from '../../widgets/parchment';
import { Shade } from '../../widgets/shade';
import { WoodButton } from '../../widgets/textButton';
import { describeSkill } from '../skillTexts';

interface ShownSkill {
  /** What kind of skill it is, in words */
  type: string;
  skillLevel: number;
  skillInfo: SkillRow | PassiveRow;
}

/** What a skill does at a level. */
export class panel_skillInfo extends panel {
  icon!: Sprite;
  kind!: Label;
  skillName!: Label;
  description!: Label;

  override onShow({ type, skillLevel, skillInfo }: ShownSkill): void {
    super.onShow();
    this.kind.text = type;
    this.refreshSkillDes(skillLevel, skillInfo);
  }

  refreshSkillDes(level: number, skill: SkillRow | PassiveRow): void {
    this.icon.frame = `skill/${skill.GSID}`;
    this.skillName.text = skill.Name;
    this.description.text = describeSkill(skill, level);
  }
}

prefab(
  panel_skillInfo,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <Parchment title="" bindTitle="skillName" width={620} height={580}>
      <sprite frame="UI/slot" width={128} height={128} pin={{ top: 118, centerX: 0 }}>
        <sprite bind="icon" width={100} height={100} />
      </sprite>
      <label bind="kind" {...onSheet.note} pin={{ top: 256, centerX: 0 }} />
      <sprite frame="UI/inset" width={540} height={160} pin={{ top: 300, centerX: 0 }}>
        <Message bind="description" size={26} lineHeight={36} width={500} height={144} />
      </sprite>
      <WoodButton text={localized('other.close')} width={220} pin={{ bottom: 36, centerX: 0 }} onClick="closeClick" />
    </Parchment>
  </node>,
);
